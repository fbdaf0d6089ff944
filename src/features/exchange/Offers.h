#pragma once

// What other features may use of the card exchange.
#include "features/exchange/MagicCardFragment.h"
#include "features/exchange/cards/CardExchange.h"
#include "features/exchange/runes/RuneExchange.h"
