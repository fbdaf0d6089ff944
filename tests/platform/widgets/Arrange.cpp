/*
 * Checks the components that place children. The fixture gives a parent object some sprites as
 * children, a test adds a Grid, Table, Anchor or Stretch, and a step of the stage lets it do its
 * work before positions are compared. Coordinates are relative to the parent, and y grows upwards.
 */
#include "platform/widgets/Arrange.h"

#include <gtest/gtest.h>

#include "Harness.h"
#include "platform/drawing/Screen.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

namespace {

class ArrangeTest : public Harness {
 protected:
  Object& Add(std::string name, Vec2 size = {10, 10}) {
    Object& child = Object::Create(std::move(name), &parent);
    child.Add<Sprite>().SetSize(size);
    return child;
  }
  // Lists the children in the order they were added, not the order they are arranged in. Rounding
  // keeps float noise out of the exact comparisons.
  std::vector<Vec2> Places() const {
    std::vector<Vec2> places;
    for (Object* child : parent.children())
      places.push_back({std::round(child->position().x), std::round(child->position().y)});
    return places;
  }
  static void Step() { Stage::Step(1 / 60.0); }
  Object& parent = Object::Create("parent");
};
using Places_ = std::vector<Vec2>;

TEST_F(ArrangeTest, AGridPlacesItsChildren) {
  Grid& grid = parent.Add<Grid>();
  grid.cell = Vec2{100, 50};
  grid.perLine = 2;
  for (auto name : {"c", "a", "b"}) Add(name);
  Step();
  EXPECT_EQ(Places(), (Places_{{0, 0}, {100, 0}, {0, -50}}));
  grid.byName = true;
  Step();
  // By name the cells go to a, b, c, but the list still starts with "c", which now has the third
  // cell.
  EXPECT_EQ(Places(), (Places_{{0, -50}, {0, 0}, {100, 0}}));
  grid.vertical = true;
  grid.centred = true;
  grid.spacing = Vec2{10, 0};
  Step();
  // Two to a column and 110 from column to column: a (0, 0), b (0, -50), c (110, 0). Centring then
  // shifts all by (-55, 25).
  EXPECT_EQ(Places(), (Places_{{55, 25}, {-55, 25}, {-55, -25}}));
  parent.Child("a")->Hide();
  grid.Reposition();
  // Without "a", the other two form one column around the middle. Reposition works at once,
  // without a step.
  EXPECT_EQ(parent.Child("b")->position().xy(), Vec2(0, 25));
}

TEST_F(ArrangeTest, AGridLeavesItsChildrenAloneOnceTheyStand) {
  Grid& grid = parent.Add<Grid>();
  Object& child = Add("a");
  grid.Reposition();
  child.SetPosition({7, 7});  // as a recycling list does, before the first frame and after
  Step();
  Step();
  EXPECT_EQ(child.position(), Vec3(7, 7));
}

TEST_F(ArrangeTest, ATableGivesEachChildItsRoom) {
  Table& table = parent.Add<Table>();
  table.columns = 2;
  table.padding = Vec2{1, 1};
  Add("wide", {40, 10});
  Add("high", {10, 30});
  Add("below", {20, 20});
  Step();
  // The first column is 40 + 2 wide and the first row 30 + 2 high, so "high" is centred at x = 42
  // + 1 + 5 and "below" at y = -(32 + 1 + 10).
  EXPECT_EQ(Places(), (Places_{{21, -6}, {48, -16}, {11, -43}}));
  table.upward = true;
  Step();
  EXPECT_EQ(Places(), (Places_{{21, 26}, {48, 16}, {11, 43}}));
}

TEST_F(ArrangeTest, ATableMakesRoomForANewText) {
  parent.Add<Table>().columns = 2;
  Label& label = Object::Create("label", &parent).Add<Label>();
  label.SetSize({20, 20});
  Object& next = Add("next");
  Step();
  const float before = next.position().x;
  label.text = 1'000'000;
  Step();
  EXPECT_NEAR(next.position().x, before + label.textSize().x, 1);
}

TEST_F(ArrangeTest, AnchorsFollowWhatTheyHoldOnTo) {
  Object& target = Object::Create("target");
  target.Add<Sprite>().SetSize({100, 50});
  parent.SetPosition({10, 10});
  Object& held = Add("held");
  Anchor& anchor = held.Add<Anchor>();
  anchor.side = Side::BottomRight;
  anchor.offset = Vec2{-5, 5};
  Step();
  // Without a widget the anchor holds on to the screen's corner; the parent's (10, 10) is then
  // taken off the offset corner.
  EXPECT_EQ(held.position().xy(), Vec2(Screen::size().x / 2 - 15, -Screen::size().y / 2 - 5));
  anchor.widget = target.Get<Widget>();
  Step();
  // The target's corner (50, -25) plus the offset is (45, -20), less the parent's (10, 10).
  EXPECT_EQ(held.position().xy(), Vec2(35, -30));
  held.SetPosition({1, 2});
  Step();
  EXPECT_EQ(held.position(), Vec3(1, 2)) << "moved on purpose, and the target stands where it was";
  target.SetPosition({100, 0});
  Step();
  EXPECT_EQ(held.position().xy(), Vec2(135, -30));

  Stretch& stretch = Add("stretched").Add<Stretch>();
  stretch.widget = target.Get<Widget>();
  stretch.vertical = false;
  stretch.relative = Vec2{0.5f, 1};
  Step();
  // Half of the target's width of 100; the height keeps the sprite's own 10.
  EXPECT_EQ(stretch.object().scale(), Vec3(50, 10, 1));
}

}  // namespace
