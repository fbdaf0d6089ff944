/*
 * Checks the rules of a maze floor without opening a window: the shortest way between two cells,
 * the reading of a malformed map, and the order in which a floor's fights are listed. Most checks
 * run through tables whose rows hold a map and the expected outcome as a short string, so a
 * failure shows the whole route or order at once. Map() lays out 32 empty cells without walls, and
 * a row states only what differs.
 */
#include <gtest/gtest.h>

#include "features/mazes/AutoMazeResult.h"
#include "features/mazes/MazeFloor.h"

namespace {

using Position = MazeFloor::Position;

// Empty but for these cells; walls by their places in the server's lists.
Json Map(std::vector<std::pair<Position, int>> cells, std::vector<int> rows = {},
         std::vector<int> columns = {}) {
  const auto list = [](int length, int value) {
    Json made = Json::Array();
    while (length-- > 0) made.push(value);
    return made;
  };
  Json map = Json::Object(
      {{"IsFinish", false}, {"Items", list(32, 1)}, {"WallRows", list(28, 0)}, {"WallCols", list(24, 0)}});
  // Cell codes are written as strings into a list of numbers, so the floor has to read both forms.
  for (const auto& [pos, code] : cells) map["Items"].set(pos.index(), std::to_string(code));
  for (const int wall : rows) map["WallRows"].set(wall, 1);
  for (const int wall : columns) map["WallCols"].set(wall, 1);
  return map;
}

TEST(MazeFloor, FindsTheShortestWay) {
  // The expected ways fix the choice among equally short ones: of the four-step ways from 10 to
  // 32, only the one that goes down first passes. An empty string is a path without steps, "none"
  // is no path. Column walls are numbered three to each x, so 2 * 3 + 1 stands between 21 and 22.
  const struct {
    const char* what;
    Json map;
    Position from, to;
    const char* way;
    Position covered = {-1, -1};
  } cases[] = {
      {"down first", Map({}), {1, 0}, {3, 2}, "11 12 22 32 "},
      {"left first", Map({}), {3, 2}, {1, 0}, "22 12 11 10 "},
      {"straight", Map({}), {1, 1}, {4, 1}, "21 31 41 "},
      {"to itself", Map({{{1, 1}, 5}}), {1, 1}, {1, 1}, ""},
      {"around a monster", Map({{{2, 0}, 3}}), {1, 0}, {3, 0}, "11 21 31 30 "},
      {"to a monster", Map({{{2, 0}, 3}}), {1, 0}, {2, 0}, "20 "},
      {"around a wall in a row", Map({}, {1}), {1, 0}, {3, 0}, "11 21 20 30 "},
      {"around a wall in a column", Map({}, {}, {2 * 3 + 1}), {2, 1}, {2, 2}, "11 12 22 "},
      {"around the dark", Map({}), {1, 0}, {3, 0}, "11 21 31 30 ", {2, 0}},
      {"into the dark", Map({}), {1, 0}, {2, 0}, "none", {2, 0}},
      {"past stairs, a treasure and a brazier", Map({{{2, 0}, 4}, {{1, 1}, 2}}), {1, 0}, {0, 1}, "none"},
      {"to a corner", Map({{{7, 3}, 2}}), {6, 3}, {7, 3}, "none"},
      {"off the board", Map({}), {7, 0}, {8, 0}, "none"},
  };
  for (const auto& c : cases) {
    MazeFloor floor(c.map);
    // The default {-1, -1} equals no cell, so such rows uncover the whole board.
    for (int index = 0; index < MazeFloor::kCells; ++index) {
      if (Position::Of(index) != c.covered) floor.Uncover(Position::Of(index));
    }
    const auto path = floor.FindPath(c.from, c.to);
    std::string way = path ? "" : "none";
    for (const Position step : path.value_or(MazeFloor::Path())) way += fmt::format("{}{} ", step.x, step.y);
    EXPECT_EQ(way, c.way) << c.what;
  }
}

TEST(MazeFloor, TakesWhatFitsOfAStrangeMap) {
  const MazeFloor floor(
      Json::Parse(R"({"IsFinish": 1, "WallRows": [0, "1", true, 1], "Items": [4, 3, 77, 5, 5]})"));
  EXPECT_FALSE(floor.finished);
  // Only the number 1 is a wall: the string at index 1 and the true at index 2 let the piece pass,
  // index 3 does not.
  EXPECT_TRUE(floor.GetPass({1, 0}, {2, 0}));
  EXPECT_TRUE(floor.GetPass({2, 0}, {3, 0}));
  EXPECT_FALSE(floor.GetPass({4, 0}, {3, 0}));
  EXPECT_EQ(floor.Start(false).index(), 4);
  EXPECT_EQ(floor.Start(true).index(), 2);  // the only down stairs lie under a brazier
}

TEST(AutoMaze, ListsTheEnemiesOfAFloor) {
  // On an unfinished floor a leading code 5 is listed after the others, but one between two
  // enemies keeps its place. On a finished floor it is left out, as is the unknown code 100.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"IsFinish": false, "Items": [1, 5, "2", 4, 3]})", "2 4 1 "},
      {R"({"IsFinish": false, "Items": [3, 5, 2]})", "0 1 2 "},
      {R"({"IsFinish": true, "Items": [5, 100, 2]})", "2 "},
      {R"({"IsFinish": true, "Items": [4, 5]})", ""},
  };
  for (const auto& [map, cells] : cases) {
    std::string order;
    for (const maze::Enemy& enemy : maze::EnemiesOf(Json::Parse(map), "2", 1))
      order += fmt::format("{} ", enemy.index);
    EXPECT_EQ(order, cells) << map;
  }
}

}  // namespace
