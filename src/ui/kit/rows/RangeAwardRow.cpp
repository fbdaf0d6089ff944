/*
 * Fills a ranking row with its range of places and its awards, which are either one named record
 * or a grid.
 */
#include "ui/kit/rows/RangeAwardRow.h"

#include "ui/kit/lists/FillGrid.h"

void RangeAwardRow::ShowRange(const Json& range, std::int64_t myRank) {
  m_labRange->text = fmt::format("{}~{}", range["start"].text(), range["end"].text());
  // Both ends belong to the range. Rank 0, the default, marks no row.
  m_objMine = myRank > 0 && range["start"].integer() <= myRank && myRank <= range["end"].integer();
}

void RangeAwardRow::ShowPlaces(const Json& range) {
  ShowRange(range);
  if (range["start"].text() == range["end"].text()) m_labRange->text = range["start"].text();
}

void RangeAwardRow::ShowAwards(const Json& awards, const AwardForm& form) {
  m_single->object().Show(awards.isObject());
  if (awards.isObject()) m_single->Show(awards, form);
  // A single record leaves the grid an empty value, so it is not shown twice.
  FillGrid(m_gridAwards, m_awardCell, awards.isArray() ? awards : Json(),
           [&](AwardCell& cell, const Json& award) { cell.Show(award, form); });
}
