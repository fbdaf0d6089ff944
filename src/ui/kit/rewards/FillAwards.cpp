/*
 * Fills a grid with award icons through SetData, which leaves their buttons as the layout has
 * them.
 */
#include "ui/kit/rewards/FillAwards.h"

#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/CommonReward.h"

void FillAwards(Grid* grid, Template* cell, const Json& awards) {
  FillGrid(grid, cell, awards, [](CommonReward& icon, const Json& award) { icon.SetData(award, true); });
}
