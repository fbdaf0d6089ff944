#pragma once

#include "platform/widgets/Widgets.h"

// The picture behind the activity centre: a season's own from the web, else the one of its page. What is
// shown stays until the next one has come.
class ActivityCenterBackGround : public Component {
 public:
  Task<> SetBackGround(int index, std::string imageUrl);
  void Created() override { mountedDefaultTexture = *uITexture->path; }
  CALLS(ActivityCenterBackGround)

  SETTING(std::vector<std::string>, tex_background_pics, {});  // of each page
  FIELD(Texture, uITexture);

 private:
  void ShowDefault();

  std::string mountedDefaultTexture;  // for pages without one
  std::string imageUrl_;              // shown, or on its way
  int index_ = 0, requestVersion = 0;
};
