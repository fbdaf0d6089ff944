/*
 * Greys widgets and leaves a FormerLook beside them, by which a later call knows what to give
 * back.
 */
#include "ui/kit/widgets/UIEffectExtensions.h"

#include <optional>

#include "ui/kit/widgets/ZUIGrayscaleController.h"

namespace {

// Stands beside a greyed widget and knows its look from before.
class FormerLook : public Component {
 public:
  std::optional<WidgetLook> look;
  CALLS(FormerLook)
};

}  // namespace

void UIEffectExtensions::SetGray(Object& root, bool isGray) {
  for (Widget* widget : root.AllBelow<Widget>()) {
    Object& object = widget->object();
    auto* former = object.Get<FormerLook>();
    if (isGray) {
      // Greyed twice, a widget keeps its first note; a new one would take the grey for its former
      // look.
      if (!former) object.Add<FormerLook>().look.emplace(*widget);
      widget->grey = true;
    } else if (former) {
      former->look->Restore();
      object.Remove(*former);
    }
  }
}
