/*
 * Moves the hub's scenery in small steps: the ring turns, clouds drift and lights change their
 * picture, while the two dresses are merely switched on or off. Ring and clouds go by the seconds
 * passed to Move, the lights by the number of steps.
 */
#include "features/hub/MainInterfaceAnim.h"

#include "platform/system/Time.h"

void MainInterfaceAnim::ChangeRotateDirection() {
  // Taking the absolute value first makes the new direction independent of the last one.
  speed = std::abs(speed) * (Random::Whole(0, 2) == 0 ? 1.f : -1.f);
}
void MainInterfaceAnim::Move(double seconds) {
  const float angle = m_tranMainBtnBG->rotation().z + speed * static_cast<float>(seconds);
  m_tranMainBtnBG->SetRotation({0, 0, std::fmod(angle, 360.f)});
}

void MainInterfaceBackground::SetAnimOn(bool on) {
  for (const Ref<Object>& anim : m_szAnims) anim->Show(on);
}

void LightEffectAnimation::Move(double) {
  constexpr int COUNTMAX = 3;  // steps for which a part is seen
  if (count++ % COUNTMAX != 0) return;
  auto& picture = *object().Get<Texture>();
  const Rect part = picture.window;
  // The window climbs by a quarter and wraps: from 0.75 it returns to 0.
  const float bottom = std::fmod(part.bottom + 0.25f, 1.f);
  picture.window = Rect{part.left, bottom, part.right, bottom + 0.25f};
}

void CloudPlayer::Created() {
  object().SetPosition({static_cast<float>(Random::Real(m_nStartX, m_nEndX)),
                        static_cast<float>(Random::Real(m_nDownY, m_nUpY))});
}

void CloudPlayer::Move(double seconds) {
  if ((pause_ -= seconds) > 0) return;
  Vec3 place = object().position();
  const double height = (place.y - m_nDownY) / (m_nUpY - m_nDownY);
  // The settings are durations, so the smaller one is faster. At y = 210 height is 0.5, which
  // gives 500 seconds for 1840 units, or 3.68 a second.
  const double duration = m_fLowest - height * (m_fLowest - m_fFastest);
  place.x += static_cast<float>((m_nEndX - m_nStartX) / duration * seconds);
  if (place.x > m_nEndX) {
    place = {m_nStartX, static_cast<float>(Random::Real(m_nDownY, m_nUpY))};
    pause_ = Random::Real(0, 3);
    object().SetRotation({0, 0, static_cast<float>(Random::Real(-2, 2))});
  }
  object().SetPosition(place);
}
