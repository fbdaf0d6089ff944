/*
 * Sends gifts of crystal or gold to the server and books the cost on the player model when the
 * server agrees. The choice box handles the two fixed gifts itself and hands its technology number
 * on to the gold box for the third. Gifts to a technology end in Donated(), while gold for the
 * resources only raises the total on the technology page. Init has to run first, as it brings the
 * number that decides between the two.
 */
#include "features/legion/boxes/DonationBoxes.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/LegionSetting.h"
#include "features/legion/LegionRules.h"
#include "features/legion/LegionTabControl.h"
#include "features/legion/pages/LegionTechnologyInterface.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

void DonationBox::Donated() {
  // Remembered until OnClickBack, so that several gifts in one visit cost a single reload of the
  // list.
  donated_ = true;
  AlphaBox::Tell("Donated");
  GetTabControl().m_objLegionTechInterface->Refresh();
}

void DonationBox::OnClickBack() {
  if (donated_) GetTabControl().ReloadList();
  LegionBox::OnClickBack();
}

void ChangeDonateTypeWindow::Init(int tech) {
  tech_ = tech;
  for (std::size_t i = 0; i < m_hints.size(); ++i) {
    // The texts count from 1, so m_hints[0] gets legionContribution1. An underscore in them stands
    // for a line break.
    std::string hint = Common::FillByKey(fmt::format("legionContribution{}", i + 1));
    std::ranges::replace(hint, '_', '\n');
    m_hints[i]->text = hint;
  }
}

Task<> ChangeDonateTypeWindow::Donate(int kind, int price) {
  // Without Init the number is still -1 and nothing is asked or sent.
  if (tech_ < 0 || !co_await AgreeCancelBox::Ask(fmt::format("contribution{}", kind))) co_return;
  const Form form{{"Coins", 0}, {"TechType", tech_}, {"Type", kind}};
  if (co_await Act(this, "legion.php?do=Donate", form, [price] { legion::SpendCash(price); })) Donated();
}

void ChangeDonateTypeWindow::OnClickType3() {
  GetTabControl().Open<DonateCoinWindow>().Init(tech_);
}

void DonateCoinWindow::OnClickAdd() {
  // An empty field counts as 0, and the test below asks whether there is a number, not whether it
  // is above zero: "" becomes 1000, 250 becomes 1250, and unreadable text stays as it is.
  const auto amount = m_amount->text->empty() ? 0 : Text::Whole(*m_amount->text);
  if (amount) m_amount->text = SaturatedSum(*amount, 1000);
}

// The lesser of purse and limit: 5000 coins under a limit of 3000 give 3000.
void DonateCoinWindow::OnClickMax() {
  m_amount->text =
      std::min<std::int64_t>(UserData::Info()->Coins(), LegionSetting::Instance().conis_contribute_limit());
}

Task<> DonateCoinWindow::OnSureButton() {
  // Empty or unreadable input becomes 0 and is turned away with the amounts below 1.
  const std::int64_t amount = Text::Whole(*m_amount->text).value_or(0);
  if (amount < 1) co_return co_await AlphaBox::Tell("legion.noAmount");
  const std::string_view refusal = legion::WhyNotDonate(amount, UserData::Info()->Coins(),
                                                        LegionSetting::Instance().conis_contribute_limit());
  if (!refusal.empty()) {
    AlphaBox::Tell(std::string(refusal));
    co_return;
  }
  // Reads the purse again when it pays, so a change during the wait for the answer is not
  // overwritten.
  const auto pay = [amount] { UserData::Info()->SetCoins(UserData::Info()->Coins() - amount); };
  if (tech_ != LegionTechnologyInterface::kResources) {
    const Form form{{"TechType", tech_}, {"Type", 3}, {"Coins", amount}};
    if (co_await Act(this, "legion.php?do=Donate", form, pay)) Donated();
  } else if (co_await Act(this, "legion.php?do=Resources", {{"Coins", amount}}, pay)) {
    GetTabControl().m_objLegionTechInterface->ChangeLegionResource(amount);
    AlphaBox::Tell("DonateAssetDone");
  }
}
