/*
 * Makes the parts that controls share: a touch area of the control's size, and sprites and labels
 * as named child objects. It also tells how far along a control the pointer is.
 */
#include "platform/widgets/ControlParts.h"

#include "platform/look/Look.h"
#include "platform/scene/Input.h"

namespace ControlParts {

Vec2 TakeSize(Object& control, const Attributes& attributes, Vec2 otherwise) {
  Vec2 size = attributes.Read("size", otherwise);
  control.Need<TouchArea>().size = size;
  return size;
}

Sprite& AddSprite(Object& control, std::string_view name, std::string_view picture, Vec2 size, int depth) {
  Sprite& sprite = Object::Create(std::string(name), &control).Add<Sprite>();
  sprite.sprite = std::string(picture);
  sprite.depth = depth;
  sprite.SetSize(size);
  return sprite;
}

Label& AddLabel(Object& control, std::string_view name, float letter, float width, Pivot pivot) {
  Label& label = Object::Create(std::string(name), &control).Add<Label>();
  label.SetSize({letter, letter});
  label.lineWidth = width;
  // Goes with the line width above, so that long text has a limit to shrink to.
  label.shrink = true;
  label.pivot = pivot;
  label.color = Look::kBody;
  label.depth = 2;
  return label;
}

float PointerAlong(const TouchArea& area, bool vertical) {
  Rect box = area.box();
  Vec2 point = Input::PositionIn(area.object());
  // Gives 0 at the left or bottom and 1 at the other end, unclamped, so a pointer outside gives
  // less or more. In a box from -50 to 150, a point at 0 gives 0.25.
  return vertical ? (point.y - box.bottom) / box.height() : (point.x - box.left) / box.width();
}

}  // namespace ControlParts
