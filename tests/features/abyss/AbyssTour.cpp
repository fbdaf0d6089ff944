/*
 * Plays the abyss through its windows against the sample server: settlement, map, battles,
 * blessings, shop, ranks and energy. Most tests begin with Enter, which takes the settlement on
 * the way, so counts and balances taken afterwards already include it. Requests are checked with
 * Sent and Asked, what the player sees with Read and ExpectTop, and the client's own books through
 * Season. Faults are armed right before the tap whose request they are meant for.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/abyss/Offers.h"
#include "features/abyss/run/CrystalAbyssBlessing.h"
#include "features/abyss/service/UserAbyssData.h"
#include "net/IndepServices.h"
#include "platform/files/Preferences.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

class AbyssTour : public HubTour {
 protected:
  // Fetched anew at each call, so it follows a reset of the data as well.
  static abyss::AbyssData Season() { return UserAbyssData::abyssData; }
  // The picture is taken after Settle, when the window has its data and stands still.
  static void Visit(std::string_view button, std::string_view window, std::string_view picture) {
    Tap(button);
    ExpectTop(window);
    Settle();
    Shoot(picture);
  }
  // Starts in the hub city and ends in CrystalAbyssMain. It needs a season with an open
  // settlement; tests without one must tap their own way in.
  void Enter() {
    Shoot("abyss-city");
    Visit("abyss", "CrystalAbyssReceiveReward", "abyss-settlement");
    Visit("receive", "CrystalAbyssAbnormalEntry", "abyss-theme");
    Tap("close");
    ExpectTop("CrystalAbyssMain");
  }
  // Expects the map on top with a battle to choose. A failed ASSERT leaves this helper alone, not
  // the test that called it.
  void Fight() {
    Tap("battle");
    Tap("fight");
    ASSERT_TRUE(PlayBattle());
  }
};

TEST_F(AbyssTour, ALayerIsCleared) {
  Enter();
  Shoot("abyss-hub");
  Visit("btn_EnterAbyssConsume", "CrystalAbyssMapUI", "abyss-map-new");
  EXPECT_EQ(Sent("/abyss/api/enterLayer")["level"], "3");
  Visit("battle", "CrystalAbyssBattleDetail", "abyss-detail");
  Read("+4");  // 15% of 30, for one resource card
  Read("Destined blessing active");
  Tap("Hard Shell 1");
  Read("100 more");
  Shoot("abyss-entry");
  Back();
  Tap("fight");
  ASSERT_TRUE(PlayBattle());
  Film("abyss-change", 5);
  // The count of the refresh item is refused just before the blessing window opens, so the window
  // starts without knowing it.
  server.Next(sample::Fault::Refusal, "abyss.php?do=GetUserRefreshPropInfo");
  Tap("skip");
  ExpectTop("CrystalAbyssBlessing");
  // Nothing can be confirmed until one of the offers is picked.
  EXPECT_FALSE(*Seen("sure")->Get<Button>()->interactable);

  for (const char* payment : {"1", "2"}) {  // the item pays once, also when its count came late
    Tap("refresh");
    Tap("sure");
    Settle();
    EXPECT_EQ(Sent("/abyss/api/refreshPlayerInsBuff")["type"], payment);
  }
  EXPECT_EQ(UserAbyssData::refreshBuffPropIdCnt, 3);  // two were owned, two came with the settlement
  Read("12.5%");
  // One refresh was paid in stones. The player starts with 42, as 37 left after paying 5 in the
  // next test shows, so it cost 3.
  EXPECT_EQ(UserData::Info()->InoriStone(), 39);
  Tap("offer2");
  Shoot("abyss-blessing");
  auto* choice = UISystem::FindWindow<CrystalAbyssBlessing>();
  // Called twice directly, with no step in between, as a double press would do. One request may
  // come of it.
  choice->OnClickSelectBlessing();
  choice->OnClickSelectBlessing();
  ExpectTop("CrystalAbyssMapUI");
  EXPECT_EQ(Asked("/abyss/api/chossePlayerBuff"), 1);
  // Offers are counted from 0 on the wire, so offer2 is index 1; declining is sent as -1.
  EXPECT_EQ(Sent("/abyss/api/chossePlayerBuff")["index"], "1");

  Fight();
  Fight();
  Tap("skip");
  Read("Cold Draught 1");
  Tap("skip");
  Fight();
  Tap("Checkbox");
  Tap("sure");
  Read("Declined");
  EXPECT_EQ(Sent("/abyss/api/chossePlayerBuff")["index"], "-1");
  Shoot("abyss-map");
  // These are the fifth and sixth battles of the run, and the sixth ends the layer.
  Fight();
  Fight();
  ExpectTop("CrystalAbyssResult");
  StepFor(1.5);
  Shoot("abyss-result");
  Back();
  ExpectTop("CrystalAbyssMain");
  Read("Deepest: Layer 3");
  Read("1154");  // 900, six times 30 + 4, and 50 for the layer
  Read("30/60");
}

TEST_F(AbyssTour, ARunIsLeftContinuedAndGivenUp) {
  Enter();
  Tap("btn_EnterAbyssConsume");
  ExpectTop("CrystalAbyssMapUI");
  // Leaving the map does not end the run, so another layer may not be entered until it is
  // finished.
  Back();
  Tap("Level1");
  Read("Finish your open run first");
  Tap("locate");
  Tap("Continue");
  Tap("giveUp");
  Tap("sure");
  Read("The run is over");
  Tap("sure");
  ExpectTop("CrystalAbyssMain");
  // Continue goes back into the open run without entering the layer again.
  EXPECT_EQ(Asked("/abyss/api/enterLayer"), 1);
  EXPECT_FALSE(Season().layer_instance());

  Tap("addEnergy");
  Read("Buy 20 energy for 5 Inori stones?");
  UISystem::TopMessageBox()->Confirm();
  Read("50/60");
  EXPECT_EQ(UserData::Info()->InoriStone(), 37);
  // Three minutes in the hub bring exactly one poll.
  const int polls = Asked("/abyss/api/getDynamicInfo");
  StepFor(180);
  EXPECT_EQ(Asked("/abyss/api/getDynamicInfo"), polls + 1);
}

TEST_F(AbyssTour, ARunOfWhichNothingCanBeLearntIsNotOffered) {
  Enter();
  Tap("btn_EnterAbyssConsume");
  ExpectTop("CrystalAbyssMapUI");
  // The server closes the run but its answer is lost, and the look that would tell so is refused.
  // The client cannot know whether the run is open, so it leaves the abyss and learns the state on
  // the next visit.
  server.Next(sample::Fault::HangUp, "/abyss/api/closeInstance");
  FailNext("/abyss/api/getAbyss");
  Tap("giveUp");
  Tap("sure");
  Read("cannot be reached");
  Back();
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
  Tap("abyss");
  Read("Descend");
}

TEST_F(AbyssTour, EnergyComesBackThoughNobodyLooksAtTheClock) {
  Enter();
  const int before = Asked("/abyss/api/getDynamicInfo");
  // The first poll brings a refill due in 50 seconds. The answer is then exchanged, and 52 seconds
  // later the new energy must be there.
  server.SetAnswer("/abyss/api/getDynamicInfo",
                   R"({"data": {"energy": 31, "energy_limit": 60, "next_update_seconds": 50}})");
  ASSERT_TRUE(StepUntil([&] { return Asked("/abyss/api/getDynamicInfo") > before; }, 200));
  Settle();
  server.SetAnswer("/abyss/api/getDynamicInfo", R"({"data": {"energy": 32, "energy_limit": 60}})");
  StepFor(52);
  Read("32/60");
  Tap("energy");
  // The second answer names no next update, so no countdown is shown.
  Read("--:--");
}

TEST_F(AbyssTour, TheRefillIsKnownBeforeTheFirstPoll) {
  // No settlement is due, so the hub opens directly and Enter would not fit here.
  server.SetAnswer("/abyss/api/getAbyss",
                   R"({"data": {"settle": {"need_settle": false},
                                "abyss": {"energy": 5, "energy_limit": 60, "next_update_seconds": 50}}})");
  Tap("abyss");
  ExpectTop("CrystalAbyssMain");
  Settle();
  Tap("energy");
  // The last digit is left open because the clock runs: anything from 00:49 down to 00:40 will do.
  Read("00:4");
}

TEST_F(AbyssTour, NoPollKnowsOfABattlesAwardsBeforeItsEnd) {
  Enter();
  StepFor(1);
  const int before = Asked("/abyss/api/getDynamicInfo");
  Tap("btn_EnterAbyssConsume");
  ExpectTop("CrystalAbyssMapUI");
  // More than twice the time that brings a poll in the hub, yet over the map none may be sent.
  StepFor(400);
  EXPECT_EQ(Asked("/abyss/api/getDynamicInfo"), before);
  server.Next(sample::Fault::Late, "/abyss/api/getDynamicInfo");
  Back();
  StepFor(1);
  EXPECT_EQ(Asked("/abyss/api/getDynamicInfo"), before + 1);
  // The poll sent on the return is still on its way when the map opens again. Its answer arrives
  // over the map and is dropped, so the next return has to ask once more.
  Tap("Continue");
  server.Release();
  StepFor(1);
  Back();
  StepFor(1);
  EXPECT_EQ(Asked("/abyss/api/getDynamicInfo"), before + 2)
      << "what has come over the map counts for nothing";
}

TEST_F(AbyssTour, TheShop) {
  Enter();
  Visit("shop", "CrystalAbyssShop", "abyss-shop");
  Tap("Product2");
  // Two taps on more make three pieces: 180 for three is 60 each, and 900 - 180 leaves the 720
  // read below.
  Tap("more");
  Tap("more");
  Read("Cost: 180");
  Shoot("abyss-exchange");
  Tap("buy");
  Read("It is in your bag");
  Back();
  Read("720");
  Read("Available: 0");
  Tap("Touch to unlock");
  Settle();
  EXPECT_FALSE(Seen("Touch to unlock"));
  Tap("Fine cargo");
  Tap("Product8");
  FailNext("/abyss/api/buy");
  Tap("buy");
  Read(kRefusal);
  Back();
  ExpectTop("CrystalAbyssShop");
  EXPECT_EQ(Sent("/abyss/api/buy")["index"], "2");
  // The refused purchase has taken nothing.
  EXPECT_EQ(Season().abcrystal(), 720);
}

TEST_F(AbyssTour, CoinsOfTheSettlementAndTheShopReachTheProfile) {
  // Taken before Enter, because the settlement already brings 5000; the product adds another 1000.
  const auto coins = UserData::Info()->Coins();
  Enter();
  EXPECT_EQ(UserData::Info()->Coins(), coins + 5000);
  Tap("shop");
  Tap("Product1");
  Tap("buy");
  Read("It is in your bag");
  StepFor(1);
  EXPECT_EQ(UserData::Info()->Coins(), coins + 6000);
}

TEST_F(AbyssTour, AFailedSettlementIsTriedAgainAndEnergyIsFilled) {
  Tap("abyss");
  // After a refusal the settlement stays open, so the same button must work a second time.
  FailNext("/abyss/api/settlement");
  Tap("receive");
  Read(kRefusal);
  Back();
  Visit("receive", "CrystalAbyssAbnormalEntry", "abyss-theme");
  FailNext("/abyss/api/showTheme");  // which he has not pressed for
  Tap("close");
  ExpectTop("CrystalAbyssMain");
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  Tap("energy");
  Shoot("abyss-energy");
  Back();
  ExpectTop("CrystalAbyssMain");
  // Buying energy brings one extra poll, well before the regular one would be due.
  const int polls = Asked("/abyss/api/getDynamicInfo");
  Tap("addEnergy");
  UISystem::TopMessageBox()->Confirm();
  Read("60/60");
  StepFor(2);
  EXPECT_EQ(Asked("/abyss/api/getDynamicInfo"), polls + 1);
}

TEST_F(AbyssTour, AStageWithUnknownEnemiesAndARefusedFight) {
  Enter();
  // Rune and card 98765 stand for ids the client does not know. The equipment and deck windows
  // must open with them all the same.
  server.SetAnswer("/abyss/api/enterLayer", R"({"data": {"instance": {"level": 3, "stages": [{"stage_id": 1,
      "enemy_runes": [{"RuneId": 98765}], "enemy_equipspells": ["7011", "5"], "enemy_cards": [{"CardId": 98765}],
      "enemy_contracts": [{"CardId": 12, "ContractCondition": 1}]}]}}})");
  Tap("btn_EnterAbyssConsume");
  Visit("battle", "CrystalAbyssBattleDetail", "abyss-detail-odd");
  for (auto [button, window] : {std::pair{"equipment", "HeroEquip"}, {"deck", "CardGroup"}}) {
    Tap(button);
    ExpectTop(window);
    Settle();
    Back();
    ExpectTop("CrystalAbyssBattleDetail");
  }
  FailNext("/abyss/api/startBattle");
  Tap("fight");
  Read(kRefusal);
  Back();
  ExpectTop("CrystalAbyssMapUI");
  // A refused start of the battle leaves the run open.
  EXPECT_TRUE(Season().layer_instance());
}

TEST_F(AbyssTour, RanksDiaryAndDestinedCards) {
  Enter();
  Visit("destined", "CrystalAbyssTianxuanBlessings", "abyss-destined");
  Tap("The Lighthouse, Awake");
  // The card details are waited for by layer, and take a Back of their own before the next one
  // closes the window of destined cards.
  StepUntil([] { return UISystem::TopLayer()->object().name() == "CardRuneDetailsWindowPrefab"; });
  Back();
  Back();
  Visit("diary", "CrystalAbyssDiary", "abyss-diary");
  Read("Discovered: 1/3");
  Tap("blessings");
  Read("Discovered: 0/4");
  Back();
  Visit("awards", "CrystalAbyssRankingAward", "abyss-awards");
  Back();
  Visit("chart", "CrystalAbyssAdventureChart", "abyss-chart");
  Back();

  // The answer holds groups but no rank of the player's.
  server.SetAnswer("/abyss/api/getrank", R"({"data": {"groups": {"7": {"id": 7, "name": "Far"}}}})");
  Tap("chart");
  Read("Unranked");
  Tap("groups");
  Back();
  // After two taps the list of groups must stand open, or Far could not be tapped.
  TapTwice("groups");
  Tap("Far");
  Settle();
  EXPECT_EQ(Sent("/abyss/api/getrank")["group_id"], "7");
  FailNext("/abyss/api/getrank");
  Tap("Far");
  Read(kRefusal);
  Back();
  Settle();
  // One Back closes the message; the chart has gone with the refusal.
  ExpectTop("CrystalAbyssMain");
  FailNext("/abyss/api/getExperience");
  Tap("diary");
  Read(kRefusal);
  Back();
  ExpectTop("CrystalAbyssMain");
}

TEST_F(AbyssTour, WithoutASeasonTheHubCloses) {
  // A settlement is due but there is no season behind it, so closing the settlement leads out to
  // the main interface.
  server.SetAnswer("/abyss/api/getAbyss", R"({"data": {"settle": {"need_settle": true}}})");
  Tap("abyss");
  ExpectTop("CrystalAbyssReceiveReward");
  Tap("close");
  ExpectTop("MainInterface");

  IndepServices::Instance().abyss.ServerHost.clear();  // nor where there is no abyss
  Tap("abyss");
  Read("The server has refused this.");
  Back();
  Settle();
  ExpectTop("MainInterface");
}

TEST_F(AbyssTour, UnknownIdsShowNothing) {
  // The books are filled directly, without the server, and offer a single blessing with an id that
  // has no text.
  UserAbyssData::ResetAbyssData(
      Json::Parse(R"({"itemid": 63, "layer_instance": {"player_buff_options_with_state": [{"id": 5}]}})"));
  auto* window = OpenWindow<CrystalAbyssBlessing>();
  Settle();
  EXPECT_EQ(*window->Items[0]->m_title1->text, "");
  EXPECT_FALSE(Seen("offer2"));
  EntryDetailsPopup::Open("skill:5");
  Read("????");
}

TEST_F(AbyssTour, TheNoticeLeadsInAndHidesForAWeek) {
  auto asked = AbyssServiceController::GetBanner();
  // Lets the answer arrive before result is read.
  StepFor(0.5);
  Json banner = asked.result().data();
  banner["awards"].push(Json::Object({{"AwardType", 4}, {"AwardValue", 987654}}));
  OpenWindow(&CrystalAbyssNotice::OnTip, banner);
  Tap("m_check_box");
  Shoot("abyss-notice");
  // The text stored below is compared with a fixed one, so the day is fixed before the notice is
  // left.
  Clock::Set(Clock::FromLocal({.year = 2026, .month = 1, .day = 29, .hour = 9}));
  Tap("m_description");
  ExpectTop("CrystalAbyssReceiveReward");
  EXPECT_EQ(Preferences::Text("AbyssNotice"), "1001202625");
}

}  // namespace
