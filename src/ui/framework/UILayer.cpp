/*
 * Holds what windows and boxes share, the mark of closing and the order of their panels, and the
 * context that a window leaves behind.
 */
#include "ui/framework/UILayer.h"

#include "platform/widgets/Numb.h"
#include "ui/framework/UISystem.h"

bool UILayer::isTopLayer() const {
  return UISystem::TopLayer() == this;
}

void UILayer::BeginClosing() {
  // The Numb component is itself the mark that closing() looks for, so a second call adds nothing.
  if (alive() && !closing()) object().Add<Numb>();
}

bool UILayer::closing() const {
  return object().Get<Numb>();
}

void UILayer::SetSortingOrder(int order) {
  sortingOrder_ = order;
  for (UIPanel* panel : object().AllBelow<UIPanel>()) panel->SetSortingOrder(order);
}

NavigationContext::NavigationContext(const UIWindow& window) : windowType(&window.kind()) {}

NavigationContext& NavigationContext::SetParameter(const std::string& key, std::any value) {
  if (!key.empty()) parameters[key] = std::move(value);
  return *this;
}
