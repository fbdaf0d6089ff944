/*
 * Brings a fight that another service has wrapped in its own way into one body of status, message
 * and data, then reads rounds and outcome from such data. Unwrap folds the skins, equipment and
 * result that lie beside the fight into it. The result goes under ExtData, which is where ResultOf
 * looks for it first.
 */
#include "battle/flow/FightAnswers.h"

#include "battle/model/Figures.h"

namespace battle {
namespace {

// Setting the skin on the loop's copy changes the fight itself. A card whose skin is missing or 0
// keeps what it has.
void Dress(const Json& side, const Json& skins) {
  for (Json card : side["Cards"]) {
    const Json skin = skins[card["UserCardId"].text()];
    if (card.isObject() && skin.integer() > 0) card.set("SkinId", skin.integer());
  }
}

// Runs after Dress, so the equipment pushed onto the cards here is not looked up among the skins.
void Equip(Json attacker, const Json& deck) {
  if (!attacker.isObject()) return;
  for (const char* key : {"addHP", "OriginalEquips", "surplusHP"}) {
    if (deck[key]) attacker.set(key, deck[key]);
  }
  if (deck["avatarSkin"]) attacker.set("Avatar", deck["avatarSkin"]);
  if (Json cards = attacker["Cards"]; cards.isArray()) {
    for (Json equipment : deck["OriginalEquips"]) cards.push(equipment);
  }
}

}  // namespace

GameServer::Response Unwrap(const RestServiceClient::Response& answer, Wrapping wrapping) {
  if (!answer.body) return GameServer::Response::Failed(answer.error());  // lost, which is no refusal
  Json body = Json::Object({{"status", answer ? 1 : 0}, {"message", answer.error()}});
  const Json data = answer.data();
  Json told = data.isText() ? Json::TryParse(data.text()) : data.clone();  // the caller may play it again
  if (wrapping == Wrapping::XenoRecord) told = told["record"];
  Json fight = told["battle"];
  // A refusal, or an answer without a fight, goes back with status and message but no data.
  if (!answer || !fight.isObject()) return GameServer::Response(body);

  if (wrapping == Wrapping::AbyssStart) {
    Dress(fight["AttackPlayer"], told["skin_data"]);
  } else if (wrapping != Wrapping::AbyssTurn) {
    Dress(fight["AttackPlayer"], told["atk_skin_data"]);
    Dress(fight["DefendPlayer"], told["def_skin_data"]);
  }
  if (wrapping != Wrapping::AbyssTurn) Equip(fight["AttackPlayer"], told["deck"]);
  if (!fight["ExtData"].isObject()) fight.set("ExtData", Json::Object());
  if (told["result"]) fight["ExtData"].set("result", told["result"]);
  body.set("data", fight);
  return GameServer::Response(body);
}

Rounds RoundsOf(const Json& data) {
  const Json record = data["Battle"];
  if (record.empty()) return {};
  // Entries of rounds 3, 4 and 5 give {3, 5}; a single entry gives its round twice.
  return {FigureOf(record[0]["Round"]), FigureOf(record[record.size() - 1]["Round"])};
}

Json ResultOf(const Json& data, std::string_view playerUid) {
  const Json extra = data["ExtData"];
  Json result = (extra["result"] ? extra["result"] : extra).clone();
  // No result, or an empty array, becomes an empty object that can take the fields below. Other
  // values that are no object go back as they are.
  if (!result || (result.isArray() && result.empty())) result = Json::Object();
  if (!result.isObject()) return result;

  if (data["AwardCards"]) result.set("AwardCards", data["AwardCards"]);
  if (playerUid.empty()) return result;
  // The player's id may have something after it, but another's may also begin like the player's.
  const Json attacker = data["AttackPlayer"], defender = data["DefendPlayer"];
  const std::string attackerUid = attacker["Uid"].text(), defenderUid = defender["Uid"].text();
  // For the player "12", an attacker "12_1" against "7" is the player. Against a defender who is
  // exactly "12" he is not, and the attacker becomes the opponent.
  if (attackerUid.starts_with(playerUid) && (attackerUid == playerUid || defenderUid != playerUid))
    result.set("opponent", defender["NickName"].text());
  else if (defenderUid.starts_with(playerUid))
    result.set("opponent", attacker["NickName"].text());
  return result;
}

}  // namespace battle
