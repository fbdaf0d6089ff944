#include "platform/drawing/Canvas.h"

#include <SDL.h>

namespace {

constexpr float kMostScreens = 14;  // as many pixels are kept as would fill the screen so many times
constexpr std::size_t kMostRasters = 20000;
constexpr int kLargestSide = 2600;  // of what is made; beyond it, things are stretched
constexpr int kFadeStep = 2;        // pixels of a soft edge that share one opacity

struct DestroyTexture {
  void operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }
};

// Something that was painted for one size, or that will be when it is asked for again in the next frame.
struct Raster {
  int askedWidth, askedHeight;
  std::uint64_t lastUsed;
  bool made = false, opaque = false;
  int width = 0, height = 0;
  std::unique_ptr<SDL_Texture, DestroyTexture> texture = nullptr;  // none: it has one colour all over
  SDL_Color color{};
  std::size_t bytes() const { return texture ? std::size_t{4} * unsigned(width) * unsigned(height) : 0; }
};

int Round(float value) {
  return static_cast<int>(std::lround(std::clamp(value, -1e6f, 1e6f)));
}
Uint8 Byte(float part) {
  return static_cast<Uint8>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f);
}

SDL_Rect Around(Vec2 centre, int width, int height) {
  return {Round(centre.x - static_cast<float>(width) / 2), Round(centre.y - static_cast<float>(height) / 2),
          width, height};
}
SDL_Rect Part(const SDL_Rect& whole, const Rect& fractions) {
  auto along = [](int size, float fraction) { return Round(fraction * static_cast<float>(size)); };
  int left = along(whole.w, fractions.left), top = along(whole.h, 1 - fractions.top);
  return {whole.x + left, whole.y + top, along(whole.w, fractions.right) - left,
          along(whole.h, 1 - fractions.bottom) - top};
}

}  // namespace

struct Canvas::State {
  SDL_Renderer* renderer;
  std::unordered_map<std::string, std::vector<Raster>> rasters;
  std::size_t bytes = 0;
  std::uint64_t frame = 0;
  bool exact = false, finished = true, additive = false;

  Patch viewport;
  float pixelsPerUnit = 1;
  float alpha = 1;
  struct Edge {  // of a panel, in pixels
    float left, top, right, bottom;
    Vec2 softness;
  };
  std::vector<Edge> edges;
  SDL_Rect visible{};
  std::string key;

  Vec2 ToPixels(Vec2 world) const {
    return {viewport.x + viewport.width / 2 + world.x * pixelsPerUnit,
            viewport.y + viewport.height / 2 - world.y * pixelsPerUnit};
  }
  Vec2 Distance(Vec3 distance) const { return {distance.x * pixelsPerUnit, -distance.y * pixelsPerUnit}; }
  Raster& Find(int width, int height, const Ink& ink, const std::function<Bitmap()>& paint);
  Raster Upload(Bitmap bitmap, int width, int height);
  void Copy(Raster& raster, const SDL_Rect& to, const SDL_Rect& seen, float opacity);
  void CopyFading(Raster& raster, const SDL_Rect& to, const SDL_Rect& seen, float opacity);
  void Trim();
};

Canvas::Canvas(SDL_Renderer* renderer) : state_(std::make_unique<State>()) {
  state_->renderer = renderer;
}
Canvas::~Canvas() = default;

void Canvas::Begin(const Patch& viewport, float unitsHigh, bool exact) {
  State& state = *state_;
  ++state.frame;
  state.exact = exact;
  state.finished = true;
  state.viewport = viewport;
  state.pixelsPerUnit = viewport.height / unitsHigh;
  SetPanel({}, 1);
}

