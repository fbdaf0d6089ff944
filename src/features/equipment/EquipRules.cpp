/*
 * Holds the rules behind the equipment pages: what is worn, which pieces a picker lists, how far
 * forging has come and what making costs. Most functions take values and return new ones, reading
 * the player's data through Owned, AllOwned and Makeable. Plans that can be made are dressed up as
 * UserEquipInfo, so that pickers and panels treat them like owned pieces. Recipe is used both to
 * mark those plans and to show and check the cost of a chosen one.
 */
#include "features/equipment/EquipRules.h"

#include <algorithm>
#include <cmath>

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserEquips.h"
#include "data/player/UserInfo.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace equipment {
namespace {

// Takes the list by value, so the caller's group stays as it is.
Items OfOtherKinds(Items items, const UserEquipInfo& item) {
  std::erase_if(items, [&](const UserEquipInfo& other) { return other.Type() == item.Type(); });
  return items;
}

double BonusOf(const UserEquipInfo& item) {
  return static_cast<double>(Json(item.ForgeProcess()).integer());
}

}  // namespace

Group Group::From(const Json& info) {
  Group group{info["groupId"].text(), {}};
  // Both "false", in any case of letters, and "0" stand for no group and become an empty id.
  if (Text::Lower(group.groupId) == "false" || group.groupId == "0") group.groupId.clear();
  for (const auto& worn : info["card"].members()) {
    // The keys are the ids of the worn pieces. One that is not among the owned pieces is left out.
    if (const UserEquipInfo item = Owned(worn.key)) group.userEquip.push_back(item);
  }
  return group;
}

std::string Group::Wearing(const UserEquipInfo& item) const {
  // A new piece takes the place of the one of its type. If 4, 5 and 6 are worn and 9 is of the
  // type of 5, the result is "9_4_6".
  Items items = OfOtherKinds(userEquip, item);
  items.insert(items.begin(), item);
  return JoinedIds(items);
}

std::string Group::Without(const UserEquipInfo& item) const {
  return JoinedIds(OfOtherKinds(userEquip, item));
}

// No pieces give an empty text, which Page::Confirm takes as nothing chosen.
std::string JoinedIds(const Items& items) {
  std::vector<std::string> ids;
  for (const UserEquipInfo& item : items) ids.push_back(item.UserCardId());
  return Text::Join(ids, "_");
}

void Remove(Items& items, const std::string& userCardId) {
  std::erase_if(items, [&](const UserEquipInfo& item) { return item.UserCardId() == userCardId; });
}

UserEquipInfo Owned(std::string_view userCardId) {
  // Before the equipment has come, or for an unknown id, callers get an empty piece and must test
  // it.
  return UserData::Equips() ? UserData::Equips()->GetUserEquipInfo(userCardId) : UserEquipInfo();
}

Items AllOwned() {
  Items items;
  if (!UserData::Equips()) return items;
  for (const std::string& id : UserData::Equips()->GetUserEquipIDs()) items.push_back(Owned(id));
  return items;
}

Items Filter::operator()(Items items) const {
  const std::string type = std::to_string(static_cast<int>(kind));
  std::erase_if(items, [&](const UserEquipInfo& item) {
    // Level 0 lets every tier through, but an empty Sort_type lets no piece through.
    return item.EquipType() != type || !Sort_type.contains(item.CardId()) ||
           (Sort_level != 0 && item.Level() != Sort_level);
  });
  if (Sort_Get == kAsGot) return items;
  std::multimap<double, UserEquipInfo> sorted;  // equal ones stay in their order
  for (const UserEquipInfo& item : items)
    sorted.emplace(Sort_Get == kLeastFirst ? BonusOf(item) : -BonusOf(item), item);
  items.clear();
  for (const auto& [bonus, item] : sorted) items.push_back(item);
  return items;
}

ForgeProgress::ForgeProgress(const Json& info) : now(info["ForgeProcess"].real()) {
  std::vector<std::string> range = Text::Split(info["exp"].text(), "_");
  // A text without "_" yields fewer than two parts; the added empty ones are read as 0.
  range.resize(2);
  min = Text::Real(range[0]).value_or(0);
  max = Text::Real(range[1]).value_or(0);
}

