#pragma once

#include "Harness.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "net/GameServer.h"
#include "net/PretendHub.h"
#include "net/Seams.h"
#include "platform/system/Log.h"
#include "sample/Server.h"
#include "ui/framework/UIRoot.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

// The client before the sample game, with an empty screen that can show boxes. At the end no loading box may
// be left, the server may have nothing to complain of, and no secret may have got into the log.
class NetTest : public Harness {
 protected:
  NetTest() {
    UserPassportData::writePassPort(server.Passport());
    client.m_strHost = server.address();
    client.m_strPassPortLoginURL = client.m_strAgreementURL = server.address();
    client.m_strVersionCheckURL = server.address() + "nbapi.php?do=GetVersion";
    Stage::Step(0);  // the client has started, without a screen of its own
    Object& root = Object::Create("UIRoot");
    root.Add<UIRoot>();
    Object::Create("Camera", &root).Add<UICamera>();
    UISystem::Init();
    harness_ = Log::Listen([this](Log::Level level, std::string_view text) {
      log.append(text) += '\n';
      harness_(level, text);
    });
  }
  ~NetTest() override {
    EXPECT_FALSE(UISystem::inLoading());
    EXPECT_EQ(server.Complaints(), std::vector<std::string>());
    const std::string& token = GameServer::Instance().aacrole_token;
    for (const std::string& secret :
         {*client.m_strRequestSalt, *client.m_strEncryptedKey, UserPassportData::Key(), token}) {
      if (!secret.empty()) EXPECT_EQ(log.find(secret), log.npos) << log;
    }
    UserPassportData::deletePassPort();
    Log::Listen(harness_);
  }

  // What a task brings, once it is over.
  template <class T>
  static T Wait(const Task<T>& task) {
    EXPECT_TRUE(StepUntil([&] { return !task.running(); })) << "it never came back";
    return task.result();
  }

  // Waits for a box and presses its button; gives its text.
  static std::string CloseBox() {
    if (!StepUntil([] { return UISystem::TopMessageBox(); })) return "there is no box";
    StepFor(0.2);
    auto* box = dynamic_cast<AlphaBox*>(UISystem::TopMessageBox());
    std::string text = box ? box->info->text() : "another box";
    UISystem::TopMessageBox()->Confirm();
    StepFor(0.2);
    return text;
  }

  static sample::Settings StandingClock() {
    sample::Settings settings;
    settings.serverTime = "2024-3-5-17-4-9";
    return settings;
  }

  // Signing out leads to the login window, which goes away here before it does anything.
  static void LeaveLogin() {
    EXPECT_TRUE(UISystem::InWindow("LoginRegister"));
    UISystem::DestroyWindow(UISystem::TopWindow());
  }

  sample::Server server{StandingClock()};
  GameClient& client = GameClient::Instance();
  std::string log;

 private:
  Log::Listener harness_;
};
