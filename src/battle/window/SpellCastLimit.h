#pragma once

#include "platform/widgets/Widgets.h"

// How many special casts are left to the player, to the opponent, and to both together: three arcs of one
// ring, each with its numbers. Those of a limit that was never set stay hidden.
class SpellCastLimit : public Component {
 public:
  void SetSelf(int used, int allowed);
  void SetOppo(int used, int allowed);
  void SetShare(int used, int allowed);

  void Created() override;
  CALLS(SpellCastLimit)

  FIELD(Sprite, spriteSelf, spriteOppo, spriteShare);
  FIELD(Label, labelSelfCurrent, labelSelfTotal, labelOppoCurrent, labelOppoTotal);
  FIELD(Label, labelShareCurrent, labelShareTotal);
  SETTING(float, progSelfMax, 0.2f);  // the part of its ring that a full arc takes
  SETTING(float, progOppoMax, 0.2f);
  SETTING(float, progShareMax, 0.23f);
};
