/*
 * Acts as another client on two channels: a raw chat socket and signed requests to the game
 * server. Each chat call ends in CatchUp, which sends a heartbeat and collects frames until its
 * answer, so the list that Heard and HeardOf search is complete up to that moment. Connect must
 * come before any chat call, and again after HangUp.
 */
#include "battle/live/SecondPlayer.h"

#include <httplib.h>

#include "core/GameClient.h"
#include "net/Envelope.h"
#include "platform/network/Tcp.h"
#include "platform/values/Encoding.h"
#include "sample/Chat.h"

using sample::Frame;

namespace {

enum { kHeartbeat = 1, kHeartbeatAnswer, kLogin = 100 };
// A frame is a size of four bytes, which does not count itself, then two bytes of type, then the
// content.
constexpr std::size_t kSize = 4, kHead = 6;

int TypeOf(const std::string& frame) {
  return static_cast<int>(sample::LittleEndian(frame.substr(kSize, kHead - kSize)));
}

}  // namespace

SecondPlayer::SecondPlayer(sample::Server& server, std::string id) : uid(std::move(id)), server_(server) {
  Connect();
}

// Also replaces a wire that was hung up; frames heard earlier and the request number are kept.
void SecondPlayer::Connect() {
  wire_.emplace(server_.chat().port());
  Send(Frame(kLogin).Text(*GameClient::Instance().m_strChatKey).Text(uid).Text("Somebody"));
}

void SecondPlayer::Write(const Frame& frame) {
  std::string notation;
  // The wire takes hexadecimal text, two digits a byte: 10 becomes "0a".
  for (const unsigned char byte : frame.bytes()) notation += fmt::format("{:02x}", byte);
  wire_->Send(notation);
}

void SecondPlayer::Send(const Frame& frame) {
  Write(frame);
  CatchUp();
  Tcp::Drain();  // what the server has told the client of it comes in the next frame
}

// The answer to a heartbeat comes after all that the server had to say.
void SecondPlayer::CatchUp() {
  Write(Frame(kHeartbeat));
  // A frame is stored only when the loop goes round, so the heartbeat's answer itself is never
  // kept.
  for (std::string frame; (frame = wire_->Read(kSize)).size() == kSize; heard_.push_back(frame)) {
    frame += wire_->Read(sample::LittleEndian(frame));
    if (TypeOf(frame) == kHeartbeatAnswer) return;
  }
  throw std::runtime_error("the chat has hung up on the second player");
}

bool SecondPlayer::Heard(const Frame& frame) {
  CatchUp();
  const auto found = std::ranges::find(heard_, frame.bytes());
  return found != heard_.end() && (heard_.erase(found), true);
}

std::optional<std::string> SecondPlayer::HeardOf(int type) {
  CatchUp();
  const auto found = std::ranges::find(heard_, type, TypeOf);
  if (found == heard_.end()) return {};
  std::string content = found->substr(kHead);
  heard_.erase(found);
  return content;
}

Json SecondPlayer::Ask(const std::string& operation, Form form) {
  const GameClient& build = GameClient::Instance();
  const std::string host = fmt::format("player{}.localhost", uid);
  const std::size_t mark = operation.find('?');
  // Raises the number before the query below uses it, so both carry the same one, 1001 at first.
  const std::string signature = Envelope::Signature({*build.m_strRequestSalt, host, uid}, ++number_);
  const std::string query =
      fmt::format("{}&v={}&{}&encrypt={}", operation.substr(mark + 1), number_, build.Param(), signature);
  form.Add("pvpNewVersion", 1);
  form.Add("OpenCardChip", 1);
  const Form packed = Envelope::Packed(query, form, Envelope::RandomPadding(), *build.m_strEncryptedKey);
  const httplib::Result result =
      httplib::Client("127.0.0.1", server_.port())
          .Post("/" + operation.substr(0, mark), {{"Host", host}}, Encoding::Form(packed.fields()),
                "application/x-www-form-urlencoded");
  return Json::TryParse(result ? result->body : "")["data"];
}
