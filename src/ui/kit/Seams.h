#pragma once

#include <string>

#include "platform/scene/Task.h"

class CardData;
class UserCardInfo;

// What the kit asks of rooms above it, which define it.
namespace seams {

// The store.
bool IsAccountBound();           // to an identity card or a phone, as whoever pays must be
bool IsAppSupportCoupon();       // this edition has discount coupons
Task<> RequestDiscountCoupon();  // the player's, from the account
void ShowTreasureShop();         // at the page that sells Inori stones
void ShowCardShop();             // of the card exchange
// The box that makes crystals of Inori stones: what is given for how many.
void OfferCrystalsForStones(int stones, int crystals);

// Cards.
void GrowCard(const CardData& card, const UserCardInfo& userCard);  // none: a card of the table
void ShowSeasonSkills(const std::string& ids);                      // in a box; joined by "_"

// The treasure tower.
bool IsLayerSingleUseAwardReceived(int layer);
std::string TreasureTowerTicket();  // the item that pays for its draws; empty before it is known

// The profile of a player; nothing for no uid.
void ShowPlayer(const std::string& uid, bool canFight);

// The boxes that tell all about something.
void ShowObjInfo(const std::string& name, const std::string& description);

}  // namespace seams
