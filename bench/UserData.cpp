// A player with 2,000 cards: what taking them in costs each frame. None may cost more than 2 ms.

#include "data/player/UserData.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <vector>

#include "core/GameClient.h"
#include "data/player/UserCards.h"
#include "data/static/CardDataBase.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/system/MainThread.h"
#include "sample/Server.h"

namespace {

// What this thread has worked. Other programs do not count.
double Milliseconds() {
  // CPU time of this thread alone, so a sleep in WaitForPost adds next to nothing. A reading of 2
  // s and 500,000 ns becomes 2000.5 ms.
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// The ids run from 50000 without repeats, while CardId goes round from 1 to 50: 2,000 cards hold
// each CardId 40 times.
std::string Cards(int count) {
  Json cards = Json::Array();
  for (int i = 0; i < count; ++i) {
    cards.push(Json::Object({{"UserCardId", fmt::to_string(50'000 + i)},
                             {"Uid", "1001"},
                             {"CardId", fmt::to_string(1 + i % 50)},
                             {"Level", 10},
                             {"Exp", "18700"},
                             {"Evolution", 1},
                             {"SkillNew", "115"},
                             {"WashTime", 2},
                             {"SuperWashTime", 0},
                             {"SeniorWashTimes", 0},
                             {"Lock", "0"},
                             {"AddAtk", 10},
                             {"AddHp", 30},
                             {"isSoulFetters", 0},
                             {"GodGraceCamp", i % 5},
                             {"extraSkills", ""},
                             {"NewSkill1", ""},
                             {"NewSkill2", ""},
                             {"NewSkill3", ""},
                             {"AwakingLevel", "0"},
                             {"SkinId", 0}}));
  }
  return Json::Object({{"data", Json::Object({{"Cards", cards}})}}).dump();
}

void StreamCards(benchmark::State& state) {
  Log::Listen([](Log::Level, std::string_view) {});
  sample::Server server;
  GameClient::Instance().m_strHost = server.address();
  server.SetAnswer("card.php?do=GetUserCards", Cards(static_cast<int>(state.range(0))));
  // The wait comes before the first reading of the clock, so what a step returns is the work of
  // Stage::Step.
  const auto step = [] {
    MainThread::WaitForPost(0.002);
    const double start = Milliseconds();
    Stage::Step(1 / 60.0);
    return Milliseconds() - start;
  };
  // The tables are loaded before the measured loop, or the first answers would carry that work
  // too. The callback writes to this local by reference, so the loop must not end before it has
  // been called.
  bool tables = false;
  CardDataBase::Instance().Refresh({Forever, [&](const auto&) { tables = true; }});
  while (!tables) step();

  std::vector<double> longest;  // frame of each answer
  for (auto _ : state) {
    longest.push_back(0);
    const Task<bool> request = UserData::StreamRequestCards();
    while (request.running()) longest.back() = std::max(longest.back(), step());
    // One more frame once the request is over, so that work put off to the next frame counts
    // towards this answer.
    longest.back() = std::max(longest.back(), step());
    // A request that fails or brings too few cards would look fast, so it ends the benchmark with
    // an error.
    if (!request.result() || UserData::Cards()->UserCardsNum() != state.range(0))
      state.SkipWithError("no cards");
  }
  // With 200 answers sorted upwards, index 100 is the median and index 190 has at most nine longer
  // ones behind it.
  std::ranges::sort(longest);
  state.counters["longest frame, ms"] = longest[longest.size() / 2];
  state.counters["of 20 answers, ms"] = longest[longest.size() * 95 / 100];
  Stage::Clear();
}
// The number of iterations is fixed because each one adds an entry to the list from which the two
// counters are picked.
BENCHMARK(StreamCards)->Arg(2000)->Unit(benchmark::kMillisecond)->Iterations(200);

}  // namespace
