// The evil wave. Its maps stand in answers/waveMaps.json: each tile has its steps, and a step what it
// "gives".

#include <algorithm>

#include "sample/Operations.h"
#include "sample/battle/Battles.h"
#include "sample/battle/Decks.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// Both the number of choosing rounds and the size of the team they fill.
constexpr int kRounds = 4;

// One run through the wave, from choosing the team to the last map. map counts from 0, while the
// client's "MapId" counts from 1. kept ties the fields together, so a new field has to be added
// there as well.
struct WaveRun {
  Json team = Json::Array(), tiles = Json::Array(), passed = Json::Array();
  std::size_t map = 0;
  std::int64_t tokens = 100, day = 1, deals = 0;
  bool fourCards = false, strong = false, adventure = false;
  auto kept() { return std::tie(team, tiles, passed, map, tokens, day, deals, fourCards, strong, adventure); }
};

WaveRun& Run(Call& call) {
  return call.game.State<WaveRun>();
}
// The record that outlasts a run: tickets, props, merit and "UserStatus". Tokens, team and tiles
// belong to the run instead.
Json Hub(Call& call) {
  return call.game.Data("evilWave.php?do=EnterGame");
}
std::int64_t Merit(Call& call, const char* kind) {
  return Hub(call)["merit"][kind].integer();
}
// Merit has two counts: "available" is spent in the store, while "earned" decides the rank and is
// not lowered by purchases.
void AddMerit(Call& call, const char* kind, std::int64_t amount) {
  Hub(call)["merit"].set(kind, Merit(call, kind) + amount);
}
Json Text(std::int64_t number) {
  return std::to_string(number);
}
bool Has(Call& call, const std::string& field) {
  return call.request.fields.has(field);
}

// Refuses before it writes. A negative amount adds to the stock, which is how BuyTicket uses it.
void Spend(Call& call, const char* stock, std::int64_t amount) {
  const std::int64_t left = Hub(call)[stock].integer() - amount;
  if (left < 0) throw Refusal("You do not have enough for this.");
  Hub(call).set(stock, Text(left));
}
// Takes the name of a price in the configuration, not the price itself.
void SpendProps(Call& call, const char* price) {
  Spend(call, "PropNum", call.game.Data("evilWave.php?do=GetEvilWaveCfg")[price].integer());
}
void SpendTokens(Call& call, const Json& price) {
  if (Run(call).tokens < price.integer()) throw Refusal("You do not have enough tokens.");
  Run(call).tokens -= price.integer();
}

// Ids follow the size of the team, 700, 701 and so on. They stay distinct because members are
// added but not removed during a run.
void Join(Call& call, const std::string& cardId) {
  Json team = Run(call).team;
  team.push(Json::Object({{"CardId", cardId},
                          {"UserCardId", std::to_string(700 + team.size())},
                          {"SkillNew", "102"},
                          {"WashTime", "0"},
                          {"Status", "1"}}));
}

// Walks through the lists inside awards. Types below 14 are handed to Give; the wave's own types
// change the run or the merit here.
Json Grant(Call& call, const Json& awards) {
  for (const Json list : awards) {
    for (const Json award : list) {
      const std::int64_t type = award["AwardType"].integer(), value = award["AwardValue"].integer();
      if (type < 14) Give(call.game, award);
      if (type == 15) Run(call).tokens += value;
      // Merit that is won raises both counts, so it can be spent and also counts for the rank.
      if (type == 16)
        for (const char* kind : {"available", "earned"}) AddMerit(call, kind, value);
      if (type == 18) Run(call).adventure = true;
      // For this type the value is the id of a card that joins the team.
      if (type == 19) Join(call, std::to_string(value));
    }
  }
  // Without awards the client still gets a list, an empty one.
  return awards ? awards : Json::Array();
}

// The team

