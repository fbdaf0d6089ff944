#pragma once

#include <string>

#include "platform/widgets/Widgets.h"

// Shows the terms of use or the privacy clause, page by page, inside a box of the sign-in. Its layout is a
// piece for them to use.
class AgreementMessagebox : public Component {
 public:
  static constexpr std::string_view kUserAgreement = "1", kPrivacyClause = "2";

  void Init(std::string clause);  // and shows it

  void OnSure();    // accepts: the tick of the login box around it goes on
  void OnReturn();  // does not
  void OnClose();
  EVENT(closed);  // in any of these ways
  CALLS(AgreementMessagebox, OnSure, OnReturn, OnClose)

  FIELD(Template, m_page);
  FIELD(Table, m_gridItem);
  FIELD(ScrollPanel, m_drgpanelItems);
  OPTIONAL_FIELD(Object, m_agreementRulsInfoBtn_ok, m_agreementRulsInfoBtn_cancel,
                 m_agreementRulsInfoBtn_close);

 private:
  void Accept(bool accepted);
};

// One page, which is a picture from the web.
class AgreementItem : public Component {
 public:
  Task<> Init(int page, std::string clause);
  CALLS(AgreementItem)
  FIELD(Texture, m_objBanner);
};
