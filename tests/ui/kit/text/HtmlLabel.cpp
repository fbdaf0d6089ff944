#include "ui/kit/text/HtmlLabel.h"

#include "platform/look/Look.h"
#include "ui/kit/Kit.h"

namespace {

// What a window does with links.
class LinkListener : public Component {
 public:
  std::string heard;
  void onLinkClicked(HtmlLinkText& link) { heard += link.linkText + " "; }
  CALLS(LinkListener, onLinkClicked)
};

class HtmlLabelTest : public Kit {
 protected:
  HtmlLabel& Write(std::string html, Vec2 at = {}, int width = 480) {
    Object& made = Object::Create("text", panel);
    made.SetPosition(at);
    auto& label = made.Add<HtmlLabel>();
    label.m_FontColor = Look::kBody;
    label.maxLineWidth = width;
    label.html = std::move(html);
    label.Process();
    return label;
  }
  static std::string TextOf(const HtmlLabel& label) {
    std::string text;
    for (Label* piece : label.object().AllBelow<Label>()) text += *piece->text + "|";
    return text;
  }
  Object* panel = [this] {
    Object& made = Object::Create("panel", camera);
    made.Add<UIPanel>().sortingOrder = 1;
    return &made;
  }();
};

TEST_F(HtmlLabelTest, LinksTellTheLabelsObject) {
  HtmlLabel& label = Write(
      "See <a href=\"card:7\"><u>a rather long name of a bear</u></a> or <a href='skill:2'>it</a>", {}, 200);
  auto& listener = label.object().Add<LinkListener>();
  StepFor(0.1);
  auto links = label.object().AllBelow<HtmlLinkText>();
  ASSERT_EQ(links.size(), 3u);  // the first goes on in a second line
  for (HtmlLinkText* link : links) {
    Input::Tap(link->object());
    StepFor(0.1);
  }
  EXPECT_EQ(listener.heard, "card:7 card:7 skill:2 ");
}

TEST_F(HtmlLabelTest, IsMadeAnewOnlyWhenItChanges) {
  HtmlLabel& label = Write("one");
  Ref<Object> piece = label.object().children().front();
  label.html = "one";
  StepFor(0.1);
  EXPECT_TRUE(piece);
  label.html = "two<br>lines";
  StepFor(0.1);
  EXPECT_FALSE(piece);
  EXPECT_EQ(TextOf(label), "two|lines|");
  EXPECT_EQ(label.Height(), 48);
}

TEST_F(HtmlLabelTest, WithoutAWidthItReachesToTheRightEdge) {
  Screen::Resize(1280, 640);  // 1280 units wide
  HtmlLabel& label = Write("<p align='right'>x</p>", {}, 0);
  EXPECT_NEAR(BoundsOf(label.object(), *panel).right, 1280 - 24 - 640, 1);
}

TEST_F(HtmlLabelTest, AListAroundItShowsTheLastLines) {
  panel->Get<UIPanel>()->clipping = true;
  panel->Get<UIPanel>()->clipSize = Vec2{500, 100};
  auto& list = panel->Add<ScrollPanel>();
  HtmlLabel& label = Write("first", {-250, 50});
  label.autoScroll = HtmlLabel::AutoScrollType::AUTO_BOTTOM;
  label.html = "1<br>2<br>3<br>4<br>5<br>6<br>7<br>8<br>9";
  StepFor(0.1);
  EXPECT_NEAR(list.contentBounds().bottom, list.panel().clip().bottom, 1);
  label.autoScroll = HtmlLabel::AutoScrollType::AUTO_TOP;
  StepFor(0.1);
  EXPECT_NEAR(list.contentBounds().top, list.panel().clip().top, 1);
}

TEST_F(HtmlLabelTest, Look) {
  Object& back = Object::Create("back", panel);
  back.Add<Sprite>().sprite = "window";
  back.SetScale({1090, 600, 1});
  back.Get<Sprite>()->depth = -1;
  Write(
      "【World】<a href=\"event:user_7##Mira\"><u>Mira</u></a>: who has a <a href=\"event:card_12\"><u>Fire "
      "Fox</u></a> to spare? I offer <b>two</b> of my <i>oldest</i> dragons and <font color=\"#f08a7c\">40 "
      "gems</font> for it.<br>【Legion】<a href=\"event:user_8\"><u>Jörg</u></a>: gg",
      {-515, 270});
  Write(
      "<font color=\"#97d68f\">Forest Call</font> When this card falls, summons a <a "
      "href=\"card:7\"><u>Young "
      "Bear</u></a> at once.<p/><p align=\"right\"><font size=\"18\" color=\"#aaaaaa\">— — from the Elder "
      "Songs</font></p>",
      {-515, 70});
  Write(
      "<p align=\"center\"><font size=\"34\" face=\"title\" color=\"#f3d9a2\">Season of "
      "Storms</font></p>Rewards: "
      "<img src=\"Imgs/Items/storm\" width=\"30\" height=\"30\"> 300 and <img src=\"Imgs/Items/gem\" "
      "width=\"30\" height=\"30\"> 20",
      {-515, -100});
  Write(
      "【世界】<a href=\"event:user_7\"><u>米拉</u></a>：谁有多余的<a "
      "href=\"event:card_12\"><u>火狐狸</u></a>？"
      "我用<b>两条</b>最<i>古老</i>的巨龙和<font color=\"#f08a7c\">40颗宝石</font>来换，今天晚上之前都可以。",
      {30, 270});
  Write(
      "<a href=\"card:7\"><u>หมีน้อย</u></a> เมื่อการ์ดใบนี้ล้มลง จะเรียก<b>หมีตัวใหม่</b>ออกมาทันที และ<font "
      "color=\"#97d68f\">ฟื้นฟูพลังชีวิต</font>ให้เพื่อนทุกคน",
      {30, 70});
  Write(
      "</b>Broken <a href=\"x\">markup</ a > shows <font color=\"what it can, </font> <b>always &lt;3 <img "
      "src=\"../../etc/passwd\">",
      {30, -100});
  Save("html");
}

}  // namespace
