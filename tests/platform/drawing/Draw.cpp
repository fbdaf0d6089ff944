/*
 * Checks what reaches the screen: the order of widgets and panels, clipping, kinds of sprites,
 * shapes, and how picture files are read, replaced and drawn ahead. The Draw fixture opens a
 * screen of 1136 by 640, where a unit is a pixel, with the origin in the middle and y upwards.
 * Tests build a small scene with Panel and Fill and ask Seen for the colour at a point. Put swaps
 * the assets for a folder of the test's own, which the destructor takes away again.
 */
#include <filesystem>
#include <fstream>
#include <future>

#include "Harness.h"
#include "Hostile.h"
#include "platform/drawing/Atlas.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/Screen.h"
#include "platform/drawing/SentPicture.h"
#include "platform/files/Assets.h"
#include "platform/look/Look.h"
#include "platform/scene/Layout.h"
#include "platform/system/Ahead.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Texture.h"
#include "platform/widgets/TouchArea.h"
#include "platform/widgets/UIPanel.h"

namespace {

constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

// A difference of 0.02 is about five steps of 255. Alpha is not compared.
bool Near(Color a, Color b) {
  auto near = [](float x, float y) { return std::abs(x - y) < 0.02f; };
  return near(a.r, b.r) && near(a.g, b.g) && near(a.b, b.b);
}

class Draw : public Harness {
 protected:
  Draw() { Screen::Open(1136, 640, true); }
  ~Draw() override {
    Screen::Close();
    // The folder has a name only if Put was called; otherwise the assets were never changed. The
    // atlas is forgotten after the old folder is back, so that the next test finds no sprites of
    // this one.
    if (folder_.empty()) return;
    Assets::SetFolder(before_);
    Atlas::Forget();
    std::filesystem::remove_all(folder_);
  }

  static UIPanel& Panel(Object* parent = nullptr) { return Object::Create("panel", parent).Add<UIPanel>(); }
  // The white sprite takes on the colour it is tinted with. With the defaults it covers the
  // origin, which is where Seen looks by default.
  static Sprite& Fill(Object& parent, Color color, Vec3 at = {}, Vec2 size = {100, 100}) {
    Sprite& sprite = Object::Create("fill", &parent).Add<Sprite>();
    sprite.sprite = "white";
    sprite.color = color;
    sprite.object().SetPosition(at);
    sprite.SetSize(size);
    return sprite;
  }
  // Runs a frame first, so that changes made just before the call are in the capture. Each call
  // therefore also moves the time on by 0.016 seconds.
  static Color Seen(Vec2 at = {}) {  // in units
    Stage::Step(0.016);
    Vec2 pixel = Screen::ToPixels(at);
    return Screen::Capture()->pixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
  }
  // From now on the assets are only these.
  void Put(const std::string& path, std::string_view bytes) {
    if (folder_.empty()) {
      folder_ = (std::filesystem::temp_directory_path() / "draw-test-XXXXXX").string();
      // mkdtemp writes the name it has found into folder_ itself, in place of the six X.
      ASSERT_TRUE(mkdtemp(folder_.data()));
      before_ = Assets::Folder();
      Assets::SetFolder(folder_);
      Atlas::Forget();
    }
    // An ofstream makes no folders, so those in the path are made first.
    std::filesystem::create_directories(std::filesystem::path(folder_ + "/" + path).parent_path());
    std::ofstream(folder_ + "/" + path, std::ios::binary) << bytes;
  }

