#include "platform/Json.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <simdjson.h>

#include <array>
#include <string>
#include <string_view>

// Reading the card table, the largest text that the client reads while a player waits.
namespace {

std::string Levels(int from, int step) {
  std::string list = "[";
  for (int level = 0; level <= 15; ++level)
    list += fmt::format("{}\"{}\"", level ? "," : "", from + level * step);
  return list + "]";
}

std::string Card(int id) {
  constexpr std::array kNames = {"森林守护者·艾莉娅", "Warden of the Silent Forest", "烈焰领主",
                                 "Ember Knight"};
  constexpr std::array kPlain = {
      "SeasonCard",       "EvoCost",          "GodGraceCamp",   "Rank",
      "Fragment",         "ComposePrice",     "DecomposeGet",   "RacePacket",
      "RacePacketRoll",   "DungeonsCard",     "ActivityPacket", "ActivityPacketRoll",
      "PriceRank",        "FragMaze",         "FragRobber",     "FragRacePacket",
      "DungeonsFrag",     "FragSeniorPacket", "Glory",          "isSoulFetters",
      "FragMasterPacket", "FragMagicCard"};
  std::string card = fmt::format(
      R"({{"CardId":"{}","CardName":"{} {}","Cost":"{}","Color":"{}","Race":"{}","Attack":"{}","Wait":"{}",)"
      R"("Skill":"{}_{}","LockSkill1":"{}","LockSkill2":"{}","NewSkill":"","ImageId":"{}","FullImageId":"{}",)"
      R"("Price":{},"BaseExp":{},"Description":"当此卡进入战场时，恢复我方英雄\n\"{}\" points of health.")",
      id, kNames[id % kNames.size()], id, id % 18, id % 5 + 1, id % 6 + 1, id * 3, id % 6, id % 700, id % 31,
      id % 500, id % 300, id, id, id * 10, id * 7, id % 90);
  for (std::size_t i = 0; i < kPlain.size(); ++i)
    card += fmt::format(",\"{}\":\"{}\"", kPlain[i], (id + i) % 40);
  if (id % 7 == 0) card += R"(,"MaxInDeck":1)";  // not every card has every member
  return card + fmt::format(R"(,"HpArray":{},"AttackArray":{},"ExpArray":{}}})", Levels(id, 40),
                            Levels(id * 2, 25), Levels(0, 1300));
}

const std::string& Table() {
  static const std::string text = [] {
    std::string table = R"({"status":1,"data":{"Cards":[)";
    for (int id = 1; id <= 3000; ++id) table += (id > 1 ? "," : "") + Card(id);
    return table + "]}}";
  }();
  return text;
}

// Both read into a document of its own, as the client needs it.
void Simdjson(benchmark::State& state) {
  for (auto _ : state) {
    simdjson::dom::parser parser;
    benchmark::DoNotOptimize(parser.parse(Table()).value_unsafe());
  }
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(Table().size()));
}
BENCHMARK(Simdjson)->Unit(benchmark::kMillisecond);

// The least that the parser can take: its memory is there from the round before, the result is overwritten.
void SimdjsonReused(benchmark::State& state) {
  simdjson::dom::parser parser;
  for (auto _ : state) benchmark::DoNotOptimize(parser.parse(Table()).value_unsafe());
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(Table().size()));
}
BENCHMARK(SimdjsonReused)->Unit(benchmark::kMillisecond);

void JsonParse(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Json::Parse(Table()));
  state.SetBytesProcessed(state.iterations() * static_cast<std::int64_t>(Table().size()));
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
