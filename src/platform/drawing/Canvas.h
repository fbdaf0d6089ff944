#pragma once

#include <bit>
#include <functional>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Geometry.h"
#include "platform/drawing/Stroke.h"

// What widgets draw on. A widget says where it is seen and how its pixels are made; the canvas asks for them
// once, at the very size at which they are seen, and from then on has them copied. So edges and letters are
// sharp at any size of the screen, and moving, turning, tinting and fading paint nothing anew.
class Canvas {
 public:
  Canvas();
  ~Canvas();

  // Names everything that some pixels depend on, but for their size and the ink: Key("sprite", id, mirrored).
  class Key {
   public:
    template <class... Parts>
    Key(const Parts&... parts) {
      Add(parts...);
    }
    template <class... Parts>
    void Add(const Parts&... parts) {
      ((hash_ = Mixed(hash_ + 1, Bits(parts))), ...);
    }
    std::uint64_t hash() const { return hash_; }

   private:
    static std::uint64_t Bits(std::string_view text) { return std::hash<std::string_view>()(text); }
    static std::uint64_t Bits(double number) { return std::bit_cast<std::uint64_t>(number); }
    std::uint64_t hash_ = 0;
  };
  struct Ink {
    Color color;
    bool grey = false, additive = false;
    Rect shown{0, 0, 1, 1};  // the part that is seen, as fractions
  };
  // Makes something in a number of pixels. What it gives may be of another size; it is then stretched.
  using Paint = std::function<Bitmap(int width, int height)>;
  // Shows it over `area` of the space `place`.
  template <class LikePaint>
  void Draw(const Transform& place, const Rect& area, Key key, const Ink& ink, const LikePaint& paint) {
    Show(place, area, key, ink, std::cref(paint));
  }

  float pixelsPerUnit() const;

  // How everything after it is seen: behind these rectangles of the world, fading out along their edges.
  struct Clip {
    Rect rect;
    Vec2 softness;
  };
  void SetPanel(std::span<const Clip> clips, float alpha);

  // A frame fills `viewport` (pixels, from the top left), which is `unitsHigh` units high around the world's
  // origin; the rest of the screen is black. Unless it has to be exact, what changes its size is stretched
  // for as long as it does; finished() is then false, and the frame has to be drawn again.
  void Begin(const PixelBox& screen, const Patch& viewport, float unitsHigh, bool exact);
  std::span<const Stroke> End();  // good until the next Begin or Forget
  bool finished() const;
  void Forget();  // all pixels that it kept

 private:
  void Show(const Transform& place, const Rect& area, Key key, const Ink& ink, const Paint& paint);

  struct State;
  std::unique_ptr<State> state_;
};
