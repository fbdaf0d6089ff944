/*
 * Takes paths apart and joins them as plain text, without asking the file system.
 */
#include "core/framework/PathUtil.h"

#include <algorithm>

namespace ZFramework::Utilities::PathUtil {

// The result is a view into `path`, which must outlive it; "a" and "/a" both give an empty one.
std::string_view GetDirectoryName(std::string_view path) {
  std::size_t end = path.rfind('/');
  return end == path.npos ? std::string_view() : path.substr(0, end);
}

std::string Combine(std::initializer_list<std::string_view> paths) {
  std::string combined;
  for (const std::string_view& part : paths) {
    if (part.empty()) continue;
    std::string_view bare = part.substr(0, part.find_last_not_of('/') + 1);
    // A part of slashes only is already empty here, and `min` turns npos into 0. The first part
    // skips this step, so "/" and "a" give "/a".
    if (&part != paths.begin()) bare.remove_prefix(std::min(bare.find_first_not_of('/'), bare.size()));
    combined += bare;
    if (&part != paths.end() - 1) combined += '/';
  }
  return combined;
}

}  // namespace ZFramework::Utilities::PathUtil
