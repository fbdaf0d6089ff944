/*
 * Lays out a fighter's contract cards in a row of slots. Init picks them from all the fighter's
 * cards by id and hands them to setContractCards, which fills the slots in order. A click on a
 * filled slot opens the card's details.
 */
#include "battle/window/BattleGround_Contract.h"

#include "battle/flow/BattleGroundBase.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

void BattleGround_Contract::Init(const Json& fighterCards) {
  std::vector<Json> contracts;
  for (Json card : fighterCards) {
    const auto id = card["CardId"].integer();
    // Both bounds belong to the range: 10000 and 19999 are kept, 20000 is not.
    if (id >= 10000 && id <= 19999) contracts.push_back(card);
  }
  setContractCards(contracts);
}

void BattleGround_Contract::setContractCards(const std::vector<Json>& contracts) {
  for (std::size_t i = 0; i < cards.size(); ++i) {
    // With openNum at 6 and three contracts, slots 0 to 2 get a card, 3 to 5 are unlocked without
    // one, and any further slots are locked. Contracts beyond the open slots are not shown.
    const bool open = std::cmp_less(i, *openNum);
    cards[i]->setLock(!open, true);
    if (!open || i >= contracts.size()) continue;
    cards[i]->setCardID(contracts[i]["UserCardId"].text(), true, true, contracts[i]);
    cards[i]->onClick = {this, &BattleGround_Contract::OnClickCard};
  }
}

void BattleGround_Contract::OnClickCard(const std::string& cardId, const UserCardInfo& card) {
  if (cardId.empty()) return;
  using Button = CardRuneDetailsOptions::ButtonType;
  CardRuneDetailsOptions options;
  options.btnUp = options.btnDown = Button::Hide;
  options.seasonSpecific = object().GetAbove<BattleGroundBase>()->Season;
  options.spellDescSpecialMode = true;
  card ? CardRuneDetailsWindow::ShowUserCard(card, options)
       : CardRuneDetailsWindow::ShowUserCard(cardId, options);
}
