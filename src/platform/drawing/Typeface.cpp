#include "platform/drawing/Typeface.h"

#include <SDL_ttf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include <filesystem>
#include <list>
#include <stdexcept>

#include "platform/files/Assets.h"
#include "platform/system/Log.h"
#include "platform/values/Text.h"

namespace fs = std::filesystem;

namespace {

constexpr int kSteps = 8;         // sizes between two whole pixels
constexpr float kMeasured = 100;  // pixels: letters are measured once, large, whatever size they are drawn at
constexpr int kMeasuredSteps = 100 * kSteps;
constexpr int kWidest = 8192;      // pixels: no screen shows more of a line
constexpr int kColoredSize = 128;  // pixels: coloured letters come in no other
constexpr std::size_t kMostOpen = 96;
constexpr std::string_view kItalic = " italic";
unsigned theVersion = 1;

struct Source {
  std::string_view regular, bold, package;
  const char* script = nullptr;  // written from right to left
  bool colored = false;
};
constexpr std::array<Source, 6> kSystemFonts{{
    {"NotoSans-Regular.ttf", "NotoSans-Bold.ttf", "fonts-noto-core"},
    {"NotoSansThai-Regular.ttf", "NotoSansThai-Bold.ttf", "fonts-noto-core"},
    {"wqy-microhei.ttc", "wqy-microhei.ttc", "fonts-wqy-microhei"},
    {"NotoSansHebrew-Regular.ttf", "NotoSansHebrew-Bold.ttf", "fonts-noto-core", "Hebr"},
    {"NotoSansArabic-Regular.ttf", "NotoSansArabic-Bold.ttf", "fonts-noto-core", "Arab"},
    {"NotoColorEmoji.ttf", "NotoColorEmoji.ttf", "fonts-noto-color-emoji", nullptr, true},
}};

// Where a font file lies, or nothing.
std::string Locate(std::string_view file) {
  if (Assets::Has(file)) return (fs::path(Assets::Folder()) / file).string();
  static const std::unordered_map<std::string, std::string> installed = [] {
    std::unordered_map<std::string, std::string> found;
    for (const char* folder : {"/usr/share/fonts", "/usr/local/share/fonts"}) {
      std::error_code error;
      for (fs::recursive_directory_iterator at(folder, error), end; !error && at != end;
           at.increment(error)) {
        found.emplace(at->path().filename().string(), at->path().string());
      }
    }
    return found;
  }();
  auto found = installed.find(std::string(file));
  return found == installed.end() ? std::string() : found->second;
}

// A font is read in small bits for every letter. Mapped into memory, for good, that takes no calls to the
// system. Empty when it cannot be read.
std::span<const char> Mapped(const std::string& path) {
  static auto& mapped = *new std::unordered_map<std::string, std::span<const char>>;  // outlives all labels
  std::span<const char>& bytes = mapped[path];
  if (!bytes.empty()) return bytes;
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return {};
  const auto size = static_cast<std::size_t>(std::max<off_t>(lseek(file, 0, SEEK_END), 0));
  const void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
  close(file);
  if (start != MAP_FAILED) bytes = {static_cast<const char*>(start), size};
  return bytes;
}

// Open fonts, each for one file and size; the least used are closed again.
class OpenFonts {
 public:
  TTF_Font* Get(const auto& file, int steps) {  // null when it cannot be opened
    std::string key = fmt::format("{} {}", file.path, steps);
    if (auto found = byKey_.find(key); found != byKey_.end()) {
      fonts_.splice(fonts_.begin(), fonts_, found->second);
      return fonts_.front().font;
    }
    if (fonts_.size() >= kMostOpen) {
      TTF_CloseFont(fonts_.back().font);
      byKey_.erase(fonts_.back().key);
      fonts_.pop_back();
    }
    // One point at this resolution: the only way to ask for a fraction of a pixel.
    auto resolution = static_cast<unsigned>(steps * 72 / kSteps);
    const std::span<const char> bytes = Mapped(file.path);
    if (bytes.empty()) return nullptr;
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    TTF_Font* font = TTF_OpenFontDPIRW(stream, SDL_TRUE, 1, resolution, resolution);
    if (!font) return nullptr;
    TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
    if (file.script) {
      TTF_SetFontDirection(font, TTF_DIRECTION_RTL);
      TTF_SetFontScriptName(font, file.script);
    }
    fonts_.push_front({key, font});
    byKey_.emplace(std::move(key), fonts_.begin());
    return font;
  }
  static OpenFonts& The() {
    static OpenFonts* fonts = [] {  // never closed: labels may still be measured while the program ends
      if (TTF_Init() != 0) throw std::runtime_error(fmt::format("no fonts: {}", TTF_GetError()));
      return new OpenFonts;
    }();
    return *fonts;
  }

