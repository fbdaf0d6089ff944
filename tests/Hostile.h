#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Text.h"

// What others could send to keep the client busy, for tests and benchmarks.
namespace hostile {

inline std::string Times(int count, std::string_view part) {
  std::string text;
  while (count-- > 0) text += part;
  return text;
}

struct Case {
  const char* name;
  std::string bytes;
};

// Plain texts, each as long as a message of the chat server can be.
inline std::vector<Case> Texts() {
  constexpr int kLongest = 65'000;
  std::vector<Case> texts;
  for (auto [name, part] : {std::pair{"W", "W"},
                            {"é", "é"},
                            {"&", "&"},
                            {"<", "<"},
                            {"words", "a "},
                            {"breaks", "\n"},
                            {"emoji", "👍"},
                            {"Thai marks", "\u0e48"},
                            {"Hebrew marks", "\u05b8"},
                            {"accents", "\u0301"},
                            {"letters with accents", "a\u0301\u0302\u0303\u0304\u0305\u0306"}})
    texts.push_back({name, Times(kLongest / static_cast<int>(std::string_view(part).size()), part)});
  std::string letters;
  for (char32_t letter = 0x4E00; letter < 0x9F00; ++letter) Text::Append(letters, letter);
  texts.push_back({"different letters", letters});
  return texts;
}

// Markup that shows "x", possibly among many others.
inline std::vector<Case> Markup() {
  const auto nested = [](std::string_view tag) { return Times(60, tag) + "x"; };
  std::string reopened = "<p>";
  for (int i = 0; i < 400; ++i) reopened += fmt::format("<b a={}>", i);
  std::string few = "<p>";
  for (int i = 0; i < 150; ++i) few += fmt::format("<b a={}></i>", i);
  return {{"tags", Times(100'000, "<b>") + "x"},
          {"breaks", Times(65'000, "\n") + "x"},
          {"blanks", "x" + Times(65'000, " ") + "x"},
          {"tables", nested("<b style='color: red; Display : table'>")},
          {"cells", nested("<table style='display:table-cell'>")},
          {"sheets", nested("<style>i{display:table}</style><i>")},
          {"floats", nested("<b style='float:left'>")},
          {"placed", nested("<b style='position:absolute'>")},
          {"clipped", nested("<b style='overflow:hidden'>")},
          {"boxes", nested("<b style='display:inline-block'>")},
          {"opened anew", reopened + Times(400, "x<p>")},
          {"opened anew, fewer", few + Times(145, "x<p>")}};
}

// Pictures that no server has a reason to send.
inline std::vector<Case> Pictures() {
  const auto drawing = [](std::string_view attributes, std::string_view path) {
    return fmt::format("<svg width='300' height='300'><path stroke='red' {} d='M0 0{}'/></svg>", attributes,
                       Times(10'000, path));
  };
  // 23,000 by 23,000 pixels. Who takes what follows the restart marker for its length finds 8 by 8.
  const std::string huge("\xff\xd8\xff\xd0\xff\xfe\0\4..\xff\xc0\0\x0b\x08\x59\xd8\x59\xd8\1\0\0\0", 23);
  const std::string small("\xff\xc0\0\x0b\x08\0\x08\0\x08\1\0\0\0", 13);
  return {{"restart marker", huge + std::string(4 + 0xfffe - huge.size(), '\0') + small},
          {"round joins", drawing("stroke-linejoin='round' stroke-width='1e6'", "h9v9")},
          {"round ends", drawing("stroke-linecap='round' stroke-width='1e6'", "m0 9h9")},
          {"dashes", drawing("stroke-dasharray='1e-5'", "h1e9")},
          {"curves", drawing("", "c0 9999 9999 9999 0 0")}};
}

}  // namespace hostile
