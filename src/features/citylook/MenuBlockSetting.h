#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

// A poster girl in the list.
class BlockPrefab : public Component {
 public:
  struct Girl {
    std::string id, picture;  // the number of the card that shows her
    std::string kanbanname, message;
    std::string isunlock;     // "1": the player may choose her
    std::string deBlockTool;  // the item that unlocks her
    std::string harmonious;
  };
  void Init(const Girl& shown);
  void ChangeState(bool chosen) { m_objCheckBox->Show(chosen); }
  void OnBtnClick() { object().CallAbove("Choose", this); }
  CALLS(BlockPrefab, OnBtnClick)

  Girl girl;

  FIELD(Texture, m_texMaintexture);
  FIELD(Label, m_labName);
  FIELD(Object, m_objCheckBox, unlock);
};

// Where the player chooses who stands in the hub: a part of the settings.
class MenuBlockSetting : public Component {
 public:
  void Started() override { Load(); }
  void Choose(BlockPrefab& item);
  Task<> OnClickSave();
  void OnKanbanUnlock();  // shows her in full
  void OnClose();
  CALLS(MenuBlockSetting, Choose, OnClickSave, OnKanbanUnlock, OnClose)

  FIELD(Grid, m_objUIGrid);
  FIELD(Template, m_objBlockPrefab);
  FIELD(Object, m_objKanbanrole, m_btnSave, m_btnUnlock);
  FIELD(Texture, m_objRoleImg);
  FIELD(Label, m_objTalkLabel, m_objPropId, m_objRoleTip);
  FIELD(Texture, m_FailedLabel);  // the item that unlocks her

 private:
  Task<> Load();

  std::string currentSelect;
};
