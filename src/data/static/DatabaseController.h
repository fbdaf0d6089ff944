#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/static/StaticTable.h"

// Brings all of the game's tables up to date in one go: at sign-in, and by force when the server has new
// ones.
class DatabaseController {
 public:
  // Fetches the tables that are not loaded, or all of them, and reports whether everything went well. While
  // an update is running, a second one fails at once.
  static void UpdateAll(bool force, Callback<bool> cb);
  static inline bool Updating = false;

 private:
  struct DatabaseEntry {
    StaticTable* table;
    bool expired;
    bool finished = false, success = false;
  };
  static void onDataRefreshed(std::string_view name, const GameServer::Response& answer);
  static void Finish(bool success);

  static inline std::vector<std::pair<std::string_view, DatabaseEntry>> updateMap;
  static inline Callback<bool> callback;
};
