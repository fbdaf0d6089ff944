// Purchases through each channel, broken at every step.

#include <span>

#include "Limit.h"
#include "account/channels/HonorSDKPlugin.h"
#include "account/channels/OppoSDkPlugin.h"
#include "account/channels/QuickEventHandle.h"
#include "account/channels/UCGameSdk.h"
#include "account/payment/AlipayPlugin.h"
#include "account/payment/WechatPayPlugin.h"
#include "features/store/StoreTest.h"
#include "features/store/purchases/OrderCache.h"

namespace {

using sample::Fault;
using Arguments = std::vector<std::string>;
using Platform = GameClient::AuthPlatform;

// The secret stands in for the receipt or token in what the stores answer. Some tests search the
// whole log for it at the end, so it must stay a text that nothing else would write there.
const std::string kActivity(Native::kActivity), kSecret = "proof-of-payment";
// Each expected text ends with a bar, as Boxes() puts one after every box. Several boxes can so be
// compared as one string, such as kFailed + kBought.
const std::string kUnderWay =
    "You have paid, and your purchase is on its way to you. There is no need to pay again.|";
const std::string kBought = "Thank you! Your purchase is on its way.|", kFailed = "The purchase has failed.|";

// Stores that keep what was paid until they are told that it is finished.

struct Shop {
  // The label goes into the test's name, the channel into PayByPassportForGift. The owner is the
  // native object that is asked to pay and, later, to finish.
  std::string label, channel, owner, pay, finish;
  std::string confirm;  // the account service's part
  Platform platform;
  // What the store says back, as object, operation and text. A test plays it through Hear() when
  // its moment has come.
  NativeScript::Answer paid, cancelled;
  NativeScript::Answer offeredAgain;  // at the start, or when it is asked
};
// Apple's event names a product and a transaction but no buyer. Whose purchase it is must
// therefore come from what the client itself has kept. These texts must stay above kShops, which
// copies them while the globals are being initialised in order.
const std::string kTransaction =
    R"({"productId": "pack3", "transactionId": "o1", "receipt": "proof-of-payment"})";
// The purchase is JSON within a JSON string, hence the escaped quotes. Its userid is 1001, the
// payer's.
const std::string kSigned = R"({"Purchase": [{"token": "proof-of-payment", "signature": "scripted",
    "userid": "1001", "jsonPurchaseInfo": "{\"orderId\": \"o1\", \"productId\": \"pack3\"}"}]})";
const std::string kRecord =
    R"({"purchaseToken": "proof-of-payment", "orderId": "o1", "developerPayload": "9001"})";
// The order counts: the references below pick the entries by index, and one test takes the first
// two as Apple and Google. Those two have Platform::None, by which BrokenPurchases tells them from
// the stores that are asked again when the hub opens.
const Shop kShops[] = {
    {"Apple",
     "APPLE_IAP",
     "StorePurchases",
     "purchase",
     "finishTransaction",
     "inAppGiftJson",
     Platform::None,
     {"AppleIAPPlugin", "productPurchaseAwaitingConfirmationEvent", kTransaction},
     {"AppleIAPPlugin", "productPurchaseCanelled", ""},
     {"AppleIAPPlugin", "productPurchaseAwaitingConfirmationEvent", kTransaction}},
    {"Google",
     "GOOGLE_IAP",
     kActivity,
     "pay",
     "handlePurchase",
     "inGooglePurchaseJson",
     Platform::None,
     {"GooglePaySDK", "purchaseback", kSigned},
     {"GooglePaySDK", "purchasebackFail", ""},
     {"GooglePaySDK", "purchaseback", kSigned}},
    {"Huawei",
     "HUAWEI",
     kActivity,
     "pay",
     "consume",
     "hwConsumptionJson",
     Platform::ANDROID_HUAWEI,
     {"HuaWeiSDKPlugin", "OnPurchaseResult", kRecord},
     {"HuaWeiSDKPlugin", "OnPurchaseResult", "ORDER_STATE_CANCEL"},
     {"HuaWeiSDKPlugin", "OnPurchaseDataListHandle", kSecret + "_pack3_9001|"}},
    {"Honor",
     "荣耀",
     kActivity,
     "orderWithPMS",
     "consume",
     "honorConsumptionJson",
     Platform::Honor,
     {"HonorSDKPlugin", "OnPurchaseOnSuccess", kRecord},
     {"HonorSDKPlugin", "OnPurchaseCancel", ""},
     {"HonorSDKPlugin", "DealPurchasesResult", kSecret + "_pack3|"}},
};
// BuyGift compares addresses to know the shop, so it has to be given these entries and not copies
// of them.
const Shop &kApple = kShops[0], &kGoogle = kShops[1], &kHuawei = kShops[2], &kHonor = kShops[3];

