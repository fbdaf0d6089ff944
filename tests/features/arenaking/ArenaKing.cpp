/*
 * Plays the arena-king mode from the outside: the tours tap buttons, read the texts on screen and
 * compare the requests that reached the test server with what those taps should have caused.
 * Answers and failures are queued on the server before the tap that consumes them, so the order of
 * those lines matters. Balances such as cash are noted before a purchase and compared afterwards.
 * Most tours post the draft directly and start in the hall, while one walks the whole way from the
 * rules through draft, editor, skill choice and battles back to the arena.
 */
#include "battle/PlayBattle.h"
#include "core/GameClient.h"
#include "data/player/Seams.h"
#include "data/player/UserCards.h"
#include "data/static/CardData.h"
#include "features/arenaking/ArenakingArenaHall.h"
#include "features/arenaking/Offers.h"
#include "features/arenaking/deck/ArenakingSetSkill.h"
#include "features/arenaking/deck/UIArenakingConfigureCard.h"
#include "features/arenaking/draft/UIArenakingGetCard.h"
#include "features/arenaking/fights/Rows.h"
#include "features/decks/DeckTour.h"
#include "ui/kit/common/Common.h"

namespace {

std::string Op(std::string_view name) {
  return fmt::format("arenaking.php?do={}", name);
}

class ArenaKingTour : public DeckTour {
 protected:
  // The data is pasted in as raw JSON, so a text must bring its own quotes: "false" gives
  // {"status": 1, "data": false}. The doubled braces are how fmt writes literal ones.
  void Answer(std::string_view name, std::string_view data) {
    server.SetAnswer(Op(name), fmt::format(R"({{"status": 1, "data": {}}})", data));
  }
  // Asks the server without any window and steps the game until the answer is there, since a
  // request cannot finish while the loop stands still.
  static Json Post(std::string_view name, Form form = {}) {
    auto asking = GameServer::Request(Op(name), std::move(form), Asker::Actor);
    StepUntil([&] { return asking.done(); });
    return asking.result().Data();
  }
  // Which page opens depends on how far the server says the player has come, so the caller names
  // the one to expect.
  static void Enter(std::string_view page) {
    Tap("arena");
    Tap("arenaKing");
    ExpectTop(page);
    Settle();
  }
  // With a pool of ten and a deck of three.
  static void EnterHall() {
    // Each pick is answered with the next offer as a text of ids, of which the first is taken. An
    // answer that is no text means that the draft is over and ends the loop.
    for (Json offer = Post("EnterSelect")["OptionalCardIds"]; offer.isText();)
      offer = Post("SelectCard", {{"CardId", decks::SplitIds(offer.text())[0]}});
    // Later tours rely on this very deck: the editor's marks, the saved "1_11_3" and the card
    // behind slot 0 all follow from 1_2_3 and rune 3.
    Post("SaveCardGroup", {{"UserCardIds", "1_2_3"}, {"RuneIds", "3"}});
    Enter("ArenakingArenaHall");
  }
  static void Page(std::string_view button, std::string_view window, std::string_view picture = {}) {
    Tap(button);
    ExpectTop(window);
    Settle();
    if (!picture.empty()) Shoot(picture);
  }
  // Steps half a second before every look, so that a box which opens shortly after another was
  // closed is still caught.
  static void CloseBoxes() {
    for (StepFor(0.5); UISystem::TopMessageBox(); StepFor(0.5)) Back();
  }
  static bool InMode() { return seams::ArenaKingIsOnTop(); }
  static std::int64_t Cash() { return UserData::Info()->Cash(); }
};

// The next zone may be a number or a text, and may be missing. Going from 3 to 2 shows "down" and
// zone 2, whereas 6 with a next zone of 7 shows "top" but stays at 6, and 1 with 0 stays at 1.
TEST(ArenaKingRules, ARankedPlayerIsHeadingForAZoneThatExists) {
  const std::tuple<int, const char*, std::string_view, int> cases[] = {
      {3, "{}", "", 3},
      {3, R"({"NextWarZone": "3"})", "", 3},
      {3, R"({"NextWarZone": 2})", "down", 2},
      {6, R"({"NextWarZone": 7})", "top", 6},
      {1, R"({"NextWarZone": 0})", "down", 1},
  };
  for (const auto& [zone, record, arrow, shown] : cases) {
    const arenaking::ZoneMove move = arenaking::MoveOf(zone, Json::Parse(record));
    EXPECT_EQ(move.arrow, arrow) << record;
    EXPECT_EQ(move.zone, shown) << record;
  }
}

TEST_F(ArenaKingTour, FromTheDraftToTheNextWarZone) {
  Enter("ArenakingRule");
  Read("This season's runes: Kerbstone Oath, Cairn of the Ox,");
  EXPECT_FALSE(Seen("00:00:00")) << "they have begun";
  Shoot("king-rules");
  Tap("draft");
  Read("The challenger plays first.");
  Settle();
  Shoot("king-rule-box");
  Tap("ok");
  Read("Your pool: 0/12");
  Page("runes", "ArenakingRunes");
  StepFor(1);
  Shoot("king-runes");
  Tap(Loop().SelectCardObj()->object().name());
  EXPECT_TRUE(CardRuneDetailsWindow::current);
  Back();
  Back();
  // The slot 1 + i % 3 runs 2, 3, 1, 2 and so on, so every place of an offer is picked from. The
  // button "next" must be missing before each of the ten picks, thus up to a pool of nine.
  for (int i = 1; i <= 10; ++i) {
    EXPECT_FALSE(Seen("next"));
    if (i == 5) StepFor(1.5), Shoot("king-draft");
    Tap(fmt::format("offer{}/pick", 1 + i % 3));
    Read(fmt::format("Your pool: {}/12", i));
  }
  Tap("next");
  Read("Every card can learn one new skill");
  Back();
  EXPECT_EQ(Marked().size(), 10u);

  const auto cash = Cash();
  Centre("8");
  EXPECT_TRUE(Seen("fx_rectBtn_active"));
  Shoot("king-editor");
  Page("skill", "ArenakingSetSkill");
  Tap("skill1");
  Tap("others");
  // Asking for other skills costs 10 and drops the selection, so "learn" has to stay disabled
  // until a skill of the new offer is tapped.
  Tap("sure");
  EXPECT_FALSE(*Seen("learn")->Get<Button>()->interactable) << "another offer ends the selection";
  EXPECT_EQ(Cash(), cash - 10);
  Tap("skill2");
  Shoot("king-skill");
  Page("learn", "ArenakingConfigureCard");
  // The player's copy of the card must carry the skill that was sent, without waiting for the
  // cards to be loaded anew.
  EXPECT_EQ(UserData::Cards()->GetUserCardInfo("8").SkillNew(), Sent(Op("SelectNewSkill"))["Skill"]);
  EXPECT_FALSE(Seen("fx_rectBtn_active"));
  Page("skill", "ArenakingSetSkill");
  Tap("skill1");
  Tap("learn");
  EXPECT_EQ(Asked(Op("SelectNewSkill")), 1) << "the choice stands";
  Back();

  Tap("runes");
  TapEntry("11");
  Page("save", "ArenakingArenaHall", "king-hall");
  EXPECT_EQ(Sent(Op("SaveCardGroup"))["UserCardIds"], "1_2_3_4_5_6_7_8_9_10");
  EXPECT_EQ(Sent(Op("SaveCardGroup"))["RuneIds"], "11");
  // A first deck has no id yet, so none may be sent. Saving an existing deck does send its
  // GroupId, as the hall's tour checks.
  EXPECT_FALSE(Sent(Op("SaveCardGroup")).has("GroupId"));

  const auto coins = UserData::Info()->Coins();
  Tap("fight");
  Read("have not chosen a new skill");
  Page("sure", "GetOpponent");
  EXPECT_FALSE(*Seen("fight")->Get<Button>()->interactable);
  Tap("001");
  Shoot("king-opponents");
  Tap("fight");
  ASSERT_TRUE(PlayBattle("king-result"));
  CloseBoxes();
  ExpectTop("ArenakingArenaHall");
  Read("War zone: Bronze Zone");
  EXPECT_EQ(UserData::Info()->Coins(), coins);

  Tap("fight");
  Page("sure", "GetOpponent");
  Page("revenge", "ArenakingRevengeList", "king-revenge");
  Tap("fightBack");
  PlayBattle();
  Settle();
  EXPECT_EQ(Sent(Op("FightRevenge"))["Opponent"], "1004");
  // One request opened the list and the second followed the battle, which is what removes a beaten
  // opponent from it.
  EXPECT_EQ(Asked(Op("RevengeList")), 2);
  Back();
  Page("log", "ArenakingFightRecord", "king-log");
  Tap("replay");
  EXPECT_TRUE(PlayBattle());
  for (int i = 0; i < 3; ++i) Settle(), Back();
  ExpectTop("Arena");
  EXPECT_FALSE(InMode());
}

TEST_F(ArenaKingTour, ABattleThatHasComeBackMeanwhileCanBeFought) {
  EnterHall();
  // No battle is left and RecoverCD is 3, so stepping 5 seconds outlasts the wait. The button must
  // then wake up with the opponent chosen earlier still selected.
  Answer("GetOpponent", R"({"Opponents": {"1": {"Opponent": "1004", "NickName": "Vex"}},
                            "UserFightInfo": {"FightCount": 0, "RecoverCD": 3}})");
  Tap("fight");
  Page("sure", "GetOpponent");
  Tap("000");
  StepFor(5);
  EXPECT_TRUE(*Seen("fight")->Get<Button>()->interactable);
}

