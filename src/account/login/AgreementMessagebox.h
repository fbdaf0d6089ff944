#pragma once

#include <string>

#include "platform/Widgets.h"

// Shows the terms of use or the privacy clause, page by page, inside a box of the sign-in.
class AgreementMessagebox : public Component {
 public:
  static constexpr std::string_view kUserAgreement = "1", kPrivacyClause = "2";

  void Init(std::string clause);  // and shows it
  CALLS(AgreementMessagebox)
};
