/*
 * Checks how store records are read, and how the catalogue is built from the passport's answers,
 * kept over a restart, announced to the app store and matched with the game server's goods. The
 * GoodsData tests need no server. The others use StoreCatalogue: Channels has to come before the
 * load that should see it, and Keys turns the whole catalogue into one line that can be compared
 * before and after a step.
 */
#include "features/store/StoreTest.h"
#include "platform/system/Device.h"
#include "platform/system/Time.h"

namespace {

using sample::Fault;

// Wraps the contents as the only field of a gift record. They may be JSON or a text that holds
// JSON, as both forms must be understood.
GoodsData Gift(const Json& contents) {
  return GoodsData(Json::Object({{"giftType", contents}}), false, true);
}

TEST(GoodsData, IsReadByItsLayout) {
  // One record carries the fields of all layouts at once, some differing only in case, so each
  // reading shows which of them it picks.
  const Json record =
      Json::Parse(R"({"productId": "p", "ProductId": "P", "giftId": 7, "giftPoint": 60, "Cash": 5,
      "giftType": "t", "giftDefaultCurrency": "cny", "Currency": "EUR", "productDefaultCurrency": "USD",
      "giftDefaultPrice": 4.99, "Memory": "6", "clazz": "zl"})");
  const auto read = [&](bool master, bool gift) {
    const GoodsData goods(record, master, gift);
    return fmt::format("{} {} {} {}{} {} {}", goods.productId, goods.Key(), goods.productPoint,
                       goods.CurrencySymbol(), goods.Price(), goods.productType, goods.tabShop());
  };
  EXPECT_EQ(read(false, true), "p 7 60 ¥499 t 4");
  // Read as plain goods the record has its productId as key, not the giftId, and it costs 0
  // because there is no productDefaultPrice in it.
  EXPECT_EQ(read(false, false), "p p  $0  4");
  EXPECT_EQ(read(true, true), "P  5 600  4");
}

TEST(GoodsData, TellsWhatAGiftHolds) {
  const std::string contents = R"({"random": {"5": {"ids": "8_9&3"}},
      "fixed": {"2": 60, "4": {"11": 1, "12": "2"}, "90": 1, "89": [{"3": 1}], "7": 4}})";
  // Fixed contents come before random ones, whatever their order in the text. An inner object
  // gives one entry for each id, so type 4 yields 1 of id 11 and 2 of id 12. In "8_9&3" the
  // underscore separates ids and the & leads to an amount: 1 of id 8 and 3 of id 9. The entries 90
  // and 7 are left out.
  const std::vector<GoodsData::Content> all{{"2", "60", ""},  {"4", "1", "11"},      {"4", "2", "12"},
                                            {"89", "1", "3"}, {"5", "1", "8", true}, {"5", "3", "9", true}};
  EXPECT_EQ(Gift(contents).Contents(), all);
  EXPECT_EQ(Gift(Json::Parse(contents)).Contents(), all);
  EXPECT_TRUE(Gift("odd").Contents().empty());

  const std::string fund = R"({"fixed":{"10":{"518":1}}})";
  // The newline at the end is part of what is recognised, so the text must not be trimmed before
  // this question is asked.
  EXPECT_TRUE(Gift(fund + "\n").IsFund());
  EXPECT_FALSE(Gift(fund).IsFund());
  EXPECT_TRUE(Gift("{\"fixed\":{\"91\":1}}\n").IsBattlePass());
  EXPECT_FALSE(Gift(fund + "\n").IsBattlePass());
}

TEST(GoodsData, OldChannelNamesAreDecoded) {
  // An escape is a u with four hex digits in either case and no backslash. Too few digits leave
  // the text as it is, and so does ud800, which is half of a surrogate pair and no character by
  // itself.
  for (const auto& [name, plain] : {std::pair{"u5faeu4FE1", "微信"},
                                    {"ALIPAY_WEB", "ALIPAY_WEB"},
                                    {"微信", "微信"},
                                    {"bu0041d", "bAd"},
                                    {"uu0041", "uu0041"},
                                    {"u u0041u00", "u Au00"},
                                    {"ud800", "ud800"}}) {
    EXPECT_EQ(store::ParseCustomUnicode(name), plain);
  }
}

