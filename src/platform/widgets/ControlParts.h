#pragma once

#include <string_view>

#include "platform/scene/Layout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/TouchArea.h"

// What the controls build their own look from, when a layout gives them nothing but attributes.
namespace ControlParts {

// The size that the layout gives, or `otherwise`; the touch area takes it.
Vec2 TakeSize(Object& control, const Attributes& attributes, Vec2 otherwise);

Sprite& AddSprite(Object& control, std::string_view name, std::string_view picture, Vec2 size, int depth = 0);
Label& AddLabel(Object& control, std::string_view name, float letter, float width,
                Pivot pivot = Pivot::Centre);

// Moves along the control's box from its left or lower end (0) to the other (1), where the pointer is now.
float PointerAlong(const TouchArea& area, bool vertical);

}  // namespace ControlParts
