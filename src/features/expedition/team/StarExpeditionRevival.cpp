// Bringing fallen cards back, in the editor of a run's deck.

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/expedition/team/StarExpeditionCardsRunesSet.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/OfferCrystals.h"

void StarExpeditionCardsRunesSet::RefreshReliveTotalUI() {
  if (!UserData::Info()) return;
  const std::int64_t cash = UserData::Info()->Cash();
  reliveConst->Show(revival_.price, &UserInfo::Cash);
  // The total changes colour when cash falls short: 50 cash against a total of 80 gives
  // "[EF2525]80[FFFFFF]/50".
  txt_revivi_cost->text =
      fmt::format("[{}]{}[FFFFFF]/{}", cash < revival_.total ? "EF2525" : "4FE97E", revival_.total, cash);
  btn_revivi->interactable = m_bIsShowCards && revival_.CanReviveAll(cash);
  obj_revive_bar->Show(m_bIsShowCards && revival_.dead > 0);
}

Task<Json> StarExpeditionCardsRunesSet::Revive(Form form, std::int64_t price) {
  const auto answer = co_await Act(this, "pve.php?do=ReliveCard", std::move(form), [price](const auto& told) {
    // Cash is taken off locally only when the answer's status is 1, by the price the caller read
    // before the request.
    if (told.Status() == 1) UserData::Info()->Gain("Cash", -price);
  });
  const bool done = answer && answer.Status() == 1;
  // An empty Json is how both callers learn that the revival was not done.
  co_return done ? answer.Body : Json();
}

Task<> StarExpeditionCardsRunesSet::OnButtonRelive() {
  const std::string id = m_parentCardLoop->centredId();
  if (id.empty() || !m_bIsShowCards || !HasFallen(id)) co_return;
  const Json answer = co_await Revive({{"UserCardId", id}}, revival_.price);
  if (!answer) co_return;
  // The map, the carousel and the price are brought up to date in place, so the list needn't be
  // loaded again.
  cards[id] = true;
  m_parentCardLoop->SetUserCardAlive(id, true);
  revival_.OneRevived(answer);
  OnRevived();
}

Task<> StarExpeditionCardsRunesSet::OnButtonBatchRelive() {
  if (!revival_.CanReviveAll(UserData::Info()->Cash())) co_return;
  const Json answer = co_await Revive({{"Batch", 1}}, revival_.total);
  if (!answer) co_return;
  for (auto& [id, alive] : cards) alive = true;
  m_parentCardLoop->SetAllUserCardAlive(true);
  revival_.AllRevived(answer);
  OnRevived();
}

void StarExpeditionCardsRunesSet::OnRevived() {
  RefreshReliveTotalUI();
  // Draws the centred card's details again, so its fallen sign goes once cards says it is alive;
  // that is why both callers change cards before this.
  OnDragFinished();
  UISystem::BroadcastMessage("RequestStarExpeditionData");
}

Task<> StarExpeditionCardsRunesSet::OnClickCrystalDiamondPlusButton() {
  return OfferCrystals(this);
}
