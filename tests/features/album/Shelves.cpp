/*
 * Checks how items are sorted onto warehouse and relic shelves and how the card catalogue filters
 * and orders cards. Tables are loaded from sample answers first, because the shelves and the
 * catalogue look things up in them. Results are flattened to short texts, so one comparison covers
 * grouping, order and what was left out.
 */
#include "features/album/Shelves.h"

#include "data/player/AlbumData.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/TableTest.h"
#include "features/album/CardCatalogue.h"

namespace {

class AlbumRules : public TableTest {};

// Writes a shelf as its key and the ids on it, such as "[200: 5]". A shelf without items still
// shows its key.
std::string Told(const std::vector<album::Shelf>& shelves) {
  std::string told;
  for (const auto& [key, items] : shelves) {
    told += fmt::format("[{}:", key);
    for (const Json& item : items) told += " " + item["PropId"].text();
    told += "]";
  }
  return told;
}

TEST_F(AlbumRules, ItemsStandOnTheirShelves) {
  const char* catalogue = R"({"data": {"Props": [
      {"PropId": "15", "Type": 9, "Creat_time": "soon"}, {"PropId": "9002", "Type": 9}, {"PropId": "300", "Type": 9},
      {"PropId": "9001", "Type": 9}, {"PropId": "1", "Type": 4}, {"PropId": "2", "Type": 99},
      {"PropId": "3", "Type": 5, "Creat_time": "2999-01-01 00:00:00"}, {"PropId": "4", "Type": 100},
      {"PropId": "5", "Type": 200}, {"PropId": "6", "Type": 200}, {"PropId": "7", "Type": 12, "Round": "2"},
      {"PropId": "8", "Type": 12, "Round": "1"}, {"PropId": "9", "Type": 12, "Round": "2"}]}})";
  server.SetAnswer("prop.php?do=GetAllProp", catalogue);
  ASSERT_TRUE(Refresh(PropDataBase::Instance()));
  AlbumData& data = AlbumData::Instance();
  data.ResetAllPropData(Json::Parse(catalogue));
  // Parsed a second time so that the counts go into the owned items and not into the catalogue.
  // Item 6 is owned zero times and must not appear.
  const Json owned = Json::Parse(catalogue);
  for (Json item : owned["data"]["Props"]) item.set("Cnt", item["PropId"].text() == "6" ? "0" : "1");
  data.ResetUserPropData(owned);

  // A date that cannot be read is no limit, and keeps nothing after it from being listed.
  EXPECT_EQ(Told(album::WarehouseShelves(data)), "[100000: 3][200: 5][100: 4][9: 9001 9002 300 15][5: 3]");
  EXPECT_EQ(Told(album::RelicShelves(data)), "[2: 7 9][1: 8]");

  // The owned items are not reset, yet they vanish from the shelves once the catalogue no longer
  // has them. The 100000 shelf stays even when empty.
  data.ResetAllPropData(Json::Parse(R"({"data": {"Props": [{"PropId": "1", "Type": 4}]}})"));
  EXPECT_EQ(Told(album::WarehouseShelves(data)), "[100000:]");
  EXPECT_EQ(Told(album::RelicShelves(data)), "");
}

TEST_F(AlbumRules, CardsAreListedByRaceStarAndId) {
  server.SetAnswer("card.php?do=GetAllCard", R"({"data": {"Cards": [
      {"defaults": {"SeasonCard": "0", "Race": "1", "Color": 1}},
      {"CardId": "9", "Race": "2"}, {"CardId": "10", "SeasonCard": "0,2"}, {"CardId": "2"}, {"CardId": "1", "Color": 5},
      {"CardId": "3", "Color": 6}, {"CardId": "4", "Race": "97"}, {"CardId": "10001"}, {"CardId": "5", "Color": 0},
      {"CardId": "6", "SeasonCard": "12"}]}})");
  ASSERT_TRUE(Refresh(CardDataBase::Instance()));
  const CardCatalogue catalogue(Json::Parse(R"(["10", "9", "777"])"));
  // Ids are compared as numbers, so 2 comes before 10, and a plus marks an owned card. Card 3 with
  // colour 6 is hidden until its race is chosen. Seasons are matched as whole entries: 2 finds
  // "0,2" but not "12", and -1 leaves out card 10, which has a season. The owned 777 is not in the
  // table and is not listed.
  const std::pair<decks::CardFilter, std::string_view> cases[] = {
      {{.season = 0}, "2 10+ 1 9+ "},
      {{.race = UICardRace::KingdomRace, .season = 0}, "2 10+ 1 3 "},
      {{.star = UIStar::OneStar, .season = 0}, "2 10+ 9+ "},
      {{.star = UIStar::FiveStar, .race = UICardRace::ForestRace}, ""},
      {{.season = -1}, "2 1 9+ "},
      {{.season = 2}, "10+ "},
  };
  for (const auto& [filter, expected] : cases) {
    std::string listed;
    for (const auto& [card, owned] : catalogue.List(filter)) listed += card->CardId() + (owned ? "+ " : " ");
    EXPECT_EQ(listed, expected);
  }
}

}  // namespace
