#pragma once

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <unistd.h>

#include <ctime>
#include <filesystem>
#include <fstream>
#include <future>

#include "app/Program.h"
#include "core/GameClient.h"
#include "data/static/DatabaseController.h"
#include "platform/files/Files.h"
#include "platform/scene/Stage.h"
#include "platform/system/Ahead.h"
#include "sample/Server.h"

// The first touch of fresh memory can cost many times as much here as drawing a picture into it, which would
// hide what is measured. From now on the process keeps what it frees, and so many megabytes are touched
// ahead.
inline void WarmMemory(int megabytes) {
  constexpr int kMegabyte = 1 << 20, kPage = 4096;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, 32 * kMegabyte);
  mallopt(M_TRIM_THRESHOLD, megabytes * kMegabyte);
  // All are taken before the first is given back, or it would be the same one each time.
  std::vector<std::unique_ptr<char[]>> pieces(static_cast<std::size_t>(megabytes));
  for (auto& piece : pieces) piece = std::make_unique_for_overwrite<char[]>(kMegabyte);
  for (auto& piece : pieces)
    for (int at = 0; at < kMegabyte; at += kPage) static_cast<volatile char*>(piece.get())[at] = 0;
}

// What the program does while a player sees the logo and signs in, which benchmarks skip.
inline void WorkAhead() {
  WarmMemory(185);
  Program::WorkAhead();
  const auto done = std::make_shared<std::promise<void>>();
  Ahead::Do([done] { done->set_value(); });
  done->get_future().wait();
}

// The client with the sample game's tables, for benchmarks of its real windows.
class RunningClient {
 public:
  RunningClient(int width, int height) {
    Log::Listen([](Log::Level, std::string_view) {});
    Files::SetFolder(std::filesystem::temp_directory_path() / fmt::format("cardbattle-bench-{}", getpid()));
    WorkAhead();
    Program::Start({.width = width,
                    .height = height,
                    .offScreen = true,
                    .server = server_.address(),
                    .scene = "Main/Gallery"});
    GameClient::Instance().m_strHost = server_.address();
    bool updated = false;
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { updated = true; }});
    while (!updated) Stage::Step(0.001);
  }
  ~RunningClient() {
    Program::End();
    std::filesystem::remove_all(Files::Folder());
    Log::Listen(nullptr);
  }

  sample::Server& server() { return server_; }

 private:
  sample::Server server_;
};

inline double ProcessorMs() {
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

inline double Megabytes(std::string_view line) {  // of /proc/self/status
  std::ifstream status("/proc/self/status");
  double kilobytes = 0;
  for (std::string word; status >> word;)
    if (word == line) status >> kilobytes;
  return kilobytes / 1024;
}

inline void ReportFrames(benchmark::State& state, std::vector<double> frames) {
  std::ranges::sort(frames);
  state.counters["median_ms"] = frames[frames.size() / 2];
  state.counters["99_of_100_ms"] = frames[frames.size() * 99 / 100];
  state.counters["longest_ms"] = frames.back();
}
