/*
 * Builds the requests about payment that go to the account service: catalogue lists, coupons,
 * orders, proofs of payment and the address of the payment page. Members puts the fields together
 * from the usual values for player and client; they are then adjusted for a gift, a coupon or a
 * channel and passed to PassportServer::Ask under a service name. Apple and Google proofs take the
 * buyer as an argument, since someone else may be signed in by then, and their repeats go out
 * through RequestAgain in an envelope. Fetched coupons end up in the shared
 * UserInfo::DiscountCouponList.
 */
#include "features/store/purchases/PassportPay.h"

#include <algorithm>
#include <cctype>

#include "account/Edition.h"
#include "account/PluginConnect.h"
#include "account/UserPassportData.h"
#include "account/payment/GooglePaySDK.h"
#include "core/DebugLog.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/store/catalogue/Catalogue.h"
#include "features/store/catalogue/Coupon.h"
#include "platform/system/Device.h"
#include "ui/kit/Seams.h"
#include "ui/kit/boxes/NoticeUI.h"

namespace {

using PP::PassportServer;
using store::Buyer;

// Must match the number of coupons the service puts on a page, or FetchCoupons stops early or asks
// for a page too many.
constexpr int kCouponsPerPage = 20;
// Six repeats with a pause of three seconds before each: at most seven requests and 18 seconds of
// pauses when retryTime starts at 0.
constexpr int kSteamRepeats = 6;
constexpr double kSteamPause = 3;

constexpr std::pair<std::string_view, std::string_view> kWebPayTypes[] = {
    {"UNIONWEB", "UnionWeb"}, {"YEEFAST", "Yeefast"}, {"PAYPAL_EC", "Paypal"},  {"TENPAY_WEB", "Tenpay"},
    {"MOL", "Mol"},           {"ONECARD", "Onecard"}, {"ALIPAY_WEB", "Alipay"},
};  // the others, such as "CASHU", "PAYMENTWALL" and "XSOLLA_WEB", go by their own names

constexpr std::pair<std::string_view, std::string_view> kCouponFailures[] = {
    {"60117", "regtype，identifier参数有一个为空regtype，identifier都不能为空"},
    {"80002", "调用中出现异常"},
    {"90401", "用户没有找到"},
};

// These members in this order. One without a value of its own has the usual one for its name, or is empty.
struct Member {
  // Both constructors are implicit, so that a list can mix bare names with pairs. The name is only
  // a view, so pass a literal.
  Member(const char* name) : name(name) {}
  Member(const char* name, std::string value) : name(name), value(std::move(value)) {}
  std::string_view name;
  std::optional<std::string> value;
};
// Looks up each bare name in the table of usual values; one given with a value skips the table,
// even if the value is empty, as with idfa. The default buyer is worked out anew at each call. A
// buyer passed in changes userName, gameRoleId, sandbox and selGsId, but regtype, identifier and
// ppAccessToken remain those of whoever is signed in.
Json Members(std::initializer_list<Member> members, const Buyer& buyer = Buyer::SignedIn()) {
  const Json usual = Json::Object({{"userName", buyer.userName},
                                   {"gameRoleId", buyer.gameRoleId},
                                   {"sandbox", buyer.gameRoleId},
                                   {"selGsId", buyer.selGsId},
                                   {"udid", PassportServer::UDID},
                                   {"gameName", PassportServer::GameName},
                                   {"locale", PassportServer::Locale},
                                   {"clientType", PassportServer::ClientType},
                                   {"releaseChannel", PassportServer::ReleaseChannel},
                                   {"regtype", UserPassportData::PP_Login_Type()},
                                   {"identifier", UserPassportData::User_Identifier()},
                                   {"ppAccessToken", UserPassportData::ppAccessToken()}});
  Json fields = Json::Object();
  for (const auto& [name, value] : members) fields.set(name, value ? *value : usual[name].text());
  return fields;
}

// The key alone says what the id is: Goods("77", true) gives giftId=77, Goods("77", false) gives
// productId=77.
Member Goods(const std::string& id, bool isGift) {
  return {isGift ? "giftId" : "productId", id};
}

// Players of a channel are known to the service by another name.
Json AsChannelKnowsPlayer(Json fields) {
  const GameClient& client = GameClient::Instance();
  // The channel case goes first and replaces both fields. For an Apple ID only the identifier
  // changes and regtype keeps its value.
  if (Edition::HasChannel() && Edition::Speaks("chs")) {
    fields.set("regtype", "device");
    fields.set("identifier", PassportServer::UDID_FOR_PP);
  } else if (client.hasPlatform(GameClient::AuthPlatform::AppleID)) {
    fields.set("identifier", *client.m_strAppleId);
  }
  return fields;
}

Json WithCoupon(Json fields, const std::string& couponId) {
  // Without a coupon the member is left out, not sent empty.
  if (couponId.empty()) return fields;
  DebugLog::Log("优惠券ID" + couponId);
  fields.set("couponId", couponId);
  return fields;
}

// Orders for the channels' kits have two forms: with one id, or with a product id that a gift repeats.
Json OrderWithOneId(const std::string& id, bool isGift) {
  return Members({{"udid", PassportServer::UDID_FOR_PP},
                  "gameName",
                  "locale",
                  "clientType",
                  "gameRoleId",
                  "sandbox",
                  "selGsId",
                  Goods(id, isGift)});
}
Json OrderWithProductId(const std::string& id, bool isGift) {
  Json fields = Members({{"udid", PassportServer::UDID_FOR_PP},
                         "gameName",
                         "locale",
                         "clientType",
                         {"productId", id},
                         "gameRoleId",
                         "sandbox",
                         "selGsId"});
  // A gift with id 77 thus goes out as productId=77 and giftId=77.
  if (isGift) fields.set("giftId", id);
  return fields;
}

// RequestAgain takes the service's name and the fields as one object, whereas Ask is given them
// apart.
Json Envelope(std::string_view service, const Json& fields) {
  return Json::Object({{"callPara", fields}, {"serviceName", service}});
}

// For catalogue requests, where having nothing to sell is a normal answer and not a failure.
PassportServer::Codes MayBeEmpty() {
  return {std::string(PassportPay::kNoGoods)};
}

std::string PercentEncoded(std::string_view text) {
  std::string encoded;
  // Works on bytes, so each byte of a UTF-8 character is escaped: a space becomes %20 and é
  // becomes %C3%A9. The test for c < 0x80 keeps isalnum from passing higher bytes as letters in
  // some locales.
  for (const unsigned char c : text) {
    const bool plain = (c < 0x80 && std::isalnum(c)) || c == '-' || c == '_' || c == '.' || c == '~';
    encoded += plain ? std::string(1, static_cast<char>(c)) : fmt::format("%{:02X}", c);
  }
  return encoded;
}

// Each fetch fills a list of its own, so that two at a time do not mix.
Task<> FetchCoupons(Session&, int page, store::Money amount) {
  // Page 1 starts afresh; a later first page adds to the coupons already there.
  std::vector<Json> coupons = page == 1 ? std::vector<Json>() : UserInfo::DiscountCouponList;
  for (bool more = true; more; ++page) {
    const Json fields = Members({"regtype", "identifier", "ppAccessToken", {"page", std::to_string(page)}});
    const PP::CallbackData answer = co_await PassportServer::Ask("getCouponByUser", fields);
    if (!answer) {
      for (const auto& [code, meaning] : kCouponFailures) {
        if (answer.ReturnCode() == code) DebugLog::Log(meaning);
      }
      // The pages before this one stay published; if the first request fails, the old list
      // remains.
      co_return;
    }
    const Json list = store::ListIn(answer.returnObjs()["CouponList"]);
    for (Json record : list) {
      if (!record.isObject()) continue;
      store::Coupon(record).Weigh(amount);
      coupons.push_back(record);
    }
    // page is still the one just read. With 45 coupons, pages 1 and 2 go on (45 > 20, 45 > 40) and
    // page 3 stops (45 < 60). An empty page stops the loop too, whatever SUMCOUNT says.
    more = !list.empty() && answer.returnObjs()["SUMCOUNT"].integer() > page * kCouponsPerPage;
    // Sorted once, after the last page, with the lowest weight in front. An amount of 0 means that
    // there is no price to sort for.
    if (!more && amount != 0)
      std::ranges::sort(coupons, {}, [](const Json& record) { return store::Coupon(record).weight(); });
    // Published after each page, so a reader sees the coupons so far while the next page is
    // awaited.
    UserInfo::DiscountCouponList = coupons;
  }
}

}  // namespace

