#pragma once

#include "platform/widgets/Widgets.h"

// How much of a currency the player has. It follows the profile, wherever a layout puts it:
//
//   <label class="Balance" currency="Cash" size="24"/>
class Balance : public Component {
 public:
  void Started() override { OnUpdateUserInfo(); }
  void OnUpdateUserInfo();
  CALLS(Balance, OnUpdateUserInfo)
  SETTING(std::string, currency, "Coins");  // by its name in the profile
};
