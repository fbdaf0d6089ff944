/*
 * These tests tap through the trade in cards: composing them from chips, decomposing them into
 * chips, selling them along with runes, and looking up the magic card's fragments. Decomposing and
 * selling choose their cards in a picker, and the ids chosen there are what the request carries.
 * Composing and decomposing share the chips, so a change on one tab has to reach the other's list.
 * Counts from Asked are taken before a step and compared after it, to tell a needed request from a
 * repeated one.
 */
#include "data/player/UserRunes.h"
#include "features/exchange/Offers.h"
#include "features/exchange/TradeTour.h"
#include "features/exchange/cards/CardCompose.h"
#include "features/exchange/cards/CardDecompose.h"
#include "features/exchange/cards/FragResult.h"
#include "features/exchange/cards/SellMsg.h"
#include "platform/scene/Input.h"

namespace {

constexpr const char *kChips = "cardchip.php?do=GetCardChip", *kCompose = "cardchip.php?do=CompositeChip",
                     *kInfo = "cardchip.php?do=GetDecInfo", *kDecompose = "cardchip.php?do=DecCards",
                     *kSell = "card.php?do=SaleCardRunes";

class ExchangeTour : public TradeTour {
 protected:
  static void Enter(std::string_view tab = "composeTab") {
    Visit<CardExchange>("Btn_SellStoryUI");
    Tap(tab);
  }
  // Pass true for asks where universal chips have to fill a gap, as for chips7, since a question
  // then comes before the request. Skipping the reveal and settling lets the list load anew before
  // the caller looks at it.
  static void Compose(std::string_view entry, bool asks) {
    Tap(entry);
    asks ? Agree("compose") : Tap("compose");
    ExpectTop("CardRuneBornWindowPrefab");
    Tap("m_pobjSkip");
    Settle();
  }
  // Ends by waiting for CardExchange, so it serves only the tabs of that window. Tests that open a
  // page in a window of its own go through the picker by hand.
  static void PickAll(std::string_view button, const Ids& ids) {
    Tap(button);
    Await<SelectBase>();
    for (const std::string& id : ids) TapEntry(id);
    Tap("ok");
    Await<CardExchange>();
  }
};

TEST_F(ExchangeTour, ChipsBecomeCardsAndCardsChips) {
  Enter();
  const std::int64_t coins = Coins();
  const int cards = CardsOwned();
  Tap("compose");
  Told("Choose the card to compose first.");
  Tap("chips6");  // four and five universal ones are not ten
  Tap("compose");
  Told("You have too few chips for this card.");
  // Both attempts above were turned down without asking the server.
  EXPECT_EQ(Asked(kCompose), 0);
  Tap("chips7");
  UISystem::BroadcastMessage("OnNewChips");  // which leave the choice as it is
  Shoot("exchange-compose");
  Tap("universalFirst");
  Tap("compose");
  Read("This takes 5 of your");
  Tap("cancel");
  // Switches universalFirst off again, as the IsSuper of 0 below confirms. The question still
  // comes, because the card's own chips do not suffice.
  Tap("universalFirst");
  Compose("chips7", true);
  EXPECT_EQ(Sent(kCompose)["IsSuper"], "0");
  EXPECT_EQ(*The<CardCompose>().m_objFrag1->text, "3");
  EXPECT_FALSE(Seen("chips7"));
  Compose("chips23", false);
  EXPECT_EQ(Coins(), coins - 1000);
  Read(std::to_string(coins - 1000));
  EXPECT_EQ(CardsOwned(), cards + 2);

  Tap("decomposeTab");
  Tap("decompose");
  Told("Choose the cards to decompose first.");
  Tap("decomposePage/choose");
  Await<SelectBase>();
  TapEntry("50024");
  Told("Only cards of four stars or more");
  TapEntry("51002");
  Tap("ok");
  Await<CardExchange>();
  Read("Chosen: 1");
  // A refusal must leave the choice alone: the next tap on decompose sends the same card without
  // its being picked again.
  FailNext(kDecompose);
  Tap("decompose");
  Told(kRefusal);
  const int lists = Asked(kChips);
  Tap("decompose");
  Await<FragResult>();
  EXPECT_EQ(Asked(kChips), lists + 1) << "the other tab has the new chips, too";
  EXPECT_EQ(Sent(kDecompose)["UserCardIds"], "51002");
  Shoot("exchange-result");
  Tap("details");
  Await<FragDetail>();
  Shoot("exchange-detail");
  Back();
  Await<FragResult>();
  Tap("close");
  Await<CardExchange>();
  Read("Left today: 11");
  const CardDecompose& page = The<CardDecompose>();
  EXPECT_EQ(*page.Items.at(0)->num->text, "10");
  EXPECT_TRUE(page.Items.at(0)->checkreach && !page.Items.at(1)->checkreach);
  EXPECT_EQ(CardsOwned(), cards + 1);
  Shoot("exchange-decompose");
  Tap("rules");
  Told("falls apart");
  ExpectTop("CardExchangeAll");
}

TEST_F(ExchangeTour, TheChipsAreListedAnewAlsoWhenTheRevealIsLeft) {
  Enter();
  Tap("chips7");
  Agree("compose");
  ExpectTop("CardRuneBornWindowPrefab");
  // Leaves the reveal with the back key where Compose skips it; on this way too the list must be
  // renewed and the choice, with its price, cleared.
  Back();
  Await<CardExchange>();
  EXPECT_FALSE(Seen("chips7"));
  EXPECT_EQ(*The<CardCompose>().m_objNeedCoin->object().Get<Label>()->text, "0");
}

TEST_F(ExchangeTour, WhatIsMadeIsShownThoughTheNextLookIsRefused) {
  Enter();
  // One refusal for the look right after composing and one for the look after the reveal.
  for (int i = 0; i < 2; ++i) FailNext(kChips);
  Tap("chips23");
  Tap("compose");
  Told(kRefusal);
  ExpectTop("CardRuneBornWindowPrefab");
  Tap("m_pobjSkip");
  Told(kRefusal);
  // Neither look was answered, so 2/10 has to be the client's own reckoning.
  EXPECT_EQ(*Seen("chips23")->Get<FragMaterialCard>()->m_ChipNum->text, "2/10");
  const int looks = Asked(kChips);
  // Turning the page makes up for the list that was missed.
  The<CardCompose>().OnPageRight();
  Settle();
  EXPECT_EQ(Asked(kChips), looks + 1);

  Tap("decomposeTab");
  PickAll("decomposePage/choose", {"51001"});
  // The decomposing itself goes through and only the day's figures are refused, so the result
  // still has to appear and be closed.
  FailNext(kInfo);
  Tap("decompose");
  Told(kRefusal);
  Tap("close");
  Await<CardExchange>();
  Tap("decomposePage/choose");  // asks again
  Await<SelectBase>();
  Back();
  Read("Left today: 11");
}

TEST_F(ExchangeTour, TheChipsAreAskedForAgainAfterARefusal) {
  FailNext(kChips);
  CardExchange::Show(CardExchange::Module::Compose);
  Told(kRefusal);
  Settle();
  EXPECT_FALSE(Seen("m_word")) << "nobody knows whether there are any";
  // Composing is opened twice more but asks only once more: after the refusal there is no list
  // yet, and the second time there is one. With the refused request that makes two.
  for (const char* tab : {"sellTab", "composeTab", "sellTab", "composeTab"}) Tap(tab);
  EXPECT_TRUE(Seen("chips7"));
  EXPECT_EQ(Asked(kChips), 2);
}

TEST_F(ExchangeTour, AfterALostAnswerTheOtherTabCountsTheChipsAnew) {
  Enter();
  Compose("chips23", false);
  Tap("decomposeTab");
  PickAll("decomposePage/choose", {"51001"});
  const int lists = Asked(kChips);
  // When the answer is lost the cards may or may not be gone, so the chips have to be counted anew
  // instead of being reckoned.
  server.Next(sample::Fault::HangUp, kDecompose);
  ExpectLogged("transfer closed");
  Tap("decompose");
  Settle();
  EXPECT_EQ(Asked(kChips), lists + 1);
  while (UISystem::TopMessageBox()) Back();
}

TEST_F(ExchangeTour, AnEntryHearsOfItsOwnPoolOnly) {
  server.SetAnswer(kChips,
                   R"({"data": {"CardChips": [{"CardId": 7, "Star": 4, "ChipNum": 9, "ChipAmount": 10}]}})");
  Enter();
  Object& entry = *Seen("chips7");
  // The news reads star, then count. Only "4_40" fits this entry of four stars; another star, a
  // third part or an empty text must leave the 40 where it is. The order matters, since the first
  // pair sets the value that the others must not change.
  for (const auto& [news, shown] : {std::pair{"4_40", "40"}, {"5_7", "40"}, {"4_7_7", "40"}, {"", "40"}}) {
    entry.Call("OnUpdateAllFarg", std::string(news));
    EXPECT_EQ(*entry.Get<FragMaterialCard>()->m_AllFargNum->text, shown) << news;
  }
}

TEST_F(ExchangeTour, ThePageStaysUntilTheListShrinks) {
  const auto list = [&](int count) {
    Json entries = Json::Array();
    for (int id = 1; id <= count; ++id)
      entries.push(Json::Object({{"CardId", id}, {"ChipNum", 10}, {"ChipAmount", 10}, {"Coins", "0"}}));
    server.SetAnswer(kChips, Json::Object({{"data", Json::Object({{"CardChips", entries}})}}).dump());
  };
  // A page holds twenty entries, so 21 make two pages. The second tap on right must stop at 2/2,
  // and changing tabs neither turns back the page nor asks again.
  list(21);
  server.SetAnswer(kCompose, "{}");
  Enter();
  for (const char* step : {"right", "right", "sellTab", "composeTab"}) Tap(step);
  Read("2/2");
  EXPECT_EQ(Asked(kChips), 1);
  // The shorter list is set before composing, which is what fetches it. Page two no longer exists
  // then, and the view has to fall back to 1/1.
  list(20);
  Compose("chips21", false);
  Read("1/1");
  EXPECT_TRUE(Seen("chips20"));
}

TEST_F(ExchangeTour, DecomposingIsBookedAlsoWhenTheWindowHasGone) {
  server.SetAnswer("card.php?do=GetUserCards",
                   R"({"data": {"Cards": [{"UserCardId": "1", "CardId": "12", "Level": 0}]}})");
  UISystem::CreateWindow("GUI/StrengthenRoom/FragDecompose");
  Settle();
  server.SetAnswer(kDecompose, R"({"info": {"data": {}}})");
  server.Next(sample::Fault::Late, kDecompose);
  Tap("choose");
  Await<SelectBase>();
  TapEntry("1");
  Tap("ok");
  Agree("decompose");
  StepFor(1);
  UISystem::BacktoRoot();
  StepFor(1);
  // Counted only after the windows have gone and a second has passed, so that the one further
  // request belongs to the late answer.
  const auto profiles = Asked("user.php?do=GetUserinfo");
  server.Release();
  StepFor(1);
  EXPECT_EQ(Asked(kDecompose), 1);
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1);
}

