/*
 * Plays through the journey, the thieves and the secret land as a player would, by tapping objects
 * by name and reading the texts that appear. The outcome is checked from two sides: what the
 * windows show, and which requests the server was asked and what the player then owns. Prepared
 * answers and failures have to be set before the tap that sends the request, but after any earlier
 * step that sends the same one. Balances are read just before the step under test, so that only
 * its own cost or gain shows in the difference.
 */
#include "../campaign/CampaignTour.h"
#include "battle/PlayBattle.h"
#include "features/hunts/HuntRules.h"
#include "features/hunts/Offers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "walk/Books.h"

namespace {

class HuntsTour : public CampaignTour {
 protected:
  void Enter(std::string_view entrance) {
    EnterHub();
    TapEvent(Common::FillByKey(entrance));
    Settle();
  }
  void EnterJourney() {
    Enter("hub_journey");
    Read("These cards earn extra points");
    Back();
  }
  // The question is read while its box is still open, so the price is checked before the tap on
  // sure that pays it.
  static void Buy(std::string_view button, std::string_view question) {
    Tap(button);
    Read(question);
    Tap("sure");
    Settle();
  }
};

// The card, chip and prop numbered 7777 drop out of every list, and so does Cash with its "0",
// while Ticket "2" stays. The explorers' list follows Bonus.award in its own order: type 4 becomes
// Card_7, 13 DragonGlass_5, 10 Prop_3&2 and 7 CardChip_8_3, and type 1 yields nothing.
TEST_F(HuntsTour, BonusesLeaveOutWhatTheTablesLack) {
  EnterHub();
  const Json result =
      Json::Parse(R"({"Award": {"Coins": 9, "Cash": "0", "Ticket": "2", "achievedPointsTarget": [500, 1000]},
    "AwardCards": [7, 7777], "AwardChips": [{"ChipId": 7777, "Num": 1}, {"ChipId": 8, "Num": 3}], "Prop": ["7777&1", "3&2"],
    "Bonus": {"award": [{"AwardType": 1, "AwardValue": 5}, {"AwardType": 4, "AwardValue": 7}, {"AwardType": 13, "AwardValue": 5},
                        {"AwardType": 10, "AwardValue": 3, "AwardNum": 2}, {"AwardType": 7, "AwardValue": 8, "AwardNum": 3}]}})");
  EXPECT_EQ(Text::Join(hunts::JourneyBonuses(result), " "),
            "Ticket_2 JourneyPointLevel_500 JourneyPointLevel_1000 CardChip_8_3 Prop_3&2 Card_7");
  EXPECT_EQ(Text::Join(hunts::ThiefBonuses(result), " "), "Card_7 CardChip_8_3");
  EXPECT_EQ(Text::Join(hunts::ExplorerBonuses(result), " "), "Card_7 DragonGlass_5 Prop_3&2 CardChip_8_3");
}

TEST_F(HuntsTour, JourneyBossesAreWoundedAndKilled) {
  EnterJourney();
  Shoot("journey");
  Tap("detail");
  Read("Best attacker");
  EXPECT_FALSE(Seen("m_btnLeft"));
  Tap("m_btnRight");
  Read("Place 2: ");
  Shoot("journey-boss");
  Tap("m_btnRight");
  EXPECT_FALSE(Seen("m_btnRight"));
  Tap("rules");
  Shoot("journey-rules");
  Tap("card");
  Back();
  Back();
  // Looking at details, rules and a card must not change this count. It is pinned here so that the
  // 3 after the fight proves exactly one fresh look at the bosses.
  EXPECT_EQ(Asked("Journey.php?do=GetUserJourneyInfo"), 2);

  Tap("fight");
  EXPECT_FALSE(PlayBattle("journey-result"));
  TakeBonuses();
  Settle();
  EXPECT_EQ(Asked("Journey.php?do=GetUserJourneyInfo"), 3);
  // Read after the bonuses are taken, so that the difference below holds the fee of 10 alone.
  const auto cash = Player().Cash();
  Buy("endWait", "in diamonds: 10");
  EXPECT_EQ(Player().Cash(), cash - 10);
  Back();

  Tap("001");
  Tap("detail");
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
  TakeBonuses();
  ExpectTop("JourneyInterface");
  Settle();
  EXPECT_TRUE(Seen("001/m_btnGet"));
  ExpectBooked();
}

