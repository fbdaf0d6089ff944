#pragma once

#include <string>

#include "platform/values/Json.h"

namespace evilwave {

// What may be bought for a run before its team is recruited.
struct Boosts {
  bool extraChoice = false, strongerPool = false;
  bool any() const { return extraChoice || strongerPool; }
};

// Where the player stands in the season, and what the hub's buttons lead to.
struct Entry {
  enum class Start { Nothing, FightsOver, Guide, FreeRun, Recruitment, Map, NoTicket, PaidRun };
  enum class Purchase { Possible, NoneLeft, Full, TooDear };

  void Enter(const Json& answer);
  void Configure(const Json& configuration);
  void Bought(const Json& answer);

  bool underWay() const { return userStatus != "1" && userStatus != "4"; }
  bool paysCash() const { return buytype == 1; }
  // Purchases left, by the currency that the next one takes.
  std::int64_t enableByCount() const { return (paysCash() ? cashbuynumber : propbuynumber) - buynum; }
  Start start() const;
  std::int64_t CostOf(Boosts boosts) const;
  Purchase purchase(std::int64_t means) const;

  std::string NoviceGuide, FreeProp, fightstatus, userStatus, buyprice, maxTicket, PropId;
  std::int64_t i_UserTicket = 0, buytype = 0, buynum = 0;
  std::int64_t cashbuynumber = 0, propbuynumber = 0, strengthencardool = 0, addcardselect = 0;
  Json GuideDate;
};

}  // namespace evilwave
