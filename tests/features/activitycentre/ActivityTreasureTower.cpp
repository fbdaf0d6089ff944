/*
 * Checks the treasure tower from its numbers up to whole climbs. Status answers are parsed and
 * measured directly at first; after that the page is played through the window, where a draw goes
 * to the sample server, its answer sets the floor and a gold frame spins to the result. Page and
 * controller share the tower's data, so many tests hold an answer back or lose it, and then check
 * that no draw or claim is sent twice.
 */
#include "features/activitycentre/tower/ActivityTreasureTower.h"

#include "CentreTour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/activitycentre/tower/ActivityTreasureTowerController.h"
#include "features/gacha/Offers.h"

namespace {

const std::string kTower = "/lottery/api/lottery/tower/";
// Built from kTower, which has to stay defined above: strings at namespace scope are initialised
// in the order of their definition.
const std::string kStatus = kTower + "get", kDraw = kTower + "challenge/draw",
                  kClaim = kTower + "challenge/claim";
const std::string kCuml = kTower + "creditcuml/claim", kExchange = kTower + "credit/exchange";

std::optional<TreasureTowerResponseData> Status(std::string_view json) {
  return rest::Answer<TreasureTowerResponseData>(Json::TryParse(json));
}

TEST(TreasureTower, WhatFollowsFromAStatus) {
  const auto tower =
      Status(R"({"start_time": "2025-03-05T00:00:00+08:00", "end_time": "2025-04-12T23:00:00-11:00",
      "level_credit_prices": [10], "credit_stone_rate": 3, "credit_draw_exemptions_max": 2, "level_awards": [[]],
      "challenge": {"level": 1, "exemptions": 3, "level_awards": [[], [], []]}})");
  ASSERT_TRUE(tower);
  // Dates keep the day of their own offset. The end is already 13 April in UTC, yet 4.12 is shown.
  EXPECT_EQ(tower->DateText(), "3.5 - 4.12");
  // The three layers of the running climb count, not the single one listed outside it. At level 1
  // the only price listed is behind the player, so there is none. 3 exemptions against a maximum
  // of 2 leave 0, not -1, and 7 credits at 3 a stone are rounded up to 3 stones.
  EXPECT_EQ(tower->MaxLayer(), 3);
  EXPECT_FALSE(tower->Price());
  EXPECT_EQ(tower->RemainExemptions(), 0);
  EXPECT_EQ(tower->StonesFor(7), 3);
  EXPECT_EQ(tower->StonesFor(6), 2);
  // One bad field rejects the whole status: a null, a number beyond 32 bits or a date that cannot
  // be read.
  for (auto unreadable :
       {R"({"credit_consumed": null})", R"({"credit_consumed": 3000000000})", R"({"end_time": "soon"})"})
    EXPECT_FALSE(Status(unreadable)) << unreadable;
}

// The first mark stands at 67 and each further one 120 later; three awards make 134 + 2 * 120 =
// 374. 50 of 100 fills half of 67, and 200 is halfway from 100 to 300, so 67 + 60 = 127. Two marks
// at 0 are passed from the start, 67 + 120 = 187, without a division by zero.
TEST(TreasureTower, TheCreditBar) {
  const struct {
    std::vector<TreasureTowerCreditCumlAward> awards;
    int consumed;
    float whole, filled;
  } cases[] = {{{{100}, {300}, {600}}, 50, 374, 33.5f}, {{{100}, {300}, {600}}, 200, 374, 127},
               {{{100}, {300}, {600}}, 600, 374, 374},  {{{50}}, 80, 134, 67},
               {{{0}, {0}, {10}}, 0, 374, 187},         {{}, 5, 0, 0}};
  for (const auto& c : cases) {
    const auto bar = TreasureTowerCreditConsumedProgress::Measure(c.awards, c.consumed, 120);
    EXPECT_EQ(bar.whole, c.whole) << c.consumed;
    EXPECT_EQ(bar.filled, c.filled) << c.consumed;
  }
}

class TreasureTowerTour : public CentreTour {
 protected:
  // Looks the page up afresh on each call, so the centre has to be open.
  static ActivityTreasureTower& page() { return *centre().object().GetBelow<ActivityTreasureTower>(); }
};