TEST_F(ExchangeTour, DecomposingKeepsToTheDayWhateverTheServerLists) {
  server.SetAnswer("card.php?do=GetUserCards", R"({"data": {"Cards": [
      {"UserCardId": "1", "CardId": "12", "Level": 0}, {"UserCardId": "2", "CardId": "10", "Level": 0}]}})");
  // One card is left for today although two are listed, so the second is turned down in the
  // picker. The 70 lies far beyond the only award step at 5, and the bar must stop at 1.
  server.SetAnswer(kInfo, R"({"info": {"decNum": 70, "DayDec": 1}, "award": {"5": []}})");
  server.SetAnswer(kDecompose, R"({"info": {"data": {"1": [], "2": [{}, {}, {}, {}, {}]}}})");
  FailNext(kInfo);
  UISystem::CreateWindow("GUI/StrengthenRoom/FragDecompose");
  Told(kRefusal);
  Tap("choose");  // asks again
  Await<SelectBase>();
  TapEntry("1");
  TapEntry("2");
  Told("That is all you may decompose today.");
  Tap("ok");
  Read("Chosen: 1");
  EXPECT_EQ(*The<CardDecompose>().m_bar->fill, 1);
  EXPECT_FALSE(The<CardDecompose>().Items.at(1)->object().shown());

  // Set before the decomposing, after which the day's figures are asked for again. With 0 left,
  // choose gives the reason and no longer opens the picker.
  server.SetAnswer(kInfo, R"({"info": {"DayDec": 0}})");
  Agree("decompose");
  Await<FragResult>();
  Tap("details");
  Await<FragDetail>();
  Back();
  Back();
  Tap("choose");
  Told("no more cards today");
}

