/*
 * Counts towards until_, a fixed moment of real time, so uneven frames add no error. setTime
 * starts it and draws at once, then Frame calls SetLeft when the whole seconds change, and SetLeft
 * updates button, wait object and label together.
 */
#include "ui/kit/time/TimeCountdown.h"

#include "core/LanguageSystem.h"
#include "platform/system/Time.h"
#include "ui/kit/time/Duration.h"

void TimeCountdown::Created() {
  if (!m_labelTimeTxt) m_labelTimeTxt = object().Get<StringIDLabel>();
  if (m_btnSkip) m_btnSkip->interactable = false;
  if (m_objWait) m_objWait->Hide();
}

void TimeCountdown::setTime(int time) {
  flag = true;
  until_ = Time::Real() + time;
  SetLeft(time);
}

void TimeCountdown::SetLeft(int seconds) {
  m_n32Time = std::max(seconds, 0);
  if (m_btnSkip) m_btnSkip->interactable = m_n32Time > 0;
  if (m_objWait) m_objWait->Show(m_n32Time > 0);
  ShowTime();
}

void TimeCountdown::setTime(int time, std::string format) {
  // Stored first, because setTime already draws with it.
  m_strFormat = std::move(format);
  setTime(time);
}

void TimeCountdown::setlimitTime(int time) {
  const std::string& language = LanguageSystem::lang();
  if (language == "chs" || language == "en") limittime = language == "chs";
  setTime(time);
}

void TimeCountdown::Frame() {
  if (!flag) return;
  const int left = Time::SecondsTo(until_);
  // Runs one second past the end, so that the 0 can be seen. The flag falls before the callback is
  // called, so a callback may start the next countdown with setTime.
  flag = Time::Real() < until_ + 1;
  if (flag && left == m_n32Time) return;
  SetLeft(left);
  if (!flag) m_pfunCallback();
}

void TimeCountdown::ShowTime() {
  if (!m_labelTimeTxt) return;
  m_labelTimeTxt->SetText(limittime ? SecondToStrTime_new(m_n32Time, *m_strFormat)
                                    : SecondToStrTime(m_n32Time, *m_strFormat));
}
