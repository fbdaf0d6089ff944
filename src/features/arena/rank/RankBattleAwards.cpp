/*
 * Shows what each range of places in a ranking earns. Init picks the heading and the request by
 * type, then fills the list, and each row turns one entry into a range, a title and an award cell.
 */
#include "features/arena/rank/RankBattleAwards.h"

#include "ui/framework/AskToOpen.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

using enum award::Type;

// Indexed by RankBattleAwards::Type, so the order must follow that enum.
constexpr const char* kRowTitles[] = {"HD_rankBattle_rankAwards", "HD_rankSeasionBattle_rankAwards",
                                      "HD_honourBattle_rankAwards"};
// The amount and the id are both read from "value"; the type decides which of them it means.
const AwardForm kAwards{.type = "type",
                        .amount = "value",
                        .id = "value",
                        .count = "num",
                        .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kChips, kItem, kContractTickets,
                                  kDragonGlass, kInoriStones},
                        .countText = "x {}",
                        .anyCard = true};

}  // namespace

Task<> RankBattleAwards::Init(Type type) {
  m_objRankTitle = type != kHonour;
  m_objHonourTitle = type == kHonour;
  // The arena has a request of its own; season and honour share one and are told apart by the
  // enum's number, 1 or 2.
  auto request = type == kArena
                     ? AskToOpen(this, "arena.php?do=GetRankAwardInfo")
                     : AskToOpen(this, "seasonArena.php?do=GetRankAward", {{"Type", static_cast<int>(type)}});
  const auto answer = co_await request;
  m_labelRank->text = answer["Rank"].text();
  m_Cycle->Init(answer["rankList"],
                [type](RankBattleAwardTarget& row, const Json& entry) { row.Init(entry, type); });
}

void RankBattleAwardTarget::Init(const Json& entry, RankBattleAwards::Type type) {
  const std::string start = entry["range"]["start"].text(), end = entry["range"]["end"].text();
  // A range from 4 to 10 reads "4~10", and one from 1 to 1 just "1".
  m_labelRankNum->text = start == end ? start : start + "~" + end;
  m_labelRankTitle->stringID = kRowTitles[type];
  // Works on a copy, because "num" may be erased below and the list's entry must keep it.
  Json award = entry.clone();
  if (const auto kind = entry["type"].integer(); kind == kCard || kind == kRune)
    award.erase("num");  // always one
  m_award->Show(award, kAwards);
}
