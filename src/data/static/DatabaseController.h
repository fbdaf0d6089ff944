#pragma once

#include <string_view>
#include <vector>

#include "data/static/StaticTable.h"

// Brings all of the game's tables up to date in one go: at sign-in, and by force when the server has new
// ones.
class DatabaseController {
 public:
  // Fetches the tables that are not loaded, or all of them, and reports whether everything went well. While
  // an update is running, a second one fails at once.
  static void UpdateAll(bool force, Callback<bool> cb, Asker asker = Asker::Client);
  static inline bool Updating = false;

 private:
  struct DatabaseEntry {
    std::string_view name;
    StaticTable* table;
    bool expired = false, finished = false, success = false;
  };
  static void onDataRefreshed(DatabaseEntry& entry, const GameServer::Response& answer);
  static void Finish(bool success);

  static inline std::vector<DatabaseEntry> updateMap;  // of the running update, or of the last one
  static inline Callback<bool> callback;
};