class StoreCatalogue : public StoreTest {
 protected:
  // The device kind is shared by all tests, so it is put back here, where a failed assertion
  // cannot skip it.
  ~StoreCatalogue() override { Device::SetKind(Device::Kind::Desktop); }
  // The list is placed in the answer as text, not as an array, which also lets a test pass
  // something that is no JSON.
  void Channels(std::string_view list) {
    LoginTest::Answer("getPayChannel",
                      Json::Object({{"returnObjs", Json::Object({{"PAY_CHANNEL", list}})}}).dump());
  }
  // Writes each entry as channel and key, such as "9:stones30 ". For a gift the key is its giftId,
  // so gifts that share a product remain apart.
  static std::string Keys() {
    std::string keys;
    for (const GoodsData& goods : Store().tabShopDic.All()) keys += goods.payID + ":" + goods.Key() + " ";
    return keys;
  }
};

TEST_F(StoreCatalogue, OutlastsARestart) {
  Channels(R"([{"pcId": "9", "payChannel": "\u5fae\u4fe1", "secretKey": "hush"},
               {"pcId": "2", "payChannel": "APPLE_IAP"}])");
  LoadCatalogue();
  const std::string keys = Keys();
  LoadCatalogue();
  // A second load must replace the entries rather than add them again.
  EXPECT_EQ(Keys(), keys);
  Restart();
  EXPECT_EQ(Keys(), keys);
  EXPECT_EQ(Store().tabShopDic.Tab("9", 0).size(), 5u) << "gifts that share a product are all kept";
  EXPECT_EQ(Store().GetGoodsData("微信", "pack3")->giftId, "703");
  EXPECT_EQ(Store().GetGiftId("APPLE_IAP", "month5"), "701");
  // The channel's secretKey must reach neither the log nor the stored channel list.
  EXPECT_EQ((log + Preferences::Text("channel_all")).find("hush"), log.npos);

  // A stored name that lacks its backslashes must be decoded at the start, or the goods could not
  // be found under the real name.
  Preferences::SetText("channel_all", R"({"9": "u5faeu4fe1"})");
  Restart();
  EXPECT_TRUE(Store().GetGoodsData("微信", "stones30"));
  // From cut-off JSON to objects with the wrong things inside, each of these must leave an empty
  // catalogue and not stop the start.
  for (const char* broken :
       {"{", "[1]", R"({"9": {"tab": {"a": {"goodsData": {}}}}})", R"({"9": {"1": {"a": 1}}})"}) {
    Preferences::SetText("ShopData_All", broken);
    Restart();
    EXPECT_EQ(Keys(), "") << broken;
  }
}

TEST_F(StoreCatalogue, IsRebuiltFromBothAnswers) {
  LoadCatalogue();
  const std::string before = Keys();
  server.Next(Fault::Refusal, Operation("getPayChannel"));
  EXPECT_FALSE(Wait(Store().GetBillingDataFromPassport(Asker::Player)));
  EXPECT_EQ(Boxes(), Text("passport_svrerror") + "|");
  EXPECT_EQ(Keys(), before);

  Channels(R"([{"pcId": "9", "payChannel": "a \"[b]\" \\ c"}])");
  // This answer for the gifts counts as having none: the rebuild succeeds with just the four
  // products of channel 9.
  LoginTest::Answer("getPayChannelGift", R"({"returnCode": "91303"})");
  server.Next(Fault::Late, Operation("getPayChannelProduct"));
  const auto rebuilt = Store().GetBillingDataFromPassport();
  StepFor(1);
  // The gifts alone are not enough; the rebuild has to wait for the products that are held back.
  EXPECT_TRUE(rebuilt.running());
  server.Release();
  EXPECT_TRUE(Wait(rebuilt));
  EXPECT_EQ(Keys(), "9:crystals60 9:crystals330 9:stones30 9:stones180 ");
  EXPECT_EQ(Store().m_dicPayChannel.NameOf("9"), R"(a "[b]" \ c)");
  // Without Asker::Player nothing may be shown, unlike the refusal above, which opens a box.
  EXPECT_EQ(Boxes(), "");

  Spoil("getPayChannelProduct", Fault::HangUp);
  EXPECT_FALSE(Wait(Store().GetBillingDataFromPassport(Asker::Player)));
  EXPECT_EQ(Keys(), "9:crystals60 9:crystals330 9:stones30 9:stones180 ") << "what does not come stays";
  Channels("odd");
  EXPECT_FALSE(Wait(Store().GetBillingDataFromPassport(Asker::Player)));
}

