/*
 * Fills the palace's shop and carries out its purchases. Each offer keeps its JSON entry, its
 * price, how it is paid for and how many purchases are left. PaymentBy ties a way of paying to the
 * amount held and to the texts for asking and refusing. A purchase checks the limit, has the cost
 * confirmed and sends the request; amounts held here are lowered in the function given with that
 * request, and then the displays are refreshed.
 */
#include "features/palace/PalaceShop.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "data/static/RuneDataBase.h"
#include "features/palace/scenes/Lineup.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/WillPay.h"
#include "ui/kit/cards/RaceFrame.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/rewards/TakeAwards.h"

using palace::Say;
using Control = EndlessPalaceControl;

namespace {

using enum award::Type;

// These match "Paytype" in an offer, counting from 1 to 3.
enum { kForCoins = 1, kForDiamonds, kForSpirit };  // what is paid with
const AwardForm kGoods{
    .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kChips, kItem, kContractTickets, kDragonGlass},
    .anyCard = true};

struct Payment {
  // The largest number as the default means that no price exceeds what is held when the way of
  // paying is unknown.
  std::int64_t held = std::numeric_limits<std::int64_t>::max();
  std::string_view question = {}, shortage = {};
};

// Reads the amount at the moment of the call, so callers ask again instead of keeping a result
// that a purchase may have changed.
Payment PaymentBy(int payType) {
  switch (payType) {
    case kForCoins:
      return Payment{UserData::Info()->Coins(), "BuyItemNeedCoinNum", "没有足够的金币"};
    case kForDiamonds:
      return Payment{UserData::Info()->Cash(), "BuyItemNeedDiamondsNum", "DiamondsNotEnough"};
    case kForSpirit:
      return Payment{EndlessPalaceData::Instance().HolySpirit_Now, "BuyItemNeedHolySpriteNum",
                     "Palace_NotEnough_HolySprite"};
  }
  return {};
}

}  // namespace

Task<> PalaceShop::Init() {
  mBar->UpdateTopDisplay();
  const auto answer = co_await Control::RequestShopData(this);
  // Without an answer there is nothing to sell, so the shop closes itself.
  if (!answer) co_return OnClickedClose();
  FillGrid(mGird, mItemPre, answer["StoreProps"], &PalaceShopItem::Init);
}

void PalaceShopItem::Init(const Json& entry) {
  Data = entry;
  Price = Narrow(entry["Price"].integer());
  PayType = Narrow(entry["Paytype"].integer());
  const auto limit = entry["BuyTimes"].integer(), left = limit - entry["HaveBuyTimes"].integer();
  // A limit of 0 means no limit. A limit of 5 with 2 bought leaves 3; with 6 bought the difference
  // is -1 and is raised to 0, which shows as sold out.
  UpdateLimitDisplay(limit == 0 ? kUnlimited : std::max(static_cast<int>(left), 0));
  // The function looks up the amount whenever it is called. It ignores the profile that it is
  // given, since the spirit is held in EndlessPalaceData.
  mLabPrice->Show(Price, [by = PayType](const UserInfo&) { return PaymentBy(by).held; });
  mPayIcon1->Show(PayType == kForSpirit);
  // An unknown way of paying shows neither icon.
  mPayIcon2->Show(PayType == kForCoins || PayType == kForDiamonds);
  mPayIcon2->sprite = PayType == kForCoins ? "icon_coin_1" : "icon_dimond_2";
  ShowGoods();
}

void PalaceShopItem::ShowGoods() {
  const NamedAward goods(Data, kGoods);
  const auto type = Data["AwardType"].integer();
  const std::string id = Data["AwardValue"].text();
  m_reward->ClearDisplay();
  // The display was cleared just before, so goods of an unknown type leave it empty rather than
  // showing an earlier offer.
  if (goods.known()) m_reward->Init(Data, false);
  m_reward->btn->Hide();
  mLabName->text = type == kChips ? Common::GetAwardNameByAwardType(goods.type, id, "") : goods.name;
  // An item marked "Holy" is a relic, so its name comes from the relic table, and stays empty if
  // the table lacks it.
  if (type == kItem && Data.has("Holy")) {
    const HolyModel* relic = EndlessPalaceData::Instance().GetHolyModelData(id);
    mLabName->text = relic ? relic->Name : "";
  }
  const CardData* card = type == kCard ? CardDataBase::Instance().GetCardForID(id) : nullptr;
  // The frame is set only for a card that the database knows; other goods keep the one they have.
  if (auto* frame = m_reward->mForm_Skillnew->object().Get<Sprite>(); frame && card) {
    frame->sprite = RaceFrame(card->Race());
    frame->depth = -1;
  }
}

