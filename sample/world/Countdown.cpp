/*
 * Reckons from moments kept in the ledger or by the caller, so nothing has to tick.
 */
#include "sample/world/Countdown.h"

#include <algorithm>

#include "sample/Now.h"

namespace sample {

std::int64_t Played(Game& game) {
  Json ledger = game.Data("ledger");
  if (!ledger["began"]) ledger.set("began", std::int64_t{Now()});
  return std::max<std::int64_t>(Now() - ledger["began"].integer(), 0);
}

std::int64_t SecondsLeft(Game& game, std::int64_t period) {
  // After 250 seconds, a period of 100 has 50 left; after 200 it has 100, not 0.
  return period - Played(game) % period;
}

void Wait(Game& game, const char* name, std::int64_t seconds) {
  Json ledger = game.Data("ledger");
  if (!ledger["waits"]) ledger.set("waits", Json::Object());
  ledger["waits"].set(name, Now() + seconds);
}

std::int64_t WaitLeft(Game& game, const char* name) {
  return std::max<std::int64_t>(game.Data("ledger")["waits"][name].integer() - Now(), 0);
}

std::int64_t Regained(std::int64_t& since, std::int64_t now, std::int64_t seconds, std::int64_t lacking) {
  since = since ? std::min(since, now) : now;
  const std::int64_t points = std::min((now - since) / seconds, lacking);
  // Seconds short of a point are kept: 70 seconds at 30 a point give 2, and since moves on by 60.
  // Once all points are back, they are dropped.
  since = points < lacking ? since + points * seconds : now;
  return points;
}

}  // namespace sample
