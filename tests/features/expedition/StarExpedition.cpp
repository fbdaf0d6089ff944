/*
 * Plays the star expedition against the sample server: choosing a team, scouting, fighting,
 * reviving, and the ranking, themes and shops around it. The tests work through the same buttons
 * as a player and check what was sent, what the labels say and how much cash is left. The card
 * windows are all driven through the CardPicker's loop of cards, so Centre, Pick and Marked serve
 * each of them. A test that needs a special state sets the server's answers before entering, since
 * the hub loads its data when it opens.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/expedition/Offers.h"
#include "features/expedition/StarExpeditionInterface.h"
#include "features/expedition/StarExpeditionShops.h"
#include "features/expedition/team/StarExpeditionCardsRunesSet.h"
#include "features/expedition/team/StarExpeditionCreaTeam.h"
#include "features/tutorial/GuideTour.h"
#include "features/tutorial/dialogs/Box.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

class ExpeditionTour : public HubTour {
 protected:
  static void Enter() {
    TapEvent(Common::FillByKey("hub_stars"));
    At("StarExpeditionInterface");
  }
  static void At(std::string_view window, Line line = Line::current()) {
    ExpectTop(window, line);
    Settle(line);
  }
  static StarExpeditionInterface& Hub() { return *UISystem::FindWindow<StarExpeditionInterface>(); }
  // Finds whichever card window is open by its CardPicker base, so one must be open when this is
  // called.
  static CardLoop& Loop() { return *UISystem::FindWindow<expedition::CardPicker>()->m_parentCardLoop; }
  static std::int64_t Cash() { return UserData::Info()->Cash(); }

  // An id that is not in the list fails here, but ASSERT leaves just this helper and the test goes
  // on. The wait lets the loop come to rest, since later taps and drags act on the card in the
  // middle.
  static void Centre(const std::string& id) {
    ASSERT_TRUE(Loop().MoveToUserCardRune(id)) << id;
    StepFor(1.5);
  }
  // A quick flick on the centred card puts it in; the same flick on a card that is already in
  // takes it out.
  static void Pick(const decks::Ids& ids) {
    for (const std::string& id : ids) {
      Centre(id);
      Drag({-290, 10}, {}, 0.05);
      StepFor(1);
    }
  }
  // The ids are sorted, so this tells which cards are marked and not in which order they were
  // picked. Unmarked entries leave blanks that do not show in the joined text.
  static std::string Marked() {
    decks::Ids ids;
    for (const auto& entry : Loop().entries()) ids.push_back(entry.isSelect ? entry.id : "");
    std::ranges::sort(ids);
    return decks::JoinIds(ids);
  }
  // Saving asks twice: first whether to go with this team, then whether to keep it as the preset.
  // Both are answered with yes here.
  static void SetOut() {
    Tap("m_beigin");
    At("StarExpeditionCreaTeam");
    Pick({"50001", "50006", "50009", "50013"});
    Shoot("expedition-team");
    Tap("save");
    Tap("sure");
    Read("Keep it as your preset team, too?");
    Tap("sure");
    At("StarExpeditionInterface");
  }
  // The answer is held back until Release, so the second press falls while the first request is
  // still open, and one request must come of it. OnClick is called directly to get both presses in
  // before anything else happens. Asked counts from the start of the test, so the operation must
  // not have been used earlier in it.
  void PressTwice(std::string_view button, const std::string& operation) {
    server.Next(sample::Fault::Late, operation);
    for (int press = 0; press < 2; ++press) Seen(button)->Get<Button>()->OnClick();
    StepFor(1);
    server.Release();
    Settle();
    EXPECT_EQ(Asked(operation), 1);
  }
};

TEST_F(ExpeditionTour, FromATeamToItsRevival) {
  Enter();
  EXPECT_TRUE(*Seen("m_cardsConfig")->Get<Button>()->interactable) << "also before a run";
  Shoot("expedition-idle");
  SetOut();
  EXPECT_EQ(Sent("pve.php?do=SetUserCardOption")["CardIds"], "50001_50006_50009_50013");
  // The yes to the second question in SetOut travels with the team as preCard.
  EXPECT_EQ(Sent("pve.php?do=SetUserCardOption")["preCard"], "1");

  Tap("Tap to scout");
  Read("Thin Air");
  Shoot("expedition-enemy");
  Tap("Thin Air");
  Read("Wounds do not heal");
  Back();
  for (const char* defender : {"card", "rune"}) {
    Tap(defender);
    ExpectTop(CardRuneDetailsWindow::kPath);
    Back();
  }
  Back();

  // Without a battle deck the fight does not begin; closing the message leads to the deck editor
  // instead.
  Tap("fight");
  Read("Put some cards into your battle deck first.");
  Back();
  At("StarExpeditionCardsRunesSet");
  Pick({"50001", "50013", "50006"});
  Tap("m_runesTab");
  Pick({"60002"});
  Tap("m_cardsTab");
  EXPECT_EQ(Marked(), "50001_50006_50013");
  Tap("save");
  At("StarExpeditionInterface");
  // The request keeps the order of picking, 50013 before 50006, while Marked() above has sorted
  // them.
  EXPECT_EQ(Sent("pve.php?do=SetUserCardGroup")["CardIds"], "50001_50013_50006");
  EXPECT_EQ(Sent("pve.php?do=SetUserCardGroup")["RuneIds"], "60002");

  const int loads = Asked("pve.php?do=Default");
  Tap("fight");
  Tap("m_ButtonEntryTheme");
  Read("Long Night");
  Shoot("expedition-battle-themes");
  Back();
  EXPECT_TRUE(PlayBattle("expedition-result"));
  // The count was taken just before the fight, so the two loads belong to the fight and the return
  // from it.
  EXPECT_EQ(Asked("pve.php?do=Default"), loads + 2);
  Read("150");
  Shoot("expedition-run");
  Tap("replay");
  EXPECT_TRUE(PlayBattle());

  // Joins the labels for five and four stars; each reads (2/2) while nobody has fallen.
  const auto allAlive = [] {
    return *Hub().m_5s_RemainingCard->text + *Hub().m_4s_RemainingCard->text == "(2/2)(2/2)";
  };
  // How a fight ends is not fixed here, so up to six are fought until a card falls. The assertion
  // behind the loop stops the test if none did, as there would be nothing to revive.
  for (int fight = 0; fight < 6 && allAlive(); ++fight) {
    Tap("fight");
    PlayBattle();
  }
  ASSERT_FALSE(allAlive());
  Tap("setcards");
  At("StarExpeditionCardsRunesSet");
  // The fallen have to be counted before the revival, which turns them back into living entries.
  // At 20 each, three of them would cost 60.
  const std::int64_t cash = Cash(), dead = std::ranges::count(Loop().entries(), false,
                                                              &CardLoop::CardElementStruct::isAlive);
  Tap("btn_revivi");
  EXPECT_EQ(Cash(), cash - 20 * dead);
  Back();
  At("StarExpeditionInterface");
  EXPECT_TRUE(allAlive());

  Tap("reset");
  Tap("sure");
  Read("Not under way");
}

TEST_F(ExpeditionTour, AFallenCardStaysUntilItIsRevived) {
  // Two of the owned cards have fallen: 50013 stands in the deck, 50009 does not. 50001 is alive
  // and in the deck. Reviving all is priced at 900, more than there is cash.
  server.SetAnswer("pve.php?do=GetUserCardGroup", R"({"reviviExpand": "30", "reviviTotal": "900", "data": [
    {"UserCardId": "50013", "fight": "1", "alive": "0"}, {"UserCardId": "50001", "fight": "1", "alive": "1"},
    {"UserCardId": "50009", "alive": "0"}, {"UserCardId": "7", "fight": "1", "alive": "1"}]})");
  // An empty answer leaves the client to work out the rest for itself.
  server.SetAnswer("pve.php?do=ReliveCard", "{}");
  Enter();
  SetOut();
  Tap("m_cardsConfig");
  At("StarExpeditionCardsRunesSet");
  auto& editor = *UISystem::FindWindow<StarExpeditionCardsRunesSet>();
  EXPECT_EQ(Loop().entries().back().id, "50013");  // the weakest
  EXPECT_FALSE(*editor.btn_revivi->interactable);
  Tap("star");
  Settle();
  UISystem::FindMessageBox<SelectGroup>()->OnSelectGroupClickElement(1);
  Settle();
  // The chosen star group has no cards, so the list is empty while the deck is not. Taking all out
  // must still work on the deck.
  EXPECT_TRUE(Loop().entries().empty());
  Tap("takeAll");
  Read("A fallen card stays");
  Back();
  Tap("star");
  Settle();
  UISystem::FindMessageBox<SelectGroup>()->OnSelectGroupClickElement(0);
  Settle();
  Pick({"50009"});
  Read("A fallen card stays");
  Back();
  // Taking all out removed 50001 and left the fallen 50013, and the fallen 50009 could not be put
  // in.
  EXPECT_EQ(decks::JoinIds(editor.m_UICardPlaceMain->GetEquipCards()), "50013");
  Shoot("expedition-deck");

  const std::int64_t cash = Cash();
  // The button revives the card in the middle of the loop, which is still 50009 from the last
  // Pick.
  Tap("revive");
  EXPECT_EQ(Sent("pve.php?do=ReliveCard")["UserCardId"], "50009");
  EXPECT_EQ(Cash(), cash - 30);
  Pick({"50009"});
  EXPECT_EQ(Marked(), "50009_50013");
  Tap("card1");
  Tap("Take out");
  EXPECT_EQ(Marked(), "50013");
  // One revival at 30 brings the total from 900 down to 870, which is still too much.
  EXPECT_FALSE(*editor.btn_revivi->interactable);
  for (const char* step : {"more", "m_ExchangeSlider", "exchange", "Use"}) Tap(step);
  Read("Done");
  Back();
  At("StarExpeditionCardsRunesSet");
  // More cash has just been exchanged, and the open editor has to notice that without being opened
  // again.
  EXPECT_TRUE(*editor.btn_revivi->interactable);
  const std::int64_t left = Cash();

  Centre("50013");
  FailNext("pve.php?do=ReliveCard");
  Tap("revive");
  Read(kRefusal);
  Back();
  At("StarExpeditionCardsRunesSet");
  // A refused revival must not be booked.
  EXPECT_EQ(Cash(), left);
  ExpectLogged("pve.php");
  server.Next(sample::Fault::HangUp, "pve.php?do=ReliveCard");
  Tap("revive");
  Settle();
  Back();
  At("StarExpeditionCardsRunesSet");
  // After a lost answer, too, the fallen card keeps its place in the deck.
  EXPECT_EQ(decks::JoinIds(editor.m_UICardPlaceMain->GetEquipCards()), "50013");
}

TEST_F(ExpeditionTour, RanksThemesAndShops) {
  Enter();
  Tap("rules");
  Shoot("expedition-rules");
  Back();
  FailNext("pve.php?do=EntryInfos");
  Tap("themes");
  Read(kRefusal);
  Back();
  for (int showing = 0; showing < 2; ++showing) {
    Tap("themes");
    Read("Long Night");
    Back();
  }
  // The refused request and one good one; the second showing uses what the first has loaded.
  EXPECT_EQ(Asked("pve.php?do=EntryInfos"), 2);

  Tap("ranking");
  At("StarExpeditionRanking");
  Shoot("expedition-ranking");
  Tap("stages");
  Tap("mine");
  EXPECT_EQ(Sent("pve.php?do=GetPointRank")["LayerStartRank"], "1");
  Tap("awards");
  At("RankBattleStarExpeditionAwards");
  Tap("stages");
  EXPECT_EQ(Sent("pve.php?do=GetRankAwardInfo")["type"], "layer");
  Shoot("expedition-awards");
  Back();
  Back();

  const std::int64_t coins = UserData::Info()->Coins(), cash = Cash();
  Tap("exchange");
  At("StarExpeditionjiangli");
  Tap("buy");
  Read("100");
  EXPECT_EQ(UserData::Info()->Coins(), coins + 5000);
  Shoot("expedition-exchange");
  Back();

  Tap("buyTicket");
  Tap("sure");
  // The 5000 coins from the exchange cost no cash, so the ticket's 50 is the whole difference.
  EXPECT_EQ(Cash(), cash - 50);
  EXPECT_EQ(*Hub().m_Tickets->text, "[64f0ff]3[-]/3");

  Tap("store");
  Read("The secret store opens when you have set out.");
  Back();
  SetOut();
  Tap("store");
  At("StarExpeditionSecretStore");
  PressTwice("buy", "pve.php?do=BuyOccult");
  Read("Fights left: 3");
  // 50 for the ticket and 40 for one purchase; a second one from the double press would make it
  // 130.
  EXPECT_EQ(Cash(), cash - 90);
  Shoot("expedition-store");
}

TEST_F(ExpeditionTour, ARunStartsOnceAndIsResetWithoutATeam) {
  Enter();
  PressTwice("m_beigin", "pve.php?do=StartPve");
  At("StarExpeditionCreaTeam");
  Back();
  At("StarExpeditionInterface");
  // StartPve has gone out by the time the team window opens, so leaving it without a team must
  // take the run back.
  EXPECT_EQ(Asked("pve.php?do=ResetPve"), 1);

  FailNext("card.php?do=GetUserCards");
  Tap("m_beigin");
  Read(kRefusal);
  Back();
  At("StarExpeditionInterface");
  // The same holds when the window cannot even load its cards.
  EXPECT_EQ(Asked("pve.php?do=ResetPve"), 2);

  Tap("preset");
  At("StarExpeditionCreaTeam");
  Back();
  At("StarExpeditionInterface");
  for (const char* operation : {"card.php?do=GetUserCards", "pve.php?do=GetOptionLimit"}) {
    FailNext(operation);
    Tap("preset");
    Read(kRefusal);
    Back();
    At("StarExpeditionInterface");
  }
  // Opened for the preset, the same window has started no run. Neither leaving it nor a failed
  // load may send a reset, so the count stays at 2.
  EXPECT_EQ(Asked("pve.php?do=ResetPve"), 2);
}

TEST_F(ExpeditionTour, EmptyListsSaySoAndFailedOnesClose) {
  const std::tuple<const char*, const char*> lists[] = {{"ranking", "pve.php?do=GetPointRank"},
                                                        {"exchange", "pve.php?do=GetAwardInfo"},
                                                        {"store", "pve.php?do=GetOccult"}};
  // With this answer the store opens without setting out first.
  server.SetAnswer("pve.php?do=Default", R"({"openstatus": 1})");
  Enter();
  // An empty list stays open with its note until it is closed, while a refused one shows the
  // message and has closed itself by the time that is gone.
  for (const auto& [button, operation] : lists) {
    server.SetAnswer(operation, "{}");
    Tap(button);
    Read("Nothing here yet.");
    Settle();
    Back();
    At("StarExpeditionInterface");
    FailNext(operation);
    Tap(button);
    Read(kRefusal);
    Back();
    At("StarExpeditionInterface");
  }
}

TEST_F(ExpeditionTour, APresetWaitsForTheLimitsAndMarksWhatTheyAllow) {
  server.SetAnswer("pve.php?do=Default", R"({"figntStatus": 1, "ticketNum": 1, "HP": 0, "preCardGroup": [
    {"UserCardId": "50001"}, {"UserCardId": "50009"}, {"UserCardId": "50002"}, {"UserCardId": "50006"}, {"UserCardId": "7"}]})");
  server.SetAnswer("pve.php?do=GetOptionLimit", R"({"fourStar": "2", "fiveStar": "1", "total": "3"})");
  server.SetAnswer("pve.php?do=SetUserCardOption", R"({"data": {"initMap": "4", "score": "90"}})");
  Enter();
  // The server tells 0 HP, for which the hub hides the sprite.
  EXPECT_FALSE(Hub().m_spriteHP->object().shown());
  // The limits arrive two seconds late on purpose. A TeamChoice takes nobody while its limits are
  // zero, so marking the preset before they are known would leave it empty.
  server.Next(sample::Fault::Late, "pve.php?do=GetOptionLimit");
  Tap("preset");
  StepFor(2);
  server.Release();
  At("StarExpeditionCreaTeam");
  StepFor(1);
  EXPECT_EQ(Marked(), "50001_50006");
  for (const auto& entry : Loop().entries()) {
    const UserCardInfo card = decks::OwnedCard(entry.id);
    EXPECT_TRUE(card.Level() >= 2 && expedition::StarOf(card) >= 4) << entry.id;
  }
  // Two of three places are taken, so it is the limit for this card's stars that turns it away.
  Pick({"50009"});
  Read("no room");
  Back();
  Tap("save");
  Tap("sure");
  Read("Your preset team is saved.");
  // Saved from here, the team goes to setPreCard and no run is touched.
  EXPECT_EQ(Sent("pve.php?do=setPreCard")["CardIds"], "50001_50006");
  Back();

  Tap("m_beigin");
  Tap("m_pobiPreSet");
  Tap("save");
  Tap("sure");  // and no second question
  Read("head start to stage 4");
  // The team is the preset itself, so there is nothing to ask about and preCard is 0.
  EXPECT_EQ(Sent("pve.php?do=SetUserCardOption")["preCard"], "0");
}

TEST_F(ExpeditionTour, TheTeamsListIsFilteredAndRemembersLockedOnly) {
  Enter();
  Tap("preset");
  At("StarExpeditionCreaTeam");
  const std::size_t all = Loop().entries().size();
  Type("m_input", "BRAMBLE");
  Tap("search");
  ASSERT_EQ(Loop().entries().size(), 1u);
  EXPECT_EQ(Loop().entries()[0].id, "50013");
  // The text is changed without pressing search. The next change of the filter has to read it
  // anew, or 50001 would still be hidden.
  UISystem::FindWindow<expedition::CardPicker>()->m_input->text = "";
  Tap("m_check");
  EXPECT_TRUE(Loop().MoveToUserCardRune("50001")) << "the search has been emptied";
  Back();
  Tap("preset");
  At("StarExpeditionCreaTeam");
  EXPECT_TRUE(Loop().MoveToUserCardRune("50001"));
  for (const auto& entry : Loop().entries()) EXPECT_TRUE(decks::OwnedCard(entry.id).Lock());
  Tap("m_check");
  // The locked filter outlived the closing of the window and the search text did not, so switching
  // it off brings back the full list.
  EXPECT_EQ(Loop().entries().size(), all);
}

TEST_F(ExpeditionTour, AnUnknownCardIsStillOfferedAndWhatIsSoldOutIsNot) {
  server.SetAnswer("pve.php?do=GetAwardInfo", R"({"status": 1, "data": [
    {"goodsId": "1", "buyTimes": "0", "AwardType": 1, "AwardValue": 5},
    {"goodsId": "2", "buyTimes": "2", "AwardType": 4, "AwardValue": 99999, "AwardNum": 3}]})");
  Enter();
  Tap("exchange");
  Read("x3");
  const auto offers = UISystem::TopWindow()->object().AllBelow<StarExpeditionJiangliItem>();
  // No purchases are left of the first offer. The second has two left and stays on sale although
  // its card is unknown; its award is shown with the number alone to go by.
  EXPECT_FALSE(*offers.at(0)->m_btnBuy->interactable);
  EXPECT_TRUE(*offers.at(1)->m_btnBuy->interactable);
  EXPECT_TRUE(offers.at(1)->m_award->m_reward->object().shown());
}

TEST_F(ExpeditionTour, AnUnknownDefenderHidesNothingElse) {
  server.SetAnswer("pve.php?do=Default", R"({"mapId": 1, "missionID": ["1"], "Coordinate": ["0_0"]})");
  server.SetAnswer(
      "pve.php?do=GetEnemy",
      R"({"Card": [{"CardId": "777"}, {"CardId": "12", "Level": 3, "SkillNew": "101"}], "AwardPoint": "45"})");
  // Card 777 is unknown and comes first, yet the points and the skill of the defender behind it
  // must still appear.
  Enter();
  Tap("Tap to scout");
  Read("45");
  Read("Trim the Wick");
  Shoot("expedition-enemy-skill");

  Back();
  FailNext("pve.php?do=GetEnemy");
  Tap("Tap to scout");
  Read(kRefusal);
  Back();
  // After a refusal the skill read earlier must be gone, or it would pass for this stage's.
  EXPECT_FALSE(Seen("Trim the Wick")) << "the last stage's";
  Tap("Tap to scout");
  Read("Trim the Wick");
}

TEST_F(ExpeditionTour, ASeasonAdmitsOnlyItsCards) {
  server.SetAnswer("pve.php?do=Default", R"({"ActSeason": 77, "figntStatus": 1, "ticketNum": 0})");
  Enter();
  Read("Season Expedition");
  Tap("m_beigin");
  Read("You have no ticket left.");
  // Without a ticket the client refuses by itself and sends nothing.
  EXPECT_EQ(Asked("pve.php?do=StartPve"), 0);
  Back();
  Tap("preset");
  Read("None of your cards of this season fits.");
  EXPECT_TRUE(Loop().entries().empty());
  Back();
  EXPECT_FALSE(UISystem::TopMessageBox());  // it is said once
}

TEST_F(ExpeditionTour, ThePlainChoiceOfCards) {
  int saved = 0;
  OpenWindow(&StarExpeditionCardsRunes::Init, {Forever, [&] { ++saved; }});
  At("StarExpeditionCardsRunes");
  EXPECT_FALSE(Loop().MoveToUserCardRune("50029"));  // a god
  Pick({"50002", "50001", "50003", "50001"});
  Shoot("expedition-options");
  Tap("save");
  // 50001 was picked twice and is out again; the other two keep their order.
  EXPECT_EQ(Sent("pve.php?do=SetUserCardOption")["CardIds"], "50002_50003");
  EXPECT_EQ(saved, 1);
}

using ExpeditionGuideTour = GuideTour;

TEST_F(ExpeditionGuideTour, ADeckThatCostsTooMuchIsExplainedOnceAndThenSaved) {
  constexpr const char* kSave = "pve.php?do=SetUserCardGroup";
  film = "expedition-guide";
  Begin(3, {"10"});
  // With a leadership of 1 a single card already costs too much.
  Json(UserData::Info()->OriginalData()).set("LeaderShip", 1);
  server.SetAnswer("pve.php?do=GetUserCardGroup",
                   fmt::format(R"({{"data": [{{"UserCardId": "{}", "fight": "1", "alive": "1"}}]}})",
                               decks::ListCards({}, {}).at(0)));
  server.SetAnswer(kSave, "{}");
  OpenWindow(&StarExpeditionCardsRunesSet::Init, true);
  Settle();
  Tap("save");
  for (const char* dialog : {"Cost1_Dialog", "Cost2_Dialog", "Cost3_Dialog"}) {
    FollowTo(dialog);
    StepFor(0.5);
    EXPECT_TRUE(UISystem::Dialogue()->GetBelow<tutorial::Box>()->hole()) << dialog;
  }
  FollowThrough("10");
  // The first press was spent on the explanation and sent nothing. The guide has now been seen, so
  // the same deck goes through on the next press.
  EXPECT_EQ(Asked(kSave), 0);
  Tap("save");
  EXPECT_EQ(Asked(kSave), 1);
}

}  // namespace
