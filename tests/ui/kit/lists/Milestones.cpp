/*
 * Checks where two kinds of centring grid put their children, and how a progress bar built on one
 * of them spreads, fills, scrolls and snaps its row of nodes. Layouts are written as text and
 * created as live objects, and a short step lets them settle before positions are read. The grid
 * tests compare places as strings; the bar tests measure from the left end of a window 500 wide.
 */
#include "Harness.h"
#include "platform/scene/Input.h"
#include "ui/kit/lists/CommonDragProgressBar.h"

namespace {

struct Clicked : Component {
  int clicks = 0;
  void OnClick() { ++clicks; }
  CALLS(Clicked, OnClick)
};

// Centring grids.

class CentringGrids : public Harness {
 protected:
  template <class T>
  static T& Make(std::string_view settings, int children) {
    std::string layout = fmt::format("<object class='{}' {}>", ComponentKind::Of<T>().name, settings);
    for (int i = 0; i < children; ++i) layout += "<sprite size='80 60' class='Clicked TouchArea'/>";
    T& grid = *Layout::Parse(layout + "</object>", "grid")->Create(nullptr).template Get<T>();
    StepFor(0.02);
    return grid;
  }
  static std::string Places(const Grid& grid) {
    std::string all;
    for (Object* child : grid.object().children()) {
      // Adding 0.f turns a negative zero into a plain one, which would otherwise print as -0.
      all += fmt::format("{}{:g},{:g}", all.empty() ? "" : " ", child->position().x + 0.f,
                         child->position().y + 0.f);
    }
    return all;
  }
};

TEST_F(CentringGrids, ARowStandsAroundItsMiddle) {
  struct Case {
    std::string_view settings, places;
    int children;
  };
  for (auto& [settings, places, children] : {
           // Three cells of 100 start at -(3 - 1) * 100 / 2 = -100. The shift counts children and
           // not columns: two children in one column are both moved by -50, as a row of two would
           // be. The vertical and the byName grids start at 0 instead.
           Case{"cell='100 60'", "-100,0 0,0 100,0", 3},
           Case{"cell='100 60' perLine='1'", "-50,0 -50,-60", 2},
           Case{"cell='100 60' vertical='true'", "0,0 0,-60", 2},
           Case{"cell='100 60' byName='true'", "0,0 100,0", 2},
       }) {
    EXPECT_EQ(Places(Make<UIGridCenterSort>(settings, children)), places) << settings;
  }
  auto& grid = Make<UIGridCenterSort>("cell='100 60'", 3);
  // The hidden child keeps its old place, and the other two are centred as a row of two.
  grid.object().children()[0]->Hide();
  grid.Reposition();
  EXPECT_EQ(Places(grid), "-100,0 -50,0 50,0");
}

TEST_F(CentringGrids, ABlockStandsBesideItsPoint) {
  struct Case {
    std::string_view settings, places;
    int children;
    Vec2 size;
  };
  for (auto& [settings, places, children, size] : {
           // Five cells and four gaps take 5 * 100 + 4 * 10 = 540, so the first centre is at -270
           // + 50 = -220 and the next one 110 further. With the left anchor the block begins at
           // the point itself.
           Case{"spacing='10 0'", "-220,0 -110,0 0,0 110,0 220,0", 5, {540, 80}},
           Case{"spacing='10 0' anchor='left'", "50,0 160,0 270,0 380,0 490,0", 5, {540, 80}},
           Case{"perLine='2' anchor='topLeft' CellOffsetX='7'", "57,-40 157,-40 57,-120", 3, {200, 160}},
           Case{
               "perLine='2' vertical='true' anchor='bottomRight'", "-150,120 -150,40 -50,120", 3, {200, 160}},
           Case{"perLine='5' spacing='10 0'", "-220,0 -110,0", 2, {540, 80}},  // the line keeps its room
           Case{"", "", 0, {}},
       }) {
    auto& grid = Make<UIGridCenterSortV2>(fmt::format("cell='100 80' {}", settings), children);
    EXPECT_EQ(Places(grid), places) << settings;
    EXPECT_EQ((Vec2{grid.GridWidth, grid.GridHeight}), size) << settings;
  }
}

TEST_F(CentringGrids, GapsAreDraggedAndClickedThrough) {
  // The items are centred at -160, -10, 140 and 290, which leaves a gap from 30 to 100 for the
  // touch at 65. The row is 530 wide in a window of 400, so there is room to drag it.
  Object& root = Layout::Parse(R"(
      <object>
        <object name="behind" class="Clicked"><touch size="400 300"/></object>
        <sprite name="back" size="400 300" class="Clicked TouchArea"/>
        <scroll size="400 100" dragScale="1 0">
          <object class="UIGridCenterSortV2" cell="80 60" spacing="70 0" anchor="left" CellOffsetX="-200" isSetDragBG="true">
            <sprite size="80 60" class="Clicked TouchArea"/><sprite size="80 60" class="Clicked TouchArea"/>
            <sprite size="80 60" class="Clicked TouchArea"/><sprite size="80 60" class="Clicked TouchArea"/>
          </object>
        </scroll>
      </object>)",
                               "gaps")
                     ->Create(nullptr);
  StepFor(0.02);
  auto* back = root.Child("back")->Get<Clicked>();
  auto* grid = root.GetBelow<UIGridCenterSortV2>();
  auto* item = grid->object().children()[1]->Get<Clicked>();
  auto click = [](Vec2 at, Vec2 way) {
    Input::Press(at, 1);
    StepFor(0.02);
    Input::Move(at + way, 1);
    StepFor(0.02);
    Input::Release(1);
    StepFor(0.02);
  };
  click({-10, 0}, {});
  EXPECT_EQ(item->clicks, 1);
  EXPECT_EQ(back->clicks, 0);
  click({65, 0}, {});  // between two items
  EXPECT_EQ(item->clicks, 1);
  EXPECT_EQ(back->clicks, 1);
  float before = grid->object().ToWorld({}).x;
  click({65, 0}, {-60, 0});
  EXPECT_EQ(back->clicks, 1);
  EXPECT_LT(grid->object().ToWorld({}).x, before - 20);
}

