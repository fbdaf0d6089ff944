#include "net/GameServer.h"

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "net/Envelope.h"
#include "net/HttpUtility.h"
#include "net/Seams.h"
#include "platform/Encoding.h"
#include "platform/Stage.h"
#include "platform/Text.h"

namespace {

constexpr int kFirstNumber = 1000, kLastFirstNumber = 9998;

std::string AddressOf(std::string_view host, std::string_view path) {
  host = host.substr(0, host.find_last_not_of('/') + 1);
  path.remove_prefix(std::min(path.find_first_not_of('/'), path.size()));
  return fmt::format("{}/{}", host, path);
}

Task<> Tell(Callback<const GameServer::Response&> callback, Task<GameServer::Response> answer) {
  callback(co_await answer);
}

struct Arrival {
  Http::Answer answer;
  bool late = false;
};

Task<Arrival> Exchange(Http::Request request) {
  int signIn = GameClient::Instance().SignIn;
  std::string address = request.address;
  Http::Answer answer = co_await HttpUtility::Post(std::move(request));
  if (signIn != GameClient::Instance().SignIn) {
    co_return Arrival{{.error = GameServer::kSignedOut}, true};
  }
  if (!answer.error.empty()) {
    DebugLog::Log(fmt::format("Operation \"{}\" failed because {}", address, answer.error));
  }
  co_return Arrival{std::move(answer)};
}

}  // namespace

GameServer& GameServer::Instance() {
  static Ref<GameServer> instance;
  if (!instance) instance = Stage::Find<GameServer>();
  if (!instance) instance = &Object::Create("GameServer").Add<GameServer>();
  return *instance;
}

GameServer::Operation GameServer::prepare(std::string_view operation, Form form) {
  const GameClient& client = GameClient::Instance();
  if (m_n32Opid == 0) m_n32Opid = Random::Whole(kFirstNumber, kLastFirstNumber + 1);
  ++m_n32Opid;
  if (!client.ConsoleMode()) {
    form.Add("pvpNewVersion", 1);
    form.Add("OpenCardChip", 1);
  }

  std::vector<std::string> parts = Text::Split(operation, "?");
  const std::string& path = parts[0];
  bool absolute = HttpUtility::IsWebAddress(path);
  std::string address = absolute ? path : AddressOf(client.m_strHost, path);
  std::string query = fmt::format("{}&v={}&{}", parts.size() > 1 ? parts[1] : "", m_n32Opid, client.Param());
  std::string uid = seams::PlayerUid();
  query += "&encrypt=" + Envelope::Signature({*client.m_strRequestSalt, client.m_strHost, uid}, m_n32Opid);

  if (!client.m_strEncryptedKey->empty() && !form.fields().empty()) {
    form = Envelope::Packed(query, form, Envelope::RandomPadding(), *client.m_strEncryptedKey);
  } else {
    address += "?" + query;
  }
  return {.request = {.address = std::move(address),
                      .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                      .body = Encoding::Form(form.fields())},
          .checkVersion = !absolute};
}

Task<GameServer::Response> GameServer::Send(Operation operation, bool filter) {
  std::string address = operation.request.address;
  auto [answer, late] = co_await Exchange(std::move(operation.request));
  Response response = Response::Failed(answer.error);
  response.late = late;
  if (answer.error.empty()) {
    if (Json body = Json::TryParse(answer.body)) {
      response = Response(body, operation.checkVersion);
      if (!response)
        DebugLog::Log(fmt::format("Operation \"{}\" failed because {}", address, response.ErrorMessage()));
    } else {
      DebugLog::LogError(fmt::format("Error: HTTP Server return {} bytes without JSON from {}",
                                     answer.body.size(), address));
    }
  }
  // A fault in it must not cost the caller the answer.
  if (filter) Log::Guard("the message filter", [&] { MessageFilter(response); });
  co_return response;
}

Task<GameServer::Response> GameServer::Request(std::string operation, Form form) {
  return Send(Instance().prepare(operation, std::move(form)), true);
}

void GameServer::Request(std::string operation, Form form, Callback<const Response&> callback) {
  Tell(std::move(callback), Request(std::move(operation), std::move(form)));
}

Task<GameServer::Response> GameServer::RequestNoFilter(std::string operation, Form form) {
  return Send(Instance().prepare(operation, std::move(form)), false);
}

Task<GameServer::Response> GameServer::RequestRaw(std::string address, std::string body) {
  return Send({.request = {.address = std::move(address),
                           .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                           .body = std::move(body)}},
              true);
}

Task<std::optional<std::string>> GameServer::RequestStreamParseJson(std::string operation, Form form) {
  Arrival arrival = co_await Exchange(Instance().prepare(operation, std::move(form)).request);
  if (!arrival.answer.error.empty()) co_return std::nullopt;
  co_return std::move(arrival.answer.body);
}
