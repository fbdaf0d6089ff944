// The exchanges of the activity window. Their files hold the offers; what the player has is counted here.

#include <algorithm>

#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

constexpr const char *kCollections = "collectCard.php?do=CollectInfo",
                     *kDetail = "collectCard.php?do=CollectDetail",
                     *kSkills = "collectCard.php?do=FindExchangeCard",
                     *kContracts = "collectCard.php?do=FindExchangeContract", *kTrades = "cardExchange.php?";

Json Cards(Game& game) {
  return game.Data("card.php?do=GetUserCards")["Cards"];
}

// The player's cards of a kind that are not locked.
std::vector<std::string> Spare(Game& game, const Json& cardId) {
  std::vector<std::string> ids;
  // Ids are compared as texts, so it does not matter whether a record holds them as numbers or
  // strings. A card without a lock mark counts as spare.
  for (const Json& card : Cards(game)) {
    if (card["CardId"].text() == cardId.text() && card["Lock"].text() != "1")
      ids.push_back(card["UserCardId"].text());
  }
  return ids;
}

// A condition asks either for an item, by PropId, or for cards of a kind, by CardId. Locked cards
// do not count, which keeps the number equal to what Pay can take.
std::int64_t Count(Game& game, const Json& condition) {
  if (condition.has("PropId")) return CountItem(game, condition["PropId"].text());
  return std::ssize(Spare(game, condition["CardId"]));
}

// Takes the materials and one of the event's exchanges, or nothing.
void Pay(Game& game, Json event, const char* times, const Json& conditions) {
  // The key differs by exchange: RemainCount, times or RemainTimes. A negative number means no
  // limit, as it passes this check and is not lowered below.
  const std::int64_t left = event[times].integer();
  if (left == 0) throw Refusal("You have no exchanges left.");
  // All conditions are checked before the loop that takes things, so a lack in the second one does
  // not cost the first one's materials.
  for (const Json& condition : conditions) {
    if (Count(game, condition) < condition["Num"].integer()) throw Refusal("You lack materials.");
  }
  for (const Json& condition : conditions) {
    for (std::int64_t n = condition["Num"].integer(); n > 0; --n) {
      if (condition.has("PropId")) {
        TakeItem(game, condition["PropId"].text());
      } else {
        // The spare cards are listed anew for each piece, because the card just taken must not be
        // picked again. The check above has made sure that the list is not empty here.
        TakeCard(game, Spare(game, condition["CardId"]).back());
      }
    }
  }
  if (left > 0) event.set(times, std::to_string(left - 1));
}

// Writes the current counts into the stored materials and returns them. The count can be higher
// than TotalCount, so a caller that adds materials up has to cap it.
Json Collected(Game& game, const std::string& activityId) {
  const Json materials = game.Data(kDetail)[activityId];
  for (Json material : materials) material.set("HavedCount", Spare(game, material["MaterialCardId"]).size());
  return materials;
}

void CountMaterials(Game& game, Json event) {
  // Both lists start empty, so that a material no longer asked for does not stay from an earlier
  // answer.
  for (const char* key : {"cardNum", "propNum"}) event.set(key, Json::Object());
  for (const Json& condition : event["Condition"]) {
    const bool isProp = condition.has("PropId");
    event[isProp ? "propNum" : "cardNum"].set(condition[isProp ? "PropId" : "CardId"].text(),
                                              Count(game, condition));
  }
  // Left empty for the caller, which pushes the cards that suit its kind of exchange.
  event.set("UserCardInfo", Json::Array());
}

// An offer for card "0" takes any card; the contract the card carries now must match in both
// cases.
bool Fits(const Json& card, const Json& contractOffer) {
  const std::string wanted = contractOffer["CardId"].text();
  return (wanted == "0" || wanted == card["CardId"].text()) &&
         card["ContractCondition"].text() == contractOffer["ContractCondition"].text();
}

// The goods are looked up before the payment, so an unknown id costs nothing. The conditions come
// separately because one kind of trade asks for just one of the event's conditions.
void Trade(Call& call, const Json& event, const Json& conditions) {
  const Json goods = Need(event["ExchangeList"], "goodsId", call["goodsId"]);
  Pay(call.game, event, "RemainTimes", conditions);
  Give(call.game, goods);
}

