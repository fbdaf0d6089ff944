/*
 * Flattens a boss's record into one list of award lines: places first, then the win, then honour,
 * each in the record's own order.
 */
#include "features/bosswar/BossAwards.h"

#include "platform/values/Numbers.h"

namespace bosswar {

std::vector<AwardLine> AwardLines(const Json& boss, const std::string& more) {
  using enum AwardLine::RankType;
  std::vector<AwardLine> lines;
  // An entry holds awards, or is one.
  const auto add = [&](AwardLine::RankType type, const Json& entry, const std::string& range) {
    for (const Json& award : entry["Awards"]) lines.push_back({type, range, award});
    if (!entry.has("Awards") && entry.has("AwardType")) lines.push_back({type, range, entry});
  };

  for (const Json& entry : boss["RankAwards"]) add(RankAwards, entry, entry["StartRank"].text());
  const Json win = boss["WinAward"];
  // A single win award is wrapped in a list, so that the loop does not run over its members.
  for (const Json& entry : win.isObject() ? Json::Array({win}) : win)
    add(WinAward, entry, entry["StartRank"].text());

  // Each range starts one above the end before it: ends of 100, 500 and 0 give "0-100", "101-500"
  // and "501-" with `more` behind it.
  std::int64_t start = 0;
  for (const Json& entry : boss["HonorAwards"].isArray() ? boss["HonorAwards"] : Json()) {
    const std::int64_t end = entry["EndHonor"].integer();
    add(HonorAwards, entry, std::to_string(start) + "-" + (end == 0 ? more : std::to_string(end)));
    start = SaturatedSum(end, std::int64_t{1});
  }
  return lines;
}

}  // namespace bosswar
