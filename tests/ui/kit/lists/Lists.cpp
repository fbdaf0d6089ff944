/*
 * Checks how lists fill, reuse and move their rows: grids that show one row per entry, recycled
 * lists that move a few rows along a long one, and a virtual view that has items for little more
 * than what is seen. Each test parses a small layout, fills the list and then scrolls it by calls,
 * by a bar or by a simulated finger. Results are read from the labels on the screen or from
 * clicks, which travel from a row up to the window. Most expected numbers follow from the sizes in
 * the layouts, so changing a size there means working them out again.
 */
#include "platform/look/Look.h"
#include "platform/values/Json.h"
#include "ui/kit/Kit.h"
#include "ui/kit/lists/CentredRow.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/lists/FittingGrid.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

namespace {

// What a list shows, one after the other from the top or the left: "3 4 5".
std::string Shown(const Object& list) {
  // The flag leaves hidden labels out. Lists keep spare rows hidden, and those must not count as
  // shown.
  std::vector<Label*> labels = list.AllBelow<Label>(true);
  // World y grows upwards, so it is negated to begin at the top. Rounding it puts labels of one
  // line level even if they differ by a fraction, and then x decides.
  std::ranges::sort(labels, {}, [](const Label* label) {
    Vec3 at = label->object().ToWorld({});
    return std::pair(-std::round(at.y), at.x);
  });
  std::string all;
  // A label without text still brings its space, so an empty row between 1 and 3 reads "1  3".
  for (const Label* label : labels) all += (all.empty() ? "" : " ") + *label->text;
  return all;
}

// The row used by most layouts here. Show takes an entry of Json and can be handed to a list as
// its filler. A click is passed upwards by name, with the row's object, until something takes
// OnClickRow.
struct ListRow : Component {
  FIELD(Label, label);
  void Show(const Json& entry) { label->text = entry.text(); }
  void ShowSelected(bool selected) { label->color = selected ? Look::kGold : Color(); }
  void OnClick() { object().CallAbove("OnClickRow", &object()); }
  CALLS(ListRow, OnClick)
};
// A second kind of row, needed to see what a grid does when it is given another template.
struct OtherRow : Component {
  FIELD(Label, label);
  CALLS(OtherRow)
};
// Stands at the root of the layouts whose rows are clicked. It notes the text the row has at that
// moment, so a recycled row answers with its present entry.
struct ListWindow : Component {
  std::string clicked;
  void OnClickRow(Object& row) { clicked = row.Get<ListRow>()->label->text; }
  CALLS(ListWindow, OnClickRow)
};

// Lists in a real client, moved by a finger.
class Lists : public Kit {
 protected:
  // Builds the layout under the view and returns the first T in it. An earlier window is not
  // removed, so a test that opens several has to destroy them or place them apart.
  template <class T>
  T& Open(std::string_view layout) {
    window_ = &Layout::Parse(layout, "lists")->Create(camera->Child("view"));
    return *window_->GetBelow<T>();
  }
  // A throw in so many frames, or a drag whose finger rests before it is lifted.
  static void Drag(Vec2 from, Vec2 way, int frames = 6, bool rest = false) {
    Input::Press(from, 1);
    for (int i = 1; i <= frames; ++i) {
      // Each move is measured from the start and not from the last point, so the finger ends
      // exactly at from + way. Fewer frames for the same way make a faster throw: 280 in 4 frames
      // is 70 a frame.
      Input::Move(from + way * (static_cast<float>(i) / static_cast<float>(frames)), 1);
      StepFor(1 / 60.0);
    }
    // Half a second without movement takes the speed out of the finger, so lifting it throws
    // nothing.
    if (rest) StepFor(0.5);
    Input::Release(1);
    // One more frame lets the list take note that the finger has gone.
    StepFor(1 / 60.0);
  }
  std::string ClickAt(Vec2 point) {
    auto* window = window_->Get<ListWindow>();
    // Cleared first, so an empty result means that this press reached no row or was swallowed.
    window->clicked = "";
    Input::Press(point, 1);
    Input::Release(1);
    StepFor(0.02);
    return window->clicked;
  }
  Object* window_ = nullptr;
};

// The list does not follow the first 14 of a drag. Tests that need an exact distance add them: a
// way of 100 + 14 moves the content by 100.
constexpr float kThreshold = 14;  // of a finger, before it drags

// Grids.

TEST_F(Lists, AGridIsFilledAgainWithTheSameRows) {
  auto& grid = Open<Grid>(R"(
      <object class="ListWindow">
        <scroll size="200 300"><grid at="0 120" cell="0 60" vertical="true"/></scroll>
        <template name="row" class="ListRow"><sprite size="196 60"/><label field="label"/></template>
        <template name="other" class="OtherRow"><label field="label"/></template>
      </object>)");
  auto* row = window_->Child("row")->Get<Template>();
  FillGrid(&grid, row, Json::Parse("[1,2,3,4,5,6,7,8]"), &ListRow::Show);
  EXPECT_EQ(Shown(grid.object()), "1 2 3 4 5 6 7 8");
  // Keeps the row objects themselves, to compare them after the grid was filled again with less.
  std::vector<Object*> rows = grid.object().children();

  // Eight rows of 60 make 480 in a view of 300. At the end of that list, two rows would lie
  // outside the view if the panel did not move back.
  grid.object().GetAbove<ScrollPanel>()->ToEnd();
  FillGrid(&grid, row, std::vector{"a", "b"}, [](ListRow& at, const char* text, int index) {
    at.label->text = fmt::format("{}{}", text, index);
  });
  StepFor(1);
  EXPECT_EQ(Shown(grid.object()), "a0 b1");
  EXPECT_EQ(grid.object().children(), rows) << "they are used again";
  EXPECT_NEAR(grid.object().ToWorld({}).y, 120, 1) << "a list that got shorter comes back into its view";

  // Rows made from another template cannot be used again, so the old ones, hidden ones included,
  // have to go. One child is left.
  FillGrid(&grid, window_->Child("other")->Get<Template>(), std::vector{1},
           [](OtherRow& at) { at.label->text = "new"; });
  EXPECT_EQ(Shown(grid.object()), "new");
  EXPECT_EQ(grid.object().childCount(), 1u);
}

TEST_F(Lists, AFittingGridKeepsToItsRoom) {
  for (const bool centred : {false, true}) {
    auto& grid = Open<FittingGrid>(fmt::format(R"(
        <object class="ListWindow">
          <object class="FittingGrid" cell="60 50" room="200 80" centred="{}"/>
          <template name="row" class="ListRow"><sprite size="60 50"/><label field="label"/></template>
        </object>)",
                                               centred));
    auto* row = window_->Child("row")->Get<Template>();
    // The cells shrink no more than they must to fit 200 by 80. Four make 240 in one line, hence
    // 200/240. Eight fit at 0.8 as two lines of four, 192 by 80. Thirty fit at 0.4, where a cell
    // is 24 by 20 and four lines of eight have room for 32.
    for (const auto [count, scale] : {std::pair{1, 1.f}, {3, 1}, {4, 200 / 240.f}, {8, 0.8f}, {30, 0.4f}}) {
      FillGrid(&grid, row, std::vector<int>(count), [](ListRow&) {});
      const Rect covered = BoundsOf(grid.object(), *window_);
      // Centred, the room reaches 100 to either side. Otherwise the middle of the first cell is at
      // the grid's origin, so the left edge is half a cell, 30, before it.
      const float left = centred ? -100 : -30;
      EXPECT_GE(covered.left, left - 0.1f) << count;
      EXPECT_LE(covered.right, left + 200.1f) << count;
      // The room is 80 high and lies evenly about the origin, so neither edge may be further away
      // than 40.
      EXPECT_LE(std::max(covered.top, -covered.bottom), 40.1f) << count;
      EXPECT_NEAR(covered.centre().y, 0, 0.1) << count;
      EXPECT_NEAR(grid.object().scale().x, scale, 0.001) << count;
      // Lets the arranging caused by the filling pass before counting begins. After that a grid at
      // rest must not arrange itself again.
      StepFor(0.1);
      int arranged = 0;
      grid.onReposition = {Forever, [&] { ++arranged; }};
      StepFor(0.1);
      EXPECT_EQ(arranged, 0) << "nothing has changed";
      // The callback refers to a counter that ends with this turn of the loop, so it has to be
      // taken off before the grid is filled again.
      grid.onReposition = {};
    }
  }
}

