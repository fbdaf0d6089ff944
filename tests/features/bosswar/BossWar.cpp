/*
 * Plays the boss window against the sample server, by hand and automatically, after one table test
 * of the award lists. Dawdle leaves a fight open until a test pushes its end through the chat or
 * changes the status answer. The tests mostly count requests: a fight's result is to be fetched
 * once, and where it is not shown, several expect the profile to be loaded again instead. Answers
 * and faults have to be set before the request they are meant for.
 */
#include "features/bosswar/BossWar.h"

#include "Tour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/bosswar/BossAwards.h"
#include "sample/Chat.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

namespace {

TEST(BossWarAwards, EveryFormOfAListGivesItsLines) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"RankAwards": [{"StartRank": "1", "Awards": [{}, {}]}, {"StartRank": "4", "AwardType": 1}, {"StartRank": "9"}]})",
       "0:1 0:1 0:4 "},
      {R"({"WinAward": {"Awards": [{}, {}]}})", "1: 1: "},
      {R"({"WinAward": [{"AwardType": 1}, {"AwardType": 3, "StartRank": "2"}]})", "1: 1:2 "},
      {R"({"HonorAwards": [{"EndHonor": 100, "Awards": [{}, {}]}, {"EndHonor": 300, "AwardType": 1}, {"EndHonor": 0, "AwardType": 1}]})",
       "2:0-100 2:0-100 2:101-300 2:301-more "},
      {R"({"HonorAwards": {"first": {"AwardType": 1}}, "WinAward": 7})", ""}};
  // An entry gives one line for each of its Awards, or a single one for an AwardType, and none
  // without either. Honour ranges start one past the previous end, so 100 is followed by 101, and
  // an end of 0 leaves the range open. Values of an unexpected form give no lines.
  for (const auto& [boss, wanted] : cases) {
    std::string lines;
    for (const auto& line : bosswar::AwardLines(Json::Parse(boss), "more"))
      lines += fmt::format("{}:{} ", static_cast<int>(line.type), line.range);
    EXPECT_EQ(lines, wanted) << boss;
  }
}

class BossWarTour : public HubTour {
 protected:
  static constexpr const char *kFight = "boss.php?do=Fight", *kStatus = "boss.php?do=GetStatus",
                              *kData = "boss.php?do=GetFightData", *kBuy = "boss.php?do=BuyTime";
  static void Enter() {
    TapEvent(Common::FillByKey("hub_devil"));
    ExpectTop("BossWar");
    Settle();
  }
  static void EnterAuto() {
    Enter();
    // Without a month card the button only brings up a message. The date is written into the
    // profile already loaded, so it must follow Enter and precede the tap.
    Json(UserData::Info()->OriginalData()).set("OnCard", "2099-01-01 00:00:00");
    Tap("auto");
    ExpectTop("AutoBossInterface");
  }
  static BossWar& Window() { return *UISystem::FindWindow<BossWar>(); }

  // Fights are accepted, and neither the chat nor the status says that they are over.
  void Dawdle(int coolDown = 0) {
    server.SetAnswer(kFight, fmt::format(R"({{"data": {{"CanFightTime": {}}}}})", coolDown));
    server.SetAnswer(kStatus, R"({"data": {"Status": 1}})");
    server.SetAnswer(kData, R"({"data": {"Win": 2, "ExtData": {"Award": {"Coins": 7}}}})");
  }
  void Push(int frame, int type, const std::string& content) {
    server.chat().Tell(sample::Frame(frame).Number(type).Text("").Text("").Text("chat_world").Text(content));
    StepFor(0.5);
  }
  void PushFightEnd() { Push(113, 100, "boss"); }
};

