#pragma once

#include "features/expedition/team/TeamRules.h"
#include "ui/framework/UIWindow.h"

namespace expedition {

// What the mode's three windows for choosing cards share: a carousel of the player's cards below the wheels
// that filter it. What each lists is its `Listing`.
class CardPicker : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  virtual Task<> OnGUIClickSoft();
  virtual Task<> OnGUIClickStar();
  virtual Task<> OnGUIClickRaceProperty();
  Task<> OnGUIClickSeasion();
  void OnClickSearchBtn();
  virtual void OnGUIClickDefDetails() { Explain(m_parentCardLoop->centredId()); }
  virtual void OnGUIUnEquipCard(const std::string& id);
  CALLS(CardPicker, OnGUIClickSoft, OnGUIClickStar, OnGUIClickRaceProperty, OnGUIClickSeasion,
        OnClickSearchBtn, OnGUIClickDefDetails, OnGUIUnEquipCard)

  FIELD(CardLoop, m_parentCardLoop);
  FIELD(Object, m_objCardSeeDetails);
  OPTIONAL_FIELD(Button, m_SeasionSelectBtn);
  OPTIONAL_FIELD(TextInput, m_input);

 protected:
  explicit CardPicker(const Listing& listing) : filter_{.season = listing.season}, listing_(listing) {}

  virtual void Relist() = 0;                                                  // a filter has changed
  virtual bool OnGUIClickCardEquip(const std::string& id, bool isEquip) = 0;  // whether it is allowed
  virtual bool OnClickElement(const std::string& id, bool isEquip) {
    return OnGUIClickCardEquip(id, isEquip);
  }
  virtual void OnGUISeeDetails(bool show) { m_objCardSeeDetails->Show(show); }
  virtual CardRuneDetailsOptions detailsOptions() const;

  decks::Ids ListedCards(int ownSeason = 0) const;
  void ShowCards(decks::Ids ids, const std::function<bool(const std::string&)>& chosen);
  void OnDragFinished() { OnGUISeeDetails(m_parentCardLoop->SelectCardObj()); }
  static std::string OfLimit(std::int64_t count, std::int64_t limit);  // "(2/3)"

  decks::CardFilter filter_;

 private:
  Task<> Explain(std::string id);

  const Listing& listing_;
  UICardSortType m_eUICardSortType{};
};

// The details of a chosen card, from which it can be taken out.
CardRuneDetailsOptions WithUnequip(CardRuneDetailsOptions options, const UserCardInfo& card);

}  // namespace expedition
