/*
 * Draws one door and decides what a click on it does. Both forms of Init set m_bSatus through
 * Light, and OnClickMaze combines it with the presence of the lock sprite, which tells the tower
 * from a map's maze.
 */
#include "features/mazes/MysticMazeDoor.h"

#include "data/static/MapDataBase.h"
#include "features/mazes/MazeUI.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"

void mazeItem::Init(int flag, int id) {
  m_n32ID = id;
  if (flag == 0 || flag == 1) Light(flag == 1, "small");
  m_strlabelName->SetText(Stage() ? Stage()->Name() : Common::FillByKey("maze.ofMap", {std::to_string(id)}));
}

void mazeItem::Init(bool open, Callback<> enter) {
  enter_ = std::move(enter);
  Light(open, "big");
  m_uiSpriteopen->Show(!open);
}

void mazeItem::Light(bool lit, std::string_view size) {
  m_bSatus = lit;
  m_boxStatus->path = fmt::format("Imgs/Maze/{}_{}", size, lit ? "open" : "close");
  m_bk->Show(!lit);
}

// Null when the map or its maze is lacking; Init then shows a text with the map's id, and a click
// tells "maze.unknown".
const StageData* mazeItem::Stage() const {
  const MapData* map = MapDataBase::Instance().GetMapData(std::to_string(m_n32ID));
  return map ? map->MazeStage() : nullptr;
}

void mazeItem::OnClickMaze() {
  const bool tower = m_uiSpriteopen.get() != nullptr;
  if (tower && m_bSatus) {
    enter_();
  } else if (tower) {
    AlphaBox::Tell("mystic_close");
  } else if (m_bSatus) {
    // For a map's maze lit means cleared, so the click only tells so instead of opening it.
    AlphaBox::Tell("mystic_clear");
  } else if (Stage()) {
    OpenWindow(&MazeUI::Init, Stage()->ID());
  } else {
    AlphaBox::Tell("maze.unknown");
  }
}
