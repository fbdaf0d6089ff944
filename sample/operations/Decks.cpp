#include "sample/Operations.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// The records of the ids in "50001_50002", taken from the player's own.
Json Pick(const Json& owned, const char* idName, const std::string& ids) {
  Json picked = Json::Array();
  for (const std::string& id : Pieces(ids))
    if (const Json record = Find(owned, idName, id)) picked.push(record);
  return picked;
}

const Operations kDecks{
    {"card.php?do=GetCardGroup",
     [](Call& call) {
       const Json cards = call.game.Data("card.php?do=GetUserCards")["Cards"];
       const Json runes = call.game.Data("rune.php?do=GetUserRunes")["Runes"];
       for (Json deck : call.answer["data"]["Groups"]) {
         deck.set("UserCardInfo", Pick(cards, "UserCardId", deck["UserCardIds"].text()));
         deck.set("UserRuneInfo", Pick(runes, "UserRuneId", deck["UserRuneIds"].text()));
       }
     }},
    {"card.php?do=LockCard",
     [](Call& call) {
       for (Json card : call.game.Data("card.php?do=GetUserCards")["Cards"]) {
         if (card["UserCardId"].text() == call["UserCardId"]) card.set("Lock", call["Lock"]);
       }
     }},
};

}  // namespace
}  // namespace sample
