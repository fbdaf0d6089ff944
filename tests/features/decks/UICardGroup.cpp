/*
 * Plays through the deck overview: choosing a deck on the wheel, naming a new one, going on to the
 * editor and coming back. Most tests compare the fields of the last save and choose requests with
 * the deck that the overview then shows. Prepared answers and failing requests show which deck and
 * which type are in force when a step goes wrong.
 */
#include "battle/window/Seams.h"
#include "data/player/UserCardGroup.h"
#include "data/player/UserCardGroups.h"
#include "features/decks/DeckTour.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"
#include "ui/kit/effects/Effect.h"

namespace {

class DeckOverviewTour : public DeckTour {
 protected:
  static UICardGroup& Open() {
    Tap("decks");
    return Await<UICardGroup>();
  }
  // An id for each slot; "-" for a locked one.
  static std::string Slots(const DeckSlotRow& row) {
    std::string all;
    // An empty open slot adds just its space, so "50014 50010  " means two cards followed by an
    // empty slot.
    for (const Ref<DeckSlot>& slot : row.m_slots) all += (slot->IsLock() ? "-" : slot->id()) + " ";
    return all;
  }
  static void Leave() {
    Tap("close");
    ExpectTop("MainInterface");
    Settle();
  }
};

TEST_F(DeckOverviewTour, ANewDeckIsNamedFilledAndFoughtWith) {
  Shoot("decks-hub");
  UserData::Info()->SetLevel(36);
  UICardGroup& overview = Open();
  Read("First Light");
  Read("x1");
  Shoot("decks-overview");

  Pick("chooseDeck", 2, "New deck");
  Shoot("decks-naming");
  UISystem::FindMessageBox<SelectGroup>()->m_inputChangeName->text = "Fire";
  Tap("OK");
  Await<UICardsRunesSet>();
  // A new deck starts with nothing placed, so the two cards tapped next are all that it holds.
  EXPECT_EQ(Marked(), Ids());
  TapEntry("50014");
  TapEntry("50010");
  Tap("m_EidtorRunesdBtn");
  Await<UICardsRunesSet>();
  TapEntry("60004");
  Shoot("decks-editor-runes");
  Tap("save");
  Await<UICardGroup>();
  // The whole request is compared, so this also says that a new deck is sent without a GroupId.
  // The id 304 then turns up in the request that chooses the deck. Cards go out in the order of
  // the taps.
  const sample::Fields expected{
      {"Type", "0"}, {"Cards", "50014_50010"}, {"Name", "Fire"}, {"Runes", "60004"}};
  EXPECT_EQ(Sent(kSave), expected);
  EXPECT_EQ(Sent(kChoose)["GroupId"], "304");
  EXPECT_EQ(overview.NowGroupId(), "304");
  EXPECT_TRUE(Slots(*overview.m_UICardMain).starts_with("50014 50010  "));
  Read("Fire");
  Leave();

  // The fight is asked for directly, without a window, to learn whether the server uses the deck
  // that was just chosen.
  const auto fought =
      GameServer::Request("arena.php?do=FreeFight", {{"Competitor", "1003"}, {"isManual", 0}}, Asker::Actor);
  StepUntil([&] { return !fought.running(); });
  const Json cards = fought.result()["AttackPlayer"]["Cards"];
  ASSERT_EQ(cards.size(), 2u) << fought.result().Body.dump().substr(0, 600);
  // The sum, 27, holds whichever of the two cards comes first.
  EXPECT_EQ(cards[0]["CardId"].integer() + cards[1]["CardId"].integer(), 13 + 14);
}

TEST_F(DeckOverviewTour, AChoiceThatFailsLeavesTheDeckAndItsType) {
  UICardGroup& overview = Open();
  // The choice is refused, so both the id and the type have to stay those of deck 301; the save
  // that follows shows it with GroupId 301 and Type 0.
  FailNext(kChoose);
  Pick("chooseDeck", -1, "Defence");
  Read(kRefusal);
  Back();
  EXPECT_EQ(overview.NowGroupId(), "301");
  Tap("editCards");
  Await<UICardsRunesSet>();
  Tap("save");
  Await<UICardGroup>();
  EXPECT_EQ(Sent(kSave)["GroupId"], "301");
  EXPECT_EQ(Sent(kSave)["Type"], "0");

  // The same choice now succeeds, and the editor, opened from a card's details this time, has to
  // save with the defence type.
  Pick("chooseDeck", -1, "Defence");
  EXPECT_EQ(UserData::Info()->DefaultGroup(), "303");
  Tap("card1");
  Settle();
  Input::Tap(CardRuneDetailsWindow::current->obj_buttons[4]->object());
  Await<UICardsRunesSet>();
  Tap("save");
  Await<UICardGroup>();
  EXPECT_EQ(Sent(kSave)["Type"], "1");
  EXPECT_EQ(Sent(kSave)["Cards"], "50001_50002_50003_50004_50005_50010_50035") << "with its contract";
}

TEST_F(DeckOverviewTour, TheDefenceDeckIsExplainedAndMade) {
  // The player has a single deck of type 0, so choosing the defence deck leads to an explanation
  // and then to an editor for a new one.
  server.SetAnswer("card.php?do=GetCardGroup",
                   R"({"data": {"Groups": [{"GroupId": "301", "Name": "Only", "Type": "0",
      "UserCardInfo": [{"UserCardId": "50035", "CardId": "10001", "Level": 0}], "UserRuneInfo": []}]}})");
  server.SetAnswer(kSave, R"({"data": {"GroupId": "305"}})");
  UICardGroup& overview = Open();
  // A name left over from naming another deck is planted here; the save below must send an empty
  // one.
  UserCardGroups::m_strTmpName = "Fire";
  Pick("chooseDeck", -1, "Defence");
  Read("when other players attack");
  Back();
  Await<UICardsRunesSet>();
  TapEntry("50002");
  // The save goes through and the choice after it fails. The deck was therefore sent as a new one,
  // without a GroupId, while 301 stays the default.
  FailNext(kChoose);
  Tap("save");
  Read(kRefusal);
  Back();
  Await<UICardGroup>();
  EXPECT_EQ(Sent(kSave)["Type"], "1");
  // 50035 was not tapped: it goes along behind the card that was.
  EXPECT_EQ(Sent(kSave)["Cards"], "50002_50035");
  EXPECT_FALSE(Sent(kSave).has("GroupId"));
  EXPECT_EQ(Sent(kSave)["Name"], "") << "not what another deck was to be called";
  EXPECT_EQ(UserData::Info()->DefaultGroup(), "301");

  server.SetAnswer(kSave, R"({"data": {"GroupId": "301"}})");
  Tap("editCards");  // the old deck is shown again, and edited as what it is
  Await<UICardsRunesSet>();
  Tap("save");
  Await<UICardGroup>();
  EXPECT_EQ(Sent(kSave)["Type"], "0");
  EXPECT_EQ(Sent(kSave)["GroupId"], overview.NowGroupId());
}

