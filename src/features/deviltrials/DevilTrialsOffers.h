/*
 * Declares the two purchase windows of the trials and their rows. A row keeps its offer and passes
 * it to Buy of the window above it; hubData is filled from outside the window, so that a purchase
 * can be written into the hub's record as well.
 */
#pragma once

#include "features/deviltrials/DevilTrialsInterface.h"
#include "ui/kit/text/PriceLabel.h"
#include "ui/kit/time/TimeCountdown.h"

class CardObject;

// A row of the buffs, filled again after a purchase so that its button follows the offer's state.
class DevilTrialsBuffItem : public Component {
 public:
  void updateData(const Json& offer);
  void OnExchangeItem();
  CALLS(DevilTrialsBuffItem, OnExchangeItem)

  FIELD(Texture, m_icon);
  FIELD(Label, m_name);
  FIELD(PriceLabel, m_price);
  FIELD(Button, btnExchange);

 private:
  Json data;
};

// Buffs for the next fights, for crystals. Others can be drawn after a while, or for crystals.
class DevilTrialsBuff : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DevilTrials/BuffStatusInterface";

  void OnLoad(Navigation& navigation) override;
  Task<> Buy(Json offer);
  Json hubData;

  void OnRefreshButton();
  void OnClearCDButton() { ClearCooldown(false); }
  void LoadAnew();
  CALLS(DevilTrialsBuff, OnRefreshButton, OnClearCDButton, LoadAnew)

  FIELD(TimeCountdown, count);
  FIELD(Grid, grid);
  FIELD(Template, m_buff);
  FIELD(DevilBuffButton, m_current);

 private:
  Task<> Load();
  Task<> DrawOthers();
  void Take(const GameServer::Response& answer);
  // Pays to end the wait; with thenRefresh it goes on to draw other buffs.
  Task<> ClearCooldown(bool thenRefresh);
  void Show();

  Json data;
};

// A card, its fragments, or an item of the shop.
class DevilTrialsShopItem : public Component {
 public:
  // held is the balance that the price text is set against.
  void updateData(const Json& offer, std::int64_t held);
  void exchangeButton();
  void OnClickCard();
  CALLS(DevilTrialsShopItem, exchangeButton, OnClickCard)

  FIELD(Object, m_card);
  FIELD(Texture, m_item);
  FIELD(Label, m_description, m_price, m_remaining);
  FIELD(Button, m_btnBuy);

 private:
  Json data;
  // Created with the first card shown here and used again for later ones.
  Ref<CardObject> view_;
};

// What the trials' own currency buys.
class DevilTrialsShop : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DevilTrials/DevilTrialsShopInterface";

  void OnLoad(Navigation& navigation) override;
  Task<> Buy(Json offer);
  Json hubData;

  void LoadAnew();
  CALLS(DevilTrialsShop, LoadAnew)

  FIELD(StringIDLabel, m_currencyName);
  FIELD(Label, m_currency);
  FIELD(Grid, cardGrid, materialGrid);
  FIELD(Template, m_offer);

 private:
  Task<> Load();
  void Show();

  Json data;
};