std::string Offer(const WaveRun& run) {
  // Depends on the run alone, so SelectCard can work out the same offer again instead of storing
  // it. A deal moves three places on within eight cards, from the fifth on for a strong run: at
  // deals 2 the plain places 6, 7 and 0 give "34_46_6". The highest index is 4 + 7 = 11, the last
  // of the pool.
  constexpr int kPool[] = {6, 18, 30, 42, 10, 22, 34, 46, 12, 24, 36, 48};
  std::string ids;
  for (int i = 0; i < (run.fourCards ? 4 : 3); ++i)
    ids += (i ? "_" : "") + std::to_string(kPool[(run.strong ? 4 : 0) + (run.deals * 3 + i) % 8]);
  return ids;
}

void TellRound(Call& call) {
  const WaveRun& run = Run(call);
  // The size of the team is the number of rounds done, so no separate counter is needed.
  const auto chosen = static_cast<std::int64_t>(run.team.size());
  const bool complete = chosen >= kRounds;
  call.answer.set("data", Json::Object({{"curRound", Text(complete ? kRounds : chosen + 1)},
                                        {"allRound", Text(kRounds)},
                                        {"curRoundEnd", complete ? "True" : "False"},
                                        {"SelectedCardIds", run.team},
                                        {"OptionalCardIds", complete ? Json::Array() : Json(Offer(run))}}));
}

void EnterSelect(Call& call) {
  // Status 1 or 4 starts a new run. In another state the request either pays for new cards or
  // merely shows the present round again.
  if (const auto status = Hub(call)["UserStatus"].integer(); status == 1 || status == 4) {
    // Fields not named here fall back to their defaults, so team, tiles, tokens and day of the
    // last run are gone.
    Run(call) = {.fourCards = Has(call, "AddCardSelect"), .strong = Has(call, "StrengThenCardGroup")};
    // While "FreeProp" is "0" a run costs neither ticket nor props. Starting it sets "1", so later
    // runs are paid for.
    if (Hub(call)["FreeProp"].text() != "0") {
      Spend(call, "UserTicket", 1);
      for (const char* boost : {"AddCardSelect", "StrengThenCardGroup"})
        if (Has(call, boost)) SpendProps(call, boost);
    }
    Hub(call).set("FreeProp", "1");
    Hub(call).set("UserStatus", "2");
  } else if (Has(call, "ResetSelectCard")) {
    SpendProps(call, "ResetSelectCardNum");
    // Moves the offer three places on without filling a round.
    ++Run(call).deals;
  }
  TellRound(call);
}

void SelectCard(Call& call) {
  WaveRun& run = Run(call);
  // The round must be the one due, so a request sent twice cannot choose two cards.
  if (std::ranges::count(Pieces(Offer(run)), call["CardId"]) == 0 ||
      call["round"] != std::to_string(run.team.size() + 1))
    throw Refusal("This card is not on offer.");
  Join(call, call["CardId"]);
  ++run.deals;
  if (run.team.size() == kRounds) {
    // With the fourth card the choosing is over and the first map is laid out.
    Hub(call).set("UserStatus", "3");
    // A copy, because play erases steps from the tiles and the shared maps must stay whole for the
    // next run.
    run.tiles = call.game.Data("waveMaps")[0]["tiles"].clone();
  }
  TellRound(call);
}

// The map

Json TileAt(Call& call, const Json& x, const Json& y) {
  for (const Json tile : Run(call).tiles)
    if (tile["x"].text() == x.text() && tile["y"].text() == y.text()) return tile;
  return {};
}

const char* StatusOf(Call& call, const Json& tile) {
  // "3" is a tile with no steps left, "2" one that can be entered, and "1" one whose way in is
  // still blocked: the tile named by its "enter" must have been finished first.
  if (tile["steps"].empty()) return "3";
  return TileAt(call, tile["enter"][0], tile["enter"][1])["steps"].empty() ? "2" : "1";
}

