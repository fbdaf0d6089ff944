#pragma once

#include "features/social/friends/FriendRows.h"
#include "features/social/friends/friendList.h"
#include "net/Ask.h"
#include "ui/kit/lists/SelectedRow.h"

namespace social {

// A list of players who are no friends yet. The window's buttons act on the selected one.
class Candidates : public UIWindow {
 public:
  void init(friendList* previous) { m_objLastInterface = previous; }
  void SetSelectFriend(const std::string& uid);
  CALLS(Candidates, SetSelectFriend)

  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_grid);
  FIELD(Template, m_row);
  FIELD(Label, m_labCount);

 protected:
  static bool KnowsPlayer();  // the profile and the friends
  void ShowPlayers(const Json& players);
  void Clear();  // until others have come
  virtual void SelectionChanged() {}
  Booking<GameServer::Response> FriendsHaveChanged() const;
  SelectedRow<friendPanelControl_black, std::string> selected_;

 private:
  Ref<friendList> m_objLastInterface;
};

}  // namespace social

// Those who have asked to be the player's friend.
class FriendApplyInterface : public social::Candidates {
 public:
  static constexpr std::string_view kPath = "GUI/Society/friend/FriendApplyInterface";
  void OnLoad(Navigation& navigation) override;
  Task<> OnAgree();
  Task<> OnDelete();
  Task<> LoadAnew();
  CALLS(FriendApplyInterface, OnAgree, OnDelete, LoadAnew)
  FIELD(Button, m_btnAgree, m_btnReject);

 protected:
  void SelectionChanged() override;

 private:
  bool HasRoom() const;
  Task<> RefreshFriendList();
  Task<GameServer::Response> Answer(const char* type, Booking<GameServer::Response> book);
  int m_n32CurFriendCnt = 0;  // with those who were accepted here
};

// Players whom the server recommends, or who are found by their name, to be asked.
class friendSearchInterface : public social::Candidates {
 public:
  static constexpr std::string_view kPath = "GUI/Society/friend/SearchFriendInterface";
  void OnLoad(Navigation& navigation) override;
  Task<> OnClickFreshButton();
  Task<> OnSearchButton();
  Task<> OnClickApplyButton();
  void LoadAnew() {}  // those whom he has found stay
  CALLS(friendSearchInterface, OnClickFreshButton, OnSearchButton, OnClickApplyButton, LoadAnew)

  FIELD(TextInput, m_input);
  MARK(m_requestMark);
};
