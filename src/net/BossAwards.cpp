/*
 * Turns the server's JSON into one chat text: an opening phrase, then a line for each entry of
 * RankAwards and, after those, of LastAwards. The two lists differ only in the phrase that frames
 * an entry.
 */
#include "net/BossAwards.h"

#include <stdexcept>

#include "net/ChatMarkup.h"
#include "net/Seams.h"
#include "platform/system/Log.h"
#include "platform/values/Json.h"

namespace {

enum Kind { Coins = 1, Cash = 2, Ticket = 3, Card = 4, Rune = 5, Cards = 7 };

// Throws when there is no name, so that the guard in BossAwards ends the text before this entry.
std::string NameOf(const std::string& id, std::optional<std::string> (*find)(const std::string& id)) {
  if (auto name = find(id)) return *name;
  throw std::out_of_range("no such card or rune: " + id);
}

std::string Award(const Json& entry) {
  const std::string value = entry["AwardValue"].text();
  std::string award = seams::FillByKey("Award_" + entry["AwardType"].text());
  // A type not listed here keeps its bare phrase: type 9 gives what stands under "Award_9",
  // without value or link.
  switch (entry["AwardType"].integer()) {
    case Coins:
    case Cash:
    case Ticket:
      return award + " x" + value;
    case Card:
      return award + ChatMarkup::Link("card_" + value, "[" + NameOf(value, seams::CardName) + "]");
    case Rune:
      return award + ChatMarkup::Link("rune_" + value, "[" + NameOf(value, seams::RuneName) + "]");
    case Cards:
      return award + NameOf(value, seams::CardName) + " x" + entry["AwardAmount"].text();
    default:
      return award;
  }
}

}  // namespace

std::string BossAwards(std::string_view content) {
  std::string text = seams::FillByKey("bossAwardBegin");
  // The text lives outside the guard, and a line is added only once it is complete, so a failure
  // keeps the lines before it whole.
  Log::Guard("boss awards", [&] {
    const Json awards = Json::Parse(content);
    for (auto [list, line] :
         {std::pair("RankAwards", "bossAwardLine"), std::pair("LastAwards", "bossAwardEnd")}) {
      for (Json entry : awards[list]) {
        const std::string player = ChatMarkup::Link("user_" + entry["Uid"].text(), entry["NickName"].text());
        text += "\n" + seams::FillByKey(line, {player, Award(entry), entry["Honor"].text()});
      }
    }
  });
  return text;
}
