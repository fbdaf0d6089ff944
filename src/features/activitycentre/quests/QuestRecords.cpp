/*
 * Builds the quest centre's records from JSON and answers what a single field cannot: how many
 * claims a quest has open, whether a shop takes a season's points, whether it has anything left. A
 * detail reads its summary from the same JSON object and then adds its lists. The helpers at the
 * top decide which irregular values are tolerated and which end the whole read with a JsonError.
 */
#include "features/activitycentre/quests/QuestRecords.h"

#include <limits>
#include <utility>

#include "features/activitycentre/SmallWhole.h"
#include "platform/values/Text.h"

namespace {

using activitycentre::Int;
using rest::Flag;

// A missing key gives the default time, but a value that is there must parse.
OffsetTime When(const Json& value) {
  if (value.kind() == Json::Kind::Absent) return {};
  if (const auto time = OffsetTime::Parse(value.text())) return *time;
  throw JsonError("no date");
}

// Entries are dropped, not replaced by blanks, so a position here may differ from the one in the
// service's list.
template <class Record>
std::vector<Record> Present(const Json& list) {
  std::vector<Record> all;
  for (const Json& item : rest::Items(list)) {
    if (item) all.push_back(rest::One<Record>(item));
  }
  return all;
}

// An empty array passes as an empty map, while one with entries throws.
Json::Members Map(const Json& value) {
  if (value && !value.isObject() && !(value.isArray() && value.empty())) throw JsonError("no map");
  return value.members();
}

// Fills the base part, which comes first in the initialisers of stage rewards and shop goods.
QuestAwardOffer Offer(const Json& json) {
  return {rest::Text(json["claim_type"]), rest::List<rest::Award>(json["award"])};
}

}  // namespace

// Only `text` is lowered, so `word` must be given in lower case: "Choose_One" matches
// "choose_one", but no text matches "Choose_One".
bool quests::IsWord(std::string_view text, std::string_view word) {
  return Text::Lower(text) == word;
}

// Designated initialisers have to follow the order of the fields in the struct.
QuestSeasonTaskData QuestSeasonTaskData::Read(const Json& json) {
  return {.QuestId = Int(json["quest_id"]),
          .Class = rest::Text(json["class"]),
          .Type = Int(json["type"]),
          .Value = Int(json["value"]),
          .Param1 = Int(json["param1"]),
          .Exp = Int(json["exp"]),
          .Description = rest::Text(json["description"]),
          .Jump = rest::Text(json["jump"]),
          .Award = rest::List<rest::Award>(json["award"]),
          .Progress = Int(json["progress"]),
          .CompleteTimes = Int(json["complete_times"]),
          .MultiTimes = Int(json["multi_times"]),
          .RewardedTimes = Int(json["rewarded_times"]),
          .TotalRewardTimes = Int(json["total_reward_times"])};
}

// Both counts are clamped to the same limit before the subtraction. With 3 rewards in total, 5
// completions and 1 claimed, it is 3 - 1 = 2; a total of 0 counts as 1. More claimed than
// completed gives 0.
int QuestSeasonTaskData::ClaimableRewardTimes() const {
  const int most = NormalizedTotalRewardTimes();
  return std::max(0, std::clamp(CompleteTimes, 0, most) - std::clamp(RewardedTimes, 0, most));
}

bool QuestAwardOffer::IsChooseOne() const {
  return quests::IsWord(ClaimType, "choose_one");
}

// A choose_one offer gives index 0 even when it has a single award. Other kinds, and empty offers,
// give no index.
std::optional<int> QuestAwardOffer::GetDefaultAwardIndex() const {
  return !Award.empty() && IsChooseOne() ? std::optional(0) : std::nullopt;
}

// Filled by position: swapping the two flags would still compile.
QuestSeasonStageRewardData QuestSeasonStageRewardData::Read(const Json& json) {
  return {Offer(json), Int(json["need_exp"]), Flag(json["claimed"]), Flag(json["claimable"])};
}

QuestSeasonShopItemData QuestSeasonShopItemData::Read(const Json& json) {
  std::map<std::string, int> costs;
  for (auto [id, cost] : Map(json["credit_costs"])) costs[std::string(id)] = Int(cost);
  // Tested before When is called, so that a missing time stays empty instead of becoming the
  // default time.
  const Json reset = json["next_reset_time"];
  return {Offer(json),
          Int(json["item_id"]),
          rest::Text(json["name"]),
          std::move(costs),
          Int(json["cost_exp"]),
          Int(json["limit"]),
          Flag(json["is_reset_daily"]),
          Int(json["exchanged_count"]),
          Flag(json["exchangeable"]),
          reset ? std::optional(When(reset)) : std::nullopt};
}

