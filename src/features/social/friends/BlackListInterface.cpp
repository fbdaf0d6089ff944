/*
 * Each change is written to the device's list first and then followed by OnGetUserBlacks, which
 * sends the remaining uids and redraws the rows from the answer.
 */
#include "features/social/friends/BlackListInterface.h"

#include "data/player/BlackList.h"
#include "features/social/friends/FriendRows.h"
#include "net/Ask.h"

void BlackListInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  OnGetUserBlacks();
}

Task<> BlackListInterface::OnGetUserBlacks() {
  std::string uids;
  // Each uid is followed by the separator, the last one too: 12 and 34 become "12_34_".
  for (const auto& [uid, name] : BlackList::Instance().black_list) uids += uid + "_";
  // The count comes from the device and is set before the request, so it is right even when the
  // request fails and the old rows stay.
  m_labCount->text = std::to_string(BlackList::Instance().black_list.size());
  const auto answer = co_await Ask(this, "friend.php?do=Shield", {{"Uids", uids}});
  if (!answer) co_return;
  const Json players = answer["Friends"];
  m_empty->Show(players.empty());
  m_list->Refill(static_cast<int>(players.size()),
                 [players](BalckPanelControl_blue& row, int index) { row.Show(Friend(players[index])); });
}

void BlackListInterface::SetRefresh(bool reload) {
  if (reload) OnGetUserBlacks();
}

void BlackListInterface::OnRelease(const std::string& uid) {
  BlackList::Instance().Remove(uid);
  OnGetUserBlacks();
}

void BlackListInterface::OnClickClear() {
  BlackList::Instance().Clear();
  OnGetUserBlacks();
}
