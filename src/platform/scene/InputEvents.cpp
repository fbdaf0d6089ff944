/*
 * Translates SDL's events into the calls of Input: positions pass through Screen::FromPixels, keys
 * become names, and typed or pasted text goes to Type. Take handles one event at a time and
 * remembers nothing between calls. The last two functions turn SDL's text input on or off and tell
 * whether a keyboard can appear on the screen.
 */
#include <SDL.h>

#include "platform/drawing/Screen.h"
#include "platform/scene/Input.h"
#include "platform/system/Device.h"

namespace Input {
namespace {

Vec2 InUnits(int x, int y) {
  return Screen::FromPixels({static_cast<float>(x), static_cast<float>(y)});
}
Vec2 InUnits(const SDL_TouchFingerEvent& touch) {  // it gives fractions of the window
  return Screen::FromPixels({touch.x * static_cast<float>(Screen::pixelWidth()),
                             touch.y * static_cast<float>(Screen::pixelHeight())});
}

// The back button of Android counts as Escape and the keypad's Enter as Return, so listeners need
// only one name for each.
const char* NameOf(SDL_Keycode key) {
  if (key == SDLK_AC_BACK) return "Escape";
  if (key == SDLK_KP_ENTER) return "Return";
  return SDL_GetKeyName(key);
}

// SDL hands out a copy of the text, which must go back through SDL_free; null is allowed there.
void Paste() {
  char* text = SDL_GetClipboardText();
  if (text) Type(text);
  SDL_free(text);
}

}  // namespace

void Take(const SDL_Event& event) {
  // A finger also arrives as a mouse; that is left out.
  switch (event.type) {
    case SDL_MOUSEMOTION:
      if (event.motion.which != SDL_TOUCH_MOUSEID) Move(InUnits(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
      Press(InUnits(event.button.x, event.button.y));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
      // Release takes no position, so the pointer first goes to where the button came up.
      Move(InUnits(event.button.x, event.button.y));
      Release();
      break;
    case SDL_MOUSEWHEEL:
      // A flipped wheel reports the opposite sign: -1.5 becomes 1.5 again.
      Wheel(event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -event.wheel.preciseY : event.wheel.preciseY);
      break;
    case SDL_FINGERDOWN:
      Press(InUnits(event.tfinger), event.tfinger.fingerId);
      break;
    case SDL_FINGERMOTION:
      Move(InUnits(event.tfinger), event.tfinger.fingerId);
      break;
    case SDL_FINGERUP:
      Move(InUnits(event.tfinger), event.tfinger.fingerId);
      Release(event.tfinger.fingerId);
      break;
    case SDL_KEYDOWN:
      KeyDown(NameOf(event.key.keysym.sym), event.key.repeat != 0);
      // The key itself is reported first, then the paste; a held V pastes again with each repeat.
      if (event.key.keysym.sym == SDLK_v && (event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI))) Paste();
      break;
    case SDL_KEYUP:
      KeyUp(NameOf(event.key.keysym.sym));
      break;
    case SDL_TEXTINPUT:
      Type(event.text.text);
      break;
    default:
      break;
  }
}

void ShowKeyboard(bool shown) {
  // Text input belongs to SDL's video part, so without that the call does nothing.
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  shown ? SDL_StartTextInput() : SDL_StopTextInput();
}
bool HasScreenKeyboard() {
  if (Device::CurrentKind() == Device::Kind::Android || Device::CurrentKind() == Device::Kind::Ios)
    return true;
  return SDL_WasInit(SDL_INIT_VIDEO) && SDL_HasScreenKeyboardSupport();
}

}  // namespace Input
