// What others could send to keep the client busy: how long each piece does, in milliseconds, and how many
// megabytes it takes meanwhile. Either may reach 50.

#include "Hostile.h"

#include <functional>

#include "RunningClient.h"
#include "platform/drawing/RichText.h"
#include "platform/drawing/SentPicture.h"

namespace {

void Measure(benchmark::State& state, const std::function<void()>& read) {
  RichText("Fonts are loaded before.", 400, {});
  std::ofstream("/proc/self/clear_refs") << 5;  // the peak begins anew
  const double before = Megabytes("VmRSS:");
  read();
  state.counters["MB"] = Megabytes("VmHWM:") - before;
  for (auto _ : state) read();  // by now the memory has been touched, as in a running client
}

void ReadMarkup(const std::string& markup) {
  benchmark::DoNotOptimize(RichText(markup, 400, {}).pieces.size());
}

void ReadPicture(const std::string& bytes) {
  try {
    SentPicture::Decode(bytes, "hostile");
  } catch (const std::runtime_error&) {  // refused
  }
}

[[maybe_unused]] const bool kRegistered = [] {
  const auto add = [](const char* kind, const std::vector<hostile::Case>& cases,
                      void (*read)(const std::string&)) {
    for (const auto& [name, bytes] : cases)
      benchmark::RegisterBenchmark(fmt::format("Hostile{}/{}", kind, name).c_str(),
                                   [=](benchmark::State& state) { Measure(state, [&] { read(bytes); }); })
          ->Iterations(1)
          ->Unit(benchmark::kMillisecond);
  };
  add("Markup", hostile::Markup(), ReadMarkup);
  add("Picture", hostile::Pictures(), ReadPicture);
  return true;
}();

}  // namespace
