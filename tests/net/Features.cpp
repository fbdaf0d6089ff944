#include "net/Features.h"

#include "ui/kit/Seams.h"

Features& Features::Instance() {
  static Features features;
  return features;
}

namespace seams {

Passport SavedPassport() {
  return Features::Instance().passport;
}
std::string PlayerUid() {
  return Features::Instance().uid;
}
void SetServerTime(const Clock::Date& now) {
  Features::Instance().serverTime = now;
}
void CheckIdentity(Callback<> mayPlay) {
  if (!Features::Instance().refusesMinors) mayPlay();
}
bool HubIsRoot() {
  return Features::Instance().inHub;
}
bool InBattle() {
  return Features::Instance().inBattle;
}
void PopBuyEnergy() {
  ++Features::Instance().energyBoxes;
}

}  // namespace seams