TEST_F(Lists, ACentredRowThatIsTooLongBeginsWithItsFirst) {
  auto& grid = Open<CentredRow>(R"(
      <object class="ListWindow">
        <scroll size="300 100" dragScale="1 0"><object class="CentredRow" cell="60 0"/></scroll>
        <template name="row" class="ListRow"><sprite size="60 50"/><label field="label"/></template>
      </object>)");
  auto* row = window_->Child("row")->Get<Template>();
  auto left = [&](int count) {
    FillGrid(&grid, row, std::vector<int>(count), [](ListRow&) {});
    return BoundsOf(grid.object(), *window_).left;
  };
  // Three cells are 180 wide and begin at -90 when centred. Nine are 540, more than the 300 of the
  // view, so they begin at its left edge, -150, and the first can be seen.
  EXPECT_NEAR(left(3), -90, 0.1);
  EXPECT_NEAR(left(9), -150, 0.1);
  grid.object().GetAbove<ScrollPanel>()->ToEnd();
  EXPECT_NEAR(left(3), -90, 0.1) << "it is back in the middle";
}

TEST_F(Lists, ARowThatCannotBeFilledDoesNotTakeTheOthersWithIt) {
  auto& grid = Open<Grid>(R"(
      <object><grid cell="0 60" vertical="true"/>
        <template name="row" class="ListRow"><label field="label"/></template></object>)");
  // Announced beforehand, because the error of the second row is meant to be logged.
  ExpectLogged("a bad entry");
  FillGrid(&grid, window_->Child("row")->Get<Template>(), std::vector{1, 2, 3}, [](ListRow& row, int entry) {
    if (entry == 2) throw std::runtime_error("a bad entry");
    row.label->text = entry;
  });
  // The failed row keeps its place with an empty label, hence the two spaces; the row after it is
  // filled as usual.
  EXPECT_EQ(Shown(grid.object()), "1  3");
}

