/*
 * Parses small layouts from text and checks the object trees, bindings and messages that come out.
 * Bell, ShopItem and ShopWindow stand in for a control, a list item and a window; they count calls
 * and changes so that the tests can see who was reached. Parse throws when the text cannot be read
 * or is nested too deeply, while other mistakes wait for Check, or for Create, which builds the
 * rest all the same. TempAssets holds the files for layouts that use others.
 */
#include "platform/scene/Layout.h"

#include <gtest/gtest.h>

#include "Harness.h"
#include "TempAssets.h"
#include "platform/widgets/Widgets.h"

namespace {

// A control, a list item and a window, as small as they can be.
struct Bell : Component {
  EVENT(click);
  SETTING(int, loudness, 1);
  SETTING(Color, tint, {});
  // Read gets the present value as its fallback, so a missing attribute leaves pitch as it is.
  void Configure(const Attributes& attributes) override { pitch = attributes.Read("pitch", pitch); }
  // Counts calls, not settings: the shop's door has two settings in its text, yet Created expects
  // to see 1.
  void SettingChanged() override { ++changes; }
  // ShopWindow has an operation of the same name, so a Bell with click="OnClick" shows whether the
  // search leaves out the control itself.
  void OnClick() { click.Send(); }
  CALLS(Bell, OnClick)
  float pitch = 0;
  int changes = 0;
};

struct ShopItem : Component {
  FIELD(Bell, m_bell);
  SETTING(int, price, 0);
  void OnBuy() { ++bought; }
  CALLS(ShopItem, OnBuy)
  int bought = 0;
};

struct ShopWindow : Component {
  FIELD(Object, m_title);
  FIELD(Bell, m_door);
  FIELDS(ShopItem, m_items);
  FIELD(Template, m_itemPrefab);
  OPTIONAL_FIELD(Object, m_banner);
  void Created() override {
    // Notes whether the fields were bound and both items listed while the tree was still out of
    // sight. If Created ran too soon, the log would say early.
    log += m_title && m_door && m_items.size() == 2 && !object().shownInTree() ? "created complete "
                                                                               : "created early ";
    if (m_door) log += std::to_string(m_door->changes);
  }
  void Enabled() override { log += " enabled"; }
  void OnClick() { ++closed; }
  void OnHelp() { ++helped; }
  CALLS(ShopWindow, OnClick, OnHelp)
  std::string log;
  int closed = 0, helped = 0;
};

// The second item's bell asks for OnHelp, which ShopItem lacks, so its event has to go on to the
// window. The template's bell does the same.
constexpr std::string_view kShop = R"(<object class="ShopWindow">
  <object field="m_title" at="1 2" scale="3" turn="90" tag="Title"/>
  <object field="m_door" class="Bell" click="OnClick" loudness="7" tint="ff0000" pitch="0.5"/>
  <column at="10 100" gap="20">
    <object field="m_items" class="ShopItem"><object field="m_bell" class="Bell" click="OnBuy"/></object>
    <row gap="5">
      <object name="left"/>
      <object name="right" at="0 1 -2" hidden="true"/>
    </row>
    <object field="m_items" class="ShopItem"><object field="m_bell" class="Bell" click="OnHelp"/></object>
  </column>
  <template field="m_itemPrefab" class="ShopItem" at="5 6" scale="2">
    <object field="m_bell" class="Bell" click="OnHelp"/>
  </template>
</object>)";

class LayoutTest : public Harness {
 protected:
  TempAssets assets_;
};

TEST_F(LayoutTest, RowsAndColumnsCanBeCentred) {
  constexpr std::string_view kLines = R"(<object>
    <row at="100 0" gap="40" centred="true"><object name="a"/><object name="b" at="0 5"/><object name="c"/></row>
    <column at="0 10" gap="20" centred="true"><object name="d"/><row gap="1"><object name="e"/></row></column>
  </object>)";
  Object& root = Layout::Parse(kLines, "Lines")->Create(nullptr);
  // Three places 40 apart around x = 100 are 60, 100 and 140. An element's own at is added to its
  // place, which lifts b by 5.
  EXPECT_EQ(root.Child("a")->position(), Vec3(60, 0));
  EXPECT_EQ(root.Child("b")->position(), Vec3(100, 5));
  EXPECT_EQ(root.Child("c")->position(), Vec3(140, 0));
  // A column runs downwards: two places 20 apart around y = 10 are 20 and 0, and the inner row
  // takes the second.
  EXPECT_EQ(root.Child("d")->position(), Vec3(0, 20));
  EXPECT_EQ(root.Child("e")->position(), Vec3(0, 0));
}