TEST_F(HuntsTour, ABossWithoutFiguresAsksForNoMoney) {
  // A clearing step of 0 seconds has no price, the same case for which CoolDownPrice gives no
  // answer, so the tap on endWait must not open a question. The HPCount of 0 likewise leaves no
  // bar to draw.
  server.SetAnswer("Journey.php?do=GetUserJourneyInfo", R"({"data": {"userJourneyInfo":
    {"HPCurrent": 5, "HPCount": 0, "CDTime": 61, "clear_cd_time": {"time": 0, "cash": 5}}}})");
  EnterJourney();
  Tap("detail");
  Tap("endWait");
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_FALSE(Seen("m_barHp"));
  EXPECT_FALSE(Seen("m_objPlayers"));
}

TEST_F(HuntsTour, JourneyPointsAreClaimedAndRanked) {
  EnterJourney();
  // The first claim is refused and the second goes through, which shows that a refusal leaves the
  // button usable. The cash is read between the two.
  FailNext("Journey.php?do=GetJourneyPointReward");
  Tap("Claim");
  Read(kRefusal);
  Back();
  const auto cash = Player().Cash();
  Tap("Claim");
  Read("120");
  Shoot("journey-kill-points");
  Tap("closePanel");
  Read("X 500");
  Shoot("journey-target-reached");
  TakeBonuses();
  Read("540");
  EXPECT_EQ(Player().Cash(), cash + 20) << "the award for 500 points";
  EXPECT_FALSE(Seen("Claim"));
  Tap("targets");
  Read("800 Point");
  Shoot("journey-targets");
  Back();

  Tap("ranks");
  Tap("mine");
  Read("540");
  Shoot("journey-ranks");
  Tap("awards");
  Read("4~10");
  Shoot("journey-rank-awards");
  Back();
  Tap("legions");
  Read("Leader: Ben Saltlace");
  Tap("head");
  ExpectTop("JourneyRankInterface");
  Shoot("journey-legions");
  Tap("awards");
  ExpectTop("JourneyLegionAwardInterface");
  Read("x 300");
}

TEST_F(HuntsTour, FriendsPointsAreCollectedUntilARefusal) {
  constexpr std::string_view kCollect = "Journey.php?do=GetContributePoints";
  // The prepared status puts a card at 430 points, a target that the collecting below has to
  // reach; the last check compares the books once it has been given out.
  server.SetAnswer(
      "Journey.php?do=GetPointsAchievedStatus",
      R"({"data": {"pointStatus": [{"point": "430", "status": "0", "reward": {"card": ["48"]}}]}})");
  EnterJourney();
  Tap("contribution");
  Shoot("journey-friends");
  Tap("collect");
  Read("X41");
  TakeBonuses();
  // The refusal hits the first request of "all". The run has to stop there, so the total is 2, one
  // from "collect" and this one, and the bonus shown is X0.
  FailNext(std::string(kCollect));
  Tap("all");
  Read(kRefusal);
  Back();
  Read("X0");
  TakeBonuses();
  EXPECT_EQ(Asked(kCollect), 2);

  Tap("all");
  // Collecting from all friends takes one request after another, so the bonus comes only later;
  // TakeBonuses must not run before something is queued.
  StepUntil([] { return !BonusShow::m_queueMsg.empty(); });
  TakeBonuses();
  Settle();
  // One request goes out for each friend on top of the 2 counted before. The number is read from
  // the label itself, so a label of 12 would call for 14.
  EXPECT_EQ(Asked(kCollect), 2 + Json(*Seen("m_labFriends")->Get<Label>()->text).integer());
  EXPECT_EQ(Asked("Journey.php?do=GetFriendContributeList"), 4);
  EXPECT_EQ(DifferencesOfBooks(server), std::vector<std::string>()) << "the card for 430 points";
}

