/*
 * Serves layouts, pictures, texts and clips by path: from a package when the registry maps path
 * and type to one, otherwise from what is built in. Load answers at once and takes the built-in
 * copy if the package is not loaded. LoadAsync has Deliver open the package first and answers in a
 * later frame. Both end in PackageEntry::Load, which shares one object among all current users.
 * Created offers the same lookup to lower code through FindNewer.
 */
#include "core/ResourceSystem.h"

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/SentPicture.h"
#include "platform/files/Assets.h"
#include "platform/files/Newer.h"
#include "platform/scene/Stage.h"
#include "platform/sound/Sound.h"
#include "platform/system/Log.h"
#include "platform/values/Json.h"

// Assets by path. ResourceCheck.cpp tells how the registry and its packages get here.

namespace {

Ref<ResourceSystem> instance;

template <class T>
using Asset = std::shared_ptr<const T>;

// How registries and packages call the types, and how each is read.
template <class T>
constexpr std::string_view kType;
// These names are lookup keys in the registry's table, in the bundles and in inUse, so they must
// match what registries write.
template <>
constexpr std::string_view kType<Layout> = "Layout";
template <>
constexpr std::string_view kType<Picture> = "Picture";
template <>
constexpr std::string_view kType<TextAsset> = "TextAsset";
template <>
constexpr std::string_view kType<Clip> = "Clip";

template <class T>
Asset<T> Read(std::string bytes, std::string path) {
  if constexpr (std::is_same_v<T, Layout>)
    return Layout::Parse(bytes, std::move(path));
  else if constexpr (std::is_same_v<T, TextAsset>)
    return std::make_shared<TextAsset>(std::move(bytes));
  else if constexpr (std::is_same_v<T, Picture>)
    return SentPicture::Decode(bytes, std::move(path));
  else
    return T::Decode(std::move(bytes), std::move(path));
}

// The language tables are kept in many files, so that two people never edit the same one. What a
// translation lacks stays English.
Asset<TextAsset> LanguageTable(std::string_view language) {
  const std::vector<std::string> own = Assets::List(fmt::format("texts/{}", language), ".json");
  // A language without files of its own gets null, not the English table.
  if (own.empty()) return nullptr;
  std::vector<std::string> paths =
      language == "en" ? std::vector<std::string>() : Assets::List("texts/en", ".json");
  // The language's own files come last, so that where an id is in both, its text replaces the
  // English one. For "en" the first list stays empty, or each file would be read twice.
  paths.insert(paths.end(), own.begin(), own.end());
  Json table = Json::Object();
  for (const std::string& path : paths) {
    Log::Guard(path, [&] {
      for (auto [id, text] : Json::Parse(*Assets::Read(path)).members()) table.set(id, text);
    });
  }
  // An empty table counts as missing, so LoadStrings reports it.
  return table.empty() ? nullptr : std::make_shared<TextAsset>(table.dump());
}

template <class T>
Asset<T> BuiltIn(std::string_view path);
template <>
Asset<Layout> BuiltIn(std::string_view path) {
  Asset<Layout> layout;
  // The pointer stays null unless Load gets to its end.
  Log::Guard("layout", [&] { layout = Layout::Load(path); });
  return layout;
}
template <>
Asset<Picture> BuiltIn(std::string_view path) {
  return Pictures::Load(path);
}
template <>
Asset<Clip> BuiltIn(std::string_view path) {
  return Clip::Load(path);
}
template <>
Asset<TextAsset> BuiltIn(std::string_view path) {
  constexpr std::string_view table = "/language_";
  // In "Localization/ru/language_ru" the mark is found at 15 and is 10 long, so the language
  // starts at 25: "ru".
  if (std::size_t at = path.find(table); path.starts_with("Localization/") && at != path.npos) {
    return LanguageTable(path.substr(at + table.size()));
  }
  // Where both files exist, the .json one wins.
  for (std::string_view ending : {".json", ".txt"}) {
    if (auto text = Assets::Read(std::string(path) + std::string(ending)))
      return std::make_shared<TextAsset>(*text);
  }
  return nullptr;
}

}  // namespace

