/*
 * Reads the records of tiered events into TierSheets, with no knowledge of the pages that show
 * them. SheetOf picks the reader for events of recharging and spending, while level, payment and
 * thief sheets have functions of their own. A reader makes one Tier per entry or threshold, and
 * some also choose the current tier and the goal while they go through the list. Plain, Welfare
 * and Keyed turn the differing award records into cells. LevelAwardWaits and PayAwardWaits answer
 * from the same records whether something can be claimed.
 */
#include "features/events/activities/tiers/TierSheet.h"

#include <algorithm>
#include <map>

#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace events {
namespace {

using enum award::Type;

using Cell = Tier::Cell;
using Claim = TierSheet::Claim;
// The most award cells in a row. Awards beyond that are dropped without notice.
constexpr std::size_t kCells = 6, kThiefCells = 4;

// Keeps the first awards and leaves their records as they are: of six awards for beating thieves,
// where the limit is 4, the last two get no cell.
std::vector<Tier::Award> Plain(const Json& awards, std::size_t most = kCells) {
  std::vector<Tier::Award> cells;
  for (const Json& award : awards) {
    if (cells.size() < most) cells.push_back({Cell::Plain, award});
  }
  return cells;
}

// Welfare has numbers of its own for card, rune, coins and diamonds.
std::vector<Tier::Award> Welfare(const Json& awards, Cell cell) {
  static const std::map<std::string, award::Type> kUsual{
      {"1", kCard}, {"2", kRune}, {"4", kCoins}, {"5", kDiamonds}};
  std::vector<Tier::Award> cells = Plain(awards);
  for (Tier::Award& award : cells) {
    // Changes go into a clone, because the same entry is read more than once: LevelSheet reads the
    // claimed one for the current tier and again for the full list. A type changed in place could
    // be translated a second time. An award that is no object becomes an empty record.
    Json record = award.record.isObject() ? award.record.clone() : Json::Object();
    // Numbers that are not in the table stay as they are.
    if (auto usual = kUsual.find(record["AwardType"].text()); usual != kUsual.end())
      record.set("AwardType", usual->second);
    if (cell == Cell::BesideNewSkills && record.has("NewSkill")) record.set("SkillNew", record["NewSkill"]);
    award = {cell, record};
  }
  return cells;
}

// [{"1": 500}, {"7": {"ChipId": 6, "Num": 3}}]. Of several types in one element the last is shown.
std::vector<Tier::Award> Keyed(const Json& awards) {
  // Types whose value is an object with the id under a key of its own. For other types the value
  // itself becomes AwardValue. The chips in the example above get the AwardValue "6" and the
  // AwardNum 3.
  constexpr std::pair<award::Type, std::string_view> kIds[] = {
      {kCard, "CardId"}, {kRune, "RuneId"}, {kChips, "ChipId"}, {kItem, "PropId"}};
  std::vector<Tier::Award> cells;
  for (const Json& element : awards) {
    Json record;
    for (auto [type, value] : element.members()) {
      const auto* id = std::ranges::find_if(kIds, [&](const auto& it) { return type == it.first; });
      record = Json::Object(
          {{"AwardType", type}, {"AwardValue", (id == std::end(kIds) ? value : value[id->second]).text()}});
      if (value.has("Num")) record.set("AwardNum", value["Num"]);
      for (const char* key : {"SkillNew", "ContractCondition", "Level", "WashTime"}) {
        if (type == kCard && value.has(key)) record.set(key, value[key]);
      }
    }
    // SkillNew is copied for cards only, so this is a card, and its level must be exactly 15. At
    // level 14 the cell is a plain one, though the record still has SkillNew.
    const bool newSkill = record.has("SkillNew") && record["Level"].integer() == 15;
    // An element without members leaves the record null and gets no cell.
    if (record && cells.size() < kCells)
      cells.push_back({newSkill ? Cell::NewSkillCard : Cell::Plain, record});
  }
  return cells;
}

std::string Caption(std::string_view id) {
  return normalColor + Common::FillByKey(id);
}

std::string Obtainable(const std::string& times) {
  return Text::Replace(Common::FillByKey("Activity_ObtainTimes"), "{0}", times);
}

Tier::Currency CurrencyOf(const Json& activity) {
  return activity["IsStone"].text() == "1" ? Tier::Currency::Stone : Tier::Currency::Diamond;
}

// Having a Get at all marks an entry as claimed, whatever its value. The order of the list
// decides, not the levels. The result is null when everything has been claimed, so callers have to
// test it.
Json FirstUnclaimed(const Json& levelWelfare) {
  for (const Json& entry : levelWelfare) {
    if (!entry.has("Get")) return entry;
  }
  return {};
}

Tier LevelTier(const Json& entry, bool detail) {
  Tier tier{.caption = normalColor + Common::FillByKey("activities.levelAward", {entry["Level"].text()})};
  // Without detail, an entry with a new skill is shown as a single card whose id is its WelfareId.
  // With detail its awards are listed one by one.
  if (detail || !entry.has("NewSkill")) {
    tier.awards = Welfare(entry["Award"], Cell::BesideNewSkills);
  } else {
    const Json card = Json::Object(
        {{"AwardType", kCard}, {"AwardValue", entry["WelfareId"].text()}, {"SkillNew", entry["NewSkill"]}});
    tier.awards = {{Cell::NewSkillCard, card}};
  }
  for (const Tier::Award& award : tier.awards) {
    // Comparing with kCard works because Welfare has already put in the usual numbers. Of several
    // cards the last one is what a click on the row opens.
    if (award.record["AwardType"].text() == kCard) tier.cardId = award.record["AwardValue"].text();
  }
  return tier;
}

// Its tiers are the members "0", "1" and so on; the last member is what the player has recharged.
std::vector<Json> PayTiers(const Json& payWelfare) {
  std::vector<Json> tiers;
  // Adding to the index instead of subtracting from the size keeps an empty record from wrapping
  // below zero. Five members give the tiers "0" to "3".
  for (std::size_t index = 0; index + 1 < payWelfare.size(); ++index) {
    if (const Json tier = payWelfare[std::to_string(index)]; tier.isObject()) tiers.push_back(tier);
  }
  return tiers;
}

TierSheet SingleSheet(const Json& activity) {
  TierSheet sheet{.period = countColor + Period(activity)};
  const std::int64_t amount = activity["Amount"].integer();
  const Json tiers = Inner(activity["Award"]);
  for (auto [price, members] : tiers.members()) {
    Tier tier{.caption = Caption("Single_Recharge"),
              .count = normalColor + std::string(price),
              .currency = CurrencyOf(activity)};
    std::string left;
    // The members of a price mix settings with awards: "send" and "times" tell how often it can
    // still be had, and the rest are awards. A "send" of 0 means that one is left. If both are
    // there, the later one counts.
    for (auto [key, value] : members.members()) {
      if (key == "send") {
        left = value.integer() == 0 ? "1" : "0";
      } else if (key == "times") {
        left = value.text();
      } else if (tier.awards.size() < kCells) {
        tier.awards.push_back({Cell::Plain, value});
      }
    }
    // Above 0 the count that is left is shown, at 0 the text for no limit, and below 0 nothing.
    if (amount > 0) tier.times = normalColor + Obtainable(countColor + left + normalColor);
    if (amount == 0) tier.times = Caption("Activity_UnlimitedTimes");
    sheet.all.push_back(std::move(tier));
  }
  return sheet;
}

TierSheet QuotaSheet(const Json& activity, bool spending) {
  const std::int64_t times = activity["times"].integer(), amount = activity["Amount"].integer();
  Tier tier{.times = Common::FillByKey("Activity_UnlimitedTimes"), .awards = Plain(Inner(activity["Award"]))};
  if (spending) {
    tier.caption = Caption("Per_Consumption");
    tier.count = normalColor + std::to_string(amount);
    tier.currency = Tier::Currency::Diamond;
    // A negative number of times, such as -1, keeps the text for no limit.
    if (times >= 0) tier.times = Obtainable(std::to_string(times));
  } else {
    tier.caption = Caption("Per_Recharge");
    tier.count = fmt::format("{} {}{}", normalColor, amount, Common::FillByKey("Activity_AlsoAvailable"));
    tier.currency = CurrencyOf(activity);
    // For recharging, an amount of 0 means no limit as well. The count takes unuseColor once it
    // has dropped below 1.
    if (amount != 0 && times >= 0)
      tier.times = normalColor +
                   Obtainable((times < 1 ? unuseColor : countColor) + std::to_string(times) + whiteColor);
  }
  return {.period = spending ? Period(activity, "-") : countColor + Period(activity),
          .goal = TierSheet::Goal{activity["curProgress"].integer(), amount},
          .all = {tier}};
}

TierSheet CumulativeSheet(const Json& activity, std::string_view captionId) {
  TierSheet sheet{.period = activity["Start_time"].text() + "-" + activity["End_time"].text()};
  bool found = false;
  for (const Json& entry : Inner(activity["Content"])) {
    const std::int64_t threshold = entry["Num"][0].integer();
    sheet.all.push_back({.caption = Caption(captionId),
                         .count = normalColor + std::to_string(threshold),
                         .currency = CurrencyOf(activity),
                         .awards = Keyed(entry["Reward"])});
    // The current tier and the goal move along until a tier with times of 1 or more is met, and
    // stay there. With times of 0, 0, 1 and 0 that is the third; if no tier has any, the last one
    // remains.
    if (found) continue;
    found = entry["times"].integer() >= 1;
    sheet.current = sheet.all.back();
    sheet.goal = TierSheet::Goal{activity["pay"].integer(), threshold};
  }
  // A record without "pay" shows neither rows nor a current tier, whatever its Content holds.
  if (!activity.has("pay")) {
    sheet.all.clear();
    sheet.current.reset();
  }
  return sheet;
}

}  // namespace

