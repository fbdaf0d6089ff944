/*
 * Checks the tournament twice over: the plain rules on bare values, then the windows as a player
 * goes through them. The tour pays the entry, takes a deal of cards, picks a deck with one prize
 * card and looks at the bracket and its matches. The sample server answers throughout, and tests
 * that need a special state replace an answer or open a window directly with its data. Windows are
 * awaited by type before they are used, because they follow an answer or an animation.
 */
#include "battle/PlayBattle.h"
#include "features/decks/DeckTour.h"
#include "features/tournament/DealWindows.h"
#include "features/tournament/MatchLists.h"
#include "features/tournament/Offers.h"
#include "features/tournament/SetCardInterface.h"
#include "ui/kit/common/Common.h"

namespace {

using namespace tournament;

TEST(TournamentRules, APatternPicksOnlyWhatThePoolHas) {
  for (int pattern = 0; pattern < kPatterns; ++pattern) {
    // The sizes run from an empty pool to a full one. Collecting the places in a set drops
    // duplicates, so the count matches only if no card was picked twice; the empty case is tested
    // first because rbegin() of an empty set must not be read.
    for (int size : {0, 3, 7, 11, 15}) {
      std::set<int> places;
      for (const std::string& key : PickByPattern(pattern, size)) places.insert(std::stoi(key));
      EXPECT_EQ(std::ssize(places), std::min(size, kDeckSize));
      EXPECT_TRUE(places.empty() || *places.rbegin() < size);
    }
  }
}

TEST(TournamentRules, TheStandingIsThatOfTheLastWord) {
  // The outer brace is left open on purpose, since each case appends its own later days and closes
  // it. Day 1 ends with group 2 and a bonus of 7, and this last entry counts when day 2 is empty.
  const std::string first = R"({"1": {"me": [{"Group": "1", "Bonus": "5"}, {"Group": "2", "Bonus": "7"}]})";
  // A later day overrides an earlier one, and ExtData of day 3 overrides both. In it a null bonus
  // gives "0" and the loser's standing even with group 1, while a null group gives notJoinRace.
  for (const auto& [rest, standing] : std::vector<std::pair<std::string, Standing>>{
           {R"(, "2": {"me": []}})", {"loser_group", "7", true}},
           {R"(, "2": {"me": [{"Group": "3", "Bonus": "9"}]}})", {"obsolete_group", "9", true}},
           {R"(, "3": {"ExtData": {"Bonus": "40", "Group": "1"}}})", {"winner_group", "40", true}},
           {R"(, "3": {"ExtData": {"Bonus": null, "Group": "1"}}})", {"loser_group", "0", true}},
           {R"(, "3": {"ExtData": {"Bonus": "4", "Group": null}}})", {"notJoinRace", "4", true}}}) {
    EXPECT_EQ(StandingOf(Json::Parse(first + rest)), standing) << rest;
  }
  EXPECT_EQ(StandingOf(Json::Parse(R"({"1": {"me": []}, "3": {"ExtData": {"Bonus": "4"}}})")), Standing());
}

class TournamentTour : public DeckTour {
 protected:
  static constexpr const char *kJoin = "melee.php?do=SetCardGroup", *kDeal = "melee.php?do=ResetCardGroupAll";
  static void Enter() {
    Tap("arena");
    Tap("tournament");
    Await<TournamentMainInterface>();
  }
  static void Dismiss(std::string_view id) {
    Read(Common::FillByKey(id));
    Back();
  }
  static void Agree() { Tap("sure"); }
};

TEST_F(TournamentTour, FromTheEntryToTheChampion) {
  const auto coins = UserData::Info()->Coins();
  Enter();
  Shoot("tournament-entry");
  Tap("m_coin/rules");
  Shoot("tournament-rules");
  Back();
  Tap("m_coin/action");
  Agree();
  Await<ChangeCardsInterface>();
  Tap("newDeal");
  Agree();
  // Entering and dealing anew cost 6000 coins together, both taken by now.
  EXPECT_EQ(UserData::Info()->Coins(), coins - 5000 - 1000);
  Shoot("tournament-pool");
  Tap("next");
  Await<SetCardInterface>();
  // The missing prize card is told first, even though no fighting cards are chosen either.
  // Choosing a prize in turn needs fighting cards, so the order is cards, prize, join.
  Tap("join");
  Dismiss("cardFightChoiceRewardCardTips");
  Tap("prize");
  Dismiss("cardFightNoFightCardTips");
  Tap("random");
  Tap("prize");
  Back();  // keeps what was picked
  Tap("prize");
  Shoot("tournament-prize");
  Tap("card2");
  Shoot("tournament-pick");
  Tap("join");
  Dismiss("cardFightApplySucceed");
  const auto& view = Await<TournamentCardGroupInterface>();
  Shoot("tournament-deck");
  // The prize card sent with the deck takes the first slot.
  EXPECT_EQ((*view.m_cards->m_slots.begin())->id(), Sent(kJoin)["PrizeCardId"]);
  EXPECT_GT(Json(*view.m_totalAttack->text).integer(), 0);

  // After a new deal there is no deck until one is picked.
  Tap("newDeal");
  Agree();
  Await<ChangeCardsInterface>();
  Back();
  Await<TournamentCardGroupInterface>();
  // Both ways out, the button and the back key, must hold the player back while he has no deck.
  for (bool byKey : {false, true}) {
    byKey ? Back() : Tap("close");
    Dismiss("cardFightDeployCardTips");
  }
  Tap("setCards");
  Tap("random");
  Tap("join");
  Await<TournamentCardGroupInterface>();
  EXPECT_EQ((*view.m_cards->m_slots.begin())->id(), Sent(kJoin)["PrizeCardId"]);
  // The new deals are used up, so the button only tells so and asks for no agreement.
  Tap("newDeal");
  Dismiss("cardFightNoResettimes");
  Tap("close");
  Back();

  Tap("tournament");
  Tap("m_coin/action");
  const auto& bracket = Await<TournamentInfoInterface>();
  Shoot("tournament-day3");
  Tap("matches");
  Tap("000/matches");
  Shoot("tournament-matches");
  Tap("000/replay");
  PlayBattle();
  Back();
  Shoot("tournament-last4");
  Back();
  // Dragging to the right by 0.6 of the screen leads from day 3 back to day 2.
  Drag({-450, -150}, {UISystem::Width() * 0.6f, 0}, 1);
  StepFor(1);
  EXPECT_EQ(bracket.day(), 2);
  Shoot("tournament-day2");
  Tap("right1");
  Await<TournamentCardGroupInterface>();
  // Another player's deck can be looked at but not dealt anew.
  EXPECT_FALSE(Seen("newDeal"));
  Tap("close");
  Tap("day1");
  StepFor(1);
  Shoot("tournament-day1");
  Tap("matches");
  Read("beats");
  EXPECT_FALSE(Seen("000/replay"));
  Tap("friends");
  ExpectTop(FriendGamesInterface::kPath);
}

TEST_F(TournamentTour, AListMayBeKeyed) {
  // Here me and friend are objects with gaps in their keys instead of arrays, and one friend's
  // entry has no name. The windows must walk the values and not count from zero.
  const Json record = Json::Parse(R"({"1": {
    "me": {"5": {"Record": {"win": {"NickName": "Bo Marsh"}}}, "7": {"Record": {"lose": {"NickName": "Cy Reed"}}}},
    "friend": {"1004": {"2": {"NickName": "Di Sedge"}, "3": {"Group": "2"}}}}})");
  OpenWindow(&DetailGamesInterface::Init, 1, record);
  Read("Bo Marsh");
  Read("Cy Reed");
  Tap("friends");
  Read("Di Sedge");
  Tap("000/matches");
  ExpectTop(FriendDetailGamesInterface::kPath);
}

