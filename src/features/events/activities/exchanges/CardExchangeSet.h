#pragma once

#include "features/events/activities/exchanges/MaterialsPage.h"

// One of the goods of a card exchange.
class CardExchangeItem : public AwardFace {
 public:
  void Init(const Json& goods);
  void UpdataState(bool chosen);
  void OnHuanChengTaClicked() { object().CallAbove("OnChangeGoods", static_cast<int>(object().index())); }
  CALLS(CardExchangeItem, OnHuanChengTaClicked)

  FIELD(Label, m_labName);
  MARK(yiXuanZhong, huanChengTa, m_sign);  // it is chosen; the button that chooses it; it is a skin
};

// One of several goods for all the materials or, in the more-option form, for one of them.
class CardExchangeSet : public MaterialsPage {
 public:
  void Show(const Json& body, const std::string& activityId);  // of the list's answer
  void OnChangeGoods(int index);
  Task<> OnReceiveButtonClicked();
  CALLS(CardExchangeSet, OnChangeGoods, OnReceiveButtonClicked)

  FIELD(Grid, m_awardGrid);
  FIELD(Template, m_award);
  FIELD(Object, m_receiveButton);
  FIELD(MoreArrow, m_tips1);

 private:
  void ReflashCardExchange(const Json& entry, bool moreOption);
  void OnChangeMateria(int index);
  void SetStatus(bool possible);

  Json entry_;
  std::string m_goodsId, m_cardId;  // that are chosen
  bool m_Status = false, isMoreOperation = false;
};
