#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

// Banners of what goes on; each may lead to a web page.
class ActivityInterface : public Component {
 public:
  Task<> Enter();
  CALLS(ActivityInterface)
  FIELD(Grid, m_objUIGrid);
  FIELD(Template, m_objActivityPrefab);
  FIELD(Object, m_objNone);  // while there is nothing
};

class ActivityPrefab : public Component {
 public:
  Task<> Show(Json banner);
  void OnClickDetail();
  CALLS(ActivityPrefab, OnClickDetail)

  SETTING(std::string, m_strLaction, "/public/images/activity/");  // where the pictures lie
  FIELD(Texture, m_objBanner);
  FIELD(TouchArea, m_objUITexture);

 private:
  std::string m_strUrl;
};
