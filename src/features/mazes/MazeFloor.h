#pragma once

#include <array>
#include <compare>
#include <optional>
#include <vector>

#include "platform/values/Json.h"

// What lies in a cell, by the server's codes.
enum class MazeCell { Empty = 1, Treasure = 2, Monster = 3, DownStairs = 4, UpStairs = 5, Brazier = 100 };

// One floor of a maze without its picture: cells, the walls between them, what is still covered, and the ways
// that can be walked.
class MazeFloor {
 public:
  static constexpr int kColumns = 8, kRows = 4, kCells = kColumns * kRows;

  // Columns count from the left, rows from the top.
  struct Position {
    int x = 0, y = 0;
    static Position Of(int index) { return {index % kColumns, index / kColumns}; }
    int index() const { return x + y * kColumns; }  // as the server names a cell
    int Distance(Position other) const;
    std::array<Position, 4> neighbours() const { return {{{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}}}; }
    friend auto operator<=>(const Position&, const Position&) = default;
  };
  using Path = std::vector<Position>;  // the first step first

  MazeFloor() : MazeFloor(Json()) {}
  explicit MazeFloor(const Json& map);  // all covered; what the map does not tell is empty floor

  static bool IsValid(Position pos) { return pos.x >= 0 && pos.x < kColumns && pos.y >= 0 && pos.y < kRows; }
  MazeCell At(Position pos) const { return cells_.at(pos.index()); }
  void Clear(Position pos) { cells_.at(pos.index()) = MazeCell::Empty; }
  bool Covered(Position pos) const { return !uncovered_.at(pos.index()); }
  void Uncover(Position pos) { uncovered_.at(pos.index()) = true; }
  bool MustFight(Position pos) const;              // before stepping there
  bool GetPass(Position from, Position to) const;  // neighbours without a wall between them

  // On the stairs by which the player comes; where there are none, on the first empty cell.
  Position Start(bool fromBelow) const;
  // A shortest way over uncovered, empty cells. Only its last one may hold something.
  std::optional<Path> FindPath(Position from, Position dest) const;

  bool finished = false;  // the guard of the up stairs is beaten

 private:
  std::array<MazeCell, kCells> cells_;
  std::array<bool, kCells> uncovered_{}, wallRight_{}, wallBelow_{};
};
