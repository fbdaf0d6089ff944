/*
 * Paints small pictures in layers and lists them by name in kPictures, which Icons() hands to the
 * lookup. Solid() gives the main bodies their relief, and flat or half transparent shapes drawn
 * later add marks, light and shade, so the order of the calls decides what covers what. Parts that
 * should look like one piece are joined before they are drawn, as each Solid() puts an edge around
 * its shape. Pictures that differ by a colour or a number are templates, since a table entry's
 * function takes the Pen alone.
 */
#include "platform/look/LookParts.h"

// Things, signs and places, each in a square of 48 by 48 units around the origin.
namespace Look {
namespace {

using namespace shape;

constexpr Vec2 kIcon{48, 48};
constexpr Color kInk = Hex(0x2a1c0c);  // on gold
constexpr Color kSilver = Hex(0xc9d3df);

void Lock(Pen& pen) {
  // The inner box reaches below the outer one, so the shackle is open at the bottom. The body,
  // drawn next, covers the ends of its legs.
  Solid(pen, Without(Box({-9, -4, 9, 19}, 9), Box({-5, -10, 5, 15}, 5)), kSilver);
  Solid(pen, Box({-14, -17, 14, 4}, 4), kGold);
  pen.Draw(Both(Circle({0, -4.5f}, 3), Box({-1.4f, -12, 1.4f, -5}, 1)), kInk);
}
// In this namespace the bare name Star means this function and hides the shape, which therefore
// has to be written shape::Star.
void Star(Pen& pen) {
  Solid(pen, shape::Star({0, -1}, 19, 9, 5, 1.5f), Hex(0xf0bf4e));
}
void Starlight(Pen& pen) {
  // The same form as the small star, about six and a half times as large: 123 to 19 outside and 58
  // to 9 inside.
  Solid(pen, shape::Star({0, -6}, 123, 58, 5, 10), Hex(0xf0bf4e));
}
void StarEmpty(Pen& pen) {
  // The outline matches that of Star(), so a full and an empty star can take each other's place
  // without a shift.
  Shape body = shape::Star({0, -1}, 19, 9, 5, 1.5f);
  pen.Draw(body, Hex(0x05080d, 0.55f));
  pen.Edge(body, 1.5f, kLine);
}
template <int won>
void ThreeStars(Pen& pen) {
  for (int i = 0; i < 3; ++i) {
    // The centres lie at x = -29, 0 and 29. With points of 14 the row reaches 43 to either side,
    // inside half the width of 45.
    const Shape body = shape::Star({static_cast<float>(i - 1) * 29, -1}, 14, 7, 5, 1);
    // Stars fill from the left: with 2 won, 0 and 1 are gold and star 2 stays flat and grey.
    i < won ? Solid(pen, body, Hex(0xf0bf4e)) : pen.Draw(body, kLine);
  }
}
void Coin(Pen& pen) {
  Solid(pen, Circle({}, 18), Hex(0xe9b64a), 1.6f);
  // The colours run from dark to light, against those of the outer edge, which makes the inner
  // ring look pressed into the coin.
  pen.Edge(Circle({}, 14), 1.3f, {Hex(0x8d5f1c), Hex(0xffe09a)});
  pen.Draw(Polygon({{0, 8}, {6, 0}, {0, -8}, {-6, 0}}, 1), {Hex(0xb07a26), Hex(0x8d5f1c)});
}
void Facets(Pen& pen, Color color) {
  Shape body = Polygon({{-10, 14}, {10, 14}, {18, 5}, {0, -17}, {-18, 5}}, 1);
  Solid(pen, body, color);
  // The facets are white or black with some transparency, so they suit any colour given. The left
  // one is the brightest and the lower right one is dark, as if light came from the upper left.
  pen.Draw(Polygon({{-6, 5}, {6, 5}, {0, -15}}), Hex(0xffffff, 0.24f));
  pen.Draw(Polygon({{-10, 13}, {-6, 5}, {-16, 5}}), Hex(0xffffff, 0.34f));
  pen.Draw(Polygon({{10, 13}, {6, 5}, {0, 13}}), Hex(0xffffff, 0.20f));
  pen.Draw(Polygon({{16, 5}, {6, 5}, {1, -15}}), Hex(0, 0.16f));
}
void Gem(Pen& pen) {
  Facets(pen, Hex(0x4f9be0));
}
void Crystal(Pen& pen) {
  // The upright crystal comes last, because it has to cover the feet of the two that lean.
  for (float turn : {38.f, -38.f, 0.f}) {
    // The height sets the tip and the shoulders, while the foot stays at -18: 36 puts the tip at
    // 18, 26 puts it at 8.
    const float height = turn == 0 ? 36 : 26;
    const auto part = [&](const std::vector<Vec2>& corners) {
      // Turning around a point near the foot makes the three spread from one root.
      return Turned(Polygon(corners), turn, {0, -16});
    };
    Solid(pen, part({{0, height - 18}, {6.5f, height - 26}, {5, -18}, {-5, -18}, {-6.5f, height - 26}}),
          Hex(0x9a6fd6));
    pen.Draw(part({{0, height - 19}, {-5.5f, height - 26}, {-4.5f, -17}, {-1, -17}}), Hex(0xffffff, 0.3f));
  }
}
void PrayerStone(Pen& pen) {
  // A rounding of 14.5 at half a height of 15.5 leaves hardly any straight side, so the box looks
  // like a pebble.
  Solid(pen, Box({-19.5f, -15.5f, 19.5f, 15.5f}, 14.5f), Hex(0xdf6f93), 1.6f);
  pen.Draw(shape::Star({0, 0}, 13, 4.6f, 4, 0.6f), {Hex(0xfff6e2), Hex(0xffd9a0)});
  pen.Draw(Circle({-8, 9}, 2.4f), Hex(0xffffff, 0.7f));
}
void Dust(Pen& pen) {
  Solid(pen,
        Common(Polygon({{-21, -16}, {-9, -5}, {0, 3}, {8, -4}, {21, -16}}, 1.5f), Box({-24, -16, 24, 20})),
        Hex(0xb9c3d2));
  for (Vec2 grain : {Vec2{-9, -11}, {-2, -5}, {4, -11}, {11, -12}, {-3, -13}})
    pen.Draw(Circle(grain, 1.4f), Hex(0x5d6f8c));
  pen.Draw(Both(shape::Star({0, 14}, 8, 2.2f, 4),
                Both(shape::Star({-13, 5}, 6, 1.7f, 4), shape::Star({13, 6}, 6, 1.7f, 4))),
           Hex(0xfff2c4));
}
void Ticket(Pen& pen) {
  // The circles are centred on the short sides of the ticket, so half of each is cut out as a
  // notch. Ticket, label and star are turned by the same 18 degrees to stay aligned.
  const Shape holes = Both(Circle({-21, 0}, 4.5f), Circle({21, 0}, 4.5f));
  Solid(pen, Turned(Without(Box({-21, -12, 21, 12}, 2.5f), holes), 18), Hex(0xefdcae), 1.6f);
  pen.Draw(Turned(Box({-13, -8, 13, 8}, 1.5f), 18), Hex(0xc0503f));
  pen.Draw(Turned(shape::Star({}, 7, 3.2f, 5), 18), Hex(0xffe9b8));
}
void Energy(Pen& pen) {
  Solid(pen, Polygon({{5, 19}, {-12, -3}, {-2, -3}, {-6, -19}, {12, 4}, {2, 4}}, 1), Hex(0x63c977));
}
template <unsigned colour>
void Shard(Pen& pen) {
  // The two facets drawn on this meet in the point (-2, 2), which gives the stone a ridge. They
  // are half transparent and so work with any colour.
  Solid(pen, Polygon({{-4, 18}, {8, 9}, {13, -8}, {2, -18}, {-12, -9}, {-9, 6}}, 1), Hex(colour));
  pen.Draw(Polygon({{-4, 17}, {-2, 2}, {-9, 5}}), Hex(0xffffff, 0.35f));
  pen.Draw(Polygon({{-2, 2}, {12, -8}, {2, -17}}), Hex(0, 0.18f));
}
// The tier is 1 to 3. It sets the number of chevrons as well as the metal they share.
template <int tier>
void Tier(Pen& pen) {
  constexpr unsigned kMetals[] = {0xd98a58, 0xc9d3df, 0xf0bf4e};
  for (int i = 0; i < tier; ++i) {
    // The chevrons are 12 units apart and centred as a group: one lies at 0, two at -6 and 6,
    // three at -12, 0 and 12.
    const float y = static_cast<float>(2 * i + 1 - tier) * 6;
    Solid(pen, Path({{-13, y - 4}, {0, y + 4}, {13, y - 4}}, 6), Hex(kMetals[tier - 1]));
  }
}
void Mail(Pen& pen) {
  Solid(pen, Box({-18, -13, 18, 13}, 3), Hex(0xe4d3ac));
  pen.Draw(Path({{-16, 10.5f}, {0, -2}, {16, 10.5f}}, 2), Hex(0x8a6d3f));
}
void Badge(Pen& pen) {
  // Its picture is 24 units wide, half that of the icons, so a radius of 10 nearly fills it.
  Solid(pen, Circle({}, 10), Hex(0xd9483c));
  pen.Draw(Circle({-3, 4}, 2.5f), Hex(0xffffff, 0.45f));
}
void Tick(Pen& pen) {
  Shape mark = Path({{-12, 0}, {-3.5f, -9}, {13, 11}}, 6);
  Solid(pen, mark, kGreen);
}
void Cross(Pen& pen) {
  Solid(pen, Both(shape::Line({-11, 11}, {11, -11}, 6), shape::Line({11, 11}, {-11, -11}, 6)), kRed);
}
// Handles, bows, lenses and waves are made from this. It gives a shape and draws nothing, so it
// can be cut or joined first.
Shape Ring(Vec2 centre, float radius, float width) {
  return Hollow(Circle(centre, radius), width);
}
void Question(Pen& pen) {
  Solid(pen, Circle({}, 18), Hex(0x3f5470));
  Shape hook =
      Common(Ring({0, 4}, 8, 3.6f), Polygon({{-10, 4}, {-10, 14}, {10, 14}, {10, -5}, {0, -5}, {0, 4}}));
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
  // The side corners of the polygon lie 8.4 from the centres of the lobes, just inside their
  // radius of 8.6, so the outline passes from round to straight without a notch.
  Solid(pen, Both(lobes, Polygon({{-14.3f, 0}, {0, 8}, {14.3f, 0}, {0, -16}}, 1)), Hex(0xd95757));
}
void Sword(Pen& pen) {
  // Blade and hilt are laid out upright, which keeps their numbers simple, and then turned by the
  // same angle around the origin. They are two shapes because their colours differ.
  Shape blade = Turned(Polygon({{0, 21}, {3.4f, 16}, {3.4f, -6}, {-3.4f, -6}, {-3.4f, 16}}, 0.4f), -45, {});
  Shape guard = Turned(Both(Box({-8.5f, -9.5f, 8.5f, -6}, 1.5f), Box({-1.8f, -17, 1.8f, -8}, 1)), -45, {});
  Solid(pen, blade, kSilver);
  Solid(pen, guard, kGold);
}
void Shield(Pen& pen) {
  // The box gives the top and the sides. Below, two circles close in on a point, and since they
  // are exactly 14 from the middle at y = 1, they join the sides without a step.
  Shape body = Common(Box({-14, -30, 14, 16}, 3),
                      Both(Box({-14, -1, 14, 16}), Common(Circle({-11, 1}, 25), Circle({11, 1}, 25))));
  // This circle ends at -18 and blunts the point, which would otherwise reach about -21.5.
  Solid(pen, Common(body, Circle({0, 3}, 21)), Hex(0x5680ad), 2);
  // The bands are cut to a body 3 units smaller, so they stop short of its sides.
  pen.Draw(Common(Grown(body, -3), Box({-1.2f, -20, 1.2f, 14})), Hex(0xffffff, 0.28f));
  pen.Draw(Common(Grown(body, -3), Box({-14, 2, 14, 4.4f})), Hex(0xffffff, 0.28f));
}
void Clock(Pen& pen) {
  Solid(pen, Circle({}, 17), Hex(0xdfd3b8), 2.4f);
  // Both hands are one path through the middle, which rounds off their joint. They show four
  // o'clock.
  pen.Draw(Path({{0, 10}, {0, 0}, {7, -4}}, 2.8f), kInk);
}
void Plus(Pen& pen) {
  // The horizontal stroke is the one that Minus() draws, so the two signs match side by side.
  Strokes(pen, {{{-9, 0}, {9, 0}}, {{0, -9}, {0, 9}}}, 5);
}
void Minus(Pen& pen) {
  Strokes(pen, {{{-9, 0}, {9, 0}}}, 5);
}
void Gift(Pen& pen) {
  Solid(pen, Box({-14, -17, 14, 4}, 2), Hex(0xa8443f));
  // The lid overlaps the box by two units and is a little wider. The ribbon follows so that it
  // runs over both.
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
  // The handles are full rings. The cup is drawn over them and hides their inner parts.
  Solid(pen, Both(Ring({-11, 8}, 7, 3), Ring({11, 8}, 7, 3)), kGold, 0.8f);
  Solid(pen,
        Both(Common(Box({-10, -30, 10, 17}, 2), Circle({0, 11}, 13.5f)),
             Both(Box({-2, -12, 2, 2}), Box({-9, -17, 9, -11}, 1.5f))),
        kGold);
}
void Person(Pen& pen, Vec2 at, float size, Color color) {
  // The shoulders are the top of a circle, cut off flat 14 * size below the given point. The box
  // is 20 to each side whatever the size, which is enough while 13 * size stays under 20, as it
  // does for the sizes used here.
  Shape body = Common(Circle(at + Vec2{0, -15 * size}, 13 * size),
                      Box({at.x - 20, at.y - 14 * size, at.x + 20, at.y}));
  Solid(pen, body, color);
  // The head ends at 5 - 7 = -2 times the size, exactly where the shoulders begin.
  Solid(pen, Circle(at + Vec2{0, 5 * size}, 7 * size), color);
}
void Player(Pen& pen) {
  Person(pen, {0, 2}, 1.2f, Hex(0x9db2cc));
}
void Friends(Pen& pen) {
  // The one behind is smaller and darker and has to come first, as the other covers part of it.
  Person(pen, {9, 3}, 0.9f, Hex(0x6f87a5));
  Person(pen, {-5, 1}, 1.1f, Hex(0xa9bdd5));
}
void Chat(Pen& pen) {
  Solid(pen, Both(Box({-18, -8, 18, 15}, 7), Polygon({{-11, -6}, {0, -6}, {-11, -17}}, 0.6f)), Hex(0xb4c3d6));
  // The dots lie at 3.5, the middle of the bubble between -8 and 15 without its tail.
  for (float x : {-8.f, 0.f, 8.f}) pen.Draw(Circle({x, 3.5f}, 2.3f), Hex(0x33435a));
}
void Settings(Pen& pen) {
  Shape gear = Circle({}, 13);
  for (int i = 0; i < 4; ++i)
    gear = Both(gear, Turned(Box({-3.6f, -18, 3.6f, 18}, 1.6f), static_cast<float>(i) * 45));
  // The hole is cut after the bars are joined. Cut earlier, they would fill it again.
  Solid(pen, Without(gear, Circle({}, 5.5f)), kSilver);
}
void Search(Pen& pen) {
  // The handle starts 14 units from the centre of the lens, on the ring, and leads straight away
  // from it.
  Solid(pen, Both(Ring({-4, 4}, 13, 4), shape::Line({6, -6}, {15, -15}, 5.5f)), kSilver);
}
void Refresh(Pen& pen) {
  // The wedge opens the ring at the upper right, between about 9 and 66 degrees. The arrowhead is
  // joined afterwards, since the wedge would cut it too.
  Shape arc = Without(Ring({}, 15, 4.4f), Polygon({{0, 0}, {24, 4}, {24, 22}, {10, 22}}));
  Solid(pen, Both(arc, Polygon({{3, 20}, {13, 13}, {3, 6}}, 0.6f)), kSilver, 0.8f);
}
void Play(Pen& pen) {
  // The triangle reaches further right than left because its weight lies at the broad end: the
  // corners average (-9 - 9 + 15) / 3 = -1, close to the middle.
  Solid(pen, Polygon({{-9, 14}, {15, 0}, {-9, -14}}, 2), kGold);
}
void Pause(Pen& pen) {
  Solid(pen, Both(Box({-12, -14, -3.5f, 14}, 2), Box({3.5f, -14, 12, 14}, 2)), kGold);
}
void Skip(Pen& pen) {
  Solid(pen,
        Both(Polygon({{-15, 12}, {-1, 0}, {-15, -12}}, 1.5f), Polygon({{1, 12}, {15, 0}, {1, -12}}, 1.5f)),
        kGold);
}
void Crown(Pen& pen) {
  Solid(pen, Polygon({{-16, 10}, {-8, 1}, {0, 15}, {8, 1}, {16, 10}, {13, -12}, {-13, -12}}, 1.5f), kGold);
  pen.Draw(Both(Circle({0, -6}, 2.5f), Both(Circle({-7, -6}, 1.8f), Circle({7, -6}, 1.8f))), kRed);
}
void Bag(Pen& pen) {
  // The ring is centred on the bag's upper side at y = 9, so the bag covers its lower half and
  // leaves the handle.
  Solid(pen, Ring({0, 9}, 9, 3), Hex(0x8a6540), 0.8f);
  Solid(pen, Box({-16, -17, 16, 9}, 7), Hex(0xa57a4c));
  Solid(pen, Box({-4.5f, -7, 4.5f, 1}, 1.5f), kGold);
}
void Book(Pen& pen) {
  Solid(pen, Box({-15, -17, 15, 17}, 3), Hex(0x6b4f8f), 1.6f);
  // A dark stripe near the left side marks the spine. The star is moved to the right to sit on the
  // rest of the cover.
  pen.Draw(Box({-10.5f, -16, -8.5f, 16}), Hex(0, 0.3f));
  Solid(pen, shape::Star({2.5f, 1}, 8, 3.4f, 4), kGold, 0.6f);
}
void Cards(Pen& pen) {
  for (float turn : {18.f, -4.f}) {
    // The cards turn around a point near their lower edge, which fans them out. The second one
    // lies in front.
    Shape card = Turned(Box({-10, -15, 10, 15}, 2.5f), turn, {0, -14});
    Solid(pen, card, turn > 0 ? Hex(0x4a6284) : Hex(0x7a4f9a));
  }
  // The star takes the angle and the turning point of the front card, and would sit askew on it
  // with others.
  pen.Draw(Turned(shape::Star({0, 0}, 7, 3, 4), -4, {0, -14}), kTitle);
}
void Map(Pen& pen) {
  Solid(pen, Polygon({{-17, 10}, {-6, 14}, {6, 10}, {17, 14}, {17, -10}, {6, -14}, {-6, -10}, {-17, -14}}, 1),
        Hex(0xd9c799));
  // The folds stand at x = -6 and 6, where the outline bends.
  pen.Draw(Both(shape::Line({-6, 12}, {-6, -9}, 1), shape::Line({6, 9}, {6, -12}, 1)), Hex(0x8a6d3f, 0.6f));
  pen.Draw(Both(shape::Line({8, 5}, {13, 0}, 2.4f), shape::Line({13, 5}, {8, 0}, 2.4f)), kRed);
  pen.Draw(Path({{-13, -5}, {-6, 1}, {1, -2}, {7, 1}}, 1.6f), Hex(0x6e5330));
}
void Sound(Pen& pen) {
  Solid(pen, Polygon({{-16, 5}, {-9, 5}, {0, 13}, {0, -13}, {-9, -5}, {-16, -5}}, 1), kSilver);
  Shape right = Box({3, -12, 22, 12});
  // The waves are rings around the origin, cut to a wedge of about 36 degrees up and down. The box
  // begins at x = 3 to leave a gap next to the speaker.
  pen.Draw(Common(Both(Ring({0, 0}, 9, 2.6f), Ring({0, 0}, 16, 2.6f)),
                  Common(right, Polygon({{0, 0}, {22, 16}, {22, -16}}))),
           kSilver);
}
void Fire(Pen& pen) {
  Solid(
      pen,
      Polygon({{1, 20}, {9, 6}, {14, -4}, {9, -15}, {0, -18}, {-9, -15}, {-14, -5}, {-9, 5}, {-6, 1}}, 1.5f),
      Hex(0xd96b35));
  pen.Draw(Polygon({{0, 4}, {6, -6}, {4, -13}, {-4, -13}, {-6, -6}}, 1.5f), {Hex(0xffe08a), Hex(0xf5a742)});
}
template <int metal>
void Medal(Pen& pen) {
  // Twelve shallow points, 22 against 19, give a notched rim. The dark disc on it makes a number
  // in front easier to read.
  Solid(pen, shape::Star({}, 22, 19, 12, 1), Hex(metal));
  pen.Draw(Circle({}, 15.5f), Hex(0, 0.25f));
}
template <int metal>
void Emblem(Pen& pen) {
  Solid(pen, shape::Star({}, 22, 18, 6, 1), Hex(metal));
  // A dark crown is laid on the metal, the same for each of them, so the colour alone tells the
  // emblems apart.
  pen.Draw(Polygon({{-10, 6}, {-5, 1}, {0, 10}, {5, 1}, {10, 6}, {8, -8}, {-8, -8}}, 1), Hex(0x05080d, 0.6f));
}
void Rising(Pen& pen) {
  Solid(pen, Polygon({{-15, -11}, {0, 15}, {15, -11}}, 2), Hex(0x5fb567));
}
void Falling(Pen& pen) {
  // The corners are those of Rising() with the signs of y turned round, so the two match as a
  // pair.
  Solid(pen, Polygon({{-15, 11}, {15, 11}, {0, -15}}, 2), kRed);
}
void Place(Pen& pen) {
  // Flat and dark, without the metal and the notched rim of the first three places.
  pen.Draw(Circle({}, 18), Hex(0x05080d, 0.55f));
  pen.Edge(Circle({}, 18), 1.2f, kLine);
}

// The names are what callers ask for, so a change here has to be made where they are used too.
// Pictures of one family share a function and differ in its template argument, as the pieces and
// medals do.
constexpr Entry kPictures[] = {
    // Things of value
    {"coin", Coin, kIcon},
    {"gem", Gem, kIcon},
    {"crystal", Crystal, kIcon},  // of the abyss
    {"prayerStone", PrayerStone, kIcon},
    {"dust", Dust, kIcon},  // what is left of cards
    {"ticket", Ticket, kIcon},
    {"shard", Shard<0x56b7b2>, kIcon},
    {"piece_3", Shard<0x4f8be8>, kIcon},  // of runes with so many stars
    {"piece_4", Shard<0xa968de>, kIcon},
    {"piece_5", Shard<0xf0bf4e>, kIcon},
    {"tier1", Tier<1>, kIcon},  // of equipment
    {"tier2", Tier<2>, kIcon},
    {"tier3", Tier<3>, kIcon},
    {"energy", Energy, kIcon},
    {"gift", Gift, kIcon},
    {"chest", Chest, kIcon},
    {"cards", Cards, kIcon},
    {"star", Star, kIcon},
    {"starEmpty", StarEmpty, kIcon},
    {"starlight", Starlight, {310, 310}},  // behind a card, as high as the screen
    // Signs
    {"xing0", ThreeStars<0>, {90, 34}},  // so many of three stars are won
    {"xing1", ThreeStars<1>, {90, 34}},
    {"xing2", ThreeStars<2>, {90, 34}},
    {"xing3", ThreeStars<3>, {90, 34}},
    {"badge", Badge, {24, 24}},  // there is news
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
    {"icon_rank_1", Medal<0xe9b64a>, kIcon},  // behind the number of a place
    {"icon_rank_2", Medal<0xc9d3df>, kIcon},
    {"icon_rank_3", Medal<0xc07a45>, kIcon},
    {"icon_rank_4", Place, kIcon},
    {"top", Rising, kIcon},
    {"down", Falling, kIcon},
    {"jjc1", Emblem<0x8d96a3>, kIcon},  // the war zones of the arena king
    {"jjc2", Emblem<0xc07a45>, kIcon},
    {"jjc3", Emblem<0xc9d3df>, kIcon},
    {"jjc4", Emblem<0xe9b64a>, kIcon},
    {"jjc5", Emblem<0x6cc7e0>, kIcon},
    {"jjc6", Emblem<0xb583e6>, kIcon},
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
};

}  // namespace

// Draw() searches the surfaces and controls before these, so a name that is used there as well
// would hide the icon.
std::span<const Entry> Icons() {
  return kPictures;
}

}  // namespace Look
