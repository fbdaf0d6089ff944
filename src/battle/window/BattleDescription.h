#pragma once

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/details/SkillDiscrptionHtml.h"

// Explains the skill that a stage is about, while its battle stands still. A touch on the picture enlarges
// it.
class BattleDescription : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/OpenUpWasteland/BattleDescription";

  // `type` chooses the picture's frame. `onExit` gets true when the box is closed.
  void init(std::string_view skillName, std::string_view description, int type, std::string imageUrl,
            Callback<bool> onExit);

  void Cancel() override;
  void OnClickPicture();
  void OnLinkClicked(const std::string& linkText);
  CALLS(BattleDescription, OnClickPicture, OnLinkClicked)

  FIELD(Label, mLabSkillName);
  FIELD(Object, m_brief, m_detailed);  // its two pages
  FIELD(Texture, mTexSmallImg, mTexbigImg);
  FIELD(SkillDiscrptionHtml, m_labSkillContext, m_labSkilldetailedContext);
  FIELDS(Object, m_pobjType);

 private:
  Task<> LoadPicture();
  Callback<bool> callback;
  std::string imgurl;
};
