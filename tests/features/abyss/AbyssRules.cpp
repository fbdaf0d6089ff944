/*
 * Checks the rules of the abyss on hand-made JSON, without opening a window. Most tests hand a
 * small table to one pure function and compare results; the last one books results into
 * UserAbyssData, whose state is static and is therefore reset first.
 */
#include "Harness.h"
#include "features/abyss/Rules.h"
#include "features/abyss/service/UserAbyssData.h"

using namespace abyss;

namespace {

class AbyssRules : public Harness {};

TEST_F(AbyssRules, TheLayerInFocus) {
  // The states are listed from layer 1 up, and index counts from 0. The layer in state 1 is
  // wanted, or the last if all are in state 2. A running layer goes before both: with {2, 2, 1}
  // and running 1 the result is 0, not 2.
  struct Case {
    std::vector<int> states;
    int running, index;
  };
  for (const Case& it : {Case{{}, 0, -1}, Case{{1, 0}, 0, 0}, Case{{2, 1, 0}, 0, 1}, Case{{2, 2}, 0, 1},
                         Case{{2, 2, 1}, 1, 0}}) {
    Json layers = Json::Object();
    // Written from the highest level down, so the result cannot lean on the order of the records.
    for (int level = static_cast<int>(it.states.size()); level > 0; --level)
      layers.set(std::to_string(level), Json::Object({{"level", level}, {"state", it.states[level - 1]}}));
    Json season = Json::Object({{"layer_records", Json::Object({{"records", layers}})}});
    if (it.running) season.set("layer_instance", Json::Object({{"level", it.running}}));
    EXPECT_EQ(LayerToFocus(AbyssData(season)), it.index) << season.dump();
  }
}

TEST_F(AbyssRules, DisturbancesChange) {
  using Change = DisturbanceChange;
  // Losing a disturbance without gaining one counts as no change. The last two cases get the same
  // ids in a different order and differ in status, so the order of the second list matters.
  EXPECT_EQ(CompareDisturbances({1201, 1302}, {1201}), Change());
  EXPECT_EQ(CompareDisturbances({1201}, {1201, 1301}), (Change{{}, {1301}, Change::Added}));
  EXPECT_EQ(CompareDisturbances({1201, 1302}, {1203, 1301}),
            (Change{{1201, 1302}, {1203, 1301}, Change::Lowered}));
  EXPECT_EQ(CompareDisturbances({1201, 1302}, {1301, 1203}).status, Change::Raised);
}

TEST_F(AbyssRules, HowManyPiecesCanBeBought) {
  // The purses hold 100 and 9. A price of 30 gives 100 / 30 = 3 pieces; the discounted price of 2
  // is paid from the other purse, 9 / 2 = 4. Stock counts too: 5 less 3 taken leaves 2.
  for (auto [product, most] :
       {std::pair{R"({"recall_time": -1, "price_raw": 30})", 3},
        {R"({"recall_time": -1, "price_raw": 30, "price_discount": 2, "pricing_unit": 1})", 4},
        {R"({"recall_time": -1, "pricing_unit": 5})", 20},
        {R"({"recall_time": -1})", 0},
        {R"({"recall_time": 9, "quantity": 5, "count": 3})", 2},
        {R"({"recall_time": 0, "quantity": 5})", 0},
        {R"({"recall_time": 9, "quantity": 5, "state": 2})", 0}}) {
    EXPECT_EQ(MostPieces(CargoProductsData(Json::Parse(product)), 100, 9), most) << product;
  }
  // Fractions are rounded up: 0.47 of 13 is 6.11 and gives 7. Yet 5 / 13 of 13 must stay 5 despite
  // float errors. 30'000'001 has no exact float, so the full end cannot come from a float product.
  for (int count = 0; count <= 13; ++count) EXPECT_EQ(PiecesAt(static_cast<float>(count) / 13, 13), count);
  EXPECT_EQ(PiecesAt(0.47f, 13), 7);
  EXPECT_EQ(PiecesAt(1, 30'000'001), 30'000'001);
}

TEST_F(AbyssRules, CoversLieOnlyOverLockedProducts) {
  // A cover is a first index, a length and perhaps a level. Neighbours in state 1 share one, as
  // {2, 2} shows; products with different unlock levels get one each, and {} gets none.
  const auto covers = [](const char* row) { return CoversOf(ListOf<CargoProductsData>(Json::Parse(row))); };
  EXPECT_EQ(
      covers(R"([{"state": 2, "unlock_level": 30}, {"state": 2, "unlock_level": 40}, {"state": 1}, {}])"),
      (std::vector<Cover>{{0, 1, 30}, {1, 1, 40}, {2, 1}}));
  EXPECT_EQ(covers(R"([{"state": 1}, {}, {"state": 1}, {"state": 1}])"),
            (std::vector<Cover>{{0, 1}, {2, 2}}));
}

TEST_F(AbyssRules, Times) {
  // Minutes are cut down but not below one, so 61 and 59 seconds both read 1 min, and 0 gives no
  // text.
  for (auto [seconds, text] :
       {std::pair{86400, "1 day"}, {7200, "2 hrs"}, {61, "1 min"}, {59, "1 min"}, {0, ""}})
    EXPECT_EQ(RemainderTime(seconds), text);
  // TimeAsWritten ignores the offset. RealmTime applies it: 07:08 at -03:30 is 10:38 in UTC, and
  // the half second is dropped.
  EXPECT_EQ(TimeAsWritten("2026-01-05T07:08:09.5-03:30"), "2026/01/05 07:08");
  EXPECT_EQ(RealmTime("2026-01-05T07:08:09.5-03:30"), RealmTime("2026-01-05T10:38:09Z"));
  EXPECT_EQ(RealmTime("soon"), "");
}

TEST_F(AbyssRules, WhatBattlesAndChoicesBook) {
  UserAbyssData::ResetAbyssData(
      Json::Parse(R"({"abcrystal": 10, "story": {"desc_main": "old"}, "layer_instance": {"level": 3}})"));
  // Taken once and read after each booking, so it has to share its data with what UserAbyssData
  // changes.
  const AbyssData season = UserAbyssData::abyssData;
  UserAbyssData::BookBattle(BattleResult(Json::Object()));
  EXPECT_EQ(season.layer_instance().level(), 3) << "an undecided battle keeps the run";

  UserAbyssData::BookChoice(
      Json::Parse(R"({"layer_instance": {"player_buff_options_with_state": [{"id": 4}]}})"));
  EXPECT_FALSE(BlessingIsPending(season.layer_instance())) << "nothing is left to choose";

  // The two awards of type 1001 do not add up: the last counts, 10 + 7 = 17, and 7 for the week.
  // Those of type 1002 do: 1 + 2 = 3.
  UserAbyssData::BookBattle(BattleResult(Json::Parse(R"({"layer_complete": {"state": 2, "awards": [
      {"AwardType": 1001, "AwardValue": 5}, {"AwardType": 1001, "AwardValue": 7},
      {"AwardType": 1002, "AwardValue": 1}, {"AwardType": 1002, "AwardValue": 2}]}})")));
  EXPECT_FALSE(season.layer_instance());
  EXPECT_EQ(season.abcrystal(), 17);
  EXPECT_EQ(season.abcrystal_week(), 7);
  EXPECT_EQ(season.energy(), 3);
  EXPECT_EQ(season.story().desc_main(), "old");
}

}  // namespace
