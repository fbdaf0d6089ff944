/*
 * Checks how a fight runs as a task and how its gains reach the player's profile. The first test
 * follows a fight from the request to the result it returns. The other two need no window: they
 * hand results straight to battle::BookStage and battle::BookAward, then read UserData and the
 * queue of BonusShow, where bonuses wait until Show is called.
 */
#include "battle/BattleTest.h"
#include "data/player/UserCards.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {
using BattleCalls = BattleTest;

TEST_F(BattleCalls, AFightEndsWhenItsWindowCloses) {
  Serve("arena.php?do=RankFight", Answer(R"({"Win": 1, "ExtData": {"Award": {"Coins": 5}}})"));
  const auto fight = battle::Fight(&BattleGroundBase::StartRankBattle, "12");
  // While the first fight is on, a second call neither runs nor ends and sends no request, so a
  // double press does not start another battle.
  const auto secondPress = battle::Fight(&BattleGroundBase::StartRankBattle, "12");
  ASSERT_TRUE(AwaitResult());
  EXPECT_TRUE(fight.running());

  UISystem::FindWindow<BattleGroundBase>()->OnClose();
  ASSERT_TRUE(fight.done());
  const auto [won, result] = fight.result();
  EXPECT_TRUE(won);
  // The result is what the answer had under ExtData, not the whole answer.
  EXPECT_EQ(result["Award"]["Coins"], 5);
  StepFor(1);
  EXPECT_FALSE(secondPress.running() || secondPress.done());
  EXPECT_EQ(server.Requests("arena.php?do=RankFight").size(), 1u);
}

TEST_F(BattleCalls, AResultIsBookedByItsKind) {
  // Each kind has its own members for what it gives; some results have those of the other, too.
  const std::string both =
      R"({"Exp": "150", "PrevExp": 120, "NextExp": 300, "UserLevel": 11, "Bonus": ["Coins_30", "Exp_9"],
      "FirstBonusWin": ["Coins_20"], "addBonus": "",
      "User": {"Exp": 90, "PrevExp": 10, "NextExp": "max", "Level": 10}, "Award": {"Coins": "7"}})";
  // Gives BookAward the signature of BookStage, so that both fit one table; the levelUp of its
  // rows is therefore false.
  const auto bookAward = [](const Json& result, int energy) {
    battle::BookAward(result, energy);
    return false;
  };
  const auto asked = [&] { return server.Requests("user.php?do=GetUserinfo").size(); };
  const std::size_t before = asked();
  struct Case {
    bool (*book)(const Json& result, int energy);
    std::string result;
    int energy;
    const char* profile;  // experience, its bounds, coins, energy
    bool levelUp;
  };
  // In the first row coins go from 1000 by 30 and 20 to 1050 and energy from 5 by 3 to 2, while
  // Exp_9 adds nothing to the 150 that is already a total. In the second, taking 9 energy from 5
  // stops at 0.
  for (auto [book, result, energy, profile, levelUp] : {
           Case{battle::BookStage, both, 3, "150 120 300 1050 2", true},
           Case{bookAward, both, 9, "90 10 0 1007 0", false},
           Case{bookAward, R"({"User": {"Level": 11}})", 0, "50 10 100 1000 5", false},
           Case{battle::BookStage, R"({"Exp": "?", "PrevExp": 1, "Bonus": ["Coins", null]})", 0,
                "50 10 100 1000 5", false},
           Case{battle::BookStage, "null", 3, "50 10 100 1000 5", false},  // no battle, no cost
       }) {
    // Puts back the same profile for each row, as the row before may have changed it.
    UserData::Instance().OnAckUserinfo(Json::Parse(
        R"({"Uid": "1001", "Level": 10, "Exp": 50, "PrevExp": 10, "NextExp": 100, "Coins": 1000, "Energy": 5})"));
    EXPECT_EQ(book(Json::Parse(result), energy), levelUp) << result;
    const UserInfo& my = *UserData::Info();
    EXPECT_EQ(fmt::format("{} {} {} {} {}", my.Exp(), my.PrevExp(), my.NextExp(), my.Coins(), my.Energy()),
              profile);
    EXPECT_EQ(BonusShow::GetCount(), 0) << result;
  }
  Step();
  EXPECT_EQ(asked(), before + 1) << "what a new level brings; the campaign asks in its own time";
}

TEST_F(BattleCalls, OtherBonusesWaitToBeShown) {
  server.SetAnswer("card.php?do=GetUserCards", R"({"data": {"Cards": []}})");
  ASSERT_TRUE(Wait(UserData::RequestUserCards()));
  const auto cash = UserData::Info()->Cash();
  battle::BookStage(Json::Parse(R"({"Bonus": ["Coins_1", "Card_1"], "addBonus": ["Cash_5"]})"), 0);
  EXPECT_EQ(UserData::Info()->Cash(), cash + 5);
  // Three bonuses, yet two wait: coins are booked without being shown. The cards were made empty
  // above, so the highest star can only come from Card_1.
  EXPECT_EQ(BonusShow::GetCount(), 2);
  EXPECT_EQ(UserData::Cards()->MaxStar(), CardDataBase::Instance().GetCardForID("1")->Star());
  BonusShow::Show();
  // Clicks the front message away until the show is over; the check before the click allows for
  // moments when the queue is empty or its front has gone.
  EXPECT_TRUE(StepUntil([] {
    if (!BonusShow::m_queueMsg.empty() && BonusShow::m_queueMsg.front())
      BonusShow::m_queueMsg.front()->OnClick();
    return !BonusShow::isShowing;
  }));
}

}  // namespace
