#pragma once

#include "platform/widgets/Arrange.h"

// A grid that keeps to its room: what is too much for one line wraps, and all cells shrink as far as they
// must. Its object lies in the middle of the room, or, unless it is centred, in the first cell.
//
//   <object field="m_gridAwards" class="FittingGrid" cell="76 76" room="304 90"/>
class FittingGrid : public Grid {
 public:
  SETTING(Vec2, room, {});
  CALLS(FittingGrid)

 protected:
  void Arrange(const std::vector<Object*>& children) override;
};
