#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/widgets/GridAutoCenter.h"
#include "ui/kit/widgets/SliderButtonGroup.h"
#include "ui/kit/widgets/ZButton.h"
#include "ui/kit/widgets/ZButtonGroup.h"

// The gallery's second page: buttons in all their states, tabs, and what moves by itself.
class GalleryButtons : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  Task<> OnClickClaim();
  void OnClickTower();
  void OnClickUnlock();
  void OnClickGrey();
  void ShowLockTip();
  void ShowElements();
  void ShowPage(int page);
  CALLS(GalleryButtons, OnClickClaim, OnClickTower, OnClickUnlock, OnClickGrey, ShowLockTip, ShowElements,
        ShowPage)

  FIELD(ZButton, m_btnClaim);
  FIELD(Button, m_btnTower);
  FIELD(ZButtonGroup, m_groupElements);
  FIELD(SliderButtonGroup, m_tabs);
  FIELD(Object, m_objPage);
  FIELDS(Texture, m_pictures);
  FIELD(GridAutoCenter, m_gridStars);
  FIELD(Template, m_star);

 private:
  Common::ClickTarget tower_;  // what its button does once it is unlocked
  bool grey_ = false;
};