QuestSeasonSummaryData QuestSeasonSummaryData::Read(const Json& json) {
  return {.SeasonUUID = rest::Text(json["season_uuid"]),
          .Class = rest::Text(json["class"]),
          .Title = rest::Text(json["title"]),
          .ViewTempl = rest::Text(json["view_templ"]),
          .Desc = rest::Text(json["desc"]),
          .StartTime = When(json["start_time"]),
          .EndTime = When(json["end_time"]),
          .BannerUrl1 = rest::Text(json["banner_url_1"]),
          .BannerUrl2 = rest::Text(json["banner_url_2"]),
          .ExpIcon = rest::Text(json["exp_icon"]),
          .ExpName = rest::Text(json["exp_name"]),
          .HasClaimableReward = Flag(json["has_claimable_reward"]),
          .ClaimableQuestRewardCount = Int(json["claimable_quest_reward_count"]),
          .ClaimableProgressRewardCount = Int(json["claimable_progress_reward_count"])};
}

QuestSeasonDetailResponseData QuestSeasonDetailResponseData::Read(const Json& json) {
  return {QuestSeasonSummaryData::Read(json),
          Int(json["exp_cuml"]),
          Int(json["exp_remain"]),
          Present<QuestSeasonTaskData>(json["quests"]),
          Present<QuestSeasonStageRewardData>(json["stage_rewards"]),
          Present<QuestSeasonShopItemData>(json["shop_items"])};
}

// Quests count by open claims, stages by one each: a quest with 2 claims and one open stage give 2
// and 1.
void QuestSeasonDetailResponseData::RefreshSeasonClaimableState() {
  // Summed in 64 bits and then capped, as the sum may exceed an int: two quests with 2,000,000,000
  // claims each give 2,147,483,647.
  std::int64_t claims = 0;
  for (const QuestSeasonTaskData& quest : Quests) claims += quest.ClaimableRewardTimes();
  ClaimableQuestRewardCount =
      static_cast<int>(std::min<std::int64_t>(claims, std::numeric_limits<int>::max()));
  ClaimableProgressRewardCount =
      static_cast<int>(std::ranges::count_if(StageRewards, &QuestSeasonStageRewardData::IsOpen));
  HasClaimableReward = ClaimableQuestRewardCount > 0 || ClaimableProgressRewardCount > 0;
}

QuestShopCreditData QuestShopCreditData::Read(const Json& json) {
  return {rest::Text(json["credit_id"]), rest::Text(json["season_uuid"]), rest::Text(json["exp_icon"]),
          rest::Text(json["exp_name"]), Int(json["amount"])};
}

QuestShopSummaryData QuestShopSummaryData::Read(const Json& json) {
  QuestShopSummaryData shop;
  shop.ShopUUID = rest::Text(json["shop_uuid"]);
  shop.Title = rest::Text(json["title"]);
  shop.StartTime = When(json["start_time"]);
  shop.EndTime = When(json["end_time"]);
  shop.Priority = Int(json["priority"]);
  for (auto [id, record] : Map(json["credits"])) {
    if (!record) continue;
    const auto credit = rest::One<QuestShopCreditData>(record);
    // Must run before the insertion below, while Credits is still empty for the first credit. The
    // map sorts by id, so for "b" then "a" the icon is that of "b", which Credits.begin() would no
    // longer tell. Null credits are skipped and do not count as first.
    if (shop.Credits.empty()) shop.FirstCreditIcon = credit.ExpIcon;
    shop.Credits[std::string(id)] = credit;
  }
  return shop;
}

// An empty id matches nothing, not even a credit that names no season.
bool QuestShopSummaryData::ShopCreditsContainSeason(std::string_view seasonUUID) const {
  return !seasonUUID.empty() && std::ranges::any_of(Credits, [&](const auto& credit) {
    return credit.second.SeasonUUID == seasonUUID;
  });
}

QuestShopDetailResponseData QuestShopDetailResponseData::Read(const Json& json) {
  return {QuestShopSummaryData::Read(json), Present<QuestSeasonShopItemData>(json["shop_items"])};
}

// A shop without goods gives false, as all_of holds for an empty list. Only the limits count here,
// not Exchangeable or whether the player can pay.
bool QuestShopDetailResponseData::HasPurchasableShopItems() const {
  return !std::ranges::all_of(ShopItems, &QuestSeasonShopItemData::IsSoldOut);
}