TEST_F(TournamentTour, TellsWhyThereIsNothingToSeeOrToBuy) {
  server.SetAnswer("melee.php?do=GetInfo",
                   R"({"data": {"coins": {"isApply": "4"}, "cash": {"isApply": "0", "EntryFee": 50}}})");
  Enter();
  Tap("m_coin/action");
  Dismiss("cardFightNotEnoughPeople");
  // With too few players the reason is told at once, without asking for the record.
  EXPECT_EQ(Asked("melee.php?do=GetRecord"), 0);
  Tap("m_cash/action");
  Dismiss("noCardFightTips");

  // Who only looks is never held back.
  OpenWindow(&TournamentCardGroupInterface::Init, UserData::Info()->UID(), true);
  Tap("close");
  ExpectTop(TournamentMainInterface::kPath);

  // With false as the last argument this is the player's own deck, and he is held until he has
  // picked one; with true, as above, he may leave.
  OpenWindow(&TournamentCardGroupInterface::Init, UserData::Info()->UID(), false);
  Tap("close");
  Dismiss("cardFightDeployCardTips");
  UserData::Info()->SetCash(9);
  Tap("newDeal");
  Agree();
  Dismiss("没有足够的游戏币");
  // Nine in cash is too little, and this is found out before any request for a deal is sent.
  EXPECT_EQ(Asked(kDeal), 0);
}

