/*
 * Builds one floor from tiles, covers, items and walls, and moves the player's piece over it. Init
 * reads the map and picks the starting cell, then builds the cells before the walls, since walls
 * and items take their places from the tiles. Enter uncovers what can be reached from the piece,
 * and that makes more cells walkable for the path search. Taps and stick steps both go through
 * OnClick to Move, which fights where it must, steps cell by cell, and tells the window when the
 * walk ends on stairs.
 */
#include "features/mazes/Maze.h"

#include <cmath>

#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "features/mazes/MazeShow.h"
#include "features/tutorial/Offers.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr std::string_view kChessPiece = "GUI/Maze/Prefabs/Item_chesspiece";

// A layout that cannot be loaded throws, so callers get a usable reference and need no test.
Object& Make(std::string_view path, Object& parent) {
  const auto layout = ResourceSystem::Load<Layout>(path);
  if (!layout) throw LayoutError(fmt::format("There is no layout at {}", path));
  return layout->Create(&parent);
}

std::string_view LayoutOf(MazeCell cell) {
  if (cell == MazeCell::Treasure) return "GUI/Maze/Prefabs/Item_icon";
  if (cell == MazeCell::DownStairs || cell == MazeCell::UpStairs) return "GUI/Maze/Prefabs/Item_stairs";
  return kChessPiece;
}

}  // namespace

std::string_view Maze::heroPrefab() const {
  return GameClient::Instance().ConsoleMode() ? "Console/GUI/HD_Maze/MazeHero_HD" : kChessPiece;
}

void Maze::Init(MazeShow& window, const Json& data, bool up) {
  ParentWindow = &window;
  floor_ = MazeFloor(data["Map"]);
  m_posCurrent = floor_.Start(up);
  // A floor is laid open at once, walls included, only when its guard is beaten and no treasure or
  // monster is left to find.
  const bool allSeen = floor_.finished && window.AllTreasureGot() && window.AllMobSlain();
  BuildCells(allSeen);
  BuildWalls(allSeen);
  // The piece is made once and kept for later floors; Enter then puts it on the new starting cell.
  if (!m_pobjPlayer) {
    m_pobjPlayer = Make(heroPrefab(), object()).Get<MazeItem>();
    m_pobjPlayer->object().SetName("MazePlayer");
    m_pobjPlayer->InitAsPlayer();
  }
  Enter(m_posCurrent);
}

void Maze::BuildCells(bool allSeen) {
  // Tiles are kept from floor to floor and only set up anew, while covers and items of the former
  // floor are removed. Items wait for a second pass, because their places are read from the tiles
  // after the grid has been arranged.
  for (int index = 0; index < MazeFloor::kCells; ++index) {
    const Position pos = Position::Of(index);
    RemoveView(pos);
    if (!m_szBricks[index]) m_szBricks[index] = &Make("GUI/Maze/Prefabs/Brick", m_pobjBricks->object());
    m_szBricks[index]->Get<MazeBrick>()->Init(pos, {this, &Maze::OnClick});
  }
  m_pobjBricks->Reposition();

  for (int index = 0; index < MazeFloor::kCells; ++index) {
    const Position pos = Position::Of(index);
    // The starting cell is opened here, since Enter uncovers only the neighbours of the cell it is
    // given.
    if (pos != m_posCurrent && !allSeen) {
      m_szobjItems[index] = &Make("GUI/Maze/Prefabs/Item_cover", *m_szBricks[index]);
      continue;
    }
    const bool leadsNowhere =
        (floor_.At(pos) == MazeCell::UpStairs && ParentWindow->Floor() == ParentWindow->FloorMax()) ||
        (floor_.At(pos) == MazeCell::DownStairs && ParentWindow->Floor() == 1);
    // Up stairs on the last floor and down stairs on floor 1 become empty floor. This has to come
    // before CreateItem, which then uncovers the cell without making a view.
    if (leadsNowhere) floor_.Clear(pos);
    CreateItem(pos);
  }
}

void Maze::BuildWalls(bool allSeen) {
  for (const auto& [cells, wall] : std::exchange(walls_, {})) wall->object().DestroyNow();
  for (int index = 0; index < MazeFloor::kCells; ++index) {
    const Position pos = Position::Of(index);
    // Looking only right and down meets each pair of neighbours once and puts the smaller position
    // first in the key: (2,1) is paired with (3,1) and (2,2), but not with (1,1) or (2,0).
    for (const Position next : {Position{pos.x + 1, pos.y}, Position{pos.x, pos.y + 1}}) {
      if (!MazeFloor::IsValid(next) || floor_.GetPass(pos, next)) continue;
      const bool inRow = next.y == pos.y;
      Object& made = inRow ? Make("GUI/Maze/Prefabs/Wall_horz", *m_pobjWallHorzs)
                           : Make("GUI/Maze/Prefabs/Wall_vert", *m_pobjWallVerts);
      made.SetName(inRow ? fmt::format("wall_{}{}", pos.y, pos.x) : fmt::format("wall_{}{}", pos.x, pos.y));
      made.SetPosition((GetPosition(pos) + GetPosition(next)) * 0.5f);
      MazeWall* wall = made.Get<MazeWall>();
      // A wall between cells of one row lies under that row's items, and a wall below the row lies
      // over them and the player: in row 2 these are depths 10 and 14, with items at 11 and the
      // player at 13.
      wall->m_pobjSprite->depth = pos.y * kMazeRowDepth + (inRow ? 0 : 4);
      wall->Show(allSeen);
      walls_[{pos, next}] = wall;
    }
  }
}

