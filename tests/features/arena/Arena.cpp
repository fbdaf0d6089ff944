/*
 * Covers the arena from its small rules to full visits of the hub, free battles, rank battles and
 * the season. The tours set an answer or a fault, tap their way to a fight or a purchase and
 * compare labels and balances with what was sent. Fights are really played and some may end either
 * way, so those tests take the outcome from the battle or check what holds for both. A new answer
 * has to be in place before the tap whose request should receive it.
 */
#include "battle/PlayBattle.h"
#include "features/arena/Offers.h"
#include "features/arena/hub/FreeBattle.h"
#include "features/arena/rank/BattleRecords.h"
#include "features/arena/rank/RankBattle.h"
#include "features/arena/rank/RankInterface.h"
#include "features/arena/season/RankBattleSeason.h"
#include "features/arena/season/RankBattleSeasonCardGroup.h"
#include "features/decks/DeckTour.h"
#include "ui/kit/common/Common.h"

namespace {

TEST(ArenaRules, RatesAreNotRounded) {
  for (auto [won, lost, rate] :
       {std::tuple{0, 0, "--"}, {2, 1, "66%"}, {1, 2, "33%"}, {0, 4, "0%"}, {29, 71, "29%"}})
    EXPECT_EQ(arena::WinRate(won, lost), rate);
}

// At 20 a minute, 90 seconds are two begun minutes and cost 40. 3600 seconds are exactly 60
// minutes, and one second more starts the 61st for 1220.
TEST(ArenaRules, EveryMinuteThatHasBegunIsPaid) {
  for (auto [seconds, price] :
       {std::pair{0, 0}, {60, 20}, {90, 40}, {3599, 1200}, {3600, 1200}, {3601, 1220}})
    EXPECT_EQ(arena::CoolDownPrice(seconds, 20), price) << seconds;
}

TEST(ArenaRules, OnlyDefenceDecksKeepCardsFromEachOther) {
  const arena::SeasonDecks decks(Json::Parse(
      R"({"ATKUserCardIds1": "9", "DEFUserCardIds1": "1_2", "DEFUserCardIds2": "3", "DEFUserCardIds3": "4"})"));
  // These are the cards of defence decks 1 and 3. Deck 2 does not block its own card, and the 9 of
  // the attack deck does not count.
  EXPECT_EQ(decks.Reserved(decks.kDefence, 2), "1_2_4");
  EXPECT_EQ(decks.Reserved(decks.kAttack, 2), "");
}

class ArenaTour : public DeckTour {
 protected:
  template <class Window>
  static Window& Enter(std::string_view button) {
    Tap(button);
    return Await<Window>();
  }
  static RankBattleSeason& EnterSeason() {
    TapEvent(Common::FillByKey("hub_rank"));
    return Await<RankBattleSeason>();
  }
  static void Dismiss(std::string_view id) {
    Read(Common::FillByKey(id));
    Back();
  }
  static void Agree() { Tap("sure"); }
  static std::int64_t Cash() { return UserData::Info()->Cash(); }
  // Gives the uids of the rows whose highlight is on. Rows out of view are not seen, so an empty
  // result does not mean that nothing is chosen.
  static Ids Highlighted() {
    Ids uids;
    for (RankRow* row : UISystem::TopWindow()->object().AllBelow<RankRow>(true)) {
      if (row->m_objHighlight) uids.push_back(row->uid());
    }
    return uids;
  }
};

TEST_F(ArenaTour, TheHubLocksWhatIsNotOpen) {
  // The locked case runs first, so the count of requests for the tournament is still 0 there and
  // becomes 1 in the open one.
  for (auto [level, open] : {std::pair{14, false}, {15, true}}) {
    UserData::Info()->SetLevel(level);
    // Level and status change together, and before the hub opens, as the lock is checked right
    // after entering.
    UserData::Info()->OriginalData()["actStatus"].set("PVP", open ? 1 : 0);
    const auto& hub = Enter<ArenaInterface>("arena");
    Shoot(open ? "arena-hub" : "arena-hub-locked");
    EXPECT_EQ(static_cast<bool>(hub.Btn_IsopenUnlock), !open);
    Tap("tournament");
    EXPECT_EQ(Asked("melee.php?do=GetInfo"), open ? 1 : 0);
    Back();
  }
}

TEST_F(ArenaTour, AFreeBattleBringsAChipAndAWaitThatCanBeBought) {
  Tap("arena");
  Enter<FreeBattle>("freeBattle");
  Shoot("arena-free");
  server.SetAnswer("arena.php?do=GetCompetitors", R"({"data": {"Countdown": 0, "Competitors": []}})");
  Tap("refresh");
  Read("Nothing here yet.");
  Shoot("arena-free-empty");
  // With no competitor to choose, the button must not react.
  EXPECT_FALSE(*Seen("fight")->Get<Button>()->interactable);

  server.SetAnswer(
      "arena.php?do=GetCompetitors",
      R"({"data": {"Countdown": 0, "Competitors": [{"Uid": "1009"}, {"Uid": "1003", "Chip": true}]}})");
  Tap("refresh");
  EXPECT_FALSE(Seen("Nothing here yet."));
  // The first competitor is chosen after a refresh, and a tap on the second row moves the choice
  // there.
  EXPECT_EQ(Highlighted(), Ids{"1009"});
  Tap("001");
  EXPECT_EQ(Highlighted(), Ids{"1003"});
  // Set before the fight, so that the list fetched afterwards brings the wait.
  server.SetAnswer("arena.php?do=GetCompetitors",
                   R"({"data": {"Countdown": 590, "Competitors": [{"Uid": "1009"}]}})");
  Tap("fight");
  ASSERT_TRUE(PlayBattle());
  EXPECT_EQ(Sent("arena.php?do=FreeFight")["Competitor"], "1003");
  Read(Common::FillByKey("magicChip"));
  Back();
  Settle();
  // A fight during the wait is refused with a tip and no battle starts.
  Tap("fight");
  Dismiss("bossLineupCdTip");
  const auto cash = Cash();
  Tap("endWait");
  // 590 seconds are ten begun minutes, so 50 means 5 for each. The few seconds spent since the
  // fight do not change that.
  Read("in diamonds: 50");
  Agree();
  EXPECT_EQ(Await<FreeBattle>().m_labelCDTime->NowTime(), 0);
  EXPECT_FALSE(Seen("endWait"));
  EXPECT_EQ(Cash(), cash - 50);
  Tap("chips");
  ExpectTop("MagicCardFragment");
}

TEST_F(ArenaTour, ARankBattleIsFoughtRecordedAndWatchedAgain) {
  Tap("arena");
  const auto& window = Enter<RankBattle>("rankBattle");
  Shoot("arena-rank");
  // Read before the fight, because the reward and the later purchase are checked as differences.
  const auto coins = UserData::Info()->Coins(), cash = Cash();
  Tap("002");
  Tap("fight");
  const bool won = PlayBattle();
  Settle();
  EXPECT_EQ(Sent("arena.php?do=RankFight")["CompetitorRank"], "6");
  // A win changes the rank and so needs a new list of competitors, while a loss keeps the old one.
  // The player stands at 7 and challenges 6, which is the rank taken on winning.
  EXPECT_EQ(Asked("arena.php?do=GetRankCompetitors"), won ? 2 : 1);
  EXPECT_EQ(*window.m_objMyRank->text, won ? "6" : "7");
  EXPECT_EQ(UserData::Info()->Coins(), coins + (won ? 600 : 100));
  EXPECT_EQ(*window.m_objBattleCnt->text, "9");
  EXPECT_GT(window.m_labelCDTime->NowTime(), 500);
  // Buys back the fight just spent: the count goes from 9 to 10 for 20.
  Tap("buyFight");
  Agree();
  EXPECT_EQ(*window.m_objBattleCnt->text, "10");
  EXPECT_EQ(Cash(), cash - 20);

  Enter<BattleRecords>("records");
  Shoot("arena-records");
  Tap("000/replay");
  // The replay has to end as the recorded fight did.
  EXPECT_EQ(PlayBattle(), won);
  ExpectTop(BattleRecords::kPath);
}

TEST_F(ArenaTour, AWonRankBattleBringsNewCompetitors) {
  constexpr const char* kList = "arena.php?do=GetRankCompetitors";
  server.SetAnswer(kList, R"({"data": {"Competitors": [{"Uid": "1", "Rank": "88"}]}})");
  // Set before the window opens. A count that is already 0 must still read 0 after the fight.
  UserData::Info()->SetRankTimes(0);
  Tap("arena");
  Enter<RankBattle>("rankBattle");
  server.SetAnswer(kList, R"({"data": {"Competitors": [{"Uid": "2"}, {"Uid": "1"}]}})");
  Tap("fight");
  ASSERT_TRUE(PlayBattle());
  EXPECT_EQ(*Await<RankBattle>().m_objBattleCnt->text, "0");
  // The old choice was uid 1, which is in the new list as well but second. The choice goes to the
  // first row and does not follow the old competitor.
  EXPECT_EQ(Highlighted(), Ids{"2"});
}

TEST_F(ArenaTour, ARecordRowThatIsUsedAgainShowsOneOutcome) {
  server.SetAnswer("record.php?do=GetRankRecord", R"({"data": {"RankRecord": [{"IsWin": true}]}})");
  OpenWindow(&BattleRecords::Init, BattleRecords::Mode::RankBattle);
  // The same row object is filled four times, so a mark left over from the previous entry would
  // show up beside the new one.
  auto& row = *Await<BattleRecords>().object().GetBelow<BattleRecordTarget>();
  // The outcome may come as text or as a boolean. The colour follows the sign of the change and
  // not the outcome, so a win and a loss without a change share one colour.
  for (auto [entry, won, change] : {std::tuple{R"({"IsWin": "1", "Rank": "12"})", true, "[32BE3C]12"},
                                    {R"({"IsWin": "0", "Rank": "-3"})", false, "[BE1E00]-3"},
                                    {R"({"IsWin": true, "Rank": "0"})", true, "[F0B40A]0"},
                                    {R"({"IsWin": false, "Rank": "0"})", false, "[F0B40A]0"}}) {
    row.Init(Json::Parse(entry));
    EXPECT_EQ(static_cast<bool>(row.m_objWin), won) << entry;
    EXPECT_NE(static_cast<bool>(row.m_objLost), won) << entry;
    EXPECT_EQ(*row.m_labelChange->text, change);
  }
}

TEST_F(ArenaTour, TheRankingClosesOnlyForItsOwnFailures) {
  Tap("arena");
  Tap("rankBattle");
  auto& ranking = Enter<RankInterface>("ranking");
  Tap("top");
  Read("Quill");
  Tap("001");
  Shoot("arena-ranking");
  // Scrolled away, the chosen row is used for others and must not carry its highlight along. Back
  // at the top, the choice is marked again by uid.
  ranking.m_list->ScrolBottom();
  StepFor(1);
  EXPECT_EQ(Highlighted(), Ids{});
  ranking.m_list->ScrolUp();
  StepFor(1);
  EXPECT_EQ(Highlighted(), Ids{"1009"});
  UserData::RequestUserRanks();  // as the hub does now and then
  StepFor(0.5);
  EXPECT_EQ(Highlighted(), Ids{"1009"});
  Tap("awards");
  Read("4~10");
  StepFor(1);
  Shoot("arena-awards");
  Back();

  // This failure belongs to a request the window did not make, so the window stays. The same
  // failure after its own tap shows the message and closes it.
  FailNext("arena.php?do=GetRankUsers");
  UserData::RequestUserRanks();
  StepFor(0.5);
  ExpectTop(RankInterface::kPath);
  FailNext("arena.php?do=GetRankUsers");
  Tap("top");
  Read(kRefusal);
  Back();
  ExpectTop(RankBattle::kPath);
}

TEST_F(ArenaTour, TheSeasonIsFoughtAndItsWaitAndFightsAreBought) {
  const auto& home = EnterSeason();
  Shoot("arena-season");
  EXPECT_FALSE(Seen("endWait"));
  Tap("fight");
  // The result is not needed, as the fight is used up whether it is won or lost.
  PlayBattle();
  Settle();
  EXPECT_EQ(*home.m_objBattleCnt->text, "4");
  const auto cash = Cash(), stones = UserData::Info()->InoriStone();
  Tap("endWait");
  Read("in diamonds: 20");
  Agree();
  Tap("buyFight");
  Agree();
  EXPECT_EQ(home.m_labelCDTime->NowTime(), 0);
  EXPECT_EQ(*home.m_objBattleCnt->text, "5");
  // The wait costs 20 in cash and the fight 10 stones, so neither purchase may touch the other
  // balance.
  EXPECT_EQ(Cash(), cash - 20);
  EXPECT_EQ(UserData::Info()->InoriStone(), stones - 10);

  Enter<BattleRecords>("records");
  EXPECT_EQ(Asked("seasonArena.php?do=GetRankRecord"), 1);
  Back();
  Tap("ranking");
  Tap("honour");
  Shoot("arena-season-ranking");
  // The first ranking and the honour ranking are fetched separately.
  EXPECT_EQ(Asked("seasonArena.php?do=GetRank"), 2);
  Tap("awards");
  Read("Honour awards");
  EXPECT_EQ(Sent("seasonArena.php?do=GetRankAward")["Type"], "2");
}

TEST_F(ArenaTour, TheSeasonRefusesWhatIsNotToBeHad) {
  server.SetAnswer(
      "seasonArena.php?do=GetHomePage",
      R"({"data": {"honourStatus": "0", "UserRank": {"RankTimes": "10", "ClearTime": 3630, "DEFCardIds": "0_12_x"}}})");
  server.SetAnswer("seasonArena.php?do=GetRank",
                   R"({"data": {"honourStatus": "0", "RankInfo": [], "UserRank": null}})");
  const auto& home = EnterSeason();
  // Of "0_12_x" just the 12 is a card: neither 0 nor text that is not a number gets a head.
  EXPECT_EQ(std::ranges::count_if(home.m_MyRankInfo->m_CardGroup,
                                  [](const auto& head) { return head->object().shown(); }),
            1);
  Tap("endWait");
  // 3630 seconds are 61 begun minutes at 20 each, and they stay 61 until half a minute has passed.
  Read("in diamonds: 1220");
  Back();
  Tap("buyFight");
  Dismiss("AchieveUpperLimit");
  Tap("ranking");
  Tap("honour");
  Dismiss("NotOpenedHonour");
  // The closed honour ranking is refused from the status already received, without asking again.
  EXPECT_EQ(Asked("seasonArena.php?do=GetRank"), 1);
}

TEST_F(ArenaTour, SeasonDecksAreEditedAndTheirSettingsKept) {
  constexpr const char *kSettings = "seasonArena.php?do=SetUserGroup",
                       *kEdit = "seasonArena.php?do=EditUserDefGroup",
                       *kHome = "seasonArena.php?do=GetHomePage";
  EnterSeason();
  const auto& window = Enter<RankBattleSeasonCardGroup>("decks");
  Shoot("arena-season-decks");
  Tap("rules");
  Read("one defence deck only");
  Back();
  Tap("editContracts");
  ExpectTop("ContractInterface");
  Settle();
  Back();
  // The first deck is the default already. Tapping its mark leaves it on and sends nothing; on
  // deck 2 the same tap makes that deck the default.
  Tap("m_IsOnAtk");
  EXPECT_TRUE(*window.m_IsOnAtk->checked);
  Tap("deck2");
  EXPECT_EQ(Asked(kSettings), 0);
  Tap("m_IsOnAtk");
  EXPECT_EQ(Sent(kSettings)["DefaultAtk"], "2");
  Tap("defence");
  EXPECT_EQ(window.teams->chosen(), 0);
  // The server refuses the change, so the mark must return to off. The request still counts as the
  // second one.
  FailNext(kSettings);
  Tap("m_IsOnDefOrder");
  Back();
  EXPECT_FALSE(*window.m_IsOnDefOrder->checked);
  EXPECT_EQ(Asked(kSettings), 2);

  Tap("deck2");
  Enter<UICardsRunesSet>("editCards");
  EXPECT_EQ(std::ranges::count(Listed(), "50001"), 0);
  // Takes whatever card the list offers first and remembers it, to compare it with what is sent
  // and what the deck shows.
  const std::string card = Listed().at(0);
  TapEntry(card);
  Tap("save");
  Await<RankBattleSeasonCardGroup>();
  EXPECT_EQ(Sent(kEdit)["Cards"], card);
  EXPECT_EQ(Sent(kEdit)["GroupId"], "2");
  EXPECT_EQ((*window.m_UICardGroupMain->m_slots.begin())->id(), card);
  // Saving loads the home page again, in addition to the request made on entering.
  EXPECT_EQ(Asked(kHome), 2);

  // The home that cannot be reloaded closes below the decks.
  Enter<UICardsRunesSet>("editRunes");
  // Set after the editor has opened, so that it meets the reload that follows the save.
  FailNext(kHome);
  Tap("save");
  Read(kRefusal);
  Back();
  Await<RankBattleSeasonCardGroup>();
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(ArenaTour, ASeasonDeckWhoseAnswerWasLostIsShownAsTheServerHasIt) {
  EnterSeason();
  const auto& window = Enter<RankBattleSeasonCardGroup>("decks");
  Tap("defence");
  Tap("deck2");
  Enter<UICardsRunesSet>("editCards");
  const std::string card = Listed().at(0);
  TapEntry(card);
  // The edit reaches the server, but the connection breaks before the answer arrives. The client
  // has to fetch the deck again to learn what was stored.
  server.Next(sample::Fault::HangUp, "seasonArena.php?do=EditUserDefGroup");
  // Announced before the save, because the broken connection writes this to the log.
  ExpectLogged("transfer closed");
  Tap("save");
  Settle();
  Back();  // what tells of it
  Await<RankBattleSeasonCardGroup>();
  EXPECT_EQ((*window.m_UICardGroupMain->m_slots.begin())->id(), card);
}

}  // namespace