// The bar with milestones: nodes of 70 in a window of 500.

class Milestones : public Harness {
 protected:
  static constexpr std::string_view kLayout = R"(
      <object class="CommonDragProgressBar">
        <scroll field="draggablePanel" size="500 90" dragScale="1 0">
          <sprite field="spr_progress" sprite="bar" size="500 18"/>
          <sprite field="spr_progress_filled" sprite="barFill" size="500 14" pivot="left" depth="1"/>
          <object field="nodeGrid" class="UIGridCenterSortV2" at="-250 0" cell="70 0"/>
        </scroll>
        <sprite field="canScrollLeftObject" at="-270 0" size="20 20"/>
        <sprite field="canScrollRightObject" at="270 0" size="20 20"/>
        <template field="obj_progress_node_template" class="Clicked TouchArea"><sprite size="56 56"/></template>
      </object>)";
  Milestones() { StepFor(0.02); }
  // From the window's left end.
  float Left(const Widget& widget) const { return widget.object().ToWorld({widget.area().left, 0}).x + 250; }
  // Valid only for a node of the last Rebuild; the world's origin is the window's middle, hence
  // the 250.
  float Centre(int node) const { return nodes[static_cast<std::size_t>(node)]->ToWorld({}).x + 250; }
  void Rebuild(int count) {
    nodes = bar.RebuildNodes(count);
    StepFor(0.02);
  }

  CommonDragProgressBar& bar = *Layout::Parse(kLayout, "bar")->Create(nullptr).Get<CommonDragProgressBar>();
  std::vector<Object*> nodes;
};

TEST_F(Milestones, AShortRowIsSpreadAndALongOneIsDragged) {
  Rebuild(3);
  // A row that fits keeps 6 free at both ends: 500 - 12 = 488. The three nodes take 210, and the
  // remaining 278 are shared by two gaps of 139.
  EXPECT_EQ(bar.spr_progress->size().x, 488);
  EXPECT_NEAR(Left(*bar.spr_progress), 6, 0.01);
  EXPECT_NEAR(Centre(0), 6 + 35, 0.01);
  EXPECT_NEAR(Centre(1) - Centre(0), 70 + 139, 0.01);
  EXPECT_NEAR(Centre(2), 494 - 35, 0.01);
  EXPECT_TRUE(bar.draggablePanel->contentFits());
  EXPECT_FALSE(bar.canScrollRightObject->shown());

  Rebuild(10);
  // Ten nodes do not fit, so the gaps are 30 and the track grows to 10 * 70 + 9 * 30 = 970,
  // without the free 6 at its start.
  EXPECT_EQ(bar.spr_progress->size().x, 970);
  EXPECT_NEAR(Centre(1) - Centre(0), 100, 0.01);
  EXPECT_NEAR(Left(*bar.spr_progress), 0, 0.01);
  EXPECT_FALSE(bar.canScrollLeftObject->shown());
  EXPECT_TRUE(bar.canScrollRightObject->shown());

  Rebuild(1);
  EXPECT_NEAR(Centre(0), 494 - 35, 0.01);
  Rebuild(0);
  EXPECT_EQ(bar.spr_progress->size().x, 0);
  EXPECT_TRUE(nodes.empty());
}