// Values that are no text pass through unchanged, so callers need not know in which form a list
// has come.
Json Inner(const Json& text) {
  return text.isText() ? Json::TryParse(text.text()) : text;
}

// Only the first unclaimed entry counts. If it asks for level 20, a player of level 15 has nothing
// waiting, even if a later entry asks for less. The test for an object covers a list that has been
// claimed to its end.
bool LevelAwardWaits(const Json& levelWelfare, int level) {
  const Json next = FirstUnclaimed(levelWelfare);
  return next.isObject() && next["Level"].integer() <= level;
}

bool PayAwardWaits(const Json& payWelfare) {
  return std::ranges::any_of(PayTiers(payWelfare),
                             [](const Json& tier) { return tier["Get"].text() == "1"; });
}

TierSheet LevelSheet(const Json& levelWelfare, int level) {
  TierSheet sheet{.claim = LevelAwardWaits(levelWelfare, level) ? Claim::Open : Claim::Locked};
  if (levelWelfare.empty()) return sheet;
  const Json next = FirstUnclaimed(levelWelfare);
  // When everything has been claimed the last entry stays on the page, and the claim is Locked.
  // The size is not 0 here because of the return above.
  sheet.claimed = next ? next : levelWelfare[levelWelfare.size() - 1];
  sheet.goal = TierSheet::Goal{level, sheet.claimed["Level"].integer()};
  sheet.current = LevelTier(sheet.claimed, !sheet.claimed.has("SkillNew"));
  for (const Json& entry : levelWelfare) sheet.all.push_back(LevelTier(entry, true));
  return sheet;
}

