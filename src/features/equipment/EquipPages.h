#pragma once

#include "features/equipment/SelectEquip.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/text/PriceLabel.h"

class HeroEquip;

// The tabs of HeroEquip.
namespace equipment {

class Page : public Component {
 public:
  virtual void Open() = 0;     // its tab was chosen
  virtual void Refresh() = 0;  // the picker has closed
  virtual void EquipsChanged() {}
  virtual void ProfileChanged() {}

  Items selectEquips;  // what the picker has handed over, until the tab changes

 protected:
  HeroEquip& window() const;
  UserEquipInfo chosen() const { return selectEquips.empty() ? UserEquipInfo() : selectEquips[0]; }
  Task<> Pick(EquipType kind, SelectEquip::SelectType mode, Items offered = AllOwned());
  Task<bool> Confirm(std::string question);  // false also when nothing is chosen, which the player is told
};

// The three pieces that are worn.
class WearPage : public Page {
 public:
  void Open() override;
  void Refresh() override { ShowWorn(); }

  void OnSelectWuqi() { Pick(EquipType::wuqi, SelectEquip::SelectType::putong); }
  void OnSelectFangju() { Pick(EquipType::fangju, SelectEquip::SelectType::putong); }
  void OnSelectFujian() { Pick(EquipType::fujian, SelectEquip::SelectType::putong); }
  CALLS(WearPage, OnSelectWuqi, OnSelectFangju, OnSelectFujian)

  FIELDS(EquipInfo, m_objTiHuan);  // weapon, armour, accessory

 private:
  void Clear();
  Task<> ShowWorn();
};

// Forging raises a piece's bonus to the top of its tier, and from there it advances to the next. The server
// alone judges whether the player can pay.
class ForgePage : public Page {
 public:
  void Open() override;
  void Refresh() override { ShowChosen(); }
  void EquipsChanged() override;

  void OnSelectDuanzhao() { Pick(chosen().Type(), SelectEquip::SelectType::duanzao); }
  Task<> onBtnDuanZhao();
  Task<> onBtnJinJie();
  CALLS(ForgePage, OnSelectDuanzhao, onBtnDuanZhao, onBtnJinJie)

  FIELD(EquipInfo, m_objDuanzhao_Equip);
  FIELD(Sprite, m_spr_Bar);
  FIELD(Label, m_label_Percent, m_label_BloodValue);
  FIELD(PriceLabel, m_label_Gold, m_label_Gen, m_label_Prop);
  MARK(m_spr_Bar_Yellow, m_objCost, m_objMaxLevel, m_btnDuanzhao, m_btnJinjie);

 private:
  void ClearFigures();
  void ShowFigures(const Json& info);
  void ShowStage(bool full, bool finished);
  Task<> ShowChosen();
  Task<bool> Pay(std::string question, std::string operation);
  Task<> Compare(UserEquipInfo item);

  std::string figuresOf_;  // the piece that the figures are about
  bool priced_ = false;    // the figures have come, and what they offer has not been bought
  std::string advanced_;   // the piece whose comparison is still to be shown
};

// A piece in the list of those to be melted. A tap takes it out.
class EquipMaterial : public EquipTile {
 public:
  void SetCard(const Json& userCardId);
  void OnClick() { object().CallAbove("OnRemoveCard", m_strID, Object::Receiver::Needed); }
  CALLS(EquipMaterial, OnClick)

  std::string m_strID;
};

// Melts pieces into dragon glass.
class MeltPage : public Page {
 public:
  void Open() override;
  void Refresh() override { DynamisAddCards(); }
  void EquipsChanged() override { DynamisAddCards(); }

  void OnClickSelectRouLian() { Pick(EquipType::wuqi, SelectEquip::SelectType::roulian); }
  void OnRemoveCard(const std::string& id);
  Task<> onRouLian();
  CALLS(MeltPage, OnClickSelectRouLian, OnRemoveCard, onRouLian)

  FIELD(DynamisObj, m_DynamisObj_Card);
  FIELD(Label, m_label_longjinNum);

 private:
  void DynamisAddCards();
};

// Makes a new piece of coins, crystals and items.
class SynthesisPage : public Page {
 public:
  static constexpr std::size_t kSlots = 6;  // further materials are left to the server

  void Open() override;
  void Refresh() override;
  void ProfileChanged() override { showZhuZhaoCost(); }

  Task<> OnSelectZhuzhao();
  Task<> onZhuZhao();
  CALLS(SynthesisPage, OnSelectZhuzhao, onZhuZhao)

  FIELD(EquipMap, m_objZhuzhao_Map);
  FIELD(Label, m_label_Zhuzhao_Hp, m_label_Zhuzhao_Desc);
  FIELD(PriceLabel, m_label_Zhuzhao_Gold, m_label_Zhuzhao_Gen);
  FIELD(Template, m_preObjMaterials);
  FIELD(Grid, m_gridItem);

 private:
  Task<bool> requestUserProp();
  void showZhuZhaoCost();

  std::optional<Props> m_user_dictProp;  // none until they have come
};

}  // namespace equipment
