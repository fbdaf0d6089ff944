#pragma once

#include <optional>
#include <string>
#include <string_view>

// The files in which the tables keep the server's last good answers, so that the next start need not wait for
// it. Each edition, locale and language has its own: its scope.
class DataBaseStorage {
 public:
  static std::string GenPath(std::string_view key);  // below the client's files
  static bool HasKey(std::string_view key);
  static std::optional<std::string> GetString(std::string_view key);
  static void SetString(std::string_view key, std::string_view text);

  // The scope that the tables in memory belong to. It is the one of the first file that is used, and changes
  // when all tables have been fetched.
  static std::string GetCurrentStorageScope();
  static bool IsCurrentStorageScopeActive();
  static void MarkCurrentStorageScopeActive();

 private:
  static inline std::string m_ActiveStorageScope;
};
