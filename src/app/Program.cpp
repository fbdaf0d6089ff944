#include "app/Program.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <thread>

#include "core/GameClient.h"
#include "core/Seams.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Screen.h"
#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"
#include "platform/look/StandIn.h"
#include "platform/network/Connections.h"
#include "platform/scene/Input.h"
#include "platform/scene/Layout.h"
#include "platform/scene/Stage.h"
#include "platform/sound/SoundStandIns.h"
#include "platform/system/Ahead.h"
#include "platform/system/Device.h"
#include "ui/framework/UIRoot.h"
#include "ui/framework/UISystem.h"

namespace {

void BuildScene(const std::string& name) {
  auto scene = Layout::Load(name);
  if (!scene) throw std::runtime_error("The client's files are incomplete: there is no " + name + ".xml.");
  scene->Create(nullptr);
}

// Seconds since the computer was started, also those that it has slept; the steady clock stands still then.
double Uptime() {
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

// "http://old.host/a?b" becomes "http://new.host:1/a?b".
void Move(Setting<std::string>& address, std::string server) {
  if (server.ends_with('/')) server.pop_back();
  std::size_t host = address->find("//");
  std::size_t path = host == std::string::npos ? host : address->find('/', host + 2);
  if (path != std::string::npos) address = server + address->substr(path);
}

}  // namespace

bool seams::LoadScene(std::int64_t index) {
  if (index != 0) return false;
  if (Object* camera = UISystem::uiCamera()) camera->GetAbove<UIRoot>()->object().DestroyNow();
  BuildScene(Program::Options().scene);
  UISystem::Init();
  UISystem::topWindowLoadNavigation();
  return true;
}

void Program::WorkAhead() {
  // In the order in which a player meets them.
  Pictures::DrawAhead("Imgs/Scenery");
  Ahead::Do([] { SoundStandIn("Sound/bgm_main"); });
  Pictures::DrawAhead("Imgs/Hub");
  Ahead::Do(StandIn::CutShapes);
  Pictures::DrawAhead("Imgs/Maps");
  Pictures::DrawAhead("");
}

void Program::Start(const Options& options) {
  // A guest is known by nothing else. If it cannot be read now, it is better not to start.
  Preferences::Load();
  ProtectedStore::Load();
  Screen::Open(options.width, options.height, options.offScreen, "Card Battle");
  GameClient& client = GameClient::Instance();
#ifdef WITHOUT_TESTERS_TOOLS
  client.debug = false;
#endif
  if (!options.server.empty()) {
    for (auto* address : {&client.m_strPassPortLoginURL, &client.m_strVersionCheckURL,
                          &client.m_strUpdateLogURL, &client.m_strAgreementURL}) {
      Move(*address, options.server);
    }
  }
  BuildScene(options.scene);
  if (client.debug) Layout::Load("Main/DebugRoot")->Create(nullptr);
}

// While nobody touches and at most the scenery moves, fewer frames will do.
void Program::Run() {
  using Clock = std::chrono::steady_clock;
  constexpr int kDozingRate = 24, kMotion = 3;  // frames in a row that change the picture
  constexpr auto kUntilDozing = std::chrono::seconds(2);
  constexpr double kShortestSleep = 1;  // seconds; less is only what two clocks differ by
  auto last = Clock::now(), stirred = last;
  double lastUptime = Uptime();
  int changing = 0;
  while (!Stage::quitting()) {
    const auto now = Clock::now();
    const double awake = std::chrono::duration<double>(now - last).count();
    const double uptime = Uptime(), slept = uptime - lastUptime - awake;
    if (slept > kShortestSleep) Http::OnlyNewConnections();
    const std::uint64_t before = Stage::changes();
    Screen::PollEvents([&](const SDL_Event& event) {
      stirred = now;
      Input::Take(event);
    });
    Stage::Step(awake, slept);
    last = now;
    lastUptime = uptime;
    changing = Stage::changes() == before ? 0 : std::min(changing + 1, kMotion);
    const bool dozes = now - stirred > kUntilDozing && changing < kMotion;
    const int rate = std::max(1, dozes ? std::min(kDozingRate, Device::FrameRate()) : Device::FrameRate());
    std::this_thread::sleep_until(now + std::chrono::microseconds(1'000'000 / rate));
  }
}

void Program::End() {
  Stage::Clear();
  Preferences::Save();
  ProtectedStore::Save();
  Screen::Close();
}
