#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

// Paths whose parts are separated by "/", on every platform.
namespace ZFramework::Utilities::PathUtil {

std::string_view GetDirectoryName(std::string_view path);  // what stands before the last "/"

// One "/" between the parts, whatever they begin and end with. An empty last part leaves a "/" at the end.
std::string Combine(std::initializer_list<std::string_view> paths);

}  // namespace ZFramework::Utilities::PathUtil
