#pragma once

#include "platform/widgets/Widgets.h"

// Keeps the row of a grid around the place that the layout gives it, or lets it begin or end there:
//
//   <grid class="GridAutoCenter" field="m_pobjStarGrid" cell="40 0"/>
//
//   m_star->Create(&m_pobjStarGrid->object());
//   m_pobjStarGrid->RefreshPosition();
class GridAutoCenter : public Component {
 public:
  enum class GridPivot { Center, Right, Left };
  SETTING(GridPivot, m_ePivot, GridPivot::Center);

  void RefreshPosition();  // after children have come or gone
  CALLS(GridAutoCenter, RefreshPosition)

 private:
  std::optional<Vec3> m_vec3Position;  // the layout's
};
constexpr std::string_view NamesOf(GridAutoCenter::GridPivot) {
  return "center right left";
}
