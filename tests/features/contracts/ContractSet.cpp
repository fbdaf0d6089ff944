/*
 * Plays the contract screens through taps and checks what is shown and what reaches the test
 * server. The path runs from the deck window to ContractInterface and on to the ContractSet
 * editor, so Open comes before Set. Slots reads the window on top, Listed and Marked read the
 * editor's list, and Sent and Asked look at the requests. A choice belongs to the editor until its
 * save succeeds; cancelling drops it.
 */
#include "core/GameClient.h"
#include "features/contracts/Offers.h"
#include "features/decks/DeckTour.h"
#include "ui/kit/cards/ContractElement.h"
#include "ui/kit/common/Common.h"

namespace {

class ContractDeckTour : public DeckTour {
 protected:
  static ContractInterface& Open() {
    Tap("decks");
    Await<UICardGroup>();
    Tap("contracts");
    return Await<ContractInterface>();
  }
  static ContractSet& Set() {
    Tap("set");
    return Await<ContractSet>();
  }
  // A locked slot becomes "#" and an open one its card id in brackets, so "[]####" is one empty
  // open slot followed by four locked ones.
  static std::string Slots() {
    std::string slots;
    for (const auto* slot : UISystem::TopWindow()->object().AllBelow<ContractElement>())
      slots += slot->isLock ? "#" : "[" + slot->cardId + "]";
    return slots;
  }
};

TEST_F(ContractDeckTour, AContractIsSetAndSaved) {
  Open();
  EXPECT_EQ(Slots(), "[]####");
  Read("Level 40");
  Set();
  EXPECT_EQ(Listed(), (Ids{"50036", "50035", "49003", "49002", "49001"}));
  TapEntry("49001");
  TapEntry("49003");  // no slot is left
  EXPECT_EQ(Marked(), Ids{"49001"});
  Shoot("contracts-editor");

  UserData::RequestUserCardGroup();  // somebody else's question ends no editing
  StepFor(1);
  // The refused save must leave the editor open with 49001 still in its slot, so that the second
  // tap on "save" can send the same choice.
  FailNext(kSave);
  Tap("save");
  Read(kRefusal);
  Back();
  ExpectTop("ContractSet");
  EXPECT_EQ(Slots(), "[49001]####");

  Tap("save");
  Await<ContractInterface>();
  Shoot("contracts-deck");
  EXPECT_EQ(Slots(), "[49001]####");
  // The contract travels in the same "Cards" list as the deck's other cards and comes last: nine
  // ids, ending in 49001.
  const Ids saved = decks::SplitIds(Sent(kSave)["Cards"]);
  EXPECT_EQ(saved.size(), 9u);
  EXPECT_EQ(saved.back(), "49001");
  EXPECT_EQ(Sent(kSave)["Runes"], "60001_60002_60003");
  EXPECT_EQ(Sent(kSave)["Name"], "First Light");

  Set();
  Tap("contract0");
  Tap(Common::FillByKey("ui_carddetail_unequip"));
  Settle();
  EXPECT_EQ(Slots(), "[]####");
  EXPECT_EQ(Marked(), Ids{});
  // Emptying the slot was not saved, so the deck shows 49001 again after the cancel.
  Tap("cancel");
  Await<ContractInterface>();
  EXPECT_EQ(Slots(), "[49001]####");
}

TEST_F(ContractDeckTour, ADeckThatIsBeingChosenEndsWithTheSignIn) {
  Open();
  Tap("Switch deck");
  ExpectTop(SelectGroup::kPath);
  // The selection window is still open here. Logging out must end it without a choice being sent.
  GameClient::Instance().Logout();
  Settle();
  EXPECT_EQ(Asked(kChoose), 0);
}

TEST_F(ContractDeckTour, TheTypeThatIsSavedIsThatOfTheDeckShown) {
  Open();
  // The switch is refused, so deck 301 stays on show and the save must carry its type 0, not that
  // of the defence deck.
  FailNext(kChoose);
  Pick("Switch deck", -1, "Defence");
  Read(kRefusal);
  Back();
  Set();
  Tap("save");
  Await<ContractInterface>();
  EXPECT_EQ(Sent(kSave)["GroupId"] + " " + Sent(kSave)["Type"], "301 0");

  Pick("Switch deck", -1, "Defence");
  EXPECT_EQ(Slots(), "[50035]####");
  Set();
  Tap("takeAll");
  Tap("save");
  Await<ContractInterface>();
  EXPECT_EQ(Sent(kSave)["GroupId"] + " " + Sent(kSave)["Type"], "303 1");
  EXPECT_EQ(Slots(), "[]####");
  // Counted before going back, because returning to the deck window must show 303 without asking
  // for the choice again.
  const int choices = Asked(kChoose);
  Back();
  EXPECT_EQ(Await<UICardGroup>().NowGroupId(), "303");
  EXPECT_EQ(Asked(kChoose), choices) << "the server knows it";
}

TEST_F(ContractDeckTour, ThereAreAsManySlotsAsTheServerOpens) {
  Json decks = Json::Parse(R"({"data": {"ConCardLimit": {}, "Groups": [
      {"GroupId": "301", "Type": "0", "Name": "One", "UserRuneInfo": [], "UserCardInfo": []}]}})");
  std::string cards;
  // Slot n gets limit n and card 900 + n, so seven slots should save
  // "901_902_903_904_905_906_907".
  for (int slot = 1; slot <= 7; ++slot) {
    decks["data"]["ConCardLimit"].set(std::to_string(slot), slot);
    decks["data"]["Groups"][0]["UserCardInfo"].push(
        Json::Object({{"UserCardId", 900 + slot}, {"CardId", 10001}, {"Level", 0}}));
    cards += (slot > 1 ? "_" : "") + std::to_string(900 + slot);
  }
  server.SetAnswer("card.php?do=GetCardGroup", decks.dump());
  const Json owned = Json::Object({{"Cards", decks["data"]["Groups"][0]["UserCardInfo"]}});
  server.SetAnswer("card.php?do=GetUserCards", Json::Object({{"data", owned}}).dump());
  UserData::RequestUserCards();
  Open();
  EXPECT_FALSE(Seen("Level 1"));
  Set();
  Shoot("contracts-seven");
  Tap("save");
  EXPECT_EQ(Sent(kSave)["Cards"], cards);
}

