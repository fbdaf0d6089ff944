// The endless palace. Odd layers offer a fight, a treasure and a stall; even ones a fight and a shrine that
// charges relics; every fifth a boss alone.

#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// What lasts between calls. The bag maps a relic's id to its status, and best is the number of
// layers left behind, from which the ranking takes the player's score.
struct PalaceRun {
  Json bag = Json::Object();  // {"901": {"status": "1"}}
  std::int64_t best = 0;      // layers
  auto kept() { return std::tie(bag, best); }
};

// A relic goes from charged to worn by Equip, and from worn to spent by Enter; BuyRelics charges
// it again.
constexpr const char *kCharged = "1", *kWorn = "2", *kSpent = "3";
constexpr int kChargePrice = 10;

// Made anew for each call and gone after it. What lasts is in PalaceRun and in the game's data,
// which home_ shares, so that writing to home_ changes the game.
class Palace {
 public:
  explicit Palace(Call& call) : call_(call), home_(Data("Default")), run_(call.game.State<PalaceRun>()) {}

  void Relics() {
    const Json fresh = Json::Object({{"status", kCharged}});
    const Json owned = Json::Object({{"901", fresh}, {"902", fresh}, {"903", fresh}, {"904", fresh}});
    call_.answer.set("data", call_["type"] == "1" ? owned : run_.bag);
  }

  void Choose() {
    Json chosen = Json::Array();
    for (const std::string& id : Pieces(call_["HolyId"])) chosen.push(id);
    // The sizes differ in sign, which cmp_greater compares by value. The selection is replaced as
    // a whole and takes effect at the next Start.
    if (std::cmp_greater(chosen.size(), home_["TakeHolyMax"].integer())) throw Refusal("Those are too many.");
    home_.set("Holy", chosen);
  }

  void Start() {
    // The presence of CurrentLayer is what marks a run as begun; Reset ends it by erasing the
    // entry.
    if (home_["CurrentLayer"]) throw Refusal("You are in the palace already.");
    // Comes first, so that a player without a ticket is refused before anything else changes. The
    // two lines after it fill the supplies up, since Add stops at the maximum: 2 of 5 become 5,
    // not 101.
    Add("Ticket", -1);
    Add("LifePiont", 99);
    Add("ActionPower", 99);
    run_.bag = Json::Object();
    for (Json id : home_["Holy"]) SetRelic(id.text(), kCharged);
    Climb();
  }

  void Reset() { home_.erase("CurrentLayer"); }

  void Skip() {
    // The flag is set on a layer's first scene alone, and a boss layer has no other. Skipping
    // costs an action point but leaves worn relics as they are, unlike Enter.
    if (Scene("senceId")["IsBoss"].flag()) throw Refusal("There is no way around a boss.");
    Add("ActionPower", -1);
    Climb();
  }

  // For the next scene, which spends them.
  void Equip() {
    // All the relics are checked before any changes, so one bad id leaves the earlier choice in
    // force. Otherwise what was worn returns to charged first, and only the new choice is worn.
    const std::vector<std::string> chosen = Pieces(call_["HolyId"]);
    for (const std::string& id : chosen) {
      if (!run_.bag.has(id) || StatusOf(id) == kSpent) throw Refusal("That relic is spent.");
    }
    TurnWorn(kCharged);
    for (const std::string& id : chosen) SetRelic(id, kWorn);
  }

  void Battle() {
    // The scene and the life points are checked before Enter, which takes an action point and
    // spends the worn relics whatever the outcome.
    const Json scene = Scene("SceneId");
    if (home_["InitPower"]["LifePiont"]["Now"].integer() == 0) throw Refusal("You have no life points left.");
    Enter();
    // The opponent's figure grows by 3 with each layer, to 24 on the fifth. The closing step
    // builds a new Palace from the call it is given, because this object does not outlive its own
    // call.
    Fight(call_, {.defender = Rival(call_.game, scene["Name"].text(), 9 + 3 * Layer(), "2_1_3_4_5_6", "3"),
                  .end = [](Call& last, const Verdict& verdict) { return Palace(last).End(verdict.won); }});
  }

  void Visit() {
    const std::string type = Scene("SenceId")["Type"].text();
    // Comes before the offer is made up, so relics worn into a shrine are spent by then and can be
    // charged there.
    Enter();
    Json offer = Json::Object();
    for (auto [id, relic] : Data("GetAllHolyInfo").members()) {
      // A stall, type 2_4, offers the relics that the bag lacks, a shrine those that are spent.
      if (type == "2_4" ? !run_.bag.has(id) : StatusOf(id) == kSpent)
        offer.set(id,
                  Json::Object({{"Price", relic["Price"]}, {"ChargePrice", std::to_string(kChargePrice)}}));
    }
    Json data = End(true);
    if (type != "2_1") data.set(type == "2_4" ? "HolyStore" : "HolyCharge", Json::Object({{"Holy", offer}}));
    call_.answer.set("data", data);
  }

