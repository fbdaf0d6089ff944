// A player sees nothing of the one who has played on his device before him. A Walker plays him twice, each
// time in a new process: alone, and after another player has walked and logged out. Both walks must show the
// same texts and send the same requests.
//
//   WALK_STEPS=5000 WALK_SEED=7 ./test NextPlayer
//
// build/walk/ has both diaries.

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <future>
#include <regex>

#include "Tour.h"
#include "account/PassportServer.h"
#include "account/UserPassportData.h"
#include "account/login/UpdateMessagebox.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "features/hub/MainInterface.h"
#include "net/GameServer.h"
#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"
#include "sample/Now.h"
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"
#include "walk/Walker.h"
#include "walk/Wishes.h"

namespace {

// What players share because they share the device. All else that is stored must have its player in its key.
constexpr const char* kOfTheDevice[] = {"SelectMapID",  "PomptIDArr",     "StageIDArr",
                                        "Active",       "Explore",        "FirstAcitve",
                                        "EnvAnimation", "HarmoniousProp", "UpdateAnnouncementTimerSign"};

// Fields that no two runs have alike: the device's random id, and the receipts that the store numbers.
constexpr std::string_view kOfThisRun[] = {"udid", "Udid", "signedData"};

// Gives a player other answers than the sample game has for everybody: its phrases get a mark, its counts
// grow.
class OtherBelongings : public sample::Meddler {
  std::optional<sample::Fault> FaultFor(const sample::Request&) override { return {}; }
  void Change(const sample::Request&, Json answer) override { Mark(answer["data"]); }

  static bool IsPhrase(const std::string& text) {
    return text.find(' ') != text.npos && text.find_first_of("{[<_:|") == text.npos &&
           std::isalpha(text[0] & 0xff);
  }
  static bool IsCount(std::string_view key) {
    return std::ranges::any_of(std::array{"Cnt", "Point", "Points", "Score", "Coins", "Cash", "credit"},
                               [&](const char* end) { return key.ends_with(end); });
  }

  static void Mark(Json record) {
    if (record.isArray()) {
      for (const Json each : record) Mark(each);
      return;
    }
    std::vector<std::pair<std::string, Json>> changes;
    for (const auto& [key, value] : record.members()) {
      if (value.isArray() || value.isObject()) {
        Mark(value);
      } else if (IsCount(key) && value.integer() > 0) {
        const std::int64_t more = value.integer() + 1;
        changes.emplace_back(key, value.isText() ? Json(std::to_string(more)) : Json(more));
      } else if (value.isText() && IsPhrase(value.text())) {
        changes.emplace_back(key, value.text() + "*");
      }
    }
    for (const auto& [name, value] : changes) record.set(name, value);
  }
};

// One player's time at the device. When he is out of the game, stuck or bored, he signs in again.
class Visit : Walker {
 public:
  Visit(sample::Server& server, Json passport, unsigned seed, void (*step)(double), void (*wait)())
      : Walker(seed), server_(server), passport_(std::move(passport)), step_(step), wait_(wait) {}

  void Play(int steps, const std::string& diary) {
    diary_.open(diary);
    SignIn();
    for (int step = 0; step < steps && !Stage::quitting(); ++step) {
      diary_ << "step " << step << '\n';
      TakeStep();
      blind_ = targets_.empty() ? blind_ + 1 : 0;
      if (AsksToQuit()) Make(nullptr);
      if (!session_ || blind_ > 20 || idle_ > 40) {
        GameClient::Instance().Logout();
        SignIn();
      }
    }
    GameClient::Instance().Logout();
    Pass(1);
    diary_ << "has reached " << reached_.size() << " windows and boxes" << std::endl;
  }

 private:
  void SignIn() {
    Note("signs in");
    Pass(2);
    UpdateAnnouncementMgr::m_isFirstMainUIEnter = false;
    UserPassportData::writePassPort(passport_.dump());
    // It takes the same time whether or not the device has its content already.
    const double end = Time::Real() + 10;
    const auto succeeds = [&](const auto& task) {
      while (task.running() && Time::Real() < end) step_(kFrame);
      return !task.running() && task.result();
    };
    if (!succeeds(GameServer::Login()) || !succeeds(UpdateMessagebox::LoadPlayer()))
      throw std::runtime_error("the sign-in fails");
    while (Time::Real() < end) step_(kFrame);
    std::vector<std::string> requests = TakeRequests();
    std::ranges::sort(requests);
    for (const std::string& request : requests) Note(request);
    UISystem::CreateRootWindow(MainInterface::kPath, {0, 0, 0, 0});
    session_ = &Session::Current();
    idle_ = blind_ = 0;
    Pass(3);
    Look();
  }

  std::vector<std::string> TakeRequests() {
    std::vector<std::string> lines;
    for (const sample::Request& request : server_.TakeRequests()) {
      // Content, and the table of cards that have a second picture, are fetched once for all players.
      if (request.operation.ends_with(".patch9") || request.operation == "resources.php?do=Default") continue;
      lines.push_back("sends " + request.operation);
      for (const auto& [name, value] : request.fields) {
        if (std::ranges::count(kOfThisRun, name) == 0) lines.back() += fmt::format(" {}={}", name, value);
      }
    }
    return lines;
  }

