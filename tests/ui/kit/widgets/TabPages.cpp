/*
 * Checks tabs that show one page at a time and report the index of a newly chosen one. TabbedThing
 * holds the fields that the layouts fill and strings the reported indices together, and Touch
 * presses a tab as a finger would. One test has its tabs in the layout, the other fills them from
 * a list and has to call Reset after each filling.
 */
#include "ui/kit/widgets/TabPages.h"

#include "ui/kit/Kit.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

struct TabbedThing : Component {
  void OnTab(int index) { heard += std::to_string(index); }
  CALLS(TabbedThing, OnTab)
  FIELD(TabPages, m_tabs);
  // Optional because the first layout has neither a grid nor a template.
  OPTIONAL_FIELD(Grid, m_grid);
  OPTIONAL_FIELD(Template, m_tab);
  std::string heard;
};

class TabPagesTest : public Kit {
 protected:
  TabbedThing& Make(std::string_view inside) {
    const std::string layout = fmt::format("<panel class='TabbedThing'>{}</panel>", inside);
    Object& made = Layout::Parse(layout, "tabs")->Create(camera);
    StepFor(0.1);
    return *made.Get<TabbedThing>();
  }
  static void Touch(const TabButton& tab) {
    Input::Press(tab.object().ToWorld({}).xy(), 1);
    StepFor(0.05);
    Input::Release(1);
    StepFor(0.5);
  }
};

TEST_F(TabPagesTest, ShowOnePageAndTellOfEachChange) {
  TabbedThing& thing = Make(R"(
    <object class="TabPages" field="m_tabs" change="OnTab" first="1">
      <row gap="110">
        <object class="TabButton" size="100 50" text="A" page="a" content="GUI/Common/AwardPrefab/CommonReward"/>
        <object class="TabButton" size="100 50" text="B" page="b"/>
        <object class="TabButton" size="100 50" text="Hidden" hidden="true"/>
        <object class="TabButton" size="100 50" text="Locked"/>
      </row>
      <object name="a"/>
      <object name="b" class="TabPages" at="0 -100"><object class="TabButton" size="100 50" text="Inner"/></object>
    </object>)");
  TabPages& pages = *thing.m_tabs;
  const auto tabs = pages.tabs();
  ASSERT_EQ(tabs.size(), 4u) << "those of a page are its own";
  Object &a = *tabs[0]->page, &b = *tabs[1]->page;
  EXPECT_TRUE(!a.shown() && b.shown());
  // The content of a page is made when the page is first shown. It is shown twice below and still
  // has one child, so the content is made once.
  EXPECT_EQ(a.childCount(), 0u);

  pages.allows = [](int index) { return index != 3; };
  for (int tab : {1, 0, 3, 1, 0}) Touch(*tabs[tab]);
  // Index 2 is hidden, 4 and -1 are outside of the four tabs.
  for (int none : {2, 4, -1}) EXPECT_FALSE(pages.Choose(none));
  // The start on page 1 and the first touch on it give one 1 between them, and the refused 3 gives
  // nothing.
  EXPECT_EQ(thing.heard, "1010");
  EXPECT_TRUE(a.shown() && !b.shown());
  EXPECT_EQ(a.childCount(), 1u);
  EXPECT_EQ(*tabs[0]->background()->sprite, "tabSelected");
  EXPECT_EQ(*tabs[1]->background()->sprite, "tab");
}

TEST_F(TabPagesTest, MayComeFromAList) {
  TabbedThing& thing = Make(R"(
    <object class="TabPages" field="m_tabs" change="OnTab">
      <grid field="m_grid" cell="110 0"/>
      <template field="m_tab" class="TabButton" size="100 50" text="?"/>
    </object>)");
  for (const auto& names : {std::vector<std::string>{"A", "B", "C"}, {"D", "E"}}) {
    FillGrid(thing.m_grid, thing.m_tab, names, &TabButton::SetText);
    // Makes the group take the new tabs and forget its choice; index 1 is therefore told again for
    // the second list.
    thing.m_tabs->Reset();
    thing.m_tabs->Choose(1);
    StepFor(0.1);
  }
  // The second list has two names, so the third tab of the first list can no longer be chosen.
  EXPECT_FALSE(thing.m_tabs->Choose(2));
  Touch(*thing.m_tabs->tabs()[0]);
  EXPECT_EQ(thing.heard, "110");
}

}  // namespace
