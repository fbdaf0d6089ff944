#pragma once

#include "features/arenaking/ModeWindow.h"
#include "features/arenaking/UIArenakingEnterGame.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/choice/ArenakingSkillElement.h"

// The new skill of a card of the pool: one of a few on offer. Once it is chosen, only another offer, bought
// for cash, lets the player choose again.
class ArenakingSetSkill : public UIWindow, public arenaking::ModeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingSetSkill";

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  Task<> Init(std::string userCardId);

  void OnSelect(int index);
  Task<> OnSaveSkill();
  Task<> OnUpdateSkill();
  void OnClickCard();
  void LoadAnew() { UIArenakingEnterGame::EnterAnew(); }
  CALLS(ArenakingSetSkill, OnSelect, OnSaveSkill, OnUpdateSkill, OnClickCard, LoadAnew)

  FIELD(Object, m_tranParent);
  FIELDS(ArenakingSkillElement, m_skillEle);
  FIELD(Button, m_btnLearn);

 private:
  void ShowOffer(const Json& offer, const std::string& settled = {});  // with a settled skill, all are grey

  std::string m_strID, m_strCash = "0";
  int m_selectIndex = -1;
};
