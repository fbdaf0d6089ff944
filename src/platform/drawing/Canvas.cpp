/*
 * Turns what widgets want shown into a list of strokes for one frame, and keeps the painted pixels
 * between frames. Begin clears the list and sets the scale; Show then works out where a thing lies
 * in pixels, has State::Find look up or paint its raster, and passes the stroke through AddFading
 * and Add. End trims the kept rasters and hands out the list. Strokes point straight at images
 * owned by the rasters, so trimming must spare whatever the current frame used.
 */
#include "platform/drawing/Canvas.h"

#include "platform/look/Look.h"

namespace {

constexpr float kMostScreens = 10;  // as many pixels are kept as would fill the screen so many times
// Counts keys, not sizes. Rasters of a single colour weigh no bytes, so the limit on bytes alone
// would let them pile up.
constexpr std::size_t kMostRasters = 20000;
constexpr std::uint64_t kKeptFrames = 600, kSweepFrames = 60;  // what was not drawn for so long goes, too
constexpr int kLargestSide = 2600;  // of what is made; beyond it, things are stretched
constexpr int kFadeStep = 2;        // pixels of a soft edge that share one opacity

constexpr float kFinest = 16;  // what is turned moves by so many steps a pixel

// Something that was painted for one size, or that will be when it is asked for again in the next frame.
struct Raster {
  // The size that was asked for, by which Find recognises it. The image may differ: paint may give
  // another size, and slanted ones gain a frame.
  int askedWidth, askedHeight;
  std::uint64_t lastUsed;
  // False marks a mere note that this size was asked for; there is nothing to draw from it yet.
  bool made = false;
  std::unique_ptr<Image> image = nullptr;  // none: it has one colour all over
  Color color{};
  std::size_t bytes() const {
    return image ? std::size_t{4} * unsigned(image->width) * unsigned(image->height) : 0;
  }
};

// Halves go away from zero: 2.5 gives 3 and -2.5 gives -3. The clamp keeps huge values within what
// an int can hold, as the cast would otherwise be undefined.
int Round(float value) {
  return static_cast<int>(std::clamp(value + (value < 0 ? -0.5f : 0.5f), -1e7f, 1e7f));
}
Vec2 Fine(Vec2 pixels) {
  return Vec2{static_cast<float>(Round(pixels.x * kFinest)), static_cast<float>(Round(pixels.y * kFinest))} *
         (1 / kFinest);
}
Vec2 Pixel(int x, int y) {
  return {static_cast<float>(x), static_cast<float>(y)};
}
// Not multiplied by the opacity; Blend does that. Red 1, green 0.5, blue 0, opacity 1 give
// 0xffff8000.
std::uint32_t InkOf(Color color) {
  auto byte = [](float part) { return static_cast<std::uint32_t>(Round(std::clamp(part, 0.f, 1.f) * 255)); };
  return byte(color.a) << 24 | byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
}

// Just the left and top are rounded, so the size stays the same wherever the centre lies. Centre
// 10.4 and width 5 give 8 to 13.
PixelBox Around(Vec2 centre, int width, int height) {
  const int left = Round(centre.x - static_cast<float>(width) / 2),
            top = Round(centre.y - static_cast<float>(height) / 2);
  return {left, top, left + width, top + height};
}
// Fractions count upward from the bottom, pixels downward, hence the 1 - top. In a box 40 high at
// 0, a top of 0.25 leaves rows 30 to 40.
PixelBox Part(const PixelBox& whole, const Rect& fractions) {
  auto along = [](int size, float fraction) { return Round(fraction * static_cast<float>(size)); };
  return {whole.left + along(whole.width(), fractions.left),
          whole.top + along(whole.height(), 1 - fractions.top),
          whole.left + along(whole.width(), fractions.right),
          whole.top + along(whole.height(), 1 - fractions.bottom)};
}

// With a clear pixel all around, its edges stay smooth at any angle.
Bitmap Framed(const Bitmap& bitmap) {
  if (bitmap.empty()) return {};
  Bitmap framed(bitmap.width() + 2, bitmap.height() + 2);
  for (int y = 0; y < bitmap.height(); ++y) std::copy_n(bitmap.row(y), bitmap.width(), framed.row(y + 1) + 1);
  return framed;
}

// Finds the stretch between the clear ends of a line and the longest solid run in it, which
// CopyLine passes over and copies. Opacities 0, 128, 255, 255, 128, 0 give seen 1 to 5 and solid 2
// to 4. A clear line gives an empty stretch at its end.
Image::Line Survey(const std::uint32_t* pixels, int width) {
  int from = 0, to = width;
  while (from < to && pixels[from] == 0) ++from;
  while (from < to && pixels[to - 1] == 0) --to;
  Image::Line line{from, from, from, to};
  for (int x = from; x < to; ++x) {
    const int start = x;
    while (x + 4 <= to && (pixels[x] & pixels[x + 1] & pixels[x + 2] & pixels[x + 3]) >> 24 == 255) x += 4;
    while (x < to && pixels[x] >> 24 == 255) ++x;
    if (x - start > line.solidTo - line.solidFrom) line.solidFrom = start, line.solidTo = x;
  }
  return line;
}

// Fills a raster from fresh pixels. If all are equal, just their colour is kept and the image
// stays null. An empty bitmap passes that test as well and becomes one clear pixel.
void Keep(Bitmap bitmap, Raster& raster) {
  static std::uint64_t lastId = 0;
  raster.made = true;
  std::vector<std::uint32_t>& pixels = bitmap.pixels();
  if (std::ranges::all_of(pixels, [&](std::uint32_t pixel) { return pixel == pixels.front(); })) {
    pixels.resize(1);
    // Straight, because the colour goes into the ink, which is multiplied by its opacity later.
    // The lowest byte comes first in memory, so blue is one[0] and red one[2].
    const auto one = std::bit_cast<std::array<std::uint8_t, 4>>(bitmap.Straight().front());
    raster.color = Color::Bytes(one[2], one[1], one[0], one[3]);
    return;
  }
  Image& image = *(raster.image = std::make_unique<Image>());
  image.id = ++lastId;
  image.width = bitmap.width();
  image.height = bitmap.height();
  for (int y = 0; y < image.height; ++y) image.lines.push_back(Survey(bitmap.row(y), image.width));
  image.opaque = std::ranges::all_of(
      image.lines, [&](auto& line) { return line.solidTo - line.solidFrom == image.width; });
  // The sampler mixes each line with the one below and each pixel with its right neighbour, and
  // loads four at once. A spare line and four pixels keep those reads inside the vector at the
  // last line. Reserving first keeps resize from growing the store by more than is needed.
  const std::size_t withSpare = pixels.size() + static_cast<std::size_t>(bitmap.width()) + 4;
  pixels.reserve(withSpare);
  pixels.resize(withSpare);
  image.pixels = std::move(pixels);
}

}  // namespace

