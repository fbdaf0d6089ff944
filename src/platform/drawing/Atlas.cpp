/*
 * Keeps the pictures found so far under their atlas and name. Find looks there first; otherwise it
 * has the look draw the name, lets a readable file replace that bitmap, numbers the result and
 * stores it. Callers share ownership, so emptying the store leaves the pictures they hold alive.
 */
#include "platform/drawing/Atlas.h"

#include "platform/drawing/Picture.h"
#include "platform/files/Assets.h"
#include "platform/look/Look.h"
#include "platform/system/Log.h"

namespace Atlas {
namespace {

constexpr std::size_t kMost = 1500;

using Key = std::pair<std::string, std::string>;
using View = std::pair<std::string_view, std::string_view>;
struct ByName {
  using is_transparent = void;
  // Hashes the name alone; equal names from different atlases are told apart by the comparison.
  std::size_t operator()(const View& key) const { return std::hash<std::string_view>()(key.second); }
  bool operator()(const View& a, const View& b) const { return a == b; }
};

auto& Known() {
  static std::unordered_map<Key, std::shared_ptr<const AtlasPicture>, ByName, ByName> known;
  return known;
}

std::shared_ptr<AtlasPicture> FromLook(std::string_view name) {
  auto made = std::make_shared<AtlasPicture>();
  Look::Drawing drawing = Look::Draw(name);
  made->bitmap = std::move(drawing.bitmap);
  made->size = drawing.size;
  made->borders = drawing.borders;
  made->resolution = Look::kResolution;
  return made;
}

// A file keeps the size and borders of what it replaces, unless nothing of that name was known.
bool ReadFile(const std::string& path, AtlasPicture& into) {
  auto bytes = Assets::Read(path);
  if (!bytes) return false;
  try {
    auto picture = Picture::Decode(*bytes, path);
    into.bitmap = Bitmap(*picture);
    if (into.borders == Rect{}) into.size = picture->size();
    // The size in units stays and the density changes: a file 120 wide for a picture of 40 units
    // gives 3.
    into.resolution = picture->size().x / into.size.x;
    return true;
  } catch (const std::exception& problem) {
    Log::Error(problem.what());
    return false;
  }
}

}  // namespace

std::shared_ptr<const AtlasPicture> Find(std::string_view atlas, std::string_view name) {
  auto& known = Known();
  if (auto found = known.find(View{atlas, name}); found != known.end()) return found->second;
  if (known.size() >= kMost) known.clear();  // names come from servers, too
  // Goes on counting after the store is emptied, so a picture made anew gets a new id.
  static int lastId = 0;
  std::string base = atlas.empty() ? fmt::format("Atlas/{}", name) : fmt::format("Atlas/{}/{}", atlas, name);
  std::shared_ptr<AtlasPicture> made = FromLook(name);
  // The first file that decodes ends the chain; a missing or broken one leads on to the next
  // ending.
  ReadFile(base + ".png", *made) || ReadFile(base + ".jpg", *made) || ReadFile(base + ".svg", *made);
  made->id = ++lastId;
  known.emplace(Key(atlas, name), made);
  return made;
}

void Forget() {
  Known().clear();
}

}  // namespace Atlas
