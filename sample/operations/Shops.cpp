// What is sold for the game's own money: card packs, and Inori stones.

#include <random>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// First the member of the goods that holds a price, then the purse it is paid from; the two differ
// just for contract tickets.
constexpr std::pair<const char*, const char*> kPurses[] = {
    {"Coins", "Coins"}, {"Cash", "Cash"}, {"Ticket", "Ticket"}, {"ConTicket", "ContractTicket"}};

// Each number seeds the generator for the next one, so the draws follow a fixed sequence and one
// integer is all the state it needs. From 1 the first number is 48271.
struct Packs {
  std::uint32_t last = 1;
  auto kept() { return std::tie(last); }
  std::uint32_t Chance() { return last = static_cast<std::uint32_t>(std::minstd_rand(last)()); }
};

// Goods with a ConTicket price draw from card ids 10001 to 10999, others from 1 to 999, within the
// star range of the goods, both ends included. With ten matching cards, the number 48271 picks
// index 1, the second of them.
std::string Draw(Game& game, const Json& goods) {
  const std::int64_t first = goods.has("ConTicket") ? 10000 : 0;
  std::vector<std::string> ids;
  for (Json card : game.Data("card.php?do=GetAllCard")["Cards"]) {
    const std::int64_t id = card["CardId"].integer(), stars = card["Color"].integer();
    if (id > first && id < first + 1000 && stars >= goods["Stars"][0].integer() &&
        stars <= goods["Stars"][1].integer())
      ids.push_back(card["CardId"].text());
  }
  return ids.at(game.State<Packs>().Chance() % ids.size());
}

// Ten at once bring a fragment, too.
void BuyPack(Call& call) {
  Json goods = Need(call.game.Data("shop.php?do=GetGoods"), "GoodsId", call["GoodsId"]);
  const bool batch = call.request.fields.has("TenTimesBatch");
  if (batch && !goods.has("TenTimesBatchCost")) throw Refusal("This is sold one at a time.");
  for (const auto& [key, purse] : kPurses) {
    // The price grows with the cards drawn so far: with an Add of 10 and a Count of 3, the next
    // card costs 30 more. A batch has its flat cost instead.
    const std::int64_t price = goods[key].integer(), rise = goods["Add"].integer() * goods["Count"].integer();
    if (price > 0) call.player.Pay(purse, batch ? goods["TenTimesBatchCost"].integer() : price + rise);
  }
  std::string cards;
  for (int i = 0; i < (batch ? 10 : 1); ++i) {
    cards += (i ? "_" : "") + GiveCard(call.game, Draw(call.game, goods))["CardId"].text();
    // Count rises per card, so a batch raises the later single price by ten steps.
    goods.set("Count", goods["Count"].integer() + 1);
  }
  call.answer.set("data", cards);
  if (!batch) return;
  // An eleventh draw chooses the card whose fragment is given; it does not raise Count.
  call.answer.set("chips", Draw(call.game, goods));
  GiveChips(call.game, call.answer["chips"].text(), 1);
}

// The testers count draws, player after player, until they are refused. Nothing is paid or given.
void DrawOnTrial(Call& call) {
  if (call["Uid"] != call.player.id()) throw Refusal("There is no such player.");
  // Trial draws use the first goods on sale and advance the same Packs state as real purchases, so
  // they shift what the next pack brings.
  const Json goods = call.game.Data("shop.php?do=GetGoods")[0];
  std::string cards;
  for (int i = 0; i < 10; ++i) cards += (i ? "_" : "") + Draw(call.game, goods);
  call.answer.set("data", cards);
}

void OfferStones(Call& call) {
  call.answer["data"].set("UserInfo", Json::Object({{"Cash", call.player.Amount("Cash")},
                                                    {"InoriStone", call.player.Amount("InoriStone")}}));
}

// The client sends back the offer it saw, and all three figures must still match. As CurTimes and
// CashNum rise afterwards, the same request sent twice is refused the second time. The price goes
// up by 20 each time, while the number of stones stays.
void ExchangeStones(Call& call) {
  Json offer = call.game.Data("InoriExchange.php?do=GetUserCurInfo")["ChangeInfo"];
  if (call["Times"] != offer["CurTimes"].text() || call["CashNum"] != offer["CashNum"].text() ||
      call["InoriStoneNum"] != offer["InoriStoneNum"].text())
    throw Refusal("That offer is gone.");
  call.player.Pay("Cash", offer["CashNum"].integer());
  call.player.Gain("InoriStone", offer["InoriStoneNum"].integer());
  offer.set("CurTimes", offer["CurTimes"].integer() + 1);
  offer.set("CashNum", offer["CashNum"].integer() + 20);
}

const Operations kShops{
    {"shop.php?do=Buy", BuyPack},
    {"shop_test.php?do=Buy", DrawOnTrial},
    {"InoriExchange.php?do=GetUserCurInfo", OfferStones},
    {"InoriExchange.php?do=ExchangeStone", ExchangeStones},
};

}  // namespace
}  // namespace sample
