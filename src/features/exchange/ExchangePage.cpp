/*
 * Hands the loading and refreshing of a window on to the pages found below it, so the same window
 * class serves one page or several tabs.
 */
#include "features/exchange/ExchangePage.h"

#include "features/decks/Offers.h"
#include "features/exchange/cards/CardCompose.h"
#include "ui/framework/UISystem.h"

void ExchangePage::Leave() {
  UISystem::OnWindowLoadFailedAndBackward(object().GetAbove<UIWindow>());
}

void ExchangeWindow::OnLoad(Navigation& navigation) {
  navigation.startLoading = waits;
  for (ExchangePage* page : object().AllBelow<ExchangePage>()) page->Init();
}

void ExchangeWindow::OnRefresh(Navigation&) {
  for (ExchangePage* page : object().AllBelow<ExchangePage>()) page->Refresh();
}

void ExchangeWindow::OnComposeOver() {
  // A window without a compose page ignores this.
  if (auto* page = object().GetBelow<CardCompose>()) page->UpdateList();
}
