// Battles of factions. Nobody waits in the queue here: the answer is the battle.

#include "sample/battle/Battles.h"

namespace sample {
namespace {

void FightForFaction(Call& call) {
  Fight(call, {.defender = Rival(call.game, "Banner Guard", 33), .manual = false});
  call.answer.set("code", 0);
}

const Operations kFactions{
    {"forceBattle.php?do=GetFightResult", FightForFaction},
    {"crossServerBattle.php?do=GetFightResult", FightForFaction},
};

}  // namespace
}  // namespace sample