TEST_F(Lists, OneRowIsSelectedWhateverRowShowsIt) {
  auto& grid = Open<Grid>(R"(
      <object><grid cell="0 60" vertical="true"/>
        <template name="row" class="ListRow"><label field="label"/></template></object>)");
  // Remembers the selected entry by its value and not by its row, so the selection survives when
  // rows are filled with other entries.
  SelectedRow<ListRow, std::string> selected;
  auto fill = [&](std::vector<std::string> entries) {
    FillGrid(&grid, window_->Child("row")->Get<Template>(), entries,
             [&](ListRow& row, const std::string& entry) {
               row.label->text = entry;
               // Has to be called for each row in each filling. That is how a row used again gains
               // or loses its colour.
               selected.Show(row, entry);
             });
  };
  // Joins the texts of the golden labels, so two rows selected at once would show up as "ab".
  auto golden = [&] {
    std::string all;
    for (Label* label : grid.object().AllBelow<Label>(true))
      if (label->color == Look::kGold) all += *label->text;
    return all;
  };
  fill({"a", "b", "c"});
  EXPECT_EQ(golden(), "");
  // Selecting recolours the rows at once; the list is not filled again for it.
  selected.Select("b");
  EXPECT_EQ(golden(), "b");
  // The row that showed "a" shows "b" now. The colour has to move with the entry.
  fill({"b", "a"});
  EXPECT_EQ(golden(), "b");
  selected.Select("a");
  EXPECT_EQ(golden(), "a");
  selected.Select(std::nullopt);
  EXPECT_EQ(golden(), "");
}

// Recycled lists: rows of 60 in a view of 300.

constexpr std::string_view kRows = R"(
    <object class="ListWindow">
      <scroll size="400 300" verticalBar="bar">
        <object class="ListCycle">
          <grid field="m_objGrids" at="0 120" cell="0 60"/>
          <template field="m_objTemplate" class="ListRow TouchArea">
            <sprite sprite="row" size="396 56"/><label field="label" depth="1"/>
          </template>
        </object>
      </scroll>
      <scrollbar name="bar" at="210 0" size="10 300"/>
    </object>)";

// Makes a filler that writes the index into the row and, if asked, notes which indices were filled
// and in what order. The vector is kept by pointer and must live as long as the list may call the
// filler.
auto Number(std::vector<int>* filled = nullptr) {
  return [filled](ListRow& row, int index) {
    row.label->text = index;
    if (filled) filled->push_back(index);
  };
}

TEST_F(Lists, AFewRowsShowALongList) {
  auto& list = Open<ListCycle>(kRows);
  std::vector<int> filled;
  // Five rows of 60 fill the view of 300. Ten are made, so that some wait outside it.
  list.Init(100, Number(&filled));
  EXPECT_EQ(Shown(list.object()), "0 1 2 3 4 5 6 7 8 9");
  filled.clear();

  // The content moves by 270, four and a half rows. The rows 0 to 9 still cover the view, so
  // nothing is filled.
  Drag({0, -100}, {0, 4.5f * 60 + kThreshold}, 20, true);
  EXPECT_EQ(filled, std::vector<int>()) << "rows wait on both sides of the view";
  // Together with the first drag this is 384, or 6.4 rows. Rows 0 and 1 are far enough out to be
  // taken from the top and come back as 10 and 11.
  Drag({0, -100}, {0, 1.9f * 60 + kThreshold}, 20, true);
  EXPECT_EQ(Shown(list.object()), "2 3 4 5 6 7 8 9 10 11");
  EXPECT_EQ(filled, (std::vector{10, 11})) << "and only those that came are filled";
  // Row 7 now lies at 120 - 7 * 60 + 384 = 84 and is 56 high, so it covers 90.
  EXPECT_EQ(ClickAt({0, 90}), "7");
  EXPECT_EQ(list.m_objGrids->object().childCount(), 10u);

  Drag({0, -100}, {0, 240}, 4);
  EXPECT_EQ(ClickAt({0, 0}), "") << "a press on a thrown list only stops it";
}

TEST_F(Lists, TheSecondTapOfTwoIsNotMeantForTheRowThatMovesUp) {
  // After a click, new content slides up under the finger. A second tap right away must hit
  // nothing, and 0.4 seconds later the row may be clicked again. ClickAt itself takes 0.02
  // seconds, so the second tap comes well within that time.
  const auto check = [&](Vec2 first, const auto& fillFrom) {
    fillFrom(0);
    StepFor(0.4);
    EXPECT_EQ(ClickAt(first), "0");
    fillFrom(1);
    EXPECT_EQ(ClickAt(first), "");
    StepFor(0.4);
    EXPECT_EQ(ClickAt(first), "1");
  };
  auto& list = Open<ListCycle>(kRows);
  // Refilled with 3 entries and then with 2, and each text is from + index, so what was "1" in the
  // second row moves up into the first.
  check({0, 120}, [&](int from) {
    list.Refill(3 - from, [from](ListRow& row, int index) { row.label->text = from + index; });
  });
  // The same for a plain grid. The first list is still open and 400 wide about the middle, so this
  // one stands at -400, out of its way.
  auto& grid = Open<Grid>(R"(
    <object class="ListWindow">
      <grid at="-400 120" cell="0 60" vertical="true"/>
      <template name="row" class="ListRow TouchArea"><sprite size="196 60"/><label field="label"/></template>
    </object>)");
  check({-400, 120}, [&](int from) {
    FillGrid(&grid, window_->Child("row")->Get<Template>(), std::views::iota(from, 3),
             [](ListRow& row, int entry) { row.label->text = entry; });
  });
}

