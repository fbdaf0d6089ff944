#pragma once

#include "features/exchange/ExchangePage.h"
#include "ui/kit/widgets/TabPages.h"

// The rune tower: meditation wins runes and fragments, fragments buy runes, and runes are strengthened and
// sold. The meditation's own way to the fragments opens it a second time, under another name.
class RuneExchange : public ExchangeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/Rune/RuneTowerWindowPrefab";
  static constexpr std::string_view kExchangePath = "GUI/StrengthenRoom/Rune/RuneExchangeWindowPrefab";
  enum Tab { kTemples, kExchange, kStrength, kSell };

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnClickBack();
  void RefreshCurrTab(Tab tab);
  void OnClickExchange();
  void OnEnchantOver();
  CALLS(RuneExchange, OnClickBack, RefreshCurrTab, OnClickExchange, OnEnchantOver)

  FIELD(TabPages, m_tabs);

 private:
  template <class Page>
  Page& page() const {
    return *object().GetBelow<Page>();
  }
};
