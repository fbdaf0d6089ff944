#pragma once

// What other features may use of the crystal abyss. The xeno front shows entries, runes and ranks as it does.
//
// Their looks lie in GUI/CrystalAbyss/Parts/. The abyss asks through AbyssServiceController and books in
// UserAbyssData.

#include "features/abyss/entries/CrystalAbyssEntryDetails.h"
#include "features/abyss/entries/EntryDetailsPopup.h"
#include "features/abyss/entries/RunesItemDetail.h"
#include "features/abyss/hub/CrystalAbyssNotice.h"
#include "features/abyss/ranks/CrystalAbyssReceiveReward.h"
#include "features/abyss/ranks/RankRows.h"
#include "features/abyss/service/AbyssServiceController.h"
