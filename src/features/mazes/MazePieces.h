#pragma once

#include <optional>

#include "features/mazes/MazeFloor.h"
#include "platform/widgets/Widgets.h"

// What stands on the board of a maze. Each row has five depths, so that lower rows cover the ones above.
inline constexpr int kMazeRowDepth = 5;

// What lies in a cell, or the player's piece.
class MazeItem : public Component {
 public:
  void Init(MazeCell type, bool bFinished, bool bLeft);  // bLeft: it stands at the board's left edge
  void InitAsPlayer();
  void SetDepth(int y);
  Task<> StepTo(Vec3 position);  // ends in the frame after its arrival
  CALLS(MazeItem)

  FIELD(Texture, m_pobjSprite);
  FIELD(Sprite, m_pobjSwords);  // a fight waits here

 private:
  void Wear(std::string_view picture, bool guarded, bool mirrored = false);
  bool player_ = false;
};

// A tile of the floor, which feels the taps.
class MazeBrick : public Component {
 public:
  void Init(MazeFloor::Position pos, Callback<MazeFloor::Position> tapped);
  void OnClick() { tapped_(m_objPosition); }
  CALLS(MazeBrick, OnClick)
  FIELD(Texture, m_pobjSprite);

 private:
  MazeFloor::Position m_objPosition;
  Callback<MazeFloor::Position> tapped_;
};

class MazeWall : public Component {
 public:
  void Show(bool show) { m_pobjSprite->Show(show); }
  CALLS(MazeWall, Show)
  FIELD(Texture, m_pobjSprite);
};
