#include "platform/drawing/Blend.h"

#include <bit>

namespace {

// Four pixels at a time; the compiler turns them into vector registers. For arithmetic they are taken apart,
// so that each channel has 16 bits: blue and red in one half, green and opacity in the other.
using Pixels = std::uint32_t __attribute__((vector_size(16)));
using Lanes = std::uint16_t __attribute__((vector_size(16)));
using Numbers = std::int32_t __attribute__((vector_size(16)));
using Pairs = std::uint64_t __attribute__((vector_size(16)));
constexpr int kAtOnce = 4;
constexpr std::uint32_t kPlain = 0xffffffff;  // the ink that changes nothing

struct Halves {
  Lanes low, high;
};
Halves Split(Pixels pixels) {
  return {Lanes(pixels) & 0xff, Lanes(pixels) >> 8};
}
Pixels Join(Halves halves) {
  return Pixels(halves.low | halves.high << 8);
}
Lanes ForBoth(Pixels numbers) {  // one for each pixel, below 65536
  return Lanes(numbers | numbers << 16);
}
Lanes Times(Lanes channels, Lanes factors) {  // factors from 0 to 255
  const Lanes product = channels * factors + 128;
  return (product + (product >> 8)) >> 8;
}
Pixels Times(Pixels pixels, const Halves& factors) {
  const Halves halves = Split(pixels);
  return Join({Times(halves.low, factors.low), Times(halves.high, factors.high)});
}
Pixels Sum(Pixels a, Pixels b) {  // no brighter than white
  using Bytes = std::uint8_t __attribute__((vector_size(16)));
  return Pixels(__builtin_elementwise_add_sat(Bytes(a), Bytes(b)));
}
Pixels Load(const std::uint32_t* from) {
  Pixels pixels;
  std::memcpy(&pixels, from, sizeof pixels);
  return pixels;
}

// The ink as pixels are: its colours multiplied by its opacity.
Pixels Multiplied(std::uint32_t ink) {
  const Lanes opacity = ForBoth(Pixels{} + (ink >> 24));
  return Times(Pixels{} + (ink | 0xff000000), {opacity, opacity});
}

// `next` gives four pixels each time.
template <bool inked, bool additive, class Next>
void BlendLine(std::uint32_t* to, int count, const Halves& ink, Next next) {
  auto over = [&](Pixels behind) {
    Pixels pixels = next();
    if constexpr (inked) pixels = Times(pixels, ink);
    if constexpr (additive) return Sum(pixels, behind);
    const Lanes free = ForBoth(~pixels >> 24);
    return Sum(pixels, Times(behind, {free, free}));
  };
  for (; count >= kAtOnce; count -= kAtOnce, to += kAtOnce) {
    const Pixels result = over(Load(to));
    std::memcpy(to, &result, sizeof result);
  }
  if (count <= 0) return;
  const Pixels result = over(Pixels{to[0], count > 1 ? to[1] : 0, count > 2 ? to[2] : 0, 0});
  to[0] = result[0];
  if (count > 1) to[1] = result[1];
  if (count > 2) to[2] = result[2];
}

bool PixelForPixel(const Stroke& stroke) {
  return stroke.right == Vec2{static_cast<float>(stroke.image->width), 0} &&
         stroke.down == Vec2{0, static_cast<float>(stroke.image->height)};
}

// Reads an image between its pixels, along the lines of the screen. Places in it are 65536ths of a pixel.
class Sampler {
 public:
  explicit Sampler(const Stroke& stroke) : image_(*stroke.image), left_(stroke.seen.left) {
    const auto [right, down] = std::pair(stroke.right, stroke.down);
    const double determinant = double{right.x} * down.y - double{right.y} * down.x;
    auto axis = [&](int size, double across, double downward) {
      Axis made{size * kOne * across / determinant, size * kOne * downward / determinant, 0,
                (size - 1) * kOne};
      made.start =
          (left_ + 0.5 - stroke.corner.x) * made.across + (0.5 - stroke.corner.y) * made.down - kOne / 2;
      return made;
    };
    x_ = axis(image_.width, down.y, -down.x);
    y_ = axis(image_.height, -right.y, right.x);
  }

