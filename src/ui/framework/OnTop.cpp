/*
 * Looks once a frame whether the source's window is open and on top, and throws Cancelled when
 * that window has gone.
 */
#include "ui/framework/OnTop.h"

#include "ui/framework/UIWindow.h"

Task<> OnTop(const Component* source) {
  const Ref<UIWindow> window = source->object().GetAbove<UIWindow>();
  do {
    co_await NextFrame();
    if (!window) throw Cancelled();
  } while (!window->inited() || !window->isTopWindow());
}
