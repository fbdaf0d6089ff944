/*
 * Packs files into one text and opens such a text again. Open checks size, mark, digest and table
 * in this order and notes where each file's packed bytes lie; Read unpacks one file at a time from
 * the text that the package keeps. Whatever does not fit ends in Refuse, which throws.
 */
#include "platform/files/Package.h"

#include <algorithm>
#include <stdexcept>

#include "platform/values/Encoding.h"
#include "platform/values/Json.h"

namespace {

constexpr std::string_view kMark = "CARDPACK1 ";
constexpr std::size_t kDigest = 32;

[[noreturn]] void Refuse(const std::string& why) {
  throw std::runtime_error("The package " + why);
}

// A size that the table gives.
std::size_t Size(const Json& value, std::size_t most) {
  const std::int64_t size = value.integer(-1);
  if (value.kind() != Json::Kind::Integer || size < 0 || static_cast<std::size_t>(size) > most) {
    Refuse("has a wrong table of contents");
  }
  return static_cast<std::size_t>(size);
}

}  // namespace

std::string Package::Pack(const std::vector<File>& files) {
  Json table = Json::Array();
  std::string contents;
  for (const File& file : files) {
    const std::string packed = Encoding::Compress(file.bytes);
    table.push(Json::Array({file.name, file.type, packed.size(), file.bytes.size()}));
    contents += packed;
  }
  const std::string rest = table.dump() + "\n" + contents;
  std::string bytes = fmt::format("{}{}\n{}", kMark, Encoding::Md5(rest), rest);
  // Runs the reader's own checks, so that too many files, one too large or two of the same name
  // and type throw here already.
  Open(bytes);
  return bytes;
}

std::shared_ptr<const Package> Package::Open(std::string bytes) {
  const std::string_view all = bytes;
  // The first line: 10 for the mark, 32 for the digest and 1 for the line's end, so the table
  // begins at 43.
  const std::size_t head = kMark.size() + kDigest + 1;
  if (all.size() > kLargest) Refuse("is too large");
  if (!all.starts_with(kMark) || all.size() < head) Refuse("is none");
  if (Encoding::Md5(all.substr(head)) + "\n" != all.substr(kMark.size(), kDigest + 1)) Refuse("is damaged");

  auto package = std::make_shared<Package>();
  // Without a line's end the table reaches to the end of the text, and there are no contents.
  const std::size_t end = std::min(all.find('\n', head), all.size());
  const Json table = Json::Parse(all.substr(head, end - head));
  if (!table.isArray() || table.size() > kMostFiles) Refuse("has a wrong table of contents");
  std::size_t at = std::min(end + 1, all.size());
  for (const Json& row : table) {
    // `at` never passes the end, so the difference cannot wrap around. With 1000 bytes of contents
    // and 600 taken by the first row, the second may have 400 at most.
    const std::size_t packed = Size(row[2], all.size() - at);
    // A place is an offset and no pointer, so it stays right when the text moves into the package.
    const Place place{at, packed, Size(row[3], kLargestFile)};
    const std::string name = row[0].text();
    if (!package->files_.emplace(std::pair(name, row[1].text()), place).second)
      Refuse("holds two of " + name);
    at += packed;
  }
  // Bytes that no row names are refused too. After this the text is moved away, and `all` must not
  // be used any more.
  if (at != all.size()) Refuse("has a wrong table of contents");
  package->bytes_ = std::move(bytes);
  return package;
}

std::optional<std::string> Package::Read(std::string_view name, std::string_view type) const {
  auto found = files_.find({std::string(name), std::string(type)});
  if (found == files_.end()) return {};
  const auto& [at, packed, size] = found->second;
  auto bytes = Encoding::Decompress(std::string_view(bytes_).substr(at, packed), size);
  // The digest only vouches for the bytes as they were packed, not that a stream unpacks to the
  // size in its row. An unknown name gives nothing, a damaged file throws.
  if (!bytes || bytes->size() != size) Refuse("holds a damaged " + std::string(name));
  return bytes;
}
