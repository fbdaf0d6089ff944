#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>

#include "platform/values/Json.h"
#include "sample/Kept.h"
#include "sample/Player.h"
#include "sample/Request.h"

namespace sample {

// The state of the sample game: the answers themselves. Each is read once from its file in sample/answers;
// what an operation changes in an answer is what the client is told from then on. sample/README.md tells how
// the files look.
class Game {
 public:
  explicit Game(std::string folder) : folder_(std::move(folder)) {}

  // The answer to one request, as an object of its own whose members are shared with the state. Throws
  // Complaint or Refusal.
  Json Perform(const Request& request);
  // Whether the latest request has changed what another one would be told, or has said so itself
  // (Call::acts).
  bool acted() const { return acted_; }

  // The answer that stands for an operation, and its member "data". Writes stay.
  Json Answer(std::string_view operation);
  Json Data(std::string_view operation) { return Answer(operation)["data"]; }

  // From now on the operation is answered with exactly this, whatever function it has.
  void Replace(std::string_view operation, const Json& answer);

  Player player() { return Player(Data("user.php?do=GetUserinfo")); }

  // What no answer holds: one of each type, made when it is first needed. Kept.h tells how it lasts.
  template <class T>
  T& State() {
    static_assert(Kept<T> || std::derived_from<T, Fleeting>, "say what outlasts the server");
    std::shared_ptr<void>& state = states_[typeid(T)];
    if (!state) {
      const auto made = std::make_shared<T>();
      state = made;
      if constexpr (Kept<T>) {
        const Json saved = saved_[typeid(T).name()];
        Restore(*made, saved);
        if constexpr (requires { made->NewDay(); })
          if (saved) made->NewDay();
        savers_[typeid(T).name()] = [made] { return Saved(*made); };
      }
    }
    if constexpr (Kept<T>) Watch(typeid(T).name(), [state] { return Saved(*static_cast<T*>(state.get())); });
    return *static_cast<T*>(state.get());
  }

  // All that has changed since a game like `first`, which was just made, began; and how to go on from there.
  Json Changes(Game& first);
  void GoOn(const Json& changes);
  std::unique_ptr<Game> Anew() const { return std::make_unique<Game>(folder_); }

  // A second client plays one of the other players, in a game of its own. Games meet in the first one.
  Game& Guest(const std::string& uid);
  Game& home() { return *home_; }
  Game* PlayedBy(std::string_view uid);  // null for a player without a client

 private:
  std::string PathOf(std::string_view operation) const;
  Json Load(std::string_view operation);  // absent when there is no file
  void Watch(std::string_view name, std::function<Json()> now);

  std::string folder_;
  std::map<std::string, Json, std::less<>> answers_;
  std::set<std::string, std::less<>> replaced_;
  std::map<std::type_index, std::shared_ptr<void>> states_;
  Json saved_ = Json::Object();  // states that were kept, by the names of their types
  std::map<std::string, std::function<Json()>> savers_;
  struct Watched {
    std::string before;
    std::function<Json()> now;
  };
  std::map<std::string, Watched, std::less<>> watched_;  // what the request under way has looked into
  bool watches_ = false, acted_ = false;
  Game* home_ = this;
  std::map<std::string, std::unique_ptr<Game>, std::less<>> guests_;
};

// Puts values in the place of "${name}" inside the texts of an answer: what is left of a time ("left 3600"),
// what the server knows ("server.http"), or a field of the request.
std::string FillIn(Game& game, std::string_view answer, const std::map<std::string, std::string>& server,
                   const Fields& fields);

}  // namespace sample
