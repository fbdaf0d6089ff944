#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// The player's invite code, how many have come by it, and the card that they bring.
class FriendInviteInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Society/friend/InviteFriendInterface";
  void OnLoad(Navigation& navigation) override;
  void OnShare() {}  // no network is connected
  CALLS(FriendInviteInterface, OnShare)

  FIELD(StringIDLabel, m_strLabelContent);
  FIELD(Label, m_labCode, m_labCount);
  FIELD(Object, m_cardPlace);
  FIELD(Button, m_btnShare);
};
