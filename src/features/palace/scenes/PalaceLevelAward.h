#pragma once

#include "platform/widgets/Arrange.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/rewards/NamedAward.h"

// What a scene has brought.
class PalaceLevelAward : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/PalaceLevelAward";
  static std::vector<Json> Entries(const Json& award);  // those that can be shown

  void Init(Json award);
  void CloseSelf();
  void Cancel() override { CloseSelf(); }  // or the award would show again after the next scene
  CALLS(PalaceLevelAward, CloseSelf)
  FIELD(Grid, mGird);
  FIELD(Template, mItemPre);
};
