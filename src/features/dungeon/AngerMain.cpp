/*
 * Sells the dungeon's buffs for anger, and anger for crystals. Load and Refresh both end in Show,
 * which deals the offers to the rows and starts the countdown; Frame keeps that countdown on
 * screen. Init may come before or after the offers, because the anger is kept and the prices are
 * drawn from it either way.
 */
#include "features/dungeon/AngerMain.h"

#include "data/player/EndWait.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/text/HeldOfNeeded.h"
#include "ui/kit/time/Duration.h"

// The bounds let an amount be negated and two be multiplied without leaving 64 bits.
static std::int64_t Amount(const Json& told) {
  return std::clamp<std::int64_t>(told.integer(), 0, INT32_MAX);
}

void AngerOffer::Show(const Json& offer) {
  offer_ = offer;
  object().Show(static_cast<bool>(offer));
  m_labelContent->text = offer["Content"].text();
  ImgLoader::Show(m_texBuff, "Imgs/anger/" + offer["BuffId"].text());
  // Disable can turn the button off but not on, so a new offer has to start with it on.
  m_button->interactable = true;
}

void AngerOffer::ShowPrice(std::int64_t anger) {
  m_labelCount->text = PriceText(offer_["Anger"], anger);
}

void AngerOffer::Disable(const Json& buffIds) {
  for (const Json& id : buffIds) {
    if (id.text() == offer_["BuffId"].text()) m_button->interactable = false;
  }
}

void AngerOffer::OnClickExchange() {
  object().GetAbove<AngerMain>()->OnExchange(offer_);
}

void AngerMain::PayCash(const GameServer::Response& answer) {
  UserData::Info()->Gain("Cash", -Amount(answer["Cash"]));
}

// Each step of the wait begun costs the full CdCash: 61 seconds at a CdTime of 60 and a CdCash of
// 2 make 2 steps and a price of 4. A CdTime of 0 gives 0 and avoids the division.
std::int64_t AngerMain::ClearingPrice(std::int64_t seconds, const Json& offers) {
  const std::int64_t step = Amount(offers["CdTime"]);
  return step == 0 ? 0 : (seconds + step - 1) / step * Amount(offers["CdCash"]);
}

void AngerMain::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

void AngerMain::Init(std::int64_t anger, AngerBuff::Buff buff) {
  ShowAnger(anger);
  m_buff->SetBuffShow(std::move(buff));
}

void AngerMain::ShowAnger(std::int64_t anger) {
  m_labelAnger->text = anger_ = anger;
  for (const auto& offer : m_offers) offer->ShowPrice(anger);
}

Task<> AngerMain::Load() {
  Show((co_await AskToOpen(this, "dungeon.php?do=Buffer")).Data());
}

Task<> AngerMain::Refresh() {
  const auto answer = co_await Act(this, "dungeon.php?do=RefreshBuffer");
  if (answer) Show(answer.Data());
}

void AngerMain::Show(const Json& offers) {
  m_JsData = offers;
  for (std::size_t i = 0; i < m_offers.size(); ++i) {
    m_offers[i]->Show(m_JsData["Buffers"][i]);
    m_offers[i]->ShowPrice(anger_);
    m_offers[i]->Disable(m_JsData["DisableBuff"]);
  }
  cooledAt_ = Time::Real() + static_cast<double>(Amount(m_JsData["BufferCd"]));
}

void AngerMain::Frame() {
  const int left = Time::SecondsTo(cooledAt_);
  m_objBtnTimeAdd->Show(left > 0);
  m_labelTime->text = ShortTime(left);
}

Task<> AngerMain::OnExchange(Json offer) {
  const auto answer = co_await Act(this, "dungeon.php?do=BuyBuffer", {{"BuffId", offer["BuffId"].text()}});
  if (!answer) co_return;
  for (std::size_t i = 0; i < m_offers.size(); ++i) m_offers[i]->Disable(answer["DisableBuff"]);
  // The anger left is worked out here, not read from the answer: 100 less a price of 30 shows 70.
  Init(SaturatedSum(anger_, -Amount(offer["Anger"])), {offer["BuffId"].text(), offer["Content"].text()});
}

void AngerMain::OnClickRefresh() {
  // Remembers the wish to refresh while the wait is being paid for; once that is done,
  // OnClickClear resets it and refreshes.
  refresh_ = Time::SecondsTo(cooledAt_) > 0;
  refresh_ ? OnClickClear() : Refresh();
}

Task<> AngerMain::OnClickClear() {
  const auto price = ClearingPrice(Time::SecondsTo(cooledAt_), m_JsData);
  if (!co_await EndWait(*this, cooledAt_, price, "dungeon.php?do=ClearBufferCd", {}, "clearBufferCDDesc$0"))
    co_return;
  cooledAt_ = 0;
  if (std::exchange(refresh_, false)) Refresh();
}

Task<> AngerMain::OnClickAdd() {
  if (!co_await AskWithRecharge("buyAngerTips")) co_return;
  const auto answer = co_await Act(this, "dungeon.php?do=BuyAnger", {}, PayCash);
  if (answer) ShowAnger(answer["Anger"].integer());
}
