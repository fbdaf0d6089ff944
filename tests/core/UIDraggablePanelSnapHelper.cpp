/*
 * Checks that dragged content settles on a cell, stays within its ends and can be sent to a place
 * over a given time. The tests move the panel through its scroll component and read back where the
 * helper leaves it. Cells are 200 long, and the panel's x runs from 0 down to -1600, the view's
 * 400 less the content's 2000.
 */
#include "core/UIDraggablePanelSnapHelper.h"

#include "Harness.h"
#include "platform/scene/Layout.h"

namespace {

// A view of 400 by 100 on a strip of cells that is 2000 long and begins at the view's left end.
class SnapHelperTest : public Harness {
 protected:
  Object& panel = Layout::Parse(
                      "<scroll size='400 100' dragScale='1 0' class='UIDraggablePanelSnapHelper'>"
                      "<sprite at='800 0' size='2000 100'/></scroll>",
                      "test")
                      ->Create(nullptr);
  UIDraggablePanelSnapHelper& helper = *panel.Get<UIDraggablePanelSnapHelper>();
  ScrollPanel& scroll = *panel.Get<ScrollPanel>();

  float RestingPlace(float released, float momentum = 0) {
    scroll.MoveTo({released, 7});
    scroll.momentum = {momentum, 0};
    scroll.onDragFinished();
    // The helper moves the panel over several frames, so the place is read only after time for it
    // to settle.
    StepFor(3);
    return panel.position().x;
  }
};

TEST_F(SnapHelperTest, ReleasedContentComesToRestOnACell) {
  EXPECT_FLOAT_EQ(RestingPlace(-290), -200);
  EXPECT_EQ(panel.position().y, 0);  // it moves in one direction only
  // Halves go to the even cell: -300 is 1.5 cells and goes to 2, while -500 is 2.5 and goes to 2
  // as well.
  EXPECT_FLOAT_EQ(RestingPlace(-300), -400);
  EXPECT_FLOAT_EQ(RestingPlace(-500), -400);
  // Momentum carries the target onward before a cell is chosen; without it, -290 came to rest at
  // -200.
  EXPECT_FLOAT_EQ(RestingPlace(-290, -0.5), -600);
  EXPECT_EQ(helper.GetCurrentColumnIndex(), 3);
  EXPECT_EQ(helper.GetCurrentRowIndex(), 0);
  EXPECT_FLOAT_EQ(RestingPlace(-1550), -1600);
  EXPECT_FLOAT_EQ(RestingPlace(-1800), -1600);  // the content ends
  EXPECT_FLOAT_EQ(RestingPlace(300), 0);

  helper.Enable(false);
  EXPECT_NE(RestingPlace(-290), -200);
}

TEST_F(SnapHelperTest, ContentShorterThanTheViewStandsAtAnEnd) {
  panel.children()[0]->SetScale({100, 100, 1});
  panel.children()[0]->SetPosition({0, 0});
  // The content now spans -50 to 50 in a view from -200 to 200, so its left ends meet at -200 + 50
  // = -150 and its right ends at 200 - 50 = 150.
  EXPECT_EQ(helper.ConstrainTargetPos({0, 0}).x, -150);
  EXPECT_EQ(helper.ConstrainTargetPos({-400, 0}).x, 150);
}

TEST_F(SnapHelperTest, MovesToAPlaceInItsTime) {
  int finished = 0;
  scroll.momentum = {1, 0};
  helper.MoveToPosition({-5000, 0}, 0.5, Ease::OutQuad, {Forever, [&] { ++finished; }});
  StepFor(0.25);
  // Halfway through its time OutQuad has covered 1 - 0.5 * 0.5 = 0.75 of the way, about -1200;
  // linear motion would only be near -800.
  EXPECT_LT(panel.position().x, -800);
  EXPECT_EQ(finished, 0);
  StepFor(0.5);
  EXPECT_EQ(panel.position().x, -1600);
  // The clip is measured in the panel's own space, so it must shift by as much as the panel, the
  // other way.
  EXPECT_EQ(scroll.panel().clip().centre().x, 1600);  // the view stands still
  EXPECT_EQ(finished, 1);
}

}  // namespace
