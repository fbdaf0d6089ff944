#pragma once

#include <string>
#include <vector>

#include "net/RestServiceClient.h"

// What battles ask of features, which define it. The tutorial is told through ui/framework/Guide.h.
namespace seams {

// Where the player stands in the evil wave.
struct EvilWavePlace {
  std::string mapId;
  int x = 0, y = 0;
  std::string stepId;
};
EvilWavePlace CurrentEvilWavePlace();

// The crystal abyss has a service of its own. The player is told when that fails.
Task<RestServiceClient::Response> StartAbyssBattle(int stage);
Task<RestServiceClient::Response> ContinueAbyssBattle(bool manual, std::string battleId,
                                                      std::vector<std::string> cards);

}  // namespace seams
