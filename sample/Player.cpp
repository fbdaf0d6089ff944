#include "sample/Player.h"

#include <fmt/format.h>

#include "sample/Request.h"

namespace sample {

void Player::Pay(const std::string& name, std::int64_t amount) {
  constexpr int kOfferEnergy = 4;  // the client then opens the energy purchase
  if (Amount(name) < amount)
    throw Refusal(fmt::format("You need {} {}, but have {}.", amount, name, Amount(name)),
                  name == "Energy" ? kOfferEnergy : 0);
  Gain(name, -amount);
}

}  // namespace sample
