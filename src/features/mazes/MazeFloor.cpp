/*
 * Reads one floor from the server's map and works out where the player starts, what has to be
 * fought and which way is shortest. The constructor fills the cells and walls, GetPass reads a
 * wall from either side, and FindPath is an A* search over the passes that GetPass allows. The
 * search steps only on uncovered cells, so the board has to call Uncover before a cell can be a
 * goal.
 */
#include "features/mazes/MazeFloor.h"

#include <algorithm>
#include <cstdlib>
#include <set>
#include <tuple>

namespace {

using Position = MazeFloor::Position;

// A cell that the search has reached in g steps; f adds what is left at the least.
struct Node {
  Position pos;
  int f = 0, g = 0;
};

// The most promising first, and of equals the one that has come furthest.
struct PositionComparer {
  // The position comes last to keep nodes with equal f and g apart; without it the set would take
  // the second for a duplicate and drop it.
  bool operator()(const Node& a, const Node& b) const {
    return std::tuple(a.f, -a.g, a.pos) < std::tuple(b.f, -b.g, b.pos);
  }
};

}  // namespace

int MazeFloor::Position::Distance(Position other) const {
  return std::abs(x - other.x) + std::abs(y - other.y);
}

MazeFloor::MazeFloor(const Json& map) : finished(map["IsFinish"] == true) {
  for (int index = 0; index < kCells; ++index) {
    const auto [x, y] = Position::Of(index);
    const std::int64_t code = map["Items"][index].integer();
    const bool known = (code >= 1 && code <= 5) || code == 100;
    cells_[index] = known ? static_cast<MazeCell>(code) : MazeCell::Empty;
    // Right-hand walls are listed row by row, seven to a row, and lower walls column by column,
    // three to a column: the cell (2,1) reads WallRows[9] and WallCols[7]. The last column and the
    // last row have no such wall.
    wallRight_[index] = x < kColumns - 1 && map["WallRows"][x + y * (kColumns - 1)] == 1;
    wallBelow_[index] = y < kRows - 1 && map["WallCols"][x * (kRows - 1) + y] == 1;
  }
  // The first and the last cell become braziers whatever the map says, and FindPath does not step
  // on those.
  cells_.front() = cells_.back() = MazeCell::Brazier;
}

bool MazeFloor::MustFight(Position pos) const {
  const MazeCell cell = At(pos);
  return cell == MazeCell::Treasure || cell == MazeCell::Monster || (cell == MazeCell::UpStairs && !finished);
}

bool MazeFloor::GetPass(Position from, Position to) const {
  if (!IsValid(from) || !IsValid(to) || from.Distance(to) != 1) return false;
  // A wall is kept with its left or upper cell, which is the smaller position. Both directions
  // thus read the same flag: (3,1) to (2,1) looks at wallRight_ of (2,1).
  return !(from.y == to.y ? wallRight_ : wallBelow_)[std::min(from, to).index()];
}

Position MazeFloor::Start(bool fromBelow) const {
  const MazeCell stairs = fromBelow ? MazeCell::DownStairs : MazeCell::UpStairs;
  for (int index = kCells - 1; index >= 0; --index) {
    if (cells_[index] == stairs) return Position::Of(index);
  }
  const auto empty = std::ranges::find(cells_, MazeCell::Empty);
  return Position::Of(empty == cells_.end() ? 1 : static_cast<int>(empty - cells_.begin()));
}

std::optional<MazeFloor::Path> MazeFloor::FindPath(Position from, Position dest) const {
  if (!IsValid(from) || !IsValid(dest)) return std::nullopt;
  const auto walkable = [&](Position pos) {
    return !Covered(pos) && At(pos) != MazeCell::Brazier && (At(pos) == MazeCell::Empty || pos == dest);
  };
  std::array<std::optional<Node>, kCells> best;
  std::array<Position, kCells> prev;
  best[from.index()] = Node{from, from.Distance(dest), 0};
  std::set<Node, PositionComparer> open{*best[from.index()]};

  while (!open.empty()) {
    const Node here = open.extract(open.begin()).value();
    if (here.pos == dest) {
      Path path;
      // The way is followed back from its end, so each cell is put in front of the others. The
      // start is left out, and a search for the start itself gives an empty path.
      for (Position pos = dest; pos != from; pos = prev[pos.index()]) path.insert(path.begin(), pos);
      return path;
    }
    for (const Position to : here.pos.neighbours()) {
      if (!GetPass(here.pos, to) || !walkable(to)) continue;
      std::optional<Node>& known = best[to.index()];
      const int steps = here.g + 1;
      if (known && known->g <= steps) continue;
      // The old node has to leave the set before its values change, because the set finds it by f
      // and g.
      if (known) open.erase(*known);
      known = Node{to, steps + to.Distance(dest), steps};
      prev[to.index()] = here.pos;
      open.insert(*known);
    }
  }
  return std::nullopt;
}
