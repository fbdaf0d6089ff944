/*
 * Checks how an event's JSON becomes what the player sees: the tier to aim at, its claim button,
 * awards, uses left, goal bar and whether an exchange is possible. The rule tests feed in small
 * JSON texts, and Read, Summary and Awards turn input and result into short strings that can be
 * compared. The last two tests also touch singletons, one the game's language, the other the
 * player's loaded events. Json variables are handles, so a set through a copy changes the
 * original.
 */
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "data/static/TableTest.h"
#include "features/events/activities/UserActivity.h"
#include "features/events/activities/cells/ProcessBarSet.h"
#include "features/events/activities/exchanges/ExchangeRules.h"
#include "features/events/activities/tiers/TierSheet.h"

namespace {

using namespace events;
using ActivityRules = TableTest;

// Single quotes stand for double ones.
Json Read(std::string_view text) {
  // Apostrophes inside values are turned as well, so test data cannot contain any.
  return Json::Parse(Text::Replace(text, "'", "\""));
}

// "15/20 #2 locked": the goal, the tier that a claim is about, and the claim's button.
std::string Summary(const TierSheet& sheet) {
  // The claim's number is the index, so the order must follow that of the enum.
  constexpr const char* kClaims[] = {"", " locked", " open"};
  return (sheet.goal ? fmt::format("{}/{}", sheet.goal->now, sheet.goal->total) : "-") +
         (sheet.claimed ? " #" + sheet.claimed["Id"].text() : "") + kClaims[static_cast<int>(sheet.claim)];
}

// The trailing space is part of the expected strings. The skill is added just for the cell
// NewSkillCard, which makes the choice of cell visible.
std::string Awards(const Tier& tier) {
  std::string all;
  for (const auto& [cell, record] : tier.awards)
    all += fmt::format("{}:{}{} ", record["AwardType"].text(), record["AwardValue"].text(),
                       cell == Tier::Cell::NewSkillCard ? "+" + record["SkillNew"].text() : "");
  return all;
}

TEST_F(ActivityRules, TheCurrentLevelTier) {
  const Json tiers =
      Read("[{'Id': 1, 'Level': 10, 'Get': 0}, {'Id': 2, 'Level': 20}, {'Id': 3, 'Level': 30}]");
  EXPECT_EQ(Summary(LevelSheet(tiers, 15)), "15/20 #2 locked");
  EXPECT_EQ(Summary(LevelSheet(tiers, 20)), "20/20 #2 open");
  // The loop variable shares its data with the list, so this marks the tiers themselves. Past the
  // last level the sheet stays on the last tier.
  for (Json tier : tiers) tier.set("Get", 1);
  EXPECT_EQ(Summary(LevelSheet(tiers, 35)), "35/30 #3 locked");
  EXPECT_EQ(Summary(LevelSheet(Json::Array(), 35)), "- locked");

  Json card =
      Read("{'Level': 5, 'NewSkill': 117, 'WelfareId': 35, 'Award': [{'AwardType': 4, 'AwardValue': 9}]}");
  // Award type 4 is shown as 1. Once the tier has a SkillNew, the current tier shows WelfareId 35
  // with NewSkill 117 instead, while the full list keeps the Award.
  EXPECT_EQ(Awards(*LevelSheet(Json::Array({card}), 1).current), "1:9 ");
  card.set("SkillNew", 1);
  EXPECT_EQ(Awards(*LevelSheet(Json::Array({card}), 1).current), "4:35+117 ");
  EXPECT_EQ(Awards(LevelSheet(Json::Array({card}), 1).all.at(0)), "1:9 ");
}

TEST_F(ActivityRules, TheCurrentPaymentTier) {
  struct Case {
    int firstCash, first, second, paid;
    const char* shown;
  };
  // Get 1 opens the button, and the first such tier wins: with both at 1 and 350 paid, tier 1
  // shows 350/60. A Cash of 0 becomes a total of 1, and its Get 1 does not open the button while
  // nothing is paid.
  for (const Case& it : {Case{60, 2, 1, 350, "350/300 #2 open"},
                         {60, 2, 0, 200, "200/300 #2"},
                         {60, 2, 2, 300, "300/300 #2"},
                         {60, 1, 1, 350, "350/60 #1 open"},
                         {0, 1, 0, 0, "0/1 #1"}}) {
    const Json list = Read(fmt::format(
        "{{'0': {{'Id': 1, 'Cash': {}, 'Get': {}}}, '1': {{'Id': 2, 'Cash': 300, 'Get': {}}}, 'sum': {}}}",
        it.firstCash, it.first, it.second, it.paid));
    EXPECT_EQ(Summary(PaymentSheet(list)), it.shown);
  }
  EXPECT_EQ(Summary(PaymentSheet({})), "-");
}

TEST_F(ActivityRules, WelfareHasNumbersOfItsOwn) {
  Json awards = Json::Array();
  for (int type = 1; type <= 7; ++type)
    awards.push(Json::Object({{"AwardType", type}, {"AwardValue", type}}));
  const Json list = Json::Object({{"0", Json::Object({{"Award", awards}})}, {"sum", 1}});
  // Types 1 and 4 trade places, as do 2 and 5, and 7 is dropped. The second round proves that the
  // list itself is not renumbered: otherwise type 1 would be 4 after the first round and 1 again
  // after the second.
  for (int shown = 0; shown < 2; ++shown)
    EXPECT_EQ(Awards(PaymentSheet(list).all.at(0)), "4:1 5:2 3:3 1:4 2:5 6:6 ");
}

TEST_F(ActivityRules, ASkillExchangeIsMarkedWhileItCanBeMade) {
  // A skill of "0" accepts the card's 117, "9" does not. A times of -1 still allows the exchange,
  // 0 does not, and 1 wash is short of the 2 asked for.
  for (auto [times, skill, washed, marked] : {std::tuple{1, "0", 2, true},
                                              {-1, "117", 2, true},
                                              {0, "0", 2, false},
                                              {1, "0", 1, false},
                                              {1, "9", 2, false}}) {
    const Json event =
        Read(fmt::format("{{'ActivityId': 13, 'times': {}, 'Exchange': {{'7_0': [{{'CardId': 7, 'SkillNew': "
                         "'{}', 'WashTime': 2}}]}}, "
                         "'UserCardInfo': [{{'ActivityId': 13, 'UserCardId': 1, 'CardId': 7, 'SkillNew': "
                         "'117', 'WashTime': {}}}]}}",
                         times, skill, washed));
    EXPECT_EQ(HasNote(ActivityType::SkillExchange, event), marked) << event.dump();
  }
}

TEST_F(ActivityRules, TheNextThiefGoal) {
  for (auto [fought, goal] : {std::pair{0, 5}, {7, 10}, {10, 20}, {25, 20}}) {
    // The keys are out of order and mixed with level and x, which are no tiers. The goal is the
    // first number above the fights so far, so 7 gives 10, 10 already gives 20, and 25 stays at
    // the last. Four of the five awards of tier 5 are kept.
    const Json activity =
        Read("{'Award': {'normal': {'level': 3, '20': [], '5': [1, 2, 3, 4, 5], 'x': [], '10': []}}}");
    activity["Award"]["normal"].set("Normal_fightNum", fought);
    const TierSheet sheet = ThiefSheet(activity, false);
    EXPECT_EQ(Summary(sheet), fmt::format("{}/{}", fought, goal));
    EXPECT_TRUE(sheet.current->caption.ends_with(fmt::format(" {}", goal)));
    EXPECT_EQ(sheet.all.size(), 3u);
    EXPECT_EQ(sheet.all.at(0).awards.size(), 4u);
    EXPECT_TRUE(ThiefSheet(activity, true).all.empty());
  }
}

TEST_F(ActivityRules, CumulativeTiers) {
  // In the first reward type 4 wins over the type 1 beside it. Card 9 gets a plain cell at level
  // 10 and the one with its skill at level 15.
  const Json tiers =
      Read(R"([{'Num': [100, 0], 'times': 0, 'Reward': [{'1': 5, '4': {'CardId': 6}}, {'7': {'ChipId': 8}},
      {'4': {'CardId': 9, 'SkillNew': 117, 'Level': 10}}, {'4': {'CardId': 9, 'SkillNew': 117, 'Level': 15}}]},
      {'Num': [200, 0], 'times': 2}, {'Num': [300, 0], 'times': 1}])");
  Json activity = Json::Object({{"pay", "150"}, {"Content", tiers.dump()}});
  EXPECT_EQ(Summary(SheetOf(ActivityType::RandPay, activity)), "150/200");
  EXPECT_EQ(Awards(SheetOf(ActivityType::RandPay, activity).all.at(0)), "4:6 7:8 4:9 4:9+117 ");

  // Tiers with times 0 are passed over, so the goal falls to the last one, 300. A missing pay
  // counts as 0 there.
  for (Json tier : tiers) tier.set("times", 0);
  activity = Json::Object({{"Content", tiers.dump()}});
  EXPECT_EQ(Summary(SheetOf(ActivityType::Cosumptive_Consume, activity)), "0/300");
  EXPECT_TRUE(SheetOf(ActivityType::Cosumptive_Consume, activity).all.empty()) << "without 'pay'";
}

