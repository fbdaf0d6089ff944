// Stands in for the evil wave; whoever builds the real thing deletes this file.

#include "battle/Seams.h"
#include "battle/window/Seams.h"

seams::EvilWavePlace seams::CurrentEvilWavePlace() {
  return {};
}
void seams::ShowEvilWaveAwards(const Json&) {}
