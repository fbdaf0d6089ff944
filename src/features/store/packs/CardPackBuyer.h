#pragma once

#include <optional>
#include <string>
#include <vector>

#include "features/store/goods/StoreGoods.h"
#include "features/store/packs/StoreCard.h"
#include "platform/scene/Component.h"
#include "platform/scene/Task.h"

namespace store {

// Whether a player can pay for a card pack.
struct Means {
  std::optional<StoreGoods::Currency> lacking;  // for a single one
  bool batch = false;                           // ten at once are on offer, and he has enough
};
Means MeansFor(const StoreGoods& goods, const UserInfo& player, bool countContractTickets = true);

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

  Task<> Offer(StoreGoods goods);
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
  Task<> TellOfLack(StoreGoods::Currency currency);
};
