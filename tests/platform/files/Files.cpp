#include "platform/files/Files.h"

#include <sys/resource.h>
#include <sys/stat.h>

#include <csignal>

#include "Harness.h"

namespace {
using namespace std::literals;

class FilesTest : public Harness {};

int ModeOf(const std::string& name) {
  struct stat info {};
  stat((Files::Folder() + "/" + name).c_str(), &info);
  return info.st_mode & 0777;
}

TEST_F(FilesTest, KeepsWhatIsWritten) {
  EXPECT_EQ(Files::Read("a/b.txt"), std::nullopt);
  EXPECT_EQ(Files::List(), std::vector<std::string>{});

  EXPECT_TRUE(Files::Write("a/b.txt", "one\0two"sv));
  EXPECT_TRUE(Files::Append("a/b.txt", "!"));
  EXPECT_TRUE(Files::Append("log", "line"));
  EXPECT_EQ(Files::Read("a/b.txt"), "one\0two!"s);
  EXPECT_EQ(ModeOf("a/b.txt"), 0600);
  EXPECT_EQ(ModeOf("log"), 0600);
  EXPECT_EQ(Files::List(), (std::vector{"a/b.txt"s, "log"s}));
  EXPECT_EQ(Files::List("a"), std::vector{"a/b.txt"s});

  EXPECT_TRUE(Files::Write("a/b.txt", ""));
  EXPECT_EQ(Files::Read("a/b.txt"), "");
  EXPECT_TRUE(Files::Remove("a/b.txt"));
  EXPECT_TRUE(Files::Remove("a/b.txt"));
  EXPECT_FALSE(Files::Has("a/b.txt"));
}

TEST_F(FilesTest, NamesCannotLeaveTheFolder) {
  for (std::string_view name : {"../x"sv, "a/../../x"sv, "/etc/x"sv, "a\\x"sv, "a\0x"sv, ""sv}) {
    for (int i = 0; i < 4; ++i) ExpectLogged("could leave the folder");
    EXPECT_FALSE(Files::Write(name, "x"));
    EXPECT_FALSE(Files::Append(name, "x"));
    EXPECT_FALSE(Files::Remove(name));
    EXPECT_EQ(Files::Read(name), std::nullopt);
  }
}

TEST_F(FilesTest, FullDiskLeavesTheOldFile) {
  ASSERT_TRUE(Files::Write("table", "old"));
  rlimit before{};
  getrlimit(RLIMIT_FSIZE, &before);
  auto handler = std::signal(SIGXFSZ, SIG_IGN);
  rlimit small{1000, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &small);
  ExpectLogged("writing \"table\"");
  EXPECT_FALSE(Files::Write("table", std::string(5000, 'x')));
  setrlimit(RLIMIT_FSIZE, &before);
  std::signal(SIGXFSZ, handler);

  EXPECT_EQ(Files::Read("table"), "old");
  EXPECT_FALSE(Files::Has("table.tmp"));
}
}  // namespace
