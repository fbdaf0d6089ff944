/*
 * Makes up a picture from nothing but its path, the same one each time. Words in the path choose
 * the kind of picture, such as a card, head, token, planet or landscape, while a hash of the name
 * or the number in it chooses two colours and an emblem. Emblems and card scenery are cut once
 * into colourless stencils, which later pictures share and only colour anew. The emblem stencils
 * sit in a map behind a lock, the others in statics set up on first use; CutShapes fills a good
 * part of both ahead of time.
 */
#include "platform/look/StandIn.h"

#include <mutex>

#include "platform/drawing/Pen.h"
#include "platform/look/Look.h"
#include "platform/look/StandInFrames.h"
#include "platform/values/Text.h"

namespace {

using namespace shape;

// A number that is the same for a name on every machine, and quite another for the next name.
std::uint32_t Hash(std::string_view name) {
  std::uint32_t hash = 2166136261u;
  // Going through unsigned char gives the same result whether plain char is signed or not. The
  // product wraps around, which is well defined for unsigned numbers.
  for (unsigned char c : name) hash = (hash ^ c) * 16777619u;
  // A multiplication carries only upwards, so the shifts bring the high bits down to where the
  // remainders taken later can feel them.
  hash ^= hash >> 15;
  hash *= 2246822519u;
  return hash ^ hash >> 13;
}

// Moves a colour towards white for by above 0 and towards black below it, with by from -1 to 1. A
// part of 0.4 becomes 0.7 with 0.5 and 0.2 with -0.5. Alpha stays as it is.
Color Lit(Color c, float by) {
  auto part = [&](float own) { return by > 0 ? own + (1 - own) * by : own * (1 + by); };
  return {part(c.r), part(c.g), part(c.b), c.a};
}

// A part of 0 gives a and 1 gives b; the result is opaque whatever the two alphas were.
Color Between(Color a, Color b, float part) {
  auto mix = [&](float x, float y) { return x + (y - x) * part; };
  return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), 1};
}

// What a path shows. A card's head and its whole picture show the same, and so do all pictures of a rune.
struct Subject {
  // A view into the path given to the constructor, so a Subject must not outlive that string.
  std::string_view name;
  std::optional<std::int64_t> number;

  explicit Subject(std::string_view path) : name(path) {
    // Folders before the kind drop out, so two paths that both end in Card_12 are one subject with
    // number 12. The search minds capitals and looks at the whole path each time; if both kinds
    // occur, the second wins.
    for (std::string_view kind : {"Card_", "img_rune_"}) {
      const std::size_t at = path.rfind(kind);
      if (at == path.npos) continue;
      name = path.substr(at);
      number = Text::Whole(name.substr(kind.size()));
    }
  }
};

// Has to match the cases of Emblem: 0 to 9 and the default as the eleventh. A higher count without
// a new case would repeat the default sign.
constexpr std::uint32_t kEmblems = 11;

// All that follows from a name.
struct Character {
  Color main, other;
  std::uint32_t emblem;

  explicit Character(std::string_view name) {
    constexpr Color kColors[] = {Look::Hex(0x8c3b3b), Look::Hex(0xa3622f), Look::Hex(0xa38a36),
                                 Look::Hex(0x5e7f3b), Look::Hex(0x33765a), Look::Hex(0x2f7a85),
                                 Look::Hex(0x35689c), Look::Hex(0x4b539c), Look::Hex(0x6d4a9a),
                                 Look::Hex(0x93478a), Look::Hex(0x9a4563), Look::Hex(0x5d6a7c)};
    const Subject subject(name);
    const std::uint32_t hash = Hash(subject.name), count = std::size(kColors);
    // Different parts of the hash are used for the two colours and the emblem, so that names with
    // the same main colour can still differ in the rest.
    std::uint32_t first = hash % count, apart = hash / count % 6;
    emblem = hash / 97 % kEmblems;
    if (subject.number) {  // of 132 in a row, no two have the same emblem in the same colours
      // A negative or very large number wraps here, but the remainders below still keep each index
      // in range.
      const auto number = static_cast<std::uint32_t>(*subject.number);
      // 5 and 12 share no divisor, so twelve numbers in a row meet all twelve colours, five places
      // apart. Number 14 gives first 10, apart 1 and emblem 3, and its other colour is (10 + 3 +
      // 1) % 12 = 2.
      first = number % count * 5 % count;
      apart = number / 2 % 6;
      emblem = number % kEmblems;
    }
    main = kColors[first];
    // The second colour lies 3 to 8 places further round the ring of twelve, so it can never be
    // the main one.
    other = kColors[(first + 3 + apart) % count];
  }
};

