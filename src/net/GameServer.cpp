/*
 * Takes a request from its operation and form to a Response. Addresses, signatures and bodies are
 * built first; then the request waits until its asker may begin, is posted, read, marked if an act
 * crossed it, and shown to the message filter. Players and debtors go through a loop that repeats
 * lost tries. The request number, the token and the mark of the sign-in live in the one GameServer
 * component, while the counts of Deed are shared with the independent services.
 */
#include "net/GameServer.h"

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "net/Deed.h"
#include "net/Envelope.h"
#include "net/Failure.h"
#include "net/HttpUtility.h"
#include "net/Patiently.h"
#include "net/Seams.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/values/Encoding.h"
#include "platform/values/Text.h"

int Deed::underWay = 0;
int Deed::done = 0;
double Deed::lookPasses = 0;

bool Deed::MayBegin(Asker asker) {
  return !Acts(asker) || Time::Real() >= lookPasses;
}

namespace {

constexpr int kFirstNumber = 1000, kLastFirstNumber = 9998;
const std::pair<std::string, std::string> kFormType{"Content-Type", "application/x-www-form-urlencoded"};

// Trims the slashes where the two meet, so that one joins them: "host//" and "/a.php" give
// "host/a.php". For a path of nothing but slashes, min turns npos into its length and leaves it
// empty.
std::string AddressOf(std::string_view host, std::string_view path) {
  host = host.substr(0, host.find_last_not_of('/') + 1);
  path.remove_prefix(std::min(path.find_first_not_of('/'), path.size()));
  return fmt::format("{}/{}", host, path);
}

struct Operation {
  Http::Request request;
  bool checkVersion = false;
};

// Has to run anew for each try, since it takes the next number, which goes into both the query and
// the signature.
Operation prepare(std::string_view operation, Form form) {
  const GameClient& client = GameClient::Instance();
  int& number = GameServer::Instance().m_n32Opid;
  // Zero means that nothing has been numbered yet. The increment follows the draw, so a draw of
  // 1000 sends 1001 first.
  if (number == 0) number = Random::Whole(kFirstNumber, kLastFirstNumber + 1);
  ++number;
  if (!client.ConsoleMode()) {
    form.Add("pvpNewVersion", 1);
    form.Add("OpenCardChip", 1);
  }

  std::vector<std::string> parts = Text::Split(operation, "?");
  const std::string& path = parts[0];
  bool absolute = HttpUtility::IsWebAddress(path);
  std::string address = absolute ? path : AddressOf(client.m_strHost, path);
  // With number 1001, "arena.php?do=GetRank" gives a query that begins "do=GetRank&v=1001&". An
  // operation without "?" leaves the part before "&v=" empty.
  std::string query = fmt::format("{}&v={}&{}", parts.size() > 1 ? parts[1] : "", number, client.Param());
  std::string uid = seams::PlayerUid();
  query += "&encrypt=" + Envelope::Signature({*client.m_strRequestSalt, client.m_strHost, uid}, number);

  // Packed, the query travels inside "z" and the address stays bare. Without a key or without
  // fields it is appended to the address instead, and the form goes out as it is.
  if (!client.m_strEncryptedKey->empty() && !form.fields().empty()) {
    form = Envelope::Packed(query, form, Envelope::RandomPadding(), *client.m_strEncryptedKey);
  } else {
    address += "?" + query;
  }
  // An absolute address may belong to another server, so its answer must neither set the clock nor
  // speak for the version of the tables.
  return {.request = {.address = std::move(address),
                      .headers = {kFormType},
                      .body = Encoding::Form(form.fields())},
          .checkVersion = !absolute};
}

GameServer::Response Read(const std::string& address, const Http::Answer& answer, bool checkVersion) {
  GameServer::Response response = GameServer::Response::Failed(answer.error);
  if (answer.error.empty()) {
    Json body = Json::TryParse(answer.body);
    if (!body) {
      DebugLog::LogError(fmt::format("Error: HTTP Server return {} bytes without JSON from {}",
                                     answer.body.size(), address));
      return response;
    }
    response = GameServer::Response(body, checkVersion);
  }
  if (!response) {
    DebugLog::Log(fmt::format("Operation \"{}\" failed because {}", address, response.ErrorMessage()));
  }
  return response;
}

// Each loss of the sign-in and each new one leaves another mark, dead or alive.
bool SignInHasChangedSince(const std::weak_ptr<void>& mark) {
  // owner_before compares the control blocks, which differ even after their objects have died.
  // Comparing what lock() returns would make two dead marks look equal.
  const std::weak_ptr<void>& now = GameServer::Instance().signInLost;
  return mark.owner_before(now) || now.owner_before(mark);
}

// Without a filter the asker counts as Client: it waits for no look, is no act, and its answer
// skips MessageFilter.
Task<GameServer::Response> Send(Operation operation, std::optional<Asker> filter) {
  const Ref<Session> session = &Session::Current();
  const Asker asker = filter.value_or(Asker::Client);
  co_await Until([asker] { return Deed::MayBegin(asker); });
  if (!session) co_return GameServer::Response::Failed(GameServer::kSignedOut);
  const Deed deed(asker);
  // Taken after the wait, so that acts which ended before this request went out do not count as
  // crossing it.
  const int done = Deed::done;
  const std::weak_ptr<void> mark = GameServer::Instance().signInLost;
  std::string address = operation.request.address;
  Http::Answer answer = co_await HttpUtility::Post(std::move(operation.request));
  // Checked before the answer is read or filtered, so that nothing meant for the last player
  // reaches the next one.
  if (!session) co_return GameServer::Response::Failed(GameServer::kSignedOut);
  GameServer::Response response = Read(address, answer, operation.checkVersion);
  // The count of underWay finds acts still running, the change in done those that ended meanwhile.
  // An act's own deed is still alive here, so its own answer counts as crossed.
  response.isCrossed = Deed::underWay > 0 || Deed::done != done;
  if (response && operation.checkVersion && answer.date) Clock::Correct(answer.date);
  // The player has been told already that this sign-in was lost.
  if (IsSignInLost(response.Type()) && SignInHasChangedSince(mark)) co_return response;
  // A fault in the filter must not cost the caller the answer.
  if (filter) Log::Guard("the message filter", [&] { GameServer::MessageFilter(response, *filter); });
  co_return response;
}

Task<GameServer::Response> SendAgain(Session& session, std::string operation, Form form, Asker asker) {
  // A debtor also repeats after a lost sign-in; for a player that is a final answer.
  const auto isLost = [asker](const GameServer::Response& answer) {
    return answer.NetError() || (asker == Asker::Debtor && IsSignInLost(answer.Type()));
  };
  const Asker tries = asker == Asker::Debtor ? asker : Asker::Client;  // in silence
  // The lambda keeps its own operation and form and prepares them on every call, so a repeated try
  // carries a fresh number and signature.
  const auto answer = co_await Patiently<GameServer::Response>(
      session, asker, [=] { return Send(prepare(operation, form), tries); }, isLost);
  // The tries went to the filter as Client, so a player's final failure is passed on once more
  // under his own name. A lost sign-in is left out, as Send has dealt with it.
  if (!answer && asker == Asker::Player && !IsSignInLost(answer.Type()))
    GameServer::MessageFilter(answer, asker);
  co_return answer;
}

Task<> Tell(Callback<const GameServer::Response&> callback, Task<GameServer::Response> answer) {
  callback(co_await answer);
}

const AtSignOut kForget([] {
  // Looks for the server instead of calling Instance(), which would create one just to clear it.
  if (auto* server = Stage::Find<GameServer>()) {
    server->aacrole_token.clear();
    server->signInLost.reset();
  }
});

}  // namespace

