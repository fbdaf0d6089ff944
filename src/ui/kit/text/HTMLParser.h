#pragma once

#include <string>
#include <string_view>
#include <vector>

// Finds where a text that begins with a tag closes it again: "<u>new</u> cards" does so after 10 characters.
class HTMLParser {
 public:
  // 0 for a text that does not begin with a tag. One that is never closed counts up to the last tag that
  // fits.
  int CheckTag(std::string_view text);
  const std::string& GetString() const {
    return m_strContent;
  }  // what stood there beside links, lines and fonts
  static bool IsHtmlTag(std::string_view name) { return name == "a" || name == "u" || name == "font"; }

 private:
  bool AddTag(std::string_view tag);
  std::vector<std::string> m_pstkTags;  // those that are open
  std::string m_strContent;
};
