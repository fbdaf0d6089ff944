#pragma once

#include "platform/widgets/Arrange.h"
#include "ui/kit/widgets/Mark.h"

// Says so while a list has no row: <object class="EmptyList" use="GUI/Common/EmptyList" rows="m_objGrids"/>
class EmptyList : public Component {
 public:
  void LateFrame() override;
  CALLS(EmptyList)

  FIELD(Object, rows);
  MARK(m_word);
};
