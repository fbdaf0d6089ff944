#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"

// A new player names the hero. Where the game is played in Chinese the name is drawn, not typed. When the
// server has taken it, the window below is told so: OnSetNicknameFinished.
class SetNickInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/SetNickUI";

  void OnLoad(Navigation& navigation) override;
  void Frame() override;
  void OnClickMan() { Choose(Man); }
  void OnClickWoman() { Choose(Woman); }
  void OnClickRandom();
  Task<> OnClickStart();
  CALLS(SetNickInterface, OnClickMan, OnClickWoman, OnClickRandom, OnClickStart)

  FIELD(Widget, m_objManBackground, m_objWomanBackground);
  FIELD(Label, m_objIconSex);
  FIELD(TextInput, m_objName);
  FIELD(Object, m_objLeft, m_objRight);    // the screen's keyboard would cover them
  SETTING(float, m_fKeyboardHeight, 250);  // what is left of the window stands so much higher then

 private:
  enum Sex { Man, Woman };
  void Choose(Sex sex);
  Task<> LoadNames();
  Sex m_n32Sex = Man;
  Json m_objLastNameTable, m_objManNameTable, m_objWomanNameTable;
};
