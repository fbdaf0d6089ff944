#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "features/events/activities/ActivityType.h"

// What the exchange-reward tab lists, and what each exchange allows.
namespace events {

// An event below a heading.
struct ExchangeEvent {
  std::string activityID, cardId, title;
  Json data;
};

// The events of a kind, from the body of its list's answer.
std::vector<ExchangeEvent> EventsOf(ActivityType type, const Json& body);
bool HasNote(ActivityType type, const Json& event);  // its red mark

// A card or item that an exchange uses up.
struct Material {
  std::string id;
  bool isProp = false;
  std::int64_t needed = 0, owned = 0;
};
std::vector<Material> MaterialsOf(const Json& event);  // of a skill or contract exchange

// "Exchanges left: 3". Chinese and English have a word for what is unlimited.
std::string TimesLeft(std::int64_t times, bool unlimited);

bool CanExchangeCollection(const Json& event);

struct SkillOffer {
  bool possible = false;
  std::optional<std::int64_t> washes;  // of the player's card of the kind that is asked for
  std::vector<std::string> userCards;  // that take part in the event
};
SkillOffer SkillOfferOf(const Json& offer, const Json& event);

bool CanExchangeContracts(const Json& event);
std::vector<std::string> ContractsFor(const Json& offer, const Json& event);  // the player's that qualify

}  // namespace events
