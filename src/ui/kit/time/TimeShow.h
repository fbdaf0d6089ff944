#pragma once

#include "ui/kit/time/TimeCountdown.h"

// A countdown that can also be told in words: a text of the language table, in which "$0" to "$3" are the
// days, hours, minutes and seconds that are left.
class TimeShow : public TimeCountdown {
 public:
  // Without a text it is shown by its format, as "HH:mm:ss".
  void Init(int total, std::string stringID, std::string format, TimeCallback callback = {});
  bool isOver() const { return NowTime() < 1; }
  int GetNTime() const { return NowTime(); }
  CALLS(TimeShow)

 protected:
  void ShowTime() override;

 private:
  std::string m_stringID;
};
