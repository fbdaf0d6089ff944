#pragma once

#include "ui/framework/UIWindow.h"

class Menu_Cards;
class Menu_Halidom;
class Menu_Runes;
class TabPages;
class WarehouseInterface;

// What the player has collected: cards, runes, items and relics, on a page each.
class AlbumInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Album/AlbumInterface";

  // While the album is still loading, these say at which page it opens.
  void OnClickCards() { Choose(kCards); }
  void OnClickRunes() { Choose(kRunes); }
  void OnClickWarehouse() { Choose(kWarehouse); }
  void OnClickShengwu() { Choose(kRelics); }

  void OnLoad(Navigation& navigation) override;
  void Frame() override;
  void OnTab(int page);
  void OnItemUsed();
  CALLS(AlbumInterface, OnTab, OnItemUsed, OnClickWarehouse)

  FIELD(Object, m_tsfContent, mobj_Havenum);
  FIELD(TabPages, m_tabs);
  FIELD(Menu_Cards, m_cards);
  FIELD(Menu_Runes, m_runes);
  FIELD(WarehouseInterface, m_warehouse);
  FIELD(Menu_Halidom, m_relics);

 private:
  enum Page { kCards, kRunes, kWarehouse, kRelics };
  Task<> EnsurePropDataLoaded();
  void Choose(Page page);

  Page first_ = kCards;
  bool initData = false;
  int m_nWidthRecord = 0;
};
