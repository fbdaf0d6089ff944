/*
 * Checks how spending tasks are worded, sorted and claimed. The first two tests call the static
 * helpers with bare task data; the other two go through the window, where a claim travels to the
 * sample server and its answer changes the button, the filtered list and the chosen season.
 */
#include "features/activitycentre/consumption/ActivityConsumption.h"

#include "CentreTour.h"

namespace {

// A number that equals the target becomes "progress/target", and an existing "0 / 1,000" is
// replaced as a whole, while the 7, VIP3 and 2x around it stay. Progress is capped, so 900 of 500
// reads 500/500. Tasks with several rewards get a claim count, capped too: 9 of 3 reads 3/3. A
// target of 0 is shown as 1, and an empty text stays empty.
TEST(ActivityConsumption, ProgressIsWrittenIntoTheText) {
  const std::string endless = "Spend " + std::string(100'000, '1');
  const struct {
    const char* text;
    int value, progress, rewarded, times;
    const char* shown;
  } cases[] = {
      {"Spend 1,000 diamonds (0 / 1,000), 1/2", 1000, 350, 0, 1, "Spend 1,000 diamonds (350/1000), 1/2"},
      {"In 7 days spend 500 on VIP3 or 2x", 500, 350, 0, 1, "In 7 days spend 350/500 on VIP3 or 2x"},
      {"消耗500晶钻", 500, 900, 0, 1, "消耗500/500晶钻"},
      {"100 each", 100, 250, 1, 3, "100/100 each [ffaa00]1/3[-]"},
      {"100 each", 100, 80, 1, 3, "80/100 each [ffaa00]1/3[-]"},
      {"Spend", 100, 0, 9, 3, "Spend [ffaa00]3/3[-]"},
      {"Spend 0", 0, 5, 0, 1, "Spend 0/1"},
      {"Spend 5,000, 7x or 1 / x", 100, 5, 0, 1, "Spend 5,000, 7x or 5/100 / x"},
      {endless.c_str(), 100, 5, 0, 1, "Spend 5/100"},
      {"Spend 0", 0, 5, 1, 1, "Spend 1/1"},
      {"", 100, 5, 1, 3, ""},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(ActivityConsumptionObj::BuildDescriptionText({.Value = c.value,
                                                            .Description = c.text,
                                                            .Progress = c.progress,
                                                            .RewardedTimes = c.rewarded,
                                                            .TotalRewardTimes = c.times}),
              c.shown);
  }
}

// Task 4 is finished and unclaimed, so it leads. Task 3 has completed 1 of its 2 times and still
// ranks with the unfinished ones, behind 2 by its id. Task 1 is claimed and goes last.
TEST(ActivityConsumption, OnlyFinishedTasksComeFirst) {
  std::vector<int> order;
  for (const auto& task :
       ActivityConsumption::InDisplayOrder({{.QuestId = 1, .CompleteTimes = 1, .RewardedTimes = 1},
                                            {.QuestId = 3, .CompleteTimes = 1, .TotalRewardTimes = 2},
                                            {.QuestId = 2},
                                            {.QuestId = 4, .CompleteTimes = 1}}))
    order.push_back(task.QuestId);
  EXPECT_EQ(order, (std::vector{4, 2, 3, 1}));
}

TEST_F(CentreTour, SpendingIsCountedAndClaimedOnce) {
  constexpr auto kClaim = "/qcenter/api/season/quest/claim";
  Enter("Open Purse");
  Read("Spend 60/1000 Inori stones");
  Shoot("centre-consumption");
  FailNext(kClaim);
  Tap("btn-receive");
  Read(kRefusal);
  Back();
  // With the answer held back, both presses fall into the same pending claim, and they are called
  // directly on the button kept from before. The total is 2: the refused claim and one for the two
  // presses.
  server.Next(sample::Fault::Late, kClaim);
  const Ref<Object> claim = Seen("btn-receive");
  for (int press = 0; press < 2; ++press) claim->CallAbove("OnClickReceive");
  StepFor(0.1);
  server.Release();
  Tap("btn_confirm");
  EXPECT_EQ(Asked(kClaim), 2);
  EXPECT_EQ(Sent(kClaim)["quest_id"], "21");
  EXPECT_FALSE(Seen("btn-receive"));

  Tap("Capsules");
  DrawACapsule();  // it gives more stones than it costs, so the sample game counts none
  Tap("btn_confirm");
  Tap("m_lottery");
  Tap("confirmDraw");
  Tap("btn_confirm");
  Tap("Open Purse");
  Read("Spend 62/1000 Inori stones");
  Tap("btn-forward");
  EXPECT_FALSE(ActivityCenterWindow::Find());
}

// Claiming takes the entry that was selected out of the filtered list. The selection, the page and
// the quest controller's season all have to move to the remaining one together.
TEST_F(CentreTour, TheFilterMovesOnWhenAllIsClaimed) {
  Enter("Open Purse");
  Tap("filter");
  Tap("btn-receive");
  Tap("btn_confirm");
  EXPECT_EQ(Listed(), std::vector<std::string>{"Lantern Festival"});
  EXPECT_EQ(ShownPage(), 2);
  EXPECT_EQ(QuestController::Instance().CurrentSeasonUUID(), "lanterns");
}

}  // namespace