TEST_F(Lists, AThrownListAlwaysFillsItsView) {
  auto& list = Open<ListCycle>(kRows);
  list.Init(60, Number());
  for (int i = 0; i < 8; ++i) {
    // Five throws forwards and three back, so rows are recycled in both directions and a throw
    // also meets the movement left from the one before.
    Drag({0, -140}, {0, i < 5 ? 280.f : -280.f}, 4);
    for (int frame = 0; frame < 40; ++frame) {
      StepFor(1 / 60.0);
      // Each row stands where its number belongs, and none is missing.
      std::map<int, float> rows;
      for (ListRow* row : list.object().AllBelow<ListRow>(true)) {
        rows[std::stoi(*row->label->text)] = row->object().ToWorld({}).y;
      }
      // Row 0 stands at the grid's origin, so each row's place follows from its number alone.
      float top = list.m_objGrids->object().ToWorld({}).y;
      for (int row = 0; row < 60; ++row) {
        float y = top - 60 * static_cast<float>(row);
        // Half the view is 150 and half a row 28, so a row can be seen while its middle is within
        // 178 of the centre. Each such row must be there, in each frame, also in the midst of a
        // throw.
        if (std::abs(y) < 179) EXPECT_NEAR(rows[row], y, 0.01) << "row " << row;
      }
    }
  }
}

TEST_F(Lists, AShorterListHidesWhatLiesBeyondItsEnd) {
  auto& list = Open<ListCycle>(kRows);
  std::vector<int> filled;
  list.UpdateTotalCount(5);  // too early to show anything
  list.Init(100, Number(&filled));
  list.ScrolBottom();
  // At the end the middle of the last row is 30 above the lower edge of -150, which is -120.
  EXPECT_EQ(ClickAt({0, -120}), "99");
  filled.clear();
  // Refilled while it stands at the old end, where rows for 97 to 99 were showing. The filler must
  // not be asked for entries that no longer exist.
  list.Refill(97, Number(&filled));
  EXPECT_LT(*std::ranges::max_element(filled), 97);
  StepFor(1);
  EXPECT_EQ(ClickAt({0, -120}), "96") << "and it comes back to its new end";
  list.UpdateTotalCount(3);
  list.UpdateAllRecords();
  StepFor(1);
  EXPECT_EQ(Shown(list.object()), "0 1 2");
  // Emptied and filled again without a step between: the rows hidden for the empty list have to
  // come back.
  list.Refill(0, Number());
  list.Refill(4, Number());
  EXPECT_EQ(Shown(list.object()), "0 1 2 3");
  list.Clear();
  EXPECT_EQ(Shown(list.object()), "");
  // Two entries, but twelve rows asked for. The ten rows made before stay, two are added, and
  // those beyond the second entry are hidden.
  list.Init(2, 12, Number());
  EXPECT_EQ(Shown(list.object()), "0 1");
  EXPECT_EQ(list.m_objGrids->object().childCount(), 12u) << "only two more were needed";
}

TEST_F(Lists, AListIsTakenToAnEntry) {
  auto& list = Open<ListCycle>(kRows);
  std::vector<int> filled;
  list.Init(2000, Number(&filled));
  filled.clear();
  // Jumps at once and puts the entry first in the view, at 120.
  list.ScrollTo(1000);
  EXPECT_EQ(ClickAt({0, 120}), "1000");
  EXPECT_LE(filled.size(), 10u) << "what lies between is not filled";
  // Valid entries end at 1999. One beyond is ignored and not brought down to the last.
  list.ScrollTo(2000);
  EXPECT_EQ(ClickAt({0, 120}), "1000") << "there is no such entry";
  // The last entry cannot come to the top, since the list stops at its end; it stands in the
  // lowest place instead.
  list.ScrollTo(1999);
  EXPECT_EQ(ClickAt({0, -120}), "1999");
  auto* bar = window_->GetBelow<ScrollBar>();
  StepFor(0.1);
  EXPECT_NEAR(bar->value, 1, 0.001);
  // 2000 rows are 120000 long and can move by 119700. Half of that, 59850, puts row 999 at 120 -
  // 59940 + 59850 = 30, which covers the point at 20.
  bar->value = 0.5f;
  StepFor(0.1);
  EXPECT_EQ(ClickAt({0, 20}), "999");
  list.ScrolUp();
  EXPECT_EQ(ClickAt({0, 120}), "0");
  list.Init(5, Number());
  // Five rows fit the view exactly, so there is nowhere to scroll and entry 0 stays on top.
  list.ScrollTo(4);
  StepFor(0.4);
  EXPECT_EQ(ClickAt({0, 120}), "0") << "all of it can be seen";
}

TEST_F(Lists, OneOfThemRunsSideways) {
  auto& list = Open<ListCycleHorizontal>(R"(
    <object class="ListWindow">
      <scroll size="400 100" dragScale="1 0">
        <object class="ListCycleHorizontal">
          <grid field="m_objGrids" at="-150 0" cell="100 0"/>
          <template field="m_objTemplate" class="ListRow TouchArea">
            <sprite sprite="row" size="96 96"/><label field="label" depth="1"/>
          </template>
        </object>
      </scroll>
    </object>)");
  list.Init(30, Number());
  EXPECT_EQ(Shown(list.object()), "0 1 2 3 4 5 6 7 8 9");
  // Moves by 300, three cells of 100, which brings entry 3 to the first place at -150.
  Drag({150, 0}, {-300 - kThreshold, 0}, 20, true);
  EXPECT_EQ(ClickAt({-150, 0}), "3");
  list.ScrollTo(20);
  StepFor(0.4);
  EXPECT_EQ(ClickAt({-150, 0}), "20");
  // Four cells fill the view, here 20 to 23. The other six of the ten rows wait, three on either
  // side.
  EXPECT_EQ(Shown(list.object()), "17 18 19 20 21 22 23 24 25 26");
}