ResourceSystem& ResourceSystem::Instance() {
  if (!instance) instance = Stage::Find<ResourceSystem>();
  if (!instance) instance = &Object::Create("ResourceSystem").Add<ResourceSystem>();
  return *instance;
}

void ResourceSystem::Created() {
  // A second component removes its own object and leaves the first, with its tables, in place.
  if (instance && instance != this) return object().DestroyNow();
  instance = this;
  FindNewer<Layout> = LoadNewer<Layout>;
  FindNewer<Picture> = LoadNewer<Picture>;
  FindNewer<Clip> = LoadNewer<Clip>;
}

// What the registry has at the path

const ResourceSystem::AssetsNamesakesEntry* ResourceSystem::Newer(std::string_view path) const {
  // "Imgs/Posters/spring" is looked up as "Assets/Resources/Imgs/Posters/spring". Under
  // DoNotUpgrading the answer is null even for a listed path, which sends all loading to the
  // built-in assets.
  auto found = m_dictAssets.find(fmt::format("Assets/Resources/{}", path));
  return found == m_dictAssets.end() || GameClient::Instance().DoNotUpgrading() ? nullptr : &found->second;
}

// Also null when the path is listed, but only for another type.
template <class T>
ResourceSystem::PackagePtr ResourceSystem::PackageOf(std::string_view path) const {
  const AssetsNamesakesEntry* namesakes = Newer(path);
  if (!namesakes) return nullptr;
  auto found = namesakes->find(kType<T>);
  return found == namesakes->end() ? nullptr : found->second;
}

template <class T>
std::shared_ptr<const T> ResourceSystem::LoadNewer(std::string_view path) {
  // Asks the variable, not Instance(), so a mere lookup creates no object. It starts no download
  // either: a package that is not loaded gives null.
  PackagePtr package = instance ? instance->PackageOf<T>(path) : nullptr;
  return package && package->assetBundle ? package->Load<T>(path) : nullptr;
}

template <class T>
std::shared_ptr<const T> ResourceSystem::PackageEntry::Load(std::string_view path) {
  // Bundles know assets by the last part of the path: "Imgs/Posters/spring" is read as "spring".
  const std::string key(path.substr(path.rfind('/') + 1));
  // inUse holds weak pointers. While somebody has the asset, the same object is handed out; once
  // the last user lets go, it is read again.
  if (auto shared = inUse[{key, kType<T>}].lock()) return std::static_pointer_cast<const T>(shared);
  Asset<T> asset;
  Log::Guard(PackageName(), [&] {
    if (auto bytes = assetBundle->Read(key, kType<T>)) asset = Read<T>(std::move(*bytes), std::string(path));
  });
  inUse[{key, kType<T>}] = asset;
  return asset;
}

// Assets already handed out live on through their users' pointers; later loads start afresh.
void ResourceSystem::PackageEntry::Unload() {
  assetBundle = nullptr;
  inUse.clear();
}

// Loading

template <class T>
std::shared_ptr<const T> ResourceSystem::Load(std::string_view path) {
  if (PackagePtr package = Instance().PackageOf<T>(path)) {
    if (package->assetBundle) return package->Load<T>(path);
    Log::Warning(fmt::format("{} is wanted at once, but {} is not loaded", path, package->PackageName()));
  }
  return BuiltIn<T>(path);
}

std::shared_ptr<const Picture> ResourceSystem::DefaultImg(std::string_view name) {
  // Goes straight to the built-in pictures, so a default never waits for a package.
  return BuiltIn<Picture>(fmt::format("Imgs/Defaults/{}", name.empty() ? kDefaultPicture : name));
}

