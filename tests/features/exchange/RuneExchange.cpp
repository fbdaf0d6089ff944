/*
 * Plays through the rune building: meditating for coins, selling what was won, buying runes with
 * fragments, strengthening and selling runes. The tests tap buttons by name and then compare three
 * things: the labels on screen, the requests the server received and the coins. Slots filled by
 * meditation are the state the windows have in common, so Filled() is read again after each larger
 * step. The account is checked against the server by Coins(), which sends a request of its own.
 */
#include "data/player/UserRunes.h"
#include "features/exchange/Offers.h"
#include "features/exchange/TradeTour.h"
#include "features/exchange/cards/SellMsg.h"
#include "features/exchange/runes/MuseMainInterface.h"
#include "features/exchange/runes/RuneExchangeTab.h"

namespace {

constexpr const char *kInfo = "meditation.php?do=Info", *kMeditate = "meditation.php?do=Npc",
                     *kDeal = "meditation.php?do=Deal", *kPieces = "meditation.php?do=ExchangeList",
                     *kExchange = "meditation.php?do=Exchange";

class RuneTowerTour : public TradeTour {
 protected:
  // The lookup goes through the top layer, so Visit has to have waited for the window first.
  static MuseMainInterface& Enter() {
    Visit<RuneExchange>("Btn_RuneStrengUI");
    return The<MuseMainInterface>();
  }
  // A slot counts as filled when its name label has text, so emptied slots drop out without being
  // removed from m_objPieces.
  static int Filled() {
    int filled = 0;
    for (const auto& slot : The<MuseMainInterface>().m_objPieces)
      filled += !slot->m_strLabelName->text->empty();
    return filled;
  }
  // Strings the NpcId of every meditation request together in the order sent, refused ones
  // included. "1231" therefore means four requests.
  std::string Masters() const {
    std::string all;
    for (const auto& request : server.Requests(kMeditate)) all += request.fields["NpcId"];
    return all;
  }
};

TEST_F(RuneTowerTour, MeditationWinsRunesAndFragmentsBuyThem) {
  Enter();
  const std::int64_t coins = Coins();
  EXPECT_FALSE(Seen("m_objSwitch"));
  EXPECT_FALSE(*The<MuseMainInterface>().m_btnDeal->interactable);
  for (const char* step : {"meditate", "meditate", "master2", "meditate", "master1", "meditate"}) Tap(step);
  EXPECT_EQ(Masters(), "1231") << "the highest one, or another who is there";
  EXPECT_EQ(Coins(), coins - 3500);
  Shoot("runes-meditation");
  Tap("collect");
  Read("Coins in all:  800");
  Settle();
  Shoot("runes-deal");
  Tap("Touch to close");
  EXPECT_EQ(Filled(), 0);
  // 3500 were spent on four meditations and the deal brought 800, which leaves 2700 less than at
  // the start.
  EXPECT_EQ(Coins(), coins - 2700);

  Tap("exchangeTab");
  const RuneExchangeTab& tab = The<RuneExchangeTab>();
  EXPECT_EQ(*tab.m_labChips[0]->text, "25");
  // A second tap on the same rune takes the choice back, and the button goes dead again.
  for (const char* step : {"rune3", "rune3"}) Tap(step);
  EXPECT_FALSE(*tab.m_btnExchange->interactable) << "taken back";
  for (const char* step : {"rune4", "exchange"}) Tap(step);
  Told("You lack fragments.");
  // The lack of fragments is told after a request, so this attempt counts as one.
  EXPECT_EQ(Asked(kExchange), 1);
  Tap("rune3");
  Shoot("runes-fragments");
  Tap("exchange");
  Told("It is yours!");
  ExpectTop("RuneTowerWindowPrefab");
  // The refused attempt cost nothing; rune3 took 10 of the 25.
  EXPECT_EQ(*tab.m_labChips[0]->text, "15");
  Drag({0, -150}, {0, 700});
  StepFor(2);
  Tap("rune99999");
  Shoot("runes-conversions");
  EXPECT_EQ(UserData::Runes()->UserRunesNum(), 10);
}

TEST_F(RuneTowerTour, AMonthCardMeditatesUntilTheSlotsAreFull) {
  Enter();
  Tap("meditate");
  // The temporary Json shares its data with the player's record, so this changes what the client
  // reads. Changing tabs afterwards shows the page anew, now with the switch that was hidden
  // before.
  Json(UserData::Info()->OriginalData()).set("OnCard", "2999-01-01 00:00:00");
  for (const char* step : {"sellTab", "templesTab", "m_objSwitch"}) Tap(step);
  FailNext(kMeditate);
  Tap("meditate");
  Told(kRefusal);
  EXPECT_EQ(Masters(), "12");
  Tap("meditate");
  Settle();
  // One tap now keeps meditating. Of these eleven requests the second was refused, so ten items
  // fill the ten slots and the run ends.
  EXPECT_EQ(Masters(), "12234121234");
  EXPECT_EQ(Filled(), 10);

  server.SetAnswer(kMeditate, R"({"data": {"AwardItem": {"Type": 2, "Value": 404}, "NpcList": [0, 9]}})");
  Tap("meditate");  // an eleventh item, and masters that there are not
  EXPECT_EQ(Asked(kMeditate), 12);
  EXPECT_EQ(Filled(), 10);
}

TEST_F(RuneTowerTour, UnderAGuideItIsOnlyActed) {
  Enter().Pause();
  const std::int64_t coins = Coins();
  for (const char* step : {"meditate", "meditate", "meditate", "toFragments", "close"}) Tap(step);
  ExpectTop("RuneTowerWindowPrefab");
  // Three taps on meditate leave two items, and the taps on toFragments and close did not leave
  // the window.
  EXPECT_EQ(Filled(), 2);
  EXPECT_TRUE(Seen("master2/Highlight"));
  Tap("collect");
  Read("Cairn of the Ox");
  Told("1200");
  EXPECT_EQ(Filled(), 0);
  EXPECT_EQ(Asked(kMeditate) + Asked(kDeal), 0);
  EXPECT_EQ(Coins(), coins);
}

TEST_F(RuneTowerTour, TheSecondWindowSharesTheSlots) {
  Enter();
  Tap("toFragments");
  ExpectTop("RuneExchangeWindowPrefab");
  for (const char* step : {"rune3", "templesTab", "meditate", "toFragments", "close"}) Tap(step);
  Await<RuneExchange>();
  // The item was won in the second window and still shows in the first one after closing.
  EXPECT_EQ(Filled(), 1);
}

TEST_F(RuneTowerTour, RunesAreStrengthenedAndSoldThere) {
  Enter();
  const auto pick = [](std::string_view button, const std::string& id) {
    Tap(button);
    Await<SelectBase>();
    TapEntry(id);
    Tap("ok");
    Await<RuneExchange>();
  };
  Tap("sellTab");
  pick("chooseRunes", "60005");
  Tap("sellTab");
  // The chosen rune is still priced after the sell tab has been tapped again.
  EXPECT_EQ(*The<SellMsg>().m_uilabPrice->text, "600");

  Tap("strengthTab");
  pick("target", "60007");
  pick("materials", "60005");
  Shoot("runes-strengthen");
  Tap("strengthen");
  ExpectTop("CardRuneBornWindowPrefab");
  Tap("m_pobjSkip");
  ExpectTop("StrengthenResult");
  Settle();
  Back();
  Tap("sellTab");
  // Rune 60005 was used up as material, so it must also vanish from the choice made earlier on the
  // sell tab, or a rune that no longer exists would be priced.
  EXPECT_EQ(*The<SellMsg>().m_uilabPrice->text, "0");
  EXPECT_FALSE(UserData::Runes()->GetUserRuneInfo("60005"));
}

// Both opening requests fail. However many messages that brings, the window may close itself just
// once, or the tour would end up behind InnerCity.
TEST_F(RuneTowerTour, WithoutItsAnswersItClosesOnce) {
  Tap("innerCity");
  Settle();
  FailNext(kInfo);
  FailNext(kPieces);
  Tap("Btn_RuneStrengUI");
  Read(kRefusal);
  while (UISystem::TopMessageBox()) Back();
  Settle();
  ExpectTop("InnerCity");
}

}  // namespace
