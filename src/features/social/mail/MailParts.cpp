/*
 * Holds the smaller pieces of the mail box: the row, the award slot, the links of the body and the
 * complaint form. A row keeps only its index and passes clicks and ticks up to Menu_Mail, which
 * owns the mails. The complaint form copies its input into a label and remembers whether the last
 * message may have arrived.
 */
#include "features/social/mail/MailParts.h"

#include "core/DebugLog.h"
#include "features/social/mail/Menu_Mail.h"
#include "net/Ask.h"
#include "platform/system/Device.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/NamedAward.h"

namespace {

using enum award::Type;

const AwardForm kMailAwards{
    .count = "AwardNum",
    .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kStamina, kChips, kStones, kItem, kTrialCoins}};

// Cards and runes describe themselves, and other types but items show just the amount, such as " X
// 50". An item is first looked up as a trial material by its AwardValue; when that text is empty,
// it is an ordinary item and describes itself.
std::string CaptionOf(const NamedAward& award) {
  if (award.type == kCard || award.type == kRune) return award.Describe();
  if (award.type != kItem) return " X " + award.count;
  // The materials of the devil trials have names of their own.
  const std::string material =
      Common::FillByKey("ui_devilTrials_material" + award.record["AwardValue"].text());
  if (material.empty()) return award.Describe();
  return fmt::format("{} {} X {}", material, Common::FillByKey("ui_devilTrials_award_10"), award.count);
}

}  // namespace

void MailRecord::Show(int index, const Json& mail, bool selected) {
  index_ = index;
  const std::string date = mail["AddDate"].text();
  // Only what stands before the first space of the date is shown. Without a space, find gives npos
  // and the whole text stays.
  m_label->text = date.substr(0, date.find(' ')) + " " + mail["Title"].text();
  m_status->Show(mail["Status"].text() == "0");
  m_check->checked = selected;
}

void MailRecord::OnClickRecord() {
  object().GetAbove<Menu_Mail>()->OnReadMail(index_);
}

void MailRecord::checkMailRecord(bool selected) {
  object().GetAbove<Menu_Mail>()->Select(index_, selected);
}

void EmailAward::InitEamilAward(const Json& award) {
  const NamedAward named(award, kMailAwards);
  if (award) DebugLog::Log("mail award of type " + named.type);
  object().Show(named.known());
  named.Draw(*m_reward);
  m_labAmount->text = named.known() ? CaptionOf(named) : "";
}

void MenuMailContent::onLinkClicked(HtmlLinkText& link) {
  if (!link.linkText.empty()) Device::OpenAddress(link.linkText);
}

Task<> Complaint::OnClickSend() {
  // The texts are taken before the question is asked, so what is sent is what stood there at the
  // click.
  const Form form{{"Content", *m_inputContent->text}, {"Title", *m_inputTitle->text}};
  if (mayHaveArrived_ && !co_await AgreeCancelBox::Ask("mail.send_again")) co_return;
  const auto answer = co_await Act(this, "ticket.php?do=SetTicket", form);
  // Only a network error leaves it open whether the message arrived. Any other answer, a refusal
  // too, clears the flag, and the next click sends without asking.
  mayHaveArrived_ = answer.NetError();
  if (answer) AlphaBox::Tell("发送成功");
}

void Complaint::OnInputChanged() {
  // The label must have the new text before the panel measures it. A short text then stays at the
  // top, and a long one scrolls to its end, where he is typing.
  Frame();
  m_scroll->contentFits() ? m_scroll->ToStart() : m_scroll->ToEnd();
}

void Complaint::Frame() {
  // The bar at the end stands in for the cursor while the input has the focus. The label is set
  // only when the text differs.
  const std::string shown = *m_inputContent->text + (m_inputContent->focused() ? "|" : "");
  if (shown != *m_labContent->text) m_labContent->text = shown;
}
