/*
 * Edits the deck in local slots and posts it as a whole in NetSSetCardGroup. Init sets the slot
 * numbers, makes sure cards and runes are known, then starts Load, which asks for the team, fills
 * the slots from the first answer and lists either team cards or runes in the one carousel.
 * m_bIsShowCards decides which list the shared handlers act on. The map cards holds who is in the
 * team and alive, and HasFallen reads it to block changes to fallen cards.
 */
#include "features/expedition/team/StarExpeditionCardsRunesSet.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/expedition/StarExpeditionInterface.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"

Task<> StarExpeditionCardsRunesSet::Init(bool showCards) {
  const UserInfo& player = *UserData::Info();
  m_UICardPlaceMain->Init(player.LeaderShip());
  m_UICardPlaceMain->setMaxEquipNum(UserInfo::CardSlotThatLevel(player.Level()));
  m_UIRunePlaceMain->setMaxEquipNum(UserInfo::RuneSlotThatLevel(player.Level()));
  m_UICardPlaceMain->onClick = {this, [this](const std::string& id) { OnClickPlaced(id, true); }};
  m_UIRunePlaceMain->onClick = {this, [this](const std::string& id) { OnClickPlaced(id, false); }};

  // Asked ahead of the other waits and read at the end, so the limits don't hold up the deck.
  const auto askedLimits = GameServer::Request("pve.php?do=GetOptionLimit", {}, Asker::Player);
  // Slots take only what is known to be owned, and what they lack would be saved away.
  if (!UserData::Cards()) co_await UserData::RequestUserCards(Asker::Player);
  if (!UserData::Runes()) co_await UserData::RequestUserRunes(Asker::Player);
  if (!UserData::Cards() || !UserData::Runes()) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  Load(showCards);
  const auto limits = co_await askedLimits;
  card4starMax = limits["fourStar"].integer();
  card5starMax = limits["fiveStar"].integer();
  // Load calls ShowCounts too, because the slots and the limits can arrive in either order.
  ShowCounts();
}

// The list

Task<> StarExpeditionCardsRunesSet::Load(bool showCards) {
  const Json team = (co_await AskToOpen(this, "pve.php?do=GetUserCardGroup")).Body;
  m_bIsShowCards = showCards;
  m_cardsTab->background()->sprite = showCards ? "tabSelected" : "tab";
  m_runesTab->background()->sprite = showCards ? "tab" : "tabSelected";
  // Slots are filled from the first answer alone. A tab switch or filter change loads again, and
  // refilling then would bring back cards the player has just taken out. It has to come before the
  // listing, which marks what the slots hold.
  if (!std::exchange(placed_, true)) PlaceDeck(team);
  cards.clear();
  // A card of the team whose alive is anything but "1" counts as fallen; a card outside the team
  // has no entry and so isn't fallen.
  for (const Json& card : team["data"]) cards[card["UserCardId"].text()] = card["alive"].text() == "1";
  showCards ? ListTeam() : ListRunes();
  ShowCounts();
  revival_.Load(team);
  RefreshReliveTotalUI();
}

void StarExpeditionCardsRunesSet::PlaceDeck(const Json& team) {
  for (const Json& card : team["data"]) {
    const std::string id = card["UserCardId"].text();
    // Place can refuse a card that isn't owned or finds no free slot; such a card is passed over
    // and the rest still get their turn.
    if (card["fight"].text() == "1" && !m_UICardPlaceMain->FindCard(id)) Place(id);
  }
  for (const Json& rune : team["runeData"]) {
    const std::string id = rune["UserRuneId"].text();
    if (rune["fight"].text() == "1" && !m_UIRunePlaceMain->FindRune(id)) m_UIRunePlaceMain->EquipRune(id);
  }
}

void StarExpeditionCardsRunesSet::ListTeam() {
  decks::Ids ids = ListedCards();
  // ListedCards knows nothing of the run's team, so cards outside it are dropped here. ShowCards
  // below gets a copy, as the loop after it still needs the ids.
  std::erase_if(ids, [this](const std::string& id) { return !cards.contains(id); });
  ShowCards(ids, [this](const std::string& id) { return m_UICardPlaceMain->FindCard(id); });
  for (const std::string& id : ids) {
    if (HasFallen(id)) m_parentCardLoop->SetUserCardAlive(id, false);
  }
}

void StarExpeditionCardsRunesSet::ListRunes() {
  OnGUISeeDetails(false);
  const auto placed = [this](const std::string& id) { return m_UIRunePlaceMain->FindRune(id); };
  m_parentCardLoop->Fill(decks::ListRunes(m_eUIRuneSortType, runeFilter_), false, placed);
  object().CallBelow("OnGUIStar", runeFilter_.star);
  object().CallBelow("OnGUIRuneProperty", runeFilter_.property);
}

Task<> StarExpeditionCardsRunesSet::OnGUIClickSoft() {
  // The same handler serves both tabs, but runes have a sort and filter of their own, so a choice
  // on one tab leaves the other's alone.
  if (m_bIsShowCards) co_return co_await CardPicker::OnGUIClickSoft();
  if (co_await decks::Rechoose(*this, decks::kRuneSorts, m_eUIRuneSortType)) Relist();
}

Task<> StarExpeditionCardsRunesSet::OnGUIClickStar() {
  if (m_bIsShowCards) co_return co_await CardPicker::OnGUIClickStar();
  if (co_await decks::Rechoose(*this, decks::kStars, runeFilter_.star)) Relist();
}

Task<> StarExpeditionCardsRunesSet::OnGUIClickRaceProperty() {
  if (m_bIsShowCards) co_return co_await CardPicker::OnGUIClickRaceProperty();
  if (co_await decks::Rechoose(*this, decks::kProperties, runeFilter_.property)) Relist();
}

