/*
 * Reads the JSON requests of three services into the same Request form and gives their answers the
 * status members each service uses. Each Read checks its envelope or headers first and then
 * flattens the JSON members into text fields. The services disagree on what success looks like:
 * "0" as text, 0 as a number, or 1.
 */
#include "sample/JsonProtocols.h"

#include <fmt/format.h>

namespace sample {
namespace {

Json ReadObject(const std::string& body) {
  const Json content = Json::TryParse(body);
  if (!content.isObject()) throw Complaint("a body that is no JSON object");
  return content;
}

// Texts are taken without quotes, and everything else as its JSON text: the number 5 becomes "5",
// and a list stays readable as JSON.
Fields Members(const Json& object) {
  Fields fields;
  for (const auto& [name, value] : object.members())
    fields.emplace_back(name, value.isText() ? value.text() : value.dump());
  return fields;
}

// Compares the whole header, including case, so an added charset is refused too.
void CheckContentType(const Post& post, const std::string& expected) {
  if (post.header("content-type") != expected)
    throw Complaint(fmt::format("the content type \"{}\"", post.header("content-type")));
}

}  // namespace

Request AccountProtocol::Read(const Post& post) {
  CheckContentType(post, "Application/json");
  const Json envelope = ReadObject(post.body);
  const Json parameters = envelope["callPara"];
  if (!parameters.isObject() || !envelope["serviceName"].isText())
    throw Complaint("an envelope without \"callPara\" or \"serviceName\"");
  // Steam's report has numbers, and Google's proof may come without a word of who sends it.
  const std::string service = envelope["serviceName"].text();
  const bool bare = service == "inGooglePurchaseJson" && !parameters.has("idfa");
  // Null passes for every service and reaches the operation as the text "null".
  for (const auto& [name, value] : parameters.members())
    if (!value.isText() && value.kind() != Json::Kind::Null && service != "steamNotifyJson")
      throw Complaint(fmt::format("\"{}\" is no text", name));
  if (!bare && !parameters.has("idfa")) throw Complaint("\"callPara\" lacks \"idfa\"");
  if (!bare && parameters["ppAccessToken"].text() != post.header("ppaccesstoken"))
    throw Complaint("the access tokens of header and body differ");

  Request request{"httpService.do?do=" + service, Members(parameters)};
  // These two belong to the envelope and not to the operation, which sees only the remaining
  // fields.
  std::erase_if(request.fields,
                [](const auto& field) { return field.first == "idfa" || field.first == "ppAccessToken"; });
  return request;
}

void AccountProtocol::Complete(Json answer) const {
  if (!answer.has("returnCode")) answer.set("returnCode", "0");
}

Json AccountProtocol::Failure(const std::string& message, int type) const {
  // Type 0 means that no particular code was given. It must not go out as "0", since that is the
  // code Complete sets for success.
  return Json::Object({{"returnCode", std::to_string(type ? type : 99999)}, {"message", message}});
}

Request ServiceProtocol::Read(const Post& post) {
  CheckContentType(post, "application/x-www-form-urlencoded");
  if (!post.query.empty()) throw Complaint("a query in the address of a JSON service");
  // Paths under "/device/" go without a token; for others the current token is fetched anew at
  // each request.
  if (!post.path.starts_with("/device/") && post.header("token") != token_())
    throw Complaint("the header \"token\" is not the one that the login gave out");
  // The path names the operation with its leading slash, unlike in GameProtocol.
  return {post.path, Members(ReadObject(post.body))};
}

void ServiceProtocol::Complete(Json answer) const {
  if (!answer.has("status")) answer.set("status", 0);
  if (!answer.has("message")) answer.set("message", "");
}

Json ServiceProtocol::Failure(const std::string& message, int type) const {
  // 0 is success here, so a failure without a type becomes 1.
  return Json::Object({{"status", type ? type : 1}, {"message", message}, {"data", nullptr}});
}

Request BattleServiceProtocol::Read(const Post& post) {
  return {post.path, Members(ReadObject(post.body))};
}

void BattleServiceProtocol::Complete(Json answer) const {
  // Success is 1 here and failure 0, the reverse of ServiceProtocol's default.
  if (!answer.has("status")) answer.set("status", 1);
}

Json BattleServiceProtocol::Failure(const std::string& message, int type) const {
  return Json::Object({{"status", 0}, {"type", type}, {"message", message}});
}

}  // namespace sample
