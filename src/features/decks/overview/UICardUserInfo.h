#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// A camp, and how many cards of a deck belong to it.
class CampItem : public Component {
 public:
  void Init(const std::string& Campid, const std::string& CampNum);
  CALLS(CampItem)

  FIELD(Texture, m_TexCamp);
  FIELD(Label, m_labNum);
};

// The player, and the totals of the default deck.
class UICardUserInfo : public Component {
 public:
  using CampCounts = std::vector<std::pair<std::string, Json>>;  // by camp id; "a" is no camp

  void updateUserInfo();
  void updateAck();
  void ChangeLayout(float ratio);

  void Frame() override;
  void OnUpdateUserInfo() { updateUserInfo(); }
  Task<> OnCooperationPower();  // its box is told "CampInit" with the CampCounts
  CALLS(UICardUserInfo, updateUserInfo, OnUpdateUserInfo, OnCooperationPower)

  FIELD(Label, m_uilabHeroName, m_uilabServerName, m_uilabLevel, m_uilabExpNum, m_uilabHP, m_uilabCost);
  FIELD(Label, m_uilabGroupID, m_uilabAck, m_uilabEnergy);  // the deck's name, attack and health
  FIELD(SlicedProgressBar, m_uisprExpRed);
  FIELD(Texture, m_uitexHeadImg);
  FIELD(Grid, m_gridItem);
  FIELD(Template, m_uiCampItem);

 private:
  CampCounts camp_Powerlist;
  int m_nWidthRecord = 0;
};
