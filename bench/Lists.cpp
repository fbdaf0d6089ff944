/*
 * Builds a window from markup, drives its list with simulated finger strokes and records the
 * processor time of every frame after the first. The list fills its items through the bind
 * handler, which hands a CardItem the index of the card to show. The times gathered over all
 * rounds are sorted at the end and reported as counters, since the benchmark's own figure covers
 * whole throws of 21 frames.
 */
#include <benchmark/benchmark.h>

#include <ctime>

#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"
#include "platform/scene/Stage.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

// A player who throws a list of 2,000 cards as fast as he can, one throw after the other: each of them shows
// cards that have not been seen before. No frame should take more than 16 ms.
namespace {

constexpr int kCards = 2000;

// What this thread has worked. Other programs do not count.
double Milliseconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// The field attributes in the template of kWindow name these two fields, so whoever renames one
// here has to rename it there too.
struct CardItem : Component {
  FIELD(Texture, picture);
  FIELD(Label, label);
  void Show(int card) {
    picture->path = fmt::format("Imgs/Cards/img_photoCard_{}", card);
    label->text = fmt::format("Card {}", card);
  }
  CALLS(CardItem)
};

constexpr std::string_view kWindow = R"(
<object class="UIPanel">
  <texture path="Imgs/Maps/img_map_3" size="1138 640" depth="-3"/>
  <sprite sprite="window" size="860 560" depth="-2"/>
  <panel size="780 480" class="UIVirtualScrollView" constraintCount="5" cellWidth="140" cellHeight="180"
         contentAnchor="top">
    <template field="itemTemplate" class="CardItem">
      <sprite sprite="row" size="140 180"/>
      <texture field="picture" at="0 14" size="110 110" depth="1"/>
      <label field="label" at="0 -72" size="20" depth="1"/>
    </template>
  </panel>
</object>)";

void AThrownListOfCards(benchmark::State& state) {
  Screen::Open(1280, 720, true);
  Object& window = Layout::Parse(kWindow, "window")->Create(nullptr);
  auto& list = *window.GetBelow<UIVirtualScrollView>();
  list.SetBindHandler([](CardItem& item, int index) { item.Show(index); });
  list.SetItemCount(kCards);
  Stage::Step(1 / 60.0);

  std::vector<double> times;
  auto frame = [&] {
    double start = Milliseconds();
    Stage::Step(1 / 60.0);
    times.push_back(Milliseconds() - start);
  };
  for (auto _ : state) {
    Input::Press({0, -200}, 1);
    // The finger goes from -200 by 70 a frame, to 220 after six frames; 15 frames without it
    // follow.
    for (int i = 1; i <= 6; ++i) {
      Input::Move({0, -200 + 70.f * static_cast<float>(i)}, 1);
      frame();
    }
    Input::Release(1);
    for (int i = 0; i < 15; ++i) frame();
  }
  std::ranges::sort(times);
  state.counters["median, ms"] = times[times.size() / 2];
  // With 50 rounds of 21 frames there are 1050 times, so this is index 1039, with ten values after
  // it.
  state.counters["long (of 100), ms"] = times[times.size() * 99 / 100];
  state.counters["longest, ms"] = times.back();
  state.counters["items"] = static_cast<double>(window.AllBelow<CardItem>().size());
  state.counters["scrolled"] = list.scrollOffset();
  Stage::Clear();
  Screen::Close();
}
BENCHMARK(AThrownListOfCards)->Iterations(50)->Unit(benchmark::kMillisecond);

}  // namespace
