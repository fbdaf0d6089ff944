/*
 * Turns the update log into one long text for a label. Describe writes a coloured date for each
 * entry, then its changes, numbered anew from 1. Items cuts the list apart, and Unescape decodes
 * each item afterwards, so that an escaped quotation mark cannot split it.
 */
#include "features/welfare/UpdateInterface.h"

#include <charconv>

#include "platform/values/Text.h"

namespace {

// The number of an escape like "\u4f60" that the text begins with.
std::optional<char32_t> Escaped(std::string_view text) {
  unsigned value = 0;
  if (text.size() < 6 || text[0] != '\\' || (text[1] != 'u' && text[1] != 'U')) return {};
  const char* end = text.data() + 6;
  // All four characters must be hex digits, or the text is kept as it stands.
  const auto read = std::from_chars(text.data() + 2, end, value, 16);
  return read.ptr == end ? std::optional<char32_t>(value) : std::nullopt;
}

std::string Unescape(std::string_view text) {
  std::string plain;
  while (!text.empty()) {
    auto point = Escaped(text);
    if (!point) {
      plain += text.front();
      text.remove_prefix(1);
      continue;
    }
    text.remove_prefix(6);
    const auto low = Escaped(text);
    if (*point >> 10 == 0x36 && low && *low >> 10 == 0x37) {  // the two halves of one character
      point = 0x10000 + ((*point & 0x3ff) << 10) + (*low & 0x3ff);
      text.remove_prefix(6);
    }
    Text::Append(plain, *point);
  }
  return plain;
}

// The texts of a list like "['One','Two, or so']", whatever quotation marks it has.
std::vector<std::string> Items(std::string_view list) {
  if (list.size() < 4) return {};
  list = list.substr(1, list.size() - 2);
  std::string_view rest = list;
  Text::Next(rest);
  // The separator is a comma and the list's own opening mark. 'One','Two, or so' splits at ,' into
  // One' and Two, or so', so the comma within the second item survives.
  const std::string next = ',' + std::string(list.substr(0, list.size() - rest.size()));
  const std::string closed = Text::Replace(rest, ", " + next.substr(1), next);
  std::vector<std::string> items = Text::Split(closed, next);
  for (std::string& item : items) {
    // Drops the closing mark, stepping back over UTF-8 continuation bytes, as a curly mark takes
    // three.
    std::size_t last = item.size();
    while (last > 0 && (item[--last] & 0xc0) == 0x80) {
    }
    item = Unescape(std::string_view(item).substr(0, last));
  }
  return items;
}

}  // namespace

std::string UpdateInterface::Describe(const Json& log) {
  std::string text;
  for (const Json& entry : log) {
    const std::string date = entry["Date"].text();
    text += fmt::format("[ffe371]{} \n[ffffff]\n", date.substr(0, date.find(' ')));
    int number = 0;
    for (const std::string& item : Items(entry["Content"].text())) {
      text += fmt::format("{}、 {}\n", ++number, item);
    }
    text += std::string(84, '-') + "\n\n";
  }
  return text;
}

void UpdateInterface::Enter() {
  m_containsLabel->text = Describe(m_jsData);
}
