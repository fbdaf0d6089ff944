#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

struct ContractList;

// A button that stands for one or more conditions. It can be used when the player has a card with one.
class ConditionBtnSet : public Component {
 public:
  enum class BtnStates { DISABLE, SELECTED, UNSELECTED };

  void Init(const Json& skill);
  void isSelect(bool on);  // the marks alone; the title keeps its colour
  void Confirm() { confirmed_ = m_states; }
  void Restore() { ChangeState(confirmed_); }
  void OnBtnClick();
  CALLS(ConditionBtnSet, OnBtnClick)

  BtnStates m_states = BtnStates::DISABLE;
  std::vector<std::string> m_constract;
  FIELD(Object, btnBG, disable, selected);
  FIELD(Label, btnText);

 private:
  void ChangeState(BtnStates state);
  void ShowMarks(BtnStates state);

  BtnStates confirmed_ = BtnStates::DISABLE;
};

// A titled group of such buttons, hanging from its position.
class ConditionSet : public Component {
 public:
  float Init(const Json& group);  // answers its height
  CALLS(ConditionSet)

  FIELD(Label, m_title);
  FIELD(Sprite, m_bg);
  FIELD(Grid, m_grid);
  FIELD(Template, m_conditionBtn);
};

// The panel that narrows a list of contract cards to those of some conditions. It lies hidden in its window,
// as "GUI/CardGroup/ConditionPanel", and asks for the conditions when it is first shown.
class ConstractConditionSet : public Component {
 public:
  void Open(ContractList& list, Callback<> picked);  // the list is its window's

  void OnClickSelect() { SelectAllBtn(!isSelectAll); }
  void OnClickSortRule();
  void OnClickComfirm();
  CALLS(ConstractConditionSet, OnClickSelect, OnClickSortRule, OnClickComfirm)

  FIELD(Object, m_grid, m_ascBtn, m_descBtn, m_allBtn, m_noneBtn);
  FIELD(Template, m_conditionInterface);

 private:
  Task<> ShowData();
  void Restore();
  void SelectAllBtn(bool on);
  void OfferAll(bool offer);  // else to select none
  void Close();

  ContractList* list_ = nullptr;
  Callback<> picked_;
  bool isSelectAll = true, ascOrDesc = true, confirmedOrder_ = true, isStart = false;
};
