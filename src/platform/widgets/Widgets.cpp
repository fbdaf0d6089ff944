/*
 * Holds the one instantiation of each listed kind, which the header only declares.
 */
#include "platform/widgets/Widgets.h"

#define COMPILED_HERE(Class) template const ComponentKind& ComponentKind::Of<Class>();
WIDGETS(COMPILED_HERE)
