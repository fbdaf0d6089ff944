#pragma once

// All that a window needs to name its parts.

#include "platform/motion/DesignedTween.h"
#include "platform/motion/SpriteAnimation.h"
#include "platform/scene/Layout.h"
#include "platform/widgets/Arrange.h"
#include "platform/widgets/Controls.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollPanel.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Texture.h"
#include "platform/widgets/TouchArea.h"
#include "platform/widgets/UIPanel.h"

// What makes one of them by its name is compiled in Widgets.cpp, and not again by everybody who includes
// this.
// clang-format off
#define WIDGETS(DO) \
  DO(Anchor) DO(Button) DO(CheckBox) DO(ClickArea) DO(DragContents) DO(Grid) DO(Label) DO(PopupList) \
  DO(ScrollBar) DO(ScrollPanel) DO(Slider) DO(Sprite) DO(SpriteAnimation) DO(Stretch) DO(Table) \
  DO(Template) DO(TextInput) DO(Texture) DO(TouchArea) DO(TweenAlpha) DO(TweenColor) DO(TweenFill) \
  DO(TweenPosition) DO(TweenRotation) DO(TweenScale) DO(UIPanel)
// clang-format on
#define COMPILED_ELSEWHERE(Class) extern template const ComponentKind& ComponentKind::Of<Class>();
WIDGETS(COMPILED_ELSEWHERE)
#undef COMPILED_ELSEWHERE
