/*
 * Drives buttons, button groups and sliding tabs with simulated touches and compares what their
 * handlers were told. Build puts a layout into a panel that carries a ButtonListener, Tap touches
 * an object by name, and Heard returns the story so far and empties it. Thus a test reads as a
 * chain of touches, steps of time and expected words, in which an empty string means that nobody
 * was called.
 */
#include "platform/system/Time.h"
#include "ui/kit/Kit.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/widgets/SliderButtonGroup.h"
#include "ui/kit/widgets/ZButton.h"
#include "ui/kit/widgets/ZButtonGroup.h"

// Buttons, choices and tabs, as fingers feel them.

namespace {

// Writes down what it is told.
class ButtonListener : public Component {
 public:
  // Grows with each call, in the order of the calls, so that the tests can check the order too.
  std::string heard;
  void OnBuy() { heard += "buy "; }
  void OnTip() { heard += "tip "; }
  void OnIndex(int index) { heard += fmt::format("{} ", index); }
  void OnSelected(Component& button) { heard += "+" + button.object().name() + " "; }
  void OnUnselected(Component& button) { heard += "-" + button.object().name() + " "; }
  void OnChanged() { heard += "! "; }
  CALLS(ButtonListener, OnBuy, OnTip, OnIndex, OnSelected, OnUnselected, OnChanged)
};

class Buttons : public Kit {
 protected:
  // The listener sits on the panel around the content, where the handlers named in a layout, such
  // as click="OnBuy", are found.
  void Build(std::string_view content) {
    auto layout = Layout::Parse(fmt::format("<panel class=\"ButtonListener\">{}</panel>", content), "page");
    page = &layout->Create(camera);
    page->Get<UIPanel>()->sortingOrder = 1;
    StepFor(0.1);
  }
  // The name must be on the page and its object must have a T, for neither is checked here.
  template <class T>
  T& Find(std::string_view name) {
    return *page->Descendant(name)->Get<T>();
  }
  void Tap(std::string_view name) {
    Input::Tap(*page->Descendant(name));
    StepFor(0.05);
  }
  // Emptying it here lets the next expectation see just what came after this one.
  std::string Heard() { return std::exchange(page->Get<ButtonListener>()->heard, {}); }
  Object* page = nullptr;
};

TEST_F(Buttons, OneThatIsNotOfferedTellsWhyUntilItIs) {
  Build(R"(<button name="buy" size="200 60" text="Buy" click="OnBuy"/>)");
  auto& button = Find<Button>("buy");
  auto grey = [&] { return *button.background()->grey; };
  Common::disabledBtn(button);
  Tap("buy");
  EXPECT_EQ(Heard(), "");
  // Swaps the click handler and hands back the former one. The button stays grey but answers with
  // the tip, until availableBtn gets the former handler back.
  auto before = Common::setLevelfunctionName(button, "OnTip");
  Tap("buy");
  EXPECT_EQ(Heard(), "tip ");
  EXPECT_TRUE(grey());
  Common::availableBtn(button, before);
  Tap("buy");
  EXPECT_EQ(Heard(), "buy ");
  EXPECT_FALSE(grey());
}

TEST_F(Buttons, GiveWayUnderTheFinger) {
  Build(R"(<object class="ZButton" name="buy" size="200 60" text="Buy" click="OnBuy" pressedObjects="glow"/>
           <sprite name="glow" sprite="star" size="20 20" at="0 100"/>)");
  auto& button = Find<ZButton>("buy");
  const Object& look = *page->Descendant("look");
  // With the time scale at zero the button must still move, so its animation does not hang on the
  // speed of the game.
  Time::SetScale(0);
  // The button reaches to 100 and 30 from its middle, but its look shrinks to 96 and 28.8 when
  // pressed. A touch at 99, 29 must still count as inside, or the button would slip away from the
  // finger.
  const Vec2 edge{99, 29};  // outside of what it is when pressed
  Input::Press(edge);
  StepFor(0.1);
  EXPECT_EQ(button.CurrentVisualState(), ZButton::VisualState::Pressed);
  EXPECT_FLOAT_EQ(look.scale().x, 0.96f);
  EXPECT_TRUE(page->Descendant("glow")->shown());
  Input::Release();
  StepFor(0.2);
  EXPECT_EQ(button.CurrentVisualState(), ZButton::VisualState::Hovered);
  EXPECT_FLOAT_EQ(look.scale().x, 1);
  EXPECT_FALSE(page->Descendant("glow")->shown());
  EXPECT_EQ(Heard(), "buy ");

  // One that is hidden meanwhile is itself again as soon as it is seen.
  Input::Press({});
  StepFor(0.1);
  page->Hide();
  StepFor(0.1);
  page->Show();
  // One frame has to be enough; there is no slow way back from the pressed size.
  StepFor(1 / 60.0);
  EXPECT_FLOAT_EQ(look.scale().x, 1);
}

TEST_F(Buttons, EachStateHasItsOwnStyle) {
  // A style of two numbers is a brightness and a scale, one of four is red, green, blue and a
  // scale. So hovering gives half the brightness at 1.2 times the size.
  Build(R"(<object class="ZButton" name="buy" size="200 60" text="Buy" hoveredStyle="0.5 1.2" click="OnBuy"
                   pressedStyle="1 0.5 0 0.8" disabledStyle="0.25 1" useDisabledGrayscale="false"/>)");
  auto& button = Find<ZButton>("buy");
  Sprite& back = *button.background();
  const Object& look = *page->Descendant("look");
  Input::Move({});
  StepFor(0.06);
  EXPECT_LT(back.color->r, 1) << "it is on its way";
  EXPECT_GT(back.color->r, 0.5f);
  StepFor(0.1);
  EXPECT_EQ(back.color, (Color{0.5f, 0.5f, 0.5f}));
  EXPECT_FLOAT_EQ(look.scale().x, 1.2f);
  Input::Press({});
  StepFor(0.1);
  EXPECT_EQ(back.color, (Color{1, 0.5f, 0}));
  EXPECT_FLOAT_EQ(look.scale().y, 0.8f);

  // Alpha belongs to whoever sets it: the style multiplies red, green and blue and leaves the 0.5
  // as it is.
  back.SetAlpha(0.5f);
  Input::Release();
  StepFor(0.2);
  EXPECT_EQ(back.color, (Color{0.5f, 0.5f, 0.5f, 0.5f})) << "what fades is not darker for that";
  EXPECT_EQ(Heard(), "buy ");

  back.color = Color{0, 1, 1};  // what is painted meanwhile stays
  button.interactable = false;
  EXPECT_FALSE(button.Click());
  StepFor(0.2);
  // The new paint is taken as the button's own colour, and the disabled style multiplies that: 1 *
  // 0.25 for green and blue.
  EXPECT_EQ(back.color, (Color{0, 0.25f, 0.25f}));
  EXPECT_FALSE(back.grey);
  button.useDisabledGrayscale = true;
  EXPECT_EQ(back.color, (Color{0, 1, 1})) << "what is grey is not dark as well";
  EXPECT_TRUE(back.grey);
  button.interactable = true;
  EXPECT_TRUE(button.Click());
  EXPECT_EQ(Heard(), "buy ");
}

TEST_F(Buttons, HearNothingWhileTheyLoad) {
  Build(R"(<touch size="900 600" click="OnTip"/>
           <object class="ZButton" name="buy" size="200 60" text="Buy" click="OnBuy" loadingObjects="busy"/>
           <sprite name="busy" sprite="star" size="20 20" at="0 100"/>)");
  auto& button = Find<ZButton>("buy");
  EXPECT_FALSE(page->Descendant("busy")->shown());
  Input::Press({});
  StepFor(0.1);
  // Loading begins between press and release, so the click that was under way must be dropped.
  button.loading = true;
  Input::Release();
  StepFor(0.1);
  EXPECT_EQ(Heard(), "");
  EXPECT_EQ(button.CurrentVisualState(), ZButton::VisualState::Disabled);
  EXPECT_TRUE(page->Descendant("busy")->shown());
  EXPECT_TRUE(*button.background()->grey);
  button.useDisabledGrayscale = false;
  EXPECT_FALSE(*button.background()->grey);
  Tap("buy");  // what lies behind it feels that
  EXPECT_EQ(Heard(), "tip ");
  // The button is still loading, yet now it takes the click itself, and the touch area behind it
  // hears nothing.
  button.blockClickWhenLoading = false;
  Tap("buy");
  EXPECT_EQ(Heard(), "buy ");
}

TEST_F(Buttons, ALayoutHearsOfTwoButtonsInOne) {
  // Class ZButton on a button element would make two buttons of one object. The check reports this
  // once and shows the element to write instead.
  auto problems = Layout::Parse("<button class='ZButton' size='200 60'/>", "page")->Check();
  ASSERT_EQ(problems.size(), 1u);
  EXPECT_NE(problems.front().find("<object class=\"ZButton\""), std::string::npos);
}

// The braces take the settings of a case. The buttons have the indices 0 to 2 in the order of the
// row, and c has a click handler of its own besides the group's.
constexpr std::string_view kChoice = R"(
  <object class="ZButtonGroup" name="group" {}
          onButtonSelected="OnSelected" onButtonUnselected="OnUnselected" onSelectionChanged="OnChanged">
    <row gap="100">
      <object class="ZButton" name="a" size="90 60" text="a"/>
      <object class="ZButton" name="b" size="90 60" text="b"/>
      <object class="ZButton" name="c" size="90 60" text="c" click="OnBuy"/>
    </row>
  </object>)";

