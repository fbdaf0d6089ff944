/*
 * Paints the parts of the controls in a few families and lists them by name in kPictures, which
 * Controls() hands to the lookup. Pushable(), Tab(), Fill() and RoundButton() hold the form, and
 * small functions add the colours or a symbol, because a table entry's function takes the Pen
 * alone. Where an entry has a border, the rounded corners lie inside it, so that slicing stretches
 * straight parts and leaves the corners as they are.
 */
#include "platform/look/LookParts.h"

// What players press, drag and fill.
namespace Look {
namespace {

using namespace shape;

constexpr Color kShine = Hex(0xffffff, 0.10f);
constexpr Vec2 kRound{48, 48};

void Pushable(Pen& pen, Color color, Color line) {
  Rect room = pen.bounds();
  // The wider gap below leaves room for the dark side and the shadow. With the rounding of 9 the
  // corners end 13 units above the lower side, within the border of 15.
  Shape body = Box({room.left + 2, room.bottom + 4, room.right - 2, room.top - 1}, 9);
  pen.Shadow(body, {0, -2}, 2, Hex(0, 0.6f));
  // The same shape, a little lower and darker, shows under the face as the button's thickness. It
  // has to be drawn before the face.
  pen.Draw(Moved(body, {0, -1.5f}), Darker(color, 0.5f));
  pen.Draw(body, {Lighter(color, 0.12f), Darker(color, 0.16f)});
  pen.Edge(body, 1.2f, {Lighter(line, 0.15f), Darker(line, 0.2f)});
  // A thin light line inside the edge fades out towards the bottom, as if lit from above.
  pen.Edge(Grown(body, -1.2f), 1, {kShine, Hex(0xffffff, 0)});
}
void Button(Pen& pen) {
  Pushable(pen, kBronze, kGold);
}
void ButtonSecondary(Pen& pen) {
  Pushable(pen, Hex(0x3a4a61), Hex(0x71839c));
}
void ButtonDanger(Pen& pen) {
  Pushable(pen, Hex(0x8f3832), Hex(0xd98277));
}
void ButtonGood(Pen& pen) {
  Pushable(pen, Hex(0x3f7547), Hex(0x93c794));
}

// The disc sits one unit above the middle to make room for its shadow. The symbols of Close() and
// Back() are centred on y = 1 for the same reason: 7.5 and -5.5, 9 and -7.
void RoundButton(Pen& pen) {
  Shape body = Circle({0, 1}, 20);
  pen.Shadow(body, {0, -2}, 2.5f, Hex(0, 0.6f));
  pen.Draw(body, {Hex(0x43546d), Hex(0x28354a)});
  pen.Edge(body, 1.5f, {kGold, Darker(kGold, 0.3f)});
}
void Close(Pen& pen) {
  RoundButton(pen);
  Strokes(pen, {{{-6.5f, 7.5f}, {6.5f, -5.5f}}, {{6.5f, 7.5f}, {-6.5f, -5.5f}}}, 3.6f);
}
void Back(Pen& pen) {
  RoundButton(pen);
  Strokes(pen, {{{3, 9}, {-5, 1}, {3, -7}}}, 3.8f);
}
void Arrow(Pen& pen) {
  Strokes(pen, {{{-5, 13}, {8, 0}, {-5, -13}}}, 5.5f);
}
void PopupArrow(Pen& pen) {
  pen.Draw(Polygon({{-6, 3}, {6, 3}, {0, -4}}, 1), kTitle);
}

void Tab(Pen& pen, Color top, Color bottom, Color line) {
  Rect room = pen.bounds();
  // The body reaches 12 units below the picture, more than its rounding of 9, so the lower corners
  // and the lower line are cut off and the tab stands flat on what is under it.
  Shape body = Box({room.left + 1, room.bottom - 12, room.right - 1, room.top - 1}, 9);
  pen.Draw(body, {top, bottom});
  pen.Edge(body, 1.2f, line);
}
void TabNormal(Pen& pen) {
  Tab(pen, Hex(0x273346), Hex(0x1d2736), kLine.faded(0.8f));
}
void TabSelected(Pen& pen) {
  Tab(pen, Hex(0x8f6630), Hex(0x4d3c27), kGold);
  // The stripe covers the lowest two units, from -20 to -18. It is wider than the picture, so it
  // still runs from side to side.
  pen.Draw(Box(Rect::Around({0, -19}, {80, 2})), kGold);
}

void Bar(Pen& pen) {
  // The rounding is half the height, which makes the ends half circles. One unit of margin and 7
  // of rounding give the border of 8.
  Shape body = Box(Rect::Around({}, {38, 14}), 7);
  pen.Draw(body, {Hex(0x070a0f), Hex(0x141b26)});
  pen.Edge(body, 1, {Hex(0, 0.8f), kLine.faded(0.8f)});
}
void Fill(Pen& pen, Color color) {
  // This fills its picture of 36 by 12 without a margin, 2 units smaller on each side than the
  // bar's picture.
  Shape body = Box(Rect::Around({}, {36, 12}), 6);
  pen.Draw(body, {Lighter(color, 0.18f), Darker(color, 0.22f)});
  // The gloss is cut to the body, so that it cannot stick out at the round ends.
  pen.Draw(Common(body, Box({-15, 1.5f, 15, 4}, 1.2f)), Hex(0xffffff, 0.22f));
}
void BarFill(Pen& pen) {
  Fill(pen, kGold);
}
void BarGreen(Pen& pen) {
  Fill(pen, kGreen);
}
void BarRed(Pen& pen) {
  Fill(pen, kRed);
}
void BarBlue(Pen& pen) {
  Fill(pen, Darker(kBlue, 0.3f));  // figures stand on it
}

void Input(Pen& pen) {
  Shape body = Box(Rect::Around({}, {38, 38}), 6);
  pen.Draw(body, Darker(kGround, 0.2f));
  pen.Edge(body, 1, {Hex(0, 0.6f), kLine.faded(0.7f)});
  // The gold line lies just inside the lower edge. It runs past the stretched middle, from -10 to
  // 10, on both sides, so it grows with the field without a gap.
  pen.Draw(Box({-14, -18.6f, 14, -17.4f}), kGold.faded(0.35f));
}
void CheckBox(Pen& pen) {
  Shape body = Box(Rect::Around({}, {30, 30}), 7);
  pen.Draw(body, {Darker(kGround, 0.3f), kWindow});
  pen.Edge(body, 1.5f, {kLine, Lighter(kLine, 0.2f)});
}
void Check(Pen& pen) {
  // Check box and mark have pictures of equal size, so the mark sits right when both are laid on
  // the same spot.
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
void ScrollBar(Pen& pen) {
  pen.Draw(Box(Rect::Around({}, {10, 30}), 5), Hex(0x05080d, 0.55f));
}
void ScrollThumb(Pen& pen) {
  // One unit narrower on each side than the scroll bar, which stays visible around it as a groove.
  Shape body = Box(Rect::Around({}, {8, 28}), 4);
  pen.Draw(body, {Lighter(kLine, 0.25f), kLine});
}

// The values are the name, the drawing function, the size in units and, for what is stretched, the
// border.
constexpr Entry kPictures[] = {
    {"button", Button, {48, 48}, 15},  // what the window is for
    {"buttonSecondary", ButtonSecondary, {48, 48}, 15},
    {"buttonDanger", ButtonDanger, {48, 48}, 15},
    {"buttonGood", ButtonGood, {48, 48}, 15},
    {"buttonRound", RoundButton, kRound},  // under an icon
    {"close", Close, kRound},
    {"back", Back, kRound},
    {"arrow", Arrow, kRound},  // to the right
    {"tab", TabNormal, {40, 40}, 12},
    {"tabSelected", TabSelected, {40, 40}, 12},
    {"bar", Bar, {40, 16}, 8},  // behind a bar's filled part
    {"barFill", BarFill, {36, 12}, 6},
    {"barGreen", BarGreen, {36, 12}, 6},
    {"barRed", BarRed, {36, 12}, 6},
    {"barBlue", BarBlue, {36, 12}, 6},
    {"input", Input, {40, 40}, 10},
    {"checkBox", CheckBox, {32, 32}},
    {"check", Check, {32, 32}},  // in a check box
    {"popupArrow", PopupArrow, {20, 20}},
    {"sliderThumb", SliderThumb, {32, 32}},
    {"scrollBar", ScrollBar, {10, 30}, 5},
    {"scrollThumb", ScrollThumb, {10, 30}, 5},
};

}  // namespace

std::span<const Entry> Controls() {
  return kPictures;
}

}  // namespace Look
