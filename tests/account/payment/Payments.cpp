// Purchases through the stores of phones, and through payment apps.

#include "account/KitTest.h"
#include "account/payment/AlipayPlugin.h"
#include "account/payment/AppleIAPPlugin.h"
#include "account/payment/GooglePaySDK.h"
#include "account/payment/WechatPayPlugin.h"

namespace {

using Payments = KitTest;

// Keeps the id of the transaction its purchase ended with; bought stays empty until then. Being a
// component, it can be destroyed while the purchase is still open.
struct Buyer : Component {
  Task<> Buy() {
    bought = (co_await AppleIAPPlugin::Instance().BuyProductWithIdentifier("gem", 1)).transactionId();
  }
  std::string bought;
  CALLS(Buyer)
};

// Whatever was paid reaches somebody.
TEST_F(Payments, AppleTellsTheBuyerOrTheStore) {
  NativeScript::On("StorePurchases", "", {});
  AppleIAPPlugin& kit = AppleIAPPlugin::Instance();
  kit.Init();
  // Transactions are not confirmed automatically, which leaves time to hand them to a buyer or to
  // the store first.
  EXPECT_EQ(Asked(),
            "setAutoConfirmTransactions(false)\nsendTransactionUpdates(false)\nlisten(AppleIAPPlugin)\n");
  std::string store;
  // Receives each transaction for which no buyer is waiting.
  kit.onAwaitingConfirmationHandle.push_back(
      {Forever, [&](const AppleTransaction& paid) { store += paid.transactionId() + " "; }});
  // Plays the message of the native store. The receipt is the same each time, so that the end of
  // the test can look for it in the log.
  const auto paid = [](int id) {
    Answer("AppleIAPPlugin", "productPurchaseAwaitingConfirmationEvent",
           fmt::format(R"({{"productId": "gem", "transactionId": "{}", "receipt": "c2VjcmV0"}})", id));
  };
  paid(1);  // from an earlier run of the game
  EXPECT_EQ(store, "1 ");

  auto& buyer = Object::Create("Buyer").Add<Buyer>();
  // Two purchases of the same product are open at once. The answer goes to the newer one, and the
  // older stays unfinished.
  const Task<> first = buyer.Buy(), second = buyer.Buy();
  EXPECT_EQ(Asked(), "purchase(gem, 1)\npurchase(gem, 1)\n");
  paid(2);
  EXPECT_EQ(buyer.bought, "2");
  EXPECT_FALSE(first.done());
  EXPECT_TRUE(second.done());
  // The same transaction once more: no buyer takes it now, not even the first, so it goes to the
  // store's handler.
  paid(2);
  EXPECT_EQ(store, "1 2 ");

  buyer.Buy();
  // The purchase is still open when its buyer is destroyed. The payment that follows must not be
  // lost with it, so the store gets it.
  buyer.object().DestroyNow();
  StepFor(0.05);
  paid(3);
  EXPECT_EQ(store, "1 2 3 ") << "the buyer has gone";
  // A message that is no JSON reaches neither a buyer nor the store.
  Answer("AppleIAPPlugin", "productPurchaseAwaitingConfirmationEvent", "odd");
  EXPECT_EQ(store, "1 2 3 ");
  EXPECT_EQ(log.find("c2VjcmV0"), log.npos);
}

TEST_F(Payments, ApplePurchasesMayFail) {
  NativeScript::On("StorePurchases", "", {});
  for (const char* operation : {"productPurchaseFailed", "productPurchaseCanelled"}) {
    AppleIAPPlugin::Instance();
    Answer("AppleIAPPlugin", operation, "gem");  // nobody waits
    // A failure and a cancellation end the wait alike, with an empty result and not with a
    // transaction.
    const auto bought =
        Awaiting([] { return AppleIAPPlugin::Instance().BuyProductWithIdentifier("gem", 1); });
    Answer("AppleIAPPlugin", operation, "gem");
    EXPECT_FALSE(bought.result());
  }
}

TEST_F(Payments, AppleListsItsProducts) {
  NativeScript::On("StorePurchases", "", {});
  const auto ask = [] {
    return Awaiting([] { return AppleIAPPlugin::Instance().RequestStoreProducts({"gem", "ore"}); });
  };
  auto products = ask();
  EXPECT_EQ(Asked(), "requestProducts(gem,ore)\n");
  Answer("AppleIAPPlugin", "productListReceivedEvent", R"([{"productId": "gem", "formattedPrice": "6 €"}])");
  ASSERT_EQ(products.result().products.size(), 1u);
  products = ask();
  Answer("AppleIAPPlugin", "productListRequestFailedEvent", "offline");
  // The same result type carries the products or, after a failure, the reason.
  EXPECT_EQ(products.result().result, "offline");
}

TEST_F(Payments, GoogleTellsTheBuyerOrTheStore) {
  NativeScript::On("currentActivity", "", {});
  GooglePaySDK& kit = GooglePaySDK::Instance();
  kit.Init();
  // Asked returns the calls made since it was last used, so this drops those of Init.
  Asked();
  std::string store;
  kit.onAwaitingConfirmationHandle.push_back(
      {Forever, [&](const GooglePayPurchaseInfo& paid) { store += paid.Signed().productId() + " "; }});
  // Each jsonPurchaseInfo is itself JSON inside a string, hence the escaped quotes.
  const std::string two = R"({"Purchase": [
    {"jsonPurchaseInfo": "{\"productId\": \"gem\"}", "token": "secret"},
    {"jsonPurchaseInfo": "{\"productId\": \"ore\"}", "token": "secret"}]})";
  const auto buy = [&] { return Awaiting([&] { return kit.Pay("gem", "1001"); }); };

  auto bought = buy();
  EXPECT_EQ(Asked(), "pay(gem, 1001)\n");
  // A waiting buyer gets the whole list, and the store nothing. When the same answer comes again
  // with nobody waiting, the store is told of each purchase in turn.
  Answer("GooglePaySDK", "purchaseback", two);
  EXPECT_EQ(bought.result().size(), 2u);
  EXPECT_EQ(store, "");
  Answer("GooglePaySDK", "purchaseback", two);
  EXPECT_EQ(store, "gem ore ");

  Answer("GooglePaySDK", "purchasebackFail", "cancelled");  // nobody waits
  bought = buy();
  Answer("GooglePaySDK", "purchasebackFail", "cancelled");
  EXPECT_TRUE(bought.result().empty());
  // Nothing at all, no JSON, and an entry of the wrong kind: each is logged and ends the purchase
  // with an empty list, so that the buyer does not wait forever.
  for (const char* odd : {"", "odd", R"({"Purchase": ["odd"]})"}) {
    bought = buy();
    ExpectLogged("订单数据为空");
    Answer("GooglePaySDK", "purchaseback", odd);
    EXPECT_TRUE(bought.result().empty());
  }
  EXPECT_EQ(log.find("secret"), log.npos);
}

