// The deck editor of a player with 2,000 of 3,000 cards: the processor time of its frames, drawing included,
// while it opens, while filters change and while the carousel is thrown. None should take more than 16 ms.

#include <benchmark/benchmark.h>

#include <ctime>

#include "CardList.h"
#include "RunningClient.h"
#include "account/UserPassportData.h"
#include "account/login/UpdateMessagebox.h"
#include "app/Program.h"
#include "core/GameClient.h"
#include "features/decks/Offers.h"
#include "platform/scene/Input.h"
#include "platform/scene/Stage.h"
#include "platform/system/MainThread.h"
#include "sample/Server.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr int kOwned = 2000;

// Since 7 and 3,000 share no factor, the 2,000 entries name 2,000 different cards: the first is
// card 8, the last card 2001.
std::string OwnedCards() {
  Json cards = Json::Array();
  for (int i = 1; i <= kOwned; ++i) {
    cards.push(Json::Object({{"UserCardId", fmt::to_string(50'000 + i)},
                             {"CardId", fmt::to_string(1 + i * 7 % 3000)},
                             {"Level", i % 11},
                             {"Exp", 100},
                             {"Lock", "0"}}));
  }
  return Json::Object({{"data", Json::Object({{"Cards", cards}})}}).dump();
}

// Runs the whole client against a sample server and collects the time of its frames. The
// constructor leaves a player who is logged in and loaded; after that a benchmark opens the
// editor, acts in it and reports. Reporting needs the editor to be open still.
class Collector {
 public:
  Collector() {
    Log::Listen([](Log::Level, std::string_view) {});
    const Json table = Json::Parse(CardList());
    for (Json card : table) card.set("SeasonCard", "0");
    server_.SetAnswer("card.php?do=GetAllCard",
                      Json::Object({{"data", Json::Object({{"Cards", table}})}}).dump());
    server_.SetAnswer("card.php?do=GetUserCards", OwnedCards());
    WorkAhead();
    Program::Start({.width = 1280,
                    .height = 720,
                    .offScreen = true,
                    .server = server_.address(),
                    .scene = "Main/Gallery"});
    GameClient::Instance().m_strHost = server_.address();
    // The passport has to be written before the login below, which belongs to the same server.
    UserPassportData::writePassPort(server_.Passport());
    Until([] { return UISystem::TopWindow() != nullptr; });
    // The login and the loading of the player progress while frames are stepped, so both are
    // waited for in turn.
    const auto login = GameServer::Login();
    Until([&] { return !login.running(); });
    const auto player = UpdateMessagebox::LoadPlayer();
    Until([&] { return !player.running(); });
    // A second of frames lets the scene settle. Then the times are dropped, so that starting up is
    // in no report.
    Frames(60);
    times_.clear();
  }
  // Runs before the members are destroyed, so the server is still there while the program ends.
  ~Collector() { Program::End(); }

  // `action` counts as a part of it.
  void Frame(const std::function<void()>& action = [] {}) {
    // Waiting for posted work is kept out of the measured time, whereas the action is inside it.
    MainThread::WaitForPost(0.002);
    const double start = Milliseconds();
    action();
    Stage::Step(1 / 60.0);
    times_.push_back(Milliseconds() - start);
  }
  void Frames(int count) {
    while (count-- > 0) Frame();
  }
  // The condition is tested before the first frame, so nothing is stepped if it already holds.
  // There is no limit: a condition that never comes true keeps the benchmark running.
  void Until(const std::function<bool()>& done) {
    while (!done()) Frame();
  }
  // The frames of opening, of loading and the 40 after it are all recorded. A benchmark that is
  // not about opening calls Forget afterwards.
  UICardsRunesSet& Open() {
    Frame([] { OpenWindow(&UICardsRunesSet::Init, true, DeckSource::Own("301")); });
    Until([] { return !UISystem::inLoading(); });
    Frames(40);
    return *UISystem::FindWindow<UICardsRunesSet>();
  }
  void Forget() { times_.clear(); }

  // Without the full list the times would mean little, so the number of entries is checked first.
  // The times stay sorted afterwards, no longer in the order of the frames.
  void Report(benchmark::State& state) {
    const CardLoop& loop = *UISystem::FindWindow<UICardsRunesSet>()->m_parentCardLoop;
    if (loop.entries().size() != kOwned) state.SkipWithError("the cards are not listed");
    std::ranges::sort(times_);
    state.counters["median, ms"] = times_[times_.size() / 2];
    state.counters["longest, ms"] = times_.back();
    state.counters["frames"] = static_cast<double>(times_.size());
    state.counters["over 16 ms"] = static_cast<double>(times_.end() - std::ranges::upper_bound(times_, 16.0));
    // Counts the element objects that exist, to be compared with the 2,000 entries they stand for.
    state.counters["views"] = static_cast<double>(loop.object().AllBelow<LoopElement>().size());
  }

 private:
  static double Milliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
  }

  sample::Server server_;
  std::vector<double> times_;
};

void DeckEditorOpens(benchmark::State& state) {
  Collector player;
  for (auto _ : state) player.Open();
  player.Report(state);
}
BENCHMARK(DeckEditorOpens)->Iterations(1)->Unit(benchmark::kMillisecond);

void DeckEditorIsSorted(benchmark::State& state) {
  Collector player;
  UICardsRunesSet& editor = player.Open();
  player.Forget();
  int sort = 0;
  for (auto _ : state) {
    // The click opens a selection box, and 20 frames pass before the box is looked up and used.
    player.Frame([&] { editor.OnGUIClickSoft(); });
    player.Frames(20);
    // The choice is raised before use, so the eight iterations pick 1 to 8. Changing the number of
    // iterations changes which choices are tried.
    player.Frame([&] { UISystem::FindMessageBox<SelectGroup>()->OnSelectGroupClickElement(++sort); });
    player.Frames(30);
  }
  player.Report(state);
}
BENCHMARK(DeckEditorIsSorted)->Iterations(8)->Unit(benchmark::kMillisecond);

void DeckEditorIsThrown(benchmark::State& state) {
  Collector player;
  const CardLoop& loop = *player.Open().m_parentCardLoop;
  player.Forget();
  for (auto _ : state) {
    // The pointer goes left from x = 400 to x = -20 in six frames. After the release the carousel
    // has 15 frames, a quarter of a second, before it is grabbed again.
    Input::Press({400, -90}, 1);
    for (int i = 1; i <= 6; ++i)
      player.Frame([&] { Input::Move({400 - 70.f * static_cast<float>(i), -90}, 1); });
    Input::Release(1);
    player.Frames(15);
  }
  // The panel's position divided by the offset of one card tells how many cards went by. A value
  // near 0 would show that the throws had no effect.
  state.counters["passed"] = loop.m_panel->object().position().x / loop.GetPanelLocalOff(1);
  player.Report(state);
}
BENCHMARK(DeckEditorIsThrown)->Iterations(30)->Unit(benchmark::kMillisecond);

}  // namespace
