#pragma once

#include "features/battlepass/Rules.h"
#include "platform/widgets/Arrange.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

namespace battlepass {

// Fetches the pass when a grade may have been bought, and tells whatever shows it.
Task<Result> FetchPurchase(Session& player, Asker asker = Asker::Player);

// Sells the two grades of the pass for real money. A payment and the wait for its goods go on without it.
class BuyBattlePass : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/BattlePass/BuyBattlePass";

  void OnLoad(Navigation& navigation) override;
  Task<> OnClickBuyBtnLeft() { return Buy(offer_.left); }
  Task<> OnClickBuyBtnRight() { return Buy(offer_.right); }
  void OnPurchaseArrived() { FetchPurchase(Session::Current(), Asker::Client); }
  Task<> OnClickRule();
  void OnClickClose() override;
  CALLS(BuyBattlePass, OnClickBuyBtnLeft, OnClickBuyBtnRight, OnPurchaseArrived, OnClickRule)

  FIELD(Texture, m_tex_banner);
  FIELD(Template, m_buyBattlePassItem);
  FIELD(Grid, m_leftGrid, m_rightGrid);
  FIELD(Button, m_leftBuyBtn, m_rightBuyBtn);

 private:
  void InitAwardItems(const BattlePassAllInfo& pass);
  void InitBtnState();
  Task<> LoadBanner(std::string address);
  Task<> Buy(const std::optional<GoodsData>& offered);
  bool isBuyInterval() const { return purchase_.running(); }

  GradeOffer offer_;
  Task<> purchase_;
};

}  // namespace battlepass
