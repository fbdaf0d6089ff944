/*
 * Fills a row of a shop from either a card pack or goods for real money, and passes a press of its
 * button up to the holder. Init and InitPP both start with Begin, which sets the kind and hides
 * the optional parts, and then show what applies. PPType decides which message OnBuy sends and
 * which of pack_ and product goes with it.
 */
#include "features/store/goods/UIStoreNewItem.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/store/goods/GoodsTexts.h"
#include "features/store/purchases/PassportPay.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

// The row names one currency only, the first in the enum's order: a pack with prices in cash and
// tickets shows cash. A pack without any price falls back to coins.
static StoreGoods::Currency PaidIn(const StoreGoods& pack) {
  const auto priced = pack.Currencies();
  return priced.empty() ? StoreGoods::kCoins : priced.front();
}

// ItemInfoDic has to be set before this, as the icon's address is looked up in it by the name.
void UIStoreNewItem::Begin(Kind kind, const std::string& name) {
  PPType = kind;
  for (Object* part :
       {m_limit.get(), m_limitedTime.get(), m_old.get(), &m_sprCurrency->object(), &m_texContract->object()})
    part->Hide();
  m_labPrice->object().SetPosition({kind == Kind::CardPack ? 14.f : 0.f, 0});  // packs have a coin before it
  m_labName->text = name;
  store::ShowPicture(*m_texIcon, ItemInfoDic[store::OneLine(name)]["icon"].text(),
                     "Imgs/TreasureShop/parcel");
}

void UIStoreNewItem::ShowLimit(const std::string& text) {
  m_limit->Show(!text.empty());
  m_labLimit->text = text;
}

void UIStoreNewItem::ShowOldPrice(const std::string& text) {
  m_old->Show();
  m_labOldPrice->text = text;
  // The line is a run of underscores, two more than the price has UTF-16 units: "$4.99" has five,
  // so it gets seven.
  m_labLine->text = std::string(2 + Text::Utf16Length(text), '_');
}

void UIStoreNewItem::Init(const StoreGoods& goods) {
  Begin(Kind::CardPack, goods.Name());
  pack_ = goods;
  const auto currency = PaidIn(goods);
  m_sprCurrency->sprite = StoreGoods::SpriteOf(currency);
  m_sprCurrency->Show(currency != StoreGoods::kConTicket);
  m_texContract->Show(currency == StoreGoods::kConTicket);
  m_labPrice->Show(goods.Price(currency),
                   [currency](const UserInfo& player) { return StoreGoods::Balance(player, currency); });
}

void UIStoreNewItem::InitPP(const GoodsData& goods, std::string_view channelName) {
  Begin(goods.tabShop() == 1 ? Kind::Product : Kind::Gift, store::OneLine(goods.productName));
  // The empty second part clears the coupon of goods that the row showed earlier.
  product = {goods, {}};
  const std::string symbol = store::SymbolOrCode(goods);
  std::string price = goods.productDefaultPrice;
  if (PPType == Kind::Gift) {
    if (goods.data.has("showPrice")) ShowOldPrice(symbol + goods.data["showPrice"].text());
    m_limitedTime->Show(store::EndOf(goods).has_value());
    // Only products take coupons, and only when one is good for the price and the channel supports
    // them. Otherwise the default price stands and the old price stays hidden.
    ShowLimit(store::LimitText(goods, goods.data["limitMax"].text()));
  } else if (const auto coupon = store::BestCoupon(store::Coupon::All(), goods.Price());
             coupon && PassportPay::IsAppSupportCoupon(channelName)) {
    // Kept so that OnBuy hands over the very coupon that the price on the row was worked out with.
    product.couponId = coupon.couponId();
    // This has to come before price is overwritten below, as it shows the price without the
    // discount.
    ShowOldPrice(symbol + price);
    ShowLimit(Common::FillByKey("ui_NewShop_Discount_1"));
    price = store::FullMoney(coupon.GetDiscountPrice(goods.Price()));
  }
  m_labPrice->Show(symbol + price, {});
}

// CallAbove goes by the method's name, so a holder must have the one for each kind of row that it
// shows.
void UIStoreNewItem::OnBuy() {
  constexpr auto kNeeded = Object::Receiver::Needed;
  if (PPType == Kind::CardPack) object().CallAbove("OnGUIBuy", pack_.GoodsId(), kNeeded);
  if (PPType == Kind::Product) object().CallAbove("OnGUIBuyProducts", product, kNeeded);
  if (PPType == Kind::Gift) object().CallAbove("OnGUIBuyGift", product.data, kNeeded);
}
