#pragma once

#include "features/arenaking/Offers.h"
#include "features/evilwave/season/Entry.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// Before the first map: in each round the player takes one of three or four cards into the team.
class TeamRecruitment : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/TeamRecruitment";
  static void Init(evilwave::Boosts boosts);  // opens it; the boosts also count when it is opened again

  void OnLoad(Navigation& navigation) override;

  Task<> OnSelectCard(animationCard::Pick pick);
  void OnMoveCardEnd() { Offer(); }
  void OnClickSelectedCard();
  void OnClickReRecruitment();
  void OnClickStart();
  void OnClickClose() override;
  void LoadAnew();
  CALLS(TeamRecruitment, OnSelectCard, OnMoveCardEnd, OnClickSelectedCard, OnClickReRecruitment, OnClickStart,
        LoadAnew)

  SETTING(float, spacing, 240);
  FIELDS(animationCard, m_animationCards);
  FIELD(Label, m_labRounds, m_labCost);
  MARK(m_choosePanel, m_completePanel);

 private:
  Task<> ShowRound(Task<GameServer::Response> asked);
  void Take(const Json& round);
  void Offer();
  Json round_;  // the server's last word
};
