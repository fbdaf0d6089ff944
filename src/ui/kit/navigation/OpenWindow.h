#pragma once

#include "ui/framework/UISystem.h"

// Opens a window by its class, which names its layout in `kPath`, and hands it what it is to show:
//
//   OpenWindow<CardShelf>();
//   OpenWindow(&PlayerInfo::Init, uid, canFight);
//
// Null, and nothing is called, when it is open already.
template <class Window>
Window* OpenWindow() {
  return UISystem::CreateWindow<Window>(Window::kPath);
}

template <class Window, class Result, class... Parameters>
Window* OpenWindow(Result (Window::*init)(Parameters...), std::type_identity_t<Parameters>... arguments) {
  Window* window = OpenWindow<Window>();
  if (window) (window->*init)(std::forward<Parameters>(arguments)...);
  return window;
}
