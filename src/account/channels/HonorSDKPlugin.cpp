/*
 * Connects the game to the Honor kit for sign-in, sign-out and purchases. Init starts the kit,
 * whose answer arrives in InitOnSuccess or InitOnFailed; certain failures lead to a timed restart
 * through StartAgain. Store calls are awaited through handles that the native callbacks answer,
 * and both ways to purchase share one handle.
 */
#include "account/channels/HonorSDKPlugin.h"

#include "account/PluginConnect.h"
#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace {

constexpr int kRestarts = 3;
constexpr double kPause = 2;  // seconds before each
constexpr std::string_view kRestart = "restart";

// tryAgain is false unless an entry sets it, so a new code causes no restart by default.
struct ErrorCode {
  int code;
  std::string_view name;
  bool tryAgain = false;
};
// Of these, 10009 is worth a restart, for instance, while 10008 is only logged.
constexpr ErrorCode kErrorCodes[] = {
    {10007, "NO_ACTIVITY_FAILED"},          {10008, "NO_NETWORK_FAILED"},
    {10009, "SDK_LOAD_FAILED", true},       {10011, "GRS_INIT_FAILED"},
    {10021, "PROTOCOL_INIT_FAILED"},        {107006, "SDK_STATE_NO_SUPPORT"},
    {107007, "ACCESS_SERVER_RETURN_ERROR"}, {107021, "REAL_NAME_INIT_CANCEL"},
    {202002, "SIGN_IN_AUTH", true},         {207013, "GAME_STATE_NOT_LOGIN", true},
    {207014, "REMOVE_ACCOUNT", true},       {307001, "SDK_TOKEN_INVALID", true},
    {307002, "SDK_TOKEN_EXPIRED", true},    {307003, "SDK_TOKEN_LOGIN_INVALID", true},
    {307004, "UNDERAGE_NOT_GAME_PERIOD"},   {307005, "GAME_STATE_FAILED"},
    {307007, "GAME_STATE_NOT_APPROVED"},    {307012, "GAME_STATE_CALL_REPEAT"},
    {307013, "GAME_STATE_CALLBACK_NULL"},
};

}  // namespace

void HonorSDKPlugin::Init() {
  // Drops a waiting restart, so that a Login during the pause does not start the kit twice.
  // restarts_ is left alone here, since resetting it would let the timed restarts go on without
  // end.
  Cancel(kRestart);
  gaveUp_ = failed_ = false;
  CallNative("init", *appId, *cpId, *iapPublicKey, object().name(), true);
}

void HonorSDKPlugin::Login(Told signedIn) {
  mSucLoginCallBack = std::move(signedIn);
  // Starts again when the last start has been answered, well or badly. While one is under way,
  // storing the callback is enough, as InitOnSuccess will call it.
  if (userPlatformInfo || failed_) Init();  // else its answer is still to come
}

void HonorSDKPlugin::InitOnSuccess(const std::string& answer) {
  Cancel(kRestart);
  restarts_ = 0;
  userPlatformInfo = Json::TryParse(answer);
  if (const std::string player = userPlatformInfo["unionId"].text(); !player.empty())
    mSucLoginCallBack(player);
}

void HonorSDKPlugin::InitOnFailed(const std::string& answer) {
  // Both are set before the answer is parsed, so that even an unreadable failure lets the next
  // Login start afresh.
  userPlatformInfo = {};
  failed_ = true;
  const std::size_t bar = answer.find('|');
  // "10009|text" gives the code 10009 and the message "text". Without a bar or a number in front,
  // nothing is logged or restarted.
  const auto code = Text::Whole(answer.substr(0, bar));
  if (bar == answer.npos || !code) return;
  const auto known = std::ranges::find(kErrorCodes, *code, &ErrorCode::code);
  // A code that is not in the table is logged by its number and never restarted.
  const bool named = known != std::end(kErrorCodes);
  DebugLog::Log(fmt::format("Honor SDK InitOnFailed code:{} message:{}",
                            named ? std::string(known->name) : fmt::to_string(*code),
                            answer.substr(bar + 1)));
  if (named && known->tryAgain) StartAgain();
}

void HonorSDKPlugin::StartAgain() {
  if (gaveUp_ || IsPending(kRestart)) return;
  // The count goes 0, 1, 2 for three restarts, each after two seconds. The fourth failure finds 3,
  // resets the count and tells the player; a later Login then has three restarts again.
  if (restarts_++ < kRestarts) return After(kPause, [this] { Init(); }, kRestart);
  restarts_ = 0;
  gaveUp_ = true;
  AlphaBox::Tell("ui_login_channel_failed");
}

void HonorSDKPlugin::SignOut(Told left) {
  // Kept until the native side calls ExitGame, which passes its text on to it.
  mSucLogOutCallBack = std::move(left);
  CallNative("exitControl");
}

void HonorSDKPlugin::ReportUserGameInfoData() {
  // The player's info must be loaded by now, as it is dereferenced here.
  const UserInfo& player = *UserData::Info();
  const GameServerItem& server = PluginConnect::Instance().m_currentServer();
  CallNative("reportUserGameInfoData", player.UID(), player.UserName(), player.Level(), server.gsId(),
             server.gsDesc(), "", "", "");
}

OutcomeWait<bool> HonorSDKPlugin::GetProductInfo(const std::string& productId, int productType) {
  // GetProductInfoSuccess answers this with true, GetProductInfoFailed with false.
  return PullHandle.Ask([&] { CallNative("getProductInfo", productId, productType); });
}

OutcomeWait<MakerPurchase> HonorSDKPlugin::Purchase(const std::string& productId,
                                                    const std::string& developerPayload) {
  // The outcome comes through one of the OnPurchase handlers; those for a cancelled, failed or
  // already owned product answer with an empty first part and a state such as
  // "ORDER_STATE_CANCEL".
  return onPurchasedCallback.Ask([&] { CallNative("orderWithPMS", true, productId, developerPayload); });
}

OutcomeWait<MakerPurchase> HonorSDKPlugin::PurchaseByPrice(const std::string& productId,
                                                           const std::string& orderNumber,
                                                           const std::string& currency, int price,
                                                           const std::string& productName,
                                                           const std::string& developerPayload) {
  return onPurchasedCallback.Ask([&] {
    CallNative("orderWithPrice", true, 0, productId, orderNumber, currency, price, productName,
               developerPayload);
  });
}

OutcomeWait<std::optional<std::string>> HonorSDKPlugin::Consume(const std::string& purchaseToken) {
  return ConsumeHandle.Ask([&] { CallNative("consume", purchaseToken); });
}

OutcomeWait<std::vector<std::string>> HonorSDKPlugin::CheckObtainOwnedPurchases() {
  return PurchaseDataList.Ask([&] { CallNative("obtainOwnedPurchases"); });
}

void HonorSDKPlugin::DealPurchasesResult(const std::string& text) {
  // The purchases come in one text, parted by bars: "a_1|b_2" becomes the entries "a_1" and "b_2".
  if (!text.empty()) PurchaseDataList.Answer(Text::Split(text, "|"));
}
