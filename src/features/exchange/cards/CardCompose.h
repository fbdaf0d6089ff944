#pragma once

#include "features/exchange/ExchangePage.h"
#include "features/exchange/cards/ExchangeRules.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/text/PriceLabel.h"

// The chips of one card.
class FragMaterialCard : public Component {
 public:
  void Init(const Json& entry, std::int64_t poolSize);
  void UpdateNum();
  void OnClickItem() { object().CallAbove("OnSelectCard", this, Object::Receiver::Needed); }
  void OnCardHead();
  void OnUpdateAllFarg(const std::string& news);  // "5_40": pool 5 holds 40 universal chips now
  CALLS(FragMaterialCard, OnClickItem, OnCardHead, OnUpdateAllFarg)

  std::string m_strID;
  std::int64_t m_nNeedCoins = 0;
  exchange::Chips chips;

  FIELD(Label, m_labelName, m_ChipNum, m_AllFargNum);
  FIELD(Object, m_tranChipParent);
  MARK(m_labNonSynthetic, m_objCanCompose, m_objSelectCompose);

 private:
  std::string m_star;  // its pool
  Ref<CardObject> m_chipObj;
};

// Composes cards of their chips; universal ones stand in for those that are missing. The server alone judges
// the coins.
class CardCompose : public ExchangePage {
 public:
  static constexpr int m_cnOnePageNum = 20;

  void Init() override { NetSGetCardChip(); }
  void Refresh() override;
  void UpdateList();  // nothing is selected afterwards

  void OnPageLeft() { TurnTo(m_nPage - 1); }
  void OnPageRight() { TurnTo(m_nPage + 1); }
  void OnSelectCard(FragMaterialCard* entry);
  void OnUseAllFrag(bool universalFirst) { m_IsSuper = universalFirst; }
  Task<> OnCompose();
  Task<> OnNewChips();  // another tab or window has brought some
  CALLS(CardCompose, OnPageLeft, OnPageRight, OnSelectCard, OnUseAllFrag, OnCompose, OnNewChips)

  FIELD(Label, m_objFrag1, m_objFrag2, m_objFrag3, m_objFrag4, m_objPage);
  FIELD(PriceLabel, m_objNeedCoin);
  FIELD(Grid, m_objGrid);
  FIELD(Template, m_FragMaterialCard);

 private:
  Task<> NetSGetCardChip();
  Task<bool> RequestChips();                           // the entries stay as they are
  bool TakeChips(const GameServer::Response& answer);  // the same; false for a failure
  void TurnTo(int page);
  Json entries() const { return m_FragData["data"]["CardChips"]; }

  Json m_FragData;  // the whole answer
  int m_nPage = 1, m_MaxPage = 1;
  bool m_IsSuper = false;
  Ref<FragMaterialCard> m_mSelectFragCard;
};