 private:
  std::string folder_, before_;
};

TEST_F(Draw, WidgetsOfAPanelByDistanceThenDepthThenPlaceInTheTree) {
  Object& panel = Panel().object();
  Fill(panel, kRed);
  EXPECT_TRUE(Near(Seen(), kRed));
  Sprite& later = Fill(panel, kGreen);
  EXPECT_TRUE(Near(Seen(), kGreen));
  later.depth = -1;
  EXPECT_TRUE(Near(Seen(), kRed));
  // Nearer by 1, it comes to the front though its depth of -1 is still the lower one: distance
  // goes before depth.
  later.object().SetPosition({0, 0, -1});
  EXPECT_TRUE(Near(Seen(), kGreen));
  later.object().SetPosition({0, 0, -100000});  // parked
  EXPECT_TRUE(Near(Seen(), kRed));
}

TEST_F(Draw, PanelsBySortingOrderThenByDistance) {
  UIPanel &first = Panel(), &second = Panel();
  Fill(first.object(), kRed, {0, 0, -50});  // its own distance counts only within its panel
  Fill(second.object(), kGreen);
  EXPECT_TRUE(Near(Seen(), kGreen));
  first.object().SetPosition({0, 0, -1});
  EXPECT_TRUE(Near(Seen(), kRed));
  second.sortingOrderBias = 2;
  second.SetSortingOrder(10);
  // The bias is added to the order that is set: 10 and 2 make 12.
  EXPECT_EQ(second.sortingOrder, 12);
  EXPECT_TRUE(Near(Seen(), kGreen));
  Sprite& free = Fill(Object::Create("free"), kBlue, {0, 0, 100});  // belongs to no panel
  EXPECT_TRUE(Near(Seen(), kGreen));
  // With the bias of 2 this makes 0, the order of the first panel. The sprite without a panel lies
  // above panels of order 0, even at distance 100, but was hidden by the one of order 12.
  second.SetSortingOrder(-2);
  EXPECT_TRUE(Near(Seen(), kBlue));
  free.Enable(false);
  // Both panels have order 0 now, and the first is nearer with its -1.
  EXPECT_TRUE(Near(Seen(), kRed));
}

// The outer panel shows x and y from -100 to 100, the inner one x from 0 to 200 and y from -50 to
// 50. What is left is x from 0 to 100 and y from -50 to 50, and the points lie just on either side
// of those edges.
TEST_F(Draw, PanelsClipAndFadeWhatIsInThem) {
  UIPanel &outer = Panel(), &inner = Panel(&outer.object());
  outer.clipping = true;
  outer.clipSize = Vec2{200, 200};
  inner.clipping = true;
  inner.clipCentre = Vec2{100, 0};
  inner.clipSize = Vec2{200, 100};
  Fill(inner.object(), Color{1, 1, 1, 1}, {}, {600, 600});
  Color ground = Look::kGround, white;
  EXPECT_TRUE(Near(Seen({50, 0}), white));
  EXPECT_TRUE(Near(Seen({-5, 0}), ground));   // outside the inner one
  EXPECT_TRUE(Near(Seen({105, 0}), ground));  // outside the outer one
  EXPECT_TRUE(Near(Seen({50, 55}), ground));
  EXPECT_EQ(inner.visibleIn(inner.object()), (Rect{0, -50, 100, 50}));

  outer.alpha = 0.5f;
  inner.alpha = 0.5f;
  // The alphas multiply: 0.5 times 0.5 leaves a quarter of white over three quarters of the
  // ground.
  EXPECT_NEAR(Seen({50, 0}).r, 0.25f + 0.75f * ground.r, 0.02f);
  outer.alpha = inner.alpha = 1.f;
  // The edge at x = 100 now fades over the 40 units inside it, from 60 on. So 55 is still full and
  // 80 is half way.
  outer.softness = Vec2{40, 0};
  EXPECT_TRUE(Near(Seen({55, 0}), white));
  EXPECT_NEAR(Seen({80, 0}).r, 0.5f + 0.5f * ground.r, 0.06f);
}

TEST_F(Draw, KindsOfSprites) {
  // One red pixel on the left and one blue on the right, so a colour tells which half of the
  // picture is seen.
  Picture halves(2, 1, {255, 0, 0, 255, 0, 0, 255, 255});
  Put("Atlas/halves.png", halves.EncodePng());
  Sprite& sprite = Fill(Panel().object(), Color{});
  sprite.sprite = "halves";
  EXPECT_EQ(sprite.pixelSize(), (Vec2{2, 1}));
  Color ground = Look::kGround;
  struct Case {
    const char* what;
    std::function<void()> change;
    Color left, right;  // near the upper edge
  };
  // Each change builds on the ones before, so the order of the cases matters. A fill of 0.6 covers
  // 60 of the 100 units: from the left it ends at x = 10, from below at y = 10, and so the points
  // at y = 40 stay empty. Round the middle it covers 216 degrees from the top, which takes in just
  // one of the two points. Grey weighs red with 0.3 and blue with 0.11.
  const Case cases[] = {
      {"simple", [&] { sprite.type = SpriteType::Simple; }, kRed, kBlue},
      {"mirrored", [&] { sprite.mirrored = true; }, kBlue, kRed},
      {"from the left",
       [&] { sprite.mirrored = false, sprite.type = SpriteType::Filled, sprite.fill = 0.6f; }, kRed, ground},
      {"from the right", [&] { sprite.fillFrom = FillFrom::Right; }, ground, kBlue},
      {"from below", [&] { sprite.fillFrom = FillFrom::Bottom; }, ground, ground},
      {"from above", [&] { sprite.fillFrom = FillFrom::Top; }, kRed, kBlue},
      {"clockwise", [&] { sprite.fillFrom = FillFrom::Clockwise; }, ground, kBlue},
      {"counter-clockwise", [&] { sprite.fillFrom = FillFrom::CounterClockwise; }, kRed, ground},
      {"empty", [&] { sprite.fill = 0.f; }, ground, ground},
      {"turned", [&] { sprite.type = SpriteType::Simple, sprite.object().SetRotation({0, 0, 180}); }, kBlue,
       kRed},
      {"turned away", [&] { sprite.object().SetRotation({0, 180, 0}); }, kBlue, kRed},
      {"tinted",
       [&] { sprite.object().SetRotation({}), sprite.color = Color{0.5f, 1, 1, 1}; },
       {0.5f, 0, 0, 1},
       kBlue},
      {"grey",
       [&] { sprite.color = Color{}, SetGrey(sprite.object(), true); },
       {0.3f, 0.3f, 0.3f, 1},
       {0.11f, 0.11f, 0.11f, 1}},
  };
  for (const Case& it : cases) {
    it.change();
    EXPECT_TRUE(Near(Seen({-35, 40}), it.left)) << it.what;
    EXPECT_TRUE(Near(Seen({35, 40}), it.right)) << it.what;
  }
}

TEST_F(Draw, LightIsAddedToWhatLiesBehind) {
  Object& panel = Panel().object();
  Fill(panel, {0.75f, 0, 0.25f, 1});
  Fill(panel, {1, 1, 0, 0.5f}).additive = true;
  // Half of the yellow is added: red would be 1.25 and stops at 1, green becomes 0.5, and blue
  // stays as it was.
  EXPECT_TRUE(Near(Seen(), {1, 0.5f, 0.25f, 1}));
}

// The long side runs from (200, 0) to (0, 100). For (40, 40) the shares 40/200 and 40/100 add up
// to 0.6, which is inside; for (150, 70) they make 1.45, which is outside though still within the
// box round the shape. (40, 3) lies on the outline along the lower side.
TEST_F(Draw, AShapeIsSeenAndTouchedWithinItsCorners) {
  Object& map = Layout::Parse(R"(<panel><shape polygon="0 0 200 0 0 100" color="ff0000" class="TouchArea"/>
      <shape polygon="0 0 200 0 0 100" color="00ff00" outline="6"/></panel>)",
                              "map")
                    ->Create(nullptr);
  EXPECT_TRUE(Near(Seen({40, 40}), kRed));
  EXPECT_TRUE(Near(Seen({40, 3}), kGreen));
  EXPECT_TRUE(Near(Seen({150, 70}), Look::kGround));
  EXPECT_TRUE(map.GetBelow<TouchArea>()->Contains({40, 40}));
  EXPECT_FALSE(map.GetBelow<TouchArea>()->Contains({150, 70}));
}

