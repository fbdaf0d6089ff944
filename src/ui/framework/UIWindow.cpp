/*
 * Keeps a window in step with its place on UISystem's stack: it runs the window's hooks, places it
 * in depth and renumbers the drawing order. Load takes over what OnLoad left in the Navigation,
 * WindowDown and WindowAtop handle being covered and coming to the top, and Destroy ends it. The
 * two stack moves touch every window, since a change at the top shifts the index, depth and order
 * of the others.
 */
#include "ui/framework/UIWindow.h"

#include "core/Seams.h"
#include "platform/system/Log.h"
#include "ui/framework/UISystem.h"

namespace {
// A window's own code may fail; the stack goes on all the same, so that the player can leave the window.
template <class F>
void Tell(UIWindow& window, const char* what, F&& call) {
  Log::Guard(fmt::format("{} of {}", what, window.object().name()), call);
}
}  // namespace

void UIWindow::OnEscape() {
  OnClickClose();
}
void UIWindow::OnClickClose() {
  UISystem::Backward(this);
}
bool UIWindow::isTopWindow() const {
  return UISystem::TopWindow() == this;
}

void UIWindow::Load(Navigation& navigation) {
  SetInited(false);
  isAtop = false;
  Tell(*this, "OnLoad", [&] { OnLoad(navigation); });
  // Read only after OnLoad, which may set these flags on the navigation.
  resetSprite = navigation.resetSprite;
  transparent = navigation.transparent;
  startTransferEffect = navigation.startTransferEffect;
}

void UIWindow::Destroy() {
  // Marked before the hook runs, so a second call, even one from within OnUnload, returns here.
  if (std::exchange(destroyed, true)) return;
  BeginClosing();
  Tell(*this, "OnUnload", [&] { OnUnload(); });
}

void UIWindow::WindowDown(Navigation& navigation) {
  isAtop = false;
  navigation.previous = this;
  Tell(*this, "OnHide", [&] { OnHide(navigation); });
  RefreshStackWindowsSortingOrder();
}

void UIWindow::WindowAtop(Navigation& navigation) {
  bool seen = true;  // only the window directly above counts
  UISystem::EachWindow([&](int index, UIWindow& window) {
    window.index_ = index;
    // Under an opaque top window, index 1 gets kHiddenDepth; if the top one is transparent, index
    // 1 gets depth 1000.
    float depth = !seen ? kHiddenDepth : static_cast<float>(index) * 1000;
    Vec3 place = window.object().position();
    window.object().SetPosition({place.x, place.y, depth});
    Tell(window, "OnIndexChanged", [&] { window.OnIndexChanged(seen); });
    seen = window.transparent;
  });
  isAtop = true;
  Tell(*this, "OnAtop", [&] { OnAtop(navigation); });
  // Only a window that comes back to the top goes on to OnRefresh and renumbers the order here.
  if (navigation.status != Navigation::Status::WindowTop) return;
  navigation.next = this;
  Tell(*this, "OnRefresh", [&] { OnRefresh(navigation); });
  if (navigation.startLoading) UISystem::StartLoading(this);
  RefreshStackWindowsSortingOrder();
}

void UIWindow::RefreshStackWindowsSortingOrder() {
  std::vector<UIWindow*> stack;
  // The walk begins at the top, so inserting at the front puts the bottom window first. With
  // thicknesses 10 and 20 from the bottom, the orders are 0, 10 and 30.
  UISystem::EachWindow([&](int, UIWindow& window) { stack.insert(stack.begin(), &window); });
  int order = 0;
  for (UIWindow* window : stack) {
    window->SetSortingOrder(order);
    order += window->sortingOrderThickness;
    Tell(*window, "OnSortingOrderUpdated", [&] { window->OnSortingOrderUpdated(); });
    // Loops over a copy, so that a listener may add or remove listeners.
    for (const Callback<>& listener : std::vector(window->onSortingOrderUpdated)) {
      Tell(*window, "onSortingOrderUpdated", [&] { listener(); });
    }
  }
}

bool seams::ResetsSprites(const Object& object) {
  auto* window = object.GetAbove<UIWindow>();
  return window && window->resetSprite;
}