TEST_F(BossWarTour, AFightByHand) {
  Enter();
  StepFor(1);
  Shoot("boss");
  const std::int64_t coins = UserData::Info()->Coins(), cash = UserData::Info()->Cash();
  Tap("fight");
  PlayBattle("boss-result");
  const std::int64_t honour = Json(*Window().m_labelMyHonor->text).integer();
  EXPECT_GT(honour, 0);
  EXPECT_EQ(UserData::Info()->Coins(), coins + 5 * honour);
  // Longer than the pause between two status questions, so a poll that outlived the battle would
  // fetch the result again.
  StepFor(11);
  EXPECT_EQ(Asked(kData), 1);

  Tap("fight");
  Read("Your cards are still resting.");
  Back();
  Tap("buyTime");
  Tap("sure");
  EXPECT_EQ(UserData::Info()->Cash(), cash - 10);
  EXPECT_EQ(Window().m_TimeCount->NowTime(), 0);

  Tap("breach");
  Tap("upgrade");
  Read("Level up for 8000 coins and 20 diamonds?");
  Tap("sure");
  Read("70000");
  EXPECT_EQ(UserData::Info()->Cash(), cash - 30);
  Shoot("boss-level");
  Back();
  Tap("rules");
  Shoot("boss-rules");
  Back();
  for (const char* card : {"boss", "weak"}) {
    Tap(card);
    ExpectTop("CardRuneDetailsWindowPrefab");
    Back();
  }
  for (const char* button : {"decks", "store"}) {
    Tap(button);
    Settle();
    EXPECT_FALSE(Window().isTopWindow()) << button;
    Back();
    ExpectTop("BossWar");
    Settle();
  }
  Tap("auto");
  Read("This takes a month card.");
  Back();

  Tap("ranking");
  Tap("mine");
  Read(UserData::Info()->NickName());
  EXPECT_NE(Sent("boss.php?do=GetRanks")["StartRank"], "1");
  Shoot("boss-ranks");
  Tap("awards");
  Read("For beating the boss");
  Settle();
  Shoot("boss-awards");
}

TEST_F(BossWarTour, AnOfferIsGoodForOneLevel) {
  Enter();
  Tap("breach");
  Tap("upgrade");
  // Holds back the answer to the next BreakLevel until Release, so the old price is spent while
  // the new one, twice as high, is still unknown.
  server.Next(sample::Fault::Late, "boss.php?do=BreakLevel");
  Tap("sure");
  Settle();
  Tap("upgrade");
  EXPECT_FALSE(UISystem::TopMessageBox()) << "its price is not known yet";
  server.Release();
  StepFor(0.2);
  Tap("upgrade");
  Read("Level up for 16000 coins and 40 diamonds?");
}

TEST_F(BossWarTour, TheWaitEndsAfterSixQuestions) {
  Dawdle();
  Enter();
  Tap("fight");
  StepFor(55);
  // Questions come roughly every ten seconds: five are out after 55 seconds, and after the sixth
  // the client gives up and frees the screen. An end told later must not fetch a result.
  EXPECT_EQ(Asked(kStatus), 5);
  EXPECT_TRUE(UISystem::inLoading());
  StepFor(20);
  EXPECT_EQ(Asked(kStatus), 6);
  EXPECT_FALSE(UISystem::inLoading());
  PushFightEnd();
  EXPECT_EQ(Asked(kData), 0);
}

TEST_F(BossWarTour, AFightThatEndsUnexpectedlyIsShownWhenItsWindowIsSeen) {
  Dawdle();
  Enter();
  FailNext(kStatus);
  Tap("fight");
  Read(kRefusal);
  Back();
  Settle();
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
  Settle();
  // The end comes while another window covers the boss. That window must stay on top, and the
  // result waits until Back uncovers the boss again.
  PushFightEnd();
  StepFor(1);
  EXPECT_TRUE(UISystem::InWindow("CardGroup"));
  Back();
  StepUntil([&] { return Asked(kData) == 1; });
}

TEST_F(BossWarTour, AStatusThatIsLateOpensNoSecondBattle) {
  Enter();
  Tap("fight");
  PlayBattle();
  server.SetAnswer(kFight, R"({"data": {"CanFightTime": 0}})");
  server.Next(sample::Fault::Late, kStatus);
  const int polls = Asked(kStatus);
  Tap("fight");
  StepUntil([&] { return Asked(kStatus) > polls; });
  PushFightEnd();
  PlayBattle();
  // The held status answer arrives after the chat has already opened the battle. Two results in
  // all, one for each fight, show that it started nothing.
  server.Release();
  StepFor(11);
  EXPECT_EQ(Asked(kData), 2);
}

