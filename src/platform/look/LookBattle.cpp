/*
 * Draws effects, banners and runes around the middle of their pictures and lists them by name in
 * kBattle, which Battle() hands to the lookup. Many effects join their parts into one shape before
 * Shining() draws it, so that the halo follows the whole outline and not the seams. Lens() and
 * Around() make parts for several of them. A table entry's function takes the Pen alone, so the
 * element of a rune is a template argument, and the two banners are wrappers around one function.
 */
#include "platform/look/LookParts.h"

// What battles are shown with. The shapes of effects are white, to be coloured, and what has a direction
// points to the right.
namespace Look {
namespace {

using namespace shape;

// Coordinates count from the middle, so a shape and its halo have 24 or 64 units to each side
// before they are cut off.
constexpr Vec2 kSmall{48, 48}, kLarge{128, 128};
constexpr Color kWhite = Hex(0xffffff), kDim = Hex(0x9a9a9a);

// The shadow has no offset and so surrounds the body evenly. It is grown by a third of the halo
// first, which keeps it strong next to the outline.
void Shining(Pen& pen, const Shape& body, float halo) {
  pen.Shadow(Grown(body, halo / 3), {}, halo, kWhite.faded(0.6f));
  pen.Draw(body, kWhite);
}
Shape Lens(float length, float width) {
  // Two equal circles overlap in the lens. The radius follows from the chord and half the width:
  // length 42 and width 4 give (1764 + 16) / 16 = 111.25, and the centres lie 109.25 above and
  // below, which leaves 2 units on either side of the axis. The width must not be 0.
  const float radius = (length * length + width * width) / (4 * width);
  return Common(Circle({0, radius - width / 2}, radius), Circle({0, width / 2 - radius}, radius));
}
Shape Around(const Shape& part, int times) {
  Shape all = part;
  for (int i = 1; i < times; ++i) {
    // The copies are spread evenly over the full circle: 6 times means steps of 60 degrees. The
    // part itself is the first, so the loop starts at 1.
    all = Both(all, Turned(part, 360.f * static_cast<float>(i) / static_cast<float>(times)));
  }
  return all;
}

void Light(Pen& pen) {
  // The two glows add up to a bright core with a wide, weak rim. 63 stays just inside the half
  // width of 64.
  pen.Glow({}, 63, kWhite);
  pen.Glow({}, 34, kWhite);
}
void Ring(Pen& pen) {
  Shining(pen, Hollow(Circle({}, 55), 2.5f), 5);
}
void Streak(Pen& pen) {
  Shining(pen, Lens(42, 4), 2);
}
void Twinkle(Pen& pen) {
  Shining(pen, Star({}, 20, 4.5f, 4), 3);
}
void Flame(Pen& pen) {
  const Shape body = Both(Circle({0, -8}, 11),
                          Polygon({{-1, 21}, {4, 8}, {10, 13}, {10.5f, -6}, {-11, -7}, {-11, 8}, {-5, 3}}));
  pen.Shadow(body, {}, 3, kWhite.faded(0.7f));
  // The flame is half transparent at its tip and full at its foot.
  pen.Draw(body, {kWhite.faded(0.45f), kWhite});
}
void Splinter(Pen& pen) {
  pen.Draw(Polygon({{22, 0}, {-8, 7}, {-20, 0}, {-8, -7}}), Hex(0xb4b4b4));
  // This covers the upper half of the shape above, which leaves the lower one grey, like a facet
  // in shade.
  pen.Draw(Polygon({{22, 0}, {-8, 7}, {-20, 0}}), kWhite);
}
void Snowflake(Pen& pen) {
  const Shape arm = Both(shape::Line({}, {0, 54}, 4), Path({{-13, 45}, {0, 32}, {13, 45}}, 3.5f));
  Shining(pen, Around(arm, 6), 4);
}
void Bolt(Pen& pen) {
  const Shape main = Path({{10, 58}, {-9, 28}, {8, 20}, {-12, -12}, {7, -18}, {-6, -58}}, 4);
  // The thin branches start at corners of the main path, (8, 20) and (-12, -12), so that they grow
  // out of it.
  Shining(pen, Both(main, Both(Path({{8, 20}, {24, 4}, {20, -10}}, 2), Path({{-12, -12}, {-27, -28}}, 2))),
          5);
}
void Bubble(Pen& pen) {
  pen.Draw(Circle({}, 19), kWhite.faded(0.4f));
  pen.Edge(Circle({}, 19), 3, kWhite);
  pen.Draw(Circle({-7, 7}, 4), kWhite);
}
void Blessing(Pen& pen) {
  Shining(pen, Both(Box({-16, -5, 16, 5}, 2), Box({-5, -16, 5, 16}, 2)), 4);
}
void Drop(Pen& pen) {
  // The lower corners of the triangle lie 12.1 from the circle's centre, practically on its rim of
  // 12, so the sides run into the round without a notch.
  pen.Draw(Both(Circle({0, -8}, 12), Polygon({{0, 22}, {10.5f, -2}, {-10.5f, -2}})), {kWhite, kDim});
}
void Rock(Pen& pen) {
  pen.Draw(Polygon({{-18, -6}, {-10, 15}, {9, 19}, {20, 2}, {11, -17}, {-7, -19}}, 1), {kDim, Hex(0x555555)});
  pen.Draw(Polygon({{-18, -6}, {-10, 15}, {9, 19}, {7, 0}}, 0.5f), {kWhite, kDim});
}
void Chevron(Pen& pen) {
  Shining(pen, Polygon({{14, 0}, {-4, 19}, {-13, 19}, {3, 0}, {-13, -19}, {-4, -19}}), 3);
}
void Slash(Pen& pen) {
  // What the second circle leaves of the first is a crescent. It is 10 units thick in the middle,
  // from 12 to 22, and runs out into points near x = 59 on both sides.
  Shining(pen, Without(Circle({0, -52}, 74), Circle({0, -88}, 100)), 3);
}
void Claw(Pen& pen) {
  // The middle scratch is longer than its neighbours. Comparing with 0 is exact here, as y comes
  // straight from the list.
  for (float y : {-20.f, 0.f, 20.f}) Shining(pen, Moved(Lens(y == 0 ? 118 : 94, 8), {0, y}), 3);
}
void Ward(Pen& pen) {
  // The box gives the flat top and the straight sides, the two circles the point below. They meet
  // at about y = -56, so the box's lower edge at -90 does not show.
  const Shape body = Common(Box({-44, -90, 44, 52}, 8), Common(Circle({-36, 18}, 82), Circle({36, 18}, 82)));
  pen.Draw(body, {kWhite.faded(0.5f), kWhite.faded(0.15f)});
  Shining(pen, Hollow(body, 4), 5);
}
void Sigil(Pen& pen) {
  const Shape triangle = Hollow(Polygon({{0, 48}, {41.5f, -24}, {-41.5f, -24}}), 1.6f);
  const Shape rings = Both(Hollow(Circle({}, 58), 2.2f), Hollow(Circle({}, 49), 1.2f));
  // A triangle and its copy turned by 180 degrees make the six-pointed star. The twelve dots, from
  // 50.5 to 54.5 off the middle, fit between the two rings.
  Shining(pen, Both(Both(rings, Around(Circle({0, 52.5f}, 2), 12)), Around(triangle, 2)), 3);
}
void Swirl(Pen& pen) {
  std::vector<Vec2> points;
  // The radius grows with the angle, from 3 to just under 55, in a little more than two turns. The
  // small step keeps the curve smooth.
  for (float turn = 0; turn < 14; turn += 0.35f) {
    points.push_back(Vec2{std::cos(turn), std::sin(turn)} * (3 + turn * 3.7f));
  }
  Shining(pen, Path(points, 4), 4);
}
void Sight(Pen& pen) {
  // The four lines start 22 units out and cross the ring, so the middle stays free for the target.
  Shining(pen, Both(Hollow(Circle({}, 42), 4), Around(shape::Line({0, 22}, {0, 56}, 4), 4)), 4);
}
void Chain(Pen& pen) {
  for (float x : {-48.f, -24.f, 0.f, 24.f, 48.f}) {
    Solid(pen, Hollow(Box({x - 11, -7, x + 11, 7}, 7), 4), Hex(0xdddddd), 0.8f);
    // The link lies over this ring, while the next ring, drawn later, covers its other end, so
    // they seem to interlock. The last ring has no link, which would reach x = 66 in a picture
    // that ends at 64.
    if (x < 48) Solid(pen, shape::Line({x + 6, 0}, {x + 18, 0}, 4), Hex(0xdddddd), 0.8f);
  }
}

// The left half of the banner that names a spell.
void HalfBanner(Pen& pen, Color color) {
  // The body runs on to x = 60, past the picture's right side at 40. Its end line is cut off
  // there, and the other half can join without a seam.
  const Shape body = Polygon({{-38, 16}, {60, 16}, {60, -16}, {-38, -16}, {-29, 0}});
  pen.Draw(body, {Darker(color, 0.25f), Darker(color, 0.65f)});
  pen.Edge(body, 1.5f, {kTitle, kBronze});
}
void AttackBanner(Pen& pen) {
  HalfBanner(pen, kRed);
}
void DefenceBanner(Pen& pen) {
  HalfBanner(pen, kBlue);
}

// Runes by their element: earth, water, wind and fire.
constexpr Color kElements[] = {Hex(0xb9893f), Hex(0x3f8fd0), Hex(0x4fae86), Hex(0xd2543a)};
Shape ElementSign(int element) {
  switch (element) {
    case 0:
      return Polygon({{-14, -8}, {-4, 12}, {3, -1}, {7, 5}, {14, -8}}, 0.5f);
    case 1:
      return Both(Circle({0, -4}, 8.5f), Polygon({{0, 15}, {7.4f, 0}, {-7.4f, 0}}));
    case 2:
      // One crescent, repeated at steps of 120 degrees.
      return Around(Without(Circle({0, 7}, 7.5f), Circle({-4, 8}, 6.5f)), 3);
    default:
      // The smaller drop is cut out of the flame, so the stone shows through.
      return Without(Both(Circle({0, -4}, 9), Polygon({{2, 15}, {8.5f, -1}, {-9, -3}, {-7, 8}, {-3, 4}})),
                     Both(Circle({0, -8}, 3.5f), Polygon({{0, 0}, {3, -7}, {-3, -7}})));
  }
}
// The element is 0 to 3, an index into kElements, while the names in the table count from 1:
// rune_active_1 is element 0.
template <int element>
void RuneStone(Pen& pen) {
  Solid(pen, Circle({}, 21), Darker(kElements[element], 0.2f));
  pen.Draw(Moved(ElementSign(element), {0, -1.2f}), kShade);
  pen.Draw(ElementSign(element), {kWhite, Lighter(kElements[element], 0.6f)});
}
template <int element>
void RuneRim(Pen& pen) {
  // With a radius of 23 against the stone's 21, the rim frames the stone when both are laid on the
  // same spot.
  pen.Edge(Circle({}, 23), 2.2f, {Lighter(kElements[element], 0.5f), kElements[element]});
}

constexpr Entry kBattle[] = {
    {"fxLight", Light, kLarge},
    {"fxRing", Ring, kLarge},
    {"fxStreak", Streak, kSmall},
    {"fxTwinkle", Twinkle, kSmall},
    {"fxFlame", Flame, kSmall},
    {"fxSplinter", Splinter, kSmall},
    {"fxSnowflake", Snowflake, kLarge},
    {"fxBolt", Bolt, kLarge},
    {"fxBubble", Bubble, kSmall},
    {"fxBlessing", Blessing, kSmall},
    {"fxDrop", Drop, kSmall},
    {"fxRock", Rock, kSmall},
    {"fxChevron", Chevron, kSmall},
    {"fxSlash", Slash, kLarge},
    {"fxClaw", Claw, kLarge},
    {"fxWard", Ward, kLarge},
    {"fxSigil", Sigil, kLarge},
    {"fxSwirl", Swirl, kLarge},
    {"fxSight", Sight, kLarge},
    {"fxChain", Chain, {128, 20}},
    {"bg_gongji", AttackBanner, {80, 34}},  // of the side whose round it is
    {"bg_fangyu", DefenceBanner, {80, 34}},
    {"rune_active_1", RuneStone<0>, kSmall},
    {"rune_active_2", RuneStone<1>, kSmall},
    {"rune_active_3", RuneStone<2>, kSmall},
    {"rune_active_4", RuneStone<3>, kSmall},
    {"rune_progress_1", RuneRim<0>, kSmall},
    {"rune_progress_2", RuneRim<1>, kSmall},
    {"rune_progress_3", RuneRim<2>, kSmall},
    {"rune_progress_4", RuneRim<3>, kSmall},
};

}  // namespace

// The array lasts as long as the program, so the span and the names in it stay valid.
std::span<const Entry> Battle() {
  return kBattle;
}

}  // namespace Look
