#pragma once

#include <SDL.h>

#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Canvas.h"

// A frame as a player with a graphics card sees it. The library's own renderer plays the card; it does not
// smooth, so edges may differ from what the compositor draws. The canvas has given its pictures away, and
// forgets them.
inline Bitmap DrawnByTheLibrary(Canvas& canvas, std::span<const Stroke> strokes, int width, int height) {
  Bitmap frame(width, height);
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(frame.row(0), width, height, 32, width * 4,
                                                            SDL_PIXELFORMAT_XRGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  Render(renderer, strokes);
  SDL_RenderPresent(renderer);
  canvas.Forget();
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(surface);
  for (std::uint32_t& pixel : frame.pixels()) pixel |= 0xff000000;
  return frame;
}

// The share of pixels that differ by more than can be overlooked.
inline double Unlike(const Bitmap& one, const Bitmap& other) {
  constexpr int kTolerance = 16;
  int unlike = 0;
  for (std::size_t i = 0; i < one.pixels().size(); ++i) {
    unlike += std::ranges::any_of(std::array{0, 8, 16}, [&](int shift) {
      return std::abs(int(one.pixels()[i] >> shift & 255) - int(other.pixels()[i] >> shift & 255)) >
             kTolerance;
    });
  }
  return double(unlike) / double(one.pixels().size());
}