void PalaceShopItem::UpdateLimitDisplay(int count) {
  constexpr Color kGrey{0.5f, 0.5f, 0.5f, 1}, kYellow{1, 235 / 255.f, 4 / 255.f, 1};
  // Kept as well as drawn, because OnClickedBuy decides by it whether a purchase is possible and
  // counts it down.
  LimitNum = count;
  mLabLimitNum->text = count == kUnlimited ? Say("StarExpeditionRemainder4") : std::to_string(count);
  for (Label* label : {mLabLimit.get(), mLabLimitNum.get()}) label->color = count == 0 ? kGrey : kYellow;
  mSprCoseBottom->sprite = count == 0 ? "huise_xiaoanniu" : "huangse_xiaoanniu";
  mSprCoseBottom->grey = count == 0;
}

void PalaceShopItem::OnClickedSelf() {
  const auto type = Data["AwardType"].integer();
  const std::string id = Data["AwardValue"].text();
  if (type == kCard || type == kChips) {
    const CardData* card = CardDataBase::Instance().GetCardForID(id);
    if (!card) return;
    // With a new skill the card is shown at the level and with the skills of this offer, otherwise
    // in its base form. This holds for chips too.
    if (!m_reward->skillNew.empty())
      return palace::ShowCard(*card, m_reward->level, m_reward->skillNew, m_reward->cndSkill);
    CardRuneDetailsWindow::ShowBaseCard(card);
  } else if (type == kRune) {
    if (const RuneData* rune = RuneDataBase::Instance().GetRuneForID(id))
      CardRuneDetailsWindow::ShowBaseRune(rune);
  } else if (type == kItem && Data.has("Holy")) {
    if (EndlessPalaceData::Instance().GetHolyModelData(id)) Control::ShowHolyInfo(id);
  } else if (type == kItem) {
    if (const PropData* item = PropDataBase::Instance().GetPropDataForID(id))
      Control::ShowObjInfo(item->Name(), item->Description());
  }
}

Task<> PalaceShopItem::OnClickedBuy() {
  if (LimitNum == 0) co_return;
  // A function rather than a value, so each call compares the price with what is held at that
  // time.
  const auto costs = [this] {
    const Payment payment = PaymentBy(PayType);
    return Costs{{Price, payment.held, [payment] { Control::ShowMsgBox(Say(payment.shortage)); }}};
  };
  const auto ask = [this] {
    // The name is taken from the label, where ShowGoods has already settled it for relics and
    // chips.
    const std::string name = *mLabName->text;
    return Control::AskFirst(name, Say(PaymentBy(PayType).question, name, std::to_string(Price)));
  };
  // Without consent it ends here, before anything is sent or deducted.
  if (!co_await WillPay(*this, costs, ask)) co_return;

  const Form form{{"AwardValue", Data["AwardValue"].integer()}, {"AwardType", Data["AwardType"].integer()}};
  const auto answer =
      co_await Act(this, "palace.php?do=buy", form, [goods = Data, by = PayType, price = Price] {
        UserInfo& player = *UserData::Info();
        if (by == kForSpirit) EndlessPalaceData::Instance().HolySpirit_Now -= price;
        if (by == kForDiamonds) player.SetCash(player.Cash() - price);
        if (by == kForCoins) player.SetCoins(player.Coins() - price);
        TakeAwards(goods);
      });
  if (!answer) co_return;
  Control::ShowMsgBox(Say("ui_devilTrials_devilTrialsBuyOk"));
  // From 1 this goes to 0, which greys the button and blocks the next purchase. An unlimited offer
  // is not counted.
  if (LimitNum != kUnlimited) UpdateLimitDisplay(LimitNum - 1);
  // The displays come last, so that they read the amounts after the deduction.
  object().GetAbove<UIEndlessPalace>()->UpdateTopDisplay();
  object().GetAbove<PalaceShop>()->object().CallBelow("OnUpdateUserInfo");  // the spirit is in no profile
}
