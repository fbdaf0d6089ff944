/*
 * Feeds presses, moves, wheel and keys into Input and checks what the touched components hear.
 * Input only queues what happens; the next frame hands it out in order and then works out the
 * hover, which is why the tests step before they compare. A Feeler on each touch area writes the
 * calls down as words, so one string shows both their kind and their order. The Hurry tests add
 * time: a tap that follows quickly on another is dropped if it would hit something that has only
 * just appeared.
 */
#include "platform/scene/Input.h"

#include <gtest/gtest.h>

#include "Harness.h"
#include "platform/widgets/Widgets.h"

namespace {

// Writes down what it feels.
struct Feeler : Component {
  void OnPress(bool down) { felt += down ? "press " : "release "; }
  void OnClick() {
    felt += "click ";
    if (onClick) onClick();
  }
  void OnDoubleClick() { felt += "double "; }
  void OnHover(bool over) { felt += over ? "over " : "out "; }
  void OnDrag(Vec2 distance) {
    felt += "drag ";
    dragged = dragged + distance;
  }
  void OnDragFinished() { felt += "dragged "; }
  void OnScroll(float steps) { felt += steps > 0 ? "up " : "down "; }
  // Hands over the record and empties it, so the next look shows only what came since.
  std::string Felt() { return std::exchange(felt, {}); }
  CALLS(Feeler, OnPress, OnClick, OnDoubleClick, OnHover, OnDrag, OnDragFinished, OnScroll)
  std::string felt;
  Vec2 dragged;
  std::function<void()> onClick;
};

class InputTest : public Harness {
 protected:
  // The size is centred on the place: the default area at {0, 0} reaches from -50 to 50 both ways.
  static Feeler& Area(std::string name, Vec3 place = {}, Object* parent = nullptr, Vec2 size = {100, 100}) {
    Object& object = Object::Create(std::move(name), parent);
    object.SetPosition(place);
    object.Add<TouchArea>().size = size;
    return object.Add<Feeler>();
  }
  static void Step() { Stage::Step(1 / 60.0); }
  // Gives the name of the area that a touch at the point would reach, or an empty string where
  // there is none.
  static std::string Front(Vec2 point = {}) {
    auto areas = Input::AreasAt(point);
    return areas.empty() ? "" : areas.front()->object().name();
  }
};

TEST_F(InputTest, APressBecomesAClickOrADrag) {
  constexpr std::int64_t kFinger = 7;
  struct Case {
    std::int64_t finger;
    std::vector<Vec2> moves;
    std::string felt;
  };
  // The limit between click and drag lies from 4 to 8 for the mouse and from 8 to 20 for a finger.
  // Once a drag has begun, coming back to the start does not make it a click again.
  const std::vector<Case> cases{
      {Input::kMouse, {}, "press release click "},
      {Input::kMouse, {{4, 0}}, "press release click "},
      {Input::kMouse, {{8, 0}}, "press drag release dragged "},
      {Input::kMouse, {{8, 0}, {0, 0}}, "press drag drag release dragged "},
      {kFinger, {{8, 0}}, "press release click "},
      {kFinger, {{20, 0}}, "press drag release dragged "},
  };
  for (const Case& each : cases) {
    Input::Restart();
    Feeler& area = Area("area");
    Input::Press({}, each.finger);
    for (Vec2 move : each.moves) Input::Move(move, each.finger);
    Input::Release(each.finger);
    EXPECT_EQ(area.felt, "") << "before the frame";
    Step();
    std::string felt = area.Felt();
    // The hover comes last in the frame and is not what is compared here, so its five characters
    // are cut off.
    if (felt.ends_with("over ")) felt.resize(felt.size() - 5);
    EXPECT_EQ(felt, each.felt);
    area.object().DestroyNow();
  }
}

TEST_F(InputTest, ADragStartsWithoutAJumpAndKnowsItsDistance) {
  Feeler& area = Area("area");
  Input::Press({10, 0});
  Input::Move({10, 30});
  Input::Move({10, 50});
  Step();
  // The way up to the threshold is left out of what OnDrag hands on, so the thing does not jump
  // when the drag begins; DragDistance counts from the press and gives the full 50.
  EXPECT_EQ(area.dragged, Vec2(0, 50 - Input::ClickThreshold()));
  EXPECT_EQ(Input::DragDistance(), Vec2(0, 50));
}

TEST_F(InputTest, OnlyTheFirstFingerActs) {
  Feeler &left = Area("left", {-200, 0}), &right = Area("right", {200, 0});
  Input::Press({-200, 0}, 1);
  // Finger 1 is still down, so this press and the move and release that follow it are dropped.
  // Finger 2 counts again once finger 1 has let go, which gives right its single click.
  Input::Press({200, 0}, 2);
  Input::Move({200, 50}, 2);
  Input::Release(2);
  Input::Release(1);
  Input::Press({200, 0}, 2);
  Input::Release(2);
  Step();
  EXPECT_EQ(left.felt, "press release click ");
  EXPECT_EQ(right.felt, "press release click ");
}

TEST_F(InputTest, ReleasedElsewhereIsNoClick) {
  // The list slides away under a finger that does not move.
  Feeler &below = Area("below", {0, 0, 1}), &front = Area("front");
  Input::Press({});
  Step();
  front.object().SetPosition({300, 0});
  Input::Release();
  Step();
  // The area that was pressed gets the release although it has moved away; neither it nor the one
  // now under the finger gets a click.
  EXPECT_EQ(front.felt, "press over release out ");
  EXPECT_EQ(below.felt, "over ");
}

// Each step adds a stronger reason to be in front than the one before: order among siblings, then
// sprite depth, then the panel's sortingOrder, then z. The second half takes the winners away one
// after another, so the earlier ones come to light again.
TEST_F(InputTest, TheFrontMostAreaIsTouched) {
  Object& root = Object::Create("root");
  Area("first", {}, &root);
  Area("second", {}, &root);
  EXPECT_EQ(Front(), "second");  // the later one
  root.Child("first")->Add<Sprite>().depth = 1;
  root.Child("first")->SetScale({1, 1, 1});
  EXPECT_EQ(Front(), "first");  // the greater depth
  Object& panel = Object::Create("panel");
  // Puts the panel first among its siblings, so that it cannot win merely by being the later one.
  panel.SetIndex(0);
  panel.Add<UIPanel>().sortingOrder = 5;
  Area("inPanel", {}, &panel);
  EXPECT_EQ(Front(), "inPanel");  // the panel that is drawn later
  Area("near", {0, 0, -1}, &root);
  EXPECT_EQ(Front(), "near");  // the smaller z
  EXPECT_EQ(Input::AreasAt({}).size(), 4u);

  // Nobody is there who is switched off, hidden, parked or clipped.
  root.Child("near")->Get<TouchArea>()->Enable(false);
  EXPECT_EQ(Front(), "inPanel");
  panel.SetPosition({0, 0, -100000});
  EXPECT_EQ(Front(), "first");
  root.Child("first")->Hide();
  EXPECT_EQ(Front(), "second");
  UIPanel& clip = root.Add<UIPanel>();
  clip.clipping = true;
  // The clip reaches from y 25 to 175, so {0, 0} falls outside while {0, 40} is inside both the
  // clip and the area.
  clip.clipCentre = Vec2{0, 100};
  clip.clipSize = Vec2{200, 150};
  EXPECT_EQ(Front(), "");
  EXPECT_EQ(Front({0, 40}), "second");
}

TEST_F(InputTest, AContainerDoesNotCoverWhatIsInside) {
  Feeler& list = Area("list", {}, nullptr, {400, 400});
  Object& item = Area("item", {}, &list.object()).object();
  Object::Create("picture", &item).Add<Sprite>().depth = 3;
  // The ornament has the greatest depth but belongs to the list itself; it must not lift the list
  // above the item inside it.
  Object::Create("ornament", &list.object()).Add<Sprite>().depth = 9;
  EXPECT_EQ(Front(), "item");
}

TEST_F(InputTest, ShapesTurnAndScale) {
  Feeler& area = Area("area", {100, 0});
  area.object().SetRotation({0, 0, 45});
  area.object().SetScale({2, 2, 1});
  // Half the diagonal is 50 * 2 * 1.414, about 141, so the corner reaches x = 241. The next point
  // lies 90 off both ways, which only the unturned square would hold.
  EXPECT_EQ(Front({230, 0}), "area");  // in its corner
  EXPECT_EQ(Front({190, 90}), "");
  area.object().SetRotation({});
  // The polygon replaces the square and is given before scaling: {190, 60} becomes {45, 30}, which
  // is inside. {15, 30} and {-5, -5} are outside, though the square would hold them.
  area.object().Get<TouchArea>()->polygon = std::vector<Vec2>{{0, 0}, {50, 0}, {50, 50}, {25, 10}};
  EXPECT_EQ(Front({190, 60}), "area");
  EXPECT_EQ(Front({130, 60}), "");
  EXPECT_EQ(Front({90, -10}), "");
}

TEST_F(InputTest, TwoQuickClicksAreADoubleClick) {
  Feeler& area = Area("area");
  auto tap = [&](double wait) {
    Stage::Step(wait);
    Input::Tap(area.object());
    Step();
    return area.Felt();
  };
  EXPECT_EQ(tap(1), "press release click over ");
  EXPECT_EQ(tap(0.2), "press release click double ");
  EXPECT_EQ(tap(0.2), "press release click ");  // a third one begins anew
  EXPECT_EQ(tap(1), "press release click ");
}

// A shop's button opens a question in front of it, and touching that closes it again.
class Hurry : public InputTest {
 protected:
  Hurry() {
    shop_.onClick = [this] { question_.object().Show(); };
    question_.onClick = [this] { question_.object().Hide(); };
    question_.object().Hide();
  }
  // Lets one frame pass, so taps that follow each other directly are 1/60 of a second apart.
  static void Tap(Vec2 point = {}) {
    Input::Press(point, 1);
    Input::Release(1);
    Step();
  }
  bool AsksAfter(double wait, Vec2 point = {}) {
    // Tap steps one frame itself, so the wait is shortened by that much and the taps lie exactly
    // wait apart.
    StepFor(wait - 1 / 60.0);
    Tap(point);
    return question_.object().shown();
  }
  Feeler &shop_ = Area("shop", {}, nullptr, {600, 600}), &question_ = Area("question", {0, 0, -1});
};

TEST_F(Hurry, TheSecondTapOfTwoIsNotMeantForWhatHasComeThere) {
  // The second tap of each pair would close the question just opened, or open it again just after
  // it was closed; both have to be dropped. Up to 0.3 seconds counts as hurried, while the next
  // test shows that 0.35 does not.
  for (const double pause : {0.05, 0.1, 0.2, 0.3}) {
    EXPECT_TRUE(AsksAfter(1));
    EXPECT_TRUE(AsksAfter(pause, {30, 5})) << pause;
    EXPECT_FALSE(AsksAfter(1));
    EXPECT_FALSE(AsksAfter(pause)) << pause << ": nor for what has come to light";
  }
}

TEST_F(Hurry, WhoTapsEveryThirdOfASecondMeansIt) {
  for (const bool asks : {true, false, true, false}) EXPECT_EQ(AsksAfter(0.35), asks);
}

TEST_F(Hurry, WhatStandsStillTakesEveryTap) {
  Feeler &plus = Area("plus", {200, 0, -1}), &minus = Area("minus", {260, 0, -1}, nullptr, {20, 20});
  // Frames apart, these taps still all count, because neither area has appeared or changed since
  // the tap before.
  for (const Vec2 point : {Vec2{200, 0}, {200, 0}, {260, 0}}) Tap(point);
  EXPECT_EQ(plus.felt, "press release click press release click double ");
  EXPECT_EQ(minus.felt, "press release click ");
}

TEST_F(Hurry, WhatIsSwitchedOnByTwoTapsStaysOn) {
  Feeler& choice = Area("choice", {200, 0, -1});
  Object& tick = Object::Create("tick", &choice.object());
  tick.Add<Sprite>();
  tick.Hide();
  choice.onClick = [&] { tick.Show(!tick.shown()); };
  const auto isOnAfter = [&](double wait) {
    StepFor(wait - 1 / 60.0);
    Tap({200, 0});
    return tick.shown();
  };
  for (const double pause : {0.05, 0.15, 0.3}) {
    EXPECT_TRUE(isOnAfter(1));
    // The area itself was there all along, but the first tap changed what is shown in it, so a
    // quick second one must not undo that.
    EXPECT_TRUE(isOnAfter(pause)) << pause;
    EXPECT_FALSE(isOnAfter(0.35));
  }
  const Feeler& next = Area("next choice", {200, 60, -1}, nullptr, {100, 40});
  EXPECT_TRUE(isOnAfter(1));
  // Both areas cover this point, as choice ends at y 50 and next begins at 40. The later one is in
  // front, and it has not changed, so even an immediate tap counts.
  Tap({200, 41});
  EXPECT_EQ(next.felt, "press release click ");
}

TEST_F(Hurry, WhatStandsBesideIsMeantThoughTheFirstHasGone) {
  std::vector<Feeler*> hand;
  // Cards 74 wide stand edge to edge, so each tap hits a neighbour that was there before the last
  // card vanished.
  for (const float x : {-74.f, 0.f, 74.f, 148.f}) {
    Feeler& card = *hand.emplace_back(&Area("card", {x, 0, -1}, nullptr, {74, 74}));
    card.onClick = [&card] { card.object().Hide(); };
  }
  for (const Feeler* card : hand) {
    StepFor(0.1);
    Tap(card->object().position().xy());
    EXPECT_FALSE(card->object().shown());
  }
}

TEST_F(Hurry, ATalkIsTappedOnAsFastAsAnybodyLikes) {
  for (Feeler* line : {&shop_, &question_}) line->object().tag = "Talk";
  for (const bool asks : {true, false, true}) EXPECT_EQ(AsksAfter(0.1), asks);
}

TEST_F(Hurry, ADragMayBeginOnWhatHasJustCome) {
  Tap();
  question_.Felt();
  Input::Press({}, 1);
  Input::Move({50, 0}, 1);
  Input::Release(1);
  Step();
  // Only a click is held back from something new; press and drag go through at once.
  EXPECT_EQ(question_.felt, "press drag release dragged ");
}

TEST_F(Hurry, AFrameThatTakesLongHidesNoSecondTap) {
  Tap();
  Step();
  Input::Press({}, 1);
  Input::Release(1);
  // The tap came a frame or so after the first one. It has to be judged by when it was made, not
  // by the clock after this long frame.
  Stage::Step(0.5);
  EXPECT_TRUE(question_.object().shown());
}

TEST_F(Hurry, WhatComesByItselfHasToBeSeenFirst) {
  StepFor(1);
  Input::CameToFront(0.2);
  // The first round falls within the 0.2 seconds and is dropped, Escape included; the second comes
  // after them. The tap is at x = 200, beside the question, which ends at 50.
  for (const char* felt : {"", "press release click "}) {
    Tap({200, 0});
    Input::KeyDown("Escape");
    Step();
    EXPECT_EQ(shop_.Felt(), felt);
    EXPECT_EQ(Input::WentDown("Escape"), *felt != 0);
    StepFor(0.2);
  }
}

TEST_F(Hurry, WhatHasKeptHimWaitingHasToBeSeenFirst) {
  Tap({200, 0});
  shop_.Felt();
  // Long enough that the earlier tap no longer makes the next one hurried; what drops it is
  // CameToFront alone.
  StepFor(0.36);
  Input::CameToFront(0.2);
  Step();
  for (const char* felt : {"", "press release click "}) {
    Tap({200, 0});
    EXPECT_EQ(shop_.Felt(), felt);
    StepFor(0.2);
  }
}

TEST_F(Hurry, WhatComesDuringASeriesOfPressesIsNotBroughtByThem) {
  shop_.onClick = [this] { Input::ShowsOthers(shop_.object()); };  // each buys something
  const auto press = [&] {
    Tap({200, 0});
    StepFor(0.33);
    return !shop_.Felt().empty();
  };
  EXPECT_TRUE(press() && press() && press());
  // The presses are about 0.35 seconds apart: the first comes at once and the second at 0.35, both
  // within 0.4, and the third at 0.69 is heard again.
  Input::CameToFront(0.4);
  EXPECT_FALSE(press());
  EXPECT_FALSE(press());
  EXPECT_TRUE(press());
}

TEST_F(InputTest, AnAreaThatGoesWhilePressedEndsCleanly) {
  using End = std::function<void(Feeler&)>;
  // Hiding or switching off still brings the release and the out; destroying brings nothing more.
  const std::vector<std::pair<std::string, End>> ends{
      {"press over release out ", [](Feeler& area) { area.object().Hide(); }},
      {"press over release out ", [](Feeler& area) { area.object().Get<TouchArea>()->Enable(false); }},
      {"press over ", [](Feeler& area) { area.object().DestroyNow(); }},
  };
  for (auto& [felt, end] : ends) {
    Input::Restart();
    Feeler& area = Area("area");
    Input::Press({});
    Step();
    end(area);
    // Copied before the next frame, because a destroyed Feeler cannot be read after it.
    std::string heard = area.felt;  // a destroyed one stands until the frame is over
    if (area.alive()) {
      Step();
      area.object().Show();
      area.object().Get<TouchArea>()->Enable(true);
      Input::Release();
      Step();
      // Only the beginning is compared, since the area is shown again under the mouse and may hear
      // more. That late release must not turn the old press into a click.
      heard = area.felt.substr(0, felt.size());
      EXPECT_EQ(area.felt.find("click"), area.felt.npos);
      area.object().DestroyNow();
    }
    EXPECT_EQ(heard, felt);
    Step();
  }
  // Inside its own click, with a second click on the way.
  Feeler& area = Area("area");
  area.onClick = [&] { area.object().DestroyNow(); };
  Input::Tap(area.object());
  // Both taps are queued before the frame; the first click destroys the target of the second,
  // which must then reach nobody.
  Input::Tap(area.object());
  Step();
  EXPECT_EQ(Input::Touched(), nullptr);
}

TEST_F(InputTest, ComponentsThatAreOffHearNothing) {
  Feeler& area = Area("area");
  area.Enable(false);
  Input::Tap(area.object());
  Step();
  // Press, click and hover are held back from a component that is off, but the release still
  // comes.
  EXPECT_EQ(area.felt, "release ");  // an end harms nobody
}

TEST_F(InputTest, HoverFollowsTheSceneAndTheMouse) {
  Feeler& area = Area("area");
  Input::Move({});
  Step();
  EXPECT_EQ(area.Felt(), "over ");
  EXPECT_EQ(Input::Hovered(), &area.object());
  area.object().SetPosition({500, 0});
  Step();
  EXPECT_EQ(area.Felt(), "out ");
  Input::Wheel(1);
  Input::Move({500, 0});
  Input::Wheel(-1);
  Step();
  // Each event is taken at the place the mouse had at that moment: the first wheel step happens at
  // {0, 0}, where nothing is left, and is heard by nobody.
  EXPECT_EQ(area.Felt(), "down over ");
}

TEST_F(InputTest, KeysAreDownForOneFrame) {
  Input::Key("Escape");
  Input::KeyDown("A");
  EXPECT_FALSE(Input::WentDown("Escape"));
  Step();
  EXPECT_TRUE(Input::WentDown("Escape"));
  EXPECT_FALSE(Input::IsHeld("Escape"));
  // A repeat, as a held key sends it: the key stays held but does not go down a second time.
  Input::KeyDown("A", true);
  Step();
  EXPECT_FALSE(Input::WentDown("Escape"));
  EXPECT_FALSE(Input::WentDown("A"));
  EXPECT_TRUE(Input::IsHeld("A"));
}

}  // namespace
