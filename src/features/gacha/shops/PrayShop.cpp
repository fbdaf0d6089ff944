/*
 * Loads the shop's goods and fills a row for each, those on sale first. Opening, refreshing and
 * LoadAnew all run Load, which asks the server again. A row keeps its goods and the points known
 * at that time, and hands both to the exchange box when clicked.
 */
#include "features/gacha/shops/PrayShop.h"

#include "features/gacha/PrayData.h"
#include "features/gacha/shops/ExchangItems_MsgBox.h"
#include "features/store/Offers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/text/HeldOfNeeded.h"

static bool IsSoldOut(const Json& goods) {
  return goods["InoriTimesStatus"].text() == "1";
}

// Puts goods on sale before sold-out ones in one pass, by swapping each into the next front place.
// Sold A, then B and C on sale, become B, C, A. Those on sale keep their order; sold-out ones may
// change theirs.
std::vector<Json> PrayShop::OnSaleFirst(const Json& goods) {
  std::vector<Json> list;
  std::size_t onSale = 0;
  for (Json entry : goods) {
    list.push_back(entry);
    if (!IsSoldOut(entry)) std::swap(list[onSale++], list.back());
  }
  return list;
}

std::optional<std::int64_t> PrayShop::StockOf(const Json& goods) {
  // A limit of "0" stands for no limit, not for an empty stock.
  if (goods["Times"].text() == "0") return std::nullopt;
  return gacha::UnitsLeft(goods["Times"], goods["InoriTimes"]);
}

void PrayShop::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

Task<> PrayShop::Load() {
  const auto answer = co_await AskToOpen(this, "InoriStore.php?do=GetStores");
  m_labPoint->text = answer["Points"].text();
  FillGrid(m_grid, itemPrefeb, OnSaleFirst(answer["InoriInfo"]),
           [&](PrayShopItem& row, const Json& goods) { row.Init(goods, answer["Points"].integer()); });
}

void PrayShop::OnClickShop() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}

void PrayShopItem::Init(const Json& goods, std::int64_t points) {
  goods_ = goods;
  points_ = points;
  _boxReward->Init(goods["AwardList"][0]);
  m_labGoodsName->text = goods["Title"].text();
  m_labGoodsPrice->text = PriceText(goods["Points"], points);
  // Sold-out goods show 0 even when they have no limit. The next line tests whether there is a
  // number, so 0 is still printed as a stock.
  const std::optional<std::int64_t> stock = IsSoldOut(goods) ? 0 : PrayShop::StockOf(goods);
  m_labStockNum->text = stock ? Common::FillByKey("Pray_ExchangItems_StoreNum") + std::to_string(*stock)
                              : Common::FillByKey("StarExpeditionRemainder4");
  saleout = IsSoldOut(goods);
  if (saleout) _boxReward->ShowCount("");
}

Task<> PrayShopItem::OnClickExchange() {
  auto box = co_await UISystem::OpenBox<ExchangItems_MsgBox>();
  box->Init(goods_, points_);
}
