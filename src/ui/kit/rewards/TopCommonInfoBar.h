#pragma once

#include <cstdint>
#include <utility>

#include "net/GameServer.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/lists/UIGridCenterSort.h"

// One currency of the bar: how much the player has, and perhaps a button that leads to more.
class TopCommonInfoCurrencyObj : public Component {
 public:
  TopCommonInfoCurrencyObj& SetCurreny(std::int64_t amount);
  TopCommonInfoCurrencyObj& SetButtonVisible(bool visible);  // and leaves it room
  CALLS(TopCommonInfoCurrencyObj)

  FIELD(Label, txt_curreny);
  FIELD(Button, btn_plus);
};

// What the player can pay with, at the top of shops. A window says what of it counts there:
//
//   m_bar->SetCurrenyButtons({{TopCommonInfoBar::Crystal, true}, {TopCommonInfoBar::Gold, false}});
//   m_bar->grid->Reposition();
//
// It follows each new profile; a window that changes the player's own one calls UpdateCurrency.
class TopCommonInfoBar : public Component {
 public:
  enum CurrenyType { Crystal, Gold, InoriStone, PrayTicket, Piece };

  void SetCurrenyButtons(
      const std::vector<std::pair<CurrenyType, bool>>& shown);  // with a plus button or without
  void UpdateCurrency();

  void Started() override { UpdateCurrency(); }
  void OnGetUserInfo(const GameServer::Response& answer);
  Task<> OnClickCrystalDiamondPlusButton();
  void OnClickInoriStonePlusButton();
  void OnInoriStoneChanged(const GameServer::Response& answer);  // offers to make crystals of stones
  CALLS(TopCommonInfoBar, OnGetUserInfo, OnClickCrystalDiamondPlusButton, OnClickInoriStonePlusButton,
        OnInoriStoneChanged)

  OPTIONAL_FIELD(UIGridCenterSortV2, grid);
  FIELDS(TopCommonInfoCurrencyObj,
         objs_currency);  // in the order of their types; the last ones may be missing
};
