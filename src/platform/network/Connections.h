#pragma once

namespace Http {

// For so long no request uses a kept connection: after a sleep of the computer, whoever was at its other end
// may have given it up, and could tell nobody. Later they are too old to be used.
void OnlyNewConnections(int seconds = 5);

}  // namespace Http
