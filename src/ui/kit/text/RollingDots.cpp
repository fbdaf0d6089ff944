/*
 * Each interval Frame shows one more dot of the grid below, as Created collected them. Once all
 * are out, the next interval hides them, so three dots take four intervals a round.
 */
#include "ui/kit/text/RollingDots.h"

#include "platform/system/Time.h"
#include "platform/widgets/Arrange.h"

void RollingDots::Created() {
  for (Object* dot : object().GetBelow<Grid>()->object().children()) m_szChildren.emplace_back(dot);
  Hide();
}

void RollingDots::StartRoll() {
  m_bRolling = true;
  index = 0;
}
void RollingDots::StopRoll() {
  m_bRolling = false;
  Hide();
}
void RollingDots::Hide() {
  for (const auto& dot : m_szChildren) dot->Hide();
  index = 0;
}

void RollingDots::Frame() {
  if (!m_bRolling || Time::Real() - m_fStartTime < m_fInterval) return;
  m_fStartTime = Time::Real();
  index < m_szChildren.size() ? m_szChildren[index++]->Show() : Hide();
}
