/*
 * Keeps the one screen, in a window or off-screen, and brings the stage onto it. Open creates it
 * and registers Draw with the stage; Draw returns at once if nothing has changed, otherwise it
 * lets DrawScene record strokes on the canvas and hands them to SDL's renderer or, without one, to
 * a Compositor whose changed boxes go to the window. Size and viewport are shared by drawing and
 * by the conversions between pixels and units. Close takes back what was registered before it lets
 * the window go.
 */
#include "platform/drawing/Screen.h"

#include <SDL.h>

#include <filesystem>
#include <stdexcept>

#include "platform/drawing/Canvas.h"
#include "platform/drawing/Compositor.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Scene.h"
#include "platform/drawing/Typeface.h"
#include "platform/scene/Stage.h"
#include "platform/system/Device.h"

namespace {

template <auto Destroy>
struct Deleter {
  template <class T>
  void operator()(T* it) const {
    Destroy(it);
  }
};

// Members are destroyed from the last to the first, so the renderer goes before the window it
// draws on. Keep that order.
struct Open {
  std::unique_ptr<SDL_Window, Deleter<SDL_DestroyWindow>> window;        // none off-screen
  std::unique_ptr<SDL_Renderer, Deleter<SDL_DestroyRenderer>> renderer;  // only with a graphics card
  Canvas canvas;
  std::optional<Compositor> compositor;  // only without, from the first frame on
  std::uint64_t drawn = 0;               // Stage::changes() of the picture that is seen
  bool stale = true;                     // it has to be drawn whatever the stage says
};

// When the display goes away, its library ends the program from inside one of its calls. Closing the window
// then would wait for ever, so only Close does it.
[[clang::no_destroy]] std::unique_ptr<Open> theScreen;
int theWidth = 1136, theHeight = 640;  // pixels; what is measured before a screen is open goes by these
// In fractions of the screen, with y growing upward from the bottom edge.
Rect theViewport{0, 0, 1, 1};

[[noreturn]] void Fail(const char* what) {
  throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

// Pixels are counted from the top, fractions from below, so y comes from the upper edge: with 640
// pixels and a viewport from 0 to 0.75, y is 160 and the height 480.
Patch ViewportInPixels() {
  auto width = static_cast<float>(theWidth), height = static_cast<float>(theHeight);
  return {theViewport.left * width, (1 - theViewport.top) * height, theViewport.width() * width,
          theViewport.height() * height};
}

void TakeSize(const Open& open) {
  if (open.renderer)
    SDL_GetRendererOutputSize(open.renderer.get(), &theWidth, &theHeight);
  else
    SDL_GetWindowSize(open.window.get(), &theWidth, &theHeight);
}

// Where there is none, a driver that plays one would take ten times the work and twice the memory.
bool HasGraphicsCard() {
  std::error_code none;
  // With an error code a missing folder is no exception: the iterator is then at its end, and the
  // answer is no.
  return std::filesystem::exists("/dev/nvidia0", none) ||
         std::ranges::any_of(std::filesystem::directory_iterator("/dev/dri", none), [](const auto& device) {
           return device.path().filename().native().starts_with("renderD");
         });
}

void MakeWindow(Open& open, const std::string& title) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("no display");
  // Without a display the library goes on unseen, which only somebody who asked for it wants.
  if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_getenv("SDL_VIDEODRIVER")) {
    throw std::runtime_error("there is no display to open a window on");
  }
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  open.window.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, theWidth,
                                     theHeight, SDL_WINDOW_RESIZABLE));
  if (!open.window) Fail("no window");
  if (HasGraphicsCard()) {
    open.renderer.reset(
        SDL_CreateRenderer(open.window.get(), -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC));
  } else {
    // This has to be set before the surface is asked for below, or SDL may put a renderer of its
    // own behind it.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  }
  // Also the way out if a card was found but no renderer could be made. With a renderer the
  // surface is not asked for, as SDL does not allow both on one window.
  if (!open.renderer && !SDL_GetWindowSurface(open.window.get())) Fail("the window cannot be drawn on");
  TakeSize(open);
  Device::SetWindow({
      .clipboard =
          [] {
            std::unique_ptr<char, Deleter<SDL_free>> text(SDL_GetClipboardText());
            return std::string(text ? text.get() : "");
          },
      .setClipboard = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); },
      .allowSleep = [](bool allowed) { allowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver(); },
  });
}

