#pragma once

#include "platform/Curve.h"
#include "platform/Widgets.h"

// The hub's slow motions: the ring behind its main button, and the clouds.
class MainInterfaceAnim : public Component {
 public:
  void ChangeRotateDirection();  // picks one anew

  void Started() override;
  void Frame() override;
  CALLS(MainInterfaceAnim)

  FIELD(Object, m_tranCloudsParent);
  FIELD(Object, m_tranMainBtnBG);
  SETTING(float, speed, 1.7f);  // degrees a second

 private:
  float angle_ = 0;
};

// A cloud that crosses the sky again and again; one that is higher up is faster.
class CloudPlayer : public Component {
 public:
  // The sky: where clouds come from and where they go, and the band in which they fly.
  SETTING(float, m_nStartX, -800);
  SETTING(float, m_nEndX, 800);
  SETTING(float, m_nUpY, 280);
  SETTING(float, m_nDownY, 100);
  SETTING(double, m_fFastest, 280);  // seconds for the whole way, at the top of the band
  SETTING(double, m_fLowest, 720);   // and at its foot

  Task<> Init();  // from now on, from anywhere in the sky
  CALLS(CloudPlayer)

 private:
  float RandomY() const;
  double Duration() const;
};