// A sign within 1 unit around the origin.
Shape Emblem(std::uint32_t which) {
  switch (which) {
    case 0:
      return Star({}, 1, 0.42f, 4);
    case 1:
      return Without(Star({}, 1, 0.6f, 8), Without(Circle({}, 0.44f), Circle({}, 0.32f)));  // sun
    case 2:
      return Without(Circle({}, 0.95f), Circle({0.42f, 0.2f}, 0.8f));  // moon
    case 3:
      return Polygon({{0.05f, 1},
                      {0.45f, 0.3f},
                      {0.72f, -0.2f},
                      {0.45f, -0.8f},
                      {0, -0.95f},
                      {-0.45f, -0.8f},
                      {-0.72f, -0.2f},
                      {-0.45f, 0.3f},
                      {-0.3f, 0.05f}},
                     0.05f);  // flame
    case 4:
      // An eye: the two circles meet at x = -1 and 1 and leave 0.5 above and below. The ring
      // between 0.16 and 0.36 is cut out, so a pupil remains in the middle.
      return Without(Common(Circle({0, -0.75f}, 1.25f), Circle({0, 0.75f}, 1.25f)),
                     Without(Circle({}, 0.36f), Circle({}, 0.16f)));
    case 5:
      return Both(
          Turned(Polygon({{0, 1.1f}, {0.13f, 0.8f}, {0.13f, -0.9f}, {-0.13f, -0.9f}, {-0.13f, 0.8f}}), 40),
          Turned(Polygon({{0, 1.1f}, {0.13f, 0.8f}, {0.13f, -0.9f}, {-0.13f, -0.9f}, {-0.13f, 0.8f}}), -40));
    case 6:
      return Polygon({{-0.95f, 0.7f},
                      {-0.45f, 0.1f},
                      {0, 0.9f},
                      {0.45f, 0.1f},
                      {0.95f, 0.7f},
                      {0.7f, -0.7f},
                      {-0.7f, -0.7f}},
                     0.04f);
    case 7:
      return Without(Turned(Common(Circle({-0.6f, 0}, 1.15f), Circle({0.6f, 0}, 1.15f)), -30),
                     Turned(Line({0, -1}, {0, 0.6f}, 0.07f), -30));  // leaf
    case 8:
      return Both(Both(Hollow(Circle({0, 0.75f}, 0.26f), 0.13f), Line({0, 0.5f}, {0, -0.8f}, 0.17f)),
                  Both(Line({-0.42f, 0.3f}, {0.42f, 0.3f}, 0.15f),
                       Both(Common(Hollow(Circle({0, -0.1f}, 0.85f), 0.19f), Box({-1, -1, 1, -0.3f})),
                            Both(Polygon({{-1, -0.42f}, {-0.72f, 0.02f}, {-0.45f, -0.42f}}),
                                 Polygon({{1, -0.42f}, {0.72f, 0.02f}, {0.45f, -0.42f}})))));  // anchor
    case 9:
      return Both(Both(Polygon({{0, 1}, {0.5f, 0.3f}, {-0.5f, 0.3f}}, 0.03f),
                       Polygon({{0, 0.62f}, {0.68f, -0.2f}, {-0.68f, -0.2f}}, 0.03f)),
                  Both(Polygon({{0, 0.15f}, {0.85f, -0.72f}, {-0.85f, -0.72f}}, 0.03f),
                       Box({-0.12f, -1, 0.12f, -0.6f})));  // fir
    default:
      return Both(Polygon({{0, 1}, {0.5f, 0}, {0, -1}, {-0.5f, 0}}), Hollow(Circle({}, 0.95f), 0.12f));
  }
}
Shape Emblem(std::uint32_t which, Vec2 centre, float size) {
  // A shape gives the distance to its edge, negative inside. The point is brought back to the unit
  // sign, and the distance found there is multiplied by size again; otherwise line widths and soft
  // edges would be wrong by that factor.
  return [sign = Emblem(which), centre, size](Vec2 p) { return sign((p - centre) * (1 / size)) * size; };
}

