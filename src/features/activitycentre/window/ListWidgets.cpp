/*
 * Switches the marks, colours and texts of the list's buttons and channel tabs between their
 * selected and unselected looks.
 */
#include "features/activitycentre/window/ListWidgets.h"

static Color TitleColor(bool selected) {
  return selected ? Color{} : Color::Bytes(0xb1, 0xb8, 0xc2);
}

void ActivityCenterModuleButton::SetState(bool selected) {
  spr_selected = selected;
  spr_selected_block = selected;
  txt_title->color = TitleColor(selected);
  txt_title->effect = selected ? TextEffect::Outline : TextEffect::None;
}

void ActivityCenterModuleButton::SetTopBottomLineActive(bool top, bool bottom) {
  obj_line_top = top;
  obj_line_bottom = bottom;
}

// Leaves Index and both line marks as they are, so a caller that reuses the button has to set them
// itself.
void ActivityCenterModuleButton::Clear() {
  SetRedPointVisible(false);
  SetState(false);
  SetButtonName("");
}

void ActivityCenterModuleEntrance::SetState(bool selected) {
  spr_selected = selected;
  txt_title->color = TitleColor(selected);
  spr_icon->color = selected ? Color{} : Color::Bytes(0xb2, 0xb9, 0xc3);
}
