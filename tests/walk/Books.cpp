/*
 * Compares what the player's data holds with what the server tells when asked afresh. The public
 * Compare goes through profile, cards, runes and decks, and the private overloads narrow each down
 * to single values. A mismatch becomes a line in differences and the work goes on, so one run
 * collects them all.
 */
#include "walk/Books.h"

#include <fmt/format.h>

#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserRunes.h"

namespace {

constexpr int kFirstEquipment = 20000;  // cards that the hero wears, which are no cards of the player's

class Books {
 public:
  explicit Books(sample::Server& server) : server_(server) {}

  void Compare() {
    const Json profile = Ask("user.php?do=GetUserinfo", {{"hallOpen", "true"}});
    for (const char* currency : {"Coins", "Cash", "InoriStone", "Ticket", "DragonGlass", "ContractTicket",
                                 "ConCertificate", "DefaultGroupId"})
      Compare("the profile", currency, UserData::Info()->OriginalData(), profile);

    const UserCards& cards = *UserData::Cards();
    int count = 0;
    for (const Json card : Ask("card.php?do=GetUserCards")["Cards"]) {
      if (card["CardId"].integer() >= kFirstEquipment) continue;
      // Counts the cards that remain after the equipment is skipped, since UserCardsNum is
      // expected to leave it out too.
      ++count;
      Compare("card", "UserCardId", card, [&](auto& id) { return cards.GetUserCardInfo(id); });
    }
    Compare("the number of cards", cards.UserCardsNum(), count);

    const UserRunes& runes = *UserData::Runes();
    const Json allRunes = Ask("rune.php?do=GetUserRunes")["Runes"];
    for (const Json rune : allRunes)
      Compare("rune", "UserRuneId", rune, [&](auto& id) { return runes.GetUserRuneInfo(id); });
    Compare("the number of runes", runes.UserRunesNum(), static_cast<int>(allRunes.size()));

    const UserCardGroups& decks = *UserData::CardGroup();
    const Json allDecks = Ask("card.php?do=GetCardGroup")["Groups"];
    for (const Json deck : allDecks) {
      const auto known = decks.GetUserCardGroup(deck["GroupId"].text());
      const std::string name = "deck " + deck["GroupId"].text();
      // Without the deck there is nothing to compare its lists with, so one line stands for the
      // whole of it.
      if (!known) {
        differences.push_back(name + " is unknown");
        continue;
      }
      for (const char* list : {"UserCardIds", "UserRuneIds"})
        Compare(name, list, known->OriginalData(), deck);
      for (const Json card : deck["UserCardInfo"])
        Compare(name + ", card", "UserCardId", card, [&](auto& id) { return known->GetUserCardInfo(id); });
      for (const Json rune : deck["UserRuneInfo"])
        Compare(name + ", rune", "UserRuneId", rune, [&](auto& id) { return known->GetUserRuneInfo(id); });
    }
    // The loops go through what the server tells. An entry that only the player's data has shows
    // up in these counts alone.
    Compare("the number of decks", decks.TotalGroupNums(), static_cast<int>(allDecks.size()));
  }

  std::vector<std::string> differences;

 private:
  Json Ask(const std::string& operation, sample::Fields fields = {}) {
    return server_.Tell({operation, std::move(fields)})["data"];
  }

  // Both values must be comparable with each other and printable by fmt. Holding 11 cards where 12
  // are told gives "the number of cards: 11 instead of 12".
  void Compare(const std::string& what, const auto& held, const auto& told) {
    if (held != told) differences.push_back(fmt::format("{}: {} instead of {}", what, held, told));
  }
  // Compares one member of two records by its text. It is no template, so it is preferred to the
  // overload below when the last argument is a Json.
  void Compare(const std::string& what, std::string_view key, const Json& held, const Json& told) {
    Compare(fmt::format("{}, {}", what, key), held[key].text(), told[key].text());
  }
  // Looks the record up by its id through find and compares the members that the server tells.
  // Members that only the held record has go unnoticed, and an unknown id gives one line instead
  // of one for each member.
  void Compare(const std::string& what, std::string_view idName, const Json& told, const auto& find) {
    const std::string id = told[idName].text(), name = fmt::format("{} {}", what, id);
    const Record held = find(id);
    if (!held) return differences.push_back(name + " is unknown");
    for (const auto& [key, value] : told.members()) Compare(name, key, held.OriginalData(), told);
  }

  // Not owned; the server has to outlive this object.
  sample::Server& server_;
};

}  // namespace

// The result is empty when both sides agree.
std::vector<std::string> DifferencesOfBooks(sample::Server& server) {
  Books books(server);
  books.Compare();
  return books.differences;
}