TEST_F(StoreCatalogue, KnowsWhereTheGrowthFundIsSold) {
  Channels(R"([{"pcId": "2", "payChannel": "APPLE_IAP"}, {"pcId": "3", "payChannel": "STEAM"}])");
  // The first gift's contents cannot be read and must be passed over, not end the search for the
  // fund.
  LoginTest::Answer("getPayChannelGift", R"({"returnObjs": {"GIFTS": [{"giftId": "1", "giftType": "odd"},
      {"giftId": "2", "giftType": "{\"fixed\": {\"10\": {\"518\": 1}}}"}]}})");
  Store().GetPassportPayChannels();
  LoadCatalogue();
  ASSERT_TRUE(Store().GrowthFunGift);
  EXPECT_EQ(Store().GrowthFunGift->giftId, "2");
  // The channels are listed by name alone, without their pcId.
  EXPECT_EQ(Store().GrowthFunGift->data["pcs"].dump(),
            R"([{"payChannel":"APPLE_IAP"},{"payChannel":"STEAM"}])");
}

TEST_F(StoreCatalogue, IsAnnouncedToTheAppStoreWithGrowingPauses) {
  Device::SetKind(Device::Kind::Ios);
  Channels(R"([{"pcId": "2", "payChannel": "APPLE_IAP"}])");
  LoginTest::Answer(
      "getPayChannelProduct",
      R"({"returnObjs": {"PRODUCTS": "[{\"productId\": \"gem\"}, {\"productId\": \"tapjoy1\"}]"}})");
  NativeScript::On("StorePurchases", "requestProducts", {},
                   {{"AppleIAPPlugin", "productListRequestFailedEvent", "offline"}});
  LoadCatalogue();
  // The product tapjoy1 is left out, and pack3 is named twice, once for each gift that uses it.
  EXPECT_EQ(KitTest::Asked(), "requestProducts(gem,month5,month10,pack3,fund15,pack3,pack10)\n");
  LoadCatalogue();
  StepFor(20);
  EXPECT_EQ(NativeScript::Calls().size(), 4u) << "after 2, 6 and 14 seconds";
  SignIn(payer);
  // The pauses were 2, 4 and 8 seconds. A next one of 16 would end at 30, beyond the first wait of
  // 20, so only this second wait shows that the tries have stopped.
  StepFor(20);
  EXPECT_EQ(NativeScript::Calls().size(), 4u);

  NativeScript::On("StorePurchases", "requestProducts", {},
                   {{"AppleIAPPlugin", "productListReceivedEvent", "[]"}});
  LoadCatalogue();
  StepFor(0.1);
  LoadCatalogue();
  // Once a list has been received the second load asks no more, so both loads together add a
  // single call.
  EXPECT_EQ(NativeScript::Calls().size(), 5u);
}

TEST_F(StoreCatalogue, GameServerGoodsTakeTheCheapestWayThatExists) {
  Edition("en", "MIRVANE-ANDROID-CHS");
  LoadCatalogue();
  // Ends this offer right now, while month10 runs for another minute: the pack "over" must go and
  // "timed" must stay.
  Store().FindGoodsData("3", "month5")->data.set("endDate", Clock::NowMs());
  Store().FindGoodsData("3", "month10")->data.set("endDate", Clock::NowMs() + 60'000);
  server.SetAnswer("ppgoods.php?do=GetAllGoods", R"({"data": {"vip": [{"id": "unsold"}], "giftpack": [
      {"id": "cheap", "iaps": [{"pcid": "3", "pid": "none"}, {"pcid": "3", "pid": "stones180"},
                               {"pcid": "4", "pid": "stones30"}, {"pcid": "1", "pid": "crystals60"}]},
      {"id": "over", "iaps": [{"pcid": "3", "pid": "month5"}]},
      {"id": "timed", "iaps": [{"pcid": "3", "pid": "month10"}]},
      {"id": "elsewhere", "iaps": [{"pcid": "1", "pid": "month10"}]}]}})");
  ExpectLogged("没有找到elsewhere");
  EXPECT_TRUE(Wait(Store().RequestGSGoods()));
  const GSGoodsResponse lists = *Store().GSGoodsRes;
  ASSERT_EQ(lists.goods_giftpack.size(), 2u);
  EXPECT_EQ(lists.goods_vip.size(), 1u);
  // Channel 3 has no "none", channel 1 is not among this edition's, and stones30 at 6 is cheaper
  // than stones180 at 30, so the third way is taken.
  EXPECT_EQ(Store().GetGSGoodPayChannel(lists.goods_giftpack[0])->goods.productDefaultPrice, "6");
  EXPECT_EQ(PaymentUtil::GetGSGiftPackGoodsData(Goods("702"))->ID, "timed");

  server.Next(Fault::Refusal);
  ExpectLogged("has listed no goods");
  EXPECT_TRUE(Wait(Store().RequestGSGoods())) << "the lists of before";
}

}  // namespace
