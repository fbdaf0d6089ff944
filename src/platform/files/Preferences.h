#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// The player's settings on this device. They are read from memory, so reading them every frame is fine. What
// was set reaches the disk with the next Save; the program saves when it pauses or ends. Secrets go into the
// ProtectedStore.
namespace Preferences {

// A missing value and one of another kind read as `otherwise`.
std::string Text(std::string_view key, std::string_view otherwise = {});
std::int64_t Whole(std::string_view key, std::int64_t otherwise = 0);
double Real(std::string_view key, double otherwise = 0);

void SetText(std::string_view key, std::string_view value);
void SetWhole(std::string_view key, std::int64_t value);
void SetReal(std::string_view key, double value);

bool Has(std::string_view key);
void Delete(std::string_view key);
void DeleteAll(std::string_view spared = {});  // but for those whose keys begin so
bool Save();                                   // false while the disk does not take it
void Load();  // else with the first use; throws when they are there and cannot be read now

}  // namespace Preferences
