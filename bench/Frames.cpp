// What a frame costs without a graphics card, in scenes like the game's own. `ofWhole` is its share of the
// same scene standing still and drawn whole.

#include <benchmark/benchmark.h>

#include <ctime>

#include "data/static/CardData.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Stage.h"
#include "ui/kit/cards/CardObject.h"

namespace {

// std::clock counts the processor time of the whole process, so work that is spread over other
// threads is included.
double ProcessorSeconds() {
  return static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
}

// Owns the screen and the scene of one benchmark. Widgets and cards are added first, then Measure
// is called once, as it contains the benchmark's loop.
class View {
 public:
  explicit View(benchmark::State& state) : state_(state) {
    Screen::Open(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)), true);
    root.Add<UIPanel>();
  }
  ~View() {
    // The views hold pointers into `table_`, so they are cleared away here, before the members are
    // destroyed.
    Stage::Clear();
    Screen::Close();
  }

  template <class T>
  T& Add(Vec3 at, Vec2 size) {
    T& widget = Object::Create("widget", &root).Add<T>();
    widget.object().SetPosition(at);
    widget.SetSize(size);
    return widget;
  }

  void Deal(int count) {
    Add<Texture>({0, 0, 10}, {1138, 640}).path = "Imgs/Maps/img_map_1";
    for (int i = 0; i < count; ++i) {
      // `table_` is a deque because its elements stay in place when more are added, and the views
      // keep their addresses.
      const CardData& card = table_.emplace_back(Json::Parse(fmt::format(
          R"({{"CardId": "{0}", "CardName": "Card {0}", "Race": "{1}", "Color": 3, "HpArray": [{0}00], "AttackArray": [9]}})",
          i + 1, i % 6 + 1)));
      CardObject* view = CardObject::Create(CardObject::Type::Middle, &root);
      view->Init(&card);
      const Rect bounds = BoundsOf(view->object(), view->object());
      // Scales the card to a height of 180, whatever its own size: one that is 300 high gets 0.6.
      view->object().SetScale(180 / bounds.height());
      // Nine cards in a row, with rows at y = 200, 0 and -200. Card 13 lands at x = 0, y = 0, the
      // middle of the table, and z falls by 1 per card so that no two share a depth.
      view->object().SetPosition(
          {static_cast<float>(i % 9 - 4) * 124, static_cast<float>(1 - i / 9) * 200, static_cast<float>(-i)});
      cards.push_back(&view->object());
    }
  }

  // `change` is given a wave between -1 and 1 that never stands still.
  void Measure(const std::function<void(float wave)>& change) {
    constexpr int kWholeFrames = 50;
    // Ten frames pass first, so that loading and first drawing do not raise the cost of the whole
    // frames.
    for (int i = 0; i < 10; ++i) Stage::Step(kFrame);
    const double start = ProcessorSeconds();
    // Invalidating before a step forces the entire screen to be drawn although nothing moves. The
    // average of 50 such frames is the yardstick.
    for (int i = 0; i < kWholeFrames; ++i) Screen::Invalidate(), Stage::Step(kFrame);
    const double middle = ProcessorSeconds(), whole = (middle - start) / kWholeFrames;
    float angle = 0;
    for (auto _ : state_) {
      // The arcsine of a sine is a zigzag: it changes at an even pace, where a plain sine would
      // nearly rest at its turning points. Dividing by about half of pi brings it to the range -1
      // to 1. One full swing takes about 63 frames.
      change(std::asin(std::sin(angle += 0.1f)) / 1.571f);
      Stage::Step(kFrame);
    }
    // If a measured frame takes 2 ms and a whole one 8 ms, the result is 0.25. The cost of
    // `change` is included.
    state_.counters["ofWhole"] =
        (ProcessorSeconds() - middle) / static_cast<double>(state_.iterations()) / whole;
  }

  Object& root = Object::Create("root");
  std::vector<Object*> cards;

 private:
  static constexpr double kFrame = 1 / 60.0;
  benchmark::State& state_;
  std::deque<CardData> table_;
};

// Red stays at 1 while green and blue go from 0.2 to 1, so the card swings between a strong red
// and its own colors.
void Tint(Object& card, float wave) {
  for (Widget* widget : card.AllBelow<Widget>(true))
    widget->color = Color{1, 0.6f + wave * 0.4f, 0.6f + wave * 0.4f, 1};
}

