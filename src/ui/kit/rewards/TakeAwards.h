#pragma once

#include <cstdint>

#include "platform/values/Json.h"
#include "ui/kit/rewards/AwardTypes.h"

// What has been given to the player is his at once. Each booking says what that was, unless a pop-up tells of
// it: BonusShow::AddBonus does it by itself.
//
//   Act(this, "shop.php?do=Buy", form, [goods] { TakeAwards(goods); });
//
// Currencies are added to the profile. The lists of cards, runes and chips are asked for, each once a frame,
// however much has come. All else only the next profile tells, which is asked for then.
void TakeAward(award::Type type, std::int64_t amount = 1);
void TakeAwards(const Json& awards);  // a record or a list of them

// The same when only the server knows how much the player has now: the profile is asked for at once, and the
// lists that these awards concern. Boxes that show awards do it.
void FetchAwards(const Json& awards);
void FetchAwards();  // nobody says what has come

// Only the lists of what a reward names beside money: {"Cards": [{"CardId": "12"}], "Runes": []}.
void FetchThings(const Json& reward);
