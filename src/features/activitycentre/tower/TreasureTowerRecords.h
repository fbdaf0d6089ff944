#pragma once

#include "features/events/Offers.h"
#include "platform/system/Time.h"

// What the lottery service tells of the treasure tower. Layers are counted from 0, at the bottom.

struct TreasureTowerLevelAward {
  static TreasureTowerLevelAward Read(const Json& json);

  bool SingleUse = false;  // to be had once in the event
  rest::Award Award;
};
using TreasureTowerLayers = std::vector<std::vector<TreasureTowerLevelAward>>;

struct TreasureTowerCreditCumlAward {
  static TreasureTowerCreditCumlAward Read(const Json& json);

  std::int64_t Count = 0;  // of credit spent
  rest::Award Award = {};
};

// One climb.
struct TreasureChallengeInstance {
  static TreasureChallengeInstance Read(const Json& json);

  TreasureTowerLayers TreasureTowerLevelAwards;
  int Level = 0;
  int Exemptions = 0;  // used
  bool IsOver = false, AwardClaimed = false;
};

struct TreasureTowerResponseData {
  static TreasureTowerResponseData Read(const Json& json);

  int CurrLayer() const { return Challenge ? Challenge->Level : 0; }
  const TreasureTowerLayers& LayerAwardsConfig() const;
  int MaxLayer() const { return static_cast<int>(LayerAwardsConfig().size()); }  // how many there are
  Json AwardsOf(int layer) const;    // as a TreasureTowerAwardGroup takes them; absent for no such layer
  std::optional<int> Price() const;  // of a credit draw on the current layer
  int RemainExemptions() const;
  bool IsAwardWaiting() const { return Challenge && Challenge->IsOver && !Challenge->AwardClaimed; }
  bool IsLayerSingleUseAwardReceived(int layer) const;
  bool CanClaimCumlAward(int index) const;
  std::optional<int> StonesFor(int credit) const;  // nothing while stones buy no credit
  std::string DateText() const;

  std::string TitleImgUrl, BannerImgUrl, LotteryDesc;
  Clock::Date StartTime, EndTime;  // the days, where the service is
  std::vector<int> LevelCreditPrices;
  int ChallengeOpenCreditPrice = 0;
  int CurrencyPropID = 0, CurrencyPropCount = 0;  // tickets, which the tower gives
  int CreditPropID = 0, CreditPropCount = 0;      // credit, which draws cost
  int CreditStoneRate = 0;                        // credit for one stone
  int CreditDrawExemptionsMax = 0;
  std::vector<int> ChallengeOptions;  // how many layers each slot climbs or falls
  TreasureTowerLayers TreasureTowerLevelAwards;
  Json LevelAwardSingleUseStates;
  std::vector<TreasureTowerCreditCumlAward> CreditCumlAwards;
  int CreditConsumed = 0;
  int CreditCumlAwardIndex = 0;  // the first that is not claimed
  std::optional<TreasureChallengeInstance> Challenge;
};

struct ClimbLayerResponseData {
  static ClimbLayerResponseData Read(const Json& json);

  int CreditPropCount = 0, CreditConsumed = 0;
  int ChallengeOptionsStartIndex = 0;  // slots before it could not be drawn
  int ChallengeOptionsResultIndex = 0;
  std::optional<TreasureChallengeInstance> Challenge;
};

struct ClaimAwardsResponseData {
  static ClaimAwardsResponseData Read(const Json& json);

  rest::Awards Awards;
};

struct CreditExchangeResponseData {
  static CreditExchangeResponseData Read(const Json& json);

  int CreditPropCount = 0;
};