struct EmblemCuts {
  Stencil shadow, sign, edge;
};

// There are few emblems, and each is cut only once for pictures of one kind. Any thread.
const EmblemCuts& CutEmblem(const Pen& pen, std::uint32_t which, Vec2 centre, float size) {
  [[clang::no_destroy]] static std::map<std::tuple<std::uint32_t, float, float, float>, EmblemCuts> known;
  static std::mutex lock;
  // Held while cutting too, so a second thread that wants the same emblem waits for it instead of
  // finding a half-filled entry.
  const std::scoped_lock hold(lock);
  auto [found, isNew] = known.try_emplace({which, pen.bounds().width(), centre.y, size});
  if (isNew) {
    Shape sign = Emblem(which, centre, size);
    found->second = {pen.CutShadow(sign, {0, -size * 0.06f}, size * 0.12f), pen.Cut(sign),
                     pen.Cut(Hollow(sign, size * 0.04f))};
  }
  return found->second;
}

void DrawEmblem(Pen& pen, const Character& who, Vec2 centre, float size) {
  const EmblemCuts& cuts = CutEmblem(pen, who.emblem, centre, size);
  pen.Draw(cuts.shadow, Look::Hex(0, 0.5f));
  // The sign takes the second colour, much lightened, to stand out from a ground painted in the
  // main one.
  pen.Draw(cuts.sign, {Lit(who.other, 0.75f), Lit(who.other, 0.35f)});
  pen.Draw(cuts.edge, {Look::Hex(0xffffff, 0.6f), Lit(who.other, -0.3f)});
}

// What all cards have in common: a light, its rays, and two ridges of hills before it.
struct Scenery {
  Stencil sky, light, rays, hills, nearHills;

  explicit Scenery(const Pen& pen) : sky(pen.Cut(Box(pen.bounds()))), light(pen.CutGlow({0, 40}, 150)) {
    // A circle without extent, as an empty start to which the rays are joined.
    Shape all = Circle({0, 40}, 0);
    for (int i = 0; i < 12; ++i) {
      float degrees = static_cast<float>(i) * 30 + 10;
      // Each ray runs 290 units from the light, while the farthest corner of the card is about 240
      // away, so the ends of the rays stay out of sight.
      all = Both(all, Turned(Polygon({{0, 40}, {-9, 330}, {9, 330}}), degrees, {0, 40}));
    }
    rays = pen.Cut(all);
    // Both ridges reach beyond the card, which ends at 120 to the sides and 168 below, so their
    // outer edges do not show.
    hills = pen.Cut(Polygon(
        {{-130, -70}, {-70, -20}, {-25, -62}, {30, -8}, {80, -58}, {130, -25}, {130, -170}, {-130, -170}}));
    nearHills = pen.Cut(
        Polygon({{-130, -115}, {-60, -78}, {10, -112}, {75, -72}, {130, -105}, {130, -170}, {-130, -170}}));
  }
};

