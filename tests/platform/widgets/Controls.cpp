/*
 * Drives the controls with simulated touches and keys and checks what they tell and show. Make
 * builds a control from attributes, as a child of one Listener object. Callbacks are bound to the
 * listener's methods by name, and each adds a piece to one string, so a single comparison checks
 * the values, their order and that nothing else was told. Input is given first, then a step of the
 * stage follows before the results are read.
 */
#include "platform/widgets/Controls.h"

#include <gtest/gtest.h>

#include "Harness.h"
#include "platform/scene/Input.h"
#include "platform/widgets/Widgets.h"

namespace {

// What a layout would say about an element.
struct Said : Attributes {
  // Keys and values are only views, so the texts must outlive this object; the tests pass
  // literals.
  Said(std::initializer_list<std::pair<const std::string_view, std::string_view>> list) : all(list) {}
  std::optional<std::string_view> Find(std::string_view name) const override {
    auto found = all.find(name);
    return found == all.end() ? std::nullopt : std::optional(found->second);
  }
  // Throwing ends the test as soon as a control complains about an attribute.
  void Bad(std::string_view name) const override { throw LayoutError(std::string(name)); }
  std::map<std::string_view, std::string_view> all;
};

struct Listener : Component {
  void OnText(std::string_view text) { heard += std::string(text) + ";"; }
  void OnNumber(float number) { heard += fmt::format("{:.2f};", number); }
  void OnFlag(bool on) { heard += on ? "on;" : "off;"; }
  void OnClick() { heard += "click;"; }
  // Empties the record as it hands it over, so each check sees only what was told since the one
  // before.
  std::string Heard() { return std::exchange(heard, {}); }
  CALLS(Listener, OnText, OnNumber, OnFlag, OnClick)
  std::string heard;
};

class ControlsTest : public Harness {
 protected:
  // The control is added to an object that already has its place, then configured, and only then
  // told that it is created. Unnamed controls are called "control".
  template <class T>
  T& Make(const Said& said, Vec3 place = {}) {
    Object& object = Object::Create(std::string(said.Get("name", "control")), &listener.object());
    object.SetPosition(place);
    T& control = object.Add<T>();
    control.Configure(said);
    control.Created();
    return control;
  }
  static void Step() { Stage::Step(1 / 60.0); }
  void Tap(const Component& control) {
    Input::Tap(control.object());
    Step();
  }
  Listener& listener = Object::Create("listener").Add<Listener>();
};

TEST_F(ControlsTest, AButtonTellsItsClickAndShowsItsState) {
  Button& button = Make<Button>({{"size", "180 56"}, {"text", "OK"}});
  button.click.Set(listener.object(), "OnClick");
  EXPECT_EQ(*button.label()->text, "OK");
  EXPECT_EQ(button.background()->size(), Vec2(180, 56));
  const Color plain = button.background()->color;
  // Within the button, whose half size is 90 by 28, but away from its middle.
  Input::Press({80, 20}, 1);
  Step();
  EXPECT_EQ(button.background()->color, plain * button.pressedTint);
  Input::Release(1);
  Step();
  EXPECT_EQ(listener.Heard(), "click;");
  EXPECT_EQ(button.background()->color, plain);

  button.interactable = false;
  EXPECT_TRUE(button.background()->grey);
  // A button that is not interactable takes the tap without telling anything.
  Tap(button);
  EXPECT_EQ(listener.Heard(), "");
  button.interactable = true;
  EXPECT_FALSE(button.background()->grey);

  // What is painted meanwhile stays.
  Input::Press({}, 1);
  Step();
  // Painted while pressed. When the finger leaves the button, the colour from before the press
  // must not overwrite this one.
  button.background()->color = Color{0, 1, 0, 1};
  Input::Move({0, 100}, 1);
  Step();
  EXPECT_EQ(button.background()->color, Color(0, 1, 0, 1));
}

TEST_F(ControlsTest, AnInvisibleAreaTellsItsClick) {
  ClickArea& area = Make<ClickArea>({});
  area.size = Vec2(180, 56);
  area.click.Set(listener.object(), "OnClick");
  Tap(area);
  EXPECT_EQ(listener.Heard(), "click;");
}

TEST_F(ControlsTest, OneOfAGroupIsOn) {
  CheckBox& a = Make<CheckBox>({{"text", "A"}}, {-200, 0});
  CheckBox& b = Make<CheckBox>({}, {0, 0});
  CheckBox& alone = Make<CheckBox>({}, {200, 0});
  a.group = b.group = "tabs";
  a.checked = true;
  // Bound after "a" was checked, so that only the effects of the taps are recorded.
  for (CheckBox* box : {&a, &b, &alone}) box->change.Set(listener.object(), "OnFlag");
  Tap(b);
  // The box that loses its place tells it before the new one does.
  EXPECT_EQ(listener.Heard(), "off;on;");
  EXPECT_FALSE(a.checked);
  EXPECT_FALSE(a.mark->object().shown());
  EXPECT_TRUE(b.mark->object().shown());
  // A tap on the chosen box of a group neither unchecks it nor tells anything; the next record
  // holds only what "alone" said.
  Tap(b);
  EXPECT_TRUE(b.checked);
  Tap(alone);
  Tap(alone);
  EXPECT_EQ(listener.Heard(), "on;off;");
}

TEST_F(ControlsTest, ASliderFollowsTheFinger) {
  Slider& slider =
      Layout::Parse(R"(<slider size="200 30"/>)", "Volume")->Create(&listener.object()).Need<Slider>();
  slider.change.Set(listener.object(), "OnNumber");
  // The bar runs from -100 to 100, so the value is (x + 100) / 200: -50 gives 0.25, 50 gives 0.75,
  // and 500 is held at 1.
  Input::Press({-50, 0});
  Input::Move({50, 100});  // it may leave the bar
  Input::Move({500, 0});
  Input::Release();
  Step();
  EXPECT_EQ(listener.Heard(), "0.25;0.75;1.00;");
  EXPECT_EQ(slider.foreground->size().x, 200);
  EXPECT_EQ(slider.thumb->position().x, 100);
  // Setting the value tells the listener too, which is the 0.00 below. The press at -110 is held
  // at 0, so it changes nothing and adds no second one.
  slider.value = 0;
  Input::Press({-110, 0});  // the half of the thumb that juts out
  Input::Move({0, 0});
  Input::Release();
  Step();
  EXPECT_EQ(listener.Heard(), "0.00;0.50;");
  // Four steps allow multiples of 0.25, and 0.7 is nearest to 0.75. It is told at once, without a
  // step of the stage.
  slider.steps = 4;
  slider.value = 0.7f;
  EXPECT_EQ(listener.Heard(), "0.75;");
  slider.value = std::nanf("");
  EXPECT_EQ(slider.value, 0.f);

  slider.object().SetScale({0, 0, 1});  // as in a box that is about to open
  // The thumb's place has to come from the bar's own size, (0.25 - 0.5) * 200 = -50, since nothing
  // can be measured through a scale of zero.
  slider.value = 0.25f;
  EXPECT_EQ(slider.thumb->position().x, -50);
}

TEST_F(ControlsTest, TheThumbOfAScrollBarIsHeldWhereItWasTouched) {
  ScrollBar& bar = Make<ScrollBar>({{"size", "20 200"}});
  bar.barSize = 0.5f;
  bar.change.Set(listener.object(), "OnNumber");
  // The thumb is 100 long and starts at the top, covering y from 0 to 100. Touching it must not
  // make it jump.
  Input::Press({0, 90});  // near the thumb's upper end
  Step();
  EXPECT_EQ(listener.Heard(), "");
  // 50 down out of the 100 the thumb can travel gives 0.5.
  Input::Move({0, 40});
  Step();
  EXPECT_EQ(listener.Heard(), "0.50;");
  EXPECT_EQ(bar.foreground->size().y, 100);
  EXPECT_NEAR(bar.foreground->object().position().y, 0, 0.01);
}

TEST_F(ControlsTest, APopupOffersItsItems) {
  PopupList& popup = Make<PopupList>({{"size", "200 40"}});
  popup.items = std::vector<std::string>{"one", "two"};
  popup.change.Set(listener.object(), "OnText");
  Tap(popup);
  // Each item is an object named after its text. The test stops here if it is missing, because the
  // next line dereferences it.
  ASSERT_TRUE(popup.object().Child("list/two"));
  Input::Tap(*popup.object().Child("list/two"));
  Step();
  EXPECT_EQ(listener.Heard(), "two;");
  EXPECT_FALSE(popup.object().Child("list"));
  Tap(popup);
  // A touch outside closes the list without choosing, so nothing is told.
  Input::Press({400, 200});
  Input::Release();
  Step();
  EXPECT_FALSE(popup.object().Child("list"));
  EXPECT_EQ(listener.Heard(), "");
}

TEST_F(ControlsTest, ATextInputTakesWholeCharacters) {
  TextInput& input = Make<TextInput>({{"hint", "Name"}});
  input.limit = 5;
  input.submit.Set(listener.object(), "OnText");
  Input::Type("lost");
  // Lets the keystrokes pass while nothing has the focus, so that they cannot reach the input once
  // it is tapped.
  Step();
  EXPECT_EQ(*input.text, "");
  Tap(input);
  EXPECT_TRUE(input.focused());
  // The limit counts UTF-16 units: 1 + 1 + 2 + 1 = 5. The line break is left out and takes no
  // room.
  Input::Type("aé😀\n卡x");  // the fourth needs two of five, the last has no room
  Step();
  EXPECT_EQ(*input.text, "aé😀卡");
  // The cursor goes in front of the last character, and Backspace then removes the whole emoji,
  // not one half or byte of it.
  for (auto key : {"Left", "Backspace", "`"}) Input::Key(key);
  Step();
  EXPECT_EQ(*input.text, "aé卡");
  EXPECT_FALSE(Input::WentDown("`"));  // it was written, not pressed
  // Delete at the start takes the "a", which leaves two characters and room for exactly three
  // more.
  for (auto key : {"Home", "Delete", "End"}) Input::Key(key);
  Input::Type("[b]");
  Input::Key("Return");
  Step();
  EXPECT_EQ(listener.Heard(), "é卡[b];");
  EXPECT_FALSE(input.focused());
  // The label gets the brackets as they were typed.
  EXPECT_EQ(*input.label->text, "é卡[b]");
  input.password = true;
  EXPECT_EQ(*input.label->text, "•••••");
}

TEST_F(ControlsTest, TheFocusEndsWithATouchElsewhereAndWithItsInput) {
  TextInput& input = Make<TextInput>({});
  Tap(input);
  // The press alone ends the focus; the release comes later.
  Input::Press({0, 200});
  Step();
  EXPECT_EQ(TextInput::Focused(), nullptr);
  Input::Release();
  Tap(input);
  Input::Key("Escape");
  Step();
  EXPECT_FALSE(input.focused());
  // The input has used the key up, so the rest of the program does not see it.
  EXPECT_FALSE(Input::WentDown("Escape"));
  Tap(input);
  // Destroyed while it has the focus: the input must be forgotten, and typing afterwards must not
  // reach it.
  input.object().DestroyNow();
  Input::Type("x");
  Step();
  EXPECT_EQ(TextInput::Focused(), nullptr);
}

TEST_F(ControlsTest, TheTabKeyLeadsToTheNextInput) {
  // List elements are evaluated from left to right, so the inputs are created in the order of
  // their indices.
  const Ref<TextInput> inputs[] = {&Make<TextInput>({}), &Make<TextInput>({}, {0, 100}),
                                   &Make<TextInput>({}, {0, 200})};
  inputs[1]->object().Hide();
  Tap(*inputs[0]);
  // The hidden input is skipped, and after the last one the first follows again.
  for (int next : {2, 0}) {
    Input::Key("Tab");
    Step();
    EXPECT_TRUE(inputs[next]->focused());
  }
}

}  // namespace
