/*
 * Checks the payment calls to the passport: what a coupon takes off, how coupons are fetched and
 * sorted, which editions accept them, and what the server is told about player and order. Edition
 * and sign-in method are set before a call, because they decide what it sends. Most tests then
 * look at the fields the server received rather than at the call's result.
 */
#include "features/store/StoreTest.h"
#include "features/store/catalogue/Coupon.h"

namespace {

using store::Coupon;
using PassportPayTest = StoreTest;

TEST(Coupon, TakesItsPartOff) {
  struct Case {
    const char *coupon, *price, *toPay;
  };
  // The ratio is the part left to pay, read as digits behind the point: 85 turns 30 into 25.5 and
  // 8 turns 6.25 into 5, while 0.75 is used as written. Half a cent goes to the even side, so
  // 0.125 gives 0.12 and 0.135 gives 0.14. The price never falls below 0, and a missing type or an
  // unreadable ratio takes nothing off.
  for (const auto& [coupon, price, toPay] : {
           Case{R"({"couponType": "1", "discountRatio": "85"})", "30", "25.5"},
           Case{R"({"couponType": "1", "discountRatio": "85"})", "6", "5.1"},
           Case{R"({"couponType": "1", "discountRatio": 8})", "6.25", "5"},
           Case{R"({"couponType": "1", "discountRatio": "0.75"})", "100", "75"},
           Case{R"({"couponType": "1", "discountRatio": "5"})", "0.25", "0.12"},
           Case{R"({"couponType": "1", "discountRatio": "5"})", "0.27", "0.14"},
           Case{R"({"couponType": "1", "discountRatio": "odd"})", "6", "6"},
           Case{R"({"couponType": "2", "discountAmount": "5"})", "28.99", "23.99"},
           Case{R"({"couponType": "2", "discountAmount": "10"})", "6", "0"},
           Case{R"({"discountAmount": "5"})", "6", "6"},
       }) {
    EXPECT_EQ(store::ShortMoney(Coupon(Json::Parse(coupon)).GetDiscountPrice(store::ReadMoney(price))), toPay)
        << coupon;
  }
}

TEST_F(PassportPayTest, CouponsComePageByPageAndTheBestFirst) {
  const auto ids = [] {
    std::string all;
    for (const Coupon& coupon : Coupon::All()) all += coupon.couponId() + " ";
    return all;
  };
  LoginTest::Answer("getCouponByUser", R"({"returnObjs": {"SUMCOUNT": "4", "CouponList": [
      {"couponId": "far", "couponType": "2", "fullAmount": "30", "discountAmount": "9"},
      {"couponId": "nine", "couponType": "1", "discountRatio": "9"},
      {"couponId": "near", "couponType": "2", "fullAmount": "6", "discountAmount": "1"},
      {"couponId": "half", "couponType": "1", "discountRatio": 8.5}]}})");
  Wait(PassportPay::RequestDiscountCoupon());
  // Without a price the coupons stay in the server's order.
  EXPECT_EQ(ids(), "far nine near half ");
  EXPECT_EQ(Coupon::Find("half").discountRatio(), "85");
  // At 29.99 the coupon "far", which wants 30, cannot be used and goes last.
  Wait(PassportPay::RequestDiscountCoupon(1, 2999));
  EXPECT_EQ(ids(), "half nine near far ");
  // At exactly 30 "far" is usable and passes "near". It stays behind the two ratio coupons
  // although it saves 9 and "half" only 4.50, so the kind counts before the amount.
  Wait(PassportPay::RequestDiscountCoupon(1, 3000));
  EXPECT_EQ(ids(), "half nine far near ");

  // A sum of 45 needs three pages, and each answer names its coupon after the page asked for. The
  // list comes as text here, and as an array above; both must be read.
  LoginTest::Answer("getCouponByUser",
                    R"({"returnObjs": {"SUMCOUNT": "45", "CouponList": "[{\"couponId\": \"${page}\"}]"}})");
  // Deliberately not waited for, so that two fetches run at once; mixed results would show as
  // repeated or missing pages.
  PassportPay::RequestDiscountCoupon();
  Wait(PassportPay::RequestDiscountCoupon());
  EXPECT_EQ(ids(), "1 2 3 ") << "two fetches do not mix";
  server.Next(sample::Fault::Refusal);
  Wait(PassportPay::RequestDiscountCoupon());
  EXPECT_EQ(ids(), "1 2 3 ");
}

