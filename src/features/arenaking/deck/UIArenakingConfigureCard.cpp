/*
 * Edits one deck of the mode on top of the shared DeckEditor. Init loads the pool, fills the slots
 * from the stored deck or, for the first deck, from the pool, and only then lets the lists show.
 * NetSSetCardGroup sends the slots to the server and closes the window. The skill side runs
 * through the details view, whose button opens ArenakingSetSkill for a card; that window calls
 * UpdateEffect on its way back.
 */
#include "features/arenaking/deck/UIArenakingConfigureCard.h"

#include "core/DebugLog.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardData.h"
#include "features/arenaking/Mode.h"
#include "features/arenaking/UIArenakingEnterGame.h"
#include "features/arenaking/deck/ArenakingSetSkill.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr std::string_view kUnlistedRace = "98";

}  // namespace

void UIArenakingConfigureCard::OnLoad(Navigation& navigation) {
  DeckEditor::OnLoad(navigation);
  cardFilter_.unknownToo = true;
  races_ = decks::kRacesWithoutGods;
  // The slots of cards and runes open their details with the mode's own options and buttons.
  m_UICardPlaceMain->onClick = {this, &UIArenakingConfigureCard::onGUIClickPlacementCard};
  m_UIRunePlaceMain->onClick = {this, &UIArenakingConfigureCard::onGUIClickPlacementRune};
}

Task<> UIArenakingConfigureCard::Init(bool editCards, std::string deckId, bool fromHall) {
  m_strNowGroupId = deckId;
  // This just picks the tab for now: ReShowCardsRunes lists nothing until m_bIsFirstIn is cleared
  // below.
  ShowTab(editCards);
  const auto answer = co_await arenaking::AskOrGoBack(*this, "arenaking.php?do=EnterConfigure");
  // An empty id is not enough to tell, as the hall also sends one for a further deck. That one
  // starts with bare slots and no hint.
  const bool firstDeck = deckId.empty() && !fromHall;
  if (answer["CardInfos"]) {
    // The pool is stored before the slots are filled, since EquipCard is given nothing but an id.
    UserData::setArenakingCards(answer["CardInfos"]);
    m_UICardPlaceMain->Init(Narrow(answer["Cost"].integer()));
    m_UIRunePlaceMain->Init();
    setEquipCardsRunes();
    if (firstDeck) EquipAllCard();
    // Must be cleared before ReShowCardsRunes, which returns early while it is set. It also opens
    // the way for saving.
    m_bIsFirstIn = false;
    ReShowCardsRunes();
  }
  if (!firstDeck) co_return;
  if (const auto box = co_await UISystem::OpenBox<AlphaBox>())
    box->Init("pvpDeployskillTips", "dialog_sclose");
}

void UIArenakingConfigureCard::setEquipCardsRunes() {
  m_UICardPlaceMain->setMaxEquipNum(arenaking::kDeckCards);
  m_UIRunePlaceMain->setMaxEquipNum(arenaking::kDeckRunes);
  // A new deck gets its slot limits but nothing to put in them.
  if (m_strNowGroupId.empty()) return;
  const auto deck = UserData::ArenaKingCardGroup()->GetUserCardGroup(m_strNowGroupId);
  if (!deck) return;
  for (const std::string& id : deck->GetUserCardIDs(false)) m_UICardPlaceMain->EquipCard(id);
  for (const std::string& id : deck->GetUserRuneIDs()) m_UIRunePlaceMain->EquipRune(id);
}

void UIArenakingConfigureCard::EquipAllCard() {
  UserData::setArenakingCardGroup("", {});  // those of an earlier pool have other cards under the same ids
  // Fills the ten card slots with the ids "1" to "10".
  for (int id = 1; id <= arenaking::kDeckCards; ++id) m_UICardPlaceMain->EquipCard(std::to_string(id));
}

void UIArenakingConfigureCard::ShowTab(bool cards) {
  ChooseTab(cards);
  ReShowCardsRunes();
}

void UIArenakingConfigureCard::ReShowCardsRunes() {
  // The tab decides which list is built; a change of filter matters to the cards alone.
  if (!m_bIsFirstIn) m_bIsEditCards ? setUserCardsLoop(cardFilter_) : setUserRunesLoop();
}

decks::Ids UIArenakingConfigureCard::ListCards(const decks::CardFilter& filter) const {
  decks::Ids ids = DeckEditor::ListCards(filter);
  std::erase_if(ids, [](const std::string& id) {
    const CardData* card = decks::OwnedCard(id).BaseCard();
    // A card whose base data is not found stays in the list, as its race cannot be told.
    return card && card->Race() == kUnlistedRace;
  });
  return ids;
}

