#pragma once

#include "platform/scene/Component.h"

// Sells energy: a button that offers it, and the same offer for whoever else runs out of it.
class popWindow_Buy : public Component {
 public:
  // The callback gets 1 when the player has bought some, and is not called otherwise.
  static Task<> PopBuyEnergy(Callback<int> bought = {});
  static int Price(int boughtBefore, double discount);

  void OnClick() { PopBuyEnergy(); }
  CALLS(popWindow_Buy, OnClick)
};
