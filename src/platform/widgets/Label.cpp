/*
 * Lays out a text, paints its letters into bitmaps and gives these to the canvas. Layout() keeps
 * the arrangement, measured in letter heights, together with the key that names it; area, textSize
 * and Draw all go through it, and SettingChanged throws it away. Draw cuts the lines into pieces
 * and passes a painter for each, which calls Paint to stamp the words and then lay a shadow or
 * outline under them.
 */
#include "platform/widgets/Label.h"

#include "platform/drawing/Canvas.h"
#include "platform/drawing/TextLayout.h"
#include "platform/drawing/Typeface.h"
#include "platform/look/Look.h"
#include "platform/widgets/Arrange.h"

namespace {

// Letters reach beyond their line: marks above, tails below, and the effect around them. In letter heights.
constexpr float kMargin = 0.35f;
// From a line's middle down to where its letters stand, so that capitals are centred.
constexpr float kBaseline = 0.357f;

constexpr std::size_t kLinesAPiece = 10;
constexpr float kWidest = 16384;  // pixels; longer lines are squeezed

// The shape of the letters, grown by `radius` pixels and moved, in one colour below them.
void Underlay(Bitmap& letters, float radius, Vec2 offset, Color color) {
  int width = letters.width(), height = letters.height();
  std::vector<std::uint8_t> shape(letters.pixels().size()), grown(shape.size());
  // Only the opacity matters for the shape, and it is in the top eight bits of a pixel.
  std::ranges::transform(letters.pixels(), shape.begin(),
                         [](std::uint32_t pixel) { return std::uint8_t(pixel >> 24); });
  // No pixel further away than this can get any weight, as the offset and the radius together stay
  // within it.
  int reach = static_cast<int>(std::ceil(radius + std::max(std::abs(offset.x), std::abs(offset.y))));
  for (int dy = -reach; dy <= reach; ++dy) {
    for (int dx = -reach; dx <= reach; ++dx) {
      float away = Vec2{static_cast<float>(dx) - offset.x, static_cast<float>(dy) - offset.y}.length();
      // Full weight within the radius, then a fall to nothing over one pixel, which keeps the edge
      // smooth. With a radius of 1, a distance of 1.5 gives 0.5 * 256 = 128.
      auto weight = static_cast<unsigned>(std::clamp(radius + 1 - away, 0.f, 1.f) * 256);
      if (weight == 0) continue;
      for (int y = std::max(0, dy); y < std::min(height, height + dy); ++y) {
        const std::uint8_t* from = shape.data() + std::ptrdiff_t{y - dy} * width;
        std::uint8_t* to = grown.data() + std::ptrdiff_t{y} * width;
        for (int x = std::max(0, dx), end = std::min(width, width + dx); x < end; ++x) {
          // The strongest contribution counts, not the sum; otherwise soft edges would add up to a
          // hard, thick one.
          to[x] = std::max(to[x], static_cast<std::uint8_t>(from[x - dx] * weight >> 8));
        }
      }
    }
  }
  auto opacity = static_cast<std::uint32_t>(std::clamp(color.a, 0.f, 1.f) * 255);
  std::uint32_t rgb = Packed(color);
  for (std::size_t i = 0; i < grown.size(); ++i) {
    std::uint32_t& pixel = letters.pixels()[i];
    std::uint32_t free = 255 - (pixel >> 24);
    if (free == 0 || grown[i] == 0) continue;
    std::uint32_t below = Over(0, rgb, grown[i] * opacity / 255);
    // The colour below fills only what the letter's opacity leaves. Over an opacity of 155, a
    // channel of 255 adds 100, so no channel of the sum runs over into the next.
    for (int shift : {0, 8, 16, 24}) pixel += ((below >> shift & 255) * free + 127) / 255 << shift;
  }
}

bool HasOneColor(const TextLayout& layout, const Typeface& face) {
  // A marked word or a font with colours of its own rules out tinting, which would change those
  // colours as well.
  return std::ranges::all_of(layout.lines(), [&](const TextLayout::Line& line) {
    return std::ranges::all_of(line.runs, [&](const TextLayout::Run& run) {
      return run.color == TextLayout::kOwnColor && !face.IsColored(run.file);
    });
  });
}

float LineStart(TextAlign align, Pivot pivot, float room) {
  // `room` is what the line leaves free. A centred pivot puts half of it on the left, so 40 gives
  // 20. With a room of 1 the result is the bare share, which Layout() uses in its key.
  if (align == TextAlign::Automatic) return room * (FromCentre(pivot).x + 0.5f);
  return align == TextAlign::Left ? 0 : align == TextAlign::Right ? room : room / 2;
}

// Texts mark words by pure colours, which would glare on our ground: each means one of the look's.
std::uint32_t Calm(std::uint32_t marked) {
  switch (marked) {
    case 0xff0000:
    case 0xff2700:
      return Packed(Look::kBad);
    case 0x00ff00:
    case 0x23f80b:
    case 0x31ff00:
      return Packed(Look::kGood);
    case 0xffff00:
    case 0xffff11:
    case 0xfff000:
      return Packed(Look::kGold);
    case 0xff00ff:
      return Packed(Look::Hex(0xc4a3e8));
    default:
      return marked;
  }
}

// Lines from the top of a bitmap on, where a letter height is `unit` pixels.
Bitmap Paint(const Label& label, const TextLayout& layout, std::span<const TextLayout::Line> lines,
             Bitmap made, float unit, std::uint32_t own) {
  const Typeface& face = Typeface::Find(*label.font);
  // Words are drawn at a size that the typeface picks near the wanted one, while the line step and
  // the room keep to `unit`. Line widths therefore count with `letter`, or the alignment would
  // drift.
  const float letter = Typeface::Nearest(unit * layout.letterSize()), room = layout.size().x * unit;
  float top = kMargin * unit;
  for (const TextLayout::Line& line : lines) {
    float left = kMargin * unit + LineStart(label.align, label.pivot, room - line.width * letter);
    float baseline = top + (TextLayout::kLineHeight / 2 + kBaseline) * letter;
    for (const TextLayout::Run& run : line.runs) {
      auto word = face.Draw(run.file, run.text, letter);
      std::optional<std::uint32_t> color;
      // Letters that bring their own colours are stamped without one.
      if (!face.IsColored(run.file)) color = run.color == TextLayout::kOwnColor ? own : Calm(run.color);
      made.Stamp(word->letters, static_cast<int>(std::lround(left + run.x * letter)),
                 static_cast<int>(std::lround(baseline)) - word->baseline, color);
    }
    top += layout.lineStep() * unit;
  }
  // The effect comes after all the words, so that the shadow of one never falls on the letters of
  // another.
  const Color& under = label.effectColor;
  if (label.effect == TextEffect::Shadow)
    Underlay(made, 0.02f * letter, {0, std::max(1.f, 0.06f * letter)}, under);
  if (label.effect == TextEffect::Outline) Underlay(made, std::max(0.7f, 0.07f * letter), {}, under);
  return made;
}

}  // namespace