TEST_F(LayoutTest, APanelInsideAnotherLiesInFrontOfIt) {
  constexpr std::string_view kPanels = R"(<panel sortingOrder="500" sortingOrderBias="2">
    <object><scroll name="list" size="100 100"/></object><panel name="below" sortingOrderBias="1"/>
  </panel>)";
  Object& root = Layout::Parse(kPanels, "Panels")->Create(nullptr);
  const UIPanel& list = *root.Descendant("list")->Get<UIPanel>();
  // The scroll gives no order itself and takes both values from the panel around it, even through
  // a plain object. The inner panel below keeps the bias it states.
  EXPECT_EQ(std::pair(*list.sortingOrder, *list.sortingOrderBias), std::pair(500, 2));
  EXPECT_EQ(*root.Child("below")->Get<UIPanel>()->sortingOrderBias, 1);
}

TEST_F(LayoutTest, BuildsACompleteTreeBeforeAnybodySeesIt) {
  auto layout = Layout::Parse(kShop, "GUI/Shop/Shop");
  Object& root = layout->Create(nullptr);
  auto& shop = *root.Get<ShopWindow>();
  // The root is named after the last part of the layout's path.
  EXPECT_EQ(root.path(), "Shop");
  EXPECT_EQ(shop.log, "created complete 1 enabled");
  EXPECT_EQ(shop.m_title->position(), Vec3(1, 2));
  EXPECT_EQ(shop.m_title->scale(), Vec3(3, 3, 3));
  EXPECT_EQ(shop.m_title->rotation(), Vec3(0, 0, 90));
  EXPECT_EQ(shop.m_title->tag, "Title");
  EXPECT_EQ(shop.m_door->loudness, 7);
  EXPECT_EQ(*shop.m_door->tint, Color::Bytes(255, 0, 0));
  EXPECT_EQ(shop.m_door->pitch, 0.5f);
}

TEST_F(LayoutTest, RowsAndColumnsPlaceTheirChildren) {
  Object& root = Layout::Parse(kShop, "Shop")->Create(nullptr);
  auto& items = root.Get<ShopWindow>()->m_items;
  EXPECT_EQ(items[0]->object().position(), Vec3(10, 100));
  // The column starts at {10, 100} and goes down by 20, so its row stands at y 80. Then right is
  // one gap of 5 further and adds its own {0, 1, -2}, giving {15, 81, -2}.
  EXPECT_EQ(root.Child("left")->position(), Vec3(10, 80));
  EXPECT_EQ(root.Child("right")->position(), Vec3(15, 81, -2));
  EXPECT_FALSE(root.Child("right")->shown());
  EXPECT_EQ(items[1]->object().position(), Vec3(10, 60));
}

