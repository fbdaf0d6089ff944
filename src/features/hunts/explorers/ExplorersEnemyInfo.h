#pragma once

#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"
#include "features/hunts/HuntViews.h"
#include "platform/widgets/Arrange.h"
#include "ui/kit/cards/RuneObject.h"

// A slot for an enemy's card or contract, with the skill that it has learned.
class ExplorersEnemyCard : public Component {
 public:
  void Init(const UserCardInfo& card);  // empty without one, and for one that the table lacks
  void OnClickCard();
  CALLS(ExplorersEnemyCard, OnClickCard)

  MARK(m_objCard);
  FIELD(Texture, m_texHead, SkillBg);
  FIELD(Sprite, fram);
  FIELD(StarNumManager, m_stars);
  FIELD(Label, Skill);

 private:
  UserCardInfo card_;
};

class ExplorersEnemyRune : public Component {
 public:
  void Init(const UserRuneInfo& rune) { m_view->Init(rune); }
  void OnRuneClick();
  CALLS(ExplorersEnemyRune, OnRuneClick)
  FIELD(RuneObject, m_view);
};

// What waits in a mission: cards, contracts, runes, and how strong the themes are there.
class ExplorersEnemyInfo : public HuntPanel {
 public:
  void Enter(int mission);  // stays closed for one that the server has not told of
  CALLS(ExplorersEnemyInfo)

  FIELD(Label, m_labName, m_labelReward);
  FIELD(Grid, enemySwpan, enemyCondition, themeGrid, runes);
  FIELD(Template, enemy, theme, rune);
};
