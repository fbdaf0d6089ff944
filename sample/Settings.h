#pragma once

#include <chrono>
#include <string>

namespace sample {

// What a build of the client and its servers must agree on. sample/keys.json holds the values of the sample
// game.
struct Keys {
  std::string salt;     // signs the requests to the game server
  std::string bodyKey;  // signs their packed bodies; empty: bodies travel unpacked
  std::string chatKey;  // opens the chat

  static Keys Read(const std::string& path = "sample/keys.json");
};

struct Settings {
  int port = 0;  // 0: the system chooses. The chat listens on the next port then, or on any when this is 0.
  std::string answers = "sample/answers";
  std::string files = "sample/files";        // what a plain GET finds
  std::string packages = "sample/packages";  // the folders that content packages are made of
  Keys keys = Keys::Read();
  bool newPlayer = false;  // one of level 1 plays, in place of the seasoned one
  std::string playerFile;  // keeps the player from one server to the next; empty: nothing does
  bool console = false;    // the client runs in console mode, where requests lack two fields
  int dataVersion = 1;     // another one makes the client fetch its tables again
  std::string serverTime;  // "2024-3-5-17-4-9", for tests that need the clock to stand still; empty: now
  bool quiet = false;      // complaints are only remembered, for tests that provoke them
  // How long after the profile went out requests may still come that were signed without its player id.
  std::chrono::milliseconds grace{1000};
  std::chrono::milliseconds thinking{0};  // that a player whom the server plays takes for a live turn
};

}  // namespace sample
