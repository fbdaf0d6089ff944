#pragma once

#include "net/GameServer.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/rewards/TopCommonInfoBar.h"

class TreasureShopModuleButton : public Component {
 public:
  void SetState(bool selected);
  CALLS(TreasureShopModuleButton)

  FIELD(Object, spr_selected, txt_selected, txt_unselected);
};

// Sells for real money what the game server lists: passes, gift packs and Inori stones. It fetches its goods
// anew after each profile, so that limits and days follow a purchase.
//
//   TreasureShopWindow::Show(TreasureShopWindow::Module::GiftPack);
class TreasureShopWindow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/TreasureShop/UITreasureShopWindow";
  enum class Module { VIP, GiftPack, InoriStone };
  static void Show(Module module);  // one that is open already stays as it is

  void OnLoad(Navigation& navigation) override;
  void OnGetUserInfo(const GameServer::Response& answer);
  void SwitchModuleVIP() { SwitchTo(Module::VIP); }
  void SwitchModuleGiftPack() { SwitchTo(Module::GiftPack); }
  void SwitchModuleInoriStone() { SwitchTo(Module::InoriStone); }
  void OpenCouponListView();
  CALLS(TreasureShopWindow, OnGetUserInfo, SwitchModuleVIP, SwitchModuleGiftPack, SwitchModuleInoriStone,
        OpenCouponListView)

  Module CurrModule = Module::VIP;

  FIELD(TopCommonInfoBar, topCommonInfoBar);
  FIELDS(Object, obj_modules);
  FIELDS(TreasureShopModuleButton, obj_module_btns);
  FIELD(Object, obj_empty, btn_coupon, scrollbar_inori_stones, treasureShopVIPCard_privilege,
        treasureShopVIPCard_super);
  FIELD(Grid, grid_vip, grid_giftpacks, grid_inori_stones);
  FIELD(ScrollPanel, panel_giftpacks, panel_inori_stones);
  FIELD(Template, prefab_giftpack, prefab_inori_stone);
  FIELD(Sprite, spr_right_side_frame);

 private:
  Task<> Open();
  Task<> Reload();
  void HideWhatHasEnded();
  void SwitchTo(Module module);
  void SwitchModule();
  void PlacePanels();
  void ShowGoods();  // of the module that is open
  void UpdateVIPModule();
  void UpdateGiftPackModule();
  void UpdateInoriStoneModule();

  bool loading_ = true;
  bool stale_ = false;  // something has changed since the last load began
};
