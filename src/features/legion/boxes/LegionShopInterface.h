#pragma once

#include "features/legion/LegionParts.h"

class CardObject;

// A card that can be had for honour.
class ShopCard : public Component {
 public:
  void Init(const Json& cardId);
  void OnClickCard();
  void OnClickExChange();
  CALLS(ShopCard, OnClickCard, OnClickExChange)

  FIELD(Object, m_locator);
  FIELD(Label, m_price);

 private:
  std::string cardId_;
  Ref<CardObject> view_;
};

// The legion's shop. After a purchase the player waits, or pays for not waiting; the offer changes by itself.
class LegionShopInterface : public LegionBox {
 public:
  static constexpr std::string_view kPath = "GUI/Society/legion/Boxes/LegionShop";

  void Init() { Load(false); }
  Task<> Buy(std::string cardId);
  Task<> OnClickCountDown();
  void RefreshAllTime();
  CALLS(LegionShopInterface, OnClickCountDown, RefreshAllTime)

  FIELD(Label, m_honour, m_cooldown, m_level, m_refresh);
  FIELD(Object, m_levelLine);
  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_grid);
  FIELD(Template, m_card);

 private:
  Task<> Load(bool again);
  void SetCooldown(std::int64_t seconds);

  int cooldown_ = 0, refresh_ = 0;
  int patience_ = 0;  // seconds before a server that has no new offer yet is asked again
};
