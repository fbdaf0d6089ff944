#pragma once

#include "features/tutorial/Dialogue.h"
#include "platform/scene/Callback.h"
#include "platform/values/Json.h"

// The story's talks, line after line in the guide's dialog.
class DialogueShowController {
 public:
  static void Add(const Json& lines);  // of a stage in the table of maps
  static void Add(Dialogue line);
  // Reports 1 after the last line; at once when there is none, or when somebody else is speaking.
  static void Show(Callback<int> shown = {});
  static bool Talking();
};
