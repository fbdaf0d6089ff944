/*
 * Trades one material for a target prop at the rate of the chosen offer. InitMessageBox lists the
 * offers with the stock held and selects one; Select works out how many trades that stock allows,
 * and the slider picks a number within that limit. Buying asks for confirmation, sends the trade,
 * books both sides on the shared stock and tells the awakening page to redraw. The count is in
 * trades throughout, not in pieces of material.
 */
#include "features/growth/awakening/CardAwakeMaterialExchangeMessageBox.h"

#include <cmath>

#include "data/player/AlbumData.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/CommonReward.h"

namespace {

// Drawn as tokens of the evil wave are: an item with its count, also when that is 1 or 0.
Json Stock(std::string_view propId, std::int64_t owned) {
  return Json::Object({{"AwardType", award::kWaveCoins}, {"AwardValue", propId}, {"AwardNum", owned}});
}

}  // namespace

void CardAwakeMaterial::InitItem(std::string_view propId, const Json& rates, std::int64_t owned) {
  m_propID = propId;
  // One trade gives m_old pieces of this material for m_new of the target.
  m_new = Narrow(rates["New"].integer());
  m_old = Narrow(rates["Old"].integer());
  m_num = owned;
  m_reward->Init(Stock(propId, owned), false);
  SetSelect(false);
}

void CardAwakeMaterial::OnClickItem() {
  object().GetAbove<CardAwakeMaterialExchangeMessageBox>()->Select(this);
}

void CardAwakeMaterialExchangeMessageBox::InitMessageBox(const Json& target, const Json& offers,
                                                         std::shared_ptr<StrengAndWashData> stock) {
  stock_ = std::move(stock);
  target_ = target["PropId"].text();
  m_reward->Init(Stock(target_, stock_->GetUserProp(target_)), false);
  m_labName->text = target["Name"].text();
  FillGrid(m_grid, m_template, offers.members(),
           [this](CardAwakeMaterial& entry, const Json::Members::Member& offer) {
             entry.InitItem(offer.key, offer.value, stock_->GetUserProp(offer.key));
           });
  Select(m_grid->object().GetBelow<CardAwakeMaterial>());
}

void CardAwakeMaterialExchangeMessageBox::Select(CardAwakeMaterial* material) {
  // Null is let through even when nothing is selected, so that a box without offers still gets its
  // count set to 0 and its button disabled.
  if (material && m_curSelect == material) return;
  if (m_curSelect) m_curSelect->SetSelect(false);
  m_curSelect = material;
  _sliderMax = 0;
  m_labRatio->Show(material != nullptr);
  if (material) {
    material->SetSelect(true);
    m_labRatio->text = fmt::format("{}{}:{}", Common::FillByKey("CardAwake_ExchangeRatio"), material->m_old,
                                   material->m_new);
    // With 17 pieces held and a rate of 5:1 the limit is 3 trades, and 2 pieces are left over. A
    // rate without an old amount keeps the limit at 0 and avoids dividing by zero.
    if (material->m_old > 0)
      _sliderMax = static_cast<int>(std::max<std::int64_t>(material->m_num / material->m_old, 0));
  }
  for (Widget* part : m_amount->AllBelow<Widget>()) part->SetAlpha(_sliderMax > 0 ? 1 : 0.3f);
  // Has to follow the new limit, which the count is clamped to.
  SetExchangeCount(0);
}

void CardAwakeMaterialExchangeMessageBox::SetExchangeCount(int count) {
  _exchangeNum = std::clamp(count, 0, _sliderMax);
  // Setting the value can call OnSliderChange, which would work the count out again from a rounded
  // fraction. The flag makes it return at once.
  placingSlider_ = true;
  m_slider->value = _sliderMax > 0 ? static_cast<float>(_exchangeNum) / static_cast<float>(_sliderMax) : 0.f;
  placingSlider_ = false;
  ShowCount();
}

void CardAwakeMaterialExchangeMessageBox::OnSliderChange() {
  if (placingSlider_) return;
  if (_sliderMax < 1) return SetExchangeCount(0);
  // Rounds up, so the slightest move off zero selects one trade. With a limit of 3, 0.1 gives 1
  // and 0.4 gives 2.
  _exchangeNum = static_cast<int>(std::ceil(static_cast<double>(*m_slider->value) * _sliderMax));
  ShowCount();
}

void CardAwakeMaterialExchangeMessageBox::ShowCount() {
  m_labCount->text = Common::FillByKey("CardAwake_ExchangeCount", {std::to_string(_exchangeNum)});
  m_btnBuy->interactable = _exchangeNum >= 1;
}

Task<> CardAwakeMaterialExchangeMessageBox::OnClickBuyBtn() {
  if (_exchangeNum < 1) co_return;
  Once once(this, "buy");
  // Form and booking are both fixed before the question is asked, so they describe the same trade.
  // The 64-bit copy also makes the products below 64-bit.
  const std::int64_t count = _exchangeNum;
  const Form form{{"PropChangeId", target_}, {"PropNeedId", m_curSelect->m_propID}, {"Num", count}};
  // Three trades at 5:1 gain 3 of the target and give 15 of the material. The shared stock is
  // captured itself, so booking does not go through the box.
  const auto book = [stock = stock_, target = target_, gained = count * m_curSelect->m_new,
                     material = m_curSelect->m_propID, given = count * m_curSelect->m_old] {
    stock->UserPropOnValueChange(target, gained);
    stock->UserPropOnValueChange(material, -given);
    AlbumData::Instance().Spend(material, given);
    // Sent last, because the page redraws from the stock changed above.
    UISystem::BroadcastMessage("OnMaterialsExchanged");
  };

  // A refusal ends here before anything is sent. After a refusal or a failed request the box stays
  // open with its count.
  if (!co_await PropConsumeBox::Ask(Common::FillByKey("CardAwake_Exchange")) ||
      !co_await Act(this, "strengandwash.php?do=ChangePropById", form, book))
    co_return;
  AlphaBox::Tell("Pray_havesended", {}, Layer_MessageBox_Medium);
  Cancel();
}