TEST_F(ExchangeTour, CardsAndRunesAreSoldOnce) {
  Enter("sellTab");
  const std::int64_t coins = Coins();
  PickAll("chooseCards", {"50016", "50022", "50024", "50025"});
  Tap("chooseRunes");
  Await<SelectBase>();
  TapEntry("60008");
  Told("never strengthened");
  TapEntry("60005");
  Tap("ok");
  Await<CardExchange>();
  // A tap on a chosen card takes it out again: four were picked and three are sent.
  Tap("Lantern Apprentice");
  EXPECT_EQ(*The<SellMsg>().m_uilabPrice->text, "2000");
  Shoot("exchange-sell");

  server.Next(sample::Fault::Late, kSell);
  Tap("sell");
  // Called directly while the first answer is still held back, so that a second sale is tried for
  // certain, whatever becomes of taps meanwhile. Only one request may go out.
  The<SellMsg>().OnSell();
  server.Release();
  Settle();
  EXPECT_EQ(Asked(kSell), 1);
  EXPECT_EQ(Sent(kSell)["Cards"], "50016_50022_50024");
  EXPECT_EQ(Sent(kSell)["Runes"], "60005");
  EXPECT_EQ(Coins(), coins + 2000);
  EXPECT_FALSE(UserData::Cards()->GetUserCardInfo("50016") || UserData::Runes()->GetUserRuneInfo("60005"));
  EXPECT_EQ(*The<SellMsg>().m_uilabPrice->text, "0");
  Tap("sell");
  // A sale with nothing chosen still goes out, with an empty list.
  EXPECT_EQ(Sent(kSell)["Cards"], "");
}

