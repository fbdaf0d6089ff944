/*
 * Sets up the message parsers of realtime battles and the coop maze.
 */
#include "battle/live/RealtimeBattleMessageParser.h"
#include "features/coopmaze/CoopMazeMessageParser.h"
#include "net/Seams.h"

void seams::RegisterLiveMessages() {
  RealtimeBattleMessageParser::Init();
  CoopMazeMessageParser::Init();
}
