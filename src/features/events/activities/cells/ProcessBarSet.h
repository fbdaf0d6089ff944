#pragma once

#include <cstdint>
#include <vector>

#include "platform/scene/Layout.h"
#include "platform/widgets/Widgets.h"

// The way to a goal: a straight bar for most of it, and a cap that lights up at the very end.
class ProcessBarSet : public Component {
 public:
  void ReflashBar(std::int64_t now, std::int64_t total);
  void ReflashBarContinuity(std::int64_t days, std::int64_t total);  // a marker a day, in place of numbers
  void Created() override;
  CALLS(ProcessBarSet)

  bool isDiamon = false;          // the goal names its currency
  SETTING(float, m_scale, 0.9f);  // the share of the straight part
  FIELD(Sprite, foreGround, foreGroundCricle);
  FIELD(Object, m_text, m_checks);
  FIELD(Label, m_nowHave, m_Totalneed);
  FIELD(Template, check);  // its first child is the reached look, its second the other

 private:
  float m_startForceLength = 0, m_startForceCricleLength = 0;
};
