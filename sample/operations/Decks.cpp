/*
 * Saves the player's decks, sets the default one, fills the deck list for display and locks cards.
 * The handlers share the stored "Groups" that AllDecks returns, so changing a deck record there
 * changes the stored deck. A deck keeps its cards and runes as id strings joined by "_". The full
 * records are looked up for each listing by Pick, and CampCounts then works on the cards Pick has
 * found.
 */
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// The records of the ids in "50001_50002", taken from the player's own.
Json Pick(const Json& owned, const char* idName, const std::string& ids) {
  // Keeps the order of the ids. An id that is not among the owned records is skipped, so a deck
  // naming a card that is gone still lists the rest.
  Json picked = Json::Array();
  for (const std::string& id : Pieces(ids))
    if (const Json record = Find(owned, idName, id)) picked.push(record);
  return picked;
}

// Counts cards by camp: camps 2, 2, 5 and 0 give 2 for "2" and 1 for "5". A camp of 0 or less is
// not counted.
Json CampCounts(const Json& cards) {
  Json counts = Json::Object();
  for (const Json card : cards) {
    const std::string camp = card["GodGraceCamp"].text();
    if (card["GodGraceCamp"].integer() > 0) counts.set(camp, counts[camp].integer() + 1);
  }
  return counts.empty() ? Json("") : counts;
}

Json AllDecks(Game& game) {
  return game.Data("card.php?do=GetCardGroup")["Groups"];
}

// Without a "GroupId" it makes a new one.
void SaveDeck(Call& call) {
  // Cards with a CardId from this number on add nothing to the cost, so a deck made of them alone
  // is refused below as having no card.
  constexpr std::int64_t kFirstContract = 10000;
  std::int64_t cost = 0;
  for (const std::string& id : Pieces(call["Cards"])) {
    const Json card = OwnedCard(call.game, id);
    if (card["CardId"].integer() >= kFirstContract) continue;
    // An evolved card, one whose "Evolution" is not 0, counts with its own "EvoCost".
    cost += TableCard(call.game, card["CardId"].text())[card["Evolution"].integer() ? "EvoCost" : "Cost"]
                .integer();
  }
  // Runes add nothing to the cost. They are only looked up here, and the result is dropped.
  for (const std::string& id : Pieces(call["Runes"])) OwnedRune(call.game, id);
  if (cost == 0) throw Refusal("A deck needs at least one card.");
  if (cost > call.player.Amount("LeaderShip")) throw Refusal("These cards cost more than you can lead.");

  const Fields& fields = call.request.fields;
  Json decks = AllDecks(call.game), deck;
  // The cost checks stand above this point, so a deck refused by them leaves the stored decks as
  // they were.
  if (fields.has("GroupId")) {
    deck = Need(decks, "GroupId", call["GroupId"], "There is no such deck.");
  } else {
    // One above the highest id in use: the first deck gets 301, and after 301 and 305 comes 306.
    std::int64_t last = 300;
    for (const Json other : decks) last = std::max(last, other["GroupId"].integer());
    deck = Json::Object({{"GroupId", std::to_string(last + 1)}, {"Name", ""}});
    // The pushed entry and deck share one record, so the fields set below reach the stored deck
    // too.
    decks.push(deck);
  }
  // Without a "Name" in the request the deck keeps the one it has.
  if (fields.has("Name")) deck.set("Name", call["Name"]);
  deck.set("Type", call["Type"]);
  deck.set("UserCardIds", call["Cards"]);
  deck.set("UserRuneIds", call["Runes"]);
  call.answer.set("data", Json::Object({{"GroupId", deck["GroupId"]}}));
}

const Operations kDecks{
    {"card.php?do=SetCardGroup", SaveDeck},
    {"card.php?do=SetDefalutGroup",
     [](Call& call) {
       // Looked up for the check alone, before the id becomes the default.
       Need(AllDecks(call.game), "GroupId", call["GroupId"], "There is no such deck.");
       call.player.profile().set("DefaultGroupId", call["GroupId"]);
     }},
    {"card.php?do=GetCardGroup",
     [](Call& call) {
       const Json cards = call.game.Data("card.php?do=GetUserCards")["Cards"];
       const Json runes = call.game.Data("rune.php?do=GetUserRunes")["Runes"];
       for (Json deck : call.answer["data"]["Groups"]) {
         deck.set("UserCardInfo", Pick(cards, "UserCardId", deck["UserCardIds"].text()));
         // Reads "UserCardInfo", so it has to follow the line that sets it.
         deck.set("CampNum", CampCounts(deck["UserCardInfo"]));
         deck.set("UserRuneInfo", Pick(runes, "UserRuneId", deck["UserRuneIds"].text()));
       }
     }},
    {"card.php?do=LockCard",
     [](Call& call) {
       for (Json card : call.game.Data("card.php?do=GetUserCards")["Cards"]) {
         if (card["UserCardId"].text() == call["UserCardId"]) card.set("Lock", call["Lock"]);
       }
       // Equipment is filed under the same kind of id; a piece found there gets the same lock,
       // which Melt in the equipment operations respects.
       if (Json piece = call.game.Answer("equip.php?do=UserEquip")["info"][call["UserCardId"]])
         piece.set("Lock", call["Lock"]);
     }},
};

}  // namespace
}  // namespace sample
