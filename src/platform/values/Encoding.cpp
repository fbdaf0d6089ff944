/*
 * Turns bytes into other forms and back: digests, zlib streams, hexadecimal, Base64, and the
 * coding of web addresses and forms. Each function builds a new string and shares nothing that
 * changes. Md5 and Compress throw when the library fails; Decompress, FromHex and FromBase64
 * answer nothing for input that they cannot read; FromUrl takes any text and leaves broken escapes
 * as they are.
 */
#include "platform/values/Encoding.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>
#include <stdexcept>

namespace Encoding {
namespace {

constexpr std::string_view kBase64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// Filled at compile time with one entry for each byte value, so Url needs a single look-up for a
// character.
constexpr std::array<bool, 256> kPlainInUrl = [] {
  std::array<bool, 256> plain{};
  for (unsigned char c :
       std::string_view("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_.*"))
    plain[c] = true;
  return plain;
}();
bool IsPlainInUrl(char c) {
  // A char may be signed, and a byte such as 0xE0 would then be a negative index.
  return kPlainInUrl[static_cast<unsigned char>(c)];
}

int HexDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  return -1;
}

void AppendHex(std::string& text, unsigned char byte, const char* digits) {
  // The upper four bits come first: 0xAF gives digits 10 and 15, "af".
  text += digits[byte >> 4];
  text += digits[byte & 15];
}

}  // namespace

std::string Md5(std::string_view bytes) {
  static const EVP_MD* const md5 =
      EVP_MD_fetch(nullptr, "MD5", nullptr);  // looking it up costs more than the digest
  std::string digest(16, '\0');
  if (!EVP_Digest(bytes.data(), bytes.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr, md5,
                  nullptr)) {
    throw std::runtime_error("MD5 is not available");
  }
  return Hex(digest);
}

std::string Compress(std::string_view bytes) {
  // The bound covers the worst case, so room cannot run out. `size` goes in as the room and comes
  // back as the true length, to which the string is cut.
  uLongf size = compressBound(bytes.size());
  std::string stream(size, '\0');
  if (compress2(reinterpret_cast<Bytef*>(stream.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()),
                bytes.size(), Z_BEST_COMPRESSION) != Z_OK) {
    throw std::runtime_error("There is no memory to compress with");
  }
  stream.resize(size);
  return stream;
}

std::optional<std::string> Decompress(std::string_view stream, std::size_t limit) {
  std::string bytes;
  // The length of the result is not known before, so the room is guessed and grows: a stream of
  // 100 bytes gets 464, then 1,856, up to the limit. Each try starts from the beginning.
  for (std::size_t room = stream.size() * 4 + 64;; room *= 4) {
    bytes.resize(std::min(room, limit));
    uLongf size = bytes.size();
    uLong used = stream.size();
    const int result = uncompress2(reinterpret_cast<Bytef*>(bytes.data()), &size,
                                   reinterpret_cast<const Bytef*>(stream.data()), &used);
    // `used` comes back as what was read of the stream; if anything follows its end, the whole is
    // refused.
    if (result == Z_OK && used == stream.size()) return bytes.resize(size), bytes;
    // Only a lack of room is worth another try, and not once the limit has been reached: a longer
    // result gives nothing.
    if (result != Z_BUF_ERROR || room >= limit) return std::nullopt;
  }
}

std::string Hex(std::string_view bytes) {
  std::string text;
  for (const char byte : bytes) AppendHex(text, static_cast<unsigned char>(byte), "0123456789abcdef");
  return text;
}

std::optional<std::string> FromHex(std::string_view text) {
  if (text.size() % 2 != 0) return std::nullopt;
  std::string bytes;
  for (std::size_t i = 0; i < text.size(); i += 2) {
    const int high = HexDigit(text[i]), low = HexDigit(text[i + 1]);
    if (high < 0 || low < 0) return std::nullopt;
    bytes += static_cast<char>(high * 16 + low);
  }
  return bytes;
}

std::string Base64(std::string_view bytes) {
  // Three bytes become four characters, and a group that has begun counts whole: 4 bytes give (4 +
  // 2) / 3 * 4 = 8, and one more for the zero.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // libcrypto ends it with a zero
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                  reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
  text.pop_back();
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  if (text.size() % 4 != 0) return std::nullopt;
  const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
  // Once the padding is off, any '=' that is left is not in the alphabet and refuses the text.
  text.remove_suffix(padding);
  std::string bytes;
  bytes.reserve(text.size() * 3 / 4);
  unsigned bits = 0;
  int count = 0;
  for (const char c : text) {
    const std::size_t digit = kBase64.find(c);
    if (digit == std::string_view::npos) return std::nullopt;
    bits = bits << 6 | static_cast<unsigned>(digit);
    count += 6;
    if (count < 8) continue;
    count -= 8;
    // Takes the oldest eight bits that wait. For "TWE=", T is 19 and W is 22: 12 bits with the
    // value 1238, and 1238 >> 4 is 77, 'M'. Bits left at the end make no byte and are dropped.
    bytes += static_cast<char>(bits >> count & 255);
  }
  return bytes;
}

std::string Url(std::string_view text) {
  std::string coded;
  coded.reserve(text.size() + text.size() / 4);
  while (!text.empty()) {
    // Copies the plain run in one piece, then codes the one character that ended it: "a b&"
    // becomes "a+b%26".
    const std::size_t plain =
        static_cast<std::size_t>(std::ranges::find_if_not(text, IsPlainInUrl) - text.begin());
    coded += text.substr(0, plain);
    text.remove_prefix(plain);
    if (text.empty()) break;
    if (text.front() == ' ') {
      coded += '+';
    } else {
      coded += '%';
      AppendHex(coded, static_cast<unsigned char>(text.front()), "0123456789ABCDEF");
    }
    text.remove_prefix(1);
  }
  return coded;
}

std::string FromUrl(std::string_view text) {
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // A '%' counts only with two hexadecimal digits behind it. In "100%" or "%zz" it stays as it
    // is, and what follows is read as usual.
    const int high = text[i] == '%' && i + 2 < text.size() ? HexDigit(text[i + 1]) : -1;
    const int low = high < 0 ? -1 : HexDigit(text[i + 2]);
    if (low < 0) {
      plain += text[i] == '+' ? ' ' : text[i];
    } else {
      plain += static_cast<char>(high * 16 + low);
      i += 2;
    }
  }
  return plain;
}

std::string Form(std::span<const std::pair<std::string, std::string>> fields) {
  std::string form;
  for (const auto& [name, value] : fields) {
    if (!form.empty()) form += '&';
    // Names and values are coded one by one, so that their own '&' and '=' do not pass for
    // separators: a with "1&2" and b with "3" give "a=1%262&b=3".
    form += Url(name) + '=' + Url(value);
  }
  return form;
}

}  // namespace Encoding
