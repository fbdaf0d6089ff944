/*
 * Plays a random walk through the interface. Look gathers targets_ and moves_, TakeStep picks one
 * index for both, Make turns it into input, Pass lets frames run, and another Look shows where it
 * led before places_ is told. Look must therefore run before the first step. The draws made here
 * come from chance_, so adding, dropping or reordering one changes the rest of the walk for a
 * given seed.
 */
#include "walk/Walker.h"

#include <fmt/format.h>

#include <algorithm>

#include "features/gm/GMTool.h"
#include "features/hub/MainInterface.h"
#include "features/tutorial/Offers.h"
#include "platform/network/Http.h"
#include "platform/scene/Input.h"
#include "platform/scene/Stage.h"
#include "platform/values/Text.h"
#include "platform/widgets/Widgets.h"
#include "sample/Server.h"

bool Walker::AsksToQuit() {
  const UIMessageBox* box = UISystem::TopMessageBox();
  return box && box->zOrder == UILayer::Layer_MessageBox_Top;
}

void Walker::TakeStep() {
  // Nine times in ten places_ advises, otherwise chance alone decides. The last index has no
  // target and means the back key.
  const std::size_t index =
      Below(10) ? places_.Advise(moves_) : static_cast<std::size_t>(Below(moves_.size()));
  // Move and target are copied because Look replaces both lists before the step is over.
  const std::string move = moves_[index];
  const std::optional<Target> target =
      index < targets_.size() ? std::optional(targets_[index]) : std::nullopt;
  asked_ = false;
  const bool hasty = !Below(6), oddly = !Below(30);  // a button is dragged, a list tapped
  if (target && target->kind == Target::Kind::Pressed && Below(2)) FillIn();
  Make(target ? &*target : nullptr, oddly);
  if (hasty) Hurry(target ? &*target : nullptr);
  Pass(2 * kFrame);
  const bool drums = asked_ && !Below(3);
  if (drums) Drum();
  // Usually 12 frames, but one time in fifty 400, so that slow things get their turn too.
  Pass(Below(50) ? 0.6 : 20);
  // A new move that has asked the server is repeated half the time, others one time in twelve.
  const bool fresh = !places_.Knows(move) && asked_;
  const bool persists = !hasty && !drums && target && target->kind == Target::Kind::Pressed &&
                        !Below(fresh ? 2 : 12) && Persist(*target);
  Look();
  // What opens takes its time. An answer that is held back leaves only the back key, for a while.
  for (int wait = 0; wait < 10 && targets_.empty() && !AsksToQuit() && sample::Server::Late().answers == 0;
       ++wait) {
    Pass(0.5);
    Look();
  }
  idle_ += places_.Knows(move);
  bored_ = places_.Knows(move) ? bored_ + 1 : 0;
  // While the question whether to quit is up, the exchange is not reached. So stay_ keeps the
  // layer beneath, and coming back to it does not reset idle_.
  if (!AsksToQuit() && std::exchange(stay_, layer_).get() != layer_.get()) idle_ = 0;
  // After these, more than the plain move has shaped the screen, so the result must not be
  // recorded as its outcome.
  if (hasty || oddly || drums || persists) return;
  // By now moves_ holds what the new screen offers, not the list the move was chosen from.
  Stage::quitting() ? places_.Shun(move) : places_.Made(move, moves_);
}

