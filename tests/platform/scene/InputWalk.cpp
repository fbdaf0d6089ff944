/*
 * Builds one page with every kind of control and drives it through Input, once along a fixed path
 * for pictures and once at random. The page's handlers hide, destroy and recreate things while
 * they are being touched, which is where stale pointers would show. The random walk checks little
 * by itself: it passes if nothing crashes and the page is still there at the end.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "Harness.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"
#include "platform/system/Time.h"
#include "platform/widgets/Widgets.h"

namespace {

// The handler names have to be listed in WalkPage's CALLS and the field name has to match its
// FIELD, or Open reports a problem. Overlong, disabled and non-Latin texts are there on purpose.
constexpr std::string_view kPage = R"(
<window class="WalkPage">
  <sprite sprite="panel" size="1000 580"/>
  <button name="ok" at="-380 220" size="180 56" text="OK" click="OnAny"/>
  <button at="-180 220" size="180 56" sprite="buttonSecondary" text="A text that is too long" click="OnClose"/>
  <button at="0 220" size="100 56" text="Grey" interactable="false" click="OnAny"/>
  <button at="460 260" sprite="close" click="OnRebuild"/>
  <checkbox at="-400 140" size="160 40" text="Sound" checked="true" change="OnAny"/>
  <checkbox at="-220 140" size="160 40" text="One" group="a" change="OnAny"/>
  <checkbox at="-40 140" size="160 40" text="Two" group="a" checked="true" change="OnHide"/>
  <slider at="-350 70" value="0.4" change="OnAny"/>
  <slider at="-80 40" size="32 160" vertical="true" value="0.7" steps="5" change="OnAny"/>
  <input at="-320 0" text="Ольга 守护者" limit="12" change="OnAny" submit="OnClose"/>
  <input at="-320 -60" hint="Password" password="true"/>
  <popup name="popup" at="-360 -130" items="Easy Normal Hard" selection="Normal" change="OnAny"/>
  <scroll at="240 0" size="360 400" verticalBar="bar">
    <grid field="rows" at="0 160" cell="0 80" vertical="true"/>
  </scroll>
  <scrollbar name="bar" at="440 0" size="14 400"/>
</window>)";

// A page with every control, whose handlers take away and bring back what is being touched.
struct WalkPage : Component {
  void Created() override {
    // Twelve rows of 80 make 960, more than the 400 that the scroll shows, so there is something
    // to scroll.
    for (int i = 0; i < 12; ++i) AddRow();
  }
  void AddRow() {
    // Parsed once and kept for all later rows and pages.
    static const auto row = Layout::Parse(
        R"(<object><button size="340 72" sprite="row" text="A row" click="OnRow"/></object>)", "Row");
    Object& made = row->Create(&rows->object());
    Button* button = made.GetBelow<Button>();
    // The row is built apart from the page, so the page is set as the receiver here, with the row
    // itself as the argument that OnRow gets.
    button->click.Set(object(), "OnRow", &made);
  }
  void OnAny() {}
  void OnRow(Object& row) {
    // Destroys the row from within its own button's click; the new row keeps the number at twelve.
    row.DestroyNow();
    AddRow();
  }
  // Hides whatever is being touched at that moment, which need not be the control that called.
  void OnClose() { Input::Touched() ? Input::Touched()->Hide() : void(); }
  void OnHide() {
    object().Hide();
    After(0.1, [this] { object().Show(); });
  }
  // Only leaves a mark. The walk replaces the page between two events, as it holds the reference
  // that has to change with it.
  void OnRebuild() { rebuild = true; }
  CALLS(WalkPage, OnAny, OnRow, OnClose, OnHide, OnRebuild)
  FIELD(Grid, rows);
  bool rebuild = false;
};

class InputWalk : public Harness {
 protected:
  InputWalk() {
    Screen::Open(1280, 720, true);
    Stage::SetPart(Stage::Part::Drawing, nullptr);
  }
  ~InputWalk() override { Screen::Close(); }
  static WalkPage& Open() {
    std::vector<std::string> problems;
    auto layout = Layout::Parse(kPage, "WalkPage");
    WalkPage& page = *layout->Create(nullptr, &problems).Get<WalkPage>();
    // Problems are collected instead of logged, so a mistake in the page's text fails the test
    // here.
    EXPECT_EQ(problems, std::vector<std::string>());
    return page;
  }
};

// Nothing in the pictures is compared; they are written to build/ below the working directory. The
// press lands in the text field and the mouse then rests on the OK button, so both states can be
// seen.
TEST_F(InputWalk, ThePageForPeopleToLookAt) {
  Open();
  StepFor(0.1);
  Input::Press({-420, 0});
  Input::Release();
  Input::Move({-180, 220});
  StepFor(0.1);
  auto save = [](std::string_view name) {
    std::filesystem::create_directories("build");
    std::ofstream(fmt::format("build/look-{}.png", name), std::ios::binary) << Screen::Capture()->EncodePng();
  };
  save("controls");
  Input::Tap(*Stage::Find("WalkPage/popup"));
  Input::Move({-360, -180});
  StepFor(0.1);
  save("controls-popup");
}

// Touches, wheel and keys at random, over whatever is there.
TEST_F(InputWalk, NothingThatThePlayerDoesBreaksIt) {
  const char* wanted = std::getenv("WALK_EVENTS");
  // Text that is no number gives 0 from atoi, and then no event happens at all.
  int events = wanted ? std::atoi(wanted) : 3000;
  Ref<WalkPage> page = &Open();
  Vec2 at;
  while (events-- > 0) {
    // The upper bound is not included, as the index into kKeys below also needs. So 10 and 11
    // reach default: two in twelve steps are frames, and on average several events pile up before
    // each one.
    switch (Random::Whole(0, 12)) {
      case 0:
      case 1:
        at = {static_cast<float>(Random::Real(-520, 520)), static_cast<float>(Random::Real(-300, 300))};
        Input::Press(at, Random::Whole(-1, 2));
        break;
      case 2:
      case 3:
      case 4:
        // Moves go on from the last place in small steps, so that they become drags and not only
        // leaps.
        at = at + Vec2{static_cast<float>(Random::Real(-40, 40)), static_cast<float>(Random::Real(-80, 80))};
        Input::Move(at, Random::Whole(-1, 2));
        break;
      case 5:
      case 6:
        Input::Release(Random::Whole(-1, 2));
        break;
      case 7:
        Input::Wheel(static_cast<float>(Random::Real(-3, 3)));
        break;
      case 8: {
        constexpr std::array kKeys{"Backspace", "Delete", "Left", "Right", "Home", "End", "Return", "Escape"};
        Input::Key(kKeys[static_cast<std::size_t>(Random::Whole(0, kKeys.size()))]);
        break;
      }
      case 9:
        // A character of four bytes, or a byte that is not valid UTF-8 followed by a bracket, for
        // text fields that cut and delete by character.
        Input::Type(Random::Whole(0, 2) ? "a😀" : "\xff卡[");
        break;
      default:
        Stage::Step(Random::Real(0.001, 0.1));
        break;
    }
    if (!page->rebuild) continue;
    // The reference is set to the new page right away, because the loop reads page->rebuild after
    // every event.
    page->object().Destroy();
    page = &Open();
  }
  EXPECT_TRUE(page);
}

}  // namespace
