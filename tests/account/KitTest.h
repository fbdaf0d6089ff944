#pragma once

#include "account/LoginTest.h"
#include "account/PluginConnect.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/system/NativeScript.h"

// A phone whose kits are played: the test says what they answer, and sees what they were asked.
class KitTest : public LoginTest {
 protected:
  ~KitTest() override { NativeScript::Clear(); }

  static void Channel(GameClient::AuthPlatform platform, std::string owner) {
    GameClient::Instance().m_eAuthPlatforms = platform;
    NativeScript::On(std::move(owner), "", {});
  }
  static void Answer(std::string object, std::string operation, std::string text = {}) {
    Native::Answer(std::move(object), std::move(operation), std::move(text));
    StepFor(0.05);
  }
  // Since the last time, a line each: "login(a, b)".
  std::string Asked() {
    std::string asked;
    for (; seen_ < NativeScript::Calls().size(); ++seen_) {
      const NativeScript::Call& call = NativeScript::Calls()[seen_];
      asked += fmt::format("{}({})\n", call.method, fmt::join(call.arguments, ", "));
    }
    return asked;
  }
  // The player is in the game, on the server "7".
  void Enter() {
    EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
    PluginConnect::Instance().SetCurrentServer(GameServerItem("7", "Seven", "", "", "", ""));
  }

 private:
  std::size_t seen_ = 0;
};

// Awaits what a bridge gives, as its callers do.
template <class Ask>
auto Awaiting(Ask ask) -> Task<decltype(ask().await_resume())> {
  co_return co_await ask();
}
