/*
 * Fills the cells of one layer with its awards, and decides for each whether it glows, or is grey
 * and ticked. The group works out which awards are gone and passes that to each cell, which picks
 * the ticket or the ordinary look.
 */
#include "ui/kit/items/TreasureTowerAwardGroup.h"

#include "ui/kit/Seams.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/widgets/UIEffectExtensions.h"

using enum award::Type;

void TreasureTowerAward::SetAward(const Json& award, bool canReceive, bool isReceived) {
  const std::string item = award["AwardValue"].text();
  // Type and id must both match; an award of another type with the same value is no ticket.
  const bool isTicket = award["AwardType"].text() == kItem && item == seams::TreasureTowerTicket();
  obj_ticket->Show(isTicket);
  obj_prop->Show(!isTicket);
  if (isTicket) Common::LoadPropImg(item, tex_ticket_icon);
  txt_ticket_count->text = "×" + award["AwardNum"].text();
  commonReward->SetData(award);
  spr_ticket_highlight->Show(canReceive && !isReceived);
  spr_prop_highlight->Show(canReceive && !isReceived);
  tex_hook->Show(isReceived);
  UIEffectExtensions::SetGray(object(), isReceived);
}

void TreasureTowerAwardGroup::SetAwards(const Json& awards, bool canReceive, bool isReceived) {
  spr_symbol->Show(awards.size() > 1);
  for (int i = 0; const auto& cell : obj_awards) {
    const Json award = awards[i++];
    // Cells beyond the end of the list are hidden, and awards beyond the last cell are not shown.
    cell->object().Show(static_cast<bool>(award));
    if (!award) continue;
    // After the layer was received, an award without "single_use" still counts as not received, so
    // it keeps glowing while canReceive holds.
    cell->SetAward(award["award"], canReceive, isReceived && award["single_use"].flag());
    // Set back to 1 as well, since the same cell may have shown a single, larger award before.
    cell->object().SetScale(awards.size() == 1 ? 1.2f : 1);
  }
  object().GetBelow<Grid>()->Reposition();
}
