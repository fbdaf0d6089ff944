#pragma once

#include <string>
#include <string_view>

// Secrets that the player's device remembers: passports, tokens, passwords. Used like the Preferences.
//
// The file is encrypted, and a changed one is noticed. Its key lies in a second file beside it, and both can
// be read by the player's own account alone. That protects a file that gets out without its key (sent in with
// a report, for example) and keeps other users of the machine away. It does not protect against programs that
// run in the player's own name: they can read the key as this client does.
namespace ProtectedStore {

std::string Text(std::string_view key, std::string_view otherwise = {});
void SetText(std::string_view key, std::string_view value);
bool Has(std::string_view key);
void Delete(std::string_view key);
void DeleteAll();
bool Save();
bool IsSaved(std::string_view key);  // what it is now, the next start will find
void Load();

}  // namespace ProtectedStore