TEST_F(BossWarTour, OnlyNumbersChangeHisHp) {
  Enter();
  // Half of 60000 makes the bar 250 wide, and the other texts must leave the first value standing.
  // The 0 pushed below is a number too, and ends the boss.
  for (const char* text : {"30000", "soon", "-5", ""}) {
    Push(112, 104, text);
    EXPECT_EQ(*Window().m_labelHP->text, "30000/60000") << text;
    EXPECT_EQ(Window().m_haemalTrans->size().x, 250);
  }
  EXPECT_TRUE(UserData::Info()->Boss());
  Read("Flees in");
  Push(112, 104, "0");
  EXPECT_FALSE(UserData::Info()->Boss());
  EXPECT_FALSE(Seen("Flees in"));
}

TEST_F(BossWarTour, AStrangeBossShowsWhatFits) {
  server.SetAnswer("boss.php?do=GetBoss",
                   R"({"data": {"Boss": {"BossHp": 0, "BossCurrentHp": 5, "FeebleCardId": ["777", "12"]}}})");
  Enter();
  // A full health of 0 allows no fraction, so the bar is hidden rather than sized.
  EXPECT_FALSE(Window().m_haemalTrans->object().shown());
  EXPECT_EQ(Window().object().AllBelow<FeebleCard>(true).size(), 1u);
  EXPECT_TRUE(UserData::Info()->Boss());
}

TEST_F(BossWarTour, AutomaticFightsBuyEachWaitAndStopAtARefusal) {
  EnterAuto();
  const std::int64_t cash = UserData::Info()->Cash();
  Read("Nothing here yet.");
  Shoot("boss-auto-idle");
  Tap("m_pobjAutoClearCD");
  Tap("m_pobjStartAttack");
  StepUntil([&] { return Asked(kData) == 4; });
  StepFor(1);
  Shoot("boss-auto");
  // Four fights have three waits between them, each bought for 10. The fourth purchase is refused,
  // which must end the chain; the long step below shows that no fifth fight follows.
  EXPECT_EQ(Asked(kBuy), 3);
  EXPECT_EQ(UserData::Info()->Cash(), cash - 30);
  FailNext(kBuy);
  Read(kRefusal);
  Back();
  StepFor(70);
  EXPECT_TRUE(Seen("m_pobjContinue"));
  EXPECT_EQ(Asked(kFight), 4);
}

TEST_F(BossWarTour, AutomaticFightsSitOutAWaitThatIsNotToBeBought) {
  Dawdle(30);
  server.SetAnswer(kStatus, R"({"data": {"Status": 2}})");
  EnterAuto();
  Tap("m_pobjStartAttack");
  // The wait is 30 seconds and buying is not switched on: one fight after 28 seconds, the next by
  // 33.
  StepFor(28);
  EXPECT_EQ(Asked(kFight), 1);
  StepFor(5);
  EXPECT_EQ(Asked(kFight), 2);
  EXPECT_EQ(Asked(kBuy), 0);
}

TEST_F(BossWarTour, PausingAndStartingMakesNoSecondChain) {
  const auto fidget = [] {
    for (const char* button : {"m_pobjPause", "m_pobjContinue", "m_pobjPause", "m_pobjContinue"}) Tap(button);
  };
  // With 600 seconds to wait, the second fight can only come from a purchase, and an extra chain
  // would show as an extra request.
  Dawdle(600);
  EnterAuto();
  const int asked = Asked("user.php?do=GetUserinfo");
  Tap("m_pobjAutoClearCD");
  Tap("m_pobjStartAttack");
  fidget();  // while the fight is computed
  EXPECT_EQ(Asked(kFight) + Asked(kBuy), 1);

  server.Next(sample::Fault::Late, kBuy);
  // A repeated end must not fetch the result or the profile twice.
  PushFightEnd();
  PushFightEnd();
  EXPECT_EQ(Asked(kData), 1);
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), asked + 1);  // it is in the profile
  StepUntil([&] { return Asked(kBuy) > 0; });
  fidget();  // while the purchase is
  server.Release();
  StepFor(20);
  EXPECT_EQ(Asked(kBuy), 1);
  EXPECT_EQ(Asked(kFight), 2);
}

