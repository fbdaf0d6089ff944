#pragma once

#include "platform/scene/Object.h"

class Canvas;
class UIPanel;

enum class Pivot { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
constexpr std::string_view NamesOf(Pivot) {
  return "topLeft top topRight left centre right bottomLeft bottom bottomRight";
}
Vec2 FromCentre(Pivot pivot);  // where the pivot lies in a box of size 1 around the centre: -0.5 to 0.5

// Something that is drawn. It fills its object's own unit square, so the object's local scale is its size:
// 200 by 60 units, or a label's letter height. It belongs to the nearest panel above it.
class Widget : public Component {
 public:
  SETTING(Color, color, {});
  SETTING(Pivot, pivot, Pivot::Centre);  // which point of it lies on the object's position
  SETTING(int, depth, 0);                // greater is in front, among widgets of one panel at one z
  SETTING(bool, grey, false);            // drawn without colours
  SETTING(bool, additive, false);        // its light is added to what lies behind: glows, sparks, highlights

  float alpha() const { return color->a; }
  void SetAlpha(float alpha) { color = Color{color->r, color->g, color->b, alpha}; }
  Vec2 size() const { return object().scale().xy(); }
  void SetSize(Vec2 size) { object().SetScale({size.x, size.y, 1}); }
  UIPanel* panel() const;
  void Show(bool shown = true) { object().Show(shown); }
  void Hide() { Show(false); }

  // What it covers in its object's own space: the unit square, shifted by the pivot.
  virtual Rect area() const;
  // Called while its panel is drawn.
  virtual void Draw(Canvas& canvas) = 0;
  void SettingChanged() override;
};

// What all shown widgets at and below `root` cover, measured in the space of `in`.
Rect BoundsOf(const Object& root, const Object& in);
// Draws a whole tree without colours, or with them again.
void SetGrey(Object& root, bool grey);