Label::Label() {
  color = Look::kBody;
}

const TextLayout& Label::Layout() const {
  float letter = object().scale().y;
  bool limited = lineWidth > 0 || maxHeight > 0;
  // The layout is in letter heights, so a new scale matters only when there are limits in units.
  // New fonts always make it stale.
  if (layout_ && fonts_ == Typeface::version() && (!limited || laidOutFor_ == letter)) return *layout_;
  // A scale of 0 would divide by zero, and a mirrored text has a negative one. A lineWidth of 200
  // at a scale of 20 allows 10 letter heights.
  float unit = letter == 0 ? 1 : std::abs(letter);
  TextLayout::Limits limits{lineWidth / unit, maxHeight / unit, maxLines, shrink};
  layout_ = std::make_shared<TextLayout>(*text, *font, marks, limits, lineGap);
  laidOutFor_ = letter;
  fonts_ = Typeface::version();
  // Whatever changes the picture has to be in here or in the key that Draw builds from it, or two
  // different pictures would go by one name. Alignment goes in as its share, so an automatic one
  // with a left pivot equals a plain left.
  key_ = fmt::format("label {} {} {} {} {} {} {} {} {} {:x} {} {} {}", fonts_, *font, limits.width,
                     limits.height, limits.lines, limits.shrink, *marks, *lineGap, LineStart(align, pivot, 1),
                     Packed(effectColor), effectColor->a, static_cast<int>(*effect), *text);
  return *layout_;
}

