/*
 * Plays through the season pages of the activity centre with taps, and compares what is shown with
 * what the sample server was asked and sent. Each tour enters through the Lantern Festival page
 * and goes on to quests, stage rewards or shops. Faults are set for the next request to a path, so
 * they have to be placed just before the tap that causes it. Counts of requests show that a
 * refused, late or lost answer leads to neither a second claim nor a stale page.
 */
#include <fmt/format.h>

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/activitycentre/CentreTour.h"
#include "features/activitycentre/quests/ActivityQuestCollection.h"
#include "sample/Game.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr const char* kQuestClaim = "/qcenter/api/season/quest/claim";
constexpr const char* kStageClaim = "/qcenter/api/season/stage/claim";
constexpr const char* kExchange = "/qcenter/api/shop/exchange";
constexpr const char* kShopList = "/qcenter/api/shop/list";

class QuestSeasonTour : public CentreTour {
 protected:
  static void Enter() {
    CentreTour::Enter("Lantern Festival");
    Read("Spend 10 energy");
  }
  static std::string Points() {
    return *UISystem::TopWindow()->object().GetBelow<ActivityQuestCollection>()->txt_prop_count->text;
  }
  // The stages are rows of one kind, so the wanted one gets a name of its own and the tap can
  // reach it by path.
  static void TapStage(std::size_t index) {
    Object& node = *Seen("stages")->children().at(index);
    node.SetName("wanted" + std::to_string(index));
    Tap(node.name() + "/stage");
  }
  // Moves the clock beyond the end of the seasons; the game notices when it is stepped afterwards.
  static void PassTheEnd() { Clock::Set(OffsetTime::Parse("2031-01-01T00:00:00+08:00")->ms); }
};

TEST_F(QuestSeasonTour, AQuestLeadsToThePassThatWasNeverOpened) {
  // The season from the list serves as the detail answer, with the jump of its quests changed.
  Json detail = sample::Game(sample::Settings().answers).Data("/qcenter/api/season/list")[0];
  for (Json quest : detail["quests"]) quest.set("jump", "BPBuy");
  server.SetAnswer("/qcenter/api/season/detail", Json::Object({{"data", detail}}).dump());
  Enter();
  Tap("btn-forward");
  Read("Buy for $ 9.99");
}

TEST_F(QuestSeasonTour, QuestsBringPointsAndPointsBringRewards) {
  Enter();
  Read("Shop");
  Shoot("quests");
  FailNext(kQuestClaim);
  Tap("btn-receive");
  Read(kRefusal);
  Back();
  // The answer is held back until the release below, which leaves time for a second press while
  // the claim is under way.
  server.Next(sample::Fault::Late, kQuestClaim);
  Tap("btn-receive");
  // Calls the handler directly, past whatever would stop a tap.
  UISystem::TopWindow()->object().GetBelow<ActivityQuestCollection>()->scrollView->GetVisibleItem(0)->Call(
      "OnClickReceive");
  server.Release();
  Tap("btn_confirm");
  // One request was refused and one went through. The press made during the wait sent nothing.
  EXPECT_EQ(Asked(kQuestClaim), 2);
  EXPECT_EQ(Points(), "220");
  EXPECT_FALSE(Seen("sliderButtonGroup/daily/spr-red-point"));
  EXPECT_TRUE(Seen("seasonly/spr-red-point"));

  // This stage cannot be claimed yet, so a tap on it shows a preview.
  TapStage(3);
  Read("Reward Preview");
  Back();
  const std::int64_t cash = UserData::Info()->Cash();
  // Counted before the claim, as a reward that changes the balance must fetch the profile exactly
  // once more.
  const int profiles = Asked("user.php?do=GetUserinfo");
  TapStage(1);
  Tap("btn_confirm");
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1);
  EXPECT_EQ(UserData::Info()->Cash(), cash + 30);
  // There was nothing to choose, so no index is sent. The next stage has a choice and must send
  // one.
  EXPECT_FALSE(Sent(kStageClaim).has("award_index"));

  TapStage(2);
  // Gives the last button of the second reward a name, so that it can be tapped.
  UISystem::FindWindow<RewardsSelectorWindow>()
      ->scrollview_rewards->GetVisibleItem(1)
      ->AllBelow<Button>(true)
      .back()
      ->object()
      .SetName("second");
  Tap("second");
  Shoot("quests-choice");
  FailNext(kStageClaim);
  Tap("btn_receiveRewards");
  Read(kRefusal);
  Back();
  // The choice outlives the refusal and need not be made again. Indices start at 0, so the second
  // reward is sent as 1.
  Tap("btn_receiveRewards");
  Tap("btn_confirm");
  EXPECT_EQ(Sent(kStageClaim)["award_index"], "1");
  ExpectTop("UIActivityCenterWindow");

  const auto marks = [] {
    const auto season = QuestController::Instance().GetSeasonSummary("lanterns");
    return std::pair(season->ClaimableQuestRewardCount, season->ClaimableProgressRewardCount);
  };
  const auto counted = marks();
  // The counts so far were kept by the controller itself. The list fetched here replaces them with
  // those of the server, and both must agree.
  QuestController::Instance().RequestSeasonList(false);
  StepFor(0.2);
  EXPECT_EQ(marks(), counted) << "as the service has them";

  Tap("seasonRules");
  Read("Quests bring lanterns");
  Back();
  Tap("btn-forward");
  Settle();
  EXPECT_FALSE(UISystem::HasWindow("UIActivityCenterWindow"));
}

