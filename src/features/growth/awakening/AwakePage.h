#pragma once

#include "features/growth/awakening/MaterialSelection.h"
#include "features/growth/window/GrowthPage.h"

class CardObject;

// A row of the list of stages.
class StageItemObj : public Component {
 public:
  void InitItem(const EnhancementSkill& stage, int index);  // none and 0: the skill wash
  void SetNext(bool next) { m_next->Show(next); }
  void SetSelect(bool selected) { m_select->Show(selected); }
  void SetComplete(bool complete) { m_complete->Show(complete); }
  void OnClickItem();
  CALLS(StageItemObj, OnClickItem)

  EnhancementSkill eSkill;
  FIELD(Object, m_next, m_select, m_complete);
  FIELD(Label, m_stageDescribe);

 private:
  int index_ = 0;
};

// A card's path of awakening. Stage 0 is the wash, which gives it a skill by chance for money and its own
// fragments, as often as the player likes; each later one gives it a certain skill for materials.
class AwakePage : public GrowthPage {
 public:
  void RefreshPage();
  void RefreshRightPage();

  void OnMaterialsExchanged() { RefreshRightPage(); }
  void OnClickSkillItem(int stage);
  Task<> OnClickSkillBtn();
  void OpenMaterialSelectPopup();
  void OnClickConfirmBtn();
  CALLS(AwakePage, OnMaterialsExchanged, OnClickSkillBtn, OpenMaterialSelectPopup, OnClickConfirmBtn)

  FIELD(Object, m_content);  // hidden without a configuration
  FIELD(Grid, m_grid);
  FIELD(Template, m_stageItemObj);
  FIELD(Label, m_skillName, text_material_target_owned, text_material_target_desc);
  FIELD(PriceLabel, m_coins, m_cash);
  FIELD(Widget, tex_material_target_add, tex_frame_material_black, tex_frame_material_magic);
  FIELD(Texture, tex_material_target_icon);
  FIELD(Object, m_chipPlace, obj_material_target_panel, obj_phase_awaked, m_awakeBtn);
  FIELD(Object, m_awakeSucceed, m_washSucceed);
  FIELD(Label, m_awakeSucceedSkillName, m_washSucceedSkillName, m_washSucceedCost);

 private:
  StrengAndWashData& config() const { return *context->m_strengAndWashData; }
  StageItemObj& selected() const { return *m_stageItemlist.at(static_cast<std::size_t>(m_curSelect)); }
  CardPurifyConf washPrice() const;
  const MaterialChoice* choice();  // for the selected stage, as long as it can be paid
  bool CheckCanLevelUp() const;

  void CreateStageItemList();
  void RefreshStageItemList();
  void ShowWash();
  void ShowStage(const EnhancementSkill& stage);
  void ShowWhole(const AwakeProp& prop);
  void SetMaterialTarget(const std::string& propId, std::int64_t owned, bool isProp);

  Task<> Wash();
  Task<> Awaken(int stage, MaterialChoice choice);
  void UpdatePage(Object& succeed, double seconds);

  std::vector<Ref<StageItemObj>> m_stageItemlist;  // by stage
  Ref<CardObject> obj_material_target_card;
  int m_cardAwakeLevel = 0;  // stages done
  int m_curSelect = 0;
  bool m_allSkillUnlock = false;
  std::map<int, MaterialChoice> materialResults;  // by stage
};
