/*
 * Finds the asset folder once, at the first use, and serves files by their path below it. Read
 * goes through Has and Has through IsSafe, so a refused path is not looked up on the disk.
 * SetFolder replaces the one shared folder for all later calls.
 */
#include "platform/files/Assets.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>

namespace fs = std::filesystem;

namespace Assets {
namespace {

// Set by CARDBATTLE_ASSETS; else where an installation has it, or "assets" beside the program or in a folder
// above it, as in a build tree.
std::string FindFolder() {
  if (const char* set = std::getenv("CARDBATTLE_ASSETS")) return set;
  std::error_code error;
  // A program at /opt/game/bin/x gives /opt/game/bin here, and /opt/game/share/cardbattle/assets
  // below. When the link cannot be read, the path is empty and the loop does not run.
  const fs::path program = fs::read_symlink("/proc/self/exe", error).parent_path();
  const fs::path installed = program.parent_path() / "share/cardbattle/assets";
  if (fs::is_directory(installed, error)) return installed.string();
  for (fs::path at = program; !at.empty(); at = at.parent_path()) {
    if (fs::is_directory(at / "assets", error)) return (at / "assets").string();
    // The root's parent is the root itself, so the path never becomes empty and the loop would not
    // end.
    if (at == at.root_path()) break;
  }
  return "assets";
}

std::string& TheFolder() {
  static std::string folder = FindFolder();
  return folder;
}

}  // namespace

bool IsSafe(std::string_view path) {
  if (path.empty()) return false;
  // Taken as unsigned, since the bytes of UTF-8 letters may be negative as char and would pass for
  // control characters.
  if (std::ranges::any_of(path, [](unsigned char c) { return c < 0x20 || c == '\\' || c == 0x7f; }))
    return false;
  while (true) {
    std::size_t end = path.find('/');
    std::string_view part = path.substr(0, end);
    // An empty part is a leading slash, a doubled one or one at the end: "/a", "a//b", "a/".
    if (part.empty() || part == "." || part == "..") return false;
    if (end == path.npos) return true;
    path.remove_prefix(end + 1);
  }
}

std::optional<std::string> Read(std::string_view path) {
  if (!Has(path)) return {};
  std::ifstream file(fs::path(TheFolder()) / path, std::ios::binary);
  if (!file) return {};
  return std::string(std::istreambuf_iterator<char>(file), {});
}

bool Has(std::string_view path) {
  std::error_code error;
  return IsSafe(path) && fs::is_regular_file(fs::path(TheFolder()) / path, error);
}

std::vector<std::string> List(std::string_view folder, std::string_view ending) {
  std::vector<std::string> found;
  std::error_code error;
  fs::path top(TheFolder());
  // With the error code, a missing folder gives an empty list instead of an exception.
  for (auto& entry : fs::recursive_directory_iterator(top / folder, error)) {
    if (entry.path().native().ends_with(ending) && entry.is_regular_file())
      found.push_back(fs::relative(entry.path(), top).generic_string());
  }
  std::ranges::sort(found);
  return found;
}

const std::string& Folder() {
  return TheFolder();
}
void SetFolder(std::string folder) {
  TheFolder() = std::move(folder);
}

}  // namespace Assets
