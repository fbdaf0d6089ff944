#pragma once

#include "platform/widgets/Controls.h"
#include "platform/widgets/UIPanel.h"

// What can be dragged, thrown and wheeled. Every touch area on or below its object does so, unless the area
// keeps its drags for itself. It has one of its own, as large as the clip and behind all others, so that it
// can be dragged by the gaps between its items, too.
class Scroller : public Component {
 public:
  void Created() override;
  virtual bool Pressed(bool down) = 0;  // true when it caught a throw: what lies there is not clicked then
  virtual void Dragged(Vec2 distance) = 0;  // in units of the screen
  virtual void Wheel(float steps) = 0;
};

// Lets the content of a clipping panel be dragged. It sits on the panel's object and moves that, while the
// clip rectangle moves against it and so stands still on the screen: whoever remembers both the object's
// position and the clip can put the panel back.
//
// A list that has widgets only for what can be seen of it says by `contentArea` how long it is.
//
// With `centreAmong` it is a wheel or a carousel: it comes to rest with a child of that object in the middle
// of the clip, the first and the last one included.
class ScrollPanel : public Scroller {
 public:
  SETTING(Vec2, dragScale, {0, 1});  // 0 locks a direction
  SETTING(float, momentumAmount,
          35);                    // how far a throw carries: hundredths of a second at the finger's speed
  SETTING(bool, restrict, true);  // the content springs back inside the clip
  SETTING(bool, onlyWhenNeeded, true);  // what fits is not dragged
  SETTING(float, wheelFactor, 60);      // units a step of the wheel
  SETTING(Rect, contentArea, {});       // in the panel's space; empty: what its widgets cover
  OPTIONAL_FIELD(ScrollBar, horizontalBar);
  OPTIONAL_FIELD(ScrollBar, verticalBar);
  OPTIONAL_FIELD(Object, centreAmong);
  SETTING(float, centreStrength, 8);  // of the spring that takes a child to the middle
  Vec2 momentum;                      // what is left of a throw: 1 carries the content 800 units further

  UIPanel& panel() const;
  Rect contentBounds() const;  // in the panel's space
  bool contentFits() const;
  void MoveBy(Vec2 distance);  // at once
  void MoveTo(Vec3 position);  // the panel object's own position
  void ResetPosition() { ToStart(); }
  void ToStart();
  void ToEnd();
  void RestrictWithinBounds(bool atOnce);
  void SpringTo(Vec3 position, float strength = 8,
                Callback<> onFinished = {});  // also while it is switched off
  void StopSpring();                          // where it is; onFinished is not called
  bool springing() const;
  void CentreOn(const Object& child, bool atOnce = false);  // anything below it, with or without centreAmong
  Object* centred() const;  // the shown child of centreAmong that is nearest to the middle now
  Callback<> onCentred;     // it has come to rest on one
  Callback<> onPressed;     // whether it moves then or not
  Callback<> onDragStarted;
  Callback<> onDragFinished;  // after every release: a press may have stopped it between two items

  void SettingChanged() override { barsSeen_ = 0; }
  void Started() override;
  void Frame() override;
  void LateFrame() override;
  void Disabled() override;
  bool Pressed(bool down) override;
  void Dragged(Vec2 distance) override;
  void Wheel(float steps) override;
  void OnBarChanged();
  CALLS(ScrollPanel, OnBarChanged, ResetPosition)

 private:
  struct Extent {
    Rect content, view;
  };
  Extent extent() const;
  float glideTime() const;  // seconds
  Vec2 WayToMiddle(const Object& child) const;
  Object* NearestAfter(Vec2 way) const;
  void TurnWheel(const Object& from, float steps);
  void Rest();
  void NoteSpeed();
  void ShowBars();
  bool pressed_ = false, dragging_ = false, settled_ = true, showingBars_ = false;
  bool wheeled_ = false;    // the spring runs for the wheel
  Vec2 moved_, recentWay_;  // of the finger: since the last frame, and lately
  float recentTime_ = 0;
  std::uint64_t barsSeen_ = 0;
};

// On an item, it names what is dragged there, in place of the nearest above. Switched off, nothing is.
class DragContents : public Component {
 public:
  OPTIONAL_FIELD(Scroller, panel);  // empty: the nearest above
  Scroller* Target() const;
  CALLS(DragContents)
};
