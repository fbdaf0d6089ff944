#include "platform/values/Json.h"

#include <benchmark/benchmark.h>
#include <simdjson.h>

#include <string>
#include <string_view>

#include "CardList.h"

namespace {

const std::string& Table() {
  static const std::string text = R"({"status":1,"data":{"Cards":)" + CardList() + "}}";
  return text;
}

// Both read into a document of its own, as the client needs it.
void Simdjson(benchmark::State& state) {
  const std::string& table = Table();
  for (auto _ : state) {
    simdjson::dom::parser parser;
    benchmark::DoNotOptimize(parser.parse(table).value_unsafe());
  }
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(table.size()));
}
BENCHMARK(Simdjson)->Unit(benchmark::kMillisecond);

// The least that the parser can take: its memory is there from the round before, the result is overwritten.
void SimdjsonReused(benchmark::State& state) {
  const std::string& table = Table();
  simdjson::dom::parser parser;
  for (auto _ : state) benchmark::DoNotOptimize(parser.parse(table).value_unsafe());
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(table.size()));
}
BENCHMARK(SimdjsonReused)->Unit(benchmark::kMillisecond);

void JsonParse(benchmark::State& state) {
  const std::string& table = Table();
  for (auto _ : state) benchmark::DoNotOptimize(Json::Parse(table));
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(table.size()));
}
BENCHMARK(JsonParse)->Unit(benchmark::kMillisecond);

// Ten members of each of the 3,000 cards.
void JsonLookup(benchmark::State& state) {
  const Json cards = Json::Parse(Table())["data"]["Cards"];
  for (auto _ : state) {
    std::int64_t sum = 0;
    for (Json card : cards) {
      for (const char* key :
           {"CardId", "Cost", "Color", "Race", "Attack", "Price", "Rank", "Glory", "MaxInDeck"}) {
        sum += card[key].integer();
      }
      sum += card["HpArray"][10].integer();
    }
    benchmark::DoNotOptimize(sum);
  }
  state.SetItemsProcessed(state.iterations() * static_cast<std::int64_t>(cards.size()) * 10);
}
BENCHMARK(JsonLookup)->Unit(benchmark::kMillisecond);

}  // namespace
