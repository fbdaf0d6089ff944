// What it costs to turn the inner city and to walk a maze, in the real windows and without a graphics card:
// the processor time of single frames.

#include "RunningClient.h"
#include "features/innercity/InnerCity.h"
#include "features/mazes/MazeShow.h"
#include "platform/scene/Input.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr double kFrame = 1 / 60.0;

// `play` is the player, and is given the number of the frame.
void Measure(benchmark::State& state, Ref<UIWindow> window, const std::function<void(int frame)>& play) {
  while (window && !window->isAtop) Stage::Step(0.001);
  if (!window) return state.SkipWithError("the window has not opened");
  for (int i = 0; i < 60; ++i) Stage::Step(kFrame);
  std::vector<double> frames;
  for (auto _ : state) {
    const double start = ProcessorMs();
    play(static_cast<int>(frames.size()));
    Stage::Step(kFrame);
    frames.push_back(ProcessorMs() - start);
  }
  ReportFrames(state, std::move(frames));
}

void InnerCityTurns(benchmark::State& state) {
  const int width = static_cast<int>(state.range(0));
  const RunningClient client(width, width * 9 / 16);
  Measure(state, OpenWindow<InnerCity>(), [](int frame) {
    if (frame == 0) Input::Press({0, 220});
    Input::Move({520 * std::sin(static_cast<float>(frame) / 30), 220});
  });
}

// Into the dark and back, past everything that would fight.
void MazeIsWalked(benchmark::State& state) {
  constexpr MazeFloor::Position kWay[] = {{2, 0}, {3, 0}, {3, 1}, {4, 1}, {4, 0}, {5, 0}, {6, 0},
                                          {7, 0}, {7, 1}, {1, 1}, {0, 1}, {0, 2}, {1, 0}};
  const int width = static_cast<int>(state.range(0));
  const RunningClient client(width, width * 9 / 16);
  const Ref<MazeShow> window = OpenWindow(&MazeShow::Init, "206", 1);
  std::size_t taps = 0;
  Measure(state, window.get(), [&](int) {
    if (!window->m_pobjMaze->moving()) window->m_pobjMaze->OnClick(kWay[taps++ % std::size(kWay)]);
  });
  if (window && window->m_pobjMaze->floor().Covered({7, 2})) state.SkipWithError("the piece has not walked");
}

BENCHMARK(InnerCityTurns)->Arg(1280)->Arg(1920)->Iterations(600)->Unit(benchmark::kMillisecond);
BENCHMARK(MazeIsWalked)->Arg(1280)->Arg(1920)->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace
