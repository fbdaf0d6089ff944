#include "features/activitycentre/capsule/ActivityGachaModule.h"

#include "core/Once.h"
#include "data/player/UserData.h"
#include "features/activitycentre/ActivityCenterWindow.h"
#include "features/activitycentre/window/ActivityCenterAvailability.h"
#include "net/GameServer.h"

void ActivityGachaModule::Created() {
  m_machine->onStonesPaid = {this, &ActivityGachaModule::OnStonesPaid};
  m_machine->onSettled = {this, [this](bool roundOver) {
                            if (roundOver) RequestPageData();
                          }};
}

void ActivityGachaModule::RefreshWindow() {
  if (m_machine->hasRound()) return m_machine->ShowRound();
  m_machine->SetRound({});
  if (ActivityCenterAvailability::HasGachaModule()) RequestPageData();
}

Task<> ActivityGachaModule::RequestPageData() {
  Once once(this, "page");
  const auto answer = co_await GameServer::Request("gachapon.php?do=Default");
  m_machine->SetRound(answer ? answer.Data() : Json());
}

void ActivityGachaModule::OnStonesPaid() {
  UserData::RequestUserInfo();
  if (auto* centre = ActivityCenterWindow::Find())
    centre->RefreshActivityTaskProgressAfterCurrencySpendAsync();
}