TEST_F(HuntsTour, ThievesAreFoughtFromTheirList) {
  Enter("hub_thieves");
  Read("Mysterious thief");
  Tap("001");
  Tap("fight");
  EXPECT_FALSE(PlayBattle("thieves-result"));
  Settle();
  EXPECT_EQ(Sent("arena.php?do=ThievesFight")["UserThievesId"], "802");
  Shoot("thieves");
  Buy("endWait", "in diamonds: 5");
  EXPECT_TRUE(StepUntil([] { return !Seen("endWait"); }));
  Tap("000");
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
  TakeBonuses();
  Read("Beaten");
  ExpectBooked();

  // The thief has 3 seconds left, so 5 seconds of stepping carry him past his flight. That must
  // also undo the choice: the fight button goes out until an entry is tapped again.
  server.SetAnswer("arena.php?do=GetThieves", R"({"data": {"Countdown": 0, "Thieves": [
    {"UserThievesId": "9", "ThievesId": "1", "Status": 1, "FleeTime": 3, "HPCurrent": 5, "HPCount": 5}]}})");
  UserData::RequestThieves();
  Read("Flees in");
  StepFor(5);
  EXPECT_FALSE(Seen("Flees in"));
  EXPECT_FALSE(*UISystem::FindWindow<ThieveList>()->m_btnFight->interactable) << "the chosen one has gone";
  Tap("000");
  EXPECT_TRUE(*UISystem::FindWindow<ThieveList>()->m_btnFight->interactable);

  // An empty list is a proper answer and leaves the window open with a text and a dead button. A
  // refusal, as prepared further down, closes the window instead.
  server.SetAnswer("arena.php?do=GetThieves", R"({"data": {"Countdown": 0, "Thieves": []}})");
  UserData::RequestThieves();
  Read("Nobody is about");
  EXPECT_FALSE(*UISystem::FindWindow<ThieveList>()->m_btnFight->interactable);
  FailNext("arena.php?do=GetThieves");
  UISystem::FindWindow<ThieveList>()->OnRefreshList();
  StepUntil([] { return !UISystem::HasWindow("ThieveList"); });
}

TEST_F(HuntsTour, ExploringTurnsUpAThiefAndABoss) {
  EnterMap("map1");
  Tap("2");
  Tap("explore");
  TakeBonuses();
  ExpectTop("ThieveWar");
  Read("Fingers McFog");
  Shoot("thieves-met");
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
  // Opening another window here checks that taking the bonuses leaves the player where he has
  // gone; only Back brings the map up again.
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");  // a card of the battle may lead elsewhere
  TakeBonuses();
  ExpectTop("CardGroup");
  Settle();
  Back();
  ExpectTop("StageUI");

  Tap("explore");
  TakeBonuses();
  ExpectTop("JourneyShow");
  Read("8000/8000");
  // The boss window is filled without asking for the journey, so the figures 8000/8000 must have
  // come by another way than this request.
  EXPECT_EQ(Asked("Journey.php?do=GetUserJourneyInfo"), 0);
  ExpectBooked();
}

TEST_F(HuntsTour, TheDailyTaskLeadsToTheThievesAndCountsOne) {
  EnterHub();
  Tap("tasks");
  // The list is dragged up first to bring the task within reach of a tap.
  Drag({0, -100}, {0, 300});
  Tap("Task_5/go");
  ExpectTop("ThieveList");
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
  TakeBonuses();
  Back();
  StepUntil([] { return Seen("Task_5/receive") != nullptr; });
}

TEST_F(HuntsTour, AThiefWhoHasWonIsAskedForAgain) {
  EnterHub();
  OpenWindow(&ThieveWar::SetThief, UserData::Thieves()->Get(1), 0);
  Read("Elite thief");
  // Set before the fight, because losing it is what asks for the thief again. The refusal must
  // leave the window standing with its old figures.
  FailNext("arena.php?do=GetThievesInfo");
  Tap("fight");
  EXPECT_FALSE(PlayBattle());
  Read(kRefusal);
  Back();
  // The last digit is left out, so the text fits from 00:09:59 down to 00:09:50 and a few seconds
  // of play do not matter.
  Read("00:09:5");
  Shoot("thieves-elite");
  EXPECT_EQ(Sent("arena.php?do=GetThievesInfo")["UserThievesId"], "802");

  UISystem::FindWindow<ThieveWar>()->NetSAwardThieves();
  Settle();
  EXPECT_EQ(Sent("arena.php?do=AwardThieves")["UserThievesId"], "802");
  const int asked = Asked("arena.php?do=GetThieves");
  Back();
  ExpectTop("MainInterface");
  // Leaving the window asks for the list anew; the check wants more requests, not an exact number.
  EXPECT_GT(Asked("arena.php?do=GetThieves"), asked);
}

