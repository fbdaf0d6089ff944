/*
 * Turns the lottery service's JSON into records and answers the questions that the tower's page
 * and controller put to them. Each Read builds its record in one go, with the helpers at the top
 * for lists of numbers, days and nested layers. The methods below only compute from the fields and
 * change nothing. A running challenge takes precedence: its own awards and level are used, and
 * without one the general awards and layer 0 apply.
 */
#include "features/activitycentre/tower/TreasureTowerRecords.h"

#include <fmt/format.h>

#include <algorithm>

#include "features/activitycentre/SmallWhole.h"

namespace {

using activitycentre::Int;

std::vector<int> Ints(const Json& list) {
  std::vector<int> all;
  for (const Json& item : rest::Items(list)) all.push_back(Int(item));
  return all;
}

// The day of a time such as "2025-03-05T10:00:00+08:00".
Clock::Date Day(const Json& time) {
  // A missing time gives a default date, but a text whose first ten characters are no date throws.
  // The offset is cut off with the rest, so the day is the one written by the service, not the
  // player's local one.
  if (!time) return {};
  const auto day = Clock::Read(rest::Text(time).substr(0, 10));
  if (!day) throw JsonError("no date");
  return *day;
}

TreasureTowerLayers Layers(const Json& list) {
  TreasureTowerLayers layers;
  for (const Json& layer : rest::Items(list)) layers.push_back(rest::List<TreasureTowerLevelAward>(layer));
  return layers;
}

}  // namespace

TreasureTowerLevelAward TreasureTowerLevelAward::Read(const Json& json) {
  return {rest::Flag(json["single_use"]), rest::One<rest::Award>(json["award"])};
}

TreasureTowerCreditCumlAward TreasureTowerCreditCumlAward::Read(const Json& json) {
  return {rest::Whole(json["count"]), rest::One<rest::Award>(json["award"])};
}

TreasureChallengeInstance TreasureChallengeInstance::Read(const Json& json) {
  return {Layers(json["level_awards"]), Int(json["level"]), Int(json["exemptions"]),
          rest::Flag(json["is_over"]), rest::Flag(json["award_claimed"])};
}

TreasureTowerResponseData TreasureTowerResponseData::Read(const Json& json) {
  return {.TitleImgUrl = rest::Text(json["banner_url_1"]),
          .BannerImgUrl = rest::Text(json["banner_url_2"]),
          .LotteryDesc = rest::Text(json["lottery_desc"]),
          .StartTime = Day(json["start_time"]),
          .EndTime = Day(json["end_time"]),
          .LevelCreditPrices = Ints(json["level_credit_prices"]),
          .ChallengeOpenCreditPrice = Int(json["challenge_open_credit_price"]),
          .CurrencyPropID = Int(json["currency_prop_id"]),
          .CurrencyPropCount = Int(json["currency_prop_count"]),
          .CreditPropID = Int(json["credit_prop_id"]),
          .CreditPropCount = Int(json["credit_prop_count"]),
          .CreditStoneRate = Int(json["credit_stone_rate"]),
          .CreditDrawExemptionsMax = Int(json["credit_draw_exemptions_max"]),
          .ChallengeOptions = Ints(json["challenge_options"]),
          .TreasureTowerLevelAwards = Layers(json["level_awards"]),
          .LevelAwardSingleUseStates = json["level_award_single_use_states"],
          .CreditCumlAwards = rest::List<TreasureTowerCreditCumlAward>(json["credit_cuml_awards"]),
          .CreditConsumed = Int(json["credit_consumed"]),
          .CreditCumlAwardIndex = Int(json["credit_cuml_award_index"]),
          .Challenge = rest::Optional<TreasureChallengeInstance>(json["challenge"])};
}

ClimbLayerResponseData ClimbLayerResponseData::Read(const Json& json) {
  // The values are matched to the fields by position, and neighbouring ints would swap without a
  // compile error, so keep the order of the declaration.
  return {Int(json["credit_prop_count"]), Int(json["credit_consumed"]),
          Int(json["challenge_options_start_index"]), Int(json["challenge_options_result_index"]),
          rest::Optional<TreasureChallengeInstance>(json["challenge"])};
}

ClaimAwardsResponseData ClaimAwardsResponseData::Read(const Json& json) {
  return {rest::List<rest::Award>(json["awards"])};
}

CreditExchangeResponseData CreditExchangeResponseData::Read(const Json& json) {
  return {Int(json["credit_prop_count"])};
}

const TreasureTowerLayers& TreasureTowerResponseData::LayerAwardsConfig() const {
  // MaxLayer and AwardsOf build on this choice, so layer numbers refer to the challenge's own list
  // while there is one.
  return Challenge ? Challenge->TreasureTowerLevelAwards : TreasureTowerLevelAwards;
}

Json TreasureTowerResponseData::AwardsOf(int layer) const {
  // With three layers, 0 to 2 pass. A layer that exists but has no awards gives an empty array
  // instead.
  if (layer < 0 || layer >= MaxLayer()) return {};
  Json awards = Json::Array();
  for (const TreasureTowerLevelAward& one : LayerAwardsConfig()[layer])
    awards.push(Json::Object({{"award", one.Award.UiRecord()}, {"single_use", one.SingleUse}}));
  return awards;
}

std::optional<int> TreasureTowerResponseData::Price() const {
  // With prices {10, 20, 30}, level 1 costs 20, and level 3 has no price.
  if (CurrLayer() < 0 || CurrLayer() >= std::ssize(LevelCreditPrices)) return std::nullopt;
  return LevelCreditPrices[CurrLayer()];
}

int TreasureTowerResponseData::RemainExemptions() const {
  if (!Challenge || Challenge->Exemptions >= CreditDrawExemptionsMax) return 0;
  // With a maximum of 3, one used leaves 2. A negative count is taken as none used, so the rest
  // never exceeds the maximum.
  return std::max(CreditDrawExemptionsMax - std::max(Challenge->Exemptions, 0), 0);
}

bool TreasureTowerResponseData::IsLayerSingleUseAwardReceived(int layer) const {
  return LevelAwardSingleUseStates[std::to_string(layer)].flag();
}

bool TreasureTowerResponseData::CanClaimCumlAward(int index) const {
  // Awards before CreditCumlAwardIndex are claimed already. With counts 100, 300 and 600, 350
  // spent and an index of 1, only award 1 can be claimed: 0 has been, and 2 is not reached.
  return index >= std::max(CreditCumlAwardIndex, 0) && index < std::ssize(CreditCumlAwards) &&
         CreditConsumed >= CreditCumlAwards[index].Count;
}

std::optional<int> TreasureTowerResponseData::StonesFor(int credit) const {
  if (CreditStoneRate <= 0) return std::nullopt;
  // Rounds up without adding to credit first, which could overflow: at 10 credit a stone, 25
  // credit takes 2 + 1 = 3 stones, and 20 takes 2.
  return credit / CreditStoneRate + (credit % CreditStoneRate > 0);
}

std::string TreasureTowerResponseData::DateText() const {
  return fmt::format("{}.{} - {}.{}", StartTime.month, StartTime.day, EndTime.month, EndTime.day);
}
