// Stands in for the evil wave; whoever builds the real thing deletes this file.

#include "battle/Seams.h"
#include "battle/window/Seams.h"
#include "features/evilwave/Offers.h"

seams::EvilWavePlace seams::CurrentEvilWavePlace() {
  return {};
}
void seams::ShowEvilWaveAwards(const Json&) {}

std::string evilwave::AdventurePicture(const std::string&) {
  return {};
}
