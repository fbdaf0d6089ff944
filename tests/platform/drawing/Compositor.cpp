/*
 * Checks that drawing only what has changed gives the same picture as drawing everything.
 * CompositorTest fills three panels with widgets and changes them by chance; Strokes turns the
 * scene into strokes through the canvas, and the compositor draws them over its last frame. The
 * results are held against a plain blend of all strokes, a capture of the screen and the library's
 * renderer. Other tests count the pixels drawn and the pictures painted, to show that work is
 * really saved.
 */
#include "platform/drawing/Compositor.h"

#include <random>

#include "Harness.h"
#include "OwnRenderer.h"
#include "platform/drawing/Blend.h"
#include "platform/drawing/Canvas.h"
#include "platform/drawing/Scene.h"
#include "platform/drawing/Screen.h"
#include "platform/drawing/Typeface.h"
#include "platform/widgets/Widgets.h"

namespace {

constexpr int kWidth = 470, kHeight = 270;  // no whole number of tiles

// Widgets of all kinds in three panels, and chance that changes them.
class CompositorTest : public Harness {
 protected:
  CompositorTest() {
    Typeface::Check();
    for (int i = 0; i < 3; ++i) panels.push_back(&Object::Create("panel").Add<UIPanel>());
    panels[1]->clipping = true;
    panels[1]->clipSize = Vec2{600, 400};
    panels[1]->softness = Vec2{30, 20};
    Add<Texture>({900, 500}).path = "Imgs/Maps/img_map_1";
    // The order matters: the map is widget 0, the first card 1 and the first label 2, and
    // ChangeSomething looks for a Label in widgets[2].
    for (int i = 0; i < 4; ++i) {
      Add<Texture>({200, 300}).path = fmt::format("Imgs/Cards/Img/img_maxCard_{}", i % 2);
      Add<Label>({50, 50}).text = "Attack 900";
      for (const char* name : {"white", "button", "glow"}) Add<Sprite>({220, 170}).sprite = name;
    }
  }
  template <class T>
  T& Add(Vec2 size) {
    // The panels take turns by the number of widgets so far, so the 21 widgets of the constructor
    // are spread seven to a panel.
    T& widget = Object::Create("widget", &panels[widgets.size() % 3]->object()).Add<T>();
    widget.SetSize(size);
    widget.object().SetPosition({Any(-500, 500), Any(-300, 300)});
    widgets.push_back(&widget);
    return widget;
  }
  float Any(float low, float high) { return std::uniform_real_distribution(low, high)(chance); }

  void ChangeSomething() {
    Widget& widget = *widgets[chance() % widgets.size()];
    Object& object = widget.object();
    UIPanel& panel = *panels[chance() % panels.size()];
    // The limits are chosen so that common cases come often: min(1, Any(0, 2)) gives full opacity
    // about half of the time, and quarter turns have an entry of their own beside free ones.
    const std::function<void()> changes[] = {
        [&] { object.SetPosition({Any(-600, 600), Any(-350, 350)}); },
        [&] { object.SetPosition(object.position() + Vec3(Any(-3, 3), Any(-3, 3))); },
        [&] { object.SetRotation({0, Any(0, 1) < 0.3f ? Any(0, 180) : 0, Any(0, 360)}); },
        [&] { object.SetRotation({0, 0, 90.f * static_cast<float>(chance() % 4)}); },
        [&] { object.SetRotation({}), widget.color = Color{}; },
        [&] { widget.SetSize({widget.size().x * Any(0.8f, 1.2f), widget.size().y * Any(0.8f, 1.2f)}); },
        [&] { widget.color = Color{Any(0, 1.1f), Any(0, 1), Any(0, 1), std::min(1.f, Any(0, 2))}; },
        [&] { widget.depth = static_cast<int>(chance() % 5); },
        [&] { widget.grey = !widget.grey; },
        [&] { widget.additive = !widget.additive; },
        [&] { object.Show(chance() % 3 != 0); },
        [&] { widgets[2]->object().Get<Label>()->text = chance() % 1000; },
        [&] { panel.alpha = std::min(1.f, Any(0, 4)); },
        [&] { panel.sortingOrder = static_cast<int>(chance() % 3); },
        [&] { panel.clipCentre = Vec2{Any(-99, 99), Any(-99, 99)}; },
    };
    changes[chance() % std::size(changes)]();
  }

  // The span owns nothing: the strokes are the canvas's, so they are used before the canvas begins
  // again.
  std::span<const Stroke> Strokes() {
    canvas.Begin({0, 0, kWidth, kHeight}, {5, 0, kWidth - 10, kHeight}, Screen::kHeight, false);
    DrawScene(canvas);
    return canvas.End();
  }
  // This draws a frame and adds up the boxes that the compositor reports. Each call therefore also
  // brings the compositor up to date, and a second one without a change gives 0.
  int PixelsDrawn() {
    int count = 0;
    for (const PixelBox& box : compositor.Draw(Strokes())) count += box.width() * box.height();
    return count;
  }

