#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"

namespace daily {

// What a task asks for, and where it is done.
struct TaskType {
  // By its name or number. Null for a task that is not shown; a number that is not known has no title and
  // leads nowhere.
  static const TaskType* Find(const Json& type);

  std::string_view name, title = {};
  std::string_view window = {};
  int level = 0;                  // from which the window opens
  std::string_view refusal = {};  // what a player below that level is told
};

// How full the bar is on which gifts stand at even distances, whatever their thresholds.
float BarValue(const std::vector<std::int64_t>& thresholds, std::int64_t points);

}  // namespace daily
