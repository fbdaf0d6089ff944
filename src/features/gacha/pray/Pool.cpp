#include "features/gacha/pray/Pool.h"

namespace gacha {

Json FindPool(const Json& pools, std::string_view type) {
  for (Json pool : pools["Inori"])
    if (pool["Type"].text() == type) return pool;
  return pools["Inori"][0];
}

std::string Payment::Caption() const {
  return (affordable ? "" : "[FF0000]") + std::to_string(price);
}

Payment PaymentFor(const Json& pool, std::int64_t stones, Draw draw) {
  const bool ten = draw == Draw::Ten;
  const std::int64_t inTickets = pool[ten ? "PropTenTimesBatchCost" : "PropCost"].integer();
  const bool hasTickets = pool["UserPropNum"].integer() >= inTickets;
  if (!TakesStones(pool) || (TakesTickets(pool) && hasTickets))
    return {pool["PropId"].text(), inTickets, hasTickets, hasTickets ? Payment::Confirm : Payment::Nothing};

  const std::int64_t inStones = pool[ten ? "StoneTenTimesBatchCost" : "StoneCost"].integer();
  const bool hasStones = stones >= inStones;
  const std::string status = pool["ChooseStatus"].text();
  const bool known = status == "1" || status == "3";  // of any other, only the server knows what will do
  return {std::string(kStonePicture), inStones, hasStones,
          !hasStones && known ? Payment::OfferStones : Payment::Confirm};
}

}  // namespace gacha
