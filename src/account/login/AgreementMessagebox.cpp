#include "account/login/AgreementMessagebox.h"

#include "account/login/LoginMainMessagebox.h"
#include "core/GameClient.h"
#include "net/WebRequest.h"

namespace {

constexpr int kPrivacyPages = 10, kUserPages = 9;

// Where the pages of a clause lie. Only the Chinese and the English ones are written.
std::string Folder(std::string_view clause) {
  const GameClient& client = GameClient::Instance();
  if (clause == AgreementMessagebox::kPrivacyClause &&
      client.hasPlatform(GameClient::AuthPlatform::ANDROID_QUICK_Mi)) {
    return "yinsitiaokuan_xiaomi";
  }
  const std::string name = clause == AgreementMessagebox::kPrivacyClause ? "yinsitiaokuan" : "yonghuxieyi";
  if (*client.m_strLanguage == "en") return name + "_en";
  return *client.m_strLanguage == "chs" ? name : "";
}

}  // namespace

void AgreementMessagebox::Init(std::string clause) {
  object().Show();
  m_gridItem->object().DestroyChildren();
  const int pages = clause == kPrivacyClause ? kPrivacyPages : kUserPages;
  for (int page = 1; page <= pages; ++page) {
    auto& item = m_page->Create<AgreementItem>(&m_gridItem->object());
    item.object().SetName(fmt::format("{:03}", page));
    item.Init(page, clause);
  }
  m_gridItem->Reposition();
  m_drgpanelItems->ResetPosition();

  const bool asks = *GameClient::Instance().m_strGameName == "MIRVANE-ANDROID-CHS-TAPTAP";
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

Task<> AgreementItem::Init(int page, std::string clause) {
  const std::string host = *GameClient::Instance().m_strAgreementURL, folder = Folder(clause);
  if (host.empty() || folder.empty()) co_return;
  auto picture =
      co_await WebRequest::GetUrlDirect(fmt::format("{}zutv/public/{}/0_{}.jpg", host, folder, page));
  if (!picture) co_return;
  const float width = m_objBanner->size().x;
  m_objBanner->SetSize({width, width * picture->size().y / picture->size().x});
  m_objBanner->SetPicture(std::move(picture));
  object().GetAbove<Table>()->RepositionSoon();
}
