#include "platform/look/LookParts.h"

// What lies behind everything else, and frames around it.
namespace Look {
namespace {

using namespace shape;

// Surfaces may become large, where a soft run of colours would show steps. So they are plain, and what light
// or shade falls on them stays within the upper border, which is never stretched.
void Light(Pen& pen, const Shape& body, float height, Color color) {
  float top = 0;
  while (body({0, top + 0.5f}) < 0) top += 0.5f;
  pen.Draw(Common(body, Box({-200, top - height, 200, top})), {color, color.faded(0)});
}

void Window(Pen& pen) {
  Shape body = Box(Rect::Around({0, 2}, {84, 84}), 12);
  pen.Shadow(body, {0, -3}, 6, Hex(0, 0.55f));
  pen.Draw(body, kWindow);
  Light(pen, body, 20, Hex(0xffffff, 0.07f));
  pen.Edge(body, 1.5f, {kGold, Darker(kGold, 0.35f)});
  pen.Edge(Grown(body, -1.5f), 1, kShade);
  pen.Edge(Grown(body, -4), 1, kGold.faded(0.22f));
}

void Surface(Pen& pen, Color color, Color line, float radius) {
  Shape body = Box(Rect::Around({}, {pen.bounds().width() - 2, pen.bounds().height() - 2}), radius);
  pen.Draw(body, color);
  Light(pen, body, 9, Hex(0xffffff, 0.05f));
  pen.Edge(body, 1, line);
}
void Panel(Pen& pen) {
  Surface(pen, kPanel, kLine.faded(0.7f), 8);
}
void Raised(Pen& pen) {
  Surface(pen, kRaised, kLine, 8);
}
void Row(Pen& pen) {
  Surface(pen, Lighter(kPanel, 0.03f), kLine.faded(0.5f), 6);
}
void RowSelected(Pen& pen) {
  Surface(pen, Hex(0x3c3a35), kGold, 6);
}

void Inset(Pen& pen) {
  Shape body = Box(Rect::Around({}, {pen.bounds().width() - 2, pen.bounds().height() - 2}), 6);
  pen.Draw(body, kGround);
  Light(pen, body, 9, Hex(0, 0.35f));
  pen.Edge(body, 1, {Hex(0, 0.6f), kLine.faded(0.55f)});
}

void Popup(Pen& pen) {
  Shape body = Box(Rect::Around({0, 2}, {52, 50}), 8);
  pen.Shadow(body, {0, -3}, 6, Hex(0, 0.6f));
  pen.Draw(body, kRaised);
  Light(pen, body, 14, Hex(0xffffff, 0.06f));
  pen.Edge(body, 1, kGold.faded(0.6f));
}

void Header(Pen& pen) {
  Shape body = Box(Rect::Around({}, {94, 38}), 8);
  pen.Draw(body, {Hex(0x37455a), Hex(0x263244)});
  pen.Edge(body, 1, {kGold.faded(0.7f), kGold.faded(0.25f)});
}

void Plate(Pen& pen) {
  pen.Draw(Box(Rect::Around({}, {30, 30}), 8), Hex(0x060a10, 0.62f));
}
template <unsigned colour>
void Tag(Pen& pen) {
  Surface(pen, Hex(colour), Lighter(Hex(colour), 0.45f), 8);
}
void Mask(Pen& pen) {
  pen.Draw(Box(Rect::Around({}, {99, 99})), Hex(0x05080d, 0.72f));
}
void White(Pen& pen) {
  pen.Draw(Box(Rect::Around({}, {99, 99})), Hex(0xffffff));
}

void Line(Pen& pen) {
  for (int i = 0; i < 60; ++i) {
    float x = static_cast<float>(i) * 2 - 59, part = 1 - std::abs(x) / 60;
    pen.Draw(Box(Rect::Around({x, 0}, {2, 2})), kGold.faded(part * 0.7f));
  }
}

void SoftShadow(Pen& pen) {
  pen.Shadow(Box(Rect::Around({}, {36, 36}), 10), {}, 12, Hex(0, 0.7f));
}
void Glow(Pen& pen) {
  pen.Glow({}, 48, Hex(0xffe6a8, 0.75f));
}

void Selection(Pen& pen) {
  Shape body = Box(Rect::Around({}, {40, 40}), 8);
  pen.Shadow(body, {}, 5, kGold.faded(0.5f));
  pen.Keep([=](Vec2 p) { return -Grown(body, -2)(p); });
  pen.Edge(body, 2.5f, {Lighter(kGold, 0.4f), kGold});
}

void Frame(Pen& pen, const Shape& outer, float width) {
  pen.Shadow(outer, {0, -1.5f}, 3, Hex(0, 0.6f));
  pen.Keep([=](Vec2 p) { return -Grown(outer, -width / 2)(p); });
  pen.Edge(outer, width, {Lighter(kGold, 0.35f), Darker(kGold, 0.45f)});
  pen.Edge(outer, 1, {Lighter(kGold, 0.7f), kBronze});
  pen.Edge(Grown(outer, 1 - width), 1, {Darker(kBronze, 0.5f), Lighter(kGold, 0.2f)});
}
void CardFrame(Pen& pen) {
  Frame(pen, Box(Rect::Around({}, {76, 76}), 6), 5);
}
void AvatarFrame(Pen& pen) {
  Frame(pen, Box(Rect::Around({}, {56, 56}), 5), 4);
}
void RoundFrame(Pen& pen) {
  Frame(pen, Circle({}, 44), 5);
}
void Socket(Pen& pen) {
  pen.Shadow(Circle({}, 23), {0, -1}, 4, Hex(0, 0.7f));
  pen.Draw(Circle({}, 23), {Hex(0x8b97a8), Hex(0x3c4657)});
  pen.Draw(Circle({}, 19.5f), {Hex(0x1c2533), Hex(0x0e141d)});
}
void Ribbon(Pen& pen) {
  const Shape body = Box(Rect::Around({}, {60, 34}), 3);
  pen.Shadow(body, {0, -2}, 4, Hex(0, 0.6f));
  pen.Draw(body, {Hex(0x2e3a4e), Hex(0x18202d)});
  pen.Draw(Box(Rect::Around({0, 15.5f}, {60, 2})), {Lighter(kGold, 0.3f), kGold});
  pen.Draw(Box(Rect::Around({0, -15.5f}, {60, 2})), {kGold, Darker(kGold, 0.4f)});
}
void Slot(Pen& pen) {
  Shape body = Box(Rect::Around({}, {58, 58}), 8);
  pen.Draw(body, Hex(0x111822));
  Light(pen, body, 10, Hex(0, 0.35f));
  pen.Edge(body, 1.5f, {Darker(kLine, 0.3f), kLine});
}

constexpr Entry kPictures[] = {
    {"window", Window, {98, 98}, 26},  // behind a whole window or message box
    {"panel", Panel, {40, 40}, 12},    // a part of a window
    {"raised", Raised, {40, 40}, 12},  // something that lies on a panel
    {"inset", Inset, {40, 40}, 12},    // something sunk into a panel: a list, a picture
    {"row", Row, {40, 40}, 10},        // one row of a list
    {"rowSelected", RowSelected, {40, 40}, 10},
    {"popup", Popup, {68, 68}, 20},            // tips and opened lists
    {"header", Header, {96, 40}, 14},          // the strip under a title
    {"plate", Plate, {32, 32}, 12},            // dark, to read a text on any picture
    {"tagGood", Tag<0x2f7a48>, {40, 30}, 12},  // how things stand with something on sale
    {"tagBad", Tag<0xa33a33>, {40, 30}, 12},
    {"tagSoon", Tag<0x9a6a14>, {40, 30}, 12},
    {"mask", Mask, {8, 8}},                  // dims what is behind a window
    {"white", White, {8, 8}},                // to be coloured
    {"line", Line, {120, 2}},                // between parts of a window
    {"shadow", SoftShadow, {64, 64}, 30},    // under what floats
    {"glow", Glow, {96, 96}},                // behind what matters
    {"selection", Selection, {52, 52}, 18},  // around the chosen one
    {"cardFrame", CardFrame, {84, 84}, 18},
    {"avatarFrame", AvatarFrame, {64, 64}, 18},
    {"roundFrame", RoundFrame, {96, 96}},
    {"socket", Socket, {54, 54}},     // under a number on a card
    {"ribbon", Ribbon, {68, 42}, 8},  // under a card's name
    {"slot", Slot, {60, 60}, 14},     // where something can be put
};

}  // namespace

std::span<const Entry> Surfaces() {
  return kPictures;
}

}  // namespace Look