TEST_F(Payments, AlipayAnswersEachOrder) {
  const auto pay = [] { return Awaiting([] { return AlipayPlugin::Instance().payByAlipay("order"); }); };
  EXPECT_FALSE(pay().result()) << "it is not on this device";
  // From here on the native side exists; before, the payment ended at once without a result.
  NativeScript::On(std::string(AlipayPlugin::kNative), "", {});
  Answer("AlipayPlugin", "onPayFinished", R"({"success": true})");  // nobody waits
  for (auto& [answer, paid] : {std::pair{R"({"success": true, "status": "9000"})", true},
                               {R"({"Success": false})", false},
                               {"odd", false}}) {
    // Two payments overlap. The answer belongs to the newer, and the older must not be left
    // running either.
    const auto older = pay(), payment = pay();
    EXPECT_EQ(Asked(), "pay(order, AlipayPlugin, onPayFinished)\npay(order, AlipayPlugin, onPayFinished)\n");
    Answer("AlipayPlugin", "onPayFinished", answer);
    const auto result = payment.result();
    // A missing result and one without success both count as not paid.
    EXPECT_EQ(result && result->Success, paid) << answer;
    EXPECT_FALSE(older.running());
  }
}

TEST_F(Payments, WeChatStartsBeforeItPays) {
  NativeScript::On(std::string(WechatPayPlugin::kNative), "", {});
  const auto payment = Awaiting([] {
    return WechatPayPlugin::Instance().Pay(
        Json::Parse(R"({"appid": "wx1", "partnerid": 2, "prepayid": "3", "package": "4", "sign": "7",
                        "timestamp": 6, "noncestr": "5"})"));
  });
  // The SDK is set up before the first payment. The values 1 to 7 show the order in which the
  // fields are passed on, whatever their order in the JSON, and numbers are accepted beside
  // strings.
  EXPECT_EQ(Asked(), "InitWechatSDK(currentActivity, )\nPay(wx1, 2, 3, 4, 5, 6, 7)\n");
  // This is no number, so the payment goes on waiting; the code -2 then ends it and is handed over
  // unchanged.
  Answer("WechatPayPlugin", "PayHandle", "odd");
  EXPECT_TRUE(payment.running());
  Answer("WechatPayPlugin", "PayHandle", "-2");
  EXPECT_EQ(payment.result(), -2);
}

}  // namespace