TEST_F(ActivityRules, HowOftenATierCanBeHad) {
  struct Case {
    ActivityType type;
    const char *activity, *times;
  };
  // For Quota, -1 or an Amount of 0 means no limit, while Cosumptive_Quota still says 2 with an
  // Amount of 0. SinglPen takes send from Amount: 1 - 1 leaves 0, 1 - 0 leaves 1.
  for (const Case& it : {
           Case{ActivityType::Quota, "{'times': 0, 'Amount': 30}", "[cdcdcd]0[ffffff]"},
           {ActivityType::Quota, "{'times': 2, 'Amount': 30}", "[ffe371]2[ffffff]"},
           {ActivityType::Quota, "{'times': -1, 'Amount': 30}", "As often"},
           {ActivityType::Quota, "{'times': 2, 'Amount': 0}", "As often"},
           {ActivityType::Cosumptive_Quota, "{'times': 2, 'Amount': 0}", "2 more"},
           {ActivityType::SinglPen, "{'Amount': 1, 'Award': {'60': {'send': 1}}}", "[ffe371]0["},
           {ActivityType::SinglPen, "{'Amount': 1, 'Award': {'60': {'send': 0}}}", "[ffe371]1["},
           {ActivityType::SinglPen, "{'Amount': 0, 'Award': {'60': {'times': 4}}}", "As often"},
       }) {
    const std::string times = SheetOf(it.type, Read(it.activity)).all.at(0).times;
    EXPECT_NE(times.find(it.times), times.npos) << it.activity << " says " << times;
  }
}

