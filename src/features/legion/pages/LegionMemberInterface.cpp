/*
 * Lists the legion's members and carries out what the player decides about the selected one.
 * Clicking a row stores uid and nickname together: the uid goes to the server, the name into the
 * question. Transfer and expulsion share Decide, which asks the player first and then the server,
 * and both load the list anew after a success.
 */
#include "features/legion/pages/LegionMemberInterface.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "features/legion/LegionRules.h"
#include "features/legion/LegionTabControl.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/text/Verbatim.h"

void LegionMemberPanel::Init(const Json& member) {
  LegionPlayerRow::Init(member);
  m_contribution->text = member["Contribute"].text();
  m_joined->text = member["JoinTime"].text();
  // Sets the key of a text, not the text itself: a duty of 2 gives "Duty2".
  m_duty->stringID = "Duty" + member["Duty"].text();
}

void LegionMemberPanel::OnClick() {
  object().GetAbove<LegionMemberInterface>()->SetSelect(GetUid(), GetNickName());
}

void LegionMemberInterface::Init() {
  SetSelect(std::nullopt);
  m_list->ResetPosition();
  if (const auto* may = legion::RightsOf(UserData::Legion()->Duty())) {
    m_transfer->object().Show(may->transfer);
    m_expel->object().Show(may->expel);
  }
  Load();
}

Task<> LegionMemberInterface::Load() {
  const auto answer = co_await Ask(this, "legion.php?do=GetMember");
  if (!answer) co_return GetTabControl().ChangeTab();
  // Cleared again, although Init has done so, because a row may have been clicked during the wait
  // or its member may just have been expelled.
  SetSelect(std::nullopt);
  const Json members = answer["Members"];
  // The callback holds its own members, so it does not depend on this coroutine's local variable.
  m_list->Refill(static_cast<int>(members.size()), [this, members](LegionMemberPanel& row, int index) {
    row.Init(members[index]);
    selected_.Show(row, row.GetUid());
  });
  // After a transfer, later loads mark the tab control as dirty too; the flag is not reset.
  if (transferred_) GetTabControl().SetDirty();
}

void LegionMemberInterface::SetSelect(std::optional<std::string> uid, const std::string& nickName) {
  selected_.Select(uid);
  selectedName_ = nickName;
  // Both decisions need a member; the friend button stays usable and explains itself with a
  // message.
  for (Button* decision : {&*m_transfer, &*m_expel}) decision->interactable = uid.has_value();
}

Task<> LegionMemberInterface::OnClickAddFriend() {
  // Has to be tested first, as the request below reads the key.
  if (!selected_.key())
    AlphaBox::Tell("Record_Friend");
  else if (selected_.key() == UserData::Info()->UID())
    AlphaBox::Tell("CannotAddSelf");
  else if (co_await Act(this, "friend.php?do=Apply", {{"FUid", *selected_.key()}}))
    AlphaBox::Tell("已发送好友申请");
}

// Takes its texts by value, because they must last through two waits.
Task<bool> LegionMemberInterface::Decide(std::string question, std::string operation, std::string field) {
  // Fixed before the question, so that the answer applies to the member it named even if the
  // selection changes meanwhile.
  const std::optional<std::string> uid = selected_.key();
  if (!uid || !co_await AgreeCancelBox::Ask(question, {Verbatim(selectedName_)})) co_return false;
  co_return (co_await Act(this, operation, {{field, *uid}})).Success();
}

Task<> LegionMemberInterface::OnClickChangeCapital() {
  if (!co_await Decide("resellTip", "legion.php?do=Transfer", "TransferUid")) co_return;
  AlphaBox::Tell("TransferAdmin");
  transferred_ = true;
  GetTabControl().SetDirty();
  Load();
}

Task<> LegionMemberInterface::OnClickReject() {
  if (!co_await Decide("blackTip", "legion.php?do=Out", "OutUid")) co_return;
  AlphaBox::Tell("MakeOutTip");
  Load();
}