TEST_F(Draw, WhatIsTurnedOrStretchedKeepsItsPicture) {
  Texture& texture = Object::Create("quarters", &Panel().object()).Add<Texture>();
  texture.SetPicture(std::make_shared<Picture>(
      2, 2, std::vector<unsigned char>{255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255}));
  // The spots are in the texture's own measure, where its edges are at 0.5. Those at 0.45 are
  // close to the corners, (0, 0.48) is the even mix between red and green, and the last two lie
  // just outside.
  const std::pair<Vec3, Color> spots[] = {{{-0.45f, 0.45f}, kRed},     {{0.45f, 0.45f}, kGreen},
                                          {{-0.45f, -0.45f}, kBlue},   {{0, 0.48f}, {0.5f, 0.5f, 0, 1}},
                                          {{0.52f, 0}, Look::kGround}, {{-0.3f, -0.52f}, Look::kGround}};
  float size = 300;
  // The first two rounds have no turn: one draws the picture for the first time, the other
  // stretches it. The width grows by 20 each round, from 320 to 420, so it never comes to rest.
  for (Vec3 turn : {Vec3(), Vec3(), Vec3(0, 180), Vec3(0, 0, 90), Vec3(0, 0, 33), Vec3(0, 140, -100)}) {
    texture.object().SetRotation(turn);
    texture.SetSize({size += 20, 300});
    Screen::Draw();  // it is still growing
    // The last frame is taken, not a capture, since a capture shows the picture as it looks at
    // rest.
    const auto frame = Screen::LastFrame();
    for (auto [spot, color] : spots) {
      const Vec2 pixel = Screen::ToPixels(texture.object().ToWorld(spot).xy());
      EXPECT_TRUE(Near(frame->pixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y)), color))
          << size << ": " << spot.x << " " << spot.y;
    }
  }
}