void Walker::Make(const Target* target, bool oddly) {
  static constexpr const char* kWords[] = {"Ada Wick",
                                           "adawick",
                                           "adawick",
                                           "123456",
                                           "123456",
                                           "13800138000",
                                           "ada@wick.test",
                                           "1",
                                           "-7",
                                           "",
                                           "99999999999999999999",
                                           " ",
                                           "灯笼 🏮",
                                           "<b>[ff0000]{0}$1%s</a>\"\\../",
                                           "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};
  if (!target) {
    Note("goes back");
    last_ = "leaving " + (UISystem::TopLayer() ? UISystem::TopLayer()->object().name() : "");
    if (TextInput::Focused()) Input::Key("Escape");  // that one only ends the writing
    return Input::Key("Escape");
  }
  if (target->open) {
    Note("opens " + (last_ = target->name));
    // Hurry can come here after the screen has changed, so the place is checked again. The note
    // and last_ are set even if nothing opens.
    if (UISystem::TopLayer() == UISystem::RootWindow() && !UISystem::inLoading()) target->open();
    return;
  }
  // Oddly swaps the two: a list is tapped, anything else dragged. A text field is typed into
  // either way.
  const bool drags = (target->kind == Target::Kind::Dragged) != oddly;
  Note(fmt::format("{} {}", drags ? "drags" : "taps", target->name));
  last_ = target->name;
  Input::Press(target->point);
  if (drags) {
    // The usual way is scaled by 0.4 to 1, so {-500, 300} shrinks to {-200, 120} at the least.
    const Vec2 way = oddly ? Vec2{Around(400), Around(300)} : target->way * (0.7f + Around(0.3f));
    // The finger moves in four parts with a frame before each, so the scene sees a drag and not a
    // single jump.
    for (const float part : {0.1f, 0.4f, 0.7f, 1.f}) {
      Pass(kFrame);
      Input::Move(target->point + way * part);
    }
  }
  Pass(Below(20) ? kFrame : 1);
  Input::Release();
  if (target->kind != Target::Kind::Written) return;
  const char* word = kWords[Below(std::size(kWords))];
  Write(word);
  if (!Below(4)) Input::Key("Return");
}

void Walker::Write(const char* word) {
  Note(fmt::format("types \"{}\"", word));
  // The keys go to whatever has the focus, so callers press the field first.
  for (int i = 0; i < 40; ++i) Input::Key("Backspace");
  Input::Type(word);
}

// Chance alone would hardly get past a form.
void Walker::FillIn() {
  for (const Target& input : targets_) {
    if (input.kind != Target::Kind::Written) continue;
    // Only the last part of the path counts, so a window's name cannot decide. Without a slash,
    // npos + 1 is 0 and the whole name is used.
    const std::string name = Text::Lower(input.name.substr(input.name.rfind('/') + 1));
    const auto asks = [&](const char* what) { return name.find(what) != name.npos; };
    Note("fills in " + input.name);
    Input::Press(input.point);
    Input::Release();
    // The order matters: a field called "MailCode" gets the digits, not the address.
    Write(asks("code") || asks("message") ? "123456"
          : asks("mail")                  ? "ada@wick.test"
          : asks("phone")                 ? "13800138000"
                                          : "adawick");
    Pass(kFrame);
  }
}

// A second move, before the first has had its effect.
void Walker::Hurry(const Target* target) {
  const int frames = Below(6);
  Note(fmt::format("and {} frames later", frames));
  Pass(frames * kFrame);
  // One in four is the back key, one in four any target, and half the time the first is made
  // again. The targets are still those from before the first move, whatever the screen shows now.
  const int which = Below(4);
  if (which == 0 || targets_.empty()) return Make(nullptr);
  Make(which == 1 ? &targets_[static_cast<std::size_t>(Below(targets_.size()))] : target);
}

// While an answer is on its way, he touches one thing after the other until something opens.
void Walker::Drum() {
  std::vector<Target> offered = TargetsOnScreen();
  std::ranges::shuffle(offered, chance_);
  const UILayer* top = UISystem::TopLayer();
  for (const Target& target : offered) {
    // Checked before every touch, since the list was taken once and its points belong to the layer
    // that was on top then.
    if (UISystem::TopLayer() != top || UISystem::inLoading() || AsksToQuit() || Stage::quitting()) return;
    if (target.kind == Target::Kind::Pressed) Make(&target);
  }
}

// Drafts and teams want many taps of one kind: it goes round the target's kin for as long as the layer stays.
bool Walker::Persist(const Target& target) {
  constexpr std::size_t kMostTaps = 24;
  constexpr int kPatience = 8;
  const std::string kin = KinOf(target.name);
  std::size_t taps = 0;
  // Ends after 24 taps or eight empty looks in a row, about 3.2 seconds. If the move has already
  // opened another layer, layer_ no longer matches, nothing is tapped and the result is false.
  for (int waits = 0; taps < kMostTaps && waits < kPatience && UISystem::TopLayer() == layer_.get();) {
    const std::vector<Target> offered = TargetsOnScreen(kin);
    waits = offered.empty() ? waits + 1 : 0;
    // The list is fetched anew each time, so the running count is wrapped to its current size:
    // with three offered it goes 0, 1, 2, 0.
    if (!offered.empty()) Make(&offered[taps++ % offered.size()]);
    Pass(0.4);
  }
  return taps > 0;
}

void Walker::Look() {
  targets_ = TargetsOnScreen();
  if (AsksToQuit()) targets_.clear();  // that would be a way out of every trap
  if (!targets_.empty() && MainInterface::Instace && UISystem::TopLayer() == MainInterface::Instace.get() &&
      !GuideSystem::InAnyGuide()) {
    for (const auto& [text, open] : GMTool::SideDoors())
      targets_.push_back({fmt::format("testers/{}", text), Target::Kind::SideDoor, {}, {}, open});
  }
  std::ranges::shuffle(targets_, chance_);
  UILayer* top = UISystem::TopLayer();
  const std::string layer = top ? top->object().name() : "no window";
  // One small box asks many questions. Where its buttons lead depends on what has opened it.
  if (std::exchange(layer_, top) != top) opener_ = last_;
  // With few targets on a layer above the window, "ok" becomes "ok after shop/buy", so each opener
  // gives moves of its own.
  const bool question = top && top != UISystem::TopWindow() && targets_.size() <= 4;
  const std::string over = question ? " after " + opener_ : "";
  moves_.clear();
  // Built after the shuffle and in the same order, as TakeStep uses one index for both lists.
  for (const Target& target : targets_) moves_.push_back(target.name + over);
  moves_.push_back(layer + over);
}

bool Walker::HasAsked() {
  return !Http::UnderWay().empty();
}

void Walker::Pass(double seconds) {
  // Half a frame of tolerance keeps rounding errors from adding a frame: 0.6 seconds give 12, not
  // 13.
  for (; seconds > kFrame / 2 && !Stage::quitting(); seconds -= kFrame) {
    Frame();
    asked_ |= HasAsked();
  }
}
