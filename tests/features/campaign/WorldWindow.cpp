/*
 * Walks through the two forms of the campaign's world: the land that is dragged sideways, with a
 * point for each mode, and the pages of maps opened by EnterWorld with "adventure". Touches are
 * made at world positions taken from the objects, so a point has to be dragged into sight before
 * it can be tapped. Profile and map data are changed before the world is entered, because the
 * windows read them when they open.
 */
#include "CampaignTour.h"
#include "core/GameClient.h"
#include "data/player/OpenEvents.h"
#include "features/campaign/world/MapSelectorUI.h"
#include "features/campaign/world/MapSpecialPoint.h"
#include "platform/drawing/Screen.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"

namespace {

TEST_F(CampaignTour, AWorldMapOpensTheMapThatIsTouched) {
  Preferences::SetText("SelectMapID", "1");
  EnterWorld("adventure");
  Shoot("campaign-world");
  EXPECT_TRUE(Seen("map1/MonsterIn") && Seen("map4/cloud"));
  EXPECT_FALSE(Seen("map3/cloud") || Seen("leftArrow") || Seen("rightArrow"));
  // Locked maps neither light up nor open anything, so the selector stays on top for the next
  // round. Map 2 has to come last because it leads away.
  for (const auto& [name, lit] : {std::pair{"map3", false}, {"map4", false}, {"map2", true}}) {
    ExpectTop("MapSelectorUI");
    Input::Press(Seen(name)->ToWorld({}).xy());
    // The press takes effect in the next step, and the highlight must be checked before the
    // release.
    Step();
    EXPECT_EQ(Point(name).m_pictureCopy->object().shown(), lit) << name;
    Input::Release();
    Settle();
  }
  ExpectTop("MapUI");
  EXPECT_EQ(Board().SelectMapID(), "2");
}

// Maps without stages, up to the one of that number.
void AddMaps(Json maps, int last) {
  // The client keeps its own number of maps, which has to match the longer list.
  GameClient::Instance().m_n32MapStageNum = last;
  // The sample game has maps 1 to 3, so the added ones begin at 4. They follow map 3 and stay
  // locked with it.
  for (int id = 4; id <= last; ++id)
    maps.push(Json::Object({{"MapStageId", std::to_string(id)},
                            {"Rank", id - 1},
                            {"Prev", "3"},
                            {"MapStageDetails", Json::Array()}}));
}

TEST_F(CampaignTour, AWorldMapOpensWhereTheStoryGoesOn) {
  Change("mapstage.php?do=GetMapStageALL", [](Json maps) {
    AddMaps(maps, 17);
    // Index 15 is map 16. Following map 1 makes it open, so the selector begins on the second page
    // instead of the first.
    maps[15].set("Prev", "1");
  });
  EnterWorld("adventure");
  EXPECT_TRUE(Seen("map16"));
}

TEST_F(CampaignTour, FifteenMapsFillAPageAndBeginTheNext) {
  Change("mapstage.php?do=GetMapStageALL", [](Json maps) { AddMaps(maps, 15); });
  EnterWorld("adventure");
  Tap("rightArrow");
  Settle();
  // There is no map 16 in the data, yet its cloud begins the second page once 15 maps have filled
  // the first.
  EXPECT_TRUE(Seen("map16/cloud") && Seen("leftArrow"));
  EXPECT_FALSE(Seen("map1") || Seen("rightArrow"));

  auto& world = *UISystem::FindWindow<MapSelectorUI>();
  // Map 31 lies beyond the pages, so the call must leave the page as it is. Map 3 turns back to
  // the first page and is unlocked there.
  world.playUnlockAnimationByMapId("31");
  EXPECT_TRUE(Seen("map16"));
  world.playUnlockAnimationByMapId("3");
  Read("3. Windward Hills");
}

TEST_F(CampaignTour, AWorldMapClosesWhenTheProgressDoesNotCome) {
  EnterHub();
  FailNext("mapstagehard.php?do=GetMapHardState");
  Tap("outCity");
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
}

// The window's own request is held back while a second one for the same progress is refused. The
// window must ignore that refusal and go on loading until its own answer is released.
TEST_F(CampaignTour, MapsWaitForTheirOwnLookAtTheProgress) {
  constexpr const char* kProgress = "mapstage.php?do=GetUserMapStages";
  EnterHub();
  for (const char* window : {"GUI/MapStage/MapSelectorUI", "GUI/MapStage/MapUI"}) {
    server.Next(sample::Fault::Late, kProgress);
    UISystem::CreateWindow(window);
    StepFor(0.2);
    FailNext(kProgress);
    UserData::RequestUserStage();  // the client's own
    StepFor(0.2);
    EXPECT_TRUE(UISystem::inLoading());
    server.Release();
    ExpectTop(window);
    Settle();
    Back();
  }
}

TEST_F(CampaignTour, TheLandIsDraggedFromEndToEnd) {
  // A low level, no boss and missing season entries close the four modes that are checked below.
  Change("user.php?do=GetUserinfo", [](Json profile) {
    profile.set("Level", 29);
    profile.set("Boss", 0);
    for (const char* mode : {"SeasonDlcInfo", "SeasonIsOpen"}) profile["actStatus"].erase(mode);
  });
  EnterWorld();
  // A closed mode is drawn grey and answers a tap with its reason in a box.
  const auto told = [](std::string_view point, std::string_view text) {
    EXPECT_TRUE(Seen(point)->Get<MapSpecialPoint>()->m_picture->grey) << point;
    Tap(point);
    Read(text);
    Back();
  };
  // Gives the place on screen of a point of the land, so that its ends can be compared with the
  // screen's edges.
  const auto endOfLand = [](float x) { return Seen("mapView")->ToWorld({x, 0}).x; };
  const Rect land = UISystem::FindWindow<OutCityUI>()->mapView->land;
  told("menghuilizhan", "No ship is leaving");

  // Pulls much further than the land reaches. After three seconds its left end must be back at the
  // left edge, half a screen from the middle.
  Drag(Seen("map1")->ToWorld({}).xy(), {900, 0});
  StepFor(3);
  ExpectTop("OutCityUI");
  EXPECT_NEAR(endOfLand(land.left), -Screen::size().x / 2, 2);
  told("moshenruqin", "not open yet");
  told("dixiacheng", "too low");

  Drag({500, 0}, {-1000, 0}, 3);
  Drag({500, 0}, {-400, 0}, 3);
  StepFor(3);
  Shoot("campaign-out-city-east");
  told("seasonMap", "The season is over.");
  for (int i = 0; i < 2; ++i) Drag({500, 0}, {-1000, 0});
  StepFor(3);
  EXPECT_NEAR(endOfLand(land.right), Screen::size().x / 2, 2);
}

TEST_F(CampaignTour, TheLandReachesTheEdgeOfALongScreen) {
  Screen::Resize(1600, 720);
  EnterWorld();
  for (int i = 0; i < 2; ++i) Drag({-450, -140}, {900, 0});
  StepFor(3);
  const float end = UISystem::FindWindow<OutCityUI>()->mapView->land->left;
  // Half the width of a screen that is 640 units high: 320 * 1600 / 720 is about 711.
  EXPECT_NEAR(Seen("mapView")->ToWorld({end, 0}).x, -711, 2);
}

TEST_F(CampaignTour, EveryModeAlongTheCoastOpensItsWindow) {
  Change("user.php?do=GetUserinfo", [](Json profile) {
    for (const char* mode : {"NewBossOpen", "SeasonIsOpen"}) profile["actStatus"].set(mode, "1");
  });
  EnterWorld();
  Drag({-450, -140}, {900, 0}, 1);
  // The points are listed in the order in which they come into sight. The drag at the end of each
  // round moves the land on, so a new entry has to stand at its place along the coast.
  for (auto [point, window] : {std::pair{"moshenruqin", "BossWar"},
                               {"dixiacheng", "DungeonMain"},
                               {"menghuilizhan", "DreamWarDLC"},
                               {"shenmizhita", "MysticMazeUI"},
                               {"moshenshilian", "DevilTrialsInterface"},
                               {"mijingtansuo", "RuinExplorers"},
                               {"xingchenyuanzheng", "StarExpeditionInterface"},
                               {"wuxianmogong", "UIEndlessPalace"},
                               {"ranshaozhengtu", "JourneyInterface"},
                               {"moshensinue", "DevilTrialsInterface"},
                               {"seasonMap", "DreamWarDLC"}}) {
    SCOPED_TRACE(point);
    StepFor(2);
    Tap(point);
    ExpectTop(window);
    Settle();
    // Up to three presses on Back, since a window that begins with a panel needs one for the panel
    // and another for itself.
    for (int i = 0; i < 3 && UISystem::HasWindow(window); ++i) {  // some begin with a panel
      Back();
      Settle();
    }
    ExpectTop("OutCityUI");
    Drag({200, -140}, {-130, 0}, 1);
  }
}

TEST_F(CampaignTour, AnOpenSeasonLeadsToItsMap) {
  EnterWorld();
  Drag({500, 0}, {-1000, 0}, 3);
  StepFor(3);
  Tap("seasonMap");
  Tap("seasonGroup/enter");
  Read("Season of Lanterns");
}

TEST_F(CampaignTour, TheExpeditionOfASeasonClosesTheOrdinaryOne) {
  EnterHub();
  EXPECT_TRUE(campaign::IsOpen(campaign::ActivityType::xingchenyuanzheng));
  OpenEvents::Instance().OpenSaijiYuanZheng = true;
  EXPECT_FALSE(campaign::IsOpen(campaign::ActivityType::xingchenyuanzheng));
}

TEST_F(CampaignTour, OneEditionHidesNamesAtTheScreensEdge) {
  EnterWorld();
  EXPECT_TRUE(Seen("moshenruqin/NameBg"));
  GameClient::Instance().m_strGameName = "MIRVANE-IPHONE-CHS-INTL";
  // The name is changed while the window is open, so one step is needed for the point to react.
  Step();
  EXPECT_FALSE(Seen("moshenruqin/NameBg"));
  EXPECT_TRUE(Seen("map3/NameBg")) << "though it is locked";
}

// From an aspect of 2 on, nothing changes any more. At 1.9 the values lie nine tenths of the way
// from those of the first case to those at 2: 623 - 0.9 * 147 = 490.7 and 3700 - 0.9 * 240 = 3484.
TEST(CampaignOutCity, IsAnchoredByTheScreensShape) {
  const struct {
    float aspect, x;
    int width;
  } cases[] = {{4 / 3.f, 623, 3700}, {1.9f, 490.7f, 3484}, {2, 476, 3460}, {2.4f, 476, 3460}};
  for (const auto& [aspect, x, width] : cases) {
    EXPECT_NEAR(OutCityUI::AnchoringFor(aspect).x, x, 0.01);
    EXPECT_EQ(OutCityUI::AnchoringFor(aspect).xizeX, width);
  }
}

}  // namespace
