/*
 * Checks the rules behind the quest list, the reward store and the exchange store on small literal
 * data, with no server or window. Lists are reduced to the ids of their entries, so one comparison
 * covers both what is listed and in which order. The reward store cases go from filters and prices
 * to the layout of the question that shows the prices. The two exchange store tests share one JSON
 * text, so a change to it affects both.
 */
#include "features/activitycentre/quests/QuestRules.h"

#include <gtest/gtest.h>

#include "features/activitycentre/exchangestore/ExchangeStoreData.h"
#include "features/activitycentre/rewardstore/RewardStoreRules.h"

namespace {

using Ids = std::vector<int>;

// Takes a member pointer or a callable, since std::invoke accepts either. A predicate works too:
// its answers end up in the list as 1 and 0.
template <class List, class Id>
Ids IdsOf(const List& list, Id id) {
  Ids ids;
  for (const auto& entry : list) ids.push_back(std::invoke(id, entry));
  return ids;
}

TEST(QuestRules, ProgressTexts) {
  // Rewards already taken use up progress first: 25 less two rounds of 10 shows 5. If less than
  // that was made, as with 15, the round shows as full. The rest is held between 0 and the value,
  // and 9 rewards of 3 show as 3. The coloured part appears for a total of 3, but not for totals
  // of 0 or 1.
  const struct {
    int value, progress, total, rewarded;
    const char* text;
  } cases[] = {{10, 25, 3, 2, "5/10 [ffaa00]2/3[-]"},
               {10, 15, 3, 2, "10/10 [ffaa00]2/3[-]"},
               {10, 30, 3, 9, "0/10 [ffaa00]3/3[-]"},
               {10, 0, 0, 1, "10/10"},
               {0, 3, 0, 0, "0/1"},
               {10, -3, 1, 0, "0/10"},
               {10, 99, 1, 0, "10/10"}};
  for (const auto& it : cases) {
    EXPECT_EQ(quests::BuildProgressText({.Value = it.value,
                                         .Progress = it.progress,
                                         .RewardedTimes = it.rewarded,
                                         .TotalRewardTimes = it.total}),
              it.text);
  }
}

TEST(QuestRules, TabsListClaimableQuestsFirst) {
  const quests::Quests all = {{.QuestId = 1, .Class = "daily", .CompleteTimes = 1, .RewardedTimes = 1},
                              {.QuestId = 3, .Class = "Daily"},
                              {.QuestId = 2, .Class = "daily"},
                              {.QuestId = 4, .Class = "daily", .CompleteTimes = 1},
                              {.QuestId = 5, .Class = "SEASONONLY"},
                              {.QuestId = 6, .Class = "weekly"}};
  // The claimable quest comes first, then the unfinished ones by id, and the one whose reward was
  // taken is last. The class is matched without regard to case.
  EXPECT_EQ(IdsOf(quests::QuestsInTab(all, quests::Daily), &QuestSeasonTaskData::QuestId), (Ids{4, 2, 3, 1}));
  EXPECT_EQ(IdsOf(quests::QuestsInTab(all, quests::Seasonly), &QuestSeasonTaskData::QuestId), Ids{5});
  // The current tab stays while it has quests. Otherwise the other tab is chosen if it has some,
  // and the first tab when neither does.
  for (auto [current, daily, seasonly, tab] :
       {std::array{0, 0, 1, 1}, {1, 1, 0, 0}, {1, 1, 1, 1}, {0, 1, 1, 0}, {1, 0, 0, 0}})
    EXPECT_EQ(quests::ResolveQuestTabIndex(current, daily, seasonly), tab);

  const auto stages = rest::List<QuestSeasonStageRewardData>(
      Json::Parse(R"([{"need_exp": 5}, {"need_exp": 7}, {"need_exp": 9}])"));
  // The focus is the first stage that still needs more points: 5 points meet the first stage and
  // point to the second. With the last stage reached, it stays on the last.
  for (auto [points, focus] : {std::pair{4, 0}, {5, 1}, {9, 2}})
    EXPECT_EQ(quests::GetFocusStageRewardIndex(stages, points), focus);
}

TEST(RewardStoreRules, FiltersAddUpAndFallBackToAll) {
  using namespace rewardstore;
  const auto goods = rest::List<Good>(Json::Parse(R"([
      {"item_id": 1, "award": [{"AwardType": 4, "AwardValue": 10000}], "exchangeable": true, "limit": 1, "exchanged_count": 1},
      {"item_id": 2, "award": [{"AwardType": 7, "AwardValue": 10001}]},
      {"item_id": 3, "award": [{"AwardType": 4, "AwardValue": 3, "ContractCondition": "0"}, {"AwardType": 5}]},
      {"item_id": 4, "exchangeable": true}])"));
  // One set of filters lives through the loop, so each click builds on those before it. Rune joins
  // Card, a second click on Item takes it off again, and with nothing chosen the whole list
  // returns. A click on the unknown 9 leaves everything listed.
  Filters filters;
  for (const auto& [click, listed] : {std::pair<int, Ids>{9, {4, 2, 3, 1}},
                                      {Card, {1}},
                                      {Rune, {3, 1}},
                                      {All, {4, 2, 3, 1}},
                                      {Item, {4}},
                                      {Item, {4, 2, 3, 1}},
                                      {Contract, {2, 3}}}) {
    filters.Click(click);
    // Good 4 leads because it can be bought, 2 and 3 are not exchangeable, and 1 is sold out and
    // goes last.
    EXPECT_EQ(IdsOf(filters.List(goods), &Good::ItemId), listed) << click;
  }
}

TEST(RewardStoreRules, PricesAndRefusals) {
  using namespace rewardstore;
  using enum PurchaseBlockReason;
  const auto shop = QuestShopSummaryData::Read(
      Json::Parse(R"({"credits": {"b": {"exp_icon": "B", "amount": 99}, "a": {"exp_icon": "A"}}})"));
  // A cost of 0 is left out, and holding exactly the price is enough. Credit c is unknown to the
  // shop, so 0 is held of it. The 500 points are not weighed against the 99 held, and 9 exchanges
  // without a limit do not sell a good out. Too little currency and sold out are both reported
  // ahead of unavailable.
  const struct {
    const char* good;
    std::vector<CurrencyCost> costs;
    PurchaseBlockReason reason;
  } cases[] = {{R"({"exchangeable": true, "credit_costs": {"b": 99, "a": 0}})", {{"B", 99, 99}}, None},
               {R"({"credit_costs": {"b": 100}})", {{"B", 100, 99}}, InsufficientCurrency},
               {R"({"credit_costs": {"c": 1, "b": 1}})", {{"B", 1, 99}, {"", 1, 0}}, InsufficientCurrency},
               {R"({"exchangeable": true, "cost_exp": 500, "exchanged_count": 9})", {{"B", 500}}, None},
               {R"({"limit": 3, "exchanged_count": 5})", {}, SoldOut},
               {"{}", {}, Unavailable}};
  for (const auto& it : cases) {
    const Good good = Good::Read(Json::Parse(it.good));
    EXPECT_EQ(CostsOf(good, shop), it.costs) << it.good;
    EXPECT_EQ(BlockReasonOf(good, shop), it.reason) << it.good;
  }
}

TEST(RewardStoreRules, PricesTakeTheirPlacesInTheQuestion) {
  using Places = std::map<std::size_t, rewardstore::Sentence::Place>;
  const auto measure = [](const std::string& text) { return 10.f * static_cast<float>(text.size()); };
  // Every byte measures 10. The price of 20 gets four spaces, 40 wide, so its middle is at 10 + 20
  // = 30; places count from the middle of the line, 890 / 2 = 445. The 5000 is cut down to 80
  // spaces. A repeated {0} and the unknown {7} vanish, while {x} and the lone brace stay as text.
  const auto sentence =
      rewardstore::Sentence::WithRoomFor({20, 20, 5000}, "a{0}{x}{0}{7}{2}{", 1000, measure);
  EXPECT_EQ(sentence.text, "a    {x}" + std::string(80, ' ') + "{");
  EXPECT_EQ(sentence.places, (Places{{0, {0, 30 - 445}}, {2, {0, 480 - 445}}}));

  // After two prices the line is 90 wide, and a third would make it 130 of 100, so it moves to the
  // next line. The no-break space is two bytes in UTF-8 and measures 20, hence the half width of
  // 55.
  const auto broken = rewardstore::Sentence::WithRoomFor({20, 20, 20}, "a{0}{1}{2}b", 100, measure);
  EXPECT_EQ(broken.text, "a        \u00a0\n    b");
  EXPECT_EQ(broken.places, (Places{{0, {0, 30 - 55}}, {1, {0, 70 - 55}}, {2, {1, 20 - 25}}}));
}

const char* const kStore =
    R"({"props": {"503": {"Cnt": "10"}, "88": {"Cnt": 1}, "504": {"Cnt": "many"}}, "stores": {
    "off": {"a": {"Id": 9, "goodStatus": 3, "ConditionList": {"503": 1}}},
    "on": {"a": {"Id": 1, "goodStatus": 1, "IsFree": "1", "Red": "1", "StartTime": 3, "EndTime": 5, "ConditionList": {"503": 0}},
           "b": {"Id": 2, "goodStatus": 2, "StartTime": 1, "EndTime": 9, "ConditionList": {"503": 10, "88": 2}},
           "c": {"Id": 3, "goodStatus": 2, "Times": 5, "ExchangeTimes": 6, "StartTime": 2, "EndTime": 1, "ConditionList": {"503": 4}}},
    "coming": {"a": {"Id": 4, "goodStatus": 4, "StartTime": 82800, "EndTime": 7, "ConditionList": {"503": 5}},
               "b": {"Id": 5, "goodStatus": 4, "StartTime": 90000, "ConditionList": {"504": 5}}}}})";

