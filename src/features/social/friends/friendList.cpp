/*
 * Fetches the profile and the friend list, and fills the window from the broadcasts that follow,
 * not from the replies it waits for. OnUpdateUserInfo and OnGetUserFriends read what UserData
 * holds by then, and both refresh the count. m_bBattle decides how each row is drawn and what the
 * close button does. A batch turns the friends it applies to into steps, runs them and loads
 * everything again.
 */
#include "features/social/friends/friendList.h"

#include "core/DebugLog.h"
#include "core/Once.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/social/Batch.h"
#include "features/social/friends/FriendInviteInterface.h"
#include "features/social/friends/NewFriends.h"
#include "net/Loading.h"
#include "platform/scene/Input.h"
#include "ui/kit/navigation/OpenWindow.h"

void friendList::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Reload();
}

void friendList::OnRefresh(Navigation&) {
  // Reading the flag also clears it, so one setRefresh(true) gives one reload, and coming back to
  // the top again without it keeps the list as it is.
  if (!std::exchange(m_bRefresh, false)) return;
  DebugLog::Log("Refresh friends");
  Reload();
}

// Profile and friends come as broadcasts, whoever has asked for them. The window closes only when its own
// request fails.
Task<> friendList::Reload() {
  const Loading loading(this);
  // Both requests are made before either is awaited, so neither has to wait for the other.
  Task<bool> profile = UserData::RequestUserInfo(Asker::Player),
             friends = UserData::RequestFriendList(Asker::Player);
  const bool hasProfile = co_await profile, hasFriends = co_await friends;
  if (!hasProfile || !hasFriends) UISystem::OnWindowLoadFailedAndBackward(this);
}

void friendList::OnUpdateUserInfo() {
  m_requestMark = UserData::Info()->FriendApplyNum() > 0;
  ShowCount();
}

void friendList::OnGetUserFriends(const GameServer::Response& answer) {
  if (!answer) return;
  // The row callback keeps its own copy of the friends, so an index still fits when rows are drawn
  // later. m_bBattle is read through this at each drawing, which is why OnClickEnergy need only
  // redraw the rows and not refill the list.
  const auto show = [this, friends = UserData::Friends()->Friends()](friendPanelControl_blue& row,
                                                                     int index) {
    row.Init(friends[index]);
    row.Status(m_bBattle);
  };
  m_list->Refill(UserData::Friends()->FriendCnt(), show);
  m_empty->Show(UserData::Friends()->FriendCnt() == 0);
  ShowCount();
}

void friendList::ShowCount() {
  // The profile may arrive before there is a friend list. The label then stays as it is until
  // OnGetUserFriends calls again.
  if (UserData::Friends()) m_labCount->text = social::CountOfFriends(UserData::Friends()->FriendCnt());
}

void friendList::OnClickEnergy() {
  m_bBattle = !m_bBattle;
  Input::ShowsOthers(object());
  m_list->UpdateAllRecords();
}

void friendList::OnClickClose() {
  // With friends in the list, closing from the energy view first goes back to the fights, and a
  // second click closes the window. An empty list has nothing to switch, so it closes at once.
  if (!m_bBattle && !m_empty->shown()) return OnClickEnergy();
  UISystem::Backward(this);
}

Task<> friendList::OnClickBatch() {
  using Box = social::EnergyBatchBox;
  Once once(this, "OnClickBatch");
  auto box = co_await UISystem::OpenBox<Box>();
  const int choice = co_await box->Result();
  if (choice == 0) co_return;
  const social::EnergyWay& way = choice == Box::kSendToAll ? social::kSendEnergy : social::kTakeEnergy;
  std::vector<social::BatchStep> steps;
  for (const Friend& one : UserData::Friends()->Friends()) {
    // The chosen way brings its own test as a pointer to a member of Friend, so one loop serves
    // both sending and taking. Friends who fail the test get no step.
    if ((one.*way.open)()) steps.push_back({way.operation, {{"Fid", one.UID()}}});
  }
  if (steps.empty()) co_return;
  // In a random order: when the server stops half way, it is not always the same friends who go without.
  for (int i = static_cast<int>(steps.size()); i > 1; --i)
    std::swap(steps[i - 1], steps[Random::Whole(0, i)]);
  co_await social::RunBatch(*this, std::move(steps));
  co_await Reload();
}

void friendList::OnClickSearchButton() {
  if (auto* search = OpenWindow<friendSearchInterface>()) search->init(this);
}

void friendList::OnClickNoticeButton() {
  if (auto* requests = OpenWindow<FriendApplyInterface>()) requests->init(this);
}

void friendList::OnClickInviteButton() {
  OpenWindow<FriendInviteInterface>();
}
