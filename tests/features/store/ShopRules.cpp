/*
 * Checks the small rules by which the shops count, choose and show: what a purse can pay, what a
 * draw has brought, which coupon is best, and how days, discounts and channels are displayed. Most
 * tests run a table of cases straight through one function, with goods built from JSON. The last
 * two build a widget from a layout in the text and look at its state. The player, the language and
 * the device kind are shared by the whole program, so a test sets what it needs before it asks.
 */
#include "Harness.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "features/store/goods/GoodsTexts.h"
#include "features/store/packs/CardPackBuyer.h"
#include "features/store/shops/ShopChannels.h"
#include "features/store/treasure/CommonPriceShow.h"
#include "features/store/widgets/ExUIMenuGroups.h"
#include "features/store/widgets/UIPanelClipCopy.h"
#include "platform/system/Device.h"

namespace {

using ShopRules = Harness;

// The list price is what a discount is measured against; left empty, there is none.
GoodsData Product(const std::string& id, const std::string& price = "1", const std::string& listPrice = "") {
  return {Json::Object({{"productId", id}, {"productDefaultPrice", price}, {"showPrice", listPrice}}), false,
          false};
}

TEST_F(ShopRules, WhatAPurseAllows) {
  UserData::Instance().OnAckUserinfo(
      Json::Parse(R"({"Coins": 129, "Cash": 900, "Ticket": 500, "ContractTicket": 0})"));
  const struct {
    const char* goods;
    // Zero means that the purse can pay for everything.
    std::int64_t lacking = 0;  // the first price that is too high
    bool batch = false, countsContractTickets = true;
  } kCases[] = {
      {R"({"Coins": 100, "Add": 10, "Count": 3})", 130},
      {R"({"Coins": 99, "Add": 10, "Count": 3})"},
      {R"({"Cash": 50, "TenTimesBatchCost": 900})", 0, true},
      {R"({"Cash": 50, "Ticket": 1, "TenTimesBatchCost": 900})"},
      {R"({"Cash": 901, "Ticket": 501})", 901},
      {R"({"ConTicket": 1})", 1},
      {R"({"ConTicket": 1, "TenTimesBatchCost": 9})", 0, true, false},
  };
  for (const auto& it : kCases) {
    const StoreGoods goods(Json::Parse(it.goods));
    const Costs costs = store::CostsOf(goods, it.countsContractTickets);
    const auto lacking =
        std::ranges::find_if(costs, [](const Cost& cost) { return cost.held < cost.amount; });
    EXPECT_EQ(lacking == costs.end() ? 0 : lacking->amount, it.lacking) << it.goods;
    EXPECT_EQ(store::SellsTen(goods, costs), it.batch) << it.goods;
  }
}

TEST_F(ShopRules, WhatAPackHasBrought) {
  using Cards = std::vector<store::DrawnCard>;
  // Underscores part the cards, and the third text is matched to them by position, so 301 goes to
  // the first and 302 to the second. The card from the second text comes last and is flagged.
  EXPECT_EQ(store::ReadDraw("101_102&2005_103", "7", "x&301_x&302"),
            (Cards{{"101", 0, "", "301"}, {"102", 15, "2005", "302"}, {"103"}, {"7", 0, "", "", true}}));
  for (const char* none : {"", "0", "false"}) EXPECT_EQ(store::ReadDraw(none, none, none), Cards()) << none;
}

TEST_F(ShopRules, TheBestCoupon) {
  // Prices are in cents. At 499 the second coupon falls short of its 5.00. At 600 it takes off
  // 100, more than the 90 of paying 85 percent; at 3000 the ratio takes off 450 and wins again.
  // The last two would beat both if they counted, but one has expired and the other is of a type
  // that is passed over.
  std::vector<store::Coupon> coupons;
  for (Json record : Json::Parse(R"([
      {"couponId": "ratio", "couponType": "1", "discountRatio": "85"},
      {"couponId": "off", "couponType": "2", "fullAmount": "5", "discountAmount": "1"},
      {"couponId": "over", "couponType": "1", "discountRatio": "5", "endDate": "1"},
      {"couponId": "odd", "couponType": "3", "discountAmount": "4"}])"))
    coupons.emplace_back(record);
  for (const auto& [price, best] : {std::pair{499, "ratio"}, {600, "off"}, {3000, "ratio"}})
    EXPECT_EQ(store::BestCoupon(coupons, price).couponId(), best) << price;
  EXPECT_FALSE(store::BestCoupon({coupons[1]}, 499));
}

TEST_F(ShopRules, DaysOfAMonthCard) {
  // A begun day counts as a whole one, with one second of grace: two days and one second are still
  // 2, one second more makes 3. What has ended gives 0 and not a negative number.
  for (const auto& [end, days] : {std::pair{"2024-03-03 00:00:01", 2},
                                  {"2024-03-03 00:00:02", 3},
                                  {"2024-03-03 00:01:00", 3},
                                  {"2024-02-20", 0}})
    EXPECT_EQ(store::DaysLeft(*Clock::Read(end), *Clock::Read("2024-03-01")), days) << end;
}

TEST_F(ShopRules, DiscountsCountTheCents) {
  GameClient& client = GameClient::Instance();
  // The language belongs to the whole client, so it is put back at the end.
  const std::string language = client.m_strLanguage;
  // The text is the English one followed by the Chinese. 30 of 68 is 44 percent, told as 56
  // percent off in the one and as the 44 that remain in the other. Without a higher list price
  // nothing is shown.
  for (const auto& [price, listed, text] : {std::tuple{"4.99", "10", "-50%五折"},
                                            {"30", "68", "-56%四四折"},
                                            {"30", "30", ""},
                                            {"9.99", "6", ""},
                                            {"6", "", ""}}) {
    std::string told;
    for (const char* spoken : {"en", "chs"}) {
      client.m_strLanguage = spoken;
      told += CommonPriceShow::GetDisountStr(Product("p", price, listed));
    }
    EXPECT_EQ(told, text) << price << " of " << listed;
  }
  client.m_strLanguage = language;
}

// The bar has an order of its own, whatever order the channels came in, with an unknown one last.
// OPPO is left out because it has no goods, and APPLE_IAP although it has some. 微信 is shown on
// Android but not on the desktop.
TEST_F(ShopRules, TheBarOfChannels) {
  store::PayChannels channels;
  store::Catalogue catalogue;
  for (const char* name : {"NEW", "荣耀", "STEAM", "QUICK", "APPLE_IAP", "微信", "OPPO", "ALIPAY_WEB"}) {
    channels.Set({name, name});
    if (name != std::string("OPPO")) catalogue.Store(name, Product("p"));
  }
  const auto bar = [&](Device::Kind device) {
    Device::SetKind(device);
    std::string names;
    for (const auto& channel : store::ChannelsForBar(channels, catalogue)) names += channel.PayChannel + " ";
    return names;
  };
  EXPECT_EQ(bar(Device::Kind::Android), "ALIPAY_WEB 微信 QUICK STEAM 荣耀 NEW ");
  EXPECT_EQ(bar(Device::Kind::Desktop), "ALIPAY_WEB QUICK STEAM 荣耀 NEW ");
}

TEST_F(ShopRules, PrepaidCardsAreListedByBrand) {
  // The buttons say ALIPAY and YEEPAY while the channels end in _WEB, so the menu must match them
  // in spite of that.
  auto& menu = *Layout::Parse(R"(<object class="ExUIMenuGroups">
      <grid field="m_GridMenuBtns">
        <object field="m_ExUIMenuBtn" class="ExUIMenuBtn" PayChannel="ALIPAY"><sprite field="m_btnSprite"/></object>
        <object field="m_ExUIMenuBtn" class="ExUIMenuBtn" PayChannel="YEEPAY"><sprite field="m_btnSprite"/></object>
      </grid><grid field="m_GridGoods"/></object>)",
                              "page")
                    ->Create(nullptr)
                    .Get<ExUIMenuGroups>();
  for (const auto& [channel, payID] : {std::pair{"ALIPAY_WEB", "3"}, {"YEEPAY_WEB", "9"}}) {
    menu.ActivateMenu(channel, payID);
    for (GoodsData goods : {Product("small"), Product("large")}) {
      goods.payID = payID;
      menu.AddGoods(goods);
    }
  }
  menu.ShowNowPageGoods();
  EXPECT_EQ(menu.m_GridGoods->object().childCount(), 2u);
  // The first page has two goods, so a click on number 17 is out of range and must choose nothing.
  menu.OnClickRechargeGoods(17);
  EXPECT_FALSE(menu.GetSelectGoods());

