// The battle-pass service. What is given to the player as pass coins, pass experience or a grade waits in the
// profile until the pass is next looked at.

#include <algorithm>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// Award types whose amounts wait in the profile under AmountName. Pass turns the first three into
// a grade and the others into experience and coins.
enum { kFirstGrade = 90, kTopGrade = 91, kUpgrade = 92, kExperience = 2001, kCoins = 2002 };
constexpr int kLevels = 30;
// Indexed by track: 0 is the free row of awards, 1 the row that needs a grade.
constexpr const char* kClaimed[] = {"rec_normal", "rec_advanced"};

// The record comes by value, yet callers expect their own to change, so this relies on copies of a
// Json sharing their content.
void Add(Json record, const char* key, std::int64_t amount) {
  record.set(key, record[key].integer() + amount);
}

bool Holds(const Json& list, std::int64_t number) {
  return std::ranges::any_of(list, [&](const Json& item) { return item.integer() == number; });
}

// Erasing the amount makes it count once: the next Pass finds nothing waiting.
std::int64_t Collect(Game& game, int type) {
  const std::int64_t amount = game.player().Amount(AmountName(type));
  game.player().profile().erase(AmountName(type));
  return amount;
}

// Every tenth level has its own awards, the others alternate between odd and even. Level 7 gives
// Award(1, 3500) on the free track, level 8 gives 20 pass coins.
Json LevelAwards(int level) {
  const Json free = level % 10 == 0 ? Award(10, 4, 2) : level % 2 ? Award(1, 500 * level) : Award(kCoins, 20);
  const Json second = level % 10 == 0 ? Award(4, 12) : level % 2 ? Award(10, 3, 2) : Award(88, 5);
  return Json::Object({{"level", level},
                       {"vip0awards", Json::Array({free})},
                       {"vip1awards", Json::Array({Award(2, 20), second})},
                       {"vip2awards", Json::Array()}});
}

// The pass, brought up to date.
Json Pass(Game& game) {
  const Json pass = game.Data("/bpass/api/bpass/get");
  Json me = pass["roleinfo"], levels = pass["level_award"];
  // Only levels missing from the data are made up, so given entries stay, and later calls find all
  // thirty there.
  while (levels["awardscfg"].size() < kLevels)
    levels["awardscfg"].push(LevelAwards(static_cast<int>(levels["awardscfg"].size()) + 1));

  // The sum makes both calls run. With a short-circuiting "or" the second amount could stay behind
  // and count later.
  const bool top = Collect(game, kTopGrade) + Collect(game, kUpgrade) > 0;
  // Collect stands left of the "or" for the same reason: it must empty its amount even when top is
  // already true.
  if (Collect(game, kFirstGrade) > 0 || top) {
    // Only the step from no grade counts as a purchase; going from grade 1 to 2 does not count
    // again.
    if (me["vip"].integer() == 0) Add(pass["global_award"], "vip_purchased", 1);
    me.set("vip", top ? 2 : 1);
    // Has to come before coins and experience are collected below, so that any among these awards
    // enter in the same run.
    if (top) Give(game, pass["up_award"]["award_vip2"]);
    for (Json task : pass["quests"]["vip_check"]) {
      task.set("progress", task["value"]);
      task.set("finished", true);
    }
  }
  Add(me, "bpcoins", Collect(game, kCoins));
  // New experience joins the rest from the last level. If a level takes 1000, a rest of 900 and a
  // gain of 300 bring one level and leave 200.
  const std::int64_t gained = Collect(game, kExperience), exp = me["exp"].integer() + gained;
  const std::int64_t perLevel = pass["confinfo"]["level_exp"].integer();
  Add(me, "exp_cum", gained);
  Add(me, "level", exp / perLevel);
  me.set("exp", exp % perLevel);

  for (int track : {0, 1}) {
    int waiting = 0;
    // Counts unclaimed levels from 30 up, where the last entry of the table repeats. At level 32
    // with only 30 claimed, two are waiting.
    for (std::int64_t level = kLevels; level <= me["level"].integer(); ++level)
      waiting += !Holds(levels[kClaimed[track]], level);
    levels["max_info"].set(track == 0 ? "rec_num" : "rec_advancenum", waiting);
  }
  return pass;
}

// Claims one level on one track, or everything open when level_all is "true". The second track is
// visited only with a grade.
void ClaimLevels(Call& call) {
  const Json pass = Pass(call.game), levels = pass["level_award"];
  Json awards = Json::Array();
  for (std::int64_t level = 1; level <= pass["roleinfo"]["level"].integer(); ++level) {
    for (int track = 0; track <= (pass["roleinfo"]["vip"].integer() > 0 ? 1 : 0); ++track) {
      const bool asked =
          call["level_id"] == std::to_string(level) && call["level_type"] == std::to_string(track);
      if ((!asked && call["level_all"] != "true") || Holds(levels[kClaimed[track]], level)) continue;
      levels[kClaimed[track]].push(level);
      // Levels past the table use its last entry: level 34 reads index 29.
      const Json entry = levels["awardscfg"][std::min<std::int64_t>(level, kLevels) - 1];
      for (const Json award : entry[track == 0 ? "vip0awards" : "vip1awards"]) awards.push(award);
    }
  }
  if (awards.empty()) throw Refusal("There is nothing to claim.");
  Give(call.game, awards);
  // Pass runs again so that coins or experience just given are already in the roleinfo of the
  // answer.
  call.answer.set(
      "data",
      Json::Object({{"roleinfo", Pass(call.game)["roleinfo"]}, {"level_award", levels}, {"awards", awards}}));
}

