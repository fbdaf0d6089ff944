/*
 * Sets bar and label from the experience gained within the level. With begins of 0, 100 and 220,
 * level 1 and 135 experience give "35/120".
 */
#include "ui/kit/widgets/ExpBar.h"

void ExpBar::Show(std::span<const int> begins, int level, std::int64_t exp, int cap) {
  if (level < 0) return Clear();
  // The level's end is the next one's begin, so the last entry has none.
  if (level >= cap || level + 1 >= std::ssize(begins)) return ShowMax();
  const auto ends = begins.subspan(static_cast<std::size_t>(level), 2);
  const std::int64_t gained = exp - ends[0], whole = std::int64_t{ends[1]} - ends[0];
  // A level that needs nothing is full, and nothing is divided by 0.
  m_bar->value = whole > 0 ? static_cast<float>(gained) / static_cast<float>(whole) : 1.f;
  m_labExp->text = fmt::format("{}/{}", gained, whole);
}

void ExpBar::ShowMax() {
  m_bar->value = 1.f;
  m_labExp->text = "max";
}

void ExpBar::Clear() {
  m_bar->value = 0.f;
  m_labExp->text = "";
}