// The common ground for purchases. BuyGift leaves a purchase open in the store, Hear lets the
// store speak, Poll works through the queue of paid orders, and Gained tells what reached the
// payer in the end.
class Purchases : public StoreTest {
 protected:
  // Gifts 703 and 704 are the same product to the store; 704 holds 90 crystals.
  Task<StoreController::PayResult> BuyGift(const Shop& shop, std::string_view id = "704") {
    // Buys for whoever is signed in at the moment, and returns while the store is still open.
    LoadCatalogue();
    client.m_eAuthPlatforms = shop.platform;
    // The questions that Huawei and Honor put before paying are answered at once, so that the
    // purchase gets as far as the store.
    NativeScript::On(kActivity, "querypay", {}, {{"HuaWeiSDKPlugin", "Querypaysuccess", ""}});
    NativeScript::On(kActivity, "getProductInfo", {}, {{"HonorSDKPlugin", "GetProductInfoSuccess", ""}});
    // No answer is scripted here. The purchase hangs until the test calls Hear, which leaves room
    // to sign out, restart or spoil the server in between.
    NativeScript::On(shop.owner, shop.pay, {});
    // The shop is captured by reference and the script outlives this call, which is fine for the
    // global kShops but would not be for a local Shop.
    NativeScript::Play(shop.owner, shop.finish, [this, &shop](const Arguments& arguments) {
      // Apple's transaction is finished by its id, the other stores' purchases by their token. A
      // mix-up would leave the store offering the goods for ever.
      EXPECT_EQ(arguments.back(), &shop == &kApple ? "o1" : kSecret);
      ++finished;
      // Huawei and Honor report how the consuming went; the other two get no answer here.
      if (&shop == &kHuawei) Native::Answer("HuaWeiSDKPlugin", "OnConsumeResult", kSecret);
      if (&shop == &kHonor) Native::Answer("HonorSDKPlugin", consumeReport, kSecret);
    });
    const auto purchase = Store().PayByPassportForGift(shop.channel, Goods(id));
    // Time for the order to be made and for the kit to be asked, before the test interferes.
    StepFor(0.2);
    return purchase;
  }
  static void Hear(const NativeScript::Answer& said) {
    KitTest::Answer(said.object, said.operation, said.text);
  }
  // Each round asks the queue once and leaves 0.05 seconds for the answer, so that Poll(60) takes
  // three seconds.
  static void Poll(int times = 1) {
    for (; times > 0; --times) {
      Store().UpdatePendingOrderQueue();
      StepFor(0.05);
    }
  }
  // Signs the payer in, whoever was there before, and reads the balance from a fresh profile. The
  // sum is counted from the payer's record at the start, so gains add up over a test. Call it
  // after the checks that depend on who is signed in.
  std::int64_t Gained() {
    SignIn(payer);
    Wait(UserData::RequestUserInfo());
    return UserData::Info()->Cash() - payer["Cash"].integer();
  }

  // How often a store was told to finish. Zero means that it still keeps the receipt and can offer
  // it again.
  int finished = 0;
  // A test may set another operation here before Honor is told to consume, to have that step fail.
  std::string consumeReport = "OnConsumeSuccess";
};

// One way for a purchase to go wrong, in up to three places: while the store is open, when the
// account service is asked to confirm, and after that. What a row leaves out goes well.
struct Break {
  std::string label;
  enum { Nothing, Cancels, Leaves, Ends } inStore = Nothing;
  std::optional<Fault> confirmation = {};
  enum { Stays, SignsOut, Restarts } then = Stays;
};
// The labels become part of test names, so they must be unique and made of letters and digits.
// "Whole" is also compared in the test below; whoever renames it must change both.
const Break kBreaks[] = {
    {"Whole"},
    {"Cancelled", Break::Cancels},
    {"PlayerLeavesInTheStore", Break::Leaves},
    {"ClientEndsInTheStore", Break::Ends},
    {"Refused", Break::Nothing, Fault::Refusal},
    {"RequestLost", Break::Nothing, Fault::Status500},
    {"AnswerLost", Break::Nothing, Fault::HangUp},
    {"RefusedThenSignedOut", Break::Nothing, Fault::Refusal, Break::SignsOut},
    {"LateThenSignedOut", Break::Nothing, Fault::Late, Break::SignsOut},
    {"RequestLostThenRestart", Break::Nothing, Fault::Status500, Break::Restarts},
    {"LateThenRestart", Break::Nothing, Fault::Late, Break::Restarts},
};

// The parameters are an index into kShops and one into kBreaks, which makes 4 times 11, or 44
// tests.
class BrokenPurchases : public Purchases, public testing::WithParamInterface<std::tuple<int, int>> {};

