#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/HtmlLabel.h"

class SkillData;

// Tells what a link leads to: "skill:7011", "keyword:ember" or "card:12". Its second form shows a blessing of
// the xeno front, to be equipped or unloaded.
class EntryDetailsPopup : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/EntryDetailsPopup";
  static constexpr int kXenoFrontIcon = 1;
  // In place of one that is open.
  static Task<> Open(std::string link, bool isEnemyEquipSpells = false, int icon = 0);

  void Init(const std::string& link, bool isEnemyEquipSpells);
  void Init(const std::string& blessId, bool isEquip, bool isUnload, Callback<std::string> equip,
            Callback<std::string> unload);
  void setIcon(int type);
  void setEquipBtn();  // it is equipped already

  void OnClickEquipBtn() { Choose(m_OnClickEquipBtn); }
  void OnClickUnloadBtn() { Choose(m_OnClickUnloadBtn); }
  void OnClickSelf() { Cancel(); }
  void OnClickSimple() { InitSkill(false); }
  void OnClickDetails() { InitSkill(true); }
  CALLS(EntryDetailsPopup, OnClickEquipBtn, OnClickUnloadBtn, OnClickSelf, OnClickSimple, OnClickDetails)

  FIELD(Label, label_title, label_dec);
  FIELD(HtmlLabel, html_desc);
  FIELD(Texture, level_icon);
  FIELD(Object, obj_simple, obj_dedtails, icon1, icon2, m_unloadBtn, m_equipBtnSprite, m_equipBtnSprite2);
  FIELD(Button, m_equipBtn);

 private:
  void InitSkill(bool isDetails);
  void InitKeyword();
  void Choose(Callback<std::string> report);

  std::string m_linkText, m_BlessID;
  bool m_is_enemy_equipspells = false;
  Callback<std::string> m_OnClickEquipBtn, m_OnClickUnloadBtn;
};

// Beside a description of entries: explains its links.
class HTMLLinkNotifier_Entry : public Component {
 public:
  void onLinkClicked(HtmlLinkText& link);
  CALLS(HTMLLinkNotifier_Entry, onLinkClicked)
};

namespace abyss {

// A skill that the table lacks has no picture and no words.
void ShowCategory(Texture& icon, const SkillData* skill, bool isEnemyEquipSpell = false);
void Describe(HtmlLabel& label, const SkillData* skill, int size);

}  // namespace abyss