  void BuyRelics(bool charge) {
    const auto ids = Pieces(call_[charge ? "HolyId" : "PropId"]);
    // The whole price is added up and paid at once, so the player gets all the relics or none:
    // charging three costs 30.
    std::int64_t price = 0;
    for (const std::string& id : ids)
      price += charge ? kChargePrice : Data("GetAllHolyInfo")[id]["Price"].integer();
    Add("HolySpirit", -price);
    for (const std::string& id : ids) SetRelic(id, kCharged);
  }

  void TopUp() {
    for (auto [name, terms] : home_["InitPower"].members()) {
      if (terms["buyType"].text() != call_["buyType"]) continue;
      // The player pays only the price that they were shown.
      if (terms["Price"].text() != call_["Price"]) throw Refusal("The price has changed.");
      call_.player.Pay("Cash", terms["Price"].integer());
      Add(name, terms["BuyNum"].integer());
    }
  }

  void Buy() {
    for (Json goods : Data("Store")["StoreProps"]) {
      if (goods["AwardType"].text() != call_["AwardType"] ||
          goods["AwardValue"].text() != call_["AwardValue"])
        continue;
      const auto bought = goods["HaveBuyTimes"].integer(), price = goods["Price"].integer(),
                 by = goods["Paytype"].integer();
      // A limit of 0 means no limit, as a count above 0 cannot equal it. With a limit of 1 the
      // second purchase is refused. Paytype 3 takes relic spirit, 1 coins and any other cash.
      if (bought > 0 && bought == goods["BuyTimes"].integer()) throw Refusal("That is sold out.");
      by == 3 ? Add("HolySpirit", -price) : call_.player.Pay(by == 1 ? "Coins" : "Cash", price);
      goods.set("HaveBuyTimes", std::to_string(bought + 1));
      // Relics go into the bag of this run, ready to wear, and not among the player's belongings.
      if (goods["Holy"]) return SetRelic(call_["AwardValue"], kCharged);
      Give(call_.game, Award(static_cast<int>(goods["AwardType"].integer()), goods["AwardValue"].integer(),
                             goods["AwardNum"].integer(1)));
      return;
    }
    throw Refusal("There are no such goods.");
  }

  void Rank() {
    // Either from the top or from two places above the player: rank 7 starts the list at 5, rank 2
    // at 1. The list is not cut at the end.
    const std::int64_t first = call_["StartRank"] == "0" ? 1 : std::max<std::int64_t>(MyRank() - 2, 1);
    Json ranks = Json::Array();
    for (Json entry : Ranks()) {
      if (entry["Rank"].integer() >= first) ranks.push(entry);
    }
    call_.answer.set("data", Json::Object({{"Ranks", ranks}}));
  }

  void RankAward() { Data("RankAward").set("UserRank", std::to_string(MyRank())); }

 private:
  Json Data(const std::string& operation) { return call_.game.Data("palace.php?do=" + operation); }
  // Gives 0 outside a run, so the first Climb leads to layer 1.
  int Layer() const { return static_cast<int>(home_["CurrentLayer"]["layerId"].integer()); }
  Json Scene(std::string_view field) {
    return Need(home_["CurrentLayer"]["currentSence"], "Id", call_[field]);
  }
  Json Ranks() { return Ranking(call_.game, "Scores", 3000, run_.best * 100); }
  std::int64_t MyRank() { return Find(Ranks(), "Uid", call_.player.id())["Rank"].integer(); }
  void SetRelic(const std::string& id, const char* status) {
    run_.bag.set(id, Json::Object({{"status", status}}));
  }

  std::string StatusOf(std::string_view id) { return run_.bag[id]["status"].text(); }
  void TurnWorn(const char* status) {
    for (auto [id, relic] : run_.bag.members()) {
      if (relic["status"].text() == kWorn) relic.set("status", status);
    }
  }
  void Enter() {
    // Refuses for want of action points before any relic is spent.
    Add("ActionPower", -1);
    TurnWorn(kSpent);
  }

  static const char* NameOf(std::string_view supply) {
    return supply == "Ticket"        ? "palace tickets"
           : supply == "LifePiont"   ? "life points"
           : supply == "ActionPower" ? "action points"
                                     : "relic spirit";
  }