TEST_F(HuntsTour, ExplorersWinAMissionAndBuyEnergy) {
  constexpr std::string_view kChoose = "SecretLand.php?do=SetMission";
  ExpectLogged("SecretLand.php");
  // Entering chooses a mission by itself. This request is cut off, and since the player did not
  // ask for it, the two seconds below must pass without a message box.
  server.Next(sample::Fault::HangUp, std::string(kChoose));  // which he has not pressed for
  Enter("hub_secret");
  StepFor(2);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  Tap("mission3");
  EXPECT_EQ(Asked(kChoose), 1) << "what comes late would take his own choice back";
  EXPECT_EQ(Sent(kChoose)["MissionId"], "2");
  // A refused choice has to give way: after the tap on mission1 the mark is found on mission2
  // again.
  FailNext(std::string(kChoose));
  Tap("mission1");
  Back();
  EXPECT_TRUE(Seen("mission2/m_objCurrentSelect"));
  const auto glass = Player().DragonGlass();
  Tap("fight");
  EXPECT_TRUE(PlayBattle("explorers-result"));
  TakeBonuses();
  Read("40/200");
  Settle();
  EXPECT_TRUE(Seen("mission3/m_objCurrentSelect"));
  EXPECT_EQ(Player().DragonGlass(), glass + 20);
  Shoot("explorers");

  const auto cash = Player().Cash();
  // The price rises with each purchase, 20 and then 30, which makes the 50 checked below. The two
  // together lift the energy from 40 to 160, and a third purchase is turned down.
  Buy("buyEnergy", "for 20 diamonds");
  Buy("buyEnergy", "for 30 diamonds");
  Read("160/200");
  EXPECT_EQ(Player().Cash(), cash - 50);
  Tap("buyEnergy");
  Read("cannot buy any more");
}

TEST_F(HuntsTour, AWonMissionStandsThereThoughTheNextLookGetsLost) {
  Enter("hub_secret");
  ExpectLogged("SecretLand.php");
  // The fault is set only after entering, since entering asks for the same thing. With the look
  // after the fight lost, the new energy and the move to mission3 must still show.
  server.Next(sample::Fault::HangUp, "SecretLand.php?do=Default");
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
  TakeBonuses();
  Read("40/200");
  Settle();
  EXPECT_TRUE(Seen("mission3/m_objCurrentSelect"));
}

TEST_F(HuntsTour, AWonMissionStandsThereThoughTheNextLookIsRefused) {
  Enter("hub_secret");
  // The same as above with a refusal, which is an answer that arrives, instead of a connection
  // that is cut.
  FailNext("SecretLand.php?do=Default");
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
  TakeBonuses();
  Read("40/200");
  EXPECT_TRUE(Seen("mission3/m_objCurrentSelect"));
}

TEST_F(HuntsTour, ALandThatClosesAfterAFightIsNotOutOfReach) {
  Enter("hub_secret");
  // Three refusals are queued so that repeated looks are refused as well. One refusal is read and
  // closed, and after the bonuses no further box may be left.
  for (int look = 0; look < 3; ++look) FailNext("SecretLand.php?do=Default");
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
  Read(kRefusal);
  Back();
  TakeBonuses();
  EXPECT_FALSE(UISystem::TopMessageBox());
}

TEST_F(HuntsTour, APressThatOnlyLearnsLeavesTheFightOpen) {
  Enter("hub_secret");
  // The fight and the question about the player are each cut off once. Two presses go by without a
  // battle, and the third must still be able to start one.
  for (const char* operation : {"SecretLand.php?do=Fight", "user.php?do=GetUserinfo"}) {
    ExpectLogged("transfer closed");
    server.Next(sample::Fault::HangUp, operation);
  }
  // How many boxes a failed press leaves is not fixed, so all are closed before the next one.
  for (int time = 0; time < 2; ++time) {
    Tap("fight");
    Settle();
    while (UISystem::TopMessageBox()) Back();
  }
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
}

