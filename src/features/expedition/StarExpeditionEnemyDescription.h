#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"

namespace expedition {

// A card of the stage's defender, with the skill that it has learned; without a record, a card on its face.
class EnemyCard : public Component {
 public:
  void SetEnemy(const Json& record);
  void OnEnemyClick();
  CALLS(EnemyCard, OnEnemyClick)

  FIELD(Object, m_place);
  FIELD(Label, Skill);
  FIELD(Texture, SkillBg);

 private:
  Ref<CardObject> view_;
  UserCardInfo card_;
};

class EnemyRune : public Component {
 public:
  void Show(const Json& record);
  void OnRuneClick();
  CALLS(EnemyRune, OnRuneClick)

 private:
  Ref<RuneObject> view_;
};

}  // namespace expedition

// A theme of the stage, by its name. A click has the hub explain it.
class EntryThemeObjectAttribute : public Component {
 public:
  void Init(const Json& skillId);
  void OnSelfClick() { object().CallAbove("OnLinkClicked", "skill:" + ID); }
  CALLS(EntryThemeObjectAttribute, OnSelfClick)

  FIELD(Label, Title);

 private:
  std::string ID;
};

// The hub's panel of what waits at the current stage. It asks whenever it is shown.
class StarExpeditionEnemyDescription : public Component {
 public:
  void Enabled() override { ShowEnemies(); }
  void OnCancelButton() { object().Hide(); }
  CALLS(StarExpeditionEnemyDescription, OnCancelButton)

  FIELD(Label, m_labelReward);
  FIELD(Grid, enemySwpan, m_gridRunes, m_objGrids);
  FIELD(Template, enemy, m_rune, itemPrefab);

 private:
  Task<> ShowEnemies();
};
