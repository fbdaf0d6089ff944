/*
 * Gets a package from the disk or else from its address. Fetch derives a file name from address
 * and version, tries the kept file and only then asks the network; what arrives is opened before
 * it is written. Remove and KeepOnly derive the same names, so they find files without any index.
 */
#include "platform/files/PackageCache.h"

#include <algorithm>

#include "platform/files/Files.h"
#include "platform/network/Http.h"
#include "platform/system/Log.h"
#include "platform/values/Encoding.h"
#include "platform/values/Text.h"

namespace PackageCache {
namespace {

constexpr std::string_view kFolder = "packages";
constexpr int kPatience =
    60;  // seconds; a large package on a slow line may take its time, but not stand still

// Servers choose addresses, so an address never becomes a name itself.
std::string NameOf(std::string_view address, int version) {
  // The version is part of the hash, so a new version gets another file, and the old one stays
  // until it is removed. Names look like "packages/" and 32 characters.
  return fmt::format("{}/{}", kFolder, Encoding::Md5(fmt::format("{} {}", version, address)));
}

std::shared_ptr<const Package> OpenKept(const std::string& name) {
  // Has comes first because a missing file is the usual case before the first fetch.
  auto bytes = Files::Has(name) ? Files::Read(name) : std::nullopt;
  if (!bytes) return nullptr;
  try {
    return Package::Open(std::move(*bytes));
  } catch (const std::runtime_error& problem) {
    Log::Warning(fmt::format("{} is fetched anew: {}", name, problem.what()));
    // Null sends Fetch to the network, and its Write then replaces the damaged file.
    return nullptr;
  }
}

}  // namespace

Task<Fetched> Fetch(const Tracked&, std::string address, int version, bool ownFile) {
  // Tested before the cache is asked, and in any case of letters: "FILE:" is refused too. Shorter
  // addresses are fine, as substr takes what is there.
  if (!ownFile && Text::Lower(address.substr(0, 5)) == "file:")
    co_return Fetched{.error = "Servers name no files of this device"};
  const std::string name = NameOf(address, version);
  if (auto package = OpenKept(name)) co_return Fetched{.package = std::move(package), .kept = true};

  auto answer = co_await Reply<Http::Answer>([&](Callback<Http::Answer> done) {
    Http::Get({.address = address, .patience = kPatience, .limit = Package::kLargest}, std::move(done));
  });
  Fetched fetched{.error = answer.error};
  if (!answer.error.empty()) co_return fetched;
  try {
    // Opens a copy, since the body is still to be written. When this throws, the write is skipped
    // and nothing unsound is kept.
    fetched.package = Package::Open(answer.body);
    // The result is not looked at: the package can be used even if the disk does not take it, and
    // is then fetched again next time.
    Files::Write(name, answer.body);
  } catch (const std::runtime_error& problem) {
    fetched.error = problem.what();
  }
  co_return fetched;
}

void Remove(std::string_view address, int version) {
  Files::Remove(NameOf(address, version));
}

void KeepOnly(const std::vector<std::pair<std::string, int>>& wanted) {
  std::vector<std::string> names;
  for (const auto& [address, version] : wanted) names.push_back(NameOf(address, version));
  for (const std::string& name : Files::List(kFolder)) {
    // List gives names with their folder, in the same form as NameOf, so they compare directly. An
    // empty list of wanted ones removes everything.
    if (std::ranges::find(names, name) == names.end()) Files::Remove(name);
  }
}

void Clear() {
  KeepOnly({});
}

}  // namespace PackageCache
