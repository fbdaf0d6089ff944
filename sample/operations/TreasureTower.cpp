// The treasure tower. Its draws go round a list of slots.

#include <algorithm>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"

namespace sample {
namespace {

// kLacking covers too little credit or stones as well as an award that cannot be had. Only a draw
// on a finished climb gets kClimbOver.
constexpr int kLacking = 10002, kClimbOver = 10003;

// Counts draws across climbs, and nothing here sets it back, so a new climb goes on in the list
// where the last one stopped.
struct TowerDraws {
  std::size_t made = 0;
  auto kept() { return std::tie(made); }
};

Json Tower(Game& game) {
  return game.Data("/lottery/api/lottery/tower/get");
}

// The record is passed by value but shares its content with the caller's, so the sum lands in the
// stored tower. A negative amount lowers it.
void Raise(Json record, std::string_view key, std::int64_t amount) {
  record.set(key, record[key].integer() + amount);
}

// Without a running challenge the draw opens one, which is always paid, and makes the first step
// at once. Credit is checked before anything is written, so a refusal leaves the tower as it was.
void Draw(Call& call) {
  constexpr int kSlots[] = {3, 3, 1, 4, 2, 0, 4, 4}, kFirstRising = 2;
  Json tower = Tower(call.game), climb = tower["challenge"];
  if (climb["is_over"].flag()) throw Refusal("The climb is over.", kClimbOver);
  const bool opening = !climb, paid = opening || call["use_credit"] == "true";
  // A running climb pays by the level it stands on before this draw.
  const Json price =
      opening ? tower["challenge_open_credit_price"] : tower["level_credit_prices"][climb["level"].integer()];
  if (paid && tower["credit_prop_count"].integer() < price.integer()) throw Refusal("No credit.", kLacking);
  Raise(tower, "credit_prop_count", paid ? -price.integer() : 0);
  Raise(tower, "credit_consumed", paid ? price.integer() : 0);

  if (opening)
    climb = Json::Object(
        {{"level_awards", tower["level_awards"]}, {"level", 0}, {"exemptions", 0}, {"award_claimed", false}});
  // Paid draws in a running climb cannot land on the slots below kFirstRising until the allowed
  // number of exemptions is used up.
  const bool exempt =
      !opening && paid && climb["exemptions"].integer() < tower["credit_draw_exemptions_max"].integer();
  const int first = opening || exempt ? kFirstRising : 0;
  // With 5 draws made the list gives slot 0. An opening or exempt draw lifts that to 2, while
  // another draw keeps the 0.
  const int slot = std::max(first, kSlots[call.game.State<TowerDraws>().made++ % std::size(kSlots)]);
  const std::int64_t step = tower["challenge_options"][slot].integer();
  const std::int64_t top = static_cast<std::int64_t>(climb["level_awards"].size()) - 1;
  // The level stays between 0 and the last one with awards: from 3, a step of 4 with a top of 5
  // ends at 5. Reaching the top ends the climb, and so does any step down.
  climb.set("level", std::clamp<std::int64_t>(climb["level"].integer() + step, 0, top));
  climb.set("is_over", step < 0 || climb["level"].integer() == top);
  Raise(climb, "exemptions", exempt);
  // Needed for an opening, whose climb is a new object that the tower does not hold yet.
  tower.set("challenge", climb);
  call.answer.set("data", Json::Object({{"credit_prop_count", tower["credit_prop_count"]},
                                        {"credit_consumed", tower["credit_consumed"]},
                                        {"challenge_options_start_index", first},
                                        {"challenge_options_result_index", slot},
                                        {"challenge", climb}}));
}

void ClaimLayer(Call& call) {
  Json tower = Tower(call.game), received = tower["level_award_single_use_states"];
  const Json level = tower["challenge"]["level"];
  const Json chosen =
      tower["challenge"]["level_awards"][level.integer()][Json(call["award_index"]).integer()];
  // Single use is booked by level and not by award, so taking one such award closes the others of
  // that level, too.
  if (!chosen || (chosen["single_use"].flag() && received[level.text()].flag()))
    throw Refusal("No such award.", kLacking);
  if (chosen["single_use"].flag()) received.set(level.text(), true);
  // With no challenge left, the next draw opens a new climb.
  tower.set("challenge", nullptr);
  call.answer.set("data", Json::Object({{"awards", Give(call.game, Json::Array({chosen["award"]}))}}));
}

const Operations kTreasureTower{
    {"/lottery/api/lottery/tower/get",
     [](Call& call) { Tower(call.game).set("currency_prop_count", CountItem(call.game, "529")); }},
    {"/lottery/api/lottery/tower/challenge/draw", Draw},
    {"/lottery/api/lottery/tower/challenge/claim", ClaimLayer},
    {"/lottery/api/lottery/tower/creditcuml/claim",
     [](Call& call) {
       const Json tower = Tower(call.game);
       const Json next = tower["credit_cuml_awards"][tower["credit_cuml_award_index"].integer()];
       // The index names the next award, and past the last one there is none. Claiming does not
       // lower the credit consumed, so one total can reach several awards, claimed one by one.
       if (!next || next["count"].integer() > tower["credit_consumed"].integer())
         throw Refusal("Not yet.", kLacking);
       Raise(tower, "credit_cuml_award_index", 1);
       call.answer.set("data", Json::Object({{"awards", Give(call.game, Json::Array({next["award"]}))}}));
     }},
    {"/lottery/api/lottery/tower/credit/exchange",
     [](Call& call) {
       const Json tower = Tower(call.game);
       const std::int64_t stones = Json(call["stone"]).integer();
       if (stones < 1 || stones > call.player.Amount("InoriStone")) throw Refusal("No stones.", kLacking);
       call.player.Pay("InoriStone", stones);
       // Stones turn into credit at the tower's rate: 5 stones at a rate of 10 add 50.
       Raise(tower, "credit_prop_count", stones * tower["credit_stone_rate"].integer());
       call.answer.set("data", Json::Object({{"credit_prop_id", tower["credit_prop_id"]},
                                             {"credit_prop_count", tower["credit_prop_count"]}}));
     }},
};

}  // namespace
}  // namespace sample
