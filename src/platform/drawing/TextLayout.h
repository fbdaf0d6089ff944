#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/drawing/Geometry.h"

// A text broken into lines and measured, in letter heights, so that it holds for any size on the screen.
class TextLayout {
 public:
  struct Limits {
    float width = 0, height = 0;  // 0 is any
    int lines = 0;
    bool shrink = false;  // smaller letters, rather than a cut; without a limit of height: one line
  };
  TextLayout(std::string_view text, std::string_view font, bool marks, const Limits& limits, float lineGap);

  struct Run {  // letters of one font file and colour
    std::string text;
    std::size_t file = 0;
    float x = 0, width = 0;
    std::uint32_t color = 0;  // as 0xrrggbb from the text's marks, or kOwnColor
  };
  struct Line {
    std::vector<Run> runs;
    float width = 0;
  };
  static constexpr std::uint32_t kOwnColor = 0xff000000;
  static constexpr float kLineHeight = 1.25f;

  const std::vector<Line>& lines() const { return lines_; }
  float letterSize() const { return letterSize_; }  // below 1 when it had to shrink
  float lineStep() const { return (kLineHeight + lineGap_) * letterSize_; }
  Vec2 size() const;

  // The parts of a text that lines keep whole; each blank is one of its own.
  static std::vector<std::string_view> Words(std::string_view text);
  static float Width(std::string_view text,
                     std::string_view font);  // in one line, blanks at its end included

 private:
  TextLayout() = default;
  struct Letter {
    char32_t code;
    std::uint32_t color;
    std::uint32_t file;
  };
  struct Span {
    std::size_t from, to;
  };
  void Read(std::string_view text, bool marks);
  std::vector<Span> Break(float width, std::size_t most) const;
  Line Measure(std::span<const Letter> letters) const;
  bool CanBreakBefore(std::size_t index) const;
  bool Fits(Span span, float width) const;
  float WidthOfWhole(Span line, float width) const;
  std::size_t FitLetters(Span span, float width) const;
  void Cut(Line& line, Span span, float width);

  std::string font_;
  std::vector<Letter> letters_;
  std::vector<Line> lines_;
  float letterSize_ = 1, lineGap_ = 0;
};
