#pragma once

#include "core/GameClient.h"
#include "platform/scene/Input.h"
#include "platform/scene/Stage.h"
#include "platform/widgets/Widgets.h"

// For windows that only the testers' panel opens. It shows a moment after it is asked for.
inline void ShowTestersPanel() {
  GameClient::Instance().debug = true;
  Input::Key("`");
}

inline bool TapTestersButton(std::string_view text) {
  for (Object* root : Stage::Roots()) {
    for (Button* button : root->AllBelow<Button>()) {
      if (!button->label() || *button->label()->text != text) continue;
      Input::Tap(button->object());
      return true;
    }
  }
  return false;
}
