#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "sample/Server.h"

namespace {

namespace fs = std::filesystem;

// The build that holds this test is installed as one for players is, and then moved.
TEST(Installation, RunsWhereverItIsMoved) {
  const fs::path build = fs::read_symlink("/proc/self/exe").parent_path();
  const fs::path folder = fs::temp_directory_path() / fmt::format("cardbattle-installed-{}", getpid());
  ASSERT_EQ(std::system(fmt::format("cmake --install '{}' --prefix '{}' > /dev/null", build.string(),
                                    (folder / "here").string())
                            .c_str()),
            0);
  fs::rename(folder / "here", folder / "there");

  sample::Server server;
  const std::string program = folder / "there/bin/cardbattle", address = server.address();
  const pid_t client = fork();
  if (client == 0) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    setenv("XDG_DATA_HOME", (folder / "data").c_str(), 1);
    fs::current_path("/");
    execl(program.c_str(), program.c_str(), "--server", address.c_str(), nullptr);
    _exit(127);
  }
  // It has found its library and its assets when it asks for the version.
  int status = 0;
  while (server.Requests("nbapi.php?do=GetVersion").empty() && waitpid(client, &status, WNOHANG) == 0)
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_FALSE(server.Requests("nbapi.php?do=GetVersion").empty()) << "ended with " << status;
  kill(client, SIGKILL);
  waitpid(client, &status, 0);
  fs::remove_all(folder);
}

}  // namespace
