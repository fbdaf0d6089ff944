// Stands in for the evil wave; whoever builds the real thing deletes this file.

#include "battle/Seams.h"

seams::EvilWavePlace seams::CurrentEvilWavePlace() {
  return {};
}
