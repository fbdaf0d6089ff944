#pragma once

#include "features/hunts/explorers/ExplorersController.h"
#include "features/hunts/explorers/ExplorersSkillDetails.h"
#include "platform/widgets/Arrange.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/cards/CardObject.h"

// A card that earns more or is stronger in the secret land. It stays empty for an id that the tables lack, as
// does the equipment below.
class ExplorersAdditionCard : public Component {
 public:
  void Init(const explorers::MissionAddition& addition);
  void OnClickShowSkill();
  CALLS(ExplorersAdditionCard, OnClickShowSkill)

  FIELD(Object, m_cardAnchor);
  MARK(m_objStrength, m_objScore);
  FIELD(Texture, m_texSkill);
  FIELD(Label, m_labSkill, m_labScore);

 private:
  const SkillData* skill = nullptr;
};

class ExplorersAdditionEquip : public Component {
 public:
  void Init(const explorers::MissionAddition& addition);
  CALLS(ExplorersAdditionEquip)
  FIELD(Texture, m_texIcon);
  FIELD(Label, m_labName, m_labEffect);
};

// The cards and the equipment that earn more points in the secret land, or those that are stronger there.
class ExplorersAddition : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/RuinExplorers/ExplorersAddition";
  void OnLoad(Navigation&) override {}
  void Init(int type);  // of MissionAddition; once

  CALLS(ExplorersAddition)

  FIELD(StringIDLabel, m_labTitle, m_labCards, m_labEquips);
  FIELD(Grid, m_gridCards, m_gridEquips);
  FIELD(Template, m_card, m_equip);
  FIELD(ExplorersSkillDetails, m_skillDetails);
};
