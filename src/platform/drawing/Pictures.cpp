#include "platform/drawing/Pictures.h"

#include "platform/files/Assets.h"
#include "platform/files/Newer.h"
#include "platform/look/StandIn.h"
#include "platform/system/Log.h"

namespace Pictures {
namespace {

constexpr std::array<std::string_view, 5> kEndings{"", ".png", ".jpg", ".jpeg", ".svg"};

std::shared_ptr<const Picture> Read(std::string_view path) {
  for (std::string_view ending : kEndings) {
    auto bytes = Assets::Read(fmt::format("{}{}", path, ending));
    if (!bytes) continue;
    try {
      return Picture::Decode(*bytes, std::string(path));
    } catch (const std::exception& problem) {
      Log::Error(problem.what());
    }
  }
  return StandIn::Draw(path);
}

}  // namespace

std::shared_ptr<const Picture> Load(std::string_view path) {
  if (auto newer = FindNewer<Picture>(path)) return newer;
  static std::map<std::string, std::weak_ptr<const Picture>, std::less<>> loaded;
  auto found = loaded.find(path);
  if (found != loaded.end()) {
    if (auto picture = found->second.lock()) return picture;
  }
  auto picture = Read(path);
  if (loaded.size() > 500) std::erase_if(loaded, [](auto& entry) { return entry.second.expired(); });
  loaded[std::string(path)] = picture;
  return picture;
}

bool Has(std::string_view path) {
  return std::ranges::any_of(
      kEndings, [&](std::string_view ending) { return Assets::Has(fmt::format("{}{}", path, ending)); });
}

}  // namespace Pictures
