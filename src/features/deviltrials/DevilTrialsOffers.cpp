/*
 * Sells what the trials offer in two windows: buffs for crystals, and a shop for the trials' own
 * currency. Both draw their rows from one record, and a row hands its offer back to the window,
 * which sends the purchase and draws again. Nothing is read anew after a purchase: the changes are
 * written into the window's record and the hub's, which works because copies of a Json share their
 * contents.
 */
#include "features/deviltrials/DevilTrialsOffers.h"

#include "data/player/EndWait.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/TakeAwards.h"
#include "ui/kit/text/HeldOfNeeded.h"

using namespace deviltrials;

namespace {

// A negative amount counts as nothing, so that the callers, who negate it, can't turn a cost into
// a gain: 30 stays 30, -5 becomes 0.
std::int64_t Spent(const GameServer::Response& answer, std::string_view key) {
  return std::max<std::int64_t>(answer[key].integer(), 0);
}

void PayDiamonds(const GameServer::Response& answer) {
  UserData::Info()->Gain("Cash", -Spent(answer, "Cash"));
}

void HubHasChanged() {
  if (auto* hub = UISystem::FindWindow<DevilTrialsInterface>()) hub->Changed = true;
}

}  // namespace

// Buffs

void DevilTrialsBuffItem::updateData(const Json& offer) {
  data = offer;
  m_name->text = offer["GainName"].text();
  m_price->Show(offer["Price"], &UserInfo::Cash);
  ImgLoader::Show(m_icon, "Imgs/anger/" + offer["GainId"].text());
  // An offer that is no object can't be bought, nor one already taken: Buy sets IsBuy to 1, and
  // the next drawing turns the button off.
  btnExchange->interactable = offer.isObject() && offer["IsBuy"].integer() == 0;
}

void DevilTrialsBuffItem::OnExchangeItem() {
  object().GetAbove<DevilTrialsBuff>()->Buy(data);
}

void DevilTrialsBuff::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

void DevilTrialsBuff::LoadAnew() {
  HubHasChanged();
  Load();
}

Task<> DevilTrialsBuff::Load() {
  Take(co_await AskToShow(this, Operation("GetGain")));
}

Task<> DevilTrialsBuff::DrawOthers() {
  Take(co_await Act(this, Operation("GetGain"), {{"Type", "Refresh"}}));
}

// Both the first reading and a fresh draw end here. A failed answer leaves the offers and the
// countdown as they were.
void DevilTrialsBuff::Take(const GameServer::Response& answer) {
  if (!answer) return;
  data = answer.Data();
  UserInfo& player = *UserData::Info();
  player.SetCash(data["Cash"].integer(player.Cash()));
  count->setTime(static_cast<int>(std::clamp<std::int64_t>(data["RefreshTime"].integer(), 0, INT32_MAX)));
  Show();
}

void DevilTrialsBuff::Show() {
  m_current->setCurrentBuff(data["CurrentGain"]);
  FillGrid(grid, m_buff, data["UserGain"], &DevilTrialsBuffItem::updateData);
}

// While the countdown runs, the wait is paid for first and ClearCooldown comes back here; the
// count is then 0, so the second pass draws.
void DevilTrialsBuff::OnRefreshButton() {
  count->NowTime() > 0 ? ClearCooldown(true) : DrawOthers();
}

Task<> DevilTrialsBuff::ClearCooldown(bool thenRefresh) {
  if (count->NowTime() <= 0) co_return;
  if (!co_await EndWait(*this, count->until(), data["RefreshCost"].integer(), Operation("BuyTime")))
    co_return;
  // Has to come before the call below, which would otherwise find the wait still running and ask
  // for payment again.
  count->setTime(0);
  Show();
  if (thenRefresh) OnRefreshButton();
}

