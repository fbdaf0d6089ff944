/*
 * Tests exploring a stage in three forms: one at a time, a batch in one request, and a loop that
 * goes on by itself. Two tests without a server first check how gains are listed and when a streak
 * is noticed. The rest play the sample game, where counted Explore requests show what was sent and
 * ExpectBooked compares the client's own bookkeeping with a freshly loaded profile.
 */
#include "features/campaign/stage/Explore.h"

#include "CampaignTour.h"
#include "core/GameClient.h"
#include "features/campaign/stage/QuickExplorePopup.h"
#include "platform/values/Text.h"

namespace {

constexpr std::string_view kExplore = "mapstage.php?do=Explore";

TEST(CampaignExplore, CountsTheLastOfEachKind) {
  const struct {
    const char* bonus;
    bool nightmare;
    int coins;
    const char* shown;
  } cases[] = {
      {"null", false, 0, "CoinsExp_0_0"},
      {R"(["Coins_30", "Card_7", "Exp_5", "Coins_20", "Prop_3&2"])", false, 20,
       "CoinsExp_20_5 Card_7 Prop_3&2"},
      {R"(["Card_7", "Chip_4"])", false, 0, "CoinsExp_0_0 Chip_4 Card_7"},
      {R"(["Chip_4"])", true, 0, "CoinsExp_0_0 CardChip_4_1"},
      {R"(["Chip_0", "Coins", "", "Exp_x"])", false, 0, "CoinsExp_0_0"},
  };
  // A later entry replaces an earlier one of its kind, so 30 and then 20 coins give 20. Coins and
  // experience share a first entry that is there even at zero, and entries without a usable number
  // vanish.
  for (const auto& [bonus, nightmare, coins, shown] : cases) {
    const auto gains = campaign::GainsOf(Json::Parse(bonus), nightmare);
    EXPECT_EQ(gains.coins, coins) << bonus;
    EXPECT_EQ(Text::Join(gains.bonuses, " "), shown);
  }
}

TEST(CampaignExplore, AStreakIsElevenWithinTenMinutes) {
  for (const auto& [pause, noticed] : {std::pair{59.0, 11}, {61.0, 0}}) {
    campaign::ExploreStreak streak;
    int at = 0;
    // Eleven explores span ten pauses: 590 seconds are within ten minutes, 610 are not. Adding up
    // the indices gives 11 only if the streak is noticed once, at the eleventh.
    for (int explore = 1; explore <= 30; ++explore) at += streak.Count(100 + explore * pause) ? explore : 0;
    EXPECT_EQ(at, noticed);
  }
}

TEST_F(CampaignTour, ExploresOnceAndManyTimesAtOnce) {
  GiveMonthCard();
  EnterMap("map2");
  const auto coins = Player().Coins();
  Tap("201");
  Tap("explore");
  Read("80");
  TakeBonuses();
  EXPECT_EQ(Player().Energy(), 36);

  Tap("quickExplore");
  Tap("cancel");
  Tap("quickExplore");
  Tap("plus");
  Tap("plus");
  Read("6/36");
  Shoot("campaign-quick-explore");
  Tap("sure");
  TakeBonuses();
  EXPECT_EQ(Asked(kExplore), 2);
  EXPECT_EQ(Sent(kExplore)["BatchCount"], "3");
  EXPECT_EQ(Player().Coins(), coins + 4 * 80);
  ExpectBooked();
}

TEST_F(CampaignTour, TheQuickExploreCountsUpToWhatTheEnergyPaysFor) {
  EnterHub();
  const struct {
    // Only whole explores count: 3 energy at 2 each pays for one. A cost of 0 cannot be divided
    // by; it gives one explore, or none without energy.
    int energy, cost, most;
  } cases[] = {{1, 2, 0}, {3, 2, 1}, {9, 0, 1}, {0, 0, 0}, {199, 2, 99}};
  for (const auto& [energy, cost, most] : cases) {
    Player().SetEnergy(energy);
    const auto chosen = QuickExplorePopup::ShowBox(cost);
    StepFor(0.5);
    auto& box = *UISystem::FindMessageBox<QuickExplorePopup>();
    for (int count = 1; count <= most; ++count) {
      EXPECT_EQ(*box.txt_explore_Count->text, fmt::format("Explores: {}", count));
      box.OnClickBtnPlus();
    }
    EXPECT_FALSE(box.m_btnPlus->interactable);
    Tap("sure");
    EXPECT_EQ(chosen.running(), most == 0);
    // With nothing to choose, sure leaves the box open and close has to end it.
    if (chosen.running()) Tap("close");
    EXPECT_EQ(chosen.result(), most);
  }
}

// English editions have no button for it.
class CampaignLoop : public CampaignTour {
 protected:
  void Start() {
    EnterWorld();
    // The button is there only if the map is opened in this edition, so the language is switched
    // just around that call.
    GameClient::Instance().m_strLanguage = "chs";
    Point("map2").openMap();
    GameClient::Instance().m_strLanguage = "en";
    Settle();
    Tap("explore");
  }
  static bool Runs() { return Board().m_exploreMask->shown(); }
};

TEST_F(CampaignLoop, ExploresTheLatestStageUntilItIsStopped) {
  Start();
  Board().ExporeCounter();
  EXPECT_TRUE(Runs()) << "the button is locked for a while";
  StepUntil([&] { return Asked(kExplore) == 5; });
  Board().ExporeCounter();
  StepFor(10);
  EXPECT_EQ(Asked(kExplore), 5);
  EXPECT_EQ(Sent(kExplore)["MapStageDetailId"], "202");
  ExpectTop("MapUI");
  ExpectBooked();
}

TEST_F(CampaignLoop, WaitsWhileAnotherWindowIsOpen) {
  Start();
  // Waits for a quiet moment, with no message or loading on screen, so that the count of 2 is
  // final when the window opens.
  StepUntil([&] { return Asked(kExplore) == 2 && !UISystem::TopMessageBox() && !UISystem::inLoading(); });
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
  StepFor(10);
  EXPECT_EQ(Asked(kExplore), 2);
  Back();
  StepUntil([&] { return Asked(kExplore) == 4; });
}

TEST_F(CampaignLoop, EndsWithItsWindow) {
  Start();
  StepUntil([&] { return Asked(kExplore) == 2; });
  Board().Backward();
  StepFor(10);
  EXPECT_EQ(Asked(kExplore), 2);
  ExpectBooked();
}

TEST_F(CampaignLoop, EndsWithAThiefAndStillPays) {
  server.SetAnswer(
      kExplore, R"({"data": {"ThievesInfo": {"UserThievesId": "1"}, "Countdown": 0, "Bonus": ["Coins_7"]}})");
  const auto coins = sample::Game("sample/answers").player().Amount("Coins");
  Start();
  StepFor(5);
  EXPECT_EQ(Asked(kExplore), 1);
  EXPECT_FALSE(Runs());
  EXPECT_EQ(Player().Coins(), coins + 7);
}

TEST_F(CampaignLoop, EndsWithARefusal) {
  ChangeProfile("Energy", 5);
  Start();
  StepFor(15);
  // Each explore costs 2, so 5 energy pays for two, down to 1, and the third request is the one
  // refused.
  EXPECT_EQ(Asked(kExplore), 3);
  EXPECT_FALSE(Runs());
  EXPECT_EQ(Player().Energy(), 1);
}

}  // namespace
