/*
 * Hands out the rows of a grid one after another, existing ones first, and creates more when they
 * run out. The order is constructor, Next for each entry, then End, which hides the rest and
 * repositions the grid.
 */
#include "ui/kit/lists/FillGrid.h"

#include "platform/scene/Input.h"
#include "platform/widgets/ScrollPanel.h"
#include "ui/kit/lists/EmptyList.h"

GridRows::GridRows(Object& grid, const Template& row) : grid_(grid), template_(row) {
  for (Object* child : grid.children()) {
    if (row.Made(*child)) {
      rows_.push_back(child);
    } else {
      child->DestroyNow();
    }
  }
}

Object& GridRows::Next() {
  if (used_ == rows_.size()) {
    rows_.push_back(&template_.Create(&grid_));
    rows_.back()->SetName(fmt::format("{:03}", used_));
  }
  Object& row = *rows_[used_++];
  row.Show();
  return row;
}

void GridRows::End() {
  // Has to be read before the loop hides the rest: a leftover row that is still shown means that
  // the last list was longer.
  const bool shorter = used_ < rows_.size() && rows_[used_]->shown();
  for (std::size_t i = used_; i < rows_.size(); ++i) rows_[i]->Hide();
  grid_.Call("Reposition");
  EmptyList::HasCome(grid_);
  if (shorter) Input::ShowsOthers(grid_);
  auto* panel = shorter ? grid_.GetAbove<ScrollPanel>() : nullptr;
  if (panel) panel->RestrictWithinBounds(false);
}