  // Narrows the pixels `from` up to `to` of a line to those that the image reaches, and answers what gives
  // them.
  auto Line(int line, int& from, int& to) const {
    Narrow(x_, line, from, to);
    Narrow(y_, line, from, to);
    return [this, x = Begin(x_, line, from), y = Begin(y_, line, from)]() mutable {
      return At(x.Next(), y.Next());
    };
  }

  // The same for an image that is stretched but not turned. All of a line lies between the same two of the
  // image, which are therefore mixed only once.
  bool level() const { return x_.down == 0 && y_.across == 0; }
  auto LevelLine(int line, int from, int to) const {
    const int y = Begin(y_, line, from).Next()[0];
    const int one = Begin(x_, line, from).Next()[0] >> 16, other = Begin(x_, line, to).Next()[0] >> 16;
    const std::uint32_t* above = image_.pixels.data() + std::ptrdiff_t{y >> 16} * image_.width;
    const Lanes down = Lanes{} + static_cast<std::uint16_t>(y >> 8 & 255);
    static std::vector<std::uint32_t> mixed;
    mixed.resize(std::max(mixed.size(), static_cast<std::size_t>(image_.width + kAtOnce)));
    for (int x = std::min(one, other); x <= std::max(one, other) + 1; x += kAtOnce) {
      const Pixels four = Join(Between(Split(Load(above + x)), Split(Load(above + image_.width + x)), down));
      std::memcpy(mixed.data() + x, &four, sizeof four);
    }
    return [pixels = mixed.data(), walk = Begin(x_, line, from)]() mutable {
      const Numbers x = walk.Next();
      return Join(Along(pixels, x >> 16, PartOf(x)));
    };
  }

 private:
  static constexpr int kOne = 1 << 16;
  struct Axis {
    double across, down;  // a pixel further on the screen
    double start;         // at the stroke's left edge, in the screen's first line
    int last;
  };
  struct Walk {
    Pixels at, step;  // without a sign: beyond the end of a line they may run over
    Numbers last;
    Numbers Next() {
      const auto now = Numbers(std::exchange(at, at + step));
      return __builtin_elementwise_min(__builtin_elementwise_max(now, Numbers{}), last);
    }
  };

  void Narrow(const Axis& axis, int line, int& from, int& to) const {
    const double start = axis.start + axis.down * line, low = -kOne - start, high = axis.last + kOne - start;
    if (std::abs(axis.across) < 1e-3) {
      if (low > 0 || high < 0) to = from;
      return;
    }
    const auto [first, last] = std::minmax({low / axis.across, high / axis.across});
    from = static_cast<int>(std::clamp<double>(left_ + first + 1, from, to));
    to = static_cast<int>(std::clamp<double>(left_ + last + 1, from, to));
  }
  Walk Begin(const Axis& axis, int line, int from) const {
    const auto step = static_cast<std::uint32_t>(std::llrint(axis.across));
    const auto start = static_cast<std::uint32_t>(std::llrint(axis.start + axis.down * line));
    const Pixels pixels = Pixels{0, 1, 2, 3} + static_cast<std::uint32_t>(from - left_);
    return {start + pixels * step, Pixels{} + step * kAtOnce, Numbers{} + axis.last};
  }