TEST_P(BrokenPurchases, ReachWhoPaidExactlyOnce) {
  const Shop& shop = kShops[std::get<0>(GetParam())];
  const Break& trouble = kBreaks[std::get<1>(GetParam())];
  // Only a cancelled purchase is unpaid. When the player leaves or the client ends, the money has
  // been taken all the same and the payer must get his goods.
  const bool paid = trouble.inStore != Break::Cancels;
  const bool restarts = trouble.inStore == Break::Ends || trouble.then == Break::Restarts;

  const auto purchase = BuyGift(shop);
  // This has to come before Hear, because the paid answer is what sets off the confirmation.
  if (trouble.confirmation) Spoil(shop.confirm, *trouble.confirmation);
  // The store's answer now arrives while somebody else is signed in.
  if (trouble.inStore == Break::Leaves) SignIn(Stranger());
  // A client that has ended hears nothing of the payment. It learns of it below, when the store
  // offers the purchase again.
  if (trouble.inStore != Break::Ends) Hear(paid ? shop.paid : shop.cancelled);
  StepFor(0.2);
  // A store that is told to finish forgets the receipt. Were it told before the account service
  // has confirmed, a refusal at this point would lose the goods for good.
  if (trouble.confirmation) EXPECT_EQ(finished, 0) << "before it was confirmed";
  if (restarts) {
    Preferences::DeleteAll(store::kOrderKeyPrefix);
    Restart();
  }
  // With a stranger present, goods that go to whoever is signed in would be missing from the
  // payer's balance at the end.
  if (restarts || trouble.then == Break::SignsOut) SignIn(Stranger());
  // Lets go of the answers that Fault::Late has held back, now that the player has changed or the
  // client has restarted.
  server.Release();
  const std::string told = Boxes();
  EXPECT_FALSE(purchase.running());
  // Success is judged where it is the same for every store; in the other cases only the goods
  // count.
  if (trouble.label == "Whole" || !paid) EXPECT_EQ(purchase.result().success, paid);
  EXPECT_EQ(told.find(kBought) != told.npos, trouble.label == "Whole") << told;
  if (trouble.confirmation && trouble.then == Break::Stays) EXPECT_EQ(told, kUnderWay);

  // The hub opens, and the queue is polled.
  store::CheckPendingOrders();
  // Apple and Google offer an unfinished purchase again after a restart, Huawei and Honor also
  // when the hub asks. Without a restart, Apple's and Google's orders must be brought home by the
  // polling alone.
  if (paid && !finished && (restarts || shop.platform != Platform::None)) Hear(shop.offeredAgain);
  Poll(3);
  Boxes();
  // Exactly one finish for what was paid, whichever way it took, and none for what was cancelled.
  EXPECT_EQ(finished, paid ? 1 : 0);
  EXPECT_TRUE(Store().pendingOrderQueue.empty());
  // Neither the paid order nor the note of the begun one may stay behind, or a later purchase
  // could be taken for this one.
  for (const char* order : {"o1", "begun"})
    EXPECT_FALSE(Preferences::Has(std::string(store::kOrderKeyPrefix) + order)) << order;
  for (const sample::Request& request : server.Requests(Operation(shop.confirm)))
    EXPECT_NE(request.fields["userName"], "stranger");
  EXPECT_EQ(Gained(), paid ? 90 : 0);
  EXPECT_EQ(log.find(kSecret), log.npos);
}

INSTANTIATE_TEST_SUITE_P(Stores, BrokenPurchases,
                         testing::Combine(testing::Range(0, static_cast<int>(std::size(kShops))),
                                          testing::Range(0, static_cast<int>(std::size(kBreaks)))),
                         [](const auto& row) {
                           return kShops[std::get<0>(row.param)].label +
                                  kBreaks[std::get<1>(row.param)].label;
                         });

// The first confirmation is refused, so the order is kept for another try. Then a stranger buys
// the same gift, and the store answers him with the old transaction. His purchase must fail, and
// the retry must carry the payer's name and price.
TEST_F(Purchases, ASecondBuyerLeavesTheFirstOrderAlone) {
  const auto first = BuyGift(kApple);
  server.Next(Fault::Refusal, Operation("inAppGiftJson"));
  Hear(kApple.paid);
  EXPECT_TRUE(Wait(first).success) << "it was paid, and is tried again";
  // The buyer is written into a copy of the goods. If he were written into the catalogue, the next
  // buyer would inherit his name.
  EXPECT_FALSE(Goods("704").data.has("userName"));

  SignIn(Stranger());
  const auto second = Store().PayByPassportForGift("APPLE_IAP", Goods("704"));
  Hear(kApple.offeredAgain);  // the store answers with what it still holds
  EXPECT_FALSE(Wait(second).success);
  Poll();
  EXPECT_EQ(Sent("inAppGiftJson", "userName"), payer["UserName"].text());
  EXPECT_EQ(Sent("inAppGiftJson", "currency"), "USD2.99");
  EXPECT_EQ(Gained(), 90);
}

// Both gifts are pack3 to the store, so the product cannot tell the two buyers apart. The answer's
// userid, 1001, is the payer's, while the stranger is 1002.
TEST_F(Purchases, GooglesLatePaymentIsNotThatOfTheNextBuyer) {
  BuyGift(kGoogle);
  Restart();
  SignIn(Stranger());
  const auto second = Store().PayByPassportForGift("GOOGLE_IAP", Goods("703"));
  StepFor(0.5);
  Hear(kGoogle.paid);
  EXPECT_FALSE(Wait(second).success);
  Poll();
  EXPECT_EQ(Sent(kGoogle.confirm, "userName"), payer["UserName"].text());
  EXPECT_EQ(Boxes(), "");
  EXPECT_EQ(Gained(), 90);
}

// As Apple's answer names no buyer, a second purchase is turned away while the first is open, and
// the answer can only belong to the first. The unpaid round comes first, since the paid one would
// leave its 90 crystals in the balance.
TEST_F(Purchases, AppleIsAskedForOneBuyerAtATime) {
  for (const bool paid : {false, true}) {
    BuyGift(kApple);
    SignIn(Stranger());
    EXPECT_FALSE(Wait(Store().PayByPassportForGift("APPLE_IAP", Goods("704"))).success);
    EXPECT_EQ(Boxes(), Text("payment.stillOpen") + "|");
    Hear(paid ? kApple.paid : kApple.cancelled);
    Poll(2);
    EXPECT_EQ(Boxes(), "");
    EXPECT_TRUE(store::BegunOrders().empty());
    EXPECT_EQ(Gained(), paid ? 90 : 0);
  }
}

