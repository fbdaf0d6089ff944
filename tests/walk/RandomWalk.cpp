// A Walker plays the whole client from the logo on, against a healthy server in fair and in bad weather, and
// against a hostile one. The healthy one takes its time, and the player does not wait for it.
//
//   WALK_STEPS=20000 WALK_SEED=7 WALK_NEWCOMER=1 WALK_LANGUAGE=chs WALK_PICTURES=1 ./test RandomWalk
//
// build/walk/ has its steps, and the windows and boxes that it has reached and missed.

#include <gtest/gtest-spi.h>

#include <filesystem>
#include <fstream>
#include <regex>

#include "Tour.h"
#include "core/GameClient.h"
#include "data/player/UserCardInfo.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/hub/MainInterface.h"
#include "features/tutorial/dialogs/Guide_Skip.h"
#include "platform/files/Assets.h"
#include "platform/network/Http.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "sample/Weather.h"
#include "ui/framework/UISystem.h"
#include "walk/Books.h"
#include "walk/Mischief.h"
#include "walk/Walker.h"
#include "walk/Wishes.h"

namespace {

constexpr double kLongestWait =
    300;                        // seconds without anything to do: longer than any request, or a battle's turn
constexpr int kIdleSteps = 30;  // of nothing new in one window, before the way out is looked for
constexpr int kBoredSteps = 150;   // of nothing new anywhere, before the program is started anew
constexpr int kSameWeather = 40;   // steps, before it changes in the hub
constexpr int kGuidedSteps = 400;  // in which a newcomer skips no guide of a healthy server
constexpr double kPatience = 121;  // seconds that one request may take, and a frame or two
constexpr int kLongestLag = 30;    // frames until an answer of the healthy server is here; mostly a fifth

// The names of all layouts that are windows or boxes.
std::set<std::string> AllLayers() {
  const std::regex layer(R"((^|\n)<(window|box)\b)");
  std::set<std::string> names;
  for (const std::string& path : Assets::List("GUI", ".xml")) {
    if (std::regex_search(Assets::Read(path).value_or("").substr(0, 1000), layer))
      names.insert(std::filesystem::path(path).stem());
  }
  return names;
}

class RandomWalk : public Tour, Walker {
 protected:
  RandomWalk() : Tour("Main/Scene", Lenient()), Walker(WalkSeed()) {
    std::filesystem::create_directories("build/walk");
    harness_ = Log::Listen([this](Log::Level level, std::string_view text) { OnLogged(level, text); });
  }
  ~RandomWalk() override {
    weather_.reset();
    server.SetMeddler(nullptr);
    Http::SetLag(nullptr);
    Log::Listen(harness_);
  }

  void Walk(bool hostile, int steps);
  void WalkAlone(bool hostile);

 private:
  // The client has every reason to say strange things to a hostile server; the walk asks for complaints
  // itself.
  static sample::Settings Lenient() {
    sample::Settings settings;
    settings.quiet = true;
    settings.grace = std::chrono::hours(1);  // it would go by real time
    settings.newPlayer = !Wish("WALK_NEWCOMER", "").empty();
    return settings;
  }

  void Begin();
  void PlayServer();
  void Frame() override;
  bool HasAsked() override;
  void Rest();
  static bool InHub();
  void GoHome();
  void Recover();
  void CompareBooks();
  bool FindsWayOut();

  void OnLogged(Log::Level level, std::string_view text);
  void Found(const std::string& fault);
  void Note(const std::string& what) override;
  void Report();

  const NoBrowser noBrowser_;
  const std::string name_ = testing::UnitTest::GetInstance()->current_test_info()->name();
  const unsigned seed_ = WalkSeed();
  Mischief mischief_{seed_};
  bool hostile_ = false;
  std::optional<sample::Weather> weather_;  // nothing while it is fair
  bool troubled_ = false;                   // by it, since the books were last compared
  int weatherHolds_ = kSameWeather;         // up to this step
  std::string deeds_;                       // of the weather
  double loadingSince_ = 0;
  Log::Listener harness_;

