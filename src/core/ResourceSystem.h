#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/drawing/Picture.h"
#include "platform/files/PackageCache.h"
#include "platform/scene/Component.h"
#include "platform/scene/Layout.h"

// A text file of the assets: a language table, a registry.
struct TextAsset {
  std::string text;
};

// Says which loads replace each other: a view that asks for its next picture before the last one has come
// wants only the newest. A load without a key stands alone.
struct LoadKey {
  const Tracked* owner = nullptr;
  std::string_view what = {};
};

// Assets by resource path, from a content package when the registry has a newer one, else from those built
// in. The asset types are Layout ("GUI/", "Effects/"), Picture ("Imgs/"), TextAsset and Clip ("Sound/").
//
// The registry lies on the game server and is checked once a sign-in. Packages that the game needs from the
// start are fetched then and kept; any other when something in it is first loaded, until Release.
class ResourceSystem : public Component {
 public:
  static ResourceSystem& Instance();

  // At once; null when there is none. Never fetches a package.
  template <class T>
  static std::shared_ptr<const T> Load(std::string_view path);

  // Calls back inside the call for what is built in, in a later frame for what comes from a package; a
  // picture is then a default one for the time being, so the callback may run twice. It gets null when there
  // is no such asset.
  template <class T>
  static void LoadAsync(std::string_view path, Callback<std::shared_ptr<const T>> done, LoadKey key = {}) {
    LoadAsync<T>(path, kDefaultPicture, std::move(done), key);
  }
  // The same with another default picture; an empty name stands for none.
  template <class T>
  static void LoadAsync(std::string_view path, std::string_view defaultPicture,
                        Callback<std::shared_ptr<const T>> done, LoadKey key = {});
  // `auto notice = co_await ResourceSystem::LoadAsync<Layout>(path);` waits for the asset itself.
  template <class T>
  static Task<std::shared_ptr<const T>> LoadAsync(std::string_view path);

  static std::shared_ptr<const Picture> DefaultImg(std::string_view name);
  static void Release();  // unloads the packages that are not kept, and what came from them

  // Where packages are fetched from. The game server tells it to each player who signs in.
  void SetUpdateUrl(std::string_view address);

  // Reads the registry, if need be from the server, and fetches what the game needs from the start. Calls
  // back in a later frame, whatever comes of it; `status` tells then.
  enum class Status { UnChecked, Checking, UptoDate, Failure };
  Task<> Check(Callback<> done);
  Status status() const { return m_eStatus; }  // of the last check that has ended
  double Progress() const;                     // of its downloads, from 0 to 1

  // Takes over what a registry says. Throws std::runtime_error for one that breaks the format, and changes
  // nothing.
  void ParseRegistry(std::string_view text);

  static constexpr std::string_view PatchFileExtension = ".patch9";
  static constexpr std::string_view RegistryBundleName = "registry_android.patch9";
  static std::string RegistryBundleUrl();

  void Created() override;
  CALLS(ResourceSystem)

 private:
  static constexpr std::string_view kDefaultPicture = "img_maxCard_default";

  struct PackageEntry {
    std::string name;
    int version = 0;
    std::shared_ptr<const Package> assetBundle = {};  // null until it is loaded
    bool m_bInLoading = false;
    bool bStatic = false;         // kept by Release
    bool hasNewerAssets = false;  // serves at least one asset
    // What was read from it and is still used, by name and type.
    std::map<std::pair<std::string, std::string_view>, std::weak_ptr<const void>> inUse = {};

    std::string PackageName() const { return fmt::format("{}_{}{}", name, version, PatchFileExtension); }
    template <class T>
    std::shared_ptr<const T> Load(std::string_view path);
    void Unload();
  };
  using PackagePtr = std::shared_ptr<PackageEntry>;
  using AssetsNamesakesEntry = std::map<std::string, PackagePtr, std::less<>>;  // by type, of one path
  using Source = std::pair<const Tracked*, std::string>;                        // a LoadKey to remember

  const AssetsNamesakesEntry* Newer(std::string_view path) const;  // null when only the built-in copy counts
  template <class T>
  PackagePtr PackageOf(std::string_view path) const;
  template <class T>
  static std::shared_ptr<const T> LoadNewer(std::string_view path);

  template <class T>
  Task<> Deliver(PackagePtr package, std::string path, Callback<std::shared_ptr<const T>> done, Source source,
                 std::uint64_t number);
  Task<> Open(PackagePtr package);
  Task<PackageCache::Fetched> Fetch(PackagePtr package);

  Task<> Update();
  Task<> FetchStaticPackages();
  void ForgetOldFiles() const;

  Status m_eStatus = Status::UnChecked;
  bool checking_ = false;
  std::unordered_map<std::string, AssetsNamesakesEntry> m_dictAssets;  // by "Assets/Resources/" and the path
  std::vector<PackagePtr> m_dictPackages;                              // as the registry orders them
  std::map<Source, std::uint64_t> m_dictSources;                       // the newest load that is under way
  std::uint64_t loads_ = 0;
  std::string PackageBundleUrl;
  int finishDownloadCounter = 0, totalDownloadCount = 0;
};
