/*
 * Plays the prayer windows from the hub as a player would, tapping widgets by name and comparing
 * what is on screen with what reached the test server. A purchase leads through the chest, or past
 * it, to a row of results whose marks decide what is decomposed, and receiving them sends these
 * marks. Answers and faults have to be set before the tap that causes the request. Stones, tickets
 * and unreceived results carry over from one step of a test to the next, so the order of the steps
 * matters.
 */
#include "features/gacha/pray/Pray.h"

#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "features/gacha/Offers.h"
#include "features/gacha/PrayData.h"
#include "features/gacha/pray/PrayDrawCard.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr auto kPools = "Inori.php?do=GetInoriInfo", kBuy = "Inori.php?do=BuyPackage",
               kReceive = "Inori.php?do=ReceivePurchaseAward",
               kPending = "Inori.php?do=GetReceivePurchaseRecord",
               kDefaults = "Inori.php?do=GetUserRarityAvailable",
               kSave = "Inori.php?do=SetUserRarityAvailable";

class GachaTour : public HubTour {
 protected:
  static void Enter() {
    Tap("pray");
    ExpectTop("Pray");
    Settle();
  }
  // With skip set, the results come up without the chest, so the caller must not tap chestArea
  // afterwards.
  static void Buy(std::string_view button, bool skip) {
    Tap(button);
    if (skip) Tap("m_checkBtn/skip");
    Tap("Use");
  }
  static void Dismiss() {  // a box that a touch closes
    Back();
    Settle();
  }
  static std::string Text(std::string_view label) {
    Object* seen = Seen(label);
    return seen ? *seen->Get<Label>()->text : "(not seen)";
  }
  // One character stands for one cell: "x..x......" is ten results with the first and fourth
  // marked. It looks below the top window, so it is empty while the chest is still opening.
  static std::string Marks() {  // x is decomposed
    std::string marks;
    for (auto* cell : UISystem::TopWindow()->object().AllBelow<PrayResultItem>(true))
      marks += cell->m_pobjDecompose ? 'x' : '.';
    return marks;
  }
  // Both lists hold differences from the server's default, counted from one: first the cells
  // marked in addition, then those whose default mark was taken off.
  std::string Departures() { return Sent(kReceive)["Decompose"] + "|" + Sent(kReceive)["unDecompose"]; }
};

TEST_F(GachaTour, TenPrayersWithARarestCardAndTenMore) {
  Enter();
  Shoot("gacha-pool");
  Buy("ten", false);
  ExpectTop("PrayDrawCard");
  Shoot("gacha-chest");
  Tap("chestArea");
  StepFor(4.5);
  EXPECT_EQ(Marks(), "");
  Film("gacha-opening", 3.2);
  EXPECT_FALSE(Seen("receive"));
  ExpectTop("CardRuneBornWindowPrefab");
  EXPECT_FALSE(Seen("m_pobjSkip"));
  Tap("m_pobjConfirm");
  ExpectTop("PrayDrawCard");
  EXPECT_EQ(Marks(), "x..x......");
  // Index 3 is the fourth cell, marked by default, and index 7 the eighth, which was not. The taps
  // turn both around, hence "8|4" below.
  Tap("3/mark");
  Tap("7/mark");
  EXPECT_EQ(Text("m_labDecomposePoint"), "1005");
  Shoot("gacha-results");

  // Praying again first receives the results at hand, so this path sends kReceive and then a
  // second kBuy.
  Tap("again");
  Shoot("gacha-sure");
  Tap("yes");
  EXPECT_EQ(Departures(), "8|4");
  Tap("btn_confirm");
  EXPECT_EQ(Asked(kBuy), 2);
  EXPECT_EQ(Sent(kBuy)["TenTimesBatch"], "1");

  // Held until it is charged, the chest opens at once; one long frame brings everything.
  auto& scene = *UISystem::FindWindow<PrayDrawCard>();
  scene.m_pobjContinueBtn->Call("OnPress", true);
  StepFor(9);
  EXPECT_EQ(Marks(), "");
  scene.m_pobjContinueBtn->Call("OnPress", false);
  scene.m_scene->speed = 1000;
  StepFor(0.6);
  EXPECT_EQ(Marks(), "x.....x...");
  // Two purchases at 18 have left 6 stones, too few for a third, so the price is coloured and the
  // count of kBuy stays at 2 below.
  EXPECT_EQ(Text("m_labPrice"), "[f08a7c]18[-]");
  Tap("again");
  Tap("yes");
  Back();
  ExpectTop("Pray");
  Settle();
  EXPECT_EQ(Asked(kBuy), 2);
  EXPECT_EQ(Text("m_labPoints"), "1615");
  EXPECT_EQ(UserData::Info()->InoriStone(), 6);

  Tap("history");
  Read("Dockside Cat*1");
  Tap("m_btnNext");
  Read("[ff9dde]Old Mossgate Itself*1");
  Shoot("gacha-history");
  for (int i = 0; i < 3; ++i) Tap("m_btnNext");
  EXPECT_EQ(Text("m_labPage"), "4");
  Back();
  Tap("ten");
  Read("You do not have enough. Go and get more?");
}

