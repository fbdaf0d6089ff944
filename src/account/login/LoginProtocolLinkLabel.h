#pragma once

#include "ui/kit/text/HtmlLabel.h"

// A text whose links "agreement" and "privacy" open the terms in the login box around it:
//
//   <object class="HtmlLabel LoginProtocolLinkLabel" textId="ui_login_protocol"/>
class LoginProtocolLinkLabel : public Component {
 public:
  SETTING(std::string, textId, {});

  void Created() override;
  void onLinkClicked(HtmlLinkText& link);
  CALLS(LoginProtocolLinkLabel, onLinkClicked)
};