TEST(ExchangeStoreRules, GoodsAreGroupedByWhatTheyCost) {
  const ExchangeStoreData store(Json::Parse(kStore), 0);
  ASSERT_EQ(store.goodsCategory.size(), 2u);
  // Good 2 costs two kinds of item and therefore stands in both groups.
  EXPECT_EQ(IdsOf(store.goodsCategory[0].goods, &ExchangeStoreItemData::ID), (Ids{1, 2, 4, 3}));
  // Good 1 costs nothing. Good 2 lacks one of the two 88 it needs, good 4 has not started, and
  // good 3 is affordable but has been exchanged 6 times of 5.
  EXPECT_EQ(IdsOf(store.goodsCategory[0].goods, [&](const auto& good) { return store.CanExchange(good); }),
            (Ids{1, 0, 0, 0}));
  EXPECT_EQ(IdsOf(store.goodsCategory[1].goods, &ExchangeStoreItemData::ID), Ids{2});
  EXPECT_FALSE(store.goodsCategory[1].marked);
  // A count that is not a number is no count at all, where the text "10" is read as one.
  EXPECT_FALSE(store.GivenNum("504"));
}

TEST(ExchangeStoreRules, SortAndFilterActOnceTheyAreChanged) {
  using Choices = ExchangeStoreChoices;
  const auto goods = ExchangeStoreData(Json::Parse(kStore), 0).goodsCategory[0].goods;
  // The up sorts go by StartTime and the down sorts by EndTime. Order puts the largest first and
  // Reverse the smallest: the starts 82800, 3, 2, 1 give 4, 1, 3, 2. Without a sort the goods keep
  // the order of their group.
  for (const auto& [choices, listed] :
       {std::pair<Choices, Ids>{{.sort = {}}, {1, 2, 4, 3}},
        {{.sort = Choices::upOrder}, {4, 1, 3, 2}},
        {{.sort = Choices::upReverse}, {2, 3, 1, 4}},
        {{.sort = Choices::downOrder}, {2, 4, 1, 3}},
        {{.sort = Choices::downReverse}, {3, 1, 4, 2}},
        {{.state = {true, false, false, false}, .sort = {}}, {1, 3}},
        {{.cost = {false, false, false, false, true, false}, .sort = {}}, {2}}})
    EXPECT_EQ(IdsOf(choices.Apply(goods), &ExchangeStoreItemData::ID), listed);
}

}  // namespace
