#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/Navigation.h"

// What windows and message boxes have in common: a tree of widgets that the window system loads, stacks and
// takes down. It sits on the tree's root object.
class UILayer : public Component, public PanelOwner {
 public:
  enum class Type { Window, MessageBox };
  // Depths before the camera; a smaller one is in front. Boxes live on the five that are named so, or on
  // Dialogue.
  enum ZOrder {
    Layer_Normal = 0,
    Layer_MessageBox_Low = -500,
    Layer_MessageBox_Medium = -600,
    Layer_Dialogue = -700,
    Layer_Loading = -800,
    Layer_MessageBox_High = -900,
    Layer_MessageBox_Top = -1200,
  };
  // Out of the camera's sight: where hidden windows and new ones are parked.
  static constexpr float kHiddenDepth = -100000;

  virtual Type type() const = 0;
  virtual bool inited() const { return inited_; }
  virtual void SetInited(bool inited) { inited_ = inited; }
  bool isTopLayer() const;
  // From now on it takes no touches. The window system does this to what it closes; a layer does it itself
  // when it plays a motion of its own first.
  void BeginClosing();
  bool closing() const;

  Callback<> closesPanel;    // what the back key does first, while a panel of the layer's own is open
  bool resetSprite = false;  // localized pictures inside take their own size
  bool destroyed = false;    // being taken down: closing it again does nothing
  SETTING(int, sortingOrderThickness, 5);

  int SortingOrder() const override { return sortingOrder_; }
  void SetSortingOrder(int order);  // of every panel of the layer, hidden ones too
  void UpdateSortingOrder() { SetSortingOrder(sortingOrder_); }

 private:
  bool inited_ = false;
  int sortingOrder_ = 0;
};
