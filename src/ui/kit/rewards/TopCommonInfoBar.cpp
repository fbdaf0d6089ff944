/*
 * Lays out the currencies at the top of a shop and handles their plus buttons. A window passes the
 * currencies it wants, and each entry of the bar is shown or hidden by its index. The crystal
 * button first asks for the exchange rate and hands the answer on to the offer.
 */
#include "ui/kit/rewards/TopCommonInfoBar.h"

#include "ui/kit/Seams.h"
#include "ui/kit/navigation/OfferCrystals.h"
#include "ui/kit/navigation/ShortcutButtons.h"

void TopCommonInfoCurrencyObj::SetButtonVisible(bool visible) {
  btn_plus->object().Show(visible);
  // Without the button the text gets 32 more in width and starts 10 further right; its height and
  // depth stay.
  txt_curreny->lineWidth = visible ? 124 : 156;
  const Vec3 place = txt_curreny->object().position();
  txt_curreny->object().SetPosition({visible ? 0.f : 10.f, place.y, place.z});
}

void TopCommonInfoBar::SetCurrenyButtons(const std::vector<std::pair<CurrenyType, bool>>& shown) {
  for (std::size_t i = 0; i < objs_currency.size(); ++i) {
    // The index is taken as the currency type, so the objects must keep the order of the enum.
    // With Crystal and Gold given, indices 0 and 1 show and the rest hide.
    const auto found =
        std::ranges::find(shown, static_cast<CurrenyType>(i), &std::pair<CurrenyType, bool>::first);
    objs_currency[i]->SetButtonVisible(found != shown.end() && found->second);
    objs_currency[i]->object().Show(found != shown.end());
  }
}

Task<> TopCommonInfoBar::OnClickCrystalDiamondPlusButton() {
  if (!seams::IsAccountBound()) {
    ButtonCharge::OpenShop();  // which has the account bound first
    co_return;
  }
  OnInoriStoneChanged(co_await AskCrystalRate(this));
}

void TopCommonInfoBar::OnInoriStoneChanged(const GameServer::Response& answer) {
  OfferCrystalsAt(answer);
}

void TopCommonInfoBar::OnClickInoriStonePlusButton() {
  ButtonCharge::OpenShop();
}
