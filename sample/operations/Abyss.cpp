// The crystal abyss. The season is the answer of "getAbyss"; the first visit finds the last one unsettled.

#include <algorithm>

#include "sample/Now.h"
#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Countdown.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// The first three kinds of award appear in what the client is told; Buy also compares kEnergy with
// a product's AwardType to tell energy from other goods.
constexpr int kItem = 10, kStones = 88, kCrystals = 1001, kEnergy = 1002;
constexpr std::int64_t kRestore = 600;  // seconds for each energy
constexpr const char* kOffer = "player_buff_options_with_state";

struct AbyssRest {
  std::int64_t since = 0;
  auto kept() { return std::tie(since); }
};

// With the energy that has come back.
Json Season(Game& game) {
  Json season = game.Data("/abyss/api/getAbyss")["abyss"];
  std::int64_t& since = game.State<AbyssRest>().since;
  // BuyEnergy and Buy can lift the energy above its limit, so the lack is held at zero: 130 of 120
  // gives 0, not -10, and nothing is taken away.
  const std::int64_t energy = season["energy"].integer(),
                     lacking = std::max<std::int64_t>(season["energy_limit"].integer() - energy, 0),
                     back = Regained(since, Now(), kRestore, lacking);
  season.set("energy", energy + back);
  // Zero means that nothing more is to come. Otherwise it is the rest of the current step: with
  // since at 1000 and the clock at 1250, 350 seconds remain.
  season.set("next_update_seconds", back < lacking ? since + kRestore - Now() : 0);
  return season;
}
std::int64_t Number(Call& call, std::string_view field) {
  return Json(call[field]).integer();
}
// A Json copy refers to the same record as its source, so this changes the stored season or run
// although the parameter is passed by value. A const Json can be passed for the same reason.
void Add(Json record, std::string_view key, std::int64_t amount) {
  record.set(key, record[key].integer() + amount);
}

// The result is the stored run itself, so what callers set on it lasts into the next call. Once
// EndRun has set layer_instance to null, this refuses.
Json OpenRun(Game& game) {
  if (!Season(game)["layer_instance"]) throw Refusal("You are in no layer.");
  return Season(game)["layer_instance"];
}

// The counter is named by its key in the season: "energy" for EnterLayer, "abcrystal" for Buy. It
// is compared before it is lowered, so a refusal leaves it untouched.
void Spend(Game& game, std::string_view what, std::int64_t amount) {
  if (Season(game)[what].integer() < amount) throw Refusal("You have too little of that.");
  Add(Season(game), what, -amount);
}

// Answers with these members, and the season's counters.
void Tell(Call& call, Json data = Json::Object()) {
  // Callers change the counters first and call this last, so that the answer shows the new values.
  // Texts, lists and the run itself are passed over here; a caller that wants them told puts them
  // into data.
  for (auto [key, value] : Season(call.game).members()) {
    if (value.isNumber()) data.set(key, value);
  }
  call.answer.set("data", data);
}

// The mark set here is what Offer reads to tell a blessing already met from a new one.
void Meet(Game& game, const char* list, const Json& id) {
  for (Json entry : game.Data("/abyss/api/getExperience")[list]) {
    if (entry["id"] == id) entry.set("exist", true);
  }
}

// The three are a window on the list that starts at the fights of this run plus the season's
// redraws. With 2 fights and no redraw it shows entries 2, 3 and 4; after one redraw 3, 4 and 5.
// The remainder wraps it at the end, so the list must not be empty. Callers therefore raise their
// counter before they call.
void Offer(Game& game, Json run) {
  const Json all = game.Data("/abyss/api/getExperience")["ins_buffs"];
  const std::int64_t first = run["number"].integer() + Season(game)["refresh_item_count"].integer() +
                             Season(game)["refresh_stone_count"].integer();
  run.set(kOffer, Json::Array());
  for (std::size_t i = 0; i < 3; ++i) {
    const Json blessing = all[(static_cast<std::size_t>(first) + i) % all.size()];
    run[kOffer].push(Json::Object({{"id", blessing["id"]}, {"state", !blessing["exist"].flag()}}));
  }
}

