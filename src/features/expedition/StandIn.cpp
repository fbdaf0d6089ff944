// Stands in for the expeditions; whoever builds the real thing deletes this file.

#include "battle/window/Seams.h"
#include "ui/kit/navigation/OpenIfBuilt.h"

void seams::ShowEntryThemes(const Json&) {
  TellNotBuilt();
}
