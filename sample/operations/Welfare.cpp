/*
 * Sells energy and hands out waiting salary, login rewards, recharge gifts and welfare tiers. Most
 * handlers find a stored entry by the ids in the call, let Claim check and move its state, and
 * only then give the award, so a repeated call is refused. Salary has no state of its own: its
 * list is emptied once it is given. The answers repeat what was given in the shape that each
 * request has, and Total builds the one for salary.
 */
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Deeds.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// Rewards are given once.
void Claim(Json entry, const char* state, const char* claimable, const char* claimed) {
  // The entry shares its content with the stored one, so the new state is seen by the next call. A
  // login reward goes from "1" to "2", and a recharge gift from "3" to "4".
  if (entry[state].text() != claimable) throw Refusal("This cannot be claimed.");
  entry.set(state, claimed);
}

// Awards as the answer sums them up: amounts by their names, and lists of all else. Energy has no place
// there.
Json Total(const Json& awards) {
  Json total = Json::Object({{"Title", "All of this is yours"}});
  for (const char* list : {"Cards", "Runes", "Chips"}) total.set(list, Json::Array());
  total.set("Props", Json::Object());
  // Sums are kept as text: "40" and 60 more make "100".
  const auto add = [](Json sum, const std::string& name, std::int64_t amount) {
    sum.set(name, std::to_string(sum[name].integer() + amount));
  };
  for (const Json award : awards) {
    const std::int64_t type = award["AwardType"].integer();
    const Json value = award["AwardValue"], count = award["AwardAmount"];
    if (type == 4) total["Cards"].push(Json::Object({{"CardId", value}}));
    if (type == 5) total["Runes"].push(Json::Object({{"RuneId", value}}));
    if (type == 7) total["Chips"].push(Json::Object({{"CardId", value}, {"Num", count}}));
    if (type == 10) add(total["Props"], value.text(), count.integer(1));
    if (type == 11) add(total, "TrialCoins", value.integer());
    // The amount may stand in either field, so the count is used when the value is 0. A type that
    // none of these lines names is left out of the total.
    if (type < 4 || type == 12 || type == 13 || type == 88)
      add(total, AmountName(static_cast<int>(type)), value.integer() ? value.integer() : count.integer());
  }
  return total;
}

const Operations kWelfare{
    {"user.php?do=EditEnergy",
     [](Call& call) {
       const std::int64_t bought = call.player.Amount("EnergyBuyCount");
       // The price depends on the purchases made before this one: the first costs 20, the next
       // four 40, the next six 60, and each later one 80.
       const int price = bought <= 0 ? 20 : bought <= 4 ? 40 : bought <= 10 ? 60 : 80;
       call.player.Pay("Cash", price);
       call.player.Gain("Energy", 60);
       call.player.Gain("EnergyBuyCount", 1);
       Did(call.game, "BuyEnergy");
       call.answer.set("data", Json::Object({{"Cash", price}, {"EnergyBuyCount", bought + 1}}));
     }},
    {"user.php?do=AwardSalary",
     [](Call& call) {
       Json waiting = call.game.Answer("user.php?do=GetUserSalary")["SalaryInfos"];
       if (waiting.empty()) throw Refusal("There is nothing to collect.");
       // The total has to be made before the list is cleared below. The empty list then refuses
       // the next call.
       call.answer.set("base", Total(Give(call.game, waiting)));
       waiting.clear();
     }},
    {"lastingLogin.php?do=GetActReward",
     [](Call& call) {
       const Json rows = call.game.Data("lastingLogin.php?do=GetActInfo")["actInfo"];
       const Json row = Need(rows, "range", call["Days"]);
       Claim(row, "status", "1", "2");
       const int type = static_cast<int>(row["type"].integer());
       const Json id = row["id"], value = row["value"];
       // With an id the value is the count of that thing, and without one it is the amount itself.
       // The answer below makes the same distinction.
       Give(call.game, id ? Award(type, id.integer(), value.integer()) : Award(type, value.integer()));
       Json reward = Json::Object();
       if (!id) reward.set(AmountName(type), value);
       if (type == 4) reward.set("Card", Json::Array({Json::Object({{"CardId", id}})}));
       if (type == 7) reward.set("CardChips", Json::Array({Json::Object({{"ChipId", id}, {"Num", value}})}));
       call.answer.set("data", Json::Object({{"lastingLoginReward", reward}}));
     }},
    {"rechargeGiftByStone.php?do=AwardByGift",
     [](Call& call) {
       const Json gifts = call.game.Data("rechargeGiftByStone.php?do=GetUserRechargeGiftInfos")["giftInfo"];
       // Two steps down: the gift by its account id, then the day within it.
       const Json day = Need(Need(gifts, "AccountId", call["AccountId"])["AwardByDay"], "Days", call["Days"]);
       Claim(day, "dayStatus", "3", "4");
       Give(call.game, day["Award"]);
     }},
    {"shop.php?do=RecieveAward",
     [](Call& call) {
       const Json tiers = call.game.Data("collectCard.php?do=GetActInfo")["Welfare"];
       const bool forLevel = call["type"] == "2";
       Json welfare = Find(tiers[forLevel ? "LevelWelfare" : "PayWelfare"], "Id", call["id"]);
       // An id that the activity's tiers do not have is looked up among the shop's own pay
       // welfare.
       if (!welfare) welfare = Need(call.game.Data("shop.php?do=GetWelfare")["PayWelfare"], "Id", call["id"]);
       if (forLevel && welfare["Level"].integer() > call.player.Amount("Level"))
         throw Refusal("Your level is too low.");
       // An unclaimed level tier has an empty state, since the level was checked just above, while
       // a pay tier must stand at "1". Both end at "2".
       Claim(welfare, "Get", forLevel ? "" : "1", "2");
       for (const Json& award : welfare["Award"]) {  // these have numbers of their own
         // Here 1 is a card and 2 a rune, while Total knows them as 4 and 5, so these awards must
         // not go through it.
         const std::string type = award["AwardType"].text();
         if (type == "1") GiveCard(call.game, award["AwardValue"].text());
         if (type == "2") GiveRune(call.game, award["AwardValue"].text());
         if (type == "3") call.player.Gain("Ticket", award["AwardValue"].integer());
         if (type == "4") call.player.Gain("Coins", award["AwardValue"].integer());
         if (type == "5") call.player.Gain("Cash", award["AwardValue"].integer());
       }
       call.answer.set("data", Json::Object({{"Award", welfare["Award"]}}));
     }},
};

}  // namespace
}  // namespace sample
