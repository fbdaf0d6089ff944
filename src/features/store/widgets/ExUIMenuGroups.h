#pragma once

#include <map>
#include <optional>

#include "features/store/catalogue/GoodsData.h"
#include "platform/widgets/Widgets.h"

// The tab of one pay channel in an ExUIMenuGroups. The page around both hears OnClickMenu with its index.
class ExUIMenuBtn : public Component {
 public:
  void Created() override;
  void Init(int index, std::string id);
  Object& CreateElement(const GoodsData& goods, Object& parent) const;  // which is told InitGoods
  void SetMenuSelect(int index);
  void OnClick() { object().CallAbove("OnClickMenu", Index, Object::Receiver::Needed); }
  CALLS(ExUIMenuBtn, OnClick)

  SETTING(std::string, PayChannel, {});  // it stands for the channels that have this in their name
  FIELD(Sprite, m_btnSprite);
  std::string PayID;
  int Index = -1;
  bool IsSelect = false;

 private:
  std::shared_ptr<const Layout> m_ElementObj;
};

// For pages that sell by pay channel: a tab for each, and a grid of its goods. What YeePay sells is listed
// once for each brand of prepaid card.
class ExUIMenuGroups : public Component {
 public:
  void Created() override { ClearUI(); }
  void ActivateMenu(const std::string& channel, const std::string& payID);
  void Reposition() { m_GridMenuBtns->RepositionSoon(); }
  void AddGoods(const GoodsData& goods) { m_DicGoods[goods.payID].push_back(goods); }
  void ClearGoodsData() { m_DicGoods.clear(); }
  void ClearMenu(const std::string& payID) { m_DicGoods.erase(payID); }
  void ClearUI();

  void ShowNowPageGoods() { ShowPageGoods(SelectMenu); }
  void ShowPageGoods(int index);
  void OnClickRechargeGoods(int index) { m_n32SelectGoods = index; }
  CALLS(ExUIMenuGroups, ShowPageGoods, OnClickRechargeGoods)

  std::string GetMenuPayID(int index) const;  // empty for none
  std::string GetMenuPayChannel(int index) const;
  std::optional<GoodsData> GetSelectGoods() const;
  bool IsYiBaoPay() const;

  int SelectMenu = -1;  // none
  static inline std::string m_YiBaoPayID;

  FIELDS(ExUIMenuBtn, m_ExUIMenuBtn);
  FIELD(Grid, m_GridMenuBtns, m_GridGoods);

 private:
  ExUIMenuBtn* Menu(int index) const;
  std::vector<GoodsData> Entries() const;  // of the selected menu
  void ClearGrid();

  int m_n32MenuNum = 0, m_n32SelectGoods = -1;
  std::map<std::string, std::vector<GoodsData>> m_DicGoods;
};
