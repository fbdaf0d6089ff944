/*
 * Draws a frame's strokes through SDL in list order, so later ones cover or add to earlier ones,
 * and moves each image's pixels into a texture the first time it is drawn.
 */
#include "platform/drawing/Stroke.h"

#include <SDL.h>

#include "platform/drawing/Bitmap.h"

namespace {

SDL_Texture* TextureOf(Image& image, SDL_Renderer* renderer) {
  if (image.texture) return image.texture.get();
  SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                                           image.width, image.height);
  if (!texture) throw std::runtime_error(fmt::format("no room for a picture: {}", SDL_GetError()));
  // Set before the pixels are taken: a failed creation throws with the image still intact.
  image.texture.reset(texture, SDL_DestroyTexture);
  Bitmap pixels;
  // Empties the image; the local copy is freed on return, so afterwards only the texture holds the
  // picture.
  pixels.pixels().swap(image.pixels);
  SDL_UpdateTexture(texture, nullptr, pixels.Straight().data(), image.width * 4);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  return texture;
}

}  // namespace

void Render(SDL_Renderer* renderer, std::span<const Stroke> strokes) {
  for (const Stroke& stroke : strokes) {
    const SDL_Rect seen{stroke.seen.left, stroke.seen.top, stroke.seen.width(), stroke.seen.height()};
    // From 0x80ff0000 come red 255, green 0, blue 0 and opacity 128.
    const SDL_Color ink{Uint8(stroke.ink >> 16), Uint8(stroke.ink >> 8), Uint8(stroke.ink),
                        Uint8(stroke.ink >> 24)};
    const SDL_BlendMode blend = stroke.additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
    SDL_RenderSetClipRect(renderer, &seen);
    if (!stroke.image) {
      SDL_SetRenderDrawBlendMode(renderer, blend);
      SDL_SetRenderDrawColor(renderer, ink.r, ink.g, ink.b, ink.a);
      SDL_RenderFillRect(renderer, &seen);
      continue;
    }
    SDL_Texture* texture = TextureOf(*stroke.image, renderer);
    SDL_SetTextureBlendMode(texture, blend);
    // The same x and y place the corner and pick the texture point: with corner (10, 20), right
    // (100, 0) and down (0, 50), vertex(1, 1) lies at (110, 70).
    auto vertex = [&](float x, float y) {
      const Vec2 at = stroke.corner + stroke.right * x + stroke.down * y;
      return SDL_Vertex{{at.x, at.y}, ink, {x, y}};
    };
    const SDL_Vertex corners[] = {vertex(0, 0), vertex(1, 0), vertex(1, 1), vertex(0, 1)};
    constexpr int kTriangles[] = {0, 1, 2, 0, 2, 3};
    SDL_RenderGeometry(renderer, texture, corners, 4, kTriangles, 6);
  }
  // Otherwise the last stroke's box would still clip whatever is drawn next.
  SDL_RenderSetClipRect(renderer, nullptr);
}
