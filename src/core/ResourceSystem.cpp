#include "core/ResourceSystem.h"

#include "platform/Assets.h"
#include "platform/Json.h"
#include "platform/Log.h"
#include "platform/Pictures.h"
#include "platform/Sound.h"

namespace {

// The language tables are kept in many files, so that two people never edit the same one.
std::shared_ptr<const TextAsset> LanguageTable(std::string_view language) {
  Json table = Json::Object();
  for (const std::string& path : Assets::List(fmt::format("texts/{}", language), ".json")) {
    Log::Guard(path, [&] {
      for (auto [id, text] : Json::Parse(*Assets::Read(path)).members()) table.set(id, text);
    });
  }
  return table.empty() ? nullptr : std::make_shared<TextAsset>(table.dump());
}

template <class T>
std::shared_ptr<const T> BuiltIn(std::string_view path);
template <>
std::shared_ptr<const Layout> BuiltIn(std::string_view path) {
  std::shared_ptr<const Layout> layout;
  Log::Guard("layout", [&] { layout = Layout::Load(path); });
  return layout;
}
template <>
std::shared_ptr<const Picture> BuiltIn(std::string_view path) {
  return Pictures::Load(path);
}
template <>
std::shared_ptr<const Clip> BuiltIn(std::string_view path) {
  return Clip::Load(path);
}
template <>
std::shared_ptr<const TextAsset> BuiltIn(std::string_view path) {
  constexpr std::string_view table = "/language_";
  if (std::size_t at = path.find(table); path.starts_with("Localization/") && at != path.npos) {
    return LanguageTable(path.substr(at + table.size()));
  }
  for (std::string_view ending : {".json", ".txt"}) {
    if (auto text = Assets::Read(std::string(path) + std::string(ending))) return std::make_shared<TextAsset>(*text);
  }
  return nullptr;
}

}  // namespace

template <class T>
std::shared_ptr<const T> ResourceSystem::Load(std::string_view path) {
  return BuiltIn<T>(path);
}
template <class T>
void ResourceSystem::LoadAsync(std::string_view path, Callback<std::shared_ptr<const T>> done, LoadKey) {
  done(BuiltIn<T>(path));
}

template std::shared_ptr<const Layout> ResourceSystem::Load(std::string_view);
template std::shared_ptr<const Picture> ResourceSystem::Load(std::string_view);
template std::shared_ptr<const TextAsset> ResourceSystem::Load(std::string_view);
template std::shared_ptr<const Clip> ResourceSystem::Load(std::string_view);
template void ResourceSystem::LoadAsync(std::string_view, Callback<std::shared_ptr<const Layout>>, LoadKey);
template void ResourceSystem::LoadAsync(std::string_view, Callback<std::shared_ptr<const Picture>>, LoadKey);
template void ResourceSystem::LoadAsync(std::string_view, Callback<std::shared_ptr<const TextAsset>>, LoadKey);
template void ResourceSystem::LoadAsync(std::string_view, Callback<std::shared_ptr<const Clip>>, LoadKey);

void ResourceSystem::Release() {}
