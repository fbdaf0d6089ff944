/*
 * Replaces the drawing step of the countdown with a table text when it has an id. Init stores that
 * id before setTime, which draws at once. 3725 seconds fill in 0, 1, 2 and 5.
 */
#include "ui/kit/time/TimeShow.h"

#include "ui/kit/common/Common.h"
#include "ui/kit/time/Duration.h"

void TimeShow::Init(int total, std::string stringID, std::string format, TimeCallback callback) {
  m_stringID = std::move(stringID);
  SetCallback(std::move(callback));
  setTime(total, std::move(format));
}

void TimeShow::ShowTime() {
  if (m_stringID.empty()) return TimeCountdown::ShowTime();
  auto [days, hours, minutes] = TimeStampToDHM(NowTime());
  m_labelTimeTxt->SetText(
      Common::FillByKey(m_stringID, {days, hours, minutes, fmt::to_string(NowTime() % 60)}));
}