TEST_F(Buttons, ChoicesAreTold) {
  struct Case {
    std::string_view settings, taps, story;
  };
  // The button that loses the choice is told before the one that gains it, and one "!" closes the
  // change. What is selected at the start is not told. With two allowed, the tap on c selects
  // nothing but its own click is still heard, and the second tap on a takes a out again.
  for (auto& [settings, taps, story] : {
           Case{"", "ab", "+a ! -a +b ! "},
           Case{"selected=\"c b\"", "b", "-c +b ! "},  // there can be only one
           Case{"selected=\"a\"", "a", ""},
           Case{"selected=\"a\" allowDeselectSelectedInSingle=\"true\"", "a", "-a ! "},
           Case{"selectionMode=\"multiple\" maxMultipleSelection=\"2\"", "abca", "+a ! +b ! buy -a ! "},
           Case{"selectionMode=\"multiple\" maxMultipleSelection=\"2\" selected=\"b b c a\"", "ba",
                "-b ! +a ! "},
           Case{"selectOnButtonClick=\"false\"", "a", ""},
           Case{"", "c", "+c ! buy "},  // who hears the click finds the new choice
       }) {
    Build(fmt::format(fmt::runtime(kChoice), settings));
    for (char name : taps) Tap(std::string(1, name));
    EXPECT_EQ(Heard(), story) << settings << " " << taps;
    // The next case builds its page in the same place, so this one has to be gone before.
    page->DestroyNow();
  }
}