TEST_F(Draw, SlicingKeepsTheCorners) {
  // The corners of two by two pixels are red and the rest is blue, so a stretched corner would
  // show as red in the wrong place.
  Bitmap source(6, 6);
  for (int y = 0; y < 6; ++y) {
    for (int x = 0; x < 6; ++x)
      source.row(y)[x] = (x < 2 || x > 3) && (y < 2 || y > 3) ? 0xffff0000 : 0xff0000ff;
  }
  Bitmap made = Sliced(source, {2, 2, 2, 2}, 1, 20, 10);
  for (int y = 0; y < 10; ++y) {
    for (int x = 0; x < 20; ++x) {
      bool corner = (x < 2 || x > 17) && (y < 2 || y > 7);
      ASSERT_EQ(made.row(y)[x], corner ? 0xffff0000 : 0xff0000ff) << x << " " << y;
    }
  }
  // Two borders of 2 need 4 pixels and there are only 3; the result must still have the width
  // asked for.
  EXPECT_EQ(Sliced(source, {2, 2, 2, 2}, 1, 3, 1).width(), 3);  // there is no room for them
}

TEST_F(Draw, TexturesShowAWindowOfTheirPicture) {
  Texture& texture = Object::Create("texture", &Panel().object()).Add<Texture>();
  texture.SetSize({100, 100});
  texture.SetPicture(
      std::make_shared<Picture>(1, 2, std::vector<unsigned char>{255, 0, 0, 255, 0, 0, 255, 255}));
  EXPECT_TRUE(Near(Seen({0, 40}), kRed));
  // The window counts from below, so this is the lower half of the picture. Its blue now fills the
  // whole texture.
  texture.window = Rect{0, 0, 1, 0.5f};
  EXPECT_TRUE(Near(Seen({0, 40}), kBlue));
}

TEST_F(Draw, FilesTakeThePlaceOfStandIns) {
  Put("Imgs/props/ICON1.png", Picture(1, 1, {0, 255, 0, 255}).EncodePng());
  Put("Imgs/props/ICON2.png", "no picture at all");
  // A proper picture cut off after 60 bytes: it begins like a PNG but cannot be read to its end.
  Put("Imgs/props/ICON3.png",
      Picture(40, 40, std::vector<unsigned char>(6400, 255)).EncodePng().substr(0, 60));
  auto real = Pictures::Load("Imgs/props/ICON1");
  EXPECT_EQ(real->size(), (Vec2{1, 1}));
  // The pointers are equal, so the second call gives the picture already loaded.
  EXPECT_EQ(real, Pictures::Load("Imgs/props/ICON1"));
  ExpectLogged("Imgs/props/ICON2 cannot be read");
  ExpectLogged("Imgs/props/ICON3 cannot be read");
  auto second = Pictures::Load("Imgs/props/ICON2"), third = Pictures::Load("Imgs/props/ICON3");
  EXPECT_GT(second->width(), 40);
  EXPECT_NE(second->rgba(), third->rgba());
  EXPECT_NE(second->rgba(), Pictures::Load("../../etc/passwd")->rgba());  // a stand-in like any other
}

