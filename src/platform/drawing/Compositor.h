#pragma once

#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Stroke.h"

// Draws frames without a graphics card, each over the one before. The screen is cut into tiles, and only
// those are drawn again whose strokes are other ones than last time; what lies behind an opaque one does not
// count.
class Compositor {
 public:
  Compositor(int width, int height);

  // Answers where it has drawn. The strokes lie within the frame, and the first one hides all of it.
  std::vector<PixelBox> Draw(std::span<const Stroke> strokes);
  void Forget();  // the next frame is drawn whole
  Bitmap& frame() { return frame_; }

 private:
  struct Tile {
    std::uint64_t hash = 0;  // of the strokes that can be seen in it
    std::size_t first = 0;   // the hindmost of them
  };
  void Survey(std::span<const Stroke> strokes);
  PixelBox BoxOf(int column, int row) const;
  std::size_t IndexOf(int column, int row) const { return static_cast<std::size_t>(row * columns_ + column); }

  Bitmap frame_;
  int columns_, rows_;
  std::vector<Tile> tiles_, before_;
};
