#include "platform/motion/Tween.h"

#include <benchmark/benchmark.h>

#include "platform/scene/Stage.h"

// One frame with this many tweens at work, beside one in which all of them are over.
static void TweensInAFrame(benchmark::State& state) {
  const double seconds = state.range(1) ? 1e9 : 0;
  for (int i = 0; i < state.range(0); ++i) {
    Object& object = Object::Create("moved");
    Tween::Position(object, {100, 100}, seconds).ease(Ease::InOutSine);
    Tween::Scale(object, 2, seconds);
  }
  Stage::Step(1 / 60.0);
  for (auto _ : state) Stage::Step(1 / 60.0);
  Stage::Clear();
}
BENCHMARK(TweensInAFrame)->ArgNames({"objects", "running"})->Args({500, 1})->Args({500, 0});
