/*
 * Plays touches, drags, wheel turns and throws on a list of rows and checks where the list comes
 * to rest. The fixture puts the clipping panel and the scrolling on one object, so the list moves
 * while its window has to stay put. A test gives input or sets momentum, lets frames pass with
 * Step, then reads the list's height and the window's place on the screen. Positions follow from
 * the finger's way less the 14 units that a drag takes to begin.
 */
#include "platform/widgets/ScrollPanel.h"

#include <gtest/gtest.h>

#include "Harness.h"
#include "platform/scene/Input.h"
#include "platform/system/Time.h"
#include "platform/widgets/Widgets.h"

namespace {

// A list of ten rows, 60 high, seen through a window of 300.
class ScrollPanelTest : public Harness {
 protected:
  ScrollPanelTest() {
    panel.clipping = true;
    panel.clipSize = Vec2{400, 300};
    for (int i = 0; i < 10; ++i) {
      Object& row = Object::Create(std::to_string(i), &list);
      // Row 0 spans 90 to 150, flush with the window's upper edge, and row 2 has its centre at 0,
      // where a press at {0, 0} lands.
      row.SetPosition({0, 120 - 60.f * static_cast<float>(i)});
      row.SetScale({400, 60, 1});
      row.Add<Sprite>();
      row.Add<TouchArea>();
      // Clicks add up in one string, so a test sees which rows were clicked, in what order and how
      // often.
      row.Add<Button>().click.also = {&scroll, [this, i] { clicked += std::to_string(i); }};
    }
    Step();
  }
  static void Step(int frames = 1) {
    for (; frames > 0; --frames) Stage::Step(1 / 60.0);
  }
  // The finger goes up by `way`, evenly, and may rest before it is lifted.
  void Drag(float way, int frames, int rest = 0) {
    // Begins on row 3, whose centre is at 120 - 180 = -60.
    Input::Press({0, -60}, 1);
    for (int i = 1; i <= frames; ++i) {
      Input::Move({0, -60 + way * static_cast<float>(i) / static_cast<float>(frames)}, 1);
      Step();
    }
    // Without a rest the finger is lifted at full speed and the list flies on; frames with a still
    // finger take that speed away.
    Step(rest);
    Input::Release(1);
    Step();
  }
  float y() const { return list.position().y; }
  // The window must stand still on the screen whatever has happened.
  float ClipOnScreen() const {
    // A list moved up by 100 needs its clip centre at -100 to give 0 here. If the centre has
    // slipped sideways, the list's own origin is taken instead, which on a moved list is not 0.
    return list.ToWorld(panel.clipCentre->x ? Vec3() : Vec3(0, panel.clipCentre->y)).y;
  }