  static Halves Between(const Halves& a, const Halves& b, Lanes part) {  // part: 256ths
    auto mix = [&](Lanes first, Lanes second) { return ((first << 8) + (second - first) * part + 128) >> 8; };
    return {mix(a.low, b.low), mix(a.high, b.high)};
  }
  static Lanes PartOf(Numbers place) { return ForBoth(Pixels(place >> 8 & 255)); }
  // Between each of four pixels and its right neighbour.
  static Halves Along(const std::uint32_t* pixels, Numbers index, Lanes part) {
    auto two = [&](int i) {
      std::uint64_t pair;
      std::memcpy(&pair, pixels + index[i], sizeof pair);
      return pair;
    };
    const auto first = Pixels(Pairs{two(0), two(1)}), second = Pixels(Pairs{two(2), two(3)});
    return Between(Split(__builtin_shufflevector(first, second, 0, 2, 4, 6)),
                   Split(__builtin_shufflevector(first, second, 1, 3, 5, 7)), part);
  }
  Pixels At(Numbers x, Numbers y) const {
    const Numbers index = (y >> 16) * image_.width + (x >> 16);
    const std::uint32_t* pixels = image_.pixels.data();
    return Join(
        Between(Along(pixels, index, PartOf(x)), Along(pixels + image_.width, index, PartOf(x)), PartOf(y)));
  }

  const Image& image_;
  int left_;
  Axis x_, y_;
};

// What is clear is passed over, and what is solid is only copied.
template <bool inked, bool additive>
void CopyLine(const Stroke& stroke, int y, int left, int right, const Halves& ink, Bitmap& frame) {
  const int x = static_cast<int>(stroke.corner.x), index = y - static_cast<int>(stroke.corner.y);
  const Image::Line& line = stroke.image->lines[static_cast<std::size_t>(index)];
  const std::uint32_t* pixels = stroke.image->pixels.data() + std::ptrdiff_t{index} * stroke.image->width;
  auto within = [&](int at) { return std::clamp(x + at, left, right); };
  auto blend = [&](int from, int to) {
    BlendLine<inked, additive>(frame.row(y) + from, to - from, ink, [at = pixels + (from - x)]() mutable {
      return Load(std::exchange(at, at + kAtOnce));
    });
  };
  if (inked || additive) return blend(within(line.seenFrom), within(line.seenTo));
  const int from = within(line.solidFrom), to = within(line.solidTo);
  blend(within(line.seenFrom), from);
  std::copy_n(pixels + (from - x), to - from, frame.row(y) + from);
  blend(to, within(line.seenTo));
}

template <bool inked, bool additive>
void BlendAs(const Stroke& stroke, const PixelBox& part, Bitmap& frame) {
  const Pixels color = Multiplied(stroke.ink);
  const Halves ink = Split(color);
  if (!stroke.image) {
    for (int y = part.top; y < part.bottom; ++y)
      BlendLine<false, additive>(frame.row(y) + part.left, part.width(), ink, [color] { return color; });
  } else if (PixelForPixel(stroke)) {
    for (int y = part.top; y < part.bottom; ++y)
      CopyLine<inked, additive>(stroke, y, part.left, part.right, ink, frame);
  } else if (const Sampler sampler(stroke); sampler.level()) {
    for (int y = part.top; y < part.bottom; ++y)
      BlendLine<inked, additive>(frame.row(y) + part.left, part.width(), ink,
                                 sampler.LevelLine(y, part.left, part.right));
  } else {
    for (int y = part.top; y < part.bottom; ++y) {
      int from = part.left, to = part.right;
      auto next = sampler.Line(y, from, to);
      BlendLine<inked, additive>(frame.row(y) + from, to - from, ink, next);
    }
  }
}

}  // namespace

bool Hides(const Stroke& stroke) {
  if (stroke.additive || stroke.ink >> 24 != 255) return false;
  return !stroke.image || stroke.image->opaque;  // a slanted one has a clear frame
}

void Blend(const Stroke& stroke, const PixelBox& part, Bitmap& frame) {
  if (!stroke.image && Hides(stroke)) {
    for (int y = part.top; y < part.bottom; ++y)
      std::fill_n(frame.row(y) + part.left, part.width(), stroke.ink);
  } else if (stroke.additive) {
    BlendAs<true, true>(stroke, part, frame);
  } else if (stroke.ink == kPlain) {
    BlendAs<false, false>(stroke, part, frame);
  } else {
    BlendAs<true, false>(stroke, part, frame);
  }
}
