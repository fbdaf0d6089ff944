/*
 * Plays through busy screens and checks at three stops that the scene drawn through the canvas
 * nearly matches what Screen::Capture returns. Compare draws whatever the taps and waits before it
 * left on show, so the order of the steps matters.
 */
#include "OwnRenderer.h"
#include "Tour.h"
#include "features/profile/Offers.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Scene.h"
#include "platform/drawing/Screen.h"

namespace {

class GraphicsCardTour : public HubTour {
 protected:
  // Leaves what the card would show in build/tour, too.
  void Compare(const std::string& screen) {
    const int width = Screen::pixelWidth(), height = Screen::pixelHeight();
    const Patch all{0, 0, static_cast<float>(width), static_cast<float>(height)};
    canvas_.Begin({0, 0, width, height}, all, Screen::kHeight, true);
    DrawScene(canvas_);
    const Bitmap drawn = DrawnByTheLibrary(canvas_, canvas_.End(), width, height);
    // Of 10,000 pixels at most 199 may differ, since 0.02 itself already fails.
    EXPECT_LT(Unlike(drawn, Bitmap(*Screen::Capture())), 0.02) << screen;
    std::filesystem::create_directories("build/tour");
    std::ofstream("build/tour/card-" + screen + ".png", std::ios::binary) << drawn.ToPicture()->EncodePng();
  }

 private:
  Canvas canvas_;
};

TEST_F(GraphicsCardTour, BusyScreensLookTheSame) {
  Compare("hub");
  Tap("Album");
  StepFor(3);
  Compare("album");
  Back();
  PlayerInfo::ShowOther("1004", true);
  Tap("A friendly fight");
  ExpectTop("BattleGround");
  StepFor(8);
  Compare("battle");
}

}  // namespace
