/*
 * Times how UserCards and UserRunes take in and sort a large collection. Owned is the common
 * start: its first call writes the card and rune tables to DataBaseStorage, and it returns cards
 * filled from the JSON text that Answer makes. The benchmarks then fill such an object anew, ask
 * for its orders after a change or without one, or sort runes. The tables are shared by the whole
 * process, so they are loaded once, whichever benchmark runs first.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "data/player/UserCards.h"
#include "data/player/UserRunes.h"
#include "data/static/CardDataBase.h"
#include "data/static/DataBaseStorage.h"
#include "data/static/RuneDataBase.h"
#include "platform/system/Log.h"

// The cards of a player who has played for years: 2,000 out of a table of 1,500. Every order has to be there
// within the frame in which the player asks for it, 16 ms.
namespace {

constexpr int kOwned = 2'000;
constexpr int kTable = 1'500;

// Unquoted numbers without brackets, which the caller's format adds: Levels(1, 40) gives 1,41 and
// so on up to 601.
std::string Levels(int from, int step) {
  std::string list;
  for (int level = 0; level <= 15; ++level)
    list += fmt::format("{}{}", level ? "," : "", from + level * step);
  return list;
}

void LoadTables() {
  Log::Listen([](Log::Level, std::string_view) {});
  std::string table;
  for (int id = 1; id <= kTable; ++id) {
    table += fmt::format(
        R"({}{{"CardId":"{}","Race":"{}","Color":"{}","Cost":"{}","EvoCost":"{}","HpArray":[{}],"AttackArray":[{}]}})",
        id > 1 ? "," : "", id, id % 6 + 1, id % 5 + 1, id % 18, id % 18 + 2, Levels(id, 40),
        Levels(id % 90, 25));
  }
  DataBaseStorage::SetString("AllCards", "[" + table + "]");
  std::string runes;
  for (int id = 1; id <= 90; ++id) {
    runes += fmt::format(R"({}{{"RuneId":"{}","Color":"{}","Property":"{}"}})", id > 1 ? "," : "", id,
                         id % 5 + 1, id % 4 + 1);
  }
  DataBaseStorage::SetString("AllRunes", "[" + runes + "]");
  // Looking up the first entry of both tables proves that the stored text can be read. Otherwise
  // the benchmarks would time cards without data.
  if (!CardDataBase::Instance().GetCardForID("1") || !RuneDataBase::Instance().GetRuneForID("1")) {
    throw std::runtime_error("there are no tables");
  }
}

// Stepping by 7 through 1,500 cards meets all of them once before it repeats, because 7 and 1,500
// share no factor. Entry 0 is card 1, entry 1 is card 8, and entry 1500 is card 1 again, so the
// last 500 entries are second copies.
std::string Answer() {
  std::string cards;
  for (int i = 0; i < kOwned; ++i) {
    cards += fmt::format(
        R"({}{{"UserCardId":"{}","CardId":"{}","Level":"{}","Exp":"0","Evolution":"{}","SkillNew":"","AddAtk":"{}",)"
        R"("AddHp":"0","Lock":"0","GodGraceCamp":"{}","ContractCondition":"{}"}})",
        i ? "," : "", 810'000 + i, i * 7 % kTable + 1, i % 16, i % 2, i % 40, i % 5, i % 3);
  }
  return R"({"Cards":[)" + cards + "]}";
}

UserCards Owned() {
  // The comma expression makes the loading part of initialising a static, which happens once
  // however often Owned is called.
  static const bool loaded = (LoadTables(), true);
  benchmark::DoNotOptimize(loaded);
  UserCards cards;
  cards.SetData(Json::Parse(Answer()));
  return cards;
}

void Fill(benchmark::State& state) {
  // Called for the tables alone; its cards are dropped. The answer is parsed before the loop too,
  // so parsing is not timed.
  Owned();
  const Json answer = Json::Parse(Answer());
  for (auto _ : state) {
    UserCards cards;
    cards.SetData(answer);
    benchmark::DoNotOptimize(cards);
  }
}
BENCHMARK(Fill)->Unit(benchmark::kMillisecond);

void SortCards(benchmark::State& state) {
  UserCards cards = Owned();
  cards.SetCardsSortType(static_cast<CardSortType>(state.range(0)));
  for (auto _ : state) {
    // This is entry 7 of Answer(), a copy of card 50. The update is timed along with the sorting.
    cards.UpdateCard("810007", 3, 0);  // or the last order would still do
    benchmark::DoNotOptimize(cards.GetUserCardIDs());
  }
}
// One run for each CardSortType value from 1 to 5.
BENCHMARK(SortCards)->DenseRange(1, 5)->Unit(benchmark::kMillisecond);

void SortContracts(benchmark::State& state) {
  UserCards cards = Owned();
  cards.SetCardsSortType(CardSortType::OrderByAttack);
  for (auto _ : state) {
    cards.UpdateCard("810007", 3, 0);
    cards.SetConstractSortType(ConstractSortType::OrderByCondition, CardSortType::OrderByAttack, true, true);
    benchmark::DoNotOptimize(cards.GetUserCardIDs());
  }
}
BENCHMARK(SortContracts)->Unit(benchmark::kMillisecond);

// The counterpart of SortCards: no card changes between passes, so this shows what asking for an
// unchanged order costs.
void SortedBefore(benchmark::State& state) {
  UserCards cards = Owned();
  for (auto _ : state) {
    cards.SetCardsSortType(CardSortType::OrderByHp);
    benchmark::DoNotOptimize(cards.GetUserCardIDs());
  }
}
BENCHMARK(SortedBefore)->Unit(benchmark::kMillisecond);

// There are fewer runes, so they are simply compared one by one.
void SortRunes(benchmark::State& state) {
  // Needed for the rune table, which is loaded together with the cards.
  Owned();
  UserRunes runes;
  for (int i = 0; i < 500; ++i)
    runes.addRuneInfo(UserRuneInfo(std::to_string(i), std::to_string(i % 90 + 1), i % 5));
  for (auto _ : state) runes.SetRunesSortType(RuneSortType::OrderByLevel);
}
BENCHMARK(SortRunes)->Unit(benchmark::kMillisecond);

}  // namespace
