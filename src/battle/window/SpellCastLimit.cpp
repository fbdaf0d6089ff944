/*
 * Each of the three setters hands its own arc, share of the ring and labels to ShowLeft, which
 * does the work for all.
 */
#include "battle/window/SpellCastLimit.h"

namespace {

void ShowLeft(Sprite& arc, float full, Label& current, Label& total, int used, int allowed) {
  // With 2 of 5 used, this shows "3/" and 5, and fills 0.6 of the full arc. If more was used than
  // allowed, the number goes below 0 but the arc stops at empty.
  const std::int64_t left = std::int64_t{allowed} - used;
  current.text = fmt::format("{}/", left);
  total.text = allowed;
  current.object().parent()->Show();
  const float share = allowed > 0 ? static_cast<float>(left) / static_cast<float>(allowed) : 0;
  arc.fill = std::clamp(share, 0.f, 1.f) * full;
}

}  // namespace

void SpellCastLimit::Created() {
  spriteSelf->fill = *progSelfMax;
  spriteOppo->fill = *progOppoMax;
  spriteShare->fill = *progShareMax;
}

void SpellCastLimit::SetSelf(int used, int allowed) {
  ShowLeft(*spriteSelf, progSelfMax, *labelSelfCurrent, *labelSelfTotal, used, allowed);
}

void SpellCastLimit::SetOppo(int used, int allowed) {
  ShowLeft(*spriteOppo, progOppoMax, *labelOppoCurrent, *labelOppoTotal, used, allowed);
}

void SpellCastLimit::SetShare(int used, int allowed) {
  ShowLeft(*spriteShare, progShareMax, *labelShareCurrent, *labelShareTotal, used, allowed);
}
