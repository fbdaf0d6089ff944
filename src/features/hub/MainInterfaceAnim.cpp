#include "features/hub/MainInterfaceAnim.h"

#include "platform/Time.h"

void MainInterfaceAnim::ChangeRotateDirection() {
  speed = std::abs(speed) * (Random::Whole(0, 2) == 0 ? 1.f : -1.f);
}

void MainInterfaceAnim::Started() {
  for (CloudPlayer* cloud : m_tranCloudsParent->AllBelow<CloudPlayer>()) cloud->Init();
}

// A turned picture is drawn anew, so it turns by steps that nobody sees.
void MainInterfaceAnim::Frame() {
  constexpr float kStep = 0.5f;
  angle_ = std::fmod(angle_ + speed * static_cast<float>(Time::Delta()), 360.f);
  const float shown = std::round(angle_ / kStep) * kStep;
  if (m_tranMainBtnBG->rotation().z != shown) m_tranMainBtnBG->SetRotation({0, 0, shown});
}

float CloudPlayer::RandomY() const {
  return static_cast<float>(Random::Real(m_nDownY, m_nUpY));
}

// Of the way that is left.
double CloudPlayer::Duration() const {
  const Vec3 place = object().position();
  const double height = (place.y - m_nDownY) / (m_nUpY - m_nDownY);
  const double way = (m_nEndX - place.x) / (m_nEndX - m_nStartX);
  return (m_fLowest - height * (m_fLowest - m_fFastest)) * way;
}

Task<> CloudPlayer::Init() {
  object().SetPosition({static_cast<float>(Random::Real(m_nStartX, m_nEndX)), RandomY()});
  while (true) {
    co_await Tween::Position(object(), {m_nEndX, object().position().y}, Duration());
    object().SetPosition({m_nStartX, RandomY()});
    co_await Seconds(Random::Real(0, 3));
  }
}
