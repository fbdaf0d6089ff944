/*
 * Tries each number of lines and takes the one that lets the cells stay largest. Five cells of 76
 * in a room of 304 by 90 fit at 0.8 in one line but at 0.59 in two, so they stay in one.
 */
#include "ui/kit/lists/FittingGrid.h"

void FittingGrid::Arrange(const std::vector<Object*>& children) {
  const auto count = static_cast<int>(children.size());
  float scale = 0, height = 0;
  int best = 0;
  for (int lines = 1; lines <= count; ++lines) {
    const int line = (count + lines - 1) / lines;
    const float fits = std::min({1.f, room->x / (cell->x * static_cast<float>(line)),
                                 room->y / (cell->y * static_cast<float>(lines))});
    // On a tie the fewer lines win, as they are tried first.
    if (fits <= scale) continue;
    scale = fits;
    height = cell->y * static_cast<float>(lines - 1);
    best = line;
  }
  if (count == 0) return;
  perLine = best;  // once: each change arranges the grid anew
  object().SetScale(scale);
  const float along = cell->x * static_cast<float>(perLine - 1);
  // Not centred, the row keeps the left edge of an unscaled first cell: at 0.8 and a width of 76
  // the cell is put at -9.5, and (-9.5 - 38) * 0.8 is -38 again.
  Place(children, {centred ? along / -2 : cell->x / 2 * (1 - 1 / scale), height / 2});
}
