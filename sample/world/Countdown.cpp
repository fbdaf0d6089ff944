#include "sample/world/Countdown.h"

#include "sample/Now.h"

namespace sample {

std::int64_t Played(Game& game) {
  Json ledger = game.Data("ledger");
  if (!ledger["began"]) ledger.set("began", std::int64_t{Now()});
  return std::max<std::int64_t>(Now() - ledger["began"].integer(), 0);
}

std::int64_t SecondsLeft(Game& game, std::int64_t period) {
  return period - Played(game) % period;
}

}  // namespace sample
