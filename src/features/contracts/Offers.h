#pragma once

// What other features may use of the contracts: their windows, and the picker of contract cards.
#include "features/contracts/ContractCard.h"
#include "features/contracts/ContractInterface.h"
#include "features/contracts/ContractPieces.h"
#include "features/contracts/ContractSet.h"
#include "features/contracts/SelectConstract.h"
