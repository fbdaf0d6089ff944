#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Geometry.h"

struct SDL_Renderer;

// What widgets draw on. A widget says where it is seen and how its pixels are made; the canvas asks for them
// once, at the very size at which they are seen, and from then on copies them. So edges and letters are sharp
// at any size of the screen, and a frame in which things only move costs next to nothing.
class Canvas {
 public:
  explicit Canvas(SDL_Renderer* renderer);
  ~Canvas();

  // Makes something in a number of pixels. What it gives may be of another size; it is then stretched.
  using Paint = std::function<Bitmap(int width, int height)>;
  struct Ink {
    Color color;
    bool grey = false, additive = false;
    Rect shown{0, 0, 1, 1};  // the part that is seen, as fractions
  };
  // Shows it over `area` of the space `place`. `key` names everything that the pixels depend on, but for
  // their size and the ink.
  void Draw(const Transform& place, const Rect& area, std::string_view key, const Ink& ink,
            const Paint& paint);

  float pixelsPerUnit() const;

  // How everything after it is seen: behind these rectangles of the world, fading out along their edges.
  struct Clip {
    Rect rect;
    Vec2 softness;
  };
  void SetPanel(std::vector<Clip> clips, float alpha);

  // A frame fills `viewport` (pixels, from the top left), which is `unitsHigh` units high around the world's
  // origin. Unless it has to be exact, what changes its size is stretched for as long as it does; finished()
  // is then false, and the frame has to be drawn again.
  void Begin(const Patch& viewport, float unitsHigh, bool exact);
  void End();
  bool finished() const;
  void Forget();  // all pixels that it kept

 private:
  struct State;
  std::unique_ptr<State> state_;
};
