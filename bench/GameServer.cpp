// Signing and packing a request of 1 KB, beside the compression that it contains. The whole should cost at
// most 1.5 times as much.

#include <benchmark/benchmark.h>

#include "net/Envelope.h"
#include "platform/values/Encoding.h"
#include "platform/values/Json.h"

namespace {

const std::string kQuery =
    "do=SetCardGroup&v=4711&phpp=WP8&phpl=EN&pvc=1.2.0&pvb=2013-07-31+20%3A30%3A00"
    "&encrypt=ad556707fcefb441f0abeb38444b8ee9";

// The card numbers come from a multiplicative sequence that starts at 810017; the next is 810017 *
// 31 % 999983 = 110952. Whole entries are added until the string has at least 900 characters, and
// since each id stays below 999983 after the first step too, the product fits an int.
Form Deck() {
  std::string cards;
  for (int id = 810'017; cards.size() < 900; id = id * 31 % 999'983) cards += std::to_string(id) + "_";
  return {
      {"GroupId", 3}, {"Cards", cards}, {"Runes", "12_7_9_31"}, {"pvpNewVersion", 1}, {"OpenCardChip", 1}};
}

void SignAndPackRequest(benchmark::State& state) {
  Form form = Deck();
  int number = 4711;
  for (auto _ : state) {
    // The number goes up before each signature, the first being 4712, so no round repeats the
    // input of the one before.
    std::string signature =
        Envelope::Signature({"24 characters of any salt", "http://10.1.2.3:8080/", "1001"}, ++number);
    benchmark::DoNotOptimize(signature);
    Form packed = Envelope::Packed(kQuery, form, Envelope::RandomPadding(), "4071926358");
    benchmark::DoNotOptimize(Encoding::Form(packed.fields()));
  }
}
BENCHMARK(SignAndPackRequest);

void CompressionInIt(benchmark::State& state) {
  Form form = Deck();
  Json content = Json::Object({{"mzsg", kQuery}});
  for (auto& [name, value] : form.fields()) content.set(name, value);
  // The text is built once, outside the timed loop, so Compress alone is measured.
  std::string text = content.dump();
  for (auto _ : state) benchmark::DoNotOptimize(Encoding::Compress(text));
}
BENCHMARK(CompressionInIt);

}  // namespace