// The gate for whatever happens on a tile: the map must be the present one and the tile open, so
// finished and blocked tiles are refused.
Json Tile(Call& call) {
  const Json tile = TileAt(call, call["CoordinateX"], call["CoordinateY"]);
  if (call["MapId"] != std::to_string(Run(call).map + 1) || StatusOf(call, tile) != std::string("2"))
    throw Refusal("You cannot go there.");
  return tile;
}

// The first step left on a tile is the current one. Comparing its id refuses a late or repeated
// request for a step that is already done.
Json Step(Call& call) {
  const Json step = Tile(call)["steps"][0];
  if (step["StepId"].text() != call["StepId"]) throw Refusal("That moment has passed.");
  return step;
}

Json Block(Call& call, const Json& tile) {
  Json block =
      Json::Object({{"x", tile["x"]}, {"y", tile["y"]}, {"type", 1}, {"status", StatusOf(call, tile)}});
  if (tile["steps"].empty()) return block;
  // Copied before "gives" is cut out: the client should not see the reward, but the stored step
  // still needs it for Grant.
  block.set("stepInfo", tile["steps"][0].clone());
  block["stepInfo"].erase("gives");
  return block;
}
void TellBlock(Call& call) {
  call.answer.set("data", Block(call, Tile(call)));
}

Json MapName(Call& call) {
  return call.game.Data("waveMaps")[Run(call).map]["MapName"];
}

void TellMap(Call& call) {
  const WaveRun& run = Run(call);
  Json tiles = run.tiles.clone();
  for (Json tile : tiles) {
    // Status depends on the steps, so it is worked out before they are erased from the copy. The
    // tile at the way in is looked up in the run itself, which keeps its steps.
    tile.set("status", StatusOf(call, tile));
    tile.erase("steps");
  }
  std::int64_t usable = 0;
  // Status is "1" for a fit card and "0" for a tired one, so the sum is the number of usable
  // cards: 1, 0, 1, 1 make 3.
  for (const Json card : run.team) usable += card["Status"].integer();
  const Json map = Json::Object(
      {{"MapId", std::to_string(run.map + 1)}, {"MapName", MapName(call)}, {"CurDays", Text(run.day)}});
  const Json cards =
      Json::Object({{"CardNum", std::to_string(run.team.size())}, {"CardNumUsable", Text(usable)}});
  call.answer.set("data", Json::Object({{"UserAvailablePoint", Text(Merit(call, "available"))},
                                        {"UserMapCoins", Text(run.tokens)},
                                        {"PropNum", Hub(call)["PropNum"]},
                                        {"UserMapById", map},
                                        {"UserCards", cards},
                                        {"UserMapInfo", tiles}}));
}

Json MapRecord(Call& call, bool current) {
  // The adventure counts for the first map alone, even after the run has moved on.
  const bool found = Run(call).adventure && Run(call).map == 0;
  return Json::Object({{"MapName", MapName(call)},
                       {"Status", current ? "1" : "2"},
                       {"count", found ? "1" : "0"},
                       {"Days", Text(Run(call).day)},
                       {"Info", found ? Json::Object({{"1", "20001"}}) : Json::Array()}});
}

// Passing a map brings the funding of its day.
void NextMap(Call& call) {
  WaveRun& run = Run(call);
  Json funding = Json::Array();
  // Takes the first tier that reaches the day: with tiers of 3, 6 and 10 days, day 4 gets the one
  // of 6. Days beyond 10 count as 10.
  for (const Json tier : call.game.Data("evilWave.php?do=GetMapAwardByDay")["MapAward"])
    if (funding.empty() && tier["Days"].integer() >= std::min<std::int64_t>(run.day, 10))
      funding = tier["DaysAwardInfo"];
  const Json award = Grant(call, Json::Object({{"NorMalAward", funding}}));
  const Json next = call.game.Data("waveMaps")[run.map + 1];
  if (next) {
    // Recorded before map and day change, since MapRecord reads both from the run.
    run.passed.push(MapRecord(call, false));
    run.tiles = next["tiles"].clone();
    run.day = 1;
    ++run.map;
  } else {
    // On the last map the tile is emptied instead, so it counts as finished and its funding cannot
    // be claimed again.
    Tile(call)["steps"].clear();
    call.answer.set("AllMapsPassed", "1");
  }
  TellMap(call);
  call.answer["data"].set("award", award);
}

