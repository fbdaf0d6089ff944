/*
 * Fills the window that offers a layer's awards, marks one of them and hands the pressed button
 * and the mark to the caller. Init must run before clicks count, since the awards, the flag and
 * the callback come from it.
 */
#include "ui/kit/items/AwardSelectorMessageBox.h"

#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"
#include "ui/kit/common/Common.h"

void AwardSelectorMessageBox::ShowBox(int layer, const Json& awards, Report callback) {
  auto* window = UISystem::CreateWindow<AwardSelectorMessageBox>(
      "GUI/CommonWindows/CardOperate/AwardSelectorMessageBoxPrefab");
  if (window) window->Init(awards, seams::IsLayerSingleUseAwardReceived(layer), std::move(callback));
}

void AwardSelectorMessageBox::OnLoad(Navigation& navigation) {
  navigation.transparent = true;
}

void AwardSelectorMessageBox::Init(const Json& awards, bool isSingleUsedReceived, Report callback) {
  Awards = awards;
  IsSingleUsedReceived = isSingleUsedReceived;
  Callback = std::move(callback);
  const bool choice = awards.size() > 1;
  m_btnLeft->text = Common::FillByKey("cancel");
  m_btnRight->text = Common::FillByKey("agree");
  m_labContent->text = Common::FillByKey(choice ? "ac-treasure-tower-receive-award-tip-2"
                                                : "ac-treasure-tower-receive-award-tip-1");
  treasureTowerAwardGroup->SetAwards(awards, true, isSingleUsedReceived);
  // If the left of two awards is gone, the mark starts at 1. A lone award keeps 0 even when it is
  // gone, since there is no other index to go to.
  CurrSelectedIndex = choice && IsGone(0) ? 1 : 0;
  Select(CurrSelectedIndex);
}

void AwardSelectorMessageBox::Select(int index) {
  // A click on a gone award leaves the old mark, so the hooks are drawn from CurrSelectedIndex and
  // not from `index`.
  if (!IsGone(index)) CurrSelectedIndex = index;
  tex_left_hook->Show(CurrSelectedIndex == 0);
  tex_right_hook->Show(CurrSelectedIndex == 1);
}

void AwardSelectorMessageBox::ReportThenClose(int button) {
  if (destroyed) return;
  Callback(button, CurrSelectedIndex);
  UISystem::Backward(this);
}