void ClaimStage(Call& call) {
  const Json pass = Pass(call.game), bonus = pass["global_award"];
  const std::int64_t index = Json(call["global_id"]).integer();
  const Json stage = bonus["award_stages"][index];
  // The index must name a stage not yet received, enough grades must have been purchased, and the
  // player's level must reach the limit.
  if (!stage || Holds(bonus["award_received"], index) ||
      stage["upg_cum"].integer() > bonus["vip_purchased"].integer() ||
      pass["roleinfo"]["level"].integer() < bonus["bpass_level_limit"].integer())
    throw Refusal("This cannot be claimed.");
  bonus["award_received"].push(index);
  Give(call.game, stage["awards"]);
  call.answer.set("data", Json::Object({{"global_award", bonus}}));
}

void ClaimTask(Call& call) {
  Json task;
  for (auto [name, list] : Pass(call.game)["quests"].members()) {
    // The quests are split into several lists; the first match is kept and the remaining lists are
    // passed over.
    if (!task) task = Find(list, "quest_id", call["quest_id"]);
  }
  if (!task["finished"].flag() || task["rewared"].flag()) throw Refusal("This cannot be claimed.");
  task.set("rewared", true);
  Give(call.game, task["award"]);
  // The task's experience goes the way of any award, so it is the following Pass that turns it
  // into levels.
  Give(call.game, Award(kExperience, task["exp"].integer()));
  const Json pass = Pass(call.game);
  call.answer.set("data", Json::Object({{"awards", task["award"]},
                                        {"roleinfo", pass["roleinfo"]},
                                        {"max_info", pass["level_award"]["max_info"]}}));
}

void BuyLevels(Call& call) {
  const Json pass = Pass(call.game);
  const std::int64_t levels = Json(call["level_purchase"]).integer();
  // Checked before the price is worked out, since a negative count would give a negative price.
  if (levels < 1) throw Complaint("a purchase of no levels");
  const std::int64_t price = levels * pass["confinfo"]["level_consume"].integer();
  call.player.Pay("InoriStone", price);
  // Raises the level directly and leaves the experience as it is. The Pass below then recounts the
  // waiting levels.
  Add(pass["roleinfo"], "level", levels);
  call.answer.set("data", Json::Object({{"level_add", levels},
                                        {"stone_consume", price},
                                        {"max_info", Pass(call.game)["level_award"]["max_info"]}}));
}

void BuyProduct(Call& call) {
  const Json pass = Pass(call.game), me = pass["roleinfo"];
  Json product = Need(pass["stores"], "product_id", call["product_id"]);
  const std::int64_t amount = Json(call["product_num"]).integer(),
                     discount = product["price_discount"].integer();
  // A discount of zero means there is none, and the raw price applies.
  const std::int64_t price = amount * (discount ? discount : product["price_raw"].integer());
  if (amount < 1) throw Complaint("a purchase of nothing");
  // Progress counts the pieces already bought: with a quantity of 5 and a progress of 3, two more
  // are allowed but three are refused.
  if (price > me["bpcoins"].integer() || me["level"].integer() < product["unlock_level"].integer() ||
      product["progress"].integer() + amount > product["quantity"].integer())
    throw Refusal("This cannot be bought.");
  Add(me, "bpcoins", -price);
  Add(product, "progress", amount);
  product.set("newquantity", false);
  Json awards = Json::Array();
  for (std::int64_t i = 0; i < amount; ++i) awards.push(Give(call.game, product["award"]));
  call.answer.set("data", Json::Object({{"roleinfo", Pass(call.game)["roleinfo"]},
                                        {"store", pass["stores"]},
                                        {"awards", awards}}));
}

const Operations kBattlePass{
    {"/bpass/api/bpass/get",
     [](Call& call) {
       call.acts = false;
       Pass(call.game);
     }},
    {"/bpass/api/levelaward/claim", ClaimLevels},
    {"/bpass/api/globalaward/claim", ClaimStage},
    {"/bpass/api/quest/claim", ClaimTask},
    {"/bpass/api/bpass/levelpurchase", BuyLevels},
    {"/bpass/api/store/buy", BuyProduct},
    {"httpService.do?do=getGiftByGame",  // the list travels as a text
     [](Call& call) { call.answer.set("returnObjs", Json::Array({call.answer["returnObjs"].dump()})); }},
};

}  // namespace
}  // namespace sample