// The tournament may have begun meanwhile.
TEST_F(TournamentTour, ARefusedPickKeepsNobodyInTheWindow) {
  Enter();
  Tap("m_coin/action");
  Agree();
  Await<ChangeCardsInterface>();
  Back();
  Await<TournamentMainInterface>();
  Tap("m_coin/action");
  // Tries to leave and tells whether that was prevented. If held, the tip is closed and the window
  // stays; if not, the window is gone, and the next step must start from the main window.
  const auto isHeld = [] {
    Await<TournamentCardGroupInterface>();
    Tap("close");
    if (!UISystem::TopMessageBox()) return false;
    Dismiss("cardFightDeployCardTips");
    return true;
  };
  const auto pick = [] {
    Tap("setCards");
    Tap("random");
    Tap("join");
    Settle();
    Back();
  };
  EXPECT_TRUE(isHeld());
  // An HTTP error tells nothing about the pick, so the player is still held. Only a refusal by the
  // server, tried next, lets him go, and a new deal holds him again.
  server.Next(sample::Fault::Status500, kJoin);
  ExpectLogged("melee");
  pick();
  EXPECT_TRUE(isHeld()) << "this pick was lost, not refused";
  FailNext(kJoin);
  pick();
  Back();
  Await<TournamentCardGroupInterface>();
  Tap("newDeal");
  Agree();
  Await<ChangeCardsInterface>();
  Back();
  EXPECT_TRUE(isHeld()) << "new cards were dealt, so decks are taken";
  FailNext(kJoin);
  pick();
  Back();
  EXPECT_FALSE(isHeld());
  Await<TournamentMainInterface>();
  Tap("m_coin/action");
  EXPECT_TRUE(isHeld()) << "the next one may wait for his pick";
}

TEST_F(TournamentTour, TheEntryFollowsTheClockAndTheServer) {
  constexpr const char* kInfo = "melee.php?do=GetInfo";
  // 36059 seconds are 10:00:59. Starting at 59 keeps the ten seconds measured below within one
  // minute, so comparing the last two digits is enough.
  server.SetAnswer(kInfo, R"({"data": {"coins": {"isApply": "1", "CountDown": 36059}}})");
  Enter();
  auto& entry = Await<TournamentMainInterface>();
  const auto left = [&] { return std::stoi(entry.m_coin->m_countdown->text->substr(6)); };
  const int before = left();
  // Threefold game speed must not hurry the countdown: ten seconds pass, not thirty.
  Time::SetScale(3);  // as a replay does
  StepFor(10);
  Time::SetScale(1);
  EXPECT_EQ(before - left(), 10);
  // Eight hours asleep leave a little over two, so the time away has to be taken off on waking.
  Sleep(8 * 3600);
  EXPECT_TRUE(entry.m_coin->m_countdown->text->starts_with("02:00:")) << *entry.m_coin->m_countdown->text;

  server.SetAnswer(kInfo, R"({"data": {"coins": {"isApply": "5"}}})");
  entry.LoadAnew();
  Settle();
  EXPECT_TRUE(entry.m_coin->m_state->object().shown());
  EXPECT_FALSE(entry.m_coin->m_winner);
}

TEST_F(TournamentTour, ThePickKeepsEqualCardsApartAndFindsThoseWithASkill) {
  server.SetAnswer(kJoin, "{}");
  // The pool has card 12 at places 0 and 2, and card 3 with a skill behind "&". The deck names
  // plain cards, so 3 must find 3&55, and the two 12s must take a place each. Place 7, card 8,
  // stays free.
  OpenWindow(&SetCardInterface::Init, "12_3&55_12_4_5_6_7_8", "12_3_4_5_6_7_12");
  const auto& pick = Await<SetCardInterface>();
  EXPECT_EQ(Marked(), (Ids{"6", "5", "4", "3", "2", "1", "0"}));
  EXPECT_EQ(pick.m_slots->prize(), "2");
  Tap("join");
  // The skill is left out of what is sent. One 12 goes with the others and the other as the prize.
  EXPECT_EQ(Sent(kJoin)["OtherCardId"], "3_4_5_6_7_12");
  EXPECT_EQ(Sent(kJoin)["PrizeCardId"], "12");

  TapEntry("4");
  Tap("join");
  Dismiss("cardFightNoFightCardTips");
  Tap("card6");
  Tap(Common::FillByKey("ui_carddetail_unequip"));
  StepFor(1);
  // Places 4 and 2 are gone. Place 2 was the prize, so the complaint is now about the prize card
  // and no longer about the number of cards.
  EXPECT_EQ(Marked(), (Ids{"6", "5", "3", "1", "0"}));
  Tap("join");
  Dismiss("cardFightChoiceRewardCardTips");
}

TEST_F(TournamentTour, ABracketShowsWhatFitsAndNeverRestsBesideItsPages) {
  OpenWindow(&TournamentInfoInterface::Init, Json::Parse(R"({"1": {"me": []}, "2": {"ExtData": {
      "WinList": [{"Uid": "1002"}], "LoseList": [{"Uid": "1003"}, {"Uid": "1004"}, {"Uid": "1005"}]}}})"));
  const auto& bracket = Await<TournamentInfoInterface>();
  Read("Nobody");
  EXPECT_FALSE(*bracket.m_ownDeck->interactable);
  // Pulls to the left by 0.6 of the width. The panel must then come to rest exactly one screen to
  // the left, within one unit, and not between two days.
  Drag({450, -150}, {UISystem::Width() * -0.6f, 0}, 1);
  StepFor(2);
  EXPECT_EQ(bracket.day(), 2);
  EXPECT_NEAR(bracket.m_panel->object().position().x, -UISystem::Width(), 1);
  Tap("matches");
  Read(Common::FillByKey("cardfightNotJoin"));
}

}  // namespace
