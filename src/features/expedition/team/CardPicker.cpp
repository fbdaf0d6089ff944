/*
 * Turns filter choices, searches and taps into a refilled or re-marked carousel. A changed filter
 * leads to the derived window's Relist, where ListedCards can build the ids from filter_ and the
 * sort, and ShowCards fills the carousel with them. Taps go through OnClickElement, whose answer
 * says whether the change is allowed. OnLoad has to run first, since it connects the carousel's
 * callbacks.
 */
#include "features/expedition/team/CardPicker.h"

#include "core/DebugLog.h"
#include "features/expedition/StarExpeditionInterface.h"

namespace expedition {

void CardPicker::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_parentCardLoop->onFinished = {this, &CardPicker::OnDragFinished};
  m_parentCardLoop->Init([this](const std::string& id, bool isEquip) { return OnClickElement(id, isEquip); },
                         {this, &CardPicker::OnGUISeeDetails});
  OnGUISeeDetails(false);
  if (m_SeasionSelectBtn) m_SeasionSelectBtn->SetText(decks::SeasonName(*filter_.season));
}

Task<> CardPicker::OnGUIClickSoft() {
  if (co_await decks::Rechoose(*this, decks::kCardSorts, m_eUICardSortType)) Relist();
}

Task<> CardPicker::OnGUIClickStar() {
  if (co_await decks::Rechoose(*this, listing_.stars, filter_.star)) Relist();
}

Task<> CardPicker::OnGUIClickRaceProperty() {
  if (co_await decks::Rechoose(*this, listing_.races, filter_.race)) Relist();
}

Task<> CardPicker::OnGUIClickSeasion() {
  const int season = co_await decks::ChooseSeason(*filter_.season);
  // The new season is stored and the old one compared in one step, so picking the same season
  // again ends here without a relist.
  if (std::exchange(filter_.season, season) == season) co_return;
  m_SeasionSelectBtn->SetText(decks::SeasonName(season));
  Relist();
}

void CardPicker::OnClickSearchBtn() {
  filter_.name = *m_input->text;
  Relist();
}

// A search goes by what its field says by now.
decks::Ids CardPicker::ListedCards(int ownSeason) const {
  decks::CardFilter filter = filter_;
  // An empty stored name means no search was submitted, so text still being typed is left out
  // until OnClickSearchBtn stores it.
  if (!filter.name.empty()) filter.name = *m_input->text;
  return listing_.Cards(m_eUICardSortType, filter, ownSeason);
}

void CardPicker::ShowCards(decks::Ids ids, const std::function<bool(const std::string&)>& chosen) {
  OnGUISeeDetails(false);
  m_parentCardLoop->Fill(std::move(ids), true, chosen);
  object().CallBelow("OnGUIStar", filter_.star);
  object().CallBelow("OnGUICardRace", filter_.race);
}

void CardPicker::OnGUIUnEquipCard(const std::string& id) {
  // This removal doesn't come from a tap on the carousel, so the mark is cleared here, and only
  // once the derived window has accepted it.
  if (OnGUIClickCardEquip(id, false)) m_parentCardLoop->SetMark(id, false);
}

CardRuneDetailsOptions CardPicker::detailsOptions() const {
  return DetailsOptions();
}

Task<> CardPicker::Explain(std::string id) {
  if (id.empty()) co_return;
  if (!StarOf(decks::OwnedCard(id))) co_return DebugLog::LogWarning("cannot find card data...");
  const auto box = co_await CardRuneDetailsWindow::ShowUserCard(id, detailsOptions());
  // A missing box ends the wait at once; otherwise it lasts until the box is destroyed.
  co_await Until([box] { return !box || box->destroyed; });
  m_parentCardLoop->RefreshVisibleCardElements(id);  // it can be locked there
}

std::string CardPicker::OfLimit(std::int64_t count, std::int64_t limit) {
  return fmt::format("({}/{})", count, limit);
}

CardRuneDetailsOptions WithUnequip(CardRuneDetailsOptions options, const UserCardInfo& card) {
  options.btnUp = CardRuneDetailsOptions::ButtonType::Unequip;
  if (card.IsArenaking()) options.btnDown = CardRuneDetailsOptions::ButtonType::ConfigureSkill;
  return options;
}

}  // namespace expedition
