/*
 * Brings the asset tables of ResourceSystem in line with the registry. Check lets one Update run
 * at a time and turns its exceptions into a status. Update fetches the registry, ParseRegistry
 * maps assets to packages, FetchStaticPackages loads those that cannot wait, and ForgetOldFiles
 * trims the cache last. The order matters: each step uses the tables or files that the one before
 * left.
 */
#include <algorithm>
#include <filesystem>
#include <set>

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/Registry.h"
#include "core/ResourceSystem.h"
#include "platform/files/Assets.h"
#include "platform/files/PackageCache.h"

// The check of the registry, and the packages that it asks for.

namespace {

constexpr int kPackageVersion = 1;  // for the cache; the names of the files carry their own

// Makes an address that names can be appended to: "a\b" becomes "a/b/".
std::string AsFolder(std::string_view address) {
  std::string folder(address);
  std::ranges::replace(folder, '\\', '/');
  if (!folder.ends_with('/')) folder += '/';
  return folder;
}

// What the client came with. Its copy of an asset counts as long as no package has a newer one.
class BuiltInAssets {
 public:
  BuiltInAssets() {
    // Without this file both containers stay empty and Serves is false for every asset, so all
    // that the registry lists comes from packages.
    auto text = Assets::Read("registry.json");
    if (!text) return;
    const Registry registry = Registry::Parse(*text);
    for (const auto& [name, version] : registry.packages) versions_[name] = version;
    for (const auto& asset : registry.assets) {
      if (asset.local) local_.insert({asset.path, asset.type});
    }
  }
  bool Serves(const Registry::Asset& asset, int version) const {
    auto own = versions_.find(asset.package);
    // A built-in version 3 serves while the registry says 3 or less; at 4 the package takes over.
    // An asset without a local copy is never served, whatever the version.
    return own != versions_.end() && own->second >= version && local_.contains({asset.path, asset.type});
  }

 private:
  std::map<std::string, int> versions_;
  std::set<std::pair<std::string, std::string>> local_;
};

// The game shows these before it could wait for them.
bool IsNeededAtOnce(std::string_view package) {
  return package.starts_with("world_map_") || package.starts_with("poster_");
}

}  // namespace

std::string ResourceSystem::RegistryBundleUrl() {
  const std::string& host = GameClient::Instance().m_strHost;
  if (!host.empty()) return fmt::format("{}public/wp8/{}", AsFolder(host), RegistryBundleName);
  // Until a server is chosen, the registry is a file in Patches, a folder beside the client's own.
  // Update tells the cache so through ownFile, which tests the same empty host.
  const std::filesystem::path client = std::filesystem::absolute(Assets::Folder()).parent_path();
  return fmt::format("file://{}/../Patches/{}", client.string(), RegistryBundleName);
}

void ResourceSystem::SetUpdateUrl(std::string_view address) {
  PackageBundleUrl = AsFolder(address) + "android/";
}

double ResourceSystem::Progress() const {
  // With nothing to download the answer is 1, which also avoids dividing by zero.
  return totalDownloadCount == 0 ? 1 : static_cast<double>(finishDownloadCounter) / totalDownloadCount;
}

Task<> ResourceSystem::Check(Callback<> done) {
  while (checking_) co_await NextFrame();  // one after another
  // There is no wait between the end of the loop and this line, so two waiting checks cannot both
  // get through.
  checking_ = true;
  try {
    co_await Update();
    m_eStatus = Status::UptoDate;
  } catch (const std::exception& problem) {
    DebugLog::LogError(problem.what());
    m_eStatus = Status::Failure;
  }
  checking_ = false;
  // Called after failure as well as success, and a frame later, when the next check may already
  // start; the caller has to look at the status.
  GameClient::NextTick(std::move(done));
}

Task<> ResourceSystem::Update() {
  // Returning normally makes Check report UptoDate, though nothing was compared.
  if (GameClient::Instance().DoNotUpgrading()) {
    DebugLog::LogWarning("Set to not upgrading");
    co_return;
  }
  const std::string url = RegistryBundleUrl();
  const int version = GameClient::Instance().HttpVersion;
  DebugLog::Log(fmt::format("Checking registry {} version={}", url, version));
  const bool ownFile = GameClient::Instance().m_strHost.empty();
  const auto [registry, error, kept] = co_await PackageCache::Fetch(*this, url, version, ownFile);
  if (!registry) throw std::runtime_error(fmt::format("Error: Download {} Failed {}", url, error));
  DebugLog::Log(kept ? fmt::format("Load {} from cache...", RegistryBundleName)
                     : fmt::format("Download {} succeed.", url));
  try {
    auto text = registry->Read("registry", "TextAsset");
    if (!text) throw std::runtime_error("registry.txt doesn't exist");
    ParseRegistry(*text);
  } catch (const std::runtime_error& problem) {
    PackageCache::Remove(url, version);  // or the next check would meet it again
    throw std::runtime_error(fmt::format("Error: Loading {} Failed {}", url, problem.what()));
  }
  DebugLog::Log(fmt::format("Load {} success, {} asset entries found, {} packages needed", RegistryBundleName,
                            m_dictAssets.size(), m_dictPackages.size()));
  DebugLog::Log("Begin update from " + PackageBundleUrl);
  // If a package fails, this throws and ForgetOldFiles is not reached, so the cached files stay.
  co_await FetchStaticPackages();
  ForgetOldFiles();
}