TEST_F(Lists, RowsOfJsonComeAsTheyAre) {
  auto& list = Open<DynamisObj>(R"(
    <object class="ListWindow">
      <scroll size="400 300">
        <object class="DynamisObj">
          <grid field="m_objGrids" at="0 120" cell="0 60"/>
          <template field="m_objTemplate" class="ListRow"><sprite size="396 56"/><label field="label"/></template>
        </object>
      </scroll>
    </object>)");
  Json data = Json::Array();
  for (int i = 0; i < 100; ++i) data.push(fmt::format("r{}", i));
  // The filler given here is kept: the later calls pass new data alone and their rows are still
  // filled with it.
  list.Init(data, &ListRow::Show);
  list.ScrollTo(20);
  EXPECT_EQ(Shown(list.object()), "r18 r19 r20 r21 r22 r23 r24 r25 r26 r27");
  list.ScrolUp();
  EXPECT_EQ(Shown(list.object()), "r0 r1 r2 r3 r4 r5 r6 r7 r8");
  list.Init(Json::Parse(R"(["a", "b", "c"])"));
  EXPECT_EQ(Shown(list.object()), "a b c");
  // A null value instead of an array counts as an empty list.
  list.Init(Json());
  EXPECT_EQ(Shown(list.object()), "");
}

// The virtual view: cells of 90 and gaps of 10, three in a line, in a view of 300.

constexpr std::string_view kView = R"(
    <object class="ListWindow">
      <panel size="300 300" class="UIVirtualScrollView" cellHeight="90" {}>
        <template field="itemTemplate" class="ListRow TouchArea">
          <sprite sprite="row" size="90 90"/><label field="label" depth="1"/>
        </template>
      </panel>
      <scrollbar name="bar" at="160 0" size="10 300"/>
      <sprite name="before" at="0 170"/><sprite name="after" at="0 -170"/>
    </object>)";
// Goes into the gap of kView. Other tests put in settings of their own, so the rest of the layout
// stays the same for them.
constexpr std::string_view kThree = "constraintCount='3' cellWidth='90'";

TEST_F(Lists, AViewHasItemsOnlyForWhatIsSeen) {
  auto& view = Open<UIVirtualScrollView>(fmt::format(kView, kThree));
  std::vector<int> filled;
  view.SetBindHandler(Number(&filled));
  view.SetItemCount(2000);
  // Three lines of three fill the view, as 3 * 100 - 10 = 290; a fourth line is already waiting.
  EXPECT_EQ(Shown(view.object()), "0 1 2 3 4 5 6 7 8 9 10 11");
  EXPECT_EQ(ClickAt({100, 100}), "2");
  filled.clear();

  // What is thrown stays in its place below the finger's way, and no item shows another's number.
  for (int i = 0; i < 20; ++i) {
    // Every fourth throw goes back, so items are handed over at both ends while the view keeps
    // moving on the whole.
    Drag({0, -140}, {0, i % 4 == 3 ? -280.f : 280.f}, 4);
    for (int frame = 0; frame < 10; ++frame) {
      StepFor(1 / 60.0);
      for (ListRow* row : view.object().AllBelow<ListRow>(true)) {
        int index = std::stoi(*row->label->text);
        EXPECT_EQ(view.GetVisibleItem(index), &row->object());
        EXPECT_NEAR(row->object().position().y, 105 - 100 * (index / 3) + view.scrollOffset(), 0.01);
      }
    }
  }
  // Counts hidden items as well, without the flag. Even during fast throws no more than six lines
  // of three may ever have been made.
  EXPECT_LE(view.object().AllBelow<ListRow>().size(), 6u * 3);
  EXPECT_GT(view.scrollOffset(), 1000);
  EXPECT_LT(filled.size(), 1000u) << "each item is filled once on its way";
}

TEST_F(Lists, AViewFollowsTheFingerAndComesToRest) {
  auto& view = Open<UIVirtualScrollView>(fmt::format(kView, kThree));
  view.SetBindHandler(Number());
  view.SetItemCount(300);
  Drag({0, -100}, {0, 100 + kThreshold}, 10, true);
  EXPECT_NEAR(view.scrollOffset(), 100, 0.01);
  StepFor(1);
  EXPECT_NEAR(view.scrollOffset(), 100, 0.01) << "a finger that rests before it is lifted throws nothing";

  Drag({0, -100}, {0, 120}, 6);
  // The step starts out huge, so the first comparison below holds for whatever speed the throw
  // begins with.
  float before = view.scrollOffset(), step = 1e9f;
  EXPECT_EQ(ClickAt({0, 0}), "") << "a press on a thrown list only stops it";
  float caught = view.scrollOffset();
  StepFor(0.5);
  // The press alone has to stop the throw for good; it must not go on once the finger is lifted.
  EXPECT_NEAR(view.scrollOffset(), caught, 0.01);

  Drag({0, -100}, {0, 120}, 6);
  // Follows the throw frame by frame until it rests. This also ends the loop, so a view that never
  // came to rest would hang here.
  while (view.IsScrolling()) {
    before = view.scrollOffset();
    StepFor(1 / 60.0);
    EXPECT_LE(view.scrollOffset() - before, step + 0.01f) << "it never speeds up";
    step = view.scrollOffset() - before;
  }
  // The finger itself moves the content by little more than 100, so the rest of the way comes from
  // the throw.
  EXPECT_GT(view.scrollOffset(), caught + 200);

  view.ScrollToIndex(0, UIVirtualScrollView::AlignMode::Start,
                     UIVirtualScrollView::ScrollAnimMode::Immediate);
  // Pulls 200 beyond the beginning. The view gives way by at most 70 and returns, ending exactly
  // at 0.
  Drag({0, 100}, {0, -200 - kThreshold}, 10, true);
  EXPECT_LT(view.scrollOffset(), -0.01f) << "it springs back, and not at once";
  EXPECT_GT(view.scrollOffset(), -70.01f);
  StepFor(1);
  EXPECT_EQ(view.scrollOffset(), 0);

  // The pointer must be over the view for the wheel to reach it.
  Input::Move({0, 0});
  Input::Wheel(-1);
  StepFor(0.02);
  EXPECT_GE(view.scrollOffset(), 32);
  // Far more than the way back to the beginning: the wheel too ends at 0.
  Input::Wheel(9);
  StepFor(1);
  EXPECT_EQ(view.scrollOffset(), 0);
}

