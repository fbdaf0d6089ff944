#include "features/activitycentre/capsule/ActivityGachaModule.h"

#include "core/Once.h"
#include "features/activitycentre/ActivityCenterWindow.h"
#include "features/activitycentre/window/ActivityCenterAvailability.h"
#include "net/GameServer.h"
#include "net/Loading.h"

void ActivityGachaModule::Created() {
  m_machine->onStonesPaid = {this, &ActivityGachaModule::OnStonesPaid};
  m_machine->onSettled = {this, [this](bool roundOver) {
                            if (roundOver) RequestPageData(true);
                          }};
}

void ActivityGachaModule::RefreshWindow() {
  if (m_machine->hasRound()) return m_machine->ShowRound();
  m_machine->SetRound({});
  if (ActivityCenterAvailability::HasGachaModule()) RequestPageData();
}

void ActivityGachaModule::Recount() {
  // Not during a draw: the answer would include it, and it would be booked a second time.
  if (m_machine->hasRound() && !m_machine->drawing()) RequestPageData();
}

Task<> ActivityGachaModule::RequestPageData(bool roundOver) {
  Once once(this, "page");
  countsAreOld = false;
  std::optional<Loading> loading;
  if (m_machine->hasRound()) loading.emplace(this);  // nothing is drawn at its old price meanwhile
  const Asker asker = object().shownInTree() ? Asker::Player : Asker::Client;  // another page may be chosen
  const auto answer = co_await GameServer::Request("gachapon.php?do=Default", {}, asker);
  countsAreOld |= !answer;
  if (answer || roundOver) m_machine->SetRound(answer);
}

void ActivityGachaModule::OnStonesPaid() {
  if (auto* centre = ActivityCenterWindow::Find())
    centre->RefreshActivityTaskProgressAfterCurrencySpendAsync();
}
