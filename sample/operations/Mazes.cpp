/*
 * Runs the mazes of the maps and a tower that opens for a limited time once the mazes are cleared.
 * Their state is built by All on first use and reached through Named, which refuses unknown mazes
 * and a closed tower. Floors are Json handles: a fight is checked in FightInMaze, and after it
 * Spoils changes the cells of the very floor that the next query shows. Finishing a floor opens
 * the next, and finishing the last clears the maze. ShowMysticMaze does more than show: it opens
 * and closes the tower and resets the mazes.
 */
#include <algorithm>
#include <map>

#include "sample/Now.h"
#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// The values must keep the order of the signs ".TMDU" in NewFloor, which turns a sign's position
// there into a cell.
enum Cell { kEmpty = 1, kTreasure, kMonster, kDown, kUp };
constexpr int kResetCash = 50, kClearCash = 20, kTimeCash = 30, kTowerSeconds = 1800;
constexpr const char* kTower = "100";

// Down and up stairs, treasures and monsters. Every other floor is this one turned around.
constexpr std::string_view kPlan[] = {
    ". D . .|. . . .",  //
    "    -     - -  ",  //
    ". .|T . . M . .",  //
    "  -   - -      ",  //
    ". . . .|. .|. U",  //
    "-     -     -  ",  //
    "T . .|. . . . .",
};

// The plan holds 8 by 4 cells at even places, with the walls between them at odd ones. Turning
// reads it from the opposite corner, so the stairs up, item 23 of the plain floor, become item 8.
Json NewFloor(bool turned) {
  const auto at = [&](int x, int y) { return turned ? kPlan[6 - y][14 - x] : kPlan[y][x]; };
  Json items = Json::Array(), rows = Json::Array(), columns = Json::Array();
  // Row by row: item 1 is read at x = 2, y = 0, a "D", whose position 3 gives 1 + 3 = kDown.
  for (int i = 0; i < 32; ++i) items.push(kEmpty + std::string_view(".TMDU").find(at(i % 8 * 2, i / 8 * 2)));
  // Seven walls between the eight cells of each row; the first one set is number 3, at x = 7 of
  // the top row.
  for (int i = 0; i < 28; ++i) rows.push(at(i % 7 * 2 + 1, i / 7 * 2) == '|' ? 1 : 0);
  // These run down each column in turn, three to a column: the first dash, under the third cell of
  // the top row, is number 2 * 3 + 0 = 6.
  for (int i = 0; i < 24; ++i) columns.push(at(i / 3 * 2, i % 3 * 2 + 1) == '-' ? 1 : 0);
  return Json::Object({{"IsFinish", false}, {"WallRows", rows}, {"WallCols", columns}, {"Items", items}});
}

int Count(const Json& floor, Cell cell) {
  int count = 0;
  for (const Json item : floor["Items"]) count += item.integer() == cell;
  return count;
}

struct Labyrinth {
  std::string name;
  std::vector<Json> floors;
  // Reset leaves both alone, so a new start neither brings back the free reset nor loses the count
  // of treasures.
  int freeResets = 1, luck = 0;
  bool bought = false;  // the automatic run
  auto kept() { return std::tie(name, floors, luck, bought); }

  void Reset() {
    for (std::size_t i = 0; i < floors.size(); ++i) floors[i] = NewFloor(i % 2 == 1);
    bought = false;
  }
  // Needs at least one floor; All makes no maze without one.
  bool Cleared() const { return floors.back()["IsFinish"].flag(); }
  // The last floor is left out of the count, so the result stays within the maze: of three floors,
  // one finished gives 2, and all finished give 3.
  std::int64_t Reached() const {
    return std::count_if(floors.begin(), floors.end() - 1,
                         [](const Json& f) { return f["IsFinish"].flag(); }) +
           1;
  }
  // Layers count from 1. The floor returned shares its contents with the maze, so changes to it
  // last.
  Json Floor(const std::string& layer) const {
    const std::int64_t number = Json(layer).integer();
    if (number < 1 || number > Reached()) throw Refusal("A guard still holds the stairs to that floor.");
    return floors[static_cast<std::size_t>(number - 1)];
  }
};

struct Mazes {
  std::map<std::string, Labyrinth> byMap;
  std::int64_t towerCloses = 0;  // 0 while it is closed
  int timePurchases = 2;
  auto kept() { return std::tie(byMap, towerCloses); }
};

