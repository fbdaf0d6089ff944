#pragma once

#include <map>

#include "features/mazes/MazePieces.h"

class MazeShow;

// The board in the window of a maze: it shows one floor, uncovers what the player's piece comes near, and
// walks the piece to the cell that was tapped. Fights and stairs are its window's business.
class Maze : public Component {
 public:
  using Position = MazeFloor::Position;

  void Init(MazeShow& window, const Json& data, bool up);  // up: the player comes from below
  void OnClick(Position pos);
  void OnLAxisMove(Vec2 delta);  // one step in the direction of a console's stick

  Position current() const { return m_posCurrent; }
  bool moving() const { return m_bMoving; }  // or fighting on its way
  const MazeFloor& floor() const { return floor_; }

  void Frame() override;
  CALLS(Maze, OnLAxisMove)

  FIELD(Grid, m_pobjBricks);
  FIELD(Object, m_pobjWallHorzs, m_pobjWallVerts);  // between neighbours in a row, and in a column
  FIELD(Object, m_pobjItems);

 protected:
  virtual std::string_view heroPrefab() const;

 private:
  void BuildCells(bool allSeen);
  void BuildWalls(bool allSeen);
  void CreateItem(Position pos);
  void RemoveView(Position pos);
  void Enter(Position pos);
  Task<> Move(MazeFloor::Path path);
  void TakeWon(Position pos);
  Vec3 GetPosition(Position pos) const;

  Ref<MazeShow> ParentWindow;  // empty until the first floor is built
  MazeFloor floor_;
  Position m_posCurrent;
  bool m_bMoving = false;
  Ref<MazeItem> m_pobjPlayer;
  std::array<Ref<Object>, MazeFloor::kCells> m_szBricks, m_szobjItems;  // tiles; covers and items
  std::map<std::pair<Position, Position>, Ref<MazeWall>> walls_;        // by the cells that they part
};
