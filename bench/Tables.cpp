// From the card table's copy on the disk to ready look-ups, beside the time that a parser alone needs for
// that text. The table should take at most twice as long.

#include <benchmark/benchmark.h>
#include <simdjson.h>

#include "CardList.h"
#include "data/static/CardDataBase.h"
#include "data/static/DataBaseStorage.h"
#include "platform/system/Log.h"

namespace {

void WriteCopy() {
  Log::Listen([](Log::Level, std::string_view) {});
  DataBaseStorage::SetString("AllCards", CardList());
}

void TablesParserAlone(benchmark::State& state) {
  const std::string& cards = CardList();
  for (auto _ : state) {
    simdjson::dom::parser parser;
    benchmark::DoNotOptimize(parser.parse(cards).value_unsafe());
  }
}
BENCHMARK(TablesParserAlone)->Unit(benchmark::kMillisecond);

void TablesReadCards(benchmark::State& state) {
  WriteCopy();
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
  WriteCopy();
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
  WriteCopy();
  const CardDataBase table;
  for (auto _ : state) {
    benchmark::DoNotOptimize(table.GetCards(CardMask::Race_All | CardMask::Star_All));
  }
}
BENCHMARK(TablesAllCardsInOrder)->Unit(benchmark::kMillisecond);

}  // namespace
