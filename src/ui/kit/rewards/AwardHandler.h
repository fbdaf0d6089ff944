#pragma once

#include <initializer_list>
#include <string_view>

#include "net/GameServer.h"
#include "platform/values/Json.h"
#include "ui/kit/rewards/AwardTypes.h"

// Gives the player an award at once, without waiting for the next profile. Features with awards of their own
// derive from the default one.
class IAwardDataHandler {
 public:
  virtual ~IAwardDataHandler() = default;
  virtual void HandleAward(AwardType awardType, int AwardNum, std::string_view AwardId) = 0;
};

// Coins, crystals and tickets.
class DefaultAwardDataHandler : public IAwardDataHandler {
 public:
  void HandleAward(AwardType awardType, int AwardNum, std::string_view AwardId) override;
};

// Currencies that an answer names, as in {"Coins": 500}. The player has them at once, and a pop-up will tell
// of each.
void TakeCurrencies(const Json& reward, std::initializer_list<std::string_view> currencies);
void TakeCurrencies(const GameServer::Response& answer, std::initializer_list<std::string_view> currencies);

// Awards have come, a record or a list of them, and only the server knows what the player has now: asks for
// the profile, and for the lists of cards and runes when these are among them. Boxes that show awards do it.
void FetchAwards(const Json& awards);
void FetchAwards();             // the same, when nobody says what has come
void FetchWon(AwardType type);  // the list alone; once a frame, however many have come