// The stranger's cancelling closes his own purchase, of a gift that shares its product with the
// payer's. The transaction that the store offers afterwards still has to find the earlier buyer.
TEST_F(Purchases, WhoThinksBetterOfItLeavesAnEarlierBuyerHisGoods) {
  BuyGift(kApple);
  Restart();
  SignIn(Stranger());
  Store().PayByPassportForGift("APPLE_IAP", Goods("703"));
  StepFor(0.5);
  Hear(kApple.cancelled);
  Hear(kApple.offeredAgain);
  Poll();
  EXPECT_EQ(Gained(), 90);
}

// BuyGift buys for the stranger here. He drops out with the restart, and once his begun order is
// too old, a transaction for the same product goes to the player who is now signed in.
TEST_F(Purchases, WhoGaveUpInTheStoreGetsNothingOfLaterBuyers) {
  SignIn(Stranger());
  BuyGift(kApple);
  Restart();
  Step(61);  // the store has had its time
  SignIn(payer);
  Hear(kApple.offeredAgain);
  Poll();
  EXPECT_EQ(Sent("inAppGiftJson", "userName"), payer["UserName"].text());
  EXPECT_TRUE(store::BegunOrders().empty());
}

// Who buys must be on the disk before the kit is asked, as it may be needed after a restart. If
// that cannot be written, the purchase ends before any money moves.
TEST_F(Purchases, NobodyPaysForWhatTheDeviceWouldForget) {
  LoadCatalogue();
  NativeScript::On("StorePurchases", "", {});
  NativeScript::On(kActivity, "", {});
  for (const char* channel : {"APPLE_IAP", "GOOGLE_IAP"}) {
    // A file size limit of zero makes writes fail as on a full disk.
    const Limit fullDisk(RLIMIT_FSIZE, 0);
    for (int i = 0; i < 2; ++i) ExpectLogged("writing \"preferences.json\"");
    EXPECT_FALSE(Wait(Store().PayByPassportForGift(channel, Goods("704"))).success);
    EXPECT_EQ(Boxes(), Text("payment.cannotSave") + "|");
  }
  EXPECT_EQ(KitTest::Asked(), "");
  EXPECT_TRUE(store::BegunOrders().empty());
}

// A profile that falls due during a battle is put off, not dropped: the count stands still for the
// second of battle and rises by exactly one right after it.
TEST_F(Purchases, AppleAsksForTheProfileWhenTheGoodsHaveArrived) {
  BuyGift(kApple);
  Hear(kApple.paid);
  StepFor(2.5);
  const int profiles = Profiles();
  UserData::Instance().InBattle = true;
  StepFor(1);
  EXPECT_EQ(Profiles(), profiles) << "a battle takes none";
  UserData::Instance().InBattle = false;
  StepFor(0.1);
  EXPECT_EQ(Profiles(), profiles + 1);
  EXPECT_EQ(UserData::Info()->Cash(), 850);
}

// An order can only be confirmed when its product is in the catalogue and a player is there to
// receive it. The first round lacks the catalogue, the second the player. The broken record must
// count as none rather than stop the order.
TEST_F(Purchases, UnknownOrdersWaitForTheCatalogueAndAPlayer) {
  NativeScript::On("StorePurchases", "", {});
  Preferences::SetText("iap_order_o7", "{broken");
  KitTest::Answer("AppleIAPPlugin", kApple.paid.operation,
                  R"({"productId": "crystals60", "transactionId": "o7", "receipt": "r"})");
  Poll(2);
  LoadCatalogue();  // as the hub does
  Restart();
  KitTest::Answer("AppleIAPPlugin", kApple.paid.operation,
                  R"({"productId": "crystals60", "transactionId": "o7", "receipt": "r"})");
  Poll(2);
  EXPECT_EQ(Count("inAppPurchaseJson"), 0);
  SignIn(payer);
  Poll();
  EXPECT_EQ(Gained(), 60);
  EXPECT_EQ(Boxes(), "");
}

