/*
 * Loads the card packs with their icons, lists them, and reloads them after each purchase. Init
 * connects the buyer once; after that SetGoods fetches and draws, while Draw alone repeats the
 * rows from what is already there.
 */
#include "features/store/packs/CardShop.h"

#include "features/store/goods/UIStoreNewItem.h"
#include "net/GameServer.h"
#include "net/Loading.h"
#include "ui/kit/lists/FillGrid.h"

void CardShop::Init() {
  // A second call does nothing.
  if (std::exchange(IsInited, true)) return;
  topCommonInfoBar->grid->RepositionSoon();
  topCommonInfoBar->SetCurrenyButtons({{TopCommonInfoBar::Crystal, false},
                                       {TopCommonInfoBar::PrayTicket, false},
                                       {TopCommonInfoBar::Piece, false}});
  m_buyer->onAnswer = {this, &CardShop::OnAnswer};
}

Task<> CardShop::SetGoods() {
  co_await UpdateStoreGoods();
  Draw();
}

Task<> CardShop::LoadAnew() {
  // Lives until the goods have been drawn, as it is a local of the coroutine.
  const Loading loading(this);
  co_await SetGoods();
}

void CardShop::Draw() {
  FillGrid(grid, prefab_good, m_dictGoods, [this](UIStoreNewItem& row, const StoreGoods& goods) {
    // Must precede Init, which looks up the row's icon in it.
    row.ItemInfoDic = ItemInfoDic;
    row.Init(goods);
  });
}

Task<> CardShop::UpdateStoreGoods() {
  // Awaited first, so that the icons are there when SetGoods draws.
  co_await RequestGoodIcons();
  if (const auto answer = co_await GameServer::Request("shop.php?do=GetGoods", {}, Asker::Player))
    m_dictGoods = StoreGoods::ReadAll(answer.Data());
}

Task<> CardShop::RequestGoodIcons() {
  if (const auto answer = co_await GameServer::Request("shop.php?do=NewShop"))
    ItemInfoDic = answer["shopgoods"];
}

void CardShop::OnAnswer(bool bought) {
  // Fetches the raised prices; nobody waits for it, so the reveal goes on meanwhile.
  if (bought) SetGoods();
}
