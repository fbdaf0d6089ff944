#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "net/GameServer.h"

// What the game's tables have in common. Each is one shared instance that begins with the copy its last
// answer has left on this device, is fetched anew by one operation, and calls everybody who waited, whatever
// came of it:
//
//   CardDataBase::Instance().GetCardForID("101")->CardName();
//
// Look-ups give null for what a table lacks. A record that was found may be kept: it stays as it is for as
// long as the program runs, also when a later answer has a new one.
class StaticTable : public Tracked {
 public:
  using Done = Callback<const GameServer::Response&>;

  // It holds a good answer, this one's or an earlier run's. Otherwise look-ups still find what was there
  // before.
  bool IsLoaded() const { return loaded_; }
  virtual void Refresh(Done done = {}, Asker asker = Asker::Client);

 protected:
  struct Source {
    std::string_view copy;  // the name of the copy; empty: there is none
    std::string_view operation;
    std::string_view list = {};  // the key of the list in the answer's data; empty: the data itself
    bool filter = true;          // a player who waits for it is told of failures
    bool needed = false;         // no list is a failure; else it is an empty one
    bool savesEmpty = false;     // a list without elements replaces the copy
    bool loadsEmpty = false;     // ... and is a good start
  };
  explicit StaticTable(Source source) : source_(source) {}

  void LoadCopy();  // called by an heir's constructor
  // One request, whose answer `done` gets. A list that cannot be used makes it a failure.
  Task<> Fetch(Done done, Asker asker);
  // The list as it came; absent while a refresh is pending, and after a failed one.
  const Json& list() const { return list_; }

  virtual Form MakeForm() const { return {}; }
  // Replaces the records. Throws, and leaves all as it is, when the list is not well formed.
  virtual void Build(const Json& list) = 0;
  virtual void OnAnswer(const Json& data) {}  // whatever else has come with the list
  // Some servers write an object without members as an empty list.
  static bool IsObject(const Json& data) { return data.isObject() || (data.isArray() && data.empty()); }

  virtual std::optional<std::string> ReadCopy() const;
  virtual void WriteCopy(const std::string& text) const;

 private:
  void OnRefreshed(const GameServer::Response& answer);
  bool TakeAnswer(const Json& data);
  void Take(const Json& list);  // throws as Build does

  const Source source_;
  bool loaded_ = false;
  Json list_;
  std::vector<Done> waiting_;
};
