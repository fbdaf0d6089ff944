/*
 * Prepares the process for walks: settings come from environment variables, a test can be run
 * again in a child process, and PATH is changed for as long as a NoBrowser lives.
 */
#include "walk/Wishes.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "platform/files/Files.h"

std::string Wish(const char* name, const char* otherwise) {
  const char* value = std::getenv(name);
  return value ? value : otherwise;
}

unsigned WalkSeed() {
  return static_cast<unsigned>(std::stoul(Wish("WALK_SEED", "1")));
}

int RunThisTestAlone(const std::string& variables) {
  const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
  // The pid is spelled out because /proc/self would mean the shell or env. Without the shard
  // variables, the child cannot leave out its only test.
  const std::string command = fmt::format(
      "env -u GTEST_TOTAL_SHARDS -u GTEST_SHARD_INDEX {} /proc/{}/exe --gtest_brief --gtest_filter={}.{}",
      variables, getpid(), test.test_suite_name(), test.name());
  std::fflush(stdout);
  return std::system(command.c_str());
}

NoBrowser::NoBrowser() {
  const std::filesystem::path folder(Files::Folder());
  std::filesystem::create_directories(folder);
  // Creating the link would throw if one were still there.
  std::filesystem::remove(folder / "xdg-open");  // of a walk that was killed
  std::filesystem::create_symlink("/bin/true", folder / "xdg-open");
  setenv("PATH", fmt::format("{}:{}", folder.string(), path_).c_str(), 1);
}

NoBrowser::~NoBrowser() {
  setenv("PATH", path_.c_str(), 1);
}