std::span<const Stroke> Strokes(Canvas& canvas, bool exact) {
  canvas.Begin({0, 0, theWidth, theHeight}, ViewportInPixels(), Screen::kHeight, exact);
  DrawScene(canvas);
  return canvas.End();
}

// Hands these parts of a frame to the window.
void Present(SDL_Window* window, Bitmap& frame, const std::vector<PixelBox>& boxes) {
  if (boxes.empty()) return;
  // Fetched anew each time, because a resized window gets another surface. The one below is no
  // copy: it wraps the memory of the frame, which must live until the blits are done.
  SDL_Surface* to = SDL_GetWindowSurface(window);
  const std::unique_ptr<SDL_Surface, Deleter<SDL_FreeSurface>> from(SDL_CreateRGBSurfaceWithFormatFrom(
      frame.row(0), frame.width(), frame.height(), 32, frame.width() * 4, SDL_PIXELFORMAT_XRGB8888));
  if (!to || !from) Fail("the window cannot be drawn on");
  std::vector<SDL_Rect> rects;
  for (const PixelBox& box : boxes) {
    const SDL_Rect part{box.left, box.top, box.width(), box.height()};
    // SDL writes the part it really copied, cut to the window, back into the new rectangle, and
    // that is what the update gets.
    SDL_BlitSurface(from.get(), &part, to, &rects.emplace_back(part));
  }
  SDL_UpdateWindowSurfaceRects(window, rects.data(), static_cast<int>(rects.size()));
}

std::shared_ptr<const Picture> Whole(Open& open, bool exact) {
  const std::span<const Stroke> strokes = Strokes(open.canvas, exact);
  open.stale = true;  // it may have become sharper, and a graphics card's picture is lost by reading it
  // A compositor of its own, so that the one of the screen keeps what it knows of the window's
  // contents.
  Compositor whole(theWidth, theHeight);
  if (open.renderer) {
    Render(open.renderer.get(), strokes);
    if (SDL_RenderReadPixels(open.renderer.get(), nullptr, SDL_PIXELFORMAT_ARGB8888, whole.frame().row(0),
                             theWidth * 4))
      Fail("the screen cannot be captured");
    // Sets the top byte, which is the opacity in ARGB8888, so the picture is opaque whatever the
    // renderer left there.
    for (std::uint32_t& pixel : whole.frame().pixels()) pixel |= 0xff000000;
  } else {
    whole.Draw(strokes);
  }
  return whole.frame().ToPicture("screen");
}

}  // namespace

void Screen::Open(int width, int height, bool offScreen, std::string_view title) {
  Close();
  Typeface::Check();
  theWidth = width;
  theHeight = height;
  // Held here until all has worked: if MakeWindow throws, theScreen stays empty and Draw is not
  // registered.
  auto open = std::make_unique<::Open>();
  if (!offScreen) MakeWindow(*open, std::string(title));
  theScreen = std::move(open);
  Stage::SetPart(Stage::Part::Drawing, Draw);
}

void Screen::Close() {
  if (!theScreen) return;
  // The stage must let go of Draw, and the device of the clipboard functions, while the window
  // still exists. The size is kept for what is measured later.
  Stage::SetPart(Stage::Part::Drawing, nullptr);
  Device::SetWindow({});
  theScreen = nullptr;
  theViewport = {0, 0, 1, 1};
}

bool Screen::isOpen() {
  return theScreen != nullptr;
}
int Screen::pixelWidth() {
  return theWidth;
}
int Screen::pixelHeight() {
  return theHeight;
}

Vec2 Screen::size() {
  Patch viewport = ViewportInPixels();
  // The height is fixed in units and the width follows the viewport's shape: 1136 by 640 pixels
  // give 1.775 times kHeight.
  return {kHeight * viewport.width / viewport.height, kHeight};
}

Rect Screen::safeArea() {
  return Rect::Around({}, size());
}

// Units start at the middle of the viewport and y grows upward. On a full screen of 1136 by 640,
// pixel (568, 320) is (0, 0), and the top left corner is half of kHeight above it. ToPixels is the
// reverse.
Vec2 Screen::FromPixels(Vec2 pixels) {
  Patch viewport = ViewportInPixels();
  float unit = viewport.height / kHeight;
  return {(pixels.x - viewport.x - viewport.width / 2) / unit,
          (viewport.y + viewport.height / 2 - pixels.y) / unit};
}

