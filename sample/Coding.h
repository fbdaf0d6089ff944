#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The server's own digests and codings, on top of the system's libraries. It shares none of them with the
// client, so that a mistake in one shows itself in the other.
namespace sample {

// A form: names and values in the order in which they were sent.
class Fields : public std::vector<std::pair<std::string, std::string>> {
 public:
  using vector::vector;
  using vector::operator[];
  bool has(std::string_view name) const;
  std::string operator[](std::string_view name) const;  // the last one of that name, empty when there is none
};

// "a=1&b=x+y%21" as a browser writes it. This and the two below throw Complaint for what they cannot read.
Fields ParseForm(std::string_view text);
std::string DecodeBase64(std::string_view text);  // with its padding and nothing else
std::string Inflate(std::string_view zlibStream);

std::string Md5(std::string_view text);  // 32 lower-case hexadecimal digits

}  // namespace sample
