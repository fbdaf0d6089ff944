#pragma once

#include "platform/widgets/Widget.h"

// Puts its object's children in rows and columns of one size, in the frame in which they change and before
// they are drawn. Hidden children take no room unless asked to.
class Grid : public Component {
 public:
  SETTING(Vec2, cell, {200, 200});  // 0 in one direction: a single row or column
  SETTING(int, perLine, 0);         // 0: all in one line
  SETTING(bool, vertical, false);   // lines run downward
  SETTING(bool, byName, false);     // in the order of their names, not as they were added
  SETTING(bool, countHidden, false);
  SETTING(bool, centred, false);  // around the grid's own position, not from it on
  SETTING(Vec2, spacing, {});     // more room between cells

  void Reposition();      // now
  void RepositionSoon();  // when this frame is drawn
  Callback<> onReposition;

  void ChildrenChanged() override { RepositionSoon(); }
  void LateFrame() override;
  void SettingChanged() override { RepositionSoon(); }
  CALLS(Grid, Reposition)

 protected:
  virtual void Arrange(const std::vector<Object*>& children);          // those that take room
  void Place(const std::vector<Object*>& children, Vec2 first) const;  // from the centre of the first cell on

 private:
  bool due_ = true;
};

// The same for children of different sizes: each takes the room that its widgets need, also when a label
// changes.
class Table : public Component {
 public:
  SETTING(int, columns, 1);  // 0: all in one row
  SETTING(Vec2, padding, {});
  SETTING(bool, upward, false);
  SETTING(bool, byName, false);
  SETTING(bool, countHidden, false);

  virtual void Reposition();
  void RepositionSoon();
  Callback<> onReposition;

  void ChildrenChanged() override { RepositionSoon(); }
  void LateFrame() override;
  void SettingChanged() override { RepositionSoon(); }
  CALLS(Table, Reposition)

 private:
  bool due_ = true;
};

enum class Side { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
constexpr std::string_view NamesOf(Side) {
  return "topLeft top topRight left centre right bottomLeft bottom bottomRight";
}

// Keeps its object at a side of the screen, of its safe area, or of a widget.
class Anchor : public Component {
 public:
  SETTING(Side, side, Side::Centre);
  SETTING(Vec2, offset, {});  // in units
  SETTING(bool, safeArea, false);
  SETTING(bool, once, false);
  OPTIONAL_FIELD(Widget, widget);

  void Started() override { Apply(); }
  void LateFrame() override;
  void SettingChanged() override { followed_ = {}; }
  void Apply();
  CALLS(Anchor, Apply)

 private:
  Rect followed_;  // as it was when this was put in its place
};

// Keeps its object as large as the screen or a widget, in one direction or both.
class Stretch : public Component {
 public:
  SETTING(bool, horizontal, true);
  SETTING(bool, vertical, true);
  SETTING(Vec2, relative, {1, 1});  // part of the size
  SETTING(bool, once, false);
  OPTIONAL_FIELD(Widget, widget);

  void Started() override { Apply(); }
  void LateFrame() override;
  void SettingChanged() override { followed_ = {}; }
  void Apply();
  CALLS(Stretch, Apply)

 private:
  Rect followed_;
};
