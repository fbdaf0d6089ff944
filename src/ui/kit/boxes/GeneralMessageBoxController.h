#pragma once

#include "platform/scene/Task.h"
#include "ui/kit/boxes/GeneralBoxes.h"

// The shortest way to tell the player something: an information box in front of all ordinary ones.
//
//   GeneralMessageBoxController::Pop("ui_Store_Buy_Max");
class GeneralMessageBoxController {
 public:
  // The callback gets 1 from the button and 0 from the back key. The task ends with the box, filled and on
  // its layer, or null when there is no such layout.
  static Task<AlphaBox*> Pop(std::string id, std::vector<std::string> formats = {},
                             Callback<int> callback = {});
  // `text`, when not empty, takes the place of the id's text.
  static Task<AlphaBox*> Pop(std::string id, std::string text, Callback<int> callback = {});

  // For what several may have to say at a time: nothing happens while a box with this message is up, or waits
  // for its turn, or was closed while something loads that still does.
  static void PopOnce(std::string id, std::string text = {}, Callback<int> callback = {});
};