TEST_F(QuestSeasonTour, AStageIsClaimedOfItsOwnSeasonWhileTheNextOneLoads) {
  Enter();
  // The next season is still loading when its tab has been tapped, so the stages in view belong to
  // lanterns and the claim has to name that season.
  server.Next(sample::Fault::Late, "/qcenter/api/season/detail");
  Tap("obj-left-entrances/daily");
  TapStage(1);
  server.Release();
  Tap("btn_confirm");
  EXPECT_EQ(Sent(kStageClaim)["season_uuid"], "lanterns");
  Read("Greet the harbour master");
  Tap("sliderButtonGroup/daily");
  Read("Nothing here yet.");
  Shoot("quests-none");
}

TEST_F(QuestSeasonTour, ASeasonWithOneRewardEndsWhileItIsShown) {
  Enter();
  Tap("obj-left-entrances/daily");
  Read("Greet the harbour master");
  Tap("btn-receive");
  Shoot("quests-final");
  Tap("finalAward/stage");
  Tap("btn_confirm");
  EXPECT_FALSE(QuestController::Instance().HasClaimableRewards("rounds"));

  // Taken before the clock moves. Five seconds of stepping after the end must bring one more
  // request for the list and no repetition.
  const int asked = Asked("/qcenter/api/season/list");
  PassTheEnd();
  StepFor(5);
  Read("00:00:00");
  EXPECT_EQ(Asked("/qcenter/api/season/list"), asked + 1);
}

TEST_F(QuestSeasonTour, AShopThatIsRefilledIsFoundAgain) {
  // The list and the detail are both replaced from the same text, so they cannot contradict each
  // other about the stock. Doubled braces are how fmt writes a single one.
  const auto stock = [this](int sold) {
    const std::string shop = fmt::format(
        R"({{"shop_uuid": "stall", "credits": {{"lantern": {{"season_uuid": "lanterns", "amount": 500}}}},
             "shop_items": [{{"item_id": 1, "limit": 1, "exchanged_count": {}}}]}})",
        sold);
    server.SetAnswer(kShopList, R"({"data": [)" + shop + "]}");
    server.SetAnswer("/qcenter/api/shop/detail", R"({"data": )" + shop + "}");
  };
  // Sold out comes first. The second visit then shows that finding nothing to buy is not
  // remembered once the shop is refilled.
  for (const int sold : {1, 0}) {
    stock(sold);
    Enter();
    StepFor(0.5);
    EXPECT_EQ(Seen("button_exchange") != nullptr, sold == 0);
    Back();
    ExpectTop("MainInterface");
  }
}

TEST_F(QuestSeasonTour, PointsAreSpentInTheShops) {
  Enter();
  Tap("button_exchange");
  Read("Festival gift");
  Shoot("reward-store");
  Tap("runes");
  Tap("price");
  Read("You cannot afford this.");
  Back();
  // The second tap takes the filter off again, which brings the gift back into the list.
  Tap("runes");
  Tap("Festival gift");
  Read("Take this for free?");
  Tap("cancel");
  EXPECT_EQ(Asked(kExchange), 0);

  Tap("cards");
  Tap("price");
  Shoot("reward-store-question");
  Tap("sure");
  Tap("btn_confirm");
  EXPECT_EQ(Sent(kExchange)["item_id"], "2");
  Read("Limit: 1/3");
  EXPECT_EQ(QuestController::Instance().CurrentShopDetail()->Credits.at("lantern").Amount, 20);

  Tap("all");
  // The connection breaks for both the exchange and the reload that follows it. The gift was still
  // handed out, as the limit of 1/1 shows further down.
  for (const char* lost : {kExchange, "/qcenter/api/shop/detail"}) server.Next(sample::Fault::HangUp, lost);
  Tap("Festival gift");
  Tap("sure");
  Settle();
  Back();
  Read("Limit: 1/1");
  // The failed switch leaves the window usable, and the same tap works the next time.
  FailNext("/qcenter/api/shop/detail");
  Tap("The Bakery");
  Read(kRefusal);
  Back();
  Tap("The Bakery");
  Read("Day-old takings");
  const int asked = Asked(kShopList);
  PassTheEnd();
  StepFor(5);
  // The end of the season fetches the shop list once, while the open shop stays as it is.
  EXPECT_EQ(Asked(kShopList), asked + 1);
  Read("Day-old takings");
  Tap("spr-close");
  ExpectTop("UIActivityCenterWindow");
}

}  // namespace
