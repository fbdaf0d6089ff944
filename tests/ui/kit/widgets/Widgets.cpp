/*
 * Tests small components by building a layout, letting time pass or the screen change, and
 * measuring the result. Build keeps the newest page in a member that Find searches, so a loop may
 * build one page after another. The greying tests share a row with a label and a sprite and
 * compare three ways of greying it. The rest is mostly arithmetic on positions and sizes, with
 * numbers that follow from the layouts.
 */
#include "ui/kit/Kit.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/widgets/GridAutoCenter.h"
#include "ui/kit/widgets/LabelScroller.h"
#include "ui/kit/widgets/UIEffectExtensions.h"
#include "ui/kit/widgets/ZUIGrayscaleController.h"

// Greying, long texts, and the small helpers of layouts.

namespace {

class Widgets : public Kit {
 protected:
  void Build(std::string_view content) {
    page = &Layout::Parse(fmt::format("<panel>{}</panel>", content), "page")->Create(camera);
    StepFor(0.05);
  }
  template <class T>
  T& Find(std::string_view name) {
    return *page->Descendant(name)->Get<T>();
  }
  Object* page = nullptr;
};

// Red is half transparent so that a lost alpha would show as well.
constexpr Color kRed{1, 0, 0, 0.5f}, kBlue{0, 0, 1, 1}, kGreen{0, 1, 0, 1};

class Greying : public Widgets {
 protected:
  Greying() {
    Build(
        R"(<object name="row"><label name="price" text="12"/><sprite name="coin" sprite="coin" size="20 20"/></object>)");
    row = page->Descendant("row");
    price = &Find<Label>("price");
    coin = &Find<Sprite>("coin");
    price->color = kRed;
  }
  Object* row;
  Label* price;
  Sprite* coin;
};

TEST_F(Greying, EveryWayGivesBackWhatItHasTaken) {
  ZUIGrayscaleController controller(*row);
  // The three ways must pass the same steps, although the controller keeps its state in an object
  // and the other two are plain functions.
  const std::function<void(bool)> ways[] = {
      [&](bool grey) { Common::setGrayColor(*row, grey); },
      [&](bool grey) { UIEffectExtensions::SetGray(*row, grey); },
      [&](bool grey) { controller.SetGrayscale(grey); },
  };
  for (const auto& grey : ways) {
    price->color = kRed;
    // Ending a grey that was not begun must leave the colour alone.
    grey(false);
    EXPECT_EQ(*price->color, kRed);
    grey(true);
    price->color = kBlue;
    // Greying twice must not store the colour anew: the blue painted meanwhile is dropped, and the
    // red from before the first greying comes back.
    grey(true);
    EXPECT_TRUE(price->grey && coin->grey);
    grey(false);
    EXPECT_FALSE(price->grey || coin->grey);
    EXPECT_EQ(*price->color, kRed);
    // What is painted between two times counts.
    price->color = kGreen;
    grey(true);
    grey(false);
    EXPECT_EQ(*price->color, kGreen);
  }
}

TEST_F(Greying, OnlyOneWayTakesTheGreyOfOthersAway) {
  // This grey was set by hand, so SetGray and the controller have to leave it in place.
  // Common::setGrayColor clears it whoever set it.
  coin->grey = true;
  UIEffectExtensions::SetGray(*row, false);
  EXPECT_TRUE(coin->grey);
  {
    ZUIGrayscaleController controller(*row);
    controller.SetGrayscale(true);
    // The controller has to get over the loss of a label that it has greyed.
    page->Descendant("price")->DestroyNow();
  }
  EXPECT_TRUE(coin->grey);
  Common::setGrayColor(*row, false);
  EXPECT_FALSE(coin->grey);
}

TEST_F(Widgets, ALongTextPassesThroughItsWindow) {
  Build(
      R"(<label name="news" class="LabelScroller" at="50 20" size="20" maxRepeatCount="2" triggerByClick="true"
                  scrollSpeed="100" startDelay="1" endDelay="0.5"/>)");
  auto& label = Find<Label>("news");
  auto x = [&] { return label.object().position().x; };
  label.text = "Short";
  StepFor(0.1);
  // A text that fits stands in the middle, whatever place the layout gave it.
  EXPECT_EQ(x(), 0);

  label.text = "A text that is longer than the window of two hundred units";
  // The label hangs by its middle, so this puts its left end at -100, the window's left edge. A
  // text of 500 would start at 150, run 300 units to -150 and need 1 + 3 + 0.5 seconds for a pass.
  const float width = label.textSize().x, start = width / 2 - 100;
  const double pass = 1 + (width - 200) / 100 + 0.5;
  StepFor(0.9);
  EXPECT_NEAR(x(), start, 0.01f);
  // This makes 1.5 seconds, one of them the delay, so the text has moved 0.5 * 100 = 50 units.
  StepFor(0.6);
  EXPECT_NEAR(x(), start - 50, 3);
  // Now it is 0.2 seconds before the end of the pass, within the end delay, when the text rests.
  StepFor(pass - 1.7);
  EXPECT_NEAR(x(), start - (width - 200), 0.01f);  // its end is at the window's
  StepFor(pass + 2);
  EXPECT_NEAR(x(), start, 0.01f);  // two times were enough

  // A tap on the window starts one more pass, although the two automatic ones are used up.
  Input::Tap(*label.object().parent());
  StepFor(2);
  EXPECT_LT(x(), start - 50);
  StepFor(pass);
  EXPECT_NEAR(x(), start, 0.01f);
}

TEST_F(Widgets, RowsStayAroundTheirPlace) {
  // Three visible stars, 100 apart, span 200 from first to last: the centre moves the row by -100,
  // the right by -200. The 7 of the layout is kept, and refreshing after each star must not add
  // the shifts up.
  for (auto [pivot, x] : {std::pair("center", -100), std::pair("right", -200), std::pair("left", 0)}) {
    Build(fmt::format(R"(<grid name="row" class="GridAutoCenter" m_ePivot="{}" at="7 0" cell="100 0"/>)",
                      pivot));
    auto& row = Find<GridAutoCenter>("row");
    for (int i = 0; i < 4; ++i) {
      Object::Create("star", &row.object()).Show(i != 1);  // a hidden one takes no room
      row.RefreshPosition();
    }
    EXPECT_EQ(row.object().position().x, static_cast<float>(x + 7)) << pivot;
  }
}

TEST_F(Widgets, ClipsFollowTheScreen) {
  struct Case {
    std::string_view settings;
    float width, centre;
  };
  // The first two widths agree with a base of 960 grown to 1280: 900 * 1280 / 960 = 1200, and 900
  // + 320 = 1220. Left alignment moves the centre by half the width. The stretched clips are 1280
  // - 80 = 1200 and, within the frame, 800 * 0.5 - 20 = 380.
  for (auto& [settings, width, centre] : {
           Case{"class=\"PanelClipAutoSize\" size=\"900 50\"", 1200, 0},
           Case{"class=\"PanelClipAutoSize\" size=\"900 50\" m_eStrechType=\"fixedBorder\"", 1220, 0},
           Case{"class=\"PanelClipAutoSize\" size=\"900 50\" m_eAlgin=\"left\"", 1200, 600},
           Case{"class=\"PanelClippingStretch\" size=\"1 1\" style=\"horizontal\" fixedPixelAdjust=\"-80 0\"",
                1200, 0},
           Case{"class=\"PanelClippingStretch\" size=\"1 1\" style=\"both\" widgetContainer=\"frame\" "
                "relativeSize=\"0.5 1\" fixedPixelAdjust=\"-20 0\"",
                380, 0},
       }) {
    Screen::Resize(1280, 640);
    Build(fmt::format(R"(<sprite name="frame" sprite="panel" size="800 400"/><panel name="list" {}/>)",
                      settings));
    auto& panel = Find<UIPanel>("list");
    EXPECT_NEAR(panel.clipSize->x, width, 0.1f) << settings;
    EXPECT_NEAR(panel.clipCentre->x, centre, 0.1f) << settings;
  }
}

// Counts its calls.
class MessageReceiver : public Component {
 public:
  int calls = 0;
  void OnFelt() { ++calls; }
  CALLS(MessageReceiver, OnFelt)
};

TEST_F(Widgets, HandlersForwardWhatTheyFeel) {
  Build(R"(<touch size="80 80" name="area" class="UIMessageHandler UIButtonActiveObj" trigger="press"
                  functionName="OnFelt" target="all" includeChildren="true" m_objHighlight="glow"/>
           <sprite name="glow" sprite="star" size="20 20" hidden="true"/>
           <object name="all" class="MessageReceiver"><object name="one" class="MessageReceiver"/>
             <object name="hidden" hidden="true" class="MessageReceiver"/></object>)");
  page->Get<UIPanel>()->sortingOrder = 1;
  Input::Press({});
  StepFor(0.05);
  EXPECT_TRUE(page->Descendant("glow")->shown());
  Input::Release();
  StepFor(0.05);
  EXPECT_FALSE(page->Descendant("glow")->shown());
  // The press reaches the target and its visible child, while the release adds no call; the hidden
  // child is left out.
  EXPECT_EQ(Find<MessageReceiver>("all").calls + Find<MessageReceiver>("one").calls, 2);
  EXPECT_EQ(Find<MessageReceiver>("hidden").calls, 0);
}

TEST_F(Widgets, TouchAreasGetMoreThanTheirWidgets) {
  Build(R"(<object class="BoxColliderAutoSize" m_colBig="big" m_colSmall="small" m_vecSizeAdjust="10 10"
                   m_fBigColExtent="30"><sprite name="icon" at="20 0" size="60 40"/></object>
           <touch name="big"/><touch name="small"/>)");
  // The small area is the icon plus the adjustment, 70 by 50, and ends at 20 + 35 = 55. The big
  // one adds 30 more: 50 + 30 = 80.
  EXPECT_NEAR(Find<TouchArea>("big").size->y, 80, 0.01f);
  EXPECT_NEAR(Find<TouchArea>("small").box().right, 55, 0.01f);
  Find<Sprite>("icon").SetSize({100, 40});
  StepFor(0.1);
  // A new icon size alone changes nothing. The areas are measured again when the screen changes,
  // which then gives 100 + 10.
  EXPECT_NEAR(Find<TouchArea>("small").size->x, 70, 0.01f);
  Screen::Resize(1920, 900);
  StepFor(0.1);
  EXPECT_NEAR(Find<TouchArea>("small").size->x, 110, 0.01f);
}

TEST_F(Widgets, HelpersFollowTheirNeighbours) {
  Build(R"(<sprite name="icon" sprite="coin" size="60 20" color="ff0000"/>
           <label name="title" class="UILabelAutoWidth" lineWidth="200" m_pobjLeft="icon" text="Title"/>
           <sprite name="copy" class="UISpriteColorSync" sprite="coin" spriteMaster="icon"/>
           <object class="AutoSize"><object name="sized" field="m_tsfObjs"/></object>
           <object name="wheel" class="AutoRotation" movement="0 0 1"/>)");
  // The title gives up the width of the icon at its left: 200 - 60.
  EXPECT_NEAR(Find<Label>("title").lineWidth, 140, 0.01f);
  EXPECT_EQ(*Find<Sprite>("copy").color, (Color{1, 0, 0, 1}));
  const float turned = page->Descendant("wheel")->rotation().z;
  StepFor(0.5);
  EXPECT_NEAR(page->Descendant("wheel")->rotation().z - turned, 90, 4);
  // At 1200 the scale is 1080 / 1200 = 0.9, but 1140 stays at 1, so the scale does not simply
  // follow the height. Coming from 1200 it also has to grow back.
  for (auto [height, scale] : {std::pair(1080, 1.f), std::pair(1200, 0.9f), std::pair(1140, 1.f)}) {
    Screen::Resize(1920, height);
    StepFor(0.05);
    EXPECT_EQ(page->Descendant("sized")->scale().x, scale) << height;
  }
}

}  // namespace
