/*
 * Fills one cell with an award's record and its display name.
 */
#include "features/battlepass/NamedAwardCell.h"

void battlepass::NamedAwardCell::InitItem(const rest::Award& award) {
  m_awardItem->SetData(award.UiRecord(), true);
  m_awardItem_name->text = award.DisplayName();
}