Bitmap Card(const Character& who) {
  Pen pen({240, 336}, 1);
  // Cut with the pen of the first call and used with every later one, so all cards must keep this
  // size and resolution.
  [[clang::no_destroy]] static const Scenery scenery(pen);
  pen.Draw(scenery.sky, {Lit(who.main, 0.1f), Lit(who.main, -0.72f)});
  pen.Draw(scenery.light, Lit(who.other, 0.35f).faded(0.55f));
  pen.Draw(scenery.rays, Look::Hex(0xffffff, 0.045f));
  pen.Draw(scenery.hills, Lit(who.main, -0.6f));
  pen.Draw(scenery.nearHills, Lit(who.main, -0.78f));
  DrawEmblem(pen, who, {0, 40}, 74);
  return pen.Take();
}

Bitmap Head(const Character& who) {
  Pen pen({128, 128}, 1);
  pen.Draw(Box(pen.bounds()), {Lit(who.main, 0.12f), Lit(who.main, -0.6f)});
  [[clang::no_destroy]] static const Stencil light = pen.CutGlow({0, 6}, 74);
  pen.Draw(light, Lit(who.other, 0.35f).faded(0.6f));
  DrawEmblem(pen, who, {0, 6}, 40);
  return pen.Take();
}

// Something that lies on a ground of its own form, with the emblem on it.
Bitmap Token(std::string_view path, const Shape& form, float emblem) {
  Character who(path);
  Pen pen({128, 128}, 1);
  pen.Shadow(form, {0, -3}, 5, Look::Hex(0, 0.6f));
  pen.Draw(form, {Lit(who.main, 0.2f), Lit(who.main, -0.5f)});
  pen.Edge(form, 5, {Lit(who.main, 0.6f), Lit(who.main, -0.2f)});
  // Shrunk by the width of the edge, so that the dark line runs along its inner side.
  pen.Edge(Grown(form, -5), 2, Look::Hex(0, 0.4f));
  DrawEmblem(pen, who, {0, 2}, emblem);
  return pen.Take();
}

// A world among the stars, with a few craters.
Bitmap Planet(const Character& who) {
  Pen pen({120, 120}, 1);
  const Shape craters = Both(Both(Circle({-16, 6}, 9), Circle({14, -14}, 7)), Circle({12, 18}, 5));
  pen.Draw(Circle({}, 42), {Lit(who.main, 0.6f), Lit(who.main, -0.45f)});
  // The emblem number sets the turn, 3 giving 120 degrees, so planets of one colour can differ. No
  // crater reaches further than 27 units from the middle, so in any position they stay on the disc
  // of 42.
  pen.Draw(Turned(craters, static_cast<float>(who.emblem) * 40), Look::Hex(0, 0.18f));
  return pen.Take();
}

// Hills under an evening sky; drawn small, since it is soft all over.
Bitmap Landscape(std::string_view path) {
  std::uint32_t hash = Hash(path);
  Character who(path);
  Color dusk = Between(who.main, Look::Hex(0x2c4a6e), 0.7f), light = Between(who.other, Look::kTitle, 0.85f);
  // At half resolution this is 568 by 320 pixels, a quarter of the work; Scaled brings it to full
  // size at the end.
  Pen pen({1136, 640}, 0.5f);
  pen.Draw(Box(pen.bounds()), {Lit(dusk, -0.75f), Lit(dusk, -0.1f)});
  Vec2 moon{static_cast<float>(hash % 700) - 350, 150};
  pen.Glow(moon, 330, light.faded(0.3f));
  pen.Draw(Circle(moon, 27), light.faded(0.85f));
  // The ridges are painted from far to near, each 85 units lower and darker than the last, so the
  // nearer ones cover the feet of those behind.
  for (int i = 0; i < 4; ++i) {
    auto nearer = static_cast<float>(i), phase = static_cast<float>(hash >> i & 63);
    Shape hills = [=](Vec2 p) {
      float x = p.x / (250 - nearer * 30) + phase;
      float height = 48 * std::sin(x) + 20 * std::sin(x * 2.3f + 1) + 6 * std::sin(x * 7);
      // Negative below the line of hills, which is the inside. On a slope the vertical gap is
      // longer than the shortest way to the line, and the factor makes up for some of that.
      return (p.y - (20 - nearer * 85 + height)) * 0.8f;
    };
    pen.Draw(hills, {Lit(dusk, -0.45f - nearer * 0.1f), Lit(dusk, -0.6f - nearer * 0.09f)});
  }
  Bitmap half = pen.Take();
  return Scaled(half, {0, 0, 568, 320}, 1136, 640);
}