TEST_F(ActivityRules, TheGoalBar) {
  Object& object = ResourceSystem::Load<Layout>("GUI/Activity/NewActive/Parts/GoalBar")->Create(nullptr);
  auto& bar = *object.Get<ProcessBarSet>();
  struct Case {
    int now, total;
    float length, cap;
  };
  // The straight part is 450 long and full at 90 percent, so 45 of 100 gives 45 / 90 * 450 = 225.
  // The round cap is still empty at 994 of 1000 and full at 996. A total of 0 counts as reached
  // once now is above 0.
  for (const Case& it : {Case{45, 100, 225, 0},
                         {90, 100, 450, 0},
                         {994, 1000, 450, 0},
                         {996, 1000, 450, 1},
                         {120, 100, 450, 1},
                         {5, 0, 450, 1},
                         {0, 0, 0, 0},
                         {-5, 10, 0, 0}}) {
    bar.ReflashBar(it.now, it.total);
    EXPECT_NEAR(bar.foreGround->size().x, it.length, 0.1) << it.now << " of " << it.total;
    EXPECT_EQ(*bar.foreGroundCricle->fill, it.cap) << it.now << " of " << it.total;
  }
  // Markers stand between the days, so 5 days need 4. The bar is reused, so the 0 that follows
  // shows that old markers are removed. An absurd number of days draws none.
  for (auto [days, markers] : {std::pair{5, 4u}, {1, 0u}, {0, 0u}, {2'000'000'000, 0u}}) {
    bar.ReflashBarContinuity(1, days);
    EXPECT_EQ(bar.m_checks->childCount(), markers);
  }
  object.DestroyNow();
}

TEST_F(ActivityRules, CardExchangesComeAsAListOrAnObject) {
  // In the list, event 2 also stands in MoreOption and must appear once; in the object form it
  // comes from MoreOption alone.
  for (const char* data : {"[{'ActivityId': 1}, {'ActivityId': 2}]", "{'1': {'ActivityId': 1}}"}) {
    std::string ids;
    const Json body = Read(fmt::format("{{'data': {}, 'MoreOption': [{{'ActivityId': 2}}]}}", data));
    for (const ExchangeEvent& event : EventsOf(ActivityType::CardExchange, body)) ids += event.activityID;
    EXPECT_EQ(ids, "12");
  }
}

TEST_F(ActivityRules, WhatCanBeExchanged) {
  // RemainCount 0 with ExchangeCount 0 does not stop the exchange, but with ExchangeCount 1 it
  // does. The third row has 2 of 3 cards.
  for (auto [event, possible] :
       {std::pair{"{'RemainCount': 0, 'ExchangeCount': 0, 'HavedCount': 3, 'TotalCount': 3}", true},
        {"{'RemainCount': 0, 'ExchangeCount': 1, 'HavedCount': 3, 'TotalCount': 3}", false},
        {"{'RemainCount': -1, 'ExchangeCount': 1, 'HavedCount': 2, 'TotalCount': 3}", false}})
    EXPECT_EQ(CanExchangeCollection(Read(event)), possible) << event;

  // A negative times sets no limit. An empty list for cardNum counts as having no cards.
  for (auto [event, possible] :
       {std::pair{"{'times': -3, 'Condition': [{'CardId': 1, 'Num': 2}], 'cardNum': {'1': 2}}", true},
        {"{'times': 0, 'Condition': [{'CardId': 1, 'Num': 2}], 'cardNum': {'1': 2}}", false},
        {"{'times': 1, 'Condition': [{'CardId': 1, 'Num': 2}], 'cardNum': {'1': 1}}", false},
        {"{'times': 1, 'Condition': [{'CardId': 1, 'Num': 2}], 'cardNum': []}", false}})
    EXPECT_EQ(CanExchangeContracts(Read(event)), possible) << event;

  struct Case {
    int times, neededSkill, activity, washes;
    bool possible;
    int shown;
  };
  // A shown value of -1 stands for no washes at all: the card belongs to another activity, or no
  // exchanges are left. A wrong skill or too few washes still shows the count. Card 8 with its 9
  // washes must be passed over.
  for (const Case& it : {Case{1, 0, 1, 2, true, 2},
                         {-1, 115, 1, 3, true, 3},
                         {1, 0, 1, 1, false, 1},
                         {1, 116, 1, 2, false, 2},
                         {1, 0, 2, 2, false, -1},
                         {0, 0, 1, 2, false, -1}}) {
    const SkillOffer offer =
        SkillOfferOf(Read(fmt::format("[{{'CardId': 7, 'SkillNew': {}, 'WashTime': 2}}]", it.neededSkill)),
                     Read(fmt::format("{{'ActivityId': 1, 'times': {}, 'UserCardInfo': [{{'ActivityId': {}, "
                                      "'CardId': 7, 'SkillNew': 115, "
                                      "'WashTime': {}}}, {{'ActivityId': 1, 'CardId': 8, 'WashTime': 9}}]}}",
                                      it.times, it.activity, it.washes)));
    EXPECT_EQ(offer.possible, it.possible);
    EXPECT_EQ(offer.washes.value_or(-1), it.shown);
  }
}

TEST_F(ActivityRules, NotEveryLanguageHasAWordForUnlimited) {
  EXPECT_EQ(TimesLeft(3, false), "Exchanges left: 3");
  for (auto [language, end] : {std::pair{"fr", "-1"}, {"en", "unlimited"}}) {
    GameClient::Instance().m_strLanguage = language;  // the texts stay English
    EXPECT_TRUE(TimesLeft(-1, true).ends_with(end)) << language;
  }
}

TEST_F(ActivityRules, TheNextPlayerSeesNothingOfThem) {
  UserActivity::Instance().init(false);
  // Loading takes several steps, so the test waits for the skill exchange. The notes must be on
  // first, or the checks after the session's end would pass with nothing to clear.
  ASSERT_TRUE(StepUntil([] { return static_cast<bool>(UserActivity::Instance().m_exchangeSkill); }));
  EXPECT_TRUE(UserActivity::Instance().hasNote() && UserActivity::Instance().payNote());
  Session::End();
  EXPECT_FALSE(UserActivity::Instance().hasNote() || UserActivity::Instance().payNote());
  EXPECT_FALSE(UserActivity::Instance().m_levelWelfare);
}

}  // namespace
