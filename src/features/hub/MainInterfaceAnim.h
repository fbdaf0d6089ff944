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

// Objects that are shown together, wherever they stand: the hub's dress for every day, or for the New Year.
class MainInterfaceBackground : public Component {
 public:
  void SetAnimOn(bool on);
  FIELDS(Object, m_szAnims);
  CALLS(MainInterfaceBackground)
};

// Lights that flicker: a picture of four parts, one above the other, which it shows in turn.
class LightEffectAnimation : public SlowMotion {
  CALLS(LightEffectAnimation)

 private:
  void Move(double seconds) override;
  int count = 0;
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