struct Canvas::State {
  std::unordered_map<std::uint64_t, std::vector<Raster>> rasters;  // by their key
  std::vector<Stroke> strokes;
  // The sum of Raster::bytes over all rasters; whatever adds or drops rasters has to keep it in
  // step.
  std::size_t bytes = 0;
  std::uint64_t frame = 0;
  bool exact = false, finished = true;

  Patch viewport;
  float pixelsPerUnit = 1;
  float alpha = 1;
  struct Edge {  // of a panel, in pixels
    float left, top, right, bottom;
    Vec2 softness;
  };
  // Soft clips only; hard ones are fully expressed by `visible`.
  std::vector<Edge> edges;
  PixelBox ground, visible;

  // The world's origin lies in the middle of the viewport and its y grows upward. With 800 by 600
  // pixels at 0, 0 and 100 pixels a unit, (1, 2) lands on (500, 100).
  Vec2 ToPixels(Vec2 world) const {
    return {viewport.x + viewport.width / 2 + world.x * pixelsPerUnit,
            viewport.y + viewport.height / 2 - world.y * pixelsPerUnit};
  }
  Vec2 Distance(Vec3 distance) const { return {distance.x * pixelsPerUnit, -distance.y * pixelsPerUnit}; }
  template <class Make>
  Raster& Find(Key key, int width, int height, const Make& paint);
  void Add(Stroke stroke, const PixelBox& seen, Color color);
  void AddFading(const Stroke& stroke, const PixelBox& seen, Color color);
  void Trim();
  void DropUntil(std::uint64_t oldest);  // what was last used in that frame, or before
};

Canvas::Canvas() : state_(std::make_unique<State>()) {}
Canvas::~Canvas() = default;

