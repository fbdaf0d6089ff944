#pragma once

#include "ui/kit/text/StringIDLabel.h"

// Counts seconds down on a label, on real time, and tells when it is over: a second after the label has
// reached 0.
//
//   m_timeRefill->SetCallback({this, &Shop::Refill});
//   m_timeRefill->setTime(3725);                  // 01:02:05
class TimeCountdown : public Component {
 public:
  using TimeCallback = Callback<>;

  void setTime(int time);
  void setTime(int time, std::string format);  // "HH:mm:ss" in any text
  void setlimitTime(int time);                 // Chinese has its own words for the units
  void SetCallback(TimeCallback callback) { m_pfunCallback = std::move(callback); }
  int NowTime() const { return m_n32Time; }  // left; never below 0
  double until() const { return until_; }    // by Time::Real()

  OPTIONAL_FIELD(StringIDLabel, m_labelTimeTxt);  // by itself the one on the same object
  OPTIONAL_FIELD(Button, m_btnSkip);              // ends the wait, and is grey while there is none
  OPTIONAL_FIELD(Object, m_objWait);              // is only seen during one; the countdown stands beside it
  SETTING(std::string, m_strFormat, "HH:mm:ss");

  void Created() override;
  void Frame() override;
  CALLS(TimeCountdown)

 protected:
  virtual void ShowTime();

 private:
  void SetLeft(int seconds);

  double until_ = 0;
  int m_n32Time = 0;
  bool flag = false;       // it runs
  bool limittime = false;  // shown with Chinese units
  TimeCallback m_pfunCallback;
};
