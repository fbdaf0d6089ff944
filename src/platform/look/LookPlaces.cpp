/*
 * Draws small pictures from plain geometry and hands them out as one table of names, drawing
 * functions and sizes. Each function joins, cuts and turns circles, boxes and polygons and lays
 * them on the pen it is given; what comes later covers what came before, so the order of calls is
 * part of the picture. The origin is the middle and y grows upwards. The functions keep nothing
 * between calls.
 */
#include "platform/look/LookParts.h"

// What a city has to offer: places, deeds and feasts, each in a square of 48 by 48 units around the origin.
namespace Look {
namespace {

using namespace shape;

constexpr Vec2 kIcon{48, 48};
constexpr Color kPaper = Hex(0xe4d3ac);
constexpr Color kInk = Hex(0x6e5330);
constexpr Color kStone = Hex(0x93a3bd);
constexpr Color kLight = Hex(0xffdf8e);

void Scroll(Pen& pen) {
  Solid(pen, Box({-12, -16, 12, 16}, 1), kPaper);
  Solid(pen, Both(Box({-16, 11, 16, 18}, 3.5f), Box({-16, -18, 16, -11}, 3.5f)), Hex(0xc9a56a));
  // The lowest line stops at x = 2 instead of 8, like the last line of a paragraph.
  for (float y : {6.f, 0.f, -6.f}) pen.Draw(Box({-8, y - 1, y < 0 ? 2.f : 8.f, y + 1}, 1), kInk);
}
void Calendar(Pen& pen) {
  Solid(pen, Box({-16, -17, 16, 14}, 3), kPaper);
  // The strip is the page drawn one unit smaller and cut off below y = 5, so it keeps the round
  // upper corners and leaves the shaded edge of the page free.
  pen.Draw(Common(Box({-15, -16, 15, 13}, 2), Box({-16, 5, 16, 14})), {Lighter(kRed, 0.2f), kRed});
  Solid(pen, Both(Box({-10, 9, -6, 18}, 2), Box({6, 9, 10, 18}, 2)), kStone, 0.8f);
  pen.Draw(Path({{-7, -5}, {-2, -11}, {7, 0}}, 3.4f), kGreen);
}
void Flag(Pen& pen) {
  Solid(pen, Polygon({{-9, 17}, {6, 14}, {17, 16}, {12, 8}, {17, -1}, {5, -3}, {-9, 0}}, 1), kRed);
  Solid(pen, shape::Line({-11, 17}, {-11, -18}, 3.6f), Hex(0xb98a52), 0.8f);
}
void Lantern(Pen& pen) {
  // The glow goes first to lie behind the lantern; 22 units around y = -2 reach down to -24, just
  // the edge of the square.
  pen.Glow({0, -2}, 22, kLight.faded(0.55f));
  pen.Edge(Circle({0, 13}, 7), 2.4f, kGold);
  Solid(pen, Polygon({{-7, 10}, {7, 10}, {12, -1}, {7, -13}, {-7, -13}, {-12, -1}}, 2), Hex(0xf2a23f));
  pen.Draw(Polygon({{0, 7}, {5, -3}, {0, -9}, {-5, -3}}, 1.5f), {Hex(0xfffbe0), kLight});
  Solid(pen, Both(Box({-9, 9, 9, 13}, 1.5f), Box({-9, -17, 9, -13}, 1.5f)), Hex(0x7a4f34));
}
void Tower(Pen& pen) {
  Solid(pen, Box({-9, -18, 9, 6}, 1), kStone);
  Solid(pen, Polygon({{-13, 5}, {0, 20}, {13, 5}}, 1), Hex(0x7d4f9c));
  pen.Draw(Both(Box({-3, -7, 3, 1}, 3), Box({-4, -18, 4, -11}, 3)), {Hex(0xfff0b0), Hex(0xf0a640)});
}
void Palace(Pen& pen) {
  Solid(pen, Both(Box({-17, -17, -9, 6}), Box({9, -17, 17, 6})), kStone);
  Solid(pen, Both(Polygon({{-19, 5}, {-13, 14}, {-7, 5}}), Polygon({{7, 5}, {13, 14}, {19, 5}})), kBlue);
  // The middle part is one unit wider on each side than the gap between the wings and is drawn
  // after them, so no seam shows.
  Solid(pen, Box({-10, -17, 10, 4}, 1), Lighter(kStone, 0.2f));
  Solid(pen, Polygon({{-12, 3}, {0, 19}, {12, 3}}, 1), kBlue);
  pen.Draw(Box({-4, -17, 4, -5}, 4), {Hex(0xfff0b0), Hex(0xf0a640)});
}
void Ship(Pen& pen) {
  Solid(pen, Polygon({{-3, 19}, {-3, -4}, {-16, -4}}, 1), Hex(0xf0dfbd));
  Solid(pen, Polygon({{1, 15}, {15, -4}, {1, -4}}, 1), Hex(0xd9c79f));
  Solid(pen, Polygon({{-19, -7}, {19, -7}, {12, -17}, {-12, -17}}, 1.5f), Hex(0x9a6238));
}
void Mask(Pen& pen) {
  // The eyes are cut out of the mask instead of painted on it, so whatever lies behind the icon
  // shows through them.
  Shape eyes =
      Both(Turned(Box({-12, -1, -3, 5}, 3), -12, {-7, 2}), Turned(Box({3, -1, 12, 5}, 3), 12, {7, 2}));
  Solid(pen,
        Without(Polygon({{-18, 10}, {0, 6}, {18, 10}, {15, -5}, {6, -9}, {0, -3}, {-6, -9}, {-15, -5}}, 2),
                eyes),
        Hex(0x5f4f86));
}
void Demon(Pen& pen) {
  // Mirrors one horn by the sign of x. The horns are drawn before the head, which then covers
  // their lower ends.
  for (float side : {-1.f, 1.f}) {
    Solid(pen, Polygon({{side * 5, 8}, {side * 17, 19}, {side * 14, 3}}, 1), kPaper);
  }
  Solid(pen, Polygon({{-13, 8}, {0, 11}, {13, 8}, {12, -6}, {0, -18}, {-12, -6}}, 2.5f), Hex(0xa43c48));
  pen.Draw(Both(Polygon({{-9, 3}, {-2, -1}, {-8, -2}}), Polygon({{9, 3}, {2, -1}, {8, -2}})), kLight);
}
void Dice(Pen& pen) {
  Solid(pen, Turned(Box({-13, -13, 13, 13}, 4), 12), Hex(0xe9e2d2), 1.8f);
  for (Vec2 dot : {Vec2{-6, 6}, Vec2{6, 6}, Vec2{0, 0}, Vec2{-6, -6}, Vec2{6, -6}}) {
    // The dots are placed as on an upright die and turned around the origin by the same 12 degrees
    // as the body; change both angles together.
    pen.Draw(Turned(Circle(dot, 2.6f), 12), kRed);
  }
}
void Wave(Pen& pen) {
  // The inner circle lies about 7.6 units off the middle of the outer one, and 7.6 + 10.5 is more
  // than 17, so it breaks through at the right and the ring becomes an open curl.
  Shape curl = Without(Circle({-1, -1}, 17), Circle({6, 2}, 10.5f));
  Solid(pen, Both(Common(curl, Box({-20, -12, 20, 20})), Box({-18, -17, 18, -8}, 4)), Hex(0x4a86c5));
  pen.Draw(Both(Circle({9, 12}, 2.4f), Circle({15, 8}, 1.7f)), Hex(0xdfefff));
}
void Swords(Pen& pen) {
  for (float side : {1.f, -1.f}) {
    Solid(pen, Turned(Polygon({{0, 20}, {2.6f, 16}, {2.6f, -7}, {-2.6f, -7}, {-2.6f, 16}}), side * 42),
          kStone, 1);
    Solid(pen, Turned(Both(Box({-7, -10, 7, -7}, 1), Box({-1.8f, -18, 1.8f, -9}, 1.5f)), side * 42), kGold,
          0.8f);
  }
}
void Fireworks(Pen& pen) {
  pen.Glow({0, 2}, 23, Hex(0xff9f6b, 0.5f));
  for (int i = 0; i < 10; ++i) {
    const float turn = static_cast<float>(i) * 36;
    pen.Draw(Turned(shape::Line({0, 8}, {0, 17}, 2.4f), turn, {0, 1}), i % 2 ? kLight : Hex(0xf37a6a));
    // Odd rays get their dot inside, 4 units from the turning point {0, 1}, and even ones beyond
    // their tip, 19 units from it.
    pen.Draw(Turned(Circle({0, i % 2 ? 5.f : 20.f}, 1.4f), turn, {0, 1}), Hex(0xfff3d0));
  }
}

// What two circles of 20 share when their centres lie 22 apart: 9 units up and down from the
// middle and about 16.7 to each side. Both the open and the closed eye are built on it.
Shape Almond() {
  return Common(Circle({0, -11}, 20), Circle({0, 11}, 20));
}
void Eye(Pen& pen) {
  Solid(pen, Almond(), Hex(0xdfe6ef));
  pen.Draw(Circle({}, 6.5f), {Lighter(kBlue, 0.1f), Hex(0x27466b)});
  pen.Draw(Circle({-2, 2.5f}, 1.8f), Hex(0xffffff));
}
void EyeClosed(Pen& pen) {
  // Of the rim only what lies below y = 0.5 is kept, which leaves the lower lid.
  pen.Draw(Common(Hollow(Almond(), 3), Box({-20, -20, 20, 0.5f})), kTitle);
  for (float x : {-10.f, 0.f, 10.f}) {
    // The lashes spread outwards, from x = 10 to 13, and the middle one is longer.
    pen.Draw(shape::Line({x, x == 0 ? -9.f : -6.f}, {x * 1.3f, x == 0 ? -15.f : -11.f}, 2.6f), kTitle);
  }
}
void Sun(Pen& pen) {
  Solid(pen, shape::Star({}, 19, 12, 10), Hex(0xf2a23f), 1);
  pen.Draw(Circle({}, 10.5f), {Hex(0xfffbe0), kLight});
}
void Moon(Pen& pen) {
  Solid(pen, Without(Circle({}, 16), Circle({8, 5}, 13)), Hex(0xc9d8f0));
}
// The circle reaches 51 of the 52 units between middle and edge, so its radius and the size in the
// table have to change together.
void CastRing(Pen& pen) {
  pen.Draw(Hollow(Circle({}, 51), 6), Hex(0xffffff));
}
void Menu(Pen& pen) {
  Strokes(pen, {{{-12, 9}, {12, 9}}, {{-12, 0}, {12, 0}}, {{-12, -9}, {12, -9}}}, 4);
}

void Compass(Pen& pen) {
  const Shape ring = Hollow(Circle({}, 34), 3);
  pen.Draw(Circle({}, 35), Hex(0x0d1220, 0.55f));
  pen.Draw(ring, {Lighter(kGold, 0.35f), kBronze});
  for (int i = 0; i < 24; ++i) {
    // Marks stand 15 degrees apart, so every sixth falls on a quarter turn: 0, 90, 180 and 270
    // degrees.
    const bool long_ = i % 6 == 0;
    const Shape mark =
        long_ ? Polygon({{0, 38}, {3.4f, 29}, {0, 25}, {-3.4f, 29}}) : shape::Line({0, 30.5f}, {0, 28}, 1.2f);
    pen.Draw(Turned(mark, static_cast<float>(i) * 15), {Lighter(kGold, 0.4f), kGold});
  }
}

// The table of meanings in LookNames.cpp answers with some of these names, such as flag, demon and
// eyeClosed; renaming one here needs the same change there.
constexpr Entry kPictures[] = {
    {"scroll", Scroll, kIcon},
    {"calendar", Calendar, kIcon},
    {"flag", Flag, kIcon},
    {"lantern", Lantern, kIcon},
    {"tower", Tower, kIcon},
    {"palace", Palace, kIcon},
    {"ship", Ship, kIcon},
    {"mask", Mask, kIcon},  // of a thief
    {"demon", Demon, kIcon},
    {"dice", Dice, kIcon},
    {"wave", Wave, kIcon},
    {"swords", Swords, kIcon},
    {"fireworks", Fireworks, kIcon},
    {"eye", Eye, kIcon},
    {"eyeClosed", EyeClosed, kIcon},
    {"menu", Menu, kIcon},
    {"sun", Sun, kIcon},
    {"moon", Moon, kIcon},
    {"compass", Compass, {80, 80}},      // turns around a round button
    {"castRing", CastRing, {104, 104}},  // to be coloured and filled in part
};

}  // namespace

std::span<const Entry> Places() {
  return kPictures;
}

}  // namespace Look
