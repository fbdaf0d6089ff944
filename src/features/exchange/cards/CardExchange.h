#pragma once

#include "features/exchange/ExchangePage.h"
#include "ui/kit/widgets/TabPages.h"

class CardShop;

// Where cards are composed, bought, decomposed and sold. All four pages start with the window, and keep their
// state while another one is shown.
class CardExchange : public ExchangeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/CardExchangeAll";
  enum class Module { Compose, CardShop, Decompose, SellInterface };
  static void Show(Module module);  // nothing happens when it is open already

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void UpdateWindow(Module shown);
  void OnGatchaOver();
  CALLS(CardExchange, UpdateWindow, OnGatchaOver)

  FIELD(TabPages, m_tabs);

 private:
  CardShop& shop() const;
};
