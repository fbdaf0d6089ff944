/*
 * Checks Files on a real folder: contents come back byte for byte, names that lead outside are
 * refused, a failed write keeps the former file, and one process at a time holds the folder.
 * Forked children play the other clients and answer through their exit status.
 */
#include "platform/files/Files.h"

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "Harness.h"
#include "Limit.h"

namespace {
using namespace std::literals;

class FilesTest : public Harness {};

int ModeOf(const std::string& name) {
  struct stat info{};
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
  // Removing what is already gone counts as success.
  EXPECT_TRUE(Files::Remove("a/b.txt"));
  EXPECT_FALSE(Files::Has("a/b.txt"));
}

TEST_F(FilesTest, NamesCannotLeaveTheFolder) {
  // The sv suffix keeps the zero byte: "a\0x" stays three bytes long instead of ending after "a".
  for (std::string_view name : {"../x"sv, "a/../../x"sv, "/etc/x"sv, "a\\x"sv, "a\0x"sv, ""sv}) {
    // One expected message for each of the four calls below.
    for (int i = 0; i < 4; ++i) ExpectLogged("could leave the folder");
    EXPECT_FALSE(Files::Write(name, "x"));
    EXPECT_FALSE(Files::Append(name, "x"));
    EXPECT_FALSE(Files::Remove(name));
    EXPECT_EQ(Files::Read(name), std::nullopt);
  }
}

TEST_F(FilesTest, FullDiskLeavesTheOldFile) {
  ASSERT_TRUE(Files::Write("table", "old"));
  {
    // 5000 bytes cannot pass a limit of 1000, so the write fails. Neither a shortened table nor
    // the temporary file may remain.
    const Limit fullDisk(RLIMIT_FSIZE, 1000);
    ExpectLogged("writing \"table\"");
    EXPECT_FALSE(Files::Write("table", std::string(5000, 'x')));
  }
  EXPECT_EQ(Files::Read("table"), "old");
  EXPECT_FALSE(Files::Has("table.tmp"));
}

// What another client would make of it.
int InAnotherClient(const std::function<int()>& action) {
  const pid_t client = fork();
  // Leaves without the exit handlers and buffered output inherited from the parent, and without
  // running the remaining tests in the child.
  if (client == 0) _exit(action());
  int status = 0;
  waitpid(client, &status, 0);
  return status;
}

TEST_F(FilesTest, OneClientAtATimeUsesTheFolder) {
  const auto take = [] { return Files::TakeFolder() ? 0 : 1; };
  // The raw status of a killed child is the signal's number, here 9, whereas an exit with 1 would
  // give 256.
  EXPECT_EQ(InAnotherClient([&] { return take() == 0 ? raise(SIGKILL) : 1; }), SIGKILL);
  EXPECT_TRUE(Files::TakeFolder()) << "a client that was killed is in nobody's way";
  EXPECT_EQ(ModeOf(""), 0700);
  // This process has held the folder since the call above, so the child must be turned away.
  EXPECT_EQ(WEXITSTATUS(InAnotherClient(take)), 1);
  EXPECT_EQ(WEXITSTATUS(InAnotherClient([&] {
              Files::SetFolder(Files::Folder() + "/another");
              return take();
            })),
            0);
}
}  // namespace
