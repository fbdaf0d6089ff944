#include <algorithm>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// Cards

// The chips that stand in for this card's own.
std::string UniversalFor(const Json& card) {
  if (card["Race"].text() == "5") return "6004";
  const std::int64_t star = card["Color"].integer();
  return star < 3 ? "" : std::to_string(5998 + star);
}

void ListChips(Call& call) {
  Json entries = Json::Array();
  for (const auto& [id, count] : Chips(call.game).members()) {
    if (count.integer() == 0) continue;
    const Json card = TableCard(call.game, id);
    entries.push(Json::Object({{"CardId", id},
                               {"ChipNum", count},
                               {"ChipAmount", card["Fragment"]},
                               {"Coins", card["ComposePrice"].text()},
                               {"Star", card["Color"].text()}}));
  }
  call.answer.set("data", Json::Object({{"CardChips", entries}}));
  call.answer.set("supernum6", Chips(call.game)["6004"].integer());
}

void Compose(Call& call) {
  const std::string id = call["ChipId"];
  const Json card = TableCard(call.game, id), chips = Chips(call.game);
  const std::int64_t needed = card["Fragment"].integer(), least = card["FragmentCanUse"].integer();
  if (needed == 0) throw Refusal("These chips make no card.");
  const std::int64_t own = chips[id].integer(), kept = call["IsSuper"] == "1" ? least : own;
  const std::int64_t universal =
      std::clamp<std::int64_t>(needed - kept, 0, chips[UniversalFor(card)].integer());
  if (own < std::max(least, needed - universal)) throw Refusal("You lack chips.");
  call.player.Pay("Coins", card["ComposePrice"].integer());
  TakeChips(call.game, id, needed - universal);
  if (universal > 0) TakeChips(call.game, UniversalFor(card), universal);
  GiveCard(call.game, id);
}

void Decompose(Call& call) {
  constexpr const char* kDust = "6";
  const Json told = call.game.Answer("cardchip.php?do=GetDecInfo");
  Json info = told["info"], yields = Json::Object();
  const std::vector<std::string> ids = Pieces(call["UserCardIds"]);
  if (std::ssize(ids) > info["DayDec"].integer()) throw Refusal("That is too many for today.");
  for (const std::string& id : ids) {
    const Json card = OwnedCard(call.game, id);
    RefuseLocked(card);
    if (TableCard(call.game, card["CardId"].text())["Color"].integer() < 4)
      throw Refusal("That card is too weak to be decomposed.");
  }
  std::int64_t dust = 0;
  for (const std::string& id : ids) {
    const Json card = TableCard(call.game, TakeCard(call.game, id)["CardId"].text());
    const auto yield = [&](const Json& chip, std::int64_t count) {
      GiveChips(call.game, chip.text(), count);
      return Json::Object({{"CardId", card["CardId"]}, {"ChipId", chip.integer()}, {"ChipNum", count}});
    };
    yields.set(id, Json::Array({yield(card["CardId"], card["DecomposeGet"].integer()),
                                yield(UniversalFor(card), 2)}));
    dust += 5 * card["Color"].integer();
    info.set("DayDec", info["DayDec"].integer() - 1);
    info.set("decNum", info["decNum"].integer() + 1);
    Give(call.game, told["award"][info["decNum"].text()]);
  }
  GiveItem(call.game, kDust, dust);
  call.answer.set("info", Json::Object({{"num", dust}, {"data", yields}}));
}

void Sell(Call& call) {
  const std::vector<std::string> cards = Pieces(call["Cards"]), runes = Pieces(call["Runes"]);
  std::int64_t price = 0;
  for (const std::string& id : cards) {
    const Json card = OwnedCard(call.game, id);
    RefuseLocked(card);
    price += TableCard(call.game, card["CardId"].text())["Price"].integer();
  }
  for (const std::string& id : runes)
    price += TableRune(call.game, OwnedRune(call.game, id)["RuneId"].text())["Price"].integer();
  for (const std::string& id : cards) TakeCard(call.game, id);
  for (const std::string& id : runes) TakeRune(call.game, id);
  call.player.Gain("Coins", price);
  Did(call.game, "SellCard", std::ssize(cards));
}

