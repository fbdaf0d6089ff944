/*
 * Carries what the growth panels share: picking, paying, and the order of reveal and result.
 * Reveal stores the result and opens the reveal window, OnEnchantOver marks the reveal as
 * finished, and the next Refresh runs the stored result in place of ShowChoice. A refresh that
 * comes before the mark only redraws the choice and leaves the result waiting.
 */
#include "features/growth/rooms/GrowthPanel.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "ui/kit/details/CardRuneBornWindow.h"
#include "ui/kit/navigation/OpenWindow.h"

void GrowthPanel::Enter() {
  init();
  CleanView();
}

void GrowthPanel::CleanView() {
  m_SelectData.m_strIDs.clear();
  Refresh();
}

void GrowthPanel::Refresh() {
  // Mark and result are both emptied before the call, so the result runs once and may itself start
  // another reveal.
  if (std::exchange(isEnchantOver, false) && afterReveal_) return std::exchange(afterReveal_, {})();
  ShowChoice();
}

std::string GrowthPanel::First(const SelectElementData& record) {
  return record.m_strIDs.empty() ? "" : record.m_strIDs.front();
}

void GrowthPanel::PickCard(SelectElementData& record, SelectElementData::IsCanSure canShow, bool checkBox) {
  record.m_IsCanShowCallback = std::move(canShow);
  SelectBase::Open(record, SelectBase::InterfaceType::eCard, {.activeCheckBox = checkBox});
}

void GrowthPanel::PayCoins(std::int64_t coins) {
  UserData::Info()->SetCoins(UserData::Info()->Coins() - coins);
}

void GrowthPanel::Reveal(const UserCardInfo& card, Show result) {
  afterReveal_ = std::move(result);
  if (auto* window = OpenWindow<CardRuneBornWindow>()) window->InitEnchant(card);
}

void GrowthPanel::Reveal(const UserRuneInfo& rune, Show result) {
  afterReveal_ = std::move(result);
  if (auto* window = OpenWindow<CardRuneBornWindow>()) window->InitEnchant(rune);
}

void GrowthPanel::RevealContract(const UserCardInfo& card, Show result) {
  afterReveal_ = std::move(result);
  OpenWindow(&CardRuneBornWindow::InitContract, card);
}

Task<> GrowthPanel::WhenCardsHaveCome(Show result) {
  {
    // The inner block ends the loading sign before the result is shown.
    const Loading loading(this);
    UserData::RequestUserCardGroup();
    co_await UserData::RequestUserCards();
  }
  result();
}

Task<GameServer::Response> GrowthPanel::AskAndReload(std::string operation, Form form, growth::Price price) {
  auto answer = co_await Act(this, operation, form, [price] {
    price.Book();
    UserData::RequestUserCards();
  });
  // Without an answer it is unknown whether the upgrade happened, so the cards are fetched here as
  // well.
  if (!answer) UserData::RequestUserCards();
  co_return answer;
}

Task<> GrowthPanel::NeedDecks() {
  // While the decks are missing, InDeck counts everything as in use, and no material could be
  // offered.
  if (!co_await UserData::RequestUserCardGroup(Asker::Player)) Leave();
}

void GrowthPanel::Leave() {
  // The failure may arrive after the player has moved on, and must not step back from a window
  // opened since.
  if (active() && object().GetAbove<UIWindow>()->isTopWindow()) UISystem::Backward(this);
}

void GrowthPanelWindow::OnLoad(Navigation&) {
  if (enters) m_panel->Enter();
}
