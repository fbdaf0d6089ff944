#pragma once

#include "platform/widgets/Widgets.h"

// A row of stars. Unlit ones are hidden, or look unlit where the layout names both pictures:
//
//   <object field="m_stars" class="StarNumManager" star1="star" star2="starEmpty">
class StarNumManager : public Component {
 public:
  SETTING(std::string, star1, {});  // a lit star's picture
  SETTING(std::string, star2, {});  // an unlit one's
  FIELDS(Object, m_objStars);

  // With `reposition`, the lit ones stand in the middle of the row.
  void setStarNum(int num, bool reposition = false);

  void Created() override;
  CALLS(StarNumManager)

 private:
  void setStar(int num);
  std::vector<Vec3> m_vecPosRecords;  // where the layout has put them
};
