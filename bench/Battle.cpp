// What watching a battle costs, in the real window and without a graphics card: the processor time of single
// frames while ten cards and four runes fight on each side, and what is left in memory after many battles.

#include "battle/Battle.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <fstream>

#include "RunningClient.h"
#include "battle/model/FighterBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "platform/scene/Stage.h"
#include "sample/battle/Decks.h"
#include "sample/battle/Referee.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/framework/UISystem.h"

namespace {

using Speed = BattleRecordPlayer::Speed;
constexpr double kFrame = 1 / 60.0;

// The second number in statm is the resident size in pages. With pages of 4,096 bytes, 25,600 of
// them give 100 MB.
double ResidentMB() {
  double size = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> size >> resident;
  return resident * static_cast<double>(getpagesize()) / (1 << 20);
}

// The client is a base and the game a member, so the client runs before the game is set up and
// ends after it is gone.
class Arena : RunningClient {
 public:
  using RunningClient::RunningClient;

  // The referee plays the whole battle out first, and the window then replays the finished record.
  // What is timed afterwards is therefore the showing of a battle, not its calculation. The replay
  // starts at 32 times the speed, and callers may change that through the returned window.
  BattleGroundBase& Begin(const Json& attacker, const Json& defender, unsigned seed) {
    sample::Referee referee(game, attacker, defender, seed);
    referee.PlayOut();
    BattleGroundBase& window = *battle::Open();
    window.PlayBattleRecord(
        GameServer::Response(Json::Object({{"status", 1}, {"data", referee.Answer("1")}})));
    window.RecordPlayer->SetPlaySpeed(Speed::X32);
    return window;
  }

  // Ten cards that last, so that the table fills.
  Json Army(const std::string& name, std::string_view cards, std::string_view runes) {
    Json side = sample::Rival(game, name, 50, cards, runes);
    side.set("HP", 60000);
    for (Json card : side["Cards"]) card.set("HP", 20000), card.set("Wait", 0);
    return side;
  }

  sample::Game game{sample::Settings().answers};
};

void BattleFrames(benchmark::State& state) {
  // The height follows from the width at 16:9, so 1280 gives 720 and 1920 gives 1080.
  Arena arena(static_cast<int>(state.range(0)), static_cast<int>(state.range(0)) * 9 / 16);
  BattleGroundBase& window = arena.Begin(arena.Army("Ada", "3_8_12_17_23_29_36_41_47_45", "2_5_10_14"),
                                         arena.Army("Ben", "4_7_11_20_24_32_35_44_48_46", "4_8_12_15"), 1);
  BattleRecordPlayer& player = *window.RecordPlayer;
  // The shorter of the two rows decides, so both sides must have ten cards on the field. The loop
  // below also stops when the battle finishes, or it would never end if a side stayed short.
  const auto full = [&] {
    return std::min(window.Myself->FieldLength(), window.Opponent->FieldLength()) >= 10;
  };
  while (!full() && !player.Finished) Stage::Step(kFrame);
  // The table was filled at the fast speed outside the measurement; from here the speed under test
  // applies.
  player.SetPlaySpeed(static_cast<Speed>(state.range(1)));

  std::vector<double> frames;
  for (auto _ : state) {
    const double start = ProcessorMs();
    Stage::Step(kFrame);
    frames.push_back(ProcessorMs() - start);
  }
  // Frames after the end of a battle would cost less and flatter the result, so the run is
  // rejected.
  if (player.Finished) return state.SkipWithError("the battle was over too soon");
  ReportFrames(state, frames);
}
// Two widths and two speeds make four runs. An iteration is one frame, so 2,000 of them span about
// 33 seconds of scene time, and the battle has to last that long.
BENCHMARK(BattleFrames)
    ->ArgNames({"width", "speed"})
    ->ArgsProduct({{1280, 1920}, {1, 32}})
    ->Iterations(2000)
    ->Unit(benchmark::kMillisecond);

// Other decks each time.
void BattleMemory(benchmark::State& state) {
  Arena arena(1280, 720);
  unsigned battles = 0;
  for (auto _ : state) {
    // The number of the battle goes into both names, as in "Ada0" and "Ben0", and is also the
    // referee's seed.
    const auto side = [&](const char* name) {
      return sample::Rival(arena.game, name + std::to_string(battles), 20);
    };
    const Ref<BattleGroundBase> window = &arena.Begin(side("Ada"), side("Ben"), battles);
    while (!UISystem::TopMessageBox()) Stage::Step(kFrame);
    // Message boxes are cancelled as they appear, until the Ref no longer holds a window. The next
    // battle thus begins after this one has closed.
    while (window) {
      if (UIMessageBox* result = UISystem::TopMessageBox()) result->Cancel();
      Stage::Step(kFrame);
    }
    // The first reading waits until 20 battles have passed, so that what is loaded once is not
    // mistaken for growth. The difference to the last reading is what 180 more battles left
    // behind.
    if (++battles == 20) state.counters["MB_after_20"] = ResidentMB();
  }
  state.counters["MB_after_200"] = ResidentMB();
}
// The count must stay at 200 to match the name of the last counter.
BENCHMARK(BattleMemory)->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
