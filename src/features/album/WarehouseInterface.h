#pragma once

#include "features/album/AlbumCells.h"
#include "features/album/ItemPage.h"

// An item that the player holds. A touch offers to use it, or tells what it is.
class WarehouseItem : public ShengwuElement {
 public:
  void Init(const Json& record, const Json& owned);
  void OnClickHeld();
  CALLS(WarehouseItem, OnClickHeld)

  FIELD(Object, m_objTime);
  FIELD(Label, m_time);
};

// The album's page of the items that the player holds, with a tab for each type.
class WarehouseInterface : public ItemPage {
 public:
  void InitPanelData();
  Task<> OfferToUse(Json item);
  Task<> Refresh(int state, bool usedUp);  // 1: an item has been used
  void LoadAnew() { Refresh(1, false); }
  CALLS(WarehouseInterface, LoadAnew)

 private:
  std::string TabName(int type) const override;
  Task<> Use(Json item);
};