TEST_F(ContractDeckTour, WithoutADefenceDeckItsEntryOnlyTells) {
  server.SetAnswer("card.php?do=GetCardGroup",
                   R"({"data": {"Groups": [{"GroupId": "301", "Name": "One", "Type": "0"}]}})");
  Open();
  const int asked = Asked(kChoose);
  Pick("Switch deck", -1, "Defence");
  Read("That deck has no cards yet");
  EXPECT_EQ(Asked(kChoose), asked);
}

TEST_F(ContractDeckTour, FiltersNarrowTheList) {
  Open();
  Set();
  Type("m_InputText", "soup");
  Tap("search");
  EXPECT_EQ(Listed(), (Ids{"50036", "49003"}));
  // Picking from the sort list also drops the search: all five contracts are back and the text
  // field is empty.
  Pick("contractSort", 1, "By condition");
  EXPECT_EQ(Listed().size(), 5u);
  EXPECT_EQ(*UISystem::FindWindow<ContractSet>()->m_InputText->text, "");

  // The answer is held back until Release, so the first confirm happens with no conditions loaded
  // and must not filter anything away.
  server.Next(sample::Fault::Late, "contractScreen.php?");
  Tap("conditions");
  Tap("confirm");  // before there is anything to choose
  EXPECT_EQ(Listed().size(), 5u);
  server.Release();
  Tap("conditions");
  Tap("Toll");
  // One ticked condition is enough for a card to pass. If all were required, this tick would empty
  // the list.
  Tap("Moss Bed");  // no card has it
  Shoot("contracts-conditions");
  Tap("confirm");
  EXPECT_EQ(Listed(), (Ids{"49001", "49002", "49003"}));
  Tap("conditions");
  Tap("Toll");
  Back();
  Tap("conditions");
  Tap("confirm");
  EXPECT_EQ(Listed(), (Ids{"49001", "49002", "49003"})) << "the last change was not confirmed";
  Tap("conditions");
  // None ticked is a filter of its own: it lists nothing, unlike a filter that was never set.
  Tap("m_allBtn");
  Tap("m_noneBtn");
  Tap("confirm");
  EXPECT_EQ(Listed(), Ids{});
  Tap("conditions");
  Back();
  ExpectTop("ContractSet");
  EXPECT_EQ(Asked("contractScreen.php?"), 1);

  // This tick outlives the cancelled editor, whereas the empty choice of conditions does not: the
  // new editor lists 49002.
  Tap("m_check");
  Tap("cancel");
  Await<ContractInterface>();
  Set();
  EXPECT_EQ(Listed(), Ids{"49002"});
}

TEST_F(ContractDeckTour, ASpecialDeckIsSavedByItsModeAndClosesOnlyThen) {
  std::string saved;
  Callback<> done;
  const DeckSource::SaveSpecial save{
      Forever, [&](const std::string& cards, const std::string& runes, Callback<> then) {
        saved = cards + " " + runes;
        // Keeping the callback lets the test decide when the save is finished; until it is called
        // the editor must stay open.
        done = std::move(then);
      }};
  const char *cards = "50035_50002_59999_50001", *runes = "60001_69999";  // two are sold
  OpenWindow(&ContractInterface::Edit,
             DeckSource::Special(DeckSource::kRankSeason, 1, cards, "49001", runes, save));
  Await<ContractInterface>();
  EXPECT_FALSE(Seen("Switch deck"));
  Set();
  // 49001 was handed in with the deck source and is missing from the list.
  EXPECT_EQ(Listed(), (Ids{"50036", "50035", "49003", "49002"}));
  TapEntry("50035");
  TapEntry("49003");
  Tap("save");
  // 50035 was tapped out, 59999 and 69999 are not owned and fall away, and 49003 is added at the
  // end.
  EXPECT_EQ(saved, "50002_50001_49003 60001");
  ExpectTop("ContractSet");
  done();
  Await<ContractInterface>();
  EXPECT_EQ(Slots(), "[49003]####");
  EXPECT_EQ(Asked(kSave), 0);

  // The editor needs the owned cards first. When that request is refused, it does not open.
  FailNext("card.php?do=GetUserCards");
  Tap("set");
  Read(kRefusal);
  Back();
  ExpectTop("ContractInterface");
}

}  // namespace
