#pragma once

#include "platform/widgets/Arrange.h"
#include "ui/kit/lists/RowCall.h"

// The rows that a template makes in a grid or table. Those that are there already are used again; what
// another template has made goes.
class GridRows {
 public:
  GridRows(Object& grid, const Template& row);
  Object& Next();
  void End();  // hides what is left over. A list that no longer fills its scroll panel slides back.

 private:
  Object& grid_;
  const Template& template_;
  std::vector<Object*> rows_;
  std::size_t used_ = 0;
};

// Shows a list in a grid or table, a row for each entry. The function gets the row, the entry and its index,
// or as much of that as it takes, and has to set all that a row shows, because rows are used again. They are
// named "000", "001" and so on.
//
//   FillGrid(m_gridCards, m_row, answer["Cards"], &CardRow::Show);
//   FillGrid(m_gridRanks, m_row, ranks, [](RankRow& row, const Rank& rank, int index) { row.Show(index + 1,
//   rank); });
template <class List, class Fill>
void FillGrid(const auto& grid, const auto& row, const List& list, Fill fill) {
  RowCall<decltype(*list.begin()), int> call(std::move(fill));
  GridRows rows((*grid).object(), *row);
  int index = 0;
  for (auto&& entry : list) call(rows.Next(), entry, index++);
  rows.End();
}