 private:
  struct Open {
    std::string key;
    TTF_Font* font;
  };
  std::list<Open> fonts_;
  std::unordered_map<std::string, std::list<Open>::iterator> byKey_;
};

// Remembers what was asked for lately: when one half is full, the other is forgotten.
class RecentWords {
 public:
  using Word = std::shared_ptr<const Typeface::Drawn>;
  template <class Make>
  Word At(const std::string& key, const Make& make) {
    if (auto found = now_.find(key); found != now_.end()) return found->second;
    auto old = before_.find(key);
    Word word = old == before_.end() ? make() : old->second;
    if (bytes_ >= kHalf) {
      before_ = std::exchange(now_, {});
      bytes_ = 0;
    }
    bytes_ += kEntry + 4 * word->letters.pixels().size();
    return now_[key] = word;
  }

 private:
  static constexpr std::size_t kHalf = 2 << 20, kEntry = 256;  // bytes: large letters weigh more
  std::unordered_map<std::string, Word> now_, before_;
  std::size_t bytes_ = 0;
};

std::map<std::string, Typeface, std::less<>>& All() {
  static std::map<std::string, Typeface, std::less<>> all;
  return all;
}

}  // namespace

unsigned Typeface::version() {
  return theVersion;
}

const Typeface& Typeface::Find(std::string_view name) {
  if (name != "title" && name != "title italic" && name != "main italic") name = "main";
  auto found = All().find(name);
  if (found == All().end()) found = All().emplace(name, Typeface()).first;
  if (found->second.files_.empty()) found->second.Load(name);
  return found->second;
}

void Typeface::Set(std::string_view name, std::string_view file) {
  Typeface& face = All()[std::string(name)];
  face.preferred_ = file;
  face.files_.clear();
  All()[std::string(name).append(kItalic)].files_.clear();
  ++theVersion;
}

void Typeface::Load(std::string_view name) {
  fileFor_.clear();
  wordWidths_.clear();
  if (name.ends_with(kItalic)) {
    files_ = Find(name.substr(0, name.size() - kItalic.size())).files_;
    for (File& file : files_) file.slanted = true;
    return;
  }
  // The first is opened now; of the others, many are never needed.
  auto add = [&](const File& file) {
    if (files_.empty() && !OpenFonts::The().Get(file, kMeasuredSteps)) return false;
    files_.push_back(file);
    return true;
  };
  if (!preferred_.empty()) {
    std::string path = Locate(preferred_);
    if (path.empty() || !add({path})) {
      Log::Error(fmt::format("the font {} {}; the usual one takes its place", preferred_,
                             path.empty() ? "is missing" : "cannot be read"));
    }
  }
  bool bold = name == "title";
  for (const Source& source : kSystemFonts) {
    std::string path = Locate(bold ? source.bold : source.regular);
    const bool bolder = bold && source.bold == source.regular;
    if (!path.empty() && add({path, bolder, source.colored, source.script})) continue;
    std::string problem = fmt::format("the font {} is missing: install the Debian package {}",
                                      bold ? source.bold : source.regular, source.package);
    if (files_.empty()) throw std::runtime_error(problem);
    Log::Error(problem);
  }
}

void Typeface::Check() {
  Find("main"), Find("title");
}

std::size_t Typeface::FileFor(char32_t letter) const {
  const auto [known, first] = fileFor_.try_emplace(letter, 0);
  for (std::size_t i = 0; first && i < files_.size(); ++i) {
    TTF_Font* font = OpenFonts::The().Get(files_[i], kMeasuredSteps);
    if (font && TTF_GlyphIsProvided32(font, letter)) return known->second = i;
  }
  return known->second;
}

// Chinese characters are all as wide as the first, and there are too many to look at each.
static void MakeAlikeInWidth(std::string& text) {
  constexpr std::string_view kFirst = "一", kLast = "鿿";
  for (std::size_t at = 0; at < text.size(); ++at) {
    const std::string_view letter = std::string_view(text).substr(at, kFirst.size());
    if (letter > kFirst && letter <= kLast) text.replace(at, kFirst.size(), kFirst);
  }
}

