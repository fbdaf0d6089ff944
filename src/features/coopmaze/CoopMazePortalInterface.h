#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

namespace coopmaze {

// The gate of one maze.
class Portal : public Component {
 public:
  void Init(const Json& record, int index);
  void OnClickItem();
  CALLS(Portal, OnClickItem)
  FIELD(Button, contents);
  FIELD(Label, name, count);
  FIELD(StringIDLabel, remain);
  FIELD(Texture, bg);
  FIELD(Object, Lock);

 private:
  Json data;
};

}  // namespace coopmaze

// The mazes of a stage, four to a page. Each leads to its hall.
class CoopMazePortalInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CoopMaze/CoopMazePortalInterface";
  Task<> Init(std::string stage, std::string map, bool refreshPage);  // which turns to the map's page

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  void OnRefresh(Navigation&) override { Init(stageId, mapId, false); }
  void Frame() override;
  void pageLeft() { TurnTo(cur_page - 1); }
  void pageRight() { TurnTo(cur_page + 1); }
  void OnClickPortal(const Json& record);
  CALLS(CoopMazePortalInterface, pageLeft, pageRight)

  FIELD(Grid, portals);
  FIELD(Template, m_portal);
  FIELD(Label, openTimes);
  FIELD(Object, m_pobjLeftBtn, m_pobjRightBtn, m_pobjList, m_pobjPoint);
  FIELDS(Texture, points);

 private:
  void TurnTo(int page);
  float list_Posx() const;
  int cur_page = 1, max_page = 1;
  std::string stageId, mapId;
};
