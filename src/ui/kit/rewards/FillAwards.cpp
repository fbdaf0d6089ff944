#include "ui/kit/rewards/FillAwards.h"

#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/CommonReward.h"

void FillAwards(Grid* grid, Template* cell, const Json& awards, int room) {
  FillGrid(grid, cell, awards, [](CommonReward& icon, const Json& award) { icon.SetData(award, true); });
  const float scale =
      std::min(1.f, static_cast<float>(room) / std::max(1.f, static_cast<float>(awards.size())));
  grid->object().SetScale({scale, scale, 1});
}