TEST_F(TreasureTowerTour, AClimb) {
  Enter();
  Read("Not started");
  Shoot("tower-start");
  Tap("Begin a climb");
  StepFor(2.7);
  EXPECT_EQ(page().treasureTowerGoldFrameAnim->goldFrame->position().x, 74) << "on +2";
  Read("Floor 3");
  StepFor(0.2);
  Shoot("tower-climbing");

  Tap("Paid draw");
  Shoot("tower-spin");
  Read("Floor 5");
  EXPECT_EQ(*page().txt_credit_owned->text, "5");
  EXPECT_EQ(*page().txt_price->text, "[f08a7c]30[-]");
  const int profiles = Asked("user.php?do=GetUserinfo");
  Tap("creditAwards/tex_prop_icon");
  Tap("btn_confirm");
  EXPECT_EQ(Asked("user.php?do=GetUserinfo"), profiles + 1);
  // Presses all nodes, also the claimed one and those out of reach. The count must stay at the one
  // claim made by the tap before.
  for (auto* node : page().object().AllBelow<TreasureTowerCreditNode>()) node->OnClickReceive();
  StepFor(0.2);
  EXPECT_EQ(Asked(kCuml), 1) << "one is claimed, the others are not reached";

  const auto stones = UserData::Info()->InoriStone();
  // 5 credits are owned and 30 are needed. The missing 25 are offered for stones, and 25 / 3
  // rounded up is the 9 that is sent and taken off.
  Tap("Paid draw");
  Read("×25");
  Tap("OK");
  Read("Floor 6");
  EXPECT_EQ(Sent(kExchange)["stone"], "9");
  EXPECT_EQ(UserData::Info()->InoriStone(), stones - 9);

  Tap("Free draw");
  Read("You have reached the top! Take your award.");
  EXPECT_EQ(Sent(kDraw)["use_credit"], "false");
  // Looking at layer 1 hides the award button, and the drags scroll back to where it can be
  // tapped.
  Tap("steps/spr_node");
  EXPECT_FALSE(Seen("takeAward"));
  EXPECT_EQ(*page().layerMarkGroup->preview_layer->txt_layer->text, "1");
  Shoot("tower-top");
  for (int i = 0; i < 4; ++i) Drag({-30, 100}, {0, -280});
  Tap("takeAward");
  // Backing out of the question claims nothing, which is why the count below is 1 after two taps.
  Back();
  Tap("takeAward");
  Tap("OK");
  Tap("btn_confirm");
  Read("Not started");
  EXPECT_EQ(Asked(kClaim), 1);
  EXPECT_TRUE(ActivityTreasureTowerController::Instance().Data->IsLayerSingleUseAwardReceived(6));
}

TEST_F(TreasureTowerTour, TokensAreCountedAlikeOnEveryPage) {
  Enter();
  Tap("Begin a climb");
  Tap("Capsules");  // the spin goes on unseen
  StepFor(5);
  Tap("Treasure Tower");
  Read("Floor 3");
  Tap("Paid draw");
  Read("Floor 5");
  Tap("creditAwards/tex_prop_icon");
  Tap("btn_confirm");
  EXPECT_EQ(*page().txt_curr_currency->text, "1");
  // Kept across the page changes to compare both pages' labels: 1 token after the award, 0 after
  // the exchange.
  const CapsuleMachine& capsules = *centre().object().GetBelow<CapsuleMachine>();
  Tap("Capsules");
  EXPECT_EQ(*capsules.m_currency->text, "1");

  Tap("Treasure Tower");
  Tap("store");
  Tap("Coins for tokens");
  Tap("exchange");
  Tap("sure");
  Tap("btn_confirm");
  Read("X0");
  Back();
  Settle();
  EXPECT_EQ(*page().txt_curr_currency->text, "0");
  Tap("Capsules");
  EXPECT_EQ(*capsules.m_currency->text, "0");
}

TEST_F(TreasureTowerTour, AClimbCostsWhatItsButtonSays) {
  // The 5 credits owned meet the opening price exactly but not the level price of 10. The draw
  // goes out, so the opening price is the one that counts.
  server.SetAnswer(kStatus, R"({"data": {"challenge_open_credit_price": 5, "credit_prop_count": 5,
      "level_credit_prices": [10], "level_awards": [[]], "credit_stone_rate": 3}})");
  Enter();
  Tap("Begin a climb");
  StepFor(0.2);
  EXPECT_EQ(Asked(kDraw), 1);
}

TEST_F(TreasureTowerTour, ALayerWithOneAwardIsAskedFor) {
  Enter();
  Tap("Begin a climb");
  Read("Floor 3");
  Tap("Free draw");
  Read("Floor 5");
  Tap("Free draw");
  Read("This climb is over.");
  const auto cash = UserData::Info()->Cash();
  Tap("takeAward");
  Shoot("tower-question");
  server.Next(sample::Fault::Late, kClaim);
  Tap("sure");
  // Closes the centre while the claim is still unanswered. The award has to be booked without the
  // page that asked for it.
  UISystem::Backward(&centre());
  ExpectTop("MainInterface");
  server.Release();
  StepFor(0.5);
  EXPECT_EQ(UserData::Info()->Cash(), cash + 60) << "also when the window has gone";
}

TEST_F(TreasureTowerTour, TwoQuickTapsPayOnce) {
  Enter();
  // The second tap falls into the pending request and the third into the spin; neither may send a
  // draw. The rules stay shut during the spin too and open once the floor is reached.
  server.Next(sample::Fault::Late, kDraw);
  Tap("Begin a climb");
  Tap("Begin a climb");
  server.Release();
  Tap("Begin a climb");
  Tap("rules");
  EXPECT_FALSE(UISystem::TopMessageBox());
  Read("Floor 3");
  EXPECT_EQ(Asked(kDraw), 1);
  Tap("rules");
  Read("Each draw takes you");
}

