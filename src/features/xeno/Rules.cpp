/*
 * Works out what the season's page shows: daily awards, total awards with the score they belong
 * to, and links to the themes' skills. Both previews lay tiers over each other in the order of the
 * list, so a later tier wins a slot that both fill.
 */
#include "features/xeno/Rules.h"

#include "data/static/Names.h"

namespace xeno {
namespace {

void LayOver(rest::Awards& slots, const rest::Awards& awards) {
  // Only grows, so slots beyond a shorter tier keep their earlier awards.
  slots.resize(std::max(slots.size(), awards.size()));
  std::ranges::copy(awards, slots.begin());
}

}  // namespace

rest::Awards DailyPreview(const Showdata& season) {
  const auto tiers = season.DailyAwards();
  if (tiers.empty()) return {};
  const auto reached = [&](const DailyScoreAward& tier, int score) {
    return season.FightDailyTimes() >= tier.FightTimes() && score >= tier.HighestScore();
  };
  if (!reached(tiers.front(), season.AtkScore())) return tiers.front().Awards();
  rest::Awards slots;
  for (const DailyScoreAward& tier : tiers) {
    if (reached(tier, season.RoleHighestScore())) LayOver(slots, tier.Awards());
  }
  return slots;
}

TotalPreview::TotalPreview(const Showdata& season) {
  for (const SeasonScoreAward& tier : season.SeasonAwards()) {
    const bool first = !target, reached = season.RoleHighestScore() >= tier.TotalScore();
    // With tiers at 100, 200 and 300, a highest score of 250 ends with target 200, and one of 50
    // shows the first tier with target 100.
    if (!first && !reached) continue;
    LayOver(awards, tier.ScoreAward());
    target = tier.TotalScore();
    if (!reached) break;
  }
}

std::string ThemeLinks(const Ids& skills) {
  std::string html = R"(<font color="#ffffff">)";
  for (std::size_t at = 0; at < skills.size(); ++at) {
    html += fmt::format(R"(<a href ="skill:{}"> <u><font color="#b8c5cd">{}</font> </ u ></ a >)", skills[at],
                        NameOfSkill(skills[at]));
    html += at + 1 == skills.size() ? "</font>" : at % 2 ? "<br>" : "/";
  }
  return html;
}

}  // namespace xeno