  void Frame() override {
    sample::HoldNow(Clock::NowMs() / 1000);
    Random::Seed(++frames_);  // requests draw numbers, also those that only one of the walks sends
    step_(kFrame);
    wait_();
    const std::vector<std::string> requests = TakeRequests();
    for (const std::string& request : requests) Note(request);
    asked_ = !requests.empty();
    if (const UILayer* top = UISystem::TopLayer()) reached_.insert(top->object().name());

    if (frames_ % 4) return;
    std::set<std::string> texts;
    for (const Label* label : UISystem::uiCamera()->AllBelow<Label>(true)) texts.insert(*label->text);
    for (const std::string& text : texts) {
      if (!shown_.contains(text)) Note("reads " + text);
    }
    shown_ = std::move(texts);
  }

  bool HasAsked() override { return asked_; }

  void Note(const std::string& what) override {
    diary_ << "  " << Text::Replace(what, fmt::format(":{}", server_.port()), "") << '\n';
  }

  sample::Server& server_;
  const Json passport_;
  void (*step_)(double), (*wait_)();
  std::ofstream diary_;
  std::set<std::string> shown_, reached_;
  Ref<Session> session_;
  int blind_ = 0;
  unsigned frames_ = 0;
  bool asked_ = false;
};

sample::Settings Lenient(int dataVersion) {
  sample::Settings settings;
  settings.quiet = true;
  settings.grace = std::chrono::hours(1);  // it would go by real time
  settings.dataVersion = dataVersion;
  return settings;
}

std::string Diary(std::string_view whose) {
  return fmt::format("build/walk/NextPlayer-{}-{}.txt", WalkSeed(), whose);
}

std::vector<std::string> LinesOf(const std::string& path) {
  std::vector<std::string> lines;
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) lines.push_back(line);
  return lines;
}

class NextPlayer : public Tour {
 protected:
  // The second player's server has other tables than the first one's, whose texts are marked.
  NextPlayer() : Tour("Main/Gallery", Lenient(2)) {}

  static void TurnTo(const std::string& host) {
    GameClient& client = GameClient::Instance();
    static const std::regex origin("^http://[^/]*/");
    for (auto* address : {&client.m_strPassPortLoginURL, &client.m_strVersionCheckURL,
                          &client.m_strUpdateLogURL, &client.m_strAgreementURL})
      *address = std::regex_replace(**address, origin, host);
    PP::PassportServer::Url = client.m_strHost = host;
  }

  void PlayFirst() {
    OtherBelongings belongings;
    sample::Server other(Lenient(1));
    other.SetMeddler(&belongings);
    const std::string host = fmt::format("http://player1002.localhost:{}/", other.port());
    TurnTo(host);
    Json passport = Json::Parse(other.Passport());
    passport.set("GS_IP", host);
    for (const char* name : {"userName", "GS_USER_NAME"}) passport.set(name, "the first");
    Visit(other, passport, WalkSeed() + 1000, Step, WaitForAnswers).Play(steps_, Diary("first"));
    WaitForAnswers();
    for (const char* key : kOfTheDevice) Preferences::Delete(key);
    ProtectedStore::Delete("PassPortArray");  // the accounts that one can switch to
  }

  void Play(bool second) {
    Log::Listen([](Log::Level, std::string_view) {});  // faults are the random walk's to find
    Step(1 << 24);  // so late that sums of time are rounded alike, however long the first player stays
    if (second) PlayFirst();
    TurnTo(server.address());
    GameClient::Instance().Logout();
    StepFor(1);
    Clock::Set(1'800'000'000'000);
    sample::HoldNow(Clock::NowMs() / 1000);
    server.TakeRequests();
    Visit(server, Json::Parse(server.Passport()), WalkSeed(), Step, WaitForAnswers)
        .Play(steps_, Diary(second ? "second" : "alone"));
    server.TakeComplaints();
  }

  const int steps_ = std::stoi(Wish("WALK_STEPS", "200"));
  const NoBrowser noBrowser_;
};

// Where the two walks part; empty when they do not.
std::string Difference() {
  auto control = std::async(std::launch::async, RunThisTestAlone, "WALK_ROLE=alone");
  const int failed = RunThisTestAlone("WALK_ROLE=second");
  if (control.get() || failed) throw std::runtime_error("a walk has not come to its end");

  const auto alone = LinesOf(Diary("alone")), second = LinesOf(Diary("second"));
  fmt::print("the first player {}, the second {}\n", LinesOf(Diary("first")).back(), second.back());
  EXPECT_GT(std::ranges::count_if(alone, [](auto& line) { return line.starts_with("  reads"); }), 100)
      << "the walk gets nowhere";
  const auto [expected, found] = std::ranges::mismatch(alone, second);
  if (expected == alone.end() && found == second.end()) return {};
  const auto from = [](const std::vector<std::string>& lines, auto at) {
    return fmt::format("{}", fmt::join(at, at + std::min<std::ptrdiff_t>(4, lines.end() - at), "\n"));
  };
  return fmt::format("from line {} of {} on, a player who is alone\n{}\nbut after another one he\n{}",
                     found - second.begin() + 1, Diary("second"), from(alone, expected), from(second, found));
}

TEST_F(NextPlayer, SeesNothingOfTheFirst) {
  if (const std::string role = Wish("WALK_ROLE", ""); !role.empty()) return Play(role == "second");
  std::filesystem::create_directories("build/walk");
  // On a busy machine the chat's socket is now and then a frame late. A leak shows every time.
  std::string difference;
  for (int tries = 0; tries < 4; ++tries) {
    difference = Difference();
    if (difference.empty()) return;
    fmt::print("{}\n", difference);
  }
  ADD_FAILURE() << difference;
}

}  // namespace
