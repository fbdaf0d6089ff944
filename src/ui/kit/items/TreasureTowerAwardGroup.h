#pragma once

#include "ui/kit/rewards/CommonReward.h"

// An award of the treasure tower: tickets for more draws, or anything else.
class TreasureTowerAward : public Component {
 public:
  // Those that the player can have now glow; one that is gone for good is grey and ticked.
  void SetAward(const Json& award, bool canReceive, bool isReceived);
  CALLS(TreasureTowerAward)

  FIELD(Object, obj_ticket, obj_prop);  // one of them is shown
  FIELD(Object, spr_ticket_highlight, spr_prop_highlight, tex_hook);
  FIELD(Texture, tex_ticket_icon);
  FIELD(Label, txt_ticket_count);
  FIELD(CommonReward, commonReward);
};

// The awards of one layer, among which the player chooses.
class TreasureTowerAwardGroup : public Component {
 public:
  // Each has "award" and "single_use". One for a single use is gone once the layer's was received.
  void SetAwards(const Json& awards, bool canReceive, bool isReceived);
  CALLS(TreasureTowerAwardGroup)

  FIELDS(TreasureTowerAward, obj_awards);
  FIELD(Object, spr_symbol);  // between two of them
};
