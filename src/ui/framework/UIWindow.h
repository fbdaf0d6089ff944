#pragma once

#include <vector>

#include "ui/framework/UILayer.h"

// A screen of the game, on the stack of UISystem. A window is this class, a layout at its resource path, and
// OnLoad:
//
//   void PlayerInfo::OnLoad(Navigation& navigation) {
//     navigation.startLoading = true;      // until UISystem::OnLoadOK(this)
//     m_labServerName->text = ...;
//   }
//
// A window that cannot do without its data asks for it with AskToOpen, which also closes it when none comes.
class UIWindow : public UILayer {
 public:
  Type type() const override { return Type::Window; }

  virtual void OnSortingOrderUpdated() {}
  virtual void OnLoad(Navigation& navigation) = 0;
  virtual void OnUnload() {}
  virtual void OnAtop(const Navigation& navigation) {}  // it is the top window now
  virtual void OnRefresh(Navigation& navigation) {}     // ... because the one above was left
  virtual void OnHide(const Navigation& navigation) {}  // another one has come on top
  virtual void OnIndexChanged(bool shown) {}            // below the top: can it be seen?
  virtual void OnEscape();                              // the back key; goes back one window
  virtual void OnClickClose();                          // what a layout's way out calls; so does this

  bool isTopWindow() const;
  int Index() const { return index_; }  // on the stack: 0 is the top window
  SETTING(bool, stopsTouches, true);    // false: what misses its controls reaches the window below
  bool isAtop = false;
  bool transparent = false;
  bool startTransferEffect = false;
  Color exchangeColor{0, 0, 0, 0};  // of the fade in which it opens
  std::vector<Callback<>> onSortingOrderUpdated;

 private:
  friend class UISystem;
  void Load(Navigation& navigation);
  void Destroy();  // marks it and tells it, once
  void WindowAtop(Navigation& navigation);
  void WindowDown(Navigation& navigation);
  static void RefreshStackWindowsSortingOrder();
  int index_ = 0;

  CALLS(UIWindow, OnClickClose)
};
