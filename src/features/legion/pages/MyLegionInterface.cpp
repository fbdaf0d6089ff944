/*
 * Fills the legion page from the local legion and player data and handles its buttons. Leaving,
 * rising, resigning and a new slogan go to the server through Act, and the page changes after Act
 * succeeds. For a new duty Act is handed a callback that writes it into the legion data, so
 * ShowStanding can redraw from there without another request. The slogan and emblem buttons open
 * boxes through the tab control.
 */
#include "features/legion/pages/MyLegionInterface.h"

#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/legion/LegionRules.h"
#include "features/legion/LegionTabControl.h"
#include "features/legion/boxes/EmblemBoxes.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

static int MyDuty() {
  return Narrow(legion::MyInfo()["Duty"].integer());
}

void MyLegionInterface::Init() {
  const UserInfo& player = *UserData::Info();
  m_header->Show(legion::MyLegion());
  m_slogan->text = legion::MyLegion()["Slogan"].text();
  m_nickName->text = player.NickName();
  m_level->text = player.Level();
  ImgLoader::Show(m_head, Common::GetCardHeadPath(player.Avatar(), std::to_string(player.Sex())));
  ShowStanding();
}

void MyLegionInterface::ShowStanding() {
  const Json me = legion::MyInfo();
  m_honour->text = me["Honor"].text();
  m_contribution->text = me["Contribute"].text();
  m_duty->stringID = "Duty" + me["Duty"].text();
  // A duty for which RightsOf finds nothing leaves the four buttons as they were.
  if (const auto* may = legion::RightsOf(MyDuty())) {
    m_changeSlogan->Show(may->slogan);
    m_changeEmblem->Show(may->emblem);
    m_rise->Show(may->rise);
    m_resign->Show(may->resign);
  }
}

Task<> MyLegionInterface::OnClickExitLegion() {
  // The legion's data and the duty are read before Act, which is handed legion::Leave. The steps
  // after it use these values, so they don't depend on what leaving does to the legion data.
  const Json mine = legion::MyLegion();
  const bool last = legion::MemberCount(mine["MemberCount"].text()) == 1 && MyDuty() == legion::kHead;
  if (!co_await AgreeCancelBox::Ask(last ? "LegionHeadExitTip" : "exitLegionTip")) co_return;
  if (!co_await Act(this, "legion.php?do=Exit", {}, [] { legion::Leave(); })) co_return;
  if (last) GetTabControl().DeleteLegion(mine["LegionId"].text());
  GetTabControl().ExitLegion();
}

Task<> MyLegionInterface::OnClickRevalue() {
  const int duty = MyDuty();
  if (duty == legion::kHead) co_return;
  // Duties count down towards the head, so a rise from 3 gives 2. The duty is captured before the
  // wait, and a head has already returned above, so kHead - 1 is not set here.
  const auto rise = [duty] {
    if (legion::RightsOf(duty)) legion::SetDuty(duty - 1);
  };
  if (!co_await Act(this, "legion.php?do=ApplyDuty", {}, rise)) co_return;
  ShowStanding();
  AlphaBox::Tell("DutyUpDone");
}

Task<> MyLegionInterface::OnClickResign() {
  if (!co_await AgreeCancelBox::Ask("resignTip")) co_return;
  if (!co_await Act(this, "legion.php?do=Resign", {}, [] { legion::SetDuty(legion::kMember); })) co_return;
  ShowStanding();
  AlphaBox::Tell("ResignLegionDone");
}

void MyLegionInterface::OnClickChangeSlogan() {
  GetTabControl().Open<ChangeSloganInterface>().Init(*m_slogan->text);
}
void MyLegionInterface::OnClickChangeBadge() {
  GetTabControl().Open<ChangeBadgeInterface>().Init(legion::MyLegion(), *m_slogan->text);
}
void MyLegionInterface::OnClickUpgradeBadge() {
  GetTabControl().Open<UpgradeBadgeInterface>().Init(legion::MyLegion());
}

Task<> ChangeSloganInterface::OnClickSure() {
  // Copied before the wait, so the text checked, sent and shown on the page is the same even if
  // the input is edited meanwhile.
  const std::string slogan = *m_input->text;
  if (slogan.empty()) co_return co_await AlphaBox::Tell("legion.noSlogan");
  if (!LanguageSystem::Instance().Sensitive().GetSensitiveString(slogan).empty()) {
    AlphaBox::Tell("sensitiveLegion_filter");
    co_return;
  }
  if (!co_await Act(this, "legion.php?do=Slogan", {{"Slogan", slogan}})) co_return;
  AlphaBox::Tell("LegionSloganUpdated");
  GetTabControl().m_objLegionMyLegionInterface->ChangeSlogan(slogan);
  OnClickBack();
}
