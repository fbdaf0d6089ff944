#pragma once

namespace arenaking {

// Marks the windows of the mode. While one of them is on top, the mode's cards, runes and decks take the
// place of the player's own, and in no window above them.
class ModeWindow {
 public:
  virtual ~ModeWindow() = default;
};

}  // namespace arenaking
