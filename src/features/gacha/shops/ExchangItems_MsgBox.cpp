/*
 * Lets the player choose an amount, asks once more and sends the exchange. The three Init methods
 * differ in price, stock and reward, and meet in Start, which stores the Terms and sets the count
 * to 0. Buttons and slider go through SetCount, which keeps the count between 0 and Terms::Most
 * and refreshes what depends on it. OnClickRight leads to Exchange, which picks the operation by
 * kind_.
 */
#include "features/gacha/shops/ExchangItems_MsgBox.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/gacha/pray/Pray.h"
#include "features/gacha/shops/PrayShop.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/TakeAwards.h"

void seams::OfferCrystalsForStones(int stones, int crystals) {
  // Without user info the funds are 0, so the box opens but nothing can be chosen.
  const std::int64_t owned = UserData::Info() ? UserData::Info()->InoriStone() : 0;
  UISystem::CreateMessageBox(ExchangItems_MsgBox::kPath,
                             {&Session::Current(), [=](UIMessageBox* box) {
                                // The numbers were captured by value, as the box is filled in a
                                // callback; a box of another type is left alone.
                                if (auto* exchange = dynamic_cast<ExchangItems_MsgBox*>(box))
                                  exchange->DiamondExchangeInit(owned, stones, crystals);
                              }});
}

// The smaller of what the funds pay for and what is in stock: funds 250, price 100 and stock 5
// give 2. A price of 0 makes the stock the only limit, and without a stock nothing can be bought.
// The clamp turns a negative result into 0.
std::int64_t ExchangItems_MsgBox::Terms::Most() const {
  if (price < 0 || (price == 0 && !stock)) return 0;
  const std::int64_t affordable = price == 0 ? *stock : funds / price;
  return std::clamp<std::int64_t>(std::min(affordable, stock.value_or(affordable)), 0, INT32_MAX);
}

void ExchangItems_MsgBox::Init(const Json& goods, std::int64_t points) {
  storeId_ = goods["Id"].integer();
  Start(Kind::Points, goods["AwardList"][0], goods["Title"].text(), "jifen_xiaoicon",
        {points, goods["Points"].integer(), PrayShop::StockOf(goods)});
}

void ExchangItems_MsgBox::PtInit(const Json& award, const std::string& name, Terms terms,
                                 std::int64_t storeId, std::int64_t poolType) {
  storeId_ = storeId;
  poolType_ = poolType;
  Start(Kind::PT, award, name, "PT_dizi", terms);
}

// Counts in units: with 10 stones for 100 crystals, a count of 3 costs 30 and gives 300. There is
// no stock, so only the stones limit it.
void ExchangItems_MsgBox::DiamondExchangeInit(std::int64_t userInoriStone, int inoriStone, int diamond) {
  times_ = diamond;
  Start(Kind::Diamonds, Json::Object({{"AwardType", award::kDiamonds}, {"AwardValue", "100"}}),
        Common::FillByKey("Award_2"), "xingshi_xiaoicon", {userInoriStone, inoriStone, std::nullopt});
  // Has to follow Start, which sets the general title and fills the reward with its count.
  m_labTitle->text = Common::FillByKey("StoreNew_DiamondExchange");
  _boxReward->ShowCount("");
  tip->Show();
}

void ExchangItems_MsgBox::Start(Kind kind, const Json& award, const std::string& name, const char* currency,
                                Terms terms) {
  kind_ = kind;
  award_ = award;
  terms_ = terms;
  _boxReward->Init(award, false);
  m_labTitle->text = Common::FillByKey("gacha.exchange");
  m_labGoodsName->text = name;
  m_sprPropIcon->sprite = currency;
  m_stockLine->Show(terms.stock.has_value());
  // With nothing to buy, the slider is locked and the add button dimmed.
  m_ExchangeSlider->interactable = terms.Most() > 0;
  m_sprAddBtn->SetAlpha(terms.Most() > 0 ? 1 : 0.3f);
  SetCount(0);
}

