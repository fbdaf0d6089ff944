#include "net/ChatMarkup.h"

#include <algorithm>

#include "platform/values/Text.h"

namespace {

bool IsTarget(std::string_view rest) {
  constexpr std::string_view kTargets[] = {"card_", "rune_", "user_", "coopMaze_", "teammaze_"};
  return std::ranges::any_of(kTargets, [&](std::string_view target) { return rest.starts_with(target); });
}
bool IsColour(std::string_view rest) {  // "#ff8000" or "red"
  const std::size_t end =
      rest.find_first_not_of("#0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ");
  return end != rest.npos && rest.substr(end).starts_with("'>");
}

struct Form {
  std::string_view begin, middle, end;
  bool (*allows)(std::string_view rest);  // what follows the beginning
};
constexpr Form kLink = {R"(<a href="event:)", R"("><u>)", "</u></a>", IsTarget};
constexpr Form kTitle = {"<font color='", "'>", "</font>", IsColour};
constexpr std::size_t kFormWeight = 5;  // letters

std::string Write(const Form& form, std::string_view value, std::string_view shown) {
  std::string text(form.begin);
  text += ChatMarkup::Escape(value);
  text += form.middle;
  text += ChatMarkup::Escape(shown);
  return text += form.end;
}

// Some senders have escaped their names already, which must not happen twice.
std::string Unescaped(std::string_view text) {
  constexpr std::pair<std::string_view, std::string_view> kEntities[] = {
      {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&#39;", "'"}, {"&amp;", "&"}};
  std::string plain(text);
  if (plain.find('&') == plain.npos) return plain;
  for (auto [entity, letter] : kEntities) plain = Text::Replace(plain, entity, letter);
  return plain;
}

// Moves this form from the front of `rest` to `clean`, and takes what it shows off the `room`. A form that is
// not complete before the end of the line never will be: then it is `hopeless`, and a long line is not
// searched again and again.
bool Take(const Form& form, bool& hopeless, std::size_t& room, std::string_view& rest, std::string& clean) {
  if (hopeless || !rest.starts_with(form.begin) || !form.allows(rest.substr(form.begin.size()))) return false;
  const std::size_t value = form.begin.size(), middle = rest.find(form.middle, value);
  const std::size_t shown = middle + form.middle.size();
  const std::size_t end = middle == rest.npos ? rest.npos : rest.find(form.end, shown);
  hopeless = end == rest.npos;
  if (hopeless) return false;
  const std::string_view words = Text::CutToUtf16(rest.substr(shown, end - shown), room);
  clean += Write(form, Unescaped(rest.substr(value, middle - value)), Unescaped(words));
  room -= std::min(room, kFormWeight + words.size());
  rest.remove_prefix(end + form.end.size());
  return true;
}

}  // namespace

std::string ChatMarkup::Escape(std::string_view text) {
  std::string escaped;
  for (char c : text) {
    switch (c) {
      case '&':
        escaped += "&amp;";
        break;
      case '<':
        escaped += "&lt;";
        break;
      case '>':
        escaped += "&gt;";
        break;
      case '"':
        escaped += "&quot;";
        break;
      case '\'':
        escaped += "&#39;";
        break;
      case '\n':
        escaped += ' ';
        break;
      default:
        escaped += c;
    }
  }
  return escaped;
}

std::string ChatMarkup::Link(std::string_view target, std::string_view shown) {
  return Write(kLink, target, shown);
}

std::string ChatMarkup::Clean(std::string_view line) {
  std::string clean;
  bool noLink = false, noTitle = false;
  std::size_t room = kLongestLine;
  while (!line.empty() && room > 0) {
    if (Take(kLink, noLink, room, line, clean) || Take(kTitle, noTitle, room, line, clean)) continue;
    // Typed text comes with its angle brackets escaped, so an "&" is left as it is.
    std::string_view after = line;
    Text::Next(after);
    const std::string_view letter = line.substr(0, line.size() - after.size());
    clean += letter == "<" ? "&lt;" : letter == ">" ? "&gt;" : letter;
    line = after;
    --room;
  }
  return clean;
}
