/*
 * Sets up a client with no passport and no chosen server, then lets a test script the account
 * service and look at what it was asked. Answers and requests go by the name of a service, which
 * is put into the same operation text for Answer, Asked and Sent, so that all three speak of the
 * same thing.
 */
#pragma once

#include "account/PassportAccount.h"
#include "data/player/UserSettings.h"
#include "net/NetTest.h"

// A player who has yet to sign in, before the account service of the sample game.
class LoginTest : public NetTest {
 protected:
  // The scenery stands before the windows are set up, so that there is a window for the login's
  // boxes to open on.
  LoginTest() {
    Object::Create("LoginScenery", UISystem::uiCamera()).Add<LoginScenery>();
    UISystem::Init();
    UISystem::topWindowLoadNavigation();
    UserSettings::Init();
    UserPassportData::deletePassPort();
    PP::PassportAccount::m_DefaultServer = {};
  }
  // These are static and would otherwise pass from one test to the next.
  ~LoginTest() override {
    PP::PassportAccount::m_DefaultServer = {};
    PP::PassportServer::UDID_FOR_PP.clear();
  }

  // Leaving out the platform sets it to None, so a test that wants another has to set it after
  // this call.
  void Edition(const std::string& language, const std::string& name,
               GameClient::AuthPlatform platform = GameClient::AuthPlatform::None) {
    client.m_strLanguage = language;
    client.m_strGameName = name;
    client.m_eAuthPlatforms = platform;
    UserPassportData::SetAbnormalIDCard(false);
    PP::PassportServer::Init();
  }
  void Official() { Edition("chs", "MIRVANE-ANDROID-CHS"); }
  void English() { Edition("en", "MIRVANE-ANDROID-EN"); }

  static void Settle() {
    EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
    StepFor(0.1);
  }
  // What the player is told next, in front of the box that is open.
  static std::string Told() {
    // A box of another kind does not end this wait.
    StepUntil([] { return dynamic_cast<AlphaBox*>(UISystem::TopMessageBox()); });
    return CloseBox();
  }
  static std::string Text(std::string_view id) { return seams::FillByKey(std::string(id)); }

  void Answer(std::string_view service, std::string_view answer) {
    server.SetAnswer(fmt::format("httpService.do?do={}", service), answer);
  }
  std::size_t Asked(std::string_view service) {
    return server.Requests(fmt::format("httpService.do?do={}", service)).size();
  }
  std::string Sent(std::string_view service, const std::string& field) {  // the last time
    // Needs at least one request on record, for the last of an empty list does not exist.
    return server.Requests(fmt::format("httpService.do?do={}", service)).back().fields[field];
  }

  template <class Box>
  Box& OpenBox() {
    auto box = Wait(UISystem::OpenBox<Box>());
    StepFor(0.2);
    return *box;
  }

 private:
  struct LoginScenery : UIWindow {  // what login boxes are opened on
    void OnLoad(Navigation&) override {}
  };
};
