/*
 * Gives the list its two clickable parts, an entry button and a channel tab. Neither changes the
 * selection itself: a click goes up through CallAbove with the clicked object, and the look
 * changes when SetState is called.
 */
#pragma once

#include "features/activitycentre/window/Channels.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/Mark.h"

// An entry in the list of the activity centre.
class ActivityCenterModuleButton : public Component {
 public:
  void SetButtonName(const std::string& name) { txt_title->text = name; }
  void SetState(bool selected);
  void SetTopBottomLineActive(bool top, bool bottom);
  void SetRedPointVisible(bool visible) { obj_red_point = visible; }
  void Clear();
  // Passes its own object, from which the handler can reach the button and its Index.
  void OnClickSelect() { object().CallAbove("SwitchModuleButtons", &object()); }
  CALLS(ActivityCenterModuleButton, OnClickSelect)

  int Index = 0;  // among all entries of its channel
  MARK(spr_selected, spr_selected_block, obj_red_point, obj_line_top, obj_line_bottom);
  FIELD(Label, txt_title);
};

// The tab of a channel.
class ActivityCenterModuleEntrance : public Component {
 public:
  void SetState(bool selected);
  void OnClickSelect() { object().CallAbove("SwitchModuleEntrance", &object()); }
  CALLS(ActivityCenterModuleEntrance, OnClickSelect)

  activitycentre::Channel channel = activitycentre::Channel::Activity;
  FIELD(Label, txt_title);
  FIELD(Sprite, spr_icon);
  MARK(spr_selected);
};
