/*
 * Lets the player choose an amount of one product and exchanges pass coins for it. InitMessageBox
 * fills the window and sets the picker's limit, ShowAmount writes the chosen amount and its cost,
 * and OnClickBuyBtn sends the exchange.
 */
#include "features/battlepass/buying/BattlePassShopExchangeMessageBox.h"

#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

namespace battlepass {

void BattlePassShopExchangeMessageBox::OnLoad(Navigation& navigation) {
  navigation.startTransferEffect = false;
  navigation.transparent = true;
}

void BattlePassShopExchangeMessageBox::InitMessageBox(const Product& offered) {
  product = offered;
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  const std::int64_t coins = pass ? pass->Roleinfo.Bpcoins : 0, remaining = product.remaining();
  // Stock and coins both limit the amount: with 7 left, 250 coins and a price of 100, it is 2.
  // Without a pass the coins count as 0.
  const std::int64_t most = std::min(remaining, Affordable(coins, product.price()));
  m_goods->InitItem(product.Award);
  m_labGoodsDec->text = product.Description;
  m_labGoodQuantity->text = fmt::format("{} {}", Common::FillByKey("ExchangeStore_Available"), remaining);
  NotExchange->Show(remaining == 0);
  CurrencyShortage->Show(remaining > 0 && coins < product.price());
  m_currency->Show(most > 0);
  m_labGoodsPrice->Show(most > 0);
  // Init sends change at once, so the product that ShowAmount reads must be stored by now.
  m_picker->Init(most);
}

void BattlePassShopExchangeMessageBox::ShowAmount() {
  const std::int64_t amount = m_picker->amount();
  m_picker->m_labExchangeNum->text =
      Common::FillByKey("CrystalAbyss_ExchangeCount", {std::to_string(amount)});
  m_labGoodsPrice->text =
      Common::FillByKey("CrystalAbyss_CostTips", {std::to_string(BoundedProduct(amount, product.price()))});
}

Task<> BattlePassShopExchangeMessageBox::OnClickBuyBtn() {
  const Result result = co_await Act(
      this, [&] { return BattlePassController::ExchangeGoods(product.ProductId, m_picker->amount()); });
  BattlePassController::OpenMessageBox(result.error);
  // After a failure the window stays open with its amount, so the player can try again.
  if (result) OnClickClose();
}

void BattlePassShopExchangeMessageBox::OnClickClose() {
  if (isTopWindow()) UISystem::Backward(this);
}

}  // namespace battlepass
