/*
 * Walks a text letter by letter, keeping a stack of open tags, until the first one is closed
 * again. CheckTag cuts out each whole tag, and AddTag opens or closes it on the stack or refuses
 * it. Refused tags and the letters between tags are gathered for GetString. Each CheckTag starts
 * afresh.
 */
#include "ui/kit/text/HTMLParser.h"

#include "core/DebugLog.h"

int HTMLParser::CheckTag(std::string_view text) {
  m_pstkTags.clear();
  m_strContent.clear();
  if (!text.starts_with('<')) return 0;

  constexpr std::size_t kNone = std::string_view::npos;
  std::size_t tag = kNone;  // where the one around us begins
  std::size_t end = 0;
  char quote = 0;  // the one that an attribute's value began with
  for (std::size_t at = 0; at < text.size(); ++at) {
    const char letter = text[at];
    if (tag == kNone) {
      if (letter == '<')
        tag = at;
      else
        m_strContent += letter;
    } else if (quote) {
      // Inside quotes a closing angle bracket belongs to the attribute's value and does not end
      // the tag.
      if (letter == quote) quote = 0;
    } else if (letter == '"' || letter == '\'') {
      quote = letter;
    } else if (letter == '>') {
      std::string_view whole = text.substr(tag, at + 1 - tag);
      tag = kNone;
      if (AddTag(whole)) {
        end = at + 1;
        if (m_pstkTags.empty()) return static_cast<int>(end);
      } else {
        m_strContent += whole;
      }
    }
  }
  if (!m_pstkTags.empty()) DebugLog::LogWarning("Parse Html Tag Error, Not Completed Html");
  return static_cast<int>(end);
}

bool HTMLParser::AddTag(std::string_view tag) {
  // Index 1 exists, since the shortest tag passed in is the two angle brackets alone.
  const bool closing = tag[1] == '/';
  std::string_view name = tag.substr(closing ? 2 : 1);
  name = name.substr(0, name.find_first_of(" \t\n>"));
  if (!closing) {
    if (IsHtmlTag(name)) m_pstkTags.emplace_back(name);
    return IsHtmlTag(name);
  }
  // Only the innermost open tag can be closed; a closing tag out of turn counts as text and leaves
  // the stack alone.
  if (m_pstkTags.empty() || m_pstkTags.back() != name) return false;
  m_pstkTags.pop_back();
  return true;
}