// Without a loaded player, userName and gameRoleId are empty, but the server id is still read, as
// it does not depend on the player.
Buyer Buyer::SignedIn() {
  const UserInfo* player = UserData::Info().get();
  return {player ? player->UserName() : "", player ? player->UID() : "", UserPassportData::GameServerID()};
}

// What is sold.

PassportPay::Answer PassportPay::GetPayChannels(Asker asker) {
  return PassportServer::Ask(
      "getPayChannel", Members({"gameName", "udid", "locale", "clientType", "releaseChannel"}), {}, asker);
}

PassportPay::Answer PassportPay::GetProductsForChannel(Id pcId, Asker asker) {
  const Json fields = Members({"gameName", "udid", "locale", "clientType", "releaseChannel", {"pcId", pcId}});
  return PassportServer::Ask("getPayChannelProduct", fields, MayBeEmpty(), asker);
}

PassportPay::Answer PassportPay::GetProductsForChannelNew(Id pcId, Asker asker) {
  // Unlike GetProductsForChannel, this sends the server and the player's identity too, and so has
  // to go through AsChannelKnowsPlayer.
  const Json fields = Members({"gameName",
                               "locale",
                               "clientType",
                               "releaseChannel",
                               "selGsId",
                               {"pcId", pcId},
                               "regtype",
                               "identifier"});
  return PassportServer::Ask("getPayChannelGift", AsChannelKnowsPlayer(fields), MayBeEmpty(), asker);
}