TEST_F(GachaTour, StonesThatAreDeliveredLateCount) {
  Enter();
  UserData::Info()->SetInoriStone(17);
  Tap("ten");
  Read("You do not have enough. Go and get more?");
  Back();
  UserData::Info()->SetInoriStone(18);
  Tap("ten");
  EXPECT_TRUE(Seen("Use"));
  Back();
  // Two refusals are queued, but the player may see one box: once it is closed, no other may
  // follow.
  for (int look = 0; look < 2; ++look) FailNext(kPools);  // tickets may have come, too
  UISystem::BroadcastMessage("OnPurchaseArrived");
  Settle();
  Read(kRefusal);
  Back();
  Settle();
  EXPECT_FALSE(UISystem::TopMessageBox()) << "he has been told why, and the server can be reached";
  // The count drops to 0 on the client alone, while the server keeps its own. Entering again
  // fetches the pools, which must bring it back.
  UserData::Info()->SetInoriStone(0);  // nobody has told the client of a delivery
  Back();
  Enter();
  Tap("ten");
  EXPECT_TRUE(Seen("Use")) << "the server says with the pools what he has";
}

TEST_F(GachaTour, TicketsThatAreSpentAreNotOfferedOnceMore) {
  // ChooseStatus 3 pays with tickets if they suffice and with stones otherwise: 10 tickets cover
  // the price of 10, while with 0 the price becomes 18 stones. The braces are doubled for fmt.
  const auto hold = [&](int tickets) {
    server.SetAnswer(kPools,
                     fmt::format(R"({{"data": {{"Inori": [{{"Type": "7", "ChooseStatus": "3", "PropId": "2",
      "PropTenTimesBatchCost": "10", "StoneTenTimesBatchCost": "18", "UserPropNum": "{}"}}]}}}})",
                                 tickets));
  };
  hold(10);
  Enter();
  // Set after entering, so the client still counts 10 tickets when it buys. The look at the pools
  // that would correct this is refused, so another prayer has no certain price until the player
  // presses again at the end.
  hold(0);
  FailNext(kPools);
  Buy("ten", true);
  Settle();
  EXPECT_FALSE(Seen("again")) << "nobody knows its price";
  Tap("receive");
  for (int look = 0; look < 2; ++look) FailNext(kPools);
  Tap("yes");
  Read(kRefusal);
  Back();
  Tap("btn_confirm");
  Tap("ten");
  Read("Please press again then.");
  Back();
  Tap("ten");
  Read("Spend 18 on this prayer?");
}

TEST_F(GachaTour, OnePrayerWaitsForItsAnswerAndAsksOnlyOnce) {
  Enter();
  // The answer is held back until Release, and there must be no chest to touch before the goods
  // are known.
  server.Next(sample::Fault::Late, kBuy);
  Buy("once", false);
  EXPECT_FALSE(Seen("chestArea"));
  server.Release();
  Tap("chestArea");
  Tap("receive");
  Tap("no");
  EXPECT_FALSE(Seen("again"));
  EXPECT_EQ(Asked("Inori.php?do=GetInoriInfo"), 1) << "its price is not asked for";
  Shoot("gacha-single");
  Tap("receive");
  // The tick puts an end to the question, which is why the later taps on receive are not followed
  // by a yes.
  Tap("m_tick");
  Tap("yes");
  Tap("btn_confirm");
  ExpectTop("Pray");

  Buy("once", true);
  FailNext(kReceive);
  Tap("receive");
  Read(kRefusal);
  Dismiss();
  Tap("receive");
  Read("Whetstone");
  EXPECT_EQ(Asked(kReceive), 3);
}

TEST_F(GachaTour, OnlyKnownCardsArePresented) {
  server.SetAnswer(kBuy,
                   R"({"isTenTimesBatch": "True", "data": [{"Type": "2", "RairtyId": "1", "ProductId": "3"},
                             {"Type": "1", "RairtyId": "1", "ProductId": "777"}, {"Type": "9", "RairtyId": "9"}]})");
  Enter();
  Buy("ten", false);
  Tap("chestArea");
  StepFor(10);
  // By now none of the three may have opened a window above the chest, though each keeps its cell.
  // This tap marks the first one.
  Tap("0/mark");
  ExpectTop("PrayDrawCard");
  EXPECT_EQ(Marks(), "x..");
}

