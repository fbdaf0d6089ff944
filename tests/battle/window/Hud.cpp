/*
 * Checks the small parts around the battlefield one at a time, without a battle. Rules such as the
 * locks and the row offset are called as plain functions; the widgets are created from their
 * layouts by Make, given values, and read after a measured stretch of time. The times are chosen
 * to fall just before and just after a change, so altering a duration in a widget means working
 * them out again here.
 */
#include "battle/window/BuffStatistics.h"
#include "battle/window/ChatBox.h"
#include "battle/window/ControlRules.h"
#include "battle/window/RoundIndicator.h"
#include "battle/window/SpellCastLimit.h"
#include "battle/window/WaitingBar.h"
#include "data/player/UserStages.h"
#include "data/static/TableTest.h"

namespace {

using BattleHud = TableTest;

template <class T>
T& Make(std::string_view path) {
  // Creates the layout below the UI camera and follows what GetBelow finds without a check, so the
  // layout must contain a T.
  return *Layout::Load(path)->Create(UISystem::uiCamera()).GetBelow<T>();
}

TEST_F(BattleHud, BeginnersHaveLocks) {
  auto locks = [](const char* cleared) {
    const UserStages stages(Json::Parse(cleared));
    return battle::LocksFor(stages);
  };
  // A stage counts only once it has been finished: being listed with 0 opens nothing. Stage 2
  // opens the second lock alone, stage 5 opens both, even when stage 2 is not listed.
  EXPECT_EQ(locks(R"([{"MapStageDetailId": "2", "FinishedStage": 0}])"), battle::Locks(true, true));
  EXPECT_EQ(locks(R"([{"MapStageDetailId": "2", "FinishedStage": 1}])"), battle::Locks(true, false));
  EXPECT_EQ(locks(R"([{"MapStageDetailId": "5", "FinishedStage": 1}])"), battle::Locks(false, false));
}

TEST_F(BattleHud, TheRowsMoveByPagesThatOverlap) {
  struct Case {
    int cell;
    float width, offset;
  };
  // At a width of 840 a page moves on by four cells: cell 4 is still seen at offset 0, and cell 5
  // brings -400, which puts cell 4 at the front. That cell is thus on both pages. At 2000 the step
  // is five cells, one less than the six that are seen. Where one cell or none fits, the offset
  // stays 0 instead of being divided by an empty step.
  for (auto [cell, width, offset] : {
           Case{4, 840, 0}, Case{5, 840, -400}, Case{8, 840, -400}, Case{9, 840, -800}, Case{5, 2000, 0},
           Case{6, 2000, -500},               // no more than six are seen
           Case{7, 440, 0}, Case{7, 300, 0},  // one cell fits, or none
       }) {
    EXPECT_EQ(battle::RowsOffsetFor(cell, 100, width), offset) << cell << " in " << width;
  }
}

TEST_F(BattleHud, TheSunGoesToWhoeverIsToMove) {
  auto& indicator = Make<RoundIndicator>("GUI/Battle/Hud/Round");
  const float below = indicator.m_pobjSpriteSun->position().y;
  indicator.Switch(false, 2);
  // The way takes between 0.25 and 0.35 seconds and is no straight line: halfway the sun stands
  // off the middle axis.
  StepFor(0.25);
  EXPECT_GT(std::abs(indicator.m_pobjSpriteSun->position().x), 1);  // on its way
  StepFor(0.1);
  EXPECT_NEAR(indicator.m_pobjSpriteSun->position().y, -below, 0.01);
  EXPECT_NEAR(indicator.m_pobjSpriteMoon->position().y, below, 0.01);
  indicator.Switch(true, 3);
  StepFor(0.35);
  EXPECT_NEAR(indicator.m_pobjSpriteSun->position().y, below, 0.01);
  EXPECT_EQ(*indicator.m_pobjLabelRound->text, "3");
}

TEST_F(BattleHud, TheConsoleAnnouncesARoundWithAFilm) {
  auto& indicator = Make<RoundIndicator>("GUI/Battle/Hud/Round");
  Texture& film = Object::Create("film", &indicator.object()).Add<Texture>();
  // An eighth by an eighth gives a sheet of 64 pictures, eight in a row.
  film.window = Rect{0, 0, 0.125f, 0.125f};
  film.Hide();
  indicator.m_noticeAnim = &film;
  bool over = false;
  indicator.ShowNoticeInConsole("opp", 5, {Forever, [&] { over = true; }});
  // Eleven pictures of 0.02 seconds after a start of 0.2: picture 11 lies in row 1 counted from 0,
  // and 1 - 0.125 = 0.875. All 64 would be through at about 1.48 seconds, before the look at 1.62,
  // where the film is hidden but the callback is still to come.
  StepFor(0.2 + 0.02 * 11);
  EXPECT_EQ(*indicator.m_pobjLabelRound->text, "5");
  EXPECT_TRUE(film.object().shown());
  EXPECT_FLOAT_EQ(film.window->bottom, 0.875f);  // the second row
  StepFor(1.2);
  EXPECT_FALSE(film.object().shown() || over);
  StepFor(0.5);
  EXPECT_TRUE(over);
}

TEST_F(BattleHud, ArcsShowTheCastsThatAreLeft) {
  auto& limit = Make<SpellCastLimit>("GUI/Battle/Hud/Round");
  struct Case {
    int used, allowed;
    const char* text;
    float fill;
  };
  // A full arc is a fill of 0.2, so 3 of 5 left give 0.6 * 0.2 = 0.12. The text may go below zero,
  // the arc stops at 0, and nothing allowed must not lead to a division by zero.
  for (auto [used, allowed, text, fill] :
       {Case{2, 5, "3/5", 0.12f}, Case{7, 5, "-2/5", 0}, Case{0, 0, "0/0", 0}}) {
    limit.SetSelf(used, allowed);
    EXPECT_EQ(*limit.labelSelfCurrent->text + *limit.labelSelfTotal->text, text);
    EXPECT_FLOAT_EQ(limit.spriteSelf->fill, fill);
  }
  EXPECT_TRUE(limit.labelSelfTotal->object().shownInTree());
  EXPECT_FALSE(limit.labelOppoTotal->object().shownInTree());
}

TEST_F(BattleHud, WaitingAndSpeakingKeepTheirPaceInAFastBattle) {
  Time::SetScale(32);
  auto& bar = Make<WaitingBar>("GUI/Battle/Hud/Waiting");
  auto& bubble = Make<ChatBox>("GUI/Battle/Side/ChatBox");
  bubble.Add("one");
  bubble.Add("two");
  // 75 frames are 1.25 seconds: the bar is full after one and has gone back by 0.25, in spite of
  // the scale of 32. Each line in the bubble stays for five seconds, so the looks at frames 295
  // and 595 come just before a change and the one at 610 just after.
  for (int frame = 0; frame < 75; ++frame) StepFor(1 / 60.0);
  EXPECT_NEAR(bar.value(), 0.75, 0.03);  // there, and a quarter back
  for (int frame = 75; frame < 295; ++frame) StepFor(1 / 60.0);
  EXPECT_EQ(*bubble.m_pobjText->html, "one");
  for (int frame = 295; frame < 595; ++frame) StepFor(1 / 60.0);
  EXPECT_EQ(*bubble.m_pobjText->html, "two");
  EXPECT_TRUE(bubble.object().shown());
  for (int frame = 595; frame < 610; ++frame) StepFor(1 / 60.0);
  EXPECT_FALSE(bubble.object().shown());
}

TEST_F(BattleHud, TheBuffCounterGrowsByColumnsAndStartsAnew) {
  auto& counter = Make<BuffStatistics>("GUI/Battle/Side/BuffStatistics");
  const Vec2 column = counter.spriteBackground->size();
  // The second round gives the same buffs again, as on rejoining a battle; the grid must be filled
  // anew, not added to.
  for (int rejoined = 0; rejoined < 2; ++rejoined) counter.Init({11, 12, 13, 14});
  EXPECT_EQ(counter.grid->object().childCount(), 4u);
  EXPECT_EQ(counter.spriteBackground->size().x, 2 * column.x);
  counter.Set(13, 7);
  // A buff that Init did not name is ignored and gets no entry.
  counter.Set(99, 1);
  EXPECT_EQ(*counter.object().Descendant("buff_stat_13")->Get<BuffStat>()->labelStackCount->text, "7");
  EXPECT_FALSE(counter.Has(99));
  counter.Init({11, 12, 13, 14, 15, 16, 17, 18, 19, 20});
  // Ten buffs need more columns than there is room for, so the whole counter is scaled down; its
  // size on the screen is the background times that scale.
  const Vec2 plate = counter.spriteBackground->size() * counter.object().scale().x;
  EXPECT_TRUE(plate.x <= 2 * column.x && plate.y <= column.y + 0.01f) << "it leaves the screen";
  counter.Init({});
  EXPECT_FALSE(counter.object().shown());
}

}  // namespace
