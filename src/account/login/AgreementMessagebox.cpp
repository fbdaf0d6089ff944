/*
 * Shows a clause as a column of pictures loaded from the web. Init rebuilds the rows at each call
 * and picks the buttons, and each row then fetches its own page. Accepting or declining goes
 * through Accept, which sets the tick of the login box above, if there is one, before the view
 * hides and sends its closed event.
 */
#include "account/login/AgreementMessagebox.h"

#include "account/Edition.h"
#include "account/login/LoginMainMessagebox.h"
#include "net/WebRequest.h"

namespace {

constexpr int kPrivacyPages = 10, kUserPages = 9;

// Where the pages of a clause lie. Who asks for none in particular gets the Chinese terms of use; else there
// are pages in Chinese and English.
std::string Folder(std::string_view clause) {
  const bool privacy = clause == AgreementMessagebox::kPrivacyClause;
  if (!privacy && clause != AgreementMessagebox::kUserAgreement) return "yonghuxieyi";
  // Checked before the language, so this channel gets its own privacy pages in each edition.
  if (privacy && GameClient::Instance().hasPlatform(GameClient::AuthPlatform::ANDROID_QUICK_Mi))
    return "yinsitiaokuan_xiaomi";
  const std::string name = privacy ? "yinsitiaokuan" : "yonghuxieyi";
  if (Edition::Speaks("en")) return name + "_en";
  // An empty name means no pages in this language, and the items then load nothing.
  return Edition::Speaks("chs") ? name : "";
}

}  // namespace

void AgreementMessagebox::Init(std::string clause) {
  object().Show();
  m_gridItem->object().DestroyChildren();
  const int pages = clause == kPrivacyClause ? kPrivacyPages : kUserPages;
  for (int page = 1; page <= pages; ++page) {
    auto& item = m_page->Create<AgreementItem>(&m_gridItem->object());
    item.object().SetName(fmt::format("{:03}", page));
    // Not awaited: the rows are laid out below without waiting for the pictures.
    item.Init(page, clause);
  }
  m_gridItem->Reposition();
  m_drgpanelItems->ResetPosition();

  const bool asks = Edition::AsksForTermsFirst();
  if (m_agreementRulsInfoBtn_ok) m_agreementRulsInfoBtn_ok->Show(asks);
  if (m_agreementRulsInfoBtn_cancel) m_agreementRulsInfoBtn_cancel->Show(asks);
  if (m_agreementRulsInfoBtn_close) m_agreementRulsInfoBtn_close->Show(!asks);
}

void AgreementMessagebox::OnSure() {
  Accept(true);
}
void AgreementMessagebox::OnReturn() {
  Accept(false);
}
void AgreementMessagebox::Accept(bool accepted) {
  if (auto* box = object().GetAbove<LoginMainMessagebox>()) box->setAgreementCheckList(accepted);
  OnClose();
}
void AgreementMessagebox::OnClose() {
  object().Hide();
  closed.Send();
}

// The clause is taken by value because this coroutine can outlive the caller's string while it
// waits for the picture.
Task<> AgreementItem::Init(int page, std::string clause) {
  const std::string host = *GameClient::Instance().m_strAgreementURL, folder = Folder(clause);
  if (host.empty() || folder.empty()) co_return;
  auto picture =
      co_await WebRequest::GetUrlDirect(fmt::format("{}zutv/public/{}/0_{}.jpg", host, folder, page));
  if (!picture) co_return;
  const float width = m_objBanner->size().x;
  // Keeps the width and fits the height: a 1200 by 1800 picture in a banner 600 wide becomes 600
  // by 900.
  m_objBanner->SetSize({width, width * picture->size().y / picture->size().x});
  m_objBanner->SetPicture(std::move(picture));
  // The row has a new height now, so the table has to place its rows again.
  object().GetAbove<Table>()->RepositionSoon();
}
