#pragma once

#include "platform/values/Json.h"

// What the rewards ask of features that they do not know, which define it.
namespace seams {

void OfferSignAward(const Json& rows);  // the month's awards for signing in, in a box of their own

}  // namespace seams