template <class T>
void ResourceSystem::LoadAsync(std::string_view path, std::string_view defaultPicture,
                               Callback<std::shared_ptr<const T>> done, LoadKey key) {
  if (!done) return;
  ResourceSystem& system = Instance();
  const Source source(key.owner, key.what);
  system.m_dictSources.erase(source);  // nobody wants what the key asked for before
  PackagePtr package = system.PackageOf<T>(path);
  if (!package) {
    // The path is known but not for this type; this is logged, and the built-in copy is tried.
    if (system.Newer(path)) {
      DebugLog::LogError(fmt::format("Asset {} type of {} type doesn't exist in registry!", path, kType<T>));
    }
    // Here the callback runs before LoadAsync returns; with a package it gets the asset a frame
    // later at the earliest. Callers must cope with both.
    return done(BuiltIn<T>(path));
  }
  // Each load has its own number, and the owner's key remembers the latest. If load 7 is followed
  // by 8 for one key, Deliver finds 8 when 7 arrives and drops 7.
  const std::uint64_t number = ++system.loads_;
  if (key.owner) system.m_dictSources[source] = number;
  system.Deliver<T>(std::move(package), std::string(path), done, source, number);
  // With a default picture the callback runs twice: now with the default, later with the real one.
  // Deliver waits a frame first, so the default cannot come last.
  if constexpr (std::is_same_v<T, Picture>) {
    if (!defaultPicture.empty()) done(DefaultImg(defaultPicture));
  }
}

// Asks without a default picture, so that the reply gets exactly one answer.
template <class T>
Task<std::shared_ptr<const T>> ResourceSystem::LoadAsync(std::string_view path) {
  co_return co_await Reply<std::shared_ptr<const T>>(
      [&](Callback<std::shared_ptr<const T>> done) { LoadAsync<T>(path, "", std::move(done)); });
}

template <class T>
Task<> ResourceSystem::Deliver(PackagePtr package, std::string path, Callback<std::shared_ptr<const T>> done,
                               Source source, std::uint64_t number) {
  co_await NextFrame();
  co_await Open(package);
  // Loads without an owner have no entry to compare and are delivered regardless.
  if (source.first) {
    auto newest = m_dictSources.find(source);
    if (newest == m_dictSources.end() || newest->second != number) co_return;
    m_dictSources.erase(newest);
  }
  Log::Guard(path, [&] {
    try {
      // If the download failed, the built-in copy, possibly null, is delivered, so the caller
      // still gets an answer.
      done(package->assetBundle ? package->Load<T>(path) : BuiltIn<T>(path));
    } catch (const Gone&) {  // the window that asked was closed meanwhile
    }
  });
}

// Everybody who wants the package while it is fetched waits for that one download.
Task<> ResourceSystem::Open(PackagePtr package) {
  // Returns normally even if the package could not be fetched; the caller has to test assetBundle.
  if (package->m_bInLoading) {
    co_await Until([&] { return !package->m_bInLoading; });
  } else if (!package->assetBundle) {
    const auto fetched = co_await Fetch(package);
    if (!fetched.package) {
      DebugLog::LogError(fetched.error);
    } else if (!fetched.kept) {
      DebugLog::Log(fmt::format("Downloading {}{} succeed", PackageBundleUrl, package->PackageName()));
    }
  }
}

void ResourceSystem::Release() {
  for (const PackagePtr& package : Instance().m_dictPackages) {
    // Only the memory is given up: the entry stays listed, and the next LoadAsync opens the
    // package again.
    if (!package->bStatic) package->Unload();
  }
  Layout::Forget();
}

#define ASSET_TYPE(T)                                                                   \
  template std::shared_ptr<const T> ResourceSystem::Load(std::string_view);             \
  template void ResourceSystem::LoadAsync(std::string_view, std::string_view,           \
                                          Callback<std::shared_ptr<const T>>, LoadKey); \
  template Task<std::shared_ptr<const T>> ResourceSystem::LoadAsync(std::string_view);
// The templates are defined in this file, so other files can link only the types listed here. A
// new type also needs its kType, a way through Read and a BuiltIn.
ASSET_TYPE(Layout)
ASSET_TYPE(Picture)
ASSET_TYPE(TextAsset)
ASSET_TYPE(Clip)