// The seasoned player has passed the maze of the third map already.
Mazes& All(Game& game) {
  Mazes& mazes = game.State<Mazes>();
  if (!mazes.byMap.empty()) return mazes;
  mazes.byMap[kTower] = {"The Mystic Tower", std::vector<Json>(2)};
  for (const Json map : game.Data("mapstage.php?do=GetMapStageALL")) {
    const Json stage = Find(map["MapStageDetails"], "Type", "3");
    const auto floors = static_cast<std::size_t>(map["MazeCount"].integer());
    if (stage && floors > 0)
      mazes.byMap[map["MapStageId"].text()] = {stage["Name"].text(), std::vector<Json>(floors)};
  }
  const bool seasoned = !game.Data("ledger")["newcomer"].flag();
  // Until Reset builds them the floors are empty values, and Reset replaces them whole, so the
  // marks have to be set after it.
  for (auto& [map, maze] : mazes.byMap) {
    maze.Reset();
    for (Json floor : maze.floors) floor.set("IsFinish", map == "3" && seasoned);
  }
  return mazes;
}

Labyrinth& Named(Game& game, const std::string& map) {
  Mazes& mazes = All(game);
  // The check has to come before the indexing below, which would otherwise add a maze without
  // floors under that name. A closed tower has the closing time 0, which has long passed.
  if (!mazes.byMap.contains(map)) throw Refusal("There is no such maze.");
  if (map == kTower && Now() >= mazes.towerCloses) throw Refusal("The tower is closed.");
  return mazes.byMap[map];
}

void TellFloor(Call& call, const std::string& map) {
  const Labyrinth& maze = Named(call.game, map);
  // The totals come from a new floor; turning moves the cells but does not change their number.
  const Json floor = maze.Floor(call["Layer"]), fresh = NewFloor(false);
  call.answer.set("data", Json::Object({{"TotalLayer", maze.floors.size()},
                                        {"BoxNum", Count(fresh, kTreasure)},
                                        {"RemainBoxNum", Count(floor, kTreasure)},
                                        {"MonsterNum", Count(fresh, kMonster)},
                                        {"RemainMonsterNum", Count(floor, kMonster)},
                                        {"RandomNow5", maze.luck},
                                        {"RandomMax5", 5},
                                        {"Map", floor}}));
}

// Every fifth treasure holds a card.
Json Spoils(Game& game, Labyrinth& maze, Json floor, std::int64_t index, bool won) {
  // Read before the cell is emptied, since the rest depends on what was there.
  const std::int64_t cell = floor["Items"][index].integer();
  Json result = Reward(game, !won ? 0 : cell == kTreasure ? 400 : 150, won ? 40 : 5);
  result.set("User", game.player().profile().clone());
  result.set("Clear", Json::Object({{"IsClear", 0}, {"Coins", 0}, {"CardId", 0}}));
  result["Award"].set("CardId", 0);
  if (!won) return result;

  // The stairs stay in place and the floor counts as finished, which lets Reached admit the next
  // one. Treasures and monsters are replaced by an empty cell, so they cannot be fought twice.
  if (cell == kUp) floor.set("IsFinish", true);
  if (cell == kUp) Did(game, "MazeFloor");
  if (cell != kUp) floor["Items"].set(index, kEmpty + 0);
  // Only a treasure moves the count, from 0 to 4 and back to 0 on the fifth, which gives the card;
  // the other four give a chip.
  if (cell == kTreasure && (maze.luck = (maze.luck + 1) % 5) == 0) {
    GiveCard(game, "12");
    result["Award"].set("CardId", 12);
  } else if (cell == kTreasure) {
    GiveChips(game, "40", 1);
    result.set("CardChip", Json::Array({Json::Object({{"ChipId", "40"}, {"Num", 1}})}));
  } else if (cell == kUp && maze.Cleared()) {
    GiveBonus(game, "Coins_3000,Card_23");
    result.set("Clear", Json::Object({{"IsClear", 1}, {"Coins", 3000}, {"CardId", 23}}));
  }
  return result;
}

