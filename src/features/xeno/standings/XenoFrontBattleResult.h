#pragma once

#include "features/xeno/XenoWindow.h"
#include "platform/motion/Tween.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// What a ranked battle has brought: score, streak, and experience on a bar that fills.
class XenoFrontBattleResult : public XenoWindow {
 public:
  static constexpr std::string_view kPath = "GUI/XenoFront/UIXenoFrontBattleResult";

  void OnLoad(Navigation& navigation) override;
  CALLS(XenoFrontBattleResult)

  FIELD(Object, m_win, m_lose, m_streakObj);
  FIELD(Label, m_score, m_addScore, m_streakNum, m_lv, m_exp);
  FIELD(SlicedProgressBar, m_slider);

 private:
  Task<> PlaySliderAnimation(std::int64_t gained, std::int64_t before);
  Tween Slide(float from, float to);
};
