/*
 * Times single frames of a crowded page that is drawn off-screen. A benchmark builds a Page,
 * changes one aspect of it per iteration, such as positions, texts, scale or transparency, and
 * steps the stage by 16 ms. NothingChanges is the baseline for the others, and
 * ACardWithoutAPicture needs no page because it draws a picture directly.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "platform/drawing/Screen.h"
#include "platform/look/StandIn.h"
#include "platform/scene/Stage.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Texture.h"
#include "platform/widgets/UIPanel.h"

// What a frame costs off-screen: a full window of 400 widgets, 60 of them labels.

namespace {

// One background, one window, 338 sprites and 60 labels make the 400 widgets. The lists let the
// benchmarks reach them without searching the scene.
struct Page {
  Object& root = Object::Create("root");
  std::vector<Object*> objects;
  std::vector<Label*> labels;

  Page(int width, int height) {
    Screen::Open(width, height, true);
    root.Add<UIPanel>();
    Add<Texture>({0, 0}, {1138, 640}).path = "Imgs/Maps/img_map_1";
    Add<Sprite>({0, 0}, {1000, 600}).sprite = "window";
    const char* sprites[] = {"row", "button", "avatarFrame", "coin", "star", "barFill"};
    Vec2 sizes[] = {{100, 50}, {80, 36}, {50, 50}, {32, 32}, {20, 20}, {70, 10}};
    for (int i = 0; i < 338; ++i) {
      // 26 sprites fit in a row, which makes 13 rows. Sprite 27 is the second of the second row,
      // at (-433, 229).
      Vec2 at{-470 + static_cast<float>(i % 26) * 37, 270 - static_cast<float>(i / 26) * 41};
      Add<Sprite>(at, sizes[i % 6]).sprite = sprites[i % 6];
    }
    for (int i = 0; i < 60; ++i) {
      // Six labels in a row and ten rows; label 7 lies at (-260, 204).
      Vec2 at{-420 + static_cast<float>(i % 6) * 160, 260 - static_cast<float>(i / 6) * 56};
      labels.push_back(&Add<Label>(at, {18, 18}));
      labels.back()->text = fmt::format("Attack {} of 900", i);
    }
    // The first frame, in which everything is new, is drawn here and not in the measurement.
    Stage::Step(0.016);
  }
  ~Page() {
    // The widgets go before the screen that they are drawn on is closed.
    Stage::Clear();
    Screen::Close();
  }
  template <class T>
  T& Add(Vec2 at, Vec2 size) {
    Object& object = Object::Create("widget", &root);
    object.SetPosition(at);
    // The size is given as the object's scale, so a widget of 100 by 50 is an object scaled by 100
    // and 50.
    object.SetScale({size.x, size.y, 1});
    objects.push_back(&object);
    return object.Add<T>();
  }
};

void EverythingMoves(benchmark::State& state) {
  Page page(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)));
  int frame = 0;
  for (auto _ : state) {
    ++frame;
    // Odd frames move everything by 2 and even frames move it back, so the page changes constantly
    // but never drifts away.
    for (Object* object : page.objects) object->SetPosition(object->position() + Vec3(frame % 2 ? 2 : -2, 0));
    Stage::Step(0.016);
  }
}

void EveryTextChanges(benchmark::State& state) {
  Page page(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)));
  int number = 0;
  for (auto _ : state) {
    // The number runs on across labels and frames, so no text comes twice and none drawn earlier
    // can be used again.
    for (Label* label : page.labels) label->text = fmt::format("Attack {} of 900", ++number);
    for (Object* object : page.objects)
      object->SetPosition(object->position() + Vec3(number % 2 ? 2 : -2, 0));
    Stage::Step(0.016);
  }
}

void TheWindowGrows(benchmark::State& state) {
  Page page(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)));
  int frame = 0;
  for (auto _ : state) {
    // The scale climbs from 0.8 to just under 1 and starts over every 97 frames; frame 48 has
    // about 0.9.
    page.root.SetScale(0.8f + 0.2f * static_cast<float>(++frame % 97) / 97);
    Stage::Step(0.016);
  }
}

void Fading(benchmark::State& state) {
  Page page(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)));
  int frame = 0;
  for (auto _ : state) {
    // The root panel's alpha alone is changed. It climbs from 0.2 to 0.788 and falls back every 50
    // frames.
    page.root.Get<UIPanel>()->alpha = 0.2f + 0.6f * static_cast<float>(++frame % 50) / 50;
    Stage::Step(0.016);
  }
}

void NothingChanges(benchmark::State& state) {
  Page page(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)));
  for (auto _ : state) Stage::Step(0.016);
}

void ACardWithoutAPicture(benchmark::State& state) {
  int card = 0;
  // A new name in each pass keeps an earlier picture from being used again.
  for (auto _ : state) StandIn::Draw(fmt::format("Imgs/Cards/Img/img_maxCard_{}", ++card));
}
BENCHMARK(ACardWithoutAPicture)->Unit(benchmark::kMillisecond);

// The two arguments are the width and height that the benchmarks hand to Page.
#define ON_BOTH_SCREENS(name) \
  BENCHMARK(name)->Args({1136, 640})->Args({1280, 720})->Unit(benchmark::kMillisecond)
ON_BOTH_SCREENS(EverythingMoves);
ON_BOTH_SCREENS(EveryTextChanges);
ON_BOTH_SCREENS(TheWindowGrows);
ON_BOTH_SCREENS(Fading);
ON_BOTH_SCREENS(NothingChanges);

}  // namespace
