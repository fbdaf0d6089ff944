#include "net/Ask.h"
#include "net/NetTest.h"
#include "platform/system/Time.h"

namespace {

using sample::Fault;
constexpr const char* kTroubled = "login.php?do=cdnurl";
constexpr const char* kSound = "aacrole.php?do=getUrl";

// Half an hour with a server that fails in every way it can, one after the other and by chance. The client
// comes back from each, every request is answered once, and no loading box stays.
TEST_F(NetTest, HalfAnHourOfFaults) {
  struct Trouble {
    Fault fault;
    const char* logged;  // null for what is no error of the client's
  };
  constexpr std::array kTroubles = {
      Trouble{Fault::HangUp, "收到来自"},
      Trouble{Fault::Garbage, "bytes without JSON"},
      Trouble{Fault::Status500, "HTTP status 500"},
      Trouble{Fault::Twice, nullptr},
      Trouble{Fault::Late, nullptr},  // but in time
      Trouble{Fault::Late, "did not answer in time"},
      Trouble{Fault::Failure1, nullptr},
      Trouble{Fault::Failure2, nullptr},
      Trouble{Fault::Failure3, nullptr},
      Trouble{Fault::Failure4, nullptr},
  };
  PretendHub();
  std::size_t asked = 0, told = 0, succeeded = 0;
  auto tell = [&](const GameServer::Response& answer) { ++told, succeeded += answer.Success(); };

  for (std::size_t round = 0; Time::Real() < 1800; ++round) {
    std::size_t any = static_cast<std::size_t>(Random::Whole(0, kTroubles.size()));
    UserPassportData::writePassPort(server.Passport());  // a failure of type 2 has signed the player out
    auto [fault, logged] = kTroubles[round < kTroubles.size() ? round : any];
    server.Next(fault, kTroubled);
    if (logged) ExpectLogged(logged);
    GameServer::Request(kTroubled, {}, {&client, tell});
    ++asked;
    auto sound = Ask(nullptr, kSound), troubled = Ask(nullptr, kTroubled);
    asked += 2;
    if (fault == Fault::Late) {
      // One of the two meets it; all else has come back before time passes.
      ASSERT_TRUE(StepUntil([&] {
        return server.Requests(kTroubled).size() == 2 * (round + 1) && !sound.running() &&
               told + !troubled.running() == asked - 2;
      }));
      Step(logged ? 121 : 100);
      server.Release();
    }
    tell(Wait(sound));
    tell(Wait(troubled));
    ASSERT_TRUE(StepUntil([&] { return told == asked; })) << "round " << round;
    StepFor(0.1);
    while (UISystem::TopMessageBox()) CloseBox();
    if (fault == Fault::Failure2) LeaveLogin();
    ASSERT_TRUE(StepUntil([] { return !UISystem::inLoading(); })) << "round " << round;
    Step(Random::Real(5, 40));
  }
  EXPECT_EQ(told, asked);
  EXPECT_GT(succeeded, asked / 2);
  EXPECT_EQ(server.Requests(kTroubled).size() + server.Requests(kSound).size(), asked)
      << "nothing is sent twice";
}

}  // namespace
