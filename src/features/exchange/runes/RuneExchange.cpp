/*
 * Holds the four pages of the rune tower and passes window events to the one that is chosen. The
 * fragment page is set up once on loading, and the others when RefreshCurrTab is called for their
 * tab. Later refreshes reach only the chosen page.
 */
#include "features/exchange/runes/RuneExchange.h"

#include "features/exchange/cards/SellMsg.h"
#include "features/exchange/runes/MuseMainInterface.h"
#include "features/exchange/runes/RuneExchangeTab.h"
#include "features/growth/Offers.h"
#include "features/tutorial/Offers.h"

void RuneExchange::OnLoad(Navigation&) {
  m_tabs->Choose(kTemples);
  page<RuneExchangeTab>().Init();
  GuideSystem::OnEvent(GuideEvent::GetPiece);
}

void RuneExchange::OnRefresh(Navigation&) {
  if (m_tabs->chosen() == kTemples) page<MuseMainInterface>().Refresh();
  if (m_tabs->chosen() == kStrength) page<CardRuneMsg>().Refresh();
  if (m_tabs->chosen() == kSell) page<SellMsg>().Refresh();
}

void RuneExchange::OnClickBack() {
  // A paused meditation page means that a guide is running, and the window must not close under
  // it.
  if (!page<MuseMainInterface>().IsPaused()) OnClickClose();
}

// There is no branch for kExchange, because OnLoad has filled that page and OnClickExchange asks
// for its fragments again.
void RuneExchange::RefreshCurrTab(Tab tab) {
  if (tab == kTemples) {
    page<MuseMainInterface>().Init();
  } else if (tab == kStrength) {
    page<CardRuneMsg>().CleanView();
    page<CardRuneMsg>().Init(false);
  } else if (tab == kSell) {
    page<SellMsg>().Init();
    // Runes picked on an earlier visit are dropped here, while picked cards stay.
    page<SellMsg>().ClearSellRune();
  }
}

void RuneExchange::OnClickExchange() {
  m_tabs->Choose(kExchange);
  GuideSystem::OnEvent(GuideEvent::EnterExchangePieceUI);
  page<RuneExchangeTab>().RequestPieces();
}

void RuneExchange::OnEnchantOver() {
  if (m_tabs->chosen() == kStrength) page<CardRuneMsg>().OnEnchantOver();
}
