#pragma once

#include <optional>

#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/TouchArea.h"

// A control is an object with a touch area; what it looks like are widgets below it, which the layout or the
// control itself (from its `sprite`, `text` or `id`) puts there.

// Tells its event when it is clicked. A layout may give it an `icon`, alone or before its text. Grey, it
// looks so and hears nothing.
class Button : public Component {
 public:
  EVENT(click);
  SETTING(bool, interactable, true);
  SETTING(Color, hoverTint, {1.08f, 1.08f, 1.08f, 1});
  SETTING(Color, pressedTint, {0.85f, 0.85f, 0.85f, 1});
  SETTING(std::string, sound, {});  // of a click; empty is the usual one, "none" is none

  void Configure(const Attributes& attributes) override;
  void SetText(std::string_view text);  // on its label, when it has one
  Label* label() const { return object().GetBelow<Label>(); }
  Sprite* background() const { return object().GetBelow<Sprite>(); }

  virtual void OnClick();
  void OnPress(bool down);
  void OnDrag();  // no click will follow, so that it does not look pressed any longer
  void OnHover(bool over);
  void SettingChanged() override { ShowState(); }
  void Disabled() override;
  CALLS(Button, OnClick, OnPress, OnDrag, OnHover)

 protected:
  virtual bool CanInteract() const { return interactable; }
  virtual void ShowState();
  bool down_ = false, over_ = false;

 private:
  bool grey_ = false;
  Color plain_;  // of the background, while it is tinted
  std::optional<Color> tinted_;
};

// On or off. In a group, switching one on switches the others of the same parent off.
class CheckBox : public Component {
 public:
  EVENT(change);  // with the new state
  SETTING(bool, checked, false);
  SETTING(std::string, group, {});
  OPTIONAL_FIELD(Widget, mark);  // shown while it is on

  void Configure(const Attributes& attributes) override;
  void Created() override;
  void OnClick();
  void SettingChanged() override;
  CALLS(CheckBox, OnClick)

 private:
  std::optional<bool> told_;  // empty until it is built
};

// One of several texts; a click opens the list of them.
class PopupList : public Component {
 public:
  EVENT(change);  // with the text chosen
  SETTING(std::vector<std::string>, items, {});
  SETTING(std::string, selection, {});

  void Configure(const Attributes& attributes) override;
  void Created() override;
  void OnClick();
  void SettingChanged() override;
  void Disabled() override;
  CALLS(PopupList, OnClick)

 private:
  void Open();
  void Close();
  void ShowSelection();
  Ref<Object> list_;
  std::optional<std::string> told_;
};

// A value from 0 to 1. The event comes for every change, also for one made by code.
class Slider : public Component {
 public:
  EVENT(change);  // with the new value
  SETTING(float, value, 0);
  SETTING(int, steps, 0);  // from 0 to 1 in so many; 0: any value
  SETTING(bool, vertical, false);
  SETTING(bool, interactable, true);
  OPTIONAL_FIELD(Widget, foreground);  // as long as the value says
  OPTIONAL_FIELD(Object, thumb);

  void Configure(const Attributes& attributes) override;
  void Created() override;
  void OnPress(bool down);
  void OnDrag(Vec2 distance);
  void SettingChanged() override;
  CALLS(Slider, OnPress, OnDrag)

 private:
  TouchArea& area() const;
  void FollowPointer();
  void ShowValue();
  Vec2 full_;  // the foreground's size at 1
  std::optional<float> told_;
};

// Where a scroll panel stands, and how much of it is seen.
class ScrollBar : public Component {
 public:
  EVENT(change);               // with the new value
  SETTING(float, value, 0);    // 0 is the start of the content
  SETTING(float, barSize, 1);  // the part of the content that is seen
  SETTING(bool, vertical, true);
  SETTING(bool, interactable, true);
  OPTIONAL_FIELD(Sprite, background);
  OPTIONAL_FIELD(Sprite, foreground);

  void Configure(const Attributes& attributes) override;
  void Created() override;
  void OnPress(bool down);
  void OnDrag(Vec2 distance);
  void SettingChanged() override;
  Callback<> onDragFinished;  // after every release
  CALLS(ScrollBar, OnPress, OnDrag)

 private:
  TouchArea& area() const;
  float ThumbShare() const;
  float PointerShare() const;
  void FollowPointer();
  void ShowValue();
  float grip_ = 0;  // where the thumb is held
  std::optional<float> told_;
};

// A line of text that the player types.
class TextInput : public Component {
 public:
  EVENT(submit);  // Enter, with the text
  EVENT(change);  // with the text
  SETTING(std::string, text, {});
  SETTING(std::string, hint, {});  // shown while it is empty
  SETTING(int, limit, 0);          // characters as the servers count them (UTF-16); 0 is any number
  SETTING(bool, password, false);
  SETTING(Color, activeColor, {});
  OPTIONAL_FIELD(Label, label);

  bool focused() const;
  void Focus(bool focused = true);
  static TextInput* Focused();

  void Configure(const Attributes& attributes) override;
  void Created() override;
  void Frame() override;
  void Disabled() override;
  void OnClick();
  void OnText(std::string_view typed);  // from the keyboard
  void OnKey(std::string_view key);     // "Backspace", "Left", "Return" and the like
  void SettingChanged() override;
  CALLS(TextInput, OnClick, OnText, OnKey)

 private:
  std::string Shown() const;
  float WidthOf(std::string_view part);
  float TextStart() const;
  void Replace(std::size_t from, std::size_t to, std::string_view with);
  void ShowText();
  std::size_t caret_ = 0, first_ = 0;  // in characters; the first one that is seen
  Ref<Object> mark_;                   // the caret on the screen
  double shownAt_ = 0;
  Color plain_;  // the label's own colour
  std::optional<std::string> told_;
};
