/*
 * Plays the endless palace through its windows against the sample server, from choosing relics
 * over scenes, fights, stalls and awards to the shop and the ranking, and ends with rules checked
 * on the data alone. PalaceTour opens the palace and sets out on a run; from there the tests tap
 * through scenes and compare the screen, the sent fields and the shared data behind Palace(). Much
 * of it concerns refused or lost answers: what was spent, saved or awarded must then be neither
 * forgotten nor counted twice.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/EquipDataBase.h"
#include "features/palace/PalaceShop.h"
#include "features/palace/scenes/PalaceLevel.h"
#include "features/palace/scenes/PalaceLevelAward.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

using palace::Ids;

EndlessPalaceData& Palace() {
  return EndlessPalaceData::Instance();
}

class PalaceTour : public HubTour {
 protected:
  // Does not wait for the palace to show, which lets a test watch the opening fail; Enter() is for
  // all others.
  static void Open() { TapEvent(Common::FillByKey("hub_palace")); }
  static void Enter() {
    Open();
    Read("Open all season");
    Settle();
  }
  // Starts a run and confirms it, so a palace without a run must be open. The relics chosen by
  // then go along.
  static void SetOut() {
    Tap("mBtn_Start");
    Tap("right");
    Read("Palace Guard");
  }
  static UIEndlessPalace& Home() { return *UISystem::FindWindow<UIEndlessPalace>(); }
  // One digit for each keyword tag of the scene's information, in order. It dereferences that
  // panel, so a scene must be open.
  static std::string SceneStates() {
    std::string states;
    for (auto* tag : Home().object().GetBelow<PalaceLevelInfo>()->mGirdLvKw->object().AllBelow<Keyword3>())
      states += std::to_string(tag->Status);
    return states;
  }
};

TEST_F(PalaceTour, RelicsAreChosenEquippedAndCharged) {
  Enter();
  Shoot("palace-gate");
  Tap("mBtn_HolyChoose");
  for (const char* relic : {"Ember Lamp", "Heron Cloak", "Sun Dial", "Iron Bell"}) Tap(relic);
  // Three relics are the limit, so the fourth tap only brings the message, and the count below
  // stays at 3/3.
  Read("You cannot take more relics along.");
  Back();
  Shoot("palace-choice");
  Tap("filter");
  Tap("all");
  Back();
  Tap("filter");  // what was not confirmed is forgotten
  Tap("all");
  Tap("Guide");
  Shoot("palace-filter");
  Tap("sure");
  // The filter hides relics without the chosen keyword, except those already picked, which must
  // stay in sight to be put back.
  EXPECT_FALSE(Seen("Iron Bell"));
  EXPECT_TRUE(Seen("Ember Lamp")) << "it is picked";
  Read("(3/3)");
  // The first attempt to save is refused. The question has to stay, with the picks intact, so that
  // confirming again sends them.
  FailNext("palace.php?do=SaveSelectedUserHoly");
  Tap("save");
  Tap("right");
  Read(kRefusal);
  Back();
  Tap("right");  // it asks again
  EXPECT_EQ(Palace().selHolyList, (Ids{"901", "902", "904"}));

  SetOut();
  Shoot("palace-layer");
  Tap("Level0/scene");
  Tap("relicTab");
  EXPECT_EQ(SceneStates(), "110");
  Tap("Heron Cloak");
  // Equipping the relic raises the second tag from 1 to 2 and leaves the others alone.
  EXPECT_EQ(SceneStates(), "120");
  Shoot("palace-equip");
  Tap("detailTab");
  Shoot("palace-scene");
  Tap("enemyTab");
  Shoot("palace-enemy");
  Tap("card");
  EXPECT_EQ(CardRuneDetailsWindow::current->shown.userCard.SkillNew(), "102");
  Back();
  Drag({400, -150}, {0, 300});
  StepFor(1);
  Shoot("palace-equipment");
  const auto slots = Home().object().AllBelow<PalaceEquipItem>();
  EXPECT_TRUE(slots[0]->skills.at(1)->m_labName->text->starts_with("[6fdfff]")) << "two pieces have it";
  EXPECT_EQ(*slots[0]->m_labelName->text, "[ffffff]" + EquipDataBase::Instance().GetForEquipId("1")->Name());
  // The third slot is still empty and shows no picture.
  EXPECT_FALSE(slots[2]->m_texPicture->object().shown());
  Tap("Night Passage");
  ExpectTop("SkillResonance");
  Back();

  const auto coins = UserData::Info()->Coins();
  // Fitting the relic succeeds but the fight is refused. The relic must be free to choose again,
  // otherwise the player would lose it without a battle.
  FailNext("palace.php?do=Fight");
  Tap("enter");
  Read(kRefusal);
  Back();
  Settle();
  Tap("Level0/scene");
  Tap("relicTab");
  Tap("Heron Cloak");  // it is not spent yet
  Tap("enter");
  ASSERT_TRUE(PlayBattle());
  EXPECT_EQ(Sent("palace.php?do=FitHoly")["HolyId"], "902");
  Read("Your reward");
  Settle();
  Shoot("palace-award");
  Tap("sure");
  // Compared with the sum taken before both attempts, so the award must be booked exactly once.
  EXPECT_EQ(UserData::Info()->Coins(), coins + 300);

  Tap("mBtn_Holy");
  Shoot("palace-bag");
  Tap("Sound");
  Read("Silence");
  Shoot("palace-keyword");
  Back();
  Back();
  Tap("Level1/scene");
  EXPECT_FALSE(Seen("enemyTab"));
  Tap("enter");
  // The first tap picks the relic and the second puts it back, which has to disable the button
  // again.
  for (int tap = 0; tap < 2; ++tap) Tap("Heron Cloak");
  EXPECT_FALSE(*Seen("buy")->Get<Button>()->interactable) << "taken back";
  Tap("Heron Cloak");
  Tap("buy");
  EXPECT_EQ(Sent("palace.php?do=Charge")["HolyId"], "902");
  EXPECT_EQ(Palace().HolySpirit_Now, 130);
  // Once for the refused fight and once for the won one; charging does not fit a relic.
  EXPECT_EQ(Asked("palace.php?do=FitHoly"), 2);
}

TEST_F(PalaceTour, AWonSceneIsLeftThoughTheNextLookIsRefused) {
  Enter();
  SetOut();
  Tap("Level0/scene");
  // Fails the look at the palace that follows the battle, not the battle itself. The award must
  // still be shown and the player must still leave the won scene.
  FailNext("palace.php?do=Default");
  Tap("enter");
  ASSERT_TRUE(PlayBattle());
  Read(kRefusal);
  Back();
  Read("Your reward");
  Back();
  Read("Shrine");
}

TEST_F(PalaceTour, ARelicThatTheTableLacksIsNeitherListedNorTaken) {
  server.SetAnswer("palace.php?do=GetHoly", R"({"data": {"999": {"status": 1}, "901": {"status": 1}}})");
  Enter();
  // A choice left from elsewhere names a relic that the table does not have; it must not take up
  // one of the places, so the count starts at 0.
  Palace().selHolyList = {"999"};
  Tap("mBtn_HolyChoose");
  Read("(0/");
  EXPECT_TRUE(Seen("Ember Lamp"));
}

TEST_F(PalaceTour, AChoiceWhoseAnswerIsLostIsNotAskedAboutAgain) {
  Enter();
  Tap("mBtn_HolyChoose");
  Tap("Ember Lamp");
  Tap("save");
  ExpectLogged("palace.php");
  // Unlike a refusal, a lost answer leaves open whether the choice was saved. The client keeps it
  // and closes the question.
  server.Next(sample::Fault::HangUp, "palace.php?do=SaveSelectedUserHoly");
  Tap("right");
  Read("cannot be reached");
  Back();
  Settle();
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Palace().selHolyList, Ids{"901"});
}

TEST_F(PalaceTour, AStallSellsAndItsAwardIsCreditedOnce) {
  Enter();
  SetOut();
  const auto coins = UserData::Info()->Coins();
  Tap("Level2/scene");
  Tap("enter");
  for (const char* relic : {"Old Compass", "Jade Oar", "Ember Lamp"}) Tap(relic);
  Shoot("palace-stall");
  Tap("buy");
  Read("You have too little relic spirit.");
  Back();
  // A second tap takes the Jade Oar out again, which brings the price within reach.
  Tap("Jade Oar");
  const auto owned = [] { return Text::IntOr(*Seen("mLabOwned")->Get<Label>()->text); };
  const int before = owned(), cost = Text::IntOr(*Seen("mLabCost")->Get<Label>()->text);
  Tap("buy");
  // The ids are joined in the order of picking, without the relic taken out.
  EXPECT_EQ(Sent("palace.php?do=BuyHoly")["PropId"], "906_901");
  EXPECT_FALSE(Seen("Old Compass"));
  EXPECT_EQ(owned(), before - cost);
  Back();
  Tap("right");
  Read("Your reward");
  Settle();
  // Leaves the award box by the back key instead of its button; the award has to count as taken
  // all the same.
  Back();

  // A scene with an empty award. If the stall's award were still stored, it would appear here and
  // be credited again.
  server.SetAnswer("palace.php?do=NoCombat", R"({"data": {}})");
  Tap("Level1/scene");
  Tap("enter");
  Tap("close");
  Tap("right");
  Settle();
  EXPECT_FALSE(Seen("Your reward")) << "that of the stall, whose box was left by the back key";
  EXPECT_EQ(UserData::Info()->Coins(), coins + 300);
  EXPECT_FALSE(Palace().LevelAwardData);

  while (Palace().LayerNow != "5") Tap("mSkipBtn");
  // The fifth layer is the last, so there is nothing to skip to.
  EXPECT_FALSE(Seen("mSkipBtn"));
  Tap("Darkness");
  Shoot("palace-info");
  Tap("look");
  EXPECT_EQ(UISystem::TopMessageBox()->zOrder, UILayer::Layer_Dialogue);
  Back();
  Back();
  Tap("reset");
  Tap("right");
  EXPECT_TRUE(Seen("mBtn_Start"));
  EXPECT_FALSE(Seen("The Warden"));
}

TEST_F(PalaceTour, ARankingWithoutPlayersSaysSo) {
  server.SetAnswer("palace.php?do=Rank", R"({"data": {"Ranks": []}})");
  Enter();
  Tap("rank");
  Read("Nothing here yet.");
}

TEST_F(PalaceTour, ShopAndRanking) {
  Enter();
  const auto cash = UserData::Info()->Cash(), coins = UserData::Info()->Coins();
  Tap("buyTickets");
  Shoot("palace-question");
  Tap("right");
  Read("5/5");
  Tap("buyTickets");
  Read("You cannot hold more palace tickets.");
  Back();
  Tap("shop");
  Tap("buy");
  Tap("right");
  Tap("sure");
  Tap("buy");  // sold out
  EXPECT_FALSE(UISystem::TopMessageBox());
  // The tickets cost 50 diamonds, and the ware bought for 500 coins brings 20 back.
  EXPECT_EQ(UserData::Info()->Cash(), cash - 50 + 20);
  EXPECT_EQ(UserData::Info()->Coins(), coins - 500);
  Shoot("palace-shop");
  Home().object().AllBelow<PalaceShopItem>().at(2)->OnClickedBuy();
  Read("You have too little relic spirit.");
  Back();
  Home().object().AllBelow<PalaceShopItem>().at(1)->OnClickedSelf();
  ExpectTop("HolyInfo");
  StepFor(0.5);
  Shoot("palace-relic");
  Back();
  Back();
  Tap("rules");
  Shoot("palace-rules");
  Back();

  Tap("rank");
  Tap("mine");
  EXPECT_EQ(Sent("palace.php?do=Rank")["StartRank"], "1");
  Shoot("palace-rank");
  Tap("awards");
  Read("1~1");
  Settle();
  Shoot("palace-rank-awards");
  Tap("award");
  EXPECT_EQ(CardRuneDetailsWindow::current->shown.userCard.Level(), 15);
}

TEST_F(PalaceTour, ACardThatTheTablesLackHasAPictureInTheShop) {
  server.SetAnswer("palace.php?do=Store", R"({"data": {"StoreProps": [
      {"AwardType": 4, "AwardValue": 98765, "AwardNum": 1, "Paytype": 1, "Price": 500}]}})");
  Enter();
  Tap("shop");
  Settle();
  const auto& card = *Home().object().GetBelow<PalaceShopItem>();
  EXPECT_TRUE(card.m_reward->m_pobcardObj->shown());
  EXPECT_EQ(*card.mLabPrice->object().Get<Label>()->text, "500");
  // One coin less than the price. The card has to notice the change by itself within the next
  // steps and turn the price red.
  UserData::Info()->SetCoins(499);
  Step(2);
  EXPECT_EQ(*card.mLabPrice->object().Get<Label>()->text, "[f08a7c]500[-]") << "he can no longer pay it";
  Shoot("palace-shop-unknown");
}

TEST_F(PalaceTour, ALostFightCostsALifeWhichOnlyCrystalsBuyBack) {
  Enter();
  SetOut();
  while (Palace().LayerNow != "5") Tap("mSkipBtn");
  // A deck of a single card without runes, so that the fight is lost. It is sent past the windows,
  // straight to the server.
  GameServer::Request(
      "card.php?do=SetCardGroup",
      {{"Type", 1}, {"GroupId", UserData::Info()->DefaultGroup()}, {"Cards", "50025"}, {"Runes", ""}},
      Asker::Actor);
  Tap("Level0/scene");
  Tap("relicTab");
  Read("Nothing here yet.");
  Tap("enter");
  ASSERT_FALSE(PlayBattle());
  Read("4/5");
  EXPECT_TRUE(Seen("The Warden"));

  // One diamond short: the client itself must turn the purchase down, so no BuyItem is sent. With
  // the exact price it goes through and leaves 0.
  UserData::Info()->SetCash(Palace().LifePoint.Price - 1);
  Tap("mBtnBuyHp");
  Tap("right");
  Read(Common::FillByKey("没有足够的游戏币"));
  Tap("left");
  EXPECT_EQ(Asked("palace.php?do=BuyItem"), 0);
  UserData::Info()->SetCash(Palace().LifePoint.Price);
  Tap("mBtnBuyHp");
  Tap("right");
  EXPECT_EQ(Palace().LifePoint.Now, 5);
  EXPECT_EQ(UserData::Info()->Cash(), 0);

  Tap("Level0/scene");
  Tap("enter");
  StepFor(1);
  // The server's run is ended while the battle is being shown. The palace learns of it only
  // afterwards and must return to the start, with nothing left to reset.
  server.Tell({"palace.php?do=Reset", {}});  // this defeat ends the run
  PlayBattle();
  StepUntil([] { return Seen("mBtn_Start"); });
  EXPECT_FALSE(Seen("The Warden"));
  EXPECT_FALSE(*Home().m_btnReset->interactable);
}

TEST_F(PalaceTour, ClosesWhenATableIsRefused) {
  FailNext("palace.php?do=GetAllkeysInfo");
  Open();
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
  // The tables are asked for in turn, and the first refusal stops the rest and closes the window.
  EXPECT_EQ(Asked("palace.php?do=GetAllkeysType"), 0);
}

TEST_F(PalaceTour, AwardsAreListedInOrderAndEndWithTheSession) {
  const Json award =
      Json::Parse(R"({"HolyPower": 9, "Props": {"5": 2, "99999": 1}, "LifePiont": 1, "Coins": 500,
    "Chips": [{"CardId": 3, "Num": 4}], "Cards": [{"CardId": 2}, {"CardId": 2}]})");
  std::string listed;
  for (const Json& entry : PalaceLevelAward::Entries(award)) {
    listed += fmt::format("{}:{}x{} ", entry["AwardType"].text(), entry["AwardValue"].text(),
                          entry["AwardAmount"].text());
  }
  // Sorted by type, not by the order in the answer. Coins carry their sum as the value with an
  // amount of 1, props their id and number. Two equal cards stay two entries, and the unknown prop
  // 99999 is dropped.
  EXPECT_EQ(listed, "1:500x1 4:2x1 4:2x1 7:3x4 10:5x2 14:1x1 17:9x1 ");
  Palace().SetLevelAwardData(award);
  // An award not yet collected must not pass to whoever logs in next.
  Session::End();
  EXPECT_FALSE(Palace().LevelAwardData);
}

using PalaceRules = Harness;

// A layer has three places. Missing, null or empty scenes leave a place free, but a fourth scene
// or one without its fields makes the whole layer invalid, and then there is no run.
TEST_F(PalaceRules, ABrokenLayerIsNoRun) {
  for (auto [scenes, slots] : {std::pair{"[S, S]", "xx-"},
                               {"[S, {}, S]", "x-x"},
                               {"[null]", "---"},
                               {"[S, S, S, S]", "no run"},
                               {R"([S, {"Name": "?"}])", "no run"},
                               {"null", "no run"}}) {
    // Replaces each capital S, so a row may use that letter for nothing else.
    const std::string list = Text::Replace(scenes, "S", R"({"Id": 1, "Fight": 1, "Type": "1_1"})");
    Palace().InitHomeData(Json::Parse(R"({"CurrentLayer": {"layerId": 2, "currentSence": )" + list + "}}"));
    std::string found;
    for (const auto& scene : Palace().PalaceLevelDatas) found += scene ? 'x' : '-';
    // "[null]" is expected as "---": a run whose places are all empty, which differs from no run.
    EXPECT_EQ(!Palace().InChallenge && found == "---" ? "no run" : found, slots) << scenes;
  }
  // A card needs its three parts, so "4_5" is left out.
  EXPECT_EQ(PalaceNPC(Json::Object({{"Cards", "1_2_3,4_5"}})).Cards, (std::vector<Ids>{{"1", "2", "3"}}));
}

TEST_F(PalaceRules, RelicsPassByTheirSelectedKeywords) {
  Palace().InitHolyData(Json::Parse(R"({"data": {"1": {"KeyWords": ["A"]}, "2": {"KeyWords": ["A", "B"]},
    "3": {}, "4": {"KeyWords": ["untyped"]}}})"));
  Palace().InitKwHolyTypeData(
      Json::Parse(R"([{"TypeName": "T1", "value": "A_C"}, {"TypeName": "T2", "value": "B"}])"));
  const Ids relics{"2", "1", "3", "4", "unknown"};
  palace::KeywordFilter filter(Palace().KeywordsOf(relics));
  // Even with everything selected, relics without a typed keyword and unknown ones do not pass;
  // the given order is kept.
  EXPECT_EQ(filter.Passing(relics), (Ids{"2", "1"}));
  filter.Toggle(0, 1);  // no relic has it
  EXPECT_TRUE(filter.allSelected());
  filter.Toggle(0, 0);
  EXPECT_FALSE(filter.allSelected());
  // With A off, relic 2 still passes by its B, while relic 1 has nothing else.
  EXPECT_EQ(filter.Passing(relics), Ids{"2"});
  filter.SelectAll(false);
  EXPECT_EQ(filter.Passing(relics), Ids{});

  Palace().InitCurHolyData(Json::Parse(R"({"2": {"status": "3"}, "1": {"status": "1"}})"));
  EXPECT_EQ(Palace().curHolyKwList, (Ids{"A", "B"}));
  // Status 3 keeps the relic in the list with its keywords, but it cannot be equipped.
  EXPECT_FALSE(Palace().GetHolyModelData("2")->equippable());
  Palace().InitCurHolyData(Json::Parse(R"({"2": {"status": "1"}, "1": {}})"));
  // One entry without a status voids the whole list, including the sound entry for relic 2.
  EXPECT_EQ(Palace().curHolyList, Ids{});
}

}  // namespace