TEST_F(LayoutTest, ElementsLieOnlySoDeepInEachOther) {
  const auto nested = [](std::string_view tag, int levels, const std::string& innermost = "") {
    std::string xml = innermost;
    // Wraps from the inside out. A row needs the gap; on an object it is a mistake that Parse lets
    // pass, so only the depth can make it throw.
    for (int i = 0; i < levels; ++i) xml = fmt::format("<{0} gap=\"1\">{1}</{0}>", tag, xml);
    return "<object>" + xml + "</object>";
  };
  EXPECT_NO_THROW(Layout::Parse(nested("object", 100), "Deep"));
  EXPECT_THROW(Layout::Parse(nested("object", 20'000), "Deep"), LayoutError);
  EXPECT_THROW(Layout::Parse(nested("row", 20'000), "Deep"), LayoutError);
  assets_.Write("Deep.xml", nested("object", 150));
  // The levels of a layout taken in count together with those around it, here 150 and 150, and
  // Parse itself has to notice.
  EXPECT_THROW(Layout::Parse(nested("object", 150, "<object use=\"Deep\"/>"), "Deeper"), LayoutError);
}

TEST_F(LayoutTest, EventsGoToTheNearestClassThatHasTheOperation) {
  Object& root = Layout::Parse(kShop, "Shop")->Create(nullptr);
  auto& shop = *root.Get<ShopWindow>();
  // Bell has an OnClick too, but the event must go past it to the window.
  shop.m_door->OnClick();  // a control does not mean itself
  EXPECT_EQ(shop.closed, 1);
  shop.m_items[0]->m_bell->OnClick();
  EXPECT_EQ(shop.m_items[0]->bought, 1);
  shop.m_items[1]->m_bell->OnClick();
  EXPECT_EQ(shop.helped, 1);
}

TEST_F(LayoutTest, TemplatesAndClonesPointIntoThemselves) {
  Object& elsewhere = Object::Create("elsewhere");
  Object& root = Layout::Parse(kShop, "Shop")->Create(nullptr);  // which outlives the layout
  auto& shop = *root.Get<ShopWindow>();
  // The template's item is not part of the tree until it is created, so only the two listed items
  // are found.
  EXPECT_EQ(root.AllBelow<ShopItem>().size(), 2u);

  auto& made = shop.m_itemPrefab->Create<ShopItem>(&elsewhere);
  EXPECT_TRUE(made.active());
  EXPECT_EQ(made.object().position(), Vec3(5, 6));
  EXPECT_EQ(made.object().scale(), Vec3(2, 2, 2));
  EXPECT_TRUE(made.m_bell->object().IsInside(made.object()));
  // Events keep the receiver found in the layout, not one near the new parent.
  made.m_bell->OnClick();  // belongs to the window, although the item stands elsewhere
  EXPECT_EQ(shop.helped, 1);

  shop.m_items[0]->object().SetPosition({});
  Object& clone = shop.m_items[0]->object().Clone(&elsewhere);
  // The clone is made from the layout and not from the object's present state, so the move to the
  // origin just before does not show.
  EXPECT_EQ(clone.position(), Vec3(10, 100));
  EXPECT_TRUE(clone.Get<ShopItem>()->m_bell->object().IsInside(clone));
  // A clone does not join the window's list, although its element names that field.
  EXPECT_EQ(shop.m_items.size(), 2u);
  made.object().SetParent(&root);
  // Moving the item under another parent must not cost it the way back to its template.
  EXPECT_TRUE(made.object().Clone(&elsewhere).Get<ShopItem>()->m_bell);
  // An object made by hand has no layout to be made from again.
  EXPECT_THROW(elsewhere.Clone(nullptr), LayoutError);
}

TEST_F(LayoutTest, FieldsMayNameElementsThatStandElsewhere) {
  Object& root = Layout::Parse(R"(<object>
      <template name="row"><object class="ShopItem" m_bell="near"/><object name="near" class="Bell"/></template>
      <object class="ShopItem" m_bell="near"/>
      <object class="ShopItem" m_bell="far"/>
      <object name="near" class="Bell"/><object name="far" class="Bell"/></object>)",
                               "Street")
                     ->Create(nullptr);
  auto items = root.AllBelow<ShopItem>();
  EXPECT_EQ(&items[0]->m_bell->object(), root.Child("near"));
  EXPECT_EQ(&items[1]->m_bell->object(), root.Child("far"));
  // The bell lies outside the cloned item, so the clone points to the same one; a bell inside it
  // would have been made anew.
  EXPECT_EQ(items[1]->object().Clone(&root).Get<ShopItem>()->m_bell, items[1]->m_bell);
  Object& row = root.GetBelow<Template>()->Create(nullptr);
  // In the template, near means the one standing beside the item there, not the street's element
  // of the same name.
  EXPECT_EQ(&row.GetBelow<ShopItem>()->m_bell->object(), row.Child("near"));
}

TEST_F(LayoutTest, TakesInOtherLayouts) {
  // The names in unbound are fields left empty on purpose; without them Check would report each
  // one.
  assets_.Write("GUI/Window.xml", R"(<object class="ShopWindow" unbound="m_title m_door">
      <object field="m_items" use="GUI/Item" at="7 7" price="9"/>
      <template field="m_itemPrefab" use="GUI/Item"/></object>)");
  assets_.Write("GUI/Item.xml",
                R"(<object class="ShopItem" at="1 1" scale="2" price="3"><object use="GUI/Bell"/></object>)");
  // Names a field and an operation that only its user has. Checked alone this is no problem, and
  // within GUI/Item both are bound to the ShopItem.
  assets_.Write("GUI/Bell.xml", R"(<object><object field="m_bell" class="Bell" click="OnBuy"/></object>)");
  for (const char* path : {"GUI/Window", "GUI/Item", "GUI/Bell"}) {
    EXPECT_EQ(Layout::Load(path)->Check(), std::vector<std::string>());
  }
  auto& shop = *Layout::Load("GUI/Window")->Create(nullptr).Get<ShopWindow>();
  ShopItem& item = *shop.m_items[0];
  // What the using element says wins, so place and price come from the window, while the scale it
  // leaves out stays that of GUI/Item.
  EXPECT_EQ(item.object().position(), Vec3(7, 7));
  EXPECT_EQ(item.object().scale(), Vec3(2, 2, 2));
  EXPECT_EQ(item.price, 9);
  item.m_bell->OnClick();
  EXPECT_EQ(item.bought, 1);
  // The template gives no price, so the 3 from GUI/Item holds.
  EXPECT_EQ(shop.m_itemPrefab->Create<ShopItem>(nullptr).price, 3);
  EXPECT_EQ(Layout::Load("GUI/Nothing"), nullptr);
  // A path that leads out of the assets finds nothing, like a missing one.
  EXPECT_EQ(Layout::Load("../GUI/Item"), nullptr);
}

TEST_F(LayoutTest, TextThatDoesNotParseNamesItsLine) {
  try {
    Layout::Parse("<object>\n  <object>\n</window>", "GUI/Broken");
    FAIL();
  } catch (const LayoutError& problem) {
    // The wrong end tag stands in the third line, and the name gets .xml added.
    EXPECT_STREQ(problem.what(), "GUI/Broken.xml:3: Start-end tags mismatch");
  }
  EXPECT_THROW(Layout::Parse("", "GUI/Empty"), LayoutError);
}

TEST_F(LayoutTest, MistakesAreNamedWithTheirPlace) {
  assets_.Write("GUI/Ring.xml", R"(<object><object use="GUI/Ring"/></object>)");
  assets_.Write("GUI/Torn.xml", "<object>");
  constexpr std::string_view kBell = R"(<object field="m_bell" class="Bell"/>)";
  // Each element holds one mistake and must bring exactly one message, so a mistake may not cause
  // follow-up messages about the same element.
  const std::pair<std::string, std::string> cases[] = {
      {"<sprit size='3'/>", "there is no element <sprit>"},
      {"<object class='Missing'/>", "there is no class Missing"},
      {"<object class='Bell' volume='3'/>", "nothing here has a setting volume"},
      {"<object class='Bell' loudness='3.5'/>", "cannot read loudness=\"3.5\""},
      {"<object class='Bell' pitch='high'/>", "cannot read pitch=\"high\""},
      {"<object at='3'/>", "cannot read at=\"3\""},
      {"<object at='3 3' at='4 4'/>", "at is said twice"},
      {"<object class='Bell' click='OnSing'/>", "no class around has the operation OnSing"},
      {"<object field='m_drum'/>", "no class around has the field m_drum"},
      {"<object class='ShopItem' m_bell='drum'/>", "no element is named drum"},
      {"<window/>", "a <window> needs its class"},
      {"<sprite size='8 8'><object/></sprite>", "what stands inside a <sprite> is stretched with it"},
      {"<object class='ShopItem'><object field='m_bell'/></object>",
       "ShopItem.m_bell takes no element of this kind, or has its one already"},
      {fmt::format("<object class='ShopItem'>{0}{0}</object>", kBell),
       "ShopItem.m_bell takes no element of this kind, or has its one already"},
      {"<object class='ShopItem'/>", "unbound fields: m_bell"},
      {fmt::format("<object class='ShopItem' unbound='m_bell'>{}</object>", kBell),
       "unbound=\"m_bell\" names no unbound field"},
      {"<template class='ShopItem'/>", "unbound fields: m_bell"},
      {"<object use='GUI/Missing'/>", "there is no layout GUI/Missing"},
      {"<object use='GUI/Torn'/>", "GUI/Torn.xml:1: Start-end tags mismatch"},
      {"<object use='GUI/Ring'/>", "GUI/Ring uses itself"},
      {"<row><object/></row>", "a <row> needs its gap"},
      {"<object>hello</object>", "there is text between the elements"},
  };
  for (const auto& [element, problem] : cases) {
    auto layout =
        Layout::Parse("<object class='ShopWindow' unbound='m_title m_door m_items m_itemPrefab'>\n" +
                          element + "\n</object>",
                      "GUI/Case");
    const std::vector<std::string> found = layout->Check();
    ASSERT_EQ(found.size(), 1u) << element << "\n" << fmt::format("{}", fmt::join(found, "\n"));
    EXPECT_NE(found[0].find(problem), std::string::npos) << found[0];
    // Only the ring is left out, as that message need not carry the place in GUI/Case.
    if (!element.ends_with("'GUI/Ring'/>")) EXPECT_TRUE(found[0].starts_with("GUI/Case.xml:2: ")) << found[0];
  }
}

TEST_F(LayoutTest, InPlayAProblemIsLoggedOnceAndTheRestIsBuilt) {
  constexpr std::string_view kOdd = R"(<object class="Bell" loudness="loud" tint="ff0000"><sprit/></object>)";
  auto layout = Layout::Parse(kOdd, "Odd");
  // Has to be announced before the first Create. The loop builds twice from one layout, but each
  // problem is expected in the log once.
  ExpectLogged("Odd.xml:1: cannot read loudness=\"loud\"");
  ExpectLogged("Odd.xml:1: there is no element <sprit>");
  for (int i = 0; i < 2; ++i) {
    Object& made = layout->Create(nullptr);
    // The unreadable loudness does not keep the tint after it from being set.
    EXPECT_EQ(*made.Get<Bell>()->tint, Color::Bytes(255, 0, 0));
    // An unknown element still becomes an object with the tag as its name.
    EXPECT_NE(made.Child("sprit"), nullptr);
  }
  std::vector<std::string> problems;
  // Given a list, Create puts the problems there. This is a freshly parsed layout, so both are
  // reported again.
  EXPECT_TRUE(Layout::Parse(kOdd, "Odd")->Create(nullptr, &problems).Get<Bell>()->active());
  EXPECT_EQ(problems.size(), 2u);
}

TEST_F(LayoutTest, ASizeIsWhatTheElementMakesOfIt) {
  Object& root = Layout::Parse(R"(<object>
      <sprite size="40 20" scale="2"/><label size="30"/><panel size="300 200"/><button size="90 50"/></object>)",
                               "Sizes")
                     ->Create(nullptr);
  // A sprite's size becomes its scale, times the scale it states: 40 by 20 doubled is 80 by 40. A
  // single number, as for the label, counts for both directions.
  EXPECT_EQ(root.Child("sprite")->scale().xy(), (Vec2{80, 40}));
  EXPECT_EQ(root.Child("label")->scale().xy(), (Vec2{30, 30}));
  EXPECT_EQ(root.GetBelow<UIPanel>()->clip(), Rect::Around({}, {300, 200}));
  // A button's size goes to its touch area and its own scale stays 1, so what stands inside it is
  // not stretched.
  EXPECT_EQ(*root.GetBelow<TouchArea>()->size, (Vec2{90, 50}));
  EXPECT_EQ(root.Child("button")->scale(), Vec3(1, 1, 1));
}

}  // namespace
