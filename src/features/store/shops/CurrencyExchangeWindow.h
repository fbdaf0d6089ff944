#pragma once

#include "platform/scene/Task.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/PriceLabel.h"

// Crystals for Inori stones, on the terms that the game server offers anew after each exchange.
class CurrencyExchangeWindow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/CurrencyExchange/CurrencyExchangeWindowPrefab";

  void OnLoad(Navigation& navigation) override;
  Task<> OnClickRule();
  Task<> OnClickExchange();
  void OnClickDiamondShop() { OnClickGemShop(); }
  void OnClickGemShop();
  void LoadAnew() { RequestOffer(); }
  CALLS(CurrencyExchangeWindow, OnClickRule, OnClickExchange, OnClickDiamondShop, OnClickGemShop, LoadAnew)

  SETTING(double, m_fCurSeRiFuTime, 0);  // seconds of silence after the last letter
  FIELD(Label, m_labExchangeNum, m_labExchangeGemNum, m_labTip);
  FIELD(PriceLabel, m_labExchangeCashNum);
  FIELD(TweenAlpha, m_talkLeft_Alpha, m_talkRight_Alpha);
  FIELD(TweenScale, m_talkLeft_Scale, m_talkRight_Scale);

 private:
  Task<> RequestOffer();
  void EnterAnimation();
  Task<> Talk();

  std::int64_t exchangeNum = 0, exchangeCashNum = 0, exchangeGemNum = 0;
};
