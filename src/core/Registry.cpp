/*
 * Turns the registry's JSON into packages and assets and throws at the first row that breaks a
 * rule. Whether an asset's package exists is not checked here; ResourceSystem::ParseRegistry does
 * that.
 */
#include "core/Registry.h"

#include <algorithm>
#include <limits>
#include <set>
#include <stdexcept>

#include "platform/files/Assets.h"
#include "platform/values/Json.h"

namespace {

[[noreturn]] void Refuse(std::string_view what, const Json& where) {
  // Only the first 200 characters of the row go into the message.
  throw std::runtime_error(fmt::format("{}: {}", what, where.dump().substr(0, 200)));
}

Json List(const Json& registry, std::string_view name) {
  const Json list = registry[name];
  if (!list.isArray()) throw std::runtime_error(fmt::format("the registry has no list of {}", name));
  return list;
}

// Package names must pass both tests, while asset paths need only Assets::IsSafe.
bool IsPlainName(std::string_view name) {
  constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-./";
  return Assets::IsSafe(name) && name.find_first_not_of(kLetters) == name.npos;
}

Registry::Package ReadPackage(const Json& row) {
  // Read as 64 bits, so that 2147483648 is refused by the range check instead of wrapping when it
  // is narrowed to int.
  const std::int64_t version = row[1].integer();
  const bool whole =
      row[1].kind() == Json::Kind::Integer && version >= 0 && version <= std::numeric_limits<int>::max();
  if (row.size() != 2 || !row[0].isText() || !whole) Refuse("no package with a version", row);
  if (!IsPlainName(row[0].text())) Refuse("a package has an odd name", row);
  return {row[0].text(), static_cast<int>(version)};
}

Registry::Asset ReadAsset(const Json& row) {
  // The fourth value, the local flag, may be absent from the row; the first three must be texts.
  if (row.size() < 3 || !row[0].isText() || !row[1].isText() || !row[2].isText()) Refuse("no asset", row);
  if (!Assets::IsSafe(row[0].text())) Refuse("an asset has an odd path", row);
  return {row[0].text(), row[1].text(), row[2].text(), row[3].flag()};
}

}  // namespace

Registry Registry::Parse(std::string_view text) {
  const Json all = Json::Parse(text);
  Registry registry;
  std::set<std::string> names;
  for (const Json& row : List(all, "packages")) {
    registry.packages.push_back(ReadPackage(row));
    // insert reports false for a name already in the set.
    if (!names.insert(registry.packages.back().name).second) Refuse("two packages have one name", row);
  }
  for (const Json& row : List(all, "assets")) registry.assets.push_back(ReadAsset(row));
  return registry;
}
