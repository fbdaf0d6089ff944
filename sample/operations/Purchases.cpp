// The account service's side of purchases for real money. It believes the scripted store, and delivers once
// for each proof. What an operator is paid, as with Alipay, never comes here.

#include <fmt/chrono.h>

#include <map>
#include <set>

#include "sample/Now.h"
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// The first is the code sent when a proof comes again. The other two are award types that need
// more than being given: one prolongs the month card, the other counts towards the gifts by
// stones.
constexpr int kAlreadyDelivered = 92103, kMonthCard = 110, kStones = 88;

// What must be remembered between requests, one for each game, reached through State. kept() hands
// out both members by reference.
struct Payments {
  std::set<std::string> proofs;                  // that goods were delivered for
  std::map<std::string, std::string> lastOrder;  // in a maker's store: the goods, by their id there
  auto kept() { return std::tie(proofs, lastOrder); }
};

Json Objects(Game& game, const std::string& service) {
  return game.Answer("httpService.do?do=" + service)["returnObjs"];
}

// Looks an id up in three lists. A gift from getGiftByGame wins over one from the channel list,
// and only an id found in neither is sought among the products, by "productId".
Json Goods(Game& game, const std::string& id) {
  const Json gift = Find(Objects(game, "getPayChannelGift")["GIFTS"], "giftId", id);
  if (const Json pass = Find(Objects(game, "getGiftByGame"), "giftId", id)) return pass;
  return gift ? gift : Need(Objects(game, "getPayChannelProduct")["PRODUCTS"], "productId", id);
}

// A request names either a gift or a product. If it has both, the gift counts.
std::string GoodsId(const Call& call) {
  return call[call.request.fields.has("giftId") ? "giftId" : "productId"];
}

void ExtendMonthCard(Game& game) {
  Json ledger = game.Data("ledger");
  // The 30 days are added to whichever is later, the present end or now. A card with 10 days left
  // then ends in 40 days, and one that ran out ends in 30.
  const std::time_t end = std::max<std::time_t>(ledger["monthCardEnd"].integer(), Now()) + 30 * 86400;
  // The ledger keeps the end in seconds for the next sum; the profile gets the same moment as
  // text.
  ledger.set("monthCardEnd", end);
  game.player().profile().set("OnCard", fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::localtime(end)));
}

// The first purchase opens a chest, and the stones that were bought open gifts, a day's part each day.
void CountPurchase(Game& game, std::int64_t stones) {
  Json chest = game.Data("shop.php?do=GetWelfare")["PayWelfare"][0];
  // Only a chest still at "0" changes, so later purchases leave its state alone.
  if (chest["Get"].text() == "0") chest.set("Get", "1");
  Json gifts = game.Data("rechargeGiftByStone.php?do=GetUserRechargeGiftInfos");
  // The running total is kept as text. Goods without stones pass 0 here, which leaves the total as
  // it was.
  const std::int64_t bought = gifts["payAmount"].integer() + stones;
  gifts.set("payAmount", std::to_string(bought));
  for (const Json gift : gifts["giftInfo"]) {
    const Json days = gift["AwardByDay"];
    // Skips gifts not yet reached and those opened before, whose first day already stands above 2.
    // For a gift at 100 stones, purchases of 60 and then 50 make 110 and open it: its first day
    // becomes "3", the others "1". A third purchase does not start the days again.
    if (bought < gift["InoriStoneNum"].integer() || days[0]["dayStatus"].integer() > 2) continue;
    for (Json day : days) day.set("dayStatus", day == days[0] ? "3" : "1");
  }
}

// Hands over the goods for one proof. The goods are looked up before the proof is stored, so a
// lookup that throws does not use the proof up. The proof is stored before anything is given, so
// the same one cannot deliver twice.
void Deliver(Game& game, const std::string& id, const std::string& proof) {
  Json goods = Goods(game, id);
  if (!game.State<Payments>().proofs.insert(proof).second)
    throw Refusal("It was delivered.", kAlreadyDelivered);
  if (goods.has("limitNum")) goods.set("limitNum", goods["limitNum"].integer() + 1);
  // Only goods of the stone type add their points to the total, but any purchase can open the
  // chest.
  CountPurchase(game, goods["awardType"].integer() == kStones ? goods["productPoint"].integer() : 0);
  if (goods.has("awardType"))
    Give(game, Award(static_cast<int>(goods["awardType"].integer()), goods["productPoint"].integer()));
  // The contents of a gift are JSON inside a text, keyed by award type. A plain value is an
  // amount, and an object holds things with their counts: {"88": 60, "5": {"7001": 2}} gives 60 of
  // type 88, then thing 7001 of type 5 twice.
  for (auto [code, value] : Json::TryParse(goods["giftType"].text())["fixed"].members()) {
    const int type = static_cast<int>(Json(code).integer());
    // The month card is prolonged in addition to the award given for its type.
    if (type == kMonthCard) ExtendMonthCard(game);
    if (!value.isObject()) Give(game, Award(type, value.integer()));
    for (auto [thing, count] : value.members())
      Give(game, Award(type, Json(thing).integer(), count.integer()));
  }
}

