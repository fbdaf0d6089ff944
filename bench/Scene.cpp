// What happens in the scene when something has changed: everybody is told, and lists are laid out.

#include <benchmark/benchmark.h>

#include "platform/scene/Stage.h"
#include "platform/widgets/Widgets.h"

namespace {

class Listener : public Component {
 public:
  void OnUpdateUserInfo() { ++heard; }
  CALLS(Listener, OnUpdateUserInfo)
  int heard = 0;
};

// 20 windows of 300 objects; one object in ten has somebody who listens.
void CallByName(benchmark::State& state) {
  Object& root = Object::Create("root");
  for (int window = 0; window < 20; ++window) {
    Object* at = &Object::Create("window", &root);
    for (int i = 0; i < 300; ++i) {
      Object& object = Object::Create("object", at);
      object.Add<Sprite>();
      if (i % 10 == 0) object.Add<Listener>();
      if (i % 30 == 0) at = &object;
    }
  }
  for (auto _ : state) root.CallBelow("OnUpdateUserInfo");
  Stage::Clear();
}
BENCHMARK(CallByName)->Unit(benchmark::kMicrosecond);

// A list of 2,000 rows behind a panel that shows 12 of them.
void LayOutList(benchmark::State& state) {
  Object& root = Object::Create("root");
  Object& scroll = Object::Create("scroll", &root);
  UIPanel& panel = scroll.Add<UIPanel>();
  panel.clipping = true;
  panel.clipSize = Vec2{600, 480};
  scroll.Add<ScrollPanel>();
  Grid& grid = Object::Create("grid", &scroll).Add<Grid>();
  grid.vertical = true;
  grid.cell = Vec2{0, 40};
  for (int i = 0; i < 2000; ++i) {
    Object& row = Object::Create("row", &grid.object());
    Object& back = Object::Create("back", &row);
    back.SetScale({580, 38, 1});
    back.Add<Sprite>();
  }
  Stage::Step(1 / 60.0);
  for (auto _ : state) {
    grid.spacing = Vec2{0, grid.spacing->y == 0 ? 1.f : 0.f};
    Stage::Step(1 / 60.0);
  }
  state.counters["last"] = grid.object().children().back()->position().y;
  Stage::Clear();
}
BENCHMARK(LayOutList)->Unit(benchmark::kMicrosecond);

}  // namespace