// Runes

enum ItemType { kFragment = 1, kRune, kJunk };
struct Temple {
  std::int64_t sittings = 0;
  auto kept() { return std::tie(sittings); }
};

Json Slots(Game& game) {
  return game.Data("meditation.php?do=Info");
}

void AddFragments(Game& game, std::int64_t star, std::int64_t count) {
  Json held = game.Data("meditation.php?do=ExchangeList");
  const std::string name = "Fragment_" + std::to_string(star);
  if (held[name].integer() + count < 0) throw Refusal("You lack fragments.");
  held.set(name, held[name].integer() + count);
}

// Junk, a fragment and a rune take turns. A higher master gives better ones; he mostly comes after a sitting
// with the one below him, and stays for one.
void Meditate(Call& call) {
  constexpr int kRuneOfMaster[] = {5, 10, 7, 15};
  Json slots = Slots(call.game);
  const std::int64_t master = Json(call["NpcId"]).integer();
  if (master != 1 && master != slots["NpcList"][1].integer(1)) throw Refusal("That master is not there.");
  if (slots["AwardList"].size() >= 10) throw Refusal("All slots are full.");
  call.player.Pay("Coins", 500 * master);
  Did(call.game, "Meditation");

  const std::int64_t turn = call.game.State<Temple>().sittings++;
  const int type = std::array{kJunk, kFragment, kRune, kJunk}[static_cast<std::size_t>(turn % 4)];
  const std::int64_t value = type == kJunk       ? 1 + turn % 5
                             : type == kFragment ? std::max<std::int64_t>(3, master + 1)
                                                 : kRuneOfMaster[master - 1];
  const Json item = Json::Object({{"Type", type}, {"Value", value}, {"Num", 1}});
  slots["AwardList"].push(item);
  slots.set("NpcList", master < 4 && turn % 7 != 5 ? Json::Array({1, master + 1}) : Json::Array({1}));
  call.answer.set("data", Json::Object({{"AwardItem", item},
                                        {"Coins", call.player.Amount("Coins")},
                                        {"NpcList", slots["NpcList"]}}));
}

void Deal(Call& call) {
  Json sells = Json::Array(), rewards = Json::Array();
  for (const Json item : Slots(call.game)["AwardList"]) {
    const std::int64_t type = item["Type"].integer();
    (type == kJunk ? sells : rewards).push(item);
    if (type == kJunk) call.player.Gain("Coins", 400);
    if (type == kFragment) AddFragments(call.game, item["Value"].integer(), 1);
    if (type == kRune) GiveRune(call.game, item["Value"].text());
  }
  Slots(call.game).set("AwardList", Json::Array());
  call.answer.set(
      "data", Json::Object({{"Coins", call.player.Amount("Coins")}, {"Sells", sells}, {"Rewards", rewards}}));
}

void ExchangeFragments(Call& call) {
  const std::string id = call["RuneId"];
  if (id == "99999" || id == "99998") {
    const std::int64_t given = id == "99999" ? 5 : 4;
    AddFragments(call.game, given - 1, given == 5 ? -10 : -20);
    return AddFragments(call.game, given, 1);
  }
  const Json rune = TableRune(call.game, id);
  AddFragments(call.game, rune["Color"].integer(), -rune["Fragment"].integer());
  GiveRune(call.game, id);
}

const Operations kExchange{
    {"cardchip.php?do=GetCardChip", ListChips},
    {"cardchip.php?do=CompositeChip", Compose},
    {"cardchip.php?do=DecCards", Decompose},
    {"card.php?do=SaleCardRunes", Sell},
    {"meditation.php?do=Info",
     [](Call& call) { call.answer["data"].set("Coins", call.player.Amount("Coins")); }},
    {"meditation.php?do=Npc", Meditate},
    {"meditation.php?do=Deal", Deal},
    {"meditation.php?do=Exchange", ExchangeFragments},
};

}  // namespace
}  // namespace sample