Vec2 Screen::ToPixels(Vec2 units) {
  Patch viewport = ViewportInPixels();
  float unit = viewport.height / kHeight;
  return {viewport.x + viewport.width / 2 + units.x * unit,
          viewport.y + viewport.height / 2 - units.y * unit};
}

void Screen::Resize(int width, int height) {
  if (width <= 0 || height <= 0 || !theScreen) return;
  if (theScreen->window) {
    SDL_SetWindowSize(theScreen->window.get(), width, height);
    // Asked back, as the window system may have given another size.
    TakeSize(*theScreen);
  } else {
    theWidth = width;
    theHeight = height;
  }
  Invalidate();
  Stage::Changed();
}

void Screen::SetViewport(Rect fractions) {
  // Parts beyond the screen are cut off, and if nothing remains the whole screen is used. The
  // viewport is thus never empty, which matters to the divisions by its height.
  Rect inside = fractions.intersected({0, 0, 1, 1});
  if (inside.empty()) inside = {0, 0, 1, 1};
  if (theViewport == inside) return;
  theViewport = inside;
  Stage::Changed();
}

Rect Screen::viewport() {
  return theViewport;
}

void Screen::PollEvents(const std::function<void(const SDL_Event&)>& others) {
  if (!theScreen || !theScreen->window) return;
  SDL_Event event;
  // The screen is looked at again before each event, because handling the last one may have closed
  // it.
  while (theScreen && SDL_PollEvent(&event)) {
    if (event.type == SDL_QUIT) {
      Stage::Quit();
    } else if (event.type == SDL_RENDER_TARGETS_RESET || event.type == SDL_RENDER_DEVICE_RESET) {
      theScreen->canvas.Forget();
      Invalidate();
    } else if (event.type == SDL_WINDOWEVENT) {
      switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
          TakeSize(*theScreen);
          Invalidate();
          Stage::Changed();
          break;
        case SDL_WINDOWEVENT_EXPOSED:
          Invalidate();
          break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
          Stage::Focus(true);
          break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
          Stage::Focus(false);
          break;
        case SDL_WINDOWEVENT_MINIMIZED:
          Stage::Pause(true);
          break;
        case SDL_WINDOWEVENT_RESTORED:
          Stage::Pause(false);
          break;
        default:
          break;
      }
    } else if (others) {
      others(event);
    }
  }
}

void Screen::Draw() {
  if (!theScreen || (!theScreen->stale && theScreen->drawn == Stage::changes())) return;
  ::Open& open = *theScreen;
  // Noted before the scene is drawn, so a change that happens during drawing leads to another
  // frame.
  open.drawn = Stage::changes();
  const std::span<const Stroke> strokes = Strokes(open.canvas, false);
  // While the canvas is not finished, the next call draws again even if the stage stands still.
  open.stale = !open.canvas.finished();
  if (open.renderer) {
    Render(open.renderer.get(), strokes);
    return SDL_RenderPresent(open.renderer.get());
  }
  auto& compositor = open.compositor;
  // Made at the first frame and again after a change of size. Off-screen it works as well, and
  // LastFrame reads from it.
  if (!compositor || compositor->frame().width() != theWidth || compositor->frame().height() != theHeight)
    compositor.emplace(theWidth, theHeight);
  const std::vector<PixelBox> changed = compositor->Draw(strokes);
  if (open.window) Present(open.window.get(), compositor->frame(), changed);
}

void Screen::Invalidate() {
  if (!theScreen) return;
  theScreen->stale = true;
  // Present copies just the boxes that the compositor calls changed, so being stale is not enough
  // when the window has lost its contents.
  if (theScreen->compositor) theScreen->compositor->Forget();
}

std::shared_ptr<const Picture> Screen::Capture() {
  if (!theScreen) throw std::logic_error("there is no screen to capture");
  return Whole(*theScreen, true);
}

std::shared_ptr<const Picture> Screen::LastFrame() {
  if (!theScreen) throw std::logic_error("there is no screen to capture");
  // The compositor's frame is taken as it stands. With a renderer, or before the first frame,
  // there is none, and the scene is drawn anew.
  return theScreen->compositor ? theScreen->compositor->frame().ToPicture("screen")
                               : Whole(*theScreen, false);
}