double ForgeProgress::share() const {
  if (full()) return 1;
  // With a range of "100_400" and 200 reached, the share is 100 / 300. The test keeps an empty or
  // reversed range from being divided by.
  return max > min ? std::clamp((now - min) / (max - min), 0., 1.) : 0;
}

std::string ForgeProgress::Percent() const {
  // Rounded to two decimals: a share of one third becomes 3333, then 33.33 and "33.33%", while a
  // quarter gives "25%".
  return full() ? "MAX" : Written(static_cast<double>(RoundToEven(share() * 10000)) / 100) + "%";
}

std::string Written(double number) {
  return number == std::floor(number) ? fmt::format("{:.0f}", number) : fmt::to_string(number);
}

UserEquipInfo BeforeAdvance(const UserEquipInfo& item) {
  if (item.Level() < 2) DebugLog::LogError("进阶之后的数据不对，没有增加装备等级");
  // After the error is logged the work goes on as if the level were 2, so the tier before is at
  // least 1.
  const int tier = std::max(item.Level(), 2) - 1;
  // Changes go into a clone, so the data of the piece itself keeps its new tier.
  Json before = item.OriginalData().clone();
  before.set("Level", tier);
  const std::vector<std::string> ranges = item.cfgData().LevelExp();
  if (item.ForgeProcess() != "0" && tier <= std::ssize(ranges)) {
    // Before an advance the bonus stood at the top of its tier, so "100_300" gives "300". Tiers
    // count from 1 and ranges from 0. Without "_" the whole text is taken, because npos + 1 is 0.
    const std::string& range = ranges[static_cast<std::size_t>(tier - 1)];
    before.set("ForgeProcess", range.substr(range.find('_') + 1));
  }
  // SkillNew is read from the piece, not from the clone. If it is "0", SuppleSkill is what the
  // advance brought and is taken away; otherwise SuppleSkill was there before and stays.
  if (item.SkillNew() == "0") before.set("SuppleSkill", "0");
  before.set("SkillNew", "0");
  return UserEquipInfo(before);
}

Recipe::Recipe(const Json& entry, std::size_t mostMaterials) {
  for (const Json cost : entry["Synthetise"]) {
    const std::string type = cost["SynType"].text();
    if (type == award::kCoins) coins = cost["SynValue"].integer();
    if (type == award::kDiamonds) cash = cost["SynValue"].integer();
    // Beyond the limit only materials are skipped; coins and cash that come later in the list
    // still count.
    if (type == award::kItem && materials.size() < mostMaterials)
      materials.push_back({cost["SynValue"].text(), cost["SynNum"].integer()});
  }
}

Recipe::Lack Recipe::CheckMateriaEnough(std::int64_t heldCoins, std::int64_t heldCash,
                                        const Props& held) const {
  // The first lack found is the one told, in the order coins, cash, items. A player short of both
  // coins and items is told kCoins.
  if (heldCoins < coins) return kCoins;
  if (heldCash < cash) return kCash;
  const auto lacking = [&](const Material& material) { return Held(held, material.id) < material.needed; };
  return std::ranges::any_of(materials, lacking) ? kProps : kNothing;
}

std::int64_t Held(const Props& props, const std::string& id) {
  const auto found = props.find(id);
  return found == props.end() ? 0 : found->second;
}

Items Makeable(const Json& info, const Props& held) {
  const UserInfo& player = *UserData::Info();
  Items items;
  for (const Json entry : info["data"]) {
    if (!entry.isObject()) continue;
    Json piece = entry.clone();
    // A plan has no id of an owned piece, so its EquipId stands in, and selections and joined ids
    // work as usual.
    piece.set("UserCardId", entry["EquipId"].text());
    piece.set("SuppleSkill", "0");
    piece.set("SkillNew", "0");
    piece.set("ForgeProcess", entry["BaseBlood"].text("0"));
    // The lack is stored as the text of its number, judged by the holdings at this moment.
    // IsAffordable reads it later and does not notice what has been spent since.
    piece.set("Enought",
              std::to_string(Recipe(entry).CheckMateriaEnough(player.Coins(), player.Cash(), held)));
    items.emplace_back(piece);
  }
  return items;
}

bool IsAffordable(const UserEquipInfo& makeable) {
  return makeable.OriginalData()["Enought"].text() == "0";
}

}  // namespace equipment
