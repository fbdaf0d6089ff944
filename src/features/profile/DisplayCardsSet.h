#pragma once

#include <string>
#include <vector>

#include "features/profile/DisplayCardItem.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

// A card that the player owns, to be put on show or taken back.
class OwnedCard : public Component {
 public:
  void Created() override { view_ = CardObject::Create(CardObject::Type::Small, m_place.get()); }
  void Show(const UserCardInfo& card, bool onShow);
  void OnClickShow() { object().CallAbove("OnGUIEquipCard", id_, Object::Receiver::Needed); }
  void OnClickTakeBack() { object().CallAbove("OnGUIUnEquipCard", id_, Object::Receiver::Needed); }
  CALLS(OwnedCard, OnClickShow, OnClickTakeBack)

  FIELD(Object, m_place, m_btnShow, m_btnTakeBack);

 private:
  std::string id_;
  Ref<CardObject> view_;
};

// Here a player chooses the cards that his profile shows.
class DisplayCardsSet : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/PlayerInfo/DisplayCardsSet";

  void OnLoad(Navigation& navigation) override;
  void Init(const Json& boxes, Callback<> changed);  // the boxes as the profile has them

  void ShowOwned();  // in the order, and of the kinds, that are chosen above the list
  void OnGUIEquipCard(const std::string& userCardId);
  void OnGUIUnEquipCard(const std::string& userCardId);
  void OnClickUnequipAll();
  Task<> OnClickSave();
  void OnClickCancel();
  CALLS(DisplayCardsSet, ShowOwned, OnGUIEquipCard, OnGUIUnEquipCard, OnClickUnequipAll, OnClickSave,
        OnClickCancel)

  FIELDS(DisplayCardItem, m_selectedCards);
  FIELD(PopupList, m_popupSort, m_popupStar, m_popupRace);
  FIELD(UIVirtualScrollView, m_listOwned);

 private:
  Task<> LoadOwned();
  DisplayCardItem* SlotOf(std::string_view userCardId) const;  // null: it is not on show
  std::string Chosen() const;                                  // "5_901|6_0|"

  Callback<> m_funcOnCardsChanged;
  std::string m_strCardsRecord;  // as it was
  std::vector<std::string> owned_;
};
