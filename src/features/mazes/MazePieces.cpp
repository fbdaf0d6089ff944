/*
 * Gives the pieces of the board their pictures, swords and depths, and glides a piece to its next
 * cell. A tile remembers its position and hands it to the stored callback when tapped, so Init
 * must have run before a tap.
 */
#include "features/mazes/MazePieces.h"

#include "platform/motion/Tween.h"
#include "platform/system/Time.h"

namespace {
constexpr double kStepSeconds = 0.18;
}

void MazeItem::Init(MazeCell type, bool bFinished, bool bLeft) {
  switch (type) {
    case MazeCell::Empty:
      return;
    case MazeCell::Treasure:
      return Wear("treasure_close", true);
    case MazeCell::Monster:
      return Wear("chess_piece_4", true);
    case MazeCell::DownStairs:
      // The two kinds of stairs turn in opposite ways: at the left edge the up stairs are mirrored
      // and the down stairs are not.
      return Wear("downstairs", false, !bLeft);
    case MazeCell::UpStairs:
      return Wear("upstairs", !bFinished, bLeft);
    case MazeCell::Brazier:
      return Wear("brazier", false);
  }
}

void MazeItem::InitAsPlayer() {
  player_ = true;
  Wear("chess_piece_1", false);
}

void MazeItem::Wear(std::string_view picture, bool guarded, bool mirrored) {
  m_pobjSprite->path = fmt::format("Imgs/Maze/{}", picture);
  m_pobjSprite->object().SetRotation({0, mirrored ? 180.f : 0, 0});
  m_pobjSwords->Show(guarded);
}

void MazeItem::SetDepth(int y) {
  // Within a row the item lies lowest, then the swords, then the player: in row 2 they get 11, 12
  // and 13. InitAsPlayer has to run first for the player to get the upper place.
  m_pobjSprite->depth = y * kMazeRowDepth + (player_ ? 3 : 1);
  m_pobjSwords->depth = y * kMazeRowDepth + 2;
}

Task<> MazeItem::StepTo(Vec3 position) {
  co_await Tween::Position(this, position, kStepSeconds).ease(Ease::InOutSine);
  co_await NextFrame();
}

void MazeBrick::Init(MazeFloor::Position pos, Callback<MazeFloor::Position> tapped) {
  m_objPosition = pos;
  tapped_ = std::move(tapped);
  object().SetName(fmt::format("brick_{}{}", pos.y, pos.x));
  m_pobjSprite->path = fmt::format("Imgs/Maze/floor_{}", Random::Whole(1, 8));
}
