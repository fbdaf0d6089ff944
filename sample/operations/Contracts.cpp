/*
 * Serves the contract cards: lists them, advances and washes them, ends them for certificates and
 * trades certificates for goods. Advancing and washing take the same path: Contract checks the
 * card, the price is read from the game's data, Pay takes it and Learn changes the card. Advancing
 * works only on a card not yet advanced and washing only on one that is, and Learn sets the mark
 * that tells them apart. Appraise sets the certificates both for the preview and for the actual
 * ending, so the two agree.
 */
#include "sample/Operations.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

constexpr const char* kSkills[] = {"114", "115", "117", "120"};  // that a contract learns, in turn

// Contracts are the cards numbered 10000 to 19999: 10005 / 10000 is 1, while 9999 gives 0 and
// 20000 gives 2.
bool IsContract(const Json& card) {
  return card["CardId"].integer() / 10000 == 1;
}

bool IsAdvanced(const Json& card) {
  return card["Evolution"].integer() != 0;
}

Json Contract(Call& call, const std::string& id) {
  const Json card = OwnedCard(call.game, id);
  if (!IsContract(card)) throw Refusal("That is no contract.");
  return card;
}

// Takes all of a price, or nothing.
void Pay(Call& call, const std::map<std::string, std::int64_t>& items, std::int64_t coins,
         std::int64_t cash) {
  // Materials and diamonds are checked before anything is taken. Coins are not, so they have to be
  // paid first: if that payment is refused, nothing else has gone yet.
  for (const auto& [id, count] : items)
    if (CountItem(call.game, id) < count) throw Refusal("You lack materials.");
  if (call.player.Amount("Cash") < cash) throw Refusal("You lack diamonds.");
  call.player.Pay("Coins", coins);
  call.player.Pay("Cash", cash);
  for (const auto& [id, count] : items) TakeItem(call.game, id, count);
}

// Used for advancing and for each washing. The skill is chosen with the count before it is raised,
// so a card's first time uses 0 and the next one 1. Level and experience are set together, as the
// experience must be the table's value for level 15.
void Learn(Call& call, Json card) {
  const std::int64_t times = card["WashTime"].integer();
  card.set("SkillNew", WashedSkill(call.game, card, kSkills, times));
  card.set("WashTime", times + 1);
  card.set("Evolution", 1);
  card.set("Level", 15);
  card.set("Exp", TableCard(call.game, card["CardId"].text())["ExpArray"][15]);
  call.answer.set("data", Json::Object({{"SkillNew", card["SkillNew"]}}));
}

// A card is worth ten certificates per step of Color, so cards of 3 and 4 bring 70. A locked card
// or one that is no contract stops the whole list, and since nothing is taken here, no card is
// lost.
std::int64_t Appraise(Call& call) {
  std::int64_t certificates = 0;
  for (const std::string& id : Pieces(call["UserCardIds"])) {
    const Json card = Contract(call, id);
    RefuseLocked(card);
    certificates += 10 * TableCard(call.game, card["CardId"].text())["Color"].integer();
  }
  call.answer.set("data", Json::Object({{"num", certificates}}));
  return certificates;
}

const Operations kContracts{
    {"contract.php?do=SelectCard",
     [](Call& call) {
       // With "group" the list holds all contracts. Otherwise type "2" asks for the advanced ones
       // and other values for the rest.
       const bool toEnd = call.request.fields.has("group");
       Json cards = Json::Array();
       for (const Json card : call.game.Data("card.php?do=GetUserCards")["Cards"]) {
         if (IsContract(card) && (toEnd || IsAdvanced(card) == (call["type"] == "2")))
           cards.push(Json::Object({{"UserCardId", card["UserCardId"]}}));
       }
       call.answer["data"].set("Cards", cards);
     }},
    {"contract.php?do=Default",
     [](Call& call) {
       for (Json cost : call.answer["data"]["evolution"]) {
         // ConsumeType "10" marks materials, the only costs with a count to show; "1" marks coins,
         // as Advance reads them.
         if (cost["ConsumeType"].text() == "10")
           cost.set("HaveProp", CountItem(call.game, cost["ConsumeValue"].text()));
       }
     }},
    {"contract.php?do=WashMaterial",
     [](Call& call) {
       for (Json item : call.answer["data"]["Props"])
         item.set("Cnt", CountItem(call.game, item["PropId"].text()));
     }},
    {"contract.php?do=Advance",
     [](Call& call) {
       const Json card = Contract(call, call["UserCardId"]);
       if (IsAdvanced(card)) throw Refusal("That contract is advanced already.");
       std::map<std::string, std::int64_t> items;
       std::int64_t coins = 0;
       for (const Json cost : call.game.Data("contract.php?do=Default")["evolution"]) {
         if (cost["ConsumeType"].text() == "1") coins = cost["ConsumeValue"].integer();
         if (cost["ConsumeType"].text() == "10")
           items[cost["ConsumeValue"].text()] = cost["ConsumeNum"].integer();
       }
       // Learn comes after the payment, so a refused price leaves the card as it was.
       Pay(call, items, coins, 0);
       Learn(call, card);
     }},
    {"contract.php?do=Wash",
     [](Call& call) {
       const Json card = Contract(call, call["UserCardId"]);
       if (!IsAdvanced(card)) throw Refusal("Advance that contract first.");
       const Json price = call.game.Data("contract.php?do=WashMaterial");
       std::map<std::string, std::int64_t> items;
       for (const Json item : price["Props"]) items[item["PropId"].text()] = item["Num"].integer();
       Pay(call, items, price["Coins"].integer(), price["Cash"].integer());
       Learn(call, card);
     }},
    {"contract.php?do=GetTermConCer", [](Call& call) { Appraise(call); }},
    {"contract.php?do=Terminate",
     [](Call& call) {
       const std::int64_t certificates = Appraise(call);
       // Cards go only after Appraise has accepted the whole list.
       for (const std::string& id : Pieces(call["UserCardIds"])) TakeCard(call.game, id);
       call.player.Gain("ConCertificate", certificates);
     }},
    {"contract.php?do=Exchange",
     [](Call& call) {
       const Json goods = Need(call.game.Data("contract.php?do=ExGoods")["info"], "goodsId", call["GoodsId"]);
       call.player.Pay("ConCertificate", goods["ExchangeSpend"].integer());
       const int type = static_cast<int>(goods["ExchangeType"].integer());
       // Type 4 is a card, which needs its level and contract condition set on the very card
       // given; other goods go through the general award.
       if (type == 4) {
         GiveCard(call.game, goods["ExchangeValue"].text(), static_cast<int>(goods["Level"].integer()))
             .set("ContractCondition", goods["ContractCondition"]);
       } else {
         Give(call.game, Award(type, goods["ExchangeValue"].integer(), goods["ExchangeNum"].integer()));
       }
     }},
};

}  // namespace
}  // namespace sample
