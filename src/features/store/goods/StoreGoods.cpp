/*
 * Turns the server's list into packs and works out what one costs in each currency and what a
 * purchase takes from the player. A Currency doubles as an index, so the arrays in here must keep
 * the order of the enum.
 */
#include "features/store/goods/StoreGoods.h"

#include <algorithm>

#include "data/player/UserInfo.h"

std::vector<StoreGoods> StoreGoods::ReadAll(const Json& list) {
  std::vector<StoreGoods> all;
  for (Json record : list) {
    const StoreGoods goods(record);
    // The first record with a GoodsId wins; later ones with the same id are dropped.
    if (goods && !Find(all, goods.GoodsId())) all.push_back(goods);
  }
  return all;
}

StoreGoods StoreGoods::Find(const std::vector<StoreGoods>& all, std::string_view id) {
  const auto found = std::ranges::find(all, id, &StoreGoods::GoodsId);
  return found == all.end() ? StoreGoods() : *found;
}

std::vector<StoreGoods::Currency> StoreGoods::Currencies() const {
  std::vector<Currency> priced;
  for (const Currency currency : kCurrencies) {
    if (BasePrice(currency) > 0) priced.push_back(currency);
  }
  return priced;
}

int StoreGoods::BasePrice(Currency currency) const {
  return std::array{Coins(), Cash(), Ticket(), ConTicket()}[currency];
}

std::int64_t StoreGoods::Deduction(Currency currency, bool batch) const {
  // This must come before Price, which adds the surcharge even to a base price of 0: with Add 10
  // and Count 3 it would take 30 of a currency that the pack isn't sold for.
  if (BasePrice(currency) <= 0) return 0;
  return batch ? TenTimesBatchCost() : Price(currency);
}

std::int64_t StoreGoods::Balance(const UserInfo& player, Currency currency) {
  return std::array<std::int64_t, 4>{player.Coins(), player.Cash(), player.Ticket(),
                                     player.ContractTicket()}[currency];
}

std::string StoreGoods::SpriteOf(Currency currency) {
  return currency == kCash ? "icon_dimond_2" : currency == kTicket ? "icon_piece_1" : "icon_coin_1";
}
