#include "platform/drawing/TextLayout.h"

#include "platform/drawing/Typeface.h"
#include "platform/values/Text.h"

namespace {

constexpr char32_t kDots = U'…';
constexpr float kSmallest = 0.3f;  // letters never shrink below this part of their size

bool Among(char32_t c, std::u32string_view list) {
  return list.find(c) != list.npos;
}

constexpr char32_t kJoiner = 0x200D;
constexpr int kMostMarks = 4;  // on one letter, which no language exceeds: they pile up

// Letters that hang on the one before them, or cannot be seen.
bool IsCombining(char32_t c) {
  constexpr std::pair<char32_t, char32_t> kMarks[] = {
      {0x300, 0x36F},   {0x483, 0x489},   {0x591, 0x5C7},   {0x610, 0x61A},    {0x64B, 0x65F},
      {0x670, 0x670},   {0x6D6, 0x6ED},   {0x8D3, 0x8FF},   {0xE31, 0xE31},    {0xE34, 0xE3A},
      {0xE47, 0xE4E},   {0x1AB0, 0x1AFF}, {0x1DC0, 0x1DFF}, {0x200B, 0x200F},  {0x202A, 0x202E},
      {0x2060, 0x206F}, {0x20D0, 0x20FF}, {0x2DE0, 0x2DFF}, {0xA66F, 0xA67D},  {0xA69E, 0xA69F},
      {0xFE00, 0xFE0F}, {0xFE20, 0xFE2F}, {0xFEFF, 0xFEFF}, {0x1F3FB, 0x1F3FF}};
  return c >= kMarks[0].first &&
         std::ranges::any_of(kMarks, [c](auto range) { return c >= range.first && c <= range.second; });
}
bool IsDigit(char32_t c) {
  return c >= '0' && c <= '9';
}
bool IsFlagLetter(char32_t c) {  // two of them are a flag
  return c >= 0x1F1E6 && c <= 0x1F1FF;
}
bool IsTag(char32_t c) {  // unseen letters, which make the flag of England of a black one
  return c >= 0xE0020 && c <= 0xE007F;
}
bool IsThai(char32_t c) {
  return c >= 0xE01 && c <= 0xE5B;
}
bool IsWide(char32_t c) {  // Chinese characters, emoji and their like, which need no blank between words
  return (c >= 0x2E80 && c <= 0x9FFF) || (c >= 0xAC00 && c <= 0xD7AF) || (c >= 0xF900 && c <= 0xFAFF) ||
         (c >= 0xFF00 && c <= 0xFFEF) || (c >= 0x1F300 && c <= 0x1FAFF) || (c >= 0x20000 && c <= 0x3FFFF);
}
constexpr std::u32string_view kNeverFirst = U"、。，．：；！？）】》」』〉〕”’…—・ー％,.:;!?)]}%";
constexpr std::u32string_view kNeverLast = U"（【《「『〈〔“‘([{\u200D";

// Thai has no blanks between words. A syllable surely starts with a vowel that is written in front, and
// surely ends with one of these signs; that keeps most words whole without a dictionary.
constexpr std::u32string_view kThaiStart = U"เแโใไ";
constexpr std::u32string_view kThaiEnd = U"ะำๆฯ";

// Whether a line may end between the last two of these letters.
bool CanBreak(char32_t earlier, char32_t before, char32_t after) {
  if (after == ' ' || IsCombining(after)) return false;
  if (before == ' ') return true;
  if (Among(after, kNeverFirst) || Among(before, kNeverLast)) return false;
  if (IsWide(before) || IsWide(after)) return true;
  if (before == '-' && earlier != ' ') return true;
  if (!IsThai(before) || !IsThai(after)) return IsThai(before) != IsThai(after) && !Among(before, kThaiStart);
  return Among(after, kThaiStart) || (Among(before, kThaiEnd) && !Among(after, kThaiEnd));
}

constexpr std::size_t kMeasuredFirst = 32;  // letters

// The most letters, up to `count`, that are no wider. A long word is not measured whole for each of its
// lines.
std::size_t MostThatFit(std::size_t count, float width, const auto& measure) {
  std::size_t good = 0, bad = count + 1;
  float goodWidth = 0, badWidth = 0;
  for (int step = 0; good + 1 < bad; ++step) {
    std::size_t next = (good + bad) / 2;
    if (badWidth == 0) {
      next = std::min(std::max(kMeasuredFirst, 2 * good), count);
    } else if (step < 4) {  // letters are mostly alike
      const float guess = static_cast<float>(bad - good) * (width - goodWidth) / (badWidth - goodWidth);
      next = std::clamp(good + static_cast<std::size_t>(guess), good + 1, bad - 1);
    }
    const float measured = measure(next);
    (measured <= width ? good : bad) = next;
    (measured <= width ? goodWidth : badWidth) = measured;
  }
  return good;
}

}  // namespace

