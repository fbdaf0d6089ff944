// Prayers, their shops, and the capsule machine. Prayers go round the list in BuyPackage.json.

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

struct Prayers {
  std::size_t drawn = 0;
  auto kept() { return std::tie(drawn); }
};

Json Pools(Game& game) {
  return game.Data("Inori.php?do=GetInoriInfo");
}
Json Pending(Game& game) {
  return game.Data("Inori.php?do=GetReceivePurchaseRecord");
}

void Add(Json record, std::string_view key, std::int64_t amount) {
  const std::int64_t sum = record[key].integer() + amount;
  if (sum < 0) throw Refusal("You do not have enough.");
  record.set(key, std::to_string(sum));
}

std::int64_t Amount(Call& call, std::string_view field) {
  const std::int64_t amount = Json(call[field]).integer();
  if (amount < 1 || amount > 100000) throw Refusal("Choose how many you want.");
  return amount;
}

Json AsAward(const Json& goods) {
  constexpr int kAwardTypes[] = {4, 5, 4, 10, 10, 10, 7};
  Json award = Award(kAwardTypes[goods["Type"].integer() - 1], goods["ProductId"].integer(),
                     std::max<std::int64_t>(goods["Num"].integer(), 1));
  if (goods["SkillNew"]) award.set("SkillNew", goods["SkillNew"]);
  return award;
}

void BuyPackage(Call& call) {
  Json pools = Pools(call.game), pending = Pending(call.game);
  if (!pending.empty()) throw Refusal("Receive the results of your last prayer first.");
  const Json pool = Need(pools["Inori"], "Type", call["Type"], "This pool is closed.");
  const bool ten = call["TenTimesBatch"] == "1";
  const std::int64_t tickets = pool[ten ? "PropTenTimesBatchCost" : "PropCost"].integer();
  const std::string way = pool["ChooseStatus"].text(), ticket = pool["PropId"].text();
  if (way == "2" || (way == "3" && CountItem(call.game, ticket) >= tickets))
    TakeItem(call.game, ticket, tickets);
  else
    call.player.Pay("InoriStone", pool[ten ? "StoneTenTimesBatchCost" : "StoneCost"].integer());
  Did(call.game, "Pray", ten ? 10 : 1);

  const Json all = call.answer["data"];
  Json history = call.game.Data("Inori.php?do=GetHistory");
  for (int i = 0; i < (ten ? 10 : 1); ++i) {
    Json goods = all[call.game.State<Prayers>().drawn++ % all.size()].clone();
    goods.set("InoriTime", "2025-06-01 18:30:00");
    goods.set("ActivityName", call["Type"] == "1" ? "Harbour Lights" : "Under the Tide");
    pending.push(goods);
    history.push(goods);
    Add(pools, "LucyNum", goods["RairtyId"].text() == "1" ? -pools["LucyNum"].integer() : 1);
    if (pool["PTStatus"].text() == "1") Add(pools["PT"], call["Type"], 1);
  }
  call.answer.set("isTenTimesBatch", ten);
  call.answer.set("data", pending);
}

void Receive(Call& call) {
  constexpr int kPoints[] = {1000, 200, 50, 20, 5};
  Json pending = Pending(call.game), awards = Json::Array();
  if (pending.empty()) throw Refusal("There is nothing to receive.");
  const Json defaults = call.game.Data("Inori.php?do=GetUserRarityAvailable")["userRarityAvailable"];
  int points = 0, position = 0;
  const auto named = [&](const char* list) {
    return std::ranges::count(Pieces(call[list]), std::to_string(position)) > 0;
  };
  for (const Json goods : pending) {
    ++position;
    bool decomposed = named("Decompose");
    for (const Json type : defaults[goods["RairtyId"].text()])
      decomposed |= type.text() == goods["Type"].text();
    if (decomposed && !named("unDecompose"))
      points += kPoints[goods["RairtyId"].integer() - 1];
    else
      awards.push(Give(call.game, AsAward(goods)));
  }
  Add(Pools(call.game), "Points", points);
  if (points > 0) awards.push(Award(10, 9001, points));
  pending.clear();
  call.answer.set("data", awards);
}

// The capsule machine

Json Machine(Game& game) {
  return game.Data("gachapon.php?do=Default");
}

void NewRound(Json machine) {
  for (Json award : machine["AcTivityInfo"]["RandomAward"]) award.set("Get", "0");
  machine.set("UserCurRoundInfo", Json::Object());
  machine.set("UserNextStoneConsume", 1);
}

