// Reads any bytes as the answer of a server: what every request runs through before its caller sees it.
//
//   cmake --preset fuzz && ninja -C build/fuzz fuzz-answers
//   mkdir -p build/fuzz/answers
//   build/fuzz/fuzz-answers build/fuzz/answers sample/answers/user.php sample/files/public/images/odd

#include <cstddef>
#include <cstdint>
#include <cstdlib>

#include "net/GameServer.h"
#include "net/RestServiceClient.h"
#include "platform/drawing/RichText.h"
#include "platform/drawing/SentPicture.h"

namespace {

void Check(bool holds) {
  if (!holds) std::abort();
}

void ReadGameAnswer(std::string_view text) {
  Json body = Json::TryParse(text);
  if (!body) return;
  GameServer::Response answer(body, true);
  Check(answer.Success() == answer.ErrorMessage().empty());
  Check(answer.Success() || !answer.Data());
  for (Json achievement : answer.Achievements()) achievement["Name"].text();
  for (auto [name, value] : answer.Data().members()) value.text();
  answer.ServerTime();
  answer.Version();
  answer.ErrorType();
  answer.Type();
  Check(Json::TryParse(answer.ToJson()) == body);
}

void ReadServiceAnswer(std::string_view text) {
  RestServiceClient::Response answer({.body = std::string(text), .status = 200});
  Check(answer.success() == (answer.status() == 0));
  answer.error();
  answer.data().dump();
}

void ReadPicture(std::string_view bytes) {
  try {
    Check(!SentPicture::Decode(bytes, "")->rgba().empty());
  } catch (const std::runtime_error&) {  // refused
  }
}

void ReadMarkup(std::string_view text) {
  Check(RichText(text, 400, {}).height >= 0);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
  std::string_view text(reinterpret_cast<const char*>(bytes), size);
  ReadGameAnswer(text);
  ReadServiceAnswer(text);
  ReadPicture(text);
  ReadMarkup(text);
  return 0;
}