// The strength grows with layer and stage: level 2, stage 4 gives 2 * 3 + 4 = 10. EnterLayer shows
// the cards and StartBattle fights them with the same arguments, so both must go through here.
Json Enemy(Game& game, const Json& run, const Json& stage) {
  return Rival(game, stage["nickname"].text(),
               static_cast<int>(run["level"].integer() * 3 + stage["stage_id"].integer()));
}

void EnterLayer(Call& call) {
  Json season = Season(call.game);
  const Json layer = season["layer_records"]["records"][call["level"]];
  // One run at a time. State 0 is a closed layer, 1 an open one and 2 a cleared one; EndRun moves
  // a layer from one to the next.
  if (season["layer_instance"] || layer["state"].integer() == 0)
    throw Refusal("You cannot enter this layer.");
  // Paid only after the checks above, so a refused entry costs no energy.
  Spend(call.game, "energy", season["consume_energy"].integer());
  // A won stage sets off its events in AfterBattle: 1 offers blessings, any other number changes
  // the enemy's modifiers. The last of the six stages decides whether the layer is cleared.
  Json run = Json::Parse(R"({"number": 0, "base_abcrystal": 0, "enhance_abcrystal": 0, "rate": 125,
      "modifiers_enemy": [7011], "ins_buff_player": [], "stages": [
      {"nickname": "The Well", "event": [1, 2]}, {"nickname": "Wet Steps"}, {"nickname": "Glass Hall", "event": [2]},
      {"nickname": "Still Pool", "event": [1]}, {"nickname": "Narrows"}, {"nickname": "The Warden"}]})");
  // The level must be set before the loop, since Enemy reads it from the run.
  run.set("level", layer["level"]);
  int id = 0;
  for (Json stage : run["stages"]) {
    // Numbered from 1, and set before Enemy is called, which needs the number for the strength.
    stage.set("stage_id", ++id);
    // A sixth for each of the six stages, rounded down: 100 crystals give 16 a stage, 96 in all.
    stage.set("base_abcrystal", layer["low_abcrystal"].integer() / 6);
    const Json enemy = Enemy(call.game, run, stage);
    stage.set("enemy_cards", enemy["Cards"]);
    stage.set("enemy_runes", enemy["Runes"]);
  }
  season.set("layer_instance", run);
  Tell(call, Json::Object({{"instance", run}}));
}

// In percent: what the resource cards of the player's deck add to a stage's crystals.
std::int64_t DestinedRate(Game& game) {
  const Json destined = Season(game)["destiny_card_config"], deck = PlayersDeck(game)["Cards"];
  std::int64_t rate = 0;
  // The rate is added once for each listed card that is in the deck: two of them at a rate of 10
  // give 20 percent.
  for (Json id : destined["resource_cards"]) {
    if (Find(deck, "CardId", id.text())) rate += destined["resource_rate"].integer();
  }
  return rate;
}

