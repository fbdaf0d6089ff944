// The developers' battle service: two players that were entered by hand.
#include <fmt/format.h>

#include "sample/battle/Battles.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

constexpr int kLevelOfStandIn = 40;

// Ids are typed by hand here: one that the tables lack is nobody's breach of the protocol.
void CheckKnown(Game& game, const char* table, const char* list, const char* id, const Json& record) {
  Need(game.Data(table)[list], id, record[id].text(),
       fmt::format("There is no {} {}.", id, record[id].text()));
}

// A side whose form was switched off gets a deck of the service's choice.
Json DeckFrom(Game& game, const Json& player) {
  if (!player.isObject()) throw Complaint("a side that is no object");
  Json deck = Rival(game, player["NickName"].text(), kLevelOfStandIn);
  for (const char* name : {"Uid", "Level", "Avatar", "Sex"}) deck.set(name, player[name].text());
  if (!player["Cards"]) return deck;

  if (player["HP"].integer() < 1) throw Refusal("A hero needs hit points.");
  deck.set("HP", player["HP"]);
  deck.set("no_shuffle", player["no_shuffle"].flag());
  if (player["HeroSpells"]) deck.set("hero_spells", player["HeroSpells"]);
  deck["Cards"].clear();
  for (const char* list : {"Cards", "Contracts"}) {
    for (const Json card : player[list]) {
      CheckKnown(game, "card.php?do=GetAllCard", "Cards", "CardId", card);
      deck["Cards"].push(BattleCard(game, card));
    }
  }
  deck["Runes"].clear();
  for (const Json rune : player["Runes"]) {
    CheckKnown(game, "rune.php?do=GetAllRune", "Runes", "RuneId", rune);
    deck["Runes"].push(rune);
  }
  return deck;
}

const Operations kBattleService{
    {"/battle",
     [](Call& call) {
       const Json attacker = Json::TryParse(call["atk"]);
       Fight(call, {.attacker = DeckFrom(call.game, attacker),
                    .defender = DeckFrom(call.game, Json::TryParse(call["def"])),
                    .manual = !attacker["Auto"].flag()});
       if (const std::int64_t season = Json(call["season"]).integer())
         call.answer["data"].set("season", season);
     }},
    {"/continue",
     [](Call& call) {
       std::vector<std::string> picks;
       for (const Json pick : Json::TryParse(call["PlayCards"]))
         if (!pick.text().empty()) picks.push_back(pick.text());
       PlayTurn(call, call["BattleId"], picks, !Json(call["Auto"]).flag());
     }},
};

}  // namespace
}  // namespace sample
