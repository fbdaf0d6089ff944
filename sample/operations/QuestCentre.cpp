// Quest seasons and their shops. The two lists hold all of it; what follows from them is worked out when
// asked.

#include <algorithm>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

constexpr int kSpendStones = 2;  // a quest's type

// The balance at the last look. Spending is not reported here; Seasons finds it by comparing this
// with the present balance.
struct QuestCentrePurse {
  std::int64_t stones = 0;  // when last looked at
  auto kept() { return std::tie(stones); }
};

// The record refers to the stored data, so the change lasts. A negative amount takes away, which
// is how Exchange collects its price.
void Add(Json record, std::string_view key, std::int64_t amount) {
  record.set(key, record[key].integer() + amount);
}

// Brings the quests and stages in the stored list up to date and returns that list. The other
// functions reach seasons through here, so they see fresh counts, and calling it again right after
// a claim is how the answer shows the result.
Json Seasons(Game& game) {
  std::int64_t& seen = game.State<QuestCentrePurse>().stones;
  const std::int64_t stones = game.player().Amount("InoriStone");
  // Stores the new balance and takes the old one in a single step, so the same spending is not
  // counted twice. From 100 to 70 gives 30; a balance that rose gives 0.
  const std::int64_t spent = std::max<std::int64_t>(std::exchange(seen, stones) - stones, 0);

  const Json seasons = game.Data("/qcenter/api/season/list");
  for (Json season : seasons) {
    std::int64_t quests = 0, stages = 0;
    for (Json quest : season["quests"]) {
      if (quest["type"].integer() == kSpendStones) Add(quest, "progress", spent);
      // Such a quest is not added to: its progress is the number of cards held now, up to the
      // value it asks for.
      if (quest["counts"].text() == "cards")
        quest.set("progress",
                  std::min<std::int64_t>(quest["value"].integer(),
                                         std::ssize(game.Data("card.php?do=GetUserCards")["Cards"])));
      // How many times the quest is done. Progress 70 with a value of 30 and 3 rewards gives 2; a
      // total of 0 still allows one. The value must not be 0, as it divides.
      const std::int64_t done = std::min(quest["progress"].integer() / quest["value"].integer(),
                                         std::max<std::int64_t>(quest["total_reward_times"].integer(), 1));
      quest.set("complete_times", done);
      // Only the times not yet rewarded count as claimable: done 2 and rewarded 1 adds 1.
      quests += done - quest["rewarded_times"].integer();
    }
    for (Json stage : season["stage_rewards"]) {
      // Measured by all experience ever earned, not by what remains, so spending in a shop never
      // closes a stage.
      stage.set("claimable",
                !stage["claimed"].flag() && season["exp_cuml"].integer() >= stage["need_exp"].integer());
      stages += stage["claimable"].flag();
    }
    season.set("claimable_quest_reward_count", quests);
    season.set("claimable_progress_reward_count", stages);
    season.set("has_claimable_reward", quests + stages > 0);
  }
  return seasons;
}

// Returns the stored record itself, so that claims can write into it.
Json Season(Game& game, const std::string& uuid) {
  return Need(Seasons(game), "season_uuid", uuid, "This season is over.");
}

// Completes the shops from their seasons. A credit is the season's remaining experience under
// another name, and it must be filled in before the items, whose prices are compared with it.
Json Shops(Game& game) {
  const Json shops = game.Data("/qcenter/api/shop/list");
  for (Json shop : shops) {
    for (auto [id, credit] : shop["credits"].members()) {
      const Json season = Season(game, credit["season_uuid"].text());
      credit.set("credit_id", id);
      credit.set("exp_icon", season["exp_icon"]);
      credit.set("exp_name", season["exp_name"]);
      credit.set("amount", season["exp_remain"]);
    }
    for (Json item : shop["shop_items"]) {
      // A limit below 1 means no limit; with a limit of 3, the third exchange closes the item.
      // After that, each cost must be covered by its own credit.
      bool open = item["limit"].integer() < 1 || item["exchanged_count"].integer() < item["limit"].integer();
      for (auto [id, cost] : item["credit_costs"].members())
        open = open && shop["credits"][id]["amount"].integer() >= cost.integer();
      item.set("exchangeable", open);
    }
  }
  return shops;
}

