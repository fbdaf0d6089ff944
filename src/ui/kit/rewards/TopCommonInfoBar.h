#pragma once

#include <cstdint>
#include <utility>

#include "net/GameServer.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/lists/UIGridCenterSort.h"

// One currency of the bar: how much the player has, and perhaps a button that leads to more.
class TopCommonInfoCurrencyObj : public Component {
 public:
  void SetButtonVisible(bool visible);  // and leaves it room
  CALLS(TopCommonInfoCurrencyObj)

  FIELD(Label, txt_curreny);
  FIELD(Button, btn_plus);
};

// What the player can pay with, at the top of shops. A window says what of it counts there:
//
//   m_bar->SetCurrenyButtons({{TopCommonInfoBar::Crystal, true}, {TopCommonInfoBar::Gold, false}});
//   m_bar->grid->Reposition();
class TopCommonInfoBar : public Component {
 public:
  enum CurrenyType { Crystal, Gold, InoriStone, PrayTicket, Piece };

  void SetCurrenyButtons(
      const std::vector<std::pair<CurrenyType, bool>>& shown);  // with a plus button or without

  Task<> OnClickCrystalDiamondPlusButton();
  void OnClickInoriStonePlusButton();
  void OnInoriStoneChanged(const GameServer::Response& answer);  // offers to make crystals of stones
  CALLS(TopCommonInfoBar, OnClickCrystalDiamondPlusButton, OnClickInoriStonePlusButton, OnInoriStoneChanged)

  OPTIONAL_FIELD(UIGridCenterSortV2, grid);
  FIELDS(TopCommonInfoCurrencyObj,
         objs_currency);  // in the order of their types; the last ones may be missing
};
