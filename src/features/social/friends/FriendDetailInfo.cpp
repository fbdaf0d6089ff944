/*
 * The window remembers just the uid and looks the friend up again for each action, because the
 * friends can change while it is open. Giving up a friend runs from the question through the
 * request to a refresh of the list, and then closes the window.
 */
#include "features/social/friends/FriendDetailInfo.h"

#include "battle/Battle.h"
#include "core/DebugLog.h"
#include "features/chat/Offers.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

using social::FriendOf;

void FriendDetailInfo::Init(friendList* list, std::string uid) {
  m_objFriendListInterface = list;
  m_strFriendId = std::move(uid);
  const Friend one = FriendOf(m_strFriendId);
  // For a stranger nothing is filled in, and the buttons do nothing either.
  if (!one) return;
  m_player->Show(one);
  // These two lines replace what the row has just written: rank 0 reads "0" here instead of "-",
  // and a win rate of 0 reads "-" instead of "0%".
  m_player->m_labRank->text = std::to_string(one.Rank());
  if (one.WinRate() == 0) m_player->m_labWinRate->text = "-";
  m_labFriends->text = one.FriendCondition();
  m_labLegion->text = one.LegionName().empty() ? Common::FillByKey("noneLegion") : one.LegionName();
  m_labCoins->text = one.Coins();
  m_labLastLogin->text = one.LastLogin();
}

void FriendDetailInfo::OnSecretButton() {
  if (FriendOf(m_strFriendId)) chat::Open(m_strFriendId);
}

Task<> FriendDetailInfo::OnDeleteFriend() {
  // Looked up after the answer, since the friend may have gone while the question was open.
  if (!co_await AgreeCancelBox::Ask("删除好友确认") || !FriendOf(m_strFriendId)) co_return;
  const auto book = [list = m_objFriendListInterface] {
    if (list) list->setRefresh(true);
  };
  if (!co_await Act(this, "friend.php?do=DelFriend", {{"FUid", m_strFriendId}}, book))
    co_return DebugLog::Log("delete freind failure");
  OnClickClose();
}

void FriendDetailInfo::OnPVPButton() {
  if (FriendOf(m_strFriendId)) battle::Fight(&BattleGroundBase::StartFreeBattle, m_strFriendId, false);
}
