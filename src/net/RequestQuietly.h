#pragma once

#include "net/GameServer.h"

// For what the client asks by itself while the player is busy with something else. He is told of a failure
// only when it ends his sign-in. What answers carry for the whole client, such as the time, is read as usual.
Task<GameServer::Response> RequestQuietly(std::string operation, Form form = {});
