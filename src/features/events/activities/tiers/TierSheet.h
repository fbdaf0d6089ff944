#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "features/events/activities/ActivityType.h"

// Events that give awards in tiers all look alike: dates, a goal, and rows. Here each kind's record is read
// into what its page shows.
namespace events {

struct Tier {
  enum class Cell { Plain, BesideNewSkills, NewSkillCard };
  struct Award {
    Cell cell;
    Json record;  // with the usual numbers for types
  };
  enum class Currency { None, Diamond, Stone };

  std::string caption, count;  // what it takes
  Currency currency = Currency::None;
  std::string times;  // how often it can be had
  std::vector<Award> awards;
  std::string cardId;  // that a click on the row tells about
};

struct TierSheet {
  struct Goal {
    std::int64_t now = 0, total = 0;
  };
  enum class Claim { None, Locked, Open };

  std::string period;
  std::optional<Goal> goal;
  std::vector<Tier> all;
  std::optional<Tier> current;  // with one, the player switches between it and all
  Claim claim = Claim::None;
  Json claimed;  // the server's entry that a claim is about
};

TierSheet LevelSheet(const Json& levelWelfare, int level);
TierSheet PaymentSheet(const Json& payWelfare);
TierSheet ThiefSheet(const Json& activity, bool elite);
TierSheet SheetOf(ActivityType type, const Json& activity);  // those of recharging and spending

Json Inner(const Json& text);  // lists of awards may travel as texts inside their record

bool LevelAwardWaits(const Json& levelWelfare, int level);
bool PayAwardWaits(const Json& payWelfare);

// An event of the tabs for recharging and spending.
struct Activity {
  ActivityType type;
  Json record;
  std::string Title() const;
};

}  // namespace events
