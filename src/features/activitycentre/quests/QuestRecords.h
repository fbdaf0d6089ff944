#pragma once

#include <algorithm>
#include <map>

#include "features/activitycentre/quests/QuestSeasonTimeDisplayUtility.h"
#include "features/events/Offers.h"

// What the quest centre answers. `Read` throws JsonError for what does not fit; a null in a list of quests,
// stages or goods, or among the credits, is left out.

// A quest. It may be done, and claimed, several times.
struct QuestSeasonTaskData {
  static QuestSeasonTaskData Read(const Json& json);

  int NormalizedTotalRewardTimes() const { return std::max(TotalRewardTimes, 1); }
  bool Rewarded() const { return RewardedTimes >= NormalizedTotalRewardTimes(); }
  bool Finished() const { return CompleteTimes >= NormalizedTotalRewardTimes(); }
  int ClaimableRewardTimes() const;
  bool HasClaimableReward() const { return ClaimableRewardTimes() > 0; }

  int QuestId = 0;
  std::string Class = {};  // the tab that lists it
  int Type = 0;
  int Value = 0;  // the progress that one completion needs
  int Param1 = 0;
  int Exp = 0;  // the season's points for one completion
  std::string Description = {};
  std::string Jump = {};  // a UIJumpTarget, or empty
  rest::Awards Award = {};
  int Progress = 0;  // over all completions
  int CompleteTimes = 0, MultiTimes = 0, RewardedTimes = 0, TotalRewardTimes = 0;
};

// Awards of which the player gets all, or one.
struct QuestAwardOffer {
  bool IsChooseOne() const;
  bool NeedsManualSelection() const { return Award.size() > 1 && IsChooseOne(); }
  std::optional<int> GetDefaultAwardIndex() const;

  std::string ClaimType;
  rest::Awards Award;
};

// A reward on the track of the season's points.
struct QuestSeasonStageRewardData : QuestAwardOffer {
  static QuestSeasonStageRewardData Read(const Json& json);
  bool IsOpen() const { return Claimable && !Claimed; }

  int NeedExp = 0;  // also names it in a claim
  bool Claimed = false, Claimable = false;
};

struct QuestSeasonShopItemData : QuestAwardOffer {
  static QuestSeasonShopItemData Read(const Json& json);
  bool IsSoldOut() const { return Limit > 0 && ExchangedCount >= Limit; }

  int ItemId = 0;
  std::string Name;
  std::map<std::string, int> CreditCosts;  // by the credit's id
  int CostExp = 0;
  int Limit = 0;  // none below 1
  bool IsResetDaily = false;
  int ExchangedCount = 0;
  bool Exchangeable = false;
  std::optional<OffsetTime> NextResetTime;
};

struct QuestSeasonSummaryData {
  static QuestSeasonSummaryData Read(const Json& json);
  const std::string& uuid() const { return SeasonUUID; }

  std::string SeasonUUID;
  std::string Class;  // the channel that lists it
  std::string Title, ViewTempl, Desc;
  OffsetTime StartTime, EndTime;
  std::string BannerUrl1, BannerUrl2;  // background and title
  std::string ExpIcon, ExpName;
  bool HasClaimableReward = false;
  int ClaimableQuestRewardCount = 0, ClaimableProgressRewardCount = 0;
};

struct QuestSeasonDetailResponseData : QuestSeasonSummaryData {
  static QuestSeasonDetailResponseData Read(const Json& json);
  void RefreshSeasonClaimableState();  // counts anew what can be claimed

  int ExpCuml = 0, ExpRemain = 0;
  std::vector<QuestSeasonTaskData> Quests;
  std::vector<QuestSeasonStageRewardData> StageRewards;
  std::vector<QuestSeasonShopItemData> ShopItems;
};

// A season's points as a shop's currency.
struct QuestShopCreditData {
  static QuestShopCreditData Read(const Json& json);

  std::string CreditId, SeasonUUID, ExpIcon, ExpName;
  int Amount = 0;  // that the player has
};
using QuestShopCredits = std::map<std::string, QuestShopCreditData>;

struct QuestShopSummaryData {
  static QuestShopSummaryData Read(const Json& json);
  const std::string& uuid() const { return ShopUUID; }
  bool ShopCreditsContainSeason(std::string_view seasonUUID) const;

  std::string ShopUUID, Title;
  OffsetTime StartTime, EndTime;
  int Priority = 0;
  QuestShopCredits Credits;
  std::string FirstCreditIcon;  // in the service's order: it stands beside prices in points
};

struct QuestShopDetailResponseData : QuestShopSummaryData {
  static QuestShopDetailResponseData Read(const Json& json);
  bool HasPurchasableShopItems() const;

  std::vector<QuestSeasonShopItemData> ShopItems;
};

// What a claim or an exchange has given, and the season or shop after it.
template <class After>
struct QuestAwardsResponse {
  static QuestAwardsResponse Read(const Json& json) {
    return {rest::List<rest::Award>(json["awards"]), rest::Optional<After>(json["detail"])};
  }

  rest::Awards Awards;
  std::optional<After> Detail;
};
using QuestSeasonClaimResponseData = QuestAwardsResponse<QuestSeasonDetailResponseData>;
using QuestSeasonQuestClaimResponseData = QuestSeasonClaimResponseData;
using QuestSeasonStageClaimResponseData = QuestSeasonClaimResponseData;
using QuestSeasonShopExchangeResponseData = QuestAwardsResponse<QuestShopDetailResponseData>;

namespace quests {

bool IsWord(std::string_view text, std::string_view word);  // whatever its letters' case

}  // namespace quests