// Finds the game of the player named in the request, which need not be the game that the call came
// in on.
Game& Buyer(Call& call) {
  Game* buyer = call.game.PlayedBy(call["gameRoleId"]);
  if (!buyer) throw Complaint("goods for a player who has never been here");
  return *buyer;
}

// The token is the proof, so sending the same one again is refused in Deliver.
void VerifyApple(Call& call) {
  Deliver(Buyer(call), GoodsId(call), call["token"]);
}

void VerifyGoogle(Call& call) {
  // The product in the signed text must be that of the goods asked for, so a receipt for one
  // product cannot fetch another. Its order id then serves as the proof.
  const Json sold = Json::TryParse(call["signedData"]);
  if (call["signature"] != "scripted" || sold["productId"] != Goods(call.game, GoodsId(call))["productId"])
    throw Refusal("This was not paid for.");
  Deliver(Buyer(call), GoodsId(call), sold["orderId"].text());
}

// Remembers which goods were ordered under a store product. The confirmation brings only the
// product id, while Deliver needs the id of the gift. A new order for the same product replaces
// the last one.
void OrderFromMaker(Call& call) {
  call.game.State<Payments>().lastOrder[Goods(call.game, GoodsId(call))["productId"].text()] = GoodsId(call);
}

// Needs OrderFromMaker to have run first, since it turns the store's product id back into the
// goods ordered.
void ConfirmForMaker(Call& call) {
  Deliver(call.game, call.game.State<Payments>().lastOrder[call["productId"]], call["purchaseToken"]);
}

// The sample game's own edition has the first channel alone. The list travels as a text.
void ListChannels(Call& call) {
  const Json all = call.answer["returnObjs"]["PAY_CHANNEL"];
  const Json channels = call["gameName"].starts_with("CARDBATTLE") ? Json::Array({all[0]}) : all;
  call.answer.set("returnObjs", Json::Object({{"PAY_CHANNEL", channels.dump()}}));
}

// Like the channels, the coupons travel as a text, and so does their number.
void ListCoupons(Call& call) {
  const Json coupons = call.answer["returnObjs"]["CouponList"];
  call.answer.set("returnObjs", Json::Object({{"CouponList", coupons.dump()},
                                              {"SUMCOUNT", std::to_string(coupons.size())}}));
}

// Every channel sells everything, by the "pid" that the file gives.
void ListGoods(Call& call) {
  // Works on a clone, because "pid" is erased from the goods below.
  const Json lists = call.answer["data"].clone();
  for (auto [name, list] : lists.members()) {
    for (Json goods : list) {
      // One way to pay for each channel, all with the same "pid". They must be built before the
      // "pid" is erased: with two channels, the goods end up with two entries in "iaps".
      Json ways = Json::Array();
      for (Json channel : Objects(call.game, "getPayChannel")["PAY_CHANNEL"]) {
        ways.push(Json::Object(
            {{"channel", channel["payChannel"]}, {"pcid", channel["pcId"]}, {"pid", goods["pid"]}}));
      }
      goods.set("iaps", ways);
      goods.erase("pid");
    }
  }
  call.answer.set("data", lists);
}

// Purchases and gifts share a handler, as GoodsId tells them apart, and the two makers' stores
// share their handlers and the remembered orders.
const Operations kPurchases{
    {"httpService.do?do=getPayChannel", ListChannels},
    {"httpService.do?do=getCouponByUser", ListCoupons},
    {"ppgoods.php?do=GetAllGoods", ListGoods},
    {"httpService.do?do=inAppPurchaseJson", VerifyApple},
    {"httpService.do?do=inAppGiftJson", VerifyApple},
    {"httpService.do?do=inGooglePurchaseJson", VerifyGoogle},
    {"httpService.do?do=hwPurchaseJson", OrderFromMaker},
    {"httpService.do?do=honorPurchaseJson", OrderFromMaker},
    {"httpService.do?do=hwConsumptionJson", ConfirmForMaker},
    {"httpService.do?do=honorConsumptionJson", ConfirmForMaker},
};

}  // namespace
}  // namespace sample
