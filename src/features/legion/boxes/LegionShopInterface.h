#pragma once

#include <cmath>

#include "features/legion/LegionParts.h"

class CardObject;

// A card that can be had for honour.
class ShopCard : public Component {
 public:
  void Init(const Json& cardId);
  void ShowPrice();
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
  void Frame() override;
  Task<> OnClickCountDown();
  CALLS(LegionShopInterface, OnClickCountDown)

  FIELD(Label, m_honour, m_cooldown, m_level, m_refresh);
  FIELD(Object, m_levelLine);
  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_grid);
  FIELD(Template, m_card);

 private:
  Task<> Load(bool again);
  void ShowHonour();

  // By Time::Real(): when the player may buy again, when the offer changes, and when the shop looks for that.
  double cooled_ = 0, changes_ = 0, looks_ = INFINITY;
};
