// What the kits of the channels do beside signing in, above all their stores.

#include "account/KitTest.h"
#include "account/channels/HonorSDKPlugin.h"
#include "account/channels/HuaWeiSDKPlugin.h"
#include "account/channels/OppoSDkPlugin.h"
#include "account/channels/QuickEventHandle.h"
#include "account/channels/UCGameSdk.h"
#include "core/Session.h"

using AuthPlatform = GameClient::AuthPlatform;

namespace {

// Stands in for the native side of the kits. NativeScript takes the calls a kit makes, Asked
// returns them as text and forgets them, and Answer plays the reply the native side would send
// back to the named object.
class ChannelKits : public KitTest {
 protected:
  ChannelKits() {
    NativeScript::On("currentActivity", "", {});
    NativeScript::On(std::string(UCGameSdk::kNative), "", {});
    NativeScript::On(std::string(OppoSDkPlugin::kNative), "", {});
    NativeScript::On(std::string(QuickEventHandle::kNative), "", {});
  }
  // Makes one text of a purchase: the token if there is a record, otherwise "none: " and the
  // reason. EXPECT_TRUE does not end the function, so an unfinished task has to be turned away
  // before its result is read.
  static std::string Read(const Task<MakerPurchase>& purchase) {
    EXPECT_TRUE(purchase.done());
    if (!purchase.done()) return {};
    const MakerPurchase result = purchase.result();
    return result.record ? result.record->purchaseToken() : "none: " + result.text;
  }
};

TEST_F(ChannelKits, OppoRefusesMinors) {
  OppoSDkPlugin::Instance().Login({});
  Answer("OppoSDkPlugin", "onLoginCallback", R"({"success": false, "code": 7})");
  EXPECT_FALSE(UISystem::TopMessageBox());
  ExpectLogged("no player");
  Answer("OppoSDkPlugin", "onLoginCallback", R"({"success": true, "msg": "token"})");
  const Ref<Session> session = &Session::Current();
  // This code, unlike 7 above, is explained to the player and ends the session, even though he had
  // already signed in.
  Answer("OppoSDkPlugin", "onLoginCallback", R"({"success": false, "code": 100018})");
  EXPECT_EQ(CloseBox(), Text("AntiDulgenrence_OPPO_1"));
  EXPECT_FALSE(session);
  LeaveLogin();
}

TEST_F(ChannelKits, OppoStartsOnce) {
  auto& kit = OppoSDkPlugin::Instance();
  kit.Init();
  kit.Init();
  // Until this answer arrives each Init asks again, afterwards it no longer does. Three calls
  // therefore make two requests.
  Answer("OppoSDkPlugin", "onInitCallback", "success");
  kit.Init();
  EXPECT_EQ(Asked(), "Init()\nInit()\n");
}

TEST_F(ChannelKits, HuaweiExplainsWhyItDoesNotStart) {
  HuaWeiSDKPlugin::Instance();
  const Ref<Session> session = &Session::Current();
  // The order matters. The second round begins by checking that 7402 left the session alone, so
  // its end after the loop is due to 7401.
  for (const char* code : {"7402", "7401"}) {
    EXPECT_TRUE(session);
    Answer("HuaWeiSDKPlugin", "initError", code);
    EXPECT_EQ(CloseBox(), Text(std::string("EvilWave_Error_") + code));
  }
  EXPECT_FALSE(session);
  LeaveLogin();
}

TEST_F(ChannelKits, HonorStartsAgainWhereThatHelps) {
  auto& kit = HonorSDKPlugin::Instance();
  kit.appId = "app";
  std::string player;
  // A failure reads as a code, a bar and a message. Only 307002 leads to another start, and text
  // without that form must do no harm.
  for (auto& [failure, again] : {std::pair{"307002|expired", true},
                                 {"10008|no network", false},
                                 {"1|new", false},
                                 {"odd", false},
                                 {"", false}}) {
    Answer("HonorSDKPlugin", "InitOnFailed", failure);
    // The new start is delayed, so nothing may be asked yet. Within the StepFor(5) that follows it
    // has to come.
    EXPECT_EQ(Asked(), "") << "not at once";
    StepFor(5);
    EXPECT_EQ(!Asked().empty(), again) << failure;
  }
  // A success that arrives before Login is not handed on. Login runs init anew, and the callback
  // gets the player from the answer to that.
  Answer("HonorSDKPlugin", "InitOnSuccess", R"({"unionId": "early"})");
  kit.Login({Forever, [&](const std::string& id) { player = id; }});
  EXPECT_EQ(Asked(), "init(app, , , HonorSDKPlugin, true)\n");
  EXPECT_EQ(player, "");
  Answer("HonorSDKPlugin", "InitOnSuccess", R"({"unionId": "u7", "token": "secret"})");
  EXPECT_EQ(player, "u7");
  EXPECT_EQ(log.find("secret"), log.npos);
}

TEST_F(ChannelKits, HonorGivesUpUntilThePlayerTriesAgain) {
  auto& kit = HonorSDKPlugin::Instance();
  // The second round shows that Login gives the kit its attempts back: again three starts before
  // the message.
  for (int round = 0; round < 2; ++round) {
    int starts = 0;
    // The first three failures are each followed by a new start and the fourth is not, so starts
    // ends at 3. The limit of 10 keeps the loop finite should the kit never give up.
    do {
      Answer("HonorSDKPlugin", "InitOnFailed", "307002|expired");
      StepFor(5);
    } while (!Asked().empty() && ++starts < 10);
    EXPECT_EQ(starts, 3);
    EXPECT_EQ(Told(), Text("ui_login_channel_failed"));
    kit.Login({});
    EXPECT_NE(Asked(), "");
  }
}

TEST_F(ChannelKits, HonorStartsAnewForAPlayerWhoHadNoNetwork) {
  auto& kit = HonorSDKPlugin::Instance();
  // The kit does not start again by itself after this failure, so Login has to do it.
  Answer("HonorSDKPlugin", "InitOnFailed", "10008|no network");
  kit.Login({});
  EXPECT_NE(Asked(), "");
  kit.Login({});
  EXPECT_EQ(Asked(), "") << "its answer is still to come";
}

TEST_F(ChannelKits, TheChatFollowsThePassportToAnotherServer) {
  client.m_eAuthPlatforms = GameClient::AuthPlatform::Facebook;
  // The address comes from the chosen server as long as no passport names one. Address and port
  // are joined for the comparison: "chat777" is chat7 and 77.
  PluginConnect::Instance().SetCurrentServer(GameServerItem("7", "Seven", "", "chat7", "77", ""));
  EXPECT_EQ(UserPassportData::ChatIP() + UserPassportData::ChatPort(), "chat777");
  UserPassportData::writePassPort(R"({"key": "k", "GS_ID": 2, "GS_CHAT_IP": "chat2", "GS_CHAT_PORT": "22"})");
  EXPECT_EQ(UserPassportData::ChatIP() + UserPassportData::ChatPort(), "chat222");
}

TEST_F(ChannelKits, APaymentEndsOnce) {
  struct Case {
    const char *object, *success, *failure, *cancel;
    Task<Payment> (*pay)();
    // Only the beginning of the request is compared, since some go on with values this test does
    // not fix.
    const char* asked;
  };
  for (auto& [object, success, failure, cancel, pay, asked] : {
           Case{"UCGameSdk", "onCreateOrderSucc", nullptr, "onPayUserExit",
                [] {
                  return Awaiting([] {
                    return UCGameSdk::Instance().pay(Json::Parse(
                        R"({"accountId": "a", "cpOrderId": "o", "amount": 6.5, "callbackInfo": "i",
                                        "notifyUrl": "u", "signType": "MD5", "sign": "s"})"));
                  });
                },
                "pay(a, o, 6.5, i, u, MD5, s)\n"},
           Case{"OppoSDkPlugin", "PaySuccess", "PayFailure", "PayCancel",
                [] {
                  return Awaiting(
                      [] { return OppoSDkPlugin::Instance().payFromOppo("600", "Gem", "Gem", "p"); });
                },
                "doPay(600, Gem, Gem, p, "},
           Case{"QuickEventHandle", "onPaySuccess", "onPayFailed", "onPayCancel",
                [] {
                  // Pay takes no arguments, so the order has to be set before it. The price in the
                  // expected request is 0.1 kept as a float and written out with the digits of a
                  // double.
                  QuickEventHandle::Instance().SetOrderInfo("g1", "Gem", 6, 1, "p", "revovor");
                  return Awaiting([] { return QuickEventHandle::Instance().Pay(); });
                },
                R"(pay({"goodsID":"g1","goodsName":"Gem","goodsDesc":"","quantifier":"","cpOrderID":"p",)"
                R"("extrasParams":"revovor","price":0.10000000149011612,"amount":6)"},
       }) {
    SCOPED_TRACE(object);
    for (auto& [operation, result] :
         {std::pair{success, Payment::Success}, {failure, Payment::Failure}, {cancel, Payment::Cancelled}}) {
      // A null operation marks an outcome that is not tested for this kit, as with the failure of
      // UCGameSdk.
      if (!operation) continue;
      // The second payment takes the place of the first. The first then neither runs nor is done:
      // it is dropped without a result, and the answer goes to the second alone.
      const Task<Payment> forgotten = pay(), task = pay();
      EXPECT_TRUE(Asked().starts_with(asked));
      Answer(object, operation);
      // A second answer that contradicts the first must not change the result. After a success a
      // cancel follows, after anything else a success.
      Answer(object, operation == success ? cancel : success);
      ASSERT_TRUE(task.done());
      EXPECT_EQ(task.result(), result);
      EXPECT_FALSE(forgotten.running() || forgotten.done());
    }
  }
}

TEST_F(ChannelKits, HuaweiSells) {
  auto& kit = HuaWeiSDKPlugin::Instance();
  // The question has to be under way before the answer is played, because the answer is what
  // finishes the waiting task.
  const auto canBuy = Awaiting([&] { return kit.PullProductList("g1", "h1"); });
  Answer("HuaWeiSDKPlugin", "Querypaysuccess");
  EXPECT_TRUE(canBuy.result());
  // Only an answer with a purchaseToken gives a record. The two order states are passed on as they
  // are, and everything else, even JSON with just an orderId, ends in the same general error.
  for (auto& [answer, read] : {
           std::pair{"ORDER_STATE_CANCEL", "none: ORDER_STATE_CANCEL"},
           {"ORDER_PRODUCT_OWNED", "none: ORDER_PRODUCT_OWNED"},
           {"default", "none: Unkown Error"},
           {"", "none: Unkown Error"},
           {R"({"orderId": "o"})", "none: Unkown Error"},
           {R"({"purchaseToken": "t1", "orderId": "o"})", "t1"},
       }) {
    const auto purchase = Awaiting([&] { return kit.Purchase("g1", "h1", "p"); });
    Answer("HuaWeiSDKPlugin", "OnPurchaseResult", answer);
    EXPECT_EQ(Read(purchase), read);
  }
  const auto consumed = Awaiting([&] { return kit.Consume("p", "t1"); });
  Answer("HuaWeiSDKPlugin", "OnConsumeResult", "done");
  EXPECT_EQ(consumed.result(), "done");
  // The purchases above have left their requests in Asked as well, so only the last two are
  // compared.
  EXPECT_TRUE(Asked().ends_with("pay(g1, h1, p)\nconsume(p, t1)\n"));
}

TEST_F(ChannelKits, HuaweiKeepsWhatWasNeverConsumed) {
  using Texts = std::vector<std::string>;
  // What was reported once stays known. The last answer names just t2_h2_p2, but the result still
  // holds t1_h1_p1 before it.
  for (auto& [answer, known] :
       {std::pair{"", Texts{}}, {"t1_h1_p1", {"t1_h1_p1"}}, {"t2_h2_p2", {"t1_h1_p1", "t2_h2_p2"}}}) {
    const auto open = Awaiting([] { return HuaWeiSDKPlugin::Instance().SupplementOrder(); });
    Answer("HuaWeiSDKPlugin", "OnPurchaseDataListHandle", answer);
    EXPECT_EQ(open.result(), known);
  }
}

TEST_F(ChannelKits, HonorSells) {
  auto& kit = HonorSDKPlugin::Instance();
  // Honor reports each outcome through an operation of its own. Cancel and unknown error ignore
  // the text sent with them, while a success without readable JSON counts as an unknown error.
  for (auto& [operation, text, read] : {
           std::tuple{"OnPurchaseCancel", "x", "none: ORDER_STATE_CANCEL"},
           {"OnPurchaseUnknownError", "x", "none: Unknown Error"},
           {"OnPurchaseOnSuccess", "odd", "none: Unknown Error"},
           {"OnPurchaseOnSuccess", R"({"purchaseToken": "t1"})", "t1"},
       }) {
    const auto purchase = Awaiting([&] { return kit.Purchase("h1", "p"); });
    EXPECT_EQ(Asked(), "orderWithPMS(true, h1, p)\n");
    Answer("HonorSDKPlugin", operation, text);
    EXPECT_EQ(Read(purchase), read);
  }
  const auto open = Awaiting([&] { return kit.CheckObtainOwnedPurchases(); });
  // An answer without purchases leaves the task waiting, whereas the Huawei kit finishes on one.
  // The next answer holds two entries, divided by a bar, and ends it.
  Answer("HonorSDKPlugin", "DealPurchasesResult", "");
  EXPECT_TRUE(open.running());
  Answer("HonorSDKPlugin", "DealPurchasesResult", "t1_h1|t2_h2");
  EXPECT_EQ(open.result(), (std::vector<std::string>{"t1_h1", "t2_h2"}));
}

}  // namespace
