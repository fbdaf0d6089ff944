#pragma once

#include "features/xeno/service/XenoRecords.h"

// What the main window shows of the season.
namespace xeno {

// The awards of the first tier until it is reached. From then on each tier that is reached takes the slots
// that it fills, and leaves the others.
rest::Awards DailyPreview(const Showdata& season);
struct TotalPreview {
  explicit TotalPreview(const Showdata& season);
  rest::Awards awards;
  std::optional<int> target;  // none without tiers
};

std::string ThemeLinks(const Ids& skills);  // markup, two in a line

}  // namespace xeno