TEST_F(Purchases, TheQueueGoesByTheAnswer) {
  using Seller = store::Order::Platform;
  // The queue is the ids expected to be left, in order, and cached tells whether order a is still
  // on the device. From a queue of ab, "b" means that a was taken out, "ba" that it went to the
  // back, and "ab" that it kept its place.
  struct Case {
    Seller platform;
    std::string answer, queue;
    bool cached;
  };
  NativeScript::On("StorePurchases", "", {});
  NativeScript::On(kActivity, "", {});
  LoadCatalogue();
  for (const auto& [platform, answer, queue, cached] : {
           Case{Seller::Apple, "91106", "b", true},
           Case{Seller::Google, "91106", "ba", true},
           Case{Seller::Apple, "92103", "b", false},
           Case{Seller::Google, "0", "b", false},
           Case{Seller::Apple, "50000", "ba", true},
           Case{Seller::Google, "lost", "ab", true},
       }) {
    SCOPED_TRACE(answer);
    const char* service = platform == Seller::Apple ? "inAppPurchaseJson" : "inGooglePurchaseJson";
    LoginTest::Answer(service, fmt::format(R"({{"returnCode": "{}"}})", answer));
    // The late answer holds the first request open, so that three polls can show that no second
    // one is sent beside it. Garbage comes back at once, and a second poll would just send the
    // order again; hence the single poll below.
    server.Next(answer == "lost" ? Fault::Garbage : Fault::Late, Operation(service));
    Store().pendingOrderQueue.clear();
    for (const char* id : {"a", "b"}) {
      const store::Order order{platform, id, "crystals60", Json::Object(),
                               store::CopyForOrder(Goods("crystals60"), store::Buyer::SignedIn())};
      store::SaveCacheOrder(order);
      Store().OnPlatformIAPNewOrders(order);
    }
    const int before = Count(service), profiles = Profiles();
    Poll(answer == "lost" ? 1 : 3);
    EXPECT_EQ(Count(service), before + 1) << "one at a time";
    server.Release();
    EXPECT_EQ(Boxes(), "");
    std::string left;
    for (const store::Order& order : Store().pendingOrderQueue) left += order.orderId;
    EXPECT_EQ(left, queue);
    EXPECT_EQ(store::FindCacheOrder("a").has_value(), cached);
    // The profile is asked for some seconds after a delivery, so the wait has to be longer than
    // that. An order that stays cached has brought nothing and asks for none.
    StepFor(3.5);
    EXPECT_EQ(Profiles() > profiles, !cached) << "for what has arrived";
  }
}

// The account service has confirmed by the time Honor consumes. The purchase reports failure, yet
// the goods are the payer's.
TEST_F(Purchases, AFailedConsumeEndsThePurchase) {
  consumeReport = "OnConsumeFailed";
  const auto purchase = BuyGift(kHonor);
  Hear(kHonor.paid);
  EXPECT_FALSE(Wait(purchase).success);
  EXPECT_EQ(Gained(), 90);
}

// Huawei refuses to sell what is still owned. The client then asks for the owned purchases and
// delivers the one it finds, hence a failure followed by thanks. The list offers it once more
// later: the store is told to finish again, but the account service is not asked twice.
TEST_F(Purchases, WhatIsOwnedAlreadyIsDeliveredAndToldOnce) {
  const auto purchase = BuyGift(kHuawei);
  NativeScript::On(kActivity, "SupplementOrder", {}, {kHuawei.offeredAgain});
  Hear({"HuaWeiSDKPlugin", "OnPurchaseResult", "ORDER_PRODUCT_OWNED"});
  const int profiles = Profiles();
  EXPECT_FALSE(Wait(purchase).success);
  EXPECT_EQ(Boxes(), kFailed + kBought);
  StepFor(3);
  EXPECT_EQ(Profiles(), profiles + 1);
  store::CheckPendingOrders();
  EXPECT_EQ(Boxes(), "");
  EXPECT_EQ(Count("hwConsumptionJson"), 1);
  EXPECT_GT(finished, 1) << "the store may have failed the first time";
}

TEST_F(Purchases, WhatWasRefusedIsTriedAgainWhenNoBattleIsOn) {
  BuyGift(kHuawei);
  Spoil(kHuawei.confirm, Fault::Refusal);
  Hear(kHuawei.paid);
  EXPECT_EQ(Boxes(), kUnderWay);
  NativeScript::On(kActivity, "SupplementOrder", {}, {kHuawei.offeredAgain});
  UserData::Instance().InBattle = true;
  // Longer than the pause before the next try, so that it is the battle alone that holds the order
  // back.
  StepFor(31);
  EXPECT_EQ(Boxes(), "");
  UserData::Instance().InBattle = false;
  EXPECT_EQ(Boxes(), kBought);
  EXPECT_EQ(finished, 1);
}

// The underscore that parts the fields may also stand in a product id. In
// proof-of-payment_gift_pack_10_9001 the token ends at the first one and Huawei's payload starts
// after the last; what lies between is the product. Honor's entries have no payload, so there
// everything after the token is the product.
TEST_F(Purchases, ProductsMayHaveMarksInTheirIds) {
  for (const Shop& shop : {kHuawei, kHonor}) {
    client.m_eAuthPlatforms = shop.platform;
    // The list in this loop holds copies of the shops, so they are told apart by label and not by
    // address.
    const bool huawei = shop.label == "Huawei";
    NativeScript::On(kActivity, huawei ? "SupplementOrder" : "obtainOwnedPurchases", {},
                     {{shop.offeredAgain.object, shop.offeredAgain.operation,
                       kSecret + "_gift_pack_10" + (huawei ? "_9001|" : "|")}});
    store::CheckPendingOrders();
    StepFor(0.3);
    EXPECT_EQ(LoginTest::Sent(shop.confirm, "productId"), "gift_pack_10") << shop.label;
    Boxes();
  }
}

// No script stands for any kit here. Each purchase must end with a box and a line in the log
// instead of waiting for an answer that cannot come.
TEST_F(Purchases, AMissingKitIsAFailure) {
  LoadCatalogue();
  for (const char* channel : {"APPLE_IAP", "GOOGLE_IAP", "HUAWEI", "荣耀", "久游", "QUICK", "OPPO"}) {
    ExpectLogged("is not on this device");
    EXPECT_FALSE(Wait(Store().PayByPassportForGift(channel, Goods("704"))).success) << channel;
    EXPECT_EQ(Boxes(), kFailed) << channel;
  }
}

