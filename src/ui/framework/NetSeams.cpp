#include <algorithm>

#include "net/Seams.h"
#include "ui/framework/Seams.h"
#include "ui/framework/UISystem.h"

void seams::StartLoading() {
  UISystem::StartLoading(nullptr);
}
void seams::OnLoadOK(const Component* source) {
  UISystem::OnLoadOK(source);
}
void seams::BroadcastMessage(CallName operation, const Arg& arg) {
  UISystem::BroadcastMessage(operation, arg);
}

// A row that asks may be made anew meanwhile, so all that it lies in is remembered.
Callback<> seams::LoadAnew(const Component* asker) {
  std::vector<Ref<Object>> above;
  for (Object* at = asker ? &asker->object() : nullptr; at; at = at->parent()) above.emplace_back(at);
  return {Forever, [above] {
            // Not every asker tells of a failure.
            if (!above.empty() && !UISystem::TopMessageBox()) PopBox("net.lost", {});
            for (const Ref<Object>& at : above) {
              if (!at) continue;
              if (at->Call("LoadAnew")) return;
              const auto* window = at->Get<UIWindow>();
              if (window && window->isTopWindow() && !InAnyGuide())  // else a guide would wait for ever
                UISystem::Backward(window);
              if (auto* box = at->Get<UIMessageBox>(); box && !box->destroyed) box->Cancel();
            }
            UIWindow* top = UISystem::TopWindow();
            if (top && !top->object().Call("LoadAnew")) top->object().CallBelow("LoadAnew");  // its pages do
          }};
}

const Component* seams::TopLoader() {
  const auto loads = [](const Component* part) { return part->FindCall("LoadAnew"); };
  const Component* found = nullptr;
  UISystem::EachWindow([&](int, UIWindow& window) {
    if (!found && std::ranges::any_of(window.object().AllBelow<Component>(), loads)) found = &window;
  });
  return found;
}
