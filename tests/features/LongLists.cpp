/*
 * Feeds the client longer lists than usual, through canned server answers, a changed copy of its
 * data or a meddler that swells replies, and then looks whether what is shown can be touched. The
 * checks go through LongListTour, which asks the input areas what lies at an object's origin. Most
 * tests set the answer before EnterHub, open a window, let it settle and drag where the list is
 * wider or higher than its panel. Tests of scrolling compare what is reached, or where a list
 * stands, before and after.
 */
#include "Tour.h"
#include "features/battlepass/BattlePass.h"
#include "features/dungeon/DungeonMain.h"
#include "features/events/activities/exchanges/OfferPages.h"
#include "features/evilwave/events/EvilWaveSelectEvent.h"
#include "features/growth/selection/SelectCardWindow.h"
#include "features/growth/selection/SizerMenu.h"
#include "features/palace/scenes/PalaceLevel.h"
#include "features/seasons/Offers.h"
#include "features/seasons/chapters/DreamWarDLC.h"
#include "features/tutorial/tasks/NewbieTaskParts.h"
#include "platform/look/StandIn.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/CommonReward.h"

namespace {

// Servers may list more than the sample game does. All of it can be reached, and covers nothing.
class LongListTour : public Tour {
 protected:
  // An object counts as reached if the first area at its own origin is its own or belongs to
  // something inside it. An area of a neighbour or a cover in front makes this false, and so does
  // a spot with no area, as when the object is scrolled out of its panel.
  static bool Reached(const Object& object) {
    const auto areas = Input::AreasAt(object.ToWorld({}).xy());
    return !areas.empty() &&
           (&areas.front()->object() == &object || areas.front()->object().IsInside(object));
  }
  // Seen is asked first, so a name that is not on the screen fails the expectation and is not
  // dereferenced.
  static void ExpectReached(std::initializer_list<std::string_view> names, Line line = Line::current()) {
    for (const std::string_view name : names)
      EXPECT_TRUE(Seen(name) && Reached(*Seen(name))) << name << " in line " << line.line();
  }
  // All of them, of which there are so many.
  template <class T>
  static void ExpectAllReached(const Object& below, std::size_t count, Line line = Line::current()) {
    // The count matters as much as the loop: with no object found the loop would run zero times
    // and pass.
    const auto all = below.AllBelow<T>(true);
    EXPECT_EQ(all.size(), count) << "in line " << line.line();
    for (const T* each : all) EXPECT_TRUE(Reached(each->object())) << each->object().path();
  }
  // A member of an answer that the server would give, so many times.
  static std::string Times(int count, std::string_view item) {
    // Builds a JSON array by repeating one item: Times(2, "7") gives [7,7], and a count of 0 gives
    // []. The item must be valid JSON already, with its own quotes.
    std::vector<std::string> items(count, std::string(item));
    return fmt::format("[{}]", fmt::join(items, ","));
  }
};

TEST_F(LongListTour, SeasonsOfCards) {
  std::string names;
  // The comma goes before each name from the second on, so the fourteen names form a valid list
  // without a trailing comma.
  for (int i = 1; i <= 14; ++i) names += fmt::format("{}\"Tide {}\"", i > 1 ? "," : "", i);
  server.SetAnswer("card.php?do=GetSeasonNames", fmt::format(R"({{"data": [{}]}})", names));
  EnterHub();
  OpenWindow<SelectCardWindow>();
  Settle();
  Tap("m_seasonSizer");
  // The last of the fourteen names is tapped after this drag; the title then proves that the tap
  // met Tide 14 and not a neighbour.
  Drag({76, -100}, {0, 280});
  StepFor(1);
  Shoot("long-seasons");
  Tap("Tide 14");
  EXPECT_EQ(*UISystem::FindWindow<SelectCardWindow>()->m_seasonSizer->m_title->text, "Tide 14");
}

TEST_F(LongListTour, ChoicesOfTheWave) {
  EnterHub();
  auto& window = *OpenWindow<EvilWaveSelectEvent>();
  // Fills the same window again and collects its buttons afresh, since buttons of an earlier Init
  // need not outlive the next one.
  const auto show = [&](int choices) {
    window.Init(Json::Object(
        {{"stepInfo", Json::Object({{"StepPerson", "keeper"},
                                    {"choose", Json::Parse(Times(choices, "\"well_Wait_0_0_1\""))}})}}));
    StepFor(0.5);
    return window.ButtonsGrid->object().AllBelow<EvilWaveEventSelectButton>(true);
  };
  auto buttons = show(7);
  EXPECT_TRUE(Reached(buttons.front()->object()));
  Shoot("long-wave");
  // The first of the seven buttons is checked before these drags and the last one after them, so
  // both ends of the row are covered.
  for (int i = 0; i < 3; ++i) Drag({400, -140}, {-500, 0});
  StepFor(1);
  EXPECT_TRUE(Reached(buttons.back()->object()));
  // The row stands at its far end by now. Each new Init must bring the first button back into
  // reach, with as many choices as before and with fewer.
  for (const int choices : {7, 2}) EXPECT_TRUE(Reached(show(choices).front()->object())) << choices;
}

TEST_F(LongListTour, KeywordsOfAScene) {
  EnterHub();
  TapEvent(Common::FillByKey("hub_palace"));
  Read("Open all season");
  Tap("mBtn_Start");
  Tap("right");
  Read("Palace Guard");
  auto& home = *UISystem::FindWindow<UIEndlessPalace>();
  PalaceLevel& card = *home.object().GetBelow<PalaceLevel>();
  // The scene is a copy of the first entry, so whatever else a level needs is filled in and just
  // the keywords are exchanged.
  PalaceLevelData scene = *EndlessPalaceData::Instance().PalaceLevelDatas[0];
  scene.keyIds.clear();
  // Gives 1, 2, 3 three times over. Nine keywords are expected below, so repeated ids must not be
  // merged into one.
  for (int i = 0; i < 9; ++i) scene.keyIds.push_back(std::to_string(i % 3 + 1));
  card.Init(scene);
  StepFor(0.5);
  Shoot("long-palace");
  ExpectAllReached<Keyword3>(card.object(), 9);
  // Nine keywords must not spread over the skip button either.
  EXPECT_TRUE(Reached(*card.mSkipBtn));

  PalaceLevelInfo& panel = EndlessPalaceControl::ShowLevelInfo(home.object());
  panel.Init(scene);
  StepFor(0.5);
  Tap("relicTab");
  Shoot("long-scene");
  ExpectAllReached<Keyword3>(panel.mGirdLvKw->object(), 9);
  ExpectReached({"enter", "filter"});
}

TEST_F(LongListTour, MarksOfADeepDungeon) {
  // 160 layers give sixteen marks, one for ten layers. Layer 155 lies between 151 and 160, which
  // is the mark at index 15, and its picture has to differ from that of the finished ten before
  // it.
  server.SetAnswer("dungeon.php?do=GetUserDungeon",
                   R"({"data": {"MaxLayer": 160, "UserDungeon": {"CurrentLayer": "155"}}})");
  EnterHub();
  OpenWindow<DungeonMain>();
  Settle();
  Shoot("long-dungeon");
  const auto marks = UISystem::FindWindow<DungeonMain>()->m_gridFloors->object().AllBelow<Sprite>(true);
  // Stops the test here if the number is wrong, because the next lines index up to 15.
  ASSERT_EQ(marks.size(), 16u);
  EXPECT_EQ(*marks[14]->sprite, "002");
  EXPECT_EQ(*marks[15]->sprite, "003");
}

TEST_F(LongListTour, AwardsAndStagesOfThePass) {
  EnterHub();
  Tap("m_battlePassBtn");
  ExpectTop("BuyBattlePass");
  Back();
  ExpectTop("BattlePass");
  Settle();
  // The pass is changed in a copy and handed over whole by Replace, once all changes are made;
  // awards and bonus refer into that copy.
  auto pass = *battlepass::UserBattlePassData::Pass();
  auto& awards = pass.Quests.Daily.front().Awards;
  // The new places are filled with copies of the first award, so the daily quest must have at
  // least one.
  awards.resize(5, awards.front());
  auto& bonus = pass.GlobalAward;
  bonus.VipPurchased = 900'000;
  bonus.BpassLevelLimit = 1;
  bonus.AwardStages.resize(6, bonus.AwardStages.front());
  // Comes after the resize, which copies the first stage: the other way round all six stages would
  // carry five awards.
  bonus.AwardStages.front().Awards = awards;
  battlepass::UserBattlePassData::Instance().Replace(pass);

  Tap("tasksTab");
  Shoot("long-pass-tasks");
  const Object& task = *Seen("Task_10001");
  ExpectAllReached<CommonReward>(task, 5);
  ExpectReached({"Task_10001/claim"});
  Tap("serverTab");
  Shoot("long-pass-bonus");
  ExpectAllReached<CommonReward>(*Seen("Stage_0"), 5);
  ExpectReached({"Stage_0/claim"});
  // Stage_5 is the last of the six and is looked for after the row has been dragged.
  Drag({400, -50}, {-800, 0});
  StepFor(1);
  ExpectReached({"Stage_5/claim"});
}

// Gives each award of a task six times.
struct Generous : sample::Meddler {
  // No request meets a fault; the answers are merely altered in Change.
  std::optional<sample::Fault> FaultFor(const sample::Request&) override { return {}; }
  // Walks down through objects and arrays until it meets a TaskAward, to which it adds five clones
  // of the first entry: one award becomes six. It does not descend into the TaskAward itself.
  void Change(const sample::Request& request, Json answer) override {
    for (auto [name, value] : answer.members()) {
      if (name == "TaskAward")
        for (int i = 0; i < 5; ++i) value.push(value[0].clone());
      else
        Change(request, value);
    }
    if (answer.isArray())
      for (const Json item : answer) Change(request, item);
  }
};

TEST_F(LongListTour, AwardsOfATask) {
  Generous generous;
  server.SetMeddler(&generous);
  EnterHub();
  Tap("m_objOpenUpWasteland");
  Read("Stage 1");
  Shoot("long-novice");
  // The parent of the first rewards item holds the rows as its children. Each row must keep its
  // claim button in reach beside its awards.
  const Object& task = *UISystem::TopWindow()->object().GetBelow<NewbieTaskRewardsItem>()->object().parent();
  for (const Object* row : task.children()) {
    for (const auto* award : row->AllBelow<CommonReward>(true)) EXPECT_TRUE(Reached(award->object()));
    EXPECT_TRUE(Reached(*row->Descendant("claim")));
  }
  // The server holds a pointer to generous, which ends with this body while the server belongs to
  // the fixture.
  server.SetMeddler(nullptr);
}

TEST_F(LongListTour, SkillsOfAnOffer) {
  const std::string skill = R"({"CardId": "7", "SkillNew": "0", "WashTime": "2", "ExchangeSkill": "117"})";
  server.SetAnswer("collectCard.php?do=FindExchangeCard",
                   fmt::format(R"({{"data": [{{"ActivityId": "13", "Title": "Many lessons", "times": "1",
                       "Exchange": {{"7_0": {}}}}}]}})",
                               Times(7, skill)));
  EnterHub();
  Tap("m_pobjActivityButton");
  Tap("Exchanges");
  Tap("Many lessons");
  Settle();
  Shoot("long-skills");
  const auto& offer = *UISystem::TopWindow()->object().GetBelow<CollectionCardPrefab>();
  ExpectAllReached<SmallCardAward>(offer.m_exchange->object(), 7);
  EXPECT_TRUE(Reached(offer.m_btn->object()));
}