  menu.ShowPageGoods(1);
  // On the prepaid page the two goods become 30 entries, 15 for each. Number 17 is then valid, and
  // the choice carries the brand as its name.
  EXPECT_EQ(menu.m_GridGoods->object().childCount(), 30u);
  EXPECT_FALSE(menu.GetSelectGoods());
  menu.OnClickRechargeGoods(17);
  const GoodsData chosen = menu.GetSelectGoods().value();
  EXPECT_EQ(fmt::format("{} {} {}", chosen.productId, chosen.productName, chosen.index), "large JIUYOU 1");
}

TEST_F(ShopRules, AClipFollowsTheOneAbove) {
  Object& root = Layout::Parse(R"(<object><panel size="200 100">
      <panel name="inner" class="UIPanelClipCopy" at="40 10" scale="2" size="5 5"/></panel></object>)",
                               "clips")
                     ->Create(nullptr);
  // The clip is worked out while the frames run, not when the object is created.
  StepFor(0.1);
  const UIPanel& inner = *root.Descendant("inner")->Get<UIPanel>();
  // The outer clip, seen from the inner panel: the centre is (0 - 40) / 2 and (0 - 10) / 2, the
  // size 200 / 2 by 100 / 2. The panel's own size of 5 by 5 gives way to it.
  EXPECT_EQ(*inner.clipCentre, Vec2(-20, -5));
  EXPECT_EQ(*inner.clipSize, Vec2(100, 50));
}

}  // namespace