void BlockActions(Call& call) {
  const Json tile = Tile(call), step = Step(call), choices = step["choose"];
  // Choices come as a list or as an object; a list needs the number of the choice, an object its
  // key.
  const Json choice =
      choices.isArray() ? choices[Json(call["ChooseId"]).integer()] : choices[call["ChooseId"]];
  // A step with cards to recruit can be left without naming a choice.
  if (!choice && !step["RecruitInfo"]) throw Refusal("There is no such choice.");
  // Leaves before the step is erased, as NextMap deals with the tiles itself.
  if (choice.text().ends_with("NextMap")) return NextMap(call);
  // The block in the answer is built after this and so shows the next step. The variable step
  // still holds the finished one, whose reward is granted.
  tile["steps"].erase(0);
  call.answer.set("data",
                  Json::Object({{"blockInfos", Block(call, tile)}, {"award", Grant(call, step["gives"])}}));
}

// Steps

void RecruitCards(Call& call) {
  Json step = Step(call);
  if (Has(call, "resetCards")) {
    // One reset for each step: the mark set below makes the second attempt fail.
    if (step["ResetCardTimes"]) throw Refusal("Nobody else is here.");
    SpendProps(call, "ResetCardNum");
    step.set("ResetCardTimes", "1");
    // Offers at another status keep their card; one at "1" moves to the following id, from 18 to
    // 19 for example.
    for (Json offer : step["RecruitInfo"])
      if (offer["Status"].text() == "1") offer.set("CardId", Text(offer["CardId"].integer() + 1));
  } else {
    Json offer = step["RecruitInfo"][Json(call["ChooseId"]).integer()];
    // An offer goes from 0 to 1 to 2, and tokens are paid at both moves. The first payment opens
    // it, the second brings the card into the team, and 2 is closed. An offer without a status
    // counts as closed.
    const std::int64_t status = offer["Status"].integer(2);
    if (status == 2) throw Refusal("This card is not on offer.");
    SpendTokens(call, offer["Price"]);
    if (status == 1) Join(call, offer["CardId"].text());
    offer.set("Status", Text(status + 1));
  }
  TellBlock(call);
}

void WashCardSkill(Call& call) {
  Json step = Step(call), card = Need(Run(call).team, "UserCardId", call["UserCardId"]);
  const Json old = card["SkillNew"];
  // Puts an earlier skill back, without cost and without counting as a wash.
  if (Has(call, "OldCardSkill")) {
    card.set("SkillNew", call["OldCardSkill"]);
  } else {
    if (call["StrengByProp"] == "1") SpendProps(call, "WashSkillNum");
    SpendTokens(call, step["NeedCoins"]);
    // The next wash costs more by the second part of "StepValue": with "10_5" a price of 10
    // becomes 15. It is raised after the payment, so this wash still had the old price.
    step.set("NeedCoins",
             Text(step["NeedCoins"].integer() + Json(Pieces(step["StepValue"].text())[1]).integer()));
    constexpr const char* kSkills[] = {"101", "102", "103", "104", "105"};
    card.set("SkillNew", WashedSkill(call.game, card, kSkills, card["WashTime"].integer()));
    card.set("WashTime", Text(card["WashTime"].integer() + 1));
  }
  call.answer.set("data", Json::Object({{"oldSkill", old}, {"newSkill", card["SkillNew"]}}));
}

