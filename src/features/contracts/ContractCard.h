#pragma once

#include <set>

#include "features/contracts/ContractPanel.h"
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
  Task<> OnSelectCollect();
  void OnRemoveCard(const std::string& id);
  Task<> onBtnHuishou();
  Task<> onBtnRule();
  void OnContractOver() { m_target->OnEnchantOver(); }
  void LoadAnew() { DynamisAddCards(); }
  CALLS(ContractCard, ChangeIndex, OnSelectCollect, OnRemoveCard, onBtnHuishou, onBtnRule, OnContractOver,
        LoadAnew)

  FIELD(TabPages, m_tabs);
  FIELD(ContractPanel, m_target);
  FIELD(Label, m_labPreSell);
  FIELD(UIVirtualScrollView, m_materials);
  FIELD(Grid, m_gridGoods);
  FIELD(Template, m_goods);

 private:
  enum Page { kAdvance, kWash, kTerminate, kExchange };
  Task<bool> RequestEligible();
  Task<bool> NeedEligible(bool anew);  // else only unless they are known
  bool IsEligible(const std::string& id) const { return eligible_ && eligible_->contains(id); }
  bool OnCanShow(const std::string& id, bool inDecks) const;
  Task<> DynamisAddCards();
  Task<> requestExGoods();

  Page index = kAdvance;
  std::optional<std::set<std::string>> eligible_;  // the cards that may take part on this page
  SelectElementData m_CardData;                    // whose contracts are to be ended
  decks::Ids listed_;                              // the cards of m_CardData, in the order of the rows
  int previews_ = 0;
};