TierSheet PaymentSheet(const Json& payWelfare) {
  TierSheet sheet;
  const std::int64_t paid = payWelfare.at(std::ssize(payWelfare) - 1).integer();
  bool goalFound = false, tierFound = false;
  for (const Json& entry : PayTiers(payWelfare)) {
    // A Cash of 0 counts as 1, so a player who has recharged nothing has not reached that tier.
    const std::int64_t cash = entry["Cash"].integer() == 0 ? 1 : entry["Cash"].integer();
    const std::string state = entry["Get"].text();
    sheet.all.push_back({.caption = Caption("activities.payWelfareTier"),
                         .count = normalColor + std::to_string(cash),
                         .currency = Tier::Currency::Diamond,
                         .awards = Welfare(entry["Award"], Cell::Plain)});
    // The goal and the current tier are searched for separately, and each stays at the last tier
    // if nothing ends its search. With 300 paid and tiers of 100 (Get "2") and 500 (Get "0"), the
    // first is passed over by both, and the second gives the goal 300 of 500 and the current tier,
    // with no claim.
    if (!goalFound) {
      goalFound = state == "1" || paid < cash;
      sheet.goal = TierSheet::Goal{paid, cash};
    }
    if (!tierFound) {
      tierFound = paid == 0 || state == "0" || state == "1";
      sheet.current = sheet.all.back();
      sheet.claimed = entry;
      // Set together with claimed, so that the button and the entry sent to the server belong to
      // the same tier.
      sheet.claim = paid != 0 && state == "1" ? Claim::Open : Claim::None;
    }
  }
  return sheet;
}

