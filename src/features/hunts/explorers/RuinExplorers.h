/*
 * Declares the explorers' window and the theme row it lists. A clicked row sends its stored skill
 * id, and OnClickSkill takes such an id to open the skill's details. Enter loads the state from
 * the server, while ShowBelongings redraws two labels from what is already held.
 */
#pragma once

#include "features/hunts/explorers/ExplorersContent.h"
#include "features/hunts/explorers/ExplorersSkillDetails.h"
#include "ui/framework/UIWindow.h"

class ExplorersThemeItem : public Component {
 public:
  void Init(const SkillData* skill);
  // Init must have run, as the id sent is the one it stored.
  void OnClickSKill() { click.Send(SkillID); }
  CALLS(ExplorersThemeItem, OnClickSKill)
  EVENT(click);
  FIELD(Label, m_labName);

 private:
  std::string SkillID;
};

// The explorers' secret land: a chain of missions, fought for its own energy, that bring points to spend.
class RuinExplorers : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/RuinExplorers/RuinExplorers";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override;

  Task<> OnClickBattle();
  Task<> OnClickBuyEnergy();
  void OnClickShowReward();
  void OnRanking();
  void OnPauseReward();
  void OnCardGroup();
  void OnStrengthAdditionClick();
  void OnScoreAdditionClick();
  void OnIntroduce() { m_introduction->Open(); }
  void OnClickSkill(const std::string& skillId);
  // Goes the whole way through Enter again, so the server is asked anew.
  void LoadAnew() { Enter(); }
  CALLS(RuinExplorers, OnClickBattle, OnClickBuyEnergy, OnClickShowReward, OnRanking, OnPauseReward,
        OnCardGroup, OnStrengthAdditionClick, OnScoreAdditionClick, OnIntroduce, OnClickSkill, LoadAnew)

  FIELD(ExplorersContent, m_content);
  FIELD(ExplorersSkillDetails, m_skillDetails);
  FIELD(HuntPanel, m_introduction);
  FIELD(Label, m_labPoints, m_labEnergy, m_labFightEnd, m_labExchangeEnd);
  FIELD(Grid, m_gridThemes);
  FIELD(Template, m_theme);
  FIELD(Button, m_btnBattle);

 private:
  Task<> Enter();
  void ShowBelongings();
};