  // The fixed seed lets the same changes come again in the next run, so that a failing frame can
  // be found again.
  std::mt19937 chance{7};
  std::vector<UIPanel*> panels;
  std::vector<Widget*> widgets;
  Canvas canvas;
  Compositor compositor{kWidth, kHeight};
};

// The compositor lives through all 600 frames, so anything it forgets to renew stays behind and
// shows up in the comparison with the fresh bitmap.
TEST_F(CompositorTest, EachFrameIsLikeOneThatWasDrawnWhole) {
  for (int frame = 0; frame < 600; ++frame) {
    ChangeSomething();
    const auto strokes = Strokes();
    compositor.Draw(strokes);
    Bitmap whole(kWidth, kHeight);  // with no tiles, and nothing left out
    for (const Stroke& stroke : strokes) Blend(stroke, stroke.seen, whole);
    ASSERT_TRUE(compositor.frame().pixels() == whole.pixels()) << "frame " << frame;
  }
}

TEST_F(CompositorTest, TheScreenComesToRestOnWhatACaptureShows) {
  Screen::Open(kWidth, kHeight, true);
  for (int round = 0; round < 60; ++round) {
    ChangeSomething();
    // Rounds 9, 29 and 49 change the size, to 479 by 261 the first time; rounds 19, 39 and 59 move
    // the lower edge of the viewport.
    if (round % 20 == 9) Screen::Resize(kWidth + round, kHeight - round);
    if (round % 20 == 19) Screen::SetViewport({0, Any(0, 0.2f), 1, 1});
    // A change may be drawn roughly at first, so the screen gets three frames to settle before it
    // is compared.
    for (int frame = 0; frame < 3; ++frame) Screen::Draw();
    const auto seen = Screen::LastFrame();
    EXPECT_TRUE(seen->rgba() == Screen::Capture()->rgba()) << "round " << round;
  }
  Screen::Close();
}

TEST_F(CompositorTest, DrawsOnlyWhereSomethingNewCanBeSeen) {
  Sprite& coin = Add<Sprite>({40, 40});
  coin.sprite = "coin";
  coin.object().SetParent(&panels[0]->object());
  coin.object().SetPosition({0, 0, -1});
  // This lifts the coin's panel above the other two, so that nothing hides the coin.
  panels[0]->sortingOrder = 1;
  EXPECT_EQ(PixelsDrawn(), kWidth * kHeight);
  EXPECT_EQ(PixelsDrawn(), 0);
  coin.object().SetPosition({10, 0, -1});
  const int moved = PixelsDrawn();
  // A 25th of the frame's 126900 pixels is 5076: room for the coin's old and new place, but not
  // for much else.
  EXPECT_TRUE(moved > 0 && moved < kWidth * kHeight / 25) << moved;

  Sprite& cover = Add<Sprite>({400, 400});
  cover.sprite = "white";
  cover.object().SetParent(&panels[0]->object());
  cover.object().SetPosition({0, 0, -2});
  // Draws the cover's arrival, so that the next count is for the coin's move alone.
  PixelsDrawn();
  coin.object().SetPosition({20, 0, -1});
  // The cover at -2 is nearer than the coin at -1 and opaque, so the move cannot be seen.
  EXPECT_EQ(PixelsDrawn(), 0);
}

TEST_F(CompositorTest, TurningAndTintingPaintNothingAnew) {
  int painted = 0;
  for (int frame = 1; frame < 40; ++frame) {
    const auto step = static_cast<float>(frame);
    canvas.Begin({0, 0, kWidth, kHeight}, {0, 0, kWidth, kHeight}, kHeight, false);
    // The canvas calls the function at the end only when it has no fitting picture. Angle and tint
    // change in each of the 39 frames, but name and size do not, so it is called once.
    canvas.Draw(Transform({}, {0, 0, step * 2}, {80, 50, 1}), {0, 0, 1, 1}, "card", {{1, step / 40, 0, 1}},
                [&](int width, int height) { return ++painted, Bitmap(width, height); });
  }
  EXPECT_EQ(painted, 1);
}

TEST_F(CompositorTest, AGraphicsCardShowsTheSame) {
  for (int i = 0; i < 90; ++i) ChangeSomething();
  const auto strokes = Strokes();
  compositor.Draw(strokes);
  // Two renderers round edges differently, so a small difference is allowed.
  EXPECT_LT(Unlike(DrawnByTheLibrary(canvas, strokes, kWidth, kHeight), compositor.frame()), 0.04);
}

}  // namespace
