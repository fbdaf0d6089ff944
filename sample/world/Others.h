#pragma once

#include <string_view>

#include "sample/Game.h"

// The other players of the sample game (answers/players.json), for rankings, members and opponents. Each has
// "Uid", "NickName", "Level", "Avatar", "Sex", "Rank", "Win", "Lose" and "LegionName". All that is returned
// here is a copy, for a mode to add its own members. `DeckOf` in battle/Decks.h knows their cards.
namespace sample {

Json Others(Game& game);                         // the best first, without the player
Json Everybody(Game& game);                      // by rank, with the player
Json Someone(Game& game, std::string_view uid);  // also the player; a Refusal for an id that nobody has
void Refresh(Game& game, const Json& list);      // writes who they are now into records with a "Uid"

// Everybody, with a score under that name and "Rank" set by it. The others' scores fall from `best` to nearly
// nothing, unless players.json has them.
Json Ranking(Game& game, std::string_view scoreName, std::int64_t best, std::int64_t playersScore);

}  // namespace sample
