/*
 * Takes a card pack from the offer to the cards on the screen. Offer checks the purse and asks how
 * many, while BuyUnasked only checks the purse; both end in NetSBuy, which locks further offers
 * for a while, sends the request and books the result. It then keeps the purchase in last, reports
 * through onAnswer and has the cards revealed. OfferAgain later builds the next question from
 * last, so it depends on a purchase having succeeded.
 */
#include "features/store/packs/CardPackBuyer.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "features/store/packs/Store_MsgBox.h"
#include "features/store/packs/UIStoreContinueBuy.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneBornWindow.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {

constexpr std::string_view kLock = "OpenStoreMsf_lock";
constexpr std::size_t kMostBasicSkills = 100;

// Coins and diamonds have ready-made costs. Both kinds of tickets bring the player's balance and
// the message for a lack of them along.
Cost CostIn(StoreGoods::Currency currency, std::int64_t amount) {
  const UserInfo& player = *UserData::Info();
  if (currency == StoreGoods::kCoins) return Cost::InCoins(amount);
  if (currency == StoreGoods::kCash) return Cost::InDiamonds(amount);
  if (currency == StoreGoods::kTicket)
    return {amount, player.Ticket(), [] { AlphaBox::Tell("你还没有魔幻劵"); }};
  return {amount, player.ContractTicket(), [] { AlphaBox::Tell("没有足够的契约券"); }};
}

// "12&34" gives "34"; an entry without the mark gives an empty text.
std::string AfterMark(const std::string& entry) {
  const std::size_t mark = entry.find('&');
  return mark == entry.npos ? "" : entry.substr(mark + 1);
}

std::vector<store::DrawnCard> DrawnIn(const GameServer::Response& answer) {
  return store::ReadDraw(answer.Data().text(), answer.Body["chips"].text(),
                         answer.Body["ConCondition"].text());
}

// Estimates the player's new balances after a purchase. Currencies that the pack has no price in
// are written back unchanged, since their deduction is 0.
void Book(StoreGoods goods, bool batch, const GameServer::Response& answer) {
  UserInfo& player = *UserData::Info();
  const auto left = [&](StoreGoods::Currency currency) {
    return StoreGoods::Balance(player, currency) - goods.Deduction(currency, batch);
  };
  player.SetCoins(left(StoreGoods::kCoins));
  player.SetCash(left(StoreGoods::kCash));
  player.SetTicket(static_cast<int>(left(StoreGoods::kTicket)));
  player.SetContractTicket(static_cast<int>(left(StoreGoods::kConTicket)));
  // This must follow the deductions: a higher count raises the price by Add, and the player would
  // be charged for the next purchase instead of this one.
  goods.CountPurchase(batch);
  TakeAward(award::kCard);
  // Reported once, however many fragments there are.
  if (std::ranges::any_of(DrawnIn(answer), &store::DrawnCard::fragment)) TakeAward(award::kChips);
}

std::vector<NewCard> CardsIn(const std::vector<store::DrawnCard>& drawn) {
  std::vector<NewCard> cards;
  for (const store::DrawnCard& it : drawn) {
    const CardData* card = CardDataBase::Instance().GetCardForID(it.id);
    // Fragments and cards that the data doesn't know are not revealed. A card drawn with level 0
    // is shown at MaxLevel, as the larger of the two counts.
    if (card && !it.fragment) cards.push_back({card, std::max(it.level, CardData::MaxLevel)});
  }
  return cards;
}

}  // namespace

Costs store::CostsOf(const StoreGoods& goods, bool countContractTickets) {
  Costs costs;
  for (const auto currency : goods.Currencies()) {
    const std::int64_t price = goods.Price(currency);
    costs.push_back(currency == StoreGoods::kConTicket && !countContractTickets ? Cost{price}
                                                                                : CostIn(currency, price));
  }
  costs.push_back({goods.TenTimesBatchCost()});  // stands in the same question
  return costs;
}

// Every currency must cover the batch on its own, because Deduction takes the full batch cost from
// each that has a price. With a batch cost of 900, 1000 coins and 5 tickets aren't enough for a
// pack that has a price in both.
bool store::SellsTen(const StoreGoods& goods, const Costs& costs) {
  const std::int64_t price = goods.TenTimesBatchCost();
  return price > 0 && std::ranges::all_of(costs, [price](const Cost& cost) { return cost.held >= price; });
}

