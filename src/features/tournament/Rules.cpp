/*
 * Reads the texts and records in which the server describes a tournament, and holds the rules for
 * a deck picked by chance. Pools and decks share one notation, so ReadPool serves both. StandingOf
 * folds the three days into one result in which later days outweigh earlier ones.
 */
#include "features/tournament/Rules.h"

#include "features/decks/Offers.h"

namespace tournament {
namespace {

// Each row names kDeckSize places counted from 0, the highest being 14, so a pool of 15 cards fits
// them all.
constexpr const char* kPicks[kPatterns] = {
    "0_5_6_8_9_11_12",  "0_1_3_7_9_11_14", "2_3_5_9_10_12_14", "1_4_7_8_10_12_13", "4_5_6_8_10_12_14",
    "1_2_8_9_10_11_14", "0_1_5_7_8_13_14", "0_3_4_8_9_13_14",  "1_2_5_7_10_11_12", "0_2_4_5_7_8_9"};

}  // namespace

std::vector<PoolEntry> ReadPool(std::string_view pool) {
  std::vector<PoolEntry> entries;
  for (const std::string& entry : decks::SplitIds(pool)) {
    const std::size_t mark = entry.find('&');
    entries.push_back({entry.substr(0, mark), mark == entry.npos ? "" : entry.substr(mark + 1)});
  }
  return entries;
}

void Deal::Take(const Json& told) {
  pool = told["CardAll"].text();
  left = told["ResetTime"].integer();
  price = told["ResetPrice"].integer(price);
}

UserCardInfo DealtCard(const std::string& cardId) {
  return UserCardInfo(Json::Object({{"UserCardId", "0"}, {"CardId", cardId}, {"Level", kCardLevel}}));
}

// The pattern must lie from 0 to kPatterns - 1. Places outside the pool are dropped and the lowest
// unused ones fill the gaps: pattern 0 with 10 cards keeps 0, 5, 6, 8, 9 and adds 1 and 2. A pool
// of 5 yields just its five places.
std::vector<std::string> PickByPattern(int pattern, int poolSize) {
  decks::Ids keys = decks::SplitIds(kPicks[pattern]);
  std::erase_if(keys, [&](const std::string& key) { return std::stoi(key) >= poolSize; });
  for (int place = 0; place < poolSize && std::ssize(keys) < kDeckSize; ++place) {
    if (std::ranges::count(keys, std::to_string(place)) == 0) keys.push_back(std::to_string(place));
  }
  return keys;
}

const char* GroupText(const Json& group) {
  constexpr const char* kNames[] = {"winner_group", "loser_group", "obsolete_group"};
  const std::int64_t number = group.integer();
  return number >= 1 && number <= std::ssize(kNames) ? kNames[number - 1] : "";
}

Standing StandingOf(const Json& record) {
  Standing standing;
  const auto join = [&](const Json& group) {
    // A value that names no group leaves the status of an earlier day in place.
    if (*GroupText(group)) standing.status = GroupText(group);
  };
  for (int day = 1; day <= kDays; ++day) {
    const Json matches = Day(record, day)["me"];
    if (matches.empty()) continue;
    const Json last = matches[matches.size() - 1];
    standing.entered = true;
    standing.prize = last["Bonus"].text();
    join(last["Group"]);
  }
  if (!standing.entered || !Day(record, kDays)) return standing;

  // The closing data of the last day overrides what the matches said about the prize. The status
  // follows it only when a bonus is given there: a bonus without a group puts it back to
  // notJoinRace, while entered stays true.
  const Json final = Day(record, kDays)["ExtData"];
  standing.prize = std::to_string(final["Bonus"].integer());
  if (!final["Bonus"]) return standing;
  if (!final["Group"]) standing.status = Standing().status;
  join(final["Group"]);
  return standing;
}

}  // namespace tournament
