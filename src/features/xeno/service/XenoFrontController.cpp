/*
 * Sends each operation of the service as one request and returns its response. Answers that are to
 * be kept go through Store, which turns the data into a record and puts it into UserXenoFrontData.
 * The others go straight to Post and leave their data to the caller. Both ways meet in Post, which
 * also shows the failures.
 */
#include "features/xeno/service/XenoFrontController.h"

#include "features/xeno/service/UserXenoFrontData.h"
#include "net/GameServer.h"
#include "net/IndepServices.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"

using namespace xeno;
using Answer = XenoFrontController::Answer;

namespace {

// Who has pressed for it is told why it has failed, also when `store` finds the answer incomplete.
Answer Post(std::string api, Json data, Asker asker, std::function<bool(const Json&)> store = {}) {
  auto answer = co_await Services().xeno.Post(std::move(api), std::move(data), asker);
  // `store` runs only on a good answer. When it returns false the answer is replaced by a failed
  // one, so callers have a single kind of failure to handle.
  if (answer && store && !store(answer.data()))
    answer = RestServiceClient::Response::Failed(
        Common::FillByKey(asker == Asker::Actor ? "net.lost" : "xeno.noAnswer"));
  // Requests made as Asker::Client fail without a box, and so does one that failed because the
  // session is signed out.
  if (!answer && asker != Asker::Client && answer.httpError != GameServer::kSignedOut)
    GeneralMessageBoxController::PopOnce("", answer.error());
  co_return answer;
}

// T is deduced from `place` alone. type_identity_t keeps `complete` out of the deduction, so that
// a lambda without captures can be passed and converts to the function pointer.
template <class T>
Answer Store(std::string api, T UserXenoFrontData::* place, Asker asker,
             std::type_identity_t<bool (*)(const T&)> complete = nullptr) {
  return Post(std::move(api), {}, asker, [=](const Json& data) {
    // The data may be a text that itself holds JSON; then it is parsed before the record is made.
    const T record(data.isText() ? Json::TryParse(data.text()) : data);
    constexpr bool mayLack = std::is_same_v<T, ReplaceSquadInfo>;  // nothing has been uploaded yet
    if ((!record && !mayLack) || (complete && !complete(record))) return false;
    UserXenoFrontData::Instance().*place = record;
    return true;
  });
}

// The award requests share this form and send 0 for what they do not use: GetDaliyaward(3) sends
// award_id 0, fight_times 3 and rank_type 0.
Json AwardParm(int awardId, int fightTimes, int rankType) {
  return Json::Object({{"award_id", awardId}, {"fight_times", fightTimes}, {"rank_type", rankType}});
}

bool HasResult(const XenoFrontResult& battle) {
  return static_cast<bool>(battle.result());
}

}  // namespace

Answer XenoFrontController::GetXenoFrontInfo(Asker asker) {
  return Store("/api/getXenofront", &UserXenoFrontData::xenoFrontInfo, asker,
               [](const XenoFrontInfo& info) { return info.showdata() && info.settle(); });
}

Answer XenoFrontController::GetBlessInfo(Asker asker) {
  return Store("/api/roleBlessModInfo", &UserXenoFrontData::userBlessInfo, asker);
}

// A match that does not come about needs no opponent.
Answer XenoFrontController::StartMatch() {
  return Store("/api/roleMatchedInfo", &UserXenoFrontData::roleMatchInfo, Asker::Actor,
               [](const RoleMatchInfo& match) {
                 // A match status of 2 passes without a desk, while a status of 1 without one
                 // counts as failed.
                 return match.result() && (match.Desk() || !match.result().goesOn());
               });
}

Answer XenoFrontController::StartBattle() {
  return Store("/api/battle", &UserXenoFrontData::xenoFrontResult, Asker::Actor, HasResult);
}

Answer XenoFrontController::GetRank() {
  return Store("/api/getRank", &UserXenoFrontData::xenoFrontRankDate, Asker::Player);
}

Answer XenoFrontController::StartMatchForTempBattle() {
  // Only the desk is checked here; a missing result does not fail the request.
  return Store("/api/roleDefCardGroup", &UserXenoFrontData::roleMatchInfoForTempBattle, Asker::Player,
               [](const RoleMatchInfo& match) { return static_cast<bool>(match.Desk()); });
}

Answer XenoFrontController::StartTempBattle() {
  return Store("/api/practicbattle", &UserXenoFrontData::xenoFrontTempResult, Asker::Player, HasResult);
}

Answer XenoFrontController::GetDefenseCardGroup() {
  return Store("/api/roleDefCardGroupAll", &UserXenoFrontData::replaceSquadInfo, Asker::Player);
}

Answer XenoFrontController::SaveDefenseCardGroup() {
  // The request itself carries no squad.
  return Post("/api/roleDefCardSave", {}, Asker::Actor);
}

Answer XenoFrontController::BuyBlseeExp(int exp) {
  return Post("/api/buyExp", Json::Object({{"buy_exp", exp}}), Asker::Actor);
}

Answer XenoFrontController::SaveBlessMod(const Ids& ids) {
  Json list = Json::Array();
  // Ids are texts in the records but go out as whole numbers, in the order given.
  for (const std::string& id : ids) list.push(Json(id).integer());
  return Post("/api/roleBlessModSave", Json::Object({{"role_choosed_mods", list}}), Asker::Actor);
}

Answer XenoFrontController::GetDaliyaward(int fightTimes) {
  return Post("/api/daliyawardget", AwardParm(0, fightTimes, 0), Asker::Actor);
}

Answer XenoFrontController::GetSeasonaward(int id) {
  return Post("/api/seasonawardget", AwardParm(id, 0, 0), Asker::Actor);
}

Answer XenoFrontController::GetRankAward(int type) {
  return Post("/api/getRankAward", AwardParm(0, 0, type), Asker::Player);
}

Answer XenoFrontController::Settlement() {
  return Post("/api/settlement", {}, Asker::Actor);
}

Answer XenoFrontController::GetBattleRecord() {
  return Post("/api/getBattleRecord", {}, Asker::Player);
}

Answer XenoFrontController::PlayBattleReport(const std::string& id, const std::string& type) {
  return Post("/api/getBattleRecordById", Json::Object({{"battle_id", id}, {"battle_type", type}}),
              Asker::Player);
}