PassportPay::Answer PassportPay::GetBattlePassGift() {
  const Json fields = Members({"gameName",
                               "udid",
                               "locale",
                               "clientType",
                               "releaseChannel",
                               "selGsId",
                               "identifier",
                               "regtype",
                               "ppAccessToken",
                               {"idfa", ""},
                               {"clazz", "zl"}});
  return PassportServer::Ask("getGiftByGame", AsChannelKnowsPlayer(fields), MayBeEmpty());
}

// Coupons.

bool PassportPay::IsAppSupportCoupon(std::string_view payChannelName) {
  // The client type, the pay channel and the edition must all allow it. With no channel name
  // given, the PayPal test passes.
  return *GameClient::Instance().m_strClientType != "windows" && payChannelName != "PAYPAL_EC" &&
         (Edition::Is("MIRVANE-ANDROID-CHS") || Edition::Is("MIRVANE-ANDROID-CHS-TAPTAP"));
}

Task<> PassportPay::RequestDiscountCoupon(int page, store::Money amount) {
  return FetchCoupons(Session::Current(), page, amount);
}

bool seams::IsAppSupportCoupon() {
  return PassportPay::IsAppSupportCoupon();
}

// Uses the defaults, page 1 and no price, so the list is fetched anew and not sorted.
Task<> seams::RequestDiscountCoupon() {
  return PassportPay::RequestDiscountCoupon();
}

// Orders.

PassportPay::Answer PassportPay::requestAlipayToPassport(Id productId, bool isGift, Id couponId) {
  const Json fields = Members({"userName", "udid", "gameName", "locale", "clientType", "gameRoleId",
                               "sandbox", "regtype", "identifier", "selGsId", Goods(productId, isGift)});
  // Gifts have a service of their own here, while WeChat below uses one name for both and relies
  // on the key from Goods.
  return PassportServer::Ask(isGift ? "alipaySecureGiftJson" : "alipaySecureJson",
                             WithCoupon(fields, couponId));
}

PassportPay::Answer PassportPay::requsetWechatPayToPassport(Id productId, bool isGift, Id couponId) {
  const Json fields = Members({"userName",
                               "gameName",
                               "locale",
                               "clientType",
                               "gameRoleId",
                               "sandbox",
                               "selGsId",
                               Goods(productId, isGift),
                               {"idfa", ""},
                               "identifier",
                               "regtype"});
  return PassportServer::Ask("wxPayJson", WithCoupon(fields, couponId));
}

