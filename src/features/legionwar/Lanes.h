#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

namespace legionwar {

std::string UidOf(const Json& fighter);

// A fighter who waits, by name and figure.
class BattlePlayerPrefab : public Component {
 public:
  void Init(const Json& fighter);
  CALLS(BattlePlayerPrefab)
  FIELD(Label, m_labelPlayerName);
  FIELD(Sprite, m_uiSpritePic);
};

// One legion's place on a lane: its fighter, with a bar for the hero's health and one for that of the cards.
class LaneSide : public Component {
 public:
  void Up(const Json& fighter);
  Task<> Strike(std::string hand, Json after);  // [uid, health, card health]
  Task<> Down();
  void Hide(std::string_view uid);  // when it is that fighter
  std::string name() const { return fighter_["NickName"].text(); }
  CALLS(LaneSide)

  FIELD(BattlePlayerPrefab, m_figure);
  FIELD(Object, m_redBlood, m_greenBlood);

 private:
  void ShowHealth(std::int64_t hero, std::int64_t cards);
  Json fighter_;
  std::int64_t lastHp_ = 0;
};

// A lane, on which one fighter of each legion faces the other.
class Attacker : public Component {
 public:
  LaneSide& side(int side) const { return *m_sides[static_cast<std::size_t>(side)]; }  // 0: the attackers
  Task<> Battle(Json step);
  void ReportAtkResult(bool leftFalls, bool rightFalls, bool withoutEnemy);
  CALLS(Attacker)

  FIELDS(LaneSide, m_sides);
  FIELD(Label, m_result);
};

}  // namespace legionwar
