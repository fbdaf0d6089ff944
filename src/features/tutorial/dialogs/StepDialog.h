#pragma once

#include "features/tutorial/Dialogue.h"
#include "platform/motion/DesignedTween.h"
#include "platform/system/Time.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// What a guide or the story shows in front of all windows, one at a time. It is on no stack, makes way
// while a message box or the offer of a newer version is on the screen, and takes touches when it has
// appeared: the second one of a double press was meant for the box before it.
class StepDialog : public UIWindow {
 public:
  void OnLoad(Navigation&) override {}
  virtual void Init(const Dialogue& dialogue);
  void SetCallback(Callback<int> tapped) { m_pfunCallback = std::move(tapped); }
  void OnClick();
  void LateFrame() override;
  CALLS(StepDialog, OnClick)

  std::string stepId;  // set before Init; empty in the story

 protected:
  void ShowText(StringIDLabel& label) const;
  void NoteStrengthSteps(int before) const;
  Dialogue data;

 private:
  Callback<int> m_pfunCallback;
  double shownAt_ = Time::Real();
};

// A line that somebody says, with a portrait on the left or on the right.
class White_Dialog : public StepDialog {
 public:
  void Init(const Dialogue& dialogue) override;
  void Frame() override;
  CALLS(White_Dialog, OnClick)

  FIELD(StringIDLabel, m_labContent);
  FIELD(Sprite, m_sprBackground);
  FIELDS(Texture, m_portraits);  // the left one, the right one
  FIELDS(Label, m_names);
  FIELDS(Object, m_namePlates);

 private:
  Task<> ShowSpeaker(std::size_t side, std::string picture, std::string name);
};

// A note about something on the screen. Its frame grows with its text.
class GuideContent : public StepDialog {
 public:
  void Init(const Dialogue& dialogue) override;
  CALLS(GuideContent, OnClick)

  OPTIONAL_FIELD(StringIDLabel, m_labDescribe);
  OPTIONAL_FIELD(Widget, m_background);
  OPTIONAL_FIELD(Object, m_content);

 private:
  void FitBackground();
};

// These only point.
class Blank_Dialog : public StepDialog {
 public:
  void Init(const Dialogue& dialogue) override;
  CALLS(Blank_Dialog)
};
class Map_Dialog : public StepDialog {
 public:
  CALLS(Map_Dialog)
};
