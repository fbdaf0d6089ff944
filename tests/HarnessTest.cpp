#include <gtest/gtest-spi.h>

#include "Tour.h"
#include "net/GameServer.h"
#include "net/NetTest.h"
#include "platform/system/Time.h"

// What all other tests rely on.

namespace {

using Stillness = NetTest;
constexpr const char* kOperation = "login.php?do=cdnurl";

TEST_F(Stillness, AnswersComeInTheNextFrameAndInTheirOrder) {
  std::string order;
  server.Next(sample::Fault::Late);
  for (char name = 'a'; name <= 'h'; ++name)
    GameServer::Request(kOperation, {}, {Forever, [&, name](const GameServer::Response&) { order += name; }});
  Step();
  EXPECT_EQ(order, "bcdefgh");
  StepFor(1);
  server.Release();
  Step();
  EXPECT_EQ(order, "bcdefgha");
}

TEST_F(Stillness, ALateAnswerThatWasGivenUpExcusesNoOther) {
  server.Next(sample::Fault::Late);
  const auto late = GameServer::RequestNoFilter(kOperation);
  ExpectLogged("did not answer in time");
  Step(600);
  EXPECT_FALSE(Wait(late));
  const auto next = GameServer::RequestNoFilter(kOperation);
  Step();
  EXPECT_TRUE(next.done());
}

TEST_F(Stillness, WhatChangesTheGameIsNoLook) {
  for (const Asker asker : {Asker::Client, Asker::Player, Asker::Actor, Asker::Debtor}) {
    testing::TestPartResultArray failures;
    const testing::ScopedFakeTestPartResultReporter aside(&failures);
    GameServer::Request("user.php?do=TryChangeNick", {}, asker);
    Step();
    if ((failures.size() == 1) != (asker == Asker::Client || asker == Asker::Player))
      throw std::logic_error("what is sent as this is judged wrongly");
  }
}

TEST_F(Harness, NoTaskOutlivesTheStage) {
  const auto nobodys = []() -> Task<> { co_await Seconds(5); }();
  const auto waiter = [](Task<> other) -> Task<> { co_await other; }(nobodys);
  Stage::Clear();
  EXPECT_FALSE(nobodys.running());
  EXPECT_FALSE(waiter.running());
}

TEST_F(HubTour, SpeaksWithTheServer) {
  Tap("m_pobjMenuButton");
  Tap("settings");
  Settle();
  Back();
  ExpectTop("MainInterface");

  server.SetAnswer(kOperation, "{}");
  FailNext(kOperation);
  const int before = Asked(kOperation);
  GameServer::Request(kOperation, {{"Page", 2}}, Asker::Player);
  Read(kRefusal);
  EXPECT_EQ(Asked(kOperation), before + 1);
  EXPECT_EQ(Sent(kOperation)["Page"], "2");
}

TEST_F(Tour, EndsAtItsFirstFailedWait) {
  testing::TestPartResultArray failures;
  {
    const testing::ScopedFakeTestPartResultReporter aside(&failures);
    try {
      Tap("no such button");
      ADD_FAILURE() << "it went on";
    } catch (const testing::AssertionException&) {
    }
  }
  ASSERT_EQ(failures.size(), 1);
  const testing::TestPartResult& failure = failures.GetTestPartResult(0);
  EXPECT_STREQ(failure.file_name(), __FILE__);
  EXPECT_PRED_FORMAT2(testing::IsSubstring, "windows: Gallery", failure.message());
  EXPECT_PRED_FORMAT2(testing::IsSubstring, "The server knows version", failure.message());
}

}  // namespace
