/*
 * Lists what one pool sells for PT and opens the exchange box for a chosen row. Init stores the
 * pool and the balance before it asks the server, since the rows and Offer use them later.
 */
#include "features/gacha/shops/PtExchangeBox.h"

#include "features/gacha/shops/ExchangItems_MsgBox.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/text/HeldOfNeeded.h"

// Always a number, so the exchange box shows a stock line here, and a surplus of 0 leaves nothing
// to choose.
static std::int64_t Surplus(const Json& goods) {
  return gacha::UnitsLeft(goods["MaxTimes"], goods["InoriPTTimes"]);
}

void PtExchangeBox::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  navigation.startTransferEffect = false;
}

Task<> PtExchangeBox::Init(std::int64_t poolType, std::int64_t pt, std::string period) {
  poolType_ = poolType;
  pt_ = pt;
  m_labTime->text = Common::FillByKey("Pray_PTExchange_EffictiveTime") + period;
  const auto answer = co_await AskToOpen(this, "Inori.php?do=GetPTStores", {{"Type", poolType}});
  FillGrid(m_grid, m_pobjPtItem, answer.Data(), [&](PtPropItem& row, const Json& goods) {
    // The time left comes from the answer's body and is the same for all rows.
    row.Init(goods, answer.Body["LeftTime"].integer(), pt_);
  });
}

// Takes the goods by value, so they last while the box is opening.
Task<> PtExchangeBox::Offer(Json goods) {
  auto box = co_await UISystem::OpenBox<ExchangItems_MsgBox>(std::string(ExchangItems_MsgBox::kPath),
                                                             Layer_MessageBox_Medium);
  const gacha::Goods what(goods);
  box->PtInit(what.Award(), what.Name(), {pt_, goods["Price"].integer(), Surplus(goods)},
              goods["PTID"].integer(), poolType_);
}

void PtPropItem::Init(const Json& goods, std::int64_t secondsLeft, std::int64_t pt) {
  constexpr int kDay = 86400;
  goods_ = goods;
  gacha::Goods(goods).Draw(*m_icon);
  m_labPropName->text = gacha::Goods(goods).Name();
  // Whole days, rounded down: 100000 seconds give 1, and less than a day gives 0.
  m_labTime->text = std::to_string(secondsLeft / kDay) + Common::FillByKey("day");
  m_labSurplus->text = Surplus(goods);
  m_labPT->text = PriceText(goods["Price"], pt);
}
