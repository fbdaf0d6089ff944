/*
 * Paints the frames and backs of cards and runes out of shapes and colour gradients alone. The end
 * of a frame's name picks a base colour, and most shades are that colour or gold, lightened or
 * darkened. Each painter lays shapes on its pen from back to front, so a later one covers an
 * earlier one and the order of calls matters; Take then yields the bitmap. Zero is the middle of
 * the picture and y grows upwards.
 */
#include "platform/look/StandInFrames.h"

#include "platform/look/LookParts.h"

namespace StandIn {
namespace {

using namespace shape;
using Look::Darker;
using Look::Hex;
using Look::kGold;
using Look::Lighter;

constexpr Vec2 kCard{290, 406};  // the largest card, in units
constexpr float kSharpness = 1.3f;

struct Tint {
  std::string_view name;
  Color color;
};
constexpr Tint kRaces[] = {
    {"10000", Hex(0x8a6a42)},  // contracts
    {"100", Hex(0x6e2430)},    // demon gods
    {"1", Hex(0x4672b0)},      // kingdom
    {"2", Hex(0x4b8c4a)},      // forest
    {"3", Hex(0xb97432)},      // savage
    {"4", Hex(0xa33b36)},      // hell
    {"5", Hex(0x7a4fae)},      // demons
    {"6", Hex(0xc9bc94)},      // gods
    {"97", Hex(0x5c3a78)},     // demon lords
    {"98", Hex(0x3c8890)},     // items
};
constexpr Tint kElements[] = {
    {"1", Hex(0xa8803f)}, {"2", Hex(0x3f7fc0)}, {"3", Hex(0x55a37a)}, {"4", Hex(0xc0512f)}};

// Names are compared whole, so "1" does not match "100". One that is not in the table gets the
// plain line colour instead of an error.
Color ColorOf(std::string_view name, std::span<const Tint> tints) {
  const auto found = std::ranges::find(tints, name, &Tint::name);
  return found == tints.end() ? Look::kLine : found->color;
}

Shape Diamond(Vec2 at, float size) {
  return Polygon({at + Vec2{0, size}, at + Vec2{size, 0}, at + Vec2{0, -size}, at + Vec2{-size, 0}}, 1);
}

// What all card frames have in common.
struct FrameCuts {
  Stencil shade, foot, frame, rim, wideRim, innerRim;