void Canvas::Begin(const PixelBox& screen, const Patch& viewport, float unitsHigh, bool exact) {
  State& state = *state_;
  ++state.frame;
  state.exact = exact;
  state.finished = true;
  state.viewport = viewport;
  state.pixelsPerUnit = viewport.height / unitsHigh;
  state.ground = screen.intersected({Round(viewport.x), Round(viewport.y), Round(viewport.x + viewport.width),
                                     Round(viewport.y + viewport.height)});
  state.strokes.clear();
  // These go through Add directly, so the panel left over from the last frame neither cuts nor
  // fades them.
  state.Add({}, screen, state.ground == screen ? Look::kGround : Color{0, 0, 0, 1});
  if (state.ground != screen) state.Add({}, state.ground, Look::kGround);
  SetPanel({}, 1);
}

std::span<const Stroke> Canvas::End() {
  state_->Trim();
  return state_->strokes;
}

bool Canvas::finished() const {
  return state_->finished;
}

float Canvas::pixelsPerUnit() const {
  return state_->pixelsPerUnit;
}

void Canvas::Forget() {
  state_->rasters.clear();
  state_->bytes = 0;
}

// Replaces the panel before it rather than narrowing it further: clips are intersected with each
// other, starting from the whole ground.
void Canvas::SetPanel(std::span<const Clip> clips, float alpha) {
  State& state = *state_;
  state.alpha = alpha;
  state.edges.clear();
  state.visible = state.ground;
  for (const Clip& clip : clips) {
    Vec2 topLeft = state.ToPixels({clip.rect.left, clip.rect.top});
    Vec2 bottomRight = state.ToPixels({clip.rect.right, clip.rect.bottom});
    state.visible = state.visible.intersected(
        {Round(topLeft.x), Round(topLeft.y), Round(bottomRight.x), Round(bottomRight.y)});
    if (clip.softness == Vec2{}) continue;
    state.edges.push_back(
        {topLeft.x, topLeft.y, bottomRight.x, bottomRight.y, clip.softness * state.pixelsPerUnit});
  }
}

