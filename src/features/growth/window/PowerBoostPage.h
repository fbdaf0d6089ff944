#pragma once

#include <optional>

#include "features/growth/window/GrowthPage.h"
#include "net/GameServer.h"

// Raises the bonus to a card's attack or HP by one power level at a time.
class PowerBoostPage : public GrowthPage {
 public:
  static constexpr std::string_view kGetOffer = "force.php?do=GetUserCardForce";

  void onCardForceMessage(const GameServer::Response& answer);
  void Refresh();  // the window is back on top

  void OnClickAtkPage() { ShowSubPage(true); }
  void OnClickHpPage() { ShowSubPage(false); }
  Task<> OnClickLvUpBtn();
  CALLS(PowerBoostPage, OnClickAtkPage, OnClickHpPage, OnClickLvUpBtn)

  FIELDS(Object, m_pageList);  // attack, HP
  FIELDS(Object, m_btnList);   // their tabs' highlights
  FIELDS(EnhanceMaterial, itemList);
  FIELD(PropertyItem, m_levelProp, m_valueProp);
  FIELD(PriceLabel, m_coins, m_cash);
  FIELD(Object, m_objBtnUpgrade, m_levelFull);

  bool m_bCurIsAtk = true;

 private:
  struct Step {
    bool attack;
    int level, nextLevel;
    std::int64_t value, nextValue;
    growth::Price price;
  };
  Step step() const;  // the step that the sub-page offers
  void ShowSubPage(bool attack);
  Task<> RequestOffer();
  void showWashResult(const Step& step);

  Json cardMessage;
  bool outdated_ = false;       // the offer has been bought, and the next one has not come
  std::optional<Step> bought_;  // whose result is still to be shown
};