void ResourceSystem::ParseRegistry(std::string_view text) {
  const Registry registry = Registry::Parse(text);
  const BuiltInAssets builtIn;

  std::map<std::string, PackagePtr> packages;
  // Entries whose name and version are unchanged are used again. They keep their loaded bundle,
  // and a download under way still ends in the entry that others look at. A changed version gets a
  // fresh entry.
  std::vector<PackagePtr> previous = std::exchange(m_dictPackages, {});
  for (const auto& [name, version] : registry.packages) {
    auto same = std::ranges::find_if(
        previous, [&](const PackagePtr& entry) { return entry->name == name && entry->version == version; });
    PackagePtr entry = same != previous.end() ? *same : std::make_shared<PackageEntry>(name, version);
    // A reused entry still has the answer of the last check; the loop over the assets sets it
    // anew.
    entry->hasNewerAssets = false;
    m_dictPackages.push_back(packages[name] = entry);
  }

  m_dictAssets.clear();
  for (const Registry::Asset& asset : registry.assets) {
    // For an unknown name the map yields a null pointer. That asset is logged and left out, and
    // the others go on.
    const PackagePtr package = packages[asset.package];
    if (!package) {
      DebugLog::LogError(fmt::format("Asset {} in package {} package not found!", asset.path, asset.package));
    } else if (!builtIn.Serves(asset, package->version)) {
      package->hasNewerAssets = true;
      // Type is a second key below the path, so a picture and a layout may share one path.
      m_dictAssets[asset.path][asset.type] = package;
    }
  }
  Layout::Forget();  // some may use others that come from elsewhere now
}

// One after another. The first that fails ends it.
Task<> ResourceSystem::FetchStaticPackages() {
  std::vector<PackagePtr> downloadQueue;
  for (const PackagePtr& package : m_dictPackages) {
    const bool wanted = package->hasNewerAssets && IsNeededAtOnce(package->name);
    // Under DynamicUpgrading only packages that are needed at once and have something newer are
    // queued; otherwise all are. Those queued are marked static, which makes Release spare them.
    if (GameClient::Instance().DynamicUpgrading() && !wanted) continue;
    package->bStatic = true;
    downloadQueue.push_back(package);
  }
  finishDownloadCounter = 0;
  totalDownloadCount = static_cast<int>(downloadQueue.size());
  for (const PackagePtr& package : downloadQueue) {
    while (package->m_bInLoading) co_await NextFrame();
    // The bundle may be there already, kept from the last check or fetched by a LoadAsync during
    // the wait above.
    if (!package->assetBundle) {
      const auto fetched = co_await Fetch(package);
      ++finishDownloadCounter;
      if (!fetched.package) throw std::runtime_error(fetched.error);
    }
    DebugLog::Log(fmt::format("Downloading {} succeed", package->PackageName()));
  }
}

Task<PackageCache::Fetched> ResourceSystem::Fetch(PackagePtr package) {
  // The loading flag goes up before the first wait. Open and FetchStaticPackages look at it and
  // wait instead of starting a second download.
  const std::string address = PackageBundleUrl + package->PackageName();
  package->m_bInLoading = true;
  auto fetched = co_await PackageCache::Fetch(*this, address, kPackageVersion);
  package->m_bInLoading = false;
  package->assetBundle = fetched.package;
  // Failure is returned, not thrown: FetchStaticPackages makes an exception of it, while Open only
  // logs it.
  if (!fetched.package)
    fetched.error = fmt::format("Error: downloading {} failed with \"{}\"", address, fetched.error);
  Layout::Forget();
  co_return fetched;
}

// Keeps what the registry still names.
void ResourceSystem::ForgetOldFiles() const {
  // These pairs must be built just as Update and Fetch build theirs, or the cache would not
  // recognise the files. The registry itself is listed too, since no package entry stands for it.
  std::vector<std::pair<std::string, int>> wanted{{RegistryBundleUrl(), GameClient::Instance().HttpVersion}};
  for (const PackagePtr& package : m_dictPackages) {
    wanted.emplace_back(PackageBundleUrl + package->PackageName(), kPackageVersion);
  }
  PackageCache::KeepOnly(wanted);
}
