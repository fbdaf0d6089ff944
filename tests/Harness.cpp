#include "Harness.h"

#include <unistd.h>

#include <chrono>
#include <filesystem>

#include "core/Session.h"
#include "platform/files/Files.h"
#include "platform/scene/Input.h"
#include "platform/system/Log.h"
#include "platform/system/MainThread.h"
#include "platform/system/Time.h"
#include "platform/widgets/Widgets.h"

Harness::Harness() {
  Time::Restart();
  Input::Restart();
  Clock::Set(1'700'000'000'000);
  Random::Seed(1);
  Files::SetFolder(std::filesystem::temp_directory_path() / ("cardbattle-test-" + std::to_string(getpid())));
  Log::Listen([this](Log::Level level, std::string_view text) {
    if (level == Log::Level::Info) return;
    auto found =
        std::ranges::find_if(expected_, [&](auto& wanted) { return text.find(wanted) != text.npos; });
    if (found == expected_.end())
      ADD_FAILURE() << "logged: " << text;
    else
      expected_.erase(found);
  });
}

Harness::~Harness() {
  Stage::Clear();
  Session::End();
  MainThread::RunPosted();  // nobody is there any more to whom it matters
  Label::SetStartHook(nullptr);
  Texture::SetStartHook(nullptr);
  std::filesystem::remove_all(Files::Folder());
  Log::Listen(nullptr);
  for (const std::string& text : expected_) ADD_FAILURE() << "never logged: " << text;
}

bool Harness::StepUntil(const std::function<bool()>& condition) {
  auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > deadline) return false;
    MainThread::WaitForPost(0.01);
    Stage::Step(1 / 60.0);
  }
  return true;
}

void Harness::StepFor(double seconds) {
  for (; seconds > 0; seconds -= 1 / 60.0) Stage::Step(1 / 60.0);
}
