/*
 * Turns experience into levels and back, from a list where entry 0 is the start of level 1.
 */
#include "features/xeno/service/Levels.h"

#include <algorithm>

#include "platform/values/Numbers.h"
#include "ui/kit/common/Ratio.h"

namespace xeno {

Levels::Levels(const Json& thresholds) {
  while (const Json next = thresholds[std::to_string(top() + 1)]) stages_.push_back(Narrow(next.integer()));
}

// Walks down from the top: with 100 and 300, 150 gives 1 and 99 gives 0.
int Levels::At(std::int64_t exp) const {
  int level = top();
  while (level > 0 && exp < Begin(level)) --level;
  return level;
}

std::int64_t Levels::Begin(int level) const {
  level = std::min(level, top());
  return level > 0 ? stages_[level - 1] : 0;
}

float Levels::Progress(int level, std::int64_t exp) const {
  if (stages_.empty()) return 0;
  return level >= top() ? 1 : Ratio(exp - Begin(level), Span(level));
}

}  // namespace xeno
