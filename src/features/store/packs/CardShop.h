#pragma once

#include "features/store/packs/CardPackBuyer.h"
#include "ui/kit/rewards/TopCommonInfoBar.h"

// The page of the card exchange that sells card packs; its layout is GUI/Store/CardShop. The window around it
// calls Init when it loads, SetGoods when the page opens, and hands on OnGatchaOver.
class CardShop : public Component {
 public:
  void Init();
  Task<> SetGoods();
  void Draw();  // purses and prices, which change in other windows, too
  void OnGUIBuy(const std::string& goodsId) {
    m_buyer->Offer([this, goodsId] { return StoreGoods::Find(m_dictGoods, goodsId); });
  }
  void OnGatchaOver() { m_buyer->OfferAgain(m_dictGoods); }
  Task<> LoadAnew();
  CALLS(CardShop, Init, SetGoods, OnGUIBuy, OnGatchaOver, LoadAnew)

  bool IsInited = false;

  FIELD(TopCommonInfoBar, topCommonInfoBar);
  FIELD(CardPackBuyer, m_buyer);
  FIELD(Template, prefab_good);
  FIELD(Grid, grid);

 private:
  Task<> UpdateStoreGoods();  // what fails to come stays as it was
  Task<> RequestGoodIcons();
  void OnAnswer(bool bought);

  std::vector<StoreGoods> m_dictGoods;
  Json ItemInfoDic;
};
