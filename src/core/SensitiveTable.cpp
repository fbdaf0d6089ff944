/*
 * Masks listed words in a text, or finds one. The words come as JSON from the stored preferences
 * and are grouped by their first character, so that WordsFor gives just the candidates for the
 * place that is being looked at. With an empty table texts pass unchanged.
 */
#include "core/SensitiveTable.h"

#include "platform/files/Preferences.h"
#include "platform/values/Json.h"
#include "platform/values/Text.h"

void SensitiveTable::init(bool update) {
  if (update) dictSensWords.clear();
  for (Json item : Json::TryParse(Preferences::Text("WordData"))) {
    std::string word = item.text();
    if (word.empty()) continue;
    std::string_view rest = word;
    dictSensWords[Text::Next(rest)].push_back(word);
  }
}

const std::vector<std::string>& SensitiveTable::WordsFor(std::string_view text) const {
  static const std::vector<std::string> none;
  auto words = dictSensWords.find(Text::Next(text));
  return words == dictSensWords.end() ? none : words->second;
}

std::string SensitiveTable::Filter(std::string_view text, bool skipHtmlMark) const {
  std::string masked(text);
  for (std::size_t at = 0; at < masked.size();) {
    if (skipHtmlMark && masked[at] == '<') {
      // One that nothing closes is plain text, else it would switch the filter off for the rest of the line.
      if (std::size_t end = masked.find('>', at); end != masked.npos) {
        at = end + 1;
        continue;
      }
    }
    std::string_view rest = std::string_view(masked).substr(at), longest;
    for (const std::string& word : WordsFor(rest)) {
      // `longest` views the word in the table, not `masked`, so it outlives the replacement below.
      // With no match it stays empty and nothing is replaced.
      if (word.size() > longest.size() && rest.starts_with(word)) longest = word;
    }
    masked.replace(at, longest.size(), std::string(Text::Utf16Length(longest), '*'));
    rest = std::string_view(masked).substr(at);
    Text::Next(rest);
    at = masked.size() - rest.size();
  }
  return masked;
}

std::string SensitiveTable::GetSensitiveString(std::string_view text) const {
  for (; !text.empty(); Text::Next(text)) {
    for (const std::string& word : WordsFor(text)) {
      // The earliest place wins, and there the order of the list, not the length: with "ab" listed
      // before "abc", the text "abc" gives "ab".
      if (text.starts_with(word)) return word;
    }
  }
  return {};
}
