/*
 * Reads the command line, claims the data folder and takes the program from start to end. It exits
 * with 2 for a wrong command line, 1 for an exception and 0 otherwise.
 */
#include <cstdio>
#include <stdexcept>
#include <string_view>

#include "app/Program.h"
#include "platform/files/Files.h"

int main(int argc, char** argv) {
  Program::Options options;
  for (int i = 1; i < argc; ++i) {
    // A last "--server" without an address also ends in the usage text.
    if (std::string_view(argv[i]) == "--server" && i + 1 < argc) {
      options.server = argv[++i];
    } else {
      std::fprintf(stderr, "usage: cardbattle [--server http://HOST:PORT]\n");
      return 2;
    }
  }
  try {
    if (!Files::TakeFolder())
      throw std::runtime_error("Card Battle is already running: its files in " + Files::Folder() +
                               " are in use.");
    Program::WorkAhead();
    Program::Start(options);
    Program::Run();
    Program::End();
  } catch (const std::exception& problem) {
    std::fprintf(stderr, "%s\n", problem.what());
    return 1;
  }
}