TEST_F(Lists, AViewIsTakenToAnItem) {
  using Align = UIVirtualScrollView::AlignMode;
  using Anim = UIVirtualScrollView::ScrollAnimMode;
  auto& view = Open<UIVirtualScrollView>(
      fmt::format(kView,
                  "constraintCount='3' cellWidth='90' scrollBar='bar' canScrollPreviousObject='before' "
                  "canScrollNextObject='after'"));
  view.SetBindHandler(Number());
  // With no items the call must do nothing, and it must not be remembered and carried out once
  // there are some.
  view.ScrollToIndex(3);   // nothing is there yet
  view.SetItemCount(100);  // 34 lines, 3390 long
  struct Case {
    int index;
    Align align;
    float offset;
  };
  for (auto [index, align, offset] :
       {Case{30, Align::Start, 1000}, Case{31, Align::Center, 895}, Case{32, Align::End, 790},
        Case{28, Align::Visible, 790}, Case{21, Align::Visible, 700}, Case{45, Align::Visible, 1290},
        Case{999, Align::Start, 3090}, Case{-5, Align::End, 0}}) {
    view.ScrollToIndex(index, align, Anim::Immediate);
    EXPECT_NEAR(view.scrollOffset(), offset, 0.01) << index;
  }
  // The last case left the view at 0, so there is nothing before and something after.
  EXPECT_FALSE(window_->Child("before")->shown());
  EXPECT_TRUE(window_->Child("after")->shown());

  // Without a mode the way is animated: a tenth of a second later it is still moving, and after
  // three tenths it has arrived.
  view.ScrollToIndex(99);
  StepFor(0.1);
  EXPECT_TRUE(view.IsScrolling());
  EXPECT_GT(view.scrollOffset(), 1000);
  StepFor(0.2);
  EXPECT_EQ(ClickAt({-100, -100}), "99");
  EXPECT_FALSE(window_->Child("after")->shown());
  auto* bar = window_->GetBelow<ScrollBar>();
  EXPECT_EQ(bar->value, 1);
  // The view follows the bar at once; no step is needed before the click.
  bar->value = 0;
  EXPECT_EQ(ClickAt({-100, 100}), "0");

  view.ScrollToIndex(99, Align::End, Anim::Immediate);
  // The place is kept as far as it exists: 50 items make 17 lines, 1690 long, so 1390 is the
  // furthest offset.
  view.SetItemCount(50, true);
  EXPECT_NEAR(view.scrollOffset(), 1390, 0.01) << "the end is nearer now";
  view.SetItemCount(4);
  // Two lines fit the view and there is nothing to scroll, so the bar is hidden.
  EXPECT_FALSE(bar->object().shown());
  EXPECT_EQ(Shown(view.object()), "0 1 2 3");
}

TEST_F(Lists, AViewIsTakenToALine) {
  constexpr auto kStart = UIVirtualScrollView::AlignMode::Start;
  constexpr auto kAtOnce = UIVirtualScrollView::ScrollAnimMode::Immediate;
  for (auto [arrangement, row, column] :
       {std::tuple("vertical", 400.f, 100.f), {"horizontal", 100.f, 400.f}}) {
    auto& view = Open<UIVirtualScrollView>(
        fmt::format(kView, fmt::format("constraintCount='3' cellWidth='90' arrangement='{}'", arrangement)));
    view.SetBindHandler(Number());
    view.SetItemCount(100);
    view.ScrollToRow(4, kStart, kAtOnce);
    EXPECT_NEAR(view.scrollOffset(), row, 0.01) << arrangement;
    view.ScrollToColumn(4, kStart, kAtOnce);
    EXPECT_NEAR(view.scrollOffset(), column, 0.01) << arrangement;
    view.ScrollToRow(-3, kStart, kAtOnce);
    EXPECT_EQ(view.scrollOffset(), 0);
    // Destroyed in each turn, so that the next layout does not lie on top of this one.
    window_->DestroyNow();
  }
}

