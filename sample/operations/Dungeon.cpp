// The dungeon: floors that get harder, a sweep, and what anger buys.

#include "platform/values/Text.h"
#include "sample/battle/Battles.h"
#include "sample/world/Belongings.h"
#include "sample/world/Countdown.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// The one name under which the wait for new offers is started, read and cleared; the handlers must
// agree on it.
constexpr const char* kOfferWait = "dungeonOffers";

Json Dungeon(Game& game) {
  return game.Data("dungeon.php?do=GetUserDungeon");
}
Json Offers(Game& game) {
  return game.Data("dungeon.php?do=Buffer");
}
// Stores the sum as text and returns it as a number. With an amount of 0 it serves to read the
// value, as several callers do.
std::int64_t Add(Game& game, std::string_view key, std::int64_t amount) {
  Json mine = Dungeon(game)["UserDungeon"];
  mine.set(key, std::to_string(mine[key].integer() + amount));
  return mine[key].integer();
}
// Returns the answer's own data, so a caller can go on adding fields to what the client receives.
Json Paid(Call& call, std::int64_t price) {
  call.player.Pay("Cash", price);
  call.answer.set("data", Json::Object({{"Cash", price}}));
  return call.answer["data"];
}
// Grows by one level every two floors: floor 7 gives 20 + 3 = 23. A text that is no number counts
// as floor 0.
Json Keeper(Game& game, const std::string& floor) {
  return Rival(game, "Keeper of floor " + floor, 20 + static_cast<int>(Text::Whole(floor).value_or(0)) / 2);
}

// The player's side, with what his anger has bought.
Json Attackers(Game& game) {
  // Looks up the gain by the id that BuyBuffer stored. When no offer has that id, the deck fights
  // without a blessing.
  const Json hero = PlayersDeck(game),
             bought = Find(Offers(game)["Buffers"], "BuffId", Dungeon(game)["BuffId"].text());
  if (bought) Bless(hero, Json::Array({bought["blessing"]}));
  return hero;
}

// Scales with the number of floors: 3 floors make 900 and 120 for Reward and 30 anger. With 0
// floors the anger stays as it is, but the answer keeps the same shape.
Json Earn(Call& call, std::int64_t floors, std::string_view levelKey) {
  Json result = Reward(call.game, 300 * floors, 40 * floors), level = Json::Object();
  result["Award"].set("Anger", 10 * floors);
  Add(call.game, "Anger", 10 * floors);
  for (const char* key : {"Level", "Exp", "PrevExp", "NextExp"}) level.set(key, call.player.profile()[key]);
  result.set(levelKey, level);
  return result;
}

void Ranks(Call& call, std::int64_t best) {
  const Json ranks = Ranking(call.game, "Layer", best, Add(call.game, "CurrentLayer", 0));
  // Makes up a time from the rank: rank 5 gives 35 % 24 = 11, shown as "11:15".
  for (Json entry : ranks)
    entry.set("FinishedTime", fmt::format("{:02}:15", entry["Rank"].integer() * 7 % 24));
  call.answer.set("data", Json::Object({{"Ranks", ranks}}));
}

