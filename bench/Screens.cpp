// The whole game under the random walk's fingers, every frame drawn: the ten slowest screens, and the memory
// after each of four rounds, which has to level off. And the hub, standing still. The sample game runs in a
// process of its own.

#include <malloc.h>
#include <sys/prctl.h>

#include <csignal>

#include "Hostile.h"
#include "RunningClient.h"
#include "account/UserPassportData.h"
#include "account/login/UpdateMessagebox.h"
#include "core/Session.h"
#include "features/chat/ChatUI.h"
#include "features/coopmaze/CoopMazeMain.h"
#include "features/hub/MainInterface.h"
#include "net/ChatServer.h"
#include "net/GameServer.h"
#include "platform/network/Http.h"
#include "platform/scene/Input.h"
#include "platform/system/Time.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "walk/Walker.h"

namespace {

struct Served {
  std::string address, passport;
};

// The server ends with this process.
Served ServeApart() {
  int pipe[2] = {};
  if (::pipe(pipe) != 0) throw std::runtime_error("no pipe to the sample game");
  if (fork() == 0) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    sample::Settings settings;
    settings.quiet = true;
    sample::Server server(settings);
    dprintf(pipe[1], "%s\n%s\n", server.address().c_str(), server.Passport().c_str());
    for (;;) pause();
  }
  close(pipe[1]);
  Served served;
  std::ifstream lines(fmt::format("/proc/self/fd/{}", pipe[0]));
  std::getline(std::getline(lines, served.address), served.passport);
  if (!lines) throw std::runtime_error("the sample game does not start; is this the project's folder?");
  return served;
}

void Step(double seconds) {
  Http::WaitForAllBut(0, 1);
  Stage::Step(seconds);
}

void StartInTheHub(const Served& served) {
  Log::Listen([](Log::Level, std::string_view) {});
  setenv("PATH", "", 1);  // no browser opens
  Program::Start({.offScreen = true, .server = served.address, .scene = "Main/Gallery"});
  GameClient::Instance().m_strHost = served.address;
  UserPassportData::writePassPort(served.passport);
  while (!UISystem::TopWindow()) Step(0.01);
  for (const auto login = GameServer::Login(); login.running();) Step(0.01);
  for (const auto loading = UpdateMessagebox::LoadPlayer(); loading.running();) Step(0.01);
  UISystem::CreateRootWindow(MainInterface::kPath, {0, 0, 0, 0});
}

// Of the heap. The process keeps what it has freed, in which a leak could hide for a while.
double MegabytesInUse() {
  const auto heap = mallinfo2();
  return static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20);
}

// Processor time of a screen's frames. Its opening is the longest frame of its first half second, which has
// the answer and the first drawing.
struct Cost {
  double opening = 0;
  std::map<int, int> frames;  // how many took so many whole milliseconds

  int Below99Of100() const {
    int count = 0;
    for (const auto& [ms, times] : frames) count += times;
    int longer = count / 100;
    for (auto each = frames.rbegin(); each != frames.rend(); ++each)
      if ((longer -= each->second) < 0) return each->first + 1;
    return 0;
  }
  double Slowness() const { return std::max(opening / 50, Below99Of100() / 16.0); }  // 1 is just good enough
};
using Costs = std::map<std::string, Cost>;

class Visitor : public Walker {
 public:
  Visitor(const Served& served, Costs& costs) : Walker(1), served_(served), costs_(costs) {}

  void Visit(std::int64_t steps) {
    constexpr int kLost = 150;
    for (Look(); steps > 0; --steps) {
      TakeStep();
      if (Stage::quitting()) {
        Program::End();
        Session::End();
        Input::Restart();
        StartInTheHub(served_);
      } else if (bored_ >= kLost && MainInterface::Instace) {
        UISystem::BacktoRoot();
      } else {
        continue;
      }
      bored_ = 0;
      Look();
    }
  }

 private:
  void Frame() override {
    Http::WaitForAllBut(0, 1);
    const double start = ProcessorMs();
    Stage::Step(kFrame);
    const double spent = ProcessorMs() - start;
    UILayer* top = UISystem::TopLayer();
    if (std::exchange(top_, top).get() != top) since_ = Time::Real();
    if (!top) return;
    Cost& cost = costs_[top->object().name()];
    if (Time::Real() - since_ < 0.5) {
      cost.opening = std::max(cost.opening, spent);
    } else {
      ++cost.frames[static_cast<int>(spent)];
    }
  }

  const Served& served_;
  Costs& costs_;
  Ref<UILayer> top_;
  double since_ = 0;
};

