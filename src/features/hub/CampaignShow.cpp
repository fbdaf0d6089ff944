/*
 * Rotates through a list of distinct picture names with two sprites, one in view and one waiting
 * outside. Frame chooses the next name when the interval is over, and Slide moves both sprites and
 * then swaps their roles.
 */
#include "features/hub/CampaignShow.h"

#include "platform/motion/Tween.h"
#include "platform/system/Time.h"

void CampaignShow::AddSprite(std::string_view name) {
  if (std::ranges::find(m_listSprites, name) != m_listSprites.end()) return;
  m_listSprites.emplace_back(name);
  if (m_listSprites.size() == 1) m_pobjCurrent->sprite = name;
}

bool CampaignShow::Remove(std::string_view name) {
  // A removed picture stays in view until the next slide.
  std::erase(m_listSprites, name);
  return m_listSprites.empty();
}

void CampaignShow::Frame() {
  if (sliding || m_listSprites.empty() || Time::Real() - timer < m_fInterval) return;
  timer = Time::Real();
  auto next = std::ranges::find(m_listSprites, *m_pobjCurrent->sprite);
  // After the last name, or when the current one has been removed, the turn starts again at the
  // first. A single name never slides onto itself.
  if (next == m_listSprites.end() || ++next == m_listSprites.end()) next = m_listSprites.begin();
  if (*next != *m_pobjCurrent->sprite) Slide(*next);
}

Task<> CampaignShow::Slide(std::string name) {
  constexpr double kDuration = 0.3;
  sliding = true;
  m_pobjNext->sprite = name;
  Tween::Position(m_pobjCurrent, {-way, 0}, kDuration).ease(Ease::InOutQuad);
  co_await Tween::Position(m_pobjNext, {}, kDuration).from(Vec3{way, 0}).ease(Ease::InOutQuad);
  Sprite* shown = m_pobjNext;
  m_pobjNext = m_pobjCurrent.get();
  m_pobjCurrent = shown;
  sliding = false;
}
