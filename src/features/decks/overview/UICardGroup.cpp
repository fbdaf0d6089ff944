/*
 * Shows the default deck in its slots and leads to the windows that change it. Reload first
 * settles with the server which deck is the default, then asks for the decks; OnGetUserCardGroup
 * draws them when the answer comes. The profile holds the wanted default and m_strNowGroupId the
 * confirmed one, and a failure puts the profile back to the latter. What is drawn is kept in
 * shown_, which the editors and the contract window receive.
 */
#include "features/decks/overview/UICardGroup.h"

#include "battle/window/Seams.h"
#include "data/player/AlbumData.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/PropData.h"
#include "data/static/PropDataBase.h"
#include "features/decks/editor/UICardsRunesSet.h"
#include "features/decks/lists/Choices.h"
#include "features/decks/lists/Owned.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/items/PropConsumeMultiBox.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// OnExpAdd looks this id up twice: in the table of props, and among those the player owns.
constexpr std::string_view kExperienceItem = "100000";

}  // namespace

void seams::ShowDeckTips() {
  if (auto* window = OpenWindow<UICardGroup>()) window->m_pobj_Tips->Show();
}

void UICardGroup::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.resetSprite = true;
  // Taken from the profile before Reload, which therefore finds no difference and sends no change
  // of default. OnRefresh leaves it alone, so that a default set by an editor in the meantime is
  // noticed.
  m_strNowGroupId = UserData::Info()->DefaultGroup();
  m_UICardUserInfo->updateUserInfo();
  Reload();
}

void UICardGroup::OnRefresh(Navigation& navigation) {
  m_pobj_Tips->Hide();
  navigation.startLoading = true;
  Reload();
}

Task<bool> UICardGroup::SetDefault(const Component* asker, std::string id) {
  const auto book = [id] {
    UserData::Info()->SetDefaultGroup(id);
    // The window is looked up here because SetDefault is static and its asker may be another
    // component, with no overview open.
    if (auto* overview = UISystem::FindWindow<UICardGroup>()) overview->m_strNowGroupId = id;
  };
  co_return (co_await Act(asker, "card.php?do=SetDefalutGroup", {{"GroupId", id}}, book)).Success();
}

// An editor that has saved a new deck has made it the profile's default deck, which the server is still to
// hear.
Task<> UICardGroup::Reload() {
  const std::string wanted = UserData::Info()->DefaultGroup();
  // If "3" is confirmed and an editor has put "5" into the profile, "5" is sent now. Should that
  // fail, the profile returns to "3" and the decks are still requested.
  if (!wanted.empty() && wanted != m_strNowGroupId && !co_await SetDefault(this, wanted))
    UserData::Info()->SetDefaultGroup(m_strNowGroupId);
  if (!co_await UserData::RequestUserCardGroup(Asker::Player)) {
    UserData::Info()->SetDefaultGroup(m_strNowGroupId);
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  }
  UISystem::OnLoadOK(this);
  GuideSystem::OnEvent(GuideEvent::EnterCardRuneGroup);
}

void UICardGroup::OnGetUserCardGroup(const GameServer::Response& answer) {
  // An answer that comes while another window is on top is not drawn; OnRefresh asks for the decks
  // again.
  if (answer && isTopWindow()) ShowDefault();
}

void UICardGroup::ShowDefault() {
  Show(DeckSource::Own(UserData::Info()->DefaultGroup()));
  // Show fills only the slots. The totals are those of the default deck, so they are renewed here
  // and not when a new, empty deck is shown.
  m_UICardUserInfo->updateAck();
}

// The deck is taken by value because OnUpdateUserInfo passes shown_ itself, which is then assigned
// from the copy. Old cards and runes are cleared and the number of slots is set before the new
// ones go in.
void UICardGroup::Show(DeckSource deck) {
  shown_ = std::move(deck);
  const int level = slotsOfLevel_ = UserData::Info()->Level();
  m_UICardMain->cleanEquipCards();
  m_UICardMain->setMaxEquipNum(shown_.CardSlots(), UserInfo::CardNextSlotLevel(level));
  for (const std::string& id : shown_.Cards()) m_UICardMain->EquipCard(id);
  m_UIRuneMain->cleanEquipRunes();
  m_UIRuneMain->setMaxEquipNum(shown_.RuneSlots(), UserInfo::RuneNextSlotLevel(level));
  for (const std::string& id : shown_.Runes()) m_UIRuneMain->EquipRune(id);
}

// Items of experience can open a slot here.
void UICardGroup::OnUpdateUserInfo() {
  // A level of 0 means that no deck has been shown yet. Otherwise only a change of level redraws,
  // for instance from 9 to 10, since the slots are worked out from it.
  if (slotsOfLevel_ != 0 && slotsOfLevel_ != UserData::Info()->Level()) Show(shown_);
}

Task<> UICardGroup::OnGUIShowCardGroupChg() {
  const int chosen = co_await decks::ChooseDeck();
  const std::string id = std::to_string(chosen);
  // The number of an existing deck makes that deck the default, and it is drawn only if the server
  // agrees. Any other number leads to a new deck, for defence or ordinary.
  if (UserData::CardGroup()->GetUserCardGroup(id)) {
    if (co_await SetDefault(this, id)) ShowDefault();
    co_return;
  }
  const bool defence = chosen == decks::kNewDefenceDeck;
  const DeckSource deck = DeckSource::New(defence ? DeckSource::kDefence : DeckSource::kOrdinary);
  Show(deck);
  if (defence) co_await AlphaBox::Tell("对战卡组介绍");
  OpenWindow(&UICardsRunesSet::Init, true, deck);
}

void UICardGroup::OnGUIShowGroupSet() {
  // The flag is cleared whether or not a dialogue is open, so this happens once for each time it
  // is set.
  if (std::exchange(GuideSystem::Guide_1_5, false) && UISystem::Dialogue()) UISystem::DestroyGuideDialog();
  OpenWindow(&UICardsRunesSet::Init, true, shown_);
}

void UICardGroup::OnGUIShowRunesSet() {
  OpenWindow(&UICardsRunesSet::Init, false, shown_);
}

void UICardGroup::OnContract() {
  if (UIWindow* window = UISystem::CreateWindow("GUI/CardGroup/ContractInterface"))
    window->object().Call("Edit", shown_, Object::Receiver::Needed);
}

Task<> UICardGroup::OnExpAdd() {
  const auto answer = co_await Ask(this, "prop.php?do=GetUserProps");
  if (!answer) co_return;
  // The store has to be renewed before the search below, or the box would show an old count. A
  // prop that the player does not own counts as "0".
  AlbumData::Instance().ResetUserPropData(answer.Body);
  const PropData* item = PropDataBase::Instance().GetPropDataForID(kExperienceItem);
  if (!item) co_return;
  const Json owned = AlbumData::Instance().FindPropDataByIdInUser(kExperienceItem);
  const auto box = co_await UISystem::OpenBox<PropConsumeMultiBox>();
  box->Init(item->OriginalData(), owned ? owned["Cnt"].text() : "0", {});
}

void UICardGroup::OnGUIExitGardGroup() {
  GuideSystem::OnEvent(GuideEvent::ClickButtonBack);
  UISystem::Backward(this);
}
