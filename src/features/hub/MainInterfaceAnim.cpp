#include "features/hub/MainInterfaceAnim.h"

#include <numbers>

#include "platform/Time.h"

void SlowMotion::Frame() {
  constexpr double kStep = 1 / 12.0;
  const double now = std::floor(Time::Now() / kStep) * kStep;
  if (now == moved_) return;
  const double since = moved_ < 0 ? 0 : now - moved_;
  moved_ = now;
  Move(since);
}

void MainInterfaceAnim::ChangeRotateDirection() {
  speed = std::abs(speed) * (Random::Whole(0, 2) == 0 ? 1.f : -1.f);
}
void MainInterfaceAnim::Move(double seconds) {
  const float angle = m_tranMainBtnBG->rotation().z + speed * static_cast<float>(seconds);
  m_tranMainBtnBG->SetRotation({0, 0, std::fmod(angle, 360.f)});
}

void CloudPlayer::Created() {
  object().SetPosition({static_cast<float>(Random::Real(m_nStartX, m_nEndX)),
                        static_cast<float>(Random::Real(m_nDownY, m_nUpY))});
}

void CloudPlayer::Move(double seconds) {
  if ((pause_ -= seconds) > 0) return;
  Vec3 place = object().position();
  const double height = (place.y - m_nDownY) / (m_nUpY - m_nDownY);
  const double duration = m_fLowest - height * (m_fLowest - m_fFastest);
  place.x += static_cast<float>((m_nEndX - m_nStartX) / duration * seconds);
  if (place.x > m_nEndX) {
    place = {m_nStartX, static_cast<float>(Random::Real(m_nDownY, m_nUpY))};
    pause_ = Random::Real(0, 3);
  }
  object().SetPosition(place);
}

void Sway::Created() {
  place_ = object().position();
  if (auto* widget = object().Get<Widget>()) alpha_ = widget->alpha();
}
void Sway::Move(double) {
  const double turn = (Time::Now() - shift) / period * 2 * std::numbers::pi;
  const float part = static_cast<float>(1 - std::cos(turn)) / 2;
  if (way != Vec2{}) object().SetPosition(place_ + Vec3{way->x * part, way->y * part});
  if (fade != 0) object().Get<Widget>()->SetAlpha(alpha_ - fade * part);
}