// Asks about the price, and a second time when a buff is already in force; either refusal ends it
// before anything is sent. The offer is taken by value, to last across the waits.
Task<> DevilTrialsBuff::Buy(Json offer) {
  if (!co_await AskWithRecharge("buyBuffAsk", {offer["Price"].text()})) co_return;
  if (data["CurrentGain"]["GainId"] && !co_await AskWithRecharge("buyBuffPrompt")) co_return;
  const auto book = [offers = data, hub = hubData](const auto& answer) {
    PayDiamonds(answer);
    for (Json record : {offers, hub}) record.set("CurrentGain", answer["CurrentGain"]);
  };
  if (!co_await Act(this, Operation("ExchangeGian"), {{"GianId", offer["GainId"].text()}}, book)) co_return;
  offer.set("IsBuy", "1");
  Show();
}

// The shop

void DevilTrialsShopItem::updateData(const Json& offer, std::int64_t held) {
  data = offer;
  const bool isCard = offer.has("CardId");
  // Above 0 it is what is left to buy, 0 turns the button off, and a negative count has its own
  // text and leaves the button on.
  const std::int64_t left = offer["RemainTimes"].integer();
  m_price->text = PriceText(offer["Price"], held);
  m_remaining->text = Common::FillByKey(left < 0 ? "StarExpeditionRemainder4" : "StarExpeditionRemainder3",
                                        {std::to_string(left)});
  m_btnBuy->interactable = left != 0;
  m_description->text = offer["Description"].text();
  ImgLoader::Show(m_item, isCard ? "" : "Imgs/props/ICON" + offer["PropId"].text());
  m_card->Show(isCard);
  if (!isCard) return;
  if (!view_) view_ = CardObject::Create(CardObject::Type::Small, m_card);
  view_->Init(CardDataBase::Instance().GetCardForID(offer["CardId"].text()),
              {.isFrag = offer["Type"].text() == "1"});
}

void DevilTrialsShopItem::exchangeButton() {
  if (data.isObject()) object().GetAbove<DevilTrialsShop>()->Buy(data);
}

void DevilTrialsShopItem::OnClickCard() {
  if (const CardData* card = CardDataBase::Instance().GetCardForID(data["CardId"].text()))
    CardRuneDetailsWindow::ShowBaseCard(card);
}

void DevilTrialsShop::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_currencyName->stringID = fmt::format("trials.{}", Currency());
  Load();
}

void DevilTrialsShop::LoadAnew() {
  HubHasChanged();
  Load();
}

Task<> DevilTrialsShop::Load() {
  const auto answer = co_await AskToShow(this, Operation("Store"));
  if (!answer) co_return;
  data = answer.Data();
  Show();
}

void DevilTrialsShop::Show() {
  m_currency->text = data[Currency()].text();
  const auto show = [held = data[Currency()].integer()](DevilTrialsShopItem& item, const Json& offer) {
    item.updateData(offer, held);
  };
  FillGrid(cardGrid, m_offer, data["StoreCards"], show);
  FillGrid(materialGrid, m_offer, data["StoreProps"], show);
}

Task<> DevilTrialsShop::Buy(Json offer) {
  const bool isCard = offer.has("CardId");
  if (isCard &&
      !co_await AgreeCancelBox::Ask(IsOld() ? "confirmCostSlzz" : "confirmCostRyzz", {offer["Price"].text()}))
    co_return;
  // CardId decides first: without it the offer is an item; with it, Type 1 means fragments and
  // another value the whole card.
  const award::Type type = !isCard                       ? award::kItem
                           : offer["Type"].text() == "1" ? award::kChips
                                                         : award::kCard;
  const auto pay = [shop = data, hub = hubData, type](const auto& answer) {
    for (Json record : {shop, hub}) {
      // With 500 held and 120 spent, 380 is written; a record that is no object is passed over.
      if (record.isObject())
        record.set(Currency(), SaturatedSum(record[Currency()].integer(), -Spent(answer, Currency())));
    }
    TakeAward(type);
  };
  const Form form{{"GoodsId", offer[isCard ? "CardId" : "PropId"].text()}, {"GoodsType", isCard ? 0 : 1}};
  if (!co_await Act(this, Operation("BuyGoods"), form, pay)) co_return;
  // 3 becomes 2, and 1 becomes 0, which turns the button off; a negative count must stay as it is.
  if (const std::int64_t left = offer["RemainTimes"].integer(); left > 0) offer.set("RemainTimes", left - 1);
  Show();
  AlphaBox::Tell("ui_devilTrials_devilTrialsBuyOk");
}