TEST_F(GachaTour, AContractIsPresentedAtTheLevelThatWasDrawn) {
  server.SetAnswer(kBuy, R"({"isTenTimesBatch": "True", "data": [
    {"Type": "3", "RairtyId": "1", "ProductId": "10001&101"}, {"Type": "3", "RairtyId": "1", "ProductId": "10002", "SkillNew": "0"}]})");
  Enter();
  Buy("ten", false);
  Tap("chestArea");
  for (const char* level : {"15", "10"}) {
    ExpectTop("CardRuneBornWindowPrefab");
    StepFor(12);
    EXPECT_EQ(*UISystem::TopWindow()->object().GetBelow<CardObject>()->label_level->text, level);
    Tap("Next");
  }
  std::string marked;  // as cards with a new skill
  for (const PrayResultItem* cell : UISystem::FindWindow<PrayDrawCard>()->object().AllBelow<PrayResultItem>())
    marked += cell->m_icon->mForm_ContSkill->object().shown() ? "x" : ".";
  // The second entry has a SkillNew, and even "0" shows the skill form. The "&101" in the first
  // one's ProductId does not.
  EXPECT_EQ(marked, ".x");
}

TEST_F(GachaTour, ResultsThatAreRefusedDoNotHoldThePlayer) {
  Enter();
  Buy("once", true);
  Back();
  ExpectTop("PrayResult");
  FailNext(kReceive);
  Tap("receive");
  Tap("yes");
  Read(kRefusal);
  Dismiss();
  Shoot("gacha-pending-refused");
  Tap("close");
  StepFor(3);
  ExpectTop("Pray");
  Tap("once");
  ExpectTop("PrayResult");

  server.Next(sample::Fault::Status500, kReceive);  // nobody knows whether they were received
  ExpectLogged("HTTP status 500");
  Tap("receive");
  Tap("yes");
  Settle();
  Dismiss();
  ExpectTop("PrayResult");
  Tap("receive");
  Tap("yes");
  Tap("btn_confirm");
  ExpectTop("Pray");
}

TEST_F(GachaTour, ThePoolExplainsItself) {
  Enter();
  for (auto [button, words] : {std::pair{"rules", "A prayer costs"},
                               {"history", "You have not prayed yet."},
                               {"luck", "It grows with every prayer"},
                               {"featured1", "The Lighthouse, Awake"}}) {
    Tap(button);
    Read(words);
    Dismiss();
  }
  ExpectTop("Pray");
}

TEST_F(GachaTour, WhatIsShownAsKeptIsKeptWhenSavingFails) {
  Enter();
  Buy("ten", true);
  Tap("settings");
  // Rarity 5 is the sole one in the default, so this tap leaves types without a rarity, which
  // apply refuses.
  Tap("rarity5");
  Tap("apply");
  Read("Choose at least one rarity and one type of goods, or nothing at all.");
  Dismiss();
  Tap("rarity4");
  Shoot("gacha-settings");
  FailNext(kSave);
  Tap("apply");
  Read(kRefusal);
  Dismiss();
  EXPECT_EQ(Sent(kSave)["UserRarity"], R"({"4":["1","2"]})");
  // Saving failed, yet the new choice marks the tenth cell alone. The server still holds the old
  // default with cells 1 and 4, so receiving must name all three differences, "10|1_4".
  EXPECT_EQ(Marks(), ".........x");
  Tap("receive");
  Tap("yes");
  EXPECT_EQ(Departures(), "10|1_4");
  Read("Dockside Cat");
}

TEST_F(GachaTour, ResultsThatWereLeftAreReceivedLater) {
  Enter();
  Buy("ten", true);
  FailNext(kPending);
  Back();
  Read(kRefusal);
  Dismiss();
  StepFor(3);
  ExpectTop("Pray");
  EXPECT_EQ(Asked(kPending), 1);

  Tap("close");
  FailNext(kDefaults);
  Tap("pray");
  Read(kRefusal);
  Dismiss();
  ExpectTop("PrayResult");
  Settle();
  EXPECT_EQ(Marks(), "x..x......") << "the default has been asked for again";
  Shoot("gacha-pending");

  Tap("settings");
  Tap("all");
  Tap("rarity1");
  EXPECT_FALSE(Seen("all/mark"));
  // The first tap selects everything again and the second clears it, so the choice that is saved
  // is empty and goes out as EmptyRarity.
  Tap("all");
  Tap("all");
  server.Next(sample::Fault::Late, kSave);
  Tap("apply");
  // While the choice is being saved, receiving must not even ask, since the default that the marks
  // are compared with is changing.
  UISystem::TopWindow()->object().Call("OnClickReceive");
  StepFor(1);
  EXPECT_FALSE(Seen("yes"));
  server.Release();
  Settle();
  EXPECT_EQ(Sent(kSave)["EmptyRarity"], "1");
  Tap("receive");
  Tap("yes");
  EXPECT_EQ(Departures(), "|");
  Tap("btn_confirm");
  ExpectTop("Pray");

  // The default belongs to one player; if it outlived the session, the next would start from a
  // stranger's choice.
  Session::End();
  EXPECT_FALSE(PrayData::Instance().UserDefaultData);
}

