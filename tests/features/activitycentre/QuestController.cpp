/*
 * Runs the quest controller against a sample server and checks the records and texts it is built
 * from. The plain tests feed field values or JSON straight into the season types and the time
 * display. The client tests start a request, step the game until its task is done and then look at
 * what the controller has kept. That state sits in one shared instance, so within a test the order
 * of answers and requests decides what is expected.
 */
#include "features/activitycentre/quests/QuestController.h"

#include "Tour.h"
#include "ui/framework/UISystem.h"

namespace {

using Times = QuestSeasonTimeDisplayUtility;
using QuestTimes = Harness;
using Uuids = std::vector<std::string>;

OffsetTime At(const std::string& text) {
  return OffsetTime::Parse(text).value();
}

// Claimable is the completed count, capped by the total, less what was rewarded, and it does not
// fall below zero: 7 of 5 with 2 rewarded leaves 3, while 1 completed with 3 rewarded gives 0. A
// total of 0 counts as one, so a single completion can be claimed.
TEST(QuestRecords, WhatCanBeClaimedOfAQuest) {
  const struct {
    int total, complete, rewarded, claimable;
    bool finished, allTaken;
  } cases[] = {{0, 1, 0, 1, true, false},
               {5, 7, 2, 3, true, false},
               {5, 1, 3, 0, false, false},
               {0, -1, -3, 0, false, false},
               {1, 1, 1, 0, true, true}};
  for (const auto& it : cases) {
    const QuestSeasonTaskData quest{
        .CompleteTimes = it.complete, .RewardedTimes = it.rewarded, .TotalRewardTimes = it.total};
    EXPECT_EQ(std::tuple(quest.ClaimableRewardTimes(), quest.Finished(), quest.Rewarded()),
              std::tuple(it.claimable, it.finished, it.allTaken));
  }
}

TEST(QuestRecords, WhatDoesNotFitMakesASeasonUnreadable) {
  const auto read = [](const char* text) {
    return rest::Answer<QuestSeasonDetailResponseData>(Json::Parse(text));
  };
  // One field that cannot be read costs the whole answer, even when it sits in a nested stage
  // reward. 4294967296 is two to the power of 32, one more than 32 bits can hold.
  for (const char* text : {R"({"exp_cuml": null})", R"({"end_time": null})", R"({"end_time": "soon"})",
                           R"({"exp_cuml": 4294967296})", R"({"stage_rewards": [{"claimed": null}]})"})
    EXPECT_FALSE(read(text)) << text;

  auto season =
      read(R"({"quests": [null, {"complete_times": 2, "total_reward_times": 3}, {"complete_times": 1}],
      "stage_rewards": [{"claimable": true}, {"claimable": true, "claimed": true}], "shop_items": [{"next_reset_time": null}]})")
          .value();
  // The null quest adds nothing, 2 of 3 adds two and the quest without a total adds one, which
  // makes 3. The second stage is marked claimable but has been claimed, so one stage is left.
  season.RefreshSeasonClaimableState();
  EXPECT_EQ(season.ClaimableQuestRewardCount, 3);
  EXPECT_EQ(season.ClaimableProgressRewardCount, 1);
}

TEST_F(QuestTimes, DatesKeepTheirZoneAndAnEarlyEndMovesOn) {
  // The first end looks earlier than its start because both are printed in their own zones, but it
  // is the later instant: 02:00 UTC on the 20th against 16:00 UTC on the 19th. An end that really
  // is earlier moves on by whole years until it follows the start, two for January 2023 and one
  // for June 2023. 29 February lands on the 28th when the new year has no such day.
  for (const auto& [start, end, shown] : std::initializer_list<std::array<const char*, 3>>{
           {"2024-12-20T00:00:00+08:00", "2024-12-19T20:30:00.5-05:30",
            "2024/12/20 00:00 - 2024/12/19 20:30"},
           {"2024-12-20T00:00:00Z", "2023-01-05T10:00:00Z", "2024/12/20 00:00 - 2025/01/05 10:00"},
           {"2024-03-01T00:00:00Z", "2023-06-10T10:00:00Z", "2024/03/01 00:00 - 2024/06/10 10:00"},
           {"2025-01-10T00:00:00Z", "2024-02-29T10:00:00Z", "2025/01/10 00:00 - 2025/02/28 10:00"}})
    EXPECT_EQ(Times::FormatDateRange(At(start), At(end)), shown);

  // This is midnight UTC. 29 hours before it the text is the full day alone, below a day it is a
  // clock, and after the end it stays at zero.
  const OffsetTime end = At("2024-03-03T08:00:00+08:00");
  EXPECT_EQ(Times::FormatRemainDuration({}, end, At("2024-03-01T19:00:00Z").ms), "1d");
  EXPECT_EQ(Times::FormatRemainDuration({}, end, At("2024-03-02T18:56:51Z").ms), "05:03:09");
  EXPECT_EQ(Times::FormatRemainDuration({}, end, end.ms + 5000), "00:00:00");
}