void FightInMaze(Call& call) {
  Labyrinth& maze = Named(call.game, call["MapStageId"]);
  const Json floor = maze.Floor(call["Layer"]);
  const std::int64_t index = Json(call["ItemIndex"]).integer(), cell = floor["Items"][index].integer();
  // Stairs can be fought for only until the floor is finished, so the bonus for clearing a maze
  // comes once between resets.
  if (cell != kTreasure && cell != kMonster && (cell != kUp || floor["IsFinish"].flag()))
    throw Refusal("Nobody is there.");
  call.player.Pay("Energy", 2);
  const char* name = cell == kUp ? "Stair Warden" : cell == kMonster ? "Cellar Imp" : "Hungry Chest";
  // The opponent's figure rises with the floor: 5 + 2 = 7 on the second. The closing step refers
  // to the maze itself, so its entry in byMap must outlast the fight.
  Fight(call, {.defender = Rival(call.game, name, 5 + static_cast<int>(Json(call["Layer"]).integer())),
               .end =
                   [&maze, floor, index](Call& last, const Verdict& verdict) {
                     return Spoils(last.game, maze, floor, index, verdict.won);
                   },
               .scene = "B"});
}

Json TimeOffer(const Mazes& mazes) {
  return Json::Object(
      {{"restTime", mazes.timePurchases}, {"cash", std::to_string(kTimeCash)}, {"addTime", kTowerSeconds}});
}

// Maps that the sample game lacks count as cleared. When the tower's time is over, or its top is reached, all
// mazes begin anew.
void ShowMysticMaze(Call& call) {
  call.acts = false;
  Mazes& mazes = All(call.game);
  // Resetting has to come before the check below, where mazes that are still cleared would open
  // the tower again at once.
  if (mazes.towerCloses != 0 && (Now() >= mazes.towerCloses || mazes.byMap[kTower].Cleared())) {
    for (auto& [map, maze] : mazes.byMap) maze.Reset();
    mazes.towerCloses = 0;
  }
  Json cleared = Json::Object();
  bool all = true;
  for (const char* map : {"2", "3", "4", "5", "6", "7", "8"}) {
    // While the tower is open every map is shown as done, even one whose maze has been reset
    // meanwhile.
    const bool done = mazes.towerCloses != 0 || !mazes.byMap.contains(map) || mazes.byMap[map].Cleared();
    cleared.set(map, done ? 1 : 0);
    all = all && done;
  }
  if (all && mazes.towerCloses == 0) mazes.towerCloses = Now() + kTowerSeconds;
  Json data = TimeOffer(mazes);
  data.set("subMazeInfo", cleared);
  data.set("expire", all ? mazes.towerCloses - Now() : 0);
  data.set("layer", mazes.byMap[kTower].Reached());
  call.answer.set("data", data);
}

const Operations kMazes{
    {"maze.php?do=Show",
     [](Call& call) {
       call.acts = false;
       const Labyrinth& maze = Named(call.game, call["MapStageId"]);
       call.answer.set("data", Json::Object({{"Name", maze.name},
                                             {"Layer", maze.Reached()},
                                             {"Clear", maze.Cleared() ? 1 : 0},
                                             {"FreeReset", maze.freeResets},
                                             {"ResetCash", kResetCash},
                                             {"ClearStatus", maze.bought ? 1 : 0},
                                             {"ClearCash", kClearCash}}));
     }},
    {"maze.php?do=Reset",
     [](Call& call) {
       Labyrinth& maze = Named(call.game, call["MapStageId"]);
       // Paid before the maze is touched, so a player who cannot pay keeps it as it is.
       if (maze.freeResets == 0) call.player.Pay("Cash", kResetCash);
       maze.freeResets = 0;
       maze.Reset();
     }},
    {"maze.php?do=BuyClear",
     [](Call& call) {
       Labyrinth& maze = Named(call.game, call["MapStageId"]);
       call.player.Pay("Cash", kClearCash);
       maze.bought = true;
     }},
    {"maze.php?do=Info", [](Call& call) { TellFloor(call, call["MapStageId"]); }},
    {"maze.php?do=MysticMazeInfo", [](Call& call) { TellFloor(call, kTower); }},
    {"maze.php?do=Battle", FightInMaze},
    {"maze.php?do=ManualBattle", FightOn},
    {"maze.php?do=ShowMysticMaze", ShowMysticMaze},
    {"maze.php?do=BuyTime",
     [](Call& call) {
       // Called for its refusal: a closed tower has no closing time that could be put off.
       Named(call.game, kTower);
       Mazes& mazes = All(call.game);
       if (mazes.timePurchases == 0) throw Refusal("There is no more time to be had.");
       call.player.Pay("Cash", kTimeCash);
       --mazes.timePurchases;
       // Added to the closing time and not to the present, so the time left is kept: with 600
       // seconds to go it becomes 2400.
       mazes.towerCloses += kTowerSeconds;
       call.answer.set("data", TimeOffer(mazes));
     }},
};

}  // namespace
}  // namespace sample
