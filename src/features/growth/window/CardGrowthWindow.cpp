/*
 * Opens one card, owned or just looked up in the table, and leads through five pages that grow it.
 * InitWindow makes one GrowthContext and gives it to all pages, so they read and change the same
 * record. The tabs for power boost, soul fetters and ascension fetch their data first and turn the
 * page only on an answer; a failure leaves the former page in view. The set of cards that can
 * ascend is static and outlives the window.
 */
#include "features/growth/window/CardGrowthWindow.h"

#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/static/PropDataBase.h"
#include "features/growth/awakening/AwakePage.h"
#include "features/growth/window/AscensionPage.h"
#include "features/growth/window/PowerBoostPage.h"
#include "features/growth/window/SoulLiberatePage.h"
#include "features/growth/window/StrengthenPage.h"
#include "net/Ask.h"
#include "ui/kit/Seams.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/navigation/OfferCrystals.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

using enum CardGrowthWindow::PageType;

constexpr int kRules = 19, kStarsToAwaken = 3;

// The tabs that a card has only when its configuration says so.
constexpr std::pair<std::string_view, CardGrowthWindow::PageType> kOptionalTabs[] = {
    {"CardForce", powerBoostPage}, {"CardRaceUp", ascensionPage}, {"CardSoulFetters", soulLiberatePage}};

// The set outlives every window, so it is dropped at sign-out and the next session has to ask for
// it again.
const AtSignOut kForget([] { CardGrowthWindow::ascensionCard.reset(); });

}  // namespace

void seams::GrowCard(const CardData& card, const UserCardInfo& userCard) {
  // An empty userCard means that the card is not owned, and it is then opened from the table.
  userCard ? CardGrowthWindow::Open(userCard) : CardGrowthWindow::Open(card);
}

std::set<int> growth::CardIds(const Json& list) {
  std::set<int> ids;
  for (const Json& item : list) {
    const auto id = Text::Whole(item.text());
    // A number too large for int, such as 5000000000, is left out rather than cut down to another
    // card's id.
    if (id && std::in_range<int>(*id)) ids.insert(static_cast<int>(*id));
  }
  return ids;
}

// Opening

void CardGrowthWindow::Open(const UserCardInfo& card) {
  if (const CardData* base = card.BaseCard()) OpenWindow(&CardGrowthWindow::InitWindow, base, card);
}
void CardGrowthWindow::Open(const CardData& card) {
  OpenWindow(&CardGrowthWindow::InitWindow, &card, UserCardInfo());
}

Task<> CardGrowthWindow::InitWindow(const CardData* card, UserCardInfo userCard) {
  context_ = std::make_shared<GrowthContext>(GrowthContext{.m_cardinfo = card, .m_userCardInfo = userCard});
  context_->TakeFreshCard();  // a deck's record may be older
  for (const Ref<GrowthPage>& each : m_pagelist) each->context = context_;
  // Not awaited, so that the window need not wait for it; OnClickAscensionBtn asks again if the
  // set is still missing.
  if (!ascensionCard) RequestAscensionCards();
  RefreshCardObject();
  co_await OnClickStrengthenBtn();
}

Task<bool> CardGrowthWindow::RequestAscensionCards(Asker asker) {
  const auto answer = co_await GameServer::Request("cardRaceUpGrade.php?do=RaceUpGradeAllCardIds", {}, asker);
  // A failure keeps the set from before, and the returned false lets SelectCardWindow know that it
  // should ask again.
  if (answer) ascensionCard = growth::CardIds(answer.Data());
  co_return answer.Success();
}

Task<> CardGrowthWindow::RefreshStrengthAndWashData() {
  // The data is fetched once for each context; LoadAnew sets it to null to force another request.
  if (context_->m_strengAndWashData) co_return;
  const auto answer = co_await Ask(this, "strengandwash.php?do=GetStrengAndWashConf",
                                   {{"CardId", context_->m_cardinfo->CardId()}});
  if (!answer) co_return;
  context_->m_strengAndWashData = std::make_shared<StrengAndWashData>(answer.Data());
  if (!context_->owned()) co_return;
  for (const auto& [flag, tab] : kOptionalTabs) {
    // Buttons are indexed by page: "1" under "CardForce" shows button 2, the value of
    // powerBoostPage. A missing flag leaves its button as it was.
    if (answer.Data()[flag].text() == "1") m_btnlist.at(static_cast<std::size_t>(tab))->Show();
  }
  m_grid->Reposition();
}

// What all pages show

void CardGrowthWindow::RefreshCardObject() {
  // Made once and then only filled again, so a refresh neither adds a second card nor loses the
  // click handler.
  if (!m_cardObject) {
    m_cardObject = CardObject::Create(CardObject::Type::Big, m_cardPlace);
    m_cardObject->touch->click.Set(object(), "OnClickCard");
  }
  context_->owned() ? m_cardObject->Init(context_->m_userCardInfo) : m_cardObject->Init(context_->m_cardinfo);
}

// Only the list tells what soul fetters, or an act whose answer got lost, have made of the card.
void CardGrowthWindow::OnGetUserCards() {
  context_->TakeFreshCard();
  RefreshCardObject();
  if (curPageType == strengthenPage) page<StrengthenPage>().RefreshPage();
}

