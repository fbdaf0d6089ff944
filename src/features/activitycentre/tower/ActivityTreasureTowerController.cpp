/*
 * Sends the treasure tower's requests to the lottery service and copies what comes back into Data.
 * A status request replaces or clears Data as a whole, a draw or an exchange patches single fields
 * of a Data that is already there, and the claims leave it alone. All but the status request go
 * through Post, which turns an answer into either a record or a message, so its callers need only
 * check whether a record came.
 */
#include "features/activitycentre/tower/ActivityTreasureTowerController.h"

#include <map>

#include "data/player/UserData.h"
#include "net/Ask.h"
#include "ui/kit/Seams.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

namespace {

constexpr int kClosed = 10001;

// The texts of the statuses that mean something else for each operation; an empty one is not told.
using Refusals = std::map<int, std::string>;

// The refusals come by value so that the text for a closed tower can be added for every operation.
// A status without an entry gets the general text with the HTTP code.
void TellFailure(const RestServiceClient::Response& answer, Refusals refusals) {
  refusals[kClosed] = "ac-treasure-tower-errorcode-1";
  const auto known = refusals.find(answer.status());
  if (known == refusals.end()) {
    GeneralMessageBoxController::Pop("ac-treasure-tower-errorcode-10",
                                     std::vector{std::to_string(answer.httpResponseCode)});
  } else if (!known->second.empty()) {
    GeneralMessageBoxController::Pop(known->second);
  }
}

// The strings and the body are taken by value, so the coroutine holds its own copies while it
// waits, after the caller's temporaries are gone.
template <class Record>
Task<std::optional<Record>> Post(const Session&, std::string api, Json body, Refusals refusals) {
  const auto answer = co_await Act(nullptr, Services().lottery, api, body);
  auto record = answer ? rest::Answer<Record>(answer.data()) : std::nullopt;
  if (ask::IsLost(answer))
    GeneralMessageBoxController::PopOnce("net.lost");  // who tries again may pay again
  else if (!record)
    TellFailure(answer, refusals);
  co_return record;
}

Task<bool> Claim(const Session& session, std::string api, Json body, std::string refusal) {
  const auto claim = co_await Post<ClaimAwardsResponseData>(session, api, body, {{10002, refusal}});
  // An empty list of awards is still a successful claim; there is just nothing to show.
  if (claim && !claim->Awards.empty()) rest::ShowReceived(claim->Awards);
  co_return claim.has_value();
}

}  // namespace

Task<bool> ActivityTreasureTowerController::RequestTreasureTowerStatus(bool isOpenUI) {
  const auto answer = co_await Services().lottery.Post("/api/lottery/tower/get", {},
                                                       isOpenUI ? Asker::Player : Asker::Client);
  const auto status = answer ? rest::Answer<TreasureTowerResponseData>(answer.data()) : std::nullopt;
  // Gone means a good answer without data, or the closed status. Data that came but could not be
  // read is neither, so the earlier status stays.
  const bool isGone = answer ? !answer.data() : answer.status() == kClosed;
  // When the tower is gone, status is empty and clears Data, yet isKnown becomes true, because the
  // service has told.
  if (status || isGone) Data = status, isKnown = true;
  if (status) co_return true;
  if (isOpenUI) TellFailure(answer, {{10002, ""}});
  co_return false;
}

Task<std::optional<ClimbLayerResponseData>> ActivityTreasureTowerController::RequestChallengeTreasureTower(
    bool useCredit) {
  const auto draw = co_await Post<ClimbLayerResponseData>(
      Session::Current(), "/api/lottery/tower/challenge/draw", Json::Object({{"use_credit", useCredit}}),
      {{10002, "ac-treasure-tower-errorcode-3"}, {10003, "ac-treasure-tower-errorcode-6"}});
  if (draw && Data) {
    Data->CreditPropCount = draw->CreditPropCount;
    Data->CreditConsumed = draw->CreditConsumed;
    Data->Challenge = draw->Challenge;
  }
  co_return draw;
}

Task<bool> ActivityTreasureTowerController::ClaimTreasureTowerExchangeCredit(int stone) {
  const auto bought = co_await Post<CreditExchangeResponseData>(
      Session::Current(), "/api/lottery/tower/credit/exchange", Json::Object({{"stone", stone}}),
      {{10002, "ac-treasure-tower-errorcode-5"}});
  if (!bought) co_return false;
  if (Data) Data->CreditPropCount = bought->CreditPropCount;
  // The answer brings only the new credit count, so the player's info is requested separately, and
  // the result does not wait for it.
  UserData::RequestUserInfo();
  co_return true;
}

Task<bool> ActivityTreasureTowerController::ClaimTreasureTowerLayerReward(int index) {
  return Claim(Session::Current(), "/api/lottery/tower/challenge/claim",
               Json::Object({{"award_index", index}}), "ac-treasure-tower-errorcode-7");
}

Task<bool> ActivityTreasureTowerController::ClaimTreasureTowerCreditcumlReward() {
  return Claim(Session::Current(), "/api/lottery/tower/creditcuml/claim", {},
               "ac-treasure-tower-errorcode-4");
}

bool seams::IsLayerSingleUseAwardReceived(int layer) {
  const auto& tower = ActivityTreasureTowerController::Instance().Data;
  return tower && tower->IsLayerSingleUseAwardReceived(layer);
}

std::string seams::TreasureTowerTicket() {
  const auto& tower = ActivityTreasureTowerController::Instance().Data;
  return tower ? std::to_string(tower->CurrencyPropID) : "";
}
