/*
 * Carries the flow that the duel windows share. A derived Reload gets its answer through Load and
 * passes the list to ShowCompetitors, and OnClickFight hands the chosen entry to the derived
 * Fight. The selection is an index into competitors_, so ShowCompetitors replaces both together.
 */
#include "features/arena/DuelWindow.h"

#include "battle/Battle.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/lists/FillGrid.h"

void DuelWindow::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Reload();
}

Task<GameServer::Response> DuelWindow::Load(std::string operation) {
  // Only a window that is already set up and lies below another one takes the quiet request
  // further down.
  if (!inited() || isTopWindow()) co_return co_await AskToOpen(this, std::move(operation));
  const auto answer = co_await Ask(nullptr, std::move(operation));
  if (answer) co_return answer;
  // The window may have come to the top while the request was out, so its place is looked up
  // again.
  if (isTopWindow())
    UISystem::Backward(this);
  else
    UISystem::DestroyWindow(this);
  // Ends the calling Reload too, so that it never fills a closed window from a failed answer.
  throw Cancelled();
}

void DuelWindow::ShowCompetitors(const Json& competitors) {
  competitors_ = competitors;
  FillGrid(m_objGrids, m_row, competitors, [this](CompetitorRow& row, const Json& entry, int index) {
    row.Init(entry);
    row.onChosen = {this, [this, index] { selected_.Select(index); }};
    selected_.Show(row, index);
  });
  selected_.Select(competitors.empty() ? std::nullopt : std::optional(0));
  m_btnFight->interactable = !competitors.empty();
  m_objDraggablePanel->ToStart();
}

void DuelWindow::OnClickFight() {
  if (!selected_.key()) return;
  if (m_labelCDTime->NowTime() > 0)
    GeneralMessageBoxController::Pop("bossLineupCdTip");
  else
    Fight(competitors_[*selected_.key()]);
}

void DuelWindow::TakeBoughtTime(const GameServer::Response& answer) {
  if (answer) m_labelCDTime->setTime(0);
}

void DuelWindow::BookAward(const Json& result) {
  if (result.has("User") && result.has("Award")) battle::BookAward(result);
}