void FightAtBlock(Call& call) {
  const Json tile = Tile(call), step = Step(call);
  const auto lineUp = [&](const std::string& name, int level, const Json& texts) {
    const Json side = Rival(call.game, name, level, "", "");
    for (const Json text : texts) {
      // A card is written as id, then level, joined by "_": "51_15_104" makes card 51 at level 15.
      const auto card = Pieces(text.text());
      side["Cards"].push(BattleCard(call.game, Json::Object({{"CardId", card[0]}, {"Level", card[1]}})));
    }
    return side;
  };
  // The step's own "AtkCards" come first in the line-up, followed by the cards the player sends.
  Json mine = lineUp(call.player.profile()["NickName"].text(), 40, step["AtkCards"]), sent = Json::Array();
  for (const char* own : {"Uid", "Avatar", "Sex"}) mine.set(own, call.player.profile()[own]);
  for (const std::string& id : Pieces(call["UserCards"])) {
    const Json card = Need(Run(call).team, "UserCardId", id);
    if (card["Status"].text() != "1") throw Refusal("A tired card cannot fight.");
    sent.push(card);
    // The level is set on a copy, so the stored team member is not changed by the fight.
    Json grown = card.clone();
    grown.set("Level", 15);
    mine["Cards"].push(BattleCard(call.game, grown));
  }
  // Captures by value, yet the values share the stored data, so changes made after the fight reach
  // the run.
  const auto end = [tile, step, sent](Call& last, const Verdict& verdict) {
    // Without a win nothing changes: the cards stay fit and the step can be fought again.
    if (!verdict.won) return Json::Object();
    for (Json card : sent) card.set("Status", "0");
    // Erased before the answer is built, so the flag beside the awards tells whether the tile has
    // further steps.
    tile["steps"].erase(0);
    return Json::Object(
        {{"Awards", Grant(last, step["gives"])}, {"extraEvIlAcation", !tile["steps"].empty()}});
  };
  Fight(call,
        {.attacker = mine, .defender = lineUp(step["StepName"].text(), 12, step["DefCards"]), .end = end});
}

// The season

void BuyTicket(Call& call) {
  Json price = Hub(call)["TicketInfo"];
  call.player.Pay("Cash", price["Cash"].integer());
  // A negative amount adds one ticket.
  Spend(call, "UserTicket", -1);
  price.set("buyCounts", Text(price["buyCounts"].integer() + 1));
  // The answer carries the price of the next ticket, 25 higher than the one just paid.
  price.set("Cash", Text(price["Cash"].integer() + 25));
  call.answer.set("data", price);
}

void Exchange(Call& call) {
  Json goods = Need(call.game.Data("evilWave.php?do=Store")["StoreProps"], "goodsId", call["goodsId"]);
  const std::int64_t bought = goods["HaveBuyTimes"].integer(), limit = goods["buyTimes"].integer();
  // A limit of 0 or less means that there is none.
  if ((limit > 0 && bought >= limit) || Merit(call, "available") < goods["point"].integer())
    throw Refusal("You cannot have this.");
  AddMerit(call, "available", -goods["point"].integer());
  goods.set("HaveBuyTimes", Text(bought + 1));
  Give(call.game, goods);
}

// Ranks by earned merit, so buying in the store does not cost a place.
Json Ranks(Call& call) {
  return Ranking(call.game, "Scores", 900, Merit(call, "earned"));
}
Json MyRank(Call& call) {
  return Find(Ranks(call), "Uid", call.player.id())["Rank"];
}

