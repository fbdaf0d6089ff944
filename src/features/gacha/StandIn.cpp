// Stands in for prayers and capsules; whoever builds the real thing deletes this file.

#include "features/gacha/Offers.h"

bool gacha::HasPrayed() {
  return false;
}
