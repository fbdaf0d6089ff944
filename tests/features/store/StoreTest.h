#pragma once

#include "account/KitTest.h"
#include "core/Session.h"
#include "features/store/Offers.h"
#include "platform/files/Preferences.h"

// A signed-in player on a phone, with the sample game's goods on every channel. Refusals are tried at every
// turn here, so warnings do not fail these tests; errors do.
class StoreTest : public KitTest {
 protected:
  using Texts = std::vector<std::string>;

  StoreTest() {
    English();
    UserPassportData::writePassPort(server.Passport());
    Enter();
    payer = UserData::Info()->OriginalData().clone();
    strict_ = Log::Listen([this](Log::Level level, std::string_view text) {
      strict_(level == Log::Level::Warning ? Log::Level::Info : level, text);
    });
    Store().Init();
  }
  ~StoreTest() override { Log::Listen(strict_); }

  static StoreController& Store() { return StoreController::Instance(); }
  static void LoadCatalogue() { Wait(Store().GetPassportPayChannels()); }
  static GoodsData Goods(std::string_view key) {
    const auto& all = Store().tabShopDic.All();
    return all.at(static_cast<std::size_t>(std::ranges::find(all, key, &GoodsData::Key) - all.begin()));
  }

  static void SignIn(const Json& profile) {
    Session::End();
    UserData::Instance().OnAckUserinfo(profile.clone());
  }
  Json Stranger() const {
    Json stranger = payer.clone();
    stranger.set("Uid", "1002");
    stranger.set("UserName", "stranger");
    return stranger;
  }
  // Only the preferences are left.
  static void Restart() {
    Store().object().DestroyNow();
    Session::End();
    Store().Init();
  }

  static std::string Operation(std::string_view service) {
    return fmt::format("httpService.do?do={}", service);
  }
  void Spoil(std::string_view service, sample::Fault fault) {
    if (fault == sample::Fault::HangUp) ExpectLogged("transfer closed");
    if (fault == sample::Fault::Status500) ExpectLogged("HTTP status 500");
    server.Next(fault, Operation(service));
  }
  int Count(std::string_view service) { return static_cast<int>(LoginTest::Asked(service)); }
  int Profiles() const { return static_cast<int>(server.Requests("user.php?do=GetUserinfo").size()); }
  // What the player is told, each followed by "|".
  static std::string Boxes() {
    std::string told;
    for (StepFor(0.3); UISystem::TopMessageBox();) told += CloseBox() + "|";
    return told;
  }

  Json payer;

 private:
  Log::Listener strict_;
};
