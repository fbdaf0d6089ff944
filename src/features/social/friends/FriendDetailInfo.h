#pragma once

#include "features/social/friends/FriendRows.h"
#include "features/social/friends/friendList.h"

// All about one friend, who can be whispered to, fought or given up. Players see the profile in its place;
// only the testers' panel opens it.
class FriendDetailInfo : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Society/friend/FriendDetailInfo";
  void OnLoad(Navigation&) override {}
  void Init(friendList* list, std::string uid);  // the list may be null

  void OnSecretButton();
  Task<> OnDeleteFriend();
  void OnPVPButton();
  CALLS(FriendDetailInfo, OnSecretButton, OnDeleteFriend, OnPVPButton)

  FIELD(social::PlayerRow, m_player);
  FIELD(Label, m_labFriends, m_labLegion, m_labCoins, m_labLastLogin);

 private:
  Ref<friendList> m_objFriendListInterface;
  std::string m_strFriendId;
};
