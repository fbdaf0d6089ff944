#include "core/SensitiveTable.h"

#include "platform/Json.h"
#include "platform/Preferences.h"
#include "platform/Text.h"

void SensitiveTable::init(bool update) {
  if (update) dictSensWords.clear();
  for (Json item : Json::TryParse(Preferences::Text("WordData"))) {
    std::string word = item.text();
    if (word.empty()) continue;
    std::string_view rest = word;
    dictSensWords[Text::Next(rest)].push_back(word);
  }
}

std::string SensitiveTable::Filter(std::string_view text, bool skipHtmlMark) const {
  std::string masked;
  std::size_t maskedUntil = 0;  // in the text; a word that begins inside a mask is not looked for
  for (std::string_view rest = text; !rest.empty();) {
    std::size_t at = text.size() - rest.size();
    if (skipHtmlMark && rest.front() == '<' && at >= maskedUntil) {
      // A "<" that nothing closes is plain text, else it would switch the filter off for the rest of the line.
      if (std::size_t end = rest.find('>'); end != rest.npos) {
        masked += rest.substr(0, end + 1);
        rest.remove_prefix(end + 1);
        continue;
      }
    }
    std::string_view here = rest;
    char32_t first = Text::Next(rest);
    if (at < maskedUntil) continue;
    std::string_view longest;
    if (auto words = dictSensWords.find(first); words != dictSensWords.end()) {
      for (const std::string& word : words->second) {
        if (word.size() > longest.size() && here.starts_with(word)) longest = word;
      }
    }
    if (longest.empty()) {
      masked += here.substr(0, here.size() - rest.size());
    } else {
      masked.append(Text::Utf16Length(longest), '*');
      maskedUntil = at + longest.size();
    }
  }
  return masked;
}

std::string SensitiveTable::GetSensitiveString(std::string_view text) const {
  for (std::string_view rest = text; !rest.empty();) {
    std::string_view here = rest;
    auto words = dictSensWords.find(Text::Next(rest));
    if (words == dictSensWords.end()) continue;
    for (const std::string& word : words->second) {
      if (here.starts_with(word)) return word;
    }
  }
  return {};
}