class QuestClient : public HubTour {
 protected:
  template <class T>
  T Await(Task<T> task) {
    StepUntil([&] { return task.done(); });
    if constexpr (!std::is_void_v<T>) return task.result();
  }
  void Answer(const std::string& api, const char* body) { server.SetAnswer("/qcenter/api/" + api, body); }
  QuestController& quests = QuestController::Instance();
};

TEST_F(QuestClient, AListDropsWhatItLacksAndAFailureChangesNothing) {
  // Puts a detail in the cache first, so that the two failures below have something to lose.
  Await(quests.RequestSeasonDetail("lanterns", true));
  Answer("season/list", R"({"data": [{"season_uuid": 7, "start_time": null}]})");
  // Passing false keeps the failure quiet; the same request with true puts up a message box.
  EXPECT_FALSE(Await(quests.RequestSeasonList(false)));
  EXPECT_FALSE(UISystem::TopMessageBox());
  Answer("season/list", R"({"status": 7, "message": ""})");
  EXPECT_FALSE(Await(quests.RequestSeasonList(true)));
  Read("Request Error: 200");
  EXPECT_TRUE(quests.GetSeasonDetail("lanterns"));

  Answer("season/list", R"({"data": [null, {}, {"season_uuid": "rounds"}]})");
  // Null and empty entries are dropped without failing the list. Lanterns is missing from the new
  // list, so its detail goes and the current season moves to the one that is left.
  Await(quests.RequestSeasonList(false));
  EXPECT_EQ(quests.CurrentSeasonUUID(), "rounds");
  EXPECT_FALSE(quests.GetSeasonDetail("lanterns"));

  Answer("season/detail", R"({"data": {"season_uuid": "${season_uuid}", "has_claimable_reward": true}})");
  // A detail for a season that was not listed adds it to the list and makes it current.
  Await(quests.RequestSeasonDetail("spending", true));
  EXPECT_EQ(quests.SeasonUUIDList(), (Uuids{"rounds", "spending"}));
  const int asked = Asked("/qcenter/api/season/detail");
  // Four ids lead to one request: rounds is asked for once although it comes twice, and lanterns
  // is no longer listed. Refreshing does not change the current season.
  Await(quests.RefreshCachedSeasonDetails({"rounds", "", "rounds", "lanterns"}, false));
  EXPECT_EQ(Asked("/qcenter/api/season/detail"), asked + 1);
  EXPECT_EQ(quests.CurrentSeasonUUID(), "spending");
  EXPECT_TRUE(quests.HasClaimableRewards("rounds"));

  Session::End();
  EXPECT_TRUE(quests.SeasonUUIDList().empty());
  EXPECT_FALSE(quests.HasClaimableRewards("rounds"));
}

TEST_F(QuestClient, AListOfNothingIsEmpty) {
  Await(quests.RequestSeasonList(false));
  Await(quests.RequestShopList(false));
  // Both lists must hold something here, or the emptiness checked below would prove nothing.
  ASSERT_FALSE(quests.SeasonUUIDList().empty() || quests.ShopUUIDList().empty());
  Answer("season/list", R"({"data": null})");
  Answer("shop/list", R"({"data": null})");
  EXPECT_TRUE(Await(quests.RequestSeasonList(true)));
  EXPECT_TRUE(Await(quests.RequestShopList(true)));
  EXPECT_TRUE(quests.SeasonUUIDList().empty() && quests.ShopUUIDList().empty());
  EXPECT_EQ(quests.CurrentSeasonUUID(), "");
}

TEST_F(QuestClient, TheShopSearchSkipsOtherSeasonsAndLeavesTheCurrentShop) {
  quests.SetCurrentShop("bakery");
  EXPECT_EQ(Await(quests.FindFirstShopUUIDWithPurchasableItemsForSeason("lanterns", false)), "stall");
  // A single detail was needed, so the shops that do not serve this season were ruled out without
  // asking for theirs.
  EXPECT_EQ(Asked("/qcenter/api/shop/detail"), 1);
  EXPECT_EQ(quests.CurrentShopUUID(), "bakery");
  EXPECT_FALSE(Await(quests.HasPurchasableShopItemsForSeason("spending", false)));

  // Three of three are exchanged, so the bakery has nothing left to sell and cannot be the result.
  Answer("shop/detail", R"({"data": {"shop_uuid": "bakery", "credits": {"bun": {"season_uuid": "rounds"}},
                                     "shop_items": [{"limit": 3, "exchanged_count": 3}]}})");
  EXPECT_EQ(Await(quests.FindFirstShopUUIDWithPurchasableItemsForSeason("rounds", false)), "stall");
}

TEST_F(QuestClient, ALateDetailDoesNotUndoANewerChoice) {
  // The request is made before the newer choice and awaited after it. Its success must not bring
  // lanterns back as the current season.
  auto first = quests.RequestSeasonDetail("lanterns", false);
  quests.SetCurrentSeason("rounds");
  EXPECT_TRUE(Await(std::move(first)));
  EXPECT_EQ(quests.CurrentSeasonUUID(), "rounds");
}

}  // namespace
