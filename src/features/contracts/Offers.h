#pragma once

// What other features may use of the contracts: their windows, the picker of contract cards, and the panel
// for whatever is done to one card at the price of materials.
#include "features/contracts/ContractCard.h"
#include "features/contracts/ContractInterface.h"
#include "features/contracts/ContractPieces.h"
#include "features/contracts/ContractSet.h"
#include "features/contracts/SelectConstract.h"
#include "features/contracts/TargetPanel.h"