TEST(Picture, IsReadOnlyUpToASize) {
  const std::string png = Picture(3, 2, std::vector<unsigned char>(24)).EncodePng();
  // Takes the bytes by value, so png itself stays as it is. A PNG has its width and height at
  // bytes 16 to 23, high byte first: 0x9c40 is 40000.
  const auto huge = [&](std::string bytes, std::size_t at, std::string_view size) {
    return bytes.replace(at, size.size(), size);
  };
  // The length is given because the text holds zeros. After a short first segment comes the frame
  // header, with 0xffff for both height and width.
  const std::string jpeg("\xff\xd8\xff\xe0\0\4..\xff\xc0\0\x0b\x08\xff\xff\xff\xff\1\0\0\0", 21);
  // What is told must be part of the picture's size or of the error's text. 100 mm are 100 / 25.4
  // * 96, or 378 pixels, and an inch is 96. A width in percent gives way to the viewBox, and an
  // inner svg has no say in the size.
  const std::pair<std::string, const char*> kCases[] = {
      {png, "3 by 2"},
      {huge(png, 16, std::string("\0\0\x9c\x40\0\0\x9c\x40", 8)), "40000 by 40000"},
      {huge(png, 16, "\xff\xff\xff\xff\xff\xff\xff\xff"), "too large"},
      {jpeg, "65535 by 65535"},
      {"<svg width='9999' height='9999'/>", "9999 by 9999"},
      {"<svg width='100mm' height='1in'><path/></svg>", "378 by 96"},
      {"<svg width='100%' viewBox='0,0 30 20'><path/></svg>", "30 by 20"},
      {"<svg width='9' height='9'><g><svg width='9e9' height='9e9'/></g></svg>", "9 by 9"},
      {"<svg", "no PNG"},
      {"GIF89a", "no PNG"},
      {"", "no PNG"}};
  for (const auto& [bytes, told] : kCases) {
    std::string result;
    try {
      const auto picture = Picture::Decode(bytes, "x");
      result = fmt::format("{} by {}", picture->width(), picture->height());
    } catch (const std::runtime_error& problem) {
      result = problem.what();
    }
    EXPECT_PRED_FORMAT2(testing::IsSubstring, told, result) << bytes;
  }
}

TEST(Picture, ServersSendNoneThatTakesLong) {
  for (const auto& [name, bytes] : hostile::Pictures()) {
    try {
      SentPicture::Decode(bytes, "x");
      ADD_FAILURE() << name;
    } catch (const std::runtime_error& problem) {
      // Those that begin with "<" are refused as "no PNG", the others for their size.
      const char* why = bytes.starts_with('<') ? "no PNG" : "23000 by 23000";
      EXPECT_PRED_FORMAT2(testing::IsSubstring, why, problem.what());
    }
  }
}

TEST_F(Draw, WhatWasDrawnAheadIsWhatItsFileShows) {
  const auto svg = [](const char* color) {
    return fmt::format(R"(<svg width="301" height="9"><circle cx="9" cy="4" r="4" fill="{}"/></svg>)", color);
  };
  Put("Ahead/kept.svg", svg("red"));
  Put("Ahead/changed.svg", svg("lime"));
  Put("Ahead/broken.svg", "no picture at all");
  Pictures::DrawAhead("Ahead");
  // A promise cannot be copied, so the job shares it through a pointer. The job is queued behind
  // the drawing, and the wait counts on jobs being done in their order.
  const auto done = std::make_shared<std::promise<void>>();
  Ahead::Do([done] { done->set_value(); });
  done->get_future().wait();

  // The file changes after its picture was drawn ahead, so Load must notice this and show blue,
  // not the lime that was prepared.
  Put("Ahead/changed.svg", svg("blue"));
  EXPECT_EQ(Pictures::Load("Ahead/kept")->rgba(), Picture::Decode(svg("red"))->rgba());
  EXPECT_EQ(Pictures::Load("Ahead/changed")->rgba(), Picture::Decode(svg("blue"))->rgba());
  // The log line is expected only from here on: drawing the broken file ahead is silent, and Load
  // complains.
  ExpectLogged("Ahead/broken cannot be read");
  Pictures::Load("Ahead/broken");
}

