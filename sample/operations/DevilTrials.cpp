// The devil trials. Both generations are the same game, each with a state and a currency of its own.

#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Countdown.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// Do makes one of these for each request. The start of the operation's name picks the generation,
// and with it the data, the tokens and the currency that the steps use. state_ shares the stored
// "Default" record, so what a step writes there outlives the object.
class Trials {
 public:
  explicit Trials(Call& call)
      : call_(call),
        game_(call.game),
        old_(call.request.operation.starts_with("bosstower")),
        state_(Data("Default")) {}

  void SetTeam() {
    Json cards = Json::Array(), runes = Json::Array();
    for (const std::string& id : Pieces(call_["CardIds"]))
      cards.push(Json::Object({{"CardId", OwnedCard(game_, id)["CardId"]}, {"UserCardId", id}}));
    for (const std::string& id : Pieces(call_["RuneIds"])) runes.push(Json::Object({{"UserRuneId", id}}));
    // Replaces the whole team of that "GroupType"; the other teams stay as they are.
    state_["CardGroup"].set(call_["GroupType"], Json::Object({{"Cards", cards}, {"Runes", runes}}));
  }

  // Team after team, until the boss has fallen.
  void Fight() {
    const Json teams = state_["CardGroup"];
    // Asked before the token is paid, so a player with three empty teams loses nothing.
    if (std::ranges::none_of(Pieces("1_2_3"), [&](auto& key) { return !teams[key]["Cards"].empty(); }))
      throw Refusal("Put some cards into a team first.");
    // One token covers the whole run, however many teams get to fight.
    Pay(Tokens(), 1);
    Json records = Json::Array(), boss = state_["CurrentBoss"];
    // state_ holds no more than the id of the bought gain; its blessing is looked up among the
    // offers.
    const Json buff = Find(Data("GetGain")["UserGain"], "GainId", state_["CurrentGain"]["GainId"].text());
    for (auto [key, team] : teams.members()) {
      if (team["Cards"].empty()) continue;
      // The level follows the layer: on layer 5 the boss fights at level 25.
      Json defender = Rival(game_, "The Devil", 20 + static_cast<int>(state_["CurrentLayer"].integer()),
                            boss["BossCardId"].text(), "");
      // The boss enters with the health the last team left it, so damage adds up over teams and
      // over separate fights.
      defender.set("HP", boss["BossCurrentHp"]);
      const Json attacker =
          PlayersDeck(game_, Ids(team["Cards"], "UserCardId"), Ids(team["Runes"], "UserRuneId"));
      if (buff) Bless(attacker, Json::Array({buff["blessing"]}));
      const Verdict verdict = Simulate(game_, attacker, defender);
      Json record = Replay(game_, verdict.battleId);
      record.set("ExtData", Earn(verdict.won ? 50 : 10, "User"));
      if (!verdict.won) AddTip(game_, record["ExtData"]);
      records.push(Json::Object({{"status", 1}, {"data", record}}));
      // Comes after the defender of this round was built, so the higher layer counts from the next
      // fight on.
      if (verdict.won) Add(state_, "CurrentLayer", 1);
      if (verdict.won) Add(boss, "BossHp", 1000);
      // BossHp has just been raised, so after a win the next boss starts full: 5000 becomes 6000
      // for both. After a round not won at least 1 health remains, as only a win may bring the
      // next layer.
      boss.set("BossCurrentHp",
               verdict.won ? boss["BossHp"].integer() : std::max<std::int64_t>(verdict.defender.hp, 1));
      if (verdict.won) break;
    }
    call_.answer.set("data", records);
  }

  void Sweep() {
    Pay(Tokens(), 1);
    call_.answer.set("data", Earn(20, "UserLevelInfo"));
  }

  void Buffs() {
    Json offers = Data("GetGain");
    offers.set("Cash", call_.player.Amount("Cash"));
    offers.set("CurrentGain", state_["CurrentGain"]);
    // Without fields this just shows the offers. A request with fields is a refresh: it clears the
    // bought marks and starts the wait anew.
    if (!call_.request.fields.empty()) {
      for (Json offer : offers["UserGain"]) offer.set("IsBuy", "0");
      Wait(game_, RefreshWait(), 300);
    }
    // Read after the wait may have been started, so the answer shows the new one.
    offers.set("RefreshTime", WaitLeft(game_, RefreshWait()));
  }

  void BuyBuff() {
    Json offer = Need(Data("GetGain")["UserGain"], "GainId", call_["GianId"]);
    call_.player.Pay("Cash", offer["Price"].integer());
    offer.set("IsBuy", "1");
    // There is one current gain at a time; a new purchase replaces the last.
    state_.set("CurrentGain", Json::Object({{"GainId", offer["GainId"]}}));
    call_.answer.set("data",
                     Json::Object({{"Cash", offer["Price"]}, {"CurrentGain", state_["CurrentGain"]}}));
  }

  void BuyTime() {
    call_.player.Pay("Cash", Data("GetGain")["RefreshCost"].integer());
    // Sets the wait to 0, so that the offers can be refreshed without waiting.
    Wait(game_, RefreshWait(), 0);
    call_.answer.set("data", Json::Object({{"Cash", Data("GetGain")["RefreshCost"]}}));
  }

