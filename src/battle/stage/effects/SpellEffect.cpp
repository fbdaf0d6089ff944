/*
 * Plays a spell as a gathering, or as an optional flight followed by an impact. Gather(),
 * ComeFrom() and Vary() merely record choices, so they must be called before Started(), which
 * applies colours and timing and shows the pictures.
 */
#include "battle/stage/effects/SpellEffect.h"

#include "battle/stage/effects/BattleEffects.h"
#include "battle/stage/effects/Sparks.h"

namespace {

constexpr double kGathering = 0.45, kAtOnce = 0.02;  // seconds
constexpr float kNear = 20;                          // nothing flies over less

struct Variant {
  float hue, size;
};
constexpr Variant kVariants[] = {{0, 1}, {0.2f, 1}, {-0.2f, 1}, {0.1f, 1.19f}, {-0.1f, 0.84f}};

// A part of the way to the next primary colour, or to the one before.
Color Shifted(Color c, float by) {
  // Shifting red by 0.2 gives (0.8, 0.2, 0), towards green; a negative value goes towards blue.
  const Color next = by > 0 ? Color{c.b, c.r, c.g} : Color{c.g, c.b, c.r};
  const auto mix = [by](float own, float other) { return std::lerp(own, other, std::abs(by)); };
  return {mix(c.r, next.r), mix(c.g, next.g), mix(c.b, next.b), c.a};
}

}  // namespace

void SpellEffect::Gather() {
  gathering_ = true;
  m_fTriggerTime = 0;
  m_fPreparation = kGathering;
}

void SpellEffect::ComeFrom(Vec3 from) {
  const Vec2 origin = object().FromWorld(from).xy();
  coming_ = origin.length() > kNear;
  if (!m_missile) return;
  for (Sparks* sparks : m_missile->AllBelow<Sparks>()) sparks->origin = origin;
}

void SpellEffect::Vary(int variant) {
  // Must not be negative, as it becomes an index: 7 gives entry 2 of the five.
  variant_ = variant % std::ssize(kVariants);
}

void SpellEffect::Started() {
  for (Object* picture : {m_gather.get(), m_missile.get()}) {
    if (!picture) continue;
    // Tinted before the hue shift below, so the shift applies to the tinted colour.
    for (Sparks* sparks : picture->AllBelow<Sparks>()) sparks->color = *sparks->color * *color;
  }
  const auto [hue, size] = kVariants[variant_];
  for (Sparks* sparks : object().AllBelow<Sparks>()) sparks->color = Shifted(sparks->color, hue);
  if (m_impact) m_impact->SetScale(size);

  if (!coming_ && m_fTriggerTime > kAtOnce) {
    // With no flight there is nothing to wait for. Trigger 0.5 and preparation 0.8 become 0.02 and
    // 0.32, which keeps the 0.3 seconds after the trigger.
    m_fPreparation = m_fPreparation - m_fTriggerTime + kAtOnce;
    m_fTriggerTime = kAtOnce;
  }
  Effect::Started();
  if (gathering_) return Show(m_gather, "spell_cast");
  if (coming_ && m_missile) m_missile->Show();
  After(m_fTriggerTime, [this] { Show(m_impact, *sound); });
}

void SpellEffect::Show(Object* picture, std::string_view withSound) {
  if (picture) picture->Show();
  battle::PlaySound(*this, withSound);
}
