#pragma once

#include <array>
#include <vector>

#include "data/static/Record.h"

class UserInfo;

// What the game server's own shop sells for the game's money: a card pack, as a rule.
class StoreGoods : public Record {
 public:
  // In the order in which everybody looks at them.
  enum Currency { kCoins, kCash, kTicket, kConTicket };
  static constexpr std::array kCurrencies = {kCoins, kCash, kTicket, kConTicket};

  using Record::Record;
  static std::vector<StoreGoods> ReadAll(const Json& list);
  static StoreGoods Find(const std::vector<StoreGoods>& all, std::string_view id);  // false for none

  std::string GoodsId() const { return Text("GoodsId"); }
  std::string Name() const { return Text("Name"); }
  std::string Content() const { return Text("Content"); }
  int Coins() const { return Whole("Coins"); }  // 0: it is not sold for them
  int Cash() const { return Whole("Cash"); }
  int Ticket() const { return Whole("Ticket"); }
  int ConTicket() const { return Whole("ConTicket"); }
  int Count() const { return Whole("Count"); }  // purchases so far,
  int Add() const { return Whole("Add"); }      // and what each has added to the price
  int TenTimesBatchCost() const { return Whole("TenTimesBatchCost"); }  // 0: only one at a time
  std::string Banner() const { return Text("GatchaBanner"); }

  std::vector<Currency> Currencies() const;  // that it has a price in
  int BasePrice(Currency currency) const;
  std::int64_t Price(Currency currency) const { return BasePrice(currency) + std::int64_t{Add()} * Count(); }
  // The client's estimates, until the next profile and the next list.
  std::int64_t Deduction(Currency currency, bool batch) const;
  void CountPurchase(bool batch) { Write("Count", std::int64_t{Count()} + (batch ? 10 : 1)); }

  static std::int64_t Balance(const UserInfo& player, Currency currency);
  static std::string SpriteOf(Currency currency);  // contract tickets have a texture instead
};
