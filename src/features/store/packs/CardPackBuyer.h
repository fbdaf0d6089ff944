#pragma once

#include <functional>
#include <string>
#include <vector>

#include "features/store/goods/StoreGoods.h"
#include "features/store/packs/StoreCard.h"
#include "platform/scene/Component.h"
#include "platform/scene/Task.h"
#include "ui/kit/boxes/WillPay.h"

namespace store {

// What a single card pack costs.
Costs CostsOf(const StoreGoods& goods, bool countContractTickets = true);
bool SellsTen(const StoreGoods& goods, const Costs& costs);  // at once; the player has enough

// The cards of a purchase, then its fragments, from the texts of the answer.
std::vector<DrawnCard> ReadDraw(std::string_view cards, std::string_view fragments,
                                std::string_view basicSkills);

// A card pack that has been opened.
struct PackPurchase {
  StoreGoods goods;
  bool isTenTimesBatch = false;
  std::vector<DrawnCard> drawn;
};

}  // namespace store

// Buys card packs for the window that it lies in: it looks at the purse, asks, pays, and has the cards
// revealed, if there are any. When that is over, the window hears OnGatchaOver.
class CardPackBuyer : public Component {
 public:
  static constexpr double kLockSeconds = 3;  // after a purchase, in which no other is offered

  Task<> Offer(std::function<StoreGoods()> goods);       // as they are on sale by then
  void BuyUnasked(const StoreGoods& goods, bool batch);  // when the purse allows
  void Unlock();
  void OfferAgain(const std::vector<StoreGoods>& goods) const;  // in the UIStoreContinueBuy, at today's price
  CALLS(CardPackBuyer)

  SETTING(bool, countsContractTickets, true);  // false: an offer leaves them to the server
  OPTIONAL_FIELD(Object, inputLock);           // shown while it is locked
  Callback<bool> onAnswer;                     // whether it was bought; before the cards are revealed
  store::PackPurchase last;

 private:
  Task<> NetSBuy(StoreGoods goods, bool batch);
  Task<bool> AskHowMany(StoreGoods goods, int& count);
};
