/*
 * Reads the JSON of an answer under the several shapes that servers give it. Numbers pass through
 * one lenient reader, so a missing or malformed field becomes a fallback instead of an error, and
 * success, data and messages are all derived from that.
 */
#include "core/DebugLog.h"
#include "net/GameServer.h"
#include "platform/files/Files.h"
#include "platform/values/Text.h"

GameServer::Response::Response(Json body, bool checkVersion)
    : Body(std::move(body)), bCheckVersion(checkVersion) {
  // Gives an empty body a reason, since ErrorMessage() has nothing else to show for it.
  if (Body) return;
  m_strwwwError = "HTTP 200 OK but no data";
  DebugLog::LogError(m_strwwwError);
}

GameServer::Response GameServer::Response::Failed(std::string error) {
  Response response;
  response.m_strwwwError = std::move(error);
  return response;
}

GameServer::Response GameServer::Response::FileGetSimulationTestData(std::string_view file) {
  // A missing file is read as empty text.
  const Json body = Json::TryParse(Files::Read(file).value_or(""));
  return body ? Response(body) : Response();
}

int GameServer::Response::Whole(std::string_view key, int otherwise) const {
  return Text::Int(Body[key].text()).value_or(otherwise);
}

bool GameServer::Response::Success() const {
  // Either sign is enough: {"ret": 0} succeeds though its status reads as 0. This is why a missing
  // "ret" must read as -1, not 0.
  return Status() == 1 || Ret() == 0;
}

Json GameServer::Response::Data() const {
  return Success() ? Body["data"] : Json();
}

Json GameServer::Response::operator[](std::string_view key) const {
  // Unlike Data(), this looks into "data" after a failure, too.
  const Json inside = Body["data"][key];
  return inside ? inside : Body[key];
}

std::string GameServer::Response::ErrorMessage() const {
  if (Success()) return {};
  if (NetError()) return m_strwwwError;
  for (std::string_view key : {"message", "msg"}) {
    if (std::string message = Body[key].text(); !message.empty()) return message;
  }
  return "Unkown error.";
}

std::string GameServer::Response::ErrorType() const {
  return Success() ? "" : Body["type"].text();
}

std::optional<Clock::Date> GameServer::Response::ServerTime() const {
  std::vector<std::string> parts = Text::Split(Body["servertime"].text(), "-");
  // Expects six numbers joined by "-", year first and second last.
  if (parts.size() != 6) return std::nullopt;
  std::array<int, 6> numbers;
  for (std::size_t i = 0; i < numbers.size(); ++i) {
    std::optional<std::int64_t> number = Text::Whole(parts[i]);
    // The upper bound also keeps the cast to int from losing anything.
    if (!number || *number < 0 || *number > 9999) return std::nullopt;
    numbers[i] = static_cast<int>(*number);
  }
  auto [year, month, day, hour, minute, second] = numbers;
  Clock::Date date{
      .year = year, .month = month, .day = day, .hour = hour, .minute = minute, .second = second};
  Clock::Date real = Clock::Utc(Clock::FromUtc(date));  // another one for the 31st of June
  // The server sends no weekday. It has to be filled in before the comparison, which would
  // otherwise fail for valid dates as well.
  date.weekday = real.weekday;
  return date == real ? std::optional(date) : std::nullopt;
}

std::optional<int> GameServer::Response::Version() const {
  std::optional<std::int64_t> version = Text::Whole(Body["version"]["http"].text());
  // A number too large for int counts as no version, rather than being cut to another one.
  if (!bCheckVersion || !version || !std::in_range<int>(*version)) return std::nullopt;
  return static_cast<int>(*version);
}
