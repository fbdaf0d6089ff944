// What battles ask of the crystal abyss.

#include "battle/Seams.h"

#include "net/IndepServices.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

static Task<RestServiceClient::Response> Post(std::string api, Json data) {
  const auto answer = co_await Services().abyss.Post(api, data);
  if (!answer) GeneralMessageBoxController::Pop({}, answer.error(), {});
  co_return answer;
}

Task<RestServiceClient::Response> seams::StartAbyssBattle(int stage) {
  return Post("/api/startBattle", Json::Object({{"stage", stage}}));
}

Task<RestServiceClient::Response> seams::ContinueAbyssBattle(bool manual, std::string battleId,
                                                             std::vector<std::string> cards) {
  Json played = Json::Array();
  for (const std::string& card : cards) played.push(card);
  return Post(
      "/api/continueBattle",
      Json::Object({{"Auto", !manual}, {"BattleId", battleId}, {"PlayCards", played}, {"test_win", false}}));
}
