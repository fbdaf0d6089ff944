/*
 * Works out how many levels the player can pay for, shows the price of the picked amount, and buys
 * after a second confirmation. InitMessageBox copies the current level and the price of one level;
 * ShowAmount and OnClickBuyBtn multiply that price by the picker's amount, so InitMessageBox has
 * to come first. A purchase that goes through closes the box; a failed one shows its error and
 * leaves the box open.
 */
#include "features/battlepass/buying/BuyBattlePassLevelMessageBox.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/battlepass/Rules.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

namespace battlepass {

void BuyBattlePassLevelMessageBox::InitMessageBox() {
  const BattlePassAllInfo* pass = UserBattlePassData::Pass();
  if (!pass || !UserData::Info()) return Cancel();
  level = pass->Roleinfo.Level;
  shopPrice = pass->Confinfo.LevelConsume;
  const std::int64_t stones = UserData::Info()->InoriStone(), most = Affordable(stones, shopPrice);
  NotExchange->Show(stones < shopPrice);
  m_cost->Show(most > 0);
  m_picker->Init(most);
}

void BuyBattlePassLevelMessageBox::ShowAmount() {
  const std::int64_t levels = m_picker->amount();
  m_picker->m_labExchangeNum->text =
      Common::FillByKey("BuyBattlePassLevelMessageBox_buyLevel", {std::to_string(levels)});
  m_labPrice->text = BoundedProduct(levels, shopPrice);
  // At level 12 with 3 levels picked, the text gets 3 and 15, the level the purchase leads to.
  m_labDec->text = Common::FillByKey("BattlePass_exchangeDescribe",
                                     {std::to_string(levels), std::to_string(SaturatedSum(level, levels))});
}

Task<> BuyBattlePassLevelMessageBox::OnClickBuyBtn() {
  Once once(this, "buy");
  // Read once, before the first wait, so the question, its price and the request all use the same
  // count.
  const std::int64_t levels = m_picker->amount();
  auto question =
      co_await UISystem::OpenBox<AgreeCancelBox>(std::string(AgreeCancelBox::kPath), Layer_MessageBox_Medium);
  question->Init("BattlePass_LevelPurchaseSecondConfirmation");
  question->Format({std::to_string(levels), std::to_string(BoundedProduct(levels, shopPrice))});
  if (co_await question->Result() != 1) co_return;

  const auto bought = co_await Act(this, [&] { return BattlePassController::BuyBattlePassLevel(levels); });
  BattlePassController::OpenMessageBox(bought ? Common::FillByKey("ui_devilTrials_devilTrialsBuyOk")
                                              : bought.error);
  if (bought) Cancel();
}

}  // namespace battlepass
