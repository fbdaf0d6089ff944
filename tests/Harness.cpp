#include "Harness.h"

#include <unistd.h>

#include <chrono>
#include <filesystem>

#include "core/Session.h"
#include "net/Deed.h"
#include "platform/drawing/Pictures.h"
#include "platform/files/Files.h"
#include "platform/network/Http.h"
#include "platform/network/Tcp.h"
#include "platform/scene/Input.h"
#include "platform/system/Background.h"
#include "platform/system/Log.h"
#include "platform/system/MainThread.h"
#include "platform/system/Time.h"
#include "platform/widgets/Widgets.h"
#include "sample/Chat.h"
#include "sample/Server.h"

namespace {

bool timeRuns = false;

auto In(double seconds) {
  return [end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds)] {
    return std::chrono::steady_clock::now() < end;
  };
}

// Until every request has its answer, but for those that the sample game was told to hold back.
void WaitForHttp() {
  static std::set<std::uint64_t> held;  // also those that the client has given up since
  static int releases = 0;
  for (const auto inTime = In(60);;) {
    const sample::Server::Lateness late = sample::Server::Late();
    if (std::exchange(releases, late.releases) != late.releases) held.clear();
    std::set<std::uint64_t> givenUp = held;
    for (std::uint64_t request : Http::UnderWay()) givenUp.erase(request);
    const std::size_t waiting = late.answers - std::min(late.answers, givenUp.size());
    Http::SetMostAtOnce(waiting + 1);
    if (Http::WaitForAllBut(waiting, 0.002)) return held.merge(Http::UnderWay());
    if (inTime()) continue;
    ADD_FAILURE() << "an answer does not come; a test with a peer of its own calls LetTimeRun";
    timeRuns = true;
    return;
  }
}

// A look may be repeated, so it must change nothing. What the client does still waits for its answer now.
void CheckLooks() {
  for (const std::string& operation : sample::Server::TakeActs())
    if (Deed::underWay == 0) ADD_FAILURE() << operation << " changes the game, but is sent as a look";
}

// Until the chat has heard and answered what was said.
void WaitForChat() {
  static std::uint64_t drained = 0;
  const std::uint64_t orders = Tcp::Orders() + sample::Chat::Orders();
  if (std::exchange(drained, orders) == orders) return;
  Tcp::Drain();
  sample::Chat::Drain();
  Tcp::Drain();
}

}  // namespace

Harness::Harness() {
  timeRuns = false;
  sample::Server::TakeActs();
  Http::SetMostAtOnce(1);
  Time::Restart();
  Input::Restart();
  Pictures::KeepAll();
  Clock::Set(1'700'000'000'000);
  Random::Seed(1);
  Files::SetFolder(std::filesystem::temp_directory_path() / ("cardbattle-test-" + std::to_string(getpid())));
  Log::Listen([this](Log::Level level, std::string_view text) {
    if (level == Log::Level::Info) return;
    auto found =
        std::ranges::find_if(expected_, [&](auto& wanted) { return text.find(wanted) != text.npos; });
    if (found == expected_.end())
      ADD_FAILURE() << "logged: " << text;
    else
      expected_.erase(found);
  });
}

Harness::~Harness() {
  Stage::Clear();
  Session::End();
  Http::DropAll();
  MainThread::RunPosted();  // nobody is there any more to whom it matters
  Stage::Clear();
  Http::SetMostAtOnce(0);
  Label::SetStartHook(nullptr);
  Texture::SetStartHook(nullptr);
  std::filesystem::remove_all(Files::Folder());
  Log::Listen(nullptr);
  for (const std::string& text : expected_) ADD_FAILURE() << "never logged: " << text;
}

void Harness::LetTimeRun() {
  timeRuns = true;
  Http::SetMostAtOnce(0);
}

void Harness::WaitForAnswers() {
  if (timeRuns) return;
  WaitForHttp();
  CheckLooks();
  WaitForChat();
  Background::WaitForAll();
}

void Harness::Step(double seconds) {
  WaitForAnswers();
  Stage::Step(seconds);
}

void Harness::Sleep(double seconds) {
  WaitForAnswers();
  Stage::Step(1 / 60.0, seconds);
}

void Harness::StepFor(double seconds) {
  for (; seconds > 0; seconds -= 1 / 60.0) Step();
}

bool Harness::StepUntil(const std::function<bool()>& condition, double seconds) {
  for (double left = seconds; left > 0 && !timeRuns; left -= 1 / 60.0) {
    if (condition()) return true;
    Step();
  }
  // The client reads large answers on a thread of its own, which gets a moment more.
  for (const auto inTime = In(timeRuns ? seconds : 2); !condition(); Step(timeRuns ? 1 / 60.0 : 0)) {
    if (!inTime()) return false;
    MainThread::WaitForPost(0.01);
  }
  return true;
}
