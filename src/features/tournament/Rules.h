#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Session.h"
#include "data/player/UserCardInfo.h"
#include "platform/values/Json.h"

namespace tournament {

constexpr int kEntryLevel = 15;
constexpr int kDeckSize = 7, kCardLevel = 10;
constexpr int kDays = 3;

// The two tournaments that run side by side.
struct Kind {
  const char* type;      // in forms
  const char* key;       // in the answer that tells of both
  const char* currency;  // in the profile
  const char* icon;
  const char *applyQuestion, *dealQuestion, *deckTitle, *deckHint;
};
inline constexpr Kind kCoins{"1",
                             "coins",
                             "Coins",
                             "icon_coin_1",
                             "goldCardFightApplyConfirm",
                             "$0cardFightResetCardGoldTips$1",
                             "jichubaodaluandoucansaikazu",
                             "canEditGoldCardBeforeFight"};
inline constexpr Kind kCash{"2",
                            "cash",
                            "Cash",
                            "icon_dimond_2",
                            "cashCardFightApplyConfirm",
                            "$0cardFightResetCardCashTips$1",
                            "mohuanbaodaluandoucansaikazu",
                            "canEditCardBeforeFight"};

// A card of a pool: "1023", or "1023&55" with a skill added.
struct PoolEntry {
  std::string cardId, skill;
};
std::vector<PoolEntry> ReadPool(std::string_view pool);

// The cards that an entrant was dealt, and his right to others.
struct Deal {
  void Take(const Json& told);  // a price that is not told stays
  std::string pool;
  std::int64_t left = 0, price = 0;
};

UserCardInfo DealtCard(const std::string& cardId);

// Seven places of a pool by one of the patterns; as many as there are, of a pool that is short.
constexpr int kPatterns = 10;
std::vector<std::string> PickByPattern(int pattern, int poolSize);

// How far an entrant has come.
const char* GroupText(const Json& group);  // the id of its name; empty for what is no group
struct Standing {
  std::string status = "notJoinRace", prize = "0";
  bool entered = false;
  friend bool operator==(const Standing&, const Standing&) = default;
};
Standing StandingOf(const Json& record);  // of the player

inline Json Day(const Json& record, int day) {
  return record[std::to_string(day)];
}

}  // namespace tournament

// What the tournament's windows hand to each other.
class TournamentLogicData : public PerPlayer<TournamentLogicData> {
 public:
  enum class Status { None, Watching, Applied, HasDeckView };

  const tournament::Kind* kind = &tournament::kCoins;  // that was chosen last
  int day = 0;                                         // whose matches were opened last
  Status status = Status::None;
  bool takesNoDeck = false;  // the last pick was refused, so nobody waits for one
};
