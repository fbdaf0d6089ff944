/*
 * Loads the item data, fills the two item pages from it and opens the page asked for; after that
 * the tabs show one page at a time. OnLoad starts the request, and until it has succeeded a choice
 * of page is only remembered in first_.
 */
#include "features/album/AlbumInterface.h"

#include "features/album/Menu_Cards.h"
#include "features/album/Menu_Halidom.h"
#include "features/album/Menu_Runes.h"
#include "features/album/WarehouseInterface.h"
#include "features/decks/Offers.h"
#include "platform/drawing/Screen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/widgets/TabPages.h"

void AlbumInterface::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  EnsurePropDataLoaded();
}

Task<> AlbumInterface::EnsurePropDataLoaded() {
  if (!co_await album::RequestProps()) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  // Both item pages need their shelves before a tab is chosen, since ItemPage makes its tabs at
  // its first showing.
  m_warehouse->InitPanelData();
  m_relics->InitPanelData();
  initData = true;
  m_tabs->Choose(first_);
  if (first_ >= kWarehouse) UISystem::OnLoadOK(this);  // cards and runes wait for an answer of their own
}

void AlbumInterface::Choose(Page page) {
  first_ = page;
  if (initData) m_tabs->Choose(page);
}

void AlbumInterface::OnTab(int page) {
  m_cards->Show(page == kCards);
  m_runes->Show(page == kRunes);
  m_warehouse->Show(page == kWarehouse);
  m_relics->Show(page == kRelics);
  mobj_Havenum->Show(page == kCards || page == kRunes);
}

// Gift bags hold cards and runes, too.
void AlbumInterface::OnItemUsed() {
  m_cards->Outdate();
  m_runes->Outdate();
}

void AlbumInterface::Frame() {
  const int width = Screen::pixelWidth();
  // The scale is set anew only when the width differs from the one recorded in the last frame.
  if (std::exchange(m_nWidthRecord, width) == width) return;
  const float scale = decks::LayoutRatio();
  m_tsfContent->SetScale({scale, scale, 1});
}
