/*
 * Works out from the event entries of an answer what the exchange pages list and what they allow.
 * EventsOf turns the body into events with a title and a card, while the other functions mostly
 * take one entry and tell its materials, whether an exchange is possible and which of the player's
 * cards qualify. Results depend only on the arguments, the static card data and the texts of the
 * current language, and nothing is kept between calls.
 */
#include "features/events/activities/exchanges/ExchangeRules.h"

#include <algorithm>

#include "core/LanguageSystem.h"
#include "data/static/CardDataBase.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace events {
namespace {

ExchangeEvent EventOf(ActivityType type, const Json& entry) {
  ExchangeEvent event{
      .activityID = entry["ActivityId"].text(), .title = entry["Title"].text(), .data = entry};
  if (type == ActivityType::CardCollection) {
    event.cardId = entry["CollectCardId"].text();
  } else if (type != ActivityType::SkillExchange) {
    // Kinds other than these two keep the title of their entry and have no cardId.
    return event;
  } else if (const Json offers = entry["Exchange"]; offers.isObject() && !offers.empty()) {
    // The first offer's key names the card up to its first underscore: "1024_2" gives "1024". A
    // key without an underscore is taken whole.
    const std::string_view key = (*offers.members().begin()).key;
    event.cardId = key.substr(0, key.find('_'));
  }
  const CardData* card = CardDataBase::Instance().GetCardForID(event.cardId);
  // An unknown card replaces even a title that came with the entry. A known one changes the title
  // of a collection only.
  if (!card) event.title = Common::FillByKey("activities.event");
  if (card && type == ActivityType::CardCollection) event.title = card->CardName();
  return event;
}

}  // namespace

std::vector<ExchangeEvent> EventsOf(ActivityType type, const Json& body) {
  std::vector<ExchangeEvent> list;
  for (const Json& entry : body["data"]) list.push_back(EventOf(type, entry));
  if (type != ActivityType::CardExchange) return list;
  for (const Json& entry : body["MoreOption"]) {
    ExchangeEvent event = EventOf(type, entry);
    // An activity in both lists keeps just its more-option entry, which moves to the end: A and B
    // with a more-option A become B, A.
    std::erase_if(list, [&](const ExchangeEvent& other) { return other.activityID == event.activityID; });
    list.push_back(std::move(event));
  }
  return list;
}

bool HasNote(ActivityType type, const Json& event) {
  // Kinds other than collections and skill exchanges never get a mark.
  if (type == ActivityType::CardCollection) return event["GetCount"].integer() > 0;
  return type == ActivityType::SkillExchange &&
         std::ranges::any_of(event["Exchange"],
                             [&](const Json& offer) { return SkillOfferOf(offer, event).possible; });
}

std::vector<Material> MaterialsOf(const Json& event) {
  std::vector<Material> materials;
  for (const Json& condition : event["Condition"]) {
    // CardId wins when a condition has both ids. The owned number stands in the event's own table
    // under that id, not in the condition.
    const bool isProp = !condition.has("CardId") && condition.has("PropId");
    const std::string id = condition[isProp ? "PropId" : "CardId"].text();
    materials.push_back(
        {id, isProp, condition["Num"].integer(), event[isProp ? "propNum" : "cardNum"][id].integer()});
  }
  return materials;
}

std::string TimesLeft(std::int64_t times, bool unlimited) {
  const std::string& language = LanguageSystem::lang();
  // In other languages the number itself is shown, so an unlimited -1 appears as "-1".
  const bool hasWord = unlimited && (language == "chs" || language == "en");
  return Text::Replace(Common::FillByKey("Activity_NumTip"), "{0}",
                       hasWord ? Common::FillByKey("activities.unlimited") : std::to_string(times));
}

bool CanExchangeCollection(const Json& event) {
  // Used up means a remainder of exactly "0" after at least one exchange, so an unlimited "-1"
  // passes. After that, 5 cards of 5 are enough and 4 are not.
  if (event["RemainCount"].text() == "0" && event["ExchangeCount"].integer() > 0) return false;
  return event["HavedCount"].integer() >= event["TotalCount"].integer();
}

SkillOffer SkillOfferOf(const Json& offer, const Json& event) {
  SkillOffer state;
  const Json asked = offer[0];
  const std::string skill = asked["SkillNew"].text();
  for (const Json& card : event["UserCardInfo"]) {
    if (card["ActivityId"].text() != event["ActivityId"].text()) continue;
    state.userCards.push_back(card["UserCardId"].text());
    // The card is listed before this test, so userCards also holds cards of other kinds and is
    // filled even when no times are left.
    if (event["times"].integer() == 0 || card["CardId"].text() != asked["CardId"].text()) continue;
    state.washes = card["WashTime"].integer();
    // One fitting card is enough. A skill of "0" accepts whatever skill the card has, and 3 washes
    // meet a demand for 3.
    state.possible |=
        (skill == "0" || skill == card["SkillNew"].text()) && *state.washes >= asked["WashTime"].integer();
  }
  return state;
}

bool CanExchangeContracts(const Json& event) {
  // Only 0 stops the exchange here, as negative times mean unlimited. A material whose id is
  // missing from cardNum rules it out, whatever number is needed.
  return event["times"].integer() != 0 &&
         std::ranges::all_of(MaterialsOf(event), [&](const Material& material) {
           return event["cardNum"].has(material.id) && material.owned >= material.needed;
         });
}

std::vector<std::string> ContractsFor(const Json& offer, const Json& event) {
  std::vector<std::string> ids;
  if (offer["CardId"].text().empty()) return ids;
  for (const Json& group : event["UserCardInfo"]) {
    if (group["CardId"].text() != offer["CardId"].text() ||
        group["ContractCondition"].text() != offer["ContractCondition"].text())
      continue;
    // The ids lie in lists within a list, so [[7, 8], [9]] gives 7, 8, 9. Only the first group
    // with the right kind and condition is read.
    for (const Json& cards : group["UserCardId"]) {
      for (const Json& id : cards) ids.push_back(id.text());
    }
    break;
  }
  return ids;
}

}  // namespace events
