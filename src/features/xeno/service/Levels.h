#pragma once

#include <vector>

#include "platform/values/Json.h"

namespace xeno {

// The levels of blessing, from 0 to the top, by the experience at which each begins.
class Levels {
 public:
  explicit Levels(const Json& thresholds);  // {"1": 100, "2": 300}, as far as no level is missing

  int top() const { return static_cast<int>(stages_.size()); }
  int At(std::int64_t exp) const;
  std::int64_t Begin(int level) const;  // of the top for what lies above it
  std::int64_t Span(int level) const { return Begin(level + 1) - Begin(level); }
  // How far the way from this level to the next has been gone, 0 to 1. Without levels it is 0.
  float Progress(int level, std::int64_t exp) const;

 private:
  std::vector<int> stages_;
};

}  // namespace xeno