// A count of 0 is answered apart, because Most may then be 0 too and the division would have no
// result.
float ExchangItems_MsgBox::Share() const {
  return count_ == 0 ? 0 : static_cast<float>(count_) / static_cast<float>(terms_.Most());
}

// The one place where the count changes. Callers may pass one too many or one too few, as the
// clamp brings it back; so the total price stays within the funds.
void ExchangItems_MsgBox::SetCount(std::int64_t count) {
  count_ = std::clamp<std::int64_t>(count, 0, terms_.Most());
  m_labExchangeNum->text = BoundedProduct(count_, times_);
  m_labGoodsPrice->text = totalPrice();
  if (terms_.stock) m_labStock->text = *terms_.stock - count_;
  m_sprSubtractBtn->SetAlpha(count_ > 0 ? 1 : 0.3f);
  m_ExchangeSlider->value = Share();
  m_btnExchange->interactable = count_ > 0;
}

void ExchangItems_MsgBox::OnSlide(float value) {
  // SetCount moves the slider itself; the comparison stops that from coming back as a new input.
  // Positions snap to whole counts: with Most at 4, 0.3 becomes 1.2, then count 1, and the slider
  // goes to 0.25.
  if (value != Share()) SetCount(std::llround(value * static_cast<double>(terms_.Most())));
}

void ExchangItems_MsgBox::OnClickAddNum() {
  // Only funds too small for a single one bring the message; at the upper limit the count just
  // stays.
  if (terms_.funds < terms_.price)
    AlphaBox::Tell("UI_Equip_LackProp", {}, Layer_Dialogue);
  else
    SetCount(count_ + 1);
}

Task<> ExchangItems_MsgBox::OnClickRight() {
  const bool diamonds = kind_ == Kind::Diamonds;
  const std::string question =
      diamonds ? Common::FillByKey("DiamondExchange_ExchangeTips")
               : Common::FillByKey("Pray_ExchangItems_ExchangeTips",
                                   {std::to_string(totalPrice()), "[ffdf7e]" + *m_labGoodsName->text});
  // Points have an item picture of their own, PT takes "000", and crystals pass none.
  const std::string picture(kind_ == Kind::Points ? gacha::kPointsItem : "000");
  if (co_await PropConsumeBox::Ask(question,
                                   {.prop = diamonds ? "" : picture, .yes = Common::FillByKey("Use")}))
    Exchange();
}

Task<> ExchangItems_MsgBox::Exchange() {
  // A local copy, so that the steps after the request don't read the member again.
  const Kind kind = kind_;
  Form form{{"Uid", UserData::Info()->UID()}, {"StoreId", storeId_}, {"Amount", count_}};
  if (kind == Kind::PT) form.Add("Type", poolType_);
  // Replaces the whole form: this operation takes neither player, store nor amount, just the
  // number of units.
  if (kind == Kind::Diamonds) form = {{"InoriStoneNum", count_}};  // of units
  const char* operation = kind == Kind::Points ? "InoriStore.php?do=PointExchange"
                          : kind == Kind::PT   ? "Inori.php?do=PTExchange"
                                               : "InoriExchange.php?do=StoneExchangeCash";
  // Award, stones and crystals are worked out before the request, so the booking matches the count
  // that was sent.
  const auto book = [kind, award = award_, stones = totalPrice(), crystals = BoundedProduct(count_, times_)] {
    if (kind == Kind::Diamonds) {  // while a fight is watched, no profile is taken
      TakeAward(award::kInoriStones, -stones);
      TakeAward(award::kDiamonds, crystals);
    }
    FetchAwards(award);
  };
  // A failed request ends here: the box stays open and no success is told.
  if (!co_await Act(this, operation, std::move(form), book)) co_return;
  AlphaBox::Tell("Pray_havesended", {}, Layer_MessageBox_Medium);
  Confirm();
  // Points lead back to the shop and PT to the pools, after the open message boxes are closed;
  // crystals stay where the player was.
  if (kind == Kind::Points) UISystem::BackwardTo(PrayShop::kPath);
  if (kind == Kind::PT) {
    UISystem::CloseAllMessagebox(Layer_MessageBox_Low);
    UISystem::BackwardTo(Pray::kPath);
  }
}
