/*
 * Walks through the season's windows as a player does, tapping buttons by name and reading texts
 * off the screen, while the server's answers can be refused, held back or cut off. Visit and Leave
 * go into a window and out of it, and both check what is in front afterwards, so a test reads as a
 * path. At the end of a step the tests look at the last request sent, the number of requests, or
 * the shared season data, which has to survive failed answers.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/xeno/Offers.h"
#include "features/xeno/bless/XenoFrontSetBlessWindow.h"
#include "features/xeno/standings/XenoFrontBattleResult.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/CommonReward.h"

namespace {

constexpr const char *kMain = "UIXenoFrontWindow", *kBless = "UIXenoFrontSetBlessWindow",
                     *kDetail = "UIXenoFrontBattleDetail";
constexpr const char *kSeason = "/xeno/api/getXenofront", *kBlessings = "/xeno/api/roleBlessModInfo",
                     *kSave = "/xeno/api/roleBlessModSave", *kMatch = "/xeno/api/roleMatchedInfo";

class XenoTour : public HubTour {
 protected:
  static UserXenoFrontData& Known() { return UserXenoFrontData::Instance(); }
  // The caller's line is passed on, so that a failure points to the step in the test and not to
  // this helper.
  static void Visit(std::string_view button, std::string_view window, std::string_view picture = {},
                    Line line = Line::current()) {
    Tap(button, line);
    ExpectTop(window, line);
    Settle(line);
    if (!picture.empty()) Shoot(picture);
  }
  // Back closes whatever lies on top, a message box as well as a window, so the argument names
  // what has to be in front after that.
  static void Leave(std::string_view to = kMain, Line line = Line::current()) {
    Back();
    ExpectTop(to, line);
    StepFor(0.5);
    Settle(line);
  }
  static void OpenFront() { TapEvent("Far Front"); }
  static void Enter() {
    OpenFront();
    Read("Defence: 120 points, rank 21");
    Visit("receive", kMain);
  }
  static void Upload() {
    Visit("defence", "UIXenoFrontReplaceSquad");
    Tap("upload");
    Visit("sure", kMain);
  }
  static void Choose(std::string_view blessing, std::string_view button = "m_equipBtn") {
    Tap(blessing);
    Tap(button);
  }
};

TEST_F(XenoTour, ASquadIsUploadedFightsAndIsAwarded) {
  Enter();
  Shoot("xeno-main");
  Tap("Long Echo");
  ExpectTop("EntryDetailsPopup");
  Back();
  Tap("match");
  Read("Upload a squad");
  Shoot("xeno-no-defence");
  Tap("OK");
  Visit("defence", "UIXenoFrontReplaceSquad", "xeno-defence");
  Tap("upload");
  // The refusal leaves the confirmation open: after its box is closed, the same button can be
  // pressed again and then succeeds.
  FailNext("/xeno/api/roleDefCardSave");
  Tap("sure");
  Read(kRefusal);
  Back();
  Visit("sure", kMain);

  Visit("match", kDetail, "xeno-opponent");
  EXPECT_FALSE(Seen("practise"));
  Tap("Guiding Star");
  ExpectTop("EntryDetailsPopup");
  Back();
  Tap("fight");
  // The outcome of the battle is not fixed, so the expected change of score is chosen by what the
  // battle returned.
  const bool won = PlayBattle("xeno-battle");
  ExpectTop("UIXenoFrontBattleResult");
  Read(won ? "+30" : "-10");
  StepFor(2);
  Shoot("xeno-result");
  Visit("close", kMain);
  Read("today: 9");

  Visit("daily", "UIXenoFrontAwardPage", "xeno-daily");
  const auto coins = UserData::Info()->Coins();
  Visit("claim", "SeasonReceiveAward");
  EXPECT_EQ(Sent("/xeno/api/daliyawardget")["fight_times"], "1");
  EXPECT_GE(UserData::Info()->Coins(), coins + 2000);
  Back();
  // The button has to be gone after the claim, so that the same award cannot be asked for twice.
  EXPECT_FALSE(Seen("claim"));
  Leave();
  Visit("total", "UIXenoFrontAwardPage", "xeno-total");
  Visit("claim", "SeasonReceiveAward");
  EXPECT_EQ(Sent("/xeno/api/seasonawardget")["award_id"], "1");
  Back();
  Leave();

  Visit("records", "UIXenoFrontPlaybackWindow", "xeno-records");
  Visit("Squad", kDetail);
  EXPECT_FALSE(Seen("fight") || Seen("equipment"));
  Leave("UIXenoFrontPlaybackWindow");
  Tap("Replay");
  PlayBattle();
  // The records open on the side of the defence. Switching to the attack has to change the type
  // sent, even for a replay that is refused.
  EXPECT_EQ(Sent("/xeno/api/getBattleRecordById")["battle_type"], "Def");
  Tap("attack");
  FailNext("/xeno/api/getBattleRecordById");
  Tap("Replay");
  Read(kRefusal);
  Back();
  EXPECT_EQ(Sent("/xeno/api/getBattleRecordById")["battle_type"], "Atk");
  Leave();
}

TEST_F(XenoTour, PracticeEndsAtTheSquadAndRanksHaveTheirAwards) {
  Enter();
  Upload();
  Visit("practice", kDetail);
  Tap("practise");
  PlayBattle();
  ExpectTop(kDetail);
  Visit("equipment", "HeroEquip");
  Leave(kDetail);
  Leave();
  // Practice does not use up a challenge: ten are left, while the real match in the test above
  // left nine.
  Read("today: 10");

  FailNext("/xeno/api/getRank");
  Tap("ranks");
  Read(kRefusal);
  Back();
  Visit("ranks", "UIXenoFrontRankWindow", "xeno-ranks");
  Tap("defence");
  Visit("awards", "UIXenoFrontRankingAward", "xeno-rank-awards");
  EXPECT_EQ(Sent("/xeno/api/getRankAward")["rank_type"], "3");
  Read(fmt::format("My rank: {}", Known().xenoFrontRankDate.My(2).RankDef()));
}

TEST_F(XenoTour, BothEditorsCloseOnlyWhenTheirSaveHasSucceeded) {
  const char* const save = "xenofront.php?do=SetXenoFrontCardGroup";
  Enter();
  int saves = 0;
  // Each editor saves twice, first refused and then answered late. After the refusal, Leave closes
  // only the box and finds the editor still open. The running total is 2 after the first editor
  // and 4 after the second.
  for (auto [button, editor] : {std::pair{"squad", "CardsRunesSet"}, {"contracts", "ContractSet"}}) {
    Visit(button, editor);
    FailNext(save);
    Tap("save");
    Read(kRefusal);
    Leave(editor);
    server.Next(sample::Fault::Late, save);
    Tap("save");
    // The answer is still held back here, so the main window must not be in front yet.
    EXPECT_FALSE(UISystem::FindWindow<XenoFrontWindow>()->isTopWindow());
    server.Release();
    ExpectTop(kMain);
    Settle();
    EXPECT_EQ(Asked(save), saves += 2);
    EXPECT_EQ(Sent(save)["Cards"], "50001_50002_50003_50004_50005_50006_50007_50008_49001");
    EXPECT_EQ(Sent(save)["Runes"], "60001_60002_60003");
  }
}

TEST_F(XenoTour, ASquadIsUploadedAlsoWhenThereWasNoneBefore) {
  Enter();
  // No squad can arrive as null, as an empty list or as an answer without data. The last of these
  // answers stays set for the upload after the loop, which therefore starts from nothing.
  for (const char* none : {R"({"data": null})", R"({"data": []})", "{}"}) {
    server.SetAnswer("/xeno/api/roleDefCardGroupAll", none);
    Visit("defence", "UIXenoFrontReplaceSquad");
    Read("Nothing here yet");
    Leave();
  }
  Upload();
}

TEST_F(XenoTour, ASquadShowsItsEquipmentSkillsAndContracts) {
  // Joins the condition of each visible cell in order, with a dash for a cell that has none, so
  // that a whole squad fits in one string.
  const auto contracts = [] {
    std::string conditions;
    for (CommonReward* cell : UISystem::TopWindow()->object().AllBelow<CommonReward>(true))
      conditions += cell->cndSkill.empty() ? "-" : cell->cndSkill;
    return conditions;
  };
  Enter();
  Visit("records", "UIXenoFrontPlaybackWindow");
  Read("Nothing here yet");
  Leave();
  Visit("defence", "UIXenoFrontReplaceSquad");
  // Eight cells without a condition, then a ninth with 109.
  EXPECT_EQ(contracts(), "--------109");
  EXPECT_FALSE(Seen("Nothing here yet"));
  Tap("before");
  Read("Nothing here yet");
  Leave();
  Upload();

  server.SetAnswer(kMatch, R"({"data": {"result": {"match_status": 4}, "def_blessMod": ["7101", "99"],
    "role_desk": {"Nickname": "Armed", "HeroSpells": ["101", "102", "0"],
    "Cards": [{"CardId": 12, "ContractCondition": 109}],
    "Contracts": [{"CardId": 10001, "ContractCondition": 0}, {"CardId": 10002, "ContractCondition": 117}]}}})");
  Visit("match", kDetail, "xeno-armed");
  // Reads as a dash, 20000 and 117. Card 12 shows no condition although its entry carries 109, and
  // the contract whose condition is 0 appears as 20000.
  EXPECT_EQ(contracts(), "-20000117");  // a condition of 0 is a contract, too
  Tap("Warm Soup");
  ExpectTop("EntryDetailsPopup");
  Read("Warm Soup");
  Back();
  Tap("rules");
  Read("the other side's squad");
}

TEST_F(XenoTour, AClaimIsBookedWhenItsPageHasGone) {
  Enter();
  const auto coins = UserData::Info()->Coins();
  Visit("total", "UIXenoFrontAwardPage");
  // Holds the answer to the claim until the page has been closed, so it arrives when that page can
  // no longer take it.
  server.Next(sample::Fault::Late, "/xeno/api/seasonawardget");
  Tap("claim");
  UISystem::Backward(UISystem::TopWindow());
  StepFor(1);
  server.Release();
  StepUntil([&] { return UserData::Info()->Coins() == coins + 3000; });
}

TEST_F(XenoTour, ASettlementWhoseAnswerIsLostIsInTheProfile) {
  const auto stones = UserData::Info()->InoriStone();
  OpenFront();
  // The connection is cut instead of an answer, so the client is never told of the 50 stones. They
  // can only show up by way of the profile.
  server.Next(sample::Fault::HangUp, "/xeno/api/settlement");
  Tap("receive");
  Settle();
  EXPECT_EQ(UserData::Info()->InoriStone(), stones + 50);
}

TEST_F(XenoTour, BlessingsAreBoughtChosenAndOrdered) {
  Enter();
  Visit("blessings", kBless, "xeno-blessings");
  Choose("Guiding Star");  // still locked
  Shoot("xeno-blessing-locked");
  Back();
  Read("1/5");

  EXPECT_EQ(UserData::Info()->InoriStone(), 92);  // 50 came with the settlement
  Tap("buy");
  Read("Spend 20 Inori stones on the 250 experience");
  Shoot("xeno-buy");
  FailNext("/xeno/api/buyExp");
  Tap("sure");
  Read(kRefusal);
  Back();
  Tap("buy");
  Tap("sure");
  Read("1/8");
  // 92 - 20 = 72: of the two attempts only the successful one is charged. The new level also
  // raises the capacity from 5 to 8.
  EXPECT_EQ(UserData::Info()->InoriStone(), 72);
  Choose("Guiding Star");
  Choose("Dry Socks");
  Choose("Packed Lunch");
  // Slots are counted from 0, so this takes out Dry Socks, the third, and leaves a gap between
  // Guiding Star and Packed Lunch.
  Choose("slots/2", "unload");
  Read("6/8");
  // Slots lie 176 apart, so 528 is three slots on. The first and the fourth change places, then
  // the second moves into the gap. The order is now Packed Lunch, a gap, Guiding Star and 7101,
  // and the gap is left out when it is saved.
  Drag({-440, -258}, {528, 0}, 0.4);  // onto the fourth
  StepFor(0.5);
  Drag({-264, -258}, {176, 0}, 0.4);  // onto the empty one
  StepFor(0.5);
  Shoot("xeno-blessings-chosen");
  Leave();  // by the back key
  EXPECT_EQ(Sent(kSave)["role_choosed_mods"], "[7102,7201,7101]");

  Visit("blessings", kBless);
  Read("6/8");
  // Unlike the editors, this window closes even though its save was refused; only the message has
  // to be dismissed.
  FailNext(kSave);
  Tap("close");
  Read(kRefusal);
  Leave();
}

TEST_F(XenoTour, WhatIsArrangedOutlastsAPurchaseWhoseAnswerIsLost) {
  Enter();
  Visit("blessings", kBless);
  Choose("Dry Socks");
  // Keeps the cost as shown before the purchase. Afterwards the same cost has to stand beside the
  // new capacity of 8, so the purchase took effect and the unsaved arrangement was not replaced by
  // the server's.
  const std::string arranged = *UISystem::FindWindow<XenoFrontSetBlessWindow>()->m_costNum->text;
  server.Next(sample::Fault::HangUp, "/xeno/api/buyExp");
  Tap("buy");
  Tap("sure");
  Settle();
  Back();  // what tells of it
  Read(Text::Split(arranged, "/")[0] + "/8");
  Leave();
  EXPECT_EQ(Sent(kSave)["role_choosed_mods"], "[7101,7103]");
}

TEST_F(XenoTour, AnOldChoiceOfBlessingsIsShownButNeverSaved) {
  Enter();
  Visit("blessings", kBless);
  Choose("Dry Socks");
  Leave();
  // An earlier answer is still known, so the window opens with it, marked as out of date.
  // Equipping is then hidden and leaving saves nothing: the one save counted below belongs to the
  // first visit.
  FailNext(kBlessings);
  Tap("blessings");
  Read(kRefusal);
  Back();
  ExpectTop(kBless);
  Shoot("xeno-blessings-old");
  Read("out of date");
  Tap("Packed Lunch");
  EXPECT_FALSE(Seen("m_equipBtn"));
  Back();
  Leave();
  EXPECT_EQ(Asked(kSave), 1);
}

TEST_F(XenoTour, WithoutAnyBlessingsTheirWindowStaysShut) {
  // Here the blessings have failed from the start, so there is no older answer to fall back on and
  // the window must not open at all.
  for (int look = 0; look < 2; ++look) FailNext(kBlessings);
  Enter();
  FailNext(kBlessings);
  Tap("blessings");
  Read(kRefusal);
  Leave();
  EXPECT_EQ(Asked(kSave), 0);
}

TEST_F(XenoTour, TheNextPlayerInheritsNothing) {
  Enter();
  // Makes sure there was something to forget, as the check after the session's end would otherwise
  // prove nothing.
  ASSERT_TRUE(Known().userBlessInfo);
  Session::End();
  EXPECT_FALSE(Known().userBlessInfo || Known().xenoFrontInfo);
}

TEST_F(XenoTour, MatchesThatDoNotComeAbout) {
  Enter();
  Upload();
  const auto answers = [](int status) {
    return fmt::format(
        R"({{"data": {{"result": {{"match_status": {}}}, "role_desk": {{"Nickname": "Six"}}}}}})", status);
  };
  // Each status is met twice, first when an opponent is looked for and then when the fight is
  // started. The season is fetched again after the message has been closed.
  for (auto [status, text] :
       {std::pair{2, "has run out"}, {3, "has changed"}, {6, "could not be fought"}, {7, "could not be"}}) {
    SCOPED_TRACE(status);
    server.SetAnswer(kMatch, answers(status));
    Tap("match");
    Read(text);
    const int refreshes = Asked(kSeason);
    Visit("OK", kMain);
    EXPECT_EQ(Asked(kSeason), refreshes + 1);

    // Status 1 supplies an opponent, so the refusal can come at the start of the fight instead.
    server.SetAnswer(kMatch, answers(1));
    Visit("match", kDetail);
    server.SetAnswer("/xeno/api/battle", answers(status));
    Visit("fight", kMain);  // this opponent is no longer to be had
    Read(text);
    Visit("OK", kMain);
  }
  // The first answer lacks the opponent and the second the result. Neither may replace the match
  // already known, whose opponent is still Six.
  for (const char* unreadable : {R"({"result": {"match_status": 1}})", R"({"role_desk": {}})"}) {
    server.SetAnswer(kMatch, fmt::format(R"({{"data": {}}})", unreadable));
    Tap("match");
    Read("is being looked up");
    Back();
    ExpectTop(kMain);
    EXPECT_EQ(Known().roleMatchInfo.Desk().Nickname(), "Six");
  }

  server.SetAnswer(kMatch, R"({"data": {"result": {"match_status": 5}, "role_desk": {"Nickname": "Five"}}})");
  server.SetAnswer("/xeno/api/battle", R"({"data": {"battle": {}}})");
  Visit("match", kDetail);
  Tap("fight");  // nobody can read whether it was fought
  Read("is being looked up");
  Back();
  ExpectTop(kMain);
}

TEST_F(XenoTour, ABrokenSeasonLeavesTheOldOneAndAnEndedOneRefuses) {
  Enter();
  // Each answer lacks one of the two parts a season needs. Neither may be taken over in part, so
  // season 3 stays on the screen.
  for (const char* answer :
       {R"({"data": {"settle": {}}})", R"({"data": {"showdata": {"season_num": "9"}}})"}) {
    server.SetAnswer(kSeason, answer);
    Visit("daily", "UIXenoFrontAwardPage");
    Back();
    Read("no proper answer");
    Leave();
    Read("Season 3");
  }
  server.Next(sample::Fault::HangUp, kSeason);  // the queue goes on after it
  server.SetAnswer(kSeason, R"({"data": {"showdata": {}, "settle": {"season_challange_end": true}}})");
  // Visits twice, because the first request is lost to the hang-up and the answer set above only
  // reaches the second.
  for (int visit = 0; visit < 2; ++visit) {
    Visit("daily", "UIXenoFrontAwardPage");
    Leave();
  }
  Tap("match");
  Read("no challenges left");
  Back();
  for (const char* button : {"practice", "squad", "contracts", "blessings", "defence"}) {
    Tap(button);
    Read("season is over");
    Back();
  }
}

TEST_F(XenoTour, ABareSeasonOpensWithoutWaitingForItsBanner) {
  server.SetAnswer(kSeason, R"({"data": {"settle": {},
    "showdata": {"season_num": "4", "banner_adress": "${server.http}/content/android/banner"}}})");
  server.Next(sample::Fault::Late, "/content/android/banner");
  OpenFront();
  Read("Season 4");
  Visit("blessings", kBless);
  Tap("buy");  // without thresholds there is no level to buy
  Read("highest level");
  StepFor(2);
  EXPECT_FALSE(Seen("highest level"));
  // The banner's answer is still waiting at this point, which shows that everything before it
  // worked without the picture.
  EXPECT_EQ(sample::Server::Late().answers, 1u);
  server.Release();
}

TEST_F(XenoTour, TheBarOfTheResult) {
  struct Case {
    const char* thresholds;
    int before, gained;
    const char *first, *last, *line;
    float bar;
  };
  const char* const three = R"({"1": 100, "2": 300, "3": 600})";
  // The text keeps to the level held before the battle, the bar to the one reached. From 250 + 125
  // = 375 the text shows 375 - 100 = 275 of 200, while the bar shows (375 - 300) / 300 = 0.25. At
  // the highest level the bar is full, and without thresholds everything stays 0.
  for (const Case& it : {Case{three, 10, 40, "0", "0", "50[50FF86](+40)[-]/100", 0.5f},
                         Case{three, 250, 125, "1", "2", "275[50FF86](+125)[-]/200", 0.25f},
                         Case{three, 550, 100, "3", "3", "350[50FF86](+100)[-]/300", 1},
                         Case{three, 700, 10, "3", "3", "600[50FF86](+10)[-]/600", 1},
                         Case{"{}", 700, 10, "0", "0", "0[50FF86](+10)[-]/0", 0}}) {
    SCOPED_TRACE(it.line);
    // Season and result are put in place directly, with no request. role_exp is the experience
    // after the battle, so the window has to subtract add_exp to know where to begin.
    Known().xenoFrontInfo = xeno::XenoFrontInfo(
        Json::Object({{"showdata", Json::Object({{"bless_exps", Json::Parse(it.thresholds)}})}}));
    Known().xenoFrontResult = xeno::XenoFrontResult(Json::Object(
        {{"result", Json::Object({{"add_exp", it.gained}, {"role_exp", it.before + it.gained}})}}));
    const XenoFrontBattleResult& window = *OpenWindow<XenoFrontBattleResult>();
    // Read before any stepping, so this is still the old level; three seconds later the count has
    // run to its end.
    EXPECT_EQ(*window.m_lv->text, it.first);
    StepFor(3);
    EXPECT_EQ(*window.m_lv->text, it.last);
    EXPECT_EQ(*window.m_exp->text, it.line);
    EXPECT_FLOAT_EQ(*window.m_slider->value, it.bar);
    Leave("MainInterface");
  }
}

}  // namespace