TEST_F(DeckOverviewTour, LevelsOpenSlotsAndDecks) {
  server.SetAnswer("card.php?do=GetCardGroup", R"({"data": {"Groups": [{"GroupId": "301", "Type": "0"}]}})");
  // seen is the level up to which the player has already looked at the slots; 0 leaves what the
  // visit before has stored. In the strings each space without a dash is an open slot: at level 10
  // six of ten card slots and one of four rune slots are open.
  struct Case {
    int level, seen;
    const char *cards, *runes;
    bool sparkles, defence;
  };
  // The second case has last seen level 9, so the sixth slot, index 5, sparkles at level 10. The
  // third opens the overview again at the same level and must find the sparkle gone, which is why
  // the order of the cases counts.
  for (const Case& it : {Case{1, 1, "   - - - - - - - ", "- - - - ", false, false},
                         Case{10, 9, "      - - - - ", " - - - ", true, false},
                         Case{10, 0, "      - - - - ", " - - - ", false, false},
                         Case{11, 10, "      - - - - ", " - - - ", false, true},
                         Case{40, 40, "          ", "    ", false, true}}) {
    SCOPED_TRACE(it.level);
    UserData::Info()->SetLevel(it.level);
    if (it.seen) UserData::Instance().m_n32TagLevel_Card = it.seen;
    UICardGroup& overview = *OpenWindow<UICardGroup>();
    Settle();
    EXPECT_EQ(Slots(*overview.m_UICardMain), it.cards);
    EXPECT_EQ(Slots(*overview.m_UIRuneMain), it.runes);
    EXPECT_EQ(overview.m_UICardMain->m_slots[5]->object().GetBelow<Effect>() != nullptr, it.sparkles);
    EXPECT_EQ(Seen("Level 3") && Seen("Level 6"), it.level == 1);
    Tap("chooseDeck");
    EXPECT_EQ(Seen("Defence") != nullptr, it.defence);
    // The wheel offers a new deck once the level allows more than one.
    EXPECT_EQ(Seen("New deck") != nullptr, UserInfo::CardGroupNumThatLevel(it.level) > 1);
    Back();
    Settle();
    Leave();
  }
}