void CardGrowthWindow::OnRefresh(Navigation&) {
  if (curPageType == powerBoostPage) page<PowerBoostPage>().Refresh();
  if (curPageType == soulLiberatePage) page<SoulLiberatePage>().Refresh();
}

// Tabs

void CardGrowthWindow::SetBtnState(PageType page) {
  // The lists run in the order of PageType, so ascensionPage picks entry 4 in each. at() throws if
  // a list of buttons is shorter than the list of pages.
  for (std::size_t i = 0; i < m_pagelist.size(); ++i) {
    const bool chosen = i == static_cast<std::size_t>(page);
    m_btnTextList.at(i)->color = chosen ? Color{1, 1, 1, 1} : Color{0.5f, 0.5f, 0.5f, 1};
    m_btnBgList.at(i)->Show(chosen);
    m_pagelist[i]->object().Show(chosen);
  }
  curPageType = page;
}

Task<> CardGrowthWindow::OnClickStrengthenBtn() {
  // The page is turned even if this gets no answer, in which case the context's data is still
  // null.
  co_await RefreshStrengthAndWashData();
  SetBtnState(strengthenPage);
  page<StrengthenPage>().RefreshPage();
}

Task<> CardGrowthWindow::OnClickAwakeBtn() {
  if (context_->m_cardinfo->Star() < kStarsToAwaken)
    co_return co_await AlphaBox::Tell("CardAwake_UnableAwake");
  co_await RefreshStrengthAndWashData();
  SetBtnState(awakePage);
  page<AwakePage>().RefreshPage();
}

Task<> CardGrowthWindow::OnClickPowerBoostBtn() {
  if (!context_->owned()) co_return co_await AlphaBox::Tell("CardAwake_NotHaveCard");
  const auto answer = co_await Ask(this, std::string(PowerBoostPage::kGetOffer),
                                   {{"userCardId", context_->m_userCardInfo.UserCardId()}});
  if (!answer) co_return;
  PropDataBase::Instance().checkNetGetProps();
  // Coming from another page starts with attack, while a reload keeps the half in view. This has
  // to precede SetBtnState, which overwrites curPageType, and onCardForceMessage, which shows the
  // chosen half.
  if (curPageType != powerBoostPage) page<PowerBoostPage>().m_bCurIsAtk = true;
  SetBtnState(powerBoostPage);
  page<PowerBoostPage>().onCardForceMessage(answer);
}

Task<> CardGrowthWindow::OnClickSoulLiberateBtn() {
  if (!context_->owned()) co_return co_await AlphaBox::Tell("CardAwake_NotHaveCard");
  const auto answer = co_await Ask(this, std::string(SoulLiberatePage::kGetOffer),
                                   {{"userCardId", context_->m_userCardInfo.UserCardId()}});
  if (!answer) co_return;
  SetBtnState(soulLiberatePage);
  page<SoulLiberatePage>().onSoulSwornResd(answer);
}

Task<> CardGrowthWindow::OnClickAscensionBtn() {
  const std::string cardId = context_->m_cardinfo->CardId();
  const auto number = Text::Whole(cardId);
  // The request from InitWindow may have failed or may still be under way, so here the set is
  // waited for; past this line it has a value.
  if (!ascensionCard && !co_await Ask(this, [] { return RequestAscensionCards(Asker::Player); })) co_return;
  // An id that is no whole number cannot be looked up and goes on to the server's own answer.
  if (number && !ascensionCard->contains(static_cast<int>(*number)))
    co_return co_await AlphaBox::Tell("CardGrowth_Tips1");
  // Kept in the context, so coming back to this tab sends no second request.
  if (!context_->ascensionData) {
    const auto answer =
        co_await Ask(this, "cardRaceUpGrade.php?do=RaceUpGradeByCardId", {{"CardId", cardId}});
    if (!answer) co_return;
    context_->ascensionData = answer.Data();
  }
  SetBtnState(ascensionPage);
  page<AscensionPage>().RefreshPage();
}

// The card may have been grown, and what the next step costs has changed with it.
void CardGrowthWindow::LoadAnew() {
  // Must come before the click below, or RefreshStrengthAndWashData would find the old data and
  // ask for nothing.
  context_->m_strengAndWashData = nullptr;
  switch (curPageType) {
    case strengthenPage:
      return void(OnClickStrengthenBtn());
    case awakePage:
      return void(OnClickAwakeBtn());
    case powerBoostPage:
      return void(OnClickPowerBoostBtn());
    case soulLiberatePage:
      return void(OnClickSoulLiberateBtn());
    case ascensionPage:
      return OnClickClose();  // it may be another card by now
  }
}

// Other buttons

Task<> CardGrowthWindow::OnClickRule() {
  return CommonRole::Show(kRules);
}

void CardGrowthWindow::OnClickCard() {
  context_->owned() ? CardRuneDetailsWindow::ShowUserCard(context_->m_userCardInfo)
                    : CardRuneDetailsWindow::ShowBaseCard(context_->m_cardinfo);
}

Task<> CardGrowthWindow::OnClickDiamondExchangeForMainInterface() {
  return OfferCrystals(this);
}