// Channels whose operator tells the account service.

struct Operator {
  // The order is the account service's operation that makes the order; owner and pay name the kit
  // that is then given it.
  std::string channel, order, owner, pay;
  std::string asked;  // a part of what the kit is told
  NativeScript::Answer paid, abandoned;
  std::string toldPaid, toldAbandoned;
};
// The order counts here too: the first two are those for which isAliOrWX() holds, and the fifth is
// OPPO, both reached by index below.
const Operator kOperators[] = {
    {"ALIPAY_WEB",
     "alipaySecureGiftJson",
     std::string(AlipayPlugin::kNative),
     "pay",
     "sample order for 704",
     {"AlipayPlugin", "onPayFinished", R"({"success": true})"},
     {"AlipayPlugin", "onPayFinished", R"({"success": false})"},
     "",
     ""},
    {"微信",
     "wxPayJson",
     std::string(WechatPayPlugin::kNative),
     "Pay",
     "(wx1, 2, 9001,",
     {"WechatPayPlugin", "PayHandle", "0"},
     {"WechatPayPlugin", "PayHandle", "-2"},
     kBought,
     ""},
    {"久游",
     "ucPurchaseGiftJson",
     std::string(UCGameSdk::kNative),
     "pay",
     "(a, 9001, 1, c, n, MD5, s)",
     {"UCGameSdk", "onCreateOrderSucc", ""},
     {"UCGameSdk", "onPayUserExit", ""},
     "",
     ""},
    {"QUICK",
     "dashiPurchaseGiftJson",
     std::string(QuickEventHandle::kNative),
     "pay",
     R"("amount":0.29,)",
     {"QuickEventHandle", "onPaySuccess", ""},
     {"QuickEventHandle", "onPayFailed", ""},
     kBought,
     kFailed},
    {"OPPO",
     "oppoPurchaseGiftJson",
     std::string(OppoSDkPlugin::kNative),
     "doPay",
     "(29, Night Watch Parcel,",
     {"OppoSDkPlugin", "PaySuccess", ""},
     {"OppoSDkPlugin", "PayCancel", ""},
     kBought,
     "The purchase was cancelled.|"},
};

TEST_F(Purchases, OperatorsGiveTheVerdict) {
  LoadCatalogue();
  GoodsData gift = Goods("704");
  // A price that shows careless rounding: 0.29 times 100 is 28.999... in floating point, which cut
  // off would be 28. OPPO must be given 29 cents and QUICK 0.29.
  gift.productDefaultPrice = "0.29";
  for (const Operator& kit : kOperators) {
    for (const bool paid : {true, false}) {
      SCOPED_TRACE(kit.channel + (paid ? " paid" : " abandoned"));
      NativeScript::On(kit.owner, kit.pay, {}, {paid ? kit.paid : kit.abandoned});
      const auto result = Wait(Store().PayByPassportForGift(kit.channel, gift));
      EXPECT_EQ(result.success, paid);
      EXPECT_EQ(result.isAliOrWX(), &kit <= &kOperators[1]);
      EXPECT_NE(KitTest::Asked().find(kit.asked), std::string::npos);
      EXPECT_EQ(Sent(kit.order, "giftId"), "704");
      EXPECT_EQ(Sent(kit.order, "gameRoleId"), "1001");
      EXPECT_EQ(Boxes(), paid ? kit.toldPaid : kit.toldAbandoned);
    }
  }
  const auto abandoned = Wait(Store().PayByPassportForProduct("ALIPAY", Goods("stones30")));
  EXPECT_FALSE(abandoned.success);
  EXPECT_TRUE(abandoned.isAlipay);

  NativeScript::On(kOperators[4].owner, "doPay", {}, {kOperators[4].paid});
  const auto profiles = Profiles();
  EXPECT_TRUE(Store().PayByPassportForProduct("OPPO", Goods("stones30")).done()) << "only a box tells of it";
  EXPECT_EQ(Boxes(), kBought);
  EXPECT_TRUE(StepUntil([&] { return Profiles() > profiles; }));
}

