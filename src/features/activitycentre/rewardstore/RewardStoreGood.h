#pragma once

#include <memory>

#include "features/activitycentre/rewardstore/RewardStoreRules.h"
#include "ui/kit/rewards/CommonReward.h"

// So many of a season's points: what the player has, or a price.
class RewardStoreCurrency : public Component {
 public:
  void Show(const rewardstore::CurrencyCost& amount);
  CALLS(RewardStoreCurrency)

  FIELD(Texture, tex_icon);
  FIELD(Label, txt_count);
};

// A good of a season's shop. A tap on its award tells about that; one beside it buys the good.
class RewardStoreGood : public Component {
 public:
  using Shop = std::shared_ptr<const QuestShopSummaryData>;

  void Refresh(const rewardstore::Good& good, Shop shop, Callback<> exchanged);
  Task<> OnClickButton();
  CALLS(RewardStoreGood, OnClickButton)

  FIELD(Sprite, spr_frame_top, spr_frame_decorate);
  FIELD(Grid, grid_currenies);
  FIELD(Template, obj_currenies);
  FIELD(Object, obj_free, obj_sold_out);
  FIELD(CommonReward, commonReward);
  FIELD(Label, text_name, text_daily_limit);

 private:
  rewardstore::Good itemData;
  Shop shop_;
  Callback<> exchangeSuccessCallback;
};
