/*
 * Keeps count of the materials chosen for one stage and judges whether they suffice. The
 * constructor lays out one line for the base material and one for each complement; Plus and Minus
 * change only their counts. Stock and time are read afresh on each question, so DropLost has to be
 * called after either has moved to bring the counts back in line.
 */
#include "features/growth/awakening/MaterialSelection.h"

#include <algorithm>

#include "ui/kit/common/CommonUtil.h"

namespace {

bool IsBase(const MaterialEntity& line) {
  return line.Prop.GroupID == AwakeProp::BASE_GROUP_ID;
}

// Gives a pointer into `lines`, or null when no line has both the same group and the same id.
auto LineOf(auto& lines, const AwakeProp& prop) {
  const auto found =
      std::ranges::find_if(lines, [&](const MaterialEntity& line) { return line.Prop.Is(prop); });
  return found == lines.end() ? nullptr : &*found;
}

}  // namespace

// A limited material takes precedence over the lines and is spent at its full Need.
std::vector<MaterialEntity> MaterialChoice::Spent() const {
  return LimitProp ? std::vector<MaterialEntity>{{*LimitProp, LimitProp->Need}} : ComplementProps;
}

std::int64_t MaterialChoice::base() const {
  std::int64_t sum = 0;
  for (const MaterialEntity& line : ComplementProps) sum += IsBase(line) ? line.Count : 0;
  return sum;
}

// Each line is divided by itself, so remainders are not pooled: 6 at rate 3 and 10 at rate 5 give
// 2 + 2 = 4.
std::int64_t MaterialChoice::bonus() const {
  std::int64_t sum = 0;
  for (const MaterialEntity& line : ComplementProps)
    sum += !IsBase(line) && line.Prop.Rate > 0 ? line.Count / line.Prop.Rate : 0;
  return sum;
}

MaterialSelection::MaterialSelection(EnhancementSkill stage, std::shared_ptr<const StrengAndWashData> stock)
    : CurrEnhancementSkill(std::move(stage)), stock_(std::move(stock)) {
  if (const auto base = CurrEnhancementSkill.BaseProp()) Materials_Selected.push_back({*base});
  for (const AwakeProp& prop : CurrEnhancementSkill.ComplementProps()) Materials_Selected.push_back({prop});
}

void MaterialSelection::DropLost() {
  if (CurrActivityProp && !IsOffered(*CurrActivityProp)) CurrActivityProp.reset();
  for (auto& [prop, count] : Materials_Selected) {
    // Only whole steps survive: with 8 owned at rate 3 there are 2 steps, so a count of 9 falls to
    // 6. IsOffered is asked first and rules out a rate of 0 as divisor.
    const std::int64_t steps = IsOffered(prop) ? Owned(prop) / prop.Rate : 0;
    count = static_cast<int>(std::min<std::int64_t>(count, steps * prop.Rate));
  }
}

std::optional<std::int64_t> MaterialSelection::SecondsLeft(const AwakeProp& prop) const {
  const auto end = stage().LimitEndDateAtt(prop.GroupID);
  return end ? std::optional(CommonUtil::NowOffsetSeconds(*end)) : std::nullopt;
}

// A material without a limit counts as having 0 seconds left, which is still in time; only a
// negative rest is too late.
bool MaterialSelection::IsOffered(const AwakeProp& prop) const {
  return prop.Rate > 0 && SecondsLeft(prop).value_or(0) >= 0;
}

int MaterialSelection::CountOf(const AwakeProp& prop) const {
  const MaterialEntity* line = LineOf(Materials_Selected, prop);
  return line ? line->Count : 0;
}

// What is left in stock must cover a whole step. The target is that of the current tag, so the
// answer suits a complement only under the universal tag.
bool MaterialSelection::CanPlusMaterialCount(const AwakeProp& prop) const {
  const MaterialEntity* line = LineOf(Materials_Selected, prop);
  return line && IsOffered(prop) && Owned(prop) - line->Count >= prop.Rate && !IsConditionFit().met();
}

void MaterialSelection::Plus(const AwakeProp& prop) {
  if (CanPlusMaterialCount(prop)) LineOf(Materials_Selected, prop)->Count += prop.Rate;
}

void MaterialSelection::Minus(const AwakeProp& prop) {
  MaterialEntity* line = LineOf(Materials_Selected, prop);
  if (line && line->Count > 0) line->Count = std::max(0, line->Count - prop.Rate);
}

// A stage without a base material yields a target of 0, which met() refuses.
MaterialSelection::Progress MaterialSelection::IsConditionFit() const {
  if (CurrTag == PopupTag::Activity) {
    if (!CurrActivityProp) return {};
    return {std::min<std::int64_t>(Owned(*CurrActivityProp), CurrActivityProp->Need), CurrActivityProp->Need};
  }
  const MaterialChoice counted = choice();
  return {counted.base() + counted.bonus(), stage().BaseProp().value_or(AwakeProp()).Need};
}

MaterialChoice MaterialSelection::confirmed() const {
  MaterialChoice only = choice();
  // Spent prefers LimitProp, so one left over from the other tag would be paid in place of the
  // counted lines.
  CurrTag == PopupTag::Universal ? only.LimitProp.reset() : only.ComplementProps.clear();
  return only;
}

// A choice that spends nothing is covered.
bool MaterialSelection::Covers(const MaterialChoice& earlier) const {
  return std::ranges::all_of(earlier.Spent(), [this](const MaterialEntity& line) {
    return IsOffered(line.Prop) && Owned(line.Prop) >= line.Count;
  });
}

// Lines at 0 are removed from the copy only; Plus still needs them in Materials_Selected.
MaterialChoice MaterialSelection::choice() const {
  MaterialChoice choice{CurrActivityProp, Materials_Selected};
  std::erase_if(choice.ComplementProps, [](const MaterialEntity& line) { return line.Count <= 0; });
  return choice;
}
