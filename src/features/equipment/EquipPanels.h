#pragma once

#include "features/equipment/EquipRules.h"
#include "ui/kit/equips/EquipInfo.h"

// A piece of equipment on show, where nobody wears it.
class EquipShown : public EquipInfo {
 public:
  void OnTiHuanEquip();  // closes the box that holds it
  CALLS(EquipShown, OnTiHuanEquip)

 private:
  bool isSlot() const override { return false; }
};

// All about a piece, in front of the picker, with the button that puts it on or takes it off.
class EquipDetail : public EquipShown {
 public:
  void initDetail(const UserEquipInfo& item, const equipment::Items& worn);
  void OnTiHuanEquip();
  void OnXieXiaEquip();
  void OnClickClose() { Closed(); }
  CALLS(EquipDetail, OnTiHuanEquip, OnXieXiaEquip, OnClickClose)

  Callback<> Tihuan, XieXia, Closed;
  FIELD(Object, m_btn_TiHuan, m_btn_XieXia);
};

// A piece that is to be melted, with its lock, or the plan of one that is to be made.
class EquipMap : public EquipShown {
 public:
  enum Background { kPiece = 1, kPlan };

  void initBg(Background background);
  void initDetail(const UserEquipInfo& item);
  CALLS(EquipMap)

  FIELD(Object, m_objBg1, m_objBg2, m_obj_Lock, m_obj_UnLock, m_ObjMaterInfo);

 private:
  Background bg_type = kPiece;
};

// One side of the comparison after an advance. Its skills explain nothing.
class EquipChange : public EquipShown {
 public:
  void InitDetail(const UserEquipInfo& item, bool before);
  CALLS(EquipChange)
};

// A piece before and after it has reached the next tier.
class EquipAdvanced : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/Equip/EquipAdvanced";

  void Init(const UserEquipInfo& equip);
  void OnClickClose() { Cancel(); }
  CALLS(EquipAdvanced, OnClickClose)

  FIELD(EquipChange, m_pobj_Equip_1, m_pobj_Equip_2);
  FIELD(Object, m_Tex_NewGet);  // points at the new skill
};

// A piece in a list: picture, tier and bonus.
class EquipTile : public Component {
 public:
  void Show(const UserEquipInfo& item);
  CALLS(EquipTile)

  FIELD(Sprite, m_sprFrame, m_sprLevel);
  FIELD(Texture, m_texPicture);
  FIELD(Label, m_labelName, m_labelHp);
  OPTIONAL_FIELD(Label, m_labelLevel);
};