TEST_F(TreasureTowerTour, StrangeAnswersLeaveThePageUsable) {
  server.SetAnswer(kStatus, R"({"data": {"level_credit_prices": [10, 10], "level_awards": [[], []]}})");
  // Start index 9 points at no option, so the page goes straight to the result. Levels count from
  // 0, which makes level 1 read "Floor 2".
  server.SetAnswer(
      kDraw,
      R"({"data": {"challenge_options_start_index": 9, "challenge": {"level": 1, "level_awards": [[], []]}}})");
  Enter();
  Tap("Begin a climb");  // which is free here
  StepFor(1);
  EXPECT_TRUE(Seen("Floor 2")) << "there is no slot to spin over";
  Tap("Paid draw");
  Read("You do not have enough credit.");  // and stones buy none
  Back();

  // Known statuses have words of their own. An unknown one and an unreadable body fall back to a
  // message with the HTTP status, 200. After all of them the layer is still 1.
  const std::pair<const char*, const char*> failures[] = {
      {R"({"status": 10001})", "is closed"},
      {R"({"status": 10003})", "before you climb again"},
      {R"({"status": 7})", "(200)"},
      {R"({"data": {"credit_consumed": null}})", "(200)"}};
  for (const auto& [answer, told] : failures) {
    server.SetAnswer(kDraw, answer);
    Tap("Free draw");
    EXPECT_TRUE(UISystem::TopMessageBox() && Seen(told)) << answer;
    Back();
  }
  EXPECT_EQ(ActivityTreasureTowerController::Instance().Data->CurrLayer(), 1);
}

TEST_F(TreasureTowerTour, ADrawStopsOnEachOfItsOptions) {
  server.SetAnswer(kStatus, R"({"data": {"level_credit_prices": [10, 10], "level_awards": [[], []],
      "challenge_options": [-2, -1, 1, 2, 3, 4, 5]}})");
  // Index 6 is the last of the seven options, +5. Frame and slot have different parents, hence the
  // comparison in world coordinates.
  server.SetAnswer(kDraw, R"({"data": {"challenge_options_result_index": 6,
      "challenge": {"level": 1, "level_awards": [[], []]}}})");
  Enter();
  Tap("Begin a climb");
  StepFor(2.7);
  Shoot("tower-many-options");
  const Object& slot = *Seen("+5")->parent();
  EXPECT_EQ(page().treasureTowerGoldFrameAnim->goldFrame->ToWorld({}), slot.ToWorld({}));
}

TEST_F(TreasureTowerTour, NothingIsDrawnWhileNobodyKnowsWhereThePlayerStands) {
  Enter();
  Tap("Begin a climb");
  Read("Floor 3");
  StepFor(1);
  Tap("takeAward");
  // The award is taken but the new status fails to load. The next "Free draw" must therefore look
  // the status up instead of drawing, and the count of draws stays at 1.
  FailNext(kStatus);
  Tap("OK");
  Read("The tower does not answer");
  while (UISystem::TopMessageBox()) Back();
  Tap("Free draw");
  Read("Not started");
  EXPECT_EQ(Asked(kDraw), 1);
  Tap("Begin a climb");
  Read("Floor 3");
  StepFor(1);

  // The answer to a draw is lost, and so is what would tell where that has led.
  server.Next(sample::Fault::HangUp, kDraw);
  server.Next(sample::Fault::HangUp, "user.php?do=GetUserinfo");
  ExpectLogged("transfer closed");
  Tap("Free draw");
  Settle();
  for (; UISystem::TopMessageBox(); Back()) Read("being looked up");
  // The lost draw is the third one sent. The tap after it again only finds out where the player
  // stands, so the count does not move.
  EXPECT_EQ(Asked(kDraw), 3);
  Tap("Free draw");
  Settle();
  while (UISystem::TopMessageBox()) Back();
  EXPECT_EQ(Asked(kDraw), 3);
  Read("This climb is over.");
}

TEST_F(TreasureTowerTour, ADrawWhoseAnswerCannotBeReadMayHaveCounted) {
  Enter();
  // An unreadable answer is treated like a lost one: the server may have counted the draw, so the
  // status is looked up.
  server.Next(sample::Fault::Garbage, kDraw);
  Tap("Begin a climb");
  Read("being looked up");
}

TEST_F(TreasureTowerTour, ItIsForgottenAtTheLogout) {
  Enter();
  ASSERT_TRUE(ActivityTreasureTowerController::Instance().Data);
  // The controller outlives the window, so closing it is not enough; ending the session is what
  // clears the data.
  Back();
  Session::End();
  EXPECT_FALSE(ActivityTreasureTowerController::Instance().Data);
}

}  // namespace
