/*
 * Walks through the touch areas under the pointer, and gives the click to the first one after its
 * own that neither passes clicks on nor scrolls.
 */
#include "ui/kit/lists/ClickThrough.h"

#include "platform/scene/Input.h"
#include "platform/widgets/ScrollPanel.h"

void ClickThrough::OnClick() {
  bool behind = false;
  for (const TouchArea* area : Input::AreasAt(Input::Position())) {
    Object& there = area->object();
    if (&there == &object()) {
      behind = true;
    } else if (behind && !there.Get<ClickThrough>() && !there.Get<Scroller>()) {
      there.Call("OnClick");
      return;
    }
  }
}