TextLayout::TextLayout(std::string_view text, std::string_view font, bool marks, const Limits& limits,
                       float lineGap)
    : font_(font), lineGap_(lineGap) {
  Read(text, marks);
  bool oneLine = limits.shrink && limits.height <= 0 && limits.lines <= 0;
  constexpr std::size_t kAny = std::numeric_limits<std::size_t>::max();
  std::size_t most = kAny;
  std::vector<Span> spans;
  float width = 0;
  while (true) {
    width = limits.width > 0 ? limits.width / letterSize_ : 0;
    most = limits.lines > 0 ? static_cast<std::size_t>(limits.lines) : kAny;
    if (limits.height > 0) {
      float fitting = (limits.height / letterSize_ + lineGap_) / (kLineHeight + lineGap_) + 0.01f;
      most = std::min(most, static_cast<std::size_t>(std::max(1.f, fitting)));
    }
    spans = Break(oneLine ? 0 : width, most);
    if (!limits.shrink || letterSize_ <= kSmallest) break;
    float widest = 0;
    for (Span span : spans) widest = std::max(widest, WidthOfWhole(span, width));
    bool tooWide = width > 0 && widest > width * 1.001f, tooHigh = spans.size() > most;
    bool tooLow = limits.height > 0 && limits.height / letterSize_ < kLineHeight - 0.01f;
    if (!tooWide && !tooHigh && !tooLow) break;
    float factor = tooWide ? width / widest : tooLow ? limits.height / letterSize_ / kLineHeight : 0.95f;
    letterSize_ = std::max(kSmallest, letterSize_ * factor * 0.999f);
  }
  for (std::size_t i = 0; i < spans.size() && i < most; ++i) {
    Span span = spans[i];
    lines_.push_back(Measure(std::span(letters_).subspan(span.from, span.to - span.from)));
    bool last = i + 1 == most && spans.size() > most;
    if (last || (oneLine && width > 0 && lines_.back().width > width * 1.001f))
      Cut(lines_.back(), span, width);
  }
  letters_ = {};
}

Vec2 TextLayout::size() const {
  float width = 0;
  for (const Line& line : lines_) width = std::max(width, line.width);
  auto gaps = static_cast<float>(std::max<std::size_t>(1, lines_.size()) - 1);
  return {width * letterSize_, kLineHeight * letterSize_ + gaps * lineStep()};
}

// Takes the marks out of the text and finds each letter's colour and font file.
void TextLayout::Read(std::string_view text, bool marks) {
  const Typeface& face = Typeface::Find(font_);
  std::vector<std::uint32_t> colors{kOwnColor};
  int piled = 0;
  auto isColor = [](std::string_view digits) {
    return digits.size() == 6 &&
           std::ranges::all_of(digits, [](unsigned char c) { return std::isxdigit(c); });
  };
  while (!text.empty()) {
    if (marks && text.starts_with('[')) {
      if (text.starts_with("[-]")) {
        if (colors.size() > 1) colors.pop_back();
        text.remove_prefix(3);
        continue;
      }
      if (text.size() >= 8 && text[7] == ']' && isColor(text.substr(1, 6))) {
        colors.push_back(static_cast<std::uint32_t>(std::stoul(std::string(text.substr(1, 6)), nullptr, 16)));
        text.remove_prefix(8);
        continue;
      }
      if (text.starts_with("[[")) text.remove_prefix(1);
    }
    char32_t code = Text::Next(text);
    if (code == '\t') code = ' ';
    if (code < ' ' && code != '\n') continue;
    piled = IsCombining(code) ? piled + 1 : 0;
    if (piled > kMostMarks) continue;
    std::uint32_t file = 0;
    if (code != '\n') {
      const Letter* last = letters_.empty() || letters_.back().code == '\n' ? nullptr : &letters_.back();
      // An emoji's blanks would be as wide as it is, and a joiner makes one emoji of several.
      const bool emoji = last && face.IsColored(last->file);
      const bool stays = last && (IsCombining(code) || (emoji ? last->code == kJoiner : code == ' '));
      file = stays ? last->file : static_cast<std::uint32_t>(face.FileFor(code));
    }
    letters_.push_back({code, colors.back(), file});
  }
}

TextLayout::Line TextLayout::Measure(std::span<const Letter> letters) const {
  const Typeface& face = Typeface::Find(font_);
  Line line;
  for (std::size_t at = 0; at < letters.size();) {
    Run run{{}, letters[at].file, line.width, 0, letters[at].color};
    bool number = IsDigit(letters[at].code);
    const bool emoji = face.IsColored(run.file);
    const std::size_t flag = IsFlagLetter(letters[at].code) ? at + 1 : 0;  // where its other letter stands
    for (; at < letters.size() && letters[at].file == run.file && letters[at].color == run.color; ++at) {
      // Numbers change often, what stands around them does not; apart, each is drawn only when it has to be.
      char32_t code = letters[at].code;
      if (IsDigit(code) != number && !(number && Among(code, U",.:/"))) break;
      // Emoji are drawn large first, so each is drawn once, whatever stands around it.
      if (emoji && !run.text.empty() && at != flag && !IsTag(code) && !IsCombining(code) &&
          letters[at - 1].code != kJoiner)
        break;
      Text::Append(run.text, code);
    }
    run.width = face.Width(run.file, run.text);
    line.width += run.width;
    line.runs.push_back(std::move(run));
  }
  return line;
}

