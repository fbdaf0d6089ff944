/*
 * Translates an award from a screen's own keys and numbers into the usual ones, and names and
 * draws it. The constructor does all the reading and settles the name, the count and whether the
 * award is known; Describe, Caption and Draw only use these results. AwardCell::Show makes a
 * NamedAward for the moment of the call and spreads it over the labels that its layout has.
 */
#include "ui/kit/rewards/NamedAward.h"

#include <algorithm>

#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace {

using enum award::Type;

// The order of the keys is their priority: "AwardAmount AwardNum Num" reads Num only when the
// record has neither of the others. Without a match the result is an empty Json.
Json FirstOf(const Json& record, std::string_view keys) {
  std::vector<std::string> all;
  field::Parse(keys, all);
  const auto key = std::ranges::find_if(all, [&](const std::string& one) { return record.has(one); });
  return key == all.end() ? Json() : record[*key];
}

// With codes {{1, 4}, {2, 5}}, 1 becomes 4 and 3 stays 3. A number too large for an int becomes 0
// instead of wrapping round to some other type.
int UsualCode(const Json& type, const AwardForm& form) {
  const std::int64_t code = type.integer();
  for (auto [own, usual] : form.codes) {
    if (own == code) return usual;
  }
  return std::in_range<int>(code) ? static_cast<int>(code) : 0;
}

}  // namespace

NamedAward::NamedAward(const Json& award, const AwardForm& form) : record(Json::Object()) {
  const int code = UsualCode(FirstOf(award, form.type), form);
  type = std::to_string(code);
  // The screen's own kinds come before the common table and are matched by the usual number, after
  // the translation.
  if (auto own = std::ranges::find(form.kinds, code, &AwardKind::code); own != form.kinds.end()) {
    kind_ = *own;
  } else if (const AwardKind* usual = AwardKind::Find(type)) {
    kind_ = *usual;
    // kind_ holds a copy, so the new name does not reach the shared table.
    if (code == kStamina) kind_->name = "Award_6";  // energy and stones, which are something else elsewhere
    if (code == kStones) kind_->name = "Award_9";
  }

  const std::string value = FirstOf(award, kind_ ? form.amount : form.id).text();
  // An amount is its own count, so 500 coins have the count "500". For the rest the value is an
  // id, and a record without a count means one.
  count = kind_ ? value : FirstOf(award, form.count).text("1");
  // The usual keys are set after the copy, so they replace the screen's own number under the same
  // key.
  for (auto [key, member] : award.members()) record.set(key, member);
  record.set("AwardType", type);
  record.set("AwardValue", value);
  record.set("AwardNum", count);

  // A type that the screen does not show ends here, with an empty name and known_ still false.
  if (!form.shown.empty() && std::ranges::find(form.shown, code) == form.shown.end()) return;
  name = kind_ ? Common::FillByKey(kind_->name) : Common::GetAwardNameByAwardType(type, value, count);
  // The table of items is often older than what the server gives.
  const bool nameless = code == kItem || (form.anyCard && (code == kCard || code == kRune || code == kChips));
  // An item without a name is accepted when its id is above zero; cards, runes and fragments need
  // anyCard as well.
  known_ = kind_ || !name.empty() || (nameless && record["AwardValue"].integer() > 0);
  if (code == kChips && !name.empty()) name += " " + Common::FillByKey("chip");
  if (code == kSkin) count = "1";  // a skin's number stands in its place
}

std::string NamedAward::Describe() const {
  if (name.empty()) return known_ ? "X " + count : "";
  if (type == kCard || type == kRune) {
    return fmt::format("{} {}", Text::Trim(Common::FillByKey("Award_" + type)), name);
  }
  if (type == kCoins || type == kDiamonds || type == kTickets || type == kStamina || type == kStones)
    return count + " " + name;
  return fmt::format("{} X {}", name, count);
}

std::string NamedAward::Caption() const {
  // A card without a name gets no caption, but an item without one is still captioned as an item.
  if (!known_ || kind_ || (name.empty() && type != kItem)) return name;
  const bool contract = type == kCard && record.has("ContractCondition");
  const std::string id = contract         ? "contractCard"
                         : type == kChips ? "chip"
                         : type == kItem  ? "items"
                                          : "Award_" + type;
  return std::string(Text::Trim(Common::FillByKey(id)));
}

void NamedAward::Draw(CommonReward& icon) const {
  icon.object().Show(known_);
  if (!known_) return icon.ClearDisplay();
  kind_ ? icon.SetKind(*kind_) : icon.SetData(record);
  // SetData may have written a count, and it is the caller who decides where that stands.
  icon.ShowCount("");
}

void AwardCell::Show(const Json& award, const AwardForm& form) {
  const NamedAward named(award, form);
  named.Draw(*m_reward);
  const std::string caption = named.Caption();
  if (m_labCaption) m_labCaption->text = caption;
  // For an amount the caption is the name itself, so the name label is emptied rather than saying
  // it twice.
  if (m_labName) m_labName->text = m_labCaption && named.name == caption ? "" : named.name;
  if (m_labCount) {
    // The format comes from the form at run time and cannot be checked when compiling; fmt throws
    // if it is malformed. "x {}" with a count of 3 gives "x 3".
    m_labCount->text = named.known() ? fmt::format(fmt::runtime(form.countText), named.count) : "";
  } else {
    m_reward->ShowCount(named.count == "1" ? "" : named.count);
  }
}