// Closes the run, pays its crystals and tells the summary. AfterBattle calls it when the layer is
// cleared or the fights are used up, closeInstance when the player gives up.
Json EndRun(Game& game, bool cleared) {
  Json season = Season(game), records = Json::Object();
  const Json run = OpenRun(game), layers = season["layer_records"]["records"];
  // A cleared layer earns 50 more; a failed one loses half of the base, so 96 becomes 48. The
  // enhanced part is kept either way.
  const std::int64_t base = run["base_abcrystal"].integer(), change = cleared ? 50 : -base / 2;
  // The week's limit caps the sum: 96 + 20 + 50 = 166, but with 900 of 1000 already earned this
  // week only 100 are paid.
  const std::int64_t crystals =
      std::min(base + run["enhance_abcrystal"].integer() + change,
               season["abcrystal_week_limit"].integer() - season["abcrystal_week"].integer());
  Add(season, "abcrystal", crystals);
  Add(season, "abcrystal_week", crystals);
  Json layer = layers[run["level"].text()], next = layers[std::to_string(run["level"].integer() + 1)];
  // A first clearing always counts as a record; later ones must take fewer fights than the best so
  // far.
  const bool record =
      cleared && (layer["state"].integer() == 1 || run["number"].integer() < layer["best_record"].integer());
  bool goods = false;
  if (record) {
    layer.set("best_record", run["number"]);
    layer.set("state", 2);
    records.set(layer["level"].text(), layer);
    // After the last layer there is no next one. A next layer that is already open or cleared
    // keeps its state.
    if (next && next["state"].integer() == 0) {
      next.set("state", 1);
      records.set(next["level"].text(), next);
    }
    // Goods in state 2 wait for a layer to be cleared. State 0 is the one that Buy accepts.
    for (Json product : game.Data("/abyss/api/getCargo")["list"][0]["config"]["products"]) {
      if (product["state"].integer() != 2 || product["unlock_level"] != run["level"]) continue;
      product.set("state", 0);
      goods = true;
    }
  }
  // From here on OpenRun refuses, so the summary below reads the run fetched at the start.
  season.set("layer_instance", nullptr);
  // State 1 is cleared and 2 is ended without clearing; AfterBattle uses 3 for a run that goes on.
  return Json::Object({{"state", cleared ? 1 : 2},
                       {"new_record", record},
                       {"new_product", goods},
                       {"records", records},
                       {"awards", Json::Array({Award(kCrystals, crystals)})},
                       {"base_abcrystal", base},
                       {"enhance_abcrystal", run["enhance_abcrystal"]},
                       {cleared ? "extra_abcrystal" : "loss_abcrystal", std::abs(change)},
                       {"fight_num", run["number"]},
                       {"abcrystal_week_limit", season["abcrystal_week_limit"]}});
}

// Books one finished fight. The order matters: the fight is counted first because Offer and the
// check of the limit use the number, and the stage is marked before the last stage is looked at.
Json AfterBattle(Game& game, Json stage, bool won) {
  Json run = OpenRun(game);
  Add(run, "number", 1);
  if (won) {
    stage.set("passed", true);
    Add(run, "base_abcrystal", stage["base_abcrystal"].integer());
    // Whole percents, rounded down: a base of 16 at a rate of 20 adds 3.
    Add(run, "enhance_abcrystal", stage["base_abcrystal"].integer() * DestinedRate(game) / 100);
    for (Json event : stage["event"]) {
      if (event.integer() == 1) {
        Offer(game, run);
      } else {
        // The new list replaces the old one: stage 1 leaves 7012 alone, a later stage with this
        // event leaves both.
        run.set("modifiers_enemy",
                stage["stage_id"].integer() == 1 ? Json::Array({7012}) : Json::Array({7012, 7021}));
        for (Json id : run["modifiers_enemy"]) Meet(game, "modifiers", id);
      }
    }
  }
  const bool cleared = run["stages"][5]["passed"].flag();
  // A lost fight does not end the run by itself; it only uses up one of the fights allowed by
  // nob_limits.
  const bool over = cleared || run["number"] == Season(game)["nob_limits"];
  const Json summary = over ? EndRun(game, cleared) : Json::Object({{"state", 3}});
  // The season is read again after EndRun, so a finished run is told as null.
  return Json::Object({{"layer_complete", summary}, {"layer_instance", Season(game)["layer_instance"]}});
}

// The service tells the battle and its result side by side.
void Wrap(Call& call) {
  const Json battle = call.answer["data"];
  Json data = Json::Object({{"battle", battle}, {"skin_data", Json::Object()}, {"deck", Json::Object()}});
  if (const Json result = battle["ExtData"]["result"]) data.set("result", result);
  call.answer.set("data", data);
}

