#pragma once

#include <functional>

#include "data/player/UserInfo.h"
#include "platform/widgets/Widgets.h"

// A price that is red while the player has less of what it is paid in. It follows his profile:
//
//   m_labPrice->Show(offer["Price"], &UserInfo::Cash);
//
// Its button still works: the server, or a message, tells him what he lacks.
class PriceLabel : public Component {
 public:
  using Purse = std::function<std::int64_t(const UserInfo&)>;

  void Show(const Json& price, Purse purse);  // without a purse it is never red
  void OnUpdateUserInfo();
  CALLS(PriceLabel, OnUpdateUserInfo)
  SETTING(std::string, before, {});  // "×"
  SETTING(std::string, held, {});  // the colour of what he has, which then stands before the price: "300/200"

 private:
  Json price_;
  Purse purse_;
};
