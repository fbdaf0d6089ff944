/*
 * Keeps the price and the purse, so that each change of the profile can colour the price anew.
 */
#include "ui/kit/text/PriceLabel.h"

#include "data/player/UserData.h"
#include "ui/kit/text/HeldOfNeeded.h"

void PriceLabel::Show(const Json& price, Purse purse) {
  price_ = price;
  purse_ = std::move(purse);
  OnUpdateUserInfo();
}

void PriceLabel::OnUpdateUserInfo() {
  std::string price = price_.text();
  // Without a purse or a loaded profile the plain price stands.
  if (purse_ && UserData::Info()) {
    const std::int64_t has = purse_(*UserData::Info());
    // With a colour set in held, 300 owned for a price of 200 reads 300/200; otherwise the price
    // stands alone.
    price = held->empty() ? PriceText(price_, has)
                          : HeldOfNeeded(has, price_.integer(), {.lacking = "FF0000", .enough = *held});
  }
  object().Get<Label>()->text = *before + price;
}
