#pragma once

#include "net/GameServer.h"

// For what the client asks by itself while the player is busy with something else. He is told of a failure only
// when it ends his sign-in; what a success brings for the whole client is taken as ever.
Task<GameServer::Response> RequestQuietly(std::string operation, Form form = {});
