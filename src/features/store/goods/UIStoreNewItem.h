#pragma once

#include "features/store/catalogue/GoodsData.h"
#include "features/store/goods/StoreGoods.h"
#include "ui/kit/text/PriceLabel.h"

// One row of a shop. Its button tells whoever holds it: OnGUIBuy with the id of a card pack, OnGUIBuyProducts
// with a Product, or OnGUIBuyGift with the GoodsData.
class UIStoreNewItem : public Component {
 public:
  struct Product {
    GoodsData data;
    std::string couponId;  // that its price is shown with; empty for none
  };

  void Init(const StoreGoods& goods);
  void InitPP(const GoodsData& goods, std::string_view channelName);
  void OnBuy();
  CALLS(UIStoreNewItem, OnBuy)

  Json ItemInfoDic;  // by the goods' names: the addresses of "icon" and "banner"

  FIELD(Texture, m_texIcon, m_texContract);
  FIELD(Sprite, m_sprCurrency);
  FIELD(Object, m_limit, m_limitedTime, m_old);
  FIELD(Label, m_labName, m_labLimit, m_labOldPrice, m_labLine);
  FIELD(PriceLabel, m_labPrice);

 private:
  enum class Kind { CardPack, Product, Gift };

  void Begin(Kind kind, const std::string& name);
  void ShowLimit(const std::string& text);
  void ShowOldPrice(const std::string& text);

  Kind PPType = Kind::CardPack;
  StoreGoods pack_;
  Product product;
};