const Operations kDungeon{
    {"dungeon.php?do=Sweep",
     [](Call& call) {
       Json mine = Dungeon(call.game)["UserDungeon"];
       // The mark is tested and set before anything is handed out, so a second request is refused.
       if (mine["RaidsStatus"].text() != "0") throw Refusal("You have swept today.");
       mine.set("RaidsStatus", "1");
       Json result =
           Earn(call, Add(call.game, "CurrentLayer", mine["RaidsLayer"].integer()), "UserLevelInfo");
       GiveChips(call.game, "40", 2);
       // Tells the client about the chips given one line above; id and number have to match that
       // call.
       result["Award"].set("Chips", Json::Parse(R"([{"ChipId": "40", "Num": 2}])"));
       result["Award"].set("Cards", Json::Array({GiveCard(call.game, "13")}));
       call.answer.set("data", result);
     }},
    {"dungeon.php?do=Fight",
     [](Call& call) {
       // A fight is still open at 0. A loss there brings the count to -1, and that closes the
       // dungeon until another life is bought.
       if (Add(call.game, "Resurrection", 0) < 0) throw Refusal("You have no life left down here.");
       const std::int64_t floor = Text::Whole(call["Layer"]).value_or(0);
       // Handed to Fight, which supplies the verdict. The floor is captured by value, so the
       // function does not depend on this handler's locals.
       const auto end = [floor](Call& last, const Verdict& verdict) {
         // Must be settled before the next line raises CurrentLayer, or a first win would no
         // longer look like one.
         const bool first = verdict.won && floor > Add(last.game, "CurrentLayer", 0);
         // A first win adds 1 to the layer, a repeated win adds 0 to the lives, and a round not
         // won costs one life.
         Add(last.game, first ? "CurrentLayer" : "Resurrection", first ? 1 : verdict.won ? 0 : -1);
         // Every fifth floor has a boss, noted at its first defeat: after floor 10, "5" becomes
         // "5,10".
         if (first && floor % 5 == 0) {
           Json mine = Dungeon(last.game)["UserDungeon"];
           mine.set("FinishedBoss", fmt::format("{},{}", mine["FinishedBoss"].text(), floor));
         }
         // The flag counts as 1 or 0 floors, so repeated wins and losses bring no anger.
         Json result = Earn(last, first, "User");
         if (!verdict.won) AddTip(last.game, result);
         if (first) result.set("AwardCards", Json::Array({GiveCard(last.game, "13")["CardId"]}));
         return result;
       };
       Fight(call, {.attacker = Attackers(call.game),
                    .defender = Keeper(call.game, call["Layer"]),
                    .end = end,
                    .scene = "B"});
     }},
    {"dungeon.php?do=FightManual", FightOn},
    {"dungeon.php?do=BuyResurrection",
     [](Call& call) {
       // Kept in a variable because the stored price is changed below. The client is told the next
       // price, 10 higher, and the same is stored.
       const std::int64_t price = Dungeon(call.game)["RCash"].integer();
       Paid(call, price).set("NextCash", price + 10);
       Dungeon(call.game).set("RCash", price + 10);
       Add(call.game, "Resurrection", 1);
     }},

    {"dungeon.php?do=BuyAnger", [](Call& call) { Paid(call, 20).set("Anger", Add(call.game, "Anger", 50)); }},
    {"dungeon.php?do=Buffer",
     [](Call& call) { Offers(call.game).set("BufferCd", WaitLeft(call.game, kOfferWait)); }},
    {"dungeon.php?do=BuyBuffer",
     [](Call& call) {
       const Json offer = Need(Offers(call.game)["Buffers"], "BuffId", call["BuffId"]);
       // Anger is tested before it is taken, so a refused purchase changes nothing.
       if (Add(call.game, "Anger", 0) < offer["Anger"].integer()) throw Refusal("You are not angry enough.");
       Add(call.game, "Anger", -offer["Anger"].integer());
       for (const char* key : {"BuffId", "Content"}) Dungeon(call.game).set(key, offer[key]);
       // Marks the offer as used; a refresh empties this list.
       Offers(call.game)["DisableBuff"].push(offer["BuffId"]);
       call.answer.set("data", Json::Object({{"DisableBuff", Offers(call.game)["DisableBuff"]}}));
     }},
    {"dungeon.php?do=RefreshBuffer",
     [](Call& call) {
       Json offers = Offers(call.game);
       // Moves the first offer to the end, so A, B, C become B, C, A. It is copied to the back
       // before the front is removed.
       offers["Buffers"].push(offers["Buffers"][0]);
       offers["Buffers"].erase(0);
       offers.set("DisableBuff", Json::Array());
       Wait(call.game, kOfferWait, offers["CdTime"].integer());
       // Shows the full wait that was started one line above.
       offers.set("BufferCd", offers["CdTime"]);
       call.answer.set("data", offers);
     }},
    {"dungeon.php?do=ClearBufferCd",
     [](Call& call) {
       Paid(call, 10);
       // Ends the wait after the cash is paid; the offers themselves stay the same.
       Wait(call.game, kOfferWait, 0);
     }},

    {"dungeon.php?do=GetRankUsers", [](Call& call) { Ranks(call, 60); }},
    {"dungeon.php?do=GetOldRank", [](Call& call) { Ranks(call, 90); }},
    {"dungeon.php?do=GetStrategy",
     [](Call& call) {
       call.answer.set("data", Json::Array());
       for (const char* uid : {"1006", "1009"}) {
         Json player = Someone(call.game, uid);
         // Lets the other player's deck fight the keeper of the asked floor; of the outcome only
         // the replay's address is used.
         player.set("Url", Simulate(call.game, DeckOf(call.game, uid), Keeper(call.game, call["Layer"])).url);
         call.answer["data"].push(player);
       }
     }},
};

}  // namespace
}  // namespace sample
