#include "platform/drawing/Pictures.h"

#include "platform/files/Assets.h"
#include "platform/files/Newer.h"
#include "platform/look/StandIn.h"
#include "platform/system/Log.h"

namespace Pictures {
namespace {

constexpr std::array<std::string_view, 5> kEndings{"", ".png", ".jpg", ".jpeg", ".svg"};

std::map<std::string, std::weak_ptr<const Picture>, std::less<>> loaded;
bool keepsAll = false;

std::shared_ptr<const Picture> Make(std::string_view path, std::optional<std::string> bytes) {
  const auto make = [&] { return bytes ? Picture::Decode(*bytes, std::string(path)) : StandIn::Draw(path); };
  if (!keepsAll) return make();
  static std::map<std::pair<std::string, std::optional<std::string>>, std::shared_ptr<const Picture>> kept;
  auto& picture = kept[{std::string(path), bytes}];
  return picture ? picture : picture = make();
}

std::shared_ptr<const Picture> Read(std::string_view path) {
  for (std::string_view ending : kEndings) {
    auto bytes = Assets::Read(fmt::format("{}{}", path, ending));
    if (!bytes) continue;
    try {
      return Make(path, std::move(bytes));
    } catch (const std::exception& problem) {
      Log::Error(problem.what());
    }
  }
  return Make(path, {});
}

}  // namespace

std::shared_ptr<const Picture> Load(std::string_view path) {
  if (auto newer = FindNewer<Picture>(path)) return newer;
  auto found = loaded.find(path);
  if (found != loaded.end()) {
    if (auto picture = found->second.lock()) return picture;
  }
  auto picture = Read(path);
  if (loaded.size() > 500) std::erase_if(loaded, [](auto& entry) { return entry.second.expired(); });
  loaded[std::string(path)] = picture;
  return picture;
}

void KeepAll() {
  keepsAll = true;
  loaded.clear();
}

bool Has(std::string_view path) {
  return std::ranges::any_of(
      kEndings, [&](std::string_view ending) { return Assets::Has(fmt::format("{}{}", path, ending)); });
}

}  // namespace Pictures
