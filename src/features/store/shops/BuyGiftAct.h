#pragma once

#include "features/store/goods/UIStoreNewItem.h"

// A number of purchases that brings a reward, on the bar of a BuyGiftAct.
class GiftNode : public Component {
 public:
  void Init(std::int64_t times, std::int64_t curTimes);
  CALLS(GiftNode)

  FIELD(Label, m_times);
  FIELD(Object, m_null, m_full);
};

// Lies around the row of a gift pack that an event rewards buying again and again.
class BuyGiftAct : public Component {
 public:
  static constexpr float MAX_ForegroundWidth = 187, MAX_NodePosX = 182;

  void Init(UIStoreNewItem& item, const Json& data);
  CALLS(BuyGiftAct)

  FIELD(Object, m_itemParent, m_sliderForeground, m_nodeParent);
  FIELD(Label, m_buyTimes);
  FIELD(Template, m_giftNode);
};
