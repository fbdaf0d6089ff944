/*
 * Shows the activities from data that the UserActivity singleton holds and loads. Opening is left
 * to its init; once loaded, the window fills the announcement, starts its clock and sets the red
 * marks. The buttons for exchange, rebate and consumption first choose their tab and then start
 * its content. LoadAnew renews the shared data before it redraws, and touches only the tab that is
 * shown.
 */
#include "features/events/activities/ActiveInterface.h"

#include "core/framework/TimeUtil.h"
#include "data/player/UserData.h"
#include "features/events/activities/UserActivity.h"
#include "net/Loading.h"
#include "ui/framework/UISystem.h"

namespace TimeUtil = ZFramework::Utilities::TimeUtil;

Task<> ActiveInterface::Open() {
  return UserActivity::Instance().init(true);
}

Task<> ActiveInterface::OpenForGuide() {
  // Set before Open, so that the flag already stands while init runs.
  UserActivity::Instance().GuideCreate = true;
  return Open();
}

// They are what that tab lists first.
Task<> ActiveInterface::OpenCollections() {
  co_await Open();
  // The window is looked up after the wait, as opening may have ended without one.
  if (auto* window = UISystem::FindWindow<ActiveInterface>()) window->OnExchangeBtnClick();
}

void ActiveInterface::OnLoad(Navigation& navigation) {
  navigation.transparent = true;
  Announcement->m_update->m_jsData = UserActivity::Instance().m_updateLog;
  ShowTime();
  Every(0, 0.5, [this] { ShowTime(); });
  OnAnnouncementBtnClick();
  UpdateInterface();
}

void ActiveInterface::OnUnload() {
  UISystem::BroadcastMessage("ShowNote");  // the hub's red mark
}

void ActiveInterface::ShowTime() {
  SeverTime->text = TimeUtil::Format(UserData::Now(), "y/MM/dd  HH:mm:ss");
}

void ActiveInterface::UpdateInterface() {
  m_buttons[0]->redPoint = UserActivity::Instance().hasNote();
  m_buttons[1]->redPoint = UserActivity::Instance().payNote();
}

void ActiveInterface::OnExchangeBtnClick() {
  Choose(InterfaceType::ExchangeReward);
  CenterContent->OnRewardInit();
}

void ActiveInterface::OnRebateBtnClick() {
  Choose(InterfaceType::RechargeRebate);
  RechargeAndRebate->Enter();
}

void ActiveInterface::OnConsumptiveBtnClick() {
  Choose(InterfaceType::ConsumptiveCourtesy);
  Consumption->Enter();
}

void ActiveInterface::RefalshAwardContentInterface() {
  CenterContent->RefalshInterface();
}

Task<> ActiveInterface::LoadAnew() {
  // Lives until the coroutine ends, and so spans the wait below.
  const Loading loading(this);
  co_await UserActivity::Instance().OnReflash();
  // The tab is asked for after the wait, because the player may have changed it meanwhile.
  if (m_tabs->chosen() == static_cast<int>(InterfaceType::ExchangeReward)) CenterContent->ReflashBtn();
  if (m_tabs->chosen() == static_cast<int>(InterfaceType::RechargeRebate)) RechargeAndRebate->Relist();
}
