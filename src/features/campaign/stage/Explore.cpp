/*
 * Turns the server's answer to an explore into rewards. GainsOf reads the bonus strings into sums,
 * BookExplore credits the player and queues the bonuses in BonusShow, and ShowExplore opens the
 * windows for whoever was met and shows the queue. BookExplore has to run before ShowExplore, or
 * the queue lacks the gains of this explore.
 */
#include "features/campaign/stage/Explore.h"

#include "battle/Battle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/campaign/StageRules.h"
#include "features/hunts/Offers.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"

namespace campaign {

// "Coins_500", "Exp_20" and "Chip_3" give 500 coins and the bonuses "CoinsExp_500_20" and
// "Chip_3"; in a nightmare the last becomes "CardChip_3_1". An entry without "_" has the number 0,
// and unknown kinds are passed on unchanged.
ExploreGains GainsOf(const Json& bonusList, bool nightmare) {
  std::int64_t coins = 0, exp = 0, chips = 0;
  std::vector<std::string> others;
  for (Json entry : bonusList) {
    const std::string bonus = entry.text();
    const std::vector<std::string> pieces = Text::Split(bonus, "_");
    const std::int64_t number = pieces.size() > 1 ? NumberOf(pieces[1]) : 0;
    if (bonus.starts_with("Coins")) {
      coins = number;
    } else if (bonus.starts_with("Exp")) {
      exp = number;
    } else if (bonus.starts_with("Chip")) {
      chips = number;
    } else if (!bonus.empty()) {
      others.push_back(bonus);
    }
  }
  // This bonus comes first and is there even when both sums are 0.
  ExploreGains gains{coins, {fmt::format("CoinsExp_{}_{}", coins, exp)}};
  // In a nightmare this is no count, but the id of the card of which one chip was found.
  if (chips > 0)
    gains.bonuses.push_back(nightmare ? fmt::format("CardChip_{}_1", chips) : fmt::format("Chip_{}", chips));
  gains.bonuses.insert(gains.bonuses.end(), others.begin(), others.end());
  return gains;
}

void BookExplore(const Json& data, bool nightmare, int energy) {
  ExploreGains gains = GainsOf(data["Bonus"], nightmare);
  Json user = Json::Object({{"Level", data["UserLevel"]}});
  for (const char* key : {"Exp", "PrevExp", "NextExp"}) user.set(key, data[key]);
  // The award carries coins alone; from here chips and other bonuses go only to BonusShow.
  const Json award = Json::Object({{"Coins", gains.coins}});
  battle::BookAward(Json::Object({{"User", user}, {"Award", award}}), energy);
  for (std::string& bonus : gains.bonuses) BonusShow::AddBonus(std::move(bonus));
}

bool ShowExplore(const Json& data) {
  const Json thief = data["ThievesInfo"], journey = data["JourneyInfo"];
  if (thief) OpenWindow(&ThieveWar::SetThief, Thief(thief), ThievesInfo(data).CoolDown());
  if (journey) OpenWindow(&JourneyShow::InitMet, journey);

  BonusShow::Show();
  return thief || journey;
}

bool CheckMonthCard() {
  const bool has = UserData::Info()->isCardUser();
  if (!has) AlphaBox::Tell("notOpenAutoClearMaze");
  return has;
}

// With the first explore at 1000, an eleventh at 1599 returns true and one at 1600 does not. The
// count is compared for equality and never reset, so an object reports at most once.
bool ExploreStreak::Count(double now) {
  constexpr int kExplores = 11;
  constexpr double kSeconds = 600;
  if (!first_) first_ = now;
  return ++count_ == kExplores && now - *first_ < kSeconds;
}

}  // namespace campaign
