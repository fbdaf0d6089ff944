#pragma once

// What other features may use of the endless palace:
//
//   EndlessPalaceControl::ShowObjInfo(item->Name(), item->Description());
//   <template field="m_objTemplate" use="GUI/EndlessPalace/RankAwardItem"/>  // a PalaceRankAwardItem

#include "features/palace/EndlessPalaceControl.h"
#include "features/palace/PalaceRank.h"