TEST_F(Draw, OldNamesFindTheirPicture) {
  const std::pair<const char*, const char*> names[] = {{"button", "button"},
                                                       {"button_huodong1", "button"},
                                                       {"button_huodong2", "buttonSecondary"},
                                                       {"button_rect_red", "buttonDanger"},
                                                       {"icon_coin_1", "coin"},
                                                       {"icon_dimond_2", "gem"},
                                                       {"dayeqian_weixuanzhong", "tab"},
                                                       {"yeqian_xuanzhong", "tabSelected"},
                                                       {"mozu_kuang", "cardFrame"},
                                                       {"login_bg", "panel"},
                                                       {"icon_quux_3", ""},
                                                       {"", ""}};
  // Old names lead to one of today's pictures; a name that nothing is known of gives an empty one,
  // as does the empty name.
  for (auto [old, now] : names) EXPECT_EQ(Look::Resolve(old), now) << old;
}

// A widget that knows how often it was drawn.
class Counted : public Sprite {
 public:
  void Draw(Canvas& canvas) override { ++drawn, Sprite::Draw(canvas); }
  int drawn = 0;
  CALLS(Counted)
};

TEST_F(Draw, OnlyWhatChangesIsDrawnAgain) {
  Counted& sprite = Object::Create("counted", &Panel().object()).Add<Counted>();
  sprite.sprite = "coin";
  sprite.SetSize({50, 50});
  // Gives how often the sprite was drawn during these frames alone, whatever came before.
  auto drawnIn = [&](int frames) {
    int before = sprite.drawn;
    for (; frames > 0; --frames) Stage::Step(0.016);
    return sprite.drawn - before;
  };
  EXPECT_EQ(drawnIn(5), 1);
  sprite.object().SetPosition({10, 0});
  // A move draws it once more, and the four frames after that leave it alone.
  EXPECT_EQ(drawnIn(5), 1);
  sprite.SetSize({60, 60});
  EXPECT_EQ(drawnIn(5), 2);  // stretched at first, sharp when it rests
  sprite.object().Hide();
  EXPECT_EQ(drawnIn(5), 0);
}

// The viewport takes the pixels from 100 to 900. The height of 500 pixels stands for 640 units, so
// a pixel is 1.28 units and the 800 pixels are 1024 units wide. Pixels 98 and 902 are just outside
// and stay black.
TEST_F(Draw, TheViewportIsFramedInBlack) {
  Screen::Resize(1000, 500);
  Fill(Panel().object(), kRed, {}, {5000, 5000});
  Screen::SetViewport({0.1f, 0, 0.9f, 1});
  EXPECT_NEAR(Screen::size().x, 1024, 0.01f);
  EXPECT_TRUE(Near(Seen({-511, 300}), kRed));
  auto picture = Screen::Capture();
  EXPECT_EQ(picture->size(), (Vec2{1000, 500}));
  EXPECT_TRUE(Near(picture->pixel(98, 250), {0, 0, 0, 1}));
  EXPECT_TRUE(Near(picture->pixel(902, 250), {0, 0, 0, 1}));
  EXPECT_LT((Screen::ToPixels({0, 320}) - Vec2{500, 0}).length(), 0.01f);
  EXPECT_LT((Screen::FromPixels({100, 500}) - Vec2{-512, -320}).length(), 0.01f);
}

TEST_F(Draw, BoundsHoldAllShownWidgets) {
  Object& root = Panel().object();
  root.SetPosition({500, 0});
  Fill(root, kRed, {10, 0}, {20, 40});
  Sprite& other = Fill(root, kRed, {100, 50}, {10, 10});
  other.pivot = Pivot::BottomLeft;
  // Bounds are in the root's own measure, so its place at 500 does not count. The first widget
  // reaches from 0 to 20 and from -20 to 20. The other has its position at its lower left corner
  // and reaches from (100, 50) to (110, 60).
  auto expect = [&](Rect wanted) {
    Rect bounds = BoundsOf(root, root);
    EXPECT_NEAR(bounds.left, wanted.left, 0.01f);
    EXPECT_NEAR(bounds.right, wanted.right, 0.01f);
    EXPECT_NEAR(bounds.bottom, wanted.bottom, 0.01f);
    EXPECT_NEAR(bounds.top, wanted.top, 0.01f);
  };
  expect({0, -20, 110, 60});
  other.object().Hide();
  expect({0, -20, 20, 20});
}

}  // namespace
