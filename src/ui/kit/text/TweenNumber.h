#pragma once

#include "platform/widgets/Widgets.h"

// A label that counts to a new number, coloured by how much of its maximum that is:
//
//   <label field="m_labHp" class="TweenNumber" size="20" m_bCutNum="true" m_nMinCuttableNum="10000"/>
//
//   hp.SetMax(1200);
//   hp.StepTo(850, 0.5);
class TweenNumber : public Component {
 public:
  void SetMax(int value) { maxValue_ = value; }
  void SetCurrent(int value);                                     // at once
  void StepTo(int to, double seconds, Callback<> callback = {});  // calls back in the frame after its end
  void SetUnknown();                                              // "?????", for good

  int MaxValue() const { return maxValue_; }
  int CurrentValue() const { return currentValue_; }  // also while it is still counting there
  float Rate() const { return static_cast<float>(currentValue_) / static_cast<float>(maxValue_); }

  SETTING(bool, m_bCutNum, false);  // 12,345 is 13K
  SETTING(int, m_nMinCuttableNum, 0);
  SETTING(std::string, m_strPrefix, {});
  SETTING(std::string, m_strSufix, {});
  SETTING(Color, m_colorOver, {0.1f, 1, 0.1f, 1});  // more than its maximum
  SETTING(Color, m_colorLow, {1, 1, 0, 1});         // 30 % or less
  SETTING(Color, m_colorDanger, {1, 0, 0, 1});      // 15 % or less
  OPTIONAL_FIELD(Sprite, m_pobjProgressBar);        // filled as the number says
  OPTIONAL_FIELD(Label, m_pobjLabel);               // by itself the one on the same object

  void Created() override;
  void Frame() override;
  void Disabled() override;  // one that is hidden or destroyed is at the end of its count
  CALLS(TweenNumber)

 private:
  void ShowStep();
  std::string Shown() const;

  int maxValue_ = 0, currentValue_ = 0;
  int stepValue_ = 0;           // shown now
  std::int64_t m_n32Amply = 0;  // the whole way
  bool m_bStepping = false, m_bUnknown = false;
  double m_fStartTime = 0, m_fTotalTime = 0;
  Color m_colorOrigin;
  std::vector<Callback<>> m_pfunCallback;
};
