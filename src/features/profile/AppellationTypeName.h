/*
 * Declares a row that shows one title, whether it is held and whether it is selected.
 */
#pragma once

#include "data/player/AppellationInfo.h"
#include "platform/widgets/Widgets.h"

// A title in the list of all titles.
class AppellationTypeName : public Component {
 public:
  void AppelliationInit(const AppellationInfo& title);
  void ShowSelected(bool selected) { m_sprselect->Show(selected); }
  void OnBtnNewClick();
  CALLS(AppellationTypeName, OnBtnNewClick)

  FIELD(Label, m_texName, m_timeLimit);
  FIELD(Sprite, m_sprunlock, m_sprnotunlocked, m_sprselect);

 private:
  // A copy, because OnBtnNewClick needs the EnName long after AppelliationInit has returned.
  AppellationInfo appdata;
};