PassportPay::Answer PassportPay::requestUCToPassport(Id productId, bool isGift) {
  return PassportServer::Ask("ucPurchaseGiftJson", OrderWithOneId(productId, isGift));
}

PassportPay::Answer PassportPay::requestQuickToPassport(Id productId, bool isGift) {
  Json fields = OrderWithProductId(productId, isGift);
  // With no server id stored, Members has left selGsId empty, so the current server of
  // PluginConnect takes its place before the order is sent.
  if (UserPassportData::GameServerID().empty()) {
    DebugLog::LogWarning("gsid");
    fields.set("selGsId", PluginConnect::Instance().m_currentServer().gsId());
  }
  DebugLog::Log("sevrerid" + UserPassportData::GameServerID());
  return PassportServer::Ask(isGift ? "dashiPurchaseGiftJson" : "dashiPurchaseJson", fields);
}

PassportPay::Answer PassportPay::requestOPPOToPassport(Id productId, bool isGift) {
  return PassportServer::Ask(isGift ? "oppoPurchaseGiftJson" : "oppoPurchaseJson",
                             OrderWithProductId(productId, isGift));
}

PassportPay::Answer PassportPay::requestHuaWeiToPassport(Id productId, bool isGift) {
  return PassportServer::Ask("hwPurchaseJson", OrderWithOneId(productId, isGift));
}

PassportPay::Answer PassportPay::requestHonorToPassport(Id productId, bool isGift) {
  return PassportServer::Ask("honorPurchaseJson", OrderWithOneId(productId, isGift));
}

PassportPay::Answer PassportPay::requestSteamToPassport(Id productId, bool isGift) {
  return PassportServer::Ask(isGift ? "steamPurchaseGiftJson" : "steamPurchaseJson",
                             OrderWithProductId(productId, isGift));
}

// Proofs of payment.

PassportPay::Answer PassportPay::sendAppleIapToPassport(Id receipt, Id currency, Id productId, bool isGift,
                                                        const Buyer& buyer, Attempt attempt) {
  // regtype and identifier are given by hand because Members would take them from the account that
  // is signed in, which need not be the buyer's.
  Json fields = Members({"userName",
                         "gameName",
                         "locale",
                         "clientType",
                         {"token", receipt},
                         {"currency", currency},
                         {"productId", productId},
                         "gameRoleId",
                         {"regtype", "username"},
                         {"identifier", buyer.userName},
                         "udid",
                         "selGsId"},
                        buyer);
  // For a Facebook login the proof goes out without these three; userName, gameRoleId and selGsId
  // still name the buyer.
  if (GameClient::Instance().hasPlatform(GameClient::AuthPlatform::Facebook)) {
    for (const std::string_view name : {"regtype", "identifier", "udid"}) fields.erase(name);
  }
  // productId stays in the request, so a gift carries the same id under both keys.
  if (isGift) fields.set("giftId", productId);
  const char* service = isGift ? "inAppGiftJson" : "inAppPurchaseJson";
  // The first attempt is asked as Asker::Client, because telling of a failure is left to the
  // caller. A repeat goes through RequestAgain, which needs the envelope.
  return attempt == Attempt::First ? PassportServer::Ask(service, fields, {}, Asker::Client)
                                   : PassportServer::RequestAgain(Envelope(service, fields));
}