TEST_F(GachaTour, APoolThatHasEndedGivesWayToTheFirst) {
  Enter();
  Tap("m_gridTabs/001");
  // The second pool vanishes while it is on show. After the refused purchase the window must fall
  // back to the first pool, with its price of 5 and a luck of 0, which the answer leaves out.
  server.SetAnswer(kPools, R"({"data": {"Inori": [{"Type": "1", "ChooseStatus": "1", "StoneCost": "5"}]}})");
  FailNext(kBuy);
  Buy("once", true);
  Read(kRefusal);
  Dismiss();
  ExpectTop("Pray");
  Read("5");
  EXPECT_EQ(Text("m_labLucky"), "0");

  server.SetAnswer(kPools, R"({"data": {"Inori": []}})");
  Tap("pointShop");
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(GachaTour, DetailsAndShops) {
  Enter();
  Tap("details");
  Tap("rarity3");
  EXPECT_EQ(Text("m_labRate"), "22%");
  Shoot("gacha-details");
  Back();
  server.SetAnswer("Inori.php?do=GetInoriDetails", R"({"data": {"ActivityDetail": ["one"]}})");
  Tap("details");
  Read("one");
  Tap("rarity5");
  EXPECT_FALSE(Seen("m_upSection"));
  EXPECT_FALSE(Seen("one"));
  Back();

  Tap("pointShop");
  Tap("000/buy");
  for (const char* button : {"minus", "plus", "plus", "plus", "minus"}) Tap(button);
  EXPECT_EQ(Text("m_labStock"), "3");
  Shoot("gacha-quantity");
  Tap("exchange");
  Read("Spend 200 on [ffdf7e]Ferry Ticket[-]?");
  server.Next(sample::Fault::HangUp, "InoriStore.php?do=GetStores");  // what has been bought has been bought
  ExpectLogged("transfer closed");
  Tap("Use");
  Dismiss();
  EXPECT_EQ(Text("m_labPoint"), "400");
  Shoot("gacha-shop");
  Tap("002/buy");
  Tap("plus");
  Read("You do not have enough of this item.");
  Dismiss();
  Back();
  Tap("close");

  Tap("m_gridTabs/001");
  EXPECT_EQ(Text("m_labTickets"), "2");
  Shoot("gacha-timed-pool");
  Tap("ptExchange");
  Read("8 d");
  Shoot("gacha-pt");
  Tap("000/buy");
  for (int i = 0; i < 3; ++i) Tap("plus");
  Tap("exchange");
  Tap("Use");
  Dismiss();
  ExpectTop("Pray");
  EXPECT_EQ(Sent("Inori.php?do=PTExchange")["Amount"], "2");
  EXPECT_EQ(Text("m_labPT"), "10");
}

TEST_F(GachaTour, StonesBecomeCrystals) {
  constexpr const char *kRate = "InoriExchange.php?do=GetChangeInfoByStone",
                       *kExchange = "InoriExchange.php?do=StoneExchangeCash";
  const auto cash = UserData::Info()->Cash();
  server.SetAnswer(kRate, R"({"data": {"InoriStoneChangeNum": 10, "StoneChangeToCashNum": 100}})");
  Tap("crystalExchange");
  // The tap lands in the middle. At 10 stones a lot, 42 stones make 4 lots, so it picks 2: 20
  // stones for 200, and the request carries the lots, not the stones. At 1 stone a lot it picks
  // 21, for 210.
  Tap("m_ExchangeSlider");
  EXPECT_EQ(Text("m_labGoodsPrice") + " for " + Text("m_labExchangeNum"), "20 for 200");
  FailNext(kExchange);
  Tap("exchange");
  Tap("Use");
  Read(kRefusal);
  EXPECT_EQ(Sent(kExchange)["InoriStoneNum"], "2");
  Dismiss();
  Back();

  server.SetAnswer(kRate, R"({"data": {"InoriStoneChangeNum": 1, "StoneChangeToCashNum": 10}})");
  Tap("crystalExchange");
  Tap("m_ExchangeSlider");
  EXPECT_EQ(Text("m_labExchangeNum"), "210");
  Shoot("gacha-crystals");
  UserData::Instance().InBattle = true;  // he may watch one
  Tap("exchange");
  Tap("Use");
  Dismiss();
  EXPECT_EQ(UserData::Info()->Cash(), cash + 210);
  EXPECT_EQ(UserData::Info()->InoriStone(), 21);
  // UserData is a single instance, so the flag would otherwise reach whatever runs next.
  UserData::Instance().InBattle = false;
}

}  // namespace
