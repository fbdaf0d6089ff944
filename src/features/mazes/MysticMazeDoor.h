#pragma once

#include "data/static/MapData.h"
#include "ui/kit/text/StringIDLabel.h"

// A door in the window of the mystic maze: that of a map's maze, or that of the tower.
class mazeItem : public Component {
 public:
  void Init(int flag, int id);             // a maze, by its map: 1 is cleared, 0 is not
  void Init(bool open, Callback<> enter);  // the tower
  bool lit() const { return m_bSatus; }    // cleared, or open
  void OnClickMaze();
  CALLS(mazeItem, OnClickMaze)

  FIELD(StringIDLabel, m_strlabelName);
  FIELD(Texture, m_boxStatus);
  FIELD(Widget, m_bk);                     // a veil, while it is not lit
  OPTIONAL_FIELD(Sprite, m_uiSpriteopen);  // the lock, which only the tower has

 private:
  void Light(bool lit, std::string_view size);
  const StageData* Stage() const;

  int m_n32ID = 0;
  bool m_bSatus = true;
  Callback<> enter_;
};