TEST_F(PassportPayTest, CouponsAreForTwoEditions) {
  EXPECT_FALSE(PassportPay::IsAppSupportCoupon());
  Edition("en", "MIRVANE-ANDROID-CHS-TAPTAP");
  EXPECT_TRUE(PassportPay::IsAppSupportCoupon());
  EXPECT_FALSE(PassportPay::IsAppSupportCoupon("PAYPAL_EC"));
  client.m_strClientType = "windows";
  EXPECT_FALSE(PassportPay::IsAppSupportCoupon());

  LoadCatalogue();
  Wait(PassportPay::RequestDiscountCoupon());
  // The client type is still windows, so the coupon handed in here must not reach the server.
  Wait(Store().PayByPassportForProduct("ALIPAY_WEB", Goods("stones30"), "c2"));
  EXPECT_EQ(Sent("alipaySecureJson", "couponId"), "");
}

TEST_F(PassportPayTest, ChannelsKnowThePlayerByTheirOwnName) {
  Edition("chs", "MIRVANE-ANDROID-CHS-UC", GameClient::AuthPlatform::UCGame);
  // This channel identifies the player by the device name it supplies, not by an account, so both
  // fields are compared in one text.
  PP::PassportServer::UDID_FOR_PP = "uc7";
  Wait(PassportPay::GetBattlePassGift());
  EXPECT_EQ(Sent("getGiftByGame", "regtype") + Sent("getGiftByGame", "identifier"), "deviceuc7");

  Edition("en", "MIRVANE-IOS-EN", GameClient::AuthPlatform::AppleID);
  client.m_strAppleId = "apple7";
  Wait(PassportPay::GetProductsForChannelNew("2"));
  EXPECT_EQ(Sent("getPayChannelGift", "identifier"), "apple7");

  Edition("en", "MIRVANE-IOS-EN", GameClient::AuthPlatform::Facebook);
  Wait(PassportPay::sendAppleIapToPassport("r", "USD6", "stones30", false, store::Buyer::SignedIn(),
                                           PassportPay::Attempt::First));
  // With this sign-in the field must be absent, not merely empty.
  EXPECT_FALSE(server.Requests().back().fields.has("identifier"));
}

TEST_F(PassportPayTest, ThePaymentPageIsToldEverythingEncoded) {
  // Unencoded, the & and = in this id would split it into further fields. Parsing the address must
  // give back the very same text.
  const std::string address = PassportPay::WebPayAddress("PAYPAL_EC", "a&b=微 c", true);
  ASSERT_TRUE(address.starts_with(server.address() + "pay.do?udid="));
  const sample::Fields query = sample::ParseForm(address.substr(address.find('?') + 1));
  EXPECT_EQ(query["giftId"], "a&b=微 c");
  EXPECT_EQ(query["payment_channel"], "Paypal");
  EXPECT_EQ(query["gameRoleId"], "1001");
  EXPECT_EQ(query.back().first, "ppAccessToken");

  LoadCatalogue();
  // Without a web scheme the page cannot be opened, and the payment has to end as failed instead
  // of waiting.
  PP::PassportServer::Url = "nowhere/";
  ExpectLogged("Only web addresses are opened");
  EXPECT_FALSE(Wait(Store().PayByPassportForGift("MOL", Goods("704"))).success);
}

TEST_F(PassportPayTest, SteamsReportIsRepeatedSixTimes) {
  LoginTest::Answer("steamNotifyJson", R"({"returnCode": "92006"})");
  // The order number is the largest unsigned 64-bit value, so a detour through a signed or
  // floating type would change it. The report and its six repeats make the 7 counted below.
  Wait(PassportPay::requestSteamPaySuccessToPassport(7, 18'446'744'073'709'551'615u));
  EXPECT_EQ(Count("steamNotifyJson"), 7);
  EXPECT_EQ(Sent("steamNotifyJson", "orderId"), "18446744073709551615");
}

}  // namespace