TEST_F(LongListTour, ChaptersThatNoTableNames) {
  // 2999 stands second among the two chapters of the answer, and the name expected for it ends in
  // 2.
  server.SetAnswer("seasonmapstagedlc.php?do=GetMapDefault",
                   R"({"data": {"Dlc": {"mapStatus": {"AllOver": "1",
      "mapDate": {"2001": {"Status": "1"}, "2999": {"Status": "1"}}}}}})");
  EnterHub();
  seasons::ShowChapters("2999", "1");
  ExpectTop("DreamWarDLC");
  Settle();
  Shoot("long-chapters");
  EXPECT_EQ(*UISystem::TopWindow()->object().GetBelow<DLCChapterGroup>()->m_name->text, "Voyage 2");
}

TEST_F(LongListTour, ChaptersStayWhereTheyAreWhileAMapIsOpen) {
  std::string maps;
  for (int id = 2001; id <= 2020; ++id)
    maps += fmt::format(R"({}"{}": {{"Status": "1"}})", id > 2001 ? "," : "", id);
  // These raw strings are joined and not formatted, so their braces stand single. The five at the
  // end close mapDate, mapStatus, Dlc, data and the answer.
  server.SetAnswer("seasonmapstagedlc.php?do=GetMapDefault",
                   R"({"data": {"Dlc": {"mapStatus": {"AllOver": "1", "mapDate": {)" + maps + "}}}}}");
  EnterHub();
  seasons::ShowChapters("2001", "1");
  ExpectTop("DreamWarDLC");
  Settle();
  const Object& list = UISystem::FindWindow<DreamWarDLC>()->m_objDraggablePanel->object();
  const float start = list.position().y;
  Drag({-390, -150}, {0, 150}, 0.5);
  // Gives the list time to come to rest, so that scrolled is its final place.
  StepFor(3);
  const float scrolled = list.position().y;
  // Without this a list that cannot be dragged at all would pass the comparison at the end.
  EXPECT_GT(scrolled, start + 50);
  OpenWindow<SelectCardWindow>();
  Settle();
  Back();
  Settle();
  EXPECT_NEAR(list.position().y, scrolled, 1);
}

// Worlds are worlds, also where no picture is kept for them.
TEST(StandIns, EveryStageOfTheExpeditionIsAWorld) {
  const Vec2 size = StandIn::Draw("UIAtlas/StarExpedition/map/guanka4")->size();
  EXPECT_EQ(size.x, size.y);
}

}  // namespace
