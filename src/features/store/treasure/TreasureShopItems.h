#pragma once

#include "features/store/catalogue/GameServerGoods.h"
#include "features/store/goods/UIStoreNewIcon.h"
#include "features/store/treasure/CommonPriceShow.h"

// What the treasure shop shows of one entry of the game server, with the goods that pay for it.
class TreasureShopItem : public Component {
 public:
  struct Sale {
    GSGoodData entry;
    GoodsData goods;
    int position = 0;  // in the server's list
  };

  Task<> OnClickBuyButton();
  CALLS(TreasureShopItem, OnClickBuyButton)

 protected:
  Sale data;
};

// A pass for a month, with the days that are left of it.
class TreasureShopVIPCard : public TreasureShopItem {
 public:
  static constexpr std::string_view PropInoriStoneHeart = "519";  // one for each day of the second pass

  Task<> SetData(Sale sale);
  CALLS(TreasureShopVIPCard)

  FIELD(CommonPriceShow, obj_price);
  FIELD(Label, txt_title, txt_remain_time);
  FIELD(Template, reward);
  FIELD(Grid, grid);
  FIELD(Object, tex_mask);
};

class TreasureShopGiftPack : public TreasureShopItem {
 public:
  void SetGoodData(const Sale& sale);
  bool RefreshRemainTime();  // true when its sale has ended
  void PlaySuggestToBuyTween();
  CALLS(TreasureShopGiftPack)

  FIELD(Label, txt_title, txt_discount, txt_remain_time, txt_limit);
  FIELD(Object, obj_discount, obj_remain_time, obj_suggest_to_buy);
  FIELD(Texture, tex_icon);
  FIELD(Template, reward);
  FIELD(Grid, grid);
  FIELD(CommonPriceShow, obj_price);

 private:
  void SetRemainTime(std::int64_t seconds);
};

class TreasureShopInoriStone : public TreasureShopItem {
 public:
  void SetData(const Sale& sale);
  CALLS(TreasureShopInoriStone)

  FIELD(Label, txt_price, txt_item_name);
  FIELD(Texture, tex_icon);

 private:
  void SetIcon(int position);
};
