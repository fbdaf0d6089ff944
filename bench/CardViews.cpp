// Lists show other cards in the same views while they scroll.

#include <benchmark/benchmark.h>

#include "data/static/CardData.h"
#include "platform/scene/Stage.h"
#include "ui/kit/cards/CardObject.h"

namespace {

void ShowAnotherCard(benchmark::State& state) {
  // Filled completely before a view gets a pointer into it, because a growing vector would move
  // its cards.
  std::vector<CardData> cards;
  for (int id = 1; id <= 20; ++id) {
    cards.emplace_back(Json::Parse(fmt::format(
        R"({{"CardId": "{}", "CardName": "Card {}", "Race": "{}", "Color": 3, "HpArray": [{}], "AttackArray": [9]}})",
        id, id, id % 6 + 1, id * 100)));
  }
  CardObject* view = CardObject::Create(CardObject::Type::Middle, nullptr);
  std::vector<Ref<CardObject>> keepPictures;  // as the rest of the list does
  for (const CardData& card : cards) {
    keepPictures.emplace_back(CardObject::Create(CardObject::Type::Middle, nullptr))->Init(&card);
  }
  std::size_t next = 0;
  // A pass gives the one view its next card, and after the twentieth the first comes round again.
  for (auto _ : state) view->Init(&cards[next++ % cards.size()]);
  // `next` has already moved on, so the card on show is the one before it.
  if (*view->label_name->text != cards[(next - 1) % cards.size()].CardName())
    state.SkipWithError("it shows another one");
  Stage::Clear();
}
BENCHMARK(ShowAnotherCard)->Unit(benchmark::kMicrosecond);

}  // namespace
