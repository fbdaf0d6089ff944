/*
 * Fills the label from a text key and hands clicks on its links to the login box above it; without
 * such a box they do nothing.
 */
#include "account/login/LoginProtocolLinkLabel.h"

#include "account/login/LoginMainMessagebox.h"
#include "ui/kit/common/Common.h"

void LoginProtocolLinkLabel::Created() {
  object().Need<HtmlLabel>().html = Common::FillByKey(*textId);
}

void LoginProtocolLinkLabel::onLinkClicked(HtmlLinkText& link) {
  auto* box = object().GetAbove<LoginMainMessagebox>();
  if (!box) return;
  if (link.linkText == "agreement") box->OnOpenAgreement();
  if (link.linkText == "privacy") box->OnPrivacyClause();
}