TEST_F(BossWarTour, AnAutomaticFightThatIsLeftIsInTheProfileOnceItIsOver) {
  Dawdle();
  EnterAuto();
  Tap("m_pobjStartAttack");
  StepFor(4);
  Back();
  ExpectTop("BossWar");
  StepFor(10);
  // Counted while the fight is still open, so that the one load afterwards can be put down to its
  // end.
  const int asked = Asked("user.php?do=GetUserinfo");
  server.SetAnswer(kStatus, R"({"data": {"Status": 2}})");
  StepFor(10);
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), asked + 1);
  EXPECT_EQ(Asked(kData), 0);
}

TEST_F(BossWarTour, SoIsOneThatIsLeftOnItsWayToTheServer) {
  Dawdle();
  EnterAuto();
  server.Next(sample::Fault::Late, kFight);
  Tap("m_pobjStartAttack");
  Back();
  ExpectTop("BossWar");
  server.Release();
  StepFor(4);
  const int asked = Asked("user.php?do=GetUserinfo");
  server.SetAnswer(kStatus, R"({"data": {"Status": 2}})");
  StepFor(10);
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), asked + 1);
}

TEST_F(BossWarTour, SoIsAFightWhoseAnswerIsLost) {
  for (const bool automatic : {false, true}) {
    Dawdle();
    automatic ? EnterAuto() : Enter();
    ExpectLogged("transfer closed");
    // The connection drops on the answer, so the client cannot know whether the fight began and
    // has to ask for the status.
    server.Next(sample::Fault::HangUp, kFight);
    Tap(automatic ? "m_pobjStartAttack" : "fight");
    Settle();
    Back();  // what tells of it
    ExpectTop("BossWar");
    const int asked = Asked("user.php?do=GetUserinfo");
    server.SetAnswer(kStatus, R"({"data": {"Status": 2}})");
    StepFor(10);
    EXPECT_EQ(Asked("user.php?do=GetUserinfo"), asked + 1);
    Back();
  }
}

TEST_F(BossWarTour, SoIsAFightWhoseResultIsRefused) {
  Enter();
  const int asked = Asked("user.php?do=GetUserinfo");
  FailNext(kData);
  Tap("fight");
  Read(kRefusal);
  StepFor(1);
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), asked + 1);
}

TEST_F(BossWarTour, SoIsAFightWhoseEndNobodyTells) {
  Dawdle();
  Enter();
  for (const bool refused : {false, true}) {
    const int asked = Asked("user.php?do=GetUserinfo");
    if (refused) FailNext(kStatus);
    Tap("fight");
    // A refused question settles it within 11 seconds; otherwise the client has to run through all
    // six, which fits into 70.
    StepFor(refused ? 11 : 70);
    EXPECT_EQ(Asked("user.php?do=GetUserinfo"), asked + 1) << refused;
  }
}

TEST_F(BossWarTour, AutomaticFightsGoOnAfterOneWithoutAResult) {
  Dawdle();
  // This status ends the fight without a result: the message appears, the next fight starts
  // without a tap, and not even a pushed end may fetch one.
  server.SetAnswer(kStatus, R"({"data": {"Status": 0}})");
  EnterAuto();
  Tap("m_pobjStartAttack");
  Read("The server has no result of this fight.");
  StepUntil([&] { return Asked(kFight) == 2; }, 10);
  StepFor(1);
  PushFightEnd();
  EXPECT_EQ(Asked(kData), 0);
}

}  // namespace
