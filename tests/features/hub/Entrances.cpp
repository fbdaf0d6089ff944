/*
 * Walks through the hub's buttons and the event map and checks that each listed one opens its
 * window and that the back key leads home again. Both tests follow the same loop: tap, compare the
 * open windows with a table, go back until the hub is on top, and take the next. A visit therefore
 * has to end at the bare hub, or the next tap would meet the wrong window. The first test also
 * builds the hub while its requests are refused, so the buttons must work after a bad start.
 */
#include <climits>
#include <map>

#include "Tour.h"
#include "core/EnumExtensions.h"
#include "features/hub/Offers.h"
#include "features/hub/Refuser.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"

namespace {

using Activity = ActivityButton::Activity;

class HubEntrances : public HubTour {
 protected:
  // The window has opened over the hub, perhaps behind one of its own, and the back key leads home from it.
  static void ExpectThereAndBack(std::string_view window) {
    SCOPED_TRACE(window);
    Settle();
    EXPECT_TRUE(OnScreen().starts_with(fmt::format("windows: MainInterface {}", window))) << OnScreen();
    // The limit of four ends the loop if a window does not yield to the back key; the check below
    // then fails instead of the test hanging.
    for (int step = 0; step < 4 && UISystem::TopLayer() != UISystem::RootWindow(); ++step) {
      Back();
      Settle();
    }
    ExpectTop("MainInterface");
  }
};

TEST_F(HubEntrances, EveryButtonLeadsToItsWindow) {
  // The order counts: the last four lie in the menu, which is opened once, before the mail, and
  // has to be still there for records, ranking and settings. Buttons of the hub itself belong
  // above them.
  const std::pair<const char*, const char*> doors[] = {{"innerCity", "InnerCity"},
                                                       {"outCity", "OutCityUI"},
                                                       {"abyss", "CrystalAbyssMain"},
                                                       {"season", "DreamWarDLC"},
                                                       {"avatar", "PlayerInfo"},
                                                       {"m_objAward", "AwardInterface"},
                                                       {"m_objNewLastingLogin", "LastingLoginWindow"},
                                                       {"m_objOpenUpWasteland", "NewbieTask"},
                                                       {"m_pobjRechargeGiftOpen", "FirstAccrualRecharge"},
                                                       {"m_pobjGrowthFundOpen", "GrowthFundWindow"},
                                                       {"moneyChanger", "CurrencyExchangeWindowPrefab"},
                                                       {"buyStones", "UITreasureShopWindow"},
                                                       {"m_pobjActivityButton", "ActiveInterface"},
                                                       {"m_battlePassBtn", "BattlePass"},
                                                       {"m_btnExchangeStore", "ExchangeStore"},
                                                       {"shop", "UITreasureShopWindow"},
                                                       {"adventure", "MapSelectorUI"},
                                                       {"decks", "CardGroup"},
                                                       {"arena", "Arena"},
                                                       {"tasks", "Dailytasks"},
                                                       {"pray", "Pray"},
                                                       {"album", "AlbumInterface"},
                                                       {"cardShop", "CardExchange"},
                                                       {"m_pobjSocietyButton", "FriendListInterface"},
                                                       {"m_pobjMailButton", "Menu_Mail"},
                                                       {"records", "Menu_FightRecords"},
                                                       {"ranking", "RankMain"},
                                                       {"settings", "NewMenuSet"}};
  // The servers refuse all that the hub asks for when it opens. They are asked again when the player comes
  // back.
  Refuser refuser;
  // With so many refusals left it does not run out while the hub below is built anew and asks for
  // its data.
  refuser.left = INT_MAX;
  server.SetMeddler(&refuser);
  UISystem::CreateRootWindow(MainInterface::kPath, {0, 0, 0, 0});
  StepFor(3);
  WaitForAnswers();
  // Taken away before the player comes back, so that the repeated requests are answered. The
  // server was given the address of a local object, which must not stay in use after this test.
  server.SetMeddler(nullptr);
  ExpectTop("MainInterface");
  // This window serves to leave the hub and return to it, which makes it ask again before the
  // doors are tried.
  UISystem::CreateWindow("GUI/Gallery/CardShelf");
  StepFor(0.5);
  Back();
  Settle();

  for (auto [button, window] : doors) {
    if (button == std::string_view("m_pobjMailButton")) Tap("m_pobjMenuButton");  // the rest lie in the menu
    Tap(button);
    ExpectThereAndBack(window);
  }
}

TEST_F(HubEntrances, EveryEventIsOpenToTheSeasonedPlayer) {
  // Looked up with at(), which throws for a button whose activity has no entry, so a new button
  // needs a line here. Two activities may share a window, as DevilTrials and NewDevilTrials do.
  const std::map<Activity, const char*> windows = {{Activity::Thieve, "ThieveList"},
                                                   {Activity::Devil, "BossWar"},
                                                   {Activity::CollectCards, "ActiveInterface"},
                                                   {Activity::DevilTrials, "DevilTrialsInterface"},
                                                   {Activity::Jingjizhiwang, "ArenakingEnterGame"},
                                                   {Activity::ShouRenShangDian, "ChopShop"},
                                                   {Activity::RanShaoZhengcheng, "JourneyInterface"},
                                                   {Activity::MysteryMaze, "MysticMazeUI"},
                                                   {Activity::StarExpedition, "StarExpeditionInterface"},
                                                   {Activity::SecretLand, "RuinExplorers"},
                                                   {Activity::NewDevilTrials, "DevilTrialsInterface"},
                                                   {Activity::InfinitePalace, "UIEndlessPalace"},
                                                   {Activity::CardAwakening, "CardAwakening"},
                                                   {Activity::ExchangeStore, "ExchangeStore"},
                                                   {Activity::EvilWave, "EvilWave"},
                                                   {Activity::SeasonRank, "RankBattleSeason"},
                                                   {Activity::SignIn, "LastingLoginWindow"},
                                                   {Activity::TimeActivities, "UISelectCardWindow"},
                                                   {Activity::GrowthFund, "GrowthFundWindow"},
                                                   {Activity::XenoFront, "UIXenoFrontWindow"},
                                                   {Activity::ActivityCenter, "UIActivityCenterWindow"}};
  // The reference is kept through the whole loop, so the visits have to return to this same hub
  // and not build another.
  ActivitiesEntrance& panel = *MainInterface::Instace->activityPanel;
  for (const Ref<ActivityButton>& button : panel.activityBtns) {
    // It takes the star expedition's place on the map, so the sample game has only that.
    if (button->activity == Activity::SeasonExpedition) continue;
    SCOPED_TRACE(EnumExtensions::String(*button->activity));
    // Tapped again in each round, since the visit before ended on the hub with nothing above it.
    Tap("events");
    ASSERT_TRUE(button->object().shownInTree());
    // A button outside the visible stretch could not be hit, so the list is moved to it first and
    // gets half a second to settle.
    panel.m_scroll->CentreOn(button->object(), true);
    StepFor(0.5);
    if (button->activity == Activity::ActivityCenter) Shoot("hub-events-end");
    // The tap goes to the object itself and not to a name, as the buttons are told apart by their
    // activity.
    Input::Tap(button->object());
    StepFor(0.5);
    ExpectThereAndBack(windows.at(button->activity));
  }
}

}  // namespace
