#pragma once

#include "platform/widgets/Controls.h"
#include "platform/widgets/UIPanel.h"

// Lets the content of a clipping panel be dragged. It sits on the panel's object and moves that, while the clip
// rectangle moves against it and so stands still on the screen: whoever remembers both the object's position and
// the clip can put the panel back.
class ScrollPanel : public Component {
 public:
  SETTING(Vec2, dragScale, {0, 1});         // 0 locks a direction
  SETTING(float, momentumAmount, 35);       // how far a throw carries
  SETTING(bool, restrict, true);            // the content springs back inside the clip
  SETTING(bool, onlyWhenNeeded, true);      // what fits is not dragged
  SETTING(float, wheelFactor, 60);          // units a step of the wheel
  OPTIONAL_FIELD(ScrollBar, horizontalBar);
  OPTIONAL_FIELD(ScrollBar, verticalBar);
  Vec2 momentum;                            // units a second

  UIPanel& panel() const;
  Rect contentBounds() const;               // in the panel's space
  bool contentFits() const;
  void MoveBy(Vec2 distance);               // at once
  void MoveTo(Vec3 position);               // the panel object's own position
  void ResetPosition() { ToStart(); }
  void ToStart();
  void ToEnd();
  void RestrictWithinBounds(bool atOnce);
  void SpringTo(Vec3 position, float strength = 8, Callback<> onFinished = {});
  void StopSpring();
  bool springing() const { return springing_; }
  Callback<> onDragStarted, onDragFinished;

  void Frame() override;
  void LateFrame() override;
  void Pressed(bool down);                  // from its items and its own area
  void Dragged(Vec2 distance);
  void Wheel(float steps);
  void OnPress(bool down) { Pressed(down); }
  void OnDrag(Vec2 distance) { Dragged(distance); }
  void OnScroll(float steps) { Wheel(steps); }
  void OnBarChanged();
  CALLS(ScrollPanel, OnPress, OnDrag, OnScroll, OnBarChanged, ResetPosition)

 private:
  void ShowBars();
  bool pressed_ = false, dragging_ = false, springing_ = false, showingBars_ = false;
  Vec3 springTarget_;
  float springStrength_ = 8;
  Callback<> onSprung_;
};

// On an item of a scroll panel: what is dragged there drags the panel. Every touch area below a scroll panel's
// object that has none of its own behaves as if it had one.
class DragContents : public Component {
 public:
  OPTIONAL_FIELD(ScrollPanel, panel);       // empty: the nearest above
  void OnPress(bool down);
  void OnDrag(Vec2 distance);
  void OnScroll(float steps);
  CALLS(DragContents, OnPress, OnDrag, OnScroll)

 private:
  ScrollPanel* Target() const;
};
