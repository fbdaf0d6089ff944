/*
 * Signs the player in with the saved passport and learns where the independent services are. The
 * login sets the host, posts past the filter, renews the sign-in mark and then runs the filter
 * itself. The token it stores goes into the headers of requests to the independent services.
 */
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "net/GameServer.h"
#include "net/IndepServices.h"
#include "net/Loading.h"
#include "net/Seams.h"
#include "platform/system/Log.h"

namespace {

// The Chinese edition signs players in by itself and must know their age; elsewhere a channel does.
Task<> MayPlay() {
  const GameClient& client = GameClient::Instance();
  if (client.hasPlatform(GameClient::AuthPlatform::None) && *client.m_strLanguage == "chs") {
    co_await Reply([](Callback<> mayPlay) { seams::CheckIdentity(std::move(mayPlay)); });
  }
}

}  // namespace

// The loading box covers the request alone, since the question before it may never be answered.
Task<GameServer::Response> GameServer::Login() {
  co_await MayPlay();
  Loading loading(nullptr);
  co_return co_await LoginForPassport();
}

Task<GameServer::Response> GameServer::LoginForPassport() {
  GameClient& client = GameClient::Instance();
  seams::Passport passport = seams::SavedPassport();
  // Must be set before the request, whose address and signature are both built from it.
  client.m_strHost = passport.GameServerIP;
  DebugLog::Log("Start login to " + client.m_strHost);
  Response answer = co_await RequestNoFilter("login.php?do=PassportLogin", {{"Udid", client.UDID()},
                                                                            {"time", passport.Timestamp},
                                                                            {"UserName", passport.UserName},
                                                                            {"Origin", *client.m_strOrigin},
                                                                            {"key", passport.Key},
                                                                            {"Password", passport.Uid},
                                                                            {"Devicetoken", ""}});
  // Leaves before the mark and the token are touched, which by now may belong to another sign-in.
  if (answer.SignedOut()) co_return answer;
  // The object dies with this statement, but its control block still differs from the old one. So
  // requests sent before it find the sign-in changed, and a late refusal of theirs is not told
  // again.
  Instance().signInLost = std::make_shared<char>();  // gone at once: what refuses this one is told for itself
  Log::Guard("the message filter", [&] { MessageFilter(answer, Asker::Player); });
  DebugLog::Log(fmt::format("Login GameServer using Passport: {}", answer ? "Success" : "Failed"));
  // A failed login has no data, so the former token stays.
  if (Json token = answer.Data()["aacrole_token"]) Instance().aacrole_token = token.text();
  co_return answer;
}

Task<GameServer::Response> GameServer::GetIndepServicesURLs() {
  const std::string operation = "aacrole.php?do=getUrl";
  Response answer = co_await Request(operation);
  // The second attempt asks as Player, which repeats it after network failures and tells of the
  // last one.
  if (!answer) answer = co_await Request(operation, {}, Asker::Player);  // else the whole sign-in begins anew
  IndepServices& services = IndepServices::Instance();
  // The first pair is spelt out to give the list its type; the others are converted to it.
  for (auto [name, service] : {std::pair{"abyss", &services.abyss},
                               {"bpass", &services.bpass},
                               {"xeno", &services.xeno},
                               {"lottery", &services.lottery},
                               {"qcenter", &services.qcenter}}) {
    // A service that the answer does not name, or every one after a failure, keeps the host it
    // had.
    if (Json host = answer.Data()[name]) service->Init(host.text());
  }
  co_return answer;
}
