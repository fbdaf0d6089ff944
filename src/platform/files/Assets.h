#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The files that come with the client, by their path below its asset folder: "GUI/PlayerInfo/PlayerInfo.xml".
namespace Assets {

// Servers' texts become paths all the time, so what could leave the folder is refused here, for everybody:
// "..", a leading slash, a back-slash, control characters, an empty part.
bool IsSafe(std::string_view path);

std::optional<std::string> Read(
    std::string_view path);  // nothing when there is none, or the path is not safe
bool Has(std::string_view path);
std::vector<std::string> List(std::string_view folder, std::string_view ending);  // all below it, sorted

const std::string& Folder();
void SetFolder(std::string folder);

}  // namespace Assets
