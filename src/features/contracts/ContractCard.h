#pragma once

#include <set>

#include "features/contracts/TargetPanel.h"
#include "ui/framework/UIWindow.h"

class TabPages;
class UIVirtualScrollView;

// Where contract cards are advanced, washed and ended, and where the certificates that ending brings are
// spent. The server says which cards may take part, and at what price.
class ContractCard : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/ContractCard";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void ChangeIndex(int page);
  void OnJinjieSelectCard();
  void OnSelectCollect();
  void OnRemoveCard(const std::string& id);
  Task<> onBtnJinjie();
  Task<> onBtnChongxiu();
  Task<> onBtnHuishou();
  Task<> onBtnRule();
  void OnClickClose();
  void OnContractOver() { m_target->OnRevealOver(); }
  void OnGetUserInfo() { showGoldGen(); }
  void OnUpdateUserInfo() { showGoldGen(); }
  CALLS(ContractCard, ChangeIndex, OnJinjieSelectCard, OnSelectCollect, OnRemoveCard, onBtnJinjie,
        onBtnChongxiu, onBtnHuishou, onBtnRule, OnClickClose, OnContractOver, OnGetUserInfo, OnUpdateUserInfo)

  FIELD(TabPages, m_tabs);
  FIELD(Label, m_labCertificates, m_labCoins, m_labCash);
  FIELD(TargetPanel, m_target);
  FIELD(Object, m_advancePart, m_washPart, m_skill);
  FIELD(Label, m_labSkill, m_labPreSell);
  FIELD(Texture, m_texSkill);
  FIELD(StringIDLabel, m_labTips);
  FIELD(UIVirtualScrollView, m_materials);
  FIELD(Grid, m_gridGoods);
  FIELD(Template, m_goods);

 private:
  enum Page { kAdvance, kWash, kTerminate, kExchange };
  Task<> RequestEligible();
  bool OnCanShow(const std::string& id, bool inDecks) const;
  void ShowSelectCard();
  void clearChild_jinjie(bool clear_target);
  Task<> Enchant(std::string operation, UserCardInfo card, std::string skillOld);
  void ShowEnchantResultWindow(const std::string& id, const std::string& skillNew,
                               const std::string& skillOld);
  Task<> DynamisAddCards();
  Task<> requestExGoods();
  void showGoldGen();

  Page index = kAdvance;
  std::set<std::string> eligible_;  // for this page
  SelectElementData m_CardData;     // whose contracts are to be ended
  decks::Ids listed_;               // the same, as the rows show them
  int previews_ = 0;
};
