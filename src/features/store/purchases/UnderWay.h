#pragma once

#include "features/store/catalogue/GoodsData.h"

// What the player has paid for may take a while to arrive: the account service has yet to confirm the order,
// to hear of it from an operator, or to hand the goods to the game server. Meanwhile nobody is sold again
// what he can have but once.
namespace store {

void NotePaid(const GoodsData& goods);          // it counts as under way for some minutes
void NoteListed(const GoodsData& goods);        // as they are sold now: what "limitNum" counts has arrived
std::int64_t UnderWay(const GoodsData& goods);  // how many of these
void TellUnderWay();

}  // namespace store