TEST_F(HuntsTour, TheSecretLandClosesWhenItIsNotTold) {
  // Here the refusal meets the very first look, so there is nothing to show and the player must
  // end up back in the hub.
  FailNext("SecretLand.php?do=Default");
  Enter("hub_secret");
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
}

TEST_F(HuntsTour, ExplorersPointExchange) {
  Enter("hub_secret");
  Read("300");
  const auto coins = Player().Coins();
  Tap("exchange");
  // The refused purchase must change neither side. The second one takes 100 points, from 300 to
  // 200, and brings 5000 coins, and the window beneath has to show the 200 too.
  FailNext("SecretLand.php?do=Exchange");
  Tap("m_btnBuy");
  Read(kRefusal);
  Back();
  Read("300");
  EXPECT_EQ(Player().Coins(), coins);
  Tap("m_btnBuy");
  Read("200");
  Shoot("explorers-exchange");
  EXPECT_EQ(Player().Coins(), coins + 5000);
  Back();
  Read("200");
}

TEST_F(HuntsTour, ExplorersLookAround) {
  Enter("hub_secret");
  Tap("mission6/enemy");
  Read("Thorn Coat 5");
  Read("Broadside");
  Shoot("explorers-enemy");
  for (const char* detail : {"card", "rune"}) {
    Tap(detail);
    EXPECT_TRUE(UISystem::TopMessageBox()) << detail;
    Back();
  }
  Back();
  Tap("Fog Bell");
  Shoot("explorers-theme");
  Back();
  Tap("rules");
  Read("Win a mission");
  Back();
  Tap("score");
  Read("+25");
  Shoot("explorers-score");
  Tap("m_cardAnchor/touch");
  EXPECT_TRUE(UISystem::TopMessageBox());
  Back();
  Back();
  Tap("strength");
  Read("Broadside x2");
  Shoot("explorers-strength");
  Tap("skill");
  Read("Trim the Wick");
  Back();
  Back();
  Tap("awards");
  Shoot("explorers-awards");
  Back();
  Tap("ranks");
  Tap("mine");
  EXPECT_EQ(Sent("SecretLand.php?do=RankList")["UserRank"], "1");
  Shoot("explorers-ranks");
  Tap("awards");
  Read("Dragon glass");
  Shoot("explorers-rank-awards");
}

TEST_F(HuntsTour, MissionsAreKeptUntilTheSignOut) {
  Enter("hub_secret");
  auto& land = ExplorersController::Instance();
  // An answer with PassAward alone keeps the mission tables but replaces the award records, so
  // mission 1 loses its record. CanChoose refuses a mission without one, which is why the tap
  // below sends nothing.
  land.DecodeJson(Json::Parse(R"({"PassAward": {"2": {"firstStatus": 0}}})"));
  EXPECT_EQ(land.GetMissionConfigByID(3)->Name, "The Echo");
  Tap("mission1");
  EXPECT_EQ(Asked("SecretLand.php?do=SetMission"), 1) << "it has no award record now";
  // The controller is one shared instance that outlives the session, so the sign-out has to empty
  // it or the next player would meet these missions.
  Session::End();
  EXPECT_FALSE(land.GetMissionConfigByID(3) || land.GetMissionAwardByID(2));
}

TEST_F(HuntsTour, AWonMissionIsNotFoughtAgainWhileNobodyTellsHowThingsStand) {
  Enter("hub_secret");
  // Both looks after the win are refused, so the window cannot learn the new state. The second tap
  // on fight must then start nothing, and the count of fights stays at 1.
  for (int look = 0; look < 2; ++look) FailNext("SecretLand.php?do=Default");
  Tap("fight");
  EXPECT_TRUE(PlayBattle());
  while (UISystem::TopMessageBox()) Back(), StepFor(1);
  Tap("fight");
  Settle();
  EXPECT_FALSE(UISystem::InWindow("BattleGround"));
  EXPECT_EQ(Asked("SecretLand.php?do=Fight"), 1);
}

}  // namespace
