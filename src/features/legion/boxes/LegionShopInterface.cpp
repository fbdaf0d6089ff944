/*
 * Fills the legion's shop from the server, counts down its waiting times and sells cards for
 * honour. Load turns the remaining seconds of an answer into points on the Time::Real() clock, and
 * Frame compares them with the present and calls Load again when looks_ is reached. A card passes
 * its click up to Buy, which books the new honour, starts the next wait and has the prices
 * redrawn.
 */
#include "features/legion/boxes/LegionShopInterface.h"

#include "data/player/EndWait.h"
#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/LegionSetting.h"
#include "features/legion/LegionRules.h"
#include "net/Ask.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/text/HeldOfNeeded.h"
#include "ui/kit/time/Duration.h"

void ShopCard::Init(const Json& cardId) {
  cardId_ = cardId.text();
  const CardData* card = CardDataBase::Instance().GetCardForID(cardId_);
  // An unknown card hides the place and leaves before a view is made; a row that is filled again
  // keeps the view it has.
  m_locator->Show(card);
  if (!card) return;
  if (!view_) view_ = CardObject::Create(CardObject::Type::Small, m_locator);
  view_->Init(card);
}

void ShopCard::ShowPrice() {
  const CardData* card = CardDataBase::Instance().GetCardForID(cardId_);
  m_price->text = card ? PriceText(card->Glory(), legion::MyInfo()["Honor"].integer()) : "";
}

void ShopCard::OnClickCard() {
  if (const CardData* card = CardDataBase::Instance().GetCardForID(cardId_))
    CardRuneDetailsWindow::ShowBaseCard(card);
}

void ShopCard::OnClickExChange() {
  object().GetAbove<LegionShopInterface>()->Buy(cardId_);
}

// The shop itself looks for new cards when their time has come, and tries again after a failure.
Task<> LegionShopInterface::Load(bool again) {
  constexpr const char* kShop = "legion.php?do=Shop";
  constexpr double kPause = 10;  // seconds
  // Frame runs on during the request; infinity keeps it from starting a second one.
  looks_ = INFINITY;
  const auto answer = co_await (again ? GameServer::Request(kShop) : Ask(this, kShop));
  // Only the first load closes the box on failure. A repeat leaves the old offer in place and is
  // tried again after kPause.
  if (!answer && !again) co_return OnClickBack();
  looks_ = Time::Real() + kPause;
  if (!answer) co_return;
  FillGrid(m_grid, m_card, answer["CardIds"], &ShopCard::Init);
  // Must follow FillGrid, because ShopCard::Init sets no price and ShowHonour does it for the new
  // rows.
  ShowHonour();
  m_level->text = answer["ShopLevel"].text("0");
  m_levelLine->Show(!legion::MyLegion().empty() && *m_level->text != "0");
  cooled_ = Time::Real() + answer["BuyTime"].real();
  changes_ = Time::Real() + answer["RefreshTime"].real();
  // A repeat may still bring a change time that has passed, and then the pause stays in force. At
  // 100 seconds on the clock, a RefreshTime of 3600 sets the next look to 3701, but a repeat with
  // 0 leaves it at 110.
  if (!again || Time::SecondsTo(changes_) > 0) looks_ = changes_ + 1;
  if (!again) m_scroll->ResetPosition();
}

void LegionShopInterface::ShowHonour() {
  m_honour->text = legion::MyInfo()["Honor"].text();
  // The price texts depend on the honour held, so they are redone along with it.
  for (ShopCard* card : m_grid->object().AllBelow<ShopCard>()) card->ShowPrice();
}

void LegionShopInterface::Frame() {
  const int wait = Time::SecondsTo(cooled_);
  m_cooldown->text = wait > 0 ? ShortTime(wait) : "00:00:00";
  m_refresh->text = ShortTime(Time::SecondsTo(changes_));
  if (Time::Real() >= looks_) Load(true);
}

Task<> LegionShopInterface::Buy(std::string cardId) {
  const CardData* card = CardDataBase::Instance().GetCardForID(cardId);
  if (!co_await AskWithRecharge("buyCardLegionShopTip", {card ? std::to_string(card->Glory()) : "?"}))
    co_return;
  const auto answer = co_await Act(this, "legion.php?do=Buy", {{"CardId", cardId}}, [](const auto& bought) {
    Json me = legion::MyInfo();
    // The honour left is taken from the answer rather than reckoned from the card's price.
    if (me.isObject() && !me.empty()) me.set("Honor", bought["Honor"].integer());
    UserData::RequestUserCards();
  });
  if (!answer) co_return;
  cooled_ = Time::Real() + answer["BuyTime"].real();
  ShowHonour();
  GeneralMessageBoxController::Pop("LegionShopExchanged");
}

Task<> LegionShopInterface::OnClickCountDown() {
  const int wait = Time::SecondsTo(cooled_);
  // With no wait left there is nothing to buy off.
  if (wait < 1) co_return;
  const LegionSetting& rules = LegionSetting::Instance();
  const auto price =
      legion::ClearingPrice(wait, rules.shop_clear_user_cd_time(), rules.shop_clear_user_cd_cash());
  // A point in the past, so Frame shows the wait as over.
  if (co_await EndWait(*this, cooled_, price, "legion.php?do=ClearBuyTime", {}, "LegionShopPayTip"))
    cooled_ = 0;
}
