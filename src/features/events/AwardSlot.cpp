/*
 * Sets the award and the marks of a slot; without an award the slot hides and its item is left
 * untouched.
 */
#include "features/events/AwardSlot.h"

void events::AwardSlot::Show(const Json& award, State state) {
  object().Show(static_cast<bool>(award));
  if (award) m_awardItem->SetData(award, true);
  m_received = state.received;
  m_renPoint = state.ready;
  m_lock = state.locked;
  m_lock2 = state.ahead;
}
