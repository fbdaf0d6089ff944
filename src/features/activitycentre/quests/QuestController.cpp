/*
 * Asks the quest centre for seasons and shops, and files the answers in two catalogues from which
 * the getters read. Requests go through Post, which yields a record or nothing; Look calls it for
 * plain reading, while claims and exchanges call it as Asker::Actor. An answer reaches a catalogue
 * only if it could be read. Other calls may change the catalogues during a co_await, so the code
 * looks up again afterwards instead of relying on what it saw before.
 */
#include "features/activitycentre/quests/QuestController.h"

#include <fmt/format.h>

#include "net/IndepServices.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

namespace {

// The response's own error is shown for an HTTP error, or for a refusal that carries a message.
// Anything else falls back to the number, also a success whose body could not be read: with code
// 200 the player sees "Request Error: 200".
void ShowError(const RestServiceClient::Response& response) {
  const bool told = response.hasHttpError() || (!response && !response.body["message"].text().empty());
  const std::string number = fmt::format("Request Error: {0}", response.httpResponseCode);
  GeneralMessageBoxController::PopOnce("", told ? response.error() : number);
}

// Without a choice the key is left out altogether, not sent as null.
Json WithAwardIndex(Json data, std::optional<int> awardIndex) {
  if (awardIndex) data.set("award_index", *awardIndex);
  return data;
}

}  // namespace

// A success that brings nothing is an empty record or list; one that cannot be read is a failure.
template <class Record>
QuestController::Answer<Record> QuestController::Post(std::string api, Json data, Asker asker, bool isOpenUI,
                                                      Record (*read)(const Json&)) {
  const auto response = co_await Services().qcenter.Post(api, data, asker);
  std::optional<Record> record;
  if (response) record = rest::Answer<Record>(response.data() ? response.data() : Json::Array(), read);
  if (!record && isOpenUI) ShowError(response);
  co_return record;
}

std::vector<QuestSeasonTaskData> QuestController::CurrentQuests() const {
  const auto detail = CurrentSeasonDetail();
  return detail ? detail->Quests : std::vector<QuestSeasonTaskData>();
}

std::vector<QuestSeasonStageRewardData> QuestController::CurrentStageRewards() const {
  const auto detail = CurrentSeasonDetail();
  return detail ? detail->StageRewards : std::vector<QuestSeasonStageRewardData>();
}

// Sorted by uuid, as the map is, and not in the order of SeasonUUIDList.
std::vector<std::string> QuestController::GetCachedSeasonDetailUUIDs() const {
  std::vector<std::string> uuids;
  for (const auto& [uuid, detail] : seasons_.details) uuids.push_back(uuid);
  return uuids;
}

// Any one of the three signs is enough: a false flag with 2 claimable quest rewards still gives
// true. ApplyDetail files a detail as the summary too, so the recount after a claim is seen here.
bool QuestController::HasClaimableRewards(const std::string& seasonUUID) const {
  const auto season = GetSeasonSummary(seasonUUID);
  return season && (season->HasClaimableReward || season->ClaimableQuestRewardCount > 0 ||
                    season->ClaimableProgressRewardCount > 0);
}

QuestController::Answer<std::vector<QuestSeasonSummaryData>> QuestController::RequestSeasonList(
    bool isOpenUI) {
  const auto list = co_await Look("/api/season/list", {}, isOpenUI, rest::List<QuestSeasonSummaryData>);
  // Applying the list also drops the details of seasons that are no longer in it, and moves a
  // current season that has gone to the first one listed.
  if (list) seasons_.ApplyList(*list), seasonsAreKnown = true;
  co_return list;
}

QuestController::Answer<QuestSeasonDetailResponseData> QuestController::RequestSeasonDetailInternal(
    std::string seasonUUID, bool isOpenUI, bool updateCurrentSeason) {
  // Set before the wait, so that a choice made meanwhile can be noticed after it. If A is asked
  // for and B is chosen before the answer, A's detail is still stored but B stays current.
  if (updateCurrentSeason) SetCurrentSeason(seasonUUID);
  const auto detail = co_await Look<QuestSeasonDetailResponseData>(
      "/api/season/detail", Json::Object({{"season_uuid", seasonUUID}}), isOpenUI);
  // A late answer does not take back what has been chosen since.
  if (detail) seasons_.ApplyDetail(*detail, updateCurrentSeason && CurrentSeasonUUID() == seasonUUID);
  co_return detail;
}

Task<> QuestController::RefreshCachedSeasonDetails(std::vector<std::string> seasonUUIDs, bool isOpenUI) {
  std::set<std::string> handled;
  for (const std::string& uuid : seasonUUIDs) {
    // Blank and repeated ids cost no request: "a", "", "a" asks once.
    if (uuid.empty() || !handled.insert(uuid).second) continue;
    // Asking for a season that has left the list would bring it back, since ApplyDetail appends
    // unknown ids. The test is repeated for each id because the list can change while the previous
    // answer is awaited.
    if (seasons_.uuids.empty() || GetSeasonSummary(uuid))
      co_await RequestSeasonDetailInternal(uuid, isOpenUI, false);
  }
}

