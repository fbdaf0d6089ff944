#pragma once

#include "features/hub/ActivitiesEntrance.h"
#include "net/GameServer.h"

class UserInfo;

// Keeps the hub up to date with the player's profile: level and name, red marks, and which entrances
// are there at all. It sits on the hub's own object.
class UserInfoNotice : public Component {
 public:
  void OnUpdateUserInfo();
  void OnGetUserInfo(const GameServer::Response& answer);
  void OnGetUserRanks() { CheckName(); }
  void OnGetThieves();
  void ShowThieves(bool shown);
  void ShowNote();  // there is something new among the activities

  // Pressed on entrances that are not open yet: they tell from which level on they are.
  void OnUnLock7();
  void OnUnLock11() { TellLevel("11"); }
  void OnUnLock21() { TellLevel("21"); }
  void OnShowNoActivityMsg();
  CALLS(UserInfoNotice, OnUpdateUserInfo, OnGetUserInfo, OnGetUserRanks, OnGetThieves, OnUnLock7, OnUnLock11,
        OnUnLock21, OnShowNoActivityMsg, ShowNote)

  FIELD(Label, m_pobjLvLabel, m_pobjNameLabel);
  FIELD(Texture, m_objHeaderPic);
  FIELD(ZButton, m_pobjSocietyButton, m_pobjMenuButton, m_pobjMailButton, m_pobjActivityButton);
  FIELD(ActivitiesEntrance, m_activityPanel);

 private:
  void CheckName();
  void ShowEntrances(const UserInfo& player);
  void ShowEvents(const UserInfo& player);
  int Left(std::int64_t seconds) const;  // of those that the profile told when it came
  static void TellLevel(std::string level);

  double told_ = Time::Real();
};
