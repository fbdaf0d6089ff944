#pragma once

#include <memory>
#include <set>

#include "core/Session.h"
#include "features/activitycentre/quests/QuestRecords.h"
#include "platform/scene/Task.h"

// The seasons, or the shops, that the quest centre has told of, and the one that is looked at. There is no
// detail without its summary. Records are replaced whole, so whoever holds one may keep it.
template <class Summary, class Detail>
struct QuestCatalogue {
  void ApplyList(const std::vector<Summary>& list) {
    summaries.clear();
    uuids.clear();
    for (const Summary& summary : list) {
      if (summary.uuid().empty()) continue;
      summaries[summary.uuid()] = std::make_shared<const Summary>(summary);
      uuids.push_back(summary.uuid());
    }
    std::erase_if(details, [this](const auto& detail) { return !summaries.contains(detail.first); });
    if (!current.empty() && !summaries.contains(current)) current = uuids.empty() ? "" : uuids.front();
  }

  void ApplyDetail(const Detail& detail, bool makeCurrent) {
    const std::string& uuid = detail.uuid();
    if (uuid.empty()) return;
    if (makeCurrent) current = uuid;
    if (!summaries.contains(uuid)) uuids.push_back(uuid);
    summaries[uuid] = details[uuid] = std::make_shared<const Detail>(detail);
  }

  std::shared_ptr<const Summary> SummaryOf(const std::string& uuid) const {
    return summaries.contains(uuid) ? summaries.at(uuid) : nullptr;
  }
  std::shared_ptr<const Detail> DetailOf(const std::string& uuid) const {
    return details.contains(uuid) ? details.at(uuid) : nullptr;
  }
  std::shared_ptr<const Summary> CurrentSummary() const {
    return details.contains(current) ? DetailOf(current) : SummaryOf(current);
  }

  std::vector<std::string> uuids;  // in the service's order
  std::map<std::string, std::shared_ptr<const Summary>> summaries;
  std::map<std::string, std::shared_ptr<const Detail>> details;
  std::string current;  // empty for none
};

// The player's quest seasons and their shops: it asks the quest centre, and keeps the answers for windows to
// draw. Look-ups give null for what is not known. A request that fails gives nothing and changes nothing;
// with `isOpenUI` the player is told why. What a claim or an exchange has brought is shown by itself.
class QuestController : public PerPlayer<QuestController> {
 public:
  template <class Record>
  using Answer = Task<std::optional<Record>>;

  // Seasons.

  const std::vector<std::string>& SeasonUUIDList() const { return seasons_.uuids; }
  bool seasonsAreKnown = false;  // that list has come, be it empty
  const std::string& CurrentSeasonUUID() const { return seasons_.current; }
  void SetCurrentSeason(const std::string& seasonUUID) { seasons_.current = seasonUUID; }
  auto GetSeasonSummary(const std::string& uuid) const { return seasons_.SummaryOf(uuid); }
  auto GetSeasonDetail(const std::string& uuid) const { return seasons_.DetailOf(uuid); }
  auto CurrentSeasonSummary() const { return seasons_.CurrentSummary(); }
  auto CurrentSeasonDetail() const { return seasons_.DetailOf(seasons_.current); }
  std::vector<QuestSeasonTaskData> CurrentQuests() const;
  std::vector<QuestSeasonStageRewardData> CurrentStageRewards() const;
  std::vector<std::string> GetCachedSeasonDetailUUIDs() const;
  bool HasClaimableRewards(const std::string& seasonUUID) const;

  Answer<std::vector<QuestSeasonSummaryData>> RequestSeasonList(bool isOpenUI);
  Answer<QuestSeasonDetailResponseData> RequestSeasonDetail(std::string seasonUUID, bool isOpenUI) {
    return RequestSeasonDetailInternal(std::move(seasonUUID), isOpenUI, true);
  }
  // One after another; the current season stays.
  Task<> RefreshCachedSeasonDetails(std::vector<std::string> seasonUUIDs, bool isOpenUI);
  Answer<QuestSeasonQuestClaimResponseData> ClaimQuestReward(std::string seasonUUID, int questId,
                                                             bool isOpenUI);
  Answer<QuestSeasonStageClaimResponseData> ClaimStageReward(std::string seasonUUID, int needExp,
                                                             std::optional<int> awardIndex, bool isOpenUI);

  // Shops.

  const std::vector<std::string>& ShopUUIDList() const { return shops_.uuids; }
  const std::string& CurrentShopUUID() const { return shops_.current; }
  void SetCurrentShop(const std::string& shopUUID) { shops_.current = shopUUID; }
  auto GetShopSummary(const std::string& uuid) const { return shops_.SummaryOf(uuid); }
  auto GetShopDetail(const std::string& uuid) const { return shops_.DetailOf(uuid); }
  auto CurrentShopSummary() const { return shops_.CurrentSummary(); }
  auto CurrentShopDetail() const { return shops_.DetailOf(shops_.current); }

  // Shops open and are refilled meanwhile: the next search for one asks for all of them again.
  void LookAtShopsAnew() { shopListIsFresh_ = false, freshShops_.clear(); }
  Answer<std::vector<QuestShopSummaryData>> RequestShopList(bool isOpenUI);
  Answer<QuestShopDetailResponseData> RequestShopDetail(std::string shopUUID, bool isOpenUI) {
    return RequestShopDetailInternal(std::move(shopUUID), isOpenUI, true);
  }
  Answer<QuestSeasonShopExchangeResponseData> ExchangeShopItem(std::string shopUUID, int itemId,
                                                               std::optional<int> awardIndex, bool isOpenUI);
  // The first shop that takes the season's points and is not sold out; empty for none. The current shop
  // stays.
  Task<std::string> FindFirstShopUUIDWithPurchasableItemsForSeason(std::string seasonUUID, bool isOpenUI);
  Task<bool> HasPurchasableShopItemsForSeason(std::string seasonUUID, bool isOpenUI);

 private:
  template <class Record>
  Answer<Record> Post(std::string api, Json data, Asker asker, bool isOpenUI,
                      Record (*read)(const Json&) = rest::One<Record>);
  template <class Record>
  Answer<Record> Look(std::string api, Json data, bool isOpenUI,
                      Record (*read)(const Json&) = rest::One<Record>) {
    return Post(std::move(api), std::move(data), isOpenUI ? Asker::Player : Asker::Client, isOpenUI, read);
  }
  Answer<QuestSeasonDetailResponseData> RequestSeasonDetailInternal(std::string seasonUUID, bool isOpenUI,
                                                                    bool updateCurrentSeason);
  Answer<QuestShopDetailResponseData> RequestShopDetailInternal(std::string shopUUID, bool isOpenUI,
                                                                bool updateCurrentShop);
  Answer<QuestSeasonClaimResponseData> Claim(std::string api, Json data, bool isOpenUI);

  QuestCatalogue<QuestSeasonSummaryData, QuestSeasonDetailResponseData> seasons_;
  QuestCatalogue<QuestShopSummaryData, QuestShopDetailResponseData> shops_;
  bool shopListIsFresh_ = false;
  std::set<std::string> freshShops_;  // whose details have come since the last new look
};
