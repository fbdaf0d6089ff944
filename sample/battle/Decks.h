#pragma once

#include <string>
#include <string_view>

#include "sample/Game.h"

// A side as it goes into battle: a fighter record, with "Uid", "NickName", "Level", "Avatar", "Sex", "HP",
// "Cards" and "Runes". Each is new, and whatever a mode adds reaches the client ("thievetype"). The referee
// heeds "surplusHP" (the hero begins wounded), "hero_spells" and "no_shuffle".
namespace sample {

Json PlayersDeck(Game& game);  // the one that the player has chosen to fight with
// These of the player's own: "50001_50002", "60001".
Json PlayersDeck(Game& game, std::string_view userCardIds, std::string_view userRuneIds);

Json DeckOf(Game& game, std::string_view uid);  // of any player; who is "Undefended" has no cards in it

// Somebody of that level, 1 to 60 and beyond, with cards and runes to match; always the same for one name.
// The sample player is a fair match for level 35.
Json Rival(Game& game, const std::string& name, int level);
// ... with these of the tables: "2_1_3", "4".
Json Rival(Game& game, const std::string& name, int level, std::string_view cardIds,
           std::string_view runeIds);

// Lets the blessings of these ids strengthen a side.
void Bless(const Json& fighter, const Json& ids);

// A card for "Cards", from a record with "CardId" and "Level" and what else a player's card has. "Attack",
// "HP" and "Wait" are worked out unless it has them.
Json BattleCard(Game& game, const Json& card);

}  // namespace sample