GameServer& GameServer::Instance() {
  static Ref<GameServer> instance;
  // Searched for again whenever the reference has become empty; a new object is made only if the
  // stage holds none.
  if (!instance) instance = Stage::Find<GameServer>();
  if (!instance) instance = &Object::Create("GameServer").Add<GameServer>();
  return *instance;
}

Task<GameServer::Response> GameServer::Request(std::string operation, Form form, Asker asker) {
  // Actors and clients are sent once.
  if (asker == Asker::Player || asker == Asker::Debtor)
    return SendAgain(Session::Current(), std::move(operation), std::move(form), asker);
  // The number is taken here, at the call, even if Send then has to wait.
  return Send(prepare(operation, std::move(form)), asker);
}

void GameServer::Request(std::string operation, Form form, Callback<const Response&> callback) {
  Tell(std::move(callback), Request(std::move(operation), std::move(form)));
}

Task<GameServer::Response> GameServer::RequestNoFilter(std::string operation, Form form, Asker asker) {
  // The inner call leaves the asker at Client, so it goes straight to Send and does not come back
  // here.
  if (asker == Asker::Player)
    return Patiently<Response>(
        Session::Current(), asker, [=] { return RequestNoFilter(operation, form); }, &Response::NetError);
  return Send(prepare(operation, std::move(form)), std::nullopt);
}

Task<GameServer::Response> GameServer::RequestRaw(std::string address, std::string body) {
  return Send({{.address = std::move(address), .headers = {kFormType}, .body = std::move(body)}},
              Asker::Player);
}

Task<std::optional<std::string>> GameServer::RequestStreamParseJson(std::string operation, Form form) {
  const Ref<Session> session = &Session::Current();
  // Goes past Send: no deed, no filter and no wait for a passing look.
  Http::Answer answer = co_await HttpUtility::Post(prepare(operation, std::move(form)).request);
  if (!answer.error.empty() || !session) co_return std::nullopt;
  co_return std::move(answer.body);
}
