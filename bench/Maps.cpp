// What it costs to drag the land outside the city, without a graphics card: the processor time of single
// frames.

#include "RunningClient.h"
#include "data/player/UserData.h"
#include "features/campaign/Offers.h"
#include "platform/scene/Input.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr double kFrame = 1 / 60.0;

void OutCityDrag(benchmark::State& state) {
  const int width = static_cast<int>(state.range(0));
  const RunningClient client(width, width * 9 / 16);
  for (const auto asked = UserData::RequestUserInfo(); asked.running();) Stage::Step(0.001);
  const Ref<OutCityUI> window = OpenWindow<OutCityUI>();
  while (window && !window->isAtop) Stage::Step(0.001);
  if (!window) return state.SkipWithError("the map has not opened");
  for (int i = 0; i < 60; ++i) Stage::Step(kFrame);

  // Three strokes to the east, where nothing has been drawn yet, and three back.
  constexpr std::size_t kStroke = 50;
  std::vector<double> frames;
  float eastmost = 0;
  for (auto _ : state) {
    const std::size_t step = frames.size() % kStroke;
    const Vec2 finger{(400 - 16 * static_cast<float>(step)) * (frames.size() / kStroke % 6 < 3 ? 1.f : -1.f),
                      0};
    step == 0 ? Input::Press(finger) : Input::Move(finger);
    if (step == kStroke - 1) Input::Release();
    const double start = ProcessorMs();
    Stage::Step(kFrame);
    frames.push_back(ProcessorMs() - start);
    eastmost = std::min(eastmost, window->mapScrollView->object().position().x);
  }
  if (eastmost > -1000) return state.SkipWithError("the land has not moved");
  ReportFrames(state, frames);
}
BENCHMARK(OutCityDrag)
    ->ArgName("width")
    ->Arg(1280)
    ->Arg(1920)
    ->Iterations(900)
    ->Unit(benchmark::kMillisecond);

}  // namespace