const Operations kActivities{
    {kCollections,
     [](Call& call) {
       call.acts = false;
       for (Json event : call.answer["data"]) {
         std::int64_t have = 0, total = 0;
         for (const Json& material : Collected(call.game, event["ActivityId"].text())) {
           // Capped for each material, so that a surplus of one cannot hide a lack of another: 5
           // of 3 and 1 of 3 make 4 of 6, not 6 of 6.
           have += std::min(material["HavedCount"].integer(), material["TotalCount"].integer());
           total += material["TotalCount"].integer();
         }
         event.set("HavedCount", have);
         event.set("TotalCount", total);
         // Any RemainCount but 0 will do, which agrees with Pay, where a negative one has no
         // limit.
         event.set("GetCount", have == total && event["RemainCount"].integer() != 0 ? 1 : 0);
       }
     }},
    {kDetail, [](Call& call) { call.answer.set("data", Collected(call.game, call["ActivityId"])); }},
    {"collectCard.php?do=Exchange",
     [](Call& call) {
       Json event = Need(call.game.Data(kCollections), "ActivityId", call["ActivityId"]);
       Json conditions = Json::Array();
       // The materials are recast in the shape of a condition, CardId and Num, which Count and Pay
       // read.
       for (const Json& material : Collected(call.game, call["ActivityId"]))
         conditions.push(
             Json::Object({{"CardId", material["MaterialCardId"]}, {"Num", material["TotalCount"]}}));
       Pay(call.game, event, "RemainCount", conditions);
       event.set("ExchangeCount", event["ExchangeCount"].integer() + 1);
       // The new card gets the event's condition as its contract.
       GiveCard(call.game, event["CollectCardId"].text()).set("ContractCondition", event["Condition"].text());
     }},

    {kSkills,
     [](Call& call) {
       for (Json event : call.answer["data"]) {
         CountMaterials(call.game, event);
         for (const Json& card : Cards(call.game)) {
           // The skills on offer are keyed by the card's id and "_0", such as "57_0" for card 57.
           // An event with no exchanges left shows no cards.
           if (event["times"].integer() == 0 || !event["Exchange"].has(card["CardId"].text() + "_0"))
             continue;
           Json info = Json::Object({{"ActivityId", event["ActivityId"]}});
           for (const char* key : {"UserCardId", "CardId", "SkillNew", "WashTime"})
             info.set(key, card[key].text());
           event["UserCardInfo"].push(info);
         }
       }
     }},
    {"collectCard.php?do=ExchangeSkill",
     [](Call& call) {
       const Json event = Need(call.game.Data(kSkills), "ActivityId", call["ActivityId"]);
       Json card = OwnedCard(call.game, call["UserCardId"]);
       // Looked up under the card's own kind, so a skill offered for another card is not found.
       const Json option =
           Need(event["Exchange"][card["CardId"].text() + "_0"], "ExchangeSkill", call["SkillNew"]);
       if (card["WashTime"].integer() < option["WashTime"].integer())
         throw Refusal("Wash this card more often.");
       // Paid after the event, card, skill and washing have been checked, and before the card
       // changes.
       Pay(call.game, event, "times", event["Condition"]);
       card.set("SkillNew", call["SkillNew"]);
     }},

    {kContracts,
     [](Call& call) {
       for (Json event : call.answer["data"]) {
         CountMaterials(call.game, event);
         // One entry for each offer, even when no card fits; its list of ids is then empty.
         for (const Json& offer : event["Exchange"]) {
           Json ids = Json::Array();
           for (const Json& card : Cards(call.game)) {
             if (Fits(card, offer)) ids.push(Json::Object({{"UserCardId", card["UserCardId"]}}));
           }
           event["UserCardInfo"].push(Json::Object({{"CardId", offer["CardId"]},
                                                    {"ContractCondition", offer["ContractCondition"]},
                                                    {"UserCardId", ids}}));
         }
       }
     }},
    {"collectCard.php?do=ExchangeContract",
     [](Call& call) {
       const Json event = Need(call.game.Data(kContracts), "ActivityId", call["ActivityId"]);
       Json card = OwnedCard(call.game, call["UserCardId"]);
       // ExchangeCondition names the contract to be gained, which is what the call sends; Fits
       // compares the offer's ContractCondition with the one the card has now.
       if (!Fits(card, Need(event["Exchange"], "ExchangeCondition", call["ContractCondition"])))
         throw Refusal("The offer is not for this contract.");
       Pay(call.game, event, "times", event["Condition"]);
       card.set("ContractCondition", call["ContractCondition"]);
     }},

    {kTrades,
     [](Call& call) {
       for (const char* list : {"data", "MoreOption"}) {
         for (Json event : call.answer[list]) {
           // Starts as possible, and a single condition that falls short turns it to "0" below.
           event.set("status", "1");
           for (Json condition : event["Condition"]) {
             const std::int64_t have = Count(call.game, condition);
             condition.set("CollectNum", have);
             condition.set("status", have >= condition["Num"].integer() ? "1" : "0");
             if (have < condition["Num"].integer()) event.set("status", "0");
           }
         }
       }
     }},
    {"cardExchange.php?do=Exchange",
     [](Call& call) {
       const Json event = Need(call.game.Data(kTrades), "ActivityId", call["ActivityId"]);
       Trade(call, event, event["Condition"]);
     }},
    {"cardExchange.php?do=MoreOptionExchange",
     [](Call& call) {
       // These trades stand beside "data" in the answer, not inside it, so the whole answer is
       // fetched.
       const Json event = Need(call.game.Answer(kTrades)["MoreOption"], "ActivityId", call["ActivityId"]);
       // The player picks one of the conditions by its card and pays that one alone.
       Trade(call, event, Json::Array({Need(event["Condition"], "CardId", call["ConditionCardId"])}));
     }},
};

}  // namespace
}  // namespace sample