TEST_F(DeckOverviewTour, ALevelThatIsGainedInsideOpensItsSlots) {
  server.SetAnswer("card.php?do=GetCardGroup", R"({"data": {"Groups": [{"GroupId": "301", "Type": "0"}]}})");
  UserData::Info()->SetLevel(9);
  const UICardGroup& overview = Open();
  // The overview stays open while the level rises, so the slots have to follow without being
  // opened anew.
  UserData::Info()->SetLevel(10);
  StepFor(0.1);
  EXPECT_TRUE(Slots(*overview.m_UICardMain).ends_with(" - - - - ")) << Slots(*overview.m_UICardMain);
}

TEST_F(DeckOverviewTour, ClosingTheWheelMakesNoDeck) {
  UserData::Info()->SetDefaultGroup("999");  // none of the player's
  Open();
  // With a default that matches no deck, leaving the wheel by Back must still count as choosing
  // nothing.
  Tap("chooseDeck");
  Back();
  StepFor(1);
  ExpectTop("CardGroup");
}

TEST_F(DeckOverviewTour, FailuresAndItems) {
  FailNext("card.php?do=GetCardGroup");
  Tap("decks");
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");

  seams::ShowDeckTips();
  UICardGroup& overview = Await<UICardGroup>();
  Read("Fill every slot");
  // The text is copied, since the label may be written again when the player's data arrives; the
  // copy is what the later comparison needs.
  const std::string health = *overview.m_UICardUserInfo->m_uilabEnergy->text;
  EXPECT_EQ(health, std::to_string(UserData::CardGroup()->GetEnergy("301")));
  UserData::RequestUserInfo();
  StepFor(0.5);
  EXPECT_EQ(*overview.m_UICardUserInfo->m_uilabEnergy->text, health) << "it is the deck's, not the player's";

  // The refused request must leave the overview on top; the second tap asks again and opens the
  // window of items.
  FailNext("prop.php?do=GetUserProps");
  Tap("addExp");
  Read(kRefusal);
  Back();
  ExpectTop("CardGroup");
  Tap("addExp");
  ExpectTop("PropConsumeMultiBoxPrefab");
  Read("7");
  Back();

  // The screen becomes 4:3, and the rune slots shrink to 0.9 to fit.
  Screen::Resize(1024, 768);
  StepFor(0.5);
  EXPECT_FLOAT_EQ(overview.m_UIRuneMain->m_slots[0]->object().scale().x, 0.9f);
  Shoot("decks-overview-square");
}

}  // namespace
