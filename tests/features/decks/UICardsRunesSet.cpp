/*
 * Tests the deck editor: placing cards and runes, filtering the list, the cost limit and saving,
 * also when answers fail or get lost. The marks in the carousel and the ids in the slots are two
 * views of one choice, so many checks tap an entry and then read the slots, the cost or the
 * request that was sent. Deck 301 of the sample data is the usual start. Some tests work on the
 * rows directly to reach cases that taps would not.
 */
#include "data/player/UserCards.h"
#include "data/player/UserRunes.h"
#include "data/static/CardData.h"
#include "features/decks/DeckTour.h"
#include "features/decks/lists/Owned.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"

namespace {

using DeckEditorTour = DeckTour;

TEST_F(DeckEditorTour, CardsArePlacedTakenOutAndSaved) {
  Tap("decks");
  Await<UICardGroup>();
  Tap("editCards");
  UICardsRunesSet& editor = Await<UICardsRunesSet>();
  EXPECT_EQ(Listed().front(), "50034") << "the newest that is no contract";
  EXPECT_EQ(Marked().size(), 8u);
  // The numbers below an entry say how many of this card are placed and how many may be: 0/1 here,
  // 1/1 once it has a slot.
  Centre("50009");
  Read("0/1");
  Shoot("decks-editor");
  // All the slots open at this level are taken, so the tap is answered by a message and nothing is
  // placed.
  TapEntry("50009");
  Read("There is no free place for it in this deck.");
  Back();
  const Ids listed = Listed();
  // The index minus one is the neighbour before 50009, which is not in the middle.
  Tap(fmt::format("CardElement_{}", std::ranges::find(listed, "50009") - listed.begin() - 1));
  EXPECT_FALSE(UISystem::TopMessageBox()) << "a tap also brings a card to the middle";

  Tap("card1");
  Settle();
  // This button takes the card out of its slot.
  Input::Tap(CardRuneDetailsWindow::current->obj_buttons[3]->object());
  StepFor(1);
  EXPECT_EQ(Marked().size(), 7u);
  TapEntry("50009");
  Read("1/1");
  // The row began as 50001 to 50008. Taking out the second, 50002, left a gap that 50009 filled;
  // tapping 50003, which was placed, takes it out. Empty slots are skipped in the request, so
  // seven ids are sent with 50009 in second place.
  TapEntry("50003");
  FailNext(kSave);
  Tap("save");
  Read(kRefusal);
  Back();
  ExpectTop("CardsRunesSet");
  EXPECT_EQ(Sent(kSave)["Cards"], "50001_50009_50004_50005_50006_50007_50008");
  EXPECT_EQ(Sent(kSave)["Name"], "First Light");

  Tap("m_EidtorRunesdBtn");
  Await<UICardsRunesSet>();
  EXPECT_EQ(Marked(), (Ids{"60003", "60002", "60001"}));
  Tap("takeAll");
  EXPECT_EQ(Marked(), Ids());
  // The tap was made on the side of the runes, yet the cards have gone as well: their cost is 0.
  EXPECT_EQ(editor.m_UICardPlaceMain->NowCost(), 0);
  Tap("cancel");
  Await<UICardGroup>();
  // The one request is the save that was refused; cancelling sends none.
  EXPECT_EQ(Asked(kSave), 1);
}

TEST_F(DeckEditorTour, WhatIsLaidOutOutlastsALostAnswer) {
  for (const auto& [deck, id] :
       {std::pair{DeckSource::Own("301"), "301"}, std::pair{DeckSource::New(DeckSource::kOrdinary), "304"}}) {
    Edit(true, deck);
    Tap("takeAll");
    TapEntry("50014");
    ExpectLogged("transfer closed");
    // The connection ends during the save, so the editor cannot know whether the deck was stored.
    // It has to stay open with its card still placed, and the second save must name the deck. For
    // the new deck that is 304, an id it did not have when it was opened.
    server.Next(sample::Fault::HangUp, kSave);
    Tap("save");
    Settle();
    Back();  // what tells of it
    ExpectTop("CardsRunesSet");
    EXPECT_EQ(Marked(), Ids{"50014"});
    Tap("save");
    Settle();
    EXPECT_FALSE(UISystem::InWindow("CardsRunesSet"));
    EXPECT_EQ(Sent(kSave)["Cards"], "50014");
    EXPECT_EQ(Sent(kSave)["GroupId"], id) << "no second deck is made";
  }
}

TEST_F(DeckEditorTour, ACardThatIsGrownFromItHasItsNewCost) {
  // The row is kept by reference across the windows opened on top of the editor, so the new cost
  // is read from the same row and not from one built anew.
  UICardPlaceMain& row = *Edit().m_UICardPlaceMain;
  const int cost = row.NowCost();
  Centre("50002");
  // The four taps lead from the card's details to growing it and on to awakening it.
  for (const char* step : {"m_objCardSeeDetails", "strengthenBtn", "awaken", "m_awakeBtn"}) Tap(step);
  Read("Its cost goes from 7 to 8.");
  StepFor(3);
  Back();
  Await<UICardsRunesSet>();
  EXPECT_EQ(row.NowCost(), cost + 1);
  Read(fmt::format("{}", cost + 1));
}

TEST_F(DeckEditorTour, FiltersNarrowTheListAndLeaveTheSlots) {
  UICardsRunesSet& editor = Edit();
  const Ids all = Listed();
  Pick("sort", 1, "Most attack");
  EXPECT_EQ(Listed().size(), all.size());
  // Sorting drops nothing: the number stays and the order alone differs.
  EXPECT_NE(Listed(), all);
  Pick("race", 3, "Hell");
  Read("Hell");
  ASSERT_FALSE(Listed().empty());
  for (const std::string& id : Listed()) EXPECT_EQ(decks::OwnedCard(id).BaseCard()->Race(), "4");
  // The wheel opens at the choice in force, so the way back is counted from there: three forward
  // to Hell, three back to all races.
  Pick("race", -3, "All races");
  Pick("m_SeasionSelectBtn", 2, "Long Tide");
  EXPECT_EQ(Listed().size(), 2u);
  Pick("m_SeasionSelectBtn", -2, "All seasons");

  Type("m_input", decks::OwnedCard("50001").BaseCard()->CardName());
  Tap("search");
  EXPECT_EQ(Marked(), Ids{"50001"});
  Tap("camps");
  Tap("Select none");
  Tap("The Lamp");
  Shoot("decks-camps");
  Tap("confirm");
  // 50006 was not among the marked cards the search had found, so the camps have replaced the
  // search and do not narrow its result.
  EXPECT_EQ(Listed(), Ids{"50006"});
  Tap("star");
  Back();
  EXPECT_EQ(Listed(), Ids{"50006"}) << "nothing else was chosen";
  Pick("sort", 1, "Least attack");
  EXPECT_EQ(Listed().size(), all.size()) << "search and camps last until the next choice";
  EXPECT_EQ(*editor.m_input->text, "");
  Tap("camps");
  Read("Select none");  // all are in force again
  Back();

  Tap("m_tagFilterBtn");
  ExpectTop("CardTagFilterWindowPrefab");
  const std::string tag = decks::OwnedCard("50001").GetTags().front();
  Tap(tag);
  // The button is pressed by calling its handler by name on the window's object.
  UISystem::TopWindow()->object().Call("OnClickButtonConfirm");
  Await<UICardsRunesSet>();
  EXPECT_EQ(*editor.m_tagFilterBtn->label()->text, tag);
  EXPECT_LT(Listed().size(), all.size());
  Tap("camps");
  // All camps are in force again, so confirming them lifts the filter by tag and lists every card.
  Tap("confirm");
  EXPECT_EQ(Listed().size(), all.size());
  EXPECT_NE(*editor.m_tagFilterBtn->label()->text, tag) << "the camps have taken its place";

  Tap("m_check");
  EXPECT_EQ(Preferences::Text("UICardRunesSetCheck1001"), "True");
  // The list has been narrowed, but the slots must be as before: 50008 still sits in the eighth.
  EXPECT_EQ(editor.m_UICardPlaceMain->GetEquipCards()[7], "50008");
  Back();
  Settle();
  // Opened anew, the editor has to read the stored tick and narrow its list from the start.
  Edit();
  EXPECT_EQ(Listed(), Ids{"50001"});
}

TEST_F(DeckEditorTour, NewCardsLeaveSearchAndPlace) {
  Edit();
  Type("m_input", "a");
  Tap("search");
  const Ids found = Listed();
  Centre(found.at(7));
  // The lock is set on the player's side alone, so the next answer differs from what is held and
  // the list has a change to take in while search and middle stay.
  UserData::Cards()->SetCardLock(found.at(7), true);  // the server does not know of it
  UserData::RequestUserCards();
  StepFor(2);
  EXPECT_EQ(Listed(), found);
  EXPECT_EQ(Loop().centredId(), found.at(7));
  EXPECT_TRUE(Seen("m_objCardSeeDetails"));
}

TEST_F(DeckEditorTour, OnlyAGuideHoldsBackWhatCostsTooMuch) {
  UICardsRunesSet& editor = Edit();
  UICardPlaceMain& row = *editor.m_UICardPlaceMain;
  const int cost = row.NowCost();
  // A cost equal to the limit is still allowed and written in white; one point less turns it red.
  // The deck is laid in again after each Init, and the second limit stays in force for the saves
  // below.
  for (const int limit : {cost, cost - 1}) {
    row.Init(limit);
    DeckSource::Own("301").Fill(row, *editor.m_UIRunePlaceMain);
    EXPECT_EQ(*row.m_uilabAllCost->text,
              fmt::format("[{}]{}[-][ffffff]/{}[-]", limit == cost ? "ffffff" : "ff0000", cost, limit));
  }
  // Pausing the carousel stands for a guide at work. The deck costs one point too much: while
  // paused the tap on save sends nothing, and after Resume the same deck is sent.
  Loop().Pause();
  Tap("save");
  EXPECT_EQ(Asked(kSave), 0);
  Loop().Resume();
  Tap("save");
  EXPECT_EQ(Asked(kSave), 1);
}

// What else has been done is unknown: the answer got lost, and so did the first looks at what is true.
class DeckInDoubtTour : public DeckTour {
 protected:
  static constexpr const char* kProfile = "user.php?do=GetUserinfo";
  void SetUp() override {
    DeckTour::SetUp();
    Tap("moneyChanger");
    Settle();
    // One lost answer for the exchange and three for the player's data that should settle it; each
    // fault is paired with one expected line in the log.
    for (const char* lost : {"InoriExchange.php?do=ExchangeStone", kProfile, kProfile, kProfile}) {
      server.Next(sample::Fault::HangUp, lost);
      ExpectLogged("transfer closed");
    }
    Tap("exchange");
    Tap("OK");
    while (UISystem::TopWindow() != UISystem::RootWindow()) Back();
  }
};

TEST_F(DeckInDoubtTour, WhatIsLaidOutStaysUntilItCanBeSaved) {
  Edit();
  int presses = 0;
  // A tap on save while the doubt lasts sends nothing and must leave the editor open. The loop
  // presses until a request goes out, and more than one press has to have been needed.
  for (; Asked(kSave) == 0; ++presses) {
    ExpectTop("CardsRunesSet");
    Tap("save");
    Settle();
    while (UISystem::TopMessageBox()) Back();
  }
  EXPECT_GT(presses, 1);
}

TEST_F(DeckInDoubtTour, ALaterFailureIsNoDoubt) {
  // The wait gives the open question time to be settled. A request for the player's data that
  // fails afterwards must not hold back a save, so the first tap is enough.
  StepFor(20);
  FailNext(kProfile);
  UserData::RequestUserInfo();
  Edit();
  Tap("save");
  EXPECT_EQ(Asked(kSave), 1);
}

TEST_F(DeckEditorTour, ASpecialDeckIsSavedByItsMode) {
  UserData::Info()->SetLevel(5);
  std::string told;
  Callback<> close;
  const DeckSource::SaveSpecial save{
      Forever, [&](const std::string& cards, const std::string& runes, Callback<> done) {
        told = cards + " " + runes;
        // The callback is kept and not called at once, so the test decides when the save is done;
        // until then the window has to stay open.
        close = done;
      }};
  Edit(true,
       DeckSource::Special(DeckSource::kRankSeason, 1, "50036_50002", "50003_50004", "60001_60002", save));
  EXPECT_FALSE(Seen("m_EidtorRunesdBtn") || Seen("m_SeasionSelectBtn"));
  // 50036 belongs to the deck but is not marked, and 50003 must not be offered. On saving, 50036
  // goes behind the cards in the slots, and the runes are handed back as they came.
  EXPECT_EQ(Marked(), Ids{"50002"});
  EXPECT_EQ(std::ranges::count(Listed(), "50003"), 0);
  TapEntry("50005");
  Tap("save");
  EXPECT_EQ(told, "50002_50005_50036 60001_60002");
  EXPECT_EQ(Asked(kSave), 0);
  StepFor(2);
  ExpectTop("CardsRunesSet");
  close();
  ExpectTop("MainInterface");
}

TEST_F(DeckEditorTour, ItClosesWhenAListDoesNotCome) {
  FailNext("card.php?do=GetUserCards");
  OpenWindow(&UICardsRunesSet::Init, true, DeckSource::Own("301"));
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
  Edit();
  // The cards are there and the runes fail, so changing sides closes the editor too and does not
  // go back to the cards.
  FailNext("rune.php?do=GetUserRunes");
  Tap("m_EidtorRunesdBtn");
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
}

TEST_F(DeckEditorTour, SlotsRefuseWhatDoesNotFitAndForgetWhatHasLeft) {
  UICardsRunesSet& editor = Edit();
  UICardPlaceMain& cards = *editor.m_UICardPlaceMain;
  // The row is cut to two slots and emptied, so both ids placed next find room and the third does
  // not.
  cards.setMaxEquipNum(2);
  ExpectLogged("EquipCard err.... 999");
  EXPECT_FALSE(cards.EquipCard("999"));
  EXPECT_TRUE(cards.EquipCard("50004") && cards.EquipCard("50025"));
  // 50004 counts with its evolved cost and 50025 with its plain one.
  EXPECT_EQ(cards.NowCost(),
            decks::OwnedCard("50004").BaseCard()->EvoCost() + decks::OwnedCard("50025").BaseCard()->Cost());
  ExpectLogged("EquipCard err.... 50026");
  EXPECT_FALSE(cards.EquipCard("50026"));
  EXPECT_TRUE(cards.UnEquipCard("50004"));
  // Taking a card out leaves its slot empty and does not move the others up; 50026 then fills that
  // first slot.
  EXPECT_EQ(cards.GetEquipCards(), (Ids{"", "50025"}));
  cards.EquipCard("50026");
  // 50025 and 50026 are two copies of card 1, and the count goes by the card and not by the
  // player's id.
  EXPECT_EQ(cards.getSameCardNum("1"), 2);
  for (const char* stale : {"50004", "50002"}) {  // taken out, and placed before the reset
    ExpectLogged("UnEquipCard err");
    EXPECT_FALSE(cards.UnEquipCard(stale));
  }
  EXPECT_EQ(cards.GetEquipCards(), (Ids{"50026", "50025"}));

  UIRunePlaceMain& runes = *editor.m_UIRunePlaceMain;
  // 70000 is a second rune of kind 11. With 60001 out, a free slot comes before the one where the
  // first of that kind sits, so the check has to look through all the slots and not stop at the
  // free one.
  UserData::Runes()->addRuneInfo(UserRuneInfo("70000", "11", 0));
  runes.UnEquipRune("60001");
  EXPECT_FALSE(runes.EquipRune("70000")) << "its twin sits behind the free slot";
  Read("one rune of each kind");
  EXPECT_TRUE(runes.EquipRune("60004"));
  ExpectLogged("UnEquipRune err");
  EXPECT_FALSE(runes.UnEquipRune("60001"));
  EXPECT_TRUE(runes.FindRune("60004"));
}

}  // namespace
