#pragma once

#include <any>
#include <map>
#include <memory>
#include <string>

#include "platform/scene/Component.h"

class UILayer;
class UIWindow;

// What is known of a window that was left, for the one that comes back: its class, and whatever it wants to
// pass on.
class NavigationContext {
 public:
  explicit NavigationContext(const UIWindow& window);

  template <class T>
  bool IsWindow() const {  // exactly T: an heir is another window
    return windowType == &ComponentKind::Of<T>();
  }
  NavigationContext& SetParameter(const std::string& key, std::any value);  // an empty key is ignored
  template <class T>
  bool TryGetParameter(const std::string& key, T& value) const {
    auto found = parameters.find(key);
    const T* stored = found == parameters.end() ? nullptr : std::any_cast<T>(&found->second);
    value = stored ? *stored : T{};
    return stored;
  }

  const ComponentKind* windowType;
  std::map<std::string, std::any> parameters;
};

// Handed to a window or box whenever it is loaded, topped or covered. Its OnLoad may change the flags.
struct Navigation {
  enum class Status { Create, WindowTop, WindowDown, CoverByBox, UnCover };

  bool startLoading = false;  // it waits for data: the loading box stays until UISystem::OnLoadOK
  bool resetSprite = true;
  bool startTransferEffect = true;  // the screen fades when it opens and when it is left
  bool transparent = false;         // the window below stays visible
  Status status = Status::Create;
  UILayer* previous = nullptr;                           // where we come from
  UILayer* next = nullptr;                               // where we go
  std::shared_ptr<NavigationContext> fromWindowContext;  // going back: the window that was left
};
