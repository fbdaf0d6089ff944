#include "features/deviltrials/DevilTrialsOffers.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"

using namespace deviltrials;

namespace {

// Lowers a record's amount by what an answer says was spent.
std::int64_t Spend(Json record, std::string_view key, const GameServer::Response& answer) {
  const std::int64_t left =
      SaturatedSum(record[key].integer(), -std::max<std::int64_t>(answer[key].integer(), 0));
  if (record.isObject()) record.set(key, left);
  return left;
}

}  // namespace

// Buffs

void DevilTrialsBuffItem::updateData(const Json& offer) {
  data = offer;
  m_name->text = offer["GainName"].text();
  m_price->text = offer["Price"].text();
  ImgLoader::Show(m_icon, "Imgs/anger/" + offer["GainId"].text());
  btnExchange->interactable = offer.isObject() && offer["IsBuy"].integer() == 0;
}

void DevilTrialsBuffItem::OnExchangeItem() {
  object().GetAbove<DevilTrialsBuff>()->Buy(data);
}

void DevilTrialsBuff::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load({});
}

Task<> DevilTrialsBuff::Load(Form form) {
  const auto answer = co_await Ask(this, Operation("GetGain"), std::move(form));
  if (!answer) co_return;
  data = answer.Data();
  count->setTime(static_cast<int>(std::clamp<std::int64_t>(data["RefreshTime"].integer(), 0, INT32_MAX)));
  Show();
}

void DevilTrialsBuff::Show() {
  cash->text = data["Cash"].text();
  m_current->setCurrentBuff(data["CurrentGain"]);
  FillGrid(grid, m_buff, data["UserGain"], &DevilTrialsBuffItem::updateData);
}

void DevilTrialsBuff::OnRefreshButton() {
  count->NowTime() > 0 ? ClearCooldown(true) : Load({{"Type", "Refresh"}});
}

Task<> DevilTrialsBuff::ClearCooldown(bool thenRefresh) {
  if (count->NowTime() <= 0 || co_await AskWithRecharge("clearCoolTime", {data["RefreshCost"].text()}) != 1)
    co_return;
  if (count->NowTime() > 0) {  // it may have run out over the question
    const auto pay = [offers = data](const auto& answer) {
      UserData::Info()->SetCash(Spend(offers, "Cash", answer));
    };
    if (!co_await Ask(this, Operation("BuyTime"), {}, pay)) co_return;
  }
  count->setTime(0);
  Show();
  if (thenRefresh) OnRefreshButton();
}

Task<> DevilTrialsBuff::Buy(Json offer) {
  if (co_await AskWithRecharge("buyBuffAsk", {offer["Price"].text()}) != 1) co_return;
  if (data["CurrentGain"] && co_await AskWithRecharge("buyBuffPrompt") != 1) co_return;
  const auto book = [offers = data, hub = hubData](const auto& answer) {
    UserData::Info()->SetCash(Spend(offers, "Cash", answer));
    for (Json record : {offers, hub}) record.set("CurrentGain", answer["CurrentGain"]);
  };
  if (!co_await Ask(this, Operation("ExchangeGian"), {{"GianId", offer["GainId"].text()}}, book)) co_return;
  offer.set("IsBuy", "1");
  Show();
}

void DevilTrialsBuff::OnReturnButton() {
  UISystem::Backward(this);
}

// The shop

void DevilTrialsShopItem::updateData(const Json& offer) {
  data = offer;
  const bool isCard = offer.has("CardId");
  const std::int64_t left = offer["RemainTimes"].integer();
  m_price->text = offer["Price"].text();
  m_remaining->text = Common::FillByKey(left < 0 ? "StarExpeditionRemainder4" : "StarExpeditionRemainder3",
                                        {std::to_string(left)});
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

Task<> DevilTrialsShop::Load() {
  const auto answer = co_await Ask(this, Operation("Store"));
  if (!answer) co_return;
  data = answer.Data();
  Show();
}

void DevilTrialsShop::Show() {
  m_currency->text = data[Currency()].text();
  FillGrid(cardGrid, m_offer, data["StoreCards"], &DevilTrialsShopItem::updateData);
  FillGrid(materialGrid, m_offer, data["StoreProps"], &DevilTrialsShopItem::updateData);
}

Task<> DevilTrialsShop::Buy(Json offer) {
  const bool isCard = offer.has("CardId");
  if (isCard &&
      !co_await AgreeCancelBox::Ask(IsOld() ? "confirmCostSlzz" : "confirmCostRyzz", {offer["Price"].text()}))
    co_return;
  const auto pay = [shop = data, hub = hubData, isCard](const auto& answer) {
    for (const Json& record : {shop, hub}) Spend(record, Currency(), answer);
    if (isCard) UserData::RequestUserCards();
  };
  const Form form{{"GoodsId", offer[isCard ? "CardId" : "PropId"].text()}, {"GoodsType", isCard ? 0 : 1}};
  if (!co_await Ask(this, Operation("BuyGoods"), form, pay)) co_return;
  if (const std::int64_t left = offer["RemainTimes"].integer(); left > 0) offer.set("RemainTimes", left - 1);
  Show();
  AlphaBox::Tell("ui_devilTrials_devilTrialsBuyOk");
}

void DevilTrialsShop::OnReturnButton() {
  UISystem::Backward(this);
}