void Canvas::End() {
  SDL_RenderSetClipRect(state_->renderer, nullptr);
  state_->Trim();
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

void Canvas::SetPanel(std::vector<Clip> clips, float alpha) {
  State& state = *state_;
  state.alpha = alpha;
  state.edges.clear();
  state.visible = {Round(state.viewport.x), Round(state.viewport.y), Round(state.viewport.width),
                   Round(state.viewport.height)};
  for (const Clip& clip : clips) {
    Vec2 topLeft = state.ToPixels({clip.rect.left, clip.rect.top});
    Vec2 bottomRight = state.ToPixels({clip.rect.right, clip.rect.bottom});
    SDL_Rect rect{Round(topLeft.x), Round(topLeft.y), 0, 0};
    rect.w = Round(bottomRight.x) - rect.x;
    rect.h = Round(bottomRight.y) - rect.y;
    if (!SDL_IntersectRect(&state.visible, &rect, &state.visible)) state.visible = {};
    if (clip.softness == Vec2{}) continue;
    state.edges.push_back(
        {topLeft.x, topLeft.y, bottomRight.x, bottomRight.y, clip.softness * state.pixelsPerUnit});
  }
}

void Canvas::Draw(const Transform& place, const Rect& area, std::string_view key, const Ink& ink,
                  const Paint& paint) {
  State& state = *state_;
  float opacity = state.alpha * ink.color.a;
  if (opacity < 1 / 510.f || state.visible.w <= 0) return;
  Vec2 centre = state.ToPixels(place(area.centre()).xy());
  Vec2 right = state.Distance(place.axis(0) * area.width()),
       down = state.Distance(place.axis(1) * -area.height());
  float width = right.length(), height = down.length();
  if (!(width > 0.2f && height > 0.2f)) return;
  // What lies outside is not even made.
  Vec2 reach{std::abs(right.x) + std::abs(down.x), std::abs(right.y) + std::abs(down.y)};
  SDL_Rect bounds = Around(centre, Round(reach.x) + 2, Round(reach.y) + 2);
  if (!SDL_HasIntersection(&bounds, &state.visible)) return;

  int paintedWidth = std::clamp(Round(width), 1, kLargestSide);
  int paintedHeight = std::clamp(Round(height), 1, kLargestSide);
  bool upright = right.x > 0 && down.y > 0 && std::abs(right.y) < 0.3f && std::abs(down.x) < 0.3f;
  state.key.assign(key);
  auto add = [&](float value) { fmt::format_to(std::back_inserter(state.key), " {:.2f}", value); };
  if (ink.grey) state.key += " grey";
  const auto& [r, g, b, a] = ink.color;
  if (r != 1 || g != 1 || b != 1) add(r), add(g), add(b);
  if (!upright) add(right.x), add(right.y), add(down.x), add(down.y);
  Raster& raster = state.Find(paintedWidth, paintedHeight, ink, [&] {
    Bitmap made = paint(paintedWidth, paintedHeight);
    if (upright) return made;
    return Turned(made, right * (static_cast<float>(paintedWidth) / width),
                  down * (static_cast<float>(paintedHeight) / height));
  });

  SDL_Rect to = upright ? Around(centre, std::max(1, Round(width)), std::max(1, Round(height)))
                        : Around(centre, raster.width, raster.height);
  state.additive = ink.additive;
  SDL_Rect seen = Part(to, ink.shown);
  if (SDL_IntersectRect(&seen, &state.visible, &seen)) state.CopyFading(raster, to, seen, opacity);
}

// What changes its size from frame to frame is stretched, and made anew when it has come to rest.
Raster& Canvas::State::Find(int width, int height, const Ink& ink, const std::function<Bitmap()>& paint) {
  std::vector<Raster>& sizes = rasters[key];
  std::erase_if(sizes, [&](const Raster& raster) { return !raster.made && raster.lastUsed + 1 < frame; });
  auto same = std::ranges::find_if(sizes, [&](const Raster& raster) {
    return raster.askedWidth == width && raster.askedHeight == height;
  });
  bool resting = same != sizes.end() && (same->made || same->lastUsed + 1 == frame);
  if (!resting && !exact) {
    auto near = [](int a, int b) { return a * 2 > b && b * 2 > a; };
    auto other = std::ranges::find_if(sizes, [&](const Raster& raster) {
      return raster.made && raster.lastUsed + 1 >= frame && near(raster.askedWidth, width) &&
             near(raster.askedHeight, height);
    });
    if (other != sizes.end()) {
      finished = false;
      other->lastUsed = frame;
      if (same != sizes.end()) return *other;
      auto index = other - sizes.begin();
      sizes.push_back({width, height, frame});
      return sizes[static_cast<std::size_t>(index)];
    }
  }
  if (same == sizes.end()) same = sizes.insert(same, Raster{width, height, frame});
  if (!same->made) {
    Bitmap bitmap = paint();
    if (ink.grey) bitmap.Grey();
    bitmap.Tint(ink.color);
    *same = Upload(std::move(bitmap), width, height);
    bytes += same->bytes();
  }
  same->lastUsed = frame;
  return *same;
}

Raster Canvas::State::Upload(Bitmap bitmap, int width, int height) {
  Raster raster{width, height, frame, true, false, bitmap.width(), bitmap.height()};
  if (bitmap.empty()) return raster;
  std::vector<std::uint32_t> pixels = bitmap.Straight();
  auto unlike = [&](std::uint32_t pixel) { return pixel != pixels.front(); };
  if (std::ranges::none_of(pixels, unlike)) {
    std::uint32_t one = pixels.front();
    raster.color = {Uint8(one >> 16), Uint8(one >> 8), Uint8(one), Uint8(one >> 24)};
    return raster;
  }
  raster.texture.reset(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                         raster.width, raster.height));
  if (!raster.texture) throw std::runtime_error(fmt::format("no room for a picture: {}", SDL_GetError()));
  SDL_UpdateTexture(raster.texture.get(), nullptr, pixels.data(), raster.width * 4);
  raster.opaque = std::ranges::all_of(pixels, [](std::uint32_t pixel) { return pixel >> 24 == 255; });
  SDL_SetTextureBlendMode(raster.texture.get(), SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(raster.texture.get(), SDL_ScaleModeLinear);
  return raster;
}

// Along soft edges the picture is drawn in narrow strips, each with its own opacity.
void Canvas::State::CopyFading(Raster& raster, const SDL_Rect& to, const SDL_Rect& seen, float opacity) {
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
  if (edges.empty()) return Copy(raster, to, seen, opacity);
  auto columns = cuts(
      seen.x, seen.w, [](auto& e) { return e.left; }, [](auto& e) { return e.right; },
      [](auto& e) { return e.softness.x; });
  auto rows = cuts(
      seen.y, seen.h, [](auto& e) { return e.top; }, [](auto& e) { return e.bottom; },
      [](auto& e) { return e.softness.y; });
  auto fade = [](float inside, float softness) {
    return softness <= 0 ? 1 : std::clamp(inside / softness, 0.f, 1.f);
  };
  for (std::size_t y = 1; y < rows.size(); ++y) {
    for (std::size_t x = 1; x < columns.size(); ++x) {
      SDL_Rect part{columns[x - 1], rows[y - 1], columns[x] - columns[x - 1], rows[y] - rows[y - 1]};
      Vec2 middle{static_cast<float>(part.x) + static_cast<float>(part.w) / 2,
                  static_cast<float>(part.y) + static_cast<float>(part.h) / 2};
      float share = opacity;
      for (const Edge& edge : edges) {
        share *= fade(std::min(middle.x - edge.left, edge.right - middle.x), edge.softness.x) *
                 fade(std::min(middle.y - edge.top, edge.bottom - middle.y), edge.softness.y);
      }
      if (part.w > 0 && part.h > 0 && share > 0) Copy(raster, to, part, share);
    }
  }
}

void Canvas::State::Copy(Raster& raster, const SDL_Rect& to, const SDL_Rect& seen, float opacity) {
  SDL_Texture* texture = raster.texture.get();
  const SDL_BlendMode blend = additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
  if (!texture) {
    if (raster.color.a == 0) return;
    SDL_SetRenderDrawBlendMode(renderer, blend);
    SDL_SetRenderDrawColor(renderer, raster.color.r, raster.color.g, raster.color.b,
                           Byte(static_cast<float>(raster.color.a) / 255 * opacity));
    SDL_RenderFillRect(renderer, &seen);
    return;
  }
  SDL_SetTextureAlphaMod(texture, Byte(opacity));
  SDL_SetTextureBlendMode(texture, raster.opaque && opacity >= 1 && !additive ? SDL_BLENDMODE_NONE : blend);
  if (to.w == raster.width && to.h == raster.height) {
    SDL_Rect from{seen.x - to.x, seen.y - to.y, seen.w, seen.h};
    SDL_RenderCopy(renderer, texture, &from, &seen);
  } else {
    SDL_RenderSetClipRect(renderer, &seen);
    SDL_RenderCopy(renderer, texture, nullptr, &to);
    SDL_RenderSetClipRect(renderer, nullptr);
  }
}

void Canvas::State::Trim() {
  float most = kMostScreens * 4 * viewport.width * viewport.height;
  if (static_cast<float>(bytes) <= most && rasters.size() < kMostRasters) return;
  std::vector<std::uint64_t> ages;
  for (auto& [name, sizes] : rasters) {
    for (Raster& raster : sizes) ages.push_back(raster.lastUsed);
  }
  // The half that was not used for longest goes, but never what was just drawn.
  auto middle = ages.begin() + static_cast<std::ptrdiff_t>(ages.size() / 2);
  std::ranges::nth_element(ages, middle);
  std::uint64_t oldest = std::min(*middle, frame - 1);
  bytes = 0;
  for (auto& [name, sizes] : rasters) {
    std::erase_if(sizes, [&](const Raster& raster) { return raster.lastUsed <= oldest; });
    for (const Raster& raster : sizes) bytes += raster.bytes();
  }
  std::erase_if(rasters, [](const auto& entry) { return entry.second.empty(); });
}
