#pragma once

#include <cstdint>
#include <set>
#include <span>
#include <string>
#include <string_view>

#include "sample/Game.h"

// What the player has beside money, and how it comes and goes. Whatever takes throws Refusal when the player
// lacks it; an id that the tables lack is a Complaint.
namespace sample {

// Counts up a member of the ledger, so that no id is given out twice.
std::int64_t NextNumber(Game& game, const char* counter);

// The records of the game's tables.
Json TableCard(Game& game, std::string_view cardId);
Json TableRune(Game& game, std::string_view runeId);
bool FillsAlbum(const Json& tableCard);  // neither a contract nor a material

// These return the player's own record, which may be written to. What is taken also leaves all decks.
Json GiveCard(Game& game, const std::string& cardId, int level = 0);
Json OwnedCard(Game& game, std::string_view userCardId);
Json TakeCard(Game& game, const std::string& userCardId);
void RefuseLocked(const Json& card);
Json GiveRune(Game& game, const std::string& runeId, int level = 0);
Json OwnedRune(Game& game, std::string_view userRuneId);
Json TakeRune(Game& game, const std::string& userRuneId);

std::int64_t CountItem(Game& game, std::string_view propId);
void GiveItem(Game& game, const std::string& propId, std::int64_t count = 1);
void TakeItem(Game& game, const std::string& propId, std::int64_t count = 1);

Json Chips(Game& game);  // how many of each card: {"40": 20}
void GiveChips(Game& game, const std::string& cardId, std::int64_t count);
void TakeChips(Game& game, const std::string& cardId, std::int64_t count);

void GiveSkin(Game& game, const std::string& cardId, std::int64_t skin);
void GiveExp(Game& game, std::int64_t experience);  // with the levels that it brings
void BeOfLevel(Game& game, std::int64_t level);     // at its beginning

// {"AwardType": type, "AwardValue": value, "AwardNum": count}. The value is an amount, or the id of a thing.
Json Award(int type, std::int64_t value, std::int64_t count = 1);
// Books an award of any type, or a list of them, and hands it back for the answer.
Json Give(Game& game, const Json& awards);
// Puts one among those that wait in the hub; AwardSource.cpp has the sources.
void Bring(Game& game, const char* source, const Json& award);
// Where the profile counts an amount of this type: "Coins" for 1, and "Award1001" for one without a name.
std::string AmountName(int type);

// Books "Coins_60,Exp_30,Card_12,Prop_3&2", and hands the pieces back as a list of texts.
Json GiveBonus(Game& game, std::string_view bonuses);

std::set<std::string> SkillsOf(Game& game, const Json& card);  // learned or its own from the beginning

// What a wash gives: the skill whose turn it is, or the next one that the card does not have.
std::string WashedSkill(Game& game, const Json& card, std::span<const char* const> skills, std::int64_t turn);

}  // namespace sample
