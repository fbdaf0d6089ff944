#pragma once

#include "net/GameServer.h"

// For what others call the player into, such as a live battle: they wait for him, and there is no button to
// press again. So a lost answer is asked for anew, and only the last failure is told.
Task<GameServer::Response> Insist(std::string operation, Form form);
