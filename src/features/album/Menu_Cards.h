/*
 * Holds the state of a filtered card list: the whole catalogue, the filter, the cards that pass it
 * and the places still to be drawn. Queued places are looked up in m_strCards by index, so the
 * list's count has to be set again whenever m_strCards changes.
 */
#pragma once

#include <deque>

#include "features/album/CardCatalogue.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

// The album's page of cards.
class Menu_Cards : public Component {
 public:
  void Show(bool show);
  void Outdate() { m_bInited = false; }  // it asks again when it is shown
  // UpdateCards replaces the elements behind this reference.
  const std::vector<CardCatalogue::CardItem>& listed() const { return m_strCards; }

  void Created() override;
  void Frame() override;
  Task<> OnClickRaceClass();
  Task<> OnClickStarClass();
  Task<> OnClickSeasionClass();
  void OnClickCardSpellTag();
  // UpdateCards reads the name from the text field, so a change of any other filter picks it up as
  // well.
  void OnClickSearchCardBtn() { UpdateCards(); }
  CALLS(Menu_Cards, OnClickRaceClass, OnClickStarClass, OnClickSeasionClass, OnClickCardSpellTag,
        OnClickSearchCardBtn)

  FIELD(UIVirtualScrollView, m_virtualList);
  FIELD(Label, m_labCount, m_labSeason, m_labTags);
  FIELD(TextInput, txt_card_filter);
  FIELD(Object, m_empty);

 private:
  Task<> LoadCardsData();
  void OnTags(const std::vector<std::string>& tags);
  void selectRace();
  void UpdateCards();

  CardCatalogue m_objCards;
  decks::CardFilter filter_{.season = 0};
  std::vector<CardCatalogue::CardItem> m_strCards;
  std::deque<UIVirtualScrollView::VirtualItemContext> undrawn_;
  bool m_bInited = false;
};
