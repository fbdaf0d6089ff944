/*
 * Loads the legion records and leads the player through the five tabs. Loading is a chain: the
 * answer to RequestLegion makes OnGetUserLegion ask for the list, and OnGetLegionList then fills
 * the pages and chooses a tab if none is chosen. When the membership changes, ForgetPage closes
 * the boxes and resets the tabs before the records are asked for again. Show keeps a player
 * without a legion on the list.
 */
#include "features/legion/LegionTabControl.h"

#include "core/DebugLog.h"
#include "core/ResourceSystem.h"
#include "data/player/UserData.h"
#include "features/legion/LegionRules.h"
#include "features/legion/pages/LegionApplyInterface.h"
#include "features/legion/pages/LegionListInterface.h"
#include "features/legion/pages/LegionMemberInterface.h"
#include "features/legion/pages/LegionTechnologyInterface.h"
#include "features/legion/pages/MyLegionInterface.h"
#include "net/Ask.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

void LegionTabControl::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  navigation.resetSprite = false;
  m_tabs->allows = [this](int tab) {
    // The list is allowed before anything else is asked, so the Show(List) below cannot end in
    // this refusal again.
    if (tab == List || legion::IsMember()) return true;
    Show(List);
    return false;
  };
  UserData::RequestLegion(Asker::Player);
}

void LegionTabControl::OnGetUserLegion(const GameServer::Response& answer) {
  if (!answer) return UISystem::OnWindowLoadFailedAndBackward(this);
  UserData::RequestLegionList(Asker::Player);
}

void LegionTabControl::OnGetLegionList(const GameServer::Response& answer) {
  if (!answer) {
    m_objLegionListInterface->StayOnPage();
    return UISystem::OnWindowLoadFailedAndBackward(this);
  }
  UISystem::OnLoadOK(this);
  m_objLegionListInterface->CreateLegionPanel();
  const bool hasLegion = !legion::MyLegion().empty();
  // The pages of the player's own legion are filled only when there is one; the list page above is
  // filled for everybody.
  if (hasLegion) {
    m_objLegionMyLegionInterface->Init();
    m_objLegionTechInterface->InitLegionInfoShow();
  }
  // A reload while a tab is chosen keeps that tab. The page remembered in opens_ serves once and
  // then falls back to MyLegion.
  if (m_tabs->chosen() < 0) Show(hasLegion ? std::exchange(opens_, MyLegion) : List);
}

void LegionTabControl::Show(Tab tab) {
  const bool member = legion::IsMember();
  const std::vector<TabButton*> buttons = m_tabs->tabs();
  // Starts at Member, which is 1, so the button of the list at 0 stays visible for a player
  // without a legion.
  for (std::size_t i = Member; i < buttons.size(); ++i) buttons[i]->object().Show(member);
  m_objLegionListInterface->OfferToJoin(!member);
  m_tabs->Choose(member ? tab : List);
}

void LegionTabControl::OnTab(int tab) {
  // The flag is cleared as it is read, so one SetDirty causes one reload. MyLegion has no line
  // below because OnGetLegionList fills it.
  if (std::exchange(m_bDirty, false)) ReloadLegion();
  if (tab == List) m_objLegionListInterface->ResetPosition();
  if (tab == Member) m_objLegionMemberInterface->Init();
  if (tab == Tech) m_objLegionTechInterface->Refresh();
  if (tab == Apply) m_objLegionApplyInterface->Init();
}

void LegionTabControl::ChangeTab() {
  // For a player who is no member, Show turns this into the list.
  Show(MyLegion);
}

void LegionTabControl::ReloadLegion() {
  UISystem::StartLoading(this);
  UserData::RequestLegion(Asker::Player);
}

void LegionTabControl::ReloadList() {
  UISystem::StartLoading(this);
  UserData::RequestLegionList(Asker::Player);
}

void LegionTabControl::ForgetPage() {
  for (LegionBox* box : m_boxes->AllBelow<LegionBox>()) box->object().DestroyNow();
  m_tabs->Reset();
}

void LegionTabControl::LoadAnew() {
  // Must be read before ForgetPage resets the tabs; OnGetLegionList then opens the same page
  // again.
  if (legion::IsMember() && m_tabs->chosen() >= 0) opens_ = static_cast<Tab>(m_tabs->chosen());
  ForgetPage();
  Ask(this, UserData::RequestLegion);
}

void LegionTabControl::CreateLegionSucess() {
  // The old choice has to go first, or the answer would leave the founder on the list instead of
  // the new legion's page.
  ForgetPage();
  ReloadLegion();
}

Task<> LegionTabControl::Chat_EnterLegion() {
  co_await OnTop(this);  // the player may be in a battle
  ForgetPage();
  ReloadList();
}

void LegionTabControl::Chat_RejectLegion() {
  legion::ForgetLegion();
  ForgetPage();
  Show(List);
}

void LegionTabControl::ExitLegion() {
  if (!UserData::Legion()) {
    DebugLog::Log("UserData.Instance.Legion == null");
    // Without the player's record the window acts as if the back button was pressed, and no
    // message appears.
    return OnClickBack();
  }
  Show(List);
  AlphaBox::Tell("ExitLegionDone");
}

void LegionTabControl::DeleteLegion(const std::string& id) {
  m_objLegionListInterface->DeleteLegion(id);
}

Object& LegionTabControl::Open(std::string_view path) {
  // Boxes are placed under m_boxes because ForgetPage and OnEscape look for them there.
  return ResourceSystem::Load<Layout>(path)->Create(m_boxes);
}

void LegionTabControl::OnEscape() {
  const auto boxes = m_boxes->AllBelow<LegionBox>();
  // Goes through the virtual OnClickBack, so a box can decide for itself what going back means.
  boxes.empty() ? OnClickBack() : boxes.back()->OnClickBack();
}

void LegionTabControl::OnClickBack() {
  // On the list, going back first ends a search: when EndSearch returns true, the window stays. On
  // another tab EndSearch is not called and the window closes.
  if (m_tabs->chosen() != List || !m_objLegionListInterface->EndSearch()) UISystem::Backward(this);
}

void SocietyMainInterface::OnClickFriendButton() {
  UISystem::CreateWindow("GUI/Society/friend/FriendListInterface");
}
void SocietyMainInterface::OnClickLegionButton() {
  UISystem::CreateWindow(LegionTabControl::kPath);
}
