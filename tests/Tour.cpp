/*
 * Runs the client off screen against a sample server and gives a test single calls for touches,
 * waits and pictures. A wait steps the game's frames until its condition holds; one that runs out
 * goes through GiveUp, which records the failure with a picture and throws, so the test body ends
 * there. What is looked for is sought in front, be it the chat's panel, a box or the top window.
 * Starting and ending keep a fixed order, because the client may still have requests on their way
 * to the server.
 */
#include "Tour.h"

#include <filesystem>
#include <fstream>

#include "account/UserPassportData.h"
#include "account/login/UpdateMessagebox.h"
#include "app/Program.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "features/chat/ChatUI.h"
#include "features/hub/MainInterface.h"
#include "net/GameServer.h"
#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Screen.h"
#include "platform/network/Http.h"
#include "platform/scene/Input.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"

namespace {

constexpr double kPatience = 30;  // of the game's seconds

// The chat's panel lies between the boxes and the windows.
Object* InFront() {
  if (ChatUI::Opened() && !UISystem::TopMessageBox()) return &ChatUI::Opened()->object();
  return UISystem::TopLayer() ? &UISystem::TopLayer()->object() : nullptr;
}

// With nothing in front the list is empty, so those who search it find no label and keep waiting.
std::vector<Label*> LabelsInFront() {
  return InFront() ? InFront()->AllBelow<Label>(true) : std::vector<Label*>();
}

}  // namespace

// The server has to stand before Start, which hands its address and the scene's name to the
// program.
Tour::Tour(std::string scene, sample::Settings settings)
    : server(std::move(settings)), scene_(std::move(scene)) {
  Start();
}

// The old run is answered, ended and emptied of requests before the next one begins, so nothing of
// it reaches the new one. Start switches drawing off again, so a test that wants every frame drawn
// has to ask anew.
void Tour::Restart() {
  WaitForAnswers();
  Program::End();
  Session::End();
  Http::DropAll();
  Input::Restart();
  server.Release();
  Start();
}

void Tour::Start() {
  UpdateAnnouncementMgr::m_isFirstMainUIEnter = true;  // as in a new run of the program
  Program::Options options{.offScreen = true, .server = server.address(), .scene = scene_};
  // The width alone changes: 960 at 4:3 and 1600 at 20:9 both go with a height of 720.
  if (const char* width = std::getenv("TOUR_WIDTH")) options.width = std::atoi(width);
  Program::Start(options);
  // Frames pass undrawn from here until DrawEveryFrame puts Screen::Draw back.
  Stage::SetPart(Stage::Part::Drawing, nullptr);
  GameClient::Instance().m_strHost = server.address();  // the sign-in would choose it
}

// Start has filled in the host by now; it is emptied so that the sign-in has to choose it.
StartTour::StartTour() : Tour("Main/Scene") {
  GameClient::Instance().m_strHost.clear();
}

// The program ends first, so complaints about its last requests count too. They are added as plain
// failures, since a destructor must not throw as GiveUp does.
Tour::~Tour() {
  Program::End();
  for (const std::string& complaint : server.Complaints()) ADD_FAILURE() << complaint;
}

void Tour::EnterHub(Line line) {
  // Waits for the task to end before its result is read; one that takes too long throws out of
  // EnterHub.
  const auto succeeds = [&](const auto& task) {
    StepUntil([&] { return !task.running(); }, kPatience, line);
    return static_cast<bool>(task.result());
  };
  UpdateAnnouncementMgr::m_isFirstMainUIEnter = false;
  UserPassportData::writePassPort(server.Passport());
  StepUntil([] { return UISystem::TopWindow() != nullptr; }, kPatience, line);
  // The player is loaded only after the login has succeeded, as the second task is not even begun
  // when the first fails.
  if (!succeeds(GameServer::Login()) || !succeeds(UpdateMessagebox::LoadPlayer()))
    GiveUp("the sign-in fails", line);
  UISystem::CreateRootWindow(MainInterface::kPath, {0, 0, 0, 0});
  Settle(line);
  // Ten keys at most, five seconds of the game: a layer that will not close ends in the failure of
  // ExpectTop instead of an endless loop.
  for (int boxes = 0; UISystem::TopLayer() != UISystem::RootWindow() && boxes < 10; ++boxes) Back();
  ExpectTop(MainInterface::kPath, line);
}