bool TextLayout::CanBreakBefore(std::size_t index) const {
  return CanBreak(index > 1 ? letters_[index - 2].code : ' ', letters_[index - 1].code, letters_[index].code);
}

std::vector<std::string_view> TextLayout::Words(std::string_view text) {
  std::vector<std::string_view> words;
  char32_t earlier = ' ', before = ' ';
  for (std::string_view rest = text; !rest.empty();) {
    std::size_t at = text.size() - rest.size();
    char32_t letter = Text::Next(rest);
    bool whole = letter > ' ' && before > ' ' && !CanBreak(earlier, before, letter);
    if (!whole || words.empty()) words.push_back(text.substr(at, 0));
    std::size_t start = static_cast<std::size_t>(words.back().data() - text.data());
    words.back() = text.substr(start, text.size() - rest.size() - start);
    earlier = std::exchange(before, letter);
  }
  return words;
}

float TextLayout::Width(std::string_view text, std::string_view font) {
  TextLayout line;
  line.font_ = font;
  line.Read(text, false);
  return line.Measure(line.letters_).width;
}

// How many letters of a word that is too long stay on its first line: at least one, with all that hangs on
// it.
std::size_t TextLayout::FitLetters(Span span, float width) const {
  const auto measure = [&](std::size_t count) {
    return Measure(std::span(letters_).subspan(span.from, count)).width;
  };
  std::size_t fits = span.from + MostThatFit(span.to - span.from - 1, width, measure);
  auto splits = [&](std::size_t at) {
    return at < span.to && (IsCombining(letters_[at].code) || Among(letters_[at - 1].code, kThaiStart));
  };
  while (fits > span.from && splits(fits)) --fits;
  if (fits == span.from) {
    for (++fits; splits(fits);) ++fits;
  }
  return fits;
}

bool TextLayout::Fits(Span span, float width) const {
  for (std::size_t count = kMeasuredFirst;; count *= 2) {
    const std::size_t part = std::min(count, span.to - span.from);
    if (Measure(std::span(letters_).subspan(span.from, part)).width > width) return false;
    if (span.from + part == span.to) return true;
  }
}

// Of a line. A word that it breaks counts whole, unless that would make letters much smaller.
float TextLayout::WidthOfWhole(Span span, float width) const {
  constexpr float kSmaller = 0.6f;
  constexpr std::size_t kLongest = 40;  // letters of a word
  const auto measure = [&](std::size_t to) {
    return Measure(std::span(letters_).subspan(span.from, to - span.from)).width;
  };
  std::size_t end = span.to;
  while (end > span.from && end < std::min(letters_.size(), span.from + kLongest) &&
         letters_[end].code > ' ' && !CanBreakBefore(end))
    ++end;
  const float whole = measure(end);
  return end == span.to || letterSize_ * width >= kSmaller * whole ? whole : measure(span.to);
}

// Stops when there are more lines than `most`.
std::vector<TextLayout::Span> TextLayout::Break(float width, std::size_t most) const {
  std::vector<Span> lines;
  auto trimmed = [&](std::size_t from, std::size_t to) {
    while (to > from && letters_[to - 1].code == ' ') --to;
    return Span{from, to};
  };
  for (std::size_t start = 0;;) {
    std::size_t end = start;
    while (end < letters_.size() && letters_[end].code != '\n') ++end;
    std::size_t next = start, seen = start;  // where the word ends, with the blanks behind it and without
    while (width > 0) {
      // Words are measured one by one; the sum is close enough to what they take together.
      float used = 0;
      std::size_t at = start;
      while (at < end) {
        if (next <= at) {
          next = at + 1;
          while (next < end && !CanBreakBefore(next)) ++next;
          seen = trimmed(at, next).to;
        }
        if (!Fits({at, std::max(at, seen)}, width - used)) break;
        used += Measure(std::span(letters_).subspan(at, next - at)).width;
        at = next;
      }
      if (at == end) break;
      if (at == start) at = FitLetters({start, end}, width);
      if (at == end) break;
      lines.push_back(trimmed(start, at));
      if (lines.size() > most) return lines;
      start = at;
    }
    lines.push_back(trimmed(start, end));
    if (end == letters_.size() || lines.size() > most) return lines;
    start = end + 1;
  }
}

// Ends a line with dots, and makes room for them.
void TextLayout::Cut(Line& line, Span span, float width) {
  const std::span<const Letter> all = std::span(letters_).subspan(span.from, span.to - span.from);
  const Letter dots{kDots, all.empty() ? kOwnColor : all.back().color,
                    static_cast<std::uint32_t>(Typeface::Find(font_).FileFor(kDots))};
  const auto measure = [&](std::size_t count) {
    std::vector<Letter> letters(all.begin(), all.begin() + static_cast<std::ptrdiff_t>(count));
    letters.push_back(dots);
    return Measure(letters);
  };
  const auto widthOf = [&](std::size_t count) { return measure(count).width; };
  line = measure(width > 0 ? MostThatFit(all.size(), width, widthOf) : all.size());
}
