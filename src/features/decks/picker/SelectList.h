#pragma once

#include "features/decks/lists/CardFilter.h"
#include "features/decks/lists/CardLoop.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// What a window wants picked, and what the player has picked. The window keeps one for each purpose, so that
// choice, sort and filters are still there the next time.
struct SelectElementData : Tracked {
  enum class SelectType { eCard, eCardMaterial, eRune, eRuneMaterial };
  using IsCanSure = std::function<bool(const std::string& userID, bool bCheckbox)>;

  decks::Ids m_strIDs;  // the answer, in the order of choosing

  IsCanSure m_IsCanShowCallback;    // what is listed
  IsCanSure m_IsCanSelectCallback;  // what "select all" takes; without it, what is listed
  std::function<std::string(const std::string& userID)> refusal;  // why a tap does not take it: a text's id

  // Lets go of what may not be chosen any more: it has been locked, grown or put into a deck since. Its owner
  // calls this when he shows the choice, and before he sends it.
  void DropRefused();

  UICardSortType m_eCardSortType{};
  UIStar m_eCardStar{};
  UICardRace m_eCardRace{};
  UIRuneSortType m_eRuneSortType{};
  UIStar m_eRuneStar{};
  UIRuneProperty m_eRuneProperty{};

  // For its owner; the picker reads none of these.
  SelectType m_SelectType{};
  std::function<decks::Ids()> m_SourceIDs;
  std::function<int(const std::string& userID)> m_GetStarCallback;
  bool ActiveAllSelect = false, ActiveCheckBox = false, rankByLevelAndExp = false;
};

// The list of a picker, "GUI/StrengthenRoom/SelectList": a carousel whose marks are written into the record,
// the number of them, and how far the centred one has come.
class SelectList : public Component {
 public:
  enum class CardRuneForm { eFormAll, eFormGroup };  // the collection, or what is in decks
  enum class EquipMaxNum { eEquipOne, eEquipUnlimited };
  using IsCanSure = std::function<bool(const std::string& userID)>;

  // A maximum of 0 or less is none; the tip is the id of what is said when it is reached.
  void Init(bool isCards, EquipMaxNum choices, SelectElementData* record, IsCanSure canShow,
            IsCanSure canSelect, int maximum = -1, std::string tip = {});

  // `sort`: from the start of the source, else from its end. Without arguments: as the last time.
  void RefreshList(CardRuneForm form, bool sort);
  void RefreshList() { RefreshConstractList(GetCardRunes()); }
  void RefreshFromAll() {
    m_eForm = CardRuneForm::eFormAll;
    RefreshList();
  }
  void RefreshConstractList(decks::Ids cards, bool sort);  // of these in place of the source
  void RefreshConstractList(decks::Ids cards);
  void SelectAll(bool bSelect) {
    SelectAll(bSelect, GetCardRunes());
  }  // the list shows it when it is refreshed
  void SelectAll(bool bSelect, const decks::Ids& ids);
  void ClearCardsRunes();

  decks::Ids GetCardRunes() const;
  bool IsSelect(std::string_view id) const;
  std::pair<int, int> GetElementNum() const { return {m_ElementNum, m_ElementSelectNum}; }  // listed, chosen
  void setSelectNum();

  bool OnSelectCardEquip(const std::string& id, bool isEquip);
  void OnGUISeeDetails(bool bShow) { m_objCardSeeDetails->Show(bShow); }
  void OnGUIClickDefDetails();
  CALLS(SelectList, OnGUIClickDefDetails)

  FIELD(CardLoop, m_parentGrid);
  FIELD(Object, m_objCardSeeDetails);
  FIELD(Label, m_labeExpNum);
  FIELD(SlicedProgressBar, m_uisprExpRed);
  FIELD(StringIDLabel, m_SelectNum);

 private:
  void OnDragFinished();
  void ShowMarks();
  void ShowExp(std::string text, float share);
  void ShowExp(int exp, int level, int maxLevel, const std::vector<int>& levels);

  bool m_bIsEditCards = true, m_bSort = false;
  CardRuneForm m_eForm{};
  EquipMaxNum m_EquipMaxNum{};
  Ref<SelectElementData> m_SelectElementData;
  IsCanSure m_IsCanShowCallback, m_IsCanSelectCallback;
  int m_ElementNum = 0, m_ElementSelectNum = 0, maxSelect = -1;
  std::string maxSelectTips;
};
