#pragma once

#include <optional>
#include <set>

#include "features/growth/window/GrowthPage.h"
#include "ui/framework/UIWindow.h"

class CardObject;

// One card, and the five ways to make it stronger. A card of the table is only looked at.
//
//   CardGrowthWindow::Open(userCard);
class CardGrowthWindow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CardAwake/UICardGrowthWindow";
  enum class PageType { strengthenPage, awakePage, powerBoostPage, soulLiberatePage, ascensionPage };

  static void Open(const UserCardInfo& card);  // nothing for one that the table lacks
  static void Open(const CardData& card);
  Task<> InitWindow(const CardData* card, UserCardInfo userCard);

  // The cards of the table that can ascend; none until the server has told them.
  static inline std::optional<std::set<int>> ascensionCard;
  static Task<bool> RequestAscensionCards(Asker = {});

  void RefreshCardObject();

  void OnLoad(Navigation&) override {}
  void OnRefresh(Navigation& navigation) override;
  void OnGetUserCards();

  Task<> OnClickStrengthenBtn();
  Task<> OnClickAwakeBtn();
  Task<> OnClickPowerBoostBtn();
  Task<> OnClickSoulLiberateBtn();
  Task<> OnClickAscensionBtn();
  Task<> OnClickRule();
  void OnClickCard();
  Task<> OnClickDiamondExchangeForMainInterface();
  void LoadAnew();
  CALLS(CardGrowthWindow, OnGetUserCards, OnClickStrengthenBtn, OnClickAwakeBtn, OnClickPowerBoostBtn,
        OnClickSoulLiberateBtn, OnClickAscensionBtn, OnClickRule, OnClickCard,
        OnClickDiamondExchangeForMainInterface, LoadAnew)

  FIELDS(Object, m_btnlist);  // these four by page
  FIELDS(Label, m_btnTextList);
  FIELDS(Object, m_btnBgList);
  FIELDS(GrowthPage, m_pagelist);
  FIELD(Grid, m_grid);
  FIELD(Object, m_cardPlace);

  PageType curPageType = PageType::strengthenPage;

 private:
  Task<> RefreshStrengthAndWashData();  // unless it is there
  void SetBtnState(PageType page);
  template <class Page>
  Page& page() const {
    return *object().GetBelow<Page>();
  }

  std::shared_ptr<GrowthContext> context_;
  Ref<CardObject> m_cardObject;
};

namespace growth {

std::set<int> CardIds(const Json& list);  // what is no id is left out

}  // namespace growth
