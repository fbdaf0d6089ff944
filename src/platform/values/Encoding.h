#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>

// Digests and codings of bytes, as servers expect them. What comes from outside and cannot be decoded gives
// nothing, never a part of it.
namespace Encoding {

std::string Md5(std::string_view bytes);  // 32 lower-case hexadecimal digits

// A zlib stream, as small as it gets.
std::string Compress(std::string_view bytes);
// Nothing also when the result is larger than `limit`: a small stream can hold a huge one.
std::optional<std::string> Decompress(std::string_view stream, std::size_t limit = 64 << 20);

std::string Hex(std::string_view bytes);  // two lower-case digits a byte
std::optional<std::string> FromHex(std::string_view text);

std::string Base64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// Form coding of addresses and bodies: "+" for a blank, "%2F" for what has a meaning there.
std::string Url(std::string_view text);
std::string FromUrl(std::string_view text);  // a "%" without its digits stands for itself
std::string Form(std::span<const std::pair<std::string, std::string>> fields);  // "a=1&b=x+y"

}  // namespace Encoding