// Cards and basic skills belong together by position. "5&77_8" gives card 5 at Card_Level_Max with
// skill 77, and card 8 at level 0 without one; the second entry of basicSkills goes to card 8.
std::vector<store::DrawnCard> store::ReadDraw(std::string_view cards, std::string_view fragments,
                                              std::string_view basicSkills) {
  std::vector<std::string> skills = Text::Split(basicSkills, "_");
  // Pads a short list with empty texts and cuts a long one, so cards from the 101st on get no
  // basic skill.
  skills.resize(kMostBasicSkills);
  std::vector<DrawnCard> drawn;
  const std::vector<std::string> entries = Text::Split(cards, "_");
  for (std::size_t i = 0; i < entries.size(); ++i) {
    const std::size_t mark = entries[i].find('&');
    drawn.push_back({entries[i].substr(0, mark), mark == std::string::npos ? 0 : Common::Card_Level_Max,
                     AfterMark(entries[i]), i < skills.size() ? AfterMark(skills[i]) : ""});
  }
  for (const std::string& id : Text::Split(fragments, "_")) drawn.push_back({.id = id, .fragment = true});
  // The server writes none as an empty text, 0 or false.
  std::erase_if(drawn, [](const DrawnCard& card) { return Text::IntOr(card.id) == 0; });
  return drawn;
}

// The pack is fetched anew through goods at each step, so a list that is reloaded while the player
// decides changes the price too. The lambdas refer to locals of this coroutine, which live on
// while it waits for WillPay.
Task<> CardPackBuyer::Offer(std::function<StoreGoods()> goods) {
  if (IsPending(kLock)) co_return;
  int count = 0;
  const auto costs = [&] { return store::CostsOf(goods(), countsContractTickets); };
  const auto ask = [&] { return AskHowMany(goods(), count); };
  // AskHowMany has written count by the time WillPay agrees.
  if (co_await WillPay(*this, costs, ask)) NetSBuy(goods(), count == Store_MsgBox::kBatch);
}

Task<bool> CardPackBuyer::AskHowMany(StoreGoods goods, int& count) {
  // The pack may have gone from the list, in which case Find gives one that is false.
  if (!goods) co_return false;
  // A box that is still open is filled again instead of a second one being put on top; one that
  // has been destroyed can't be used.
  Ref<Store_MsgBox> box = UISystem::FindMessageBox<Store_MsgBox>();
  if (!box || box->destroyed) box = co_await UISystem::OpenBox<Store_MsgBox>();
  box->Init(goods, store::SellsTen(goods, store::CostsOf(goods, countsContractTickets)));
  count = co_await box->Result();
  co_return count > 0;
}

// Checks the same amounts that Book will take, so a batch is measured by its batch cost and not by
// the price of one.
void CardPackBuyer::BuyUnasked(const StoreGoods& goods, bool batch) {
  Costs costs;
  for (const auto currency : goods.Currencies())
    costs.push_back(CostIn(currency, goods.Deduction(currency, batch)));
  if (CanPay(costs)) NetSBuy(goods, batch);
}

// The pack comes by value because it is needed again after the wait for the server.
Task<> CardPackBuyer::NetSBuy(StoreGoods goods, bool batch) {
  // Cancels the timer of an earlier purchase, which would otherwise end this new lock too soon.
  Unlock();
  // The time runs from the request, not from the answer, so a slow answer may come after the lock
  // has ended.
  After(kLockSeconds, [this] { Unlock(); }, kLock);
  if (inputLock) inputLock->Show();

  Form form{{"GoodsId", goods.GoodsId()}, {"Chip", "1"}};
  if (batch) form.Add("TenTimesBatch", 1);
  const auto answer = co_await Act(this, "shop.php?do=Buy", form,
                                   [goods, batch](const auto& told) { Book(goods, batch, told); });
  if (!answer) co_return onAnswer(false);
  DebugLog::Log(answer.ToJson());
  // Must be set before onAnswer and the reveal, since OfferAgain reads it once the reveal is over.
  last = {goods, batch, DrawnIn(answer)};
  onAnswer(true);
  const auto cards = CardsIn(last.drawn);
  if (!cards.empty())
    OpenWindow(&CardRuneBornWindow::InitGatcha, cards);
  else  // nothing but fragments
    object().GetAbove<UIWindow>()->object().Call("OnGatchaOver");
}

void CardPackBuyer::Unlock() {
  Cancel(kLock);
  if (inputLock) inputLock->Hide();
}

void CardPackBuyer::OfferAgain(const std::vector<StoreGoods>& goods) const {
  store::PackPurchase purchase = last;
  // A pack that is no longer on the list is offered as it was bought. Before the first purchase
  // last holds no pack, and nothing opens.
  if (const StoreGoods fresh = StoreGoods::Find(goods, last.goods.GoodsId())) purchase.goods = fresh;
  if (purchase.goods) OpenWindow(&UIStoreContinueBuy::SetCards, purchase);
}
