#include <cstdio>
#include <exception>
#include <string_view>

#include "app/Program.h"

int main(int argc, char** argv) {
  Program::Options options;
  for (int i = 1; i < argc; ++i) {
    if (std::string_view(argv[i]) == "--server" && i + 1 < argc) {
      options.server = argv[++i];
    } else {
      std::fprintf(stderr, "usage: cardbattle [--server http://HOST:PORT]\n");
      return 2;
    }
  }
  try {
    Program::WorkAhead();
    Program::Start(options);
    Program::Run();
    Program::End();
  } catch (const std::exception& problem) {
    std::fprintf(stderr, "%s\n", problem.what());
    return 1;
  }
}
