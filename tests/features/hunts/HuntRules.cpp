/*
 * Checks the plain rules behind the hunts and the explorers' missions, without opening a window or
 * asking a server. Inputs and expected results stand in tables that a loop walks, so a new case is
 * one more row. The rows sit on both sides of a border, such as 20 and 21 or 300 and 301, because
 * that is where a changed comparison shows. Where a rule may give no answer, value_or turns the
 * gap into "none" or -1.
 */
#include "features/hunts/HuntRules.h"

#include <gtest/gtest.h>

#include "features/hunts/explorers/ExplorersRules.h"

namespace {

using namespace hunts;
using namespace explorers;

// With 100 as the full value, 50 stays plain, 49 down to 21 carry ffff00, and 20 and below carry
// ff0000. A full value of 0 must still give a plain text, 5/0. A grade has a name from 1 up to and
// including the highest one; 0, 12 of 11 and 6 of 5 have none.
TEST(HuntRules, ColourWoundsAndGrades) {
  for (auto [current, full, text] : {std::tuple{50, 100, "50/100"},
                                     {49, 100, "[ffff00]49[-]/100"},
                                     {21, 100, "[ffff00]21[-]/100"},
                                     {20, 100, "[ff0000]20[-]/100"},
                                     {0, 100, "[ff0000]0[-]/100"},
                                     {5, 0, "5/0"}})
    EXPECT_EQ(HpText(current, full), text);
  for (auto [grade, highest, text] : {std::tuple{1, 11, "[ffffd0]Imp"},
                                      {4, 11, "[ff00ff]Imp"},
                                      {11, 11, "[fff000]Imp"},
                                      {12, 11, "none"},
                                      {0, 11, "none"},
                                      {6, 5, "none"}})
    EXPECT_EQ(GradedName("Imp", grade, highest).value_or("none"), text);
}

// The first row meets both conditions, Status 2 and a FleeTime of 0, and must come out as Killed;
// the same time with Status 1 means Fled.
TEST(HuntRules, AKillCountsBeforeAFlight) {
  for (auto [quarry, state] : {std::pair{R"({"Status": "2", "FleeTime": 0})", FleeState::Killed},
                               {R"({"Status": "1", "FleeTime": 0})", FleeState::Fled},
                               {R"({"Status": "0", "FleeTime": "1"})", FleeState::Fleeing}})
    EXPECT_EQ(FleeStateOf(Json::Parse(quarry)), state) << quarry;
}

// Steps are rounded up: 61 seconds in steps of 60 begin a second one and cost 2 x 5 = 10, while
// exactly 60 cost 5. A step of 0 or less yields no price at all, not a price of 0.
TEST(HuntRules, EveryStepThatHasBegunIsPaid) {
  for (auto [seconds, step, price] :
       {std::tuple{61, 60, 10}, {60, 60, 5}, {0, 60, 0}, {61, 0, -1}, {61, -3, -1}})
    EXPECT_EQ(CoolDownPrice(seconds, Json::Object({{"time", step}, {"cash", "5"}})).value_or(-1), price);
}

// With 3 passed, mission 4 is open even while unwon, but mission 5 only if its award is already
// won. Without an award record nothing can be chosen, not even mission 1.
TEST(HuntRules, MissionsOpenOneAfterAnother) {
  const MissionAward unwon{.firstStatus = true}, won{};
  EXPECT_EQ(StateOf(3, 3), ExplorersState::FINISHED);
  EXPECT_EQ(StateOf(4, 3), ExplorersState::UNLOCK);
  EXPECT_EQ(StateOf(5, 3), ExplorersState::LOCK);
  for (auto [present, passed, selected] : {std::tuple{0, 0, 1}, {2, 4, 2}, {0, 6, 6}})
    EXPECT_EQ(MissionToSelect(present, passed), selected);
  for (auto [mission, passed, award, can] : {std::tuple{4, 3, &unwon, true},
                                             {5, 3, &unwon, false},
                                             {5, 3, &won, true},
                                             {7, 7, &unwon, false},
                                             {1, 3, nullptr, false}})
    EXPECT_EQ(CanChoose(mission, passed, award), can) << mission << " after " << passed;
  for (auto [passed, part] : {std::pair{0, 0.f}, {3, 0.6f}, {6, 1.f}})
    EXPECT_FLOAT_EQ(Progress(passed), part);
}

// A limit has to be exceeded, not just reached: 300 earned against 300 still sets the middle flag,
// and 301 clears it.
TEST(HuntRules, OffersOpenAboveTheirLimit) {
  for (auto [offer, earned, state] : {std::tuple{R"({"times": -1})", 1, OfferState{true, false, false}},
                                      {R"({"times": "0"})", 999, {false, false, true}},
                                      {R"({"times": 2, "limit": 300})", 300, {false, true, false}},
                                      {R"({"times": 2, "limit": 300})", 301, {true, false, true}},
                                      {R"({"times": 2})", 0, {false, false, true}}})
    EXPECT_EQ(StateOfOffer(Json::Parse(offer), earned), state) << offer << earned;
}

TEST(HuntRules, SkillTextsLinkToNoCardThatIsNotThere) {
  EXPECT_EQ(Describe("Calls ExtraCard.", "").html, "Calls .");
  EXPECT_TRUE(Describe("Calls ExtraCard.", "").isLong);
  EXPECT_FALSE(Describe("Hits.", "").isLong);
  EXPECT_EQ(Describe("Hits.", "Hard.").html,
            R"(Hits.<p/><p align="center"><font size="18" color="#aaaaaa">Hard.</font></p>)");
  // Length counts characters, not bytes: these six take 18 bytes in UTF-8 and stay whole, while
  // the seven letters of Scratch are cut to six and dots.
  EXPECT_EQ(ShortSkillName("一二三四五六"), "一二三四五六");
  EXPECT_EQ(ShortSkillName("Scratch"), "Scratc...");
}

}  // namespace
