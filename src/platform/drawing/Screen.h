#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "platform/drawing/Geometry.h"

class Object;
class Picture;
union SDL_Event;

// What the player sees: a real window, or a picture off-screen. It is 640 units high, its width follows from
// its shape, and the origin is its centre.
class Screen {
 public:
  static constexpr float kHeight = 640;

  // Throws std::runtime_error, with the reason, when there is no display or no font can be opened.
  static void Open(int width, int height, bool offScreen, std::string_view title = {});
  static void Close();
  static bool isOpen();

  static int pixelWidth();
  static int pixelHeight();
  static Vec2 size();                   // in units
  static Rect safeArea();               // in units
  static Vec2 FromPixels(Vec2 pixels);  // from the top left corner, to units around the centre
  static Vec2 ToPixels(Vec2 units);
  static void Resize(int width, int height);

  // The part of the screen that is drawn and touched, as fractions of it; the rest is black.
  static void SetViewport(Rect fractions);
  static Rect viewport();

  // Takes what the window system has to say: a new size, focus, the end of the program. What is no business
  // of the window (pointer, keys, text) goes to `others`. Called once a frame, by whoever reads the input.
  static void PollEvents(const std::function<void(const SDL_Event&)>& others = {});

  // Draws every panel of the scene, unless nothing has changed since. Part of each frame while it is open.
  static void Draw();
  static void Invalidate();                           // the next frame is drawn whole, whatever has changed
  static std::shared_ptr<const Picture> Capture();    // of the scene as it stands, drawn whole and sharp
  static std::shared_ptr<const Picture> LastFrame();  // as Draw has left it
};
