#include "platform/drawing/Picture.h"

#include <SDL_image.h>
#include <zlib.h>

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

std::string BigEndian(std::size_t number) {
  return {char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
}

std::string Chunk(const std::string& typeAndData) {
  const uLong sum = crc32_z(0, reinterpret_cast<const Bytef*>(typeAndData.data()), typeAndData.size());
  return BigEndian(typeAndData.size() - 4) + typeAndData + BigEndian(sum);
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

// Quickly rather than tightly: tours write hundreds.
std::string Picture::EncodePng() const {
  const std::size_t line = std::size_t{4} * unsigned(width_);
  std::vector<unsigned char> lines(rgba_.size() + unsigned(height_));
  unsigned char* to = lines.data();
  for (const unsigned char* from = rgba_.data(); from != rgba_.data() + rgba_.size(); from += line) {
    *to++ = 1;  // each pixel as its difference from the one to its left
    to = std::transform(from + 4, from + line, from, std::copy_n(from, 4, to), std::minus<unsigned char>());
  }
  std::string packed(compressBound(lines.size()), '\0');
  uLongf size = packed.size();
  if (compress2(reinterpret_cast<Bytef*>(packed.data()), &size, lines.data(), lines.size(), Z_BEST_SPEED) !=
      Z_OK)
    throw std::runtime_error(fmt::format("picture {} cannot be written", name_));
  packed.resize(size);
  const std::string head =
      BigEndian(unsigned(width_)) + BigEndian(unsigned(height_)) + std::string{8, 6, 0, 0, 0};
  return "\x89PNG\r\n\x1a\n" + Chunk("IHDR" + head) + Chunk("IDAT" + packed) + Chunk("IEND");
}

Color Picture::pixel(int x, int y) const {
  if (x < 0 || y < 0 || x >= width_ || y >= height_) return {0, 0, 0, 0};
  const unsigned char* at = rgba_.data() + 4 * (static_cast<std::size_t>(y) * unsigned(width_) + unsigned(x));
  return Color::Bytes(at[0], at[1], at[2], at[3]);
}
