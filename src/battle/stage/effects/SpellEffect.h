#pragma once

#include "ui/kit/effects/Effect.h"

// A spell or a blow, in up to three pictures: its caster gathers it, it flies, and it lands, which is its
// trigger. Whoever has made one says at once which of them are wanted; else it only lands.
class SpellEffect : public Effect {
 public:
  void Gather();             // at the caster, and nothing else
  void ComeFrom(Vec3 from);  // a point of the world
  void Vary(int variant);    // another hue and size; 0 is as it was designed

  void Started() override;
  CALLS(SpellEffect)

  SETTING(Color, color, {});        // while it is gathered and flies
  SETTING(std::string, sound, {});  // as it lands
  OPTIONAL_FIELD(Object, m_gather, m_missile, m_impact);

 private:
  void Show(Object* picture, std::string_view withSound);
  bool gathering_ = false, coming_ = false;
  int variant_ = 0;
};
