/*
 * Covers the device id, the showing of web addresses, the clipboard and the sleep setting.
 * BrowserTest puts a script named xdg-open first in PATH, which Device::OpenAddress then runs in
 * place of a real browser; the script writes its arguments to a named pipe for the test to read.
 * The last test passes lambdas as a window.
 */
#include "platform/system/Device.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "Harness.h"
#include "platform/files/Files.h"
#include "platform/system/MainThread.h"

namespace {
class DeviceTest : public Harness {};

TEST_F(DeviceTest, IdStaysTheSame) {
  std::string id = Device::Id();
  EXPECT_EQ(id.size(), 32);
  Files::SetFolder(Files::Folder());  // as at the next start
  EXPECT_EQ(Device::Id(), id);
}

// A browser of our own, which writes down what it was asked to show.
class BrowserTest : public DeviceTest {
 protected:
  BrowserTest() {
    std::filesystem::create_directories(folder);
    mkfifo(asked.c_str(), 0600);
    // A bar after each argument shows whether the address arrived as exactly one.
    Install("printf '%s|' \"$@\" > '" + asked + "'");
    setenv("PATH", (folder + ":" + path).c_str(), 1);
  }
  ~BrowserTest() override { setenv("PATH", path.c_str(), 1); }

  void Install(const std::string& script) {
    std::ofstream(folder + "/xdg-open") << "#!/bin/sh\n" << script << "\n";
    std::filesystem::permissions(folder + "/xdg-open", std::filesystem::perms::owner_all);
  }

  // Copied before the constructor changes PATH; folder must stand before asked, which is built
  // from it.
  const std::string path = std::getenv("PATH");
  const std::string folder = Files::Folder() + "/bin";
  const std::string asked = folder + "/asked";
};

TEST_F(BrowserTest, GetsTheAddressAsItStands) {
  const std::string address = "HTTPS://pay.example/?a=1&b=$(touch x);'\"`id` c";
  // Opened for both directions, since opening a pipe for reading alone waits for a writer.
  int pipe = open(asked.c_str(), O_RDWR);
  Device::OpenAddress(address);
  pollfd ready{pipe, POLLIN, 0};
  ASSERT_EQ(poll(&ready, 1, 20'000), 1);
  std::string got(1000, '\0');
  got.resize(static_cast<std::size_t>(std::max<ssize_t>(0, read(pipe, got.data(), got.size()))));
  EXPECT_EQ(got, address + "|");
  close(pipe);
}

TEST_F(BrowserTest, FailureIsLogged) {
  Install("exit 3");
  ExpectLogged("could not show");
  Device::OpenAddress("http://example.org");
  // The result comes back as a post to the main thread, which the step below carries out.
  ASSERT_TRUE(MainThread::WaitForPost(20));
  StepFor(0.01);
}

TEST_F(BrowserTest, OnlyShowsWebAddresses) {
  for (const char* address : {"file:///etc/passwd", "--help", "javascript:1", " http://a", ""}) {
    ExpectLogged("Only web addresses");
    Device::OpenAddress(address);
  }
}

TEST_F(DeviceTest, WindowTakesOverWhatWasAskedBefore) {
  std::string shared;
  bool sleeps = true;
  Device::AllowSleep(false);
  Device::SetClipboard("own");
  EXPECT_EQ(Device::Clipboard(), "own");
  Device::SetWindow({.clipboard = [&] { return shared; },
                     .setClipboard = [&](const std::string& text) { shared = text; },
                     .allowSleep = [&](bool allowed) { sleeps = allowed; }});
  EXPECT_FALSE(sleeps);
  Device::SetClipboard("code");
  EXPECT_EQ(shared, "code");
  shared = "from elsewhere";
  EXPECT_EQ(Device::Clipboard(), "from elsewhere");
  // Takes the lambdas away before the locals they refer to are gone.
  Device::SetWindow({});
  Device::AllowSleep(true);
}
}  // namespace
