/*
 * Checks how the server's list becomes a chain of maps with their stages and levels, and what is
 * left out on the way. Answer sets the list and refreshes the shared table, which the tests then
 * read through Maps(). Rank and Level decide the places, so some lists are out of order on
 * purpose. The last test adds the nightmare maps: the states held in UserData decide which form of
 * a map GetMapData returns.
 */
#include "data/static/MapDataBase.h"

#include "data/player/UserData.h"
#include "data/static/MapDataBaseHard.h"
#include "data/static/TableTest.h"

namespace {

const MapDataBase& Maps() {
  return MapDataBase::Instance();
}

class MapDataBaseTest : public TableTest {
 protected:
  void Answer(const std::string& maps) {
    server.SetAnswer("mapstage.php?do=GetMapStageALL", fmt::format(R"({{"data": {}}})", maps));
    EXPECT_TRUE(Refresh(MapDataBase::Instance()));
  }
  static std::string Ids() {
    std::string ids;
    for (const MapData* map : Maps().MapArray()) ids += map->ID() + " ";
    return ids;
  }
};

TEST_F(MapDataBaseTest, PutsStagesAndLevelsInTheirPlaces) {
  Answer(R"([{"MapStageId": 1, "Rank": 0, "EverydayReward": 5, "MapStageDetails": [
      {"MapStageDetailId": 12, "Rank": 1, "Type": 3, "Levels": null},
      {"MapStageDetailId": 11, "Rank": 0, "Type": 2, "Levels": [{"Level": 2, "FirstBonusWin": "x"}, {"Level": 1}]},
      {"MapStageDetailId": 13, "Rank": 2, "Type": 4, "Levels": [{"Level": 1, "BonusChip": "9"}]}]}])");
  const MapData& map = *Maps().GetMapData("1");
  EXPECT_EQ(map.StageCount(), 3);
  EXPECT_EQ(map.StarMax(), 3);
  // Type 2 marks the boss stage and Type 3 the maze, wherever their ranks put them.
  EXPECT_EQ(map.BossStage()->ID(), "11");
  EXPECT_EQ(map.MazeStage(), map.Get(1));
  EXPECT_EQ(map.LastStage(), Maps().GetStageData("13"));
  EXPECT_EQ(map.Get(3), nullptr);
  EXPECT_EQ(map.Get(-1), nullptr);
  EXPECT_FALSE(map.Get(1)->hasLevel());
  // Level 2 sits at place 1, one below its number, although it was sent first. Only it has a
  // FirstBonusWin.
  EXPECT_TRUE(map.Get(0)->GetLevel(1)->FirstBlood());
  EXPECT_FALSE(map.Get(0)->GetLevel(0)->FirstBlood());
  EXPECT_EQ(map.Get(0)->GetLevel(2), nullptr);
  // The map itself counts 3 stages, but the table leaves out the maze and counts 2.
  EXPECT_EQ(Maps().StageCount(), 2) << "a maze is no stage";

  const MapLevel& level = *map.LastStage()->GetLevel(0);
  EXPECT_EQ(level.BonusChip(), "0");
  // The same level reads "0" as an ordinary one and "9" when viewed through MapDataBaseHard.
  EXPECT_EQ(MapDataBaseHard::Level(level).BonusChip(), "9");
}