Json Shop(Call& call) {
  return Need(Shops(call.game), "shop_uuid", call["shop_uuid"], "This shop has closed.");
}

void AnswerSummaries(Call& call, const Json& details) {
  call.acts = false;
  // The clone protects the stored lists from the erasing. The keys cover both seasons and shops,
  // since both are summarised here.
  const Json summaries = details.clone();
  for (Json summary : summaries) {
    for (const char* key : {"exp_cuml", "exp_remain", "quests", "stage_rewards", "shop_items"})
      summary.erase(key);
  }
  call.answer.set("data", summaries);
}

// Gives the whole award, or the one picked if the offer says "choose_one". An index that picks
// nothing is refused before anything is given.
Json GiveOffer(Call& call, const Json& offer) {
  if (offer["claim_type"].text() != "choose_one") return Give(call.game, offer["award"]);
  const Json chosen = offer["award"][Json(call["award_index"]).integer(-1)];
  if (!chosen) throw Refusal("Choose one of the rewards.");
  return Give(call.game, Json::Array({chosen}));
}

void AnswerAwards(Call& call, const Json& awards, const Json& detail) {
  call.answer.set("data", Json::Object({{"awards", awards}, {"detail", detail}}));
}

void ClaimQuest(Call& call) {
  const Json season = Season(call.game, call["season_uuid"]);
  const Json quest = Need(season["quests"], "quest_id", call["quest_id"]);
  // complete_times has just been worked out by Season. Each claim rewards one completion, so a
  // quest done twice takes two claims.
  if (quest["rewarded_times"].integer() >= quest["complete_times"].integer())
    throw Refusal("There is nothing to claim.");
  Add(quest, "rewarded_times", 1);
  // Experience goes to both sums: one opens stages, the other pays in the shops.
  for (const char* key : {"exp_cuml", "exp_remain"}) Add(season, key, quest["exp"].integer());
  const Json awards = Give(call.game, quest["award"]);
  AnswerAwards(call, awards, Season(call.game, call["season_uuid"]));
}

void ClaimStage(Call& call) {
  Json stage = Need(Season(call.game, call["season_uuid"])["stage_rewards"], "need_exp", call["need_exp"]);
  if (!stage["claimable"].flag()) throw Refusal("There is nothing to claim.");
  // The award comes before the mark, so that a refused choice leaves the stage open for another
  // try.
  const Json awards = GiveOffer(call, stage);
  stage.set("claimed", true);
  AnswerAwards(call, awards, Season(call.game, call["season_uuid"]));
}

void Exchange(Call& call) {
  const Json shop = Shop(call), item = Need(shop["shop_items"], "item_id", call["item_id"]);
  if (!item["exchangeable"].flag()) throw Refusal("You cannot have this now.");
  // As with stages, a refused choice throws here, before the price is taken.
  const Json awards = GiveOffer(call, item);
  // Each credit leads to its season, where the price is taken from the remaining experience alone.
  for (auto [id, cost] : item["credit_costs"].members())
    Add(Season(call.game, shop["credits"][id]["season_uuid"].text()), "exp_remain", -cost.integer());
  Add(item, "exchanged_count", 1);
  AnswerAwards(call, awards, Shop(call));
}

const Operations kQuestCentre{
    {"/qcenter/api/season/list", [](Call& call) { AnswerSummaries(call, Seasons(call.game)); }},
    {"/qcenter/api/season/detail",
     [](Call& call) {
       call.acts = false;
       call.answer.set("data", Season(call.game, call["season_uuid"]));
     }},
    {"/qcenter/api/season/quest/claim", ClaimQuest},
    {"/qcenter/api/season/stage/claim", ClaimStage},
    {"/qcenter/api/shop/list", [](Call& call) { AnswerSummaries(call, Shops(call.game)); }},
    {"/qcenter/api/shop/detail",
     [](Call& call) {
       call.acts = false;
       call.answer.set("data", Shop(call));
     }},
    {"/qcenter/api/shop/exchange", Exchange},
};

}  // namespace
}  // namespace sample
