#pragma once

#include <string>

#include "ui/kit/text/PriceLabel.h"

namespace gacha {

inline constexpr std::string_view kStonePicture = "00";  // among those of items
inline constexpr std::string_view kPointsItem = "9001";

// The pool of this "Type" in an answer about the pools, else the first one. Absent when there is none.
Json FindPool(const Json& pools, std::string_view type);

enum class Draw { Once, Ten };

// How a draw is paid, and what its button does.
struct Payment {
  enum Press { Confirm, OfferStones, Nothing };
  std::string picture;  // of stones, or of the pool's ticket
  std::int64_t price = 0;
  PriceLabel::Purse purse;
  Press press = Confirm;
};
Payment PaymentFor(const Json& pool, const UserInfo& player, Draw draw);

inline bool TakesStones(const Json& pool) {
  return pool["ChooseStatus"].text() != "2";
}
inline bool TakesTickets(const Json& pool) {
  return pool["ChooseStatus"].text() != "1";
}

}  // namespace gacha
