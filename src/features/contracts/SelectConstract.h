/*
 * Declares the picker window for contract cards. Open is the way in: it opens the window and
 * passes the caller's record, the type and the options to Init. The handlers work on that record,
 * so none of them may run before Init.
 */
#pragma once

#include "features/contracts/ContractList.h"
#include "features/decks/Offers.h"

class ConstractConditionSet;

// The picker for contract cards, one (eCard) or any number of them (eCardMaterial). It is used as SelectBase
// is, sorts and filters by conditions too, and knows no seasons and no maximum.
class SelectConstract : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/SelectConstract";
  using InterfaceType = SelectBase::InterfaceType;
  struct Options {
    // Both boxes are hidden unless the caller asks for them.
    bool activeAllSelect = false, activeCheckBox = false;
  };
  static SelectConstract* Open(SelectElementData& record, InterfaceType type, const Options& options);

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  void Init(SelectElementData& record, InterfaceType type, const Options& options);

  void OnGetUserCards(const GameServer::Response& answer);
  Task<> OnGUIClickSoft();
  Task<> OnGUIContractSort();
  Task<> OnGUIClickStar();
  Task<> OnGUIClickRaceProperty();
  void OnGUIConnditionSort();
  void OnCheckBox_All(bool ck);
  void OnCheckBox_OnlyEquip(bool ck);
  // Takes the tick off without deselecting any cards.
  void ForgetSelectAll();
  CALLS(SelectConstract, OnGetUserCards, OnGUIClickSoft, OnGUIContractSort, OnGUIClickStar,
        OnGUIClickRaceProperty, OnGUIConnditionSort, OnCheckBox_All, OnCheckBox_OnlyEquip, ForgetSelectAll)

  FIELD(SelectList, m_SelectList);
  FIELD(CheckBox, m_objCheckBox, m_AllSelect);
  FIELD(StringIDLabel, m_StrIDCheckBox);
  FIELD(ConstractConditionSet, m_constractPanel);

 private:
  Task<> Load();
  void ShowFirst();
  void setUserCards();
  bool Passes(const std::string& id, const SelectElementData::IsCanSure& allowed) const;

  Ref<SelectElementData> m_SelectElementData;
  // Conditions descend at first here, whereas a ContractList by itself starts with them ascending.
  ContractList list_{.reOder = false};
  // The last known state of each box, kept to tell a real change from a repeated call.
  bool m_bShowEquipCard = false, m_bEquipAll = false;
};