  int step_ = 0;
  std::ofstream diary_;
  std::deque<std::string> trail_;
  std::set<std::string> reached_, faults_;
  std::vector<std::string> asked_;  // since the books were last compared
};

// Tables and the like outlast a test, and would change the walk: it gets a process of its own.
void RandomWalk::WalkAlone(bool hostile) {
  if (!std::getenv("GTEST_TOTAL_SHARDS") && testing::UnitTest::GetInstance()->test_to_run_count() == 1)
    return Walk(hostile, std::stoi(Wish("WALK_STEPS", "1500")));
  EXPECT_EQ(RunThisTestAlone(), 0);
}

void RandomWalk::Walk(bool hostile, int steps) {
  hostile_ = hostile;
  diary_.open(fmt::format("build/walk/{}-{}-steps.txt", name_, seed_));
  if (hostile_)
    server.SetMeddler(&mischief_);
  else
    Http::SetLag([this] { return 1 + Below(Below(3) ? kLongestLag / 5 : kLongestLag); });
  Random::Seed(seed_);
  Begin();
  for (; step_ < steps; ++step_) {
    PlayServer();
    TakeStep();
    if (!hostile_) CompareBooks();
    if (std::getenv("WALK_PICTURES") && !targets_.empty() && !places_.Knows(moves_.back()) && layer_)
      Shoot("walk-" + layer_->object().name());
    const bool stuck =
        !Stage::quitting() && (targets_.empty() || idle_ >= kIdleSteps) && !AsksToQuit() && !FindsWayOut();
    if (stuck) {
      Found("the player can do nothing in " + moves_.back());
      Shoot(fmt::format("stuck-{}-{}-{}", name_, seed_, step_));
    }
    if (stuck || Stage::quitting() || bored_ >= kBoredSteps) {
      Note("starts the program anew");
      Restart();
      Begin();
    }
  }
  PlayServer();
  Report();
}

void RandomWalk::Begin() {
  weather_.reset();
  troubled_ = false;
  GameClient::Instance().m_strHost.clear();
  GameClient::Instance().m_strLanguage = Wish("WALK_LANGUAGE", "en");
  idle_ = bored_ = 0;
  Pass(0.5);
  Look();
}

void RandomWalk::Frame() {
  Step(kFrame);
  if (const UILayer* top = UISystem::TopLayer()) reached_.insert(top->object().name());
  if (const Object* dialog = UISystem::Dialogue()) {
    reached_.insert(dialog->name());
    const auto* skip = dialog->GetBelow<Guide_Skip>();
    if (skip && !hostile_ && step_ < kGuidedSteps) skip->object().Hide();
  }
  if (!UISystem::inLoading()) loadingSince_ = Time::Real();
  if (!hostile_ && Time::Real() - loadingSince_ > kPatience) Found("the loading box does not go");
}

// Between two steps, while nothing is under way.
void RandomWalk::PlayServer() {
  WaitForAnswers();
  if (const std::string deeds = mischief_.TakeDeeds() + std::exchange(deeds_, {}); !deeds.empty())
    Note("meets" + deeds);
  const Clock::Date now = Clock::Utc(Clock::NowMs());
  server.SetServerTime(
      fmt::format("{}-{}-{}-{}-{}-{}", now.year, now.month, now.day, now.hour, now.minute, now.second));
  for (const std::string& complaint : server.TakeComplaints()) {
    if (!hostile_) Found("the server complains of " + complaint);
  }
  if (weather_) weather_->Blow();
  if (!hostile_) return;
  // Signing in takes dozens of answers, and would hardly ever succeed in bad times.
  constexpr double kRates[] = {0.02, 0.2, 0.8};
  mischief_.SetRate(kRates[Below(std::size(kRates))]);
  if (Below(2)) server.Release();
}

bool RandomWalk::HasAsked() {
  WaitForAnswers();
  const auto requests = server.TakeRequests();
  for (const sample::Request& request : requests) asked_.push_back(request.operation);
  return !requests.empty();
}

// What is under way comes to its end.
void RandomWalk::Rest() {
  std::size_t before;
  do {
    before = asked_.size();
    Pass((kLongestLag + 3) * kFrame);
  } while (asked_.size() != before);
}

bool RandomWalk::InHub() {
  const UILayer* hub = UISystem::FindWindow<MainInterface>();
  return hub && UISystem::TopLayer() == hub && UISystem::RootWindow() == hub && !UISystem::inLoading();
}

// By the back key, as far as that leads.
void RandomWalk::GoHome() {
  for (int tries = 0; tries < 12 && !InHub() && UISystem::FindWindow<MainInterface>(); ++tries) {
    Make(nullptr);
    Pass(0.6);
    if (AsksToQuit()) Make(nullptr);
  }
  if (InHub()) Look();
}

// The weather clears, and within a minute in the hub the client has learned what has happened.
void RandomWalk::Recover() {
  constexpr double kMinute = 60, kGlance = 0.5;
  weather_.reset();
  Note("rests in fair weather");
  std::vector<std::string> boxes;
  for (double left = kMinute; left > 0; left -= kGlance) {
    Pass(kGlance);
    if (UISystem::TopMessageBox()) Pass(10);  // new data comes and goes by itself
    if (!UISystem::TopMessageBox()) continue;
    boxes.push_back(OnScreen());
    Make(nullptr);
  }
  if (boxes.size() > 1) Found(fmt::format("boxes open by themselves:\n  {}", fmt::join(boxes, "\n  ")));
  if (!InHub()) Pass(5);
  if (!InHub()) Found("the client does not come to rest");
}

// When the player rests in the hub, the client holds what the server does.
void RandomWalk::CompareBooks() {
  const bool changes = step_ >= weatherHolds_;
  if (changes) GoHome();
  if (!InHub() || (!changes && (troubled_ || Below(8)))) return;
  troubled_ ? Recover() : Rest();
  if (!InHub()) return;
  const std::vector<std::string> differences = DifferencesOfBooks(server);
  if (!differences.empty()) {
    Found(fmt::format("the client holds other things than the server:\n  {}\nIt has asked for\n  {}",
                      fmt::join(differences, "\n  "), fmt::join(asked_, "\n  ")));
    for (auto* ask : {UserData::RequestUserInfo, UserData::RequestUserCards, UserData::RequestUserRunes,
                      UserData::RequestUserCardGroup})
      ask({});
    Rest();
  }
  asked_.clear();
  if (!changes) return;
  weatherHolds_ = step_ + kSameWeather;
  troubled_ = !troubled_;
  if (troubled_)
    weather_.emplace(server, seed_ + step_,
                     [this](const std::string& deed) { deeds_ += fmt::format(" [{}]", deed); });
}

// With a server that behaves again, some move or mere patience must lead to another window or box. The
// question whether to leave the program does not count.
bool RandomWalk::FindsWayOut() {
  idle_ = 0;
  WaitForAnswers();
  mischief_.SetRate(0);
  weather_.reset();
  server.Release();
  const bool blind = targets_.empty();
  const auto layers = [] {  // also what only looks like a box
    std::vector<std::pair<const Object*, std::string>> all;
    for (const Object* layer : UISystem::uiCamera()->children()) {
      if (layer->shown() && layer->GetBelow<Label>()) all.emplace_back(layer, layer->name());
    }
    return all;
  };
  const auto before = layers();
  std::set<std::string> tried;
  for (const double end = Time::Real() + kLongestWait; Time::Real() < end;) {
    Pass(0.6);
    Look();
    if (Stage::quitting() || layers() != before || (blind && !targets_.empty())) return true;
    const auto fresh =
        std::ranges::find_if(targets_, [&](auto& target) { return !tried.contains(target.name); });
    if (fresh != targets_.end()) {
      tried.insert(fresh->name);
      Make(&*fresh);
    } else if (!blind || Time::Real() > end - 5) {
      Make(nullptr);
      Pass(0.6);
      if (AsksToQuit()) Make(nullptr);
      tried.clear();
    }
  }
  return false;
}

// The client may well say what is wrong with a hostile server's answers. Exceptions and the misuse of windows
// are its own faults.
void RandomWalk::OnLogged(Log::Level level, std::string_view text) {
  static const std::regex stamp(R"(^\d\d:\d\d:\d\d: )"), misuse("^Try to |wrong layer|^nobody at ");
  if (level == Log::Level::Info) return;
  const std::string line = std::regex_replace(std::string(text), stamp, "");
  const bool caught = std::current_exception() && level == Log::Level::Error && line.size() == text.size();
  const bool wrong = !hostile_ && !troubled_ &&
                     level == Log::Level::Error;  // warnings also tell of a full deck and the like
  if (wrong || caught || std::regex_search(line, misuse)) Found("logged: " + line);
}

// The walk goes on, and tells each fault once.
void RandomWalk::Found(const std::string& fault) {
  diary_ << "FAULT " << fault << std::endl;
  if (!faults_.insert(fault).second) return;
  ADD_FAILURE() << fmt::format("{}\nin step {} of seed {}, after\n  {}\n{}", fault, step_, seed_,
                               fmt::join(trail_, "\n  "), OnScreen());
}

void RandomWalk::Note(const std::string& what) {
  trail_.push_back(fmt::format("{} {}", step_, what));
  diary_ << trail_.back() << std::endl;  // also before a crash
  if (trail_.size() > 8) trail_.pop_front();
}

void RandomWalk::Report() {
  std::vector<std::string> reached, missed;
  for (const std::string& layer : AllLayers()) (reached_.contains(layer) ? reached : missed).push_back(layer);
  const std::string sum =
      fmt::format("{} of {} windows and boxes, {} of {} moves seen, in {} steps", reached.size(),
                  reached.size() + missed.size(), places_.made(), places_.seen(), step_);
  std::ofstream(fmt::format("build/walk/{}-{}.txt", name_, seed_)) << fmt::format(
      "{}\n\nreached:\n  {}\n\nmissed:\n  {}\n", sum, fmt::join(reached, "\n  "), fmt::join(missed, "\n  "));
  fmt::print("{}\n", sum);
  EXPECT_GE(reached.size(), std::min(hostile_ ? 8 : 15, step_ / 100)) << "the walk gets nowhere";
}

TEST_F(RandomWalk, HealthyServer) {
  WalkAlone(false);
}

TEST_F(RandomWalk, HostileServer) {
  WalkAlone(true);
}

TEST_F(RandomWalk, FindsWhatTheClientHasMissed) {
  EnterHub();
  EXPECT_EQ(DifferencesOfBooks(server), std::vector<std::string>());
  UserData::Info()->Gain("Coins", 1);
  UserData::ChangeCard("50010", [](UserCardInfo& card) { card.SetAddAtk(7); });  // it is in two decks
  EXPECT_EQ(DifferencesOfBooks(server).size(), 4u);
}

TEST_F(RandomWalk, FindsAnExceptionAndADeadScreen) {
  Read("Touch to set sail");
  StepFor(3);
  Object& wall = Object::Create("wall", UISystem::uiCamera());
  wall.SetPosition({0, 0, UILayer::Layer_MessageBox_Top + 5});
  wall.Add<TouchArea>().size = Vec2{4096, 4096};
  GameClient::Instance().After(1, [] { throw std::logic_error("planted"); });
  testing::TestPartResultArray failures;
  {
    const testing::ScopedFakeTestPartResultReporter aside(&failures);
    Walk(true, 90);
  }
  ASSERT_GE(failures.size(), 2);
  EXPECT_PRED_FORMAT2(testing::IsSubstring, "planted", failures.GetTestPartResult(0).message());
  EXPECT_PRED_FORMAT2(testing::IsSubstring, "can do nothing", failures.GetTestPartResult(1).message());
}

}  // namespace
