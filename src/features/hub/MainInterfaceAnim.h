#pragma once

#include "ui/kit/widgets/SlowMotion.h"

// The ring behind the hub's main button.
class MainInterfaceAnim : public SlowMotion {
 public:
  void ChangeRotateDirection();  // picks one anew
  FIELD(Object, m_tranMainBtnBG);
  SETTING(float, speed, 1.7f);  // degrees a second
  CALLS(MainInterfaceAnim)

 private:
  void Move(double seconds) override;
};

// A cloud that crosses the sky again and again; one that flies higher is faster.
class CloudPlayer : public SlowMotion {
 public:
  // Where clouds come from and go to, and the band in which they fly.
  SETTING(float, m_nStartX, -920);
  SETTING(float, m_nEndX, 920);
  SETTING(float, m_nUpY, 290);
  SETTING(float, m_nDownY, 130);
  SETTING(double, m_fFastest, 280);  // seconds for the whole way, at the top of the band
  SETTING(double, m_fLowest, 720);   // and at its foot

  void Created() override;  // anywhere in the sky
  CALLS(CloudPlayer)

 private:
  void Move(double seconds) override;
  double pause_ = 0;  // before it comes back
};
