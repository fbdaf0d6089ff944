/*
 * Feeds the album a player's items and a list of all items, and checks which it finds by id and by
 * type. A static table with creation stamps is loaded first, because it decides together with the
 * server's clock which owned items still count.
 */
#include "data/player/AlbumData.h"

#include "data/player/UserData.h"
#include "data/static/PropDataBase.h"
#include "data/static/TableTest.h"

namespace {

TEST_F(TableTest, OwnedItemsExpire) {
  server.SetAnswer("prop.php?do=GetAllProp",
                   R"({"data": {"Props": [{"PropId": 1, "Type": 4, "Creat_time": "0000-00-00 00:00:00"},
                                          {"PropId": 2, "Type": 4, "Creat_time": "2029-12-31 23:59:59"},
                                          {"PropId": 3, "Type": 4, "Creat_time": "2030-01-01 00:00:01"},
                                          {"PropId": 4, "Type": 5, "Creat_time": ""}]}})");
  ASSERT_TRUE(Refresh(PropDataBase::Instance()));
  // Now lies between the stamps of items 2 and 3, so 2 is gone and 3 remains; the zero and empty
  // stamps of 1 and 4 set no end.
  UserData::SetNow({.year = 2030});  // whatever the device's wall shows
  AlbumData& album = AlbumData::Instance();
  album.ResetUserPropData(Json::Parse(
      R"({"data": {"Props": [{"PropId": "1", "Type": "4", "Cnt": "5"}, {"PropId": "1", "Type": "4", "Cnt": "6"},
                             {"PropId": "2", "Type": "4", "Cnt": "1"}, {"PropId": "3", "Type": "4", "Cnt": "1"},
                             {"PropId": "4", "Type": "5", "Cnt": "1"}, {"PropId": "9", "Type": "5", "Cnt": "1"}]}})"));
  album.ResetUserPropData({});  // an answer that never came
  // Of the two entries for item 1 the first counts.
  EXPECT_EQ(album.FindPropDataByIdInUser("1")["Cnt"].text(), "5");
  EXPECT_FALSE(album.FindPropDataByIdInUser("2"));
  // Item 9 is owned but missing from the static table, so no type lists it.
  const AlbumData::Types types{{4, {"1", "3"}}, {5, {"4"}}, {AlbumData::kForATime, {"3"}}};
  EXPECT_EQ(album.GetUserPropType(), types);

  album.ResetAllPropData(
      Json::Parse(R"({"data": {"Props": [{"PropId": "7", "Type": "12", "Name": "Relic"}]}})"));
  EXPECT_EQ(album.FindPropDataByIdInAll("7")["Name"].text(), "Relic");
  EXPECT_EQ(*album.FindPropsByType(12), AlbumData::Ids{"7"});
  EXPECT_FALSE(album.FindPropsByType(4));
}

}  // namespace
