/*
 * Loads the keys that client and servers share from a JSON file, and throws if the file cannot be
 * opened.
 */
#include "sample/Settings.h"

#include <fstream>
#include <iterator>

#include "platform/values/Json.h"

namespace sample {

Keys Keys::Read(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw std::runtime_error("cannot read " + path);
  const Json keys = Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
  return {keys["salt"].text(), keys["bodyKey"].text(), keys["chatKey"].text()};
}

}  // namespace sample
