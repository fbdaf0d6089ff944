/*
 * Fills the question of how many packs to buy with the prices for one and for ten, the name, the
 * text and the banner. The caller works out beforehand whether ten can be afforded, and Init only
 * enables the button by it.
 */
#include "features/store/packs/Store_MsgBox.h"

#include "account/Edition.h"
#include "features/store/goods/GoodsTexts.h"
#include "ui/kit/common/Common.h"

namespace {

// $0 is replaced by the number of purchases so far. In other languages the text is empty and the
// count is left out.
const char* CountText(bool exchanged) {
  if (Edition::Speaks("chs")) return exchanged ? "今天已经兑换了$0个" : "今天已经购买了$0个";
  if (Edition::Speaks("en")) return exchanged ? "Exchanged $0" : "Purchased $0";
  return "";
}

}  // namespace

void Store_MsgBox::Init(const StoreGoods& goods, bool batchOffered) {
  const auto priced = goods.Currencies();
  // Takes the last currency with a price: one sold for cash and tickets is shown in tickets.
  const auto currency = priced.empty() ? StoreGoods::kCoins : priced.back();
  for (const auto& sprite : m_sprCosts) {
    sprite->sprite = StoreGoods::SpriteOf(currency);
    sprite->Show(currency != StoreGoods::kConTicket);
  }
  for (const auto& ticket : m_contractTickets) ticket->Show(currency == StoreGoods::kConTicket);
  const auto purse = [currency](const UserInfo& player) { return StoreGoods::Balance(player, currency); };
  m_labCost->Show(priced.empty() ? 0 : goods.Price(currency), purse);
  m_labCost10->Show(goods.TenTimesBatchCost(), purse);
  m_btnBuy10->interactable = batchOffered;
  m_labTitle->text = goods.Name();
  // A price in tickets makes it an exchange, otherwise it is a purchase.
  m_labText->text =
      goods.Content() + Common::FillString(CountText(goods.Ticket() > 0), {std::to_string(goods.Count())});
  store::ShowPicture(*m_texBanner, goods.Banner(), store::kBanner);
}