TEST_F(ArenaKingTour, WhomHeHasBeatenIsNotOfferedAgainThoughTheNextLookIsRefused) {
  EnterHall();
  Tap("fight");
  Page("sure", "GetOpponent");
  Page("revenge", "ArenakingRevengeList");
  // Queued after the list has been loaded, so that the refusal hits the second look, the one that
  // follows the battle. The stale list must then close instead of offering the same opponent
  // again.
  FailNext(Op("RevengeList"));
  Tap("fightBack");
  PlayBattle();
  Read(kRefusal);
  CloseBoxes();
  ExpectTop("GetOpponent");
}

TEST_F(ArenaKingTour, TheHallSellsBattlesAndKeepsSeveralDecks) {
  EnterHall();
  const auto cash = Cash();
  EXPECT_TRUE(Seen("One more in"));
  Tap("buy");
  Tap("sure");
  Read("Battles left: 5");
  Read(std::to_string(cash - 20));
  EXPECT_FALSE(Seen("One more in"));
  Tap("buy");
  Read("for 30 diamonds");
  Back();

  Page("draw", "ArenakingGetCard");
  // The first answer is held back while a second press arrives by a direct call. Exactly one
  // request may result, or the player would pay for two extra draws.
  server.Next(sample::Fault::Late, Op("ExtraCard"));
  Tap("extra");
  UISystem::FindWindow<UIArenakingGetCard>()->OnGetNewCard();
  StepFor(0.2);
  server.Release();
  Tap("offer1/pick");
  Read("Your pool: 11/12");
  EXPECT_EQ(Asked(Op("ExtraCard")), 1);
  Back();
  Read("Extra draws: 1");

  Page("editCards", "ArenakingConfigureCard");
  EXPECT_EQ(Marked(), (Ids{"3", "2", "1"}));
  // Taking out 2 leaves a gap in the middle which 11 then fills: the deck is saved as 1_11_3, not
  // as 1_3_11.
  TapEntry("2");
  TapEntry("11");
  Page("save", "ArenakingArenaHall");
  EXPECT_EQ(Sent(Op("SaveCardGroup")),
            (sample::Fields{{"UserCardIds", "1_11_3"}, {"GroupId", "1"}, {"RuneIds", "3"}}));

  Pick("decks", 1, "Deck 2");
  Tap("decks");
  Back();  // which leaves the new deck chosen
  Settle();
  EXPECT_EQ(Asked(Op("SwitchGroup")), 0);
  Page("editCards", "ArenakingConfigureCard");
  EXPECT_EQ(Marked(), Ids{});
  TapEntry("5");
  Page("save", "ArenakingArenaHall");
  Pick("decks", -1, "Deck 1");
  EXPECT_EQ(Sent(Op("SwitchGroup"))["GroupId"], "1");
  EXPECT_EQ(UserData::Info()->DefaultGroup(), "1");

  Tap("reset");
  Tap("sure");
  Read("costs 100 diamonds");
  Page("sure", "ArenakingRule");
  // 20 for the battles and 100 for the reset; the extra draw and the deck changes cost no
  // diamonds.
  EXPECT_EQ(Cash(), cash - 120);
}

