#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"

// What the strengthen room offers as target and as material, and what it expects that to cost.
namespace growth {

// What a picker lists under this id: a deck's card or rune while its box is checked, else the collection's.
UserCardInfo ListedCard(std::string_view id, bool decksOnly);
UserRuneInfo ListedRune(std::string_view id, bool decksOnly);

// Strengthening. Materials are listed by one rule; "select all" and the automatic choice keep to a stricter
// one. With `untouchedOnly` both leave out what has a level.

bool CanBeStrengthened(const UserCardInfo& card);
bool CanBeStrengthened(const UserRuneInfo& rune);
bool IsMaterial(const UserCardInfo& card, bool untouchedOnly);
bool IsMaterial(const UserRuneInfo& rune, bool untouchedOnly);
bool IsSpare(const UserCardInfo& card, bool untouchedOnly);
bool IsSpare(const UserRuneInfo& rune, bool untouchedOnly);
bool IsElite(const UserCardInfo& card);  // the player is asked before it is used up
bool IsElite(const UserRuneInfo& rune);

// Coins, as the client estimates them. `bonus` is the legion's, in percent.
struct Feed {
  std::int64_t exp;  // the material's own, and what its kind is worth
  int star;
};
Feed FeedOf(const UserCardInfo& card);
Feed FeedOf(const UserRuneInfo& rune);
std::int64_t calculateCardPrice(int targetStar, std::span<const Feed> materials, int bonus);
std::int64_t calculateRunePrice(int targetStar, std::span<const Feed> materials, int bonus);

// The automatic choice of materials.

struct MaterialInfo {
  std::int64_t exp = 0;    // what it is expected to give
  std::string id, userID;  // of the card table, empty for a rune; of the player's card or rune
  int star = 0;            // of a rune
};
bool ComesFirst(const MaterialInfo& x, const MaterialInfo& y);  // food, then the most valuable
std::vector<MaterialInfo> GenerateCardMaterialList(int bonus);  // of all spare ones, in that order
std::vector<MaterialInfo> GenerateRuneMaterialList(int bonus);
// The user ids that fill a need without wasting much. `eliminate` spares the cards of events.
std::vector<std::string> ChooseMaterials(std::span<const MaterialInfo> candidates, std::int64_t need,
                                         bool eliminate);

// Why a card that is listed as material cannot be used up: a text's id, or nothing.
std::string RefuseLocked(const std::string& userCardId);

// Evolution and wash.

bool IsEvolutionTarget(const UserCardInfo& card, bool evolution, int maxStar);
bool IsEvolutionMaterial(const UserCardInfo& card, const UserCardInfo& target, bool evolution, int maxStar);
bool SuitsRace(const UserCardInfo& material, const UserCardInfo& target);  // a copy, or a universal card

// Awakening.

bool CanAwaken(const UserCardInfo& card);
bool IsAwakeningMaterial(const UserCardInfo& card, const UserCardInfo& target);

// Force, soul fetters and grace.
bool IsFullyGrown(const UserCardInfo& card);

}  // namespace growth
