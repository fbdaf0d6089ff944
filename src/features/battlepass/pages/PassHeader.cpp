/*
 * Fills the header's labels, bar and buttons from the current pass and opens the two windows that
 * sell more. InitInfo draws what changes with level and purchases, InitTime just the time left, so
 * a listener can redraw the first alone. Without a pass both leave the widgets as they were.
 */
#include "features/battlepass/pages/PassHeader.h"

#include "features/battlepass/buying/BuyBattlePass.h"
#include "features/battlepass/buying/BuyBattlePassLevelMessageBox.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/Ratio.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace battlepass {

void PassHeader::InitInfo() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  if (!pass) return;
  const Roleinfo& player = pass->Roleinfo;
  m_battlePassLevel->text = player.Level;
  m_experienceNum->text = fmt::format("{}/{}", player.Exp, pass->Confinfo.LevelExp);
  m_experienceUpperLimitNum->text = fmt::format("{}/{}", player.ExpCum, pass->Confinfo.ExpLimit);
  m_slider->value = Ratio(player.Exp, pass->Confinfo.LevelExp);
  m_unLockBtn->object().Show(!player.hasTopGrade());
  m_unLockBtn->SetText(
      Common::FillByKey(player.Vip == 0 ? "BattlePass_buyBtnState" : "BattlePass_buyBtnStateAdvance"));
  m_topGrade->Show(player.hasTopGrade());
}

void PassHeader::InitTime() {
  if (const BattlePassAllInfo* pass = UserBattlePassData::Pass())
    m_remainTime->text = TimeLeftText(pass->Confinfo.LeftTime);
}

void PassHeader::OpenBuyBattlePass() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  // Checks the grade again at the click, since the pass can have changed after InitInfo last set
  // the button.
  if (pass && !pass->Roleinfo.hasTopGrade()) OpenWindow<BuyBattlePass>();
}

Task<> PassHeader::OnClickBuyLevelBtn() {
  (co_await UISystem::OpenBox<BuyBattlePassLevelMessageBox>())->InitMessageBox();
}

}  // namespace battlepass
