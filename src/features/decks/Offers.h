#pragma once

// What other features may use of the decks: their windows, and all that lists, picks and places the player's
// cards and runes. The windows here are the examples; `editor/UICardsRunesSet` uses nearly everything.
//
// - Which cards or runes, in what order: ListCards(sort, filter) with a CardFilter; ListRunes.
// - The wheels for order, stars, race and season: `decks::Rechoose(*this, decks::kStars, star)`.
// - A strip of cards, to be marked: CardLoop. CardElement and RuneElement also stand alone.
// - A target or materials, picked in a window: SelectBase::Open; read the record's m_strIDs in OnRefresh. Its
//   `refusal` tells why a tap does not take what is listed; `DropRefused` comes before the choice is used.
// - Slots to fill: UICardPlaceMain and UIRunePlaceMain. Slots to look at: UICardMain and UIRuneMain.
// - A mode's own deck in the editor: `OpenWindow(&UICardsRunesSet::Init, true, DeckSource::Special(...))`.
// - An editor with a pool and rules of its own derives from DeckEditor, as the arena king's does.
//
// Their pieces of layout lie in GUI/CardGroup/Parts/: Wheels, Carousel, CardPlaces, RunePlaces, DeckCards and
// DeckRunes.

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
