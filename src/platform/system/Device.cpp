/*
 * Answers questions about the machine from Linux's own files, the environment and the preferences,
 * and keeps what can be set in one State. An open window lends its functions by SetWindow;
 * clipboard and sleep go through them when they are there, and the State remembers the client's
 * own values for when they are not. No lock guards the State, so the thread that OpenAddress
 * starts leaves it alone and reports by MainThread::Post.
 */
#include "platform/system/Device.h"

#include <fmt/format.h>
#include <malloc.h>
#include <spawn.h>
#include <strings.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <cstring>
#include <fstream>
#include <random>
#include <string_view>
#include <thread>
#include <utility>
#include <vector>

#include "platform/files/Preferences.h"
#include "platform/system/Log.h"
#include "platform/system/MainThread.h"

namespace Device {
namespace {
struct State {
  Kind kind = Kind::Desktop;
  int frameRate = 60;
  bool sleepAllowed = true;
  std::string clipboard;
  Window window;
};
State& Now() {
  static auto* state = new State;  // never destroyed: it holds functions of others
  return *state;
}

bool IsWebAddress(const std::string& address) {
  return strncasecmp(address.c_str(), "http://", 7) == 0 || strncasecmp(address.c_str(), "https://", 8) == 0;
}

// Starts the program without a shell, and without the files and connections that are open here.
bool Start(std::vector<std::string> command, pid_t& process) {
  // posix_spawnp wants mutable strings with a null pointer behind the last. `command` is a copy of
  // our own, so its characters can be lent for the call.
  std::vector<char*> arguments;
  for (std::string& part : command) arguments.push_back(part.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  int problem = posix_spawnp(&process, arguments[0], &files, nullptr, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&files);
  return problem == 0;
}
}  // namespace

Kind CurrentKind() {
  return Now().kind;
}
void SetKind(Kind kind) {
  Now().kind = kind;
}

std::string System() {
  constexpr std::string_view kName = "PRETTY_NAME=\"";
  std::ifstream file("/etc/os-release");
  for (std::string line; std::getline(file, line);) {
    if (line.starts_with(kName) && line.ends_with('"')) {
      // PRETTY_NAME="Debian" has 20 characters and the prefix 13, so 20 - 13 - 1 = 6 are kept,
      // without the closing quote.
      return line.substr(kName.size(), line.size() - kName.size() - 1);
    }
  }
  return "Linux";
}

std::string Language() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* locale = std::getenv(name);
    // Cuts off territory, encoding and variant: "th_TH.UTF-8" gives "th". A variable that is set
    // but empty counts as missing, and the next one is asked.
    if (locale && *locale) return std::string(locale, std::strcspn(locale, "_.@"));
  }
  return "en";
}

std::string Package() {
  return "game.cardbattle.client";
}

std::string Model() {
  std::ifstream file("/sys/class/dmi/id/product_name");
  std::string name;
  if (std::getline(file, name) && !name.empty()) return name;
  utsname machine{};
  uname(&machine);
  return machine.machine;
}

std::string Id() {
  constexpr const char* kKey = "DeviceId";
  std::string id = Preferences::Text(kKey);
  if (id.empty()) {
    id = NewId();
    // Saved at once, so that the next start finds the same one.
    Preferences::SetText(kKey, id);
    Preferences::Save();
  }
  return id;
}

std::string NewId() {
  std::random_device random;
  // Each draw has 32 bits, which are eight digits; the padding with zeros keeps the length at 32
  // for small numbers, too.
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
}

std::string Clipboard() {
  return Now().window.clipboard ? Now().window.clipboard() : Now().clipboard;
}
void SetClipboard(const std::string& text) {
  Now().clipboard = text;
  if (Now().window.setClipboard) Now().window.setClipboard(text);
}

// The log never shows the address: a payment page's holds the player's token.
void OpenAddress(const std::string& address) {
  if (!IsWebAddress(address)) return Log::Error("Only web addresses are opened in the browser");
  pid_t browser = 0;
  if (!Start({"xdg-open", address}, browser)) return Log::Error("There is no xdg-open to show a web address");
  // Somebody must wait for the child, or it would stay in the process table after its end. That
  // may take a while, so a thread does it and not the frame.
  std::thread([browser] {
    int result = 0;
    waitpid(browser, &result, 0);
    if (result != 0) MainThread::Post([] { Log::Error("xdg-open could not show a web address"); });
  }).detach();
}

int FrameRate() {
  return Now().frameRate;
}
void SetFrameRate(int rate) {
  Now().frameRate = rate;
}

void AllowSleep(bool allowed) {
  Now().sleepAllowed = allowed;
  if (Now().window.allowSleep) Now().window.allowSleep(allowed);
}

void FreeMemory() {
  // What the system gets back is slow to get again, and the next window wants it: only a large process gives.
  constexpr long kLarge = 280 << 20;
  long pages = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> pages >> resident;
  // statm counts pages: with pages of 4096 bytes, the limit is 71,680 of them. If the file cannot
  // be read, `resident` is 0 and nothing happens.
  if (resident * sysconf(_SC_PAGESIZE) > kLarge) malloc_trim(0);
}

void SetWindow(Window window) {
  Now().window = std::move(window);
  // Tells a window that opens later what was chosen before it.
  AllowSleep(Now().sleepAllowed);
}

}  // namespace Device