TEST_F(ArenaKingTour, RankingsOfTheOpenZones) {
  EnterHall();
  Tap("fight");
  Page("sure", "GetOpponent");
  Page("ranks", "ArenakingRank", "king-ranks");
  Page("awards", "ArenakingRankAwards", "king-awards");
  Read("11~50");
  EXPECT_TRUE(Seen("x 5")) << "the chips of a card";
  Back();
  Page("zones", "ArenakingAllWarZone");
  Read("Ada Wick");
  EXPECT_EQ(Sent(Op("MyWarZoneRank"))["ZoneId"], "1");
  Tap("help");
  Shoot("king-zone-rules");
  Back();
  Tap("aroundMe");
  Drag({-410, -200}, {0, 402}, 3);
  StepFor(1.5);
  Read("Gold Zone");
  Shoot("king-zones");
  Tap("zoneRanks");
  Tap("zone4");
  ExpectTop("ArenakingAllWarZone");
  Page("zone3", "ArenakingRank");
  Read("Quill");
  EXPECT_EQ(Sent(Op("WarZoneRank"))["ZoneId"], "3");
  // A refused request must leave the former list together with its title, so both Quill and Silver
  // Zone are read before the second try brings Iron Zone.
  FailNext(Op("GetMyRank"));
  Tap("aroundMe");
  CloseBoxes();
  Read("Quill");
  Read("Silver Zone");
  Tap("aroundMe");
  Read("Iron Zone");
}

