/*
 * Lights a number of stars, by swapping pictures when both are named, otherwise by showing and
 * hiding the stars.
 */
#include "ui/kit/cards/StarNumManager.h"

#include <numeric>

void StarNumManager::Created() {
  // Recorded before setStarNum moves anything, so that repeated calls always start from the
  // layout's places.
  for (const auto& star : m_objStars) m_vecPosRecords.push_back(star->position());
}

void StarNumManager::setStarNum(int num, bool reposition) {
  if (!star1->empty() && !star2->empty()) return setStar(num);
  const int count = static_cast<int>(m_objStars.size()), lit = std::clamp(num, 0, count);
  for (int i = 0; i < count; ++i) {
    Object& star = *m_objStars[static_cast<std::size_t>(i)];
    star.Show(i < lit);
    if (!reposition || i >= lit) continue;
    // In the middle of all places that it could have.
    const std::span places(m_vecPosRecords.begin() + i, static_cast<std::size_t>(count - lit + 1));
    // With 5 evenly spaced stars and 3 lit, the first averages places 0 to 2 and stands at 1; the
    // others stand at 2 and 3.
    star.SetPosition(std::accumulate(places.begin(), places.end(), Vec3{}) *
                     (1.f / static_cast<float>(places.size())));
  }
}

void StarNumManager::setStar(int num) {
  for (int i = 0; const auto& star : m_objStars) {
    star->Show();
    star->Get<Sprite>()->sprite = i++ < num ? *star1 : *star2;
  }
}
