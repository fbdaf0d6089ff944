/*
 * Fills the window of found thieves and starts a fight with the chosen one. Asking and showing are
 * apart: OnRefreshList sends the request and handles its failure, while OnGetThieves builds the
 * rows from the answer. The chosen id is kept in m_strSelectThief across refills, and Select
 * changes it together with the fight button, so the two agree.
 */
#include "features/hunts/thieves/ThieveList.h"

#include "data/player/UserData.h"
#include "features/hunts/HuntRules.h"
#include "net/Loading.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/ShowBonuses.h"

void ThieveElement::setThief(const Thief& thief) {
  m_n32ID = thief.ID();
  m_labName->text = ThiefWindow::KindOf(thief);
  m_labLevel->text = thief.TypeID();
  m_labRound->text = std::to_string(thief.Round());
  m_labFinder->text = thief.NickName();
  m_labLastAttacker->text = thief.LastAttackerName();
  ImgLoader::Show(m_texHead, Common::GetCardHeadPath(thief.Avatar(), thief.Sex()));
  m_state->Show(thief.OriginalData());
}

void ThieveList::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  OnRefreshList();
}

Task<> ThieveList::OnRefreshList() {
  const Loading loading(this);
  if (co_await UserData::RequestThieves(Asker::Player)) co_return;
  // After a failure, a window that is not on top is destroyed directly; only the top one goes
  // through the failure path that also leads back.
  if (!isTopWindow()) co_return UISystem::DestroyWindow(this);
  UISystem::OnWindowLoadFailedAndBackward(this);
}

// Hears of every answer with thieves, whoever has asked for it.
void ThieveList::OnGetThieves(const GameServer::Response& answer) {
  if (!answer) return;
  const Json thieves = answer["Thieves"];
  FillGrid(m_gridThieves, m_row, thieves, [this](ThieveElement& row, const Json& thief) {
    row.setThief(Thief(thief));
    m_strSelectThief.Show(row, row.id());
  });
  // The first one is chosen when the list opens. Nobody takes the place of a chosen one who has gone.
  const auto chosen = [this](const Json& thief) { return Thief(thief).ID() == m_strSelectThief.key(); };
  // An empty first answer falls to the second branch: none_of holds for an empty list, so the
  // choice is cleared and the fight button goes dead.
  if (!inited() && !thieves.empty())
    Select(Thief(thieves[0]).ID());
  else if (std::ranges::none_of(thieves, chosen))
    Select(std::nullopt);
  m_objNobody = thieves.empty();
  m_timeCoolDown->setTime(hunts::SecondsOf(answer["Countdown"]));
}

void ThieveList::Select(const std::optional<std::string>& id) {
  m_strSelectThief.Select(id);
  m_btnFight->interactable = id.has_value();
}

Task<> ThieveList::OnFight() {
  // The key is optional and is dereferenced below, so a call without a choice must end here.
  if (!m_strSelectThief.key()) co_return;
  const auto [won, result] = co_await Fight(*m_strSelectThief.key());
  if (won) ShowBonuses(hunts::ThiefBonuses(result));
}
