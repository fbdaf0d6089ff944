/*
 * Sends the operations of the abyss service, with their arguments packed into a JSON object. What
 * the player starts goes through the private Post, which reports a failure in a message box, while
 * the last three go straight to the client and stay silent. Nothing is stored here: the caller
 * awaits the answer and has it booked.
 */
#include "features/abyss/service/AbyssServiceController.h"

#include "net/GameServer.h"
#include "net/IndepServices.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

using Answer = AbyssServiceController::Answer;

// A coroutine, so it takes its arguments by value: it suspends during the request, and references
// might not last that long.
Answer AbyssServiceController::Post(std::string api, Json data, Asker asker) {
  const auto answer = co_await Services().abyss.Post(api, data, asker);
  // Being signed out raises no box here. The failed answer is still returned, so a caller must
  // test it before use.
  if (!answer && answer.httpError != GameServer::kSignedOut)
    GeneralMessageBoxController::PopOnce({}, answer.error());
  co_return answer;
}

Answer AbyssServiceController::GetRank(int group) {
  return Post("/api/getrank", Json::Object({{"group_id", group}}), Asker::Player);
}

Answer AbyssServiceController::EnterLayer(int layer) {
  return Post("/api/enterLayer", Json::Object({{"level", layer}}), Asker::Actor);
}

Answer AbyssServiceController::StartBattle(int stage) {
  return Post("/api/startBattle", Json::Object({{"stage", stage}}), Asker::Actor);
}

// The arguments are turned into JSON before this returns, so the references need not outlive the
// call. A manual battle sends Auto as false.
Answer AbyssServiceController::ContinueBattle(bool isManual, const std::string& battleId,
                                              const std::vector<std::string>& cards) {
  Json played = Json::Array();
  for (const std::string& card : cards) played.push(card);
  return Post(
      "/api/continueBattle",
      Json::Object({{"Auto", !isManual}, {"BattleId", battleId}, {"PlayCards", played}, {"test_win", false}}),
      Asker::Actor);
}

Answer AbyssServiceController::ChossePlayerBuff(int index) {
  return Post("/api/chossePlayerBuff", Json::Object({{"index", index}}), Asker::Actor);
}

Answer AbyssServiceController::RefreshPlayerInsBuff(Payment type) {
  return Post("/api/refreshPlayerInsBuff", Json::Object({{"type", static_cast<int>(type)}}), Asker::Actor);
}

Answer AbyssServiceController::UnlockCargo(int index) {
  return Post("/api/unlockCargo", Json::Object({{"index", index}}), Asker::Actor);
}

Answer AbyssServiceController::CargoBuy(int index, int id, int count) {
  return Post("/api/buy", Json::Object({{"index", index}, {"id", id}, {"count", count}}), Asker::Actor);
}

Answer AbyssServiceController::GetDynamicInfo() {
  return Services().abyss.Post("/api/getDynamicInfo", {}, Asker::Client);
}

Answer AbyssServiceController::GetBanner() {
  return Services().abyss.Post("/api/getBanner", {}, Asker::Client);
}

Answer AbyssServiceController::ShowTheme() {
  return Services().abyss.Post("/api/showTheme", {}, Asker::Debtor);
}
