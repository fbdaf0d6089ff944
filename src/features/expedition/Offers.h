#pragma once

// What other features may use of the star expedition.
#include "features/expedition/team/StarExpeditionCardsRunes.h"
