/*
 * Two windows list players who are not friends yet, and both keep the chosen one in selected_,
 * which their buttons read. Filling the list drops that choice first. Answering a request reloads
 * the list, while applying to a player leaves it in place. After a success that can change the
 * friends, the window below is told to refresh.
 */
#include "features/social/friends/NewFriends.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/lists/EmptyList.h"
#include "ui/kit/lists/FillGrid.h"

// Asked again after waiting for an answer, since either part may have gone by then and the counts
// read both.
bool social::Candidates::KnowsPlayer() {
  return UserData::Info() && UserData::Friends();
}

void social::Candidates::SetSelectFriend(const std::string& uid) {
  selected_.Select(uid);
  SelectionChanged();
}

void social::Candidates::ShowPlayers(const Json& players) {
  // Dropped before the rows change, so that no button acts on a player who is no longer listed.
  selected_.Select(std::nullopt);
  SelectionChanged();
  FillGrid(m_grid, m_row, players, [this](friendPanelControl_black& row, const Json& player) {
    row.Show(Friend(player));
    selected_.Show(row, row.uid());
  });
}

void social::Candidates::Clear() {
  ShowPlayers({});
  m_scroll->ToStart();
  EmptyList::HasCome(m_grid->object(), false);
}

Booking<GameServer::Response> social::Candidates::FriendsHaveChanged() const {
  // Holds a reference that turns null if the window below closes before the answer.
  return [list = m_objLastInterface] {
    if (list) list->setRefresh(true);
  };
}

// Requests.

void FriendApplyInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  if (KnowsPlayer()) m_n32CurFriendCnt = UserData::Friends()->FriendCnt();
  RefreshFriendList();
}

Task<> FriendApplyInterface::RefreshFriendList() {
  const auto answer = co_await AskToOpen(this, "friend.php?do=GetFriendApplys");
  if (!KnowsPlayer()) co_return OnClickClose();
  UserData::Info()->SetFriendApplyNum(0);  // he sees them now
  m_labCount->text = social::CountOfFriends(m_n32CurFriendCnt);
  // Done for an empty answer too, so the rows of requests just answered disappear before the
  // message. The window closes once the message has been dismissed, also after the last request
  // was dealt with.
  ShowPlayers(answer["FriendApplys"]);
  if (!answer["FriendApplys"].empty()) co_return;
  co_await AlphaBox::Tell("当前无人向您发送好友申请");
  OnClickClose();
}

bool FriendApplyInterface::HasRoom() const {
  if (!KnowsPlayer()) return false;
  const int limit = UserData::Info()->FriendCountMax();
  // The friend list can lag behind what was accepted here, so both counts are checked. With a
  // limit of 40, a list still at 39 and one accepted here, the own count is 40 and there is no
  // room.
  return limit != UserData::Friends()->FriendCnt() && m_n32CurFriendCnt < limit;
}

void FriendApplyInterface::SelectionChanged() {
  // Rejecting needs a selection; agreeing needs room as well.
  m_btnReject->interactable = selected_.key().has_value();
  m_btnAgree->interactable = selected_.key() && HasRoom();
}

Task<GameServer::Response> FriendApplyInterface::Answer(const char* type,
                                                        Booking<GameServer::Response> book) {
  // The key is read without a check, so callers must make sure that something is selected.
  return Act(this, "friend.php?do=DisposeFriendApply", {{"ApplyUid", *selected_.key()}, {"type", type}},
             std::move(book));
}

Task<> FriendApplyInterface::OnAgree() {
  if (!HasRoom()) co_return DebugLog::Log("FriendCountMax == CurFriendCnt");
  if (!selected_.key()) co_return;
  if (!co_await Answer("agree", FriendsHaveChanged())) co_return DebugLog::Log("agree friend apply failure");
  // Raised after success and before the reload, which prints it: 39 turns into "40/40".
  ++m_n32CurFriendCnt;
  RefreshFriendList();
}

Task<> FriendApplyInterface::OnDelete() {
  if (!selected_.key()) co_return;
  // A rejection changes no friendship, so there is nothing to book and the count stays.
  if (!co_await Answer("reject", {})) co_return DebugLog::Log("delete friend apply failure");
  RefreshFriendList();
}

// One more may be a friend now, whom the window below does not show yet.
Task<> FriendApplyInterface::LoadAnew() {
  // A fresh friend list replaces the own count; if the request fails, the own count is kept.
  if (co_await Ask(this, UserData::RequestFriendList)) m_n32CurFriendCnt = UserData::Friends()->FriendCnt();
  RefreshFriendList();
}

// The search.

void friendSearchInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  OnClickFreshButton();
}

Task<> friendSearchInterface::OnClickFreshButton() {
  Clear();
  const auto answer = co_await AskToOpen(this, "friend.php?do=GetAddFriends");
  if (!KnowsPlayer()) co_return OnClickClose();
  m_requestMark = UserData::Info()->FriendApplyNum() > 0;
  m_labCount->text = social::CountOfFriends(UserData::Friends()->FriendCnt());
  ShowPlayers(answer["AddFriends"]);
}

Task<> friendSearchInterface::OnSearchButton() {
  // A name of nothing but blanks is refused before the list is cleared.
  const std::string name(Text::Trim(*m_input->text));
  if (name.empty()) co_return void(AlphaBox::Tell("SearchLegionTip"));
  Clear();
  const auto answer = co_await Ask(this, "friend.php?do=Search", {{"NickName", name}});
  // The list was already cleared, so it stays empty after a failure.
  if (!answer) co_return DebugLog::Log("Apply Friend is error");
  const Json found = answer["Friends"];
  if (!found.empty()) DebugLog::Log(fmt::format("search count {} {}", found.size(), answer.Data().dump()));
  ShowPlayers(found);
}

Task<> friendSearchInterface::OnClickApplyButton() {
  // Nothing selected and the player's own uid are both refused, each with its own message.
  const std::optional<std::string> uid = selected_.key();
  if (!uid || uid == UserData::Info()->UID())
    co_return void(AlphaBox::Tell(uid ? "CannotAddSelf" : "Record_Friend"));
  if (!co_await Act(this, "friend.php?do=Apply", {{"FUid", *uid}}, FriendsHaveChanged()))
    co_return DebugLog::Log("Apply Friend is error");
  // Pressing again now asks for a selection instead of sending the same request twice.
  selected_.Select(std::nullopt);
  AlphaBox::Tell("已发送好友申请");
}
