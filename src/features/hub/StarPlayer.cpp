/*
 * Plays one sparkle at a time: Play picks a random angle and drives the light, and the flag it
 * sets lets Frame spin the star until a second after the light is out.
 */
#include "features/hub/StarPlayer.h"

#include "platform/motion/Tween.h"
#include "platform/system/Time.h"

Task<> StarPlayer::Play() {
  if (std::exchange(m_bIsPlaying, true)) co_return;
  m_fRotateSpeed = m_fStartRotateSpeed;
  object().SetRotation({0, 0, static_cast<float>(Random::Real(0, 360))});
  co_await Tween::Alpha(object().Get<Widget>(), 1, m_fDuration).from(0).curve(m_ShinyCurve);
  co_await Seconds(1);
  m_bIsPlaying = false;
}

void StarPlayer::Frame() {
  if (!m_bIsPlaying) return;
  const float turn = m_fRotateSpeed * static_cast<float>(Time::Delta());
  object().SetRotation(object().rotation() + Vec3{0, 0, turn});
  m_fRotateSpeed += m_fRotateSpeedUp;
}
