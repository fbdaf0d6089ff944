#pragma once

#include "platform/widgets/Widgets.h"

// Small things that a layout puts on its objects, and that no code needs to know.

// Gives objects one size on usual screens and another one on screens that are not as wide.
class AutoSize : public Component {
 public:
  SETTING(Vec3, m_vecSizeOn_16_9, {1, 1, 1});
  SETTING(Vec3, m_vecSizeOn_16_10, {0.9f, 0.9f, 1});
  FIELDS(Object, m_tsfObjs);

  void Frame() override;
  CALLS(AutoSize)

 private:
  float shape_ = 0;  // of the screen: its height by its width
};

// Turns its object for ever.
class AutoRotation : public Component {
 public:
  SETTING(float, m_fASpeed, 180);      // degrees a second
  SETTING(Vec3, movement, {0, 1, 0});  // how much of that about each axis

  void Frame() override;
  CALLS(AutoRotation)
};

// Gives touch areas the size of all widgets below its object, and more if wanted, whenever the screen's width
// has changed.
class BoxColliderAutoSize : public Component {
 public:
  FIELD(TouchArea, m_colBig);
  OPTIONAL_FIELD(TouchArea, m_colSmall);
  SETTING(Vec2, m_vecSizeAdjust, {});  // what both have more than the widgets
  SETTING(float, m_fBigColExtent, 0);  // the big one's further height
  SETTING(bool, m_bSetCenter, true);   // they move with the widgets, too
  SETTING(bool, m_bAdjustNow, false);  // for code that has changed these

  void Frame() override;
  CALLS(BoxColliderAutoSize)

 private:
  void Fit();
  float m_fWidthRecorder = 0;
};

// Leaves a label the room that its neighbour does not need.
class UILabelAutoWidth : public Component {
 public:
  FIELD(Object, m_pobjLeft);

  void Started() override;
  void LateFrame() override;
  CALLS(UILabelAutoWidth)

 private:
  float m_fOriginWidth = 0;
};

// Gives a sprite the colour of another one.
class UISpriteColorSync : public Component {
 public:
  FIELD(Sprite, spriteMaster);

  void LateFrame() override;
  CALLS(UISpriteColorSync)
};

// Gives a text input its hint in the player's language.
class InputHint : public Component {
 public:
  SETTING(std::string, hintId, {});

  void Created() override;
  CALLS(InputHint)
};

// Shows something while its touch area is pressed.
class UIButtonActiveObj : public Component {
 public:
  FIELD(Object, m_objHighlight);

  void OnPress(bool down) {
    if (m_objHighlight) m_objHighlight->Show(down);
  }
  CALLS(UIButtonActiveObj, OnPress)
};

// Calls an operation, with its own object, when its touch area feels what `trigger` says.
class UIMessageHandler : public Component {
 public:
  enum class Trigger { Click, Over, Out, Press, Release, DoubleClick };
  SETTING(Trigger, trigger, Trigger::Click);
  SETTING(std::string, functionName, {});
  SETTING(bool, includeChildren, false);  // all that is shown below the target hears it, too
  OPTIONAL_FIELD(Object, target);         // without one, its own object

  void OnClick() { Send(Trigger::Click); }
  void OnDoubleClick() { Send(Trigger::DoubleClick); }
  void OnHover(bool over) { Send(over ? Trigger::Over : Trigger::Out); }
  void OnPress(bool down) { Send(down ? Trigger::Press : Trigger::Release); }
  CALLS(UIMessageHandler, OnClick, OnDoubleClick, OnHover, OnPress)

 private:
  void Send(Trigger felt);
};
constexpr std::string_view NamesOf(UIMessageHandler::Trigger) {
  return "click over out press release doubleClick";
}
