#pragma once

#include "features/battlepass/Rules.h"
#include "platform/widgets/Arrange.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

namespace battlepass {

// Sells the two grades of the pass for real money. A payment and the wait for its goods go on without it.
class BuyBattlePass : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/BattlePass/BuyBattlePass";

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override { OnClickClose(); }
  void OnClickBuyBtnLeft() { Buy(offer_.left); }
  void OnClickBuyBtnRight() { Buy(offer_.right); }
  Task<> OnClickRule();
  void OnClickClose();
  CALLS(BuyBattlePass, OnClickBuyBtnLeft, OnClickBuyBtnRight, OnClickRule, OnClickClose)

  FIELD(Texture, m_tex_banner);
  FIELD(Template, m_buyBattlePassItem);
  FIELD(Grid, m_leftGrid, m_rightGrid);
  FIELD(Button, m_leftBuyBtn, m_rightBuyBtn);

 private:
  void InitAwardItems(const BattlePassAllInfo& pass);
  void InitBtnState();
  Task<> LoadBanner(std::string address);
  void Buy(const std::optional<GoodsData>& goods);
  bool isBuyInterval() const { return purchase_.running(); }

  GradeOffer offer_;
  Task<> purchase_;
};

// Fetches the pass after a payment, and tells whatever shows it.
Task<> FetchPurchase(Session& player);

}  // namespace battlepass
