#pragma once

#include "core/ResourceSystem.h"
#include "platform/widgets/Widgets.h"

// What the views of cards and runes do alike.
namespace view {

constexpr std::string_view kSizes[] = {"Big", "Middle", "Small", "Head"};

template <class View>
View* Create(std::string_view name, Object* parent) {
  const std::string path = fmt::format("GUI/Common/CardRuneObject/{}", name);
  auto layout = ResourceSystem::Load<Layout>(path);
  if (!layout) throw LayoutError("there is no " + path);
  return &layout->Create(parent).Need<View>();
}

// For labels that a layout may do without.
template <class Text>
void Write(Label* label, Text&& text) {
  if (label) label->text = std::forward<Text>(text);
}
inline void Show(Widget* widget, bool show) {
  if (widget) widget->Show(show);
}

inline void SetIndependentPanel(Object& object, bool own) {
  UIPanel* panel = object.Get<UIPanel>();
  if (own && !panel) object.Add<UIPanel>();
  if (!own && panel) object.Remove(*panel);
}

}  // namespace view
