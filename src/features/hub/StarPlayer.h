#pragma once

#include "platform/widgets/Widgets.h"

// A star that sparkles when it is told to: it lights up and goes out again, spinning faster and faster.
class StarPlayer : public Component {
 public:
  Task<> Play();  // not while it does, nor in the second after that

  SETTING(Curve, m_ShinyCurve, Curve{{0, 0}, {0.3f, 1}, {0.7f, 1}, {1, 0}});  // its light over that time
  SETTING(double, m_fDuration, 1.5);
  SETTING(float, m_fStartRotateSpeed, 30);  // degrees a second,
  SETTING(float, m_fRotateSpeedUp, 5);      // and how many more each frame

  void Created() override { object().Get<Widget>()->SetAlpha(0); }
  void Frame() override;
  CALLS(StarPlayer, Play)

 private:
  bool m_bIsPlaying = false;
  float m_fRotateSpeed = 0;
};
