#pragma once

#include "features/decks/picker/SelectList.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// On a text: words it for cards or for runes, as its window broadcasts.
class TxtForMsgType : public Component {
 public:
  SETTING(int, m_nType, 1);  // 0: what is worked on; 1: material; 2: just the word

  void OnMsgType(int id);  // 0 for cards
  CALLS(TxtForMsgType, OnMsgType)
};

// The picker of a card or rune to work on, or of many as material:
//
//   target_.m_IsCanShowCallback = [](const std::string& id, bool checkBox) { return CanGrow(id); };
//   SelectBase::Open(target_, SelectBase::InterfaceType::eCard, {.activeCheckBox = true});
//
// There is no cancel. Every tap is in the record at once, and its owner reads `m_strIDs` in its OnRefresh.
class SelectBase : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/SelectBase";
  using InterfaceType = SelectElementData::SelectType;
  struct Options {
    bool activeAllSelect = false;
    bool activeCheckBox = false;  // what it means is up to the record's filters
    int maxSelect = -1;
    std::string maxSelectTips{};  // a text id
  };
  static SelectBase* Open(SelectElementData& record, InterfaceType type, const Options& options);

  void OnLoad(Navigation& navigation) override;
  void Init(SelectElementData& sData, InterfaceType type, const Options& options);

  void OnGetUserCards(const GameServer::Response& answer);
  void OnGetUserRunes(const GameServer::Response& answer);
  Task<> OnGUIClickSoft();
  Task<> OnGUIClickStar();
  Task<> OnGUIClickRaceProperty();
  Task<> OnGUIClickSeasion();
  void OnCheckBox_All(bool ck);
  void OnCheckBox_OnlyEquip(bool ck);
  void ForgetSelectAll();
  CALLS(SelectBase, OnGetUserCards, OnGetUserRunes, OnGUIClickSoft, OnGUIClickStar, OnGUIClickRaceProperty,
        OnGUIClickSeasion, OnCheckBox_All, OnCheckBox_OnlyEquip, ForgetSelectAll)

  FIELD(SelectList, m_SelectList);
  FIELD(CheckBox, m_objCheckBox, m_AllSelect);
  FIELD(Button, m_SeasionSelectBtn);
  FIELD(StringIDLabel, m_stringIDLab5, m_StrIDCheckBox);
  FIELD(TxtForMsgType, m_title);

 private:
  Task<> Load();
  bool Arrived(const GameServer::Response& answer);
  void ShowFirst();
  void ShowList();
  bool Passes(const std::string& id, bool unknownToo) const;
  bool OnCanShow(const std::string& id) const;
  bool OnCanSelect(const std::string& id) const;

  Ref<SelectElementData> m_SelectElementData;
  InterfaceType m_InterfaceType{};
  bool m_bIsEditCards = true, m_bShowEquipCard = false, m_bEquipAll = false;
  int m_eSelectSeasion = 0;
};
