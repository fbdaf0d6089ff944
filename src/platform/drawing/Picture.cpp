#include "platform/drawing/Picture.h"

#include <SDL_image.h>

#include <atomic>
#include <stdexcept>

namespace {
struct Free {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;

std::uint64_t NextId() {
  static std::atomic<std::uint64_t> last{0};
  return ++last;
}
}  // namespace

Picture::Picture(int width, int height, std::vector<unsigned char> rgba, std::string name)
    : width_(width), height_(height), rgba_(std::move(rgba)), name_(std::move(name)), id_(NextId()) {
  if (width <= 0 || height <= 0 || rgba_.size() != std::size_t{4} * unsigned(width) * unsigned(height)) {
    throw std::runtime_error(
        fmt::format("picture {}: {} bytes are not {} by {} pixels", name_, rgba_.size(), width, height));
  }
}

Picture::~Picture() = default;

std::shared_ptr<const Picture> Picture::Decode(std::string_view bytes, std::string name) {
  SDL_RWops* reader = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  Surface decoded(reader ? IMG_Load_RW(reader, 1) : nullptr);
  if (!decoded) throw std::runtime_error(fmt::format("picture {} cannot be read: {}", name, SDL_GetError()));
  Surface plain(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (!plain) throw std::runtime_error(fmt::format("picture {}: {}", name, SDL_GetError()));
  auto line = static_cast<std::size_t>(plain->w) * 4;
  std::vector<unsigned char> rgba(line * static_cast<std::size_t>(plain->h));
  for (int y = 0; y < plain->h; ++y) {
    std::memcpy(rgba.data() + line * static_cast<std::size_t>(y),
                static_cast<const unsigned char*>(plain->pixels) + std::ptrdiff_t{y} * plain->pitch, line);
  }
  return std::make_shared<Picture>(plain->w, plain->h, std::move(rgba), std::move(name));
}

std::string Picture::EncodePng() const {
  Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<unsigned char*>(rgba_.data()), width_,
                                                     height_, 32, width_ * 4, SDL_PIXELFORMAT_RGBA32));
  std::string out(rgba_.size() + rgba_.size() / 64 + 4096, '\0');  // even pixels that do not compress fit
  SDL_RWops* writer = SDL_RWFromMem(out.data(), static_cast<int>(out.size()));
  bool written = surface && writer && IMG_SavePNG_RW(surface.get(), writer, 0) == 0;
  Sint64 end = writer ? SDL_RWtell(writer) : 0;
  if (writer) SDL_RWclose(writer);
  if (!written)
    throw std::runtime_error(fmt::format("picture {} cannot be written: {}", name_, SDL_GetError()));
  out.resize(static_cast<std::size_t>(end));
  return out;
}

Color Picture::pixel(int x, int y) const {
  if (x < 0 || y < 0 || x >= width_ || y >= height_) return {0, 0, 0, 0};
  const unsigned char* at = rgba_.data() + 4 * (static_cast<std::size_t>(y) * unsigned(width_) + unsigned(x));
  return Color::Bytes(at[0], at[1], at[2], at[3]);
}
