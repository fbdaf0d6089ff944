/*
 * Lists the shop's products and opens the exchange box for the one clicked. The event
 * refreshShopProduct refills the grid, but only after InitPage has cleared firstEntry, so an event
 * that comes earlier draws nothing. Each cell keeps a copy of its product, which the lock check
 * and the exchange use later.
 */
#include "features/battlepass/pages/shopPage.h"

#include "features/battlepass/buying/BattlePassShopExchangeMessageBox.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/text/HeldOfNeeded.h"

namespace battlepass {

void shopPage::Created() {
  BattlePassController::AddListener(eventName::refreshShopProduct, {this, &shopPage::RefreshData});
}

void shopPage::InitPage() {
  firstEntry = false;
  RefreshData();
}

void shopPage::RefreshData() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  if (pass && !firstEntry) FillGrid(m_grid, m_shopItem, pass->Stores, &shopItem::InitItem);
}

// A product

void shopItem::InitItem(const Product& shown) {
  product = shown;
  m_rBg->Show(product.Rarity == Product::Frame::R);
  m_srBg->Show(product.Rarity == Product::Frame::Sr);
  m_ssrBg->Show(product.Rarity == Product::Frame::Ssr);
  m_urBg->Show(product.Rarity == Product::Frame::Ur);

  // A limit that is neither weekly nor seasonal takes the daily text.
  const char* stock = product.Limit == Product::Period::Week     ? "BattlePass_weekInventory"
                      : product.Limit == Product::Period::Season ? "BattlePass_seasonInventory"
                                                                 : "BattlePass_dayInventory";
  m_inventoryNum->text =
      Common::FillByKey(stock, {std::to_string(product.Progress), std::to_string(product.Quantity)});
  // A locked product shows the lock and the level it needs in place of the stock.
  m_inventoryNum->Show(!isLocked());
  m_lockDes->text =
      Common::FillByKey("BattlePassShopItem_lockDescribe", {std::to_string(product.UnlockLevel)});
  m_lock->Show(isLocked());
  m_sellOut->Show(product.remaining() < 1);
  m_redPoint->Show(product.Newquantity);
  m_awardItem->SetData(product.Award.UiRecord(), true);
  m_name->text = product.Award.DisplayName();
  m_num->text = PriceText(product.price(), UserBattlePassData::Pass()->Roleinfo.Bpcoins);
}

bool shopItem::isLocked() const {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  // The unlock level itself is enough: a product for level 10 is locked at 9 and open at 10.
  // Without a pass every product counts as locked.
  return !pass || pass->Roleinfo.Level < product.UnlockLevel;
}

void shopItem::OnClickExchangeBtn() {
  if (isLocked()) return BattlePassController::OpenMessageBox(Common::FillByKey("BattlePass_lockDescribe"));
  OpenWindow(&BattlePassShopExchangeMessageBox::InitMessageBox, product);
}

}  // namespace battlepass