Vec3 Maze::GetPosition(Position pos) const {
  return m_szBricks[pos.index()]->position() + m_pobjBricks->object().position();
}

void Maze::RemoveView(Position pos) {
  if (const Ref<Object> view = m_szobjItems[pos.index()]) view->DestroyNow();
}

void Maze::CreateItem(Position pos) {
  // A cell is opened only once per floor. Later visits end here, so they neither make a second
  // view nor send the guide event again.
  if (!floor_.Covered(pos)) return;
  floor_.Uncover(pos);
  RemoveView(pos);
  const MazeCell cell = floor_.At(pos);
  if (cell == MazeCell::Empty) return;
  Object& view = Make(LayoutOf(cell), *m_pobjItems);
  m_szobjItems[pos.index()] = &view;
  view.SetPosition(GetPosition(pos));
  view.Get<MazeItem>()->Init(cell, floor_.finished, pos.x == 0);
  view.Get<MazeItem>()->SetDepth(pos.y);
  if (cell == MazeCell::UpStairs) GuideSystem::OnEvent(GuideEvent::MazeStairsExplore);
}

void Maze::Enter(Position pos) {
  m_posCurrent = pos;
  m_pobjPlayer->object().SetPosition(GetPosition(pos));
  m_pobjPlayer->SetDepth(pos.y);
  for (const Position next : pos.neighbours()) {
    if (floor_.GetPass(pos, next)) {
      CreateItem(next);
    } else if (MazeFloor::IsValid(next)) {
      // The walls are keyed with the smaller position first, so the pair is sorted before the
      // lookup. BuildWalls has made a wall for each valid pair without a pass, which is why at()
      // finds one.
      walls_.at(std::minmax(pos, next))->Show(true);
    }
  }
}

void Maze::OnClick(Position pos) {
  if (!ParentWindow || m_bMoving || UISystem::inLoading()) return;
  if (auto path = floor_.FindPath(m_posCurrent, pos)) Move(std::move(*path));
}

void Maze::OnLAxisMove(Vec2 delta) {
  Position target = m_posCurrent;
  // The stronger axis decides, and a tie goes to the vertical one: (0.5, 0.5) is a step up. The
  // vertical sign turns round because rows count downwards while the stick's up is positive.
  if (std::abs(delta.x) > std::abs(delta.y)) {
    target.x += delta.x > 0 ? 1 : -1;
  } else {
    target.y += delta.y > 0 ? -1 : 1;
  }
  // Without this test a push against a wall could send the piece on a detour to the cell behind
  // it.
  if (floor_.GetPass(m_posCurrent, target)) OnClick(target);
}

// The arrow keys stand for the stick.
void Maze::Frame() {
  if (!GameClient::Instance().ConsoleMode() || !ParentWindow) return;
  if (!ParentWindow->isTopLayer()) return;
  constexpr std::pair<std::string_view, Vec2> kKeys[] = {
      {"Left", {-1, 0}}, {"Right", {1, 0}}, {"Up", {0, 1}}, {"Down", {0, -1}}};
  for (const auto& [key, direction] : kKeys) {
    if (Input::WentDown(key)) OnLAxisMove(direction);
  }
}

Task<> Maze::Move(MazeFloor::Path path) {
  // The board takes taps again however the walk ends, also when a battle never reports.
  struct Walk {
    Ref<Maze> board;
    ~Walk() {
      if (board) board->m_bMoving = false;
    }
  } walk{this};
  m_bMoving = true;

  for (const Position next : path) {
    if (floor_.MustFight(next)) {
      // The fight comes before the step, so after a loss the piece stays in the cell in front. It
      // can only concern the last cell of the path, as the ones before it are empty.
      if (!co_await ParentWindow->Battle(next.index())) co_return;
      TakeWon(next);
    }
    co_await m_pobjPlayer->StepTo(GetPosition(next));
    Enter(next);
  }
  // Up stairs whose guard has just been beaten are still in their cell, so the same walk goes on
  // to the next floor.
  if (floor_.At(m_posCurrent) == MazeCell::UpStairs) ParentWindow->UpStairs();
  if (floor_.At(m_posCurrent) == MazeCell::DownStairs) ParentWindow->DownStairs();
}

void Maze::TakeWon(Position pos) {
  const MazeCell cell = floor_.At(pos);
  // A beaten guard leaves the stairs standing: the flag ends the need to fight there, and the
  // second Init takes away the swords. Treasures and monsters become empty floor instead, which
  // later paths may cross.
  if (cell == MazeCell::UpStairs) {
    floor_.finished = true;
    m_szobjItems[pos.index()]->Get<MazeItem>()->Init(cell, true, pos.x == 0);
    return;
  }
  floor_.Clear(pos);
  RemoveView(pos);
  if (cell == MazeCell::Treasure) ParentWindow->RaiseTreasure();
  if (cell == MazeCell::Monster) ParentWindow->RaiseMob();
}
