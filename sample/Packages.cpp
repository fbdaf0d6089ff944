/*
 * Builds packages in memory from folders on disk. PackedFile lists the folders anew at each call
 * and packs either the registry of all packages or the assets of one. Both take their files from
 * AssetsIn and their types from TypeOf, so the registry and the packages agree.
 */
#include "sample/Packages.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <stdexcept>
#include <vector>

#include "platform/drawing/Picture.h"
#include "platform/files/Package.h"
#include "platform/values/Json.h"

namespace fs = std::filesystem;

namespace sample {
namespace {

std::string TypeOf(const fs::path& file) {
  static const std::map<std::string, std::string> types{
      {".xml", "Layout"},     {".png", "Picture"},   {".jpg", "Picture"}, {".svg", "Picture"},
      {".json", "TextAsset"}, {".txt", "TextAsset"}, {".ogg", "Clip"},    {".wav", "Clip"}};
  // Throws std::out_of_range for an extension that is not listed, so one stray file makes packing
  // fail. Case counts: ".PNG" is unknown.
  return types.at(file.extension());
}

std::vector<fs::path> Sorted(auto entries) {
  std::vector<fs::path> paths;
  for (const fs::directory_entry& entry : entries) paths.push_back(entry.path());
  // Directories are listed in no particular order; sorting gives the same package for the same
  // files.
  std::ranges::sort(paths);
  return paths;
}

std::vector<fs::path> AssetsIn(const fs::path& package) {
  std::vector<fs::path> files = Sorted(fs::recursive_directory_iterator(package));
  std::erase_if(files, [](const fs::path& path) { return fs::is_directory(path); });
  return files;
}

std::string PackAssets(const fs::path& package) {
  std::vector<Package::File> files;
  for (const fs::path& path : AssetsIn(package)) {
    std::ifstream file(path, std::ios::binary);
    const std::string bytes(std::istreambuf_iterator<char>(file), {});
    // An asset is packed under its bare name, without folder or extension. A drawing counts as a
    // Picture and is turned into a PNG here.
    files.push_back({path.stem(), TypeOf(path), AsSent(path.native(), bytes)});
  }
  return Package::Pack(files);
}

std::string PackRegistry(const std::vector<fs::path>& folders) {
  Json packages = Json::Array(), assets = Json::Array();
  for (const fs::path& package : folders) {
    const std::string folder = package.filename();
    // The last underscore separates the version: "poster_spring_3" gives "poster_spring" and 3.
    // std::stoi throws when no number follows.
    const std::size_t end = folder.rfind('_');
    if (end == folder.npos) throw std::runtime_error(folder + " does not end in a version");
    const std::string name = folder.substr(0, end);
    packages.push(Json::Array({name, std::stoi(folder.substr(end + 1))}));
    for (const fs::path& file : AssetsIn(package)) {
      // "poster_spring_3/ui/Main.xml" is listed as "Assets/Resources/ui/Main".
      const fs::path path = fs::relative(file, package).replace_extension();
      assets.push(Json::Array({"Assets/Resources/" + path.generic_string(), TypeOf(file), name, false}));
    }
  }
  const Json registry = Json::Object({{"packages", packages}, {"assets", assets}});
  return Package::Pack({{"registry", "TextAsset", registry.dump()}});
}

}  // namespace

std::string AsSent(std::string_view path, const std::string& bytes) {
  return path.ends_with(".svg") ? Picture::Decode(bytes, std::string(path))->EncodePng() : bytes;
}

std::optional<std::string> PackedFile(const std::string& folder, const std::string& file) {
  const std::vector<fs::path> packages = Sorted(fs::directory_iterator(folder));
  if (file == "registry_android.patch9") return PackRegistry(packages);
  for (const fs::path& package : packages) {
    // The requested name is only compared with the folders found, never made into a path.
    if (file == package.filename().string() + ".patch9") return PackAssets(package);
  }
  return {};
}

}  // namespace sample
