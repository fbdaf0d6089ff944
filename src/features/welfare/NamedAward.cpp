/*
 * Resolves one award record once, in the constructor, into a type, a name and a count. Describe
 * turns these into text and Draw fills an icon from them. An empty name marks the award as
 * unknown, and both check for that through known().
 */
#include "features/welfare/NamedAward.h"

#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/AwardKind.h"

NamedAward::NamedAward(const Json& award) : record(award), type(award["AwardType"].text()) {
  const std::string value = award["AwardValue"].text(), amount = award["AwardAmount"].text("1");
  const bool own = type == "6" || type == "9";  // energy and stones, which are something else elsewhere
  name = own ? Common::FillByKey("Award_" + type) : Common::GetAwardNameByAwardType(type, value, amount);
  const bool isThing = type == "4" || type == "5" || type == "7" || type == "10";
  // Types 1 and 2 may carry their number in AwardValue: with 100 there and no AwardAmount, the
  // count is 100.
  count = isThing || award.has("AwardAmount") ? amount : value;
  // Added only to a name that was found, or an unknown award would pass for known.
  if (type == "7" && known()) name += " " + Common::FillByKey("chip");
}

std::string NamedAward::Describe() const {
  if (!known()) return {};
  if (type == "4" || type == "5") {
    return fmt::format("{} {}", Text::Trim(Common::FillByKey("Award_" + type)), name);
  }
  if (type == "1" || type == "2" || type == "3" || type == "6" || type == "9") return count + " " + name;
  return fmt::format("{} X {}", name, count);
}

void NamedAward::Draw(CommonReward& icon) const {
  icon.object().Show(known());
  icon.SetData(record);
  icon.mLabNum->Hide();
  if (const AwardKind* kind = AwardKind::Find(type); kind && known())
    kind->Draw(*icon.m_sprImg, *icon.m_texImg);
}
