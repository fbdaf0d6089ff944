/*
 * Lets the player edit the store's filter on a copy, choices_, which goes back through chosen_ on
 * confirming and is dropped on closing. A press changes flags by way of Toggle, and Redraw then
 * sets all ticks from the flags, so ticks hold no state of their own.
 */
#include "features/activitycentre/exchangestore/ExchangeStoreKeySotreBox.h"

#include <algorithm>

#include "features/activitycentre/exchangestore/ExchangeStoreItem.h"

namespace {

bool IsTicked(const std::vector<bool>& flags, std::size_t toggle) {
  return toggle == 0 ? std::find(flags.begin(), flags.end(), false) == flags.end() : flags.at(toggle - 1);
}

}  // namespace

void ExchangeStoreKeySotreBox::Init(const ExchangeStoreChoices& current,
                                    Callback<ExchangeStoreChoices> chosen) {
  choices_ = current;
  chosen_ = std::move(chosen);
  for (std::size_t i = 0; i < stateConditions.size(); ++i)
    stateConditions[i]->ClickHandle = {this, [this, i] { Toggle(choices_.state, i); }};
  for (std::size_t i = 0; i < costConditions.size(); ++i) {
    costConditions[i]->ClickHandle = {this, [this, i] { Toggle(choices_.cost, i); }};
    // Toggle 0 stands for the whole row and has no item, so toggle 1 shows kCostItems[0].
    if (i > 0)
      costConditions[i]->object().Get<ExchangeStoreCurrencyItem>()->Show(
          ExchangeStoreChoices::kCostItems.at(i - 1), "");
  }
  Redraw();
}

void ExchangeStoreKeySotreBox::Toggle(std::vector<bool>& flags, std::size_t toggle) {
  // With one of four flags off, toggle 0 is unticked and a press sets all four; the next press
  // clears all four.
  toggle == 0 ? flags.assign(flags.size(), !IsTicked(flags, 0)) : flags.at(toggle - 1).flip();
  Redraw();
}

void ExchangeStoreKeySotreBox::Redraw() {
  for (std::size_t i = 0; i < stateConditions.size(); ++i)
    stateConditions[i]->mGou->Show(IsTicked(choices_.state, i));
  for (std::size_t i = 0; i < costConditions.size(); ++i)
    costConditions[i]->mGou->Show(IsTicked(choices_.cost, i));
}

void ExchangeStoreKeySotreBox::OnClickedSure() {
  chosen_(choices_);
  Confirm();
}