// Tells of the centred card how many copies the deck has, and whether it has fallen.
void StarExpeditionCardsRunesSet::OnGUISeeDetails(bool show) {
  CardPicker::OnGUISeeDetails(show);
  // The id stays empty for runes and for hidden details, which blanks the copy count and hides its
  // parent.
  const std::string id = show && m_bIsShowCards ? m_parentCardLoop->centredId() : "";
  m_lavelEquipNum->text = id.empty() ? "" : m_UICardPlaceMain->Copies(id);
  m_lavelEquipNum->object().parent()->Show(!m_lavelEquipNum->text->empty());
  deathOnStarExpedition->Show(HasFallen(id));
}

void StarExpeditionCardsRunesSet::OnGUIClickDefDetails() {
  if (m_bIsShowCards) return CardPicker::OnGUIClickDefDetails();
  m_parentCardLoop->ShowDetails();
}

// The slots

bool StarExpeditionCardsRunesSet::OnClickElement(const std::string& id, bool isEquip) {
  return m_bIsShowCards ? OnGUIClickCardEquip(id, isEquip) : OnGUIClickRuneEquip(id, isEquip);
}

bool StarExpeditionCardsRunesSet::Place(const std::string& id) {
  // A free slot appears as an empty string among the equipped cards.
  const bool room = std::ranges::count(m_UICardPlaceMain->GetEquipCards(), std::string()) > 0;
  return room && decks::OwnedCard(id) && m_UICardPlaceMain->EquipCard(id);
}

bool StarExpeditionCardsRunesSet::OnGUIClickCardEquip(const std::string& id, bool isEquip) {
  if (HasFallen(id)) {
    AlphaBox::Tell("expedition.staysFallen");
    return false;
  }
  if (!(isEquip ? Place(id) : m_UICardPlaceMain->UnEquipCard(id))) return false;
  ShowCounts();
  // The copy count of the centred card may have changed, so open details are drawn again.
  if (m_objCardSeeDetails->shown()) OnDragFinished();
  return true;
}

bool StarExpeditionCardsRunesSet::OnGUIClickRuneEquip(const std::string& id, bool isEquip) {
  return isEquip ? m_UIRunePlaceMain->EquipRune(id) : m_UIRunePlaceMain->UnEquipRune(id);
}

void StarExpeditionCardsRunesSet::OnGUIUnEquipCard(const std::string& id) {
  // With the runes tab open the carousel holds rune ids, so there is no card mark to clear.
  if (OnGUIClickCardEquip(id, false) && m_bIsShowCards) m_parentCardLoop->SetMark(id, false);
}

void StarExpeditionCardsRunesSet::OnGUIUnEquipRune(const std::string& id) {
  if (OnGUIClickRuneEquip(id, false) && !m_bIsShowCards) m_parentCardLoop->SetMark(id, false);
}

Task<> StarExpeditionCardsRunesSet::OnClickPlaced(std::string id, bool isCard) {
  using enum CardRuneDetailsOptions::ButtonType;
  if (id.empty()) co_return;
  CardRuneDetailsOptions options = detailsOptions();
  options.btnUp = Unequip;
  const auto opening = isCard ? CardRuneDetailsWindow::ShowUserCard(id, options)
                              : CardRuneDetailsWindow::ShowUserRune(id, options);
  (co_await opening)->onClosed = {this, [=, this](CardRuneDetailsOptions::ButtonType pressed) {
                                    if (pressed == Unequip)
                                      isCard ? OnGUIUnEquipCard(id) : OnGUIUnEquipRune(id);
                                  }};
}

void StarExpeditionCardsRunesSet::OnClickUnequipAll() {
  bool fallen = false;
  for (const std::string& id : m_UICardPlaceMain->GetEquipCards()) {
    fallen |= HasFallen(id);
    // Fallen cards are skipped here instead of being refused by OnGUIClickCardEquip, which would
    // tell the player once per card; the one message comes after the loop.
    if (!id.empty() && !HasFallen(id)) OnGUIUnEquipCard(id);
  }
  if (fallen) AlphaBox::Tell("expedition.staysFallen");
  for (const std::string& id : m_UIRunePlaceMain->GetEquipRunes()) {
    if (!id.empty()) OnGUIUnEquipRune(id);
  }
}

void StarExpeditionCardsRunesSet::ShowCounts() {
  const auto placed = [this](int star) {
    return std::ranges::count(m_UICardPlaceMain->GetEquipCards(), star,
                              [](const std::string& id) { return expedition::StarOf(decks::OwnedCard(id)); });
  };
  m_card4starCount->text = OfLimit(placed(4), card4starMax);
  m_card5starCount->text = OfLimit(placed(5), card5starMax);
}

Task<> StarExpeditionCardsRunesSet::NetSSetCardGroup() {
  // Before the first answer the slots are still empty, and saving them would replace the deck with
  // nothing.
  if (!placed_) co_return;
  if (m_UICardPlaceMain->NowCost() > m_UICardPlaceMain->AllCost()) {
    GuideSystem::OnEvent(GuideEvent::LackOfCost, m_parentCardLoop.get());
    // Too high a cost stops the save only if this flag is set after the guide event; otherwise the
    // deck is still posted.
    if (m_parentCardLoop->m_bActivateGuide) co_return;
  }
  const Form deck{{"CardIds", decks::JoinIds(m_UICardPlaceMain->GetEquipCards())},
                  {"RuneIds", decks::JoinIds(m_UIRunePlaceMain->GetEquipRunes())}};
  if (!co_await Act(this, "pve.php?do=SetUserCardGroup", deck)) co_return;
  expedition::Close(*this);
  UISystem::BroadcastMessage("RequestStarExpeditionData");
}
