/*
 * Hands hand-made SDL events to Input::Take and checks what Input reports after the next frame.
 * This covers the way from window pixels, finger fractions and key codes to the scene's own
 * positions, fingers and key names. The screen is opened first, because positions are worked out
 * from its size.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "Harness.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"

namespace {

class InputEvents : public Harness {
 protected:
  InputEvents() { Screen::Open(1280, 720, true); }
  ~InputEvents() override { Screen::Close(); }
  // The braces zero the whole union, so fields that a test leaves out, such as the mouse's y, are
  // 0.
  static SDL_Event Of(Uint32 type) {
    SDL_Event event{};
    event.type = type;
    return event;
  }
  static void Step() { Stage::Step(1 / 60.0); }
};

TEST_F(InputEvents, AMousePresses) {
  SDL_Event event = Of(SDL_MOUSEBUTTONDOWN);
  event.button.x = 1280;
  event.button.button = SDL_BUTTON_RIGHT;
  Input::Take(event);
  Step();
  EXPECT_FALSE(Input::IsDown());
  event.button.button = SDL_BUTTON_LEFT;
  Input::Take(event);
  Step();
  EXPECT_TRUE(Input::WentDown());
  EXPECT_FALSE(Input::IsFinger());
  // The pixel {1280, 0} is the top right corner. The scene has its origin in the middle, y points
  // up and the top lies at 320.
  EXPECT_EQ(Input::Position(), Vec2(Screen::size().x / 2, 320));
  event.type = SDL_MOUSEBUTTONUP;
  Input::Take(event);
  Step();
  EXPECT_TRUE(Input::WentUp());
}

TEST_F(InputEvents, AFingerIsNoMouse) {
  SDL_Event finger = Of(SDL_FINGERDOWN), mouse = Of(SDL_MOUSEBUTTONDOWN);
  finger.tfinger.fingerId = 3;
  finger.tfinger.x = 0.5f;
  finger.tfinger.y = 0.75f;
  // SDL also reports a touch as a mouse press with this id; if it were taken, the mouse would hold
  // the press and the finger would come second.
  mouse.button.which = SDL_TOUCH_MOUSEID;  // the same touch, told twice
  mouse.button.button = SDL_BUTTON_LEFT;
  Input::Take(mouse);
  Input::Take(finger);
  Step();
  EXPECT_TRUE(Input::IsFinger());
  EXPECT_NEAR(Input::Position().x, 0, 0.01);
  // Three quarters of the way down a height of 640, starting from 320, is 320 - 480 = -160.
  EXPECT_NEAR(Input::Position().y, -160, 0.01);
  finger.type = SDL_FINGERUP;
  Input::Take(finger);
  Step();
  EXPECT_FALSE(Input::IsDown());
}

TEST_F(InputEvents, KeysHaveTheirNames) {
  // Several codes may share one name: both ways of going back are Escape, and both enter keys are
  // Return.
  const std::pair<SDL_Keycode, std::string_view> names[] = {
      {SDLK_AC_BACK, "Escape"}, {SDLK_ESCAPE, "Escape"},
      {SDLK_BACKQUOTE, "`"},    {SDLK_KP_ENTER, "Return"},
      {SDLK_RETURN, "Return"},  {SDLK_BACKSPACE, "Backspace"},
      {SDLK_LEFT, "Left"},      {SDLK_a, "A"}};
  for (auto [code, name] : names) {
    SDL_Event event = Of(SDL_KEYDOWN);
    event.key.keysym.sym = code;
    Input::Take(event);
    Step();
    EXPECT_TRUE(Input::WentDown(name)) << name;
    event.type = SDL_KEYUP;
    Input::Take(event);
    Step();
    EXPECT_FALSE(Input::IsHeld(name)) << name;
    Harness::Step(1);  // a second press to go back counts only when it is no hurried one
  }
}

}  // namespace
