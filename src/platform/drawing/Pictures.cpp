#include "platform/drawing/Pictures.h"

#include <mutex>

#include "platform/drawing/PackedPicture.h"
#include "platform/files/Assets.h"
#include "platform/files/Newer.h"
#include "platform/look/StandIn.h"
#include "platform/system/Ahead.h"
#include "platform/system/Log.h"

namespace Pictures {
namespace {

constexpr std::array<std::string_view, 5> kEndings{"", ".png", ".jpg", ".jpeg", ".svg"};

std::map<std::string, std::weak_ptr<const Picture>, std::less<>> loaded;
bool keepsAll = false;

// What was drawn ahead, by the contents of its file. Two threads use it, and nothing in it ever changes.
class Drawings {
 public:
  // The pointer stays good after the lock is gone: nothing is erased, and an unordered_map does
  // not move its entries when it grows.
  const PackedPicture* Find(const std::string& svg) {
    const std::scoped_lock hold(lock_);
    const auto found = packed_.find(svg);
    return found == packed_.end() ? nullptr : &found->second;
  }
  void Add(const std::string& svg) {
    if (Find(svg)) return;
    // Decoded without the lock, so that Find need not wait. If two calls do the same text, emplace
    // keeps the first.
    PackedPicture packed(*Picture::Decode(svg));
    const std::scoped_lock hold(lock_);
    packed_.emplace(svg, std::move(packed));
  }

 private:
  std::mutex lock_;
  std::unordered_map<std::string, PackedPicture> packed_;
};
[[clang::no_destroy]] Drawings drawings;

// The same cards and frames are wanted again in the next window: while they live, Load finds them.
std::shared_ptr<const Picture> DrawStandIn(std::string_view path) {
  constexpr std::size_t kMostBytes = 10 << 20;
  static std::deque<std::shared_ptr<const Picture>> recent;
  static std::size_t bytes = 0;
  bytes += recent.emplace_back(StandIn::Draw(path))->rgba().size();
  for (; bytes > kMostBytes && recent.size() > 1; recent.pop_front()) bytes -= recent.front()->rgba().size();
  return recent.back();
}

std::shared_ptr<const Picture> Make(std::string_view path, std::optional<std::string> bytes) {
  const auto make = [&] {
    if (!bytes) return DrawStandIn(path);
    const PackedPicture* drawn = drawings.Find(*bytes);
    return drawn ? drawn->Unpack(std::string(path)) : Picture::Decode(*bytes, std::string(path));
  };
  if (!keepsAll) return make();
  static std::map<std::pair<std::string, std::optional<std::string>>, std::shared_ptr<const Picture>> kept;
  // Changed contents make another key. If make throws, the entry stays empty and the next call
  // tries again.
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
      // The next ending gets its turn, so a broken .png does not hide a good .jpg.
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

void DrawAhead(std::string_view folder) {
  for (const std::string& path : Assets::List(folder, ".svg")) {
    if (auto svg = Assets::Read(path)) Ahead::Do([svg = std::move(*svg)] { drawings.Add(svg); });
  }
}

void KeepAll() {
  keepsAll = true;
  // Otherwise Load would answer from pictures still in use without a look at the files.
  loaded.clear();
}

bool Has(std::string_view path) {
  return std::ranges::any_of(
      kEndings, [&](std::string_view ending) { return Assets::Has(fmt::format("{}{}", path, ending)); });
}

}  // namespace Pictures