void Tour::GiveUp(std::string_view why, Line line) {
  const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
  std::string picture = fmt::format("failed-{}.{}", test.test_suite_name(), test.name());
  // Names of parameterized tests hold slashes, which would send the picture to a folder that is
  // not there.
  std::ranges::replace(picture, '/', '-');
  Shoot(picture);
  const int number = static_cast<int>(line.line());
  const std::string text = fmt::format("{}\n{}\nsee build/tour/{}.png", why, OnScreen(), picture);
  // The macro returns from a function without a result, which GiveUp may not do, so it gets a
  // lambda of its own.
  [&] { GTEST_FAIL_AT(line.file_name(), number) << text; }();
  // GoogleTest takes this exception as a failure that is already reported. Without the throw, the
  // test would go on after the failed wait.
  throw testing::AssertionException(
      {testing::TestPartResult::kFatalFailure, line.file_name(), number, text.c_str()});
}

// Gives true or throws, so a caller need not look at the result.
bool Tour::StepUntil(const std::function<bool()>& condition, double seconds, Line line) {
  if (!Harness::StepUntil(condition, seconds)) GiveUp("what is waited for does not happen", line);
  return true;
}

// The labels are gathered anew for each check, because a window may replace them while the wait
// goes on.
void Tour::Read(std::string_view text, Line line) {
  const auto says = [&](Label* label) { return label->text->find(text) != std::string::npos; };
  if (!Harness::StepUntil([&] { return std::ranges::any_of(LabelsInFront(), says); }, kPatience))
    GiveUp(fmt::format("nobody reads \"{}\"", text), line);
}

void Tour::ExpectTop(std::string_view name, Line line) {
  const auto onTop = [wanted = UISystem::NameOf(name)] {
    return UISystem::TopLayer() && UISystem::TopLayer()->object().name() == wanted;
  };
  if (!Harness::StepUntil(onTop, kPatience)) GiveUp(fmt::format("{} is not on top", name), line);
}

void Tour::Settle(Line line) {
  if (!Harness::StepUntil([] { return !UISystem::inLoading(); }, kPatience))
    GiveUp("the loading never ends", line);
  StepFor(0.6);
}

// A shown object of that name comes first, then a label with exactly this text, then the first
// label that contains it. With the labels "Buy all" and "Buy", asking for "Buy" gives the second.
// In a path each step may lie at any depth below the one before.
Object* Tour::Seen(std::string_view name) {
  Object* named = InFront();
  for (const std::string& step : Text::Split(name, "/")) named = named ? named->Descendant(step) : nullptr;
  if (named && named->shownInTree()) return named;
  Object* part = nullptr;
  for (Label* label : LabelsInFront()) {
    if (*label->text == name) return &label->object();
    if (!part && label->text->find(name) != std::string::npos) part = &label->object();
  }
  return part;
}

std::string Tour::OnScreen() {
  std::string windows, boxes, texts;
  // Each window goes in front of those visited before, so the list reads in the reverse order of
  // the visit.
  UISystem::EachWindow([&](int, UIWindow& window) { windows.insert(0, " " + window.object().name()); });
  UISystem::EachMessageBox([&](UIMessageBox& box) { boxes += " " + box.object().name(); });
  for (Label* label : LabelsInFront()) {
    if (!label->text->empty()) texts += fmt::format(" \"{}\"", *label->text);
  }
  return fmt::format("windows:{}\nboxes:{}{}\ntexts:{}", windows, boxes,
                     UISystem::inLoading() ? " (loading)" : "", texts);
}

void Tour::Tap(std::string_view name, Line line) {
  const auto find = [&] {
    if (!Harness::StepUntil([&] { return Seen(name) != nullptr; }, kPatience))
      GiveUp(fmt::format("nobody sees \"{}\"", name), line);
    return Seen(name);
  };
  // The object may be destroyed during the half second; the reference is then empty and the name
  // is looked up again.
  Ref<Object> target = find();
  StepFor(0.5);  // it may still be coming in
  Input::Tap(target ? *target : *find());
  StepFor(0.5);
}

