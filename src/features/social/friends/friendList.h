#pragma once

#include "net/GameServer.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/widgets/Mark.h"

namespace social {

// Asks what to do with all friends at once: reports 1 for taking energy, and kSendToAll.
class EnergyBatchBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Society/friend/Batch_Operate_MsgBox";
  static constexpr int kSendToAll = 2;
  void OnClickSendAll() { Return(kSendToAll); }
  CALLS(EnergyBatchBox, OnClickSendAll)
};

}  // namespace social

// The player's friends, with their fights or with the energy that can be sent and taken. From here new ones
// are found and requests are answered.
class friendList : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Society/friend/FriendListInterface";
  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void setRefresh(bool refresh) { m_bRefresh = refresh; }  // it reloads when it is on top again

  void OnUpdateUserInfo();
  void OnGetUserFriends(const GameServer::Response& answer);
  void OnClickEnergy();
  void OnClickClose() override;
  Task<> OnClickBatch();
  void OnClickSearchButton();
  void OnClickNoticeButton();
  void OnClickInviteButton();
  void LoadAnew() { Reload(); }
  CALLS(friendList, OnUpdateUserInfo, OnGetUserFriends, OnClickEnergy, OnClickBatch, OnClickSearchButton,
        OnClickNoticeButton, OnClickInviteButton, LoadAnew)

  FIELD(ListCycle, m_list);
  FIELD(Label, m_labCount);
  FIELD(Object, m_empty);
  MARK(m_requestMark);

 private:
  Task<> Reload();
  void ShowCount();

  bool m_bBattle = true, m_bRefresh = false;
};
