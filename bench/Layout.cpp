/*
 * Times reading a layout of 200 widgets from its XML and, apart from that, building its objects.
 * Both benchmarks use the same generated text, so their results can be set side by side.
 */
#include "platform/scene/Layout.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "platform/scene/Stage.h"

// A window of 200 widgets, as they are written.
static std::string Window() {
  std::string xml = "<object><panel>";
  for (int i = 0; i < 100; ++i) {
    xml += fmt::format(R"(<object name="row{}" at="0 {}">
        <sprite sprite="row" size="600 88" color="ffcc00" depth="1"/>
        <label at="-370 18" size="22" pivot="left" text="Warden of the Pale Gate" color="title" effect="shadow"/>
      </object>)",
                       i, i * 90);
  }
  return xml + "</panel></object>";
}

static void ReadLayout(benchmark::State& state) {
  const std::string xml = Window();
  for (auto _ : state) benchmark::DoNotOptimize(Layout::Parse(xml, "Window"));
}
BENCHMARK(ReadLayout)->Unit(benchmark::kMicrosecond);

static void OpenWindow(benchmark::State& state) {
  auto layout = Layout::Parse(Window(), "Window");
  for (auto _ : state) {
    Object& window = layout->Create(nullptr);
    // Removing the window stays off the clock, so that Create alone is timed; without the removal
    // every round would leave another window in the scene.
    state.PauseTiming();
    window.DestroyNow();
    Stage::Step(0);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenWindow)->Unit(benchmark::kMicrosecond);
