/*
 * Turns a signed form post into a Request and throws a Complaint at whatever breaks the rules.
 * Read works from the outside in: content type, the packed body if there is a body key, the shape
 * of the query, and then parameters, signature, number and common fields. The signature is checked
 * before the number, so a badly signed request uses up no number. Between requests the object
 * remembers the recent numbers and the moment when the profile was delivered.
 */
#include "sample/GameProtocol.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <ctime>

#include "platform/values/Text.h"
#include "sample/Now.h"

namespace sample {
namespace {

constexpr int kLowestNumber = 1001;
// How far a number may lie behind the newest one: after 1100, the number 1036 still passes and
// 1035 does not.
constexpr int kOvertaking = 64;

// Without the field "UserName" an operation of login.php starts neither the numbers nor the time
// of grace anew.
bool IsLogin(const Request& request) {
  return request.operation.starts_with("login.php?do=") && request.fields.has("UserName");
}

// The version service stands apart: the client asks it before it knows a game server or player.
bool IsVersionService(const Request& request) {
  return request.operation.starts_with("nbapi.php");
}

// Local time with leading zeros, such as 2024-03-05-09-05-00. It goes by Now(), so a held clock
// shows here too.
std::string TimeText() {
  return fmt::format("{:%Y-%m-%d-%H-%M-%S}", fmt::localtime(Now()));
}

}  // namespace

Request GameProtocol::Read(const Post& post) {
  if (post.header("content-type") != "application/x-www-form-urlencoded")
    throw Complaint(fmt::format("the content type \"{}\"", post.header("content-type")));

  std::string queryText = post.query;
  Request request;
  request.fields = ParseForm(post.body);
  // With a body key the query travels inside the body, and Unpack puts it into queryText. A
  // request without fields has nothing to unpack and keeps the query of its address.
  if (!settings_.keys.bodyKey.empty() && !request.fields.empty()) {
    if (!queryText.empty()) throw Complaint("a packed request with a query in its address");
    request.fields = Unpack(request.fields, queryText);
  }
  if (queryText.find(' ') != queryText.npos) throw Complaint("a query with a blank in it");
  const bool plain = queryText.starts_with('&');  // "kanban.php?": the script does one thing without a name
  const Fields query = ParseForm(std::string_view(queryText).substr(plain ? 1 : 0));
  if (query.empty() || (!plain && query.front().first != "do"))
    throw Complaint("a query that does not begin with \"do=\"");
  // The leading slash goes: "/user.php" with "do=GetUserinfo&v=1001" becomes
  // "user.php?do=GetUserinfo", and "/kanban.php" with "&v=1001" becomes "kanban.php?".
  request.operation = post.path.substr(1) + (plain ? "?" : "?do=" + query.front().second);
  request.query = query;

  CheckParameters(query);
  CheckSignature(request, query, post.host);
  if (!IsVersionService(request)) CheckNumber(request, query["v"]);
  CheckCommonFields(request.fields);
  return request;
}

// Five random characters, a digit, that many random characters, and the zlib stream of a JSON object in
// base64.
Fields GameProtocol::Unpack(const Fields& form, std::string& query) const {
  if (form.size() != 2 || form[0].first != "z" || form[1].first != "b")
    throw Complaint("a body that holds something else than the fields \"z\" and \"b\"");
  const std::string& packed = form[0].second;
  if (form[1].second != Md5(packed + settings_.keys.bodyKey))
    throw Complaint("the field \"b\" does not sign \"z\"");
  // The length test comes first, so that index 5 exists. In "abcde3xyz..." the digit 3 announces
  // "xyz", and the stream starts at 6 + 3 = 9.
  if (packed.size() < 7 || packed[5] < '1' || packed[5] > '8')
    throw Complaint("\"z\" without its length digit");
  const std::size_t start = 6 + static_cast<std::size_t>(packed[5] - '0');
  if (packed.size() <= start) throw Complaint("\"z\" ends in its random characters");

  const Json content = Json::TryParse(Inflate(DecodeBase64(std::string_view(packed).substr(start))));
  if (!content.isObject()) throw Complaint("\"z\" does not hold a JSON object");
  Fields fields;
  for (const auto& [name, value] : content.members()) {
    if (!value.isText()) throw Complaint(fmt::format("the packed field \"{}\" is no text", name));
    fields.emplace_back(name, value.text());
  }
  if (fields.empty() || fields.front().first != "mzsg")
    throw Complaint("a packed body that does not begin with \"mzsg\"");
  // The first member is the query and not a field of the operation, so it moves out of the list.
  query = fields.front().second;
  fields.erase(fields.begin());
  return fields;
}

void GameProtocol::CheckParameters(const Fields& query) const {
  for (const char* name : {"v", "phpp", "phpl", "pvc", "pvb", "encrypt"})
    if (query[name].empty()) throw Complaint(fmt::format("a query without \"{}\"", name));
}

void GameProtocol::CheckCommonFields(Fields& fields) const {
  for (const char* name : {"pvpNewVersion", "OpenCardChip"}) {
    // Both fields must be empty for the console and "1" otherwise. They are removed once checked,
    // so that operations see only fields of their own.
    const std::string expected = settings_.console ? "" : "1";
    if (fields[name] != expected)
      throw Complaint(fmt::format("the field \"{}\" is \"{}\"", name, fields[name]));
    std::erase_if(fields, [&](const auto& field) { return field.first == name; });
  }
}

void GameProtocol::CheckSignature(const Request& request, const Fields& query, const std::string& host) {
  const auto signs = [&](const std::string& signedHost, const std::string& player) {
    // The number "v" is part of what is signed, so CheckNumber judges the number that the client
    // signed.
    return query["encrypt"] == Md5(settings_.keys.salt + Md5(signedHost + player) + query["v"]);
  };
  if (IsVersionService(request) && signs("", "")) return;
  if (signs(host, playerId_())) return;
  if (!signs(host, ""))
    throw Complaint("the signature \"encrypt\" does not match salt, host, player id and request number");

  // A client that logs in without an id may not know its player yet. This has to precede the test
  // of the grace period, which would otherwise refuse such a login after an earlier profile.
  if (IsLogin(request)) profileSent_.reset();
  // Requests may have been signed before the profile arrived. With a grace of 5 seconds, one
  // without the id passes after 4 seconds and fails from 5 on.
  if (profileSent_ && Clock::now() - *profileSent_ >= settings_.grace && !IsVersionService(request))
    throw Complaint("a signature without the player's id, which the client knows by now");
}

void GameProtocol::CheckNumber(const Request& request, const std::string& text) {
  // Text that is no whole number becomes 0 and fails the lower limit.
  const std::int64_t number = Text::Whole(text).value_or(0);
  if (number < kLowestNumber || number > INT32_MAX)
    throw Complaint(fmt::format("the request number \"{}\"", text));
  // Must come before the two tests below, or a restarted client with a lower first number would be
  // refused.
  if (IsLogin(request)) numbers_.clear();
  if (numbers_.contains(number)) throw Complaint(fmt::format("the request number {} came before", number));
  if (!numbers_.empty() && number < *numbers_.rbegin() - kOvertaking)
    throw Complaint(fmt::format("the request number {} after {}", number, *numbers_.rbegin()));
  // What the loop drops would fail the distance test anyway, so forgetting it lets no number in
  // twice. At most 65 numbers remain: the newest and the 64 below it.
  numbers_.insert(number);
  while (*numbers_.begin() < *numbers_.rbegin() - kOvertaking) numbers_.erase(numbers_.begin());
}

void GameProtocol::Delivered(const Request& request) {
  // Only the first delivery counts; asking for the profile again does not prolong the grace.
  if (request.operation == "user.php?do=GetUserinfo" && !profileSent_) profileSent_ = Clock::now();
}

// Fills in only what the operation left open, so an answer with a status or time of its own keeps
// it.
void GameProtocol::Complete(Json answer) const {
  if (!answer.has("status")) answer.set("status", 1);
  if (!answer.has("servertime"))
    answer.set("servertime", settings_.serverTime.empty() ? TimeText() : settings_.serverTime);
  if (!answer.has("version")) answer.set("version", Json::Object({{"http", settings_.dataVersion}}));
}

Json GameProtocol::Failure(const std::string& message, int type) const {
  return Json::Object({{"status", 0}, {"type", type}, {"message", message}});
}

}  // namespace sample
