/*
 * Shows what UserBattlePassData holds and draws it again when BattlePassController reports a
 * change. OnLoad registers the listeners and OnClickClose removes them. SwitchPage starts the
 * chosen page, but only when the pass is known; LoadAnew fetches the pass and then brings the view
 * up to date.
 */
#include "features/battlepass/BattlePass.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/battlepass/buying/BuyBattlePass.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/navigation/ShortcutButtons.h"

namespace battlepass {

void BattlePass::OnLoad(Navigation&) {
  using enum eventName;
  InitCurrency();
  // Begins with the bonus tab, though it is the second in Page.
  OnClickToggle(Page::Bonus);
  CheckAllRedPoint();
  BattlePassController::AddListener(updateCurrency, {this, &BattlePass::InitCurrency});
  for (eventName event :
       {checkRedPointForTask, checkRedPointForBonus, checkRedPointForFullServiceBonus, checkRedPointForShop})
    BattlePassController::AddListener(event, {this, &BattlePass::CheckAllRedPoint});
  After(0, [this] { CheckNeedOpenBuyBattlePassWindow(); });  // over this one, when that stands
}

// A grade may have been bought meanwhile.
void BattlePass::OnRefresh(Navigation&) {
  InitCurrency();
  CheckAllRedPoint();
}

void BattlePass::OnPurchaseArrived() {
  // Does nothing while the buying window is open.
  if (!UISystem::FindWindow<BuyBattlePass>()) FetchPurchase(Session::Current(), Asker::Client);
}

Task<> BattlePass::LoadAnew() {
  const Result result =
      co_await Ask(this, [] { return BattlePassController::GetAllBattlePassInfo(Asker::Player); });
  // A failure is shown, but the steps below still run and draw whatever pass is already stored.
  BattlePassController::OpenMessageBox(result.error);
  InitCurrency();
  CheckAllRedPoint();
  // A task page on the screen is only refreshed. Otherwise the chosen tab is started afresh, which
  // also swaps the notice for the pages once a pass has arrived.
  m_taskPage->object().shownInTree() ? m_taskPage->Refresh() : SwitchPage(m_tabs->chosen());
}

void BattlePass::SwitchPage(int page) {
  const bool known = UserBattlePassData::Pass();
  m_pages->Show(known);
  m_noPass->Show(!known);
  // Without a pass there is nothing for a page to show, so none is started.
  if (!known) return;
  switch (static_cast<Page>(page)) {
    case Page::Task:
      return m_taskPage->InitPage();
    case Page::Bonus:
      return m_bonusPage->InitPage();
    case Page::FullServiceBonus:
      return m_fullServiceBonusPage->InitPage();
    case Page::Shop:
      return m_shopPage->InitPage();
  }
}

void BattlePass::InitCurrency() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  m_lab_currency->text = pass ? pass->Roleinfo.Bpcoins : 0;
}

void BattlePass::CheckAllRedPoint() {
  // The dots are found by position and must stand in the order of Page.
  m_toggleRedPoint.at(0)->Show(UserBattlePassData::CheckRedPointForTask());
  m_toggleRedPoint.at(1)->Show(UserBattlePassData::CheckRedPointForBonus());
  m_toggleRedPoint.at(2)->Show(UserBattlePassData::CheckRedPointForFullServiceBonus());
  m_toggleRedPoint.at(3)->Show(UserBattlePassData::CheckRedPointForShop());
}

// Who has no pass is offered one, once a season.
void BattlePass::CheckNeedOpenBuyBattlePassWindow() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  // Leaves before anything is written, so an offer that cannot be made now is not used up for the
  // season.
  if (!pass || pass->Roleinfo.Vip != 0 || !UserData::Info() || !isTopWindow()) return;
  const std::string uid = UserData::Info()->UID(), key = "StartTime" + uid,
                    season = uid + pass->Confinfo.StartTime;
  if (Preferences::Text(key) == season) return;
  // Noted before the window opens, so closing it without buying still counts. For the player "7"
  // and a start of "S1", "StartTime7" holds "7S1"; a new start time no longer matches and brings a
  // new offer.
  Preferences::SetText(key, season);
  OpenWindow<BuyBattlePass>();
}

Task<> BattlePass::OnClickRule() {
  return CommonRole::Show(17);
}

void BattlePass::OnClickInoriStone() {
  OnClickClose();
  ButtonCharge::OpenShop();
}

void BattlePass::OnClickClose() {
  // Clears the listeners of every event, not only those added here. AddListener keeps the first
  // one, so any left behind could stand in the way when the window is opened again.
  BattlePassController::RemoveAllListener();
  UserData::RequestUserInfo();
  UISystem::Backward(this);
}

}  // namespace battlepass
