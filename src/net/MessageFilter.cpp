// What every answer goes through before its caller sees it.

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "net/GameServer.h"
#include "net/Loading.h"
#include "net/Seams.h"

namespace {
// The failures that ask for more than a message.
enum Failure { SignInAgain = 1, SignOut = 2, LacksEnergy = 4 };
}  // namespace

void GameServer::MessageFilter(const Response& answer) {
  if (answer.late) return;
  if (answer) return TakeNews(answer);
  if (answer.NetError()) return TellNetError(answer);
  std::string message = answer.ErrorMessage();
  switch (answer.Type()) {
    case SignInAgain:
      if (seams::HubIsRoot()) seams::PopBox({}, message, [](int) { LoginAgain(); });
      return seams::PopBox({}, message);
    case SignOut:
      return seams::PopBox({}, message, [](int) { GameClient::Instance().Logout(); });
    case LacksEnergy:
      return seams::PopBox({}, message, [](int) { seams::PopBuyEnergy(); });
    default:
      return seams::PopBox({}, message);
  }
}

void GameServer::TakeNews(const Response& answer) {
  if (auto time = answer.ServerTime()) seams::SetServerTime(*time);
  if (Json reached = answer.Achievements(); !reached.empty()) {
    DebugLog::Log(reached.dump());
    for (Json achievement : reached) seams::PopNotice("恭喜您，获得成就:$0", {achievement["Name"].text()});
  }
  if (auto version = answer.Version()) GameClient::Instance().CheckVersion(*version);
}

// However many requests fail together, one box tells of it. It holds the mark, so that no way of closing it
// can leave the mark behind.
void GameServer::TellNetError(const Response& answer) {
  if (Instance().existErrorBox()) return;
  auto mark = std::make_shared<char>();
  Instance().errorBox_ = mark;
  Log::Info(answer.m_strwwwError);
  seams::PopBox("http_io", {}, {Forever, [mark](int) {}});
}