TEST_F(Buttons, AChoiceOutlivesItsNeighbours) {
  Build(fmt::format(fmt::runtime(kChoice), "selectionMode=\"multiple\" selected=\"a b c\""));
  auto& group = Find<ZButtonGroup>("group");
  EXPECT_FALSE(group.SetSelected(3));
  page->Descendant("a")->DestroyNow();
  EXPECT_EQ(group.GetSelected().size(), 2u);
  // With a gone the others move up: b is index 0 now and c is index 1. The loss of a itself is not
  // told, as the story at the end shows.
  EXPECT_TRUE(group.SetSelected(0, false));
  EXPECT_EQ(group.FirstSelectedIndex(), 1);
  EXPECT_EQ(Heard(), "-b ! ");
}

TEST_F(Buttons, AChoiceMayStandInSeveralPlaces) {
  Build(fmt::format(fmt::runtime(kChoice), "selected=\"a\"") +
        R"(<object class="ZButton" name="far" at="0 200" size="90 60" groupOverride="group"/>)");
  // A button from outside the group's object joins behind the three of the row.
  EXPECT_EQ(Find<ZButton>("far").GroupIndex(), 3);
  Tap("far");
  EXPECT_EQ(Heard(), "-a +far ! ");
  auto& group = Find<ZButtonGroup>("group");
  EXPECT_TRUE(group.IsSelected(3));
  // The group loses the button together with its choice, and no other button takes over.
  Find<ZButton>("far").groupOverride = nullptr;
  EXPECT_EQ(group.FirstSelectedIndex(), -1) << "it has left";
}

TEST_F(Buttons, TheHighlightSlidesUnderTheChosenTab) {
  Build(R"(<object class="SliderButtonGroup" name="tabs" defaultIndex="1" onIndexChanged="OnIndex">
             <sprite field="obj_block" sprite="tabSelected" size="90 40" depth="1"/>
             <row gap="100">
               <button field="buttons" name="a" size="90 40"/>
               <button field="buttons" name="b" size="90 40"/>
               <button field="buttons" name="c" size="90 40"/>
             </row>
           </object>)");
  auto& tabs = Find<SliderButtonGroup>("tabs");
  auto at = [&] { return tabs.obj_block->position().x; };
  // The buttons stand at 0, 100 and 200, and the highlight starts under the default one, index 1,
  // without a call.
  EXPECT_EQ(at(), 100);
  Time::SetScale(0);
  Tap("c");
  // Tap itself steps 0.05 seconds, which leaves the highlight between b and c.
  EXPECT_GT(at(), 100);
  EXPECT_LT(at(), 200);
  StepFor(0.12);
  EXPECT_EQ(at(), 200);
  Tap("c");
  EXPECT_EQ(Heard(), "2 ");
  // With both flags false the highlight is at its place at once and nobody is told. An index past
  // the last tab is refused.
  EXPECT_TRUE(tabs.SetSelectedIndex(0, false, false));
  EXPECT_FALSE(tabs.SetSelectedIndex(3));
  StepFor(0.02);
  EXPECT_EQ(at(), 0);
  EXPECT_EQ(Heard(), "");
}

}  // namespace
