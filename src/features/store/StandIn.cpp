// Stands in for the shops; whoever builds the real thing deletes this file.

#include "battle/window/Seams.h"
#include "features/store/Offers.h"
#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OpenIfBuilt.h"

void store::ShowVipShop() {
  TellNotBuilt();
}

namespace seams {

void ShowTreasureShop() {
  TellNotBuilt();
}
void ShowGiftPacks() {
  TellNotBuilt();
}

}  // namespace seams
