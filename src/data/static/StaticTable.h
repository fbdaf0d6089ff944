#pragma once

#include <vector>

#include "net/GameServer.h"

// What the game's tables have in common. Each is one shared instance that begins with the copy its last answer has
// left in the client's files, is fetched anew by one operation, and calls everybody who waited, whatever came of it:
//
//   CardDataBase::Instance().GetCardForID("101")->CardName();
//
// Records that were built stay in use until an answer replaces them.
class StaticTable {
 public:
  using Done = Callback<const GameServer::Response&>;
  StaticTable(const StaticTable&) = delete;

  bool IsLoaded() const { return loaded_; }
  virtual void Refresh(Done done);

 protected:
  struct Source {
    std::string_view cacheKey;   // of its file; empty: kept in memory only
    std::string_view operation;
    std::string_view list;       // the key of the list in the answer's data; empty: the data itself
    bool filter = true;          // failures are shown to the player
  };
  explicit StaticTable(Source source) : source_(source) {}
  virtual ~StaticTable() = default;

  void LoadCopy();                             // called by an heir's constructor
  virtual Form MakeForm() const { return {}; }
  virtual bool Build(const Json& list) = 0;    // replaces the records; false when the list is not well formed
  const Json& list() const { return list_; }   // as it came; absent while a refresh is pending

 private:
  const Source source_;
  bool loaded_ = false;
  Json list_;
  std::vector<Done> waiting_;
};
