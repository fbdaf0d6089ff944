#pragma once

#include "battle/Battle.h"
#include "data/player/Thief.h"
#include "features/hunts/HuntViews.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// What both windows of the thieves do: fight one, and end the wait between two fights for crystals.
class ThiefWindow : public UIWindow {
 public:
  static std::string KindOf(const Thief& thief);  // its name, if it has one; with colour marks

  void OnBuyTime();
  void OnBuyThievesTime(const GameServer::Response& answer);
  CALLS(ThiefWindow, OnBuyTime, OnBuyThievesTime)
  FIELD(TimeCountdown, m_timeCoolDown);

 protected:
  Task<battle::End> Fight(std::string id);  // also books coins and experience
};

// A thief whom the player has just met while exploring.
class ThieveWar : public ThiefWindow {
 public:
  static constexpr std::string_view kPath = "GUI/ThieveWar/ThieveWar";

  void OnLoad(Navigation&) override {}
  void SetThief(const Thief& thief, int coolDown);

  Task<> OnFight();
  void OnAddFriend();
  void OnClickCardGroup();
  void OnClickClose() override;
  Task<> NetSAwardThieves();
  Task<> LoadAnew();
  CALLS(ThieveWar, OnFight, OnAddFriend, OnClickCardGroup, NetSAwardThieves, LoadAnew)

  FIELD(StringIDLabel, m_labAppearance);
  FIELD(Label, m_labKind, m_labLevel);
  FIELD(QuarryState, m_state);
  FIELD(Texture, m_Text_Img, m_Text_Img_Elite);
  MARK(m_objTips);

 private:
  Form ThisThief() const { return {{"UserThievesId", m_thief.ID()}}; }
  void Show(const GameServer::Response& told);

  Thief m_thief;
};
