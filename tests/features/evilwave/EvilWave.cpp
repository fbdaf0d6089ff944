/*
 * These tests tap their way through the Evil Wave windows and check what was sent, what is on show
 * and what the run has booked. The fixture's helpers build on one another: Enter opens the hub,
 * BeginRecruiting goes on to the recruitment and SetOut through four picks to the map. A fault is
 * queued before the tap that sends its request, while SetAnswer changes an operation's answer for
 * the requests after it. Several windows book into the one state behind Wave(). The plain tests at
 * the end hand JSON straight to the rules and need no window.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/SkillData.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/Parts.h"
#include "features/evilwave/awards/EvilWaveAward.h"
#include "features/evilwave/events/EvilWaveSkillMeditate.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "features/evilwave/season/Entry.h"
#include "features/evilwave/team/SelectCards.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"

namespace {

using evilwave::Entry;
using evilwave::Next;

// Returns a reference, so a test reads the live values and can also write them, as the logout test
// does.
auto& Wave() {
  return evilwave::Run();
}
// Gives the key by which requests are counted, refused and answered: Op("Store") is
// "evilWave.php?do=Store".
std::string Op(std::string_view name) {
  return "evilWave.php?do=" + std::string(name);
}

// A test calls just the helper for the depth it needs; SetOut already contains BeginRecruiting,
// which already contains Enter.
class EvilWaveTour : public HubTour {
 protected:
  void Enter() {
    TapEvent("Evil Wave");
    ExpectTop("EvilWave");
  }
  // The start button is tapped twice because the first press leads into the guide and the next
  // one, with the guide finished, to the question about the free run. This holds only for a player
  // who has neither seen the guide nor used the free run.
  void BeginRecruiting() {
    Enter();
    Tap("StartButtonObj");
    Tap("m_btnNext");
    Shoot("wave-guide");
    Tap("m_btnFinish");
    Tap("StartButtonObj");
    Read("Your first run is free, and so are both boosts.");
    Tap("ok");
    ExpectTop("TeamRecruitment");
  }
  // Reading the counter before picking ties the pick to its round, from 1/4 to 4/4.
  void SetOut() {
    BeginRecruiting();
    for (int round = 1; round <= 4; ++round) {
      Read(std::to_string(round) + "/4");
      if (round == 2) StepFor(2), Shoot("wave-recruitment");
      Tap("pick");
    }
    Tap("start");
    Read("The Drowned Coast");
  }
  // Tiles are named by their place, so "tile_-2_0" is x = -2, y = 0. What a tile opens depends on
  // its current step, hence the caller names the window.
  void Visit(const std::string& tile, std::string_view window) {
    Tap(tile + "/m_touch");
    ExpectTop(window);
  }
  // The slots are positions in the grid counted from zero, not card ids, so a change in the cards'
  // order changes who is chosen. A position past the end makes at() throw.
  static void Choose(std::initializer_list<std::size_t> slots) {
    Settle();
    for (std::size_t slot : slots) {
      Input::Tap(*Seen("m_gridSlots")->children().at(slot)->Child("m_touch"));
      StepFor(0.5);
    }
  }
  // Expects the combat window on top and sends the first two cards of the chooser. ASSERT_TRUE
  // needs a function that returns void; when it fails it leaves this helper, and the test goes on
  // at its next line.
  static void Win() {
    Tap("chooseCards");
    Choose({0, 1});
    Tap("m_btnConfirm");
    Tap("fight");
    ASSERT_TRUE(PlayBattle());
  }
};

// One run told in order. Steps rest on what the earlier ones left, so a step that is added or
// moved shifts the tokens, props and team counts expected further down.
TEST_F(EvilWaveTour, ARunFromTheFirstRecruitToTheClearance) {
  SetOut();
  EXPECT_EQ(Sent(Op("EnterSelect")).size(), 2u);
  Shoot("wave-map");
  const std::int64_t coins = UserData::Info()->Coins();

  // Dialogue, recruits, and the dialogue again, whose window is still open.
  Visit("tile_-2_0", "EvilWaveSelectEvent");
  Shoot("wave-dialogue");
  Tap("Meet them");
  ExpectTop("EvilWaveRecruitEvent");
  Settle();
  // Two presses with no StepFor between them; a single RecruitCards request may come of it.
  Input::Tap(*Seen("RecruitButton"));
  Input::Tap(*Seen("RecruitButton"));
  StepFor(1);
  Tap("ok");
  EXPECT_EQ(Asked(Op("RecruitCards")), 1);
  Shoot("wave-recruits");
  Tap("Reveal");
  EXPECT_EQ(Wave().Tokens, 70);
  EXPECT_EQ(Wave().SumCardCount, 5);
  Tap("reroll");
  Tap("m_btnRight");
  Read("Asked already");
  EXPECT_EQ(Wave().PropNum, 27);
  Tap("leave");
  Tap("Hurry on");
  EXPECT_EQ(Sent(Op("BlockActions"))["ChooseId"], "2");
  Read("You receive");
  Shoot("wave-award");
  Back();
  Read("Your kindness has risen.");
  // Queued before the Back that has the map ask for its news. The refusal must not cost the player
  // the map or the coins of the award, which are checked right after.
  FailNext(Op("EnterMapInfo"));
  Back();
  Read(kRefusal);
  Back();
  ExpectTop("EvilWaveMap");
  EXPECT_EQ(UserData::Info()->Coins(), coins + 500);

  Visit("tile_-1_0", "CombatEvents");
  // Tried with empty slots first, to see that the window names the reason and can still be used
  // afterwards.
  Tap("fight");
  Read("Fill the required slots first.");
  Back();
  Tap("support");
  Tap("Call them");
  Settle();
  Shoot("wave-support");
  Tap("SelectButton");
  Read("Support has come");
  Shoot("wave-combat");
  Win();
  ExpectTop("EvilWaveSelectEvent");
  Back();
  Read("3/5");  // two have tired
  // The same tile again: the dialogue after the fight was left with the back key, so the block is
  // not finished and opens at that dialogue, no longer at the combat.
  Visit("tile_-1_0", "EvilWaveSelectEvent");
  Tap("Set him free");
  Tap("ok");
  // The freed man joins as a card that is ready: 3/5 becomes 4/6. The rest further down makes it
  // 5/6 and the end of the day 6/6.
  Read("4/6");

  Visit("tile_0_0", "EvilWaveSelectEvent");
  Tap("Meditate");
  Choose({0, 1});
  Tap("mindful");
  // Back takes only the mindful choice away and leaves the chooser open; the second tap then keeps
  // it.
  Back();
  EXPECT_FALSE(UISystem::FindMessageBox<SelectCards>()->isMindfulMeditation());
  Tap("mindful");
  Shoot("wave-chooser");
  Tap("m_btnConfirm");
  ExpectTop("EvilWaveSkillMeditate");
  Shoot("wave-meditation");
  Tap("restore");
  EXPECT_EQ(Sent(Op("WashCardSkill"))["OldCardSkill"], "102");
  Read("25");
  EXPECT_EQ(Wave().Tokens, 80);
  EXPECT_EQ(Wave().PropNum, 22);
  Tap("Move on");

  // Tired cards can be chosen for a rest also where they take no other taps.
  Visit("tile_0_-1", "EvilWaveSelectEvent");
  // Russian is on just while the chooser opens and the card is picked. It goes back to English
  // before the confirmation because the texts read from there on are English.
  GameClient::Instance().m_strLanguage = "ru";
  // An ASSERT, since without the switch the steps below would pass or fail for English and prove
  // nothing about this case.
  ASSERT_EQ(LanguageSystem::lang(), "ru");
  Tap("Let a card rest");
  Choose({0});
  GameClient::Instance().m_strLanguage = "en";
  Tap("m_btnConfirm");
  Read("This card has rested and can fight again.");
  Back();
  Back();
  Read("5/6");
  Tap("endDay");
  Tap("m_btnRight");
  Read("Touch to go on.");
  Back();
  Read("6/6");
  Tap("funding");
  Shoot("wave-funding");
  Tap("day");
  Shoot("wave-funding-day");
  Back();
  ExpectTop("MilitaryFunding");
  Back();
  Tap("effects");
  Read("The Warm Hearth");
  Shoot("wave-effects");
  Back();
  Tap("adventures");
  Read("Adventures found: 1");
  Shoot("wave-adventures");
  Back();

  Visit("tile_1_0", "EvilWaveSelectEvent");
  Tap("Cross over");
  EXPECT_EQ(Sent(Op("BlockActions"))["StepId"], "51");
  Tap("ok");
  Read("The Heart of the Wave");
  EXPECT_EQ(Wave().Tokens, 100);
  // The second map has places of its own: 0, 0 was the meditation on the first map and is a fight
  // here.
  Visit("tile_0_0", "CombatEvents");
  Win();
  Visit("tile_1_0", "EvilWaveSelectEvent");
  Tap("Go home");
  Read("The wave is broken!");
  Shoot("wave-clearance");
  EXPECT_TRUE(UISystem::FindMessageBox<EvilWaveAward>()->endsRun());
  // Closing the clearance sends Reset. Once that is refused the run still exists, so the hub
  // offers to continue it and the player can reset it by hand.
  FailNext(Op("Reset"));
  Tap("ok");
  Read(kRefusal);
  Back();
  Read("Continue");
  Tap("reset");
  Tap("m_btnRight");
  Read("Begin a run");
  EXPECT_FALSE(EvilWaveMap::Instance);
}

TEST_F(EvilWaveTour, TicketsBoostsStoreAndRanks) {
  // While the first run is free its boosts are free too. It is begun and given up here so that the
  // next start has a price to show.
  BeginRecruiting();
  Back();
  Read("Continue");
  Tap("reset");
  Tap("m_btnRight");
  const std::int64_t cash = UserData::Info()->Cash();
  Tap("buyTicket");
  Tap("sure");
  Read("2/");
  Shoot("wave-hub");
  Tap("store");
  Settle();
  // The store is already open, so the refusal meets the look that follows the purchase. What was
  // bought must read as sold out without that answer.
  FailNext(Op("Store"));
  Tap("m_btnBuy");
  Read(kRefusal);
  Back();
  Back();
  Read("Sold out");
  Shoot("wave-store");
  // Two bookings in one sum: 50 out for the ticket and 30 in from the store, the latter in spite
  // of the refused look.
  EXPECT_EQ(UserData::Info()->Cash(), cash - 50 + 30);
  Back();
  Tap("rank");
  Tap("mine");
  Read("Ada Wick");
  Tap("awards");
  Read("2~5");
  Settle();
  Shoot("wave-rank-awards");
  Back();
  Back();

  Tap("StartButtonObj");
  Tap("extraChoice");
  EXPECT_EQ(*Seen("m_labExtendCardPropNum")->Get<Label>()->text, "4");
  Shoot("wave-boosts");
  Tap("ok");
  Read("Spend 4 Tide Pearls on boosts?");
  Tap("m_btnRight");
  Read("1/4");
  // Compares the whole set of fields, so the boost that was not chosen must be absent and not
  // merely zero.
  EXPECT_EQ(Sent(Op("EnterSelect")), (sample::Fields{{"AddCardSelect", "1"}}));

  // A round without any cards to offer. The counter still moves on to 2/4, and the two seconds
  // give a card time to appear before its absence is checked.
  server.SetAnswer(Op("EnterSelect"),
                   R"({"data": {"curRound": "2", "allRound": "4", "OptionalCardIds": []}})");
  Tap("reroll");
  Read("2/4");
  StepFor(2);
  EXPECT_FALSE(Seen("pick"));
}

TEST_F(EvilWaveTour, ALostLookAtTheStoreOffersNothingThatIsSoldOut) {
  Enter();
  Tap("store");
  Settle();
  // Queued after the store has opened, so that the connection drops on the look after the purchase
  // and not on the first one.
  server.Next(sample::Fault::HangUp, Op("Store"));
  ExpectLogged("evilWave.php");
  Tap("m_btnBuy");
  Settle();
  while (UISystem::TopMessageBox()) Back();
  Read("Sold out");
  // Losing the look is not taken for losing the purchase: the exchange is not sent a second time.
  EXPECT_EQ(Asked(Op("Exchange")), 1);
}

TEST_F(EvilWaveTour, WindowsWithoutTheirDataLeadBack) {
  // A run has to be under way, or the hub would have no button to continue it.
  BeginRecruiting();
  Back();
  for (const auto& [button, operation] :
       {std::pair{"ContinueButtonObj", "EnterSelect"}, {"store", "Store"}, {"rank", "Rank"}}) {
    FailNext(Op(operation));
    Tap(button);
    Read(kRefusal);
    Back();
    ExpectTop("EvilWave");
  }
  Back();
  // The hub needs both answers; with either one refused the player ends up on the main screen.
  for (const char* operation : {"EnterGame", "GetEvilWaveCfg"}) {
    FailNext(Op(operation));
    // The entry may still be on view from the round before and is then tapped where it is.
    Seen("Evil Wave") ? Tap("Evil Wave") : TapEvent("Evil Wave");
    Read(kRefusal);
    Back();
    ExpectTop("MainInterface");
  }
}

TEST_F(EvilWaveTour, ARunIsGoneOnWithThoughItsNewsGotRefused) {
  BeginRecruiting();
  // Back from the recruitment, the hub asks how things stand and gets no answer. It still shows
  // the start button, which must lead into the run already begun and not offer another.
  FailNext(Op("EnterGame"));
  Back();
  Read(kRefusal);
  Back();
  Tap("StartButtonObj");
  Read("Take one of these cards.");
}

TEST_F(EvilWaveTour, TicketsForPropsUntilTheyRunShort) {
  // Seven props against a price of seven: the first press leaves 0, so the second is stopped
  // before a request goes out and BuyTicket is counted once.
  server.SetAnswer(Op("EnterGame"), R"({"data": {"UserStatus": "1", "UserTicket": "0", "PropNum": "7",
    "TicketInfo": {"Type": "2", "Cash": "7", "buyCounts": "0"}}})");
  // The next ticket costs 1, which 0 props cannot pay. The price stands in a field named Cash, but
  // with Type 2 it is taken from the props, so the player's cash stays as it was.
  server.SetAnswer(Op("BuyTicket"), R"({"data": {"Type": "2", "Cash": "1", "buyCounts": "1"}})");
  Enter();
  const std::int64_t cash = UserData::Info()->Cash();
  for (int press = 0; press < 2; ++press) Tap("buyTicket"), Tap("sure");
  ExpectTop("PropConsumeBoxPrefab");
  EXPECT_EQ(Asked(Op("BuyTicket")), 1);
  EXPECT_EQ(Wave().PropNum, 0);
  EXPECT_EQ(UserData::Info()->Cash(), cash);
  // Set before the shop opens, as the hub asks again once the shop is closed; the 12 read there
  // comes from this answer.
  server.SetAnswer(Op("EnterGame"), R"({"data": {"PropNum": "12"}})");
  Tap("m_btnRight");
  ExpectTop("UITreasureShopWindow");
  Settle();
  Back();
  Read("12");
  Tap("Rules");
  ExpectTop("CommonRole");
}

TEST_F(EvilWaveTour, FailuresAndOddMapsLeaveAWayOn) {
  SetOut();
  Tap("members");
  Tap("m_btnStar");
  Drag({0, -34}, {0, 68}, 1);
  StepFor(1);
  Tap("1 star");
  Read("Your team has no such cards.");
  Back();
  // The same button again, this time with its list refused: after the message is closed no empty
  // window may remain.
  FailNext(Op("GetUserCardInfo"));
  Tap("members");
  Read(kRefusal);
  Back();
  Settle();
  EXPECT_FALSE(UISystem::TopMessageBox());

  Visit("tile_-2_0", "EvilWaveSelectEvent");
  Tap("Meet them");
  ExpectLogged("evilWave.php");
  server.Next(sample::Fault::HangUp, Op("EnterMapInfo"));
  // Counted before the Back that asks for the map. The look that hangs up is one and its
  // repetition the other, hence looks + 2.
  const int looks = Asked(Op("EnterMapInfo"));
  EvilWaveMap::Instance->SetUpdate(false);
  Back();
  Settle();
  ExpectTop("EvilWaveMap");
  EXPECT_EQ(Asked(Op("EnterMapInfo")), looks + 2);

  // The tile that held a dialogue now answers with a combat step, its values sent as numbers where
  // other answers use strings. AddCards alone is enough for support to be offered.
  server.SetAnswer(Op("EnterBlock"), R"({"data": {"x": -2, "y": 0, "type": 1, "status": 2,
                                                  "stepInfo": {"StepType": 5, "AddCards": true}}})");
  Visit("tile_-2_0", "CombatEvents");
  EXPECT_TRUE(Seen("support"));
  Back();
  ExpectTop("EvilWaveMap");

  server.SetAnswer(Op("GetMapAwardByDay"), R"({"data": {"CurDays": "2", "DaysLimit": "3", "MapAward": []}})");
  Tap("funding");
  Tap("day");
  EXPECT_FALSE(Seen("m_details"));
  Back();

  EvilWaveTileManager& grid = *EvilWaveMap::Instance->TileManager;
  // Holds the same place twice and an x that does not fit into 32 bits. The later entry wins, so
  // the tile at 2, 0 ends with status 1, and the huge x must not stretch the extent.
  grid.Init(Json::Parse(
      R"([{"x": 2, "y": 0, "status": "2"}, {"x": 2, "y": 0, "status": "1"}, {"x": 9999999999, "y": 0}])"));
  EXPECT_EQ(grid.rect(), (EvilWaveTileManager::Extent{-3, 5, -2, 2}));
  EXPECT_EQ(grid.tileRoot->AllBelow<EvilWaveMapTile>().size(), 12u);
  EXPECT_EQ(grid.GetTile(2, 0)->Status(), "1");

  Back();
  FailNext(Op("EnterMapInfo"));
  Tap("ContinueButtonObj");
  Read(kRefusal);
  Back();
  ExpectTop("EvilWave");
}

// Dialogues and recruits in every order, perhaps with a fight to end on; each step brings a token and a
// trend.
TEST_F(EvilWaveTour, EveryChainEndsOnTheMapAndPaysOnce) {
  const std::map<char, std::string_view> windows{
      {'1', "EvilWaveSelectEvent"}, {'2', "EvilWaveRecruitEvent"}, {'5', "CombatEvents"}};
  // A type of zero stands for the end of the block: status 3 and no stepInfo. EnterBlock carries
  // the block's fields directly in data, BlockActions has them under blockInfos; the award lies
  // beside them in both.
  const auto answerWith = [&](char type, bool entering) {
    Json block = Json::Object({{"x", -2}, {"y", 0}, {"type", 1}, {"status", type ? 2 : 3}});
    if (type) {
      block.set(
          "stepInfo",
          Json::Parse(R"({"StepPerson": "keeper", "choose": ["talk_Go on_0_0_1"], "RecruitInfo": []})"));
      block["stepInfo"].set("StepType", std::string(1, type));
    }
    Json data = entering ? block : Json::Object({{"blockInfos", block}});
    data.set("award", Json::Parse(R"({"NorMalAward": [{"AwardType": "15", "AwardValue": "1"}],
        "SpecialAward": [{"AwardType": "14", "AwardValue": "1", "AwardNum": "1"}]})"));
    server.SetAnswer(Op(entering ? "EnterBlock" : "BlockActions"), Json::Object({{"data", data}}).dump());
  };
  std::vector<std::string> chains{"1", "2", "5"};
  // The list grows while it is read, so it is walked by index. Chains that end in a fight are not
  // extended: 3 of length one give 6 of two, 12 of three and 24 of four, 45 in all. The loop stops
  // at the first chain of four.
  for (std::size_t i = 0; chains[i].size() < 4; ++i) {
    for (char type : {'1', '2', '5'}) {
      if (chains[i].back() != '5') chains.push_back(chains[i] + type);
    }
  }

  SetOut();
  for (const std::string& chain : chains) {
    for (bool finished : {false, true}) {
      // Finishing a chain that ends in a fight would take a battle, so those are only left with
      // the back key.
      if (finished && chain.back() == '5') continue;
      SCOPED_TRACE(chain + (finished ? ", to its end" : ", then the back key"));
      // The zero character counts towards size(), so "12" becomes three steps, the last of which
      // makes answerWith end the block.
      const std::string steps = finished ? chain + '\0' : chain;
      Settle();
      std::int64_t tokens = Wave().Tokens;
      for (std::size_t step = 0; step < steps.size(); ++step) {
        answerWith(steps[step], step == 0);
        // The button belongs to the window that the previous step opened: a dialogue goes on by
        // its choice, a recruitment by leaving.
        Tap(step == 0 ? "tile_-2_0/m_touch" : steps[step - 1] == '1' ? "Go on" : "leave");
        ++tokens;
        // The award comes before the trends. Checking the tokens under both boxes shows that they
        // are booked at once and not again when the award is closed.
        for (const char* box : {"EvilWaveAward", "EvilWaveTrendValues"}) {
          ExpectTop(box);
          ASSERT_EQ(Wave().Tokens, tokens);
          Back();
        }
        if (steps[step]) ExpectTop(windows.at(steps[step]));
      }
      if (!finished) Back();
      ExpectTop("EvilWaveMap");
      if (!finished) ASSERT_EQ(Wave().Tokens, tokens);  // a finished block has the map asked for anew
    }
  }
}

TEST_F(EvilWaveTour, AnActionIsBookedAlsoWhenTheMapHasGone) {
  SetOut();
  Visit("tile_-2_0", "EvilWaveSelectEvent");
  server.SetAnswer(Op("BlockActions"),
                   R"({"data": {"curConsume": {"UserMapCoins": 7, "UserAvailablePoint": 9},
    "award": {"NorMalAward": [{"AwardType": "2", "AwardValue": "5"}]}}})");
  const std::int64_t cash = UserData::Info()->Cash();
  // Late holds the answer back until Release, and by then BacktoRoot has taken away the windows
  // that asked for it.
  server.Next(sample::Fault::Late, Op("BlockActions"));
  Tap("Meet them");
  UISystem::BacktoRoot();
  server.Release();
  Settle();
  EXPECT_EQ(UserData::Info()->Cash(), cash + 5);
  EXPECT_EQ(Wave().Tokens, 93);
  EXPECT_EQ(Wave().Integral, 45);
}

TEST_F(EvilWaveTour, ALogoutAtTheClearanceSendsNothing) {
  SetOut();
  EvilWaveAward::ShowClearanceAward(
      Json::Parse(R"({"NorMalAward": [{"AwardType": "1", "AwardValue": "5"}]})"));
  Read("The wave is broken!");
  GameClient::Instance().Logout();
  // Gives a Reset time to go out. Closing the clearance with the back key would send one; a logout
  // must not.
  StepFor(1);
  EXPECT_EQ(Asked(Op("Reset")), 0);
}

TEST_F(EvilWaveTour, ALostAnswerAtTheClearanceEndsNoSecondRun) {
  SetOut();
  EvilWaveAward::ShowClearanceAward(
      Json::Parse(R"({"NorMalAward": [{"AwardType": "1", "AwardValue": "5"}]})"));
  Read("The wave is broken!");
  ExpectLogged("transfer closed");
  // A lost answer leaves open whether the run has ended. Asking again might end the next one, so
  // Reset is counted once.
  server.Next(sample::Fault::HangUp, Op("Reset"));
  Back();
  Settle();
  Back();  // what tells of it
  ExpectTop("EvilWave");
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Asked(Op("Reset")), 1);
}

TEST_F(EvilWaveTour, TheTeamListsCardsOfNoRaceUnderAllOnlyAndSkipsUnknownOnes) {
  // Card 777777 is unknown and takes up no index, so card 1 is number 2 and card 10001 number 3.
  // Three of the four that remain have status 1, hence "3/4"; card 1 with status 0 is not shown
  // for a fight.
  evilwave::TeamList list(Json::Parse(R"([{"CardId": "8001", "Status": "1"}, {"CardId": "13", "Status": "1"},
      {"CardId": "777777", "Status": "1"}, {"CardId": "1", "Status": "0"}, {"CardId": "10001", "Status": "1"}])"),
                          evilwave::ContentType::FightSelect);
  EXPECT_EQ(list.CountText(), "3/4");
  EXPECT_EQ(list.shown, (std::vector<std::size_t>{1, 0, 3}));
  list.List(2, 0, 0);
  EXPECT_EQ(list.shown, std::vector<std::size_t>{1});
  // With the limit at one, a second card is turned down and does not replace the first.
  list.MaxSelectedCount = 1;
  EXPECT_TRUE(list.Toggle(0));
  EXPECT_FALSE(list.Toggle(1));
}

TEST_F(EvilWaveTour, AFilterKeepsTheOrderAndDropsASingleChoiceThatItHides) {
  constexpr int kStrongestFirst = 3;
  evilwave::TeamList list(Json::Parse(R"([{"CardId": "1"}, {"CardId": "12"}])"),
                          evilwave::ContentType::Meditate);
  EXPECT_EQ(list.shown, (std::vector<std::size_t>{0, 1}));
  list.Toggle(0);
  // Hides neither card and only turns the order round, so the choice made before stays. The 5 in
  // the next call hides both, and the choice goes with them.
  list.List(1, 0, kStrongestFirst);
  EXPECT_EQ(list.shown, (std::vector<std::size_t>{1, 0}));
  EXPECT_EQ(list.Chosen().size(), 1u);
  list.List(1, 5, kStrongestFirst);
  EXPECT_TRUE(list.Chosen().empty());
}

TEST_F(EvilWaveTour, OnlyAContractLinksToItsCard) {
  // ExtraCard is a placeholder. For card 10001 it becomes a link to card 1; for card 12 it becomes
  // nothing, which leaves "Calls .".
  const SkillData skill(Json::Parse(R"({"SkillId": "9", "DESCRIBE_NEW": "Calls ExtraCard."})"));
  EXPECT_NE(SkillDescribe::Description(skill, evilwave::TeamCard("10001")).find("card:1\""),
            std::string::npos);
  EXPECT_NE(SkillDescribe::Description(skill, evilwave::TeamCard("12")).find("Calls ."), std::string::npos);
}

TEST_F(EvilWaveTour, TheNextPlayerStartsAnew) {
  BeginRecruiting();
  Back();
  Read("Continue");
  // Written by hand so that the values surely differ from those of an empty run; the logout must
  // clear them at once, before any time passes.
  Wave().Tokens = 5;
  Wave().MapId = "2";
  GameClient::Instance().Logout();
  EXPECT_EQ(Wave().Tokens, 0);
  EXPECT_EQ(Wave().MapId, "");
  Settle();
  EnterHub();
  Enter();
  Tap("ContinueButtonObj");
  Read("1/4");
  EXPECT_TRUE(Sent(Op("EnterSelect")).empty());
}

TEST(EvilWaveRules, WhereTheStartButtonLeads) {
  using enum Entry::Start;
  // Several rows meet more than one condition and so fix which comes first. The first row has the
  // guide unseen and status 3 as well, yet the fights being over wins; in the third the free run
  // wins over the map.
  const struct {
    const char* answer;
    Entry::Start start;
  } cases[] = {{R"({"FightStatus": "2", "NoviceGuide": "0", "UserStatus": "3"})", FightsOver},
               {R"({"NoviceGuide": "0", "FreeProp": "0"})", Guide},
               {R"({"FreeProp": "0", "UserStatus": "3"})", FreeRun},
               {R"({"UserStatus": "2"})", Recruitment},
               {R"({"UserStatus": "3"})", Map},
               {R"({"UserStatus": "1", "UserTicket": "0"})", NoTicket},
               {R"({"UserStatus": "4", "UserTicket": "1"})", PaidRun},
               {R"({"UserStatus": "5", "UserTicket": "1"})", Nothing}};
  for (const auto& one : cases) {
    Entry entry;
    entry.Enter(Json::Parse(one.answer));
    EXPECT_EQ(entry.start(), one.start) << one.answer;
  }
}

// Type picks the limit and buyCounts is taken off it. With cash that is 1 - 0 = 1; after the
// purchase the next ticket goes by props, 3 - 1 = 2; with a count of 2 it is 3 - 2 = 1.
TEST(EvilWaveRules, TicketsAreCountedByTheCurrencyThatBuysTheNext) {
  Entry entry;
  entry.Enter(Json::Parse(R"({"TicketInfo": {"Type": "1", "buyCounts": "0"}})"));
  entry.Configure(Json::Parse(R"({"Ticket": {"CashBuyTimes": "1", "PropBuyTimes": "3"}})"));
  EXPECT_EQ(entry.enableByCount(), 1);
  entry.Bought(Json::Parse(R"({"Type": "2", "Cash": "10", "buyCounts": "1"})"));
  EXPECT_EQ(entry.enableByCount(), 2);
  entry.Enter(Json::Parse(R"({"TicketInfo": {"Type": "2", "buyCounts": "2"}})"));  // one's answer was lost
  EXPECT_EQ(entry.enableByCount(), 1);
}

TEST(EvilWaveRules, WhereABlockLeads) {
  // The two columns differ only at status 3: a finished dialogue is shown again on entering but
  // leads to the map after an action, and so does a block without a step, which on entering leads
  // nowhere. For recruits an empty list still opens the window, while null does not.
  const struct {
    const char* block;
    Next entered, acted;
  } cases[] = {
      {R"({"status": 2, "stepInfo": {"StepType": "4"}})", Next::Dialogue, Next::Dialogue},
      {R"({"status": 3, "stepInfo": {"StepType": "1"}})", Next::Dialogue, Next::Map},
      {R"({"status": 3, "stepInfo": {"StepType": "2", "RecruitInfo": []}})", Next::Recruit, Next::Recruit},
      {R"({"status": 2, "stepInfo": {"StepType": "2", "RecruitInfo": null}})", Next::Nowhere, Next::Nowhere},
      {R"({"status": 3, "stepInfo": {"StepType": "5"}})", Next::Combat, Next::Combat},
      {R"({"status": 3})", Next::Nowhere, Next::Map}};
  for (const auto& one : cases) {
    EXPECT_EQ(evilwave::AfterEntering(Json::Parse(one.block)), one.entered) << one.block;
    EXPECT_EQ(evilwave::AfterAction(Json::Parse(one.block)), one.acted) << one.block;
  }
}

}  // namespace