void Canvas::Show(const Transform& place, const Rect& area, Key key, const Ink& ink, const Paint& paint) {
  State& state = *state_;
  Color color = ink.color.faded(state.alpha);
  // Below half of 1/255 the opacity would round to 0. Written as a negation, the test turns away
  // NaN, too.
  if (!(color.a >= 1 / 510.f) || state.visible.empty()) return;
  Vec2 centre = state.ToPixels(place(area.centre()).xy());
  // The two sides of the area as seen on the screen. The height is negated as the second axis
  // points up; Distance flips y again, so an upright thing gets a positive down.y.
  Vec2 right = state.Distance(place.axis(0) * area.width()),
       down = state.Distance(place.axis(1) * -area.height());
  const float width = right.length(), height = down.length();
  // One infinite or NaN part spoils the whole sum, so a single test covers them all before
  // anything is rounded.
  if (!std::isfinite(width + height + centre.x + centre.y)) return;
  // What is too thin to be seen, or lies outside, is not even made.
  if (std::abs(right.x * down.y - right.y * down.x) <= 0.2f * std::max({width, height, 0.2f})) return;
  // The upright box around the turned area, at least one pixel each way so that thin lines do not
  // vanish. The margin is shared by both sides: 2 adds one pixel on each, enough for the clear
  // frame.
  auto reach = [&](int margin) {
    return Around(centre, std::max(1, Round(std::abs(right.x) + std::abs(down.x))) + margin,
                  std::max(1, Round(std::abs(right.y) + std::abs(down.y))) + margin);
  };
  if (reach(2).intersected(state.visible).empty()) return;

  auto none = [](float a, float b) { return std::abs(a) < 0.3f && std::abs(b) < 0.3f; };
  // Sides may stray by less than 0.3 pixels and still count as straight: 100 pixels turned by 0.1
  // degrees stray by 0.17 and stay level. Right angles are not level, but not slanted either.
  const bool level = none(right.y, down.x), slanted = !level && !none(right.x, down.y);
  // Copying can only darken.
  const bool brightened = std::max({color.r, color.g, color.b}) > 1;
  // Grey and framed pixels differ from the plain ones, so they need keys of their own.
  key.Add(ink.grey + 2 * slanted);
  // InkOf cuts colours off at 1, so a brighter tint is painted into the pixels and becomes part of
  // the key in hundredths. The exchange leaves 1 behind, or the tint would be applied twice.
  if (brightened) {
    for (float* part : {&color.r, &color.g, &color.b}) key.Add(Round(std::exchange(*part, 1.f) * 100));
  }
  const int paintedWidth = std::clamp(Round(width), 1, kLargestSide);
  const int paintedHeight = std::clamp(Round(height), 1, kLargestSide);
  const Raster& raster = state.Find(key, paintedWidth, paintedHeight, [&] {
    Bitmap made = paint(paintedWidth, paintedHeight);
    if (ink.grey) made.Grey();
    if (brightened) made.Tint(ink.color);
    // Keep would reduce a single pixel to a colour without an image, and there would be no frame
    // to smooth its slanted edges. So it is brought to full size before it is framed.
    if (slanted && made.pixels().size() == 1) made = Scaled(made, {0, 0, 1, 1}, paintedWidth, paintedHeight);
    if (slanted) made = Framed(made);
    return made;
  });

  Stroke stroke{.image = raster.image.get(), .additive = ink.additive};
  PixelBox box = reach(0);
  if (slanted) {
    if (!stroke.image) return;  // all is as clear as its frame
    // The image holds two more pixels each way than the area, so the sides grow alike: 100 painted
    // pixels are framed to 102, and a side of 50 becomes 51.
    auto withFrame = [](int size) { return static_cast<float>(size) / static_cast<float>(size - 2); };
    centre = Fine(centre);
    stroke.right = right = Fine(right * withFrame(stroke.image->width));
    stroke.down = down = Fine(down * withFrame(stroke.image->height));
    stroke.corner = centre - (right + down) * 0.5f;
    // Rounding can make thin sides parallel, and the sampler divides by this very determinant.
    if (right.x * down.y == right.y * down.x) return;
    box = reach(2);
  } else {  // upright, mirrored or turned by right angles: on whole pixels
    const Vec2 across = Pixel(box.width(), 0), downward = Pixel(0, box.height());
    auto like = [](Vec2 side, float sign) { return sign < 0 ? side * -1 : side; };
    stroke.right = level ? like(across, right.x) : like(downward, right.y);
    stroke.down = level ? like(downward, down.y) : like(across, down.x);
    // The corner is where the image's own top left lands, which for a mirrored one is the far
    // side. Left 10 and width 20 with right.x negative give (20 + 20) / 2 more, so 30.
    stroke.corner = Pixel(box.left, box.top) + (across + downward - stroke.right - stroke.down) * 0.5f;
  }
  const PixelBox seen = Part(box, ink.shown).intersected(box).intersected(state.visible);
  if (!seen.empty()) state.AddFading(stroke, seen, color * raster.color);
}

// What changes its size from frame to frame is stretched, and made anew when it has come to rest.
template <class Make>
Raster& Canvas::State::Find(Key key, int width, int height, const Make& paint) {
  std::vector<Raster>& sizes = rasters[key.hash()];
  // Notes that were not asked for again in the next frame are stale: the size has moved on.
  std::erase_if(sizes, [&](const Raster& raster) { return !raster.made && raster.lastUsed + 1 < frame; });
  auto same = std::ranges::find_if(sizes, [&](const Raster& raster) {
    return raster.askedWidth == width && raster.askedHeight == height;
  });
  // A size is at rest when it is already made, or was noted in the frame before and is now asked
  // for again.
  bool resting = same != sizes.end() && (same->made || same->lastUsed + 1 == frame);
  if (!resting && !exact) {
    // Less than twice as large or small: 100 can stand in for 51 to 199.
    auto near = [](int a, int b) { return a * 2 > b && b * 2 > a; };
    auto other = std::ranges::find_if(sizes, [&](const Raster& raster) {
      return raster.made && raster.lastUsed + 1 >= frame && near(raster.askedWidth, width) &&
             near(raster.askedHeight, height);
    });
    if (other != sizes.end()) {
      finished = false;
      other->lastUsed = frame;
      if (same != sizes.end()) return *other;
      // push_back may move the rasters and leave `other` dangling, so its index is taken first.
      // Images stay where they are, and so do the strokes' pointers to them.
      auto index = other - sizes.begin();
      sizes.push_back({width, height, frame});
      return sizes[static_cast<std::size_t>(index)];
    }
  }
  if (same == sizes.end()) same = sizes.insert(same, Raster{width, height, frame});
  if (!same->made) {
    Keep(paint(), *same);
    bytes += same->bytes();
  }
  same->lastUsed = frame;
  return *same;
}

