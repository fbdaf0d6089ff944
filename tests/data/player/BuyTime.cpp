/*
 * Buys the end of four kinds of waiting time and checks the price asked, the request sent and the
 * cash left. A test asks through RequestBuyTime, finds the box with the price, answers it, and
 * steps until the listener on a separate message box has heard the outcome. The price in the box
 * is named before any purchase, while the amount taken is the Cash of the server's answer.
 */
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/NetTest.h"

namespace {

using Cooling = UserData::ECoolTimeType;

// What a window hears of a wait that was paid for.
class BuyTimeListener : public Component {
 public:
  void OnBuyThievesTime(const GameServer::Response& answer) { Hear("thieves", answer); }
  void OnBuyBossTime(const GameServer::Response& answer) { Hear("boss", answer); }
  void OnBuyFreeBattleTime(const GameServer::Response& answer) { Hear("free", answer); }
  void OnBuyRankBattleTime(const GameServer::Response& answer) { Hear("rank", answer); }
  std::string heard;
  CALLS(BuyTimeListener, OnBuyThievesTime, OnBuyBossTime, OnBuyFreeBattleTime, OnBuyRankBattleTime)

 private:
  // Overwrites what was heard before, so a test sees just the latest answer.
  void Hear(std::string_view what, const GameServer::Response& answer) {
    heard = fmt::format("{} {}", what, answer ? answer.Data()["Cash"].text() : "failed");
  }
};

class BuyTime : public NetTest {
 protected:
  BuyTime() {
    // The tests read UserData::Info() straight away, so the profile must be there first.
    EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
    UISystem::CreateMessageBox(
        AgreeCancelBox::kPath, UILayer::Layer_MessageBox_Medium,
        {Forever, [this](UIMessageBox* box) { window = &box->object().Add<BuyTimeListener>(); }});
  }
  // Asks, and gives the first box that names a price.
  static AgreeCancelRechargeBox& Ask(Cooling wait, int seconds) {
    // The end of the wait is passed as a point in time, not as a duration.
    UserData::RequestBuyTime(wait, Time::Real() + seconds);
    return *UISystem::FindMessageBox<AgreeCancelRechargeBox>();
  }
  BuyTimeListener* window = nullptr;
};

TEST_F(BuyTime, CostsByTheStartedMinute) {
  struct Case {
    Cooling wait;
    int seconds, price;
  };
  // The prices fit 5 per started ten minutes for thieves, and per started minute 10 for the boss,
  // 5 for free and 1 for ranked battles: 601 seconds start a second ten minutes and cost 10, 61
  // seconds start a second minute and cost 20.
  for (auto [wait, seconds, price] : {
           Case{Cooling::ThievesTime, 600, 5},
           Case{Cooling::ThievesTime, 601, 10},
           Case{Cooling::BossTime, 61, 20},
           Case{Cooling::FreeBattle, 120, 10},
           Case{Cooling::RankBattle, 59, 1},
           Case{Cooling::RankBattle, 0, 0},
       }) {
    auto& box = Ask(wait, seconds);
    EXPECT_EQ(box.m_pobjLabel->text(), fmt::format("End the wait? Price in diamonds: {}", price));
    box.OnCancelButton();
    // Gives the box time to go, since the next Ask takes the first one it finds.
    StepFor(0.2);
  }
  EXPECT_TRUE(server.Requests("arena.php?do=BuyTime").empty());
}

TEST_F(BuyTime, ChargesWhatTheBoxHasNamed) {
  server.SetAnswer("boss.php?do=BuyTime", R"({"data": {"Cash": 20}})");
  const std::int64_t cash = UserData::Info()->Cash();
  auto& first = Ask(Cooling::BossTime, 61);
  Ask(Cooling::ThievesTime, 601);  // its box waits behind the first
  first.OnSureButton();
  EXPECT_TRUE(StepUntil([&] { return !window->heard.empty(); }));
  EXPECT_EQ(window->heard, "boss 20");
  EXPECT_EQ(UserData::Info()->Cash(), cash - 20);

  server.Next(sample::Fault::Failure3);
  UISystem::FindMessageBox<AgreeCancelRechargeBox>()->OnSureButton();
  EXPECT_TRUE(StepUntil([&] { return window->heard == "thieves failed"; }));
  EXPECT_EQ(UserData::Info()->Cash(), cash - 20);
}

TEST_F(BuyTime, AWaitThatEndsBehindItsQuestionCostsNothing) {
  const std::int64_t cash = UserData::Info()->Cash();
  auto& box = Ask(Cooling::BossTime, 61);
  Sleep(61);
  box.OnSureButton();
  // The answer counts as a success but carries no Cash, hence nothing after the name.
  EXPECT_TRUE(StepUntil([&] { return window->heard == "boss "; })) << window->heard;
  EXPECT_EQ(UserData::Info()->Cash(), cash);
  EXPECT_TRUE(server.Requests("boss.php?do=BuyTime").empty());
}

TEST_F(BuyTime, LeavesOtherPricesToTheServer) {
  const std::int64_t cash = UserData::Info()->Cash();
  server.SetAnswer("arena.php?do=BuyFreeTime", R"({"data": {"Cash": 7}})");
  server.SetAnswer("arena.php?do=BuyTime", R"({"data": {"Cash": 2}})");
  // By the started minute 60 seconds would cost 5 and 1; the server takes 7 and 2, together 9.
  for (auto [wait, told] : {std::pair{Cooling::FreeBattle, "free 7"}, {Cooling::RankBattle, "rank 2"}}) {
    Ask(wait, 60).OnSureButton();
    EXPECT_TRUE(StepUntil([&] { return window->heard == told; })) << window->heard;
    StepFor(0.2);
  }
  EXPECT_EQ(UserData::Info()->Cash(), cash - 9);
}

TEST_F(BuyTime, ConsolesAskInABoxWithOneButton) {
  client.bConsole = true;
  UserData::RequestBuyTime(Cooling::RankBattle, Time::Real() + 59);
  client.bConsole = false;  // the sample game does not know consoles
  EXPECT_EQ(CloseBox(), "End the wait? Price in diamonds: 1");
  EXPECT_TRUE(StepUntil([&] { return window->heard == "rank 0"; })) << window->heard;
}

}  // namespace
