// Runs each benchmark in a process of its own, with an empty folder for the client's files: none meets the
// tables or settings of another, or the player's.

#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <regex>
#include <sstream>

#include "platform/files/Files.h"

namespace {

// The lines of all processes make one table.
class Lines : public benchmark::ConsoleReporter {
 public:
  Lines(bool first, std::size_t width) : ConsoleReporter(OO_None), first_(first), width_(width) {}
  bool failed() const { return failed_; }

  // The base class prints its header as long as printed_header_ is false, so just the first
  // process shows one. The width is set after the base call, which sets its own: the names of all
  // processes then line up.
  bool ReportContext(const Context& context) override {
    if (first_) ConsoleReporter::ReportContext(context);
    printed_header_ = !first_;
    name_field_width_ = width_;
    return true;
  }
  // The child turns this into its exit status, since its memory is out of the parent's reach.
  void ReportRuns(const std::vector<Run>& runs) override {
    failed_ |= std::ranges::any_of(runs, &Run::error_occurred);
    ConsoleReporter::ReportRuns(runs);
  }

 private:
  bool first_, failed_ = false;
  std::size_t width_;
};

// Initialize wants a program name first and writable strings, hence the copies. They are gone when
// this returns, yet the library keeps a pointer to the name: main sets it anew.
void SetFlag(std::string flag) {
  std::string program = "benchmarks";
  char* arguments[] = {program.data(), flag.data()};
  int count = 2;
  benchmark::Initialize(&count, arguments);
}

std::vector<std::string> Chosen() {
  std::stringstream list;
  benchmark::ConsoleReporter reporter;
  reporter.SetOutputStream(&list);
  SetFlag("--benchmark_list_tests=true");
  benchmark::RunSpecifiedBenchmarks(&reporter);
  // Without this the children, which inherit the flags, would list their benchmark instead of
  // running it.
  SetFlag("--benchmark_list_tests=false");
  std::vector<std::string> names;
  for (std::string name; std::getline(list, name);) names.push_back(name);
  return names;
}

bool RunAlone(const std::string& name, Lines lines) {
  std::string folder = std::filesystem::temp_directory_path() / "cardbattle-bench-XXXXXX";
  if (!mkdtemp(folder.data())) return false;
  const pid_t child = fork();
  if (child == 0) {
    Files::SetFolder(folder);
    // A filter is a regular expression: "a.b" becomes "a\.b", and the anchors keep "X/50" from
    // running "X/500" as well.
    const std::string literal = std::regex_replace(name, std::regex(R"([.^$|()[\]{}*+?\\])"), R"(\$&)");
    const bool ran = benchmark::RunSpecifiedBenchmarks(&lines, "^" + literal + "$") > 0;
    // _Exit skips the flushing of streams, so the lines must go out here.
    std::cout.flush();
    std::_Exit(ran && !lines.failed() ? 0 : 1);
  }
  // The 1 stands when fork fails. A child that dies of a signal leaves a status other than 0, too.
  int status = 1;
  if (child > 0) waitpid(child, &status, 0);
  std::filesystem::remove_all(folder);
  return status == 0;
}

}  // namespace

int main(int argc, char** argv) {
  // This is looked up first because Initialize takes the flags it knows out of argv.
  const bool lists =
      std::any_of(argv, argv + argc, [](std::string_view a) { return a.starts_with("--benchmark_list"); });
  const char* const program = argv[0];
  benchmark::Initialize(&argc, argv);
  if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
  if (lists) return benchmark::RunSpecifiedBenchmarks() == 0;
  setenv("SDL_AUDIODRIVER", "dummy", 0);

  const std::vector<std::string> names = Chosen();
  benchmark::BenchmarkReporter::Context::executable_name = program;
  std::size_t width = 0;
  for (const std::string& name : names) width = std::max(width, name.size());
  bool failed = names.empty();
  for (const std::string& name : names) {
    if (RunAlone(name, Lines(&name == &names.front(), width))) continue;
    std::cerr << name << " failed\n";
    failed = true;
  }
  return failed;
}
