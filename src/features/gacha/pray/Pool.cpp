/*
 * Finds the pool to show and decides whether a draw from it is paid in tickets or stones.
 */
#include "features/gacha/pray/Pool.h"

namespace gacha {

Json FindPool(const Json& pools, std::string_view type) {
  for (Json pool : pools["Inori"])
    if (pool["Type"].text() == type) return pool;
  return pools["Inori"][0];
}

Payment PaymentFor(const Json& pool, const UserInfo& player, Draw draw) {
  const bool ten = draw == Draw::Ten;
  const std::int64_t inTickets = pool[ten ? "PropTenTimesBatchCost" : "PropCost"].integer();
  const std::int64_t tickets = pool["UserPropNum"].integer();
  const bool hasTickets = tickets >= inTickets;
  // Tickets come first when the pool takes both, but only if they cover the whole price: 7 tickets
  // for a price of 10 mean stones. A pool that takes tickets alone stays with them, and its button
  // then does nothing.
  if (!TakesStones(pool) || (TakesTickets(pool) && hasTickets))
    return {pool["PropId"].text(), inTickets, [tickets](const UserInfo&) { return tickets; },
            hasTickets ? Payment::Confirm : Payment::Nothing};

  const std::int64_t inStones = pool[ten ? "StoneTenTimesBatchCost" : "StoneCost"].integer();
  const bool hasStones = player.InoriStone() >= inStones;
  const std::string status = pool["ChooseStatus"].text();
  const bool known = status == "1" || status == "3";  // of any other, only the server knows what will do
  return {std::string(kStonePicture), inStones, &UserInfo::InoriStone,
          !hasStones && known ? Payment::OfferStones : Payment::Confirm};
}

}  // namespace gacha
