#pragma once

#include "features/abyss/AbyssWindow.h"
#include "features/abyss/Rules.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/text/PriceLabel.h"

// The tab of a grade.
class CrystalAbyssShopSelect : public Component {
 public:
  void Init(int index, const abyss::CargoConfigData& grade, bool selected);
  void OnClickSelf();
  CALLS(CrystalAbyssShopSelect, OnClickSelf)

  SETTING(std::string, m_name_strID, {});
  FIELD(Label, m_grade, m_name);
  FIELD(Object, m_lock);
  FIELD(Sprite, m_select);

 private:
  int m_index = 0;
  bool islocked = false;
};

// A product.
class CrystalAbyssShopItem : public Component {
 public:
  void Refresh(const abyss::CargoProductsData& product, int grade);
  void OnClickSelf();
  CALLS(CrystalAbyssShopItem, OnClickSelf)

  FIELDS(Object, m_costType);  // by the unit of the price
  FIELD(PriceLabel, mLabCost);
  FIELD(Label, mLabUpLimit, m_remainder);
  FIELD(Object, m_onSale, m_soldOut, m_discount);
  FIELD(Sprite, m_priceBg);
  FIELD(CommonReward, award);

 private:
  abyss::CargoProductsData m_ProductsData;
  int Cargo_Index = -1;
};

// Lies over products that cannot be bought yet, and scrolls with their row.
class SetShopItemMaskLock : public Component {
 public:
  void Init(const abyss::Cover& cover);
  void OnClickSelf();
  CALLS(SetShopItemMaskLock, OnClickSelf)

  FIELD(Sprite, MaskBg, TxtBg, Lock);
  FIELD(Label, TextTip);
  FIELD(TouchArea, m_touch);

 private:
  bool sealed_ = false;
};

// The season's shop: its grades at the side, and the products of one, four in a row.
class CrystalAbyssShop : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssShop";
  void OnLoad(Navigation& navigation) override;
  void OnAtop(const Navigation& navigation) override;
  void SelectShopGrade(int index);
  Task<> OnUnlockCargoClick();
  void OnClickBuyYongxingShi();
  void OnClickRule() { ShowRules(Rules::Shop); }
  Task<> LoadAnew();
  CALLS(CrystalAbyssShop, OnClickBuyYongxingShi, OnClickRule, LoadAnew)

  FIELD(Label, m_endTime, m_crystal);
  FIELDS(CrystalAbyssShopSelect, m_items);
  FIELD(Template, m_row, m_cover);
  FIELD(Grid, m_shopItemGrid);
  FIELD(ScrollPanel, m_shopItemPanel);

 private:
  Task<> CargoReq();
  void ShowGrade();
  void ShowRow(Object& row, const std::vector<abyss::CargoProductsData>& products);

  std::vector<abyss::CargoConfigData> grades_;
  int selected_ = 0;
};
