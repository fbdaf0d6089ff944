#pragma once

#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/Seams.h"

inline Task<GameServer::Response> AskCrystalRate(const Component* asker) {
  return Ask(asker, "InoriExchange.php?do=GetChangeInfoByStone");
}

inline void OfferCrystalsAt(const GameServer::Response& rate) {
  if (!rate) return;
  seams::OfferCrystalsForStones(Narrow(rate["InoriStoneChangeNum"].integer()),
                                Narrow(rate["StoneChangeToCashNum"].integer()));
}

// What the plus beside the player's crystals does: it offers to make more of Inori stones.
inline Task<> OfferCrystals(const Component* asker) {
  OfferCrystalsAt(co_await AskCrystalRate(asker));
}
