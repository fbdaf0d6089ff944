#pragma once

#include "features/growth/window/GrowthPage.h"

// Compares a card with the one of another race that it can become, and makes it that one.
class AscensionPage : public GrowthPage {
 public:
  void RefreshPage();

  void OnClickSkillBtn();
  Task<> OnClickAscensionBtn();
  CALLS(AscensionPage, OnClickSkillBtn, OnClickAscensionBtn)

  FIELD(Object, m_content);  // hidden when the table lacks what the card would become
  FIELD(Label, curRace, nextRace, cradName);
  FIELD(Texture, curRaceTex, nextRaceTex);
  FIELD(PropertyItem, atkProperty, hpProperty, costProperty, skill_1, skill_2, skill_3, skill_4);
  FIELDS(EnhanceMaterial, item);
  FIELD(Object, ascensionBtn);

 private:
  void ShowSkills();
  growth::Price price() const;

  const CardData* raceToCard = nullptr;
};