void Screens(benchmark::State& state) {
  const Served served = ServeApart();
  WorkAhead();
  StartInTheHub(served);
  Costs costs;
  for (auto _ : state) {
    for (const char* round : {"first", "second", "third", "fourth"}) {
      Visitor(served, costs).Visit(state.range(0));
      state.counters[fmt::format("{}_round_MB", round)] = Megabytes("VmRSS:");
      state.counters[fmt::format("{}_in_use_MB", round)] = MegabytesInUse();
    }
  }
  state.counters["most_MB"] = Megabytes("VmHWM:");

  std::vector<std::pair<std::string, Cost>> screens(costs.begin(), costs.end());
  const auto slowness = [](const auto& screen) { return screen.second.Slowness(); };
  std::ranges::sort(screens, std::greater(), slowness);
  state.counters["screens"] = static_cast<double>(screens.size());
  state.counters["too_slow"] =
      static_cast<double>(std::ranges::count_if(screens, [](double it) { return it > 1; }, slowness));
  screens.resize(std::min<std::size_t>(screens.size(), 10));
  std::string table = "\nthe slowest screens                   opening   99 of 100 frames";
  for (const auto& [name, cost] : screens)
    table += fmt::format("\n{:<36} {:5.0f} ms   under {} ms", name, cost.opening, cost.Below99Of100());
  state.SetLabel(table);
}
BENCHMARK(Screens)->ArgName("steps")->Arg(6000)->Iterations(1)->Unit(benchmark::kSecond);

// Of one core, at sixty frames a second.
void HubStandingStill(benchmark::State& state) {
  StartInTheHub(ServeApart());
  const auto second = [] {
    for (int frame = 0; frame < 60; ++frame) Step(1 / 60.0);
  };
  for (int i = 0; i < 15; ++i, second())
    if (UISystem::TopLayer() != UISystem::RootWindow()) Input::Key("Escape");
  if (!MainInterface::Instace || UISystem::TopLayer() != UISystem::RootWindow())
    return state.SkipWithError("the hub is not in front");
  const double start = ProcessorMs();
  for (auto _ : state) second();
  state.counters["percent"] = (ProcessorMs() - start) / 10 / static_cast<double>(state.iterations());
}
BENCHMARK(HubStandingStill)->Iterations(30)->Unit(benchmark::kMillisecond);

// The longest frame after the longest texts that another player can send: a line of the chat, in the hub and
// in the open panel, and in a co-op run his speech and the tower's name.
void LongTextsOfOthers(benchmark::State& state) {
  StartInTheHub(ServeApart());
  const auto request =
      GameServer::Request("towerdup.php?do=InTower", {{"did", 1}, {"tid", 50}, {"uids", "1001"}});
  while (request.running()) Step(0.01);
  const auto hear = [](const auto& message) {
    ChatServer::Instance().Client().Handle(ProtocolBase::Pack(message));
  };
  const auto measure = [&](const char* name, const std::function<void(const std::string& text)>& send) {
    double& longest = state.counters[name].value;
    send("Hello");  // what is drawn for the first time takes longer
    for (int i = 0; i < 400; ++i) Step(1 / 60.0);
    for (const auto& [what, text] : hostile::Texts()) {
      for (int frame = 0; frame < 320; ++frame) {  // a bubble stays for five seconds
        Http::WaitForAllBut(0, 1);
        const double start = ProcessorMs();
        if (frame == 0) send(text);
        Stage::Step(1 / 60.0);
        longest = std::max(longest, ProcessorMs() - start);
      }
    }
  };
  const auto chat = [&](const std::string& text) {
    hear(ChatProtocol::ServerToChannel{ChatProtocol::ChatMessageType_Channel, "1002", "Ben", "chat_world",
                                       text});
  };
  for (auto _ : state) {
    measure("chat_ms", chat);
    ChatUI::Instance().Open(-100);
    measure("open_chat_ms", chat);
    const auto run = [](const std::string& name) {
      return Json::Object({{"phpTeamID", 50}, {"towerId", 1}, {"name", name}});
    };
    OpenWindow(&CoopMazeMain::Join, 1, run("Tide Tower"));
    for (int i = 0; i < 120; ++i) Step(1 / 60.0);
    auto* window = dynamic_cast<CoopMazeMain*>(UISystem::TopWindow());
    if (!window) return state.SkipWithError("the run does not open");
    measure("speech_ms", [&](const std::string& text) {
      hear(CoopMazeProtocol::SyncData{"1001", "Ada", CoopMazeProtocol::Speak, 1, text});
    });
    measure("tower_name_ms", [&](const std::string& text) { window->Join(1, run(text)); });
  }
}
BENCHMARK(LongTextsOfOthers)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
