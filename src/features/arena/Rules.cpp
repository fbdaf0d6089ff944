/*
 * Works out the arena's win rates and waiting prices, and unpacks the season's decks from the
 * server's flat keys.
 */
#include "features/arena/Rules.h"

#include "features/decks/Offers.h"

namespace arena {

std::string WinRate(std::int64_t won, std::int64_t lost) {
  const double fights = static_cast<double>(won) + static_cast<double>(lost);
  // Rounds down: 2 won and 1 lost give 66.67, shown as "66%".
  return fights > 0 ? fmt::format("{}%", std::floor(static_cast<double>(won) * 100 / fights)) : "--";
}

std::int64_t CoolDownPrice(int seconds, std::int64_t perMinute) {
  // Rounds up to whole minutes: 61 seconds give 120 / 60 = 2, and 0 or less gives 0.
  const std::int64_t minutes = (std::int64_t{std::max(seconds, 0)} + 59) / 60;
  return minutes * std::clamp<std::int64_t>(perMinute, 0, std::numeric_limits<int>::max());
}

SeasonDecks::SeasonDecks(const Json& told)
    : defaultAttack(told["DefaultAtk"].integer(1)), fixedOrder(told["DefaultDefOrder"].text() == "1") {
  for (auto [kind, prefix] : {std::pair{kAttack, "ATK"}, {kDefence, "DEF"}}) {
    for (int number = 1; number <= kEach; ++number) {
      At(kind, number) = {told[fmt::format("{}UserCardIds{}", prefix, number)].text(),
                          told[fmt::format("{}Runes{}", prefix, number)].text()};
    }
  }
}

std::string SeasonDecks::Reserved(Kind kind, int number) const {
  decks::Ids others;
  int other = 0;
  for (const Deck& deck : decks[kDefence]) {
    // The count runs only for defence, so an attack deck gets an empty list and may share cards
    // with any other deck.
    if (kind == kDefence && ++other != number) others.push_back(deck.cards);
  }
  return decks::JoinIds(std::move(others));
}

}  // namespace arena
