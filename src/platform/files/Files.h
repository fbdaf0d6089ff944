#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The client's own files: caches, settings, logs. A name is a path below their folder ("oaid.cer",
// "LoginRegisterBG/1f.png"); one that could leave it is refused, since server texts become names. Folders are
// made when something is written, and only the player's own account can read the files.
//
// What goes wrong is logged here: few callers can do more about it than go on.
namespace Files {

// Makes the folder its owner's alone, and this client's for as long as it runs. False while another has it.
bool TakeFolder();

const std::string& Folder();
void SetFolder(std::string folder);  // for tests; settings that were read from the old one are read anew
int FolderChanges();

bool Has(std::string_view name);
std::optional<std::string> Read(std::string_view name);  // the whole file; nothing when there is none
// For what is lost when it passes for missing: throws when the file is there and cannot be read now.
std::optional<std::string> ReadOrThrow(std::string_view name);
bool Write(std::string_view name, std::string_view bytes);  // a crash leaves the old file or the new one
bool Append(std::string_view name, std::string_view bytes);
bool Rename(std::string_view from, std::string_view to);  // replaces what is there
bool Remove(std::string_view name);                       // true also when there is none
std::vector<std::string> List(
    std::string_view folder = {});  // the names of all files in it and below, sorted

}  // namespace Files
