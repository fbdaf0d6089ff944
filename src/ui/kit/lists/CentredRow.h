#pragma once

#include "platform/widgets/Arrange.h"

// A row in the middle of the scroll panel around it. One that is too long for that begins at the panel's left
// edge, so that it is seen from its first cell on.
//
//   <scroll size="740 290" dragScale="1 0"><object field="m_gridGifts" class="CentredRow" cell="200
//   0"/></scroll>
class CentredRow : public Grid {
 public:
  void ShowStart();
  CALLS(CentredRow)

 protected:
  void Arrange(const std::vector<Object*>& children) override;
};
