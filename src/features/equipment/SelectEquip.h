#pragma once

#include "features/equipment/EquipPanels.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// A piece in the picker's list.
class SelectEquipItem : public EquipTile {
 public:
  void OnclickEquip();
  CALLS(SelectEquipItem, OnclickEquip)

  UserEquipInfo data;
  MARK(m_sprframeLight, m_sprborderLight, m_texGou, m_texLock, m_texTip, m_texYizb);
};

// A name in the picker's filter.
class SelectTypeName : public Component {
 public:
  void Init(const EquipData& record, bool passes);
  void OnBtnClick();
  CALLS(SelectTypeName, OnBtnClick)

  std::string cardId;
  FIELD(Label, m_texName);
  MARK(m_sprselect, m_sprdisable);
};

// Lists equipment of one kind: to put it on or take it off, or to hand a choice to the window below, which
// hears of it by OnSureSelectEquips.
class SelectEquip : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/Equip/SelectEquip";
  enum class SelectType { putong = 1, duanzao, roulian, zhuzao };  // to wear, forge, melt, make

  void OnLoad(Navigation&) override { ShowPanel(nullptr); }
  void init(EquipType kind, SelectType mode, equipment::Items offered, equipment::Group group,
            equipment::Items previous);

  void onWuqi() { onSelectEquipType(EquipType::wuqi); }
  void onFangju() { onSelectEquipType(EquipType::fangju); }
  void onFujian() { onSelectEquipType(EquipType::fujian); }
  void OnSelectEquipItemCkick(SelectEquipItem& view) { Focus(view.data); }
  void onDetail();
  void onTiHuan();
  void onXieXia();
  void onSureSelect();
  void onXuanZhong();
  void onQuxiaoXuanZhong();
  void onSuoding();
  void onQuXiaoSuoding() { setLockUnLock(false); }

  void OnOrderByJieChou() { ShowPanel(m_obj_Level); }
  void OnOrderByGet() { ShowPanel(m_obj_Index); }
  void OnSelectZhonglei();
  void OnLevelAll() { ChooseTier(0); }
  void OnLevelOne() { ChooseTier(1); }
  void OnLevelTwo() { ChooseTier(2); }
  void OnLevelThree() { ChooseTier(3); }
  void OnLevelXianHou() { ChooseOrder(equipment::Filter::kAsGot); }
  void OnLevelGaodi() { ChooseOrder(equipment::Filter::kLeastFirst); }
  void OnLevelDiGao() { ChooseOrder(equipment::Filter::kMostFirst); }
  void SelectTypeNameCkick(SelectTypeName& name);
  void OnClickNameSelectAll() { PassAllNames(m_tex_SelectAll); }
  void OnClickNameConfirm();
  void ClosePanel() { ShowPanel(nullptr); }
  CALLS(SelectEquip, onWuqi, onFangju, onFujian, OnSelectEquipItemCkick, onDetail, onTiHuan, onXieXia,
        onSureSelect, onXuanZhong, onQuxiaoXuanZhong, onSuoding, onQuXiaoSuoding, OnOrderByJieChou,
        OnOrderByGet, OnSelectZhonglei, OnLevelAll, OnLevelOne, OnLevelTwo, OnLevelThree, OnLevelXianHou,
        OnLevelGaodi, OnLevelDiGao, SelectTypeNameCkick, OnClickNameSelectAll, OnClickNameConfirm, ClosePanel)

  FIELD(EquipInfo, info);
  FIELD(EquipMap, map);
  FIELD(EquipDetail, m_obj_equipDetail);
  MARK(m_sprwuqi, m_sprfangju, m_sprfujian, m_tex_SelectAll, m_tex_CancelSelectAll);
  MARK(m_btn_TiHuan, m_btn_XieXia, m_btn_XiangQing, m_btn_XuanZeQueren);
  MARK(m_btn_XuanZhong, m_btn_QuXiaoXuanZhong, m_btn_SuoDing, m_btn_QuXiaoSuoDing);
  FIELD(Grid, m_gridItem, m_name_gridItem);
  FIELD(Template, m_entry, m_name);
  FIELD(ScrollPanel, m_drgpanelItems, m_name_drgpanelItems);
  FIELD(Object, m_obj_Level, m_obj_Index, m_obj_Name);
  FIELD(StringIDLabel, m_strIdLevel, m_strIdIndex);
  FIELDS(Object, m_tierMarks);
  FIELDS(Object, m_orderMarks);

 private:
  void onSelectEquipType(EquipType kind);
  void showEquips();  // closes the filters, and drops a focus that they hide
  void Focus(const UserEquipInfo& item);
  void DropFocus();
  bool NeedFocus();
  void ShowState();
  void ShowPanel(Object* panel);  // null: none
  void ChooseTier(int tier);
  void ChooseOrder(equipment::Filter::Order order);
  void PassAllNames(bool pass);
  void refreshZhongLei();
  Task<> SetWorn(std::string ids);
  Task<> setLockUnLock(bool lock);

  SelectType selectType = SelectType::putong;
  equipment::Items offered_, MultEquipItems;  // of all kinds; those of them that are ticked
  equipment::Group group_;
  equipment::Filter filter_;
  std::set<std::string> names_;  // that are ticked in its panel
  UserEquipInfo focus_;
  bool revises_ = false;  // an earlier choice, which can be taken back whole
};
