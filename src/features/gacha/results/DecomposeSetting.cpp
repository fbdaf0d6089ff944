#include "features/gacha/results/DecomposeSetting.h"

#include "ui/kit/boxes/GeneralBoxes.h"

void DecomposeSetting::Init(const Json& defaults, Callback<gacha::Selection> onApply) {
  if (!defaults) return Cancel();
  onApply_ = std::move(onApply);
  const auto selection = gacha::Selection::Of(defaults);
  for (std::size_t i = 0; i < m_options.size(); ++i) m_options[i]->checked = selection.options.test(i);
}

void DecomposeSetting::OnClickSelAll(bool all) {
  for (const Ref<CheckBox>& option : m_options) option->checked = all;
}

void DecomposeSetting::OnClickApple() {
  gacha::Selection selection;
  for (std::size_t i = 0; i < m_options.size(); ++i) selection.options.set(i, m_options[i]->checked);
  if (!selection.IsValid()) {
    AlphaBox::Tell("Pray_DecomposeSetting_FailTips", {}, Layer_Dialogue);
    return;
  }
  onApply_(selection);
  Cancel();
}