TEST_F(ExchangeTour, WhoPressesOkOnceMoreHasNotSoldYet) {
  Enter("sellTab");
  Tap("chooseCards");
  Await<SelectBase>();
  Tap("m_AllSelect");
  // Noted while the button is there. The same spot is pressed again half a second after the picker
  // was confirmed, and whatever the sell page has in that place, it must not start the sale.
  const Vec2 place = Seen("ok")->ToWorld({}).xy();
  Tap("ok");
  StepFor(0.5);
  Input::Press(place);
  Step();
  Input::Release();
  Settle();
  EXPECT_EQ(Asked(kSell), 0);
}

TEST_F(ExchangeTour, ACardThatIsLockedInThePickerStays) {
  // The cards of a pair share their CardId, so only UserCardId tells the one that is kept from the
  // one that goes.
  server.SetAnswer("card.php?do=GetUserCards", R"({"data": {"Cards": [
      {"UserCardId": "1", "CardId": "12"}, {"UserCardId": "2", "CardId": "12"},
      {"UserCardId": "3", "CardId": "6"}, {"UserCardId": "4", "CardId": "6"}]}})");
  struct Page {
    const char *window, *choose, *kept, *gone, *refusal, *send, *operation, *field;
  };
  for (const Page& it :
       {Page{"FragDecompose", "choose", "1", "2", "The material is locked.", "decompose", kDecompose,
             "UserCardIds"},
        Page{"SellInterface", "chooseCards", "3", "4", "Only unlocked cards", "sell", kSell, "Cards"}}) {
    SCOPED_TRACE(it.window);
    UISystem::CreateWindow(fmt::format("GUI/StrengthenRoom/{}", it.window));
    Settle();
    Tap(it.choose);
    Await<SelectBase>();
    TapEntry(it.gone);
    // Tapped last, so that the details opened next are those of the card to be locked. Locking
    // must take its mark away and leave the other card's.
    TapEntry(it.kept);
    Tap("m_objCardSeeDetails");
    Settle();
    Tap("Lock");
    Back();
    StepFor(1);
    EXPECT_EQ(Marked(), Ids{it.gone});
    Tap(Loop().SelectCardObj()->object().name());
    Told(it.refusal);
    Tap("ok");
    Settle();
    Tap(it.send);
    // The question is answered only where the page puts one.
    if (Seen("sure")) Tap("sure");
    EXPECT_EQ(Sent(it.operation)[it.field], it.gone);
    Settle();
  }
}

TEST_F(ExchangeTour, PagesHaveWindowsOfTheirOwn) {
  UISystem::CreateWindow("GUI/StrengthenRoom/FragCompose");
  Compose("chips23", false);
  Read("2/10");
  Tap("close");
  UISystem::CreateWindow("GUI/StrengthenRoom/SellInterface");
  Tap("chooseCards");
  Await<SelectBase>();
  Tap("m_AllSelect");
  Tap("ok");
  Tap("sell");
  const std::string sold = Sent(kSell)["Cards"];
  // The ids searched for are of one length and joined by underscores, so finding the text means
  // finding the card.
  const auto has = [&](const char* id) { return sold.find(id) != sold.npos; };
  EXPECT_TRUE(has("50016") && !has("50035") && !has("50017")) << sold;
}

TEST_F(ExchangeTour, TheMagicCardTellsWhereItsFragmentsAre) {
  constexpr const char* kFragments = "chip.php?do=GetUserChip";
  // Without the list the window has nothing to show, so after the refusal the player is back on
  // the main screen.
  FailNext(kFragments);
  OpenWindow<MagicCardFragment>();
  Told(kRefusal);
  ExpectTop("MainInterface");

  OpenWindow<MagicCardFragment>();
  const auto& window = Await<MagicCardFragment>();
  // The vector counts from zero and the tiles from one: the grey element 1 is tile2, which says
  // below that it is not owned.
  EXPECT_TRUE(!window.m_MagicCards.at(0)->m_Tex->grey && window.m_MagicCards.at(1)->m_Tex->grey);
  Tap("tile2");
  Read("Chip 2 is won in free battles. You do not have it yet.");
  Tap("tile3");
  Read("Chip 3 turns up on explored stages. You have it.");
  Shoot("exchange-magic-card");
  Tap("close");

  // Only the first fragment is listed, so a tap on tile2 has nothing to tell and must show no tip.
  server.SetAnswer(kFragments, R"({"data": {"1": {"type": 1, "num": 1}}})");
  OpenWindow<MagicCardFragment>();
  Await<MagicCardFragment>();
  Tap("tile2");
  EXPECT_FALSE(Seen("m_tipText"));
}

}  // namespace
