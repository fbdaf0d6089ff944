/*
 * Shows the card chosen as a target together with what an operation on it costs. ShowSelectCard
 * draws the choice and empties the old quote, AskQuote fetches a new one, and ShowQuote puts it
 * into the material grid and the money labels. asked_ ties an answer to the latest request, and
 * ShowResultIfDue releases a waiting result once.
 */
#include "features/contracts/TargetPanel.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

// Either label may be missing. The held amount is red when short and green otherwise: 99 of 100 is
// red, 100 of 100 green.
void ShowCost(Label* have, Label* need, std::int64_t held, std::int64_t needed) {
  if (need) need->text = fmt::format("/{}", needed);
  if (!have) return;
  have->text = std::to_string(held);
  have->color = held < needed ? Color{1, 0, 0, 1} : Color{0, 1, 0, 1};
}

}  // namespace

void TargetPanel::Created() {
  ShowSelectCard();
}

void TargetPanel::Forget(SelectElementData& record) {
  record.m_strIDs.clear();
  record.m_eCardSortType = {};
  record.m_eCardStar = {};
  record.m_eCardRace = {};
}

UserCardInfo TargetPanel::target() const {
  const decks::Ids& ids = m_SelectElementData.m_strIDs;
  return ids.empty() ? UserCardInfo() : decks::OwnedCard(ids.front());
}

UserCardInfo TargetPanel::ShowSelectCard() {
  // Makes any quote still on its way out of date, as it was asked for the previous choice.
  ++asked_;
  ShowQuote({});
  const UserCardInfo card = target();
  const bool chosen = static_cast<bool>(card);
  m_view->object().Show(chosen);
  if (m_details) m_details->Show(chosen);
  if (m_noTarget) m_noTarget->Show(!chosen);
  if (chosen) {
    m_view->object().SetName("CardElement_" + card.UserCardId());
    m_view->setCard(card.UserCardId());
  }
  return card;
}

Task<> TargetPanel::AskQuote(std::string operation, std::function<PriceQuote(const Json& data)> read) {
  const int mine = ++asked_;
  const auto answer =
      co_await GameServer::Request(std::move(operation), {{"UserCardId", target().UserCardId()}});
  if (answer.Data() && mine == asked_) ShowQuote(read(answer.Data()));
}

void TargetPanel::ShowQuote(PriceQuote quote) {
  quote_ = std::move(quote);
  // Entries with the id "0" go before the list is cut to the number of slots, or they would take
  // the place of real materials. With 3 slots, five entries of which two are "0" all fit.
  std::erase_if(quote_.materials, [](const PriceQuote::Material& material) { return material.id == "0"; });
  if (std::ssize(quote_.materials) > slots) quote_.materials.resize(static_cast<std::size_t>(*slots));
  FillGrid(m_gridMaterials, m_slot, quote_.materials,
           [](EnhanceMaterial& slot, const PriceQuote::Material& it) {
             slot.Init(it.id, it.held, it.needed, it.isProp);
           });
  showCostGenGold();
}

void TargetPanel::showCostGenGold() {
  // Without the player's data the labels keep what they show.
  const auto& player = UserData::Info();
  if (!player) return;
  ShowCost(m_labHaveCoins.get(), m_labNeedCoins.get(), player->Coins(), quote_.coins);
  ShowCost(m_labHaveCash.get(), m_labNeedCash.get(), player->Cash(), quote_.cash);
}

bool TargetPanel::ShowResultIfDue() {
  // Reading the flag also clears it, so a second call returns false and shows nothing.
  if (!std::exchange(isEnchantOver, false)) return false;
  // Taken out before it is called, so a result that is set during the call is not lost. It must be
  // set whenever the flag is.
  std::exchange(showResult_, {})();
  return true;
}

void TargetPanel::OnClickDetails() {
  if (const UserCardInfo card = target())
    CardRuneDetailsWindow::ShowUserCard(card);
  else
    DebugLog::LogWarning("not find usercard...");
}
