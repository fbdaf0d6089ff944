/*
 * Decodes forms, base64 texts and zlib streams and computes MD5 digests, without any state between
 * calls. Input that cannot be read whole throws Complaint, so a caller gets a full result or none.
 * Only a missing MD5 algorithm is reported as a runtime_error.
 */
#include "sample/Coding.h"

#include <fmt/format.h>
#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>
#include <array>

#include "sample/Request.h"

namespace sample {
namespace {

constexpr std::size_t kLargestBody = 64 << 20;

int HexDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  return -1;
}

// "%21" is 2 * 16 + 1 = 33, the exclamation mark. An escape needs two digits behind it, so a text
// that ends in "%2" is refused.
std::string DecodeFormText(std::string_view text) {
  std::string decoded;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '%') {
      decoded += text[i] == '+' ? ' ' : text[i];
      continue;
    }
    const int high = i + 2 < text.size() ? HexDigit(text[i + 1]) : -1;
    const int low = high < 0 ? -1 : HexDigit(text[i + 2]);
    if (low < 0) throw Complaint(fmt::format("a form with a broken escape at byte {}", i));
    decoded += static_cast<char>(high * 16 + low);
    i += 2;
  }
  return decoded;
}

}  // namespace

bool Fields::has(std::string_view name) const {
  return std::any_of(begin(), end(), [&](const auto& field) { return field.first == name; });
}

std::string Fields::operator[](std::string_view name) const {
  const auto field = std::find_if(rbegin(), rend(), [&](const auto& each) { return each.first == name; });
  return field == rend() ? std::string() : field->second;
}

Fields ParseForm(std::string_view text) {
  Fields fields;
  while (!text.empty()) {
    const std::string_view field = text.substr(0, text.find('&'));
    // The "&" goes with its field: of "a=1&b=2" four bytes are removed. The last field has none,
    // hence the limit.
    text.remove_prefix(std::min(text.size(), field.size() + 1));
    const std::size_t equals = field.find('=');
    if (equals == field.npos) throw Complaint(fmt::format("a form field without \"=\": {}", field));
    // Split at the first "=" and decoded afterwards: "a=b=c" has the value "b=c", and an escaped
    // "&" or "=" stays part of its text.
    fields.emplace_back(DecodeFormText(field.substr(0, equals)), DecodeFormText(field.substr(equals + 1)));
  }
  return fields;
}

std::string DecodeBase64(std::string_view text) {
  constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
  if (text.size() % 4) throw Complaint("a base64 text whose length is no multiple of four");
  std::size_t padding = 0;
  while (padding < 2 && padding < text.size() && text[text.size() - 1 - padding] == '=') ++padding;

  std::string decoded;
  unsigned bits = 0;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // Padding counts as zero bits; a "=" further ahead is not in the alphabet and is refused.
    const std::size_t digit = i < text.size() - padding ? kAlphabet.find(text[i]) : 0;
    if (digit == kAlphabet.npos) throw Complaint(fmt::format("a base64 text with \"{}\" in it", text[i]));
    bits = bits << 6 | static_cast<unsigned>(digit);
    if (i % 4 == 3) {
      // Four digits of six bits make three bytes. "TQ==" has the digits 19, 16, 0 and 0, which
      // give 4D 00 00; cutting off two bytes for the padding leaves "M".
      for (const int shift : {16, 8, 0}) decoded += static_cast<char>(bits >> shift & 255);
      bits = 0;
    }
  }
  decoded.resize(decoded.size() - padding);
  return decoded;
}

// The stream does not tell its unpacked size, so the buffer starts at eight times the input, at
// least 1024 bytes, and grows fourfold, unpacking from the start each time. The limit is checked
// after a failed try, so the last buffer may be larger than kLargestBody.
std::string Inflate(std::string_view zlibStream) {
  std::string text(std::max<std::size_t>(zlibStream.size() * 8, 1024), '\0');
  for (;; text.resize(text.size() * 4)) {
    uLongf size = text.size();
    uLong used = zlibStream.size();
    const int result = uncompress2(reinterpret_cast<Bytef*>(text.data()), &size,
                                   reinterpret_cast<const Bytef*>(zlibStream.data()), &used);
    // zlib stops at the end of the stream. Comparing the bytes used refuses input with anything
    // behind it.
    if (result == Z_OK && used == zlibStream.size()) return text.resize(size), text;
    if (result != Z_BUF_ERROR || text.size() > kLargestBody)
      throw Complaint("bytes that are no whole zlib stream");
  }
}

std::string Md5(std::string_view text) {
  std::array<unsigned char, 16> digest;
  if (!EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr))
    throw std::runtime_error("MD5 is not available");
  // The format applies to each byte and keeps leading zeros: 7 becomes "07".
  return fmt::format("{:02x}", fmt::join(digest, ""));
}

}  // namespace sample
