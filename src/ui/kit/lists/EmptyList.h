#pragma once

#include "platform/widgets/Arrange.h"
#include "ui/kit/widgets/Mark.h"

// On the object of the rows: a list that has not come yet is not known to be empty.
struct ListHasCome : Component {};

// Says so while a list has no row: <object class="EmptyList" use="GUI/Common/EmptyList" rows="m_objGrids"/>
class EmptyList : public Component {
 public:
  SETTING(bool, known, false);  // the rows come one by one, so it is empty from the start

  void LateFrame() override;
  CALLS(EmptyList)

  FIELD(Object, rows);
  MARK(m_word);
};
