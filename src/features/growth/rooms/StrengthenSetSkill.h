#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/choice/ArenakingSkillElement.h"
#include "ui/kit/text/PriceLabel.h"

// The player chooses what a wash gives, out of a few skills that the server offers. The choice is handed to
// the wash panel in the window below.
class StrengthenSetSkill : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/StrengthenSetSkill";
  Task<> Init(std::string id, std::string matID, std::int64_t cash);  // the cash goes when a choice is saved

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  void Frame() override;
  void OnSelect(int index);
  Task<> OnSaveSkill();
  Task<> OnUpdateSkill();
  void OnClickCard();
  CALLS(StrengthenSetSkill, OnSelect, OnSaveSkill, OnUpdateSkill, OnClickCard)

  FIELD(Object, m_tranContent, m_tranParent);
  FIELDS(ArenakingSkillElement, m_skillEle);
  FIELD(PriceLabel, m_labCash);
  FIELD(Button, m_btnSave);

 private:
  void ShowSkills(const Json& skills);

  std::string m_strID, m_strMatID;
  std::int64_t cash_ = 0;
  int m_selectIndex = -1, m_nWidthRecord = 0;
};
