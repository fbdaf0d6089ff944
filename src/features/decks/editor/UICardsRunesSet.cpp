/*
 * Runs the deck editor window from loading to saving. Init takes the deck and starts Load, which
 * fetches the tab's list, fills the slots the first time only, and then lets the carousel list.
 * Two flags guard the order: m_bIsFirstIn blocks saving until the slots hold the deck, and
 * m_bLoaded blocks filling the carousel while a load is under way. Saving passes the slots and the
 * deck's contracts to DeckSource, and success closes the window.
 */
#include "features/decks/editor/UICardsRunesSet.h"

#include "core/DebugLog.h"
#include "core/Once.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/decks/lists/Choices.h"
#include "features/decks/lists/Owned.h"
#include "features/tutorial/Offers.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr double kListDelay = 0.5;  // seconds after the answer

decks::Ids DeckIds() {
  if (!UserData::CardGroup()) return {};
  decks::Ids ids = UserData::CardGroup()->GetUserCardGroupIDs();
  // The defence group is added by hand so that a newly made one is also noticed when LoadAnew
  // compares the lists.
  if (UserData::CardGroup()->hasDefenseGroup()) ids.push_back(UserData::CardGroup()->defenseGroupId);
  return ids;
}

Task<bool> Request(bool cards) {
  return cards ? UserData::RequestUserCards(Asker::Player) : UserData::RequestUserRunes(Asker::Player);
}

}  // namespace

void UICardsRunesSet::OnLoad(Navigation& navigation) {
  DeckEditor::OnLoad(navigation);
  // Season always has a value in this editor; Init and OnGUIClickSeasion dereference it unchecked.
  // Contracts are left out, as the slots do not show them.
  cardFilter_ = {.kind = decks::CardFilter::Kind::Ordinary, .season = 0};
  m_UICardPlaceMain->Init(UserData::Info()->LeaderShip());
  m_UIRunePlaceMain->Init();
}

void UICardsRunesSet::Init(bool bShowCards, DeckSource deck) {
  deck_ = std::move(deck);
  decksBefore_ = DeckIds();
  m_bIsFirstIn = true;
  m_bLoaded = false;
  cardFilter_.excluded = deck_.Excluded();
  cardFilter_.lockedOnly = Preferences::Text(LockedOnlyKey()) == "True";
  m_check->checked = cardFilter_.lockedOnly;
  if (deck_.id() == DeckSource::kRankSeason) {
    for (auto* button : {&m_EidtorCardBtn, &m_EidtorRunesdBtn, &m_SeasionSelectBtn})
      (*button)->object().Hide();
    // Lists only cards whose season text is exactly "0"; with the buttons hidden, the player can
    // change neither season nor tab.
    cardFilter_.season = decks::kNoSeason;
  }
  m_SeasionSelectBtn->SetText(decks::SeasonName(*cardFilter_.season));
  Load(bShowCards);
}

Task<> UICardsRunesSet::Load(bool cards) {
  // A tap on the tab already shown costs no request, but the other tab always loads.
  if (m_bLoaded && m_bIsEditCards == cards) co_return;
  Once once(this, "Load");
  // Stays false during the waits below, so wheels and incoming answers cannot fill the carousel
  // too early.
  m_bLoaded = false;
  m_cardFilters->Show(cards);
  UISystem::StartLoading(this);
  ChooseTab(cards);

  // A slot takes only what the player is known to own, and a slot left empty would be saved so: both lists
  // are needed.
  bool loaded = co_await Request(cards);
  if (loaded && (!UserData::Cards() || !UserData::Runes())) loaded = co_await Request(!cards);
  if (!loaded) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  // Not repeated on a change of tab, which would overwrite what the player has laid out.
  if (m_bIsFirstIn) deck_.Fill(*m_UICardPlaceMain, *m_UIRunePlaceMain);
  if (cards) ShowCamps();

  co_await Seconds(kListDelay);
  UISystem::OnLoadOK(this);
  // Has to come before ReShowCardsRunes, which returns at once while this is false.
  m_bLoaded = true;
  ReShowCardsRunes();
  // The exchange opens the way for saving and limits the guide event to once per Init.
  if (std::exchange(m_bIsFirstIn, false))
    GuideSystem::OnEvent(cards ? GuideEvent::EnterSetCard : GuideEvent::EnterSetRune, m_parentCardLoop.get());
}

// New cards or runes have come, such as after a window above has let a card grow.
void UICardsRunesSet::OnGetUserCards(const GameServer::Response& answer) {
  if (answer && m_bLoaded && m_bIsEditCards) ShowNews();
}
void UICardsRunesSet::OnGetUserRunes(const GameServer::Response& answer) {
  if (answer && m_bLoaded && !m_bIsEditCards) ShowNews();
}

void UICardsRunesSet::OnGUIClickDefDetails() {
  if (m_parentCardLoop->ShowDetails() || !m_bIsEditCards) return;
  const std::string id = m_parentCardLoop->centredId();
  const UserCardInfo card = decks::OwnedCard(id);
  // Tells two cases apart: the player's card is there but its details could not be shown, or the
  // card itself is not found.
  DebugLog::LogError((card ? "卡牌模板" + card.CardId() : "用户卡牌" + id) + "未找到");
}

void UICardsRunesSet::NetSSetCardGroup() {
  if (m_bIsFirstIn) return;  // the slots do not hold the deck yet
  if (m_UICardPlaceMain->NowCost() > m_UICardPlaceMain->AllCost()) {
    GuideSystem::OnEvent(GuideEvent::LackOfCost, m_parentCardLoop.get());
    // An overpriced deck is held back only if the event has started a guide on the carousel;
    // otherwise it is sent all the same.
    if (m_parentCardLoop->m_bActivateGuide) return;
  }
  deck_.Save(*this, m_UICardPlaceMain->GetEquipCards(), deck_.Contracts(), m_UIRunePlaceMain->GetEquipRunes(),
             {this, &UICardsRunesSet::OnGUICancel});
}

void UICardsRunesSet::OnGUICancel() {
  // The answer may come while another window lies on top, and going back would then close that
  // one.
  if (isTopWindow()) UISystem::Backward(this);
}

// What the player has laid out stays, to be saved again. A new deck may have been made by the first time.
void UICardsRunesSet::LoadAnew() {
  for (const std::string& id : DeckIds())
    if (deck_.isNew() && !std::ranges::count(decksBefore_, id)) deck_ = DeckSource::Own(id);
  if (m_bLoaded) ShowNews();
}

void UICardsRunesSet::GuideFinish_SettingCard(bool complete) {
  if (!complete) return;
  for (const char* point : {"8", "9", "10"})
    GameServer::Request("user.php?do=EditLostPoint", {{"LostPoint", point}});
}
