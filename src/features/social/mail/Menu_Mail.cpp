/*
 * Loads the mails into mailList and switches between the list and one opened mail. Rows report
 * back by index, and the handlers change mailList first and then redraw from it. Reading an unread
 * mail asks the server before it opens, and its awards are worked out while it still counts as
 * unread. Deleting many turns the ticked mails into one batch, then loads the box anew.
 */
#include "features/social/mail/Menu_Mail.h"

#include <set>

#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/social/Batch.h"
#include "net/Ask.h"
#include "platform/system/Device.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {

constexpr const char *kRead = "ticket.php?do=ReadTicket", *kDelete = "ticket.php?do=DelTicket";

// The English edition shows awards, and sends its players to its fan page in place of complaints.
bool IsEnglish() {
  return LanguageSystem::lang() == "en";
}

std::string FanPage() {
  const std::vector<std::string>& links = GameClient::Instance().m_links;
  // The fan page is the third link. A missing one and "-" both give an empty text, which hides the
  // buttons in OnLoad.
  return links.size() > 2 && links[2] != "-" ? links[2] : "";
}

Json AwardsOf(const Json& mail) {
  // The award field is a text that holds JSON of its own. What does not parse to an array counts
  // as no awards.
  const Json awards = Json::TryParse(mail["Award"].text());
  return awards.isArray() ? awards : Json();
}

// The awards that reading this mail will bring: none once it has been read.
Json NewAwardsOf(const Menu_Mail::MailData& mail) {
  return mail.unread() ? AwardsOf(mail.Data) : Json();
}

}  // namespace

void Menu_Mail::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  // The note is shown for "chs" and hidden for "en"; in other languages it stays as the layout has
  // it.
  if (LanguageSystem::lang() == "chs" || IsEnglish()) m_obj->Show(!IsEnglish());
  if (IsEnglish()) {
    // Both buttons lead to OnClickComplaintOrDel, which opens the fan page in this edition, so
    // both take its caption.
    for (Button* button : {m_btnComplaint.get(), m_btnDelete.get()}) {
      button->SetText(Common::FillByKey("mail.fan_page"));
      button->object().Show(!FanPage().empty());
    }
  }
  Reload();
}

Task<> Menu_Mail::Reload() {
  m_checkAll->checked = false;
  const auto answer = co_await AskToOpen(this, "ticket.php?do=GetTicket");
  // The old mails stay until the answer is there. The new entries start without a tick, so a
  // reload drops the selection.
  mailList.clear();
  for (Json mail : answer.Data()) mailList.push_back({mail});
  ShowList();
}

void Menu_Mail::ShowList() {
  ShowDetailView(false);
  m_labEmpty->Show(mailList.empty());
  // A row reads mailList when it is drawn, so a changed tick needs only UpdateAllRecords. When
  // mails are added or removed, the list has to be refilled for its new size.
  m_list->Refill(static_cast<int>(mailList.size()), [this](MailRecord& row, int index) {
    row.Show(index, mailList[index].Data, mailList[index].Select);
  });
  ShowSelection();
}

void Menu_Mail::ShowSelection() {
  m_btnDeleteAll->interactable = std::ranges::any_of(mailList, &MailData::Select);
  m_checkAll->checked = AllSelected();
}

bool Menu_Mail::AllSelected() const {
  // all_of is true for an empty range, so without the first test an empty box would show the tick
  // for all.
  return !mailList.empty() && std::ranges::all_of(mailList, &MailData::Select);
}

void Menu_Mail::ShowDetailView(bool detail) {
  m_listView->Show(!detail);
  m_detailView->Show(detail);
}

Task<> Menu_Mail::OnReadMail(int index) {
  if (!Has(index)) co_return;
  MailData mail = mailList[index];
  if (mail.id().empty()) co_return;
  if (mail.unread()) {
    // The awards are taken from the mail before the request, as NewAwardsOf gives none once the
    // status is "1". A mail that has been read skips this block and opens without a request.
    const auto book = [awards = NewAwardsOf(mail)] {
      if (!awards.empty()) FetchAwards(awards);
    };
    if (!co_await Act(this, kRead, {{"TicketPostId", mail.id()}}, book)) co_return;
    mail.Data.set("Status", "1");
    m_list->UpdateAllRecords();
  }
  cutOpenMailIndex = index;
  ShowMail(mail.Data);
}

