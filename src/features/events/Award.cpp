/*
 * Reads awards from the answers of services and writes them out again as the records that the
 * reward widgets draw. What is missing stays distinct from zero on the way: an absent count is an
 * empty optional, then null in the record and an empty text. Both forms of ShowReceived end in the
 * one for records, which decides whether a box appears.
 */
#include "features/events/Award.h"

#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace rest {
namespace {

template <class T>
Json OrNull(const std::optional<T>& value) {
  return value ? Json(*value) : Json(nullptr);
}

}  // namespace

Award Award::Read(const Json& json) {
  // The values are matched to the members of Award by place, so both orders must change together.
  return {Whole(json["AwardType"]),        Whole(json["AwardValue"]),
          OptionalWhole(json["AwardNum"]), OptionalWhole(json["Level"]),
          OptionalText(json["SkillNew"]),  OptionalText(json["ContractCondition"]),
          OptionalText(json["name"])};
}

Json Award::UiRecord() const {
  return Json::Object({{"AwardType", AwardType},
                       {"AwardValue", AwardValue},
                       {"AwardNum", OrNull(AwardNum)},
                       {"Level", OrNull(Level)},
                       {"SkillNew", OrNull(SkillNew)},
                       {"ContractCondition", OrNull(ContractCondition)},
                       {"Name", OrNull(Name)}});
}

std::string Award::DisplayName() const {
  return Common::GetAwardNameByAwardType(std::to_string(AwardType), std::to_string(AwardValue), CountText());
}

std::string Award::CountText() const {
  return AwardNum ? std::to_string(*AwardNum) : "";
}

Json UiRecords(const Awards& awards) {
  Json records = Json::Array();
  for (const Award& award : awards) records.push(award.UiRecord());
  return records;
}

std::int64_t AmountOf(const Awards& awards, int type) {
  std::int64_t sum = 0;
  for (const Award& award : awards) {
    // Sums without wrapping round at the limit of the type. For type 1, awards of 50 and 30 with
    // one of type 2 between them give 80.
    if (award.AwardType == type) sum = SaturatedSum(sum, award.AwardValue);
  }
  return sum;
}

void ShowReceived(const Awards& awards) {
  ShowReceived(UiRecords(awards));
}

void ShowReceived(const Json& records) {
  // With no records there is no box, and FetchAwards runs in its place.
  if (records.empty()) return FetchAwards();
  // The callback owns a copy of the records, so it does not depend on the caller's list still
  // existing when the box is made.
  UISystem::CreateMessageBox(SeasonReceiveAward::kPath,
                             {Forever, [records](UIMessageBox* made) {
                                if (auto* box = dynamic_cast<SeasonReceiveAward*>(made)) box->Init(records);
                              }});
}

}  // namespace rest
