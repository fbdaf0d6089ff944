// What every answer goes through before its caller sees it.

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "net/Failure.h"
#include "net/GameServer.h"
#include "net/Seams.h"
#include "platform/system/Log.h"

namespace {

// Handles what a successful answer may carry for the whole client, whatever was asked: the
// server's time, achievements just reached and the version. Each is optional.
void TakeNews(const GameServer::Response& answer) {
  if (auto time = answer.ServerTime()) seams::SetServerTime(*time);
  if (Json reached = answer.Achievements(); !reached.empty()) {
    DebugLog::Log(reached.dump());
    for (Json achievement : reached) seams::PopNotice("恭喜您，获得成就:$0", {achievement["Name"].text()});
  }
  if (auto version = answer.Version()) GameClient::Instance().CheckVersion(*version);
}

// The parameter is held until Login has ended, so signInLost does not expire and failures that
// arrive meanwhile open no second box.
Task<> SignInAnew(std::shared_ptr<void> mark) {
  co_await GameServer::Login();
}

// From now on every request fails. One box tells of it, and leads to one new sign-in or one logout.
void TellLostSignIn(const GameServer::Response& answer) {
  // Only a weak reference is kept here. The box's callback owns the mark, so once that is released
  // and no sign-in runs, a later loss can be told again.
  std::weak_ptr<void>& lost = GameServer::Instance().signInLost;
  if (!lost.expired()) return;
  const auto mark = std::make_shared<char>();
  lost = mark;
  const bool again = answer.Type() == SignInAgain;
  seams::PopBox({}, answer.ErrorMessage(), {&Session::Current(), [mark, again](int) {
                                              if (!again) return GameClient::Instance().Logout();
                                              if (seams::HubIsRoot()) SignInAnew(mark);
                                            }});
}

}  // namespace

// The order matters: a lost sign-in is told even to the silent askers, Client and Debtor, because
// it comes before the check that lets them go.
void GameServer::MessageFilter(const Response& answer, Asker asker) {
  if (answer) return TakeNews(answer);
  const int type = answer.Type();
  if (IsSignInLost(type)) return TellLostSignIn(answer);
  if (asker == Asker::Client || asker == Asker::Debtor) return;
  if (answer.NetError()) {
    Log::Info(answer.m_strwwwError);
    // An Actor's request may have been carried out although its answer got lost, so he gets a
    // different text from someone who merely looked.
    const bool mayHaveCounted = asker == Asker::Actor && !seams::PlayerUid().empty();
    return seams::PopBox(mayHaveCounted ? "net.lost" : "http_io", {});
  }
  Callback<int> then;
  if (type == LacksEnergy) then = {&Session::Current(), [](int) { seams::PopBuyEnergy(); }};
  seams::PopBox({}, answer.ErrorMessage(), then);
}
