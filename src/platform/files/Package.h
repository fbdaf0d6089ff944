#pragma once

#include <cstddef>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Assets in one file, as content servers hand them out: data, never code. An asset is known by its name and
// its type, "Spring" and "Picture". A file looks like this, its contents being zlib streams one after
// another:
//
//   CARDPACK1 1f0c5cbb49a5ee0f4b7b1a4ac7dd1ab2      the MD5 of all that follows this line
//   [["Spring","Picture",1203,5210]]                name, type, size in here, size unpacked
//   ...
class Package {
 public:
  struct File {
    std::string name, type, bytes;
  };
  static constexpr std::size_t kMostFiles = 10'000;
  static constexpr std::size_t kLargestFile = 64 << 20;  // unpacked
  static constexpr std::size_t kLargest = 256 << 20;

  static std::string Pack(
      const std::vector<File>& files);  // throws std::runtime_error when it would be refused

  // Throws std::runtime_error for anything but a whole, undamaged package.
  static std::shared_ptr<const Package> Open(std::string bytes);
  std::optional<std::string> Read(std::string_view name, std::string_view type) const;

 private:
  struct Place {
    std::size_t at, packed, size;
  };
  std::string bytes_;
  std::map<std::pair<std::string, std::string>, Place> files_;  // by name and type
};
