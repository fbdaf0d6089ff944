/*
 * Paints the pictures of the user interface from code: Draw looks a name up in one table, which
 * gives a function, a size and a border, and lets that function paint with a fresh pen. Zero is
 * the middle of a picture and y goes up; boxes are given as left, bottom, right, top, and of two
 * colours the first is the upper one. What is drawn later covers what came before, so the order of
 * the calls in a function matters. Surface, Pushable, Solid and Frame hold what several pictures
 * have in common. A new picture needs its function and an entry in the table.
 */
#include "platform/Look.h"

#include "platform/Pen.h"

// The pictures of the look, each a few shapes. Sizes are in units; icons are 48 by 48.

namespace Look {
namespace {

using namespace shape;

constexpr Color kShade = Hex(0x000000, 0.45f);
constexpr Color kShine = Hex(0xffffff, 0.10f);
constexpr Color kInk = Hex(0x2a1c0c);  // on gold
constexpr Color kSilver = Hex(0xc9d3df);

Color Lighter(Color c, float by) { return {c.r + (1 - c.r) * by, c.g + (1 - c.g) * by, c.b + (1 - c.b) * by, c.a}; }
Color Darker(Color c, float by) { return {c.r * (1 - by), c.g * (1 - by), c.b * (1 - by), c.a}; }

// Surfaces ------------------------------------------------------------------------------------------------------------

void Window(Pen& pen) {
  // Sits 2 above the middle, which leaves 5 of the 98 units free at the top and 9 at the bottom,
  // where the shadow falls.
  Shape body = Box(Rect::Around({0, 2}, {84, 84}), 12);
  pen.Shadow(body, {0, -3}, 6, Hex(0, 0.55f));
  pen.Draw(body, {Lighter(kWindow, 0.04f), kWindow});
  pen.Edge(body, 1.5f, {kGold, Darker(kGold, 0.35f)});
  // An edge runs inward from its outline, so shrinking by the 1.5 of the gold line puts the dark
  // one right beside it.
  pen.Edge(Grown(body, -1.5f), 1, kShade);
  pen.Edge(Grown(body, -4), 1, kGold.faded(0.22f));
}

void Surface(Pen& pen, Color color, Color line, float radius) {
  // Measured from the picture and 1 unit off each side, so that entries of different sizes can use
  // it: 40 by 40 gives a body of 38 by 38.
  Shape body = Box(Rect::Around({}, {pen.bounds().width() - 2, pen.bounds().height() - 2}), radius);
  pen.Draw(body, {Lighter(color, 0.05f), color});
  pen.Edge(body, 1, line);
}
void Panel(Pen& pen) { Surface(pen, kPanel, kLine.faded(0.7f), 8); }
void Raised(Pen& pen) { Surface(pen, kRaised, kLine, 8); }
void Row(Pen& pen) { Surface(pen, Lighter(kPanel, 0.03f), kLine.faded(0.5f), 6); }
void RowSelected(Pen& pen) { Surface(pen, Hex(0x3c3a35), kGold, 6); }

void Inset(Pen& pen) {
  Shape body = Box(Rect::Around({}, {pen.bounds().width() - 2, pen.bounds().height() - 2}), 6);
  pen.Draw(body, {Darker(kGround, 0.3f), Lighter(kGround, 0.03f)});
  pen.Edge(body, 1, {Hex(0, 0.6f), kLine.faded(0.55f)});
}

void Popup(Pen& pen) {
  Shape body = Box(Rect::Around({0, 2}, {52, 50}), 8);
  pen.Shadow(body, {0, -3}, 6, Hex(0, 0.6f));
  pen.Draw(body, {Lighter(kRaised, 0.05f), kPanel});
  pen.Edge(body, 1, kGold.faded(0.6f));
}

void Header(Pen& pen) {
  Shape body = Box(Rect::Around({}, {94, 38}), 8);
  pen.Draw(body, {Hex(0x37455a), Hex(0x263244)});
  pen.Edge(body, 1, {kGold.faded(0.7f), kGold.faded(0.25f)});
}

void Plate(Pen& pen) { pen.Draw(Box(Rect::Around({}, {30, 30}), 8), Hex(0x060a10, 0.62f)); }
// The box is far larger than the 8 by 8 picture, so its edges fall outside and the colour is even
// up to the rim, however far it is stretched.
void Mask(Pen& pen) { pen.Draw(Box(Rect::Around({}, {99, 99})), Hex(0x05080d, 0.72f)); }
void White(Pen& pen) { pen.Draw(Box(Rect::Around({}, {99, 99})), Hex(0xffffff)); }

void Line(Pen& pen) {
  for (int i = 0; i < 60; ++i) {
    // Sixty squares 2 wide, with their middles from -59 to 59, fill the width of 120 without gaps.
    // The part is 59/60 for the two beside the middle and 1/60 for the outermost, so the line
    // fades towards both ends.
    float x = static_cast<float>(i) * 2 - 59, part = 1 - std::abs(x) / 60;
    pen.Draw(Box(Rect::Around({x, 0}, {2, 2})), kGold.faded(part * 0.7f));
  }
}

void SoftShadow(Pen& pen) { pen.Shadow(Box(Rect::Around({}, {36, 36}), 10), {}, 12, Hex(0, 0.7f)); }
void Glow(Pen& pen) { pen.Glow({}, 48, Hex(0xffe6a8, 0.75f)); }

void Selection(Pen& pen) {
  Shape body = Box(Rect::Around({}, {40, 40}), 8);
  pen.Shadow(body, {}, 5, kGold.faded(0.5f));
  // The negated distance turns the shrunken shape inside out, which clears the shadow from the
  // middle. This must come before the edge, which is 2.5 wide and so covers the cut 2 units in.
  pen.Keep([=](Vec2 p) { return -Grown(body, -2)(p); });
  pen.Edge(body, 2.5f, {Lighter(kGold, 0.4f), kGold});
}

// Controls ------------------------------------------------------------------------------------------------------------

void Pushable(Pen& pen, Color color, Color line) {
  Rect room = pen.bounds();
  // Leaves 2 units at the sides, 1 at the top and 4 at the bottom, where the dark copy and the
  // shadow stick out. In the 48 by 48 of a button the body becomes 44 wide and 43 high.
  Shape body = Box({room.left + 2, room.bottom + 4, room.right - 2, room.top - 1}, 9);
  pen.Shadow(body, {0, -2}, 2, Hex(0, 0.6f));
  pen.Draw(Moved(body, {0, -1.5f}), Darker(color, 0.5f));
  pen.Draw(body, {Lighter(color, 0.12f), Darker(color, 0.16f)});
  pen.Edge(body, 1.2f, {Lighter(line, 0.15f), Darker(line, 0.2f)});
  // Starts where the 1.2 wide line ends. The lower colour is the same white without opacity, so
  // the shine fades out downwards without turning grey.
  pen.Edge(Grown(body, -1.2f), 1, {kShine, Hex(0xffffff, 0)});
}
void Button(Pen& pen) { Pushable(pen, kBronze, kGold); }
void ButtonSecondary(Pen& pen) { Pushable(pen, Hex(0x3a4a61), Hex(0x71839c)); }
void ButtonDanger(Pen& pen) { Pushable(pen, Hex(0x8f3832), Hex(0xd98277)); }
void ButtonGood(Pen& pen) { Pushable(pen, Hex(0x3f7547), Hex(0x93c794)); }

void RoundButton(Pen& pen) {
  Shape body = Circle({0, 1}, 20);
  pen.Shadow(body, {0, -2}, 2.5f, Hex(0, 0.6f));
  pen.Draw(body, {Hex(0x43546d), Hex(0x28354a)});
  pen.Edge(body, 1.5f, {kGold, Darker(kGold, 0.3f)});
}
void Strokes(Pen& pen, std::vector<std::vector<Vec2>> paths, float width = 4) {
  // All shades come before all strokes; in a single loop the shade of the second path would darken
  // the first where they cross, as in Close and Plus.
  for (auto& path : paths) pen.Draw(Moved(Path(path, width), {0, -1}), kShade);
  for (auto& path : paths) pen.Draw(Path(path, width), {Lighter(kTitle, 0.3f), kTitle});
}
void Close(Pen& pen) {
  RoundButton(pen);
  // The strokes cross at (0, 1), the middle of the round button, and not at the zero of the
  // picture.
  Strokes(pen, {{{-6.5f, 7.5f}, {6.5f, -5.5f}}, {{6.5f, 7.5f}, {-6.5f, -5.5f}}}, 3.6f);
}
void Back(Pen& pen) {
  RoundButton(pen);
  Strokes(pen, {{{3, 9}, {-5, 1}, {3, -7}}}, 3.8f);
}
void Arrow(Pen& pen) { Strokes(pen, {{{-5, 13}, {8, 0}, {-5, -13}}}, 5.5f); }
void PopupArrow(Pen& pen) { pen.Draw(Polygon({{-6, 3}, {6, 3}, {0, -4}}, 1), kTitle); }

void Tab(Pen& pen, Color top, Color bottom, Color line) {
  Rect room = pen.bounds();
  // Reaches 12 below the picture, more than the radius of 9, so the lower corners and the lower
  // edge are cut off and the tab stands flush on what is under it.
  Shape body = Box({room.left + 1, room.bottom - 12, room.right - 1, room.top - 1}, 9);
  pen.Draw(body, {top, bottom});
  pen.Edge(body, 1.2f, line);
}
void TabNormal(Pen& pen) { Tab(pen, Hex(0x273346), Hex(0x1d2736), kLine.faded(0.8f)); }
void TabSelected(Pen& pen) {
  Tab(pen, Hex(0x8f6630), Hex(0x4d3c27), kGold);
  pen.Draw(Box(Rect::Around({0, -19}, {80, 2})), kGold);
}

void Bar(Pen& pen) {
  Shape body = Box(Rect::Around({}, {38, 14}), 7);
  pen.Draw(body, {Hex(0x070a0f), Hex(0x141b26)});
  pen.Edge(body, 1, {Hex(0, 0.8f), kLine.faded(0.8f)});
}
void Fill(Pen& pen, Color color) {
  // One unit smaller on each side than the body of Bar, with a radius smaller by one too, so that
  // it fits inside with an even rim. The radius is half the height, which makes the ends half
  // circles.
  Shape body = Box(Rect::Around({}, {36, 12}), 6);
  pen.Draw(body, {Lighter(color, 0.18f), Darker(color, 0.22f)});
  pen.Draw(Common(body, Box({-15, 1.5f, 15, 4}, 1.2f)), Hex(0xffffff, 0.22f));
}
void BarFill(Pen& pen) { Fill(pen, kGold); }
void BarGreen(Pen& pen) { Fill(pen, kGreen); }
void BarRed(Pen& pen) { Fill(pen, kRed); }
void BarBlue(Pen& pen) { Fill(pen, kBlue); }

void Input(Pen& pen) {
  Inset(pen);
  pen.Draw(Box({-14, -18.6f, 14, -17.4f}), kGold.faded(0.35f));
}
void CheckBox(Pen& pen) {
  Shape body = Box(Rect::Around({}, {30, 30}), 7);
  pen.Draw(body, {Darker(kGround, 0.3f), kWindow});
  pen.Edge(body, 1.5f, {kLine, Lighter(kLine, 0.2f)});
}
void Check(Pen& pen) {
  Shape mark = Path({{-8, 0}, {-2.5f, -6}, {8.5f, 7}}, 4.2f);
  pen.Draw(Moved(mark, {0, -1}), kShade);
  pen.Draw(mark, {Lighter(kGold, 0.45f), kGold});
}
void SliderThumb(Pen& pen) {
  Shape body = Circle({0, 1}, 13);
  pen.Shadow(body, {0, -2}, 2.5f, Hex(0, 0.6f));
  pen.Draw(body, {Lighter(kGold, 0.45f), Darker(kGold, 0.15f)});
  pen.Edge(body, 1.2f, {Lighter(kGold, 0.7f), kBronze});
  pen.Draw(Circle({0, 1}, 4), Darker(kBronze, 0.2f));
}
void ScrollBar(Pen& pen) { pen.Draw(Box(Rect::Around({}, {10, 30}), 5), Hex(0x05080d, 0.55f)); }
void ScrollThumb(Pen& pen) {
  Shape body = Box(Rect::Around({}, {8, 28}), 4);
  pen.Draw(body, {Lighter(kLine, 0.25f), kLine});
}

// Icons ---------------------------------------------------------------------------------------------------------------

void Solid(Pen& pen, const Shape& body, Color color, float line = 1.4f) {
  pen.Shadow(body, {0, -1.5f}, 2, Hex(0, 0.55f));
  pen.Draw(body, {Lighter(color, 0.28f), Darker(color, 0.18f)});
  pen.Edge(body, line, {Lighter(color, 0.55f), Darker(color, 0.45f)});
}

void Lock(Pen& pen) {
  // The inner box is 4 narrower on each side and reaches lower than the outer one, so the bow is
  // open at the bottom. The gold body comes second, because it has to hide the ends of the bow
  // below 4.
  Solid(pen, Without(Box({-9, -4, 9, 19}, 9), Box({-5, -10, 5, 15}, 5)), kSilver);
  Solid(pen, Box({-14, -17, 14, 4}, 4), kGold);
  pen.Draw(Both(Circle({0, -4.5f}, 3), Box({-1.4f, -12, 1.4f, -5}, 1)), kInk);
}
// The qualified name is needed for the shape: inside this namespace a plain Star finds the drawing
// function. The same goes for Line.
void Star(Pen& pen) { Solid(pen, shape::Star({0, -1}, 19, 9, 5, 1.5f), Hex(0xf0bf4e)); }
void StarEmpty(Pen& pen) {
  Shape body = shape::Star({0, -1}, 19, 9, 5, 1.5f);
  pen.Draw(body, Hex(0x05080d, 0.55f));
  pen.Edge(body, 1.5f, kLine);
}
void Coin(Pen& pen) {
  Solid(pen, Circle({}, 18), Hex(0xe9b64a), 1.6f);
  pen.Edge(Circle({}, 14), 1.3f, {Hex(0x8d5f1c), Hex(0xffe09a)});
  pen.Draw(Polygon({{0, 8}, {6, 0}, {0, -8}, {-6, 0}}, 1), {Hex(0xb07a26), Hex(0x8d5f1c)});
}
// The facets are only white and black of low opacity over the body, so a gem of another colour
// needs nothing but that colour. Their corners stay within the outline, which leaves the edge
// visible all around.
void Facets(Pen& pen, Color color) {
  Shape body = Polygon({{-10, 14}, {10, 14}, {18, 5}, {0, -17}, {-18, 5}}, 1);
  Solid(pen, body, color);
  pen.Draw(Polygon({{-6, 5}, {6, 5}, {0, -15}}), Hex(0xffffff, 0.24f));
  pen.Draw(Polygon({{-10, 13}, {-6, 5}, {-16, 5}}), Hex(0xffffff, 0.34f));
  pen.Draw(Polygon({{10, 13}, {6, 5}, {0, 13}}), Hex(0xffffff, 0.20f));
  pen.Draw(Polygon({{16, 5}, {6, 5}, {1, -15}}), Hex(0, 0.16f));
}
void Gem(Pen& pen) { Facets(pen, Hex(0x4f9be0)); }
void Crystal(Pen& pen) {
  Solid(pen, Polygon({{0, 19}, {9, 9}, {9, -9}, {0, -19}, {-9, -9}, {-9, 9}}, 1), Hex(0x9a6fd6));
  pen.Draw(Polygon({{0, 18}, {-8, 9}, {-8, -9}, {-2, -4}, {-2, 8}}), Hex(0xffffff, 0.28f));
}
void Energy(Pen& pen) {
  Solid(pen, Polygon({{5, 19}, {-12, -3}, {-2, -3}, {-6, -19}, {12, 4}, {2, 4}}, 1), Hex(0x63c977));
}
void Shard(Pen& pen) {
  Solid(pen, Polygon({{-4, 18}, {8, 9}, {13, -8}, {2, -18}, {-12, -9}, {-9, 6}}, 1), Hex(0x56b7b2));
  pen.Draw(Polygon({{-4, 17}, {-2, 2}, {-9, 5}}), Hex(0xffffff, 0.35f));
  pen.Draw(Polygon({{-2, 2}, {12, -8}, {2, -17}}), Hex(0, 0.18f));
}
void Mail(Pen& pen) {
  Solid(pen, Box({-18, -13, 18, 13}, 3), Hex(0xe4d3ac));
  pen.Draw(Path({{-16, 10.5f}, {0, -2}, {16, 10.5f}}, 2), Hex(0x8a6d3f));
}
void Badge(Pen& pen) {
  Solid(pen, Circle({}, 10), Hex(0xd9483c));
  pen.Draw(Circle({-3, 4}, 2.5f), Hex(0xffffff, 0.45f));
}
void Tick(Pen& pen) {
  Shape mark = Path({{-12, 0}, {-3.5f, -9}, {13, 11}}, 6);
  Solid(pen, mark, kGreen);
}
void Cross(Pen& pen) { Solid(pen, Both(shape::Line({-11, 11}, {11, -11}, 6), shape::Line({11, 11}, {-11, -11}, 6)), kRed); }
Shape Ring(Vec2 centre, float radius, float width) { return Hollow(Circle(centre, radius), width); }
void Question(Pen& pen) {
  Solid(pen, Circle({}, 18), Hex(0x3f5470));
  // The polygon leaves out the lower left quarter of the ring, so the hook runs from the left over
  // the top to the bottom, where the short line and the dot go on.
  Shape hook = Common(Ring({0, 4}, 8, 3.6f), Polygon({{-10, 4}, {-10, 14}, {10, 14}, {10, -5}, {0, -5}, {0, 4}}));
  pen.Draw(Both(Both(hook, shape::Line({0, -2}, {0, -3.5f}, 3.6f)), Circle({0, -9.5f}, 2.3f)), kTitle);
}
void Info(Pen& pen) {
  Solid(pen, Circle({}, 18), Hex(0x3f5470));
  pen.Draw(Both(shape::Line({0, 2}, {0, -9}, 4), Circle({0, 9}, 2.6f)), kTitle);
}
void Warning(Pen& pen) {
  Solid(pen, Polygon({{0, 15}, {16, -13}, {-16, -13}}, 3), Hex(0xe0a23c));
  pen.Draw(Both(shape::Line({0, 6}, {0, -3}, 4), Circle({0, -9}, 2.3f)), kInk);
}
void Heart(Pen& pen) {
  Shape lobes = Both(Circle({-7.5f, 5}, 8.6f), Circle({7.5f, 5}, 8.6f));
  // The corners at 14.3 lie 8.4 from the middle of their lobe, just inside its radius of 8.6, so
  // the straight sides leave the round ones without a step. Moving or resizing a lobe means moving
  // these corners too.
  Solid(pen, Both(lobes, Polygon({{-14.3f, 0}, {0, 8}, {14.3f, 0}, {0, -16}}, 1)), Hex(0xd95757));
}
void Sword(Pen& pen) {
  // Blade and guard are laid out upright, meeting at y = -6, and then turned by the same angle
  // about the same point; a change to only one of the turns would pull them apart.
  Shape blade = Turned(Polygon({{0, 21}, {3.4f, 16}, {3.4f, -6}, {-3.4f, -6}, {-3.4f, 16}}, 0.4f), -45, {});
  Shape guard = Turned(Both(Box({-8.5f, -9.5f, 8.5f, -6}, 1.5f), Box({-1.8f, -17, 1.8f, -8}, 1)), -45, {});
  Solid(pen, blade, kSilver);
  Solid(pen, guard, kGold);
}
void Shield(Pen& pen) {
  // Above -1 the box gives straight sides. Below, the two circles overlap in a lens whose half
  // width is 25 - 11 = 14 at y = 1, the same as the box, so the sides go on smoothly. The lens
  // would end in a point near -21.4; the circle in the next line rounds that off at -18.
  Shape body = Common(Box({-14, -30, 14, 16}, 3), Both(Box({-14, -1, 14, 16}), Common(Circle({-11, 1}, 25), Circle({11, 1}, 25))));
  Solid(pen, Common(body, Circle({0, 3}, 21)), Hex(0x5680ad), 2);
  pen.Draw(Common(Grown(body, -3), Box({-1.2f, -20, 1.2f, 14})), Hex(0xffffff, 0.28f));
  pen.Draw(Common(Grown(body, -3), Box({-14, 2, 14, 4.4f})), Hex(0xffffff, 0.28f));
}
void Clock(Pen& pen) {
  Solid(pen, Circle({}, 17), Hex(0xdfd3b8), 2.4f);
  pen.Draw(Path({{0, 10}, {0, 0}, {7, -4}}, 2.8f), kInk);
}
void Plus(Pen& pen) { Strokes(pen, {{{-9, 0}, {9, 0}}, {{0, -9}, {0, 9}}}, 5); }
void Minus(Pen& pen) { Strokes(pen, {{{-9, 0}, {9, 0}}}, 5); }
void Gift(Pen& pen) {
  Solid(pen, Box({-14, -17, 14, 4}, 2), Hex(0xa8443f));
  Solid(pen, Box({-17, 2, 17, 9}, 2), Hex(0xbd5048));
  pen.Draw(Box({-3, -16, 3, 8}), {Lighter(kGold, 0.3f), kGold});
  Solid(pen, Both(Ring({-6, 13}, 6, 3), Ring({6, 13}, 6, 3)), kGold, 0.8f);
}
void Chest(Pen& pen) {
  Solid(pen, Box({-18, -14, 18, 14}, 6), Hex(0x8a5a30), 1.8f);
  pen.Draw(Box({-17, -1, 17, 2}), kGold);
  pen.Draw(Both(Box({-12, -13, -9, 13}), Box({9, -13, 12, 13})), kGold.faded(0.8f));
  Solid(pen, Box({-4, -6, 4, 4}, 1.5f), kGold);
}
void Trophy(Pen& pen) {
  // Drawn first, so that the cup, 10 wide to each side, covers the middle of the ring and only its
  // sides remain as handles.
  Solid(pen, Ring({0, 9}, 15, 3), kGold, 0.8f);
  Solid(pen, Both(Common(Box({-10, -30, 10, 17}, 2), Circle({0, 11}, 13.5f)), Both(Box({-2, -12, 2, 2}), Box({-9, -17, 9, -11}, 1.5f))), kGold);
}
void Person(Pen& pen, Vec2 at, float size, Color color) {
  // The upper part of a circle makes the shoulders, cut off 14 sizes below the given point. They
  // end 2 sizes below it, exactly where the head begins: for Player, with size 1.2 at height 2,
  // that is -0.4. The box is 20 wide to each side whatever the size, so a size above about 1.5
  // would have its shoulders clipped.
  Shape body = Common(Circle(at + Vec2{0, -15 * size}, 13 * size), Box({at.x - 20, at.y - 14 * size, at.x + 20, at.y}));
  Solid(pen, body, color);
  Solid(pen, Circle(at + Vec2{0, 5 * size}, 7 * size), color);
}
void Player(Pen& pen) { Person(pen, {0, 2}, 1.2f, Hex(0x9db2cc)); }
void Friends(Pen& pen) {
  // The farther one comes first, smaller and darker, and is partly covered by the nearer.
  Person(pen, {9, 3}, 0.9f, Hex(0x6f87a5));
  Person(pen, {-5, 1}, 1.1f, Hex(0xa9bdd5));
}
void Chat(Pen& pen) {
  Solid(pen, Both(Box({-18, -8, 18, 15}, 7), Polygon({{-11, -6}, {0, -6}, {-11, -17}}, 0.6f)), Hex(0xb4c3d6));
  for (float x : {-8.f, 0.f, 8.f}) pen.Draw(Circle({x, 3.5f}, 2.3f), Hex(0x33435a));
}
void Settings(Pen& pen) {
  Shape gear = Circle({}, 13);
  // A bar reaches 18 both ways through the middle and so makes two teeth; turns of 0, 45, 90 and
  // 135 degrees make eight. The hole is cut after the loop, as each bar would fill it again.
  for (int i = 0; i < 4; ++i) gear = Both(gear, Turned(Box({-3.6f, -18, 3.6f, 18}, 1.6f), static_cast<float>(i) * 45));
  Solid(pen, Without(gear, Circle({}, 5.5f)), kSilver);
}
void Search(Pen& pen) {
  Solid(pen, Both(Ring({-4, 4}, 13, 4), shape::Line({6, -6}, {15, -15}, 5.5f)), kSilver);
}
void Refresh(Pen& pen) {
  // The wedge opens the ring at the upper right, from about 9 to 66 degrees, and the arrow head
  // sits on the upper end of that gap.
  Shape arc = Without(Ring({}, 15, 4.4f), Polygon({{0, 0}, {24, 4}, {24, 22}, {10, 22}}));
  Solid(pen, Both(arc, Polygon({{3, 20}, {13, 13}, {3, 6}}, 0.6f)), kSilver, 0.8f);
}
void Play(Pen& pen) { Solid(pen, Polygon({{-9, 14}, {15, 0}, {-9, -14}}, 2), kGold); }
void Pause(Pen& pen) { Solid(pen, Both(Box({-12, -14, -3.5f, 14}, 2), Box({3.5f, -14, 12, 14}, 2)), kGold); }
void Skip(Pen& pen) {
  Solid(pen, Both(Polygon({{-15, 12}, {-1, 0}, {-15, -12}}, 1.5f), Polygon({{1, 12}, {15, 0}, {1, -12}}, 1.5f)), kGold);
}
void Crown(Pen& pen) {
  Solid(pen, Polygon({{-16, 10}, {-8, 1}, {0, 15}, {8, 1}, {16, 10}, {13, -12}, {-13, -12}}, 1.5f), kGold);
  pen.Draw(Both(Circle({0, -6}, 2.5f), Both(Circle({-7, -6}, 1.8f), Circle({7, -6}, 1.8f))), kRed);
}
void Bag(Pen& pen) {
  Solid(pen, Ring({0, 9}, 9, 3), Hex(0x8a6540), 0.8f);
  Solid(pen, Box({-16, -17, 16, 9}, 7), Hex(0xa57a4c));
  Solid(pen, Box({-4.5f, -7, 4.5f, 1}, 1.5f), kGold);
}
void Book(Pen& pen) {
  Solid(pen, Box({-15, -17, 15, 17}, 3), Hex(0x6b4f8f), 1.6f);
  pen.Draw(Box({-10.5f, -16, -8.5f, 16}), Hex(0, 0.3f));
  Solid(pen, shape::Star({2.5f, 1}, 8, 3.4f, 4), kGold, 0.6f);
}
void Cards(Pen& pen) {
  // The card turned by 18 is drawn first and lies behind the one turned by -4. Both turn about a
  // point near their lower end, so they spread like a hand of cards; the star below repeats the
  // turn of the front card to stay in its place.
  for (float turn : {18.f, -4.f}) {
    Shape card = Turned(Box({-10, -15, 10, 15}, 2.5f), turn, {0, -14});
    Solid(pen, card, turn > 0 ? Hex(0x4a6284) : Hex(0x7a4f9a));
  }
  pen.Draw(Turned(shape::Star({0, 0}, 7, 3, 4), -4, {0, -14}), kTitle);
}
void Map(Pen& pen) {
  Solid(pen, Polygon({{-17, 10}, {-6, 14}, {6, 10}, {17, 14}, {17, -10}, {6, -14}, {-6, -10}, {-17, -14}}, 1), Hex(0xd9c799));
  pen.Draw(Both(shape::Line({-6, 12}, {-6, -9}, 1), shape::Line({6, 9}, {6, -12}, 1)), Hex(0x8a6d3f, 0.6f));
  pen.Draw(Both(shape::Line({8, 5}, {13, 0}, 2.4f), shape::Line({13, 5}, {8, 0}, 2.4f)), kRed);
  pen.Draw(Path({{-13, -5}, {-6, 1}, {1, -2}, {7, 1}}, 1.6f), Hex(0x6e5330));
}
void Sound(Pen& pen) {
  Solid(pen, Polygon({{-16, 5}, {-9, 5}, {0, 13}, {0, -13}, {-9, -5}, {-16, -5}}, 1), kSilver);
  Shape right = Box({3, -12, 22, 12});
  // Two rings around the same middle are cut down to the wedge on the right, beginning at x = 3,
  // so that only short arcs remain as waves beside the speaker.
  pen.Draw(Common(Both(Ring({0, 0}, 9, 2.6f), Ring({0, 0}, 16, 2.6f)), Common(right, Polygon({{0, 0}, {22, 16}, {22, -16}}))), kSilver);
}
void Fire(Pen& pen) {
  Solid(pen, Polygon({{1, 20}, {9, 6}, {14, -4}, {9, -15}, {0, -18}, {-9, -15}, {-14, -5}, {-9, 5}, {-6, 1}}, 1.5f), Hex(0xd96b35));
  pen.Draw(Polygon({{0, 4}, {6, -6}, {4, -13}, {-4, -13}, {-6, -6}}, 1.5f), {Hex(0xffe08a), Hex(0xf5a742)});
}

// Frames --------------------------------------------------------------------------------------------------------------

void Frame(Pen& pen, const Shape& outer, float width) {
  pen.Shadow(outer, {0, -1.5f}, 3, Hex(0, 0.6f));
  // Clears the shadow from the opening, so that what is framed can show through. The cut lies half
  // way into the band, at 2.5 of 5 units for a card, and the band drawn next hides it; cutting
  // after the band would take away its inner half.
  pen.Keep([=](Vec2 p) { return -Grown(outer, -width / 2)(p); });
  pen.Edge(outer, width, {Lighter(kGold, 0.35f), Darker(kGold, 0.45f)});
  pen.Edge(outer, 1, {Lighter(kGold, 0.7f), kBronze});
  pen.Edge(Grown(outer, 1 - width), 1, {Darker(kBronze, 0.5f), Lighter(kGold, 0.2f)});
}
void CardFrame(Pen& pen) { Frame(pen, Box(Rect::Around({}, {76, 76}), 6), 5); }
void AvatarFrame(Pen& pen) { Frame(pen, Box(Rect::Around({}, {56, 56}), 5), 4); }
void RoundFrame(Pen& pen) { Frame(pen, Circle({}, 44), 5); }
void Slot(Pen& pen) {
  Shape body = Box(Rect::Around({}, {58, 58}), 8);
  pen.Draw(body, {Hex(0x0a0f16), Hex(0x18212e)});
  pen.Edge(body, 1.5f, {Darker(kLine, 0.3f), kLine});
}

struct Entry {
  std::string_view name;
  void (*draw)(Pen&);
  Vec2 size;
  float border = 0;  // kept on all sides when it is stretched
};

constexpr Vec2 kIcon{48, 48};

// A border has to take in the free rim and the rounded corner, or stretching would distort them: a
// button leaves 4 below its body and rounds it by 9, which fits into 15. Twice the border is at
// most the size, and the bar uses up its height of 16 with 8. Of two entries with the same name,
// only the first would be found.
constexpr Entry kPictures[] = {
    // Surfaces
    {"window", Window, {98, 98}, 26},             // behind a whole window or message box
    {"panel", Panel, {40, 40}, 12},               // a part of a window
    {"raised", Raised, {40, 40}, 12},             // something that lies on a panel
    {"inset", Inset, {40, 40}, 12},               // something sunk into a panel: a list, a picture
    {"row", Row, {40, 40}, 10},                   // one row of a list
    {"rowSelected", RowSelected, {40, 40}, 10},
    {"popup", Popup, {68, 68}, 20},               // tips and opened lists
    {"header", Header, {96, 40}, 14},             // the strip under a title
    {"plate", Plate, {32, 32}, 12},               // dark, to read a text on any picture
    {"mask", Mask, {8, 8}},                       // dims what is behind a window
    {"white", White, {8, 8}},                     // to be coloured
    {"line", Line, {120, 2}},                     // between parts of a window
    {"shadow", SoftShadow, {64, 64}, 30},         // under what floats
    {"glow", Glow, {96, 96}},                     // behind what matters
    {"selection", Selection, {52, 52}, 18},       // around the chosen one
    // Controls
    {"button", Button, {48, 48}, 15},             // what the window is for
    {"buttonSecondary", ButtonSecondary, {48, 48}, 15},
    {"buttonDanger", ButtonDanger, {48, 48}, 15},
    {"buttonGood", ButtonGood, {48, 48}, 15},
    {"buttonRound", RoundButton, kIcon},          // under an icon
    {"close", Close, kIcon},
    {"back", Back, kIcon},
    {"arrow", Arrow, kIcon},                      // to the right
    {"tab", TabNormal, {40, 40}, 12},
    {"tabSelected", TabSelected, {40, 40}, 12},
    {"bar", Bar, {40, 16}, 8},                    // behind a bar's filled part
    {"barFill", BarFill, {36, 12}, 6},
    {"barGreen", BarGreen, {36, 12}, 6},
    {"barRed", BarRed, {36, 12}, 6},
    {"barBlue", BarBlue, {36, 12}, 6},
    {"input", Input, {40, 40}, 10},
    {"checkBox", CheckBox, {32, 32}},
    {"check", Check, {32, 32}},                   // in a check box
    {"popupArrow", PopupArrow, {20, 20}},
    {"sliderThumb", SliderThumb, {32, 32}},
    {"scrollBar", ScrollBar, {10, 30}, 5},
    {"scrollThumb", ScrollThumb, {10, 30}, 5},
    // Things of value
    {"coin", Coin, kIcon},
    {"gem", Gem, kIcon},
    {"crystal", Crystal, kIcon},
    {"shard", Shard, kIcon},
    {"energy", Energy, kIcon},
    {"gift", Gift, kIcon},
    {"chest", Chest, kIcon},
    {"cards", Cards, kIcon},
    {"star", Star, kIcon},
    {"starEmpty", StarEmpty, kIcon},
    // Signs
    {"badge", Badge, {24, 24}},                   // there is news
    {"lock", Lock, kIcon},
    {"tick", Tick, kIcon},
    {"cross", Cross, kIcon},
    {"question", Question, kIcon},
    {"info", Info, kIcon},
    {"warning", Warning, kIcon},
    {"plus", Plus, kIcon},
    {"minus", Minus, kIcon},
    {"heart", Heart, kIcon},
    {"sword", Sword, kIcon},
    {"shield", Shield, kIcon},
    {"fire", Fire, kIcon},
    {"clock", Clock, kIcon},
    {"crown", Crown, kIcon},
    {"trophy", Trophy, kIcon},
    // Places to go
    {"mail", Mail, kIcon},
    {"player", Player, kIcon},
    {"friends", Friends, kIcon},
    {"chat", Chat, kIcon},
    {"bag", Bag, kIcon},
    {"book", Book, kIcon},
    {"map", Map, kIcon},
    {"settings", Settings, kIcon},
    {"search", Search, kIcon},
    {"refresh", Refresh, kIcon},
    {"sound", Sound, kIcon},
    {"play", Play, kIcon},
    {"pause", Pause, kIcon},
    {"skip", Skip, kIcon},
    // Frames
    {"cardFrame", CardFrame, {84, 84}, 18},
    {"avatarFrame", AvatarFrame, {64, 64}, 18},
    {"roundFrame", RoundFrame, {96, 96}},
    {"slot", Slot, {60, 60}, 14},                 // where something can be put
};

}  // namespace

// The table is searched for what Resolve makes of the name, but when that is not found, Figure
// gets the name as it was asked for. Nothing is kept here: each call paints the picture again, so
// a caller that needs it often should hold on to the result.
Drawing Draw(std::string_view name) {
  auto found = std::ranges::find(kPictures, Resolve(name), &Entry::name);
  if (found == std::end(kPictures)) return Figure(name);
  Pen pen(found->size, kResolution);
  found->draw(pen);
  float border = found->border;
  return {pen.Take(), found->size, {border, border, border, border}};
}

// In the order of the table, without the names that Draw leaves to Figure. The views point to the
// literals of the table and stay valid for as long as the program runs.
std::vector<std::string_view> Names() {
  std::vector<std::string_view> names;
  for (const Entry& entry : kPictures) names.push_back(entry.name);
  return names;
}

}  // namespace Look
