/*
 * Turns the bytes of picture files into rows of red, green, blue and opacity, and turns such rows
 * into PNG. Decoding goes through DecodeAny, which has Read find the stated size in the header,
 * refuse what is too large and only then let SDL_image unpack it. The result is checked again and
 * copied into a Picture without gaps between its rows. Picture's constructor insists on exactly
 * four bytes for each pixel, and EncodePng and pixel rely on that.
 */
#include "platform/drawing/Picture.h"

#include <SDL_image.h>
#include <zlib.h>

#include <atomic>
#include <pugixml.hpp>
#include <stdexcept>

#include "platform/drawing/SentPicture.h"
#include "platform/values/Text.h"

namespace {
struct Free {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;

// At four bytes each, these pixels take 64 MiB.
constexpr float kMostPixels = 4096 * 4096;

float Number(std::string_view bytes) {
  std::uint32_t number = 0;
  for (char byte : bytes) number = number << 8 | static_cast<unsigned char>(byte);
  // As floats, two huge sides can be multiplied in CheckSize without overflowing.
  return static_cast<float>(number);
}

Vec2 PngSize(std::string_view bytes) {
  // The signature takes 8 bytes, the chunk's length 4 and its type 4, so width and height stand at
  // 16 and 20.
  if (bytes.size() < 24 || !bytes.starts_with("\x89PNG") || bytes.substr(12, 4) != "IHDR") return {};
  return {Number(bytes.substr(16, 4)), Number(bytes.substr(20, 4))};
}

// Little-endian; a height below 0 is that of a picture which is stored upside down.
Vec2 BmpSize(std::string_view bytes) {
  std::int32_t size[2] = {};
  if (bytes.size() < 26 || !bytes.starts_with("BM")) return {};
  std::memcpy(size, bytes.data() + 18, sizeof size);
  // Made a float before the sign is dropped, as the lowest 32-bit integer has no positive
  // counterpart.
  return {static_cast<float>(size[0]), std::abs(static_cast<float>(size[1]))};
}

// It stands in the first segment that begins a frame.
Vec2 JpegSize(std::string_view bytes) {
  if (!bytes.starts_with("\xff\xd8")) return {};
  // Nine bytes reach to the end of the width: mark 2, length 2, precision 1, height 2, width 2.
  for (std::size_t at = 2; at + 9 <= bytes.size();) {
    const int mark = static_cast<unsigned char>(bytes[at + 1]);
    if (bytes[at] != '\xff') return {};
    // C4, C8 and CC lie in this range but begin no frame. The height stands before the width.
    if (mark >= 0xC0 && mark < 0xD0 && mark != 0xC4 && mark != 0xC8 && mark != 0xCC)
      return {Number(bytes.substr(at + 7, 2)), Number(bytes.substr(at + 5, 2))};
    const bool alone = mark < 2 || (mark >= 0xD0 && mark < 0xD8);  // nothing belongs to it, not even a length
    const auto length = alone ? 0 : static_cast<std::size_t>(Number(bytes.substr(at + 2, 2)));
    // The length counts its own two bytes but not the mark: a segment at 2 with length 16 leads to
    // 20. A second ff is mere filling and is stepped over singly. Each round moves on, so the loop
    // ends.
    at += mark == 0xff ? 1 : 2 + length;
  }
  return {};
}

// In pixels; 0 for one that is not said, or only as a part of something else.
float SvgLength(const char* said) {
  constexpr std::pair<std::string_view, float> kUnits[] = {
      {"", 1}, {"px", 1}, {"pt", 96 / 72.f}, {"pc", 16}, {"mm", 96 / 25.4f}, {"cm", 96 / 2.54f}, {"in", 96}};
  const std::string_view text = Text::Trim(said);
  // Splits number from unit after the last digit or point: "1.5in" gives 1.5 * 96 = 144. For "50%"
  // the unit is not in the table, and the answer is 0.
  const std::size_t unit = text.find_last_of("0123456789.") + 1;
  const auto* found =
      std::ranges::find(kUnits, text.substr(unit), &std::pair<std::string_view, float>::first);
  const auto number = Text::Real(text.substr(0, unit));
  return number && found != std::end(kUnits) ? static_cast<float>(*number) * found->second : 0;
}

Vec2 SvgSize(std::string_view bytes) {
  pugi::xml_document document;
  document.load_buffer(bytes.data(), bytes.size());
  const pugi::xml_node svg = document.document_element();
  Vec2 size{SvgLength(svg.attribute("width").value()), SvgLength(svg.attribute("height").value())};
  const std::vector<std::string> box =
      Text::Pieces(Text::Replace(svg.attribute("viewBox").value(), ",", " "), " ");
  // The viewBox stands in for a side that is not given in a known unit: with "0 0 640 480" and a
  // width of "100%", the width is 640.
  if (box.size() == 4 && size.x <= 0) size.x = SvgLength(box[2].c_str());
  if (box.size() == 4 && size.y <= 0) size.y = SvgLength(box[3].c_str());
  return size;
}

void CheckSize(Vec2 size, const std::string& name) {
  // Written as a negation so that a product that is not a number is refused as well.
  if (!(size.x * size.y <= kMostPixels))
    throw std::runtime_error(fmt::format("picture {} is too large: {} by {} pixels", name, size.x, size.y));
}

// Null for what is no picture. The size is read first: a few bytes can unpack to gigabytes.
Surface Read(std::string_view bytes, const std::string& name, bool mayBeSvg) {
  // An SVG is tried last and only if allowed, since it has no signature to know it by.
  Vec2 size = PngSize(bytes);
  if (size.x <= 0) size = JpegSize(bytes);
  if (size.x <= 0) size = BmpSize(bytes);
  const bool drawn = size.x <= 0 && mayBeSvg;
  if (drawn) size = SvgSize(bytes);
  if (!(size.x > 0 && size.y > 0))
    throw std::runtime_error(fmt::format("picture {} cannot be read: it is no PNG, JPEG{}", name,
                                         mayBeSvg ? ", BMP or SVG" : " or BMP"));
  CheckSize(size, name);
  SDL_RWops* reader = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
  // The 1 has the reader closed by the call. The call for SVG below does not do so, hence the
  // SDL_RWclose.
  if (!drawn) return Surface(IMG_Load_RW(reader, 1));
  // Whatever else it says, it gets no larger than this.
  Surface surface(
      IMG_LoadSizedSVG_RW(reader, static_cast<int>(std::ceil(size.x)), static_cast<int>(std::ceil(size.y))));
  SDL_RWclose(reader);
  return surface;
}

std::shared_ptr<const Picture> DecodeAny(std::string_view bytes, std::string name, bool mayBeSvg) {
  const Surface decoded = Read(bytes, name, mayBeSvg);
  if (!decoded) throw std::runtime_error(fmt::format("picture {} cannot be read: {}", name, SDL_GetError()));
  // What was unpacked counts, not what the header said, and it is checked before the conversion
  // makes a second copy.
  CheckSize({static_cast<float>(decoded->w), static_cast<float>(decoded->h)}, name);
  Surface plain(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (!plain) throw std::runtime_error(fmt::format("picture {}: {}", name, SDL_GetError()));
  auto line = static_cast<std::size_t>(plain->w) * 4;
  std::vector<unsigned char> rgba(line * static_cast<std::size_t>(plain->h));
  for (int y = 0; y < plain->h; ++y) {
    // A surface may pad its rows, so pitch can exceed line and one copy of the whole would shift
    // the picture.
    std::memcpy(rgba.data() + line * static_cast<std::size_t>(y),
                static_cast<const unsigned char*>(plain->pixels) + std::ptrdiff_t{y} * plain->pitch, line);
  }
  return std::make_shared<Picture>(plain->w, plain->h, std::move(rgba), std::move(name));
}

std::uint64_t NextId() {
  static std::atomic<std::uint64_t> last{0};
  // Ids start at 1, and threads that decode at the same time still get different ones.
  return ++last;
}

std::string BigEndian(std::size_t number) {
  return {char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
}

std::string Chunk(const std::string& typeAndData) {
  const uLong sum = crc32_z(0, reinterpret_cast<const Bytef*>(typeAndData.data()), typeAndData.size());
  // The sum covers type and data, while the length counts the data without the four letters of the
  // type.
  return BigEndian(typeAndData.size() - 4) + typeAndData + BigEndian(sum);
}
}  // namespace

Picture::Picture(int width, int height, std::vector<unsigned char> rgba, std::string name)
    : width_(width), height_(height), rgba_(std::move(rgba)), name_(std::move(name)), id_(NextId()) {
  // Multiplied as size_t, since the product could overflow an int.
  if (width <= 0 || height <= 0 || rgba_.size() != std::size_t{4} * unsigned(width) * unsigned(height)) {
    throw std::runtime_error(
        fmt::format("picture {}: {} bytes are not {} by {} pixels", name_, rgba_.size(), width, height));
  }
}

Picture::~Picture() = default;

std::shared_ptr<const Picture> Picture::Decode(std::string_view bytes, std::string name) {
  return DecodeAny(bytes, std::move(name), true);
}

std::shared_ptr<const Picture> SentPicture::Decode(std::string_view bytes, std::string name) {
  return DecodeAny(bytes, std::move(name), false);
}

// Quickly rather than tightly: tours write hundreds.
std::string Picture::EncodePng() const {
  const std::size_t line = std::size_t{4} * unsigned(width_);
  // One byte more for each row, which tells how the row is filtered.
  std::vector<unsigned char> lines(rgba_.size() + unsigned(height_));
  unsigned char* to = lines.data();
  for (const unsigned char* from = rgba_.data(); from != rgba_.data() + rgba_.size(); from += line) {
    *to++ = 1;  // each pixel as its difference from the one to its left
    // The first pixel has no left neighbour and is copied as it is. Differences wrap around in a
    // byte: 5 after 10 is stored as 251, and adding 10 gives 5 again.
    to = std::transform(from + 4, from + line, from, std::copy_n(from, 4, to), std::minus<unsigned char>());
  }
  // compressBound is the most that compress2 can need; the string is cut to the real size
  // afterwards.
  std::string packed(compressBound(lines.size()), '\0');
  uLongf size = packed.size();
  if (compress2(reinterpret_cast<Bytef*>(packed.data()), &size, lines.data(), lines.size(), Z_BEST_SPEED) !=
      Z_OK)
    throw std::runtime_error(fmt::format("picture {} cannot be written", name_));
  packed.resize(size);
  // Eight bits a channel, colour type 6 for red, green, blue and opacity, then the standard
  // compression and filtering, not interlaced.
  const std::string head =
      BigEndian(unsigned(width_)) + BigEndian(unsigned(height_)) + std::string{8, 6, 0, 0, 0};
  return "\x89PNG\r\n\x1a\n" + Chunk("IHDR" + head) + Chunk("IDAT" + packed) + Chunk("IEND");
}

Color Picture::pixel(int x, int y) const {
  // Outside the picture everything is clear, so callers may ask beyond its edges.
  if (x < 0 || y < 0 || x >= width_ || y >= height_) return {0, 0, 0, 0};
  const unsigned char* at = rgba_.data() + 4 * (static_cast<std::size_t>(y) * unsigned(width_) + unsigned(x));
  return Color::Bytes(at[0], at[1], at[2], at[3]);
}