// Along soft edges the picture is drawn in narrow strips, each with its own opacity.
void Canvas::State::AddFading(const Stroke& stroke, const PixelBox& seen, Color color) {
  // Gives the sorted borders of the strips along one direction. An edge at 0 with softness 8 cuts
  // at 0, 2, 4, 6 and 8, the last one closing the fade. Borders may repeat; Add drops the empty
  // parts between them.
  auto cuts = [&](int from, int size, auto nearSide, auto farSide, auto softness) {
    std::vector<int> at{from, from + size};
    for (const Edge& edge : edges) {
      float soft = softness(edge);
      auto add = [&](float start) {
        for (float x = start; soft > 0 && x < start + soft + kFadeStep; x += kFadeStep) {
          if (Round(x) > from && Round(x) < from + size) at.push_back(Round(x));
        }
      };
      add(nearSide(edge));
      add(farSide(edge) - soft);
    }
    std::ranges::sort(at);
    return at;
  };
  if (edges.empty()) return Add(stroke, seen, color);
  auto columns = cuts(
      seen.left, seen.width(), [](auto& e) { return e.left; }, [](auto& e) { return e.right; },
      [](auto& e) { return e.softness.x; });
  auto rows = cuts(
      seen.top, seen.height(), [](auto& e) { return e.top; }, [](auto& e) { return e.bottom; },
      [](auto& e) { return e.softness.y; });
  // From 0 at the edge to 1 at the full depth of the softness, taken at a strip's middle: with
  // softness 8, the strip from 2 to 4 gets 3 / 8.
  auto fade = [](float inside, float softness) {
    return softness <= 0 ? 1 : std::clamp(inside / softness, 0.f, 1.f);
  };
  for (std::size_t y = 1; y < rows.size(); ++y) {
    for (std::size_t x = 1; x < columns.size(); ++x) {
      const PixelBox part{columns[x - 1], rows[y - 1], columns[x], rows[y]};
      const Vec2 middle = Pixel(part.left + part.right, part.top + part.bottom) * 0.5f;
      float share = 1;
      for (const Edge& edge : edges) {
        // Shares multiply, so corners fade in both directions and nested soft clips add up.
        share *= fade(std::min(middle.x - edge.left, edge.right - middle.x), edge.softness.x) *
                 fade(std::min(middle.y - edge.top, edge.bottom - middle.y), edge.softness.y);
      }
      Add(stroke, part, color.faded(share));
    }
  }
}

void Canvas::State::Add(Stroke stroke, const PixelBox& seen, Color color) {
  stroke.seen = seen;
  stroke.ink = InkOf(color);
  if (!seen.empty() && stroke.ink >> 24 != 0) strokes.push_back(stroke);
}

void Canvas::State::Trim() {
  // In bytes, four a pixel: a viewport of 1920 by 1080 allows 82,944,000.
  float most = kMostScreens * 4 * viewport.width * viewport.height;
  if (static_cast<float>(bytes) <= most && rasters.size() < kMostRasters) {
    // The first condition also keeps the unsigned subtraction from wrapping around.
    if (frame > kKeptFrames && frame % kSweepFrames == 0) DropUntil(frame - kKeptFrames);
    return;
  }
  // The extra 0 means there is an element to pick even without any rasters.
  std::vector<std::uint64_t> ages{0};
  for (auto& [name, sizes] : rasters) {
    for (Raster& raster : sizes) ages.push_back(raster.lastUsed);
  }
  // The half that was not used for longest goes, but never what was just drawn.
  auto middle = ages.begin() + static_cast<std::ptrdiff_t>(ages.size() / 2);
  std::ranges::nth_element(ages, middle);
  // Stopping at the frame before spares all that this frame's strokes point at, even if the limit
  // is then still exceeded.
  DropUntil(std::min(*middle, frame - 1));
}

void Canvas::State::DropUntil(std::uint64_t oldest) {
  // Counted afresh from what stays, instead of subtracting what goes.
  bytes = 0;
  for (auto& [name, sizes] : rasters) {
    std::erase_if(sizes, [&](const Raster& raster) { return raster.lastUsed <= oldest; });
    for (const Raster& raster : sizes) bytes += raster.bytes();
  }
  std::erase_if(rasters, [](const auto& entry) { return entry.second.empty(); });
}