PassportPay::Answer PassportPay::sendGoogleIAPToPassport(Id productId, Id giftId,
                                                         const GooglePayPurchaseInfo& purchase,
                                                         const Buyer& buyer, Attempt attempt) {
  const GameClient& client = GameClient::Instance();
  DebugLog::Log("giftid" + giftId);
  // The role is the one named in the purchase, not the buyer's; userName and selGsId come from
  // buyer. A giftId decides how the goods are named: with productId p1 and no giftId, productId=p1
  // is sent; with giftId g7, giftId=g7 is sent and p1 is left out.
  const Json fields = Members({{"udid", client.UDID()},
                               {"gameRoleId", purchase.userid()},
                               "gameName",
                               "locale",
                               "userName",
                               Goods(giftId.empty() ? productId : giftId, !giftId.empty()),
                               {"clientType", "android"},
                               {"paymentType", "InGoogle"},
                               {"releaseChannel", "googlePlay"},
                               {"signature", purchase.signature()},
                               {"signedData", purchase.jsonPurchaseInfo()},
                               "selGsId"},
                              buyer);
  const Json envelope = Envelope("inGooglePurchaseJson", fields);
  // Both ways send the same envelope; only the first attempt names its address.
  if (attempt == Attempt::Again) return PassportServer::RequestAgain(envelope);
  return PassportServer::RequestAgain(*client.m_strPassPortLoginURL + "httpService.do", envelope);
}

PassportPay::Answer PassportPay::consumptionHuaWeiToPassport(Id productId, Id purchaseToken, Asker asker) {
  return PassportServer::Ask("hwConsumptionJson",
                             Members({{"purchaseToken", purchaseToken}, "selGsId", {"productId", productId}}),
                             {}, asker);
}

// The codes for consumable and already delivered goods are accepted here, as kNoGoods is for the
// catalogue; Huawei's request above accepts no extra codes.
PassportPay::Answer PassportPay::consumptionHonorToPassport(Id productId, Id purchaseToken, Asker asker) {
  return PassportServer::Ask("honorConsumptionJson",
                             Members({{"purchaseToken", purchaseToken}, "selGsId", {"productId", productId}}),
                             {std::string(kConsumable), std::string(kAlreadyDelivered)}, asker);
}

Task<> PassportPay::requestSteamPaySuccessToPassport(std::uint32_t appId, std::uint64_t orderId,
                                                     int retryTime) {
  // retryTime counts on from the caller's value: starting at 4 leaves three requests, numbered 4,
  // 5 and 6.
  for (;; ++retryTime) {
    if (retryTime > 0) DebugLog::Log(fmt::format("Steam_购买失败_重新请求次数{}", retryTime));
    const Json fields = Json::Object({{"appId", appId}, {"orderId", orderId}});
    const PP::CallbackData answer = co_await PassportServer::Ask("steamNotifyJson", fields);
    DebugLog::Log("Steam支付回调返回码" + answer.ReturnCode());
    if (answer) co_return NoticeUI::Create("Pay_success", {}, 1);
    // Only 92006 leads to another request; any other failure ends it at once. The limit is checked
    // before the pause, so there is no wait after the last request.
    if (answer.ReturnCode() != "92006" || retryTime >= kSteamRepeats)
      co_return DebugLog::Log("Steam_购买失败");
    co_await Seconds(kSteamPause);
  }
}

// The payment page.

std::string PassportPay::GetWebPayType(std::string_view channelName) {
  // PAYPAL_EC gives Paypal; a name that is not in the table comes back unchanged.
  for (const auto& [name, type] : kWebPayTypes) {
    if (name == channelName) return std::string(type);
  }
  return std::string(channelName);
}

std::string PassportPay::WebPayAddress(std::string_view channelName, Id productId, bool isGift) {
  const Json query = Members({"udid",
                              "gameRoleId",
                              "userName",
                              "gameName",
                              Goods(productId, isGift),
                              {"payment_channel", GetWebPayType(channelName)},
                              "clientType",
                              "releaseChannel",
                              "locale",
                              "regtype",
                              "identifier",
                              "selGsId",
                              "ppAccessToken"});
  std::string address = PassportServer::Url + "pay.do";
  char separator = '?';
  // The exchange gives ? for the first field and & from then on. Only values are encoded, as the
  // names are plain literals.
  for (auto [name, value] : query.members())
    address += fmt::format("{}{}={}", std::exchange(separator, '&'), name, PercentEncoded(value.text()));
  return address;
}

// Sends the id as productId, where WebPayNew sends it as giftId.
void PassportPay::WebPay(std::string_view channelName, Id productId) {
  Device::OpenAddress(WebPayAddress(channelName, productId, false));
}

void PassportPay::WebPayNew(std::string_view channelName, Id giftId) {
  Device::OpenAddress(WebPayAddress(channelName, giftId, true));
}