  // Members are made in this order, so the list exists before the panel and the scrolling are
  // added to it.
  Object& list = Object::Create("list");
  UIPanel& panel = list.Add<UIPanel>();
  ScrollPanel& scroll = list.Add<ScrollPanel>();
  std::string clicked;
};

// Ten rows of 60 make 600, and 600 - 300 = 300 is as far as the list goes up.
constexpr float kEnd = 300;  // content less window

TEST_F(ScrollPanelTest, RowsAreClickedAndDragged) {
  Input::Press({0, 0}, 1);
  // Five units are fewer than the 14 that begin a drag, so the release is still a click on row 2.
  Input::Move({0, 5}, 1);
  Input::Release(1);
  Step();
  EXPECT_EQ(clicked, "2");
  EXPECT_EQ(y(), 0);
  // 114 - 14 = 100 units reach the list, and the long rest keeps the release from adding more.
  Drag(114, 10, 30);
  EXPECT_EQ(clicked, "2");
  EXPECT_NEAR(y(), 100, 0.01);
  EXPECT_NEAR(ClipOnScreen(), 0, 0.01);
  EXPECT_EQ(list.position().x, 0);
}

TEST_F(ScrollPanelTest, AThrowDiesAwayAlikeAtAnyFrameRate) {
  std::vector<float> ends;
  for (int rate : {30, 60, 144}) {
    scroll.ToStart();
    scroll.momentum = {0, 0.2f};  // 160 units
    // The huge first step lets the first frame pass whatever it is; afterwards each frame is held
    // against the one before.
    float before = 0, step = 1e9f;
    for (int i = 0; i < rate * 3; ++i) {
      Stage::Step(1.0 / rate);
      EXPECT_LE(y() - before, step + 0.3f) << "it never speeds up";
      // exchange hands back the former height while storing the present one, so the difference is
      // the way of this frame.
      step = y() - std::exchange(before, y());
    }
    EXPECT_EQ(scroll.momentum, Vec2());
    ends.push_back(y());
  }
  for (float end : ends) EXPECT_NEAR(end, 160, 0.5);
}

TEST_F(ScrollPanelTest, AFlickCarriesOnAndARestingFingerDoesNot) {
  Drag(60, 4);  // 900 units a second
  float released = y();
  Step(120);
  EXPECT_NEAR(y() - released, 300, 60);
  scroll.ToStart();
  Drag(60, 4, 20);
  released = y();
  Step(120);
  EXPECT_NEAR(y(), released, 1);
}

TEST_F(ScrollPanelTest, BeyondTheEndsItGivesWayAndComesBack) {
  // The finger asks for 200 units beyond the start, and the list yields only a part of them.
  Drag(-214, 10, 10);
  EXPECT_LT(y(), -50);
  EXPECT_GT(y(), -150);
  Step(120);
  EXPECT_NEAR(y(), 0, 0.001);

  // There and back again under one finger.
  Input::Press({0, 0}, 1);
  // The finger ends at -14, where the drag took hold, so the list must be at 0 again: what was
  // held back on the way out may not be counted on the way in.
  for (float at : {-14.f, -150.f, -300.f, -80.f, -14.f}) Input::Move({0, at}, 1);
  Step();
  EXPECT_NEAR(y(), 0, 0.01);
  Input::Release(1);
  Step();

  // Thrown over the far end.
  scroll.momentum = {0, 2};
  float farthest = 0;
  for (int i = 0; i < 180; ++i) {
    Step();
    farthest = std::max(farthest, y());
  }
  EXPECT_GT(farthest, kEnd + 10);
  EXPECT_LT(farthest, kEnd + 150);
  EXPECT_NEAR(y(), kEnd, 0.001);
  EXPECT_NEAR(ClipOnScreen(), 0, 0.01);
}

TEST_F(ScrollPanelTest, AListWithFewWidgetsCanSayHowLongItIs) {
  // The area is 3000 high, which less the window of 300 puts the end at 2700.
  scroll.contentArea = Rect{-200, -2850, 200, 150};
  scroll.momentum = {0, 1};
  Step(180);
  EXPECT_NEAR(y(), 800, 1) << "beyond the last widget";
  scroll.ToEnd();
  EXPECT_EQ(y(), 2700);
  // An empty area returns to measuring the rows, and the end is 300 again.
  scroll.contentArea = Rect{};
  Step(180);
  scroll.ToEnd();
  EXPECT_EQ(y(), kEnd);
}

TEST_F(ScrollPanelTest, APressOnAThrownListOnlyStopsIt) {
  Drag(60, 4);
  Input::Press({0, -60}, 1);
  Step();
  float caught = y();
  Input::Release(1);
  Step(60);
  EXPECT_EQ(y(), caught);
  EXPECT_EQ(clicked, "");
}

TEST_F(ScrollPanelTest, TheSecondTapOfTwoStopsNothing) {
  for (int tap = 0; tap < 2; ++tap) {
    Input::Press({}, 1);
    Input::Release(1);
    Step();
    // The spring starts between the two taps, as if the first click had set it off; the second tap
    // must neither stop it nor count as a click.
    if (tap == 0) scroll.SpringTo({0, 200});
    Step(5);
  }
  Step(90);
  EXPECT_EQ(y(), 200);
  EXPECT_EQ(clicked, "2");
}

TEST_F(ScrollPanelTest, ASpringEndsExactlyAndTellsOnce) {
  int finished = 0;
  scroll.SpringTo({0, 123.4f, 0}, 8, {Forever, [&] { ++finished; }});
  scroll.Enable(false);  // nobody may drag it meanwhile
  Input::Press({}, 1);
  Input::Move({0, 100}, 1);
  Input::Release(1);
  Step(120);
  EXPECT_EQ(y(), 123.4f);
  EXPECT_EQ(finished, 1);
  scroll.Enable(true);
  // This spring is broken off by the press, so it neither arrives at 0 nor reports an end.
  scroll.SpringTo({0, 0, 0}, 8, {Forever, [&] { ++finished; }});
  Step(5);
  Input::Press({}, 1);
  Step(60);
  EXPECT_FALSE(scroll.springing());
  EXPECT_GT(y(), 1);
  EXPECT_EQ(finished, 1);
}

TEST_F(ScrollPanelTest, WhatFitsIsNotDragged) {
  // Four rows are left, 240 high in a window of 300.
  for (int i = 4; i < 10; ++i) list.Child(std::to_string(i))->Hide();
  EXPECT_TRUE(scroll.contentFits());
  int pressed = 0, finished = 0;
  scroll.onPressed = {Forever, [&] { ++pressed; }};
  scroll.onDragFinished = {Forever, [&] { ++finished; }};
  Drag(100, 5);
  Input::Wheel(-1);
  Step(30);
  EXPECT_EQ(y(), 0);
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(finished, 0);
  scroll.onlyWhenNeeded = false;
  Drag(-100, 5, 10);
  EXPECT_LT(y(), -10);
  EXPECT_EQ(finished, 1);
}

TEST_F(ScrollPanelTest, WithoutAClipNothingHoldsIt) {
  panel.clipping = false;
  panel.clipSize = Vec2{};
  scroll.onlyWhenNeeded = false;
  // With no clip there are no ends to pull against, so all 200 units count.
  Drag(-214, 5, 20);
  Step(30);
  EXPECT_NEAR(y(), -200, 0.01);
}

TEST_F(ScrollPanelTest, TheWheelStopsAtTheEnds) {
  // The pointer has to be over the list for the wheel to reach it.
  Input::Move({});
  Input::Wheel(-1);
  Input::Wheel(-1);
  Step(60);
  EXPECT_EQ(y(), 120);
  // A notch is 60 units, so a hundred ask for 6000; the list must stop at 300 without once going
  // over it.
  Input::Wheel(-100);
  for (int i = 0; i < 60; ++i) {
    Step();
    EXPECT_LE(y(), kEnd);
  }
  EXPECT_EQ(y(), kEnd);
}

TEST_F(ScrollPanelTest, PanelAndBarMoveEachOther) {
  Object& object = Object::Create("bar");
  object.SetPosition({300, 0});
  object.Add<TouchArea>().size = Vec2{20, 200};
  ScrollBar& bar = object.Add<ScrollBar>();
  scroll.verticalBar = &bar;
  scroll.Started();
  Step();
  // The window shows 300 of 600, hence one half; likewise 150 of the 300 to scroll gives the value
  // 0.5 below.
  EXPECT_NEAR(bar.barSize, 0.5, 0.0001);
  scroll.MoveTo({0, 150, 0});
  Step();
  EXPECT_NEAR(bar.value, 0.5, 0.0001);
  EXPECT_EQ(y(), 150);
  Input::Press({300, 0});
  Input::Move({300, -500});
  Input::Release();
  Step();
  EXPECT_NEAR(y(), kEnd, 0.01);
  EXPECT_NEAR(ClipOnScreen(), 0, 0.01);
  // The five rows left are exactly as high as the window, which is enough for the bar to go.
  for (int i = 5; i < 10; ++i) list.Child(std::to_string(i))->Hide();
  Step(2);
  EXPECT_FALSE(object.shown());
}

TEST_F(ScrollPanelTest, PositionAndClipCanBePutBackAtAnyTime) {
  Vec3 position = list.position();
  Vec2 clip = panel.clipCentre;
  Input::Press({}, 1);
  Input::Move({0, 150}, 1);
  Step();
  // The list had followed to 136. Put back to 0, it gains only the 20 units the finger still
  // moves, so a drag must add to the present position and not to a remembered one.
  list.SetPosition(position);
  panel.clipCentre = clip;
  Input::Move({0, 170}, 1);
  Step();
  EXPECT_NEAR(y(), 20, 0.01);
  Step(20);
  Input::Release(1);
  Step(60);
  EXPECT_NEAR(y(), 20, 0.5);
  EXPECT_NEAR(ClipOnScreen(), 0, 0.01);
}

TEST_F(ScrollPanelTest, ADragOutlivesTheRowThatItBeganOn) {
  Input::Press({}, 1);
  Input::Move({0, 34}, 1);
  Step();
  list.Child("2")->DestroyNow();
  Input::Move({0, 74}, 1);
  Step();
  EXPECT_NEAR(y(), 60, 0.01);
}

TEST_F(ScrollPanelTest, TheGapsBetweenItemsAreDragged) {
  for (Object* row : list.children()) row->Get<TouchArea>()->Enable(false);
  Drag(114, 5, 20);
  EXPECT_NEAR(y(), 100, 0.01);
  EXPECT_EQ(Input::AreasAt({0, 149}).size(), 1u);  // its area stays where the clip is
  EXPECT_EQ(Input::AreasAt({0, 151}).size(), 0u);
}

// A button lying within the clip keeps its own clicks, but a drag begun on it moves the list, as
// long as it is on the list's layer.
TEST_F(ScrollPanelTest, WhatLiesAroundTheItemsIsClickedAndLeavesTheDragToTheList) {
  Object& button = Object::Create("button");  // within the clip, and earlier in the tree
  button.SetParent(&Object::Create("window"));
  list.SetParent(button.parent());
  button.SetPosition({0, 0});
  button.Add<TouchArea>().size = Vec2{60, 60};
  int clicks = 0;
  button.Add<Button>().click.also = {Forever, [&] { ++clicks; }};
  for (Object* row : list.children()) row->Get<TouchArea>()->Enable(false);
  Input::Tap(button);
  Step();
  EXPECT_EQ(clicks, 1);
  Input::Press({}, 1);
  Input::Move({0, 114}, 1);
  Step(20);
  EXPECT_NEAR(y(), 100, 0.01);
  Input::Release(1);
  Step();

  button.SetPosition({0, 0, -1});  // a layer of its own, such as a box over the window
  Input::Press({}, 1);
  Input::Move({0, -100}, 1);
  Step(20);
  EXPECT_NEAR(y(), 100, 0.01);
}

TEST_F(ScrollPanelTest, AnItemCanNameAnotherPanelOrNone) {
  Object& outside = Object::Create("outside");
  outside.SetPosition({400, 0});
  outside.Add<TouchArea>().size = Vec2{100, 100};
  DragContents& drags = outside.Add<DragContents>();
  drags.panel = &scroll;
  auto drag = [&] {
    Input::Press({400, 0}, 1);
    Input::Move({400, 34}, 1);
    Step(20);
    Input::Release(1);
    Step(30);
    return y();
  };
  EXPECT_NEAR(drag(), 20, 0.5);
  // Switched off, it passes nothing on, and the list keeps the 20 units of the first drag.
  drags.Enable(false);
  EXPECT_NEAR(drag(), 20, 0.5);
}

}  // namespace
