/*
 * Reads its options in pairs, starts the server, then holds the main thread in a wait for SIGINT
 * or SIGTERM; with bad weather the same wait doubles as the clock that calls Blow.
 */
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <optional>
#include <random>
#include <string>

#include "sample/Weather.h"

namespace {

int Usage() {
  std::fputs(
      "usage: sample-server [--port PORT] [--answers FOLDER] [--player new] [--keep FILE] [--weather bad]\n",
      stderr);
  return 2;
}

}  // namespace

// Serves until it is told to stop (Ctrl-C). "ready PORT" on the output says that it listens.
int main(int argc, char** argv) try {
  sample::Settings settings;
  bool badWeather = false;
  settings.thinking = std::chrono::milliseconds(1200);
  for (int i = 1; i < argc; i += 2) {
    const std::string option = argv[i];
    if (i + 1 == argc) return Usage();
    if (option == "--port")
      settings.port = std::atoi(argv[i + 1]);
    else if (option == "--answers")
      settings.answers = argv[i + 1];
    else if (option == "--player" && std::string(argv[i + 1]) == "new")
      settings.newPlayer = true;
    else if (option == "--keep")
      settings.playerFile = argv[i + 1];
    else if (option == "--weather" && std::string(argv[i + 1]) == "bad")
      badWeather = true;
    else
      return Usage();
  }

  sigset_t stop;
  sigemptyset(&stop);
  sigaddset(&stop, SIGINT);
  sigaddset(&stop, SIGTERM);
  // Blocked before the server is built, so that threads started from here on inherit the mask and
  // the signals stay pending for sigtimedwait below.
  pthread_sigmask(SIG_BLOCK, &stop, nullptr);

  sample::Server server(settings);
  std::printf("ready %d\n", server.port());
  std::fflush(stdout);
  std::optional<sample::Weather> weather;
  timespec pause{60, 0};  // to sign in
  // A null timeout waits without end. The call gives -1 on a timeout, which lets the weather blow,
  // and a positive signal number when it is time to stop.
  while (sigtimedwait(&stop, nullptr, badWeather ? &pause : nullptr) < 0) {
    if (!badWeather) continue;
    if (!weather)
      weather.emplace(server, std::random_device()(),
                      [](const std::string& deed) { std::fprintf(stderr, "weather: %s\n", deed.c_str()); });
    weather->Blow();
    // The first blow comes after 60 seconds, the later ones 3 seconds apart.
    pause.tv_sec = 3;
  }
  return 0;
} catch (const std::exception& problem) {
  std::fprintf(stderr, "sample-server: %s\n", problem.what());
  return 1;
}
