/*
 * Counts a label from the number shown to a new one and colours it by its share of the maximum.
 * StepTo sets the goal, Frame moves stepValue_ towards it and ShowStep draws it, while
 * currentValue_ is the goal from the start. Callbacks gather in one list, which is emptied when a
 * count ends by itself, by SetCurrent, by SetUnknown or by being disabled. SetMax draws nothing,
 * so it belongs before the number.
 */
#include "ui/kit/text/TweenNumber.h"

#include "core/GameClient.h"
#include "platform/system/Time.h"

// However a count has ended, those who wait for it go on.
static void TellEnd(std::vector<Callback<>>& waiting) {
  for (Callback<>& callback : std::exchange(waiting, {})) GameClient::NextTick(std::move(callback));
}

void TweenNumber::Created() {
  if (!m_pobjLabel) m_pobjLabel = object().Get<Label>();
  if (m_pobjLabel) m_colorOrigin = m_pobjLabel->color;
}

void TweenNumber::SetCurrent(int value) {
  if (m_bUnknown) return;
  m_bStepping = false;
  currentValue_ = stepValue_ = value;
  ShowStep();
  TellEnd(m_pfunCallback);
}

void TweenNumber::StepTo(int to, double seconds, Callback<> callback) {
  if (m_bUnknown || to == currentValue_) return GameClient::NextTick(callback);
  m_pfunCallback.push_back(std::move(callback));
  // An inactive one jumps to the goal. The callback is already in the list, so SetCurrent tells it
  // too.
  if (!active()) return SetCurrent(to);
  // Starts from what is shown, so a new goal in the middle of a count makes no jump. In 64 bits,
  // since the difference of two ints may not fit in one.
  m_n32Amply = std::int64_t{to} - stepValue_;
  currentValue_ = to;
  m_fStartTime = Time::Now();
  m_fTotalTime = seconds;
  m_bStepping = true;
}

void TweenNumber::SetUnknown() {
  m_bUnknown = true;
  m_bStepping = false;
  // Rate() is 1 from now on, like the full bar.
  maxValue_ = currentValue_ = 1;
  if (m_pobjLabel) m_pobjLabel->text = *m_strPrefix + "?????";
  if (m_pobjProgressBar) m_pobjProgressBar->fill = 1;
  TellEnd(m_pfunCallback);
}

void TweenNumber::Frame() {
  if (!m_bStepping) return;
  const double elapsed = Time::Now() - m_fStartTime;
  // The last step takes the whole way, so rounding can't miss the goal. A time of 0 ends here as
  // well, before anything is divided by it.
  m_bStepping = elapsed < m_fTotalTime;
  const auto gone = m_bStepping
                        ? static_cast<std::int64_t>(elapsed * static_cast<double>(m_n32Amply) / m_fTotalTime)
                        : m_n32Amply;
  // From 1000 to 850 the way is -150; at half time gone is -75, which gives 850 + 150 - 75 = 925.
  stepValue_ = static_cast<int>(currentValue_ - m_n32Amply + gone);
  ShowStep();
  if (!m_bStepping) TellEnd(m_pfunCallback);
}

void TweenNumber::Disabled() {
  if (m_bStepping) SetCurrent(currentValue_);
}

std::string TweenNumber::Shown() const {
  if (!m_bCutNum || stepValue_ < m_nMinCuttableNum) return std::to_string(stepValue_);
  const bool millions = stepValue_ >= 1'000'000;
  // Rounded up: 12,001 is 13K and 1,000,001 is 2M.
  return fmt::format("{:.0f}{}", std::ceil(stepValue_ / (millions ? 1e6 : 1e3)), millions ? "M" : "K");
}

void TweenNumber::ShowStep() {
  if (!m_pobjLabel) return;
  // 0 of 0 is not a number, fails all the comparisons below and keeps the original colour.
  const float rate = static_cast<float>(stepValue_) / static_cast<float>(maxValue_);  // of nothing: infinite
  m_pobjLabel->color = rate <= 0.15f  ? *m_colorDanger
                       : rate <= 0.3f ? *m_colorLow
                       : rate > 1     ? *m_colorOver
                                      : m_colorOrigin;
  m_pobjLabel->text = *m_strPrefix + Shown() + *m_strSufix;
  if (m_pobjProgressBar && maxValue_ != 0) m_pobjProgressBar->fill = rate;
}