const Operations kEvilWave{
    {"evilWave.php?do=SetNoviceGuide", [](Call& call) { Hub(call).set("NoviceGuide", call["NoviceGuide"]); }},
    {"evilWave.php?do=BuyTicket", BuyTicket},
    {"evilWave.php?do=Reset", [](Call& call) { Hub(call).set("UserStatus", "1"); }},
    {"evilWave.php?do=Store",
     [](Call& call) { call.answer["data"].set("UserAvailablePoint", Text(Merit(call, "available"))); }},
    {"evilWave.php?do=Exchange", Exchange},
    {"evilWave.php?do=Rank",
     [](Call& call) {
       // Asked for "0" it starts at the top, otherwise two places above the player: rank 8 shows 6
       // to 15. Near the top the start may fall below 1, which simply begins with the first.
       const std::int64_t first = call["StartRank"] == "0" ? 1 : MyRank(call).integer() - 2;
       Json shown = Json::Array();
       for (const Json one : Ranks(call))
         if (one["Rank"].integer() >= first && shown.size() < 10) shown.push(one);
       call.answer.set("data", Json::Object({{"Ranks", shown}}));
     }},
    {"evilWave.php?do=RankAward", [](Call& call) { call.answer["data"].set("UserRank", MyRank(call)); }},

    {"evilWave.php?do=EnterSelect", EnterSelect},
    {"evilWave.php?do=SelectCard", SelectCard},
    {"evilWave.php?do=GetUserCardInfo",
     [](Call& call) { call.answer.set("data", Json::Object({{"UserCards", Run(call).team}})); }},

    {"evilWave.php?do=EnterMapInfo", TellMap},
    {"evilWave.php?do=EnterBlock", TellBlock},
    {"evilWave.php?do=BlockActions", BlockActions},
    {"evilWave.php?do=ResetMapDays",
     [](Call& call) {
       // The day must match, so a request sent twice moves on by one day only. A new day makes the
       // whole team fit again.
       if (call["CurDays"] != std::to_string(Run(call).day)) throw Refusal("That day is over.");
       ++Run(call).day;
       for (Json card : Run(call).team) card.set("Status", "1");
     }},
    {"evilWave.php?do=GetMapAwardByDay",
     [](Call& call) { call.answer["data"].set("CurDays", Text(Run(call).day)); }},
    {"evilWave.php?do=GetUserAdventure",
     [](Call& call) {
       if (!Run(call).adventure) call.answer.set("data", Json::Array());
     }},
    {"evilWave.php?do=GetUserAdventureByMap",
     [](Call& call) {
       // A copy, so the unfinished map is added to the answer but not to the passed ones.
       Json maps = Run(call).passed.clone();
       maps.push(MapRecord(call, true));
       call.answer.set("data", Json::Object({{"UserAdventureByMap", maps}}));
     }},

    {"evilWave.php?do=RecruitCards", RecruitCards},
    {"evilWave.php?do=WashCardSkill", WashCardSkill},
    {"evilWave.php?do=ChangeUserCardStatus",
     [](Call& call) {
       Json card = Need(Run(call).team, "UserCardId", call["UserCardId"]);
       // Step is asked for first, so the tokens go only if the tile and its step are still the
       // current ones.
       SpendTokens(call, Step(call)["NeedCoins"]);
       card.set("Status", "1");
       call.answer.set("data", Json::Object({{"stepInfo", Block(call, Tile(call))}}));
     }},
    {"evilWave.php?do=AddFightCards",
     [](Call& call) {
       Json step = Step(call);
       Spend(call, "PropNum", step["AddCardsPropNum"].integer());
       step.set("AddCardTimes", "1");
       // "0" opens the choice among the extra cards; choosing one sets "1", so only one of the two
       // can be taken.
       step.set("SelectAddCard", "0");
       step.set("ExtraCards",
                Json::Parse(R"([{"CardID": "51", "SkillNew": "104"}, {"CardID": "54", "SkillNew": ""}])"));
       TellBlock(call);
     }},
    {"evilWave.php?do=SelectFightCards",
     [](Call& call) {
       Json step = Step(call);
       const Json card = step["ExtraCards"][Json(call["SelectCardId"]).integer()];
       if (!card || step["SelectAddCard"].text() != "0") throw Refusal("This card is not on offer.");
       step.set("SelectAddCard", "1");
       // Written in the form FightAtBlock reads, such as "51_15_104", so the card fights at level
       // 15 on the player's side.
       step["AtkCards"].push(card["CardID"].text() + "_15_" + card["SkillNew"].text());
       TellBlock(call);
     }},
    {"evilWave.php?do=Fight", FightAtBlock},
    {"evilWave.php?do=Battle", FightOn},
};

}  // namespace
}  // namespace sample
