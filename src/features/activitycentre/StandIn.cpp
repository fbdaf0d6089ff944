// Stands in for the activity centre; whoever builds the real thing deletes this file.

#include "features/activitycentre/Offers.h"
#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OpenIfBuilt.h"

void activitycentre::Show() {
  TellNotBuilt();
}
Task<bool> activitycentre::HasOpenModule() {
  co_return false;
}

namespace seams {

bool IsLayerSingleUseAwardReceived(int) {
  return false;
}
std::string TreasureTowerTicket() {
  return {};
}

}  // namespace seams