void DrawCapsule(Call& call) {
  Json machine = Machine(call.game), round = machine["UserCurRoundInfo"];
  if (!round.has("curRound")) throw Refusal("Choose a final award first.");
  const std::int64_t price = machine["UserNextStoneConsume"].integer();
  call.player.Pay("InoriStone", price);
  machine.set("UserNextStoneConsume", price + 1);

  // The price counts the draws of the round.
  constexpr const char* kOrder[] = {"4", "5", "1", "7", "2", "8", "Final", "6", "3"};
  const std::string slot = kOrder[price - 1];
  Json award = slot == "Final" ? round["FinalAwardInfo"] : machine["AcTivityInfo"]["RandomAward"][slot];
  Give(call.game, award);
  if (slot == "Final") round.set("GetFinalAward", "1");
  if (slot != "Final" || round["selectFinalAward"].text() != "3") award.set("Get", "1");
  const bool over = price == std::ssize(kOrder);
  if (over) NewRound(machine);
  call.answer.set("data", Json::Object({{"AwardId", slot},
                                        {"CurRoundOver", over ? "1" : "0"},
                                        {"UserNextStoneConsume", machine["UserNextStoneConsume"]},
                                        {"UserNextPropConsume", machine["UserNextPropConsume"]}}));
}

const Operations kGacha{
    {"Inori.php?do=GetInoriInfo",
     [](Call& call) {
       Json pools = Pools(call.game);
       pools.set("InoriStone", call.player.Amount("InoriStone"));
       pools.set("AwardInfoType", Pending(call.game).empty() ? "1" : "2");
       for (Json pool : pools["Inori"]) pool.set("UserPropNum", CountItem(call.game, pool["PropId"].text()));
     }},
    {"Inori.php?do=SetUserRarityAvailable",
     [](Call& call) {
       const Json wanted = Json::TryParse(call["UserRarity"]);
       if (!wanted.isObject()) throw Complaint("UserRarity is no JSON object");
       Json stored = call.game.Data("Inori.php?do=GetUserRarityAvailable");
       stored.set("userRarityAvailable", wanted);
       stored.set("userEmptyRarity", call["EmptyRarity"]);
     }},
    {"Inori.php?do=BuyPackage", BuyPackage},
    {"Inori.php?do=ReceivePurchaseAward", Receive},
    {"Inori.php?do=PTExchange",
     [](Call& call) {
       const Json goods = Need(call.game.Data("Inori.php?do=GetPTStores"), "PTID", call["StoreId"]);
       const std::int64_t amount = Amount(call, "Amount");
       if (goods["InoriPTTimes"].integer() + amount > goods["MaxTimes"].integer())
         throw Refusal("It is sold out.");
       Add(Pools(call.game)["PT"], call["Type"], -amount * goods["Price"].integer());
       Add(goods, "InoriPTTimes", amount);
       for (int i = 0; i < amount; ++i) Give(call.game, AsAward(goods));
     }},
    {"InoriStore.php?do=GetStores",
     [](Call& call) { call.answer["data"].set("Points", Pools(call.game)["Points"]); }},
    {"InoriStore.php?do=PointExchange",
     [](Call& call) {
       Json goods = Need(call.game.Data("InoriStore.php?do=GetStores")["InoriInfo"], "Id", call["StoreId"]);
       const std::int64_t amount = Amount(call, "Amount"), times = goods["Times"].integer();
       const std::int64_t bought = goods["InoriTimes"].integer() + amount;
       if (times > 0 && bought > times) throw Refusal("It is sold out.");
       Add(Pools(call.game), "Points", -amount * goods["Points"].integer());
       Add(goods, "InoriTimes", amount);
       if (bought == times) goods.set("InoriTimesStatus", "1");
       for (int i = 0; i < amount; ++i) Give(call.game, goods["AwardList"]);
     }},
    {"InoriExchange.php?do=StoneExchangeCash",
     [](Call& call) {
       const std::int64_t stones = Amount(call, "InoriStoneNum");
       call.player.Pay("InoriStone", stones);
       call.player.Gain(
           "Cash",
           stones *
               call.game.Data("InoriExchange.php?do=GetChangeInfoByStone")["StoneChangeToCashNum"].integer());
     }},
    {"gachapon.php?do=Default",
     [](Call& call) {
       if (call.player.profile()["actStatus"]["GachaponStatus"].integer() == 0)
         throw Refusal("The capsules rest this season.");
       Machine(call.game).set("InoriStone", call.player.Amount("InoriStone"));
       Machine(call.game).set("PropInfo", Json::Object({{"Num", CountItem(call.game, "529")}}));
     }},
    {"gachapon.php?do=SelectFinalAward",
     [](Call& call) {
       Json machine = Machine(call.game);
       const Json award = machine["AcTivityInfo"]["FinalAward"][call["FinalId"]];
       if (award["Get"].text() != "0" || machine["UserCurRoundInfo"].has("curRound"))
         throw Refusal("This cannot be chosen.");
       machine.set("UserCurRoundInfo", Json::Object({{"curRound", "1"},
                                                     {"selectFinalAward", call["FinalId"]},
                                                     {"FinalAwardInfo", award}}));
     }},
    {"gachapon.php?do=RandUserAward", DrawCapsule},
    {"gachapon.php?do=Reset",
     [](Call& call) {
       const Json machine = Machine(call.game);
       if (!machine["UserCurRoundInfo"].has("GetFinalAward"))
         call.player.Pay("InoriStone", machine["ResetConsume"].integer());
       NewRound(machine);
     }},
};

}  // namespace
}  // namespace sample