TierSheet ThiefSheet(const Json& activity, bool elite) {
  TierSheet sheet{.period = countColor + Period(activity)};
  const Json kind = activity["Award"][elite ? "elite" : "normal"];
  const std::int64_t fought = kind[elite ? "Elite_fightNum" : "Normal_fightNum"].integer();
  // Sorted as numbers, since as texts "10" would come before "5". Members whose key is no whole
  // number, such as "level", are left out.
  std::map<std::int64_t, Json> needs;
  for (auto [key, awards] : kind.members()) {
    if (const auto need = Text::Whole(key)) needs[*need] = awards;
  }
  for (const auto& [need, awards] : needs) {
    sheet.all.push_back(
        {.caption = Caption(elite ? "BeatThief_elite" : "BeatThief_normal") + std::to_string(need),
         .awards = Plain(awards, kThiefCells)});
    // Stops at the first need above the number fought. With needs of 5, 10 and 20 and 7 fought,
    // the goal is 7 of 10; with 30 fought it stays at 20.
    if (sheet.goal && sheet.goal->total > fought) continue;
    sheet.goal = TierSheet::Goal{fought, need};
    sheet.current = sheet.all.back();
  }
  return sheet;
}

// Continuity and PayWelfare end in the empty sheet, as RechargeRebate::Open sends them to pages of
// their own before it comes to this.
TierSheet SheetOf(ActivityType type, const Json& activity) {
  switch (type) {
    case ActivityType::SinglPen:
      return SingleSheet(activity);
    case ActivityType::Quota:
    case ActivityType::Cosumptive_Quota:
      return QuotaSheet(activity, type == ActivityType::Cosumptive_Quota);
    case ActivityType::RandPay:
      return CumulativeSheet(activity, "Cumulative_Recharge");
    case ActivityType::Cosumptive_Consume:
      return CumulativeSheet(activity, "Cumulative_consumption");
    default:
      return {};
  }
}

std::string Activity::Title() const {
  if (type == ActivityType::PayWelfare) return Common::FillByKey("activities.payWelfare");
  // A quota event may carry its title in its last member, which then goes before the title of the
  // record itself.
  const Json last = record.at(std::ssize(record) - 1);
  return (type == ActivityType::Quota && last.has("Title") ? last : record)["Title"].text();
}

}  // namespace events