void StartBattle(Call& call) {
  const Json run = OpenRun(call.game), stage = run["stages"][Number(call, "stage") - 1];
  // A stage is fought until it is won, and an open offer must be answered through ChooseBlessing
  // first.
  if (!stage || stage["passed"].flag() || run[kOffer]) throw Refusal("You cannot fight here now.");
  const Json hero = PlayersDeck(call.game), enemy = Enemy(call.game, run, stage);
  Bless(hero, run["ins_buff_player"]);
  const Json destined = Season(call.game)["destiny_card_config"];
  // One such card in the deck is enough, and several do not add the spell twice.
  if (std::ranges::any_of(destined["enhance_cards"],
                          [&](const Json& id) { return bool(Find(hero["Cards"], "CardId", id.text())); }))
    Bless(hero, Json::Array({destined["enhance_spell"]}));
  // The last digit counts hundreds of HP: 7011 adds 100, while 7012 and 7021 together add 300.
  for (Json id : run["modifiers_enemy"]) Add(enemy, "HP", id.integer() % 10 * 100);
  // The battle goes on over later calls, so the stage is captured by value and the call that ends
  // the battle comes in as a parameter.
  const auto end = [stage](Call& last, const Verdict& verdict) {
    return Json::Object({{"result", AfterBattle(last.game, stage, verdict.won)}});
  };
  Fight(call, {.attacker = hero, .defender = enemy, .end = end, .manual = true});
  Wrap(call);
}

void ContinueBattle(Call& call) {
  std::vector<std::string> picks;
  for (Json card : Json::Parse(call["PlayCards"])) {
    if (!card.text().empty()) picks.push_back(card.text());
  }
  PlayTurn(call, call["BattleId"], picks, call["Auto"] != "true");
  Wrap(call);
}

void ChooseBlessing(Call& call) {
  Json run = OpenRun(call.game);
  if (!run[kOffer]) throw Refusal("No blessing is on offer.");
  // The index counts from 0. A negative one takes no blessing but still closes the offer.
  if (const std::int64_t index = Number(call, "index"); index >= 0) {
    run["ins_buff_player"].push(run[kOffer][index]["id"]);
    Meet(call.game, "ins_buffs", run[kOffer][index]["id"]);
  }
  // Erased last, because the chosen id is read from the offer; without this StartBattle would go
  // on refusing.
  run.erase(kOffer);
  Tell(call, Json::Object({{"layer_instance", run}}));
}

void DrawAgain(Call& call) {
  const Json season = Season(call.game), run = OpenRun(call.game);
  const bool item = call["type"] == "1";
  // Type 1 pays with the season's item, anything else with stones. The price is kept apart because
  // the answer at the end repeats it.
  const std::int64_t price = season[item ? "item_count" : "next_refresh_cost"].integer();
  if (item)
    TakeItem(call.game, season["itemid"].text(), price);
  else
    call.player.Pay("InoriStone", price);
  // This moves the window of Offer on by one, so it has to come before that call.
  Add(season, item ? "refresh_item_count" : "refresh_stone_count", 1);
  Offer(call.game, run);
  Tell(call, Json::Object({{kOffer, run[kOffer]},
                           {"rate", run["rate"]},
                           {"consume", item ? Award(kItem, season["itemid"].integer(), price)
                                            : Award(kStones, price)}}));
}

void BuyEnergy(Call& call) {
  // The price and amount are copied out first: season is the live record, and its price rises by 5
  // below while the answer must tell what was paid.
  const Json season = Season(call.game);
  const std::int64_t price = season["next_energy_cost"].integer(), energy = season["energy_delta"].integer();
  call.player.Pay("InoriStone", price);
  Add(season, "energy", energy);
  Add(season, "next_energy_cost", 5);
  Tell(call,
       Json::Object({{"items", Json::Array({Award(kEnergy, energy)})}, {"consume", Award(kStones, price)}}));
}

Json Products(Call& call) {
  // The client counts the shelves from 1. The products are the stored ones, so Buy and Unlock
  // change them for good.
  return call.game.Data("/abyss/api/getCargo")["list"][Number(call, "index") - 1]["config"]["products"];
}