void CardsAreDrawnWhole(benchmark::State& state) {
  View view(state);
  view.Deal(26);
  // Does in the loop what the yardstick does, so `ofWhole` should come out near 1 and shows how
  // far the measurement can be relied on.
  view.Measure([](float) { Screen::Invalidate(); });
}

void ACardMoves(benchmark::State& state) {
  View view(state);
  view.Deal(26);
  // The middle card sweeps across its neighbours. Its z of -50 lies beyond the -25 of the last
  // card dealt.
  view.Measure([&](float wave) { view.cards[13]->SetPosition({wave * 100, wave * 40, -50}); });
}

void ACardTurns(benchmark::State& state) {
  View view(state);
  view.Deal(26);
  view.Measure([&](float wave) { view.cards[13]->SetRotation({0, 0, wave * 80}); });
}

void EightCardsAreTinted(benchmark::State& state) {
  View view(state);
  view.Deal(26);
  view.Measure([&](float wave) {
    // Takes cards 0, 3, 6 and so on up to 21, which spreads the changes over all three rows.
    for (std::size_t i = 0; i < 8; ++i) Tint(*view.cards[i * 3], wave);
  });
}

// The table shakes, so that all is drawn; cards lunge, turn and flash under glows that swell and sparks.
void AWildBattle(benchmark::State& state) {
  View view(state);
  view.Deal(20);
  std::vector<Sprite*> lights;
  // The first six lights are glows and the other 60 are stars. They get their real size in each
  // measured frame.
  for (int i = 0; i < 66; ++i) {
    lights.push_back(
        &view.Add<Sprite>({static_cast<float>(i % 6 * 150 - 375), static_cast<float>(i * 6), -90}, {}));
    lights.back()->sprite = i < 6 ? "glow" : "star";
    lights.back()->additive = true;
  }
  view.Measure([&](float wave) {
    // Moving the root moves all that is on the table, which leaves no part of the picture
    // unchanged.
    view.root.SetPosition({wave * 20, 0});
    for (std::size_t i = 0; i < 2; ++i) view.cards[i + 9]->SetRotation({0, 0, wave * 30});
    for (std::size_t i = 0; i < 6; ++i) Tint(*view.cards[i], wave);
    for (std::size_t i = 0; i < lights.size(); ++i) {
      // Glows swell between 182 and 338, stars between 21 and 39.
      lights[i]->SetSize(Vec2{1, 1} * ((i < 6 ? 260 : 30) * (1 + wave * 0.3f)));
      lights[i]->object().SetRotation({0, 0, wave * 70});
      lights[i]->color = Color{1, 0.6f, 0.2f, 0.6f + wave * 0.3f};
    }
  });
}

void AMapIsDragged(benchmark::State& state) {
  View view(state);
  view.Add<Texture>({0, 0, 10}, {2276, 1280}).path = "Imgs/Maps/img_map_1";
  for (int i = 0; i < 60; ++i) {
    // Ten columns and six rows, from x = -900 to 900 and from y = -480 to 470, so part of the map
    // lies outside the window.
    const Vec3 at{static_cast<float>(i % 10 * 200 - 900), static_cast<float>(i / 10 * 190 - 480)};
    view.Add<Sprite>(at, {150, 150}).sprite = "buttonRound";
    view.Add<Label>(at, {22, 22}).text = fmt::format("Stage {}", i);
  }
  view.Measure([&](float wave) { view.root.SetPosition({wave * 400, wave * 200}); });
}

// The arguments reach View as the width and height of its screen.
#define ON_BOTH_SCREENS(name) \
  BENCHMARK(name)->Args({1280, 720})->Args({1920, 1080})->Unit(benchmark::kMillisecond)
ON_BOTH_SCREENS(CardsAreDrawnWhole);
ON_BOTH_SCREENS(ACardMoves);
ON_BOTH_SCREENS(ACardTurns);
ON_BOTH_SCREENS(EightCardsAreTinted);
ON_BOTH_SCREENS(AWildBattle);
ON_BOTH_SCREENS(AMapIsDragged);

}  // namespace
