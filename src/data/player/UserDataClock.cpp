// The server's clock.

#include "data/player/UserData.h"

Clock::Date UserData::Now() {
  const UserData& my = Instance();
  return Clock::Utc(my.serverTime_ + static_cast<std::int64_t>((Time::Real() - my.serverTimeAt_) * 1000));
}

std::int64_t UserData::Epoch() {
  return Clock::FromLocal(Now()) / 1000;
}

void UserData::SetNow(Clock::Date now) {
  UserData& my = Instance();
  my.serverTime_ = Clock::FromUtc(now);
  my.serverTimeAt_ = Time::Real();
}