TEST_F(Lists, AViewThatCountsByItselfIsReloaded) {
  auto& view = Open<UIVirtualScrollView>(fmt::format(kView, kThree));
  // The view asks for the count through a reference, so a change here is noticed only when the
  // data is loaded again.
  int count = 300;
  view.Bind([&] { return count; }, Number());
  Drag({0, -100}, {0, 240});
  EXPECT_TRUE(view.IsScrolling());
  // With false the view goes back to the beginning, and the throw still running has to end with
  // it.
  view.ReloadData(false);
  StepFor(0.5);
  EXPECT_EQ(view.scrollOffset(), 0) << "what was thrown before does not move the new list";
  view.ScrollToIndex(299, {}, {});
  count = 30;
  // The position is kept by default but limited: 30 items make 10 lines, 990 long, which leaves
  // 690.
  view.ReloadData();
  EXPECT_NEAR(view.scrollOffset(), 690, 0.01);
  EXPECT_EQ(ClickAt({100, -100}), "29");
}

TEST_F(Lists, AViewFillsWhatItIsGiven) {
  auto& view = Open<UIVirtualScrollView>(R"(
    <object class="ListWindow">
      <sprite name="frame" at="100 0" size="120 320"/>
      <panel class="UIVirtualScrollView" cellHeight="90" cellWidth="90" viewportTarget="frame" viewportInset="10 10 20 10">
        <template field="itemTemplate" class="ListRow TouchArea">
          <sprite sprite="row" size="90 90"/><label field="label" depth="1"/>
        </template>
      </panel>
    </object>)");
  view.SetBindHandler(Number());
  view.SetItemCount(50);
  EXPECT_EQ(ClickAt({95, 105}), "0");
  // The view takes its place from the frame, and it has to notice within a frame or so that the
  // frame has moved. 200 to the left takes the first item from 95 to -105.
  window_->Child("frame")->SetPosition({-100, 0});
  StepFor(0.02);
  EXPECT_EQ(ClickAt({-105, 105}), "0");
  // The frame reaches up to 160 and the inset takes 10 off, so the view ends at 150. A press at
  // 154 is on the frame but outside the list.
  EXPECT_EQ(ClickAt({-105, 154}), "") << "the frame's edge is no part of it";
}

TEST_F(Lists, ListsOfSeveralTabsShareABar) {
  constexpr std::string_view kTab = R"(
      <panel name="{}" size="300 300" class="UIVirtualScrollView" cellHeight="90" scrollBar="bar">
        <template field="itemTemplate" class="ListRow"><sprite size="90 90"/><label field="label"/></template>
      </panel>)";
  Open<UIVirtualScrollView>(fmt::format(
      R"(<object class="ListWindow">{}{}<scrollbar name="bar" at="160 0" size="10 300"/></object>)",
      fmt::format(kTab, "cards"), fmt::format(kTab, "runes")));
  auto& cards = *window_->Child("cards")->Get<UIVirtualScrollView>();
  auto& runes = *window_->Child("runes")->Get<UIVirtualScrollView>();
  auto* bar = window_->GetBelow<ScrollBar>();
  // Shows one tab and hides the other. The step lets the view that appears take over the bar.
  auto open = [&](UIVirtualScrollView& tab) {
    cards.object().Show(&tab == &cards);
    runes.object().Show(&tab == &runes);
    StepFor(0.02);
  };
  // Both are opened once, so the bar has already served the other tab when the cards take it.
  open(runes);
  open(cards);
  cards.SetItemCount(13);
  // Two items fit and would hide the bar if this list could be seen. It is hidden, so the bar
  // stays with the cards.
  runes.SetItemCount(2);
  EXPECT_TRUE(bar->object().shown()) << "a list that is not seen leaves it alone";
  bar->value = 1;
  // Thirteen lines of one item are 1290 long, which leaves 990 to scroll. The runes must not
  // follow the bar.
  EXPECT_NEAR(cards.scrollOffset(), 990, 0.01);
  EXPECT_EQ(runes.scrollOffset(), 0);
  open(runes);
  EXPECT_FALSE(bar->object().shown());
}

TEST_F(Lists, ItemsAreMadeReadyForTheirList) {
  // The item has three panels: its root and "plain" have no size and clip nothing, while "window"
  // has one and clips. The anchor ties "mark" to the right side of "back".
  constexpr std::string_view kItem = R"(
    <object class="ListWindow">
      <panel size="300 300" class="UIVirtualScrollView" {}>
        <template field="itemTemplate" class="ListRow UIPanel">
          <sprite name="back" size="90 90"/><label field="label"/>
          <object name="mark" class="Anchor" widget="back" side="right"/>
          <panel name="plain"><grid/></panel><panel name="window" size="20 20"/>
        </template>
      </panel>
    </object>)";
  struct Case {
    std::string_view settings;
    bool root, plain, follows;
  };
  std::string told;
  // As it comes, the view keeps the root's panel, removes such panels below it and runs anchors
  // once. The other two cases turn these settings round.
  for (auto& [settings, root, plain, follows] :
       {Case{"", true, false, false}, Case{"stripRootPanelWithoutClip='true'", false, false, false},
        Case{"stripChildPanelsWithoutClip='false' itemAnchorRunOnlyOnce='false'", true, true, true}}) {
    auto& view = Open<UIVirtualScrollView>(fmt::format(kItem, settings));
    view.SetBindHandler(Number());
    // Listen hands back the listener it replaces. It is put back right after the items are made,
    // as this one writes to a local variable.
    Log::Listener usual = Log::Listen([&](Log::Level, std::string_view line) { told += line; });
    view.SetItemCount(50);
    Log::Listen(std::move(usual));
    Object& item = *view.GetVisibleItem(0);
    EXPECT_EQ(item.Get<UIPanel>() != nullptr, root) << settings;
    EXPECT_EQ(item.Child("plain")->Get<UIPanel>() != nullptr, plain) << settings;
    // A panel that clips has an effect on what is seen, so it stays whatever the settings say.
    EXPECT_TRUE(item.Child("window")->Get<UIPanel>());
    StepFor(0.02);
    // The first step has let the anchor run once. "back" now grows from 90 to 200 wide, so a mark
    // that still follows moves to 100, and one that ran once stays at 45.
    item.Child("back")->SetScale({200, 90, 1});
    StepFor(0.02);
    EXPECT_EQ(item.Child("mark")->position().x, follows ? 100 : 45) << settings;
    // Takes the text and empties it, so the next case sees its own lines alone.
    const std::string line = std::exchange(told, "");
    // The same numbers are expected in all cases, so the template is counted as it was written,
    // before panels are removed.
    EXPECT_TRUE(
        line.ends_with("itemTemplate] check: panels=3 (clipped=1, root-unclipped), anchors=1, stretches=0, "
                       "grids=1, tables=0, colliders=0, dragHelpers=0"))
        << line;
    window_->DestroyNow();
  }
}

