#include "ui/kit/Common.h"

#include "core/LanguageSystem.h"

std::string Common::FillString(std::string_view fill, const std::vector<std::string>& paramList) {
  std::string filled;
  for (std::size_t i = 0; i < fill.size(); ++i) {
    auto digit = fill[i] == '$' && i + 1 < fill.size() ? static_cast<std::size_t>(fill[i + 1] - '0') : paramList.size();
    if (digit < std::min<std::size_t>(10, paramList.size())) {
      filled += paramList[digit];
      ++i;
    } else {
      filled += fill[i];
    }
  }
  return filled;
}

std::string Common::FillByKey(std::string_view key, const std::vector<std::string>& paramList) {
  const std::string* text = LanguageSystem::Instance().IDTable().GetUIString(key);
  return text ? FillString(*text, paramList) : std::string();
}