void Menu_Mail::ShowMail(const Json& mail) {
  ShowDetailView(true);
  m_labTitle->text = mail["Title"].text();
  // Each line break is doubled, so that "a\r\nb" gets an empty line between a and b.
  m_body->html = fmt::format(R"(<p/><font color="#FFFFFF">{}</font></p>)",
                             Text::Replace(mail["Content"].text(), "\r\n", "\r\n\r\n"));
  m_body->Process();
  m_bodyScroll->ToStart();
  // AwardsOf is used here and not NewAwardsOf, so a mail that was read earlier still shows what it
  // brought.
  FillGrid(m_gridAwards, m_award, IsEnglish() ? AwardsOf(mail) : Json(), &EmailAward::InitEamilAward);
}

void Menu_Mail::OnEscape() {
  // Escape peels off one layer at a time: the complaint form, then the open mail, then the window.
  complaint_ ? complaint_->DestroyNow() : OnClickClose();
}

void Menu_Mail::OnClickClose() {
  if (m_detailView->shown()) return ShowDetailView(false);
  // The number of unread mails is counted from the list in memory and handed to the profile,
  // without another request.
  UserData::Info()->SetNewEmail(static_cast<int>(std::ranges::count_if(mailList, &MailData::unread)));
  UISystem::Backward(this);
}

Task<> Menu_Mail::OnClickComplaintOrDel() {
  // One handler serves both buttons, and the edition and the view decide: the fan page in English,
  // deletion while a mail is open, otherwise a complaint form, unless one is open already.
  if (IsEnglish()) {
    Device::OpenAddress(FanPage());
  } else if (m_detailView->shown()) {
    const int index = cutOpenMailIndex;
    if (!co_await Act(this, kDelete, {{"TicketPostId", mailList[index].id()}})) co_return;
    mailList.erase(mailList.begin() + index);
    // The mails behind the deleted one move up: after index 2 of five is erased, 3 and 4 become 2
    // and 3. Refilling gives the rows their new indices.
    ShowList();
  } else if (!complaint_) {
    complaint_ = &m_complaintTemplate->Create(&object());
  }
}

void Menu_Mail::Select(int index, bool selected) {
  if (Has(index)) mailList[index].Select = selected;
  ShowSelection();
}

// Also called when the tick follows the mails.
void Menu_Mail::OnSelectAll(bool selected) {
  // When one of three ticked mails is unticked, ShowSelection clears the tick for all, which calls
  // this with false. AllSelected is false by then, so it returns here; otherwise the other two
  // would lose their ticks as well.
  if (selected == AllSelected()) return;
  for (MailData& mail : mailList) mail.Select = selected;
  m_list->UpdateAllRecords();
  ShowSelection();
}

// What is unread is read first, so that its awards are not lost.
Task<> Menu_Mail::OnDeleteAll() {
  Once once(this, "OnDeleteAll");
  if (std::ranges::none_of(mailList, &MailData::Select) || !co_await AgreeCancelBox::Ask("mail_clearall"))
    co_return;
  std::vector<social::BatchStep> steps;
  std::set<std::string> ids;
  Json awards = Json::Array();
  for (const MailData& mail : mailList) {
    // An id that is listed twice gives one set of steps, and its awards are counted once.
    if (!mail.Select || !ids.insert(mail.id()).second) continue;
    for (const Json& award : NewAwardsOf(mail)) awards.push(award);
    if (mail.unread()) steps.push_back({kRead, {{"TicketPostId", mail.id()}}, false});
    steps.push_back({kDelete, {{"TicketPostId", mail.id()}}});
  }
  co_await social::RunBatch(*this, std::move(steps));
  if (!awards.empty()) FetchAwards(awards);
  co_await Reload();
}
