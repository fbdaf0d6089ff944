#pragma once

#include "core/UIDraggablePanelSnapHelper.h"
#include "features/activitycentre/ActivityModule.h"
#include "features/activitycentre/tower/TreasureTowerWidgets.h"
#include "features/store/Offers.h"

// The page of the treasure tower. Each draw climbs or falls some layers, and the player may leave at any time
// with an award of the layer that was reached.
class ActivityTreasureTower : public ActivityModule {
 public:
  bool IsShowRedHint() const override;
  bool RefreshWhenSelected() const override { return !hasRenderedWindow; }
  void Init() override;
  using ActivityModule::RefreshWindow;
  void RefreshWindow() override;
  void Recount() override;
  void Frame() override;

  void OnClickFreeLottery();
  void OnClickCostLottery();
  void OnClickOpenLottery();
  void OnClickReceiveButton();
  void OnClickReceiveAwards(int index);  // for credit that was spent
  Task<> OnClickRule();
  void OnClickForwardToShop();
  void OnClickProgessStep(Object& step);
  CALLS(ActivityTreasureTower, OnClickFreeLottery, OnClickCostLottery, OnClickOpenLottery,
        OnClickReceiveButton, OnClickRule, OnClickForwardToShop, OnClickProgessStep)

  FIELD(Label, txt_date, txt_credit_consumed, txt_curr_currency, txt_credit_owned, txt_curr_layer, txt_price);
  FIELD(Label, txt_max_layer_tip, txt_over_tip, txt_exemptions_tip);
  FIELD(Sprite, spr_lottery_num_icon);
  FIELD(Texture, tex_ticket_icon, tex_banner, tex_banner_title);
  FIELDS(Texture, tex_prop_icons);
  MARK(txt_title, obj_tip_max_layer, obj_tip_exemptions_lottery);
  FIELD(Object, obj_btn_free_lottery, obj_btn_cost_lottery, obj_btn_open_lottery, obj_btn_click_receive);
  FIELD(Grid, grid_bottom_buttons, grid_awards);
  FIELD(Template, m_awardRow);
  FIELD(UIDraggablePanelSnapHelper, m_snapper);  // its rows are the layers, negated
  FIELD(CommonPriceShow, commonPriceShow);
  FIELD(TreasureTowerLayerMarkGroup, layerMarkGroup);
  FIELD(TreasureTowerGoldFrameAnim, treasureTowerGoldFrameAnim);
  FIELD(TreasureTowerCreditConsumedProgress, creditConsumedProgress);
  FIELD(FlyTweenAnim, anim_cost_button);

 private:
  using Status = TreasureTowerResponseData;
  bool busy() const { return action_.running(); }
  bool mayAct();

  Task<> PayAndDraw(bool isOpening);
  Task<bool> OfferCredit(int missing);
  Task<> Draw(bool useCredit);
  Task<> ClaimLayerAward(int layer, Json awards);
  Task<> ClaimCumlAward();
  Task<> Reload();

  void SetSteps(const Status& tower);
  void SetCreditConsumed(const Status& tower);
  void SetConsumeCurrencyProp(const Status& tower);
  void SetChallengeButtons(const Status& tower);
  void SetLayerProgress(const Status& tower);
  void SetAwardGroups(const Status& tower);
  Vec3 PlaceOfLayer(int layer) const;
  void SetAwardsPanelToIndex(int layer);
  Task<> ScrollAwardsPanelToIndex(int layer);
  void Preview(int layer, bool tweenMove);

  Task<> action_;  // a draw or a claim, from the click until all of it has been shown
  int CurrPreviewLayer = 0;
  unsigned CurrFrame = 0;
  bool isDragPanelMoving = false, hasRenderedWindow = false;
};
