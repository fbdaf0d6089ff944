/*
 * Swaps the plain picture for the shining one and shows or hides the name together with its
 * background.
 */
#include "features/campaign/world/Landmark.h"

void Landmark::SetSelect(bool selected) {
  m_picture->Show(!selected);
  m_pictureCopy->Show(selected);
}

void Landmark::ShowName(bool shown) {
  mapName->Show(shown);
  districtNameBg->Show(shown);
}
