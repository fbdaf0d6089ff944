/*
 * Reads and writes text files whose names end in the current scope, so the copies of different
 * scopes do not overwrite each other. All file access goes through GenPath, which also makes the
 * first scope it meets the active one. After that only MarkCurrentStorageScopeActive changes it.
 */
#include "data/static/DataBaseStorage.h"

#include <fmt/format.h>

#include "core/GameClient.h"
#include "platform/files/Files.h"

std::string DataBaseStorage::GenPath(std::string_view key) {
  const std::string scope = GetCurrentStorageScope();
  if (m_ActiveStorageScope.empty()) m_ActiveStorageScope = scope;
  // One leading slash is dropped: with the scope "x", "/AllCards" becomes "AllCards_x.txt".
  if (key.starts_with('/') || key.starts_with('\\')) key.remove_prefix(1);
  return fmt::format("{}_{}.txt", key, scope);
}

bool DataBaseStorage::HasKey(std::string_view key) {
  return Files::Has(GenPath(key));
}
std::optional<std::string> DataBaseStorage::GetString(std::string_view key) {
  return Files::Read(GenPath(key));
}
void DataBaseStorage::SetString(std::string_view key, std::string_view text) {
  // A copy that cannot be replaced has to go, or the next start would take it for the newest.
  if (!Files::Write(GenPath(key), text)) Files::Remove(GenPath(key));
}

std::string DataBaseStorage::GetCurrentStorageScope() {
  return GameClient::Instance().TableScope();
}
bool DataBaseStorage::IsCurrentStorageScopeActive() {
  // An empty scope means that no path has been made yet, so there is none to differ from.
  return m_ActiveStorageScope.empty() || m_ActiveStorageScope == GetCurrentStorageScope();
}
void DataBaseStorage::MarkCurrentStorageScopeActive() {
  m_ActiveStorageScope = GetCurrentStorageScope();
}
