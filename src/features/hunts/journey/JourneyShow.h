#pragma once

#include "features/hunts/HuntViews.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// One boss of the journey, and who has hurt it most. Whether it may be fought now is for the server to say.
class JourneyShow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Journey/JourneyShow";

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  void Init(std::string id);
  void InitMet(const Json& boss);  // while exploring, whose answer has told all about it
  Task<> RefreshJourneyInfo();

  Task<> OnFight();
  Task<> OnBuyTime();
  void OnBuyThievesTime(const GameServer::Response& answer);
  void OnAddFriend();
  void OnClickCardGroup();
  void OnClickRules();
  void OnClickLeft() { SetPlayer(m_n32CurPlayer - 1); }
  void OnClickRight() { SetPlayer(m_n32CurPlayer + 1); }
  void LoadAnew() { RefreshJourneyInfo(); }
  CALLS(JourneyShow, OnFight, OnBuyTime, OnBuyThievesTime, OnAddFriend, OnClickCardGroup, OnClickRules,
        OnClickLeft, OnClickRight, LoadAnew)

  FIELD(Label, m_labName, m_labLevel);
  FIELD(Texture, m_texBoss);
  FIELD(QuarryState, m_state);
  FIELD(TimeCountdown, m_timeCoolDown);
  FIELD(Label, m_labPosition, m_labPlayer, m_labDamage, m_labAttacks);
  MARK(m_objPlayers, m_btnLeft, m_btnRight);

 private:
  void SetContent(const Json& boss);
  Task<> ShowPicture(std::string address);
  void SetPlayer(int position);

  std::string m_n32ID;
  Json m_JsClearCDT, m_JsPlayers;
  int m_n32CurPlayer = -1;
};
