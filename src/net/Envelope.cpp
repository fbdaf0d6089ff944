/*
 * Signs a request with nested MD5 digests and folds its query and form into the fields "z" and
 * "b". The number that is signed also stands in the query, so both must come from the same
 * request.
 */
#include "net/Envelope.h"

#include "core/framework/RandomHelper.h"
#include "platform/system/Time.h"
#include "platform/values/Encoding.h"
#include "platform/values/Json.h"
#include "platform/values/Text.h"

using ZFramework::Utilities::RandomHelper::RandomAlphaNumString;

namespace Envelope {
namespace {

constexpr int kLead = 5, kLongestFiller = 8;

std::string Without(std::string text, std::string_view part) {
  // Searches from the start after each cut, so pieces that join into a new match go too. An empty
  // part would be found for ever.
  for (std::size_t at; (at = text.find(part)) != text.npos;) text.erase(at, part.size());
  return text;
}

}  // namespace

std::string Signature(const Signer& signer, int number) {
  std::string host = Without(Without(std::string(signer.host), "http://"), "/");
  std::string who = Encoding::Md5(std::string(Text::Trim(host)).append(signer.uid));
  return Encoding::Md5(std::string(signer.salt) + who + std::to_string(number));
}

Form Packed(std::string_view query, const Form& form, std::string_view padding, std::string_view key) {
  Json content = Json::Object({{"mzsg", query}});
  for (auto& [name, value] : form.fields()) content.set(name, value);
  std::string z(padding);
  z += Encoding::Base64(Encoding::Compress(content.dump()));
  // The digest covers the padding as well, and has to be taken before z is moved away.
  std::string b = Encoding::Md5(std::string(z).append(key));
  return {{"z", std::move(z)}, {"b", std::move(b)}};
}

std::string RandomPadding() {
  // The number says how many characters follow it: a filler of 3 gives 5 + 1 + 3 = 9 characters.
  int filler = Random::Whole(1, kLongestFiller + 1);
  return RandomAlphaNumString(kLead) + std::to_string(filler) + RandomAlphaNumString(filler);
}

}  // namespace Envelope
