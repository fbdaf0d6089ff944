// The arena's ranking with 1,000 players while it is thrown: the processor time of single frames, drawing
// included. None should take more than 16 ms.

#include "RunningClient.h"
#include "features/arena/rank/RankInterface.h"
#include "platform/scene/Input.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// The values follow from the rank, so that rows differ: rank 41 gets level 21 and avatar 42.
// Levels stay within 20 to 59 and avatars within 1 to 54.
std::string Players(int count) {
  Json players = Json::Array();
  for (int rank = 1; rank <= count; ++rank) {
    players.push(Json::Object({{"Uid", 5000 + rank},
                               {"NickName", fmt::format("Player {}", rank * 7919)},
                               {"Rank", rank},
                               {"Level", 20 + rank % 40},
                               {"Win", 2000 - rank},
                               {"Lose", rank},
                               {"Avatar", 1 + rank % 54}}));
  }
  return Json::Object({{"data", Json::Object({{"Competitors", players}})}}).dump();
}

void RankingIsThrown(benchmark::State& state) {
  RunningClient client(1280, 720);
  // Set before the window opens, so that the 1,000 players are in place when it asks for them.
  client.server().SetAnswer("arena.php?do=GetRank", Players(1000));
  const Ref<RankInterface> window = OpenWindow<RankInterface>();
  while (window && !window->isAtop) Stage::Step(0.001);
  if (!window) return state.SkipWithError("the window has not opened");
  for (int i = 0; i < 60; ++i) Stage::Step(1 / 60.0);

  std::vector<double> frames;
  for (auto _ : state) {
    const double start = ProcessorMs();
    // A throw takes 20 frames: press in frame 0, moves from -200 to 160 in frames 0 to 6, release
    // in frame 6, then 13 frames without a finger. Frame 26, for example, is moment 6 again.
    const auto moment = static_cast<float>(frames.size() % 20);
    if (moment == 0) Input::Press({0, -200}, 1);
    if (moment <= 6) Input::Move({0, -200 + 60 * moment}, 1);
    if (moment == 6) Input::Release(1);
    Stage::Step(1 / 60.0);
    frames.push_back(ProcessorMs() - start);
  }
  const ListCycle& list = *window->m_list;
  // The parent's offset divided by the height of a cell; a value near zero would mean that the
  // throws had not moved the list.
  state.counters["rows_passed"] = list.object().parent()->position().y / list.m_objGrids->cell->y;
  ReportFrames(state, std::move(frames));
}
BENCHMARK(RankingIsThrown)->Iterations(1800)->Unit(benchmark::kMillisecond);

}  // namespace
