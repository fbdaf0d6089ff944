#include "ui/kit/widgets/UIEffectExtensions.h"

#include <unordered_map>

#include "ui/kit/widgets/ZUIGrayscaleController.h"

void UIEffectExtensions::SetGray(Object* root, bool isGray) {
  static std::unordered_map<const Widget*, WidgetLook> greyed;
  std::erase_if(greyed, [](const auto& entry) { return entry.second.gone(); });
  if (!root) return;
  for (Widget* widget : root->AllBelow<Widget>()) {
    if (isGray) {
      greyed.try_emplace(widget, *widget);
      widget->grey = true;
    } else if (auto known = greyed.extract(widget)) {
      known.mapped().Restore();
    }
  }
}
