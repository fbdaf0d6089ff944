/*
 * Holds and reshapes pixels of 32 bits, alpha on top, then red, green and blue, with the colours
 * multiplied by alpha. Convert bridges to the byte order of Picture and, through its callback,
 * into or out of the multiplied form. Scaled, Sliced and Tiled return new bitmaps and rest on
 * ScaleInto, which weighs source pixels by the taps of MakeTaps, first along each line and then
 * across the lines. Mirror, Grey, Tint and Stamp change a bitmap in place.
 */
#include "platform/drawing/Bitmap.h"

#include <bit>

#include "platform/drawing/Picture.h"

namespace {

// Multiplies all four bytes by factor / 255, rounded, two at a time with 16 bits of room for each.
// Adding 128 and then the upper byte replaces the division: 200 times 128 is 25600, then 25728,
// then 25828, whose upper byte is 100. Even 255 times 255 ends at 65407, so nothing spills into
// the neighbour.
std::uint32_t Times(std::uint32_t pixel, std::uint32_t factor) {  // factor from 0 to 255
  std::uint32_t low = (pixel & 0xff00ff) * factor + 0x800080,
                high = (pixel >> 8 & 0xff00ff) * factor + 0x800080;
  low = (low + (low >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
  high = (high + (high >> 8 & 0xff00ff)) & 0xff00ff00;
  return high | low;
}

std::uint32_t Pack(std::uint32_t a, std::uint32_t r, std::uint32_t g, std::uint32_t b) {
  return a << 24 | r << 16 | g << 8 | b;
}

// Divides the colours by alpha, rounded: 64 at alpha 128 gives 128. The cap holds back colours
// above their alpha, which would spill into the next byte. Alpha 0 leaves early, as it cannot
// divide.
std::uint32_t Straightened(std::uint32_t pixel) {
  const std::uint32_t a = pixel >> 24;
  if (a == 0 || a == 255) return pixel;
  auto part = [&](int shift) { return std::min(255u, ((pixel >> shift & 255) * 255 + a / 2) / a); };
  return Pack(a, part(16), part(8), part(0));
}

// Between a picture's pixels and a bitmap's, in either direction: red and blue change places, and what is not
// opaque goes through `change`.
template <class Change>
void Convert(const void* from, void* to, std::size_t count, Change change) {
  // The shifts below take the first byte in memory for the lowest of the number.
  static_assert(std::endian::native == std::endian::little);
  using Four = std::uint32_t __attribute__((vector_size(16)));
  const auto convert = [&](std::size_t at, std::size_t bytes) {
    Four four{};
    std::memcpy(&four, static_cast<const char*>(from) + at * 4, bytes);
    four = (four & 0xff00ff00) | (four >> 16 & 0xff) | (four & 0xff) << 16;
    // Groups that are fully opaque or all zero skip the callback. In a mixed group it meets opaque
    // pixels as well, so it must leave those as they are.
    if (__builtin_reduce_and(four) >> 24 != 255 && __builtin_reduce_or(four) != 0)
      four = Four{change(four[0]), change(four[1]), change(four[2]), change(four[3])};
    std::memcpy(static_cast<char*>(to) + at * 4, &four, bytes);
  };
  std::size_t at = 0;
  for (; at + 4 <= count; at += 4) convert(at, sizeof(Four));
  if (at < count) convert(at, (count - at) * 4);
}

void Multiply(const unsigned char* rgba, std::uint32_t* to, std::size_t count) {
  Convert(rgba, to, count, [](std::uint32_t pixel) {
    const std::uint32_t a = pixel >> 24;
    // Alpha is kept out of the product and put back afterwards, or it would be multiplied by
    // itself.
    return Times(pixel & 0xffffff, a) | a << 24;
  });
}

// A picture that is read like a bitmap, without a copy of all of it. A row is good until the next is asked
// for.
class PictureRows {
 public:
  explicit PictureRows(const Picture& picture) : picture_(picture), row_(static_cast<std::size_t>(width())) {}
  int width() const { return picture_.width(); }
  int height() const { return picture_.height(); }
  const std::uint32_t* row(int y) const {
    Multiply(picture_.rgba().data() + 4 * row_.size() * static_cast<std::size_t>(y), row_.data(),
             row_.size());
    return row_.data();
  }

 private:
  // Must stay declared above row_, whose size the constructor takes from it. The picture has to
  // outlive this reader.
  const Picture& picture_;
  mutable std::vector<std::uint32_t> row_;
};

// Four channels at a time; the compiler turns it into vector registers.
using Channels = float __attribute__((vector_size(16)));
Channels Spread(std::uint32_t pixel) {
  using Bytes = unsigned char __attribute__((vector_size(4)));
  return __builtin_convertvector(std::bit_cast<Bytes>(pixel), Channels);
}
// The conversion to int cuts off the fraction, so the rounding added before decides. Being below
// 1, it leaves whole values alone.
std::uint32_t Gather(Channels channels, float rounding = 0.5f) {
  using Whole = int __attribute__((vector_size(16)));
  using Bytes = unsigned char __attribute__((vector_size(4)));
  return std::bit_cast<std::uint32_t>(
      __builtin_convertvector(__builtin_convertvector(channels + rounding, Whole), Bytes));
}

// Long soft runs of colour would show steps. Rounding each pixel of a small pattern differently hides them,
// and leaves alone what is no mixture.
constexpr float kRounding[4][4] = {{0.08f, 0.53f, 0.19f, 0.64f},
                                   {0.75f, 0.30f, 0.86f, 0.42f},
                                   {0.25f, 0.70f, 0.14f, 0.58f},
                                   {0.92f, 0.47f, 0.81f, 0.36f}};

// Which pixels of a line make one pixel of the scaled line, and how much each counts.
struct Taps {
  int first = 0;
  std::vector<float> weights;
};

// Gives each target pixel a tent of weights around its centre in the source. Enlarging has a reach
// of 1 and blends two neighbours; shrinking widens it so that no source pixel is passed over. When
// 4 pixels become 2, the first centre is 0.5, with weights 0.25, 0.75, 0.75, 0.25 for pixels -1 to
// 2. The share of -1 goes to pixel 0, and dividing by the sum 2 leaves 0.5, 0.375, 0.125. Both
// limit and count must be above zero.
std::vector<Taps> MakeTaps(float from, float length, int limit, int count) {
  std::vector<Taps> all(static_cast<std::size_t>(count));
  float step = length / static_cast<float>(count);
  float reach = std::max(1.f, step);
  // Taps are held to the pixels the patch touches, so that a slice does not take in colours from
  // further inside its neighbour.
  int lowest = std::clamp(static_cast<int>(std::floor(from)), 0, limit - 1);
  int highest = std::clamp(static_cast<int>(std::ceil(from + length)) - 1, lowest, limit - 1);
  for (int i = 0; i < count; ++i) {
    float centre = from + (static_cast<float>(i) + 0.5f) * step - 0.5f;
    int first = static_cast<int>(std::floor(centre - reach)) + 1,
        last = static_cast<int>(std::ceil(centre + reach)) - 1;
    Taps& taps = all[static_cast<std::size_t>(i)];
    taps.first = std::clamp(first, lowest, highest);
    taps.weights.resize(static_cast<std::size_t>(std::clamp(last, lowest, highest) - taps.first + 1));
    float sum = 0;
    for (int at = first; at <= last; ++at) {
      float weight = std::max(0.f, 1 - std::abs(static_cast<float>(at) - centre) / reach);
      taps.weights[static_cast<std::size_t>(std::clamp(at, lowest, highest) - taps.first)] += weight;
      sum += weight;
    }
    for (float& weight : taps.weights) weight /= sum;
  }
  return all;
}

// Whether each of the rows that the taps read has one colour.
bool IsLevel(const auto& source, const std::vector<Taps>& columns, const std::vector<Taps>& rows) {
  const auto end = [](const std::vector<Taps>& taps) {
    return taps.back().first + static_cast<int>(taps.back().weights.size());
  };
  for (int y = rows.front().first; y < end(rows); ++y) {
    const std::uint32_t *row = source.row(y), *from = row + columns.front().first, *to = row + end(columns);
    if (std::adjacent_find(from, to, std::not_equal_to()) != to) return false;
  }
  return true;
}

void ScaleInto(Bitmap& target, int left, int top, int width, int height, const auto& source,
               const Patch& patch) {
  // Sliced hands over empty pieces when a border is zero or leaves no middle, and MakeTaps would
  // divide by their size.
  if (width <= 0 || height <= 0 || source.width() == 0 || source.height() == 0) return;
  auto columns = MakeTaps(patch.x, patch.width, source.width(), width);
  auto rows = MakeTaps(patch.y, patch.height, source.height(), height);
  // The middle of a frame is the same from left to right, and so is all that follows the rounding's pattern.
  const int whole = width;
  // Four columns hold one whole period of the rounding pattern; the others are copied from them
  // below.
  if (IsLevel(source, columns, rows)) width = std::min(width, static_cast<int>(std::size(kRounding[0])));

  // Each line of the source is squeezed once and kept while rows of the target still need it.
  std::vector<std::vector<Channels>> squeezed(static_cast<std::size_t>(source.height()));
  auto line = [&](int y) -> const std::vector<Channels>& {
    auto& out = squeezed[static_cast<std::size_t>(y)];
    // Empty means not yet computed, since width is above zero here.
    if (!out.empty()) return out;
    out.resize(static_cast<std::size_t>(width));
    const std::uint32_t* from = source.row(y);
    for (std::size_t x = 0; x < out.size(); ++x) {
      Channels sum{};
      const std::uint32_t* at = from + columns[x].first;
      for (float weight : columns[x].weights) sum += Spread(*at++) * weight;
      out[x] = sum;
    }
    return out;
  };
  std::vector<Channels> sums(static_cast<std::size_t>(width));
  int done = 0;
  for (int y = 0; y < height; ++y) {
    const Taps& taps = rows[static_cast<std::size_t>(y)];
    // The first tap never moves back from one row to the next, so the lines before it are done
    // with. The swap gives their memory back, which clear would not.
    for (; done < taps.first; ++done) std::vector<Channels>().swap(squeezed[static_cast<std::size_t>(done)]);
    std::ranges::fill(sums, Channels{});
    int at = taps.first;
    for (float weight : taps.weights) {
      const auto& from = line(at++);
      for (std::size_t x = 0; x < sums.size(); ++x) sums[x] += from[x] * weight;
    }
    std::uint32_t* out = target.row(top + y) + left;
    for (std::size_t x = 0; x < sums.size(); ++x) out[x] = Gather(sums[x], kRounding[y & 3][x & 3]);
    // The finished part doubles each time: from 4 towards 10 it copies 4, then the last 2.
    for (int filled = width; filled < whole; filled *= 2)
      std::copy_n(out, std::min(filled, whole - filled), out + filled);
  }
}

}  // namespace

// The canvas adds a spare row to what it keeps. With room for that, a large one is not copied.
Bitmap::Bitmap(int width, int height) : width_(width), height_(height) {
  pixels_.reserve(Count(width, height + 1) + 4);
  // Fills with zeros, so a new bitmap starts wholly transparent.
  pixels_.resize(Count(width, height));
}

Bitmap::Bitmap(const Picture& picture) : Bitmap(picture.width(), picture.height()) {
  Multiply(picture.rgba().data(), pixels_.data(), pixels_.size());
}

void Bitmap::Mirror() {
  for (int y = 0; y < height_; ++y) std::reverse(row(y), row(y) + width_);
}

void Bitmap::Grey() {
  for (std::uint32_t& pixel : pixels_) {
    // The weights add up to 256, so white stays 255.
    std::uint32_t light = ((pixel >> 16 & 255) * 77 + (pixel >> 8 & 255) * 150 + (pixel & 255) * 29) >> 8;
    pixel = Pack(pixel >> 24, light, light, light);
  }
}

// Here 256 stands for one, and factors end at 4. Colours stop at alpha to keep the multiplied
// form: 100 at alpha 120 with factor 1.5 would be 150 and becomes 120. The opacity of the tint is
// not used.
void Bitmap::Tint(Color color) {
  auto factor = [](float part) {
    return static_cast<std::uint32_t>(std::clamp(part, 0.f, 4.f) * 256 + 0.5f);
  };
  std::uint32_t r = factor(color.r), g = factor(color.g), b = factor(color.b);
  if (r == 256 && g == 256 && b == 256) return;
  for (std::uint32_t& pixel : pixels_) {
    std::uint32_t a = pixel >> 24;
    pixel = Pack(a, std::min(a, (pixel >> 16 & 255) * r >> 8), std::min(a, (pixel >> 8 & 255) * g >> 8),
                 std::min(a, (pixel & 255) * b >> 8));
  }
}

std::uint32_t Packed(Color color) {
  auto byte = [&](float part) { return static_cast<std::uint32_t>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
  return byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
}

// The two shares add up to 255, so no byte can overflow into the next.
std::uint32_t Over(std::uint32_t pixel, std::uint32_t rgb, std::uint32_t cover) {
  return Times(pixel, 255 - cover) + Times(rgb | 0xff000000, cover);
}

// With rgb given, the shape is a stencil of which just the alpha counts; without it, its own
// colours are added as they are, being multiplied already. Positions may be negative, as the loops
// start at the first row and column that fall inside.
void Bitmap::Stamp(const Bitmap& shape, int left, int top, std::optional<std::uint32_t> rgb) {
  for (int y = std::max(0, -top); y < shape.height() && top + y < height_; ++y) {
    const std::uint32_t* from = shape.row(y);
    std::uint32_t* to = row(top + y) + left;
    for (int x = std::max(0, -left); x < shape.width() && left + x < width_; ++x) {
      if (std::uint32_t cover = from[x] >> 24)
        to[x] = rgb ? Over(to[x], *rgb, cover) : Times(to[x], 255 - cover) + from[x];
    }
  }
}

std::vector<std::uint32_t> Bitmap::Straight() const {
  std::vector<std::uint32_t> out = pixels_;
  for (std::uint32_t& pixel : out) pixel = Straightened(pixel);
  return out;
}

std::shared_ptr<const Picture> Bitmap::ToPicture(std::string name) const {
  std::vector<unsigned char> rgba(pixels_.size() * 4);
  Convert(pixels_.data(), rgba.data(), pixels_.size(),
          [](std::uint32_t pixel) { return Straightened(pixel); });
  return std::make_shared<Picture>(width_, height_, std::move(rgba), std::move(name));
}

Bitmap Scaled(const Bitmap& source, const Patch& patch, int width, int height) {
  Bitmap out(width, height);
  ScaleInto(out, 0, 0, width, height, source, patch);
  return out;
}

Bitmap Scaled(const Picture& source, const Patch& patch, int width, int height) {
  // At its own size the picture is just converted, without weights or rounding pattern.
  const bool whole = patch.x == 0 && patch.y == 0 && Vec2{patch.width, patch.height} == source.size();
  if (whole && width == source.width() && height == source.height()) return Bitmap(source);
  Bitmap out(width, height);
  ScaleInto(out, 0, 0, width, height, PictureRows(source), patch);
  return out;
}

Bitmap Sliced(const Bitmap& source, const Rect& borders, float borderScale, int width, int height) {
  // Where one direction of the source and of the target is cut. Borders that leave no middle share the room.
  struct Cuts {
    std::array<float, 4> from;
    std::array<int, 4> to;
  };
  auto cut = [&](float first, float last, int sourceSize, int size) {
    float room = static_cast<float>(size), scale = borderScale;
    // Borders of 20 and 20 in 30 pixels are scaled by 0.75 to 15 each.
    if ((first + last) * scale > room) scale = room / (first + last);
    int start = static_cast<int>(std::lround(first * scale)),
        end = size - static_cast<int>(std::lround(last * scale));
    auto full = static_cast<float>(sourceSize);
    // Rounding can make the borders cross: 5 and 5 in 5 pixels become 2.5 each, both round to 3,
    // and the end moves from 2 up to 3.
    return Cuts{{0, first, full - last, full}, {0, std::min(start, size), std::max(start, end), size}};
  };
  Cuts across = cut(borders.left, borders.right, source.width(), width);
  Cuts down = cut(borders.top, borders.bottom, source.height(), height);
  Bitmap out(width, height);
  for (std::size_t y = 0; y < 3; ++y) {
    for (std::size_t x = 0; x < 3; ++x) {
      Patch patch{across.from[x], down.from[y], across.from[x + 1] - across.from[x],
                  down.from[y + 1] - down.from[y]};
      ScaleInto(out, across.to[x], down.to[y], across.to[x + 1] - across.to[x], down.to[y + 1] - down.to[y],
                source, patch);
    }
  }
  return out;
}

Bitmap Tiled(const Bitmap& source, int tileWidth, int tileHeight, int width, int height) {
  Patch all{0, 0, static_cast<float>(source.width()), static_cast<float>(source.height())};
  // At least one pixel each way, since the loops below divide by the tile's height and step by its
  // width.
  Bitmap tile = Scaled(source, all, std::max(1, tileWidth), std::max(1, tileHeight));
  Bitmap out(width, height);
  for (int y = 0; y < height; ++y) {
    const std::uint32_t* from = tile.row(y % tile.height());
    std::uint32_t* to = out.row(y);
    for (int x = 0; x < width; x += tile.width())
      std::copy_n(from, std::min(tile.width(), width - x), to + x);
  }
  return out;
}