float Typeface::Width(std::size_t file, std::string text) const {
  MakeAlikeInWidth(text);
  constexpr std::size_t kShort = 12, kMostWords = 4096;  // the same words come again and again
  const auto measure = [&] {
    int width = 0;
    TTF_Font* font = OpenFonts::The().Get(files_[file], kMeasuredSteps);
    if (font) TTF_SizeUTF8(font, text.c_str(), &width, nullptr);
    return static_cast<float>(width) / (IsColored(file) ? kColoredSize : kMeasured);
  };
  if (text.size() > kShort) return measure();
  if (wordWidths_.size() >= kMostWords) wordWidths_.clear();
  const auto [known, first] = wordWidths_.try_emplace(static_cast<char>(file) + text);
  if (first) known->second = measure();
  return known->second;
}

float Typeface::Nearest(float pixels) {
  return std::round(std::clamp(pixels, 2.f, 1000.f) * kSteps) / kSteps;
}

std::shared_ptr<const Typeface::Drawn> Typeface::Draw(std::size_t file, const std::string& text,
                                                      float pixels) const {
  const File& from = files_[file];
  const int steps = static_cast<int>(std::lround(Nearest(pixels) * kSteps));
  static RecentWords words;
  return words.At(fmt::format("{} {} {} {} {}", from.path, from.bolder, from.slanted, steps, text),
                  [&] { return std::make_shared<const Drawn>(Render(from, text, steps)); });
}

Typeface::Drawn Typeface::Render(const File& file, const std::string& whole, int steps) {
  Drawn drawn;
  TTF_Font* font = OpenFonts::The().Get(file, file.colored ? kMeasuredSteps : steps);
  constexpr int kNarrow = 4;                // so many thin letters are as wide as they are high
  constexpr std::size_t kMostColored = 64;  // that are joined to one
  std::string text(Text::CutToUtf16(
      whole, file.colored ? kMostColored : std::size_t{kNarrow * kSteps} * kWidest / unsigned(steps)));
  if (file.script) {  // blanks at its end stand between it and what comes next, on its right
    std::ranges::rotate(text, text.begin() + static_cast<std::ptrdiff_t>(text.find_last_not_of(' ') + 1));
  }
  if (font && file.slanted) TTF_SetFontStyle(font, TTF_STYLE_ITALIC);
  const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface(
      font ? TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}) : nullptr, SDL_FreeSurface);
  if (font && file.slanted) TTF_SetFontStyle(font, TTF_STYLE_NORMAL);
  if (!surface) return drawn;  // it holds nothing that can be seen
  drawn.baseline = TTF_FontAscent(font);
  drawn.letters = Bitmap(surface->w, surface->h);
  for (int y = 0; y < surface->h; ++y) {
    auto* line = static_cast<const char*>(surface->pixels) + std::ptrdiff_t{y} * surface->pitch;
    auto* from = reinterpret_cast<const std::uint32_t*>(line);
    std::uint32_t* to = drawn.letters.row(y);
    std::uint32_t before = 0;
    for (int x = 0; x < surface->w; ++x) {
      std::uint32_t cover = from[x] >> 24;
      // Strokes grow by half a pixel.
      to[x] = file.colored ? Over(0, from[x] & 0xffffff, cover)
                           : (file.bolder ? std::min(255u, cover + before / 2) : cover) * 0x01010101u;
      before = cover;
    }
  }
  // Marks that pile up beyond the font's height, as Thai has them, push the letters down.
  int excess = drawn.letters.height() - TTF_FontHeight(font);
  std::span top(drawn.letters.row(0), static_cast<std::size_t>(drawn.letters.width()));
  if (excess > 0 && std::ranges::any_of(top, [](std::uint32_t pixel) { return pixel != 0; })) {
    drawn.baseline += excess;
  }
  if (file.colored) {
    const auto scaled = [&](int length) { return std::max(1, length * steps / (kSteps * kColoredSize)); };
    const Patch all{0, 0, static_cast<float>(surface->w), static_cast<float>(surface->h)};
    drawn.letters = Scaled(drawn.letters, all, scaled(surface->w), scaled(surface->h));
    drawn.baseline = scaled(drawn.baseline);
  }
  return drawn;
}