// An operator has the order delivered that its kit was given; here each order names its buyer and goods.
TEST_F(Purchases, OperatorsArePaidOnceForTheBuyersOwnOrder) {
  LoadCatalogue();
  for (const Operator& kit : kOperators) {
    // The server fills in the request's own fields, so the order reads 704for1001 for the payer
    // and 701for1002 for the stranger. Each channel finds the part it needs among these.
    LoginTest::Answer(kit.order, R"({"returnObjs": {"payid": "${giftId}for${gameRoleId}",
        "cpOrderId": "${giftId}for${gameRoleId}", "sign": "proof-of-payment",
        "orderStr": "{\"prepayid\": \"${giftId}for${gameRoleId}\", \"sign\": \"proof-of-payment\"}"}})");
    for (const auto trouble : {Break::Nothing, Break::Leaves, Break::Ends}) {
      SCOPED_TRACE(fmt::format("{} {}", kit.channel, static_cast<int>(trouble)));
      Texts given;
      // The script writes into a local list, so it is forgotten again at the end of the round,
      // before the list is gone.
      NativeScript::Play(kit.owner, kit.pay, [&given](const Arguments& arguments) {
        given.push_back(fmt::format("{}", fmt::join(arguments, " ")));
      });
      SignIn(payer);
      const auto first = Store().PayByPassportForGift(kit.channel, Goods("704"));
      StepFor(0.2);
      if (trouble == Break::Ends) Restart();
      if (trouble != Break::Nothing) SignIn(Stranger());
      // The kit says it twice, and the second time must not bring a second box.
      Hear(kit.paid);
      Hear(kit.paid);
      EXPECT_EQ(Boxes(), trouble == Break::Nothing ? kit.toldPaid : "") << "once, and to him alone";
      EXPECT_FALSE(first.running());

      SignIn(Stranger());
      const auto second = Store().PayByPassportForGift(kit.channel, Goods("701"));
      StepFor(0.2);
      Hear(kit.abandoned);
      EXPECT_FALSE(Wait(second).success);
      Boxes();
      NativeScript::Forget(kit.owner, kit.pay);
      ASSERT_EQ(given.size(), 2u);
      EXPECT_TRUE(given[0].find("704for1001") != std::string::npos) << given[0];
      EXPECT_TRUE(given[1].find("701for1002") != std::string::npos) << given[1];
    }
  }
  EXPECT_EQ(log.find(kSecret), log.npos);
}

TEST_F(Purchases, WithoutAnOrderNoKitIsAsked) {
  LoadCatalogue();
  std::vector<std::pair<std::string, std::string>> channels{
      {"STEAM", "steamPurchaseGiftJson"}, {"HUAWEI", "hwPurchaseJson"}, {"荣耀", "honorPurchaseJson"}};
  NativeScript::On(kActivity, "", {});
  for (const Operator& kit : kOperators) {
    channels.emplace_back(kit.channel, kit.order);
    NativeScript::On(kit.owner, "", {});
  }
  // STEAM has no kit, so its purchase succeeds with the order alone.
  EXPECT_TRUE(Wait(Store().PayByPassportForGift("STEAM", Goods("704"))).success);
  for (const auto& [channel, order] : channels) {
    for (const Fault fault : {Fault::Refusal, Fault::HangUp, Fault::Late}) {
      SCOPED_TRACE(fmt::format("{} {}", channel, static_cast<int>(fault)));
      Spoil(order, fault);
      const auto purchase = Store().PayByPassportForGift(channel, Goods("704"));
      StepFor(0.1);
      SignIn(payer);  // a late order is that of a player who has left
      server.Release();
      EXPECT_FALSE(Wait(purchase).success);
      EXPECT_EQ(Boxes().empty(), fault == Fault::Late);
    }
    if (channel == "久游") continue;  // its order has no part that must be there
    // An order that arrives without its essential part is as good as none.
    LoginTest::Answer(order, R"({"returnObjs": {"payid": "", "orderStr": ""}})");
    EXPECT_FALSE(Wait(Store().PayByPassportForGift(channel, Goods("704"))).success) << channel;
    EXPECT_EQ(Boxes(), kFailed) << channel;
  }
  EXPECT_EQ(KitTest::Asked(), "");
}

// What is checked first.

TEST_F(Purchases, GiftsAreJudgedByAFreshCount) {
  LoadCatalogue();
  const GoodsData limited = Goods("703");
  const auto buy = [](const GoodsData& gift) { return Store().PayByPassportForGift("STEAM", gift); };
  LoginTest::Answer("getPayChannel",
                    R"({"returnObjs": {"PAY_CHANNEL": [{"pcId": "1", "payChannel": "STEAM"}]}})");

  // The purchase waits for the new count and makes no order before it is there, even after eight
  // seconds.
  server.Next(Fault::Late, Operation("getPayChannelGift"));
  const auto slow = buy(limited);
  StepFor(8);
  EXPECT_EQ(Count("steamPurchaseGiftJson"), 0);
  server.Release();
  EXPECT_TRUE(Wait(slow).success);

  Spoil("getPayChannelProduct", Fault::Refusal);  // the gift is in the other list
  EXPECT_TRUE(Wait(buy(limited)).success);
  EXPECT_EQ(Boxes(), "");

  // Without a count nothing is sold. A late answer is released only after the purchase has given
  // up by itself.
  for (const Fault fault : {Fault::Late, Fault::Refusal}) {
    server.Next(fault, Operation("getPayChannelGift"));
    EXPECT_FALSE(Wait(buy(limited)).success);
    server.Release();
    EXPECT_NE(Boxes(), "");
  }
  LoginTest::Answer(
      "getPayChannelGift",
      R"({"returnObjs": {"GIFTS": [{"giftId": 703, "clazz": 2, "limitNum": 2, "limitMax": "2"}]}})");
  EXPECT_FALSE(Wait(buy(limited)).success);
  EXPECT_EQ(Boxes(), Text("ui_Store_Buy_Max") + "|");
  GoodsData pass = limited;  // its list tells of no channel
  pass.payID.clear();
  EXPECT_FALSE(Wait(buy(pass)).success);
  EXPECT_EQ(Boxes(), Text("ui_Store_Buy_Max") + "|");

  GoodsData high = Goods("704");
  high.data.set("minLevel", "33");
  EXPECT_FALSE(Wait(buy(high)).success);
  EXPECT_EQ(Boxes(), "This can be bought from level 33 on.|");
  // Two orders in all, from the two purchases that succeeded; the refused ones never got that far.
  EXPECT_EQ(Count("steamPurchaseGiftJson"), 2);
}

