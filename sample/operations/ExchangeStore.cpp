// Goods for items. At the first visit the merchant hands out what the store's answer begins with.

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

constexpr std::string_view kStores = "exchangeStores.php?do=GetStores", kStones = "88";

struct ExchangeStoreVisit {
  bool first = true;
  auto kept() { return std::tie(first); }
};

std::int64_t Owned(Call& call, std::string_view item) {
  return item == kStones ? call.player.Amount("InoriStone") : CountItem(call.game, item);
}

void GetStores(Call& call) {
  call.acts = false;
  const bool first = std::exchange(call.game.State<ExchangeStoreVisit>().first, false);
  for (auto [item, prop] : call.game.Data(kStores)["props"].members()) {
    if (first && prop["Cnt"].integer() > 0) GiveItem(call.game, std::string(item), prop["Cnt"].integer());
    prop.set("Cnt", Owned(call, item));
  }
}

void Exchange(Call& call) {
  const Json goods = call.game.Data(kStores)["stores"]["on"];
  Json good = Need(goods, "Id", call["StoreId"], "This is not on sale.");
  if (good["Times"].integer() > 0 && good["ExchangeTimes"].integer() >= good["Times"].integer())
    throw Refusal("This is sold out.");
  for (auto [item, cost] : good["ConditionList"].members()) {
    if (Owned(call, item) < cost.integer()) throw Refusal("You cannot pay for this.");
  }
  for (auto [item, cost] : good["ConditionList"].members()) {
    item == kStones ? call.player.Pay("InoriStone", cost.integer())
                    : TakeItem(call.game, std::string(item), cost.integer());
  }
  good.set("ExchangeTimes", good["ExchangeTimes"].integer() + 1);
  good.erase("Red");
  Did(call.game, "Trade");
  call.player.profile().set("storeRedFlag", Find(goods, "Red", "1") ? "1" : "0");
  call.answer.set("data", Json::Object({{"Awards", Give(call.game, good["AwardList"])}}));
}

const Operations kExchangeStore{{"exchangeStores.php?do=GetStores", GetStores},
                                {"exchangeStores.php?do=ExchangeStoreByProp", Exchange}};

}  // namespace
}  // namespace sample
