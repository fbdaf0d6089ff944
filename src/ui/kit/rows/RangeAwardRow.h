#pragma once

#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/widgets/Mark.h"

// What a range of places in a ranking is awarded. "GUI/Common/RangeAwardRow" is its look, 760 by 96; one
// award is shown with its name, several side by side:
//
//   <template field="m_row" class="RangeAwardRow"><object use="GUI/Common/RangeAwardRow"/></template>
//
//   row.ShowRange(entry["range"], myRank);
//   row.ShowAwards(entry["Awards"]);  // or one record, with the screen's AwardForm
class RangeAwardRow : public Component {
 public:
  void ShowRange(const Json& range, std::int64_t myRank = 0);  // "start" and "end"
  void ShowPlaces(const Json& range);  // the same, but a single place is "3", not "3~3"
  void ShowAwards(const Json& awards, const AwardForm& form = {});
  CALLS(RangeAwardRow)

  FIELD(Label, m_labRange);
  FIELD(AwardCell, m_single);
  FIELD(Grid, m_gridAwards);
  FIELD(Template, m_awardCell);
  MARK(m_objMine);
};