QuestController::Answer<QuestSeasonClaimResponseData> QuestController::Claim(std::string api, Json data,
                                                                             bool isOpenUI) {
  auto claim = co_await Post<QuestSeasonClaimResponseData>(api, data, Asker::Actor, isOpenUI);
  if (claim && !claim->Awards.empty()) rest::ShowReceived(claim->Awards);
  if (claim && claim->Detail) {
    // Counts from the quests and stages just received, and must come before ApplyDetail, which
    // stores a constant copy.
    claim->Detail->RefreshSeasonClaimableState();
    // The season of the claim becomes the current one.
    seasons_.ApplyDetail(*claim->Detail, true);
  }
  co_return claim;
}

// Not a coroutine itself: it hands on the task of Claim, whose parameters are taken by value and
// so outlive this call.
QuestController::Answer<QuestSeasonQuestClaimResponseData> QuestController::ClaimQuestReward(
    std::string seasonUUID, int questId, bool isOpenUI) {
  return Claim("/api/season/quest/claim", Json::Object({{"season_uuid", seasonUUID}, {"quest_id", questId}}),
               isOpenUI);
}

QuestController::Answer<QuestSeasonStageClaimResponseData> QuestController::ClaimStageReward(
    std::string seasonUUID, int needExp, std::optional<int> awardIndex, bool isOpenUI) {
  return Claim("/api/season/stage/claim",
               WithAwardIndex(Json::Object({{"season_uuid", seasonUUID}, {"need_exp", needExp}}), awardIndex),
               isOpenUI);
}

QuestController::Answer<std::vector<QuestShopSummaryData>> QuestController::RequestShopList(bool isOpenUI) {
  const auto list = co_await Look("/api/shop/list", {}, isOpenUI, rest::List<QuestShopSummaryData>);
  // Lets the shop search skip this request until LookAtShopsAnew clears the mark.
  if (list) shops_.ApplyList(*list), shopListIsFresh_ = true;
  co_return list;
}

QuestController::Answer<QuestShopDetailResponseData> QuestController::RequestShopDetailInternal(
    std::string shopUUID, bool isOpenUI, bool updateCurrentShop) {
  if (updateCurrentShop) SetCurrentShop(shopUUID);
  const auto detail = co_await Look<QuestShopDetailResponseData>(
      "/api/shop/detail", Json::Object({{"shop_uuid", shopUUID}}), isOpenUI);
  if (detail) {
    shops_.ApplyDetail(*detail, updateCurrentShop && CurrentShopUUID() == shopUUID);
    // Marked whether or not the shop became current, so the search can use details that a window
    // has asked for, and the other way round.
    freshShops_.insert(shopUUID);
  }
  co_return detail;
}

QuestController::Answer<QuestSeasonShopExchangeResponseData> QuestController::ExchangeShopItem(
    std::string shopUUID, int itemId, std::optional<int> awardIndex, bool isOpenUI) {
  const auto exchange = co_await Post<QuestSeasonShopExchangeResponseData>(
      "/api/shop/exchange",
      WithAwardIndex(Json::Object({{"shop_uuid", shopUUID}, {"item_id", itemId}}), awardIndex), Asker::Actor,
      isOpenUI);
  if (exchange) rest::ShowReceived(exchange->Awards);
  // A detail in the answer replaces the stored shop, so its counts and credits are up to date
  // without another request.
  if (exchange && exchange->Detail) shops_.ApplyDetail(*exchange->Detail, true);
  co_return exchange;
}

// Goes through the shops in order and stops at the first match, asking only for details not yet
// fresh. If a request fails, the search goes on with whatever is stored.
Task<std::string> QuestController::FindFirstShopUUIDWithPurchasableItemsForSeason(std::string seasonUUID,
                                                                                  bool isOpenUI) {
  if (seasonUUID.empty()) co_return "";
  if (!shopListIsFresh_) co_await RequestShopList(isOpenUI);
  const std::vector<std::string> uuids = ShopUUIDList();  // another list may come meanwhile
  for (const std::string& uuid : uuids) {
    const auto summary = GetShopSummary(uuid);
    // Credits that name only other seasons rule a shop out without a request. A summary with no
    // credits proves nothing, so its detail is looked at.
    if (summary && !summary->Credits.empty() && !summary->ShopCreditsContainSeason(seasonUUID)) continue;
    if (!freshShops_.contains(uuid)) co_await RequestShopDetailInternal(uuid, isOpenUI, false);
    // Looked up after the wait; null if the request failed and nothing was stored before, in which
    // case the shop is passed over.
    const auto shop = GetShopDetail(uuid);
    if (shop && shop->ShopCreditsContainSeason(seasonUUID) && shop->HasPurchasableShopItems()) co_return uuid;
  }
  co_return "";
}

Task<bool> QuestController::HasPurchasableShopItemsForSeason(std::string seasonUUID, bool isOpenUI) {
  co_return !(co_await FindFirstShopUUIDWithPurchasableItemsForSeason(seasonUUID, isOpenUI)).empty();
}