  // Refuses to go below zero before writing anything, and cuts what exceeds the maximum: 4 and 3
  // more make 5 if the maximum is 5.
  void Add(std::string_view name, std::int64_t amount) {
    Json supply = home_["InitPower"][name];
    const std::int64_t now = supply["Now"].integer() + amount;
    if (now < 0) throw Refusal(fmt::format("You have not enough {}.", NameOf(name)));
    supply.set("Now", std::min(now, supply["Max"].integer()));
  }

  // Ends a visit as well as a fight. A loss costs a life point and leaves the player on the same
  // layer; a win pays out and climbs. The text returned repeats the amounts given above it, so the
  // two must be changed together.
  Json End(bool won) {
    if (!won) {
      Add("LifePiont", -1);
      return Json::Object();
    }
    call_.player.Gain("Coins", 300);
    GiveItem(call_.game, "5");
    Add("HolySpirit", 20);
    Climb();
    return Json::Parse(R"({"Awards": {"Coins": 300, "Props": {"5": 1}, "HolyPower": 20}})");
  }

  void Climb() {
    const int layer = Layer() + 1;
    // The layer just entered does not count yet: arriving at layer 6 makes the best 5. A lower
    // layer in a later run leaves it alone.
    run_.best = std::max<std::int64_t>(run_.best, layer - 1);
    Json scenes = Json::Array();
    const auto add = [&](const char* name, std::string_view type, const Json& keywords) {
      // The id joins the layer and the position, so the scenes of layer 3 are 30, 31 and 32. Ids
      // of a layer already left find nothing in Scene.
      scenes.push(Json::Object({{"Id", std::to_string(layer * 10 + scenes.size())},
                                {"Name", name},
                                {"Type", type},
                                {"ActionPower", 1},
                                {"Fight", type[0] == '1' ? 1 : 0},
                                {"KeyId", keywords}}));
    };
    const bool boss = layer % 5 == 0;
    add(boss ? "The Warden" : "Palace Guard", boss ? "1_2" : "1_1", Json::Array({"1", "2", "4"}));
    scenes[0].set("IsBoss", boss ? 1 : 0);
    scenes[0].set("Npc",
                  Json::Parse(R"({"Id": 1, "Difficulty": 1, "Runes": "3_2", "ConCards": "10001_10_101_0",
      "Cards": "2_11_102,1_10_0,3_10_0,4_10_0,5_10_0,6_10_0", "Equips": "1_2_0_113_0,3_1_102_113_0"})"));
    if (!boss && layer % 2) {
      add("Treasury", "2_1", Json::Array({"3"}));
      add("Relic Stall", "2_4", Json::Array());
    } else if (!boss) {
      add("Shrine", "2_5", Json::Array());
    }
    // Replaces the former layer with its scenes, and after Start or a Reset brings back the mark
    // of a run in progress.
    home_.set("CurrentLayer", Json::Object({{"layerId", std::to_string(layer)}, {"currentSence", scenes}}));
  }

  // Has to be declared before home_, whose initial value is fetched through it.
  Call& call_;
  Json home_;
  PalaceRun& run_;
};

const Operations kPalace{
    {"palace.php?do=GetHoly", [](Call& call) { Palace(call).Relics(); }},
    {"palace.php?do=SaveSelectedUserHoly", [](Call& call) { Palace(call).Choose(); }},
    {"palace.php?do=Risk", [](Call& call) { Palace(call).Start(); }},
    {"palace.php?do=Reset", [](Call& call) { Palace(call).Reset(); }},
    {"palace.php?do=Skip", [](Call& call) { Palace(call).Skip(); }},
    {"palace.php?do=FitHoly", [](Call& call) { Palace(call).Equip(); }},
    {"palace.php?do=Fight", [](Call& call) { Palace(call).Battle(); }},
    {"palace.php?do=Battle", FightOn},
    {"palace.php?do=NoCombat", [](Call& call) { Palace(call).Visit(); }},
    {"palace.php?do=BuyHoly", [](Call& call) { Palace(call).BuyRelics(false); }},
    {"palace.php?do=Charge", [](Call& call) { Palace(call).BuyRelics(true); }},
    {"palace.php?do=BuyItem", [](Call& call) { Palace(call).TopUp(); }},
    {"palace.php?do=buy", [](Call& call) { Palace(call).Buy(); }},
    {"palace.php?do=Rank", [](Call& call) { Palace(call).Rank(); }},
    {"palace.php?do=RankAward", [](Call& call) { Palace(call).RankAward(); }},
};

}  // namespace
}  // namespace sample
