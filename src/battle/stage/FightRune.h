#pragma once

#include "battle/model/FighterBase.h"
#include "platform/widgets/Widgets.h"

// One of a side's four rune slots: the rune's element, how often it can still fire, and a glow in the round
// in which it has.
class FightRune : public Component {
 public:
  void Init(FighterBase::RuneData* rune);  // null: an empty slot
  void Active(Callback<> onFinish);        // it fires; the first time, its name is told across the table
  void Deactive();                         // the glow goes
  void Tidy();                             // the same, unless it has fired in this round
  void SetCount(int count);
  void SetEnabled(bool on);  // a spent one is grey, and shows no count
  void OnClick();

  int lastActiveRound = 0;
  CALLS(FightRune, OnClick)

  FIELD(Sprite, m_pobjSprite, m_pobjProgress);
  FIELD(Label, labelCount);
  FIELD(TouchArea, m_touch);

 private:
  BattleGroundBase& battleGround() const { return *m_pobjRune->Owner->battleGround; }
  std::string Element() const;
  void Glow();
  void TellName(Callback<> onFinish);

  Ref<FighterBase::RuneData> m_pobjRune;
  Ref<Effect> m_pobjEffectEnable;
  int m_nRemainTimes = 0;
};
