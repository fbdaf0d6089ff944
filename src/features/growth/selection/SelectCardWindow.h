/*
 * Keeps the settings of the card list beside the cards that pass them. The public handlers and the
 * menus change a setting, and the private methods turn it into a new list; two flags tell how far
 * the server's lists have come.
 */
#pragma once

#include "features/decks/Offers.h"
#include "features/growth/selection/GrowthFilter.h"
#include "net/GameServer.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

class ListCycle;
class SizerMenu;

// The player's cards with their filters: where a card is chosen for growing.
class SelectCardWindow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CardAwake/UISelectCardWindow";

  void OnLoad(Navigation& navigation) override;
  // A menu does not stay open across a refresh of the window.
  void OnRefresh(Navigation&) override { OpenMenu(nullptr); }
  void CardJsonStreamParseFinished();
  void OnGetUserCards(const GameServer::Response& answer);

  void OnClickSoulSizerItem_1();  // only cards with an awakening for a limited time
  Task<> OnClickCampSizer();
  void OnClickConditionClose();
  void OnClickComfirm();
  void OnClickConditionSelectAll();
  void SelectCampNameClick();
  void OnClickSearchBtn();
  void OnClickCardSpellTag();
  CALLS(SelectCardWindow, CardJsonStreamParseFinished, OnGetUserCards, OnClickSoulSizerItem_1,
        OnClickCampSizer, OnClickConditionClose, OnClickComfirm, OnClickConditionSelectAll,
        SelectCampNameClick, OnClickSearchBtn, OnClickCardSpellTag)

  FIELD(SizerMenu, m_orderSizer, m_starSizer, m_raceSizer, m_seasonSizer, m_soulSizer);
  FIELD(ListCycle, m_list);
  FIELD(ScrollPanel, m_dragPanel);
  FIELD(TextInput, m_InputText);
  FIELD(Label, m_cardTagTitle);
  FIELD(Object, m_condition, m_check, m_noCards);
  FIELD(Grid, m_conditionGrid);
  FIELD(Template, m_selectCampItem);

  std::vector<UserCardInfo> userCardInfoList;  // as they are shown

 private:
  void BuildMenus();
  void BuildCamps();
  void OpenMenu(SizerMenu* menu);  // and closes the one that was open
  void OnTags(const std::vector<std::string>& tags);
  Task<> RequestLists();

  void Filter();
  int rows() const;
  void setUserCardsLoop();
  void ShowFromTop();
  void UpdateCardsCycleList();  // where it stands

  UICardSortType m_eUICardSortType = UICardSortType::OrderByGetTime;
  // Season 0 is also the value that the season menu marks at first, so title and filter agree from
  // the start.
  decks::CardFilter filter_{.kind = decks::CardFilter::Kind::Ordinary, .season = 0};
  GrowthFilter growth_;
  // The menu that is open now, or null; OpenMenu alone sets it.
  Ref<SizerMenu> m_curSizer;
  // The first is false until a round of requests has ended, the second true only if all three of
  // that round succeeded. True and false together mean a failed round, which may be repeated.
  bool IsAllRequestFinished = false, listsKnown_ = false;
};
