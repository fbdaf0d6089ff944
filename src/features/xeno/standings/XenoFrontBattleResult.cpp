/*
 * Shows the outcome of the latest ranked battle and plays the experience gain on a bar. The stored
 * result holds the experience after the battle, so the starting point is worked out by
 * subtraction. The animation then runs as a task of its own.
 */
#include "features/xeno/standings/XenoFrontBattleResult.h"

void XenoFrontBattleResult::OnLoad(Navigation& navigation) {
  OpenOver(navigation);
  const xeno::XenoFrontBattleResultInfo result = known().xenoFrontResult.result();
  m_win->Show(result.isWin());
  m_lose->Show(!result.isWin());
  m_streakObj->Show(result.continueTimes() > 1);
  m_streakNum->text = std::to_string(result.continueTimes());
  m_score->text = std::to_string(result.atkScore());
  // Only a gain needs a sign added: 0 stays "0", and a loss brings its own minus.
  m_addScore->text = (result.addScore() > 0 ? "+" : "") + std::to_string(result.addScore());
  PlaySliderAnimation(result.addExp(), std::int64_t{result.roleExp()} - result.addExp());
}

// Fills the bar by the experience that was won. However much it is, it shows one new level at most.
Task<> XenoFrontBattleResult::PlaySliderAnimation(std::int64_t gained, std::int64_t before) {
  const xeno::Levels levels = known().getExpStage();
  const int level = levels.At(before);
  const std::int64_t total = before + gained;
  const bool atTop = level == levels.top(), rises = levels.At(total) > level;
  const bool reachesTop = rises && level + 1 == levels.top();

  m_lv->text = std::to_string(reachesTop ? level + 1 : level);
  // The figures belong to the old level, so they can pass its span: 80 before, 50 gained, in a
  // level from 0 to 100, reads 130(+50)/100. At the top both figures are that level's beginning.
  m_exp->text =
      fmt::format("{}[50FF86](+{})[-]/{}", atTop ? levels.Begin(level) : total - levels.Begin(level), gained,
                  atTop ? levels.Begin(level) : levels.Span(level));
  m_slider->value = levels.Progress(level, before);
  if (atTop) co_return;

  co_await Slide(levels.Progress(level, before), levels.Progress(level, total)).delay(0.5);
  // On reaching the top the new level is already on the label and there is no further bar to fill.
  if (!rises || reachesTop) co_return;
  m_lv->text = std::to_string(level + 1);
  Slide(0, levels.Progress(level + 1, total));
}

Tween XenoFrontBattleResult::Slide(float from, float to) {
  return Tween::Number(this, from, to, 1, [this](double now) { m_slider->value = static_cast<float>(now); });
}
