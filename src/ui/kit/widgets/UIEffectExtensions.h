#pragma once

class Object;

// Greys what the player has done with, such as rewards that were received.
class UIEffectExtensions {
 public:
  // Greys all widgets at and below an object, or gives those that it has greyed their former look back. What
  // somebody else has greyed stays so.
  static void SetGray(Object& root, bool isGray);
};
