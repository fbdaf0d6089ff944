/*
 * Walks the growth window's pages (levels, awakening, ascension, power, soul) as a player would,
 * from several places that open it. The sample server can fail, delay or drop an answer, and the
 * tests check that a purchase is sent once, booked once and shown correctly afterwards. Some
 * handlers are called directly where a tap could not reach them or to press twice without a step
 * between. Paid reports what was spent since its last call, so its place in a test matters.
 */
#include "data/player/UserCardGroups.h"
#include "features/growth/GrowthTour.h"
#include "features/growth/awakening/AwakePage.h"
#include "features/growth/window/AscensionPage.h"
#include "features/growth/window/PowerBoostPage.h"
#include "features/growth/window/SoulLiberatePage.h"
#include "features/growth/window/StrengthenPage.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/rewards/SeasonReceiveAward.h"

namespace {

// kAscension asks what a card can become, kAscend carries it out. The first may be sent by merely
// opening the page; the second has to follow a press.
constexpr const char *kStrengthen = "strengandwash.php?do=StrengCard",
                     *kBoost = "force.php?do=UpgradeCardForce",
                     *kBind = "SoulFetters.php?do=UpgradeCardSoulFetters",
                     *kBless = "GodGrace.php?do=UpgradeCardGodGrace",
                     *kAscension = "cardRaceUpGrade.php?do=RaceUpGradeByCardId",
                     *kAscend = "cardRaceUpGrade.php?do=RaceUpGradeUserCard";

// The three value columns of a row, usually old, new and gain: "9|14|+5". A column without a value
// leaves an empty end, as in "Stand Firm|Stand Firm|".
std::string Said(const PropertyItem& row) {
  return fmt::format("{}|{}|{}", *row.m_propertyValue_1->text, *row.m_propertyValue_2->text,
                     *row.m_propertyValue_3->text);
}

TEST_F(GrowthTour, FromTheCityACardGainsLevelsAndAscends) {
  EnterSelection();
  Tap("m_orderSizer");
  Tap("Highest level");
  Tap("Harbour Knight Ysolt");
  Await(CardGrowthWindow::kPath);
  Tap("ascension");
  Tap("ascensionBtn");
  Refused("needs level 15");

  Tap("strengthen");
  Tap("m_autoBtn");
  // Automatic choice goes as far as the cap, here from level 10 to 15, so nothing can be added by
  // hand.
  EXPECT_FALSE(The<StrengthenPage>().m_addBtn->interactable);
  Read("30000");
  FailNext(kStrengthen);
  Tap("m_confirmBtn");
  Refused();
  // The failed request has cost nothing and the five chosen levels are still set, which lets the
  // next press buy them.
  EXPECT_EQ(Paid(), Purse(0, 0));
  Tap("m_confirmBtn");
  Read("LV.15");
  Shoot("growth-strengthened");
  EXPECT_EQ(Sent(kStrengthen)["AddLevel"], "5");
  EXPECT_EQ(Paid(), Purse(30000, 0));
  EXPECT_FALSE(Seen("m_confirmBtn"));
  EXPECT_EQ(UserData::CardGroup()->GetUserCardInfo(kKnight).Level(), 15);

  Tap("ascension");
  // The page was already opened at level 10. The answer from then is used again, so there is one
  // request in all.
  EXPECT_EQ(Asked(kAscension), 1);
  EXPECT_EQ(Said(*The<AscensionPage>().costProperty), "9|14|+5");
  EXPECT_EQ(Said(*The<AscensionPage>().skill_4), "Stand Firm|Stand Firm|");
  Shoot("growth-ascension");
  Tap("ascensionBtn");
  SkipReveal();
  Await("InnerCity");
  // The user card keeps its id and gets another base card. The selection window is not returned
  // to, as it had been opened for the old one.
  EXPECT_EQ(Card(kKnight).CardId(), "53");
}

TEST_F(GrowthTour, LevelsArePreviewedAndBoughtOnce) {
  CardRuneDetailsWindow::ShowUserCard("50013");  // level 4
  Tap("strengthenBtn");
  Await(CardGrowthWindow::kPath);
  StrengthenPage& page = The<StrengthenPage>();
  EXPECT_FALSE(page.m_subBtn->interactable || Seen("ascension"));
  // Seven up and one down make six levels, from 4 to 10. That range passes both 5 and 10, where
  // skills are unlocked, so two skills are announced.
  for (int i = 0; i < 7; ++i) Tap("m_addBtn");
  Tap("m_subBtn");
  Read("Moss Bed");
  Read("Gentle Hands");
  Shoot("growth-strengthen");
  // The second call comes while the first request is under way, the third after its answer.
  // Neither may buy again: one request, 12000 coins.
  page.OnClickConfirmBtn();
  page.OnClickConfirmBtn();
  Read("LV.10");
  page.OnClickConfirmBtn();
  StepFor(2.1);
  EXPECT_EQ(Asked(kStrengthen), 1);
  EXPECT_EQ(Paid(), Purse(12000, 0));
  EXPECT_FALSE(Seen("m_strengthenSucceed") || Seen("m_skill1"));

  // One coin short of the price, so the automatic choice finds no level to add.
  UserData::Info()->SetCoins(3999);  // the next level costs 4000
  Tap("m_autoBtn");
  Refused("You have not enough coins.");
  EXPECT_EQ(*page.m_labAddLv->text, "0");
  EXPECT_FALSE(page.m_addBtn->interactable);
  Tap("rules");
  Refused("Power boost");
  Tap("exchange");
  ExpectTop("ExchangItems_MsgBox");
  Back();
  Tap("back");
  ExpectTop("MainInterface");
}

TEST_F(GrowthTour, CardsOfOthersAreOnlyLookedAt) {
  using Values = UserCardInfo::Values;
  // The pool's card has the same id as a card the player owns. With the pool's window open, that
  // id must not lead to the player's own card.
  UserData::setArenakingCards(Json::Parse(R"({"1": {"UserCardId": "50013", "CardId": "12"}})"));
  for (const bool inPool : {false, true}) {
    const Values shown{.userCardId = inPool ? "50013" : "0", .baseCardId = "12", .level = 3};
    if (inPool) UISystem::CreateWindow("GUI/Arenaking/ArenakingRunes");
    CardRuneDetailsWindow::ShowUserCard(UserCardInfo(shown));
    Tap("strengthenBtn");
    Await(CardGrowthWindow::kPath);
    // The card was shown at level 3, but the window starts from the base card at level 1 and
    // offers nothing to buy.
    Read("LV.1");
    EXPECT_FALSE(Seen("m_confirmBtn")) << inPool;
    Tap("back");
  }
}

TEST_F(GrowthTour, ABoxMakesRoomForTheWindowThatItsCardOpens) {
  const auto box = UISystem::OpenBox<SeasonReceiveAward>();
  // The box opens over several frames, so its result can be used only once it is done.
  StepUntil([&] { return box.done(); });
  box.result()->Init(Json::Array({Json::Parse(R"({"AwardType": "4", "AwardValue": "12"})")}));
  StepFor(0.5);
  CardRuneDetailsWindow::ShowBaseCard("12");
  Tap("strengthenBtn");
  Await(CardGrowthWindow::kPath);
  // The growth window was opened from a card above the box. The box has to close, or it would
  // still lie on top.
  EXPECT_FALSE(UISystem::TopMessageBox());
}

TEST_F(GrowthTour, CoinsThatComePayForMoreLevels) {
  UserData::Info()->SetCoins(0);
  Grow(Card(kPilot));
  EXPECT_FALSE(The<StrengthenPage>().m_addBtn->interactable);
  UserData::Info()->SetCoins(4000);
  // The page is not opened again; the change of coins alone has to enable the button within two
  // frames.
  Step(2);
  EXPECT_TRUE(The<StrengthenPage>().m_addBtn->interactable);
}

TEST_F(GrowthTour, WhatIsBoughtIsBookedAlsoWhenTheWindowHasGone) {
  Grow(Card(kPilot));
  Tap("m_addBtn");
  // The answer is held back until Release. By then BacktoRoot has closed the window, and the level
  // and the coins must be booked without it.
  server.Next(sample::Fault::Late, kStrengthen);
  Tap("m_confirmBtn");
  UISystem::BacktoRoot();
  StepFor(1);
  server.Release();
  StepFor(1);
  EXPECT_EQ(Paid(), Purse(4000, 0));
  EXPECT_EQ(Card(kPilot).Level(), 11);

  Grow(Card(kPilot));
  Tap("soul");
  server.Next(sample::Fault::Late, kBind);
  Tap("bind");
  UISystem::BacktoRoot();
  StepFor(1);
  server.Release();
  StepFor(1);
  // The same holds for soul fetters: the gain of 25 attack reaches the card though its page has
  // gone.
  EXPECT_EQ(Card(kPilot).AddAtk(), 25);
}

TEST_F(GrowthTour, AfterALostAnswerThePageKnowsWhatIsKnown) {
  Grow(Card(kPilot));
  Tap("m_addBtn");
  ExpectLogged("transfer closed");
  // The server carries out the purchase, but the connection ends before the answer arrives. The
  // client has to look up the result itself.
  server.Next(sample::Fault::HangUp, kStrengthen);
  // One of these lookups fails as well; the others must still be used.
  FailNext("card.php?do=GetCardGroup");  // of all that is looked up
  Tap("m_confirmBtn");
  Read("cannot be reached");
  while (UISystem::TopMessageBox()) Back();
  // The level bought is shown and the number of chosen levels is back at zero, so it cannot be
  // bought twice by mistake.
  Read("LV.11");
  Read("+0");
}

TEST_F(GrowthTour, FailedAnswersLeaveNothingOfTheCardBefore) {
  Grow(Card(kKnight));
  Tap("ascension");
  Read("Sky Whale Calf");
  Back();
  Await("MainInterface");

  FailNext(kConfig);
  // Open is used instead of Grow because the refusal comes up first, while Grow expects the window
  // itself on top.
  CardGrowthWindow::Open(Card(kPilot));
  Refused();
  Await(CardGrowthWindow::kPath);
  const StrengthenPage& page = The<StrengthenPage>();
  // Without a configuration there is no price, and the pilot's page must not show the knight's.
  // The three buttons stay disabled too.
  EXPECT_EQ(*page.m_consumeGold->object().Get<Label>()->text, "");
  EXPECT_FALSE(page.m_addBtn->interactable || page.m_autoBtn->interactable ||
               page.m_confirmBtn->interactable);
  FailNext(kConfig);
  Tap("awaken");
  Refused();
  EXPECT_FALSE(Seen("m_awakeBtn") || Seen("Skill wash"));
  // A second tap asks again, so one failure does not block the page for good.
  Tap("awaken");
  Read("Skill wash");

  FailNext(kAscension);
  Tap("ascension");
  Refused();
  // When the ascension cannot be loaded, the page that was open stays open.
  EXPECT_TRUE(Seen("Skill wash"));
  Tap("ascension");
  Read("Moonfish Courier");
}

TEST_F(GrowthTour, ACardOfTheTableIsOnlyLookedAt) {
  // An own card is shown first so that anything the window kept from it would be noticed in the
  // card of the table.
  Grow(Card(kKnight));
  Back();
  Await("MainInterface");
  CardRuneDetailsWindow::ShowBaseCard("12");
  Tap("strengthenBtn");
  Await(CardGrowthWindow::kPath);
  Read("LV.1");
  EXPECT_FALSE(Seen("m_confirmBtn") || Seen("power") || Seen("soul"));
  Tap("awaken");
  Read("10000");
  EXPECT_FALSE(Seen("m_awakeBtn"));

  // These buttons are hidden for a card nobody owns, so the handlers are called directly. The
  // first two must do nothing, the other two say why.
  The<StrengthenPage>().OnClickConfirmBtn();
  The<AwakePage>().OnClickConfirmBtn();
  The<CardGrowthWindow>().OnClickPowerBoostBtn();
  Refused("do not own");
  The<CardGrowthWindow>().OnClickSoulLiberateBtn();
  Refused("do not own");
  // Both spellings of the field are in use among the requests; a card without an owner must send
  // neither.
  for (const sample::Request& request : server.Requests())
    EXPECT_FALSE(request.fields.has("UserCardId") || request.fields.has("userCardId")) << request.operation;

  The<CardGrowthWindow>().OnClickAscensionBtn();
  Read("She Who Fishes for Stars");
  EXPECT_EQ(Said(*The<AscensionPage>().skill_1), "Great Light|Read the Stars|");  // of "901_117"
  EXPECT_EQ(Said(*The<AscensionPage>().costProperty), "15|19|+4");
  EXPECT_FALSE(Seen("ascensionBtn") || Seen("skill_4"));
}

TEST_F(GrowthTour, SomeCardsCannotAwakenOrAscend) {
  Grow(Card("50007"));  // two stars
  Tap("awaken");
  Refused("three stars");
  The<CardGrowthWindow>().OnClickAscensionBtn();
  Refused("cannot ascend");
  // Both refusals leave the window on the page it started with.
  EXPECT_EQ(The<CardGrowthWindow>().curPageType, CardGrowthWindow::PageType::strengthenPage);
  Back();
  Await("MainInterface");

  // Level 15 rules out the level as the reason, so the refusal must come from the missing
  // awakening.
  Card(kPilot).UpdateCard(15, 0);
  Grow(Card(kPilot));
  Tap("ascension");
  Tap("ascensionBtn");
  Refused("must have awakened");
  EXPECT_EQ(Asked(kAscend), 0);
}

TEST_F(GrowthTour, PowerIsBoostedOnceForEachOffer) {
  Grow(Card(kKnight));
  Tap("power");
  Tap("hp");
  PowerBoostPage& page = The<PowerBoostPage>();
  // Read before the boost, because the card's own value changes once it is bought.
  const int hp = Card(kKnight).BaseHp();
  EXPECT_EQ(Said(*page.m_valueProp), fmt::format("{}|{}|50", hp, hp + 50));
  Shoot("growth-power");
  FailNext(kBoost);
  Tap("m_objBtnUpgrade");
  Refused();
  // Two presses in a row must give one purchase. With the failed one above, that makes the two
  // requests counted at the end.
  page.OnClickLvUpBtn();
  page.OnClickLvUpBtn();
  // The boost itself succeeds; what fails is the lookup of the next offer. The result window must
  // come up regardless.
  FailNext("force.php?do=GetUserCardForce");
  SkipReveal();
  Refused();
  Await("StrengthenResult");
  EXPECT_EQ(*The<EnhanceCardObj>().m_numberOld->text, std::to_string(hp));
  EXPECT_EQ(*The<EnhanceCardObj>().m_numberNew->text, std::to_string(hp + 50));
  Shoot("growth-power-result");
  // Closing the result looks the offer up once more, and that fails too, so the page is left with
  // the old one.
  FailNext("force.php?do=GetUserCardForce");
  Tap("done");
  Refused();

  // The page still shows the offer that was bought.
  Tap("m_objBtnUpgrade");
  // The press has fetched the next offer, level 1 to 2, and asks for consent first instead of
  // buying at a price not yet seen. The count of boosts therefore stays at 2.
  EXPECT_EQ(Said(*page.m_levelProp), "Lv.1|Lv.2|1");
  ExpectTop("AgreeCancelBoxPrefab");
  Shoot("growth-power-new-price");
  EXPECT_EQ(Asked(kBoost), 2);
  EXPECT_EQ(Sent(kBoost)["type"], "1");
  EXPECT_EQ(Paid(), Purse(1500, 5));
  EXPECT_EQ(Card(kKnight).AddHp(), 50);
  EXPECT_EQ(*page.itemList[0]->m_labNum->text, "39");
}

TEST_F(GrowthTour, StrangeOffersShowWhatFits) {
  // Nine materials, more than the pages have places for, with numbers given partly as text.
  std::string many;
  for (int i = 0; i < 9; ++i)
    many += fmt::format(R"({}{{"PropId": 64, "HaveNum": "1", "NeedNum": 2, "UserPropNum": 1, "PropNum": 2}})",
                        i ? "," : "");
  server.SetAnswer(
      "force.php?do=GetUserCardForce",
      R"({"data": {"AtkInfo": {"CurLv": "10"}, "HpInfo": {"CurLv": 3, "Props": [)" + many + "]}}}");
  server.SetAnswer(kAscension, R"({"data": {"RaceToCardId": 53, "PropInfo": [)" + many + "]}}");
  const auto slots = [] { return UISystem::TopWindow()->object().AllBelow<EnhanceMaterial>(true).size(); };
  Grow(Card(kKnight));
  Tap("power");
  // Attack at level 10 has no materials to offer and counts as full.
  EXPECT_TRUE(Seen("m_levelFull") && !Seen("m_objBtnUpgrade"));
  EXPECT_EQ(slots(), 0u);
  Tap("hp");
  EXPECT_TRUE(!Seen("m_levelFull") && Seen("m_objBtnUpgrade"));
  // Of the nine materials the power page shows six, and the ascension page below four.
  EXPECT_EQ(slots(), 6u);
  Tap("ascension");
  EXPECT_EQ(slots(), 4u);
  Back();
  Await("MainInterface");

  // An answer that names card 4711 and no materials must leave the page without its button.
  server.SetAnswer(kAscension, R"({"data": {"RaceToCardId": 4711}})");
  server.SetAnswer("GodGrace.php?do=GetUserCardGodGrace", R"({"data": {"cardGraceInfo": {"Camps": []}}})");
  Grow(Card(kKnight));
  Tap("ascension");
  EXPECT_FALSE(Seen("ascensionBtn"));
  Tap("soul");
  Tap("grace");
  Tap("changeCamp");
  // With an empty list there is no camp to change to, so the page asks for one to be selected.
  Read(Common::FillByKey("GracefromGod_NotSelectCamp"));
}

TEST_F(GrowthTour, SoulFettersAndGrace) {
  Grow(Card(kKnight));
  Tap("soul");
  SoulLiberatePage& page = The<SoulLiberatePage>();
  const int attack = Card(kKnight).BaseAttack();
  Shoot("growth-fetters");
  page.OnClickConfirmBtn();
  page.OnClickConfirmBtn();
  SkipReveal();
  Await("StrengthenResult");
  Read(std::to_string(attack + 25));
  Tap("done");
  Await(CardGrowthWindow::kPath);
  // The page has moved on by itself: the 25 gained are in the old value, and the next step adds 30
  // more.
  EXPECT_EQ(Said(*page.m_atkProp), fmt::format("{}|{}|+30", attack + 25, attack + 55));
  EXPECT_EQ(Asked(kBind), 1);
  EXPECT_EQ(Paid(), Purse(6000, 25));

  Tap("grace");
  Tap("fetters");
  Tap("grace");
  // Changing between the two tabs reuses the first answer.
  EXPECT_EQ(Asked("GodGrace.php?do=GetUserCardGodGrace"), 1);
  Tap("The Drum");
  Shoot("growth-grace");
  // The cancelled question sends nothing; the one request counted at the end belongs to the
  // second.
  Tap("changeCamp");
  Tap("cancel");
  Tap("changeCamp");
  Tap("sure");
  SkipReveal();
  Await("StrengthenResult");
  Read("The Drum");
  Tap("done");
  Await(CardGrowthWindow::kPath);
  EXPECT_EQ(*page.m_labCurCamp->text, "The Drum");
  // The camp just bought is now the current one, and the page proposes another as the next.
  EXPECT_EQ(*page.m_labNextCamp->text, "The Lamp");
  // This selects the current camp again. It is refused before a request is made, so nothing is
  // added to what was paid.
  Tap("m_gridCamp/002");
  Tap("changeCamp");
  Refused(Common::FillByKey("GracefromGod_CampRepetition", {"The Drum"}));
  EXPECT_EQ(Asked(kBless), 1);
  EXPECT_EQ(Paid(), Purse(9000, 50));
}

}  // namespace