TEST_F(Lists, AViewMakesItsLinesAsItIsTold) {
  struct Case {
    std::string_view settings, shown;
    Vec2 first;
  };
  // The block of three cells is 290 wide: it starts in the corner at -150 + 45 = -105, or at -100
  // when centred. In the flexible view two cells of 140 and a gap make 290, so two fit and the
  // first is at -150 + 70 = -80. The horizontal view fills downwards first, so the upper line
  // reads 0 2 4 6.
  for (const Case& it : {
           Case{"constraintCount='3' cellWidth='90'", "0 1 2 3 4 5 6", {-105, 105}},
           Case{"constraintCount='3' cellWidth='90' contentAnchor='center'", "0 1 2 3 4 5 6", {-100, 100}},
           Case{"constraintCount='3' cellWidth='90' padding='10 10 10 10'", "0 1 2 3 4 5 6", {-85, 85}},
           Case{"constraintCount='3' cellWidth='90' padding='150 0 150 0'", "", {}},  // leaves no room
           Case{"constraintMode='flexible' cellWidth='140'", "0 1 2 3 4 5 6", {-80, 105}},
           Case{"constraintCount='2' cellWidth='90' arrangement='horizontal'", "0 2 4 6 1 3 5", {-105, 105}},
       }) {
    auto& view = Open<UIVirtualScrollView>(fmt::format(kView, it.settings));
    view.SetBindHandler(Number());
    view.SetItemCount(7);
    EXPECT_EQ(Shown(view.object()), it.shown) << it.settings;
    // Without room there is no item to look at, and the empty text above has already been checked.
    if (Object* first = view.GetVisibleItem(0)) EXPECT_EQ(first->position().xy(), it.first) << it.settings;
    window_->DestroyNow();
  }
}

TEST_F(Lists, AnAnchorMovesOnlyAListThatFits) {
  auto& view = Open<UIVirtualScrollView>(
      fmt::format(kView, "constraintCount='3' cellWidth='90' contentAnchor='bottom'"));
  view.SetBindHandler(Number());
  view.SetItemCount(3);
  // One line is shorter than the view and sits at the lower edge.
  EXPECT_EQ(ClickAt({0, -100}), "1");
  // Twenty lines are longer than the view. Keeping them at the bottom would hide the beginning, so
  // the list starts at the top as usual.
  view.SetItemCount(60);
  EXPECT_EQ(ClickAt({0, 100}), "1");
}

TEST_F(Lists, ALateAnswerKnowsWhetherItsItemStillShowsTheSame) {
  auto& view = Open<UIVirtualScrollView>(fmt::format(kView, kThree));
  std::map<int, UIVirtualScrollView::VirtualItemContext> asked;
  std::vector<std::string> left;
  // The first handler fills an item and gets a context it may keep for later; the second is called
  // when an item is given up. The map keeps the newest context of each index.
  view.SetBindHandler(
      [&](ListRow& row, int index, const UIVirtualScrollView::VirtualItemContext& context) {
        row.label->text = index;
        asked.insert_or_assign(index, context);
      },
      [&](ListRow& row) { left.push_back(row.label->text); });
  view.SetItemCount(300);
  // Copies, because filling the same index again replaces the one in the map.
  auto first = asked.at(0), second = asked.at(3);
  EXPECT_TRUE(first.IsStillValid());
  EXPECT_FALSE(first.isScrolling());
  // The context answers from the view as it is now: the same copy that saw no scrolling above
  // reports the animated one.
  view.ScrollToIndex(3);
  EXPECT_TRUE(first.isAutoScrolling());
  view.ScrollToIndex(60, {}, {});
  EXPECT_FALSE(first.IsStillValid());
  // The row still has its old text when it is given up, so the second handler runs before the item
  // is filled with something else.
  EXPECT_EQ(left.front(), "0");
  view.ScrollToIndex(0, {}, {});
  // Item 3 is shown again, but a context stands for one filling and not for an index, so the old
  // one stays invalid.
  EXPECT_FALSE(second.IsStillValid()) << "it was filled anew";
  EXPECT_TRUE(asked.at(0).IsStillValid());
  window_->DestroyNow();
  // A context may outlive its view. An answer that arrives after the window was closed can still
  // ask, and gets a no.
  EXPECT_FALSE(asked.at(0).IsStillValid());
}

}  // namespace
