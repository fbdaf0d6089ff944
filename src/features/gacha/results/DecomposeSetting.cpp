/*
 * Lets the player edit the default selection as check boxes. Init turns the defaults into ticks,
 * and from then on the options and m_all follow each other. OnClickApple gathers the ticks into a
 * new selection and hands it to onApply_ only if it is valid.
 */
#include "features/gacha/results/DecomposeSetting.h"

#include "ui/kit/boxes/GeneralBoxes.h"

void DecomposeSetting::Init(const Json& defaults, Callback<gacha::Selection> onApply) {
  if (!defaults) return Cancel();
  onApply_ = std::move(onApply);
  const auto selection = gacha::Selection::Of(defaults);
  for (std::size_t i = 0; i < m_options.size(); ++i) {
    m_options[i]->change.also = {this, [this] { m_all->checked = AllSelected(); }};
    m_options[i]->checked = selection.options.test(i);
  }
}

bool DecomposeSetting::AllSelected() const {
  return std::ranges::all_of(m_options, [](const auto& option) { return *option->checked; });
}

// Also called when the tick follows the options.
void DecomposeSetting::OnClickSelAll(bool all) {
  // Unticking one option clears m_all, and the call that follows finds both sides equal and stops
  // here. Without this check it would clear the other options too.
  if (all == AllSelected()) return;
  for (const Ref<CheckBox>& option : m_options) option->checked = all;
}

void DecomposeSetting::OnClickApple() {
  gacha::Selection selection;
  for (std::size_t i = 0; i < m_options.size(); ++i) selection.options.set(i, m_options[i]->checked);
  // No ticks at all are accepted, but a rarity without a type, or a type without a rarity, is
  // refused and the box stays open.
  if (!selection.IsValid()) {
    AlphaBox::Tell("Pray_DecomposeSetting_FailTips", {}, Layer_Dialogue);
    return;
  }
  onApply_(selection);
  Cancel();
}
