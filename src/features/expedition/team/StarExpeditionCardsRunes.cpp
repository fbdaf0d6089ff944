/*
 * Keeps the chosen ids in selectCardID and mirrors them in two carousels: the inherited one marks
 * them among the listed cards, and m_selectedCardsLoop shows just the chosen ones. Init loads the
 * player's cards before either is filled. Changes pass through OnGUIClickCardEquip or
 * OnClickUnequipAll, and OnCardSave posts the result.
 */
#include "features/expedition/team/StarExpeditionCardsRunes.h"

#include "data/player/UserData.h"
#include "features/expedition/StarExpeditionInterface.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"

Task<> StarExpeditionCardsRunes::Init(Callback<> onCardsChanged) {
  m_funcOnCardsChanged = std::move(onCardsChanged);
  m_MaxCardsCount->text = maxCardsCount;
  m_selectedCardsLoop->Init(
      [this](const std::string& id, bool) {
        OnSelectedGUIClickCardEquip(id);
        // A tap removes nothing by itself: the removal waits for Unequip in the details box.
        return false;
      },
      {});
  if (!co_await UserData::RequestUserCards(Asker::Player))
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  UISystem::OnLoadOK(this);
  Relist();
  ShowChosen();
}

void StarExpeditionCardsRunes::Frame() {
  const float ratio = decks::LayoutRatio();
  if (m_tsfSelectedCardsParent->scale().x != ratio) m_tsfSelectedCardsParent->SetScale({ratio, ratio, 1});
}

bool StarExpeditionCardsRunes::IsChosen(const std::string& id) const {
  return std::ranges::count(selectCardID, id) > 0;
}

void StarExpeditionCardsRunes::Relist() {
  ShowCards(ListedCards(), [this](const std::string& id) { return IsChosen(id); });
}

void StarExpeditionCardsRunes::ShowChosen() {
  m_selectedCardsLoop->Fill(selectCardID, true, [](const std::string&) { return false; });
  m_CardsCount->text = std::to_string(selectCardID.size());
}

bool StarExpeditionCardsRunes::OnGUIClickCardEquip(const std::string& id, bool isEquip) {
  // Asking for the state a card already has changes nothing, and with 40 chosen a forty-first is
  // refused, though removal still works.
  if (isEquip == IsChosen(id) || (isEquip && std::ssize(selectCardID) >= maxCardsCount)) return false;
  if (isEquip)
    selectCardID.push_back(id);
  else
    std::erase(selectCardID, id);
  ShowChosen();
  return true;
}

Task<> StarExpeditionCardsRunes::OnSelectedGUIClickCardEquip(std::string id) {
  const UserCardInfo card = decks::OwnedCard(id);
  if (!card) co_return;
  const auto box = co_await CardRuneDetailsWindow::ShowUserCard(card, expedition::WithUnequip({}, card));
  box->onClosed = {this, [this, id](CardRuneDetailsOptions::ButtonType pressed) {
                     if (pressed == CardRuneDetailsOptions::ButtonType::Unequip) OnGUIUnEquipCard(id);
                   }};
}

void StarExpeditionCardsRunes::OnClickUnequipAll() {
  if (std::exchange(selectCardID, {}).empty()) return;
  ShowChosen();
  Relist();
}

Task<> StarExpeditionCardsRunes::OnCardSave() {
  // With nothing chosen the window just closes, without a post or a callback. A failed post
  // returns before both the callback and the close.
  if (!selectCardID.empty()) {
    if (!co_await Act(this, "pve.php?do=SetUserCardOption", {{"CardIds", decks::JoinIds(selectCardID)}}))
      co_return;
    m_funcOnCardsChanged();
  }
  expedition::Close(*this);
}
