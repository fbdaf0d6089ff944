#pragma once

#include <string>

#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/Mark.h"

// An event in the list at the left of the activity window.
class SmallTitleBtnSet : public Component {
 public:
  void Init(const std::string& title, Callback<> onClick);
  void SetSelected(bool selected);
  void OnBtnClick();
  CALLS(SmallTitleBtnSet, OnBtnClick)

  SETTING(std::string, restSprite, "row");
  SETTING(std::string, chosenSprite, "rowSelected");
  FIELD(Sprite, m_background);
  FIELD(Label, m_nameLabel);
  MARK(Note);

 private:
  Callback<> onClick_;
};

// A heading of that list. One with events below it has an arrow, and folds them away.
class BigTitleBtnSet : public SmallTitleBtnSet {
 public:
  void ReflashLogo(bool unfolded);
  CALLS(BigTitleBtnSet)
  FIELD(Object, m_logoMask);
};