TEST_F(ArenaKingTour, WindowsAboveTheModeShowThePlayersOwnCards) {
  EnterHall();
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
  Read("First Light");
  // Loads the player's own cards while the mode lies underneath. Back in the hall, slot 0 must
  // still lead to the mode's editor.
  UserData::RequestUserCards();
  StepFor(1);
  Back();
  ExpectTop("ArenakingArenaHall");
  Settle();
  Tap("card0");
  Tap("To the deck");
  Await<UIArenakingConfigureCard>();
}

TEST_F(ArenaKingTour, AnUnknownStageLeavesThePlayerHisOwnCards) {
  Answer("EnterGame", R"({"Schedule": "9"})");
  Enter("ArenakingEnterGame");
  EXPECT_TRUE(InMode());
  Back();
  EXPECT_FALSE(InMode());

  Page("arenaKing", "ArenakingEnterGame");
  GameClient::Instance().Logout();
  StepFor(1);
  EXPECT_FALSE(InMode());
}

TEST_F(ArenaKingTour, APageThatFailsToLoadLeadsOutOfTheMode) {
  Answer("EnterGame", R"({"Schedule": "3"})");
  FailNext(Op("EnterConfigure"));
  Tap("arena");
  Tap("arenaKing");
  Read(kRefusal);
  CloseBoxes();
  ExpectTop("Arena");
}

TEST_F(ArenaKingTour, ACardOfferedTwiceJoinsOnceAndElevenHeadsGoOn) {
  // Ten cards are chosen already, and "false" in place of the next offer ends the draft. The pool
  // therefore closes at 11/11 instead of waiting for a twelfth card.
  Answer("EnterSelect", R"({"SelectedCardIds": "1_2_3_4_5_6_7_8_9_10", "OptionalCardIds": "11_11_12_13"})");
  Answer("SelectCard", "false");
  Enter("ArenakingRule");
  Page("draft", "ArenakingGetCard");
  StepFor(2);
  FailNext(Op("SelectCard"));
  Tap("offer1/pick");
  Read(kRefusal);
  Back();
  EXPECT_FALSE(UISystem::TopMessageBox()) << "it is told once";
  Tap("offer1/pick");
  StepFor(1);
  Read("Your pool: 11/11");
  EXPECT_TRUE(Seen("next"));
}

TEST_F(ArenaKingTour, AnUnknownRewardHidesOnlyItself) {
  EnterHall();
  // An empty list of opponents comes as an array, a filled one as an object. The reward of type 4
  // hides its own part, while the battles left and the price of 77 must still be shown.
  Answer("GetOpponent",
         R"({"Opponents": [], "UserFightInfo": {"WarZone": 2, "FightCount": 3, "BuyBattlesCash": 77,
                            "NextZoneReward": [{"AwardType": "4", "AwardValue": "8888"}]}})");
  Tap("fight");
  Page("sure", "GetOpponent");
  EXPECT_FALSE(Seen("m_objNext"));
  Read("Battles left: 3");
  Tap("buy");
  Read("for 77 diamonds");
}

TEST_F(ArenaKingTour, TheSkillChoiceTakesStrangeCardsAndLongOffers) {
  EnterHall();
  Page("editCards", "ArenakingConfigureCard");
  OpenWindow(&ArenakingSetSkill::Init, "99");
  Settle();
  ExpectTop("ArenakingConfigureCard");
  EXPECT_EQ(Asked(Op("GetSkill")), 0);

  // The 0 in second place stands for no skill, so skill2 has no button, and six entries must not
  // upset the window. Cash comes as a text here and Refresh as a number.
  Answer("GetSkill", R"({"Skills": "101_0_103_104_105_106", "Cash": "5", "Refresh": 0})");
  Centre("4");
  Page("skill", "ArenakingSetSkill");
  EXPECT_FALSE(Seen("skill2"));
  EXPECT_TRUE(Seen("Scratch"));
}

TEST_F(ArenaKingTour, SlotsLeadToTheEditorAndOnToTheSkillAndWheelsNarrowThePool) {
  EnterHall();
  Tap("card0");
  Tap("To the deck");
  Await<UIArenakingConfigureCard>();
  Pick("star", 1, Common::FillByKey("startLv_1"));
  EXPECT_LT(Listed().size(), 10u);
  for (const std::string& id : Listed()) EXPECT_EQ(decks::OwnedCard(id).BaseCard()->Star(), 1);
  // Slot 0 holds card 1 of the deck 1_2_3, hence the UserCardId that the skill window asks for.
  Tap("card0");
  Page("Choose skill", "ArenakingSetSkill");
  EXPECT_EQ(Sent(Op("GetSkill"))["UserCardId"], "1");
}

}  // namespace
