/*
 * Shifts the grid by its row's length, then has it lay out its children. Three cells of 40 span
 * 80, so centring moves it 40 to the left.
 */
#include "ui/kit/widgets/GridAutoCenter.h"

#include <algorithm>

void GridAutoCenter::RefreshPosition() {
  auto* grid = object().Get<Grid>();
  if (!grid) return;
  // Taken once, so that repeated calls don't add up their shifts.
  if (!m_vec3Position) m_vec3Position = object().position();
  const auto count = std::ranges::count_if(
      object().children(), [&](const Object* child) { return grid->countHidden || child->shown(); });
  const float length = grid->cell->x * static_cast<float>(std::max<std::ptrdiff_t>(count, 1) - 1);
  const float part = m_ePivot == GridPivot::Left ? 0 : m_ePivot == GridPivot::Right ? 1 : 0.5f;
  object().SetPosition(*m_vec3Position - Vec3(length * part, 0));
  grid->Reposition();
}
