#pragma once

#include "net/GameServer.h"

// What the client owes the server, such as word that a guide is over: sent in silence, and again until it has
// been taken or the player signs out.
//
//   Owe("user.php?do=EditFresh", {{"FreshStep", "7_7"}});
//
// `lost`: it has been sent before, and the answer got lost. A refusal then means that it has been taken.
Task<GameServer::Response> Owe(std::string operation, Form form, bool lost = false);
