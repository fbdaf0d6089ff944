// Stands in for the xeno front; whoever builds the real thing deletes this file.

#include "features/xeno/Offers.h"

void xeno::Know(const Json&, const Json&) {}
