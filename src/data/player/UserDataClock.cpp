// The server's clock.

#include "data/player/UserData.h"
#include "platform/system/Device.h"

Clock::Date UserData::Now() {
  const UserData& my = Instance();
  return Clock::Utc(my.serverTime_ + static_cast<std::int64_t>((Time::Real() - my.serverTimeAt_) * 1000));
}

void UserData::SetNow(Clock::Date now) {
  // Thai devices have their servers' dates in the Buddhist era.
  constexpr int kBuddhistEra = 543;
  if (Device::Language() == "th" && now.year > 2000 + kBuddhistEra) now.year -= kBuddhistEra;
  UserData& my = Instance();
  my.serverTime_ = Clock::FromUtc(now);
  my.serverTimeAt_ = Time::Real();
}