void Buy(Call& call) {
  const Json product = Need(Products(call), "id", call["id"]);
  const std::int64_t count = Number(call, "count"), limit = product["quantity"].integer();
  // A quantity of 0 means no limit. With 5 allowed and 3 bought, another 3 would make 6 and are
  // refused.
  if (count < 1 || product["state"].integer() != 0 || (limit && product["count"].integer() + count > limit))
    throw Refusal("That is not on sale.");
  // A discount of 0 means that there is none, and the raw price holds. Three pieces at 40 cost
  // 120.
  const std::int64_t price =
      count * product[product["price_discount"].integer() ? "price_discount" : "price_raw"].integer();
  const bool stones = product["pricing_unit"].integer() == 1;
  if (stones)
    call.player.Pay("InoriStone", price);
  else
    Spend(call.game, "abcrystal", price);
  // Counted after the payment, so a purchase that is refused there does not use up the quantity.
  Add(product, "count", count);
  const Json good = product["product"];
  Json items = Json::Array();
  for (std::int64_t i = 0; i < count; ++i) {
    items.push(good);
    // Energy is a counter of the season, not a belonging, and may go above the limit here.
    if (good["AwardType"].integer() == kEnergy)
      Add(Season(call.game), "energy", good["AwardValue"].integer());
    else
      Give(call.game, good);
  }
  Tell(call, Json::Object({{"items", items}, {"consume", Award(stones ? kStones : kCrystals, price)}}));
}

void GetRank(Call& call) {
  const bool south = call["group_id"] == "2";
  Json ranks = Json::Array();
  int index = 0;
  for (Json other : Others(call.game)) {
    // The first 13 players form one group and the rest group 2. The index must advance for skipped
    // players too, so it is raised inside the test.
    if ((index++ >= 13) != south) continue;
    // Ranks start at 1 in each group; rank 5 gets level 12 - 2 = 10 and number 5 - 1 = 4.
    const int rank = static_cast<int>(ranks.size()) + 1;
    ranks.push(Json::Object({{"rank", rank},
                             {"nickname", other["NickName"]},
                             {"avatar", other["Avatar"]},
                             {"sex", other["Sex"]},
                             {"level", 12 - rank / 2},
                             {"number", 5 - rank % 2},
                             {"limit", "6"},
                             {"glory", rank < 4 ? "Deep Diver" : ""},
                             {"serve_name", south ? "Reef" : "Fjord"}}));
  }
  call.answer["data"].set("rank", ranks);
}

void Settle(Call& call) {
  Json data = call.game.Data("/abyss/api/getAbyss");
  if (!data["settle"]) throw Refusal("The season has been settled.");
  Give(call.game, data["settle"]["awards"]["awards"]);
  // Without the entry a second call is refused, so the awards are given once.
  data.erase("settle");
}

void Unlock(Call& call) {
  for (Json product : Products(call)) {
    // Goods in state 2 are left alone; they open through EndRun.
    if (product["state"].integer() == 1) product.set("state", 0);
  }
}

const Operations kAbyss{
    {"/abyss/api/getAbyss",
     [](Call& call) {
       call.acts = false;
       // Called for its effect on the stored season, whose energy it brings up to date; the result
       // is not needed.
       Season(call.game);
     }},
    {"/abyss/api/getDynamicInfo",
     [](Call& call) {
       call.acts = false;
       Tell(call);
     }},
    {"/abyss/api/enterLayer", EnterLayer},
    {"/abyss/api/startBattle", StartBattle},
    {"/abyss/api/continueBattle", ContinueBattle},
    {"/abyss/api/chossePlayerBuff", ChooseBlessing},
    {"/abyss/api/refreshPlayerInsBuff", DrawAgain},
    {"/abyss/api/closeInstance",
     [](Call& call) { Tell(call, Json::Object({{"layer_complete", EndRun(call.game, false)}})); }},
    {"/abyss/api/buyEnergy", BuyEnergy},
    {"/abyss/api/settlement", Settle},
    {"/abyss/api/showTheme", [](Call& call) { Season(call.game).set("show_theme", true); }},
    {"/abyss/api/getrank", GetRank},
    {"/abyss/api/unlockCargo", Unlock},
    {"/abyss/api/buy", Buy},
    {"abyss.php?do=GetUserRefreshPropInfo",
     [](Call& call) {
       call.answer.set("data", Json::Object({{"Cnt", CountItem(call.game, call["PropId"])}}));
     }},
};

}  // namespace
}  // namespace sample
