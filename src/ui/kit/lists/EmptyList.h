#pragma once

#include "platform/widgets/Arrange.h"
#include "ui/kit/widgets/Mark.h"

// Says so while a list has no row: <object class="EmptyList" use="GUI/Common/EmptyList" rows="m_objGrids"/>
class EmptyList : public Component {
 public:
  SETTING(bool, known, false);  // the rows come one by one, so it is empty from the start

  // Who fills a list says so, since one that has not come is not known to be empty; nor is one that has been
  // cleared for an answer.
  static void HasCome(Object& rows, bool yes = true);

  void LateFrame() override;
  CALLS(EmptyList)

  FIELD(Object, rows);
  MARK(m_word);
};