const Bitmap& KeptCardBack() {
  [[clang::no_destroy]] static const Bitmap back = StandIn::CardBack();
  return back;
}

// The first word that fits decides, so the order matters: img_rune_frame has to meet "frame"
// before "rune", and "icon", which may stand in many paths, comes near the end. The small-letter
// copy serves these tests alone; the path itself is passed on because Subject looks for "Card_"
// with its capital. A path without a known word becomes a round token.
Bitmap Make(std::string_view path) {
  std::string small(path);
  std::ranges::transform(small, small.begin(),
                         [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
  auto has = [&](std::string_view part) { return small.find(part) != small.npos; };
  if (has("shadow")) return Look::Draw("shadow").bitmap;
  if (has("cardback")) return KeptCardBack();
  if (has("runeback")) return StandIn::RuneBack();
  if (has("frame")) return has("rune") ? StandIn::RuneFrame(path) : StandIn::CardFrame(path);
  if (has("maxcard") || has("cards/img")) return Card(Character(path));
  if (has("photocard") || has("head") || has("avatar") || has("contract")) return Head(Character(path));
  if (has("rune")) return Token(path, Circle({0, 2}, 58), 34);
  if (has("equip"))
    return Token(path, Polygon({{0, 56}, {50, 28}, {50, -26}, {0, -54}, {-50, -26}, {-50, 28}}, 5), 32);
  if (has("badge") || has("legion")) {
    return Token(path,
                 Common(Box({-50, -90, 50, 56}, 8), Common(Circle({-34, 14}, 86), Circle({34, 14}, 86))), 36);
  }
  if (has("guanka")) return Planet(Character(path));
  if (has("map") || has("guidetex") || has("failtips") || has("bg") || has("background"))
    return Landscape(path);
  if (has("prop") || has("icon")) return Token(path, Box(Rect::Around({0, 2}, {112, 112}), 18), 34);
  return Token(path, Circle({0, 2}, 56), 36);
}

}  // namespace

std::shared_ptr<const Picture> StandIn::Draw(std::string_view path) {
  return Make(path).ToPicture(std::string(path));
}

// Draws pictures and drops them, for the sake of the stencils they leave behind. The emblem is set
// by hand to go through all eleven; the colours do not matter, since stencils hold none. Emblems
// for tokens and figures have other sizes and are still cut when first needed.
void StandIn::CutShapes() {
  CardFrame("");
  KeptCardBack();
  Character who("");
  for (who.emblem = 0; who.emblem < kEmblems; ++who.emblem) Card(who), Head(who);
}

Look::Drawing Look::Figure(std::string_view name) {
  Character who(name);
  Pen pen({48, 48}, kResolution);
  // The lower edge lies at -20; with the shadow 1.5 further down and 2.5 soft it ends at -24, the
  // edge of the picture.
  Shape form = Circle({0, 1}, 21);
  pen.Shadow(form, {0, -1.5f}, 2.5f, Hex(0, 0.6f));
  pen.Draw(form, {Lit(who.main, 0.15f), Lit(who.main, -0.5f)});
  pen.Edge(form, 2, {Lit(who.main, 0.6f), Lit(who.main, -0.1f)});
  DrawEmblem(pen, who, {0, 1}, 13);
  return {pen.Take(), {48, 48}, {}};
}