Task<> UIArenakingConfigureCard::NetSSetCardGroup() {
  // Until the pool has arrived the slots are not filled, and saving would send an empty deck.
  if (m_bIsFirstIn) co_return;
  const bool isNew = m_strNowGroupId.empty();
  decks::Ids runes = m_UIRunePlaceMain->GetEquipRunes();
  // Runes are sent by the id of their kind, cards by the id of the player's own copy. The ids are
  // swapped in a local list, so the slots keep theirs.
  for (std::string& id : runes) id = decks::OwnedRune(id).RuneId();
  Form form{{"UserCardIds", decks::JoinIds(m_UICardPlaceMain->GetEquipCards())}};
  // Left out for a new deck, which has no id yet.
  if (!isNew) form.Add("GroupId", m_strNowGroupId);
  form.Add("RuneIds", decks::JoinIds(runes));
  // The first deck moves the player to the next stage, so the entry window beneath must ask again;
  // saving an existing deck changes no stage.
  const auto book = [isNew] { UIArenakingEnterGame::m_bUpdateSchedule = isNew; };
  if (co_await Act(this, "arenaking.php?do=SaveCardGroup", form, book)) OnClickClose();
}

// Details and skills

UserCardInfo UIArenakingConfigureCard::CentredCard() const {
  const std::string id = m_parentCardLoop->centredId();
  // Empty on the rune tab or when nothing is centred, so callers test the card before using it.
  return m_bIsEditCards && !id.empty() ? decks::OwnedCard(id) : UserCardInfo();
}

void UIArenakingConfigureCard::OnGUISeeDetails(bool show) {
  // Runs first, because UpdateEffect goes by whether the details are shown.
  DeckEditor::OnGUISeeDetails(show);
  m_objCardSetSkill->Show(m_bIsEditCards);
  UpdateEffect();
}

void UIArenakingConfigureCard::UpdateEffect() {
  // The old glow goes even if no new one follows, as when the centred card has its skill or the
  // rune tab is open.
  if (m_objEffect) m_objEffect->object().DestroyNow();
  const UserCardInfo card = CentredCard();
  if (!m_objCardSeeDetails->shown() || !card || !card.HasNoSkillNew()) return;
  Effect::Create("fx_rectBtn_active", {this, [this](Effect* effect) {
                                         if (!effect) return;
                                         // The effect arrives later, and a second call may have
                                         // started another in the meantime. Removing the one
                                         // already held keeps a single glow on the button.
                                         if (m_objEffect) m_objEffect->object().DestroyNow();
                                         m_objEffect = effect;
                                         effect->object().SetParent(m_objCardSetSkill);
                                         effect->object().SetPosition({});
                                       }});
}

void UIArenakingConfigureCard::OnGUIClickDefDetails() {
  const std::string id = m_parentCardLoop->centredId();
  if (id.empty()) return;
  if (m_bIsEditCards) {
    const UserCardInfo card = decks::OwnedCard(id);
    // Both the player's copy and its base data are needed. If one is missing, the log names it:
    // the base card's id if the copy was found, otherwise the copy's own id.
    if (card && card.BaseCard()) return onGUIClickPlacementCard(id);
    DebugLog::LogError((card ? "卡牌模板" + card.CardId() : "用户卡牌" + id) + "未找到");
  } else {
    const UserRuneInfo rune = decks::OwnedRune(id);
    if (rune && rune.BaseRune()) return onGUIClickPlacementRune(id);
    DebugLog::LogError((rune ? "符文模板" + rune.RuneId() : "用户符文" + id) + "未找到");
  }
}

void UIArenakingConfigureCard::onGUIClickPlacementCard(const std::string& id) {
  // The box offers one button, and closing it by that leads to the skill window for the same card.
  arenaking::OfferDetails(true, id, CardRuneDetailsOptions::ButtonType::ConfigureSkill,
                          {this, [this, id] { OnGUIEditSkill(id); }});
}

void UIArenakingConfigureCard::onGUIClickPlacementRune(const std::string& id) {
  // Runes have no skill to choose here, so their details open without the follow-up that cards
  // get.
  if (!id.empty()) CardRuneDetailsWindow::ShowUserRune(id, arenaking::Details());
}

void UIArenakingConfigureCard::OnGUIClickSetSkill() {
  if (!m_parentCardLoop->SelectCardObj()) return;
  if (!m_bIsEditCards) return DebugLog::LogWarning("no Rune...");
  // The card is looked up again from the centre of the loop, so an id without a card of the
  // player's stops here and opens no skill window.
  if (!CentredCard()) return DebugLog::LogWarning("not find usercard...");
  OnGUIEditSkill(CentredCard().UserCardId());
}

void UIArenakingConfigureCard::OnGUIEditSkill(const std::string& id) {
  OpenWindow(&ArenakingSetSkill::Init, id);
}