  FrameCuts() {
    const Pen pen(kCard, kSharpness);
    // The outer box ends 144 and 202 from the middle, the opening 132 and 190, which leaves a band
    // 12 wide on all sides.
    const Shape outer = Box(Rect::Around({}, kCard + Vec2{-2, -2}), 17),
                inner = Box(Rect::Around({}, {264, 380}), 8);
    // Both boxes are wider than the opening, whose edge trims them. They meet at -100, so the fade
    // above runs into the dark foot without a gap.
    shade = pen.Cut(Common(inner, Box({-140, -100, 140, -10})));
    foot = pen.Cut(Common(inner, Box({-140, -200, 140, -100})));
    frame = pen.Cut(Without(outer, inner));
    rim = pen.Cut(Hollow(outer, 2.5f));
    wideRim = pen.Cut(Hollow(outer, 4));
    innerRim = pen.Cut(Hollow(Grown(inner, 2), 2));
  }
};

}  // namespace

Bitmap CardFrame(std::string_view name) {
  // "cardFrameL_3E" gives "3E", then evolved and race "3". Without an underscore rfind answers
  // npos, which plus 1 wraps to 0, and the whole name is taken.
  std::string_view race = name.substr(name.rfind('_') + 1);
  const bool evolved = race.ends_with('E');
  if (evolved) race.remove_suffix(1);
  const Color color = ColorOf(race, kRaces);
  const Color metal = evolved ? kGold : Lighter(color, 0.55f);

  // Cut by the first call that gets here, while other threads wait for it, and not destroyed at
  // exit.
  [[clang::no_destroy]] static const FrameCuts cuts;
  Pen pen(kCard, kSharpness);
  // A darkness to write on.
  const Color ink = Darker(color, 0.82f);
  pen.Draw(cuts.shade, {ink.faded(0), ink.faded(0.9f)});
  pen.Draw(cuts.foot, {ink, Darker(color, 0.92f)});
  // The frame itself.
  pen.Draw(cuts.frame, {Lighter(color, 0.2f), Darker(color, 0.5f)});
  pen.Draw(evolved ? cuts.wideRim : cuts.rim, {Lighter(metal, 0.45f), Darker(metal, 0.35f)});
  pen.Draw(cuts.innerRim, {Darker(color, 0.6f), metal});
  // The top left corner gets no stud, since the cost stone has its place there.
  for (const Vec2 corner : {Vec2{133, 191}, Vec2{133, -191}, Vec2{-133, -191}}) {
    const Shape stud = Diamond(corner, evolved ? 13 : 8);
    pen.Draw(stud, {Lighter(metal, 0.5f), Darker(metal, 0.3f)});
    pen.Edge(stud, 1.5f, Darker(color, 0.6f));
  }
  if (evolved) {
    const Shape crest =
        Polygon({{-46, 200}, {-20, 184}, {0, 174}, {20, 184}, {46, 200}, {16, 197}, {0, 203}, {-16, 197}}, 1);
    pen.Draw(crest, {Lighter(kGold, 0.5f), Darker(kGold, 0.25f)});
    pen.Draw(Diamond({0, 189}, 8), {Lighter(color, 0.6f), color});
  }
  const bool onDisplay = name.find("cardShow") != name.npos;
  // The E is gone from race by now, so evolved contracts go without a stone too.
  if (race != "10000" && !onDisplay) {  // a stone for its cost
    const Vec2 at{-112, 170};
    pen.Shadow(Circle(at, 29), {0, -2}, 6, Hex(0, 0.7f));
    pen.Draw(Circle(at, 29), {Lighter(metal, 0.5f), Darker(metal, 0.45f)});
    pen.Draw(Circle(at, 24.5f), {Darker(color, 0.1f), Darker(color, 0.62f)});
    pen.Draw(Common(Circle(at, 22), Circle(at + Vec2{0, 22}, 22)), Hex(0xffffff, 0.13f));
  }
  return pen.Take();
}

Bitmap RuneFrame(std::string_view name) {
  const Color color = ColorOf(name.substr(name.rfind('_') + 1), kElements);
  Pen pen({200, 200}, kSharpness);
  const Shape ring = Circle({}, 96);
  pen.Edge(ring, 15, {Lighter(color, 0.3f), Darker(color, 0.5f)});
  pen.Edge(ring, 3, {Lighter(kGold, 0.5f), Darker(kGold, 0.35f)});
  pen.Edge(Circle({}, 82), 2.5f, {Darker(kGold, 0.4f), Lighter(kGold, 0.3f)});
  for (int i = 0; i < 4; ++i) {
    // The turns of 0, 90, 180 and 270 degrees put a stud at each quarter of the ring. Its tips lie
    // 79 and 99 from the middle, just inside the picture's 100.
    const Shape stud = Turned(Diamond({0, 89}, 10), static_cast<float>(i) * 90);
    pen.Draw(stud, {Lighter(kGold, 0.55f), Darker(kGold, 0.2f)});
    pen.Edge(stud, 1.5f, Darker(color, 0.6f));
  }
  return pen.Take();
}

namespace {
// Radii are shares of size, while the ring's width stays 3: size 60 gives a ring of radius 67.2.
// The slanted star comes first so that the upright one lies over it.
void Compass(Pen& pen, Vec2 at, float size) {
  const auto star = [&](float outer, float inner) { return Star(at, outer * size, inner * size, 4, 1); };
  pen.Edge(Circle(at, 1.12f * size), 3, {Lighter(kGold, 0.4f), Darker(kGold, 0.3f)});
  pen.Draw(Turned(star(0.62f, 0.26f), 45, at), {Lighter(kGold, 0.1f), Darker(kGold, 0.55f)});
  pen.Draw(star(1, 0.36f), {Lighter(kGold, 0.5f), Darker(kGold, 0.3f)});
  pen.Draw(Circle(at, 0.17f * size), {Hex(0x6fa0e0), Hex(0x223a66)});
}
constexpr Color kBackTop = Hex(0x2b3d5c), kBackFoot = Hex(0x141d2e);
}  // namespace

Bitmap RuneBack() {
  Pen pen({200, 200}, kSharpness);
  pen.Draw(Circle({}, 96), {kBackTop, kBackFoot});
  pen.Edge(Circle({}, 96), 4, {Lighter(kGold, 0.4f), Darker(kGold, 0.4f)});
  Compass(pen, {}, 60);
  return pen.Take();
}

Bitmap CardBack() {
  Pen pen(kCard, kSharpness);
  const Shape outer = Box(Rect::Around({}, kCard + Vec2{-2, -2}), 17),
              inner = Box(Rect::Around({}, {256, 372}), 10);
  pen.Draw(outer, {kBackTop, kBackFoot});
  pen.Edge(outer, 3, {Lighter(kGold, 0.4f), Darker(kGold, 0.4f)});
  pen.Edge(inner, 2, kGold.faded(0.7f));
  // Twelve faint rays, 30 degrees apart. They are 260 long, more than the 226 or so to a corner of
  // the inner box, so the box cuts them off and none ends short.
  for (int i = 0; i < 12; ++i) {
    pen.Draw(Common(inner, Turned(Polygon({{0, 0}, {-14, 260}, {14, 260}}), static_cast<float>(i) * 30)),
             kGold.faded(0.08f));
  }
  pen.Glow({}, 110, kGold.faded(0.35f));
  Compass(pen, {}, 66);
  for (const Vec2 corner : {Vec2{112, 170}, Vec2{-112, 170}, Vec2{112, -170}, Vec2{-112, -170}}) {
    pen.Draw(Diamond(corner, 8), {Lighter(kGold, 0.4f), Darker(kGold, 0.3f)});
  }
  return pen.Take();
}

}  // namespace StandIn
