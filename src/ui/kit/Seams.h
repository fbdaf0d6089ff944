#pragma once

#include "platform/Task.h"

class CardData;

// What the kit asks of rooms above it, which define it.
namespace seams {

// The store.
bool IsAccountBound();           // to an identity card or a phone, as whoever pays must be
bool IsAppSupportCoupon();       // this edition has discount coupons
Task<> RequestDiscountCoupon();  // the player's, from the account
void ShowTreasureShop();         // at the page that sells Inori stones
void ShowCardShop();             // of the card exchange

void ShowBaseCard(const CardData& card);  // in the box that tells all about it

}  // namespace seams