void Tour::TapTwice(std::string_view name, Line line) {
  StepUntil([&] { return Seen(name) != nullptr; }, kPatience, line);
  StepFor(0.5);
  // The place is taken once, so the second touch lands there even if the first has moved or closed
  // what was touched.
  const Vec2 point = Seen(name)->ToWorld({}).xy();
  for (int taps = 0; taps < 2; ++taps) {
    Input::Press(point);
    Input::Release();
    StepFor(0.15);
  }
  StepFor(0.5);
}

void Tour::TapEvent(std::string_view name, Line line) {
  constexpr float kLowest = -190;
  Tap("events", line);
  // Each drag carries the finger 200 units up. If the list follows it, an event at -500 comes to
  // -300 and then to -100, above the limit, after two drags.
  for (int drags = 0; drags < 4 && Seen(name) && Seen(name)->ToWorld({}).y < kLowest; ++drags) {
    Drag({0, -150}, {0, 200}, 1);
    StepFor(1);
  }
  Tap(name, line);
}

void Tour::Type(std::string_view input, std::string_view text, Line line) {
  Tap(input, line);
  Input::Type(text);
  StepFor(0.5);
}

void Tour::Back() {
  Input::Key("Escape");
  StepFor(0.5);
}

int Tour::Asked(std::string_view operation) const {
  WaitForAnswers();
  return static_cast<int>(server.Requests(operation).size());
}

sample::Fields Tour::Sent(std::string_view operation, Line line) const {
  WaitForAnswers();
  const std::vector<sample::Request> requests = server.Requests(operation);
  if (requests.empty()) GiveUp(fmt::format("{} was never sent", operation), line);
  return requests.back().fields;
}

void Tour::FailNext(std::string operation) {
  server.Next(sample::Fault::Refusal, std::move(operation));
}

void Tour::DrawEveryFrame() {
  Stage::SetPart(Stage::Part::Drawing, Screen::Draw);
}

void Tour::Drag(Vec2 from, Vec2 way, double seconds) {
  // A second gives 60 moves, the last of them exactly at the end of the way. A time below one
  // frame, such as 0.01, would round down to none, so one move is the least.
  const int frames = std::max(1, static_cast<int>(seconds * 60));
  Input::Press(from);
  for (int i = 1; i <= frames; ++i) {
    Input::Move(from + way * (static_cast<float>(i) / static_cast<float>(frames)));
    StepFor(1 / 60.0);
  }
  Input::Release();
  StepFor(1 / 60.0);
}

static void Save(std::string_view name, const Picture& picture) {
  std::filesystem::create_directories("build/tour");
  std::ofstream(fmt::format("build/tour/{}.png", name), std::ios::binary) << picture.EncodePng();
}

void Tour::Shoot(std::string_view name) {
  Save(name, *Screen::Capture());
}

void Tour::Film(std::string_view name, double seconds, int shots) {
  constexpr int kColumns = 4, kWidth = 480, kHeight = 270;
  // The rows are rounded up: 12 shots fill three rows, a page of 1920 by 810, and a 13th begins a
  // fourth.
  Bitmap page(kColumns * kWidth, (shots + kColumns - 1) / kColumns * kHeight);
  for (int i = 0; i < shots; ++i) {
    const auto screen = Screen::Capture();
    const Bitmap shot = Scaled(Bitmap(*screen), {0, 0, screen->size().x, screen->size().y}, kWidth, kHeight);
    // Shot 5 goes to the second column of the second row, at 480, 270.
    const int left = i % kColumns * kWidth, top = i / kColumns * kHeight;
    for (int y = 0; y < kHeight; ++y) std::copy_n(shot.row(y), kWidth, page.row(top + y) + left);
    // The first shot is taken at once, so the last one shows the screen one step before the end of
    // the time.
    StepFor(seconds / shots);
  }
  Save(name, *page.ToPicture());
}