TEST_F(Milestones, TheFillReachesANodeWithItsValue) {
  Rebuild(10);  // their centres are 35, 135, 235 … and the end of the track, 970
  std::vector<std::int64_t> steps;
  for (int i = 1; i <= 10; ++i) steps.push_back(i * 100);
  struct Case {
    int value;
    float width;
  };
  // Between two nodes the fill grows evenly: 150 is halfway from 100 to 200, so it ends at (35 +
  // 135) / 2 = 85. The last value reaches the end of the track at 970, not its node's centre at
  // 935, and larger values stay there.
  for (auto [value, width] :
       {Case{0, 0}, Case{50, 17.5f}, Case{100, 35}, Case{150, 85}, Case{1000, 970}, Case{9999, 970}}) {
    bar.SetFilledProgress(value, steps);
    EXPECT_NEAR(bar.spr_progress_filled->size().x, width, 0.01) << value;
    EXPECT_EQ(bar.spr_progress_filled->object().shown(), width > 0);
  }
  EXPECT_NEAR(bar.CalculateFilledWidth({100, 100, 300}, 100), 35, 0.01)
      << "the first of two equal ones counts";
  EXPECT_EQ(bar.CalculateFilledWidth({}, 100), 0);
  // The only step is also the last, so it lies at 970; it does not fit in 32 bits.
  EXPECT_EQ(bar.CalculateFilledWidth({5'000'000'000}, 2'000'000'000), 970 * 0.4f);
}

TEST_F(Milestones, ANodeIsBroughtIntoView) {
  Rebuild(10);
  EXPECT_FALSE(bar.EnsureNodeVisible(2, false));
  // Node 6 is centred at 635, so the row moves by 147, just far enough to bring that centre to
  // 488.
  EXPECT_TRUE(bar.EnsureNodeVisible(6, false));
  EXPECT_NEAR(Centre(6), 500 - 12, 0.01);
  EXPECT_TRUE(bar.MoveToNode(5));
  StepFor(2);
  EXPECT_NEAR(Centre(5), 250, 0.5);
  // Centring node 9 would take a shift of 935 - 250 = 685, but the track has only 970 - 500 = 470
  // to give, which leaves the node at 465.
  EXPECT_TRUE(bar.MoveToNode(9));
  StepFor(2);
  EXPECT_NEAR(Centre(9), 500 - 35, 0.5) << "no further than the end of the track";
  EXPECT_FALSE(bar.canScrollRightObject->shown());
  EXPECT_FALSE(bar.EnsureNodeVisible(10));
}

TEST_F(Milestones, ItIsDraggedAnywhereAndItsNodesAreClicked) {
  bar.snapToNearestNodeOnDragFinished = true;
  Rebuild(10);
  auto* node = nodes[2]->Get<Clicked>();
  Input::Tap(*nodes[2]);
  StepFor(0.02);
  EXPECT_EQ(node->clicks, 1);
  struct Case {
    float from, way;
  };
  for (auto [from, way] : {Case{270, -280}, Case{0, 150}}) {  // beside the window, and on a node
    float before = Centre(0);
    Input::Press({from, 0}, 1);
    for (int i = 1; i <= 20; ++i) {
      Input::Move({from + way * static_cast<float>(i) / 20, 0}, 1);
      StepFor(1 / 60.0);
    }
    StepFor(0.5);
    Input::Release(1);
    StepFor(2);
    // Snapping adds up to half the distance between nodes: the second drag leaves nodes at 200 and
    // 300, both 50 from the middle, so the tolerance has to be more than 50.
    EXPECT_NEAR(Centre(0) - before, way, 65);
    EXPECT_NEAR(std::remainder(Centre(0) - 250, 100), 0, 0.5) << "a node comes to rest in the middle";
  }
}

}  // namespace
