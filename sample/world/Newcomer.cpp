#include "sample/world/Newcomer.h"

#include <fmt/format.h>

#include "platform/values/Text.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// The story's tables are made for the seasoned player. A newcomer meets rivals with as few cards as he has,
// wins their leader, and gains a level or two with each stage. From the second map on his rivals gain less.
void Ease(const Json& stage) {
  constexpr std::int64_t kExpARivalsLevel = 80;
  std::size_t stars = 0;
  for (Json level : stage["Levels"]) {
    const std::int64_t strength = level["HeroLevel"].integer(), eased = std::min(strength, 5 + strength / 5);
    std::vector<std::string> cards = Pieces(level["CardList"].text());
    cards.resize(std::min(cards.size(), 2 + static_cast<std::size_t>(eased) / 11 + stars));
    level.set("HeroLevel", eased);
    level.set("CardList", Text::Join(cards, "_"));
    level.set("BonusWin", fmt::format("Coins_{},Exp_{}", strength * 50, strength * kExpARivalsLevel));
    if (stars++ == 0) level.set("FirstBonusWin", "Card_" + cards.front());
  }
}

// Changes members that lie deeper, too: "*" stands for all of a list or an object, and "2" for an item.
void Change(Json record, const Json& changes) {
  for (const auto& [name, value] : changes.members()) {
    const std::int64_t index = Json(name).integer();
    const Json before = record.isArray() ? record[index] : record[name];
    if (name == "*") {
      for (const Json each : record) Change(each, value);
    } else if (before && !value.empty() && value.isObject()) {
      Change(before, value);
    } else if (record.isArray()) {
      record.set(index, value.clone());
    } else {
      record.set(name, value.clone());
    }
  }
}

}  // namespace

void MakeNewcomer(Game& game) {
  const Json newcomer = game.Answer("newcomer");
  game.Data("ledger").set("newcomer", true);
  for (const auto& [name, value] : newcomer["profile"].members()) game.player().profile().set(name, value);
  for (const auto& [operation, changes] : newcomer["lacks"].members())
    Change(game.Answer(operation), changes);
  game.Data("legion.php?do=GetLegions").set("MyInfo", Json::Object());
  game.Data("ledger").set("chips", Json::Object());
  for (Json map : game.Data("mapstagehard.php?do=GetMapHardState")) map.set("Pass", "0");
  game.Data("noviceTasks.php?do=UserTaskByStage").set("RegisterDays", "1");

  std::vector<std::string> cards;
  for (const Json id : newcomer["cards"]) cards.push_back(GiveCard(game, id.text())["UserCardId"].text());
  Json decks = game.Data("card.php?do=GetCardGroup"), deck = decks["Groups"][0];
  deck.set("UserCardIds", Text::Join(cards, "_"));
  deck.set("UserRuneIds", "");
  decks.set("Groups", Json::Array({deck}));

  // One of the guides hands out cards of this id.
  Json food = TableCard(game, "8001").clone();
  food.set("CardId", "62");
  game.Data("card.php?do=GetAllCard")["Cards"].push(food);

  for (const Json map : game.Data("mapstage.php?do=GetMapStageALL"))
    for (Json stage : map["MapStageDetails"]) {
      const std::string id = stage["MapStageDetailId"].text();
      for (const auto& [when, lines] : newcomer["talks"][id].members()) stage.set(when, lines);
      const Json untouched = stage["Levels"][0].clone();
      Ease(stage);
      // The guides lead through these, and hand out the cards themselves.
      if (const Json rival = newcomer["firstRivals"][id]) {
        for (const char* name : {"BonusWin", "FirstBonusWin"}) stage["Levels"][0].set(name, untouched[name]);
        stage["Levels"][0].set("CardList", rival);
      }
    }
}

}  // namespace sample
