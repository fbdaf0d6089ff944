/*
 * Pairs the nth place of a run's answer with its nth picture and grades each pair by how far the
 * run has come. FitStagePicture then sizes the picture that a stage gets.
 */
#include "features/expedition/StageMap.h"

#include <algorithm>

#include "platform/values/Text.h"

namespace expedition {

std::vector<StageOnMap> StagesOf(const Json& run) {
  using enum StageOnMap::State;
  const Json places = run["Coordinate"], pictures = run["missionID"];
  if (!places) return {{"1", {-93, 17}}};

  const bool firstMap = run["mapId"].integer() == 0;
  const std::int64_t passed = std::clamp<std::int64_t>(run["MissionNum"].integer(), -1, places.size());
  // On the first map, point 0 is no stage, so the current one lies a step further: MissionNum 2
  // gives 3, with points 1 and 2 Passed.
  const std::int64_t current = run.has("mapId") ? passed + (firstMap ? 1 : 0) : 0;
  std::vector<StageOnMap> stages;
  for (std::int64_t i = 0; std::cmp_less(i, std::min(places.size(), pictures.size())); ++i) {
    const std::vector<std::string> xy = Text::Split(places[i].text(), "_");
    // The index still moves on, so later places keep their own picture.
    if (xy.size() < 2) continue;
    const auto unit = [](const std::string& text) { return static_cast<float>(Json(text).real()); };
    const auto state = i > current ? Ahead : firstMap && i == 0 ? Plain : i < current ? Passed : Current;
    stages.push_back({pictures[i].text(), {unit(xy[0]), unit(xy[1])}, state});
  }
  return stages;
}

Vec2 FitStagePicture(int width, int height, Vec2 usual) {
  constexpr int kLongest = 150;
  const int longer = std::max(width, height);
  if (longer <= kLongest) return usual;
  // Multiplying before dividing keeps the proportion in whole numbers: 300 by 200 becomes 150 by
  // 100.
  const int fitWidth = width * kLongest / longer, fitHeight = height * kLongest / longer;
  return {static_cast<float>(fitWidth), static_cast<float>(fitHeight)};
}

}  // namespace expedition