Vec2 Label::textSize() const {
  Vec2 letters = Layout().size();
  return {letters.x * std::abs(size().x), letters.y * std::abs(size().y)};
}

int Label::lineCount() const {
  return static_cast<int>(Layout().lines().size());
}

Rect Label::area() const {
  // In the object's own space a letter height is 1, so the layout's size serves as it is. The
  // pivot shifts the box so that the object's origin lies at that point of it.
  Vec2 box = Layout().size(), shift = FromCentre(pivot);
  return Rect::Around({-shift.x * box.x, -shift.y * box.y}, box);
}

void Label::SettingChanged() {
  layout_ = nullptr;
  if (auto* table = object().GetAbove<Table>())
    table->RepositionSoon();  // it may need more room now, or less
  Widget::SettingChanged();
}

void Label::Draw(Canvas& canvas) {
  if (text->empty()) return;
  const TextLayout& layout = Layout();
  const std::span lines(layout.lines());
  const Rect box = area();
  float exact = object().world().axis(1).length() * canvas.pixelsPerUnit();  // pixels a letter height
  // Letters of one colour are painted white and tinted while they are copied. That leaves a black effect
  // alone.
  const bool tinted = !grey && (effect == TextEffect::None || Packed(effectColor) == 0) &&
                      HasOneColor(layout, Typeface::Find(*font)) &&
                      std::max({color->r, color->g, color->b}) <= 1;
  // White letters make the key the same for every tint, so a change between such colours needs no
  // other picture.
  const std::uint32_t own = tinted ? 0xffffff : Packed(color);
  const Canvas::Ink ink{tinted ? *color : Color{1, 1, 1, color->a}, grey, additive};
  // A long text is painted in pieces, and only those that are seen.
  for (std::size_t first = 0; first < lines.size(); first += kLinesAPiece) {
    // 25 lines make pieces of 10, 10 and 5.
    const auto piece = lines.subspan(first, std::min(kLinesAPiece, lines.size() - first));
    const float top = box.top - static_cast<float>(first) * layout.lineStep();
    // A piece of n lines has n - 1 steps and then one full line, without the gap that would follow
    // it.
    const float bottom = top - static_cast<float>(piece.size() - 1) * layout.lineStep() -
                         TextLayout::kLineHeight * layout.letterSize();
    // The margin lets neighbouring pieces overlap, so that tails and effects are not cut off
    // between them.
    const Rect drawn{box.left - kMargin, bottom - kMargin, box.right + kMargin, top + kMargin};
    const Canvas::Key key(key_, own, static_cast<double>(first));
    canvas.Draw(object().world(), drawn, key, ink, [&](int width, int height) {
      float across = static_cast<float>(width) / drawn.width(),
            unit = static_cast<float>(height) / drawn.height();
      bool squeezed = std::abs(across / unit - 1) > 0.06f;
      // With 19.6 pixels in the bitmap and 20 on the screen, the letters are painted for 20 and
      // not for an odd size close by.
      if (std::abs(exact / unit - 1) < 0.06f) unit = exact;  // but for rounding, they are the same
      // When the bitmap's proportions are off by more than 6%, it gets the width that suits its
      // height, so that the letters are painted undistorted, up to kWidest.
      if (squeezed) width = static_cast<int>(std::lround(std::min(drawn.width() * unit, kWidest)));
      return Paint(*this, layout, piece, Bitmap(width, height), unit, own);
    });
  }
}

namespace {
std::function<void(Label&)> startHook;
}
void Label::SetStartHook(std::function<void(Label&)> adjust) {
  // There is one hook for all labels, and setting another replaces it. Labels that have already
  // started do not get it.
  startHook = std::move(adjust);
}
void Label::Started() {
  if (startHook) startHook(*this);
}
