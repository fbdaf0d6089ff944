// What every answer goes through before its caller sees it.

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "net/GameServer.h"
#include "net/Loading.h"
#include "net/RequestQuietly.h"
#include "net/Seams.h"

namespace {

// The failures that ask for more than a message.
enum Failure { SignInAgain = 1, SignOut = 2, LacksEnergy = 4 };

std::weak_ptr<void> errorBox;  // held by the box that tells of a lost connection, however it is closed

void TakeNews(const GameServer::Response& answer) {
  if (auto time = answer.ServerTime()) seams::SetServerTime(*time);
  if (Json reached = answer.Achievements(); !reached.empty()) {
    DebugLog::Log(reached.dump());
    for (Json achievement : reached) seams::PopNotice("恭喜您，获得成就:$0", {achievement["Name"].text()});
  }
  if (auto version = answer.Version()) GameClient::Instance().CheckVersion(*version);
}

// However many requests fail together, one box tells of it.
void TellNetError(const GameServer::Response& answer) {
  if (GameServer::existErrorBox()) return;
  auto mark = std::make_shared<char>();
  errorBox = mark;
  Log::Info(answer.m_strwwwError);
  seams::PopBox("http_io", {}, {Forever, [mark](int) {}});
}

// What a box leads to. Several requests may have brought a box each, and boxes outlast a logout; their
// actions end with the sign-in.
Callback<int> Then(void (*action)()) {
  return {&Session::Current(), [action](int) { action(); }};
}

}  // namespace

bool GameServer::existErrorBox() {
  return !errorBox.expired();
}

void GameServer::MessageFilter(const Response& answer) {
  if (answer) return TakeNews(answer);
  if (answer.NetError()) return TellNetError(answer);
  std::string message = answer.ErrorMessage();
  switch (answer.Type()) {
    case SignInAgain:
      if (seams::HubIsRoot()) seams::PopBox({}, message, Then([] { Login(); }));
      return seams::PopBox({}, message);
    case SignOut:
      return seams::PopBox({}, message, Then([] { GameClient::Instance().Logout(); }));
    case LacksEnergy:
      return seams::PopBox({}, message, Then(seams::PopBuyEnergy));
    default:
      return seams::PopBox({}, message);
  }
}

Task<GameServer::Response> RequestQuietly(std::string operation, Form form) {
  const auto answer = co_await GameServer::RequestNoFilter(std::move(operation), std::move(form));
  if (answer || answer.Type() == SignInAgain || answer.Type() == SignOut)
    Log::Guard("the message filter", [&] { GameServer::MessageFilter(answer); });
  co_return answer;
}
