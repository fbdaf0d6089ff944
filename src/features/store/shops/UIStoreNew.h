/*
 * Holds the state of the shop window and the handlers for its buttons and rows. The state falls
 * into what the server sent (m_dictGoods, TipsData, buyGiftActDic), what is chosen (curTable,
 * curChannel) and what is still awaited (willChangeType, hasGetAllPPData). Card packs are bought
 * through m_buyer, goods for real money through m_detail.
 */
#pragma once

#include <optional>

#include "features/store/catalogue/Catalogue.h"
#include "features/store/goods/UIStoreNewItem.h"
#include "features/store/packs/CardPackBuyer.h"
#include "features/store/shops/ShopDetail.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// The shop with a keeper and four counters: card packs for the game's money, and three for real money,
// through the pay channel that is chosen in its bar.
class UIStoreNew : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Store/UIStoreNew";
  // The values also index the tab buttons and the table of counters, so the order cannot be
  // changed here alone.
  enum Tab { kBlackMarket, kGems, kCardPacks, kTreasure };  // as GoodsData::tabShop counts them

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnEscape() override;
  void Focused(bool focused) override;

  void OnClickHeishi();
  void OnClickJinnzhuan() { Choose(kGems); }
  void OnClickKapai() { Choose(kCardPacks); }
  void OnClickMibao() { Choose(kTreasure); }
  void OnClickbtn1() { SelectChannel(0); }
  void OnClickbtn2() { SelectChannel(1); }
  void OnClickbtn3() { SelectChannel(2); }
  Task<> OnClickDiamondExchange();
  void OnClickedAd() {}

  void OnGUIBuy(const std::string& goodsId) {
    // The goods are looked up by id whenever the buyer asks, since LoadGoods replaces the whole
    // list.
    m_buyer->Offer([this, goodsId] { return StoreGoods::Find(m_dictGoods, goodsId); });
  }
  void OnGUIBuyProducts(const UIStoreNewItem::Product& product);
  void OnGUIBuyGift(const GoodsData& gift);
  void OnGatchaOver() { m_buyer->OfferAgain(m_dictGoods); }
  Task<> LoadAnew();
  CALLS(UIStoreNew, OnClickHeishi, OnClickJinnzhuan, OnClickKapai, OnClickMibao, OnClickbtn1, OnClickbtn2,
        OnClickbtn3, OnClickDiamondExchange, OnClickedAd, OnGUIBuy, OnGUIBuyProducts, OnGUIBuyGift,
        OnGatchaOver, LoadAnew)

  FIELD(CardPackBuyer, m_buyer);
  FIELD(ShopDetail, m_detail);
  FIELD(Label, m_labNameChs, m_labNameEn, m_labKeeper);
  FIELD(Texture, m_texKeeper);
  // Choose counts places in fours, so there have to be four of these.
  FIELDS(Object, m_tabBackgrounds);
  FIELDS(Object, m_tabButtons);
  // Button i stands for m_dic_Btm_Channel[i]; those past its end are hidden.
  FIELDS(Button, m_channelButtons);
  FIELD(Object, m_diamondExchange, m_cardShow, m_activities);
  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_grid);
  FIELD(Template, m_row, m_activityRow);

 private:
  void ShowLanguage();
  Task<> LoadTips();
  Task<> RefreshActivities();
  Task<> LoadGoods();
  Task<> LoadLists();
  Task<> Watch();
  void BecomeReady();

  void Choose(Tab tab);
  void Say(std::string_view line);  // "welcome" or "buy"
  void ShowChannels();
  void ShowChannelsSoon();
  void SelectChannel(std::size_t index);
  void ShowGoods();
  void ShowPaidGoods();
  UIStoreNewItem& NewRow();
  std::string curChanneName() const;

  std::vector<StoreGoods> m_dictGoods;
  Json TipsData;
  Json buyGiftActDic;                                 // by the goods' ids
  std::vector<PassportPayChannel> m_dic_Btm_Channel;  // by their buttons
  // It is 0 even when the bar is empty, so it has to be checked against the bar's size before use.
  std::size_t curChannel = 0;
  Tab curTable = kCardPacks;
  std::optional<Tab> willChangeType;  // chosen before its goods were there
  bool hasGetAllPPData = false;
  // Counts over the whole life of the window, not for each channel.
  int repetShowNum = 0;
};
