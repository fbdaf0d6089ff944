#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "sample/Frame.h"

namespace sample {

class Game;
struct Settings;

// One connection to the chat. It has an id once its player has logged in.
class Visitor {
 public:
  virtual ~Visitor() = default;
  virtual void Send(const Frame& frame) = 0;
  virtual void Leave() = 0;  // after what was sent before

  std::string id, name;
  std::set<std::string> channels;
};

// The chat server: players log in, enter channels and talk. Live battles and the co-op maze use the same
// connection. Everything runs on a thread of its own.
class Chat {
 public:
  // How the server treats everybody, for tests of the client's connection.
  enum class Manners {
    Good,
    HangUp,   // ends every connection, old and new
    Silent,   // listens, but says nothing
    Garbage,  // answers with bytes that are no frame
    Cut,      // sends frames in two pieces with a pause between
  };

  // The lock guards the game, which the HTTP side uses, too.
  Chat(int port, const Settings& settings, Game& game, std::mutex& lock,
       std::function<void(const std::string&)> complain);
  ~Chat();

  int port() const;
  void SetManners(Manners manners);
  void Tell(const Frame& frame);  // to everybody who has logged in
  std::size_t guests() const;     // how many have

  // For the tests' clock, about all chats of the program.
  static std::uint64_t Orders();  // counts the calls of SetManners and Tell
  static void Drain();            // sleeps until what has come is answered

  // For the functions below, on the chat's thread. They have the game to themselves.
  Game& game() const;
  void Later(std::chrono::milliseconds delay, std::function<void()> function);
  std::chrono::milliseconds thinking() const;
  const std::string& key() const;
  std::vector<Visitor*> visitors() const;
  Visitor* Find(const std::string& id) const;  // null when nobody of that id is here

 private:
  struct State;
  std::unique_ptr<State> state_;
};

// What the server does with a type of frame; the functions lie in sample/frames. Only types below 100 may
// come before the login.
class FrameTypes {
 public:
  using Function = void (*)(Chat& chat, Visitor& from, FrameReader& content);
  FrameTypes(std::initializer_list<std::pair<int, Function>> functions);
  static Function Find(int type);  // null when there is none
};

// Whom it concerns that a player has logged in, or has lost the connection.
class Presence {
 public:
  using Function = void (*)(Chat& chat, const std::string& id);
  Presence(Function come, Function go);
};

}  // namespace sample
