#include "features/decks/editor/UICardsRunesSet.h"

#include "core/DebugLog.h"
#include "core/Once.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/decks/lists/Choices.h"
#include "features/decks/lists/Owned.h"
#include "features/tutorial/Offers.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr double kListDelay = 0.5;  // seconds after the answer

Task<bool> Request(bool cards) {
  return cards ? UserData::RequestUserCards() : UserData::RequestUserRunes();
}

}  // namespace

void UICardsRunesSet::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_parentCardLoop->onFinished = {this, &UICardsRunesSet::OnDragFinished};
  m_parentCardLoop->Init(
      [this](const std::string& id, bool isEquip) {
        return m_bIsEditCards ? OnGUIClickCardEquip(id, isEquip) : OnGUIClickRuneEquip(id, isEquip);
      },
      {this, &UICardsRunesSet::OnGUISeeDetails});
  m_UICardPlaceMain->Init(UserData::Info()->LeaderShip());
  m_UIRunePlaceMain->Init();
}

void UICardsRunesSet::Init(bool bShowCards, DeckSource deck) {
  deck_ = std::move(deck);
  m_bIsFirstIn = true;
  m_bLoaded = false;
  cardFilter_.excluded = deck_.Excluded();
  cardFilter_.lockedOnly = Preferences::Text(LockedOnlyKey()) == "True";
  m_check->checked = cardFilter_.lockedOnly;
  if (deck_.id() == DeckSource::kRankSeason) {
    for (auto* button : {&m_EidtorCardBtn, &m_EidtorRunesdBtn, &m_SeasionSelectBtn})
      (*button)->object().Hide();
    cardFilter_.season = decks::kNoSeason;
  }
  m_SeasionSelectBtn->SetText(decks::SeasonName(*cardFilter_.season));
  Load(bShowCards);
}

Task<> UICardsRunesSet::Load(bool cards) {
  if (m_bLoaded && m_bIsEditCards == cards) co_return;
  Once once(this, "Load");
  m_bIsEditCards = cards;
  m_bLoaded = false;
  m_cardFilters->Show(cards);
  m_EidtorCardBtn->background()->sprite = cards ? "tabSelected" : "tab";
  m_EidtorRunesdBtn->background()->sprite = cards ? "tab" : "tabSelected";
  UISystem::StartLoading(this);
  m_parentCardLoop->Clear();
  OnGUISeeDetails(false);

  // Slots take only what is known to be owned, and what they lack would be saved away: both kinds are needed.
  bool loaded = co_await Request(cards);
  if (loaded && (!UserData::Cards() || !UserData::Runes())) loaded = co_await Request(!cards);
  if (!loaded) co_return decks::LeaveUnloaded(*this);
  if (m_bIsFirstIn) deck_.Fill(*m_UICardPlaceMain, *m_UIRunePlaceMain);
  if (cards) ShowCamps();

  co_await Seconds(kListDelay);
  UISystem::OnLoadOK(this);
  m_bLoaded = true;
  ReShowCardsRunes();
  if (std::exchange(m_bIsFirstIn, false))
    GuideSystem::OnEvent(cards ? GuideEvent::EnterSetCard : GuideEvent::EnterSetRune, m_parentCardLoop.get());
}

// What others have asked for, such as a window that lets a card grow.
void UICardsRunesSet::OnGetUserCards(const GameServer::Response& answer) {
  if (answer && m_bIsEditCards) ReShowCardsRunes();
}
void UICardsRunesSet::OnGetUserRunes(const GameServer::Response& answer) {
  if (answer && !m_bIsEditCards) ReShowCardsRunes();
}

bool UICardsRunesSet::OnGUIClickCardEquip(const std::string& id, bool isEquip) {
  const bool done = isEquip ? m_UICardPlaceMain->EquipCard(id) : m_UICardPlaceMain->UnEquipCard(id);
  if (!m_parentCardLoop->centredId().empty() && m_bIsEditCards)
    m_lavelEquipNum->text = m_UICardPlaceMain->Copies(m_parentCardLoop->centredId());
  return done;
}

bool UICardsRunesSet::OnGUIClickRuneEquip(const std::string& id, bool isEquip) {
  return isEquip ? m_UIRunePlaceMain->EquipRune(id) : m_UIRunePlaceMain->UnEquipRune(id);
}

void UICardsRunesSet::OnGUIUnEquipCard(const std::string& id) {
  if (OnGUIClickCardEquip(id, false) && m_bIsEditCards) m_parentCardLoop->SetMark(id, false);
}

void UICardsRunesSet::OnGUIUnEquipRune(const std::string& id) {
  if (OnGUIClickRuneEquip(id, false) && !m_bIsEditCards) m_parentCardLoop->SetMark(id, false);
}

void UICardsRunesSet::OnClickUnequipAll() {
  for (const std::string& id : m_UICardPlaceMain->GetEquipCards()) {
    if (!id.empty()) OnGUIUnEquipCard(id);
  }
  for (const std::string& id : m_UIRunePlaceMain->GetEquipRunes()) {
    if (!id.empty()) OnGUIUnEquipRune(id);
  }
}

void UICardsRunesSet::OnGUISeeDetails(bool bShow) {
  m_objCardSeeDetails->Show(bShow);
  if (!bShow) m_lavelEquipNum->object().parent()->Hide();
}

void UICardsRunesSet::OnDragFinished() {
  const std::string id = m_parentCardLoop->centredId();
  if (id.empty()) return;
  OnGUISeeDetails(true);
  m_lavelEquipNum->text = m_bIsEditCards ? m_UICardPlaceMain->Copies(id) : "";
  m_lavelEquipNum->object().parent()->Show(!m_lavelEquipNum->text->empty());
}

void UICardsRunesSet::OnGUIClickDefDetails() {
  if (m_parentCardLoop->ShowDetails() || !m_bIsEditCards) return;
  const std::string id = m_parentCardLoop->centredId();
  const UserCardInfo card = decks::OwnedCard(id);
  DebugLog::LogError((card ? "卡牌模板" + card.CardId() : "用户卡牌" + id) + "未找到");
}

void UICardsRunesSet::NetSSetCardGroup() {
  if (m_bIsFirstIn) return;  // the slots do not hold the deck yet
  if (m_UICardPlaceMain->NowCost() > m_UICardPlaceMain->AllCost()) {
    GuideSystem::OnEvent(GuideEvent::LackOfCost, m_parentCardLoop.get());
    if (m_parentCardLoop->m_bActivateGuide) return;
  }
  deck_.Save(*this, m_UICardPlaceMain->GetEquipCards(), deck_.Contracts(), m_UIRunePlaceMain->GetEquipRunes(),
             {this, &UICardsRunesSet::OnGUICancel});
}

void UICardsRunesSet::OnGUICancel() {
  if (isTopWindow()) UISystem::Backward(this);
}

void UICardsRunesSet::GuideFinish_SettingCard(bool complete) {
  if (!complete) return;
  for (const char* point : {"8", "9", "10"})
    GameServer::Request("user.php?do=EditLostPoint", {{"LostPoint", point}});
}
