// What battles ask of the crystal abyss.

#include "battle/Seams.h"

#include "features/abyss/service/AbyssServiceController.h"

// Passes the battle code's requests to start or continue an abyss fight straight to
// AbyssServiceController and hands back its task, so battles need not include the abyss feature.
Task<RestServiceClient::Response> seams::StartAbyssBattle(int stage) {
  return AbyssServiceController::StartBattle(stage);
}

Task<RestServiceClient::Response> seams::ContinueAbyssBattle(bool manual, std::string battleId,
                                                             std::vector<std::string> cards) {
  return AbyssServiceController::ContinueBattle(manual, battleId, cards);
}
