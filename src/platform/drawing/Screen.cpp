#include "platform/drawing/Screen.h"

#include <SDL.h>

#include <filesystem>
#include <stdexcept>

#include "platform/drawing/Canvas.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Scene.h"
#include "platform/drawing/Typeface.h"
#include "platform/look/Look.h"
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

struct Open {
  std::unique_ptr<SDL_Window, Deleter<SDL_DestroyWindow>> window;  // none off-screen
  std::unique_ptr<SDL_Surface, Deleter<SDL_FreeSurface>> surface;  // only off-screen
  std::unique_ptr<SDL_Renderer, Deleter<SDL_DestroyRenderer>> renderer;
  std::unique_ptr<Canvas> canvas;
  std::uint64_t drawn = 0;  // Stage::changes() of the picture that is seen
  bool stale = true;        // it has to be drawn whatever the stage says

  Open() = default;
  Open(const Open&) = delete;
  Open& operator=(const Open&) = delete;
  ~Open() {
    canvas.reset();
    renderer.reset();
    window.reset();
  }
};

std::unique_ptr<Open> theScreen;
int theWidth = 1136, theHeight = 640;  // pixels; what is measured before a screen is open goes by these
Rect theViewport{0, 0, 1, 1};

[[noreturn]] void Fail(const char* what) {
  throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

Patch ViewportInPixels() {
  auto width = static_cast<float>(theWidth), height = static_cast<float>(theHeight);
  return {theViewport.left * width, (1 - theViewport.top) * height, theViewport.width() * width,
          theViewport.height() * height};
}

void MakeSurface(Open& open) {
  open.canvas.reset();
  open.renderer.reset();
  open.surface.reset(SDL_CreateRGBSurfaceWithFormat(0, theWidth, theHeight, 32, SDL_PIXELFORMAT_XRGB8888));
  if (open.surface) open.renderer.reset(SDL_CreateSoftwareRenderer(open.surface.get()));
  if (!open.renderer) Fail("no picture to draw on");
  open.canvas = std::make_unique<Canvas>(open.renderer.get());
}

// Where there is none, a driver that plays one would take ten times the work and twice the memory.
bool HasGraphicsCard() {
  std::error_code none;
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
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  }
  if (!open.renderer) open.renderer.reset(SDL_CreateRenderer(open.window.get(), -1, SDL_RENDERER_SOFTWARE));
  if (!open.renderer) Fail("the window cannot be drawn on");
  SDL_GetRendererOutputSize(open.renderer.get(), &theWidth, &theHeight);
  open.canvas = std::make_unique<Canvas>(open.renderer.get());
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

void DrawAll(Open& open, bool exact) {
  SDL_Renderer* renderer = open.renderer.get();
  Patch viewport = ViewportInPixels();
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
  SDL_RenderClear(renderer);
  SDL_FRect ground{viewport.x, viewport.y, viewport.width, viewport.height};
  auto byte = [](float part) { return static_cast<Uint8>(part * 255); };
  SDL_SetRenderDrawColor(renderer, byte(Look::kGround.r), byte(Look::kGround.g), byte(Look::kGround.b), 255);
  SDL_RenderFillRectF(renderer, &ground);
  open.canvas->Begin(viewport, Screen::kHeight, exact);
  DrawScene(*open.canvas);
  open.canvas->End();
}

}  // namespace

void Screen::Open(int width, int height, bool offScreen, std::string_view title) {
  Close();
  Typeface::Check();
  theWidth = width;
  theHeight = height;
  auto open = std::make_unique<::Open>();
  offScreen ? MakeSurface(*open) : MakeWindow(*open, std::string(title));
  theScreen = std::move(open);
  Stage::SetPart(Stage::Part::Drawing, Draw);
}

void Screen::Close() {
  if (!theScreen) return;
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
  return {kHeight * viewport.width / viewport.height, kHeight};
}

Rect Screen::safeArea() {
  return Rect::Around({}, size());
}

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
    SDL_GetRendererOutputSize(theScreen->renderer.get(), &theWidth, &theHeight);
  } else {
    theWidth = width;
    theHeight = height;
    MakeSurface(*theScreen);
  }
  theScreen->stale = true;
  Stage::Changed();
}

void Screen::SetViewport(Rect fractions) {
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
  while (theScreen && SDL_PollEvent(&event)) {
    if (event.type == SDL_QUIT) {
      Stage::Quit();
    } else if (event.type == SDL_RENDER_TARGETS_RESET || event.type == SDL_RENDER_DEVICE_RESET) {
      theScreen->canvas->Forget();
      theScreen->stale = true;
    } else if (event.type == SDL_WINDOWEVENT) {
      switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
          SDL_GetRendererOutputSize(theScreen->renderer.get(), &theWidth, &theHeight);
          Stage::Changed();
          break;
        case SDL_WINDOWEVENT_EXPOSED:
          theScreen->stale = true;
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
  theScreen->drawn = Stage::changes();
  DrawAll(*theScreen, false);
  theScreen->stale = !theScreen->canvas->finished();
  SDL_RenderPresent(theScreen->renderer.get());
}

void Screen::Invalidate() {
  if (theScreen) theScreen->stale = true;
}

std::shared_ptr<const Picture> Screen::Capture() {
  if (theScreen) DrawAll(*theScreen, true);
  return LastFrame();
}

std::shared_ptr<const Picture> Screen::LastFrame() {
  if (!theScreen) throw std::logic_error("there is no screen to capture");
  auto width = static_cast<std::size_t>(theWidth), height = static_cast<std::size_t>(theHeight);
  std::vector<unsigned char> rgba(width * height * 4);
  if (SDL_RenderReadPixels(theScreen->renderer.get(), nullptr, SDL_PIXELFORMAT_RGBA32, rgba.data(),
                           theWidth * 4) != 0) {
    Fail("the screen cannot be captured");
  }
  for (std::size_t i = 3; i < rgba.size(); i += 4) rgba[i] = 255;
  theScreen->stale = true;  // a window's picture may be lost by reading it
  return std::make_shared<Picture>(theWidth, theHeight, std::move(rgba), "screen");
}