  void BuyMedal() {
    call_.player.Pay("Cash", state_["Price"].integer());
    // Each medal makes the next 10 dearer. The answer is built afterwards and so carries the
    // coming price, not the one just paid.
    Add(state_, "Price", 10);
    Add(state_, Tokens(), 1);
    call_.answer.set("data", Json::Object({{"TrialStone", state_[Tokens()]}, {"Price", state_["Price"]}}));
  }

  // The balance lives in state_; it is copied into the store's own data on each visit so that the
  // store shows the present one.
  void Store() { Data("Store").set(Currency(), state_[Currency()]); }

  void BuyGoods() {
    const bool item = call_["GoodsType"] == "1";
    const std::string id = call_["GoodsId"];
    Json offer = Need(Data("Store")[item ? "StoreProps" : "StoreCards"], item ? "PropId" : "CardId", id);
    // 0 means sold out. A negative number means no limit: it passes here and is not counted down
    // below.
    if (offer["RemainTimes"].integer() == 0) throw Refusal("That is sold out.");
    Pay(Currency(), offer["Price"].integer());
    if (offer["RemainTimes"].integer() > 0) Add(offer, "RemainTimes", -1);
    // Props go out as award type 10, cards as type 7 if the offer's "Type" is "1" and as type 4
    // otherwise.
    Give(game_, Award(item ? 10 : offer["Type"].text() == "1" ? 7 : 4, Json(id).integer()));
    call_.answer.set("data", Json::Object({{Currency(), offer["Price"]}}));
  }

  void Ranks() {
    call_.acts = false;
    Json best = Json::Array();
    for (Json entry : Ranking(game_, "Layer", 20, state_["CurrentLayer"].integer())) {
      // Health is made up from the rank: rank 1 shows 8730 and rank 10 shows 6300.
      entry.set("HP", 9000 - entry["Rank"].integer() * 270);
      if (best.size() < 10) best.push(entry);
      // The loop goes on past the ten shown entries, so the player's rank is kept even when he
      // stands further down.
      if (entry["Uid"].text() == call_.player.id()) Data("RankAward").set("UserRank", entry["Rank"]);
    }
    call_.answer.set("data", Json::Object({{"Ranks", best}}));
  }

 private:
  Json Data(std::string_view name) {
    return game_.Data(fmt::format("{}.php?do={}", old_ ? "bosstower" : "NewBoss", name));
  }
  const char* RefreshWait() const { return old_ ? "oldTrialsOffers" : "trialsOffers"; }
  const char* Tokens() const { return old_ ? "TrialStone" : "GuardianMedal"; }
  const char* Currency() const { return old_ ? "TrialCoins" : "EvidenceGlory"; }

  // The record is passed by value but shares its data with the caller's, so the sum is stored in
  // the original.
  static void Add(Json record, std::string_view key, std::int64_t amount) {
    record.set(key, record[key].integer() + amount);
  }
  // Each id is followed by "_", the last one too: 7 and 9 give "7_9_".
  static std::string Ids(const Json& list, std::string_view key) {
    std::string ids;
    for (const Json& entry : list) ids += entry[key].text() + "_";
    return ids;
  }
  // Tests before it takes, so a balance cannot fall below zero here.
  void Pay(std::string_view key, std::int64_t amount) {
    if (state_[key].integer() < amount) throw Refusal("You have not enough for that.");
    Add(state_, key, -amount);
  }
  // Puts the currency into state_ and the same amount into the shown award. An amount of 50 calls
  // Reward with 1000 and 50.
  Json Earn(std::int64_t amount, std::string_view levelKey) {
    Add(state_, Currency(), amount);
    Json result = Reward(game_, amount * 20, amount), level = Json::Object();
    result["Award"].set(Currency(), amount);
    // Read after Reward, so whatever it changes in the profile is already in the answer.
    for (const char* key : {"Level", "Exp", "PrevExp", "NextExp"})
      level.set(key, call_.player.profile()[key]);
    result.set(levelKey, level);
    return result;
  }

  // Members are initialized in this order. state_ is filled through Data, which needs game_ and
  // old_, so it has to stay last.
  Call& call_;
  Game& game_;
  const bool old_;
  Json state_;
};

// Turns a step into a plain function of a Call, as the table below needs, with a fresh Trials
// around it.
template <void (Trials::*step)()>
void Do(Call& call) {
  (Trials(call).*step)();
}

// Makes two table entries, one for each generation. The name is joined to the address at compile
// time, so it must be a string literal.
#define BOTH(name, step)                           \
  {"bosstower.php?do=" name, Do<&Trials::step>}, { \
    "NewBoss.php?do=" name, Do<&Trials::step>      \
  }
const Operations kDevilTrials{
    BOTH("SetUserCardGroup", SetTeam),
    BOTH("Fight", Fight),
    BOTH("Sweep", Sweep),
    BOTH("GetGain", Buffs),
    BOTH("ExchangeGian", BuyBuff),
    BOTH("BuyTime", BuyTime),
    BOTH("Store", Store),
    BOTH("BuyGoods", BuyGoods),
    BOTH("Rank", Ranks),
    {"NewBoss.php?do=BuyTrialStone", Do<&Trials::BuyMedal>},
};

}  // namespace
}  // namespace sample
