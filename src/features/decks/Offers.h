#pragma once

// What other features may use of the decks: their windows, and all that lists, picks and places the player's
// cards and runes. The windows here are the examples; `editor/UICardsRunesSet` uses nearly everything.

#include "features/decks/DeckSource.h"
#include "features/decks/editor/UICardsRunesSet.h"
#include "features/decks/lists/CardFilter.h"
#include "features/decks/lists/CardLoop.h"
#include "features/decks/lists/Choices.h"
#include "features/decks/lists/Owned.h"
#include "features/decks/lists/SelectCampName.h"
#include "features/decks/lists/WidthOrHeight.h"
#include "features/decks/overview/UICardGroup.h"
#include "features/decks/picker/SelectBase.h"
#include "features/decks/slots/GroupSlots.h"
#include "features/decks/slots/PlaceSlots.h"
