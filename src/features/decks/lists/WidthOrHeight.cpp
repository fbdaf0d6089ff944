/*
 * Fills each size left at 0 by itself; a size that was set stays.
 */
#include "features/decks/lists/WidthOrHeight.h"

void WidthOrHeight::Started() {
  const Object* background = object().Child("bg");
  if (!start || !background) return;
  if (Height() == 0) m_height = background->scale().y;
  if (Width() == 0) m_width = background->scale().x;
}