TEST_F(MapDataBaseTest, TheChainEndsWhereItShould) {
  // The client's number both goes out with the request as stageNum and cuts the chain, so the
  // fourth map is not shown.
  client.m_n32MapStageNum = 3;
  const std::string map = R"({{"MapStageId": {}, "Rank": {}, "MapStageDetails": []}})";
  auto list = [&](auto... maps) { return "[" + Text::Join(std::vector<std::string>{maps...}, ",") + "]"; };
  // The pattern is a string built at run time, which fmt accepts only through fmt::runtime.
  auto at = [&](int id, int rank) { return fmt::format(fmt::runtime(map), id, rank); };
  Answer(list(at(1, 0), at(2, 1), at(3, 2), at(4, 3)));
  EXPECT_EQ(Ids(), "1 2 3 ");
  EXPECT_EQ(server.Requests("mapstage.php?do=GetMapStageALL").back().fields["stageNum"], "3");
  // The order sent does not matter, but the map whose details are null ends the chain, so map 4 is
  // not listed either.
  Answer(list(at(2, 1), at(1, 0), std::string(R"({"MapStageId": 3, "MapStageDetails": null})"), at(4, 2)));
  EXPECT_EQ(Ids(), "1 2 ");

  // One entry is expected for each bad rank, 7 and -1.
  ExpectLogged("MapUI rank out of range");
  ExpectLogged("MapUI rank out of range");
  Answer(list(at(1, 0), at(2, 7), at(3, -1)));
  EXPECT_EQ(Ids(), "1 ");
  EXPECT_EQ(Maps().GetMapData("2"), nullptr);
  EXPECT_EQ(Maps().GetMapData("0"), nullptr);
}

TEST_F(MapDataBaseTest, WhatFitsNowhereIsLeftOut) {
  // Two details make the places 0 and 1. Rank 5 lies outside them, Level 0 works out as place 0 -
  // 1 = -1, and place 1 stays empty, which gives the third message.
  ExpectLogged("There is no place 5");
  ExpectLogged("There is no place -1");
  ExpectLogged("The map 1 has no stage 1");
  Answer(
      R"([{"MapStageId": 1, "MapStageDetails": [{"MapStageDetailId": 11, "Rank": 0, "Levels": [{"Level": 0}]},
                                                   {"MapStageDetailId": 12, "Rank": 5}]}])");
  const MapData& map = *Maps().GetMapData("1");
  EXPECT_EQ(map.Get(1), nullptr);
  EXPECT_EQ(map.LastStage(), nullptr);
  EXPECT_EQ(map.Get(0)->GetLevel(0), nullptr);
  EXPECT_EQ(Maps().GetStageData("12"), nullptr);
}

TEST_F(MapDataBaseTest, AFailedRefreshKeepsTheMaps) {
  server.Next(sample::Fault::Failure3, "mapstage.php?do=GetMapStageALL");
  EXPECT_FALSE(Refresh(MapDataBase::Instance()));
  CloseBox();
  // After a failure the count drops to 0, yet the old records can still be looked up.
  EXPECT_EQ(Maps().StageCount(), 0);
  EXPECT_NE(Maps().GetMapData("1"), nullptr);
}

TEST_F(MapDataBaseTest, AnUpgradedMapComesInItsNightmareForm) {
  const NightmareMap* nightmare = MapDataBaseHard::Instance().GetMapData("1");
  auto tell = [&](const char* states) {
    server.SetAnswer("mapstagehard.php?do=GetMapHardState", states);
    EXPECT_TRUE(Wait(UserData::RequestUserStage()));
  };
  tell(R"({"data": []})");
  EXPECT_NE(Maps().GetMapData("1"), nightmare);
  tell(R"({"data": [{"MapStageId": "1", "Status": "1"}]})");
  EXPECT_EQ(Maps().GetMapData("1"), nightmare);
  // Both checks ask the same object, as the line above proves. The result depends on the type it
  // is seen through: by way of the ordinary table RewardEasy gives the nightmare reward, by way of
  // NightmareMap it does not.
  EXPECT_EQ(Maps().GetMapData("1")->RewardEasy(), nightmare->Reward());
  EXPECT_NE(nightmare->RewardEasy(), nightmare->Reward());
  tell(R"({"data": []})");
  // The states would outlive this test and change which maps later ones get.
  UserData::Clear();

  EXPECT_EQ(NightmareMap(Json::Parse(R"({"OpenStatus": "2"})")).OpenStatus(), 2);
  EXPECT_EQ(MapDataBaseHard::Instance().GetMapData("99"), nullptr);
}

}  // namespace
