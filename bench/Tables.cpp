// From the card table's copy on the disk to ready look-ups, beside the time that a parser alone needs for
// that text. The table should take at most twice as long.

#include <benchmark/benchmark.h>
#include <simdjson.h>

#include <filesystem>

#include "CardList.h"
#include "data/static/CardDataBase.h"
#include "data/static/DataBaseStorage.h"
#include "platform/files/Files.h"
#include "platform/system/Log.h"

namespace {

// The client's files, with a copy of the card table.
class Copy {
 public:
  Copy() {
    Log::Listen([](Log::Level, std::string_view) {});
    Files::SetFolder(std::filesystem::temp_directory_path() / "cardbattle-bench");
    DataBaseStorage::SetString("AllCards", CardList());
  }
  ~Copy() {
    std::filesystem::remove_all(Files::Folder());
    Log::Listen(nullptr);
  }
};

void TablesParserAlone(benchmark::State& state) {
  for (auto _ : state) {
    simdjson::dom::parser parser;
    benchmark::DoNotOptimize(parser.parse(CardList()).value_unsafe());
  }
}
BENCHMARK(TablesParserAlone)->Unit(benchmark::kMillisecond);

void TablesReadCards(benchmark::State& state) {
  const Copy copy;
  for (auto _ : state) {
    auto table = std::make_unique<CardDataBase>();
    if (!table->GetCardForID("3000")) state.SkipWithError("the copy was not read");
    state.PauseTiming();
    table.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(TablesReadCards)->Unit(benchmark::kMillisecond);

void TablesLookUp(benchmark::State& state) {
  const Copy copy;
  const CardDataBase table;
  int id = 0;
  for (auto _ : state) {
    id = id % 3000 + 1;
    benchmark::DoNotOptimize(table.GetCardForID(std::to_string(id)));
  }
}
BENCHMARK(TablesLookUp);

// What the album shows.
void TablesAllCardsInOrder(benchmark::State& state) {
  const Copy copy;
  const CardDataBase table;
  for (auto _ : state) {
    benchmark::DoNotOptimize(table.GetCards(CardMask::Race_All | CardMask::Star_All));
  }
}
BENCHMARK(TablesAllCardsInOrder)->Unit(benchmark::kMillisecond);

}  // namespace
