#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/values/Json.h"

// What the windows of seasons and chapters decide by.
namespace seasons {

bool IsSet(const Json& flag);  // all but "False"

// In the largest unit, of which a begun one counts: "2 days". Empty in the last minute.
std::string TimeLeft(const Json& seconds);
std::string TimeRemaining(const Json& seconds);  // the same in a sentence, or that it has ended

bool IsReceived(const Json& receive, std::string_view threshold);
std::int64_t AchievementProgress(std::string_view type, std::string_view cond1, const Json& userMapAchieve);

// Those that are wanted come first, in their order; each changes places with the first of the others.
template <class T, class Wanted>
void BringForward(std::vector<T>& list, Wanted wanted) {
  std::size_t front = 0;
  for (T& entry : list) {
    if (wanted(entry)) std::swap(list[front++], entry);
  }
}

}  // namespace seasons