// In every channel, while the goods are on their way.
TEST_F(Purchases, NobodyPaysForMoreThanHeCanHave) {
  LoadCatalogue();
  for (const Operator& kit : kOperators) {
    int paid = 0;
    // The kit answers from within the call that asks it, the earliest moment possible.
    NativeScript::Play(kit.owner, kit.pay, [&](const Arguments&) {
      ++paid;
      Hear(kit.paid);
    });
    const auto buy = [&](std::string_view gift) {
      const bool success = Wait(Store().PayByPassportForGift(kit.channel, Goods(gift))).success;
      return fmt::format("{} {}", success, Boxes());
    };
    for (auto [gift, most] : {std::pair{"718", 1}, {"703", 2}}) {  // the growth fund, and a limited parcel
      for (int i = 0; i < most; ++i) EXPECT_EQ(buy(gift), "true " + kit.toldPaid);
      EXPECT_EQ(buy(gift), "false " + kUnderWay);
    }
    for (int i = 0; i < 3; ++i) EXPECT_EQ(buy("704"), "true " + kit.toldPaid) << "as often as one likes";
    // One growth fund, two limited parcels and three of the gift without a limit make six. The
    // refused tries did not reach the kit.
    EXPECT_EQ(paid, 6) << kit.channel;
    // A new sign-in clears what was under way, so that the next channel starts from nothing.
    SignIn(payer);
  }
}

// What the server counts and what is still to come are added up against the limit of 2. Two
// purchases fill it. At a count of 1, one is still to come, so 1 + 1 is full. At 2 both have
// arrived. When the count falls to 0, nothing may be left over from before, or the new day would
// start with less than two.
TEST_F(Purchases, WhatHasArrivedCountsOnceUntilTheLimitBeginsAnew) {
  const Operator& kit = kOperators[0];
  NativeScript::Play(kit.owner, kit.pay, [&](const Arguments&) { Hear(kit.paid); });
  const auto bought = [this](int count) {
    LoginTest::Answer("getPayChannelGift", fmt::format(R"({{"returnObjs": {{"GIFTS": [
        {{"giftId": 703, "clazz": 2, "limitNum": {}, "limitMax": 2}}]}}}})",
                                                       count));
  };
  bought(0);
  LoadCatalogue();
  const GoodsData shown = Goods("703");  // by a panel that stays open
  const auto buy = [&] { return Wait(Store().PayByPassportForGift(kit.channel, shown)).success; };
  EXPECT_TRUE(buy());
  EXPECT_TRUE(buy());
  bought(1);
  EXPECT_FALSE(buy()) << "one is still to come";
  bought(2);
  StepFor(5);
  bought(0);
  EXPECT_TRUE(buy()) << "the next day";
  bought(1);
  EXPECT_TRUE(buy());
  EXPECT_FALSE(buy());
}

TEST_F(Purchases, AnOrderIsUnderWayAlsoAfterARestart) {
  for (const Shop& shop : std::span(kShops).first(2)) {
    SCOPED_TRACE(shop.label);
    // One of two is bought already, so a single order under way fills the limit.
    LoginTest::Answer("getPayChannelGift", R"({"returnObjs": {"GIFTS": [
        {"giftId": 703, "productId": "pack3", "clazz": 2, "limitNum": 1, "limitMax": 2}]}})");
    BuyGift(shop, "703");
    Spoil(shop.confirm, Fault::Refusal);
    Hear(shop.paid);
    EXPECT_EQ(Boxes(), kUnderWay);
    Restart();
    SignIn(payer);
    Hear(shop.offeredAgain);
    EXPECT_FALSE(Wait(Store().PayByPassportForGift(shop.channel, Goods("703"))).success);
    EXPECT_EQ(Boxes(), kUnderWay);

    // With this answer the order no longer counts against the limit, and a new purchase gets as
    // far as the store.
    LoginTest::Answer(shop.confirm, R"({"returnCode": "50000"})");
    Poll(60);
    const auto again = Store().PayByPassportForGift(shop.channel, Goods("703"));
    StepFor(0.2);
    EXPECT_TRUE(again.running()) << "who is refused for good may pay anew";
    Hear(shop.cancelled);
    EXPECT_EQ(Boxes(), "");
    store::RemoveCacheOrder("o1");  // the next one's has the same id
    Restart();
    SignIn(payer);
  }
}

// STEAM needs no kit, so a missing one cannot be the reason for the failure. That no order is
// asked for shows that the age is checked first, for products as for gifts.
TEST_F(Purchases, WhoHasNotProvedHisAgeBuysNothing) {
  LoadCatalogue();
  Official();
  EXPECT_FALSE(Wait(Store().PayByPassportForProduct("STEAM", Goods("stones30"))).success);
  EXPECT_FALSE(Wait(Store().PayByPassportForGift("STEAM", Goods("704"))).success);
  EXPECT_EQ(Count("steamPurchaseJson") + Count("steamPurchaseGiftJson"), 0);
}

}  // namespace
