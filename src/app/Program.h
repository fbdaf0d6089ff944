#pragma once

#include <string>

// The program around the client: the screen, the scene, and time that goes on. The tests' tour runs the same,
// with its own clock.
class Program {
 public:
  struct Options {
    int width = 1280, height = 720;
    bool offScreen = false;
    std::string server;                // where the services are, in place of the build's own addresses
    std::string scene = "Main/Scene";  // what the program starts with
  };
  // Before Start, once: sets a second thread to what would hold up the first opening of windows. Not in
  // tests.
  static void WorkAhead();
  static void Start(const Options& options);
  static void Run();  // until the player leaves
  static void End();
};
