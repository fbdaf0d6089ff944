/*
 * Runs a stall where relics are bought or charged for relic spirit; the type decides the texts,
 * the field the price is read from and the request sent. Init stores the offer and its prices,
 * clicks fill selList, and each change of it renews the cost. After a successful request
 * RefreshData takes the picks off the offer and lists the rest.
 */
#include "features/palace/relics/ShengwuShop.h"

#include "platform/values/Numbers.h"
#include "ui/kit/text/HeldOfNeeded.h"

using palace::Has;
using palace::Say;
using Control = EndlessPalaceControl;

void ShengwuItem2::Init(const HolyModel& relic, int price, bool picked, Callback<std::string> clicked) {
  ShowRelic(relic);
  ClickedCallBack = std::move(clicked);
  mLabPrice->text = PriceText(price, EndlessPalaceData::Instance().HolySpirit_Now);
  SetStatus(picked);
}

void ShengwuItem2::SetStatus(bool picked) {
  mBottom->sprite = picked ? "xuanzhong_di" : "kuang_dicengkuang";
  mBottom->SetAlpha(picked ? 1 : 0.2f);
  mSelObj->Show(picked);
  ShowBright(picked);
}

void ShengwuShop::Init(Type type, const Json& offer) {
  MType = type;
  Log::Info("relic stall: " + offer.dump());
  const bool buy = type == Type::Buy;
  for (auto [id, terms] : offer["Holy"].members()) {
    // emplace_back returns the stored id, which also serves as the key of its price.
    curHolyDic[onOffer_.emplace_back(id)] = Narrow(terms[buy ? "Price" : "ChargePrice"].integer());
  }
  mLabTitle->text = Say(buy ? "Palace_BuyHoly" : "Palace_ChargeHoly");
  mLabButton->text = Say(buy ? "Palace_BuyNow" : "Palace_ChargeNow");
  RefreshData();
}

void ShengwuShop::RefreshData() {
  // selList still holds what was just paid for, so it may be cleared only afterwards. On the first
  // call it is empty and nothing goes.
  std::erase_if(onOffer_, [this](const std::string& id) { return Has(selList, id); });
  selList.clear();
  List(onOffer_, EndlessPalaceData::Instance().KeywordsOf(onOffer_));
  ShowCost();
}

void ShengwuShop::ShowRow(RelicRow& row, const HolyModel& relic) {
  dynamic_cast<ShengwuItem2&>(row).Init(relic, curHolyDic[relic.PropId], Has(selList, relic.PropId),
                                        {this, &ShengwuShop::SelectHoly});
}

void ShengwuShop::SelectHoly(const std::string& id) {
  // There is no limit on the number here; picks beyond the player's means are stopped in
  // OnClickedBuy.
  if (std::erase(selList, id) == 0) selList.push_back(id);
  for (auto* row : mGird->object().AllBelow<ShengwuItem2>()) row->SetStatus(Has(selList, row->ID));
  ShowCost();
}

void ShengwuShop::ShowCost() {
  mLabCost->text = PriceText(Cost(), EndlessPalaceData::Instance().HolySpirit_Now);
  mLabOwned->text = EndlessPalaceData::Instance().GetHolySpiritDisplay();
  mBtnBuy->interactable = !selList.empty();
}

int ShengwuShop::Cost() const {
  int cost = 0;
  for (const std::string& id : selList) cost += curHolyDic.at(id);
  return cost;
}

Task<> ShengwuShop::OnClickedBuy() {
  if (selList.empty()) co_return;
  // With picks of 30 and 50, 79 relic spirit is refused and 80 is enough.
  if (EndlessPalaceData::Instance().HolySpirit_Now < Cost()) {
    Control::ShowMsgBox(Say("Palace_NotEnough_HolySprite"));
    co_return;
  }
  const auto request = MType == Type::Buy ? Control::OnBuyHoly : Control::OnChargeHoly;
  if (co_await request(this, selList, Cost())) RefreshData();
}

Task<> ShengwuShop::Leave() {
  // Reached by the back key too, through OnClickedClose. Declining keeps the stall and its picks.
  if (!co_await Control::AskFirst("", Say("Palace_ExitEvent"))) co_return;
  Control::Instance().OnHolyShopClose();
  object().Destroy();
}
